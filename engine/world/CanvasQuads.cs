namespace Engine;

internal static class CanvasQuads
{
    /// <summary>Draws a rectangle of an object's own space (left, top, right, bottom) unless it lies off the screen.</summary>
    public static void Quad(this Canvas canvas, Texture texture, in Matrix3x2 map, in Vector4 edges, in Vector4 uv, in Tint tint)
    {
        Vector2 x = new(map.M11, map.M12), y = new(map.M21, map.M22), o = new(map.M31, map.M32);
        Vector2 left = o + x * edges.X, right = o + x * edges.Z, up = y * edges.Y, down = y * edges.W;
        Vector2 a = left + up, b = left + down, c = right + up, d = right + down;
        Vector2 min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        if (max.X <= 0 || max.Y <= 0 || min.X >= Canvas.Width || min.Y >= Canvas.Height || min == max) return;
        canvas.Quad(texture, new(a.X, a.Y, uv.X, uv.Y), new(b.X, b.Y, uv.X, uv.W), new(c.X, c.Y, uv.Z, uv.Y), new(d.X, d.Y, uv.Z, uv.W), tint);
    }
}
