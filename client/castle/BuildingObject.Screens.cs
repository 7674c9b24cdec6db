/*
 * Leads from a click on a building to the screen behind it. Most handlers only name a template for
 * PopUpManager; those whose screen must know the building hand over its Node or its position code.
 */
namespace Tavrin;

// The screens a building leads to.
public sealed partial class BuildingObject
{
    static Node? Open(string screen, Node? target = null) => PopUpManager.CreatePopUp(screen, true, 1, target);

    /// <summary>A hero waits at home while the party has room.</summary>
    public static bool HasIdleHero(DataManager me) =>
        me.mMyParty.Count < PlayerRules.LargestParty && me.mMyHeroes.Exists(static h => h.state == (int)HERO_STATE.HERO_STATE_LIST);

    /// <summary>
    /// Opens nothing itself: it only sends a request for this plot, and without a network the click
    /// does nothing.
    /// </summary>
    public void OnClickBuildingInformation() =>
        Network.instance?.Send(new GET_BUILDING_INFO_REQ { position_code = (uint)mPositionCode });

    public void OnClickBuildingUpgrade() => Open("UIPopUpBuildOrUpgrade", Node)?.Get<UIPopUpBuildOrUpgrade>()?.SetPositionCode(mPositionCode);

    public void OnClickHallOfHeroes() => Open("Panel_HallOfheroes");
    /// <summary>
    /// No player data, no guild and a guild_uid of 0 all lead to the screen for those without a
    /// guild.
    /// </summary>
    public void OnClickGuild() => Open(DataManager.instance is { mMyGuild.guild_uid: not 0 } ? "Panel_Guild" : "Panel_GuildWithout");
    public void OnClickProfile() => Open("Panel_Castle");
    public void OnClickBuff() => Open("Panel_ActivityItem");
    public void OnClickTrainTroops() => Open("UIPopUpTrainTroops");
    public void OnClickAcademyResearch() => Open("Panel_Academy");
    public void OnClickHospitalTroops() => Open("Panel_Hospital");
    public void OnClickBank() => Open("Panel_Bank");
    public void OnClickWall() => Open("Panel_Wall", Node);
    public void OnClickPrison() => Open("Panel_Prison", Node);
    public void OnClickStatue() => Open("Panel_StatueWheel");
    public void OnClickWatchTower() => Open("Panel_WatchTower");
    public void OnClickLaborCamp() => Open("Panel_SlaveLabor");
}
