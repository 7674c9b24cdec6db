namespace Bake;

/// <summary>What earlier runs have made, by key. Several checkouts may share the folder; what nobody used for some days goes.</summary>
public sealed class Store
{
    private static readonly TimeSpan Life = TimeSpan.FromDays(3);
    private readonly string _folder;

    public Store(string folder) => Directory.CreateDirectory(_folder = folder);

    public byte[] Get(string key, Func<byte[]> make)
    {
        string file = Path.Combine(_folder, key);
        if (File.Exists(file))
        {
            Keep(key);
            return File.ReadAllBytes(file);
        }
        byte[] data = make();
        Files.Replace(file, data);
        return data;
    }

    /// <summary>Makes what isn't there yet, for somebody who reads it later.</summary>
    public void Prepare(string key, Func<byte[]> make)
    {
        string file = Path.Combine(_folder, key);
        if (File.Exists(file)) Keep(key);
        else Files.Replace(file, make());
    }

    public bool Has(string key) => File.Exists(Path.Combine(_folder, key));

    /// <summary>Keeps an entry although this run had no need to look at it.</summary>
    public void Keep(string key)
    {
        string file = Path.Combine(_folder, key);
        if (File.Exists(file) && DateTime.UtcNow - File.GetLastWriteTimeUtc(file) > Life / 3) File.SetLastWriteTimeUtc(file, DateTime.UtcNow);
    }

    public void Tidy()
    {
        foreach (string f in Directory.GetFiles(_folder))
            if (DateTime.UtcNow - File.GetLastWriteTimeUtc(f) > Life) File.Delete(f);
    }
}
