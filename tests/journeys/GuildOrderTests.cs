/*
 * Plays two guild stories through the real client, steered by journey.Robot, while OtherLord
 * players talk to the same server by plain requests. The helpers share one running game and must
 * be called in order. Unite puts everybody into one guild and restarts the client; SendGoods has
 * to end with no march left, because Reinforce counts on its own being the only one; Defend then
 * reads the guards that Reinforce left standing. In the rally story CallRally returns the server's
 * record, whose uid and departure time steer Join and the clock, and KillServer cuts in twice to
 * show that the marches survive.
 */
using Server;
using Tavrin;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>What the members of a guild do for each other on the map.</summary>
[Collection(Journey.OneAtATime)]
public class GuildOrderTests
{
    /// <summary>
    /// Guards are part of Soldiers, so while they stand with the friend 2000 - 200 = 1800 stay at
    /// home, the number Defend checks.
    /// </summary>
    private const long Soldiers = 2000, Guards = 200;

    [Fact]
    public void A_guild_mate_gets_goods_and_troops_that_fight_beside_his_own()
    {
        using var journey = new Journey(Journey.HasViewer);
        journey.SignInGrown(castle =>
        {
            castle.Arm(Soldiers);
            castle.Buildings.Add(new()
            {
                position_code = 14, building_code = BuildingCode.Market, level = 10,
                state = (uint)BUILDING_STATE.BUILDING_STATE_FINISHED
            });
        });
        // Defend counts on these sizes: 300 is what the friend has before the battle, and 400 is
        // what the enemy sends.
        using var friend = new OtherLord(journey, "Ysolde", 300);
        using var enemy = new OtherLord(journey, "Grimwald", 400);
        Unite(journey, friend);

        SendGoods(journey, friend);
        Reinforce(journey, friend);
        Defend(journey, friend, enemy);
    }

