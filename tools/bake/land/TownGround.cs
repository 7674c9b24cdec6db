namespace Bake;

/// <summary>The whole ground of the castle scene as one landscape, cut into four by four tiles.</summary>
public sealed class TownGround(string root)
{
    private const int Tiles = 4, Tile = TownPlan.Size / Tiles;
    private readonly Lazy<SKBitmap> _all = new(() => Paint(TownPlan.Places(root)));

    public SKBitmap Cut(int number)
    {
        var tile = new SKBitmap(new SKImageInfo(Tile, Tile, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(tile);
        c.DrawBitmap(_all.Value, -(number % Tiles) * Tile, -(number / Tiles) * Tile, new SKSamplingOptions());
        return tile;
    }

    /// <summary>Woods in the haze, shown far behind and eight times as large.</summary>
    public static SKBitmap Distance()
    {
        var b = new Meadow(6, p => new(0.05f + 0.5f * Loop.Blotches(p, 60, 4) + 0.2f * Loop.Blotches(p, 250, 8))).Paint(SKRectI.Create(0, 0, 1024, 1024));
        using var c = new SKCanvas(b);
        c.DrawColor(new(150, 178, 190, 90));
        return b;
    }

    private static SKBitmap Paint(IReadOnlyDictionary<int, Vector2> places)
    {
        var soil = new TownSoil(places);
        var meadow = new Meadow(5, soil.At);
        var all = new SKBitmap(new SKImageInfo(TownPlan.Size, TownPlan.Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var c = new SKCanvas(all);
        var tiles = new SKBitmap[Tiles * Tiles];
        Parallel.For(0, tiles.Length, i => tiles[i] = meadow.Paint(SKRectI.Create(i % Tiles * Tile, i / Tiles * Tile, Tile, Tile)));
        for (int i = 0; i < tiles.Length; i++)
        {
            c.DrawBitmap(tiles[i], i % Tiles * Tile, i / Tiles * Tile, new SKSamplingOptions());
            tiles[i].Dispose();
        }
        RiverPainter.Paint(all, all.Info.Rect, TownPlan.River, TownSoil.RiverWidth);
        TownScenery.Draw(c, places, p => IsFree(p, soil));
        return all;
    }

    /// <summary>Trees may grow on grass that no plot, road, wall or river claims, and where they hide nothing.</summary>
    private static bool IsFree(Vector2 p, TownSoil soil)
    {
        var m = Vector2.Abs(TownPlan.OnModel(p)) - TownPlan.Wall;
        if (Math.Max(m.X, m.Y) < 0.9f) return false;
        // A tree in front of something must not reach up over it.
        foreach (var q in (ReadOnlySpan<Vector2>)[p, p - new Vector2(0, 60), p - new Vector2(0, 110), p - new Vector2(30, 20), p + new Vector2(30, -20)])
        {
            if (soil.At(q).Earth > 0.12f) return false;
            var w = Vector2.Abs(TownPlan.OnModel(q)) - TownPlan.Wall;
            if (Math.Max(w.X, w.Y) < 0) return false;
        }
        return true;
    }
}
