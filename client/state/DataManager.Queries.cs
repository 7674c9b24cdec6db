namespace Tavrin;

/// <summary>Questions about what the player owns.</summary>
public sealed partial class DataManager
{
    /// <summary>The highest building of a code; among equals the last one still being worked on, else the first.</summary>
    public BUILDING_INFO? GetBuildingTask(int buildingCode)
    {
        BUILDING_INFO? best = null;
        foreach (var b in mMyBuildings ?? [])
            if (b.building_code == buildingCode && (best == null || b.level > best.level || (b.level == best.level && b.state == 0))) best = b;
        return best;
    }
}
