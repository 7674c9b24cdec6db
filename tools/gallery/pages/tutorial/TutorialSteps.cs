using Engine;
using Tavrin;

namespace Gallery;

/// <summary>Every step of the tutorial, reached by doing what the steps before it ask for.</summary>
public sealed class TutorialSteps : IPageSet
{
    private const int First = 101, Last = 123, SectionLength = 9;

    public IEnumerable<IPage> Pages => Enumerable.Range(First, Last - First + 1).Select(static step => new GamePage($"tutorial_{step}", "dominion",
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
