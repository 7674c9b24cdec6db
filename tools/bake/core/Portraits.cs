namespace Bake;

/// <summary>Whole models in square pictures, for lists and cells.</summary>
public static class Portraits
{
    /// <summary>Yards, fields and paving lie lower than this.</summary>
    private const float Low = 0.16f;

    /// <summary>
    /// Renders a model so that what stands up fills a square of <paramref name="size"/> pixels; the ground around it and its
    /// shadow fade out toward the edges.
    /// </summary>
    public static SKBitmap Square(Mesh m, int size)
    {
        var (min, max) = Standing(m);
        var room = max - min;
        float k = size * 0.9f / Math.Max(room.X, room.Y);
        return Fade(m, k, size, size, new Vector2(size) / 2 - (min + max) / 2 * k);
    }

    /// <summary>
    /// The same for a square frame of <paramref name="size"/> pixels that has <paramref name="above"/> pixels of room over it:
    /// towers rise out of the frame, and everything is as large as its breadth allows.
    /// </summary>
    public static SKBitmap Framed(Mesh m, int size, int above)
    {
        var (min, max) = Standing(m);
        var room = max - min;
        float k = Math.Min(size * 0.94f / room.X, (size * 0.92f + above) / room.Y);
        // What fits stands in the middle of its frame, the rest near its lower edge.
        float foot = above + size - Math.Max(size * 0.06f, (size - room.Y * k) / 2);
        return Fade(m, k, size, size + above, new(size / 2f - (min.X + max.X) / 2 * k, foot - max.Y * k));
    }

    /// <summary>How far on the picture that reaches which stands up, at one pixel per unit.</summary>
    private static (Vector2 Min, Vector2 Max) Standing(Mesh m)
    {
        var v = View.Iso;
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var t in m.Tris)
            foreach (var corner in (ReadOnlySpan<Vector3>)[t.A, t.A + t.E1, t.A + t.E2])
            {
                if (corner.Z < Low) continue;
                var p = new Vector2(Vector3.Dot(corner, v.Right), -Vector3.Dot(corner, v.Up));
                min = Vector2.Min(min, p);
                max = Vector2.Max(max, p with { Y = p.Y + corner.Z * v.Up.Z }); // down to its foot
            }
        return (min, max);
    }

    private static SKBitmap Fade(Mesh m, float scale, int width, int height, Vector2 foot)
    {
        var b = Renderer.Render(m, new() { Scale = scale, Cast = 0.35f, Frame = (width, height, foot.X, foot.Y) }).Flat();
        using var c = new SKCanvas(b);
        foreach (var end in (ReadOnlySpan<SKPoint>)[new(width, 0), new(0, height)])
        {
            using var fade = new SKPaint
            {
                BlendMode = SKBlendMode.DstIn,
                Shader = SKShader.CreateLinearGradient(default, end, [SKColors.Transparent, SKColors.Black, SKColors.Black, SKColors.Transparent],
                [0, 0.05f, 0.95f, 1], SKShaderTileMode.Clamp)
            };
            c.DrawPaint(fade);
        }
        return b;
    }
}
