/*
 * Composes baked atlas pictures into a 1920 by 1080 bitmap. The constructor unpacks the atlases of
 * the given bundles into a lookup by picture name, and Put then paints one picture at a world
 * point. Later calls cover earlier ones, so the caller decides the depth order and must save
 * Screen before Dispose.
 */
using Engine;

namespace Bake;

/// <summary>Draws baked pictures where the game would show them, to judge a whole scene without the game.</summary>
public sealed class Stagehand : IDisposable
{
    private readonly Dictionary<string, (AtlasPicture Data, SKImage Page)> _pictures = [];
    private readonly Vector2 _middle;
    private readonly float _zoom;
    private readonly SKCanvas _canvas;

    public SKBitmap Screen { get; } = new(new SKImageInfo(1920, 1080, SKColorType.Rgba8888, SKAlphaType.Premul));

    /// <param name="middle">World point in the middle of the screen, y up.</param>
    /// <param name="zoom">Screen pixels per world unit.</param>
    public Stagehand(IReadOnlyDictionary<string, byte[]> bundles, Vector2 middle, float zoom)
    {
        (_middle, _zoom, _canvas) = (middle, zoom, new(Screen));
        foreach (byte[] data in bundles.Values)
        {
            var bundle = Bundle.Open(data);
            foreach (var (kind, name) in bundle.Names)
            {
                if (kind != AssetKind.Atlas) continue;
                var atlas = AtlasFile.Read(bundle.Get(kind, name)!.Value);
                var pages = Enumerable.Range(0, atlas.Pages).Select(p =>
                {
                    using var b = AssetStore.Decode(bundle.Get(AssetKind.Image, $"{name}#{p}")!.Value.Span)!;
                    return SKImage.FromBitmap(b);
                }).ToArray();
                // If two atlases share a picture name, the first one read stays.
                foreach (var p in atlas.Pictures) _pictures.TryAdd(p.Name, (p, pages[p.Page]));
            }
        }
    }

    public void Put(string name, Vector2 at, float scale = 1)
    {
        // An unknown name is skipped, so a missing picture shows up only as a gap in the scene.
        if (!_pictures.TryGetValue(name, out var found)) return;
        var (p, page) = found;
        // Screen pixels per picture pixel: zoom 75, scale 1 and density 200 give 0.375.
        float k = _zoom * scale / p.Density;
        float x = Screen.Width / 2f + (at.X - _middle.X) * _zoom + (p.Offset.X - p.Origin.X) * k,
            y = Screen.Height / 2f - (at.Y - _middle.Y) * _zoom + (p.Offset.Y - p.Origin.Y) * k;
        _canvas.DrawImage(page, SKRect.Create(p.Source.X, p.Source.Y, p.Source.Width, p.Source.Height),
            SKRect.Create(x, y, p.Source.Width * k, p.Source.Height * k), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    public void Dispose()
    {
        _canvas.Dispose();
        Screen.Dispose();
        // Many pictures share a page, so Distinct keeps a page from being disposed repeatedly.
        foreach (var page in _pictures.Values.Select(p => p.Page).Distinct()) page.Dispose();
    }
}
