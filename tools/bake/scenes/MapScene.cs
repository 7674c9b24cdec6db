/*
 * Lays out a fixed sample of the world map on a Stagehand. Draw paints the ground, then collects
 * objects by cell, with castles and hand-placed objects before the scattered water, mountains and
 * woods, because the first to claim a cell keeps it. The collected list is sorted from far to near
 * and painted, water below the rest.
 */
namespace Bake;

/// <summary>A stretch of the world map with everything that can stand on it.</summary>
public static class MapScene
{
    private const int Columns = 14, Rows = 40;

    public static void Draw(Stagehand s)
    {
        for (int y = -2; y < 1; y++)
            for (int x = -1; x < 3; x++)
                foreach (string half in (string[])["upper", "lower"])
                    s.Put($"ground_{1 + (x * 3 + y * 5 + 40) % WorldGround.Kinds}_{half}", new(x * 20.48f, y * 20.48f));
        var taken = new HashSet<(int, int)>();
        var things = new List<(string Name, Vector2 At)>();
        void Add(string name, int column, int row)
        {
            // A cell already taken drops the object silently.
            if (taken.Add((column, row))) things.Add((name, Place(column, row)));
        }
        (int, int, int)[] castles = [(4, 8, 9), (9, 13, 5), (2, 17, 2), (11, 24, 11), (6, 26, 7), (1, 30, 3), (8, 32, 10), (12, 7, 4)];
        foreach (var (c, r, step) in castles)
        {
            things.Add(($"fo_101_{step}", Place(c, r)));
            // A castle claims three columns and eight rows, more of them below it than above. The
            // one at (4, 8) blocks columns 3 to 5 and rows 6 to 13.
            for (int i = -1; i <= 1; i++) for (int j = -2; j <= 5; j++) taken.Add((c + i, r + j));
        }
        int n = 0;
        foreach (var (c, r) in ((int, int)[])[(6, 7), (7, 10), (6, 14), (4, 15), (8, 20), (10, 19)]) Add($"fo_{301 + n++}", c, r);
        n = 0;
        foreach (var (c, r) in ((int, int)[])[(7, 5), (9, 6), (0, 12), (6, 18), (4, 21), (9, 27), (3, 26), (11, 16), (12, 30), (5, 31)])
            Add($"fo_{401 + n++}", c, r);
        Add("fo_801", 7, 23);
        for (int r = 0; r < Rows; r++)
            for (int c = 0; c < Columns; c++)
            {
                var p = Place(c, r) * 100;
                float wet = Loop.Blotches(p, 900, 4), high = Loop.Blotches(p, 1100, 9), wood = Loop.Blotches(p, 700, 6);
                // Water wins over mountains and mountains over woods where the blotches overlap.
                if (wet > 0.66f) Add(Noise.Hash01(c, r, 1) < 0.2f ? "fo_902" : "fo_901", c, r);
                else if (high > 0.68f && r % 2 == 0) Add($"fo_{601 + (c + r) % 3}", c, r);
                else if (wood > 0.6f && Noise.Hash01(c, r, 5) < 0.8f) Add($"wood_{1 + (int)(Noise.Hash01(c / 3, r / 5, 2) * Woods.Stands)}", c, r);
            }
        var order = things.OrderByDescending(t => t.At.Y).ToArray();
        // Each water layer is finished for all cells before the next, so one cell's shore can't
        // cover its neighbour's water.
        foreach (string layer in (ReadOnlySpan<string>)["_shore", "_shallows", ""])
            foreach (var t in order) if (t.Name is "fo_901" or "fo_902") s.Put(t.Name + layer, t.At);
        foreach (var t in order)
        {
            if (t.Name == "fo_902") s.Put("fo_902_reeds", t.At);
            else if (t.Name != "fo_901") s.Put(t.Name, t.At);
        }
    }

    /// <summary>The place of an object on a cell, rows counted downward.</summary>
    private static Vector2 Place(int column, int row) => new((column + (row & 1) * 0.5f + 0.5f) * 2.56f, -(row + 1) * 0.64f);
}
