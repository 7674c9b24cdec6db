namespace Tavrin;

/// <summary>The part of the screen that the bars leave free.</summary>
public static class FreeView
{
    const float Gap = 10;

    /// <summary>Pieces of signs would look out from behind whoever speaks, from behind a window, or between clouds.</summary>
    public static bool IsCovered => PopUpManager.curPanel != null || Panel_Base._goPopupCur != null || Scene_CloudLoading.Any || Panel_Reconnect.Any
        || (DataManager.instance is { mIsTutorial: true } && Panel_Tutorial.Instance is { IsTalking: true });

    /// <summary>What lies behind the bars could not be touched: the view glides on, by the shortest way, until the whole of it is free.</summary>
    /// <param name="low">Its lower left corner, seen from the object.</param>
    public static void Bring(Node thing, Vector3 low, Vector3 high)
    {
        var stage = thing.Stage;
        if (stage.World.MainCamera is not { } camera || stage.FindFirst<CameraController>() is not { } controller) return;
        // While a window holds the view, it stays.
        if (!controller.PanAndZoom && Panel_Tutorial.Instance == null) return;
        var seen = Box(camera.WorldToScreen(thing.ToWorld(low)), camera.WorldToScreen(thing.ToWorld(high)));
        var way = WayOut(seen, stage.Canvas.Window, UIManager.instance?.Covered() ?? []);
        if (way == default) return;
        var middle = new Vector2(Canvas.Width, Canvas.Height) / 2;
        var to = controller.Target = camera.Node.Position + camera.ScreenToPlane(middle - way) - camera.ScreenToPlane(middle);
        // Where the town ends the view stops, and the thing itself goes the rest of the way.
        if (controller.BoundariesOn) thing.Position -= to - controller.Inside(to, controller.Zoom);
    }

    /// <summary>Wholly in the window, and behind none of the others.</summary>
    public static bool IsFree(in Rect box, in Rect window, IReadOnlyList<Rect> others)
    {
        if (box.X < window.X || box.Y < window.Y || box.Right > window.Right || box.Top > window.Top) return false;
        foreach (var other in others)
            if (box.Overlaps(other)) return false;
        return true;
    }

    /// <summary>What a screen's window leaves free to its left, below the goods.</summary>
    public static Rect Beside(Node popUp)
    {
        const float goods = 76;
        var free = popUp.Stage.Canvas.Window;
        free = free with { Height = free.Height - goods };
        if (popUp.GetInChildren<UIWindowHead>(true)?.Node.Get<UIWidget>() is not { } window || popUp.Stage.UI.Root?.Camera is not { } eye) return free;
        return free with { Width = eye.WorldToScreen(window.WorldCorner(0)).X - free.X };
    }

    /// <summary>Where the camera of the map has to look, and from how far, to show the whole of something in a part of the screen.</summary>
    /// <returns>The middle of its view, and half its height.</returns>
    public static (Vector2 Middle, float Half) Frame(in Bounds thing, in Rect part)
    {
        const float room = 1.12f, nearest = 2.5f, farthest = 11;
        float half = Canvas.Height / 2 * room * MathF.Max(thing.Size.X / MathF.Max(1, part.Width), thing.Size.Y / MathF.Max(1, part.Height));
        half = Math.Clamp(half, nearest, farthest);
        var aside = part.Centre - new Vector2(Canvas.Width, Canvas.Height) / 2;
        return (new Vector2(thing.Centre.X, thing.Centre.Y) - aside * (half * 2 / Canvas.Height), half);
    }

    internal static Rect Box(Vector3 a, Vector3 b) => new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Abs(b.X - a.X), MathF.Abs(b.Y - a.Y));

    /// <summary>The shortest move after which a box lies in the window and on none of the others; none where there is no room.</summary>
    public static Vector2 WayOut(Rect box, Rect window, IReadOnlyList<Rect> others)
    {
        // What lies on a larger one changes nothing.
        others = [.. others.Where(o => !others.Any(p => p != o && p.X <= o.X && p.Y <= o.Y && p.Right >= o.Right && p.Top >= o.Top))];
        bool IsFree(Vector2 way)
        {
            var moved = box with { X = box.X + way.X, Y = box.Y + way.Y };
            return FreeView.IsFree(moved, window, others);
        }
        // The shortest way ends beside something, or goes straight on.
        float[] across = [0, window.X - box.X, window.Right - box.Right, .. others.SelectMany(o => (float[])[o.X - Gap - box.Right, o.Right + Gap - box.X])];
        float[] up = [0, window.Y - box.Y, window.Top - box.Top, .. others.SelectMany(o => (float[])[o.Y - Gap - box.Top, o.Top + Gap - box.Y])];
        return across.SelectMany(x => up.Select(y => new Vector2(x, y))).OrderBy(static way => way.LengthSquared()).FirstOrDefault(IsFree);
    }
}
