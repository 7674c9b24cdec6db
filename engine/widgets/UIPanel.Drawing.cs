namespace Engine;

/// <summary>The widgets of a panel in drawing order, and how they get onto the canvas.</summary>
public sealed partial class UIPanel
{
    private readonly List<UIWidget> _widgets = [];
    private readonly List<UITouchArea> _areas = [];
    private readonly List<UIRow> _rows = [];
    private bool _changed = true;

    internal UISheet? Sheet { get; private set; }

    /// <summary>The number by which particles and panels are ordered on the screen; those with a higher one are in front.</summary>
    public int RenderQueue => Sheet?.RenderQueue ?? Renderer.StandardQueue;

    /// <summary>Fixes the render queue; 0 lets the depth decide.</summary>
    public int FixedQueue
    {
        get => _fixedQueue;
        set
        {
            _fixedQueue = value;
            Stage.UI.PanelsChanged();
        }
    }

    private int _fixedQueue;

    /// <summary>Gathers the widgets again before the next drawing; asked for many times, it happens once.</summary>
    public void Redraw() => _changed = true;

    protected override void OnWake()
    {
        Sheet = Node.Add<UISheet>();
        (Sheet.Panel, Sheet.SortingLayer, Sheet.SortingOrder) = (this, _sortingLayer, _sortingOrder);
    }

    protected override void OnEnable() => Sheet?.Enabled = true;
    protected override void OnDisable() => Sheet?.Enabled = false;
    protected override void OnDestroy() => Sheet?.RemoveNow();

    private void Gather()
    {
        if (!_changed) return;
        _changed = false;
        _widgets.Clear();
        _areas.Clear();
        _rows.Clear();
        Gather(Node, this, null);
        DepthOrder.Sort(_widgets, static w => w.Depth);
        DepthOrder.Sort(_areas, static a => a.Depth);
    }

    private void Gather(Node n, UIRect above, UIRow? row)
    {
        UILayoutGroup? list = null;
        foreach (var c in n.ComponentList)
        {
            if (!c.Running) continue;
            if (c is UIWidget w)
            {
                w.Above = above;
                w.Row = row;
                _widgets.Add(w);
                above = w;
            }
            else if (c is UITouchArea a)
            {
                a.Row = row;
                _areas.Add(a);
            }
            else if (c is UILayoutGroup g) list = g;
        }
        foreach (var child in n.ChildList)
        {
            if (!child.Active) continue;
            if (child.Get<UIPanel>() is { Enabled: true } panel)
            {
                panel.Above = above;
                continue;
            }
            var inside = row;
            if (list != null && Clips && UIRect.Of(child) is { } rect) _rows.Add(inside = new UIRow(rect, row));
            Gather(child, above, inside);
        }
    }

    internal void Draw(Canvas canvas, Camera camera)
    {
        Gather();
        float alpha = FinalAlpha(Stage.UI.Stamp);
        if (alpha <= 0 || Node.LocalScale == default) return;
        Scrolled?.ShowEdges();
        var seen = canvas.Seen;
        int clips = PushClips(canvas, camera, ref seen);
        if (seen.Width > 0 && seen.Height > 0)
        {
            FindRowsInView();
            var brush = Stage.UI.Brush;
            foreach (var w in _widgets)
            {
                if (w.Row is { InView: false }) continue;
                float a = w.FinalAlpha(Stage.UI.Stamp);
                if (a <= 0 || !camera.ToCanvas(w.Node.World, out var map)) continue;
                var place = UIBrush.OnCanvas(w.LocalRect, map);
                if (!w.Reaches(place, seen)) continue;
                brush.Begin(map, a);
                w.Paint(brush);
                w.Drawn?.Invoke(RenderQueue);
            }
        }
        if (Scrolled is { Running: true } view && clips > 0 && camera.ToCanvas(Node.World, out var own))
        {
            // The bar lies beside what is cut off and does not fade with it.
            canvas.PopClip();
            clips--;
            Stage.UI.Brush.Begin(own, alpha);
            view.PaintBar(Stage.UI.Brush);
        }
        for (; clips > 0; clips--) canvas.PopClip();
    }

