namespace Engine;

public sealed partial class UISystem
{
    private readonly List<UIRect> _anchored = [];
    private readonly List<UIFlow> _flows = [];

    /// <summary>Above 0 while a flow places its children; their changes of size are then its own doing.</summary>
    internal int Arranging;

    internal void Anchored(UIRect r)
    {
        if (!_anchored.Contains(r)) _anchored.Add(r);
    }

    /// <summary>A rectangle has another size, came or went: what is placed around and inside it follows.</summary>
    internal void SizeChanged(UIRect r)
    {
        if (Arranging > 0 || _stage.Building) return;
        if (r.Node.Get<UIFlow>() is { } own) Flow(own);
        if (r.Node.Parent?.Get<UIFlow>() is { } around) Flow(around);
        else RowChanged(r.Node);
    }

    /// <summary>A list whose row has another size lays out again where the player has scrolled to.</summary>
    internal void RowChanged(Node row)
    {
        if (row.Parent?.Get<UILayoutGroup>() is { Started: true } list) list.repositionNowNotScrollView = true;
    }

    internal void Flow(UIFlow f)
    {
        if (f.Waiting) return;
        f.Waiting = true;
        _flows.Add(f);
    }

    /// <summary>Settles every waiting flow at once, for callers that need sizes in the same breath.</summary>
    public void SettleFlows()
    {
        for (int i = 0; i < _flows.Count; i++)
        {
            var f = _flows[i];
            if (f.Waiting && !f.Destroyed) Outermost(f).LayOut();
            f.Waiting = false;
        }
        _flows.Clear();
    }

    /// <summary>Gives a new copy its sizes at once, and its place when its root is pinned to a container without a flow.</summary>
    internal void PlaceCopy(Node copy)
    {
        if (UIRect.Of(copy) is { HasSlot: true } r && r.Slot.IsPinned && copy.Parent is { } parent && parent.Get<UIFlow>() == null)
        {
            Arranging++;
            var around = UIRect.Of(parent)?.LocalRect ?? new(-UIRoot.Width / 2, -UIRoot.Height / 2, UIRoot.Width, UIRoot.Height);
            try { UIFlow.Pin(r, around); }
            finally { Arranging--; }
        }
        SettleFlows();
    }

    private static UIFlow Outermost(UIFlow f)
    {
        while (UIRect.Of(f.Node) is { } box && (box.AutoWidth || box.AutoHeight) && f.Node.Parent?.Get<UIFlow>() is { } around) f = around;
        return f;
    }

    private readonly List<UILayoutGroup> _groups = [];

    private readonly List<UITable> _lists = [];

    internal void Group(UILayoutGroup g) => _groups.Add(g);

    /// <summary>A table whose rows depend on where the player has scrolled to.</summary>
    internal void Add(UITable list) => _lists.Add(list);

    /// <summary>Lists inside the rows of another lay out before it.</summary>
    internal void RunGroupsBelow(UILayoutGroup outer)
    {
        for (int i = 0; i < _groups.Count; i++)
        {
            var g = _groups[i];
            if (g != outer && g.IsPending && g.Running && g.Node.IsBelow(outer.Node)) g.RunPending();
        }
    }

    private void LayOut()
    {
        SettleFlows();
        _lists.RemoveAll(static t => t.Destroyed);
        foreach (var t in _lists) if (t.Running) t.FollowScrollView();
        // A list that changed its size may ask the one around it to lay out too.
        for (int i = 0; i < _groups.Count && i < 10_000; i++)
        {
            var g = _groups[i];
            if (g.IsPending && !g.Destroyed) _stage.Guard(g, g.RunPending);
        }
        _groups.Clear();
        SettleFlows();
        if (_anchored.Count == 0) return;
        _anchored.RemoveAll(static r => r.Destroyed || !r.IsAnchored);
        foreach (var r in _anchored) if (r.Running) r.UpdateAnchors();
    }
}
