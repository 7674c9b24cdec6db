using Rules;

namespace Bake.Tables;

/// <summary>What stands on the world map: resource tiles and monsters, five levels of each.</summary>
internal static class Field
{
    private const int Levels = 5;

    // A site is empty after twenty minutes, an hour, three, a working day, and more than a night.
    private static readonly int[] s_amounts = [3000, 12000, 45000, 150000, 400000], s_speeds = [9000, 11000, 15000, 20000, 30000];

    /// <summary>Share of a food site's amount; gold is counted in single coins.</summary>
    private static readonly double[] s_shares = [1, 1, 0.5, 0.3, 0.2, 0.0004];

    public static TableWriter Objects()
    {
        var table = new TableWriter(global::Rules.Tables.FieldObject);
        for (int i = 0; i < s_shares.Length; i++)
        {
            for (int level = 1; level <= Levels; level++)
            {
                table.Add().Set("code", FieldObjectCode.FirstResource + i).Set("level", level).Set("name_code", $"field_{FieldObjectCode.FirstResource + i}")
                    .Set("production", Math.Max(5, Math.Round(s_amounts[level - 1] * s_shares[i])))
                    .Set("gathering", Math.Max(10, Math.Round(s_speeds[level - 1] * s_shares[i])));
            }
        }
        // It only has a name; nothing can be gathered there.
        table.Add().Set("code", FieldObjectCode.WorldTree).Set("level", 1).Set("name_code", $"field_{FieldObjectCode.WorldTree}").Set("production", 0).Set("gathering", 0);
        return table;
    }

    public static TableWriter Monsters()
    {
        var table = new TableWriter(global::Rules.Tables.FieldMonster);
        // The training monster falls at the first blow of any hero.
        Write(table.Add(), FieldObjectCode.TrainingMonster, 0, 60, 5, 0, 60);
        for (int code = FieldObjectCode.FirstMonster; code <= FieldObjectCode.LastMonster; code++)
        {
            // Within a level the later kinds are a little tougher.
            double tough = 1 + 0.04 * (code - FieldObjectCode.FirstMonster);
            for (int level = 1; level <= Levels; level++)
                Write(table.Add(), code, level, (int)(Curves.Steep(level, 450, 45000, Levels) * tough), (int)(Curves.Steep(level, 18, 320, Levels) * tough), (int)(Curves.Steep(level, 8, 160, Levels) * tough), Curves.Steep(level, 60, 2600, Levels));
        }
        return table;
    }

    private static void Write(Row row, int code, int level, int hp, int attack, int defence, int xp)
    {
        row.Set("code", code).Set("level", level).Set("name_code", $"monster_{code}").Set("hp", hp).Set("attack", attack).Set("defense", defence).Set("xp", xp);
        for (int n = 1; n <= 3; n++)
            row.Set($"desc_{n}", $"monster_desc_{n}");
        row.Pairs("item_", "max_", 10, Drops(code, level));
        var equipment = Finds(code, level).ToArray();
        for (int n = 1; n <= 8; n++)
            row.Set($"equipment_{n}", n <= equipment.Length ? equipment[n - 1] : 0);
    }

    private static IEnumerable<(int Item, long Max)> Drops(int code, int level)
    {
        if (level == 0)
            return [(10101002, 1)];
        int resource = (code - FieldObjectCode.FirstMonster) % Resource.Count;
        int size = Math.Min(level - 1, 3);
        return
        [
            (10101011 + 5 * resource + size, 3),
            (10101001 + level, 1),
            (10101068 + Math.Min(level - 1, 3), 2),
            (10101073, level > 1 ? 2 : 1),
            (10101098, level > 2 ? 2 : 1),
            (ItemCode.EquipmentChest1, level > 2 ? 2 : 0),
            (10101101, level > 3 ? 1 : 0),
            (ItemCode.EquipmentChest2, level > 4 ? 1 : 0),
        ];
    }

    // Each kind of monster guards a few pieces; higher levels add metal for better ones.
    private static IEnumerable<int> Finds(int code, int level)
    {
        if (level == 0)
            return [];
        int kind = code - FieldObjectCode.FirstMonster;
        int[] pieces = [.. Equipment.PiecesOf(1)];
        return [.. Enumerable.Range(0, 4).Select(n => pieces[(kind * 5 + n * 3) % pieces.Length]).Distinct(), .. Enumerable.Range(2, Math.Min(level, 4)).Select(Equipment.MetalOf)];
    }
}
