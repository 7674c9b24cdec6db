namespace Tavrin;

/// <summary>Lives as long as the game: the asset loader, and the ways to a building or a place of the map from any scene.</summary>
public sealed class GameManagerContainer : Component
{
    static GameManagerContainer? _instance;

    LOCATION_INFO? _nextLocation;
    int _BuildingCode;

    public static GameManagerContainer Instance => Singletons.Keep(ref _instance);

    public ResourceManager ResourceManager => Node.GetOrAdd<ResourceManager>();

    /// <summary>Makes the asset loader, if that was not done before.</summary>
    public void Init() => _ = ResourceManager;

    /// <summary>Leads the player to a building of his castle, or to a plot for it. In the castle, 0 asks for the one left by another scene.</summary>
    public static void GoBuilding(int buildingCode)
    {
        if (GameScenes.IsIn(GameScenes.Castle))
        {
            if (buildingCode == 0) buildingCode = GetBuildingCode();
            if (buildingCode > 0) TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.BuildingUpgradeMessage(buildingCode));
            return;
        }
        PopUpManager.CloseAllPopUp();
        Instance._BuildingCode = buildingCode;
        SceneBase.Instance?.ShowScene(GameScenes.Castle);
    }

    /// <summary>The building a hop asked for, once.</summary>
    public static int GetBuildingCode() => Take(ref Instance._BuildingCode);

    /// <summary>Shows a place of the world map, on whatever continent.</summary>
    public static void GoLocation(LOCATION_INFO location)
    {
        if (GameScenes.IsIn(GameScenes.Map))
        {
            Game.Stage.FindFirst<GameFieldManager>()?.Visit(location);
            return;
        }
        Instance._nextLocation = location;
        SceneBase.Instance?.ShowScene(GameScenes.Map);
    }

    /// <summary>The place a hop asked for, once.</summary>
    public static LOCATION_INFO? GetNextLocation() => Take(ref Instance._nextLocation);

    static T? Take<T>(ref T? kept)
    {
        var taken = kept;
        kept = default;
        return taken;
    }
}
