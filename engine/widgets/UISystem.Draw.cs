namespace Engine;

public sealed partial class UISystem
{
    private readonly List<UIPanel> _panels = [];
    private bool _panelsChanged = true;
    private UIBrush? _brush;

    internal UIBrush Brush => _brush ??= new(_stage);

    /// <summary>Grows with every drawing and every search for what is touched; what was worked out for one holds until the next.</summary>
    internal long Stamp { get; private set; }

    internal void PanelsChanged() => _panelsChanged = true;

    /// <summary>A widget, panel or touch area was shown or hidden.</summary>
    internal void DrawnChanged(Component c)
    {
        PanelOver(c.Node)?.Redraw();
        if (c is UIPanel)
        {
            PanelsChanged();
            // The sheet around it gives its widgets up, or takes them back.
            PanelOver(c.Node.Parent)?.Redraw();
        }
        if (c is UIRect r) SizeChanged(r);
    }

    /// <summary>Objects came, went or changed places below this one.</summary>
    internal void TreeChanged(Node n)
    {
        PanelOver(n)?.Redraw();
        if (UIRect.Of(n) is { } r) SizeChanged(r);
        PanelsChanged();
    }

    /// <summary>Gives the panels render queues that follow their depths; equal ones keep the order of the tree.</summary>
    internal void OrderPanels()
    {
        Stamp++;
        if (!_panelsChanged) return;
        _panelsChanged = false;
        _panels.Clear();
        foreach (var r in _stage.Roots) r.Collect(_panels);
        DepthOrder.Sort(_panels, static p => p.Depth);
        int queue = Renderer.StandardQueue;
        foreach (var p in _panels) p.Sheet?.RenderQueue = p.FixedQueue > 0 ? p.FixedQueue : ++queue;
    }
}

/// <summary>Sorts by depth and keeps equal ones in the order they had; without garbage.</summary>
internal static class DepthOrder
{
    [ThreadStatic] private static ulong[]? s_keys;

    public static void Sort<T>(List<T> list, Func<T, int> depth)
    {
        bool ordered = true;
        for (int i = 1; i < list.Count && ordered; i++) ordered = depth(list[i - 1]) <= depth(list[i]);
        if (ordered) return;
        if (s_keys == null || s_keys.Length < list.Count) s_keys = new ulong[list.Count * 2];
        for (int i = 0; i < list.Count; i++) s_keys[i] = (ulong)(uint)(depth(list[i]) ^ int.MinValue) << 32 | (uint)i;
        s_keys.AsSpan(0, list.Count).Sort(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(list));
    }
}
