/*
 * Sends a grown lord's troops and heroes to resource sites and monsters on the map, and compares
 * what the screens foretell with what comes of it. The tests touch a tile, choose a slot of the
 * ring around it, start the march and then move time to the end of each stage: the way out, the
 * work or fight, and the way home. The march in Me.mMyMarchTasks carries the state and times that
 * they wait on. Choose and Hunt are the steps shared by the tests on monsters, and Shown and
 * Nearest look tiles up in GameFieldManager.
 */
using Server;
using Tavrin;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>What the wilderness of the map gives to a lord who sends for it.</summary>
[Collection(Journey.OneAtATime)]
public class WildOrderTests
{
    /// <summary>From the town and on the map.</summary>
    [Theory]
    [InlineData(QUEST_TYPE.QUEST_TYPE_MONSTER_CATCH_AMOUNT, true)]
    [InlineData(QUEST_TYPE.QUEST_TYPE_RESOURCH_GAIN, true)]
    [InlineData(QUEST_TYPE.QUEST_TYPE_RESOURCH_GAIN, false)]
    public void A_quest_of_the_wild_shows_where_to_begin(QUEST_TYPE type, bool onMap)
    {
        using var journey = new Journey(Journey.HasViewer);
        journey.SignInGrown(static _ => { });
        if (onMap) journey.OpenMap();
        // When the map isn't open yet the guide begins in the town, and the wait for the ring then
        // covers the way to the map too.
        QuestGuide.Go(ScriptManager.instance!.mData[TableNames.Quest].Rows.First(row => row.Int("type") == (int)type));
        journey.WaitFor("the ring", () => journey.Stage.FindFirst<Panel_popUpEmptyTile>() != null);
        var target = type == QUEST_TYPE.QUEST_TYPE_MONSTER_CATCH_AMOUNT ? GameFieldManager.SearchNearByMonster() : GameFieldManager.SearchNearByResource();
        Assert.Equal(target!.Uid, journey.Stage.FindFirst<Panel_popUpEmptyTile>()!.Field_object_uid);
    }

