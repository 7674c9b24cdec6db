using Rules;
using static Bake.Tables.Equipment;
using static Bake.Tables.Wares;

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

    /// <summary>
    /// What each kind of monster guards beside what all of them have: resources and pieces of equipment. A new kind needs a line here.
    /// </summary>
    private static readonly Dictionary<int, (int Stock, int[] Pieces)> s_hoards = new()
    {
        [401] = (Food1, [Sword, Hammer, Armour, Boots]), // rock golem
        [402] = (Wood1, [Circlet, Shield, Amulet, Staff]), // bone lair
        [403] = (Stone1, [Ring, Bow, Helmet, Robe]), // marsh troll
        [404] = (Iron1, [Hammer, Armour, Boots, Sword]), // wolf pack
        [405] = (Silver1, [Shield, Amulet, Staff, Circlet]), // forest spider
        [406] = (Food1, [Bow, Helmet, Robe, Ring]), // goblin camp
        [407] = (Wood1, [Armour, Boots, Sword, Hammer]), // harpy nest
        [408] = (Stone1, [Amulet, Staff, Circlet, Shield]), // fire salamander
        [409] = (Iron1, [Helmet, Robe, Ring, Bow]), // frost giant
        [410] = (Silver1, [Boots, Sword, Hammer, Armour]), // old dragon
    };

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
    public static int FirstPiece => WornBy(Heroes.KindOf(Town.FirstHero), 1, 1);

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
            return [(FiveMinutes, 1)];
        int size = Math.Min(level - 1, 3);
        return
        [
            (s_hoards[code].Stock + size, 3),
            (Minute + level, 1),
            (Deeds1 + size, 2),
            (SmallDraught, level > 1 ? 2 : 1),
            (SupplyChest1, level > 2 ? 2 : 1),
            // Strength for the next hunt.
            (Roast, level > 2 ? 2 : 0),
            (ItemCode.EquipmentChest1, level > 2 ? 2 : 0),
            (WanderersLetter, level > 3 ? 1 : 0),
            (ItemCode.EquipmentChest2, level > 4 ? 1 : 0),
        ];
    }

    // Higher levels add metal for better pieces.
    private static IEnumerable<int> Finds(int code, int level)
    {
        if (level == 0)
            return [FirstPiece];
        return [.. s_hoards[code].Pieces.Select(piece => CodeOf(1, piece)), .. Enumerable.Range(2, Math.Min(level, 4)).Select(MetalOf)];
    }
}
