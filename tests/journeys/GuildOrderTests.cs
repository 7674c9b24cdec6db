using Rules;
using Server;
using Tavrin;
using Tavrin.Packet;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>What the members of a guild do for each other on the map.</summary>
[Collection(Journey.OneAtATime)]
public class GuildOrderTests
{
    [Fact]
    public void A_guild_mate_gets_goods_and_troops_and_joins_a_rally()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle =>
        {
            castle.Arm(2000);
            castle.Buildings.Add(new() { position_code = 14, building_code = BuildingCode.Market, level = 10, state = (uint)BUILDING_STATE.BUILDING_STATE_FINISHED });
        }).Robot;
        using var friend = new OtherLord(journey, "Ysolde", 300);
        using var enemy = new OtherLord(journey, "Grimwald", 10);
        JoinGuildOf(friend, journey);

        SendGoods(journey, friend);
        Reinforce(journey, friend);
        Rally(journey, friend, enemy);
    }

    private static void JoinGuildOf(OtherLord friend, Journey journey)
    {
        Assert.Equal(0, friend.Ask<CREATE_GUILD_RES>(new CREATE_GUILD_REQ { guild_name = "Oakwood", guild_tag = "OAK", emblem_code = "010101", lang_code = "en" }).err);
        ulong me = Me.mUID;
        journey.Town.Server.Do(turn =>
        {
            var guild = Guilds.Of(turn.CastleOf(friend.Uid), turn)!;
            guild.Ranks.Add(me, GuildRank.Lowest);
            turn.CastleOf(me).Guild = guild.Badge;
        }).Wait();
        journey.Restart();
        journey.SignIn();
    }

    private static void SendGoods(Journey journey, OtherLord friend)
    {
        var robot = journey.Robot;
        long before = 0, after = 0;
        friend.Change(castle => before = castle.Wealth.wood);
        journey.Touch(friend);
        journey.TakePicture("mates 1 ring");
        robot.Tap("slot2");
        robot.WaitFor("UITransportItem(Clone)");
        robot.Tap(journey.Stage.FindAll<UITransportItem>()[1].Node);
        robot.Drag("slider/Thumb", new(800, 0));
        robot.Step(30);
        journey.TakePicture("mates 2 transport");
        long arrives = long.Parse(robot.Read("_lblArrives"), System.Globalization.NumberStyles.AllowThousands, null);
        Assert.Equal((true, "20%"), (arrives > 1000, robot.Read("_lblTax")));
        robot.Tap("_btnTransport");
        journey.WaitFor("the wagons", () => Me.mMyMarchTasks.Count == 1 && PopUpManager.curPanel == null);
        journey.PassUntil(Me.mMyMarchTasks.Values.Single().end_datetime);
        journey.WaitFor("them to be there", () => Me.mMyMarchTasks.Values.Single().march_state == (int)MARCH_STATE.MARCH_STATE_RETURN);
        friend.Change(castle => after = castle.Wealth.wood);
        Assert.InRange(after - before, arrives, arrives + 2000);
        journey.PassUntil(Me.mMyMarchTasks.Values.Single().end_datetime);
        journey.WaitFor("them to be home", () => Me.mMyMarchTasks.Count == 0);
    }

    private static void Reinforce(Journey journey, OtherLord friend)
    {
        var robot = journey.Robot;
        journey.Touch(friend);
        robot.Tap("slot1");
        robot.WaitFor("_btnMarch");
        robot.Drag("slider/Thumb", new(-900, 0));
        robot.Tap("btnPlus");
        robot.Step(30);
        journey.TakePicture("mates 3 reinforce");
        robot.Tap("_btnMarch");
        journey.WaitFor("the troops to leave", () => Me.mMyMarchTasks.Count == 1);
        journey.PassUntil(Me.mMyMarchTasks.Values.Single().end_datetime);
        journey.WaitFor("the troops to stand there", () => Me.mMyMarchTasks.Values.Single().march_state == (int)MARCH_STATE.MARCH_STATE_WORK);
        Assert.Equal(1, Me.mMyMarchTasks.Values.Single().troops!.Single().amount);
    }

    private static void Rally(Journey journey, OtherLord friend, OtherLord enemy)
    {
        var robot = journey.Robot;
        journey.Touch(enemy);
        journey.TakePicture("mates 4 enemy");
        robot.Tap("slot3");
        robot.WaitFor("_toggles1");
        robot.Tap("_toggles1");
        robot.Step(30);
        journey.TakePicture("mates 5 rally");
        robot.Tap("btnMarch");
        robot.WaitFor("_btnMarch");
        robot.Step(30);
        journey.TakePicture("mates 6 rally troops");
        robot.Tap("_btnMarch");
        journey.WaitFor("the rally", () => Me.mMyMarchTasks.Values.Any(march => march.rally_uid != 0));
        var rally = friend.Ask<GET_GUILD_WAR_LIST_RES>(new GET_GUILD_WAR_LIST_REQ()).guild_wars!.Single().start_rallies!.Single();
        Assert.Equal((1, 1800ul), (rally.rally_time_type, rally.march_datetime - journey.Town.Server.Clock.Now));
        Assert.Equal(0, friend.Ask<JOIN_RALLY_RES>(new JOIN_RALLY_REQ { rally_uid = rally.rally_uid, troops = [new() { troop_code = (uint)Neighbourhood.Infantry, amount = 100 }] }).err);
        robot.Step(60);
        journey.TakePicture("mates 7 waiting");
        journey.PassUntil(rally.march_datetime);
        MARCH_INFO Own() => Me.mMyMarchTasks.Values.Single(march => march.march_type == (int)MARCH_TYPE.MARCH_TYPE_ATTACK);
        journey.WaitFor("the rally to march", () => Own().march_state == (int)MARCH_STATE.MARCH_STATE_TO_TARGET);
        journey.PassUntil(Own().end_datetime);
        journey.WaitFor("the way home", () => Own().march_state == (int)MARCH_STATE.MARCH_STATE_RETURN);
        Assert.True(Own().resources!.wood > 0);
    }
}
