using Rules;

namespace Bake.Tables;

/// <summary>What one point of the wall takes to repair; a whole wall is up again within a night at most.</summary>
internal static class WallRepairs
{
    public static TableWriter Table()
    {
        var table = new TableWriter(TableNames.WallRepair);
        for (int level = 1; level <= BuildingCode.MaxLevel; level++)
        {
            var row = table.Add().Set("level", level).Set("time", Math.Round(0.6 - 0.02 * level, 2));
            double[] needs = [0, 1 + 0.1 * level, 1.5 + 0.1 * level, level < 6 ? 0 : 0.4, 0];
            for (int n = 1; n <= Resource.Count; n++)
                row.Set($"need_code_{n}", ItemCode.Food + n - 1).Set($"need_value_{n}", needs[n - 1]);
        }
        return table;
    }
}
