namespace Engine;

/// <summary>The rectangle around all shown widgets below an object.</summary>
public static class UIBounds
{
    /// <param name="relativeTo">In whose units the answer is.</param>
    /// <param name="inside">Leaves the content's own widget out and takes what is below it.</param>
    public static bool Of(Node relativeTo, Node content, out Rect bounds, bool inside = false)
    {
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        if (!Matrix4x4.Invert(relativeTo.World, out var inverse)) inverse = Matrix4x4.Identity;
        if (inside) foreach (var c in content.ChildList) Include(c, inverse, ref min, ref max);
        else Include(content, inverse, ref min, ref max);
        bool any = max.X >= min.X;
        bounds = any ? new(min.X, min.Y, max.X - min.X, max.Y - min.Y) : default;
        return any;
    }

    private static void Include(Node n, in Matrix4x4 inverse, ref Vector2 min, ref Vector2 max)
    {
        if (!n.Active) return;
        if (n.Get<UIPanel>() is { Clips: true, Enabled: true } clip)
        {
            Include(clip, inverse, ref min, ref max);
            return;
        }
        if (n.Get<UIWidget>() is { Enabled: true } w) Include(w, inverse, ref min, ref max);
        bool rows = n.Get<UILayoutGroup>() != null;
        var toBounds = rows ? n.World * inverse : default;
        foreach (var c in n.ChildList)
        {
            // The rows of a list are as large as their own rectangles: long lists are not searched to the last icon.
            if (rows && c.Active && UIRect.Of(c) is { } row) IncludeRow(row, toBounds, ref min, ref max);
            else Include(c, inverse, ref min, ref max);
        }
    }

    private static void Include(UIRect r, in Matrix4x4 inverse, ref Vector2 min, ref Vector2 max)
    {
        for (int i = 0; i < 4; i++) Include(Vector3.Transform(r.WorldCorner(i), inverse), ref min, ref max);
    }

    private static void IncludeRow(UIRect row, in Matrix4x4 toBounds, ref Vector2 min, ref Vector2 max)
    {
        var r = row.RectInParent;
        Include(Vector3.Transform(new(r.X, r.Y, 0), toBounds), ref min, ref max);
        Include(Vector3.Transform(new(r.Right, r.Top, 0), toBounds), ref min, ref max);
    }

    private static void Include(Vector3 p, ref Vector2 min, ref Vector2 max)
    {
        min = Vector2.Min(min, new(p.X, p.Y));
        max = Vector2.Max(max, new(p.X, p.Y));
    }
}
