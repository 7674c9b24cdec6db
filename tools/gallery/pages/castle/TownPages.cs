/*
 * Shows the home castle at several stages, with its menus open, and another lord's castle under
 * observation. Each page pairs a preparation of the player's data with what the robot does in the
 * scene. The preparations all start from Settle, which resets tasks, quest and buildings, and then
 * add their own changes. Touch and Upgrade call the handlers of the building objects directly.
 */
using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>The home castle: empty, growing and grown, and what opens in it.</summary>
public sealed class TownPages : IPageSet
{
    public IEnumerable<IPage> Pages =>
    [
        Page("castle_new", static _ => { }, Begin),
        Page("castle_8", static _ => { }, static me => Settle(me, 8, true)),
        Page("castle_20", static _ => { }, static me =>
        {
            Settle(me, 20, true);
            // Keeps only the heroes who are in the party and drops those in any other state.
            me.mMyHeroes = [.. me.mMyHeroes.Where(static h => h.state == (int)HERO_STATE.HERO_STATE_PARTY)];
        }),
        Page("castle_far", static r => r.Turn(new(960, 540), -12), static me => Settle(me, 14, true)),
        Page("castle_site", static r => r.Turn(new(900, 960), 3), Work),
        Page("castle_ring", static r =>
        {
            r.Turn(new(960, 540), 2);
            r.Drag(new Vector2(700, 700), new(330, -20));
            r.Step(60);
            // The handler is called on the object itself, so the turn and the drag need not bring
            // the bank to a certain spot.
            Touch(r, BuildingCode.Bank);
            r.Step(30);
        }, static me => Settle(me, 12, true)),
        Page("castle_ground", static r => Touch(r, Free), static me => Clear(me, Free)),
        Page("castle_build", static r => { Touch(r, Free); r.Tap("UIPopUpGround(Clone)/btnSelect"); }, static me => Clear(me, Free)),
        Page("castle_upgrade", static r => Upgrade(r, BuildingCode.Academy), static me =>
        {
            Settle(me, 9, true);
            // Comes after Settle, which replaces the list of buildings and would undo it.
            me.mMyBuildings!.Find(static b => b.building_code == BuildingCode.Castle)!.level = 10;
        }),
        Page("castle_upgrading", static r => Upgrade(r, BuildingCode.Storage), Work),
        new GamePage("castle_observed", "observedominion", static _ => { }, Spy),
        new GamePage("castle_observed_near", "observedominion", static r => r.Turn(new(960, 540), 5), Spy),
    ];

    private static GamePage Page(string name, Action<Robot> open, Action<DataManager> prepare) => new(name, "dominion", open, prepare);

    /// <summary>A touch on a building or a plot, as the scene takes it.</summary>
    private static void Touch(Robot robot, int buildingOrPlot) =>
        robot.Stage.FindAll<BuildingObject>().First(b => b.GetPositionCode() == buildingOrPlot || b.GetBuildingCode() == buildingOrPlot).OnClickBuilding();

    /// <summary>
    /// Takes a building code, not a plot: Touch accepts both, but the second search compares
    /// building codes alone and throws when nothing matches.
    /// </summary>
    private static void Upgrade(Robot robot, int building)
    {
        Touch(robot, building);
        robot.Stage.FindAll<BuildingObject>().First(b => b.GetBuildingCode() == building).OnClickBuildingUpgrade();
    }

    /// <param name="full">Something stands on every plot.</param>
    public static void Settle(DataManager me, int level, bool full)
    {
        // Call this before adding tasks or altering buildings, as both are replaced here. The
        // recommended quest must already exist, since only its code is set.
        me.mMyTasks.Clear();
        me.mRecommendQuest!.quest_code = SampleGame.CastleQuest(level);
        me.mMyBuildings = SampleGame.Buildings(level, full);
    }

    /// <summary>
    /// The plot that Clear empties and that the pages then touch. Touch finds it by its position
    /// code, so an empty plot needs its object in the scene too.
    /// </summary>
    private const int Free = 16;

    /// <summary>A town of the second week in which one plot is still free.</summary>
    private static void Clear(DataManager me, int plot)
    {
        Settle(me, 8, true);
        // Removes whatever stands there; on a plot that is already empty it changes nothing.
        me.mMyBuildings!.RemoveAll(b => b.position_code == plot);
    }

    /// <summary>The first day: a few goods, no gifts and no letters yet.</summary>
    public static void Begin(DataManager me)
    {
        Settle(me, 1, false);
        me.SetWealth(new() { food = 10_000, wood = 10_000, stone = 4000, iron = 1000, gold = 2000 });
        (me.mMyDominion!.power, me.mMyDominion.vip_level, me.mNumMailInfo.num[0], me.mNumGuildInfo.num[0]) = (260, 1, 1, 0);
        me.GetChatList(me.mContinentChannelUID).Clear();
    }

    /// <summary>A spy is in the castle of another.</summary>
    private static void Spy(DataManager me)
    {
        // The observed castle borrows the list just made for the player, so both names point to
        // the same buildings.
        Settle(me, 16, true);
        (me.mObserveBuildings, me.mObserveDominionUID) = (me.mMyBuildings, 9);
        me.mObserveDominionInfo = new() { name = "Grimwald", power = SampleLords.Foe.power, face_code = 50200021, vip_level = 2 };
        // The target is the same 9 as mObserveDominionUID, which ties this spying to the castle on
        // view.
        me.mSpyings = [new() { target_dominion_uid = 9, end_datetime = (long)me.GetDBTimestamp() + 1544 }];
    }

    /// <summary>Builders at two buildings, research, training and wounded; gifts and prisoners wait.</summary>
    private static void Work(DataManager me)
    {
        Settle(me, 12, true);
        // castle_upgrading opens the storage while this task runs. The "13" is one above the level
        // 12 given to Settle, so raise them together.
        SampleGame.AddTask(me, TASK_TYPE.TASK_TYPE_BUILD, Town.PlotOf(BuildingCode.Storage), BuildingCode.Storage, 4080, 2530, "13");
        SampleGame.AddTask(me, TASK_TYPE.TASK_TYPE_ADVANCED_BUILD, 1, BuildingCode.Castle, 9000, 1200, "13");
        SampleGame.AddTask(me, TASK_TYPE.TASK_TYPE_RESEARCH, ScriptManager.GetResearch().Rows[0].Int("code"), 3, 16600, 11575, "");
        SampleGame.AddTask(me, TASK_TYPE.TASK_TYPE_TRAINING_TROOPS, Common.MakeTroopCode(2, 1), 400, 2555, 511, "");
        (me.mNumPrisoners, me.mNumSlaves, me.mWallDamage) = (2, 1, 5);
        // Replaces all heroes by a single one in the list state.
        me.mMyHeroes = [new() { hero_uid = 1, state = (int)HERO_STATE.HERO_STATE_LIST }];
    }
}
