using System.Collections.Concurrent;

namespace Bake;

/// <summary>What earlier runs have made, by key. What a run does not ask for is thrown away at its end.</summary>
public sealed class Store
{
    private readonly string _folder;
    private readonly ConcurrentDictionary<string, bool> _used = [];

    public Store(string folder) => Directory.CreateDirectory(_folder = folder);

    public byte[] Get(string key, Func<byte[]> make)
    {
        _used[key] = true;
        string file = Path.Combine(_folder, key);
        if (File.Exists(file)) return File.ReadAllBytes(file);
        byte[] data = make();
        Files.Replace(file, data);
        return data;
    }

    /// <summary>Keeps an entry although this run had no need to look at it.</summary>
    public void Keep(string key) => _used[key] = true;

    public void Tidy()
    {
        foreach (string f in Directory.GetFiles(_folder))
            if (!_used.ContainsKey(Path.GetFileName(f))) File.Delete(f);
    }
}
