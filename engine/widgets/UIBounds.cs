namespace Engine;

/// <summary>The rectangle around all shown widgets below an object.</summary>
public static class UIBounds
{
    /// <param name="relativeTo">In whose units the answer is.</param>
    public static bool Of(Node relativeTo, Node content, out Rect bounds)
    {
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        if (!Matrix4x4.Invert(relativeTo.World, out var inverse)) inverse = Matrix4x4.Identity;
        Include(content, inverse, ref min, ref max);
        bool any = max.X >= min.X;
        bounds = any ? new(min.X, min.Y, max.X - min.X, max.Y - min.Y) : default;
        return any;
    }

    private static void Include(Node n, in Matrix4x4 inverse, ref Vector2 min, ref Vector2 max)
    {
        if (!n.Active) return;
        if (n.Get<UIWidget>() is { Enabled: true } w)
        {
            for (int i = 0; i < 4; i++)
            {
                var p = Vector3.Transform(w.WorldCorner(i), inverse);
                min = Vector2.Min(min, new(p.X, p.Y));
                max = Vector2.Max(max, new(p.X, p.Y));
            }
        }
        foreach (var c in n.Children) Include(c, inverse, ref min, ref max);
    }
}