    /// <summary>
    /// The friend joins with the full wait ahead of him, the late lord only 30 seconds before
    /// departure. Both are accepted, but only those who have arrived in time set out; the other is
    /// found on his way home.
    /// </summary>
    [Fact]
    public void A_rally_marches_as_one_without_the_late_and_outlives_its_server()
    {
        using var journey = new Journey(Journey.HasViewer);
        journey.SignInGrown(castle => castle.Arm(Soldiers));
        using var friend = new OtherLord(journey, "Ysolde", 300);
        using var late = new OtherLord(journey, "Mirabel", 300);
        // Ten soldiers are few enough for the rally to win, which the plunder checked at the end
        // depends on.
        using var enemy = new OtherLord(journey, "Grimwald", 10);
        Unite(journey, friend, late);
        var rally = CallRally(journey, friend, enemy);
        Assert.Equal(0, Join(friend, rally));
        journey.PassUntil(rally.march_datetime - 30);
        // Joining is not refused for lack of time, so 0 is right here; that he missed it shows
        // only after the departure.
        Assert.Equal(0, Join(late, rally));
        journey.Robot.Step(60);
        journey.TakePicture("mates 7 waiting");
        KillServer(journey, friend, late);
        // Looks the march up anew at each call, since its state and end time change and the server
        // is restarted in between. Single throws unless the player has exactly one march.
        MARCH_INFO Own() => Me.mMyMarchTasks.Values.Single();
        Assert.Equal((int)MARCH_STATE.MARCH_STATE_IN_RALLY, Own().march_state);

        // The departure time was read before the server was killed and must still hold after it.
        journey.PassUntil(rally.march_datetime);
        journey.WaitFor("the rally to march", () => Own().march_state == (int)MARCH_STATE.MARCH_STATE_TO_TARGET);
        Assert.Equal((int)MARCH_STATE.MARCH_STATE_RETURN, MarchOf(late).march_state);
        SeesOneAttack(journey);
        journey.Robot.Tap("UIFieldTask(Clone)");
        // The view goes along with them.
        journey.WaitFor("the troops in view", () =>
        {
            // The height is taken from the troops themselves, so only the distance across the map
            // counts.
            var view = journey.Stage.World.MainCamera!.Node.Position;
            return journey.Stage.FindAll<MarchTroops>().Exists(troops => Vector3.Distance(troops.Place, view with { Z = troops.Place.Z }) < 0.1f);
        });
        journey.Robot.Step(60);
        journey.TakePicture("mates 8 rally on its way");
        KillServer(journey, friend, late);
        SeesOneAttack(journey);

        // The view is still bound to the troops, so that is ended before it is centred on the
        // enemy's tile, where the battle will be seen.
        GameFieldManager.Instance!.CancelAutoCameraMoveTroops(false);
        GameFieldManager.Instance.CenterTile(enemy.Place.tile_x, enemy.Place.tile_y);
        journey.Robot.Step(30);
        // end_datetime belongs to the present leg: here it is the arrival at the enemy, further
        // down, once the state is RETURN, the arrival at home.
        journey.PassUntil(Own().end_datetime);
        journey.WaitFor("the way home", () => Own().march_state == (int)MARCH_STATE.MARCH_STATE_RETURN);
        // First the battle is seen.
        journey.Robot.Step(60);
        journey.TakePicture("mates 9 battle");
        // The player's own task already says RETURN, while the march on the map is held back by
        // its Delay so that the battle can be seen. The next wait lasts until both marches are
        // drawn going home.
        Assert.NotNull(GameFieldManager.Instance!.mDicMarchInfo[Own().march_uid].Delay);
        journey.WaitFor("both to turn home", () => GameFieldManager.Instance!.mDicMarchInfo.Values.Count(march => march.State == MARCH_STATE.MARCH_STATE_RETURN
            && march.Troops != null) >= 2);
        // The plunder travels with the marches, so it is read before they get home and the tasks
        // vanish. As his share is above zero and the player's is larger, both got some.
        long mine = Own().resources!.wood, his = MarchOf(friend).resources!.wood, wood = Me.mMyWealth.wood;
        Assert.True(his > 0 && mine > his);
        journey.PassUntil(Own().end_datetime);
        // At least the share, not exactly it, because other wood may come in while the clock is
        // moved on.
        journey.WaitFor("the share", () => Me.mMyMarchTasks.Count == 0 && Me.mMyWealth.wood >= wood + mine);
    }

    /// <summary>
    /// The first friend founds the guild by request; the others and the player are written straight
    /// into the server's data. The client is then restarted and signed in so that it loads the
    /// membership. At least one friend must be given.
    /// </summary>
    private static void Unite(Journey journey, params OtherLord[] friends)
    {
        friends[0].FoundGuild();
        ulong me = Me.mUID;
        journey.Serve(turn =>
        {
            var guild = Guilds.Of(turn.CastleOf(friends[0].Uid), turn)!;
            foreach (ulong uid in friends.Skip(1).Select(one => one.Uid).Append(me))
            {
                // Membership is kept in two places, the guild's ranks and the castle's badge, and
                // both are set together.
                guild.Ranks.Add(uid, GuildRank.Lowest);
                turn.CastleOf(uid).Guild = guild.Badge;
            }
        });
        journey.Restart();
        journey.SignIn();
    }

