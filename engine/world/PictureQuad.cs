namespace Engine;

/// <summary>A picture ready to draw: its edges around its origin in world units, y up, and its part of the texture.</summary>
/// <param name="Edges">Left, top, right, bottom.</param>
internal readonly record struct PictureQuad(Texture Texture, Vector4 Edges, Vector4 Uv)
{
    public static PictureQuad From(Picture p)
    {
        Rect s = p.Source;
        var corner = (p.Offset - p.Origin) / p.Density;
        return new(p.Texture,
            new(corner.X, -corner.Y, corner.X + s.Width / p.Density, -corner.Y - s.Height / p.Density),
            new Vector4(s.X, s.Y, s.Right, s.Top) / new Vector4(p.Texture.Width, p.Texture.Height, p.Texture.Width, p.Texture.Height));
    }

    /// <summary>Draws it unless it lies off the screen.</summary>
    /// <param name="map">From the space of the edges to the canvas.</param>
    public void Draw(Canvas canvas, in Matrix3x2 map, in Tint tint)
    {
        Vector2 x = new(map.M11, map.M12), y = new(map.M21, map.M22), o = new(map.M31, map.M32);
        Vector2 left = o + x * Edges.X, right = o + x * Edges.Z, up = y * Edges.Y, down = y * Edges.W;
        Vector2 a = left + up, b = left + down, c = right + up, d = right + down;
        Vector2 min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        var seen = canvas.Seen;
        if (max.X <= seen.X || max.Y <= seen.Y || min.X >= seen.Right || min.Y >= seen.Top || min == max) return;
        canvas.Quad(Texture, new(a.X, a.Y, Uv.X, Uv.Y), new(b.X, b.Y, Uv.X, Uv.W), new(c.X, c.Y, Uv.Z, Uv.Y), new(d.X, d.Y, Uv.Z, Uv.W), tint);
    }
}
