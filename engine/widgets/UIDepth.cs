namespace Engine;

/// <summary>Questions and changes of depth over whole trees.</summary>
public static class UIDepth
{
    /// <summary>One above the highest shown widget below an object; 0 without one.</summary>
    public static int NextWidgetDepth(Node n)
    {
        int next = 0;
        bool any = false;
        foreach (var w in n.GetAllInChildren<UIWidget>())
        {
            next = any ? Math.Max(next, w.Depth + 1) : w.Depth + 1;
            any = true;
        }
        return next;
    }

    /// <summary>One above the highest shown panel at or below an object that lies below the cap; 0 without one.</summary>
    public static int NextPanelDepth(Node n, int cap = int.MaxValue)
    {
        int? highest = null;
        foreach (var p in n.GetAllInChildren<UIPanel>())
            if (p.Depth < cap && !(p.Depth <= highest)) highest = p.Depth;
        return highest + 1 ?? 0;
    }

    /// <summary>
    /// Raises an object with a panel by all panels at and below it (answer 1), one under a panel by its widgets there (answer 2),
    /// hidden ones included; 0 when there is nothing to raise.
    /// </summary>
    public static int Raise(Node n, int by)
    {
        if (n.Get<UIPanel>() != null)
        {
            foreach (var p in n.GetAllInChildren<UIPanel>(true)) p.Depth += by;
            return 1;
        }
        if (UISystem.PanelOver(n) is not { } panel) return 0;
        foreach (var w in n.GetAllInChildren<UIWidget>(true)) if (w.Panel == panel) w.Depth += by;
        return 2;
    }
}
