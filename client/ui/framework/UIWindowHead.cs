namespace Tavrin;

/// <summary>A window's title makes way for another window's that opens before it: two titles on each other are hard to read.</summary>
public sealed class UIWindowHead : Component
{
    /// <summary>So far a title and its emblems stand out over their window.</summary>
    const float Above = 70;

    static readonly List<UIWindowHead> open = [];

    [FromTemplate] UIWidget? TitlePlate = null, emblemLeft = null, emblemRight = null;

    UIWidget? window;
    UIPanel? panel;

    protected override void OnEnable() => open.Add(this);
    protected override void OnDisable() => open.Remove(this);

    protected override void OnStart()
    {
        window = Node.Get<UIWidget>();
        for (var n = Node; n != null && panel == null; n = n.Parent) panel = n.Get<UIPanel>();
    }

    protected override void OnLateFrame()
    {
        if (TitlePlate == null) return;
        TitlePlate.Fade(!IsCovered(TitlePlate));
        emblemLeft?.Alpha = TitlePlate.Alpha;
        emblemRight?.Alpha = TitlePlate.Alpha;
    }

    bool IsCovered(UIWidget title) => Covers(FreeView.Box(title.WorldCorner(0), title.WorldCorner(2)), panel?.Depth ?? 0);

    /// <summary>Whether a window of a higher depth lies over any part of a place.</summary>
    internal static bool Covers(in Rect box, int depth)
    {
        foreach (var other in open)
        {
            if (other.window is not { LocalRect: var r } || (other.panel?.Depth ?? 0) <= depth) continue;
            if (box.Overlaps(FreeView.Box(other.Node.ToWorld(new(r.X, r.Y, 0)), other.Node.ToWorld(new(r.Right, r.Top + Above, 0))))) return true;
        }
        return false;
    }
}
