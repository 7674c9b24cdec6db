namespace Engine;

/// <summary>
/// Turns single events of fingers and buttons into the touches of a frame. A press and its release never fall into the
/// same frame, however quick the tap: the release waits for the next one.
/// </summary>
public sealed class TouchFeed
{
    private readonly record struct Event(int Finger, Vector2 Position, TouchPhase Phase);

    private readonly Queue<Event> _events = new();
    private readonly List<Touch> _touches = [];
    private float _wheel;
    private bool _back, _confirm;

    /// <param name="position">Screen point, origin lower left.</param>
    public void Press(int finger, Vector2 position) => _events.Enqueue(new(finger, position, TouchPhase.Began));
    public void Move(int finger, Vector2 position) => _events.Enqueue(new(finger, position, TouchPhase.Moved));
    public void Release(int finger, Vector2 position) => _events.Enqueue(new(finger, position, TouchPhase.Ended));
    public void Cancel(int finger) => _events.Enqueue(new(finger, default, TouchPhase.Cancelled));

    /// <summary>Whatever happens next, the window will not hear of it.</summary>
    public void CancelAll()
    {
        foreach (var t in _touches) Cancel(t.Finger);
    }

    public void Turn(float wheel) => _wheel += wheel;
    public void Back() => _back = true;
    public void Confirm() => _confirm = true;

    /// <summary>Begins a frame: fills the pointer with what has happened since the last one.</summary>
    public void Apply(Pointer pointer)
    {
        _touches.RemoveAll(static t => t.Phase is TouchPhase.Ended or TouchPhase.Cancelled);
        for (int i = 0; i < _touches.Count; i++) _touches[i] = _touches[i] with { Phase = TouchPhase.Stationary, Delta = default };
        while (_events.TryPeek(out var e) && Take(e)) _events.Dequeue();
        pointer.Set(_touches);
        (pointer.Wheel, pointer.Back, pointer.Confirm, _wheel, _back, _confirm) = (_wheel, _back, _confirm, 0, false, false);
        if (_touches.Count > 0) pointer.Position = _touches[0].Position;
    }

    /// <summary>False when the event must wait for the next frame.</summary>
    private bool Take(in Event e)
    {
        int finger = e.Finger, i = _touches.FindIndex(t => t.Finger == finger);
        if (e.Phase == TouchPhase.Began)
        {
            if (i >= 0) return _touches[i].Phase is not (TouchPhase.Ended or TouchPhase.Cancelled);
            _touches.Add(new(finger, e.Position, default, TouchPhase.Began));
            return true;
        }
        if (i < 0) return true;
        var t = _touches[i];
        if (t.Phase is TouchPhase.Ended or TouchPhase.Cancelled) return true;
        if (t.Phase == TouchPhase.Began) return false;
        var position = e.Phase == TouchPhase.Cancelled ? t.Position : e.Position;
        _touches[i] = t with { Position = position, Delta = t.Delta + position - t.Position, Phase = e.Phase };
        return true;
    }
}
