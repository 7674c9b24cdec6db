namespace Tavrin;

// What the server says about buildings beyond the player's state, which the plots show by themselves.
public sealed partial class DominionManager
{
    void OnGetBuildingInfoRes(GET_BUILDING_INFO_RES m)
    {
        if (m.building is not { } building) return;
        PopUpManager.CreatePopUp<Panel_BuildingInformation>("Panel_BuildingInformation", true, 1, FindPlot((int)building.position_code))
            ?.SetBuildingInfo(building);
    }

    /// <summary>Without a second builder, or with too little of his time, it leads the player to him.</summary>
    static void OfferBuilder(int err, BUILDING_INFO? building)
    {
        if (building != null && (ERRCODE)err is ERRCODE.FAIL_NO_ADVANCED_WORKER or ERRCODE.FAIL_INSUFFICENT_ADVANCED_WORKER)
            Game.Stage.Templates.Create<Panel_GoldHammer>("Panel_GoldHammer", SceneBase.FindInstantPanel())
                ?.SetRequiredTime((int)building.building_code, (int)building.level);
    }

    void OnWithDraw(WITHDRAW_RES _) => TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.DepositComplateMessage());
}
