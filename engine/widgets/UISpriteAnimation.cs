/*
 * Advances through a list of picture names by the clock and sets the current one on the UISprite
 * of the same node.
 */
namespace Engine;

/// <summary>Shows pictures one after another on the sprite of its object.</summary>
public class UISpriteAnimation : Component
{
    private float _time;

    /// <summary>Frames in order; entries may be replaced while it plays.</summary>
    [AssetName(AssetKind.Image)]
    public List<string> Frames { get; } = [];
    public int FramesPerSecond { get; set; } = 15;
    public bool Loops { get; set; } = true;
    public bool IsPlaying { get; private set; } = true;
    public int Index { get; private set; }

    /// <summary>
    /// Goes on from the current Index; it does not rewind.
    /// </summary>
    public void Play() => IsPlaying = true;
    public void Pause() => IsPlaying = false;

    protected override void OnStart() => Show();

    protected override void OnFrame()
    {
        if (!IsPlaying || Frames.Count < 2 || FramesPerSecond <= 0) return;
        _time += Stage.Clock.Delta;
        float each = 1f / FramesPerSecond;
        if (_time < each) return;
        int passed = (int)(_time / each);
        // Keeps the remainder, so the pace holds at uneven frame rates: at 10 pictures a second,
        // 0.25 seconds pass 2 and leave 0.05.
        _time -= passed * each;
        Index += passed;
        if (Index >= Frames.Count)
        {
            // Of 5 frames, index 6 wraps to 1 when looping; otherwise the last frame stays and
            // playing ends.
            Index = Loops ? Index % Frames.Count : Frames.Count - 1;
            IsPlaying = Loops;
        }
        Show();
    }

    private void Show()
    {
        // Index can lie outside a list that is empty or was shortened; the sprite then keeps its
        // picture.
        if (Index < Frames.Count && Node.Get<UISprite>() is { } s) s.SpriteName = Frames[Index];
    }
}
