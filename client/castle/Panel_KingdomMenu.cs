namespace Tavrin;

/// <summary>The ring of actions that opens around a touched building; three buildings act at once instead when something waits.</summary>
public sealed class Panel_KingdomMenu : Component
{
    const float FarZ = -24.7f, ZoomWay = 17.900002f;
    /// <summary>From the middle of a button to its far edge, and between the building and its name.</summary>
    const float Button = 0.7f, NameGap = 0.3f;
    /// <summary>The least radius of the ring: its base is painted for that, and much larger ones do without.</summary>
    const float Least = 1.6f, MostStretch = 1.3f;
    /// <summary>Grass and shadow below a building belong to its neighbours.</summary>
    const float Foot = 0.8f;
    /// <summary>The part of the screen's height between the bars.</summary>
    const float Free = 0.72f;
    const int PerUnit = 100, PlateRim = 20;

    [FromTemplate] CurveLayout mMenu = null!;
    [FromTemplate] WorldText tmBuildingName = null!;
    [FromTemplate] UISprite _boxName = null!;

    Node _clickTarget = null!;
    BUILDING_INFO _buildingInfo = new();

    public Node[] NamePlate => [_boxName.Node.Parent!, tmBuildingName.Node];

    BuildingObject Plot => _clickTarget.Get<BuildingObject>()!;

    /// <returns>Whether the ring is open.</returns>
    public bool OnClickBuilding(int buildingCode, int level, BUILDING_INFO info, Node clickTarget)
    {
        if (GameScenes.IsIn(GameScenes.OtherCastle)) return false;
        (_clickTarget, _buildingInfo) = (clickTarget, info);
        tmBuildingName.Text = BuildingObject.NameWithLevel(buildingCode, level);
        // On a plate it is read over any roof.
        _boxName.Width = (int)(tmBuildingName.LocalBounds.Size.X * PerUnit) + 2 * PlateRim;
        if (ActAtOnce(buildingCode)) return false;
        foreach (string button in ButtonsOf(buildingCode)) mMenu.Node.Find(button)?.Active = true;
        mMenu.Node.Find("btnUpgrade")?.Active = level < ScriptManager.GetTopLevel(buildingCode);
        Place();
        mMenu.Node.Active = true;
        mMenu.Reposition();
        FreeView.Bring(mMenu.Node, Low, High);
        return true;
    }

    float Reach => mMenu.mCurveRadius + Button;
    Vector3 Low => new(-Reach, tmBuildingName.Node.LocalPosition.Y - NameGap, 0);
    Vector3 High => new(Reach, Reach, 0);

    /// <summary>Where the ring lies on the screen.</summary>
    public Rect Seen(Camera camera) => FreeView.Box(camera.WorldToScreen(mMenu.Node.ToWorld(Low)), camera.WorldToScreen(mMenu.Node.ToWorld(High)));

    bool ActAtOnce(int code)
    {
        switch (code)
        {
            case BuildingCode.HallOfGuild when DataManager.instance!.mNumGuildInfo.num[0] >= 1: UIBuildingState.HelpAll(); return true;
            case BuildingCode.Bank when _buildingInfo.state == (uint)BUILDING_STATE.BUILDING_STATE_DEPOSIT_FINISHED:
                DominionManager.instance?.SendWithDraw();
                return true;
            case BuildingCode.Statue: return UIBuildingState.ClaimGift();
            default: return false;
        }
    }

    static string[] ButtonsOf(int code) => code switch
    {
        BuildingCode.Castle => ["btnProfile", "btnBuff"],
        BuildingCode.Academy => ["btnResearch"],
        BuildingCode.HallOfHeroes => ["btnHeroes"],
        BuildingCode.WatchTower => ["btnWatchTower"],
        BuildingCode.HallOfGuild => ["btnGuild"],
        BuildingCode.Bank => ["btnBank"],
        BuildingCode.Prison => ["btnPrison"],
        BuildingCode.LaborCamp => ["btnSlavelabor "],
        BuildingCode.Statue => ["btnStatueWheel"],
        BuildingCode.Wall => ["btnWall"],
        BuildingCode.Barrack => ["btnTrain"],
        BuildingCode.Hospital => ["btnHealing"],
        _ => [],
    };

    /// <summary>
    /// Around the building, which stays in sight, with its name below. Seen from far away the buttons are larger, so that fingers
    /// still hit them.
    /// </summary>
    void Place()
    {
        float z = Stage.FindFirst<CameraController>()?.Node.LocalPosition.Z ?? 0, t = (z - FarZ) / ZoomWay;
        float scale = 2 - 1.2f * t;
        mMenu.Node.LocalScale = new(scale, scale, 1);
        var (middle, half) = Plot.Seen;
        mMenu.Node.Position = middle;
        // From near by a building outgrows the screen: the ring then lies on it.
        var camera = Stage.World.MainCamera!;
        float room = (camera.ScreenToPlane(new(0, Canvas.Height)) - camera.ScreenToPlane(default)).Y * Free / 2 / scale;
        float name = -MathF.Min(half.Y * Foot / scale + NameGap, room - NameGap);
        if (Plot.WorkPlate is { } plate)
        {
            // How long its work takes stays in sight: above the name, or below it where the ring would leave the screen.
            float below = MathF.Min(name, mMenu.Node.ToLocal(plate.WorldCorner(0)).Y - NameGap);
            name = Least + Button + NameGap - below < 2 * room ? below : mMenu.Node.ToLocal(plate.WorldCorner(1)).Y + NameGap;
        }
        float above = MathF.Min(room, 2 * room + name - NameGap);
        mMenu.mCurveRadius = MathF.Max(Least, MathF.Min(MathF.Max(half.X, half.Y) / scale + Button, above - Button));
        float stretch = mMenu.mCurveRadius / Least;
        mMenu._boxMenu?.Node.LocalScale = new(stretch, stretch, 1);
        mMenu._boxMenu?.Node.Active = stretch < MostStretch;
        tmBuildingName.Node.LocalPosition = _boxName.Node.Parent!.LocalPosition = new(0, name, 0);
    }

    public void OnClickBuildingInformation() => Plot.OnClickBuildingInformation();
    public void OnClickBuildingUpgrade() => Plot.OnClickBuildingUpgrade();
    public void OnClickProfile() => Plot.OnClickProfile();
    public void OnClickBuff() => Plot.OnClickBuff();
    public void OnClickAcademyResearch() => Plot.OnClickAcademyResearch();
    public void OnClickHallOfHeroes() => Plot.OnClickHallOfHeroes();
    public void OnClickWatchTower() => Plot.OnClickWatchTower();
    public void OnClickGuild() => Plot.OnClickGuild();
    public void OnClickBank() => Plot.OnClickBank();
    public void OnClickPrison() => Plot.OnClickPrison();
    public void OnClickLaborCamp() => Plot.OnClickLaborCamp();
    public void OnClickStatue() => Plot.OnClickStatue();
    public void OnClickWall() => Plot.OnClickWall();
    public void OnClickTrainTroops() => Plot.OnClickTrainTroops();
    public void OnClickHospitalTroops() => Plot.OnClickHospitalTroops();
}
