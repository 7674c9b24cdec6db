/*
 * Carries colours and rectangles as immutable values, so each operation returns a new one. Colour
 * parts are not clamped here, and alpha stays straight until a canvas packs it for the card. Rect
 * serves both y directions, so Top is just Y plus Height and is the lower edge where y runs down.
 */
using System.Globalization;

namespace Engine;

/// <summary>A colour with straight alpha, each part 0 to 1.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1);
    public static readonly Colour Black = new(0, 0, 0);
    public static readonly Colour Clear = new(1, 1, 1, 0);

    /// <summary>From six or eight hexadecimal digits, with or without a leading "#"; white when malformed.</summary>
    public static Colour Parse(ReadOnlySpan<char> hex) => TryParse(hex, out var c) ? c : White;

    /// <summary>
    /// On failure the colour is white, which Parse would otherwise have to set itself.
    /// </summary>
    public static bool TryParse(ReadOnlySpan<char> hex, out Colour colour)
    {
        if (hex.StartsWith("#")) hex = hex[1..];
        colour = White;
        if (hex.Length is not (6 or 8) || !uint.TryParse(hex, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint v)) return false;
        // Six digits lack alpha, so they move up a byte and get 255: FF8000 becomes FF8000FF.
        if (hex.Length == 6) v = v << 8 | 255;
        colour = new((v >> 24) / 255f, (v >> 16 & 255) / 255f, (v >> 8 & 255) / 255f, (v & 255) / 255f);
        return true;
    }

    public Colour Fade(float alpha) => this with { A = A * alpha };
    public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
    public static Colour Lerp(Colour a, Colour b, float t) => new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);
}

/// <summary>A rectangle by its lower (or upper) left corner and its size.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Centre => new(X + Width / 2, Y + Height / 2);
    /// <summary>
    /// The far edges are left out, so a point on a shared border belongs to one neighbour alone.
    /// </summary>
    public bool Contains(Vector2 p) => p.X >= X && p.Y >= Y && p.X < Right && p.Y < Top;

    public bool Overlaps(in Rect o) => X < o.Right && o.X < Right && Y < o.Top && o.Y < Top;

    public Rect Intersect(Rect o)
    {
        float x = MathF.Max(X, o.X), y = MathF.Max(Y, o.Y);
        // Rectangles apart give size zero instead of a negative one: 0 to 10 and 20 to 30 give 10
        // - 20, raised to 0.
        return new(x, y, MathF.Max(0, MathF.Min(Right, o.Right) - x), MathF.Max(0, MathF.Min(Top, o.Top) - y));
    }
}
