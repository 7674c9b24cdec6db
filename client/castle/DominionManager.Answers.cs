namespace Tavrin;

// What the server says about buildings.
public sealed partial class DominionManager
{
    void OnGetBuildingInfoRes(uint cmd, byte[] stream)
    {
        if (stream.Read<GET_BUILDING_INFO_RES>() is not { err: 0, building: { } building }) return;
        PopUpManager.CreatePopUp<Panel_BuildingInformation>("Panel_BuildingInformation", true, 1, FindPlot((int)building.position_code))?.SetBuildingInfo(building);
    }

    void OnBuildRes(uint cmd, byte[] stream)
    {
        var m = stream.Read<BUILD_RES>();
        if (m.building is not { } building || !IsDone(m.err, building)) return;
        AddBuilding((int)building.position_code, (int)building.building_code, (int)building.level, building.state == (uint)BUILDING_STATE.BUILDING_STATE_PROGRESS);
    }

    void OnUpgradeRes(uint cmd, byte[] stream)
    {
        var m = stream.Read<UPGRADE_RES>();
        if (m.building is not { } building || !IsDone(m.err, building)) return;
        UpdateBuilding((int)building.position_code, (int)building.level, (BUILDING_STATE)building.state);
    }

    /// <summary>Without a second builder, or with too little of his time, it leads the player to him.</summary>
    static bool IsDone(int err, BUILDING_INFO building)
    {
        if ((ERRCODE)err is ERRCODE.FAIL_NO_ADVANCED_WORKER or ERRCODE.FAIL_INSUFFICENT_ADVANCED_WORKER)
            Game.Stage.Templates.Create<Panel_GoldHammer>("Panel_GoldHammer", SceneBase.FindInstantPanel())?.SetRequiredTime((int)building.building_code, (int)building.level);
        return err == 0;
    }

    void OnBuildingUpdateNoti(uint cmd, byte[] stream)
    {
        var m = stream.Read<BUILDING_UPDATE_NOTI>();
        if (m.uid != DataManager.instance?.mUID || m.building is not { } building) return;
        if (building.building_code == 0) DemolishBuilding((int)building.position_code);
        else UpdateBuilding((int)building.position_code, (int)building.level, (BUILDING_STATE)building.state);
    }

    void OnWithDraw(uint cmd, byte[] stream)
    {
        if (stream.Read<WITHDRAW_RES>().err == 0) TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.DepositComplateMessage(Node));
    }

    // The player's state knows the building already, in every scene; here the plot follows.

    public void AddBuilding(int positionCode, int buildingCode, int buildingLevel, bool isBuilding)
    {
        Log.Detail($"AddBuilding - {positionCode}, {buildingCode}");
        var state = isBuilding ? BUILDING_STATE.BUILDING_STATE_PROGRESS : BUILDING_STATE.BUILDING_STATE_FINISHED;
        if (Show(positionCode, buildingCode, buildingLevel, state) is { } building && !isBuilding) Celebrate(building);
    }

    public void UpdateBuilding(int positionCode, int buildingLevel, BUILDING_STATE buildingState)
    {
        if (FindBuilding(positionCode) is not { } building || building.GetBuildingCode() == 0) return;
        bool grown = building.KnownLevel < buildingLevel;
        Show(positionCode, building.GetBuildingCode(), buildingLevel, buildingState);
        if (grown) Celebrate(building);
    }

    public void DemolishBuilding(int positionCode) => FindBuilding(positionCode)?.SetBuildingCode(0);

    BuildingObject? Show(int positionCode, int buildingCode, int level, BUILDING_STATE state)
    {
        if (FindBuilding(positionCode) is not { } building) return null;
        building.SetBuildingInfo(new() { position_code = (uint)positionCode, building_code = (uint)buildingCode, level = (uint)level, state = (uint)state });
        return building;
    }

    static void Celebrate(BuildingObject building)
    {
        Common.CreatePaticleEffect(building.mBuildingSprite, Common.GAME_EFFECT.BUILDINGCOMPLATE);
        GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_building_Complete);
    }
}
