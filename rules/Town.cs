namespace Rules;

/// <summary>Which building stands where, and what a new player begins with.</summary>
public static class Town
{
    public const int FirstHero = 50200014;
    /// <summary>The player's own, which no hero has and no other lord.</summary>
    public const int LordFace = 50200900;
    public const long Gold = 2000;
    public static Wealth Stock { get; } = new(10000, 10000, 4000, 1000, 0);

    /// <summary>Inner plots 12 to 27 are free for barracks, markets and hospitals; 1 to 11 hold one building each for good.</summary>
    public const int FirstFreePlot = 12, LastInnerPlot = 27, FirstOuterPlot = 101, LastOuterPlot = 124;

    /// <summary>Where the player chooses what to build.</summary>
    public static IEnumerable<int> FreePlots =>
        [.. Enumerable.Range(FirstFreePlot, LastInnerPlot - FirstFreePlot + 1), .. Enumerable.Range(FirstOuterPlot, LastOuterPlot - FirstOuterPlot + 1)];

    /// <summary>The plot of a building that stands once in every town: the castle on 1 to the wall on 11.</summary>
    public static int PlotOf(int singleBuilding) => singleBuilding - BuildingCode.Castle + 1;

    public static bool MayStandOn(int building, int plot) => building switch
    {
        >= BuildingCode.Castle and < BuildingCode.Barrack => plot == PlotOf(building),
        >= BuildingCode.Barrack and < BuildingCode.Farm => plot is >= FirstFreePlot and <= LastInnerPlot,
        >= BuildingCode.Farm => plot is >= FirstOuterPlot and <= LastOuterPlot,
        _ => false,
    };

    /// <summary>
    /// What stands on a free plot may be pulled down, barracks and hospitals only while they do not work, and what stands outside the
    /// wall except the last of its kind. A building that is being raised stays too.
    /// </summary>
    /// <param name="count">How many of its kind the town has.</param>
    public static bool MayGo(int building, int count, bool trains, bool heals) => building switch
    {
        BuildingCode.Barrack => !trains,
        BuildingCode.Hospital => !heals,
        > BuildingCode.Barrack and < BuildingCode.Farm => true,
        _ => BuildingCode.IsResourceBuilding(building) && count > 1,
    };

    /// <summary>Buildings of a new town, all at level 1.</summary>
    public static IEnumerable<(int Plot, int Building)> Start =>
    [
        .. Enumerable.Range(BuildingCode.Castle, 11).Select(code => (PlotOf(code), code)),
        (FirstOuterPlot, BuildingCode.Farm),
        (FirstOuterPlot + 1, BuildingCode.LumberMill),
    ];
}
