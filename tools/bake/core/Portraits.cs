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
        var room = max - min;
        float k = size * 0.9f / Math.Max(room.X, room.Y);
        var foot = new Vector2(size) / 2 - (min + max) / 2 * k;
        var b = Renderer.Render(m, new() { Scale = k, Cast = 0.35f, Frame = (size, size, foot.X, foot.Y) }).Flat();
        using var c = new SKCanvas(b);
        foreach (var end in (ReadOnlySpan<SKPoint>)[new(size, 0), new(0, size)])
        {
            using var fade = new SKPaint { BlendMode = SKBlendMode.DstIn, Shader = SKShader.CreateLinearGradient(default, end, [SKColors.Transparent, SKColors.Black, SKColors.Black, SKColors.Transparent], [0, 0.05f, 0.95f, 1], SKShaderTileMode.Clamp) };
            c.DrawPaint(fade);
        }
        return b;
    }
}
