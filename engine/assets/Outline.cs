namespace Engine;

/// <summary>Where a picture is solid, at one bit for a square of its pixels. Shadows and air are not.</summary>
public static class Outline
{
    private const int Square = 4, Solid = 200;

    private static int Squares(int pixels) => (pixels + Square - 1) / Square;

    private static int Bit(int x, int y, int width) => y / Square * Squares(width) + x / Square;

    public static byte[] Of(ReadOnlySpan<byte> rgba, int width, int height)
    {
        var bits = new byte[(Squares(width) * Squares(height) + 7) / 8];
        for (int i = 0; i < width * height; i++)
            if (rgba[4 * i + 3] >= Solid && Bit(i % width, i / width, width) is var bit) bits[bit / 8] |= (byte)(1 << bit % 8);
        return bits;
    }

    /// <param name="point">World units from the picture's origin, y up.</param>
    public static bool Covers(this Picture picture, Vector2 point)
    {
        var at = new Vector2(point.X, -point.Y) * picture.Density + picture.Origin - picture.Offset;
        if (picture.Outline.Length == 0 || !(at.X >= 0 && at.Y >= 0 && at.X < picture.Source.Width && at.Y < picture.Source.Height)) return false;
        int bit = Bit((int)at.X, (int)at.Y, (int)picture.Source.Width);
        return (picture.Outline[bit / 8] >> bit % 8 & 1) != 0;
    }
}
