namespace Tavrin;

/// <summary>The camera's flight to what a screen is about, and back.</summary>
public sealed partial class PopUpManager
{
    const float Flight = 0.2f, CastleDistance = -7.3f, MapSize = 2.5f;
    static readonly Vector2 CastleOffset = new(4.08f, 1), MapOffset = new(4.08f - 0.97f, 0.5f), Follow = new(0.15f, 0.15f);

    /// <summary>Where the camera was before the first flight.</summary>
    public static Vector3 oldPos { get; private set; }

    float orthographicSize;
    bool isMovedCamera;

    CameraController? Controller => Stage.FindFirst<CameraController>();

    void MoveCamera(Node transTarget)
    {
        if (Stage.World.MainCamera is not { } camera) return;
        if (!isMovedCamera) oldPos = camera.Node.Position;
        isMovedCamera = true;
        if (Controller is { } controller) (controller.BoundariesOn, controller.Smoothness) = (false, Vector2.Zero);
        orthographicSize = camera.OrthographicSize;
        bool map = Stage.Scenes.Active?.Name == "field";
        var to = transTarget.Position + new Vector3(map ? MapOffset : CastleOffset, 0);
        Stage.Tweens.Move(camera.Node, to with { Z = map ? oldPos.Z : CastleDistance }, Flight);
        if (map) ZoomTo(camera, MapSize);
    }

    void ZoomTo(Camera camera, float size)
    {
        float from = camera.OrthographicSize;
        Stage.Tweens.Run(camera.Node, Flight, t => camera.OrthographicSize = from + (size - from) * t);
    }

    void ReturnCamera()
    {
        if (!isMovedCamera || Stage.World.MainCamera is not { } camera)
        {
            isMovedCamera = false;
            if (Controller is { } free) free.PanAndZoom = true;
            return;
        }
        isMovedCamera = false;
        Stage.Tweens.Move(camera.Node, oldPos, Flight).OnDone(() =>
        {
            camera.Node.Position = oldPos;
            if (Controller is not { } controller) return;
            (controller.Smoothness, controller.PanAndZoom, controller.BoundariesOn) = (Follow, true, true);
            controller.ResetMovement();
        });
        if (Stage.Scenes.Active?.Name == "field") ZoomTo(camera, orthographicSize);
    }
}
