using Engine;
using Tavrin;

namespace Gallery;

/// <summary>Every step of the tutorial in town, reached by doing what the steps before it ask for, and what is said on the map.</summary>
public sealed class TutorialSteps : IPageSet
{
    private const int First = 101, Last = 123, SectionLength = 9;

    public IEnumerable<IPage> Pages => [.. InTown, .. OnMap];

    private static IEnumerable<IPage> OnMap => ((int[])[124, 128, 129, 133]).Select(static step => new GamePage($"tutorial_{step}", "field",
        static r => { FieldSample.Fill(); r.Step(60); }, me =>
        {
            FieldSample.Settle(me, 257, 500);
            (me.mIsTutorial, me.mTutorialStep, me.isHeroInDominion) = (true, step, false);
        }));

    private static IEnumerable<IPage> InTown => Enumerable.Range(First, Last - First + 1).Select(static step => new GamePage($"tutorial_{step}", "dominion",
        r => Play(r, step), me =>
        {
            (me.mIsTutorial, me.mTutorialStep) = (true, TutorialScript.FirstDeed(step));
            me.mMyTasks.Clear();
        }));

    private static void Play(Robot robot, int step)
    {
        for (int i = 0; i < SectionLength && DataManager.instance!.mTutorialStep < step; i++)
        {
            robot.Step(40);
            if (Panel_Tutorial.Instance?.Target is { } target) robot.Tap(target);
            robot.Step(40);
            // No server tells of the work begun here.
            Panel_Tutorial.Instance?.NetworkWait = false;
        }
    }
}