    [Fact]
    public void Half_the_time_brings_half_the_harvest_home()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle => castle.Arm(3000)).Robot;
        journey.OpenMap();
        var site = GameFieldManager.SearchNearByResource()!.FieldTile;
        journey.TouchTile(site.location!.tile_x, site.location.tile_y);
        journey.TakePicture("gather 1 ring");
        robot.Tap("slot0");
        robot.WaitFor("_btnMarch");
        robot.Step(30);
        journey.TakePicture("gather 2 troops");
        // Read before leaving, because these two forecasts are what the real march and work are
        // measured against.
        var (way, work) = (TimeSpan.Parse(robot.Read("_lblMarchTime"), null), TimeSpan.Parse(robot.Read("_lblGatherTime"), null));
        robot.Tap("_btnMarch");
        journey.WaitFor("the march", () => Me.mMyMarchTasks.Count == 1);
        // Looked up at each use, because state and times change from stage to stage. Single also
        // demands that exactly one march is out.
        MARCH_INFO March() => Me.mMyMarchTasks.Values.Single();
        Assert.Equal(way.TotalSeconds, March().end_datetime - March().start_datetime);
        // Not one more goes than it takes, and all if they are too few.
        long load = Me.GetMarchLoad(site.object_code, March().troops!, false), whole = Math.Min(UIMarchTarget.Left(site), load);
        // The load of one soldier is the most that may go unused. If one carried 10 and 95 were
        // left, ten would go with a load of 100, and the spare 5 lies within 0 to 10. If too few
        // go, whole equals load and the spare is 0.
        long one = Me.GetMarchLoad(site.object_code, [new() { troop_code = (uint)Neighbourhood.Infantry, amount = 1 }], false);
        Assert.InRange(load - whole, 0, one);
        robot.Step(60);
        journey.TakePicture("gather 3 march");

        journey.PassUntil(March().end_datetime);
        journey.WaitFor("the work", () => March().march_state == (int)MARCH_STATE.MARCH_STATE_WORK);
        // When work begins the march gets new start and end times, so the same subtraction now
        // gives the gathering time.
        Assert.Equal(work.TotalSeconds, March().end_datetime - March().start_datetime);
        journey.Pass(TimeSpan.FromSeconds((int)work.TotalSeconds / 2));
        journey.TouchTile(site.location.tile_x, site.location.tile_y);
        robot.Tap("slot0");
        robot.WaitFor("UIMarchTroop(Clone)");
        robot.Step(30);
        journey.TakePicture("gather 4 half-way");
        robot.Tap("_goReturn");
        journey.WaitFor("the way home", () => March().march_state == (int)MARCH_STATE.MARCH_STATE_RETURN);
        var brought = March().resources!;
        // The five kinds are added up so that the check holds whichever the site yields. For a
        // whole of 1000, between 490 and 530 must come home.
        Assert.InRange(brought.food + brought.wood + brought.stone + brought.iron + brought.silver, whole * 0.49, whole * 0.53);
        journey.PassUntil(March().end_datetime);
        journey.WaitFor("all to be home", () => Me.mMyMarchTasks.Count == 0 && Me.GetTroopAmountInDominion(Neighbourhood.Infantry) == 3000);
        journey.WaitFor("the harvest to fly into the stores", () => journey.Stage.FindFirst<Panel_ItemGet>() != null);

        // Whoever looks on to the end sees the map again when they leave.
        journey.TouchTile(site.location.tile_x, site.location.tile_y);
        // Taken from the tile as the map shows it now, since the first harvest has made the site
        // smaller than it was when found.
        long rest = UIMarchTarget.Left(Shown(site)!.FieldTile);
        robot.Tap("slot0");
        robot.Tap("_btnMarch");
        journey.WaitFor("the march", () => Me.mMyMarchTasks.Count == 1);
        journey.PassUntil(March().end_datetime);
        journey.WaitFor("the work", () => March().march_state == (int)MARCH_STATE.MARCH_STATE_WORK);
        journey.TouchTile(site.location.tile_x, site.location.tile_y);
        robot.Tap("slot0");
        robot.WaitFor("UIMarchTroop(Clone)");
        // The screen of the march is left open while its work runs out, and must then close by
        // itself.
        journey.PassUntil(March().end_datetime);
        journey.WaitFor("the screen to close", () => PopUpManager.curPanel == null && March().march_state == (int)MARCH_STATE.MARCH_STATE_RETURN);
        // The same rule as for the first march, with the smaller site: the troops sent may carry
        // at most one soldier's load more than they can find.
        Assert.InRange(Me.GetMarchLoad(site.object_code, March().troops!, false) - Math.Min(load, rest), 0, one);
        journey.MatchesServer();
    }

    [Fact]
    public void A_monster_beyond_a_lord_is_learned_about_hunted_and_gone_for_everybody()
    {
        using var journey = new Journey(Journey.HasViewer);
        // The hero's arms, which come before.
        var robot = journey.SignInGrown(castle => castle.Researches.Add(new() { research_code = 30104001, research_level = 1 })).Robot;
        using var other = new OtherLord(journey, "Grimwald", 10);
        journey.OpenMap();
        var monster = Nearest(2);
        Choose(journey, monster);
        journey.TakePicture("hunt 1 locked");
        robot.Tap("btnResearch");
        robot.Tap("_btnYes");
        robot.WaitFor("Panel_Academy(Clone)");
        robot.Step(60);
        journey.TakePicture("hunt 2 academy");
        robot.Tap("_btnLearn");
        journey.Finish(journey.WaitForTask(TASK_TYPE.TASK_TYPE_RESEARCH));
        journey.WaitFor("the monster to be open to him", () => Me.IsUnLockMonster(2));
        // The academy has to be out of the way before the hunts, which touch the map.
        PopUpManager.CloseAllPopUp();
        robot.Step(30);

        // Asks the server as the other lord, so the answer doesn't depend on what this player's
        // client shows.
        bool IsSeen() =>
            other.Ask<GET_FIELD_RES>(new GET_FIELD_REQ { location = monster.location }).field_objects!.Exists(one =>
                one.field_object_uid == monster.field_object_uid);
        // Seen once before the hunts, so that its absence afterwards means something.
        Assert.True(IsSeen());
        int hunts = 0;
        while (Shown(monster) != null)
        {
            // One hunt may not be enough, as wounds stay on the monster. The limit makes a 21st
            // hunt fail instead of letting the loop run on.
            Assert.InRange(++hunts, 1, 20);
            Hunt(journey, monster);
            // Wounds heal.
            journey.Pass(TimeSpan.FromHours(8));
        }
        Assert.False(IsSeen());
    }

    [Fact]
    public void Nothing_is_told_any_more_of_a_monster_that_others_have_slain()
    {
        using var journey = new Journey(Journey.HasViewer);
        journey.SignInGrown().OpenMap();
        var monster = Nearest(1);
        Choose(journey, monster);
        journey.Robot.Tap("btnInfo");
        journey.Robot.WaitFor("Panel_MonsterInfo(Clone)");
        // The server sends the news of the end directly, with no hunt played. Two screens are open
        // at this point, and the one message has to close both.
        journey.Serve(turn => turn.Push(Me.mUID, new UPDATE_FIELD_OBJECT_NOTI
        {
            noti_type = (int)NOTI_TYPE.NOTI_TYPE_FINISH,
            field_obejct = new() { field_object_uid = monster.field_object_uid, object_code = monster.object_code, location = monster.location },
        }));
        journey.WaitFor("both screens to close", () => PopUpManager.curPanel == null, 300);
    }

    /// <summary>
    /// Finds the tile by its uid as the client has it now; null means that it is gone from the map,
    /// which ends the loop of hunts.
    /// </summary>
    private static FieldKingdomObject? Shown(FIELD_OBJECT_INFO tile) => GameFieldManager.Instance!.GetFieldObject(tile.field_object_uid);

    /// <summary>Opens the screen from which heroes leave for a monster.</summary>
    private static void Choose(Journey journey, FIELD_OBJECT_INFO monster)
    {
        journey.TouchTile(monster.location!.tile_x, monster.location.tile_y);
        journey.Robot.Tap("slot1");
        journey.Robot.WaitFor("Panel_MonsterAttack(Clone)");
        journey.Robot.Step(30);
    }

    /// <summary>The heroes do what was foretold, and are home with what they won.</summary>
    private static void Hunt(Journey journey, FIELD_OBJECT_INFO monster)
    {
        Choose(journey, monster);
        journey.TakePicture("hunt 3 party");
        var row = ScriptManager.GetFieldMonster(monster.object_code, monster.level)!;
        // The tile's value holds the wounds dealt so far. With 1000 hp and a value of 300, left is
        // 700.
        int energy = Me.mEnergy, wounds = Shown(monster)!.FieldTile.value, left = row.Int("hp") - wounds;
        int dealt = Me.GetHuntDamage(left, row.Int("attack"), row.Int("defense"));
        // Copies level and experience as plain values, so later changes to the heroes can't alter
        // what is compared at the end.
        var before = Me.mMyParty.ToDictionary(hero => hero.hero_uid, hero => (hero.level, hero.exp));
        journey.Robot.Tap("_btnAttack");
        // A hunt costs as much energy as the monster has levels, so one of level 2 takes 2.
        journey.WaitFor("the heroes to leave", () => Me.mMyMarchTasks.Count == 1 && !Me.isHeroInDominion && Me.mEnergy == energy - monster.level);
        journey.PassUntil(Me.mMyMarchTasks.Values.Single().end_datetime);
        journey.WaitFor("the hunt to be over", () => Me.mMyMarchTasks.Values.Single().march_state == (int)MARCH_STATE.MARCH_STATE_RETURN);
        journey.TakePicture("hunt 4 fight");
        // Damage equal to what was left means the monster falls and its tile goes. Otherwise the
        // wounds add up: 300 before and 200 dealt must show 500.
        journey.WaitFor("what was foretold", () => dealt == left ? Shown(monster) == null : Shown(monster)!.FieldTile.value == wounds + dealt);
        journey.Robot.Step(120);
        journey.TakePicture("hunt 5 after");

        var won = Me.mMyMarchTasks.Values.Single().reward_items!;
        static int Owned(ITEM_BRIEF_INFO one) => Me.GetItemAmount(one.item_code) + Me.GetEquipmentAmount(one.item_code);
        // Counted while the heroes are still on their way, because the winnings are added when
        // they come home. The order of won is kept, so that Zip can pair the two lists below.
        var had = won.ConvertAll(Owned);
        journey.PassUntil(Me.mMyMarchTasks.Values.Single().end_datetime);
        journey.WaitFor("the heroes to be home", () => Me.mMyMarchTasks.Count == 0 && Me.isHeroInDominion);
        // Rewards come with the kill alone; a monster that was merely wounded gives an empty list.
        Assert.Equal(dealt == left, won.Count > 0);
        Assert.All(won.Zip(had), one => Assert.Equal(one.Second + one.First.item_amount, Owned(one.First)));
        // Tuples compare by level first and experience second, so level 3 with 0 counts as more
        // than level 2 with 90. Each hero must have grown if the monster fell, and must not have
        // if it lives.
        Assert.All(Me.mMyParty, hero => Assert.Equal(dealt == left, (hero.level, hero.exp).CompareTo(before[hero.hero_uid]) > 0));
    }

    [Fact]
    public void Everything_in_sight_opens_its_own_actions()
    {
        using var journey = new Journey(Journey.HasViewer, neighbours: true);
        var robot = journey.SignInGrown().Robot;
        var map = journey.OpenMap();
        var kinds = new Dictionary<string, HashSet<int>>();
        // ToList settles the forty nearest before the first touch, so nothing that a touch changes
        // on the map can disturb the walk.
        foreach (var tile in map.mListKingdom.Select(shown => shown.FieldTile).OrderBy(tile => Me.GetMarchTime(tile.location, 1)).Take(40).ToList())
        {
            journey.TouchTile(tile.location!.tile_x, tile.location.tile_y);
            // The pictures of the four slots, joined in order with empty slots left out, name the
            // kind of ring, and the tiles are grouped by it.
            string icons = string.Join(", ", Enumerable.Range(0, 4).Select(slot => robot.Find($"slot{slot}/icon")?.Get<WorldSprite>()!.PictureName)
                .Where(icon => icon != null));
            if (!kinds.TryGetValue(icons, out var codes)) kinds[icons] = codes = [];
            // The player's own castle is noted as 0, since it shares its object code with the
            // castles of others but must open different actions.
            codes.Add(tile.object_code == FieldObjectCode.Castle && tile.occupy_dominion_info!.uid == Me.mUID ? 0 : tile.object_code);
            // Takes the ring away, so the next tile isn't read with this one's icons.
            GameFieldManager.Instance!.DestoryPanelTile();
        }
        Assert.Equal([0], kinds["Profile, field object_buff, field object_dominion"]);
        Assert.Equal([FieldObjectCode.Castle], kinds["Profile, march_spy, march_attack"]);
        Assert.All(kinds["march_gathering"], code => Assert.True(FieldObjectCode.IsResource(code)));
        Assert.All(kinds["exclamation_blue, march_monster"], code => Assert.InRange(code, FieldObjectCode.FirstMonster, FieldObjectCode.LastMonster));
        // Together with the four lookups above, this shows that no other set of actions turned up.
        Assert.Equal(4, kinds.Count);
    }

    /// <summary>
    /// Ranks by marching time and not by plain distance. A monster of that level must be on the
    /// map, as MinBy gives null for an empty list.
    /// </summary>
    private static FIELD_OBJECT_INFO Nearest(int level) =>
        GameFieldManager.Instance!.mListKingdom.Select(shown => shown.FieldTile)
            .Where(tile => tile.level == level && FieldObjectCode.IsMonster(tile.object_code))
            .MinBy(tile => Me.GetMarchTime(tile.location, 100))!;
}
