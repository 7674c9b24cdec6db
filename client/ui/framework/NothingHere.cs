namespace Tavrin;

/// <summary>While a window says that there is nothing in it, the faint picture on its parchment would say it twice.</summary>
public sealed class NothingHere : Component
{
    Node? mark;

    protected override void OnEnable()
    {
        mark = Node;
        while (mark != null && mark.Find("watermark") is not { } found) mark = mark.Parent;
        mark = mark?.Find("watermark");
        mark?.Active = false;
    }

    protected override void OnDisable() => mark.OrNone()?.Active = true;
}
