namespace Tavrin;

/// <summary>The window around a scroll view is only as high as the list needs, up to the height that its template gives it.</summary>
public sealed class FitsWindow : Component
{
    public UIWidget? Window { get; set; }
    /// <summary>What stands beside the list needs this much.</summary>
    public int Least { get; set; }

    UIScrollView? list;
    int most;

    protected override void OnStart()
    {
        list = Node.Get<UIScrollView>();
        most = Window?.Height ?? 0;
    }

    protected override void OnLateFrame()
    {
        if (Window is not { } window || list is not { ContentBounds: { Height: > 0 } content }) return;
        var (place, soft) = (list.Panel.LocalRect, list.Panel.ClipSoftness.Y);
        int height = Math.Clamp((int)MathF.Ceiling(window.Height + content.Height + 2 * soft - place.Height), Math.Min(Least, most), most);
        if (height != window.Height) window.Height = height;
        // The list's own place follows the window's height a frame later.
        else if (height < most && MathF.Abs(content.Top + soft - place.Top) > 1) list.ResetPosition();
    }
}
