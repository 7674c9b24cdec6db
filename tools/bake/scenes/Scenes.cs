/*
 * Writes PNG pictures of the town and the map for looking over. WriteAll fetches the bundles for
 * each scene, and every picture gets its own Stagehand, which is filled, saved and then disposed.
 * Town chooses buildings and wall towers by plot number and paints them back to front; the map's
 * contents come from MapScene.
 */
namespace Bake;

/// <summary>Test pictures of town and world map, put together from what the baker made.</summary>
public static class Scenes
{
    /// <param name="bake">Gives the bundles whose name has the text in it.</param>
    public static void WriteAll(Func<string, IReadOnlyDictionary<string, byte[]>> bake, string root, string folder)
    {
        var bundles = bake("dominionbackground");
        foreach (var (name, middle, zoom, grown) in ((string, Vector2, float, bool)[])[("town", new(15.5f, -20.2f), 56, true),
            ("town young", new(15.5f, -20.2f), 56, false), ("town near", new(12.5f, -20.5f), 105, true)])
        {
            using var s = new Stagehand(bundles, middle, zoom);
            Town(s, TownPlan.Places(root), grown);
            // Saving has to come before the end of the loop body, where disposing the stage also
            // disposes its Screen.
            s.Screen.SavePng(Path.Combine(folder, $"scene {name}.png"));
        }
        Map(bake("fieldobjects"), folder);
    }

    private static void Map(IReadOnlyDictionary<string, byte[]> bundles, string folder)
    {
        foreach (var (name, middle, zoom) in ((string, Vector2, float)[])[("map", new(17, -11.5f), 75), ("map far", new(19, -13), 50)])
        {
            using var s = new Stagehand(bundles, middle, zoom);
            MapScene.Draw(s);
            s.Screen.SavePng(Path.Combine(folder, $"scene {name}.png"));
        }
    }

    private const int Castle = Rules.BuildingCode.Castle;

    private static void Town(Stagehand s, Dictionary<int, Vector2> places, bool grown)
    {
        // Sixteen tiles form a 4 by 4 grid, left to right and then down. Layer 4 goes in at scale
        // 1, the others at 2.
        for (int i = 0; i < 16; i++) s.Put($"Layer {i + 1}", new(10.24f * (i % 4), -10.24f * (i / 4)), i == 3 ? 1 : 2);
        // Plots 1 to 11 have a building each for good.
        var start = Rules.Town.Start.Select(b => b.Plot).ToHashSet();
        var things = new List<(string Name, Vector2 At)>();
        foreach (var (code, at) in places.Where(p => p.Key < 200))
        {
            // The young town shows only the starting plots; the grown one leaves plots 20 and 26
            // empty.
            if (!grown && !start.Contains(code) || grown && code is 20 or 26) continue;
            // Plot 1 is the castle and plots 2 to 11 take the codes after it. Outer plots rotate
            // through four codes, the remaining ones through three.
            int building = code <= 11 ? Castle + code - 1 : code >= TownPlan.FirstOuterPlot ? 40100301 + code * 7 / 3 % 4 : 40100201 + code % 3;
            // In a grown town the castle is at stage 9 and the others spread over 1 to 4: plot 2
            // gets 1, plot 5 gets 4.
            int stage = building == Castle ? grown ? 9 : 1 : grown ? 1 + (code + 2) % 4 : 1;
            things.Add(($"icon_{building}_{stage}", at));
        }
        int wall = grown ? 4 : 1;
        foreach (var (x, y, kind) in ((float, float, string)[])[(-1, -1, "high"), (1, -1, "high"), (-1, 1, "high"), (1, 1, "low"), (0, -1, "low"),
            (-1, 0, "low"), (0, 1, "low"), (1, 0.304f, "low")])
            things.Add(($"wall_tower_{kind}_{wall}", TownPlan.OnPicture(x * TownPlan.Wall.X, y * TownPlan.Wall.Y)));
        // Picture y grows downward, so ascending order paints the nearer things last. Picture
        // point (1512, 2512) becomes world point (10, -20).
        foreach (var (name, at) in things.OrderBy(t => t.At.Y)) s.Put(name, new((at.X - 512) / 100, -(at.Y - 512) / 100));
    }
}
