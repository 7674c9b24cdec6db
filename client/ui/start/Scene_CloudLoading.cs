namespace Tavrin;

/// <summary>Clouds that close over a scene or open over the next; nothing can be touched until they stand still.</summary>
public sealed class Scene_CloudLoading : Component
{
    [FromTemplate] SkeletalFigure _cloudAni = null!;
    [FromTemplate] Node? _goWaitTouch;

    static Scene_CloudLoading? newest;

    public static bool Any => newest.Alive();

    protected override void OnWake() => newest = this;

    protected override void OnStart()
    {
        _cloudAni.Completed += OnComplete;
        // They close over all that the window shows.
        var reach = Stage.Canvas.Reach;
        _cloudAni.Node.LocalScale *= MathF.Max(reach.X, reach.Y);
    }

    protected override void OnDestroy() => _cloudAni.Completed -= OnComplete;

    void OnComplete(SkeletalFigure figure) => _goWaitTouch?.Active = false;
}
