/*
 * Each late frame the thumb's size and place are worked out anew from the view's content and clip
 * rectangles; the view is only read.
 */
namespace Engine;

/// <summary>A thumb that shows where a scroll view stands; gone when everything fits.</summary>
public class UIScrollBar : Component
{
    public UIScrollView? View { get; set; }
    /// <summary>Found among the children unless set.</summary>
    public UIWidget? Thumb { get; set; }
    public bool Horizontal { get; set; }

    protected override void OnWake() => Thumb ??= Node.Children.Select(static c => c.Get<UIWidget>()).FirstOrDefault(static w => w != null);

    protected override void OnLateFrame()
    {
        if (View is not { Destroyed: false } v || Thumb is not { Destroyed: false } thumb || UIRect.Of(Node) is not { } track) return;
        var (content, clip, r) = (v.ContentBounds, v.Panel.LocalRect, track.LocalRect);
        var (all, seen, before) = Horizontal ? (content.Width, clip.Width, clip.X - content.X) : (content.Height, clip.Height, content.Top - clip.Top);
        // Returning when at most one unit is hidden also keeps the divisor all - seen below above
        // 0.
        thumb.Enabled = all > seen + 1;
        if (!thumb.Enabled) return;
        float length = Horizontal ? r.Width : r.Height, size = MathF.Max(24, length * seen / all);
        // With a track of 400, 500 of 2000 seen and 750 before, the thumb is 100 long and moves
        // 0.5 * 300 = 150.
        float way = Math.Clamp(before / (all - seen), 0, 1) * (length - size);
        if (Horizontal) thumb.Resize(size, thumb.LocalRect.Height);
        else thumb.Resize(thumb.LocalRect.Width, size);
        // Upright, the way counts down from the track's top, so the thumb's own size comes off
        // too.
        thumb.PutAt(Horizontal ? r.X + way : r.Centre.X - thumb.LocalRect.Width / 2, Horizontal ? r.Centre.Y - thumb.LocalRect.Height / 2 : r.Top - way - size);
    }
}
