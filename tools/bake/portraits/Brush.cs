/*
 * Smooths a rendered picture in one pass, reading from the source and writing into a new bitmap,
 * so rows can run in parallel without seeing each other's results. Pixels must be four bytes wide
 * with alpha last. Border pixels and those not fully opaque are copied as they are.
 */
namespace Bake;

/// <summary>Paints over the grain that few rays leave: every pixel takes on the colour of its like neighbours, edges stay.</summary>
public static class Brush
{
    private const int Reach = 2, Alike = 60;

    public static unsafe SKBitmap Smooth(SKBitmap from)
    {
        var to = new SKBitmap(from.Info);
        int w = from.Width, h = from.Height, row = from.RowBytes;
        byte* a = (byte*)from.GetPixels(), b = (byte*)to.GetPixels();
        Parallel.For(0, h, y =>
        {
            for (int x = 0; x < w; x++)
            {
                byte* p = a + y * row + x * 4, q = b + y * row + x * 4;
                *(uint*)q = *(uint*)p;
                if (p[3] < 255 || x < Reach || y < Reach || x >= w - Reach || y >= h - Reach) continue;
                int red = 0, green = 0, blue = 0, all = 0;
                for (int j = -Reach; j <= Reach; j++)
                    for (int i = -Reach + (j & 1); i <= Reach; i += 2) // every other one is enough
                    {
                        byte* n = p + j * row + i * 4;
                        // Colour differences of 10, 5 and 5 leave a weight of 40; a sum of 60 or
                        // more shuts the neighbour out. The pattern includes the pixel itself at
                        // weight 60, so the division below cannot be by zero.
                        int weight = Alike - Math.Abs(n[0] - p[0]) - Math.Abs(n[1] - p[1]) - Math.Abs(n[2] - p[2]);
                        if (weight <= 0 || n[3] < 255) continue;
                        (red, green, blue, all) = (red + n[0] * weight, green + n[1] * weight, blue + n[2] * weight, all + weight);
                    }
                (q[0], q[1], q[2]) = ((byte)(red / all), (byte)(green / all), (byte)(blue / all));
            }
        });
        return to;
    }
}
