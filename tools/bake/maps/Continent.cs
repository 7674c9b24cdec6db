using System.Text;
using Engine;

namespace Bake;

/// <summary>
/// The fixed scenery of the continent: mountain ranges, rivers, lakes and woods, one sign a tile. Grown from a seed, so that
/// every player and every server has the same land.
/// </summary>
public sealed class Continent : IContent
{
    public const int Width = 512, Height = 1024;
    private const int Seed = 4711;
    private const char Empty = '0', FirstForest = '1', FirstMountain = '6', Water = '9', Reeds = 'a';

    public IEnumerable<string> Sources => ["tools/bake/maps", "tools/bake/core/Noise.cs"];

    public IEnumerable<Asset> Assets(string root) => [new("mapdata.bndl", AssetKind.Text, "base_map", () => Encoding.ASCII.GetBytes(Draw()))];

    /// <summary>Rows of one more sign than the land is wide, each with a line end.</summary>
    public static string Draw()
    {
        var rows = new char[Height][];
        Parallel.For(0, Height, y =>
        {
            var row = rows[y] = new char[Width + 2];
            Array.Fill(row, Empty);
            for (int x = 0; x < Width; x++)
                // Every other tile shares its cell of the staggered map with the one before it.
                if ((x + y) % 2 == 1) row[x] = At(x, y);
            row[^1] = '\n';
        });
        return string.Concat(rows.Select(r => new string(r)));
    }

    private static char At(int x, int y)
    {
        // Tiles are twice as wide as high: this way a hill is round.
        float u = x * 2, v = y;
        var (warpU, warpV) = Warp(u, v);
        float height = HeightAt(warpU, warpV), river = MathF.Abs(RiverAt(warpU, warpV));
        float ridge = 1 - MathF.Abs(2 * Fractal(warpU / 170, warpV / 170, 4) - 1);
        // People settle in the middle, where the land is open.
        float middle = MathF.Exp(-((u - Width) * (u - Width) + (v - Height / 2) * (v - Height / 2)) / 22000f);
        int some = Hash(x, y);

        if (height < 0.33f - middle * 0.1f) return some % 7 == 0 ? Reeds : Water;
        // Rivers rise on high ground, as brooks.
        if (river < 0.022f * Math.Min(1, (0.62f - height) * 10) && height < 0.58f) return some % 9 == 0 ? Reeds : Water;
        float rock = ridge - 0.93f + (height - 0.5f) * 0.25f - middle * 0.12f;
        if (rock > 0 && river > 0.05f) return (char)(FirstMountain + (rock > 0.08f ? 2 : rock > 0.035f ? 1 : 0));
        float wood = Fractal(warpU / 75, warpV / 75, 6) + Fractal(u / 18, v / 18, 7) * 0.25f - middle * 0.12f;
        // The next continent has other land: woods end before it, so that no border shows.
        float edge = Math.Min(Math.Min(u, 2 * Width - u), Math.Min(v, Height - v));
        wood -= 0.3f * Math.Clamp(1 - edge / 40, 0, 1);
        // At its edge a wood thins out.
        if (wood > 0.72f && some % 100 < (wood - 0.72f) * 900) return (char)(FirstForest + WoodAt(u, v, some));
        return edge < 40 ? Empty : InTheOpen(u, v, some);
    }

    /// <summary>Nothing in a land runs straight.</summary>
    private static (float U, float V) Warp(float u, float v) =>
        (u + 60 * (Fractal(u / 190, v / 190, 1) - 0.5f), v + 60 * (Fractal(u / 190, v / 190, 2) - 0.5f));

    private static float HeightAt(float warpU, float warpV) => Fractal(warpU / 260, warpV / 260, 3);

    /// <summary>0 along the middle of every river, below it on one side and above it on the other.</summary>
    private static float RiverAt(float warpU, float warpV) => 2 * Fractal(warpU / 210, warpV / 210, 5) - 1;

    /// <summary>How high the land lies, and how far from a river, for whoever looks at it from above.</summary>
    internal static (float Height, float River) LieOf(int x, int y)
    {
        var (u, v) = Warp(x * 2, y);
        return (HeightAt(u, v), RiverAt(u, v));
    }

    /// <summary>Copses break the meadows; here and there lies a pond or stands a lone peak.</summary>
    private static char InTheOpen(float u, float v, int some) => some switch
    {
        < 30 => Reeds,
        < 55 => (char)(FirstMountain + some % 3),
        _ => Fractal(u / 6, v / 6, 9) > 0.8f && some % 100 < 75 ? (char)(FirstForest + some / 100 % 5) : Empty,
    };

    /// <summary>Pines, mixed wood, leaf trees, autumn leaves or thin wood: each kind in stretches of its own, with a few strangers among them.</summary>
    private static int WoodAt(float u, float v, int some)
    {
        float kind = Fractal(u / 65, v / 65, 8);
        return some % 11 == 0 ? 1 : some % 13 == 0 ? 4 : kind < 0.34f ? 0 : kind < 0.46f ? 1 : kind < 0.68f ? 2 : kind < 0.72f ? 1 : 3;
    }

    /// <summary>Spread over 0 to 1, each layer a land of its own.</summary>
    private static float Fractal(float x, float y, int layer) =>
        Math.Clamp(Noise.Fbm(new(x + Seed, y, layer * 37.5f)) * 1.6f + 0.5f, 0, 1);

    private static int Hash(int x, int y) => (int)(Noise.Hash01(x, y, Seed) * 10000);
}
