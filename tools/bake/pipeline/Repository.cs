/*
 * Finds the root of the source tree and turns sets of paths into short fingerprints, which tell
 * whether a bake is still current. Each path is hashed once per instance, from names and contents
 * together, and the results are joined and hashed again. Paths of the baker itself are read from
 * resources in the running assembly, the others from disk.
 */
using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Bake;

/// <summary>The source tree: where it is and the fingerprints of its parts.</summary>
public sealed class Repository
{
    /// <summary>The bundle that comes with the program itself.</summary>
    public const string BuiltIn = "resources";

    /// <summary>
    /// Prints by path as given, kept as long as the object lives: an edit made after the first
    /// request goes unnoticed until the next run.
    /// </summary>
    private readonly ConcurrentDictionary<string, string> _prints = [];

    public string Root { get; } = FindRoot();

    /// <summary>Changes whenever a file below one of the paths does.</summary>
    public string Print(IEnumerable<string> paths) => Hash(string.Join('\n', paths.Order(StringComparer.Ordinal).Select(Print)));

    /// <summary>
    /// Keeps the first 32 hex digits, which is 128 of the 256 bits.
    /// </summary>
    public static string Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..32];

    private string Print(string path) => _prints.GetOrAdd(path, p =>
    {
        string full = Path.GetFullPath(Path.Combine(Root, p)), name = Path.GetRelativePath(Root, full).Replace('\\', '/');
        using var sum = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var (file, read) in (name.StartsWith("tools/bake") ? Own(name) : OnDisk(full)).OrderBy(f => f.Name, StringComparer.Ordinal))
        {
            // The name goes in too, so a rename changes the print even when the contents stay the
            // same.
            sum.AppendData(Encoding.UTF8.GetBytes(file));
            sum.AppendData(SHA256.HashData(read()));
        }
        return Convert.ToHexStringLower(sum.GetHashAndReset());
    });

    /// <summary>
    /// A path that doesn't exist yields no files and so the print of nothing, where a missing path
    /// in the baker's own source throws.
    /// </summary>
    private IEnumerable<(string Name, Func<byte[]> Read)> OnDisk(string path) =>
        (File.Exists(path) ? [path] : Directory.Exists(path) ? Directory.GetFiles(path, "*", SearchOption.AllDirectories) : [])
        .Select(f => (Path.GetRelativePath(Root, f), (Func<byte[]>)(() => File.ReadAllBytes(f))));

    /// <summary>The baker's own source is taken as it was built; edited files count from the next build on.</summary>
    private static (string Name, Func<byte[]> Read)[] Own(string path)
    {
        var assembly = typeof(Repository).Assembly;
        string[] names = [.. assembly.GetManifestResourceNames().Where(n => n == path || n.StartsWith(path + "/"))];
        if (names.Length == 0) throw new FileNotFoundException($"there is no source {path}");
        return [.. names.Select(n => (n, (Func<byte[]>)(() =>
        {
            using var s = assembly.GetManifestResourceStream(n)!;
            byte[] data = new byte[s.Length];
            s.ReadExactly(data);
            return data;
        })))];
    }

    private static string FindRoot()
    {
        for (var d = new DirectoryInfo(AppContext.BaseDirectory); d != null; d = d.Parent)
            if (File.Exists(Path.Combine(d.FullName, "game.slnx"))) return d.FullName;
        throw new DirectoryNotFoundException("the baker runs from inside the repository");
    }
}
