namespace Engine;

/// <summary>
/// What tables and grids share: when they lay out, and what becomes of the scroll view around them. Rows that are hidden or
/// being destroyed do not count. A widget on the same object takes the size of the rows.
/// </summary>
public abstract class UILayoutGroup : Component
{
    private bool _ordinary, _still, _placed;

    /// <summary>The ordinary layout puts the enclosing scroll view back to its start.</summary>
    public bool ResetsScrollView { get; set; }
    /// <summary>Moves the whole group so that it lies inside the panel's clip.</summary>
    public bool KeepsWithinPanel { get; set; }
    /// <summary>Keeps the enclosing scroll view's content inside its ends after each layout.</summary>
    public bool RestrictsScrollView { get; set; } = true;
    /// <summary>Called after each layout.</summary>
    public UIHandlers Repositioned { get; } = new();

    /// <summary>The shown children in order.</summary>
    public List<Node> Rows => Node.Children.Where(static c => c.Active).ToList();

    /// <summary>Lays out with this frame's layout; asked for twice it still runs once.</summary>
    public bool RepositionNow
    {
        set
        {
            if (value) Ask(ref _ordinary);
        }
    }

    /// <summary>The same without ever moving the enclosing scroll view back to its start.</summary>
    public bool repositionNowNotScrollView
    {
        set
        {
            if (value) Ask(ref _still);
        }
    }

    private void Ask(ref bool request)
    {
        if (!_ordinary && !_still) Stage.UI.Group(this);
        request = true;
    }

    internal bool IsPending => _ordinary || _still;

    protected override void OnStart() => RepositionNow = true;

    /// <summary>Lays out now: flows in the rows first, then lists in them with what is around those, then this one.</summary>
    public void Reposition()
    {
        _ordinary = _still = false;
        LayOut(ResetsScrollView);
    }

    internal void RunPending()
    {
        (bool ordinary, _ordinary, _still) = (_ordinary, false, false);
        LayOut(ordinary && ResetsScrollView);
    }

    private void LayOut(bool reset)
    {
        MakeRows();
        // What the new rows have asked for is done here.
        _ordinary = _still = false;
        Stage.UI.SettleFlows();
        Stage.UI.RunGroupsBelow(this);
        // Rows that hold such a list take its size.
        Stage.UI.SettleFlows();
        var box = Node.Get<UIWidget>();
        Stage.UI.Arranging++;
        try
        {
            var size = Measure();
            if (box != null) Resize(box, size);
            var r = box?.LocalRect ?? new(0, -size.Y, size.X, size.Y);
            Arrange(new(r.X, r.Top));
        }
        finally { Stage.UI.Arranging--; }
        if (box != null) Stage.UI.SizeChanged(box);
        if (KeepsWithinPanel) UISystem.PanelOver(Node)?.ConstrainTarget(Node);
        SettleScrollView(reset);
        Repositioned.Run(Node);
    }

    /// <summary>Inside a scroll view a list grows away from its start, whatever its pivot: what the player reads stays where it is.</summary>
    private void Resize(UIWidget box, Vector2 size)
    {
        var before = box.RectInParent;
        box.Resize(size.X, size.Y);
        if (Node.Parent?.Get<UIScrollView>() is not { } view) return;
        var now = box.RectInParent;
        box.PutAt(view.CanMoveHorizontally ? before.X : now.X, view.CanMoveVertically ? before.Top - now.Height : now.Y);
    }

    private void SettleScrollView(bool reset)
    {
        if (Node.Parent?.GetInParents<UIScrollView>() is not { } view) return;
        view.ContentChanged();
        bool first = !_placed && Node.Parent.GetInParents<UILayoutGroup>() == null;
        _placed = true;
        if (reset || first) view.ResetPosition();
        else if (RestrictsScrollView && view.IsResting) view.RestrictWithinBounds(true);
    }

    /// <summary>Makes and fills the rows that are to be laid out, when they come from data.</summary>
    protected virtual void MakeRows() { }
    /// <summary>Looks at all rows and answers the size they take together.</summary>
    protected abstract Vector2 Measure();
    /// <param name="corner">Where the upper left of the first row goes.</param>
    protected abstract void Arrange(Vector2 corner);

    protected internal static Rect SizeOf(Node row) => UIRect.Of(row) is { } r ? r.LocalRect : UIBounds.Of(row, row, out var b) ? b : default;

    /// <summary>Moves a row so that the upper left of its rectangle lies there.</summary>
    protected internal static void Put(Node row, in Rect size, float x, float y) => row.LocalPosition = new(x - size.X, y - size.Top, row.LocalPosition.Z);
}