    /// <summary>
    /// Sends two kinds of goods and works out the wood from the total. The 1,000 food typed in
    /// loses 20% tax and brings 800; if the label says 2,600 in all, 1,800 of it is wood.
    /// </summary>
    private static void SendGoods(Journey journey, OtherLord friend)
    {
        var robot = journey.Robot;
        long before = 0, after = 0;
        friend.Change(castle => before = castle.Wealth.wood);
        journey.Touch(friend);
        journey.TakePicture("mates 1 ring");
        robot.Tap("slot2");
        robot.WaitFor("UITransportItem(Clone)");
        robot.Type("input", "1000");
        robot.Tap(journey.Stage.FindAll<UITransportItem>()[1].Node);
        robot.Drag("slider/Thumb", new(800, 0));
        robot.Step(30);
        // Whatever is chosen next leaves the first its place.
        Assert.Equal("1,000", journey.Stage.FindAll<UITransportItem>()[0].Node.FindDeep("_lblAmount")!.Get<Engine.UILabel>()!.Text);
        journey.TakePicture("mates 2 transport");
        // The label has separators, as in "2,600", which a plain digits-only parse would reject.
        long arrives = long.Parse(robot.Read("_lblArrives"), System.Globalization.NumberStyles.AllowThousands, null);
        // The food alone would bring 800, so more than 1,000 proves that the second slider added
        // something.
        Assert.Equal((true, "20%"), (arrives > 1000, robot.Read("_lblTax")));
        robot.Tap("_btnTransport");
        journey.WaitFor("the wagons", () => Me.mMyMarchTasks.Count == 1 && PopUpManager.curPanel == null);
        journey.PassUntil(Me.mMyMarchTasks.Values.Single().end_datetime);
        journey.WaitFor("them to be there", () => Me.mMyMarchTasks.Values.Single().march_state == (int)MARCH_STATE.MARCH_STATE_RETURN);
        friend.Change(castle => after = castle.Wealth.wood);
        long food = 800, wood = arrives - food;
        // The friend's castle may gain wood of its own while the clock runs to the arrival, hence
        // the margin of 2,000 above.
        Assert.InRange(after - before, wood, wood + 2000);
        journey.PassUntil(Me.mMyMarchTasks.Values.Single().end_datetime);
        // The wagons must be gone before the next step, which waits for a count of one and takes
        // the single march.
        journey.WaitFor("them to be home", () => Me.mMyMarchTasks.Count == 0);
    }

    private static void Reinforce(Journey journey, OtherLord friend)
    {
        var robot = journey.Robot;
        // The hall must already stand in his castle, or Find gives null and this fails. At level 1
        // it leaves room for the 400 read below, far fewer than the player owns.
        friend.Change(castle => castle.Buildings.Find(one => one.building_code == BuildingCode.HallOfGuild)!.level = 1);
        journey.Touch(friend);
        robot.Tap("slot1");
        // No more than find room there.
        journey.WaitFor("the room in his castle", () => robot.Read("_lblMarchTotal") == "400/400");
        robot.Type("input", $"{Guards}");
        robot.Step(30);
        journey.TakePicture("mates 3 reinforce");
        robot.Tap("_btnMarch");
        journey.WaitFor("the troops to leave", () => Me.mMyMarchTasks.Count == 1);
        journey.PassUntil(Me.mMyMarchTasks.Values.Single().end_datetime);
        journey.WaitFor("the troops to stand there", () => Me.mMyMarchTasks.Values.Single().march_state == (int)MARCH_STATE.MARCH_STATE_WORK);
        Assert.Equal(Guards, Me.mMyMarchTasks.Values.Single().troops!.Single().amount);
    }

    /// <summary>Each lord bears the losses of his own soldiers, and the player sees his.</summary>
    private static void Defend(Journey journey, OtherLord friend, OtherLord enemy)
    {
        // Taken before the attack, so that the report is recognised by the count going up.
        int reports = Me.mNumMailInfo.num[1];
        journey.PassUntil(enemy.March(MARCH_TYPE.MARCH_TYPE_ATTACK, 400, friend.Place).end_datetime);
        long Left() => Me.mMyMarchTasks.Values.Single().troops!.Sum(one => one.amount);
        journey.WaitFor("the losses", () => Left() < Guards && Me.mHaveWounded);
        // The battle touches only the guards abroad; the 1,800 at home stay whole.
        Assert.Equal(Soldiers - Guards, Me.GetTroopAmountInDominion(Neighbourhood.Infantry));
        long left = Left();
        ulong me = Me.mUID;
        journey.Serve(turn =>
        {
            // Each row holds the lord, the soldiers he had and those he should have left. The
            // server counts troops abroad too: with 150 guards left, the player has 1800 + 150 =
            // 1950. Null for the friend means that his number is not foretold; it is then compared
            // with itself, and only his sum is tested.
            foreach (var (uid, had, has) in ((ulong, long, long?)[])[(me, Soldiers, Soldiers - Guards + left), (friend.Uid, 300, null)])
            {
                var castle = turn.CastleOf(uid);
                long alive = castle.Troops.Sum(one => one.amount), wounded = castle.Wounded.Sum(one => one.amount);
                Assert.InRange(alive, 1, had - 1);
                // Nobody may vanish: living, wounded and lost must add up to the number before the
                // battle.
                Assert.Equal((has ?? alive, had), (alive, alive + wounded + castle.SoldiersLost));
            }
        });
        journey.WaitFor("the report", () => Me.mNumMailInfo.num[1] > reports);
        ReadReport(journey);
    }

