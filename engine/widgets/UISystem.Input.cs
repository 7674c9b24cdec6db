namespace Engine;

public sealed partial class UISystem
{
    /// <summary>
    /// True when a widget is under a finger (or the mouse). It holds for the whole frame in which a touch begins or ends,
    /// also when the click has destroyed that widget.
    /// </summary>
    public bool IsOverWidget { get; private set; }

    /// <summary>The finger or mouse button whose events are being delivered; -2 is the right button, -3 the middle one.</summary>
    public int CurrentTouch { get; private set; }

    private void ReadTouches() { }
}
