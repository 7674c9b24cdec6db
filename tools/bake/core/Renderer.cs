/*
 * Frames a mesh, has Painter light Super by Super samples for each pixel, and passes them to
 * Finish.Resolve for the image and its shadow. The offsets ox and oy say where the scene's zero
 * point falls in the picture, in final pixels, and go to both the painter and the sprite.
 */
namespace Bake;

/// <summary>Turns a mesh into a sprite: sun with soft shadow, light of the open sky, three-tone materials.</summary>
public static class Renderer
{
    public static readonly Vector3 ShadowColour = new(0.10f, 0.075f, 0.20f);

    public static Sprite Render(Mesh mesh, Shot shot)
    {
        var (w, h, ox, oy) = shot.Frame ?? FrameOf(mesh, shot);
        using var painter = new Painter(mesh.Tris, shot, w * shot.Super, h * shot.Super, ox, oy);
        using var samples = painter.Paint();
        var (image, shadow) = Finish.Resolve(samples, shot, w, h);
        return new Sprite(image, shadow, ox, oy);
    }

    /// <summary>Just room enough for the mesh and its shadow.</summary>
    private static (int W, int H, float X, float Y) FrameOf(Mesh mesh, Shot shot)
    {
        var v = shot.View;
        float k = shot.Scale, x0 = float.MaxValue, x1 = float.MinValue, y0 = x0, y1 = x1;
        void Grow(Vector3 p)
        {
            float x = Vector3.Dot(p, v.Right) * k, y = -Vector3.Dot(p, v.Up) * k;
            x0 = Math.Min(x0, x); x1 = Math.Max(x1, x); y0 = Math.Min(y0, y); y1 = Math.Max(y1, y);
        }
        foreach (var t in mesh.Tris)
            foreach (var p in (ReadOnlySpan<Vector3>)[t.A, t.A + t.E1, t.A + t.E2])
            {
                Grow(p);
                // Slides the point along the sun's ray down to z = 0, where its shadow lands.
                if (shot.Ground && shot.Cast > 0 && p.Z > 0) Grow(p - v.Sun * (p.Z / v.Sun.Z));
            }
        int pad = shot.Ground ? 4 + (int)(shot.SkyReach * k * 0.25f) : 4;
        // Whole-pixel offsets: with x0 = -12.3 and pad 4, ox is 17 and the leftmost point lands at
        // 4.7.
        float ox = MathF.Ceiling(-x0) + pad, oy = MathF.Ceiling(-y0) + pad;
        return ((int)(ox + x1) + pad + 1, (int)(oy + y1) + pad + 1, ox, oy);
    }
}
