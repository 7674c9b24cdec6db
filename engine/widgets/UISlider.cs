/*
 * Turns the pointer's place on a bar into a value and keeps a thumb at that value. Presses and
 * drags on the bar or its thumb all reach FollowPointer, which hands the value to Set, while Show
 * does the reverse and places the thumb.
 */
namespace Engine;

/// <summary>A bar the player drags. It reports its value once when it starts.</summary>
public class UISlider : UIProgressBar
{
    private Node? _thumb;

    /// <summary>Moves with the value. Switching its touch area off keeps the player from dragging.</summary>
    public Node? Thumb
    {
        get => _thumb;
        set
        {
            _thumb = value;
            Show();
        }
    }

    /// <summary>
    /// Ends the search for a scroll view around the slider, so dragging it does not scroll a list.
    /// </summary>
    protected internal override bool TakesDrag => true;

    /// <summary>
    /// A thumb without a touch area does not lock the slider.
    /// </summary>
    private bool IsLocked => _thumb?.Get<UITouchArea>() is { Enabled: false };

    protected override void OnStart()
    {
        // Thumb has to be set by now for touches on it to be heard.
        if (_thumb is { Destroyed: false } t)
        {
            var events = UIEvents.Of(t);
            events.KeepsDrag = true;
            events.Press += (_, on) => OnPress(on);
            events.Drag += (_, by) => OnDrag(by);
        }
        base.OnStart();
        Change.Run(Node);
    }

    protected internal override void OnPress(bool pressed)
    {
        if (pressed) FollowPointer();
    }

    protected internal override void OnDrag(Vector2 delta) => FollowPointer();

    private void FollowPointer()
    {
        if (IsLocked || !Running || UIRect.Of(Node) is not { } box || Stage.UI.PointIn(Node) is not { } p) return;
        var r = box.LocalRect;
        // The share of the bar before the pointer: on a bar from -100 to 100, 50 gives 0.75.
        // Beyond the ends it leaves 0 to 1.
        float way = Vertical ? (p.Y - r.Y) / r.Height : (p.X - r.X) / r.Width;
        Set(way);
    }

    protected override void Show()
    {
        base.Show();
        if (_thumb is not { Destroyed: false } t || UIRect.Of(Node) is not { } box) return;
        var r = box.LocalRect;
        var at = Vertical ? new Vector3(r.Centre.X, r.Y + r.Height * Value, 0) : new Vector3(r.X + r.Width * Value, r.Centre.Y, 0);
        t.Position = Node.ToWorld(at);
    }

    protected override void OnLateFrame() => Show();
}