    /// <summary>Cuts at the clips of the panels around this one and then at its own.</summary>
    private int PushClips(Canvas canvas, Camera camera, ref Rect seen)
    {
        int pushed = UISystem.PanelOver(Node.Parent)?.PushClips(canvas, camera, ref seen) ?? 0;
        if (!Clips || !camera.ToCanvas(Node.World, out var map)) return pushed;
        Rect own = LocalRect;
        var r = UIBrush.OnCanvas(new(own.X - Room.X, own.Y - Room.Y, own.Width + 2 * Room.X, own.Height + 2 * Room.Y), map);
        seen = seen.Intersect(r);
        canvas.PushClip(r, Fade);
        return pushed + 1;
    }

    /// <summary>Rows of long lists outside the clip are skipped without looking at what they hold.</summary>
    private void FindRowsInView()
    {
        Node? list = null;
        Rect clip = default;
        foreach (var row in _rows)
        {
            if (row.Rect.Node.Parent != list)
            {
                list = row.Rect.Node.Parent;
                clip = list == null ? LocalRect : ClipSeenFrom(list);
            }
            row.InView = row.Around is not { InView: false } && row.Touches(clip);
        }
    }

    private Rect ClipSeenFrom(Node n)
    {
        var r = LocalRect;
        Vector3 a = n.ToLocal(Node.ToWorld(new(r.X, r.Y, 0))), b = n.ToLocal(Node.ToWorld(new(r.Right, r.Top, 0)));
        return new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Abs(b.X - a.X), MathF.Abs(b.Y - a.Y));
    }

    /// <summary>Whether it is not cut off where the screen ends.</summary>
    internal bool ReachesBeyond => Beyond || Sheet is not { OnScreen: true } || UISystem.PanelOver(Node.Parent) is { ReachesBeyond: true };

    /// <summary>The touch area under a point of the canvas that is drawn last.</summary>
    internal UITouchArea? Hit(Vector2 point, Camera camera)
    {
        Gather();
        // What covers the screen up to its edge covers what a window shows beside it.
        if (!ReachesBeyond) point = Vector2.Clamp(point, Vector2.One, new(Canvas.Width - 1, Canvas.Height - 1));
        if (FinalAlpha(Stage.UI.Stamp) <= 0 || Node.LocalScale == default) return null;
        for (var p = this; p != null; p = UISystem.PanelOver(p.Node.Parent))
            if (p.Clips && !Covers(p.Node, p.LocalRect, point, camera)) return null;
        FindRowsInView();
        for (int i = _areas.Count - 1; i >= 0; i--)
        {
            var a = _areas[i];
            if (a.Row is not { InView: false } && a.IsVisible && Covers(a.Node, a.Box, point, camera)) return a;
        }
        return null;
    }

    private static bool Covers(Node n, in Rect box, Vector2 point, Camera camera) =>
        camera.ToCanvas(n.World, out var map) && Matrix3x2.Invert(map, out var inverse) && box.Contains(Vector2.Transform(point, inverse));
}

/// <summary>A row of a list: whether any of it is inside the clip.</summary>
internal sealed class UIRow(UIRect rect, UIRow? around)
{
    /// <summary>Marks and badges may reach this far out of a row.</summary>
    private const float Margin = 60;

    public readonly UIRect Rect = rect;
    public readonly UIRow? Around = around;
    public bool InView = true;

    public bool Touches(in Rect clip)
    {
        var r = Rect.RectInParent;
        return r.X - Margin < clip.Right && r.Right + Margin > clip.X && r.Y - Margin < clip.Top && r.Top + Margin > clip.Y;
    }
}

/// <summary>Puts a panel into the order of everything that is drawn.</summary>
internal sealed class UISheet : Renderer
{
    public UIPanel Panel = null!;

    internal override bool ReachesBeyond => Panel.ReachesBeyond;

    public override Bounds LocalBounds => Bounds.Of(Panel.LocalRect);

    public override void Draw(Canvas canvas, Camera camera)
    {
        if (!Panel.Destroyed) Panel.Draw(canvas, camera);
    }
}
