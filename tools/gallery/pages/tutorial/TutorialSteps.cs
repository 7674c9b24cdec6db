using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>Every step of the tutorial in town, reached by doing what the steps before it ask for, and what is said on the map.</summary>
public sealed class TutorialSteps : IPageSet
{
    private const int First = 101, Last = 123, SectionLength = 9;
    /// <summary>The talks with which these begin.</summary>
    private const int Barracks = 109, Training = 114, Research = 118;
    /// <summary>The hunt on the map, and the wait for what it brings.</summary>
    private const int Hunt = 124, Loot = 128;

    public IEnumerable<IPage> Pages => [.. InTown, .. OnMap];

    private static IEnumerable<IPage> OnMap => ((int[])[Hunt, Loot, 129, 133]).Select(static step => new GamePage($"tutorial_{step}", "field",
        r => { FieldSample.Fill(step == Loot ? FieldSample.Land.Few : FieldSample.Land.Settled); SendOut(step); r.Step(60); }, me =>
        {
            FieldSample.Settle(me, 257, 500);
            TownPages.Begin(me);
            RaiseCastle(me);
            me.mMyGuild = new();
            if (step <= Loot) me.mMyEquipment.Clear();
            (me.mIsTutorial, me.mTutorialStep, me.isHeroInDominion) = (true, step, step != Loot);
        }));

    private static IEnumerable<IPage> InTown => Enumerable.Range(First, Last - First + 1).Select(static step => new GamePage($"tutorial_{step}", "dominion",
        r => Play(r, step), me =>
        {
            TownPages.Begin(me);
            if (step >= Barracks) RaiseCastle(me);
            if (step >= Training)
                me.mMyBuildings!.Add(new() { position_code = Town.FirstFreePlot, building_code = BuildingCode.Barrack, level = 1, state = 1 });
            if (step >= Research) SampleGame.AddTask(me, TASK_TYPE.TASK_TYPE_TRAINING_TROOPS, Common.MakeTroopCode(1, 1), 20, 80, 74, "");
            (me.mIsTutorial, me.mTutorialStep) = (true, TutorialScript.FirstDeed(step));
        }));

    /// <summary>The hero rides to the goblins, and later the first soldiers to a wheat field.</summary>
    private static void SendOut(int step)
    {
        if (step is Loot) FieldSample.SendOut(FieldObjectCode.TrainingMonster, MARCH_TYPE.MARCH_TYPE_MONSTER, 1);
        if (step > 129) FieldSample.SendOut(301, MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES, 0);
    }

    private static void RaiseCastle(DataManager me)
    {
        me.mRecommendQuest!.quest_code = SampleGame.CastleQuest(2);
        me.mMyBuildings!.Find(static b => b.building_code == BuildingCode.Castle)!.level = 2;
    }

    private static void Play(Robot robot, int step)
    {
        SampleGame.GrantAbilities();
        for (int i = 0; i < SectionLength && DataManager.instance!.mTutorialStep < step; i++)
        {
            robot.Step(40);
            if (DataManager.instance!.mTutorialStep >= step) return;
            var deed = ScriptManager.GetTutorial(DataManager.instance!.mTutorialStep);
            bool builds = deed?.Text("param_1") == "UIPopUpBuildOrUpgrade(Clone)";
            Panel_Tutorial.Instance?.NetworkWait = builds;
            if (Panel_Tutorial.Instance?.Target is { } target) robot.Tap(target);
            if (builds) Build(step < Barracks);
            robot.Step(40);
            if (robot.Find("Panel_Academy(Clone)") != null) SampleGame.Receive(new GET_RESEARCH_RES { researches = [] });
            robot.Step(20);
            // No server tells of the work begun here.
            Panel_Tutorial.Instance?.NetworkWait = false;
            robot.Step(20);
        }
    }

    /// <summary>The work that a button has begun, short enough to be finished free.</summary>
    private static void Build(bool castle)
    {
        var (plot, code) = castle ? (Town.PlotOf(BuildingCode.Castle), BuildingCode.Castle) : (Town.FirstFreePlot, BuildingCode.Barrack);
        int level = castle ? 2 : 1, seconds = (int)DataManager.instance!.GetBuildingTime(code, level);
        SampleGame.AddTask(DataManager.instance, TASK_TYPE.TASK_TYPE_BUILD, plot, code, seconds, seconds, $"{level}");
        PopUpManager.CloseAllPopUp();
    }
}
