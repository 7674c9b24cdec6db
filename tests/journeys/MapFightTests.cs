/*
 * Plays fights on the map through a Journey, with an OtherLord as second player, and checks what
 * the screen shows against what the server already knows. The Run and RunUntil helpers move the
 * server's clock and the player's frames together, so a fight can be watched as it unfolds instead
 * of being skipped. One test hunts a monster while a second march is still on its way to it; the
 * other looks at a lost attack only after it has begun. Both first send the order and wait for the
 * march, since its end_datetime sets all later timing.
 */
using Tavrin;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>Fights on the map are seen whole, whenever and from wherever one looks. The server's news comes before the troops do.</summary>
[Collection(Journey.OneAtATime)]
public class MapFightTests
{
    private static GameFieldManager Map => GameFieldManager.Instance!;

    /// <summary>Both clocks run, the player's a second behind.</summary>
    private static void Run(Journey journey, double seconds, Action? look = null)
    {
        // Sixty frames make a second, so 0.5 gives 30 rounds, each moving the server 1/60 s before
        // the player's step.
        for (int frame = 0; frame < seconds * 60; frame++)
        {
            journey.Town.Server.Clock.Advance(TimeSpan.FromSeconds(1 / 60.0));
            journey.Robot.Step();
            look?.Invoke();
        }
    }

    /// <summary>
    /// Asks the condition once per simulated second and gives up silently after 30, so the caller's
    /// next assertion has to catch a failure. The look, by contrast, runs in each frame.
    /// </summary>
    private static void RunUntil(Journey journey, Func<bool> holds, Action? look = null)
    {
        for (int second = 0; second < 30 && !holds(); second++) Run(journey, 1, look);
    }

    private static void RunUntil(Journey journey, ulong time)
    {
        journey.PassUntil(time);
        // Sets the player's clock to one second before the given time by taking off the
        // difference: a reading of 1005 against a time of 1000 loses 6.
        Me.mDBTime -= Me.GetDBTimestamp() - (time - 1);
    }

    /// <summary>
    /// Picks the first level 1 monster more than 25 cells from each home, which leaves the march
    /// time to be watched. First throws if the kingdom list holds none.
    /// </summary>
    private static FIELD_OBJECT_INFO FarMonster(params LOCATION_INFO[] homes) => Map.mListKingdom.Select(shown => shown.FieldTile)
        .First(tile => tile.level == 1 && FieldObjectCode.IsMonster(tile.object_code) && homes.All(home => Cell(home).DistanceTo(Cell(tile.location!)) > 25));

    private static MapCell Cell(LOCATION_INFO place) => MapCell.Of(place.tile_x, place.tile_y);

    /// <summary>
    /// Sends the hero alone, without troops. The sender is passed in, so the player and the other
    /// lord can give the very same order.
    /// </summary>
    private static int Hunt(FIELD_OBJECT_INFO monster, Func<START_MARCH_REQ, int> send) =>
        send(new() { target = monster.location, march_type = (int)MARCH_TYPE.MARCH_TYPE_MONSTER, troops = [], wealth = [], include_hero = 1 });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_monster_falls_once_after_the_blows_whoever_else_is_on_his_way_to_it(bool looksAway)
    {
        using var journey = new Journey().SignInGrown(castle => castle.Heroes.ForEach(hero => hero.level = 60));
        using var other = new OtherLord(journey, "Grimwald", 10);
        journey.OpenMap();
        var monster = FarMonster(Me.mMylocation!, other.Place);
        var place = monster.location!;
        var row = ScriptManager.GetFieldMonster(monster.object_code, monster.level)!;
        // The hero's damage must equal the monster's whole hp, or one hunt would not kill it and
        // the "die" clip below would never come.
        Assert.Equal(row.Int("hp"), Me.GetHuntDamage(row.Int("hp"), row.Int("attack"), row.Int("defense")));
        Map.CenterTile(place.tile_x, place.tile_y);
        Run(journey, 1);
        Hunt(monster, order => { Network.instance!.Send(order); return 0; });
        journey.WaitFor("the march", () => Me.mMyMarchTasks.Count == 1);
        if (looksAway)
        {
            // The modulo wraps the column round the map's edge. Waiting until the monster is
            // unknown here proves that it is loaded anew afterwards.
            Map.CenterTile((place.tile_x + 200) % WorldMap.Width, place.tile_y);
            journey.WaitFor("another country", () => Map.GetFieldObject(monster.field_object_uid) == null);
            Map.CenterTile(place.tile_x, place.tile_y);
            journey.WaitFor("the monster again", () => Map.GetFieldObject(monster.field_object_uid) != null);
        }
        ulong arrival = Me.mMyMarchTasks.Values.Single().end_datetime;
        // Two seconds before the blow the monster still stands, so the other lord's order is
        // accepted, and he is still under way when it falls.
        RunUntil(journey, arrival - 2);
        Assert.Equal(0, Hunt(monster, order => other.Ask<START_MARCH_RES>(order).err));

        List<string> clips = [];
        // Notes a clip only when it changes, so idle, idle, hit, die, die becomes three entries. A
        // missing monster or figure counts as "gone"; a monster that fell twice or came back would
        // lengthen the list.
        RunUntil(journey, () => clips.LastOrDefault() == "gone", () =>
        {
            string clip = Map.GetFieldObject(monster.field_object_uid)?.Node.GetInChildren<Engine.SkeletalFigure>(true)?.Clip ?? "gone";
            if (clips.LastOrDefault() != clip) clips.Add(clip);
        });
        Assert.Equal(["idle", "hit", "die", "gone"], clips);
        Assert.Contains(Map.mDicMarchInfo.Values, march => march.marchInfo.start_dominion_info!.uid == other.Uid
            && march is { State: MARCH_STATE.MARCH_STATE_TO_TARGET, Troops: not null });
    }

