namespace Bake;

/// <summary>Soft noise over the ground. With a period it repeats there, so that a picture can meet itself.</summary>
public static class Loop
{
    /// <param name="columns">Cells per period; 0 for noise that never repeats. There are twice as many rows.</param>
    private static float Value(Vector2 p, int columns, int seed)
    {
        int x = (int)MathF.Floor(p.X), y = (int)MathF.Floor(p.Y), rows = columns * 2;
        float fx = p.X - x, fy = p.Y - y;
        fx = fx * fx * (3 - 2 * fx);
        fy = fy * fy * (3 - 2 * fy);
        float V(int a, int b) => columns == 0 ? Noise.Hash01(a, b, seed) : Noise.Hash01((a % columns + columns) % columns, (b % rows + rows) % rows, seed);
        return Noise.Mix(Noise.Mix(V(x, y), V(x + 1, y), fx), Noise.Mix(V(x, y + 1), V(x + 1, y + 1), fx), fy);
    }

    /// <summary>Blotches twice as wide as high, as the view foreshortens them; bent so that no rows show. About 0 to 1.</summary>
    /// <param name="size">Width of the largest blotches in pixels; the period must be a multiple of it.</param>
    public static float Blotches(Vector2 p, float size, int seed, int period = 0)
    {
        int columns = (int)(period / size);
        var q = p * new Vector2(1, 2) / size;
        q += new Vector2(Value(q, columns, seed + 7), Value(q, columns, seed + 8)) * 0.9f;
        return Value(q, columns, seed) * 0.52f + Value(q * 2, columns * 2, seed + 1) * 0.28f + Value(q * 4, columns * 4, seed + 2) * 0.2f;
    }
}
