using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Everything the opened bundles hold, found by exact name. A missing asset gives none and at most one log line.
/// Atlas pages are decoded and uploaded when one of their pictures is first asked for.
/// </summary>
public sealed partial class AssetStore(Canvas canvas)
{
    private sealed record Page(Bundle Bundle, string Image, bool Repeats)
    {
        public Texture? Texture;
        /// <summary>Has some of its pixels already.</summary>
        public Texture? Begun;
        public int RowsSent;
        public bool Hurries;
        /// <summary>Gave most of its pixels back; a small copy stands in until they are here again.</summary>
        public bool Rests;
        public bool IsWhole => Texture != null && !Rests;
        /// <summary>Its pixels, worked out by whoever needs them first.</summary>
        public Lazy<PagePixels?>? Pixels;
    }

    private sealed class Opened(Bundle bundle)
    {
        public readonly Bundle Bundle = bundle;
        public readonly Dictionary<string, (AtlasPicture Data, Page Page)> Pictures = [];
        public readonly Dictionary<string, AtlasClip> Clips = [];
        public readonly Dictionary<string, Picture> Made = [];
        public readonly Dictionary<string, SoundFile?> Sounds = [];
    }

    private readonly Dictionary<string, Opened> _bundles = [];
    private readonly List<Opened> _order = [];

    public Canvas Canvas => canvas;

    /// <summary>Makes a bundle's assets known. Without a bundle name, the one added first wins; added again, it keeps its pictures and comes last.</summary>
    public void Add(string name, Bundle bundle)
    {
        if (_bundles.TryGetValue(name, out var old)) _order.Remove(old);
        _order.Add(_bundles[name] = old?.Bundle == bundle ? old : Open(bundle));
        Version++;
    }

    private static Opened Open(Bundle bundle)
    {
        var o = new Opened(bundle);
        foreach (var atlas in bundle.Atlases)
        {
            var repeating = atlas.Pictures.Where(p => p.Repeats).Select(p => p.Page).ToHashSet();
            var pages = Enumerable.Range(0, atlas.Pages).Select(i => new Page(bundle, $"{atlas.Name}#{i}", repeating.Contains(i))).ToArray();
            foreach (var p in atlas.Pictures) o.Pictures[p.Name] = (p, pages[p.Page]);
            foreach (var c in atlas.Clips) o.Clips[c.Name] = c;
        }
        return o;
    }

    /// <summary>Grows with every bundle; who missed an asset may look again.</summary>
    public int Version { get; private set; }

    public Bundle? Bundle(string name) => _bundles.TryGetValue(name, out var o) ? o.Bundle : null;

    /// <param name="bundle">None searches all bundles.</param>
    public Picture? Picture(string? name, string? bundle = null)
    {
        if (string.IsNullOrEmpty(name)) return null;
        if (Find(bundle, name, static (o, n) => o.Pictures.ContainsKey(n)) is not { } o) return null;
        if (o.Made.TryGetValue(name, out var made)) return made;
        var (p, page) = o.Pictures[name];
        page.Texture ??= Load(page);
        return o.Made[name] = new Picture
        {
            Name = p.Name, Texture = page.Texture, Source = p.Source, Size = p.Size, Offset = p.Offset, Origin = p.Origin,
            Border = p.Border, Density = p.Density, Repeats = p.Repeats, Outline = p.Outline,
        };
    }

    /// <summary>A picture of its own from decoded pixels, which are gone then.</summary>
    internal Picture MakePicture(string name, PagePixels pixels)
    {
        using (pixels)
        {
            var texture = canvas.CreateTexture(pixels);
            canvas.Send(texture, pixels, 0, pixels.Height);
            return Engine.Picture.Whole(name, texture);
        }
    }

    public AtlasClip? Clip(string? name, string? bundle = null) =>
        name != null && Find(bundle, name, static (o, n) => o.Clips.ContainsKey(n)) is { } o ? o.Clips[name] : null;

    public SoundFile? Sound(string name, string? bundle = null)
    {
        if (Find(bundle, name, static (o, n) => o.Bundle.Has(AssetKind.Sound, n)) is not { } o) return null;
        if (o.Sounds.TryGetValue(name, out var sound)) return sound;
        try { sound = SoundFile.Read(o.Bundle.Get(AssetKind.Sound, name)!.Value); }
        catch (InvalidDataException e) { Log.Once($"{name}: {e.Message}"); }
        return o.Sounds[name] = sound;
    }

    /// <summary>The bytes of any asset.</summary>
    public ReadOnlyMemory<byte>? Data(AssetKind kind, string name, string? bundle = null) =>
        Find(bundle, (kind, name), static (o, asset) => o.Bundle.Has(asset.kind, asset.name))?.Bundle.Get(kind, name);

    private Opened? Find<T>(string? bundle, T asset, Func<Opened, T, bool> has)
    {
        if (bundle != null) return _bundles.TryGetValue(bundle, out var only) && has(only, asset) ? only : null;
        foreach (var o in _order) if (has(o, asset)) return o;
        return null;
    }

    /// <summary>Decodes a PNG, JPEG or WebP picture, or one in blocks, to premultiplied pixels; none when it is damaged.</summary>
    public static SKBitmap? Decode(ReadOnlySpan<byte> data)
    {
        if (Blocks.Read(data) is { } blocks)
        {
            var unpacked = new SKBitmap(new SKImageInfo(blocks.Width, blocks.Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
            Marshal.Copy(Blocks.Unpack(blocks.Full, blocks.Width, blocks.Height), 0, unpacked.GetPixels(), blocks.Width * blocks.Height * 4);
            return unpacked;
        }
        using var copy = SKData.CreateCopy(data);
        return Decode(copy);
    }

    private static SKBitmap? Decode(SKData data)
    {
        using var codec = SKCodec.Create(data);
        if (codec == null) return null;
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var b = new SKBitmap(info);
        if (codec.GetPixels(info, b.GetPixels()) == SKCodecResult.Success) return b;
        b.Dispose();
        return null;
    }
}
