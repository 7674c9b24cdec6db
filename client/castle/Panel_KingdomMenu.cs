namespace Tavrin;

/// <summary>The ring of actions that opens around a touched building; three buildings act at once instead when something waits.</summary>
public sealed class Panel_KingdomMenu : Component
{
    const float FarZ = -24.7f, ZoomWay = 17.900002f;
    /// <summary>From the ring's middle to the far edge of a button and of the name below.</summary>
    const float Reach = 2.3f, NameReach = 1.6f;
    const int PerUnit = 100, PlateRim = 20;

    [FromTemplate] CurveLayout mMenu = null!;
    [FromTemplate] WorldText tmBuildingName = null!;
    [FromTemplate] UISprite _boxName = null!;

    Node _clickTarget = null!;
    BUILDING_INFO _buildingInfo = new();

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
        FreeView.Bring(mMenu.Node, new(-Reach, -NameReach, 0), new(Reach, Reach, 0));
        return true;
    }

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

    /// <summary>Seen from far away the ring is larger, so that fingers still hit it.</summary>
    void Place()
    {
        float z = Stage.FindFirst<CameraController>()?.Node.LocalPosition.Z ?? 0, t = (z - FarZ) / ZoomWay;
        mMenu.Node.LocalScale = new(2 - 1.2f * t, 2 - 1.2f * t, 1);
        mMenu.Node.LocalPosition = new(0, -0.6f * (1 - t), 0);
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
