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

    public void AddBuilding(int positionCode, int buildingCode, int buildingLevel, bool isBuilding)
    {
        Log.Info($"AddBuilding - {positionCode}, {buildingCode}");
        var info = new BUILDING_INFO
        {
            position_code = (uint)positionCode, building_code = (uint)buildingCode, level = (uint)buildingLevel,
            state = (uint)(isBuilding ? BUILDING_STATE.BUILDING_STATE_PROGRESS : BUILDING_STATE.BUILDING_STATE_FINISHED),
        };
        (DataManager.instance!.mMyBuildings ??= []).Add(info);
        if (FindBuilding(positionCode) is not { } building) return;
        building.SetPositionCode(positionCode);
        building.SetBuildingCode(buildingCode);
        building.SetBuildingInfo(info);
        if (!isBuilding) Celebrate(building);
    }

    public void UpdateBuilding(int positionCode, int buildingLevel, BUILDING_STATE buildingState)
    {
        foreach (var info in DataManager.instance?.mMyBuildings ?? [])
        {
            if (info.position_code != positionCode) continue;
            bool grown = info.level < buildingLevel;
            (info.level, info.state) = ((uint)buildingLevel, (uint)buildingState);
            if (FindBuilding(positionCode) is not { } building) continue;
            building.SetPositionCode(positionCode);
            building.SetBuildingCode((int)info.building_code);
            building.SetBuildingLevel(buildingLevel);
            building.SetBuildingInfo(info);
            if (grown) Celebrate(building);
        }
    }

    public void DemolishBuilding(int positionCode)
    {
        if (DataManager.instance?.mMyBuildings is not { } all || all.Find(b => b.position_code == positionCode) is not { } info) return;
        all.Remove(info);
        FindBuilding(positionCode)?.SetBuildingCode(0);
    }

    BuildingObject? FindBuilding(int positionCode) => FindPlot(positionCode)?.GetInChildren<BuildingObject>();

    static void Celebrate(BuildingObject building)
    {
        Common.CreatePaticleEffect(building.mBuildingSprite, Common.GAME_EFFECT.BUILDINGCOMPLATE);
        GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_building_Complete);
    }
}
