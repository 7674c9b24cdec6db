using Rules;

namespace Tavrin;

/// <summary>
/// Runs the world map: what the view shows, what the server reports, and what the player touches. All places are counted
/// in the tiles of the player's own continent, which go on beyond its edges.
/// </summary>
public sealed partial class GameFieldManager : Component
{
    /// <summary>Half the height of the view in which letters have their own size.</summary>
    const float NearView = 7.2f;

    static GameFieldManager? instance;

    [FromTemplate] TileMap mTileMap = null!;
    [FromTemplate] Camera _mainCamera = null!;
    [FromTemplate("_mainCamera")] CameraController _panAndZoom = null!;
    [FromTemplate] WorldSprite[] _chunks = null!, _halves = null!;

    FieldScenery scenery = null!;
    int mSizeY;

    /// <summary>The map while its scene is played.</summary>
    public static GameFieldManager? Instance => instance.OrNone();

    static DataManager Me => DataManager.instance!;
    static LOCATION_INFO Home => Me.mMylocation ?? new();

    /// <summary>The tile in the middle of the view, and its section.</summary>
    public int mCurrentX { get; private set; }
    public int mCurrentY { get; private set; }
    // Begins nowhere, so that the first look finds another one.
    MapSection mCurrentSection = new(-9999, 0);

    /// <summary>Woods and waters of the view are still coming.</summary>
    public bool IsLaying => scenery.Waiting > 0;

    protected override void OnWake()
    {
        instance = this;
        mSizeY = mTileMap.Height;
        scenery = new(this);
    }

    protected override void OnStart()
    {
        PlaceHighlight();
        AddFieldUI();
        Listen();
        KeepOnLand();
        if (GameManagerContainer.GetNextLocation() is { } place) CenterTile(place.tile_x, place.tile_y);
        else CenterMyTile();
        FollowView();
        SendGetMyMarchList();
    }

    protected override void OnDestroy()
    {
        if (!Stage.Quitting) EventManager.StopListening(this);
    }

    protected override void OnFrame()
    {
        FollowView();
        scenery.Lay(FieldScenery.PerFrame);
        scenery.Flow(Stage.Clock.Time);
        Cull();
        TakeTouches();
    }

    /// <summary>Friends of yesterday may be strangers now.</summary>
    protected override void OnRefresh()
    {
        foreach (var shown in mListKingdom) shown.FollowRelation();
    }

    /// <summary>Another section in the middle: its surroundings are laid, and the server is asked what stands there.</summary>
    void FollowView()
    {
        GetCenterTile(out int x, out int y);
        (mCurrentX, mCurrentY) = (x, y);
        var section = MapSection.Of(x, y);
        if (section == mCurrentSection) return;
        mCurrentSection = section;
        RefreshTileMap();
        scenery.Surround(section);
        SendFieldRes(x, y);
    }

    void Cull()
    {
        const float beyond = 0.2f;
        float letters = Math.Clamp(_mainCamera.OrthographicSize / NearView, 0.72f, 1.7f);
        foreach (var shown in mListKingdom)
        {
            shown.ScaleLabel(letters);
            var at = _mainCamera.WorldToViewport(shown.Node.Position);
            shown.SetActive(at.X is >= -beyond and <= 1 + beyond && at.Y is >= -beyond and <= 1 + beyond);
        }
    }

    void AddFieldUI()
    {
        Stage.Templates.Create("Panel_Compass", SceneBase.FindInstantPanel());
        Stage.Templates.Create("Panel_Area", SceneBase.FindInstantPanel());
    }
}
