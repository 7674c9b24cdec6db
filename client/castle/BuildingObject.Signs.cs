namespace Tavrin;

// Level, work and bubble stand in front of the building, but never half behind a bar or the edge of the window.
public sealed partial class BuildingObject
{
    /// <summary>Distance of the camera from which levels are too small to read.</summary>
    const float Far = 21;

    /// <summary>Some screens want the town without its work.</summary>
    bool worksHidden;

    /// <param name="covered">Something stands before the town.</param>
    public void KeepSignsFree(Camera camera, IReadOnlyList<Rect> bars, bool covered)
    {
        Show(_goFlag, mBuildingCode != 0 && camera.Node.Position.Z > -Far);
        Show(_TaskWorking.OrNone()?.Node, !worksHidden);
        Show(_BuildingState.OrNone()?.Node, true);

        void Show(Node? sign, bool wanted)
        {
            if (sign == null) return;
            bool shown = wanted && !covered && !IsCut(sign, camera, bars);
            if (sign.Active != shown) sign.Active = shown;
        }
    }

    static bool IsCut(Node sign, Camera camera, IReadOnlyList<Rect> bars)
    {
        Vector3 low, high;
        if (sign.GetInChildren<UISprite>(true) is { } plate) (low, high) = (plate.WorldCorner(0), plate.WorldCorner(2));
        else if (sign.GetInChildren<WorldSprite>(true) is { Bounds: var b }) (low, high) = (b.Min, b.Max);
        else return false;
        var box = FreeView.Box(camera.WorldToScreen(low), camera.WorldToScreen(high));
        var window = camera.Stage.Canvas.Window;
        // Who stands wholly outside comes in with the next step of the camera.
        if (!box.Overlaps(window)) return false;
        return !FreeView.IsFree(box, window, bars);
    }
}
