namespace Bake;

/// <summary>Test pictures of town and world map, put together from what the baker made.</summary>
public static class Scenes
{
    public static void WriteAll(IReadOnlyDictionary<string, byte[]> bundles, string root, string folder)
    {
        foreach (var (name, middle, zoom, grown) in ((string, Vector2, float, bool)[])[("town", new(15.5f, -20.2f), 56, true), ("town young", new(15.5f, -20.2f), 56, false), ("town near", new(12.5f, -20.5f), 105, true)])
        {
            using var s = new Stagehand(bundles, middle, zoom);
            Town(s, TownPlan.Places(root), grown);
            s.Screen.SavePng(Path.Combine(folder, $"scene {name}.png"));
        }
        Map(bundles, folder);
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

    private static void Town(Stagehand s, Dictionary<int, Vector2> places, bool grown)
    {
        for (int i = 0; i < 16; i++) s.Put($"Layer {i + 1}", new(10.24f * (i % 4), -10.24f * (i / 4)), i == 3 ? 1 : 2);
        int[] inner = [40100102, 40100201, 40100202, 40100203, 40100106, 40100107, 40100104, 40100110, 40100105, 40100103, 40100201, 40100203, 40100108, 40100109, 40100201], outer = [40100301, 40100302, 40100303, 40100304];
        foreach (var (code, at) in places.Where(p => p.Key < 200).OrderBy(p => p.Value.Y))
        {
            int building = code switch { 1 => 40100101, TownPlan.Gate => 40100111, < 28 => inner[(code - 2) % inner.Length], _ => outer[(code * 7 / 3) % 4] };
            if (!grown && code is not (1 or TownPlan.Gate or 101 or 102 or 103) && code > 7) continue;
            int stage = building == 40100101 ? grown ? 9 : 2 : grown ? 1 + (code + 2) % 4 : 1;
            if (grown && code is 13 or 20) continue;
            s.Put($"icon_{building}_{stage}", new((at.X - 512) / 100, -(at.Y - 512) / 100));
        }
    }
}
