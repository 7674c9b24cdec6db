using Rules;

namespace Bake.Tables;

/// <summary>
/// The pace of the game in one place: how long a castle takes, what it costs and what a town makes.
/// Everything else is a share of these. Minutes in the first hour, hours in the first week, days later.
/// </summary>
public static class Curves
{
    /// <summary>Seconds to raise the castle to a level, before any speed.</summary>
    private static readonly int[] s_castleTime =
    [
        10, 20, 60, 240, 600, 1500, 3600, 9000, 18000, 32400,
        57600, 93600, 151200, 237600, 385200, 550800, 756000, 972000, 1224000, 1512000,
    ];

    /// <summary>Food, and as much wood, for the castle's level; stone, iron and silver follow from it.</summary>
    private static readonly int[] s_castleCost =
    [
        100, 400, 1000, 2600, 5500, 10500, 21000, 40000, 80000, 150000,
        320000, 650000, 1300000, 2500000, 4600000, 8000000, 13000000, 20000000, 31000000, 47000000,
    ];

    /// <summary>Food one farm makes in an hour.</summary>
    public static int Production(int level) => Round(1300 * Math.Pow(1.25, level - 1));

    public static int Time(int level, double share) => Math.Max(Round(s_castleTime[level - 1] * share), 5);

    /// <summary>Five resources for a building of that level. Stone comes in from level 3, iron from 6, silver from 9.</summary>
    public static (int Code, long Value)[] Cost(int level, double share)
    {
        double cost = s_castleCost[level - 1] * share;
        return
        [
            (ItemCode.Food, Round(cost)),
            (ItemCode.Food + Resource.Wood, Round(cost)),
            (ItemCode.Food + Resource.Stone, level < 3 ? 0 : Round(cost * 0.52)),
            (ItemCode.Food + Resource.Iron, level < 6 ? 0 : Round(cost * 0.25)),
            (ItemCode.Food + Resource.Silver, level < 9 ? 0 : Round(cost * 0.15)),
        ];
    }

    /// <summary>A value that grows evenly from level 1 to the last.</summary>
    public static int Even(int level, double first, double last, int levels = BuildingCode.MaxLevel) =>
        (int)Math.Round(first + (last - first) * (level - 1) / Math.Max(levels - 1, 1));

    /// <summary>A value that grows by the same factor each level.</summary>
    public static int Steep(int level, double first, double last, int levels = BuildingCode.MaxLevel) =>
        Round(first * Math.Pow(last / first, (level - 1.0) / Math.Max(levels - 1, 1)));

    /// <summary>Two leading digits: numbers that people can read at a glance.</summary>
    public static int Round(double value)
    {
        if (value < 100)
            return (int)Math.Round(value);
        double unit = Math.Pow(10, Math.Floor(Math.Log10(value)) - 1);
        return (int)(Math.Round(value / unit) * unit);
    }
}