    [Fact]
    public void Who_comes_late_to_a_fight_sees_it_and_follows_the_hero_who_alone_comes_home()
    {
        using var journey = new Journey(HasViewer).SignInGrown(castle => castle.Arm(20));
        using var enemy = new OtherLord(journey, "Grimwald", 5000);
        journey.OpenMap();
        var goal = enemy.Place;
        Network.instance!.Send(new START_MARCH_REQ
        {
            target = goal, march_type = (int)MARCH_TYPE.MARCH_TYPE_ATTACK,
            troops = [new() { troop_code = (uint)Neighbourhood.Infantry, amount = 20 }], wealth = [], include_hero = 1
        });
        journey.WaitFor("the march", () => Me.mMyMarchTasks.Count == 1 && Map.mDicMarchInfo.Count == 1);
        // Looks elsewhere before the troops arrive, so that the fight begins unseen.
        Map.CenterTile(40, 40);
        RunUntil(journey, Me.mMyMarchTasks.Values.Single().end_datetime);
        Run(journey, 2);
        // The server already has the march returning, while the screen must still show the fight.
        RunUntil(journey, static () => Me.mMyMarchTasks.Values.Single().march_state == (int)MARCH_STATE.MARCH_STATE_RETURN);
        journey.Robot.Tap("UIFieldTask(Clone)");
        Run(journey, 0.5);
        // Nine have come, and five stand against them.
        RunUntil(journey, () => Figures() > 9);
        journey.TakePicture("fight seen late");
        Assert.Equal(9 + Formation.Guards.Length, Figures());
        Assert.Equal(Game.Text("march_fights"), journey.Robot.Read("UIFieldTask(Clone)/_lblLocation"));
        var castle = Map.GetFieldObject(enemy.Uid)!.Node.Position;
        // Assert.All also passes on an empty list, but the count above has shown that figures are
        // there.
        Assert.All(journey.Stage.FindAll<MgrTroops>(), figure => Assert.True(figure.Node.Position.X < castle.X && figure.Node.Position.Y < castle.Y + 1.5f,
            "they fight before the gate"));
        journey.WaitFor("the way home", () => Map.mDicMarchInfo.Values.Single() is { State: MARCH_STATE.MARCH_STATE_RETURN, Troops: not null });
        Run(journey, 3);
        journey.TakePicture("fight lost");
        Assert.Equal(Game.Text("1171"), journey.Robot.Read("UIFieldTask(Clone)/_lblLocation"));
        Assert.Equal(1, Figures());
        // The view goes along.
        Assert.NotNull(journey.Stage.FindFirst<Panel_popUpEmptyTile>());
        // His enemy sees no more of them.
        var seen = enemy.Ask<GET_FIELD_RES>(new GET_FIELD_REQ { location = goal }).marches!.Single();
        // The enemy asks the server himself: the march still has its hero, but its list of troops
        // is empty.
        Assert.Equal((1, 0), (seen.with_hero, seen.troops!.Count));

        // Counts only figures active in the tree, so hidden ones don't add to the number.
        int Figures() => journey.Stage.FindAll<MgrTroops>().Count(figure => figure.Node.ActiveInTree);
    }
}
