using System.Text;
using Microsoft.Win32.SafeHandles;
using SkiaSharp;

namespace Engine;

public enum AssetKind : byte { Text = 1, Image = 2, Atlas = 3, Sound = 4, Template = 5 }

/// <summary>
/// A file of named assets: a signature, the table (kind, name, offset, length), then the bytes. Assets are found by exact
/// name and kind. Damaged files fail to open; they never give wrong bytes silently.
/// </summary>
public sealed class Bundle : IDisposable
{
    private const uint Signature = 0x31425654; // "TVB1"
    private readonly byte[] _data;
    /// <summary>Where the assets lie when they are not in memory.</summary>
    private readonly SafeFileHandle? _file;
    private readonly Dictionary<(AssetKind, string), (int At, int Length)> _entries = [];

    private Bundle(byte[] data, SafeFileHandle? file) => (_data, _file) = (data, file);

    /// <summary>The lists of its atlases, read while it is opened: that may happen on any thread.</summary>
    internal IReadOnlyList<AtlasFile> Atlases { get; private set; } = [];

    public IEnumerable<(AssetKind Kind, string Name)> Names => _entries.Keys;

    public static Bundle Open(byte[] data) => Read(new MemoryStream(data), data, null);

    /// <summary>Leaves the assets in the file, which stays open; each is read when it is asked for. The file may be renamed meanwhile.</summary>
    public static Bundle Open(string path)
    {
        using var table = File.OpenRead(path);
        var file = File.OpenHandle(path, share: FileShare.Read | FileShare.Delete, options: FileOptions.RandomAccess);
        try { return Read(table, [], file); }
        catch
        {
            file.Dispose();
            throw;
        }
    }

    private static Bundle Read(Stream from, byte[] data, SafeFileHandle? file)
    {
        try
        {
            var r = new BinaryReader(from, Encoding.UTF8);
            if (r.ReadUInt32() != Signature) throw new InvalidDataException("not a bundle");
            int count = r.ReadInt32();
            var b = new Bundle(data, file);
            for (int i = 0; i < count; i++)
            {
                var kind = (AssetKind)r.ReadByte();
                string name = r.ReadString();
                int at = r.ReadInt32(), length = r.ReadInt32();
                if (at < 0 || length < 0 || at > from.Length - length) throw new InvalidDataException($"{name} lies outside the bundle");
                b._entries[(kind, name)] = (at, length);
            }
            b.Atlases = [.. b._entries.Keys.Where(static e => e.Item1 == AssetKind.Atlas).Select(e => AtlasFile.Read(b.Get(e.Item1, e.Item2)!.Value))];
            return b;
        }
        catch (Exception e) when (e is IOException or FormatException) { throw new InvalidDataException("the bundle is cut short", e); }
    }

    public bool Has(AssetKind kind, string name) => _entries.ContainsKey((kind, name));

    public ReadOnlyMemory<byte>? Get(AssetKind kind, string name)
    {
        if (!_entries.TryGetValue((kind, name), out var e)) return null;
        if (_file == null) return _data.AsMemory(e.At, e.Length);
        var data = new byte[e.Length];
        Fill(data, e.At);
        return data;
    }

    /// <summary>An asset outside the managed heap, for the large ones that are needed only for a moment.</summary>
    internal unsafe SKData? Borrow(AssetKind kind, string name)
    {
        if (!_entries.TryGetValue((kind, name), out var e)) return null;
        var data = SKData.Create(e.Length);
        Fill(new((void*)data.Data, e.Length), e.At);
        return data;
    }

    private void Fill(Span<byte> to, int at)
    {
        if (_file == null) _data.AsSpan(at, to.Length).CopyTo(to);
        else for (int more = 1; to.Length > 0 && more > 0; to = to[more..], at += more) more = RandomAccess.Read(_file, to, at);
    }

    public void Dispose() => _file?.Dispose();

    public string? GetText(string name) => Get(AssetKind.Text, name) is { } m ? Encoding.UTF8.GetString(m.Span) : null;

    /// <summary>Puts a bundle together; the same assets in any order give the same bytes.</summary>
    public static byte[] Write(IEnumerable<(AssetKind Kind, string Name, byte[] Data)> assets)
    {
        var all = assets.OrderBy(a => a.Kind).ThenBy(a => a.Name, StringComparer.Ordinal).ToArray();
        int table = 8 + all.Sum(a => 1 + NameLength(a.Name) + 8);
        using var m = new MemoryStream();
        using var w = new BinaryWriter(m, Encoding.UTF8);
        w.Write(Signature);
        w.Write(all.Length);
        int at = table;
        foreach (var (kind, name, data) in all)
        {
            w.Write((byte)kind);
            w.Write(name);
            w.Write(at);
            w.Write(data.Length);
            at += data.Length;
        }
        foreach (var a in all) w.Write(a.Data);
        w.Flush();
        return m.ToArray();
    }

    private static int NameLength(string name)
    {
        int n = Encoding.UTF8.GetByteCount(name), prefix = 1;
        for (int k = n; k >= 128; k >>= 7) prefix++;
        return prefix + n;
    }
}
