/*
 * Opens the training, academy, hospital, wall and troop screens, each idle or at work. Page grants
 * abilities, opens the screen, waits thirty frames and then runs the page's act, which mostly
 * sends a sample answer and may tap or drag. Quiet and Army shape the player's data beforehand:
 * Quiet also clears the running tasks, while Army leaves them. Wounded, Walls and Researches send
 * the answers and wait, so that a tap after them meets a filled screen.
 */
using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>The screens of the city's buildings, idle and while work goes on.</summary>
public sealed class WorkPages : IPageSet
{
    public IEnumerable<IPage> Pages =>
    [
        Page("train", "UIPopUpTrainTroops", null, Quiet),
        Page("train_busy", "UIPopUpTrainTroops", null, Army),
        Page("train_speed_up", "UIPopUpTrainTroops", static r => r.Tap("_btnSpeedUp"), static me =>
        {
            // Army and not Quiet, which would clear the tasks that a speed-up is meant for.
            Army(me);
            // The amounts are 1, 4 and 7; fewer than three items in the table simply give a
            // shorter list.
            me.mMyInventory = [.. ScriptManager.GetSpeedUpItems().Take(3)
                .Select(static (item, i) => new ITEM_INFO { item_code = item.Int("code"), item_amount = 3 * i + 1 })];
        }),
        Page("train_short", "UIPopUpTrainTroops", static r => r.Drag("slider/Thumb", new(400, 0)), static me =>
        {
            Quiet(me);
            me.SetWealth(new() { food = 20_000, wood = 9000, stone = 400, iron = 100, gold = 40 });
        }),
        Page("academy", "Panel_Academy", Researches, Quiet),
        Page("academy_troops", "Panel_Academy", static r => { Researches(r); r.Tap("TAB_TROOPS"); }, Quiet),
        Page("academy_command", "Panel_Academy", static r => { Researches(r); r.Tap("TAB_COMMAND"); }, Quiet),
        Page("academy_heroes", "Panel_Academy", static r => { Researches(r); r.Tap("TAB_HEROES"); }, Quiet),
        Page("academy_complete", "Panel_Academy", static r => { Researches(r); r.Tap("UIResearch(Clone)"); }, Quiet),
        Page("academy_busy", "Panel_Academy", static r => Researches(r, 2)),
        Page("hospital", "Panel_Hospital", Wounded, Quiet),
        Page("hospital_short", "Panel_Hospital", static r => { Wounded(r); r.Tap("_btnPlus"); }, static me =>
        {
            Quiet(me);
            me.SetWealth(new() { food = 21_000, wood = 9000, stone = 400, iron = 600, silver = 250, gold = 40 });
        }),
        Page("hospital_empty", "Panel_Hospital", static _ => SampleGame.Receive(new GET_HOSPITAL_WOUNDED_RES()), Quiet),
        Page("hospital_busy", "Panel_Hospital", Wounded, static me =>
        {
            // Has to come before AddTask, as it empties the task list.
            Quiet(me);
            SampleGame.AddTask(me, TASK_TYPE.TASK_TYPE_HEAL_TROOPS, 0, 0, 900, 300, "[[50100101,120]]");
        }),
        Page("wall", "Panel_Wall", Walls, Quiet),
        Page("wall_busy", "Panel_Wall", Walls, static me =>
        {
            Quiet(me);
            SampleGame.AddTask(me, TASK_TYPE.TASK_TYPE_REPAIR_WALL, AbilityCode.WallDurability, 400, 900, 300, "");
        }),
        new GamePage("building_troop_info", "dominion", static r =>
        {
            SampleGame.GrantAbilities();
            // If the template yields nothing, SetTroopInfo is skipped and the page goes on to the
            // drag.
            r.Stage.Templates.Create<Panel_TroopInfo>("Panel_TroopInfo", SceneBase.FindInstantPanel())
                ?.SetTroopInfo(Common.MakeTroopCode(1, 1), 1240, false, null);
            r.Step(60);
            r.Drag("Thumb", new(200, 0));
        }),
    ];

    /// <summary>
    /// Every name gets the prefix building_, and a null act leaves the screen as it opened.
    /// </summary>
    private static GamePage Page(string name, string screen, Action<Robot>? act, Action<DataManager>? prepare = null) =>
        new("building_" + name, "dominion", r =>
    {
        SampleGame.GrantAbilities();
        PopUpManager.CreatePopUp(screen, true, 1);
        r.Step(30);
        act?.Invoke(r);
    }, prepare);

    private static void Quiet(DataManager me)
    {
        me.mMyTasks.Clear();
        Army(me);
    }

    /// <summary>
    /// Replaces the whole garrison by a single kind of troop, type 1 tier 1.
    /// </summary>
    private static void Army(DataManager me) => me.SetTroopsInDominion([new() { troop_code = (uint)Common.MakeTroopCode(1, 1), amount = 1240 }]);

    private static void Wounded(Robot r)
    {
        (int Type, int Tier, int Amount)[] wounded = [(1, 1, 1240), (1, 2, 310), (2, 1, 655), (2, 2, 90), (3, 1, 48)];
        SampleGame.Receive(new GET_HOSPITAL_WOUNDED_RES
        {
            wounded_troops = [.. wounded.Select(static w => new TROOP_INFO { troop_code = (uint)Common.MakeTroopCode(w.Type, w.Tier), amount = w.Amount })],
        });
        r.Step(30);
    }

    /// <summary>
    /// The durability stands at 7450 of 12000, so the wall shows damage, while attack and defence
    /// are full.
    /// </summary>
    private static void Walls(Robot r)
    {
        SampleGame.Receive(new GET_DOMINION_WALL_RES
        {
            walls = [new() { wall_ability_code = AbilityCode.WallDurability, max_value = 12000, value = 7450 },
                new() { wall_ability_code = AbilityCode.WallAttack, max_value = 22, value = 22 },
                new() { wall_ability_code = AbilityCode.WallDefense, max_value = 22, value = 22 }],
        });
        r.Step(30);
    }

    /// <summary>
    /// Serves the pages that need an Action of one argument; academy_busy asks for level 2 instead.
    /// </summary>
    private static void Researches(Robot r) => Researches(r, 10);

    /// <param name="crops">How much of the first research is learnt.</param>
    private static void Researches(Robot r, int crops)
    {
        // Codes are counted from the first row of the table, which therefore has to be the first
        // research of the first tab.
        int first = ScriptManager.GetResearch().Rows[0].Int("code");
        // One row per tab and one level per research, placed by its index. The code is first + tab
        // * 1000 + i, so the eighth entry of the third row is first + 2007. Levels of 0 are
        // dropped after the numbering, which leaves the codes of the later entries as they are.
        int[][] trees = [[crops, 4, 3, 2, 3, 1], [5, 4, 3, 2, 1, 1, 1], [5, 4, 3, 1, 3, 3, 0, 1, 0, 0, 0, 0, 0, 3, 1], [4, 5, 1, 3, 3, 1, 2, 2, 2]];
        SampleGame.Receive(new GET_RESEARCH_RES
        {
            researches = [.. trees.SelectMany((tree, tab) => tree.Select((level, i) =>
                new RESEARCH_INFO { research_code = first + tab * 1000 + i, research_level = level })).Where(static r => r.research_level > 0)],
        });
        r.Step(30);
    }
}