    /// <summary>
    /// Opens the report as a player would. Its defender count must be 200 guards and 300 of the
    /// friend's, 500 together.
    /// </summary>
    private static void ReadReport(Journey journey)
    {
        journey.Robot.Step(60);
        journey.TakePicture("mates 10 defended");
        journey.Open<Panel_Mail>("Panel_Mail");
        journey.Robot.Tap("UIMailboxItem(Clone)");
        journey.Robot.WaitFor("UIMailBattle(Clone)");
        journey.Robot.Step(60);
        journey.TakePicture("mates 11 report");
        // It counts the soldiers of both.
        Assert.Equal($"{Guards + 300}", journey.Robot.Read("_lblTroopsAmount0"));
        PopUpManager.CloseAllPopUp();
    }

    /// <summary>
    /// Calls the rally through the screens, then has the friend ask the server for it, which also
    /// proves that his guild mates can see it. The second toggle is time type 1, a wait of 1,800
    /// seconds, compared exactly, so no time may pass before the check.
    /// </summary>
    private static RALLY_INFO CallRally(Journey journey, OtherLord friend, OtherLord enemy)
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
        return rally;
    }

    /// <summary>
    /// Returns the server's error code, where 0 means accepted, and leaves the judgement to the
    /// caller.
    /// </summary>
    private static int Join(OtherLord lord, RALLY_INFO rally) =>
        lord.Ask<JOIN_RALLY_RES>(new JOIN_RALLY_REQ
        {
            rally_uid = rally.rally_uid,
            troops = [new() { troop_code = (uint)Neighbourhood.Infantry, amount = 100 }]
        }).err;

    /// <summary>
    /// Asks the server afresh each time, and throws unless the lord has exactly one march.
    /// </summary>
    private static MARCH_INFO MarchOf(OtherLord lord) => lord.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ()).marches!.Single();

    /// <summary>
    /// Several lords march together, yet only one march may have troops drawn. The pause after the
    /// first gives a wrong second one time to appear.
    /// </summary>
    private static void SeesOneAttack(Journey journey)
    {
        static bool Attacks(MarchInfomation march) => march.State == MARCH_STATE.MARCH_STATE_TO_TARGET && march.Troops != null;
        journey.WaitFor("the attack", static () => GameFieldManager.Instance!.mDicMarchInfo.Values.Any(Attacks));
        journey.Robot.Step(30);
        Assert.Single(GameFieldManager.Instance!.mDicMarchInfo.Values, Attacks);
    }

    /// <summary>
    /// Waits for the loss before starting again, or the old connection could pass for the new one.
    /// The last wait also wants the map laid and exactly one own march, so call this only while the
    /// player has one. The others sign in again before they can be asked anything.
    /// </summary>
    private static void KillServer(Journey journey, params OtherLord[] others)
    {
        journey.Town.Server.Kill();
        journey.WaitFor("the loss", () => Network.instance!.GetCurrentState() == Network.STATE.NOT_CONNECTED);
        journey.Town.StartAgain();
        journey.WaitFor("the server", () => Network.instance!.GetCurrentState() == Network.STATE.CONNECTED_CONTINENT_SERVER
            && !GameFieldManager.Instance!.IsLaying && Me.mMyMarchTasks.Count == 1, 36000);
        foreach (var lord in others) lord.SignInAgain();
    }
}
