using Rules;

namespace Bake.Tables;

/// <summary>Four kinds of troops in five tiers.</summary>
internal static class Troops
{
    private sealed record Kind(int Type, int Hp, int Attack, int Defence, int Speed, int Storage, int[] Cost);

    // Infantry stands, archers shoot, mages burn, engines carry and break walls. Costs: food, wood, stone, iron, silver.
    private static readonly Kind[] s_kinds =
    [
        new(1, 120, 20, 24, 60, 80, [30, 10, 0, 4, 0]),
        new(2, 80, 28, 12, 70, 65, [25, 20, 0, 2, 0]),
        new(3, 60, 34, 8, 55, 50, [35, 5, 0, 0, 3]),
        new(4, 150, 16, 14, 30, 240, [20, 35, 12, 4, 0]),
    ];

    private static readonly double[] s_strength = [1, 1.6, 2.6, 4.2, 6.6];
    /// <summary>Loads grow with what a castle costs, or nobody would march for wood any more.</summary>
    private static readonly double[] s_load = [1, 2, 3.5, 5.5, 8];
    private static readonly int[] s_time = [4, 8, 15, 27, 45];
    private static readonly double[] s_upkeep = [0.05, 0.08, 0.13, 0.2, 0.3];
    private static readonly int[] s_power = [2, 4, 7, 12, 20];

    public static TableWriter Table()
    {
        var table = new TableWriter(TableNames.Unit);
        foreach (var kind in s_kinds)
        {
            for (int tier = 1; tier <= TroopCode.Tiers; tier++)
                Write(table.Add(), kind, tier);
        }
        return table;
    }

    private static void Write(Row row, Kind kind, int tier)
    {
        int code = TroopCode.Make(kind.Type, tier);
        double strength = s_strength[tier - 1];
        var cost = kind.Cost.Select((value, i) => (ItemCode.Food + i, (long)Math.Ceiling(value * strength))).ToArray();
        row.Set("code", code).Set("name_code", $"unit_{code}").Set("time", s_time[tier - 1])
            .Set("hp", (int)(kind.Hp * strength)).Set("attack", (int)(kind.Attack * strength)).Set("defence", (int)(kind.Defence * strength))
            .Set("speed", kind.Speed + 2 * (tier - 1)).Set("storage", (int)(kind.Storage * s_load[tier - 1]))
            .Set("upkeep", s_upkeep[tier - 1]).Set("power", s_power[tier - 1])
            .Pairs("need_code_", "need_value_", 5, cost)
            // Wounded troops come back for less than new ones cost.
            .Pairs("heal_code_", "heal_value_", 5, cost.Select(c => (c.Item1, (c.Item2 + 2) / 3)))
            .Set("healing time", s_time[tier - 1] / 4.0);
    }
}
