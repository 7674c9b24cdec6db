using Engine;
using Tavrin;

namespace Gallery;

/// <summary>The steps of the tutorial that can be shown by themselves.</summary>
public sealed class TutorialSteps : IPageSet
{
    public IEnumerable<IPage> Pages => Enumerable.Range(101, 27).Select(static step => new GamePage($"tutorial_{step}", "dominion",
        static _ => { }, me => (me.mIsTutorial, me.mTutorialStep) = (true, step)));
}
