/*
 * Collects licence texts for the packages that the published programs list in their .deps.json
 * files. Gather first copies the shared texts, then has Packages read the lists and Write handle
 * each package once. Write prefers the licence files inside the package and otherwise makes a
 * short note from its .nuspec that points to a shared text. It must run after publishing, with the
 * packages still in the NuGet folder.
 */
using System.Text.Json;
using System.Xml.Linq;

namespace Pack;

/// <summary>The licence of everything that others wrote, as they ask for it.</summary>
public static class Licences
{
    private const string Texts = "tools/pack/licences", Runtime = "runtimepack.";

    /// <summary>
    /// An empty NUGET_PACKAGES counts as unset and leads to the default folder in the user's
    /// profile.
    /// </summary>
    private static readonly string s_packages = Environment.GetEnvironmentVariable("NUGET_PACKAGES") is { Length: > 0 } own
        ? own : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".nuget", "packages");

    public static void Gather(string folder)
    {
        string to = Directory.CreateDirectory(Path.Combine(folder, "licences")).FullName;
        // These must be in place before Write runs, which looks for them in the target folder.
        // Without the overwrite flag, a name already taken there throws.
        foreach (string text in Directory.GetFiles(Texts)) File.Copy(text, Path.Combine(to, Path.GetFileName(text)));
        foreach (var (name, version) in Directory.GetFiles(folder, "*.deps.json").SelectMany(Packages).Distinct()) Write(name, version, to);
    }

    private static IEnumerable<(string Name, string Version)> Packages(string file)
    {
        using var list = JsonDocument.Parse(File.ReadAllBytes(file));
        // Keys have the form name/version. Entries of other types, such as the projects
        // themselves, are skipped, and runtime packs lose their prefix so that the name fits the
        // package folder.
        foreach (var library in list.RootElement.GetProperty("libraries").EnumerateObject())
            if (library.Value.GetProperty("type").GetString() is "package" or "runtimepack" && library.Name.Split('/') is [var name, var version])
                yield return (name.StartsWith(Runtime, StringComparison.Ordinal) ? name[Runtime.Length..] : name, version);
    }

    private static void Write(string name, string version, string to)
    {
        // NuGet keeps package folders in lower case, which matters on file systems that tell case
        // apart.
        string folder = Path.Combine(s_packages, name.ToLowerInvariant(), version);
        string[] own = Directory.Exists(folder) ? [.. Directory.GetFiles(folder).Where(IsLicence)]
            : throw new PackException($"The package {name} {version} is not where its licence could be read: {folder}");
        // The package name goes in front because many packages call the file the same: LICENSE.md
        // of package A becomes "A LICENSE.txt".
        foreach (string file in own) File.Copy(file, Path.Combine(to, $"{name} {Path.GetFileNameWithoutExtension(file)}.txt"), true);
        if (own.Length > 0) return;
        var about = XDocument.Load(Path.Combine(folder, name.ToLowerInvariant() + ".nuspec")).Descendants()
            .ToLookup(static e => e.Name.LocalName, static e => e.Value.Trim());
        string licence = about["license"].FirstOrDefault() ?? throw new PackException($"{name} names no licence.");
        // A package that names MIT, for example, needs MIT.txt among the shared texts; otherwise
        // the pack stops here.
        if (!File.Exists(Path.Combine(to, licence + ".txt"))) throw new PackException($"{name} has the licence {licence}, whose text is missing in {Texts}.");
        File.WriteAllText(Path.Combine(to, name + ".txt"),
            $"{name} {version} by {about["authors"].First()}\n{about["copyright"].FirstOrDefault()}\nLicence: {licence}, see {licence}.txt\n");
    }

    private static bool IsLicence(string file) => Path.GetFileName(file).ToUpperInvariant() is var name
        && (name.StartsWith("LICENSE", StringComparison.Ordinal) || name.StartsWith("THIRD-PARTY", StringComparison.Ordinal));
}
