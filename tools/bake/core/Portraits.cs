namespace Bake;

/// <summary>Whole models in square pictures, for lists and cells.</summary>
public static class Portraits
{
    /// <summary>Renders a model so that it fills a square of <paramref name="size"/> pixels, with room for its shadow.</summary>
    public static SKBitmap Square(Mesh m, int size)
    {
        var v = View.Iso;
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var t in m.Tris)
        {
            var p = new Vector2(Vector3.Dot(t.A, v.Right), -Vector3.Dot(t.A, v.Up));
            (min, max) = (Vector2.Min(min, p), Vector2.Max(max, p));
        }
        var room = max - min;
        float k = size * 0.95f / Math.Max(room.X, room.Y);
        var foot = new Vector2(size) / 2 - (min + max) / 2 * k;
        return Renderer.Render(m, new() { Scale = k, Cast = 0.35f, Frame = (size, size, foot.X, foot.Y) }).Flat();
    }
}
