namespace Engine;

/// <summary>The player's fingers and wheel.</summary>
public sealed partial class CameraController
{
    /// <summary>Screen points a finger may tremble before it drags.</summary>
    private const float Slack = 16;

    private sealed class Finger
    {
        public required int Id;
        public required Vector2 Start, At;
    }

    private readonly List<Finger> _fingers = [];
    private Vector3 _held;
    private bool _last;

    /// <summary>The player moves the camera; true until the end of the frame in which the last finger leaves.</summary>
    public bool Dragged { get; private set; }

    /// <summary>Runs before touches reach the sprites, so that they know whether the camera was dragged.</summary>
    internal void TakeTouches(Pointer pointer)
    {
        if (_last || _fingers.Count == 0) Dragged = _last = false;
        if (!_on || Camera is not { } camera) return;

        int before = _fingers.Count;
        float span = Span(), seconds = MathF.Max(Stage.Clock.RealDelta, 0.001f);
        var middle = Middle();
        for (int i = 0; i < pointer.Touches.Count; i++) Note(pointer.Touches[i], pointer, camera);
        if (_fingers.Count != before) Hold(camera);
        else if (_fingers.Count == 2) Pinch(camera, middle, span);
        if (_fingers.Count == 1 && DragPanning) Drag(camera, _fingers[0], seconds);
        if (before > 0 && _fingers.Count == 0)
        {
            _last = true;
            if (!Dragged) _glide = default;
        }

        if (pointer.Wheel == 0) return;
        _target = null;
        _glide = default;
        _zoomAt = pointer.Position;
        _zoomTarget = InRange((_zoomTarget ?? Zoom) * MathF.Pow(0.86f, pointer.Wheel));
    }

    private void Note(Touch t, Pointer pointer, Camera camera)
    {
        var known = _fingers.Find(f => f.Id == t.Finger);
        if (known != null)
        {
            known.At = t.Position;
            if (t.Phase is not (TouchPhase.Ended or TouchPhase.Cancelled)) return;
            // A flick may begin and end between two frames.
            Dragged |= DragPanning && Vector2.Distance(known.Start, known.At) > Slack;
            _fingers.Remove(known);
            return;
        }
        if (t.Phase != TouchPhase.Began || _fingers.Count == 2 || pointer.IsOnWidget(t.Finger)) return;
        var world = camera.ScreenToPlane(t.Position);
        if (DragArea is { } area && !area.Contains(new(world.X, world.Y))) return;
        _fingers.Add(new() { Id = t.Finger, Start = t.Position, At = t.Position });
    }

    /// <summary>Another number of fingers: what is under the first one now is what it holds.</summary>
    private void Hold(Camera camera)
    {
        if (_fingers.Count == 0) return;
        // A click only halts the way to a target: the second of a double click is not meant for it.
        var target = Dragged || _fingers.Count > 1 ? null : _target;
        ResetMovement();
        _target = target;
        _held = camera.ScreenToPlane(_fingers[0].At);
    }

    private void Drag(Camera camera, Finger finger, float seconds)
    {
        if (!Dragged)
        {
            if (Vector2.Distance(finger.Start, finger.At) <= Slack) return;
            Dragged = true;
            Hold(camera);
            return;
        }
        var from = Node.Position;
        MoveTo(from + _held - camera.ScreenToPlane(finger.At));
        // At a boundary the finger slides over the map; turning back then moves it at once.
        _held = camera.ScreenToPlane(finger.At);
        var way = Node.Position - from;
        _glide += (new Vector2(way.X, way.Y) / seconds - _glide) * (1 - MathF.Exp(-seconds / 0.04f));
    }

    private void Pinch(Camera camera, Vector2 middle, float span)
    {
        Dragged = true;
        float now = Span();
        if (span > 1 && now > 1) ZoomAbout(middle, Zoom * span / now);
        if (DragPanning) MoveTo(Node.Position + camera.ScreenToPlane(middle) - camera.ScreenToPlane(Middle()));
    }

    private float Span() => _fingers.Count == 2 ? Vector2.Distance(_fingers[0].At, _fingers[1].At) : 0;
    private Vector2 Middle() => _fingers.Count == 2 ? (_fingers[0].At + _fingers[1].At) / 2 : default;
}
