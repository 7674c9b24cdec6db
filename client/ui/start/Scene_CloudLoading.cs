namespace Tavrin;

/// <summary>Clouds that close over a scene or open over the next; nothing can be touched until they stand still.</summary>
public sealed class Scene_CloudLoading : Component
{
    [FromTemplate] SkeletalFigure _cloudAni = null!;
    [FromTemplate] Node? _goWaitTouch;

    static Scene_CloudLoading? moving;

    /// <summary>Clouds are on their way; those that have opened stay as an object, out of sight.</summary>
    public static bool Any => moving.Alive();

    protected override void OnWake() => moving = this;

    protected override void OnStart()
    {
        _cloudAni.Completed += OnComplete;
        // They close over all that the window shows.
        var reach = Stage.Canvas.Reach;
        _cloudAni.Node.LocalScale *= MathF.Max(reach.X, reach.Y);
    }

    protected override void OnDestroy() => _cloudAni.Completed -= OnComplete;

    void OnComplete(SkeletalFigure figure)
    {
        _goWaitTouch?.Active = false;
        if (moving == this) moving = null;
    }
}
