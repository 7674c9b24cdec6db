namespace Tavrin;

/// <summary>
/// A picture printed on a window's parchment. It fades away where something stands before its houses: slices of it between cards
/// are only dirt.
/// </summary>
public sealed class UIPrint : Component
{
    const float FadePerSecond = 6;
    /// <summary>The part that has to be free; roofs may end behind a card, and a button may stand on the ground.</summary>
    const float Left = 0.25f, Right = 0.75f, Low = 0.35f;

    /// <summary>Up to here nothing may lie on it, as a part of its height.</summary>
    public float FreeTo { get; set; } = 0.7f;

    UIWidget? picture;
    Vector3 low, high;

    protected override void OnStart()
    {
        picture = Node.Get<UIWidget>();
        picture?.Alpha = IsFree() ? 1 : 0;
    }

    protected override void OnLateFrame()
    {
        float step = FadePerSecond * Stage.Clock.RealDelta;
        picture?.Alpha += IsFree() ? step : -step;
    }

    bool IsFree()
    {
        if (picture is not { LocalRect: var r }) return true;
        low = Node.ToWorld(new(r.X + r.Width * Left, r.Y + r.Height * Low, 0));
        high = Node.ToWorld(new(r.X + r.Width * Right, r.Y + r.Height * FreeTo, 0));
        return Node.Parent is not { } window || !AnyCovers(window);
    }

    bool Covers(Node node)
    {
        if (!node.Active || node == Node) return false;
        // Another print that has made way is no hindrance.
        if (node.Get<UIWidget>() is { Alpha: > 0 } w and (UISprite { SpriteName: not (null or "") } or UILabel or UITexture))
        {
            var (a, b) = (w.WorldCorner(0), w.WorldCorner(2));
            if (a.X < high.X && b.X > low.X && a.Y < high.Y && b.Y > low.Y) return true;
        }
        return AnyCovers(node);
    }

    // Every frame: a query would leave an object behind at every level.
    bool AnyCovers(Node around)
    {
        for (int i = 0; i < around.Children.Count; i++) if (Covers(around.Children[i])) return true;
        return false;
    }
}
