/*
 * Turns the player's building data into objects on the plots, and shows a fire while the data says
 * that the castle burns. OnStart first gathers the plot nodes into two arrays, on which PlotOf and
 * RefreshBuildings depend, then fills the plots and listens for the server's answers. Lookups and
 * selection search mBuildingObjects by position or building code. OnFixedStep creates, tints or
 * removes the fire by comparing its end with GetDBTimestamp.
 */
namespace Tavrin;

/// <summary>The player's own castle: every plot with what stands on it, kept in step with the server.</summary>
public sealed partial class DominionManager : BaseDominionManager
{
    /// <summary>How much is seen of the weakest fire.</summary>
    const float LowFlames = 0.6f;

    static readonly Vector3 firePlace = new(14.13f, -18.74f, 0);

    static DominionManager? dominionManager;

    /// <summary>
    /// Slot i holds inner plot i + 1, or outer plot i + Town.FirstOuterPlot; a slot is null where
    /// no node was found. Both are empty until OnStart.
    /// </summary>
    Node?[] inner_bd_position = [], outer_bd_position = [];
    Node? _fireParticle;

    public static DominionManager? instance => Singletons.Find(ref dominionManager);

    protected override void OnStart()
    {
        inner_bd_position = [.. Enumerable.Range(1, Town.LastInnerPlot).Select(FindPlot)];
        outer_bd_position = [.. Enumerable.Range(Town.FirstOuterPlot, Town.LastOuterPlot - Town.FirstOuterPlot + 1).Select(FindPlot)];
        CreateDominionBackground();
        RefreshBuildings();
        this.Listen<GET_BUILDING_INFO_RES>(OnGetBuildingInfoRes);
        this.Listen<BUILD_RES>(refused: static m => OfferBuilder(m.err, m.building));
        this.Listen<UPGRADE_RES>(refused: static m => OfferBuilder(m.err, m.building));
        this.Listen<WITHDRAW_RES>(OnWithDraw);
        proCam = Stage.FindFirst<CameraController>();
        Level.Get<TouchSprite>()?.Click.Add(OnClickGround);
    }

    /// <summary>
    /// ElementAtOrDefault turns a code outside both ranges into null: code 0 asks for slot -1, and
    /// a code between the ranges for a slot past the end of the inner array.
    /// </summary>
    Node? PlotOf(int positionCode) => positionCode < Town.FirstOuterPlot
        ? inner_bd_position.ElementAtOrDefault(positionCode - 1)
        : outer_bd_position.ElementAtOrDefault(positionCode - Town.FirstOuterPlot);

    public void RefreshBuildings()
    {
        // Buildings go first: PlaceEmpty fills only plots without children, so in the other order
        // a free-plot object would already stand where a building belongs.
        foreach (var info in DataManager.instance?.mMyBuildings ?? [])
            if (PlotOf((int)info.position_code) is { } plot) PlaceBuilding("Building", plot, (int)info.position_code, info);
        for (int i = 0; i < inner_bd_position.Length; i++) PlaceEmpty(inner_bd_position[i], i + 1);
        for (int i = 0; i < outer_bd_position.Length; i++) PlaceEmpty(outer_bd_position[i], i + Town.FirstOuterPlot);
        GameManagerContainer.GoBuilding(0);
    }

    void PlaceEmpty(Node? plot, int positionCode)
    {
        if (plot is { Children.Count: 0 }) PlaceBuilding("Building", plot, positionCode, null);
    }

    BuildingObject? FindBuilding(int positionCode) => mBuildingObjects.Find(b => b.GetPositionCode() == positionCode);

    /// <summary>Where a plot stands; the origin when there is none.</summary>
    public Vector3 GetPositionCode(int Position_Code) => FindBuilding(Position_Code)?.Node.Position ?? default;

    /// <summary>
    /// With several buildings of one code the first in the list counts; with none the result is the
    /// origin.
    /// </summary>
    public Vector3 GetPositionBuildingCode(int Building_Code) => mBuildingObjects.Find(b => b.GetBuildingCode() == Building_Code)?.Node.Position ?? default;

    /// <summary>Offers to raise what stands on a plot, or the choice of buildings for an empty one.</summary>
    public void OpenBuilding(int positionCode)
    {
        if (FindBuilding(positionCode) is not { } plot) return;
        // Building code 0 marks an empty plot.
        if (plot.GetBuildingCode() == 0) plot.OnClickGround(0);
        else plot.OnClickBuildingUpgrade();
    }

    public bool IsBuildingTouched => mBuildingObjects.Exists(static b => b.IsSelected);

    /// <summary>Lets go of every plot and closes an open ring menu.</summary>
    /// <param name="tk">Not while the camera is being dragged.</param>
    public void ResetBuildingTouch(bool tk)
    {
        if (tk && proCam is { Dragged: true }) return;
        foreach (var building in mBuildingObjects) building.ResetBuildingTouch();
    }

    /// <summary>
    /// Passes true, so that a click which comes while the camera is dragged leaves the selection
    /// alone.
    /// </summary>
    void OnClickGround() => ResetBuildingTouch(true);

    public void SendWithDraw() => Network.instance?.SendOnce(new WITHDRAW_REQ());

    protected override void OnFixedStep()
    {
        // It burns only with a dominion whose fire_type is not 0 and strictly before
        // fire_end_datetime; at that very moment the fire is already out. Past this test, own is
        // known to be set.
        if (DataManager.instance is not { mMyDominion: { fire_type: not 0 } own } me || me.GetDBTimestamp() >= (ulong)own.fire_end_datetime)
        {
            _fireParticle.OrNone()?.Destroy();
            _fireParticle = null;
            return;
        }
        // True on the first step of a fire, and again whenever the particle has gone while the
        // castle still burns.
        if (!_fireParticle.Alive())
        {
            _fireParticle = Common.CreateLocalPaticleEffect(Level, Common.GAME_EFFECT.FIRE, firePlace);
            _fireParticle?.Add<ParticleAutoDestroy>();
        }
        // Set anew on every step, so a changed fire_type shows on a fire already burning: type 1
        // at 0.6 opacity, others at full.
        if (_fireParticle != null) ParticleSystem.SetStartColour(_fireParticle, Colour.White.Fade(own.fire_type == 1 ? LowFlames : 1));
    }
}
