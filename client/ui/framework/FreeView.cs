namespace Tavrin;

/// <summary>The part of the screen that the bars leave free.</summary>
public static class FreeView
{
    static readonly Rect free = new(0.18f, 0.145f, 0.75f, 0.785f);

    /// <summary>What lies behind the bars could not be touched: the view glides on until the whole of it is free.</summary>
    /// <param name="low">Its lower left corner, seen from the object.</param>
    public static void Bring(Node thing, Vector3 low, Vector3 high)
    {
        var stage = thing.Stage;
        if (stage.World.MainCamera is not { } camera || stage.FindFirst<CameraController>() is not { PanAndZoom: true } controller) return;
        var (from, to) = (camera.WorldToViewport(thing.ToWorld(low)), camera.WorldToViewport(thing.ToWorld(high)));
        static float Past(float low, float high, float least, float most) => low < least ? low - least : Math.Max(0, high - most);
        var past = new Vector2(Past(from.X, to.X, free.X, free.Right), Past(from.Y, to.Y, free.Y, free.Top));
        if (past == default) return;
        var screen = new Vector2(Canvas.Width, Canvas.Height);
        controller.Target = camera.Node.Position + camera.ScreenToPlane((new Vector2(0.5f) + past) * screen) - camera.ScreenToPlane(screen / 2);
    }
}
