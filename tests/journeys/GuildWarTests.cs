/*
 * Follows the guild's war tab in the real client while a guild mate and an enemy act by requests.
 * One test joins a mate's rally from its details, sees it through to the report and then calls off
 * a rally of the player's own; the other helps a mate under attack. Me.mGuildWar holds the wars
 * still running and Me.mMyMarchTasks the player's marches, and the clock is moved on to the times
 * found in them. Those entries vanish when they end, so times and plunder must be read before.
 */
using Tavrin;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>What a guild's war tab shows of rallies and attacks, and how the player joins in.</summary>
[Collection(Journey.OneAtATime)]
public class GuildWarTests
{
    private static GUILD_INFO Guild => Me.mMyGuild;

    [Fact]
    public void A_rally_is_joined_from_the_war_tab_and_another_called_off()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle => castle.Arm(400)).Robot;
        using var mate = new OtherLord(journey, "Oswin", 300);
        using var enemy = new OtherLord(journey, "Grimwald", 5);
        // A newly founded guild takes him in without approval, so the request alone makes him a
        // member.
        Network.instance!.Send(new JOIN_GUILD_REQ { guild_uid = mate.FoundGuild("Ravens", "RAV") });
        journey.WaitFor("the guild", () => Guild.guild_uid != 0);
        var place = enemy.Place;
        // The mate calls his rally by request, with 100 infantry, and must get error 0.
        void Call(int time) => Assert.Equal(0, mate.Ask<START_RALLY_RES>(new START_RALLY_REQ
        {
            rally_time_type = time, target = place, march_type = (int)MARCH_TYPE.MARCH_TYPE_ATTACK,
            troops = [new() { troop_code = (uint)Neighbourhood.Infantry, amount = 100 }]
        }).err);

        Call(1);
        journey.WaitFor("the badge", () => Me.mNumGuildInfo.num[3] == 1);
        journey.Open<Panel_Guild>("Panel_Guild");
        robot.Tap("TAB_WAR");
        // The way in through its details is as good as that in the list.
        robot.Tap("_btnInfomation");
        robot.Step(40);
        robot.Tap("Panel_GuildRallyDetail(Clone)/_goJoinRally");
        robot.WaitFor("_btnMarch");
        robot.Step(60);
        journey.TakePicture("guild rally join");
        robot.Tap("_btnMarch");
        // Marching out under protection brings up one more question, which is answered only if he
        // has that buff.
        if (Me.GetBoostBuff(BoostCode.Protection) != null) robot.Tap("_btnYes");
        journey.WaitFor("the march", () => Me.mMyMarchTasks.Count == 1);
        Assert.Equal(MARCH_STATE.MARCH_STATE_TO_RALLY, (MARCH_STATE)Me.mMyMarchTasks.Values.Single().march_state);

        journey.WaitFor("the screens to close", () => PopUpManager.curPanel == null);
        // The task whose text is read next belongs to the map, so the map is opened once the
        // screens are closed.
        journey.OpenMap();
        journey.PassUntil(Me.mMyMarchTasks.Values.Single().end_datetime);
        journey.WaitFor("the wait", () => robot.Read("UIFieldTask(Clone)/_lblLocation") == Game.Text("1331"));
        // Only the leader may start at once.
        Assert.Null(robot.Find("_goBtnInstantGo"));
        journey.Open<Panel_Guild>("Panel_Guild");
        robot.Tap("TAB_WAR");
        robot.Tap("_btnInfomation");
        // The mate who called the rally and the player who joined it.
        journey.WaitFor("both lords", () => journey.Stage.FindAll<UIGuildRallyDetailMember>().Count == 2);
        robot.Step(60);
        journey.TakePicture("guild rally details");
        journey.PassUntil(Me.mGuildWar.Single().start_rallies!.Single().march_datetime);
        journey.WaitFor("them to set out", () => robot.Read("_lblState") == Game.Text("1751"));
        // Read anew, because the end of the way to the enemy is wanted now, and while the rally is
        // still listed.
        journey.PassUntil(Me.mGuildWar.Single().start_rallies!.Single().end_datetime);
        // The rally is over, and so is the look at it.
        journey.WaitFor("the battle", () => Me.mGuildWar.Count == 0 && journey.Stage.FindFirst<Panel_GuildRallyDetail>() == null);
        journey.WaitFor("the way home", () => Me.mMyMarchTasks.Values.Single().march_state == (int)MARCH_STATE.MARCH_STATE_RETURN);
        // Kept now, because the march and its load are gone once the troops are home, and the
        // report is checked against it.
        long share = Me.mMyMarchTasks.Values.Single().resources!.food;
        journey.PassUntil(Me.mMyMarchTasks.Values.Single().end_datetime);
        journey.WaitFor("the troops", () => Me.mMyMarchTasks.Count == 0);
        // Of his 400 soldiers at most 100 may be missing after the battle.
        Assert.InRange(Me.GetTroopAmountInDominion(Neighbourhood.Infantry), 300, 400);
        // The report tells his own plunder from that of all.
        journey.Open<Panel_Mail>("Panel_Mail");
        robot.Tap("UIMailboxItem(Clone)");
        robot.WaitFor("_goShare");
        robot.Step(60);
        journey.TakePicture("guild rally report");
        Assert.Equal("+" + Common.ConvertCommaNumber(share), robot.Read("_goShare/_lblFoodAmount"));
        // The whole plunder includes the mate's part, so the two numbers must differ.
        Assert.NotEqual(robot.Read("UIObtainResource(Clone)/_lblFoodAmount"), robot.Read("_goShare/_lblFoodAmount"));
        journey.Open<Panel_Guild>("Panel_Guild");
        robot.Tap("TAB_WAR");

        Assert.Equal(0, mate.Ask<CHANGE_MY_GUILD_RANK_UP_RES>(new CHANGE_MY_GUILD_RANK_UP_REQ { dominion_uid = Me.mUID }).err);
        // Sent without looking at an answer; the wait for the war to be listed shows that it was
        // accepted. The tab is already open, so the rally must appear in it by itself.
        Network.instance.Send(new START_RALLY_REQ
        {
            rally_time_type = 2, target = place, march_type = (int)MARCH_TYPE.MARCH_TYPE_ATTACK,
            troops = [new() { troop_code = (uint)Neighbourhood.Infantry, amount = 50 }]
        });
        journey.WaitFor("another", () => Me.mGuildWar.Count == 1);
        robot.Tap("_btnInfomation");
        robot.Tap("_btnDismiss");
        // Calling it off while it still gathers ends the player's own march as well, with no way
        // home to wait for.
        journey.WaitFor("its end", () => Me.mGuildWar.Count == 0 && Me.mMyMarchTasks.Count == 0);
        Assert.Equal(Game.Text("909"), robot.Read("_lblWarNone"));
    }

    /// <summary>
    /// An attack on a mate opens the same details as a rally, but the same button must here send
    /// support to his castle and not a march to a rally.
    /// </summary>
    [Fact]
    public void An_attacked_mate_is_helped_from_the_details_of_the_attack()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle => castle.Arm(2000)).Robot;
        using var mate = new OtherLord(journey, "Oswin", 100);
        using var enemy = new OtherLord(journey, "Grimwald", 400);
        Network.instance!.Send(new JOIN_GUILD_REQ { guild_uid = mate.FoundGuild("Ravens", "RAV") });
        journey.WaitFor("the guild", () => Guild.guild_uid != 0);
        enemy.March(MARCH_TYPE.MARCH_TYPE_ATTACK, 400, mate.Place);
        // The player learns of the attack through the guild, though neither he nor his castle is
        // part of it.
        journey.WaitFor("the war", () => Me.mGuildWar.Count == 1);
        journey.Open<Panel_Guild>("Panel_Guild");
        robot.Tap("TAB_WAR");
        robot.Tap("_btnInfomation");
        robot.Step(40);
        robot.Tap("Panel_GuildRallyDetail(Clone)/_goJoinRally");
        robot.Type("input", "100");
        robot.Tap("_btnMarch");
        journey.WaitFor("the march", () => Me.mMyMarchTasks.Count == 1);
        Assert.Equal((int)MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS, Me.mMyMarchTasks.Values.Single().march_type);
    }
}
