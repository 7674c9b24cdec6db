/*
 * Lays the ground and scenery of a castle, places its buildings and keeps their signs readable.
 * PlaceBuilding collects the buildings it makes in mBuildingObjects, and a late frame goes through
 * that list when the camera has moved or the cover has changed. OnRefresh reads the bars of the
 * screen anew and forces the next such pass. Things are made from templates, and one that cannot
 * be made is left out without an error.
 */
using static Tavrin.Common;

namespace Tavrin;

/// <summary>What both castle scenes show for good: the ground, running water, and effects on statues and squares.</summary>
public abstract class BaseDominionManager : Component
{
    const string Ground = "LevelBackGround";
    const int TilesAlong = 4, UndoubledTile = 4, FirstSceneryCode = 1001;
    const float Tile = 10.24f;

    protected readonly List<BuildingObject> mBuildingObjects = [];
    protected CameraController? proCam;

    IReadOnlyList<Rect> bars = [];
    bool covered;
    Matrix4x4 seenFrom;

    protected Node Level => Node.FindDeep("level")!;

    /// <summary>Bars of the screen may have come or gone.</summary>
    protected override void OnRefresh()
    {
        bars = UIManager.instance?.Covered() ?? [];
        // No real camera has an all-zero matrix, so the next late frame works through the signs
        // even if nothing moved.
        seenFrom = default;
    }

    protected override void OnLateFrame()
    {
        // Notices stand where most of the work is; on the map a name less would be missed.
        bool isCovered = FreeView.IsCovered || Panel_Notification.Speaks;
        // KeepSignsFree projects the signs of each building to the screen, so a still camera under
        // an unchanged cover skips it all.
        if (Stage.World.MainCamera is not { } camera || (camera.Node.World == seenFrom && isCovered == covered)) return;
        (seenFrom, covered) = (camera.Node.World, isCovered);
        // A ring of buttons hides the signs behind it, but not those of its own building.
        var chosen = mBuildingObjects.Find(static b => b.Ring != null);
        List<Rect> withRing = chosen?.Ring is { } ring ? [.. bars, ring.Seen(camera)] : [.. bars];
        foreach (var building in mBuildingObjects) building.KeepSignsFree(camera, building == chosen ? bars : withRing, covered);
    }

    /// <summary>The object of a plot, wherever it stands in the scene.</summary>
    protected Node? FindPlot(int positionCode) => FindTransform(Node, CastleScene.PlotName(positionCode));

    protected BuildingObject? PlaceBuilding(string template, Node plot, int positionCode, BUILDING_INFO? info)
    {
        if (Stage.Templates.Create<BuildingObject>(template, plot) is not { } building) return null;
        // The position comes first, because SetBuildingInfo chooses the place of the flag by it.
        building.SetPositionCode(positionCode);
        if (info != null) building.SetBuildingInfo(info);
        else building.SetBuildingCode(0);
        mBuildingObjects.Add(building);
        return building;
    }

    public void CreateDominionBackground()
    {
        for (int i = 0; i < TilesAlong * TilesAlong; i++)
        {
            // Tiles count from 1, along rows that go down: i = 5 gives Layer 6 in column 1 of row
            // 1, at (10.24, -10.24).
            int number = i + 1;
            AddGround($"Layer {number}", new(Tile * (i % TilesAlong), -Tile * (i / TilesAlong), 0), number == UndoubledTile ? Vector3.One : new(2));
        }
        AddGround("BG_Back", new(27, -10, 10), new(8, 8, 0));
        // Counts through the enum's values, so the members from WATER1 to WATERFALL2 must stay
        // together and in step with the position codes: WATER1 takes 1001, the next 1002.
        for (var water = DOMINION_EFFECT.WATER1; water <= DOMINION_EFFECT.WATERFALL2; water++)
            CreateEffect(Level, "DominionEffect_Water", water, FirstSceneryCode + water - DOMINION_EFFECT.WATER1);
        CreateEffect(Level, "DominionEffect", DOMINION_EFFECT.WATCH, (int)EFFECT_CODE.WATCH_CODE);
        CreatePaticleEffect(Level, DOMINION_EFFECT.STATUE, (int)EFFECT_CODE.STATUE_CODE);
        CreatePaticleEffect(Level, DOMINION_EFFECT.RESEARCHCRYSTAL, (int)EFFECT_CODE.RESEARCH_CODE);
    }

    void AddGround(string texture, Vector3 position, Vector3 scale)
    {
        if (Stage.Templates.Create("DominionBackground2", Level) is not { } tile) return;
        (tile.LocalPosition, tile.LocalScale) = (position, scale);
        if (tile.Get<WorldSprite>() is not { } sprite) return;
        sprite.Picture = GameManagerContainer.Instance.ResourceManager.LoadCastleBackgroundTexture(texture);
        sprite.SortingLayer = Ground;
    }

    public DominionEffect? CreateEffect(Node parent, string template, DOMINION_EFFECT effect, int effectCode)
    {
        if (Stage.Templates.Create<DominionEffect>(template, parent) is not { } made) return null;
        made.Node.LocalPosition = ScriptManager.GetPositonCode(effectCode);
        // The name of the enum member is what the picture is asked for by, so renaming a member
        // changes the picture.
        made.SetSprite(effect.ToString());
        return made;
    }

    public void CreatePaticleEffect(Node parent, DOMINION_EFFECT effect, int effectCode)
    {
        // The template is found by the member's name as well: STATUE asks for fx_STATUE.
        if (Stage.Templates.Create("fx_" + effect, parent) is { } made) made.LocalPosition = ScriptManager.GetPositonCode(effectCode);
    }
}
