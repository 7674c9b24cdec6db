namespace Tavrin;

/// <summary>The camera's flight to what a screen is about, and back.</summary>
public sealed partial class PopUpManager
{
    const float Flight = 0.2f, CastleDistance = -7.3f, MapSize = 2.5f;
    static readonly Vector2 CastleOffset = new(4.08f, 1), MapOffset = new(4.08f - 0.97f, 0.5f), Follow = new(0.15f, 0.15f);

    /// <summary>Where the camera was before the first flight.</summary>
    public static Vector3 oldPos { get; private set; }

    float orthographicSize;
    // The camera that is away from its place, and its way back.
    Camera? moved;
    Tween? returning;

    CameraController? Controller => Stage.FindFirst<CameraController>();
    bool IsMap => GameScenes.IsIn(GameScenes.Map);

    /// <param name="popUp">The screen beside which it is to be seen.</param>
    void MoveCamera(Node transTarget, Node popUp)
    {
        if (Stage.World.MainCamera is not { } camera) return;
        // On its way back it has not yet reached the place it will return to.
        if (moved != camera && returning is not { Ended: false }) (oldPos, orthographicSize) = (camera.Node.Position, camera.OrthographicSize);
        moved = camera;
        if (Controller is { } controller)
        {
            controller.ResetMovement();
            (controller.BoundariesOn, controller.Smoothness) = (false, Vector2.Zero);
        }
        Stage.Tweens.CancelAll(camera.Node);
        if (IsMap && transTarget.Get<FieldKingdomObject>() is { } thing)
        {
            ShowBeside(popUp, thing, camera);
            return;
        }
        var to = transTarget.Position + new Vector3(IsMap ? MapOffset : CastleOffset, 0);
        // Beside the outermost plots the ground ends.
        if (!IsMap && Controller is { } town) to = town.Inside(to, -CastleDistance);
        Stage.Tweens.Move(camera.Node, to with { Z = IsMap ? oldPos.Z : CastleDistance }, Flight);
        if (IsMap) ZoomTo(camera, MapSize);
    }

    /// <summary>Things of the map differ in size, and screens leave more room or less.</summary>
    void ShowBeside(Node popUp, FieldKingdomObject thing, Camera camera)
    {
        var (from, size) = (camera.Node.Position, camera.OrthographicSize);
        Stage.Tweens.Run(camera.Node, Flight, t =>
        {
            // Where the window lies is known after its first frame.
            var (middle, half) = FreeView.Frame(thing.Picture, FreeView.Beside(popUp));
            camera.Node.Position = Vector3.Lerp(from, new(middle, from.Z), t);
            camera.OrthographicSize = size + (half - size) * t;
        });
    }

    void ZoomTo(Camera camera, float size)
    {
        float from = camera.OrthographicSize;
        Stage.Tweens.Run(camera.Node, Flight, t => camera.OrthographicSize = from + (size - from) * t);
    }

    /// <summary>The view has jumped there: a flight back ends at that place instead.</summary>
    internal static void ReturnTo(Vector3 place) => oldPos = place with { Z = oldPos.Z };

    void ReturnCamera()
    {
        if (moved.OrNone() is not { } camera)
        {
            if (returning is not { Ended: false }) Controller?.PanAndZoom = true;
            return;
        }
        moved = null;
        Stage.Tweens.CancelAll(camera.Node);
        var away = camera.Node.Position - oldPos;
        returning = Stage.Tweens.Run(camera.Node, Flight, t => camera.Node.Position = oldPos + away * (1 - t)).OnDone(() =>
        {
            camera.Node.Position = oldPos;
            if (Controller is not { } controller) return;
            (controller.Smoothness, controller.PanAndZoom, controller.BoundariesOn) = (Follow, curPanel == null, !IsMap);
            controller.ResetMovement();
        });
        if (IsMap) ZoomTo(camera, orthographicSize);
    }
}
