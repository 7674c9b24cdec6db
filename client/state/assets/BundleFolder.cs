using System.Security;

namespace Tavrin;

/// <summary>
/// The bundles on this machine. The file "local.bundle" says which version of each lies here; it never names one that is
/// not whole, so whatever was interrupted is fetched again at the next start.
/// </summary>
sealed class BundleFolder(string path)
{
    const string Old = ".old";

    readonly Dictionary<string, string> versions = [];

    public IReadOnlyDictionary<string, string> Versions => versions;

    /// <summary>Why the disk did not do what it was asked last.</summary>
    public Exception? Refusal { get; private set; }

    string ListPath => Path.Combine(path, "local.bundle");

    public string PathOf(string name) => Path.Combine(path, name);

    /// <summary>Names come from a server and become files: nothing may lead out of the folder or replace the list.</summary>
    public static bool IsSafe(string name) =>
        name.Length > 0 && name != "local.bundle" && !name.Contains("..") && name.AsSpan().IndexOfAny(@"/\:|^") < 0
            && name.IndexOfAny(Path.GetInvalidFileNameChars()) < 0;

    public void Open()
    {
        versions.Clear();
        Try(() =>
        {
            Directory.CreateDirectory(path);
            foreach (string left in Directory.GetFiles(path, "*" + Old)) File.Delete(left);
            if (!File.Exists(ListPath)) return;
            foreach (string entry in File.ReadAllText(ListPath).Split('|'))
                if (entry.Split('^') is [var name, var hash, ..]) versions[name] = hash;
        });
    }

    public bool Has(string name, string hash) => versions.GetValueOrDefault(name) == hash && File.Exists(PathOf(name));

    /// <summary>
    /// Puts a whole new file in the place of an older one. Pictures may still be read from that, and not every system lets an
    /// open file be replaced; but all let it be renamed.
    /// </summary>
    public bool Replace(string name, string hash, string file)
    {
        if (!Forget(name) || !Try(() =>
        {
            string place = PathOf(name), old = $"{place}.{Guid.NewGuid():N}{Old}";
            if (File.Exists(place)) File.Move(place, old);
            File.Move(file, place);
            File.Delete(old);
        })) return false;
        versions[name] = hash;
        return Write();
    }

    /// <summary>A bundle that proved damaged is fetched again at the next start.</summary>
    public bool Forget(string name) => !versions.Remove(name) || Write();

    public void ForgetAll() => Try(() => File.Delete(ListPath));

    bool Write()
    {
        string next = ListPath + ".new";
        return Try(() =>
        {
            File.WriteAllText(next, string.Join('|', versions.Select(v => $"{v.Key}^{v.Value}")));
            File.Move(next, ListPath, true);
        });
    }

    bool Try(Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or SecurityException)
        {
            Refusal = e;
            Log.Warning($"The folder of the bundles cannot be used: {e.Message}");
            return false;
        }
    }
}
