namespace Engine;

/// <summary>
/// Pans and zooms the camera of its object with fingers, mouse and wheel. What a finger touches stays under it; a thrown map
/// glides on; the wheel zooms about the pointer.
/// </summary>
public sealed partial class CameraController : Component
{
    private Camera? _camera;
    private Vector3? _target;
    private Vector3 _pull;
    private Vector2 _glide;
    private float? _zoomTarget;
    private Vector2 _zoomAt;
    private bool _on = true;

    /// <summary>Off: it takes no touches and leaves the camera where others put it.</summary>
    public bool PanAndZoom
    {
        get => _on;
        set
        {
            if (_on == value) return;
            _on = value;
            ResetMovement();
            _fingers.Clear();
        }
    }

    public bool DragPanning { get; set; } = true;
    /// <summary>The camera moves while the pointer is at a screen edge.</summary>
    public bool EdgePanning { get; set; }
    /// <summary>Width of the edge in screen points, and the way per second in screen heights.</summary>
    public float EdgeWidth { get; set; } = 90;
    public float EdgeSpeed { get; set; } = 0.7f;
    /// <summary>The way per second while an arrow key is held, in screen heights.</summary>
    public float KeySpeed { get; set; } = 1;
    /// <summary>Called on every frame it moves at an edge.</summary>
    public Action? OnEdgeMove { get; set; }

    /// <summary>Seconds the camera lags behind its target, along x and y.</summary>
    public Vector2 Smoothness { get; set; } = new(0.15f, 0.15f);

    /// <summary>What the view may not leave, while switched on.</summary>
    public Rect Boundaries { get; set; }
    public bool BoundariesOn { get; set; }
    /// <summary>What the middle of the view may not leave.</summary>
    public Rect? Limits { get; set; }
    /// <summary>Drags begin only inside this part of the world.</summary>
    public Rect? DragArea { get; set; }

    /// <summary>Nearest and farthest: half the height shown, or for a perspective camera its distance from z = 0.</summary>
    public Vector2 ZoomRange { get; set; } = new(2.5f, 11);

    private Camera? Camera => _camera ??= Node.Get<Camera>();

    public float Zoom
    {
        get => Camera is { Orthographic: true } c ? c.OrthographicSize : -Node.Position.Z;
        set
        {
            if (Camera is { Orthographic: true } c) c.OrthographicSize = value;
            else Node.Position = Node.Position with { Z = -value };
        }
    }

    /// <summary>Where the camera glides to; x and y count. Without a target it is the camera's own place.</summary>
    public Vector3 Target
    {
        get => _target ?? Node.Position;
        set
        {
            _target = value;
            _glide = default;
        }
    }

    /// <summary>Stops every glide where the camera stands.</summary>
    public void ResetMovement()
    {
        _target = null;
        _zoomTarget = null;
        _pull = default;
        _glide = default;
    }

    protected override void OnFrame()
    {
        float seconds = Stage.Clock.RealDelta;
        if (_on && _zoomTarget is { } zoom)
        {
            float now = Zoom, next = now + (zoom - now) * (1 - MathF.Exp(-seconds * 16));
            if (MathF.Abs(next - zoom) < zoom * 0.001f) (next, _zoomTarget) = (zoom, null);
            ZoomAbout(_zoomAt, next);
        }
        if (_on && EdgePanning) PanAtEdge(seconds);
        if (_on && DragPanning && Stage.Keyboard.Direction is var way && way != default) Pan(way * KeySpeed, seconds);
        if (_target is { } target && _fingers.Count == 0) Follow(target, seconds);
        else if (_glide != default && !Dragged) Glide(seconds);
    }

    private void Follow(Vector3 target, float seconds)
    {
        var at = Node.Position;
        var next = new Vector3(
            Smoothness.X <= 0 ? target.X : Ease.SmoothDamp(at.X, target.X, ref _pull.X, Smoothness.X, seconds),
            Smoothness.Y <= 0 ? target.Y : Ease.SmoothDamp(at.Y, target.Y, ref _pull.Y, Smoothness.Y, seconds), at.Z);
        if (MathF.Abs(next.X - target.X) + MathF.Abs(next.Y - target.Y) < 0.002f || !MoveTo(next)) (_target, _pull) = (null, default);
    }

    private void Glide(float seconds)
    {
        bool free = MoveTo(Node.Position + new Vector3(_glide * seconds, 0));
        _glide *= MathF.Exp(-seconds / 0.28f);
        if (!free || _glide.Length() < Zoom * 0.01f) _glide = default;
    }

    private void PanAtEdge(float seconds)
    {
        var p = Stage.Pointer.Position;
        float Push(float at, float size) =>
            at < EdgeWidth ? MathF.Max(-1, at / EdgeWidth - 1) : at > size - EdgeWidth ? MathF.Min(1, (at - size) / EdgeWidth + 1) : 0;
        var push = new Vector2(Push(p.X, Canvas.Width), Push(p.Y, Canvas.Height));
        if (push == default) return;
        Pan(push * EdgeSpeed, seconds);
        if (OnEdgeMove is { } moved) Stage.Guard(this, moved);
    }

    /// <param name="way">Screen heights a second.</param>
    private void Pan(Vector2 way, float seconds)
    {
        ResetMovement();
        MoveTo(Node.Position + new Vector3(way * (2 * HalfView(Zoom).Y * seconds), 0));
    }

    /// <summary>The nearest place from which the view, zoomed so far, does not leave the boundaries.</summary>
    public Vector3 Inside(Vector3 place, float zoom)
    {
        if (Boundaries == default) return place;
        var half = HalfView(zoom);
        return place with
        {
            X = Keep(place.X, Boundaries.X + half.X, Boundaries.Right - half.X),
            Y = Keep(place.Y, Boundaries.Y + half.Y, Boundaries.Top - half.Y),
        };
    }

    /// <summary>A wider or higher window shows no more of the world than others do from farthest away.</summary>
    private float InRange(float zoom) => MathF.Max(ZoomRange.X, MathF.Min(zoom, ZoomRange.Y / MathF.Max(Stage.Canvas.Reach.X, Stage.Canvas.Reach.Y)));

    private Vector2 HalfView(float zoom)
    {
        float half = Camera is { Orthographic: false } c ? zoom * MathF.Tan(c.FieldOfView * MathF.PI / 360) : zoom;
        return new Vector2(half * Canvas.Width / Canvas.Height, half) * Stage.Canvas.Reach;
    }

    /// <summary>Moves the camera as far as it may go. False when it was held back on both axes or stood still.</summary>
    private bool MoveTo(Vector3 place)
    {
        var before = Node.Position;
        if (BoundariesOn) place = Inside(place, Zoom);
        if (Limits is { } l) place = new(Keep(place.X, l.X, l.Right), Keep(place.Y, l.Y, l.Top), place.Z);
        Node.Position = place;
        return place != before;
    }

    private static float Keep(float at, float least, float most) => least > most ? (least + most) / 2 : Math.Clamp(at, least, most);

    /// <summary>Changes the zoom so that the point of the world at a screen point stays there.</summary>
    private void ZoomAbout(Vector2 screen, float zoom)
    {
        if (Camera is not { } camera) return;
        var held = camera.ScreenToPlane(screen);
        Zoom = InRange(zoom);
        MoveTo(Node.Position + held - camera.ScreenToPlane(screen));
    }
}
