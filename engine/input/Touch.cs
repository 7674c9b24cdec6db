namespace Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Cancelled }

/// <summary>One finger (or the left mouse button, finger 0) in this frame. Screen points: 1920 by 1080, origin lower left.</summary>
public readonly record struct Touch(int Finger, Vector2 Position, Vector2 Delta, TouchPhase Phase);

/// <summary>What the player does in this frame. The window fills it before the stage steps; code-driven players fill it the same way.</summary>
public sealed class Pointer
{
    private const float SamePlace = 20;

    private readonly List<Touch> _touches = [];
    private readonly HashSet<int> _onWidgets = [];
    private (Node? Target, Vector2 At, double Time) _click = (null, default, double.MinValue);

    public IReadOnlyList<Touch> Touches => _touches;
    /// <summary>Where the mouse is (or the last touch was), also without a touch.</summary>
    public Vector2 Position { get; set; }
    /// <summary>Turns of the wheel in this frame, up positive. Widgets set it to 0 when the pointer is over one of them.</summary>
    public float Wheel { get; set; }
    /// <summary>The back key went down in this frame.</summary>
    public bool Back { get; set; }
    /// <summary>Enter went down in this frame, and nothing was being typed.</summary>
    public bool Confirm { get; set; }

    public bool PrimaryDown => _touches.Exists(static t => t.Finger == 0 && t.Phase == TouchPhase.Began);
    public bool PrimaryUp => _touches.Exists(static t => t.Finger == 0 && t.Phase is TouchPhase.Ended or TouchPhase.Cancelled);

    /// <summary>Called by the widgets when a touch begins on one of them: the world behind then never sees that finger.</summary>
    public void TakeForWidget(int finger) => _onWidgets.Add(finger);

    /// <summary>True from the frame a finger touches a widget to the end of the frame it leaves, whatever became of the widget.</summary>
    public bool IsOnWidget(int finger) => _onWidgets.Contains(finger);
    public bool AnyOnWidget => _onWidgets.Count > 0;

    /// <summary>
    /// Whoever clicks twice does not mean what has come up there meanwhile: for so many seconds another touch at the same
    /// place only counts for what was clicked. 0 takes every touch.
    /// </summary>
    public float DoubleClickSeconds { get; set; }

    internal void NoteClick(Node target, Vector2 at, double now) => _click = (target, at, now);

    public bool Takes(Node target, Vector2 at, double now) =>
        now - _click.Time >= DoubleClickSeconds || Vector2.Distance(at, _click.At) > SamePlace
            || (_click.Target == target && target.Get<UIButton>() is not { Once: true });

    public void Set(IEnumerable<Touch> touches)
    {
        _touches.Clear();
        _touches.AddRange(touches);
    }

    /// <summary>Clears what lasts one frame only. The stage calls it when a frame is over.</summary>
    internal void EndFrame()
    {
        Wheel = 0;
        Back = Confirm = false;
        foreach (var t in _touches) if (t.Phase is TouchPhase.Ended or TouchPhase.Cancelled) _onWidgets.Remove(t.Finger);
        _touches.RemoveAll(static t => t.Phase is TouchPhase.Ended or TouchPhase.Cancelled);
        for (int i = 0; i < _touches.Count; i++) _touches[i] = _touches[i] with { Phase = TouchPhase.Stationary, Delta = default };
    }
}
