using Engine;
using Tavrin;

namespace Gallery;

/// <summary>The bars around the castle, with work going on, idle, and while a full screen covers the middle.</summary>
public sealed class Hud : IPageSet
{
    public IEnumerable<IPage> Pages =>
    [
        new GamePage("hud", "dominion", static _ => { }),
    ];
}
