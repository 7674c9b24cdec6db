/*
 * Fills the plots from mObserveBuildings, the buildings first, and then puts a "Building" without
 * data on each plot up to LastShownPlot that still has no child.
 */
namespace Tavrin;

/// <summary>Another player's castle, to look at.</summary>
public sealed class ObserveDominionManager : BaseDominionManager
{
    /// <summary>The outermost plot gets no object here.</summary>
    const int LastShownPlot = Town.LastOuterPlot - 1;

    static ObserveDominionManager? dominionManager;

    public static ObserveDominionManager? instance => Singletons.Find(ref dominionManager);

    protected override void OnStart()
    {
        CreateDominionBackground();
        RefreshBuildings();
        proCam = Stage.FindFirst<CameraController>();
    }

    public void RefreshBuildings()
    {
        // Not bounded by LastShownPlot: a building that the data puts on the last outer plot is
        // still placed. Data for a plot without a node is passed over.
        foreach (var info in DataManager.instance?.mObserveBuildings ?? [])
            if (FindPlot((int)info.position_code) is { } plot) PlaceBuilding("ObserveBuilding", plot, (int)info.position_code, info);
        // Range takes a count, hence the + 1: plots 10 to 12 would be 3. The check for children
        // keeps the buildings just placed from getting a second object.
        foreach (int code in Enumerable.Range(1, Town.LastInnerPlot).Concat(Enumerable.Range(Town.FirstOuterPlot, LastShownPlot - Town.FirstOuterPlot + 1)))
            if (FindPlot(code) is { Children.Count: 0 } plot) PlaceBuilding("Building", plot, code, null);
    }
}
