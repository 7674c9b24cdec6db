using Rules;

namespace Bake.Tables;

/// <summary>What stands on the world map: resource tiles and monsters, five levels of each.</summary>
internal static class Field
{
    private const int Levels = 5;

    /// <summary>Heroes wait for the equipment of the next rank, not for experience.</summary>
    private static readonly int[] s_xp = [60, 80, 110, 180, 400];

    // A site is empty after twenty minutes, an hour, three, six, and a night.
    private static readonly int[] s_amounts = [3000, 30000, 200000, 900000, 3000000], s_speeds = [9000, 27000, 70000, 140000, 300000];
    private static readonly int[] s_gold = [5, 5, 18, 60, 160], s_goldSpeeds = [10, 10, 10, 10, 12];

    /// <summary>Share of a food site's amount. Gold mines have amounts of their own, in single coins.</summary>
    private static readonly double[] s_shares = [1, 1, 0.6, 0.4, 0.3];

    public static TableWriter Objects()
    {
        var table = new TableWriter(TableNames.FieldObject);
        for (int level = 1; level <= Levels; level++)
        {
            for (int i = 0; i < s_shares.Length; i++)
                Write(table.Add(), FieldObjectCode.FirstResource + i, level, s_amounts[level - 1] * s_shares[i], s_speeds[level - 1] * s_shares[i]);
            Write(table.Add(), FieldObjectCode.GoldMine, level, s_gold[level - 1], s_goldSpeeds[level - 1]);
        }
        // It only has a name; nothing can be gathered there.
        Write(table.Add(), FieldObjectCode.WorldTree, 1, 0, 0);
        return table;
    }

    private static void Write(Row row, int code, int level, double amount, double anHour) =>
        row.Set("code", code).Set("level", level).Set("name_code", $"field_{code}").Set("production", Math.Round(amount)).Set("gathering", Math.Round(anHour));

    /// <summary>The weapon of the first hero, which the tutorial waits for.</summary>
    public static int FirstPiece => Equipment.WornBy(Heroes.KindOf(Town.FirstHero), 1, 1);

    public static TableWriter Monsters()
    {
        var table = new TableWriter(TableNames.FieldMonster);
        // The training monster falls at the first blow of any hero.
        Write(table.Add(), FieldObjectCode.TrainingMonster, 0, 60, 5, 0, 60);
        for (int code = FieldObjectCode.FirstMonster; code <= FieldObjectCode.LastMonster; code++)
        {
            // Within a level the later kinds are a little tougher.
            double tough = 1 + 0.04 * (code - FieldObjectCode.FirstMonster);
            for (int level = 1; level <= Levels; level++)
                Write(table.Add(), code, level, (int)(Curves.Steep(level, 450, 45000, Levels) * tough), (int)(Curves.Steep(level, 18, 240, Levels) * tough),
                    (int)(Curves.Steep(level, 8, 100, Levels) * tough), s_xp[level - 1]);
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
            // Strength for the next hunt.
            (10101082, level > 2 ? 2 : 0),
            (ItemCode.EquipmentChest1, level > 2 ? 2 : 0),
            (10101101, level > 3 ? 1 : 0),
            (ItemCode.EquipmentChest2, level > 4 ? 1 : 0),
        ];
    }

    // Each kind of monster guards a few pieces; higher levels add metal for better ones.
    private static IEnumerable<int> Finds(int code, int level)
    {
        if (level == 0)
            return [FirstPiece];
        int kind = code - FieldObjectCode.FirstMonster;
        int[] pieces = [.. Equipment.PiecesOf(1)];
        return [.. Enumerable.Range(0, 4).Select(n => pieces[(kind * 5 + n * 3) % pieces.Length]).Distinct(),
            .. Enumerable.Range(2, Math.Min(level, 4)).Select(Equipment.MetalOf)];
    }
}
