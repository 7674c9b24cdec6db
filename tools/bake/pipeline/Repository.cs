using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Bake;

/// <summary>The source tree: where it is and the fingerprints of its parts.</summary>
public sealed class Repository
{
    /// <summary>The bundle that comes with the program itself.</summary>
    public const string BuiltIn = "resources";

    private readonly ConcurrentDictionary<string, string> _prints = [];

    public string Root { get; } = FindRoot();

    /// <summary>Changes whenever a file below one of the paths does.</summary>
    public string Print(IEnumerable<string> paths) => Hash(string.Join('\n', paths.Order(StringComparer.Ordinal).Select(Print)));

    public static string Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..32];

    private string Print(string path) => _prints.GetOrAdd(path, p =>
    {
        string full = Path.Combine(Root, p);
        var files = File.Exists(full) ? [full] : Directory.Exists(full) ? Directory.GetFiles(full, "*", SearchOption.AllDirectories) : [];
        using var sum = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string f in files.Order(StringComparer.Ordinal))
        {
            sum.AppendData(Encoding.UTF8.GetBytes(Path.GetRelativePath(Root, f)));
            sum.AppendData(SHA256.HashData(File.ReadAllBytes(f)));
        }
        return Convert.ToHexStringLower(sum.GetHashAndReset());
    });

    private static string FindRoot()
    {
        for (var d = new DirectoryInfo(AppContext.BaseDirectory); d != null; d = d.Parent)
            if (File.Exists(Path.Combine(d.FullName, "game.slnx"))) return d.FullName;
        throw new DirectoryNotFoundException("the baker runs from inside the repository");
    }
}
