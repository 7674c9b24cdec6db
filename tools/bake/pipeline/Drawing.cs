using Engine;

namespace Bake;

/// <summary>One picture to bake and where it goes: a bundle, and within it an atlas of pictures that are shown together.</summary>
/// <param name="Bundle">Such as "itemic.bndl"; "resources" is the bundle that comes with the program itself.</param>
/// <param name="Name">What templates and code look it up by; every letter and blank counts.</param>
/// <param name="Draw">Makes the picture, premultiplied; the same pixels on every run and every machine.</param>
public sealed record Drawing(string Bundle, string Atlas, string Name, Func<SKBitmap> Draw)
{
    /// <summary>The point that stands on the object's place, in pixels from the upper left; the centre when not given.</summary>
    public Func<SKBitmap, SKPoint>? Origin { get; init; }
    /// <summary>In pixels, counted inward from the visible body (see <see cref="Bleed"/>).</summary>
    public Border Border { get; init; }
    /// <summary>
    /// Pixels of shadow on each side that do not count as size: the atlas stores the bitmap's size less twice this,
    /// and an offset that begins this much further out.
    /// </summary>
    public int Bleed { get; init; }
    /// <summary>Picture pixels per world unit.</summary>
    public float Density { get; init; } = 100;
    /// <summary>Gets a page of its own and repeats beyond its edges.</summary>
    public bool Repeats { get; init; }
    /// <summary>Opaque ground below everything else, with a page of its own: it is large, and loses nothing one would see in <see cref="Blocks"/>.</summary>
    public bool IsGround { get; init; }
    /// <summary>What several pictures are cut from. They are drawn one after another, so that nobody waits for it.</summary>
    public object? From { get; init; }

    /// <summary>A rendered model that stands on its model origin, ground shadow included.</summary>
    public static Drawing Model(string bundle, string atlas, string name, Func<Sprite> render)
    {
        SKPoint foot = default;
        SKBitmap Draw()
        {
            var s = render();
            foot = new(s.X, s.Y);
            return s.Flat();
        }
        return new(bundle, atlas, name, Draw) { Origin = _ => foot };
    }
}

/// <summary>An animation over pictures of the same atlas.</summary>
public sealed record Animation(string Bundle, string Atlas, AtlasClip Clip);

/// <summary>A family of pictures, baked again only when the source it names has changed.</summary>
public interface IArtist
{
    /// <summary>Folders below tools/bake whose source this family is drawn by, beside the shared core.</summary>
    IEnumerable<string> Sources { get; }
    IEnumerable<Drawing> Drawings();
    IEnumerable<Animation> Animations() => [];
}
