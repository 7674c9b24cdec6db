namespace Tavrin;

/// <summary>
/// A picture printed on a window's parchment. It shrinks until its roofs stand free of whatever lies above them, and fades away
/// where too little room is left: slices of it between cards are only dirt.
/// </summary>
public sealed class UIPrint : Component
{
    /// <summary>The part that has to be free, across the picture; trees may end behind a card.</summary>
    const float Left = 0.2f, Right = 0.8f;
    /// <summary>Up to here is only ground, on which a button may stand.</summary>
    const float Ground = 0.1f;
    /// <summary>The smallest that is still worth looking at, as a part of its size.</summary>
    const float Least = 0.6f;

    /// <summary>Between the highest roof and what hangs above it.</summary>
    const float Air = 0.04f;

    UIWidget? picture;
    int width, height;
    /// <summary>Where it could stand at its full size, in the world's units, and what is free of that.</summary>
    float left, right, foot, top, ceiling, floor;

    protected override void OnStart()
    {
        picture = Node.Get<UIWidget>();
        if (picture == null) return;
        (width, height) = (picture.Width, picture.Height);
        picture.Alpha = Fits() ? 1 : 0;
    }

    protected override void OnLateFrame() => picture?.Fade(Fits());

    bool Fits()
    {
        if (picture is not { LocalRect: var now } || Node.Parent is not { } window) return true;
        float middle = now.X + now.Width / 2;
        Vector3 low = Node.ToWorld(new(middle + (Left - 0.5f) * width, now.Y, 0)), high = Node.ToWorld(new(middle + (Right - 0.5f) * width, now.Y + height, 0));
        (left, right, foot, top) = (low.X, high.X, low.Y, high.Y);
        (ceiling, floor) = (top, foot);
        Look(window);
        if (ceiling < top) ceiling -= (top - foot) * Air;
        float whole = top - foot, share = (ceiling - foot) / whole;
        if (whole <= 0 || share < Least || floor - foot > Ground * share * whole) return false;
        int fitting = (int)(height * share);
        if (Math.Abs(fitting - picture.Height) > 1) (picture.Width, picture.Height) = ((int)(width * share), fitting);
        return true;
    }

    // Every frame: a query would leave an object behind at every level.
    void Look(Node around)
    {
        for (int i = 0; i < around.Children.Count; i++)
        {
            var node = around.Children[i];
            if (!node.Active || node == Node) continue;
            // Another print that has made way is no hindrance.
            if (node.Get<UIWidget>() is { Alpha: > 0 } w and (UISprite { SpriteName: not (null or "") } or UILabel or UITexture)) MakeWay(w);
            Look(node);
        }
    }

    void MakeWay(UIWidget other)
    {
        var (a, b) = (other.WorldCorner(0), other.WorldCorner(2));
        if (a.X >= right || b.X <= left || a.Y >= top || b.Y <= foot) return;
        if (a.Y > foot + (top - foot) * Ground) ceiling = Math.Min(ceiling, a.Y);
        else floor = Math.Max(floor, b.Y);
    }
}
