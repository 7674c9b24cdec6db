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
    [FromTemplate] LandSprite[] _chunks = null!, _halves = null!;

    FieldScenery scenery = null!;
    int mSizeY;

    /// <summary>The map while its scene is played.</summary>
    public static GameFieldManager? Instance => instance.OrNone();

    internal MapNames Names { get; private set; } = null!;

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
        (scenery, Names) = (new(this), new(this));
        foreach (var ground in (LandSprite[])[.. _chunks, .. _halves]) ground.Light = Countryside.Light;
    }

    protected override void OnStart()
    {
        PlaceHighlight();
        AddFieldUI();
        ListenToServer();
        KeepOnLand();
        CenterMyTile();
        if (GameManagerContainer.GetNextLocation() is { } place) Visit(place);
        FollowView();
        SendGetMyMarchList();
    }

    protected override void OnFrame()
    {
        FollowView();
        scenery.Lay(FieldScenery.PerFrame);
        scenery.Flow(Stage.Clock.Time);
        Cull();
        LeadAround();
        TakeTouches();
    }

    /// <summary>Friends of yesterday may be strangers now.</summary>
    protected override void OnRefresh()
    {
        foreach (var shown in mListKingdom) shown.FollowRelation();
        Names.Refresh();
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

    /// <summary>Hides what the window does not show, names and high towers included.</summary>
    void Cull()
    {
        float half = _mainCamera.OrthographicSize, letters = Math.Clamp(half / NearView, 0.72f, 1.7f);
        var (middle, reach) = (_mainCamera.Node.Position, new Vector2(half * _mainCamera.Aspect, half) * Stage.Canvas.Reach);
        var view = new Rect(middle.X - reach.X, middle.Y - reach.Y, reach.X * 2, reach.Y * 2);
        foreach (var shown in mListKingdom)
        {
            shown.ScaleLabel(letters);
            shown.SetActive(shown.Reaches(view));
        }
        _pressKindomObject?.Node.LocalScale = new(letters);
        CloseLeftPopUp(view);
        Names.Arrange(_mainCamera);
    }

    void AddFieldUI()
    {
        Stage.Templates.Create("Panel_Compass", SceneBase.FindInstantPanel());
        Stage.Templates.Create("Panel_Area", SceneBase.FindInstantPanel());
    }
}
