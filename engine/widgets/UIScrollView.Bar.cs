namespace Engine;

/// <summary>The bar beside content that moves up and down: how much there is, and where the player is in it. It is only looked at.</summary>
public partial class UIScrollView
{
    private const float BarWidth = 6, ShortestBar = 32, RoomForBar = 8;

    private string? _barName;
    private Picture? _barPicture;
    private Rect _groove, _bar;

    /// <summary>The exact name of its picture; without one there is no bar.</summary>
    [AssetName(AssetKind.Image)]
    public string? Bar
    {
        get => _barName;
        set => (_barName, _barPicture) = (value, null);
    }

    private void PlaceBar(in Rect content, in Rect clip)
    {
        _bar = default;
        // The fading edge hides all that is left.
        if (content.Height - clip.Height <= LongestFade) return;
        float soft = Panel.ClipSoftness.Y, all = content.Height + 2 * soft, height = MathF.Max(ShortestBar, clip.Height * clip.Height / all);
        float down = Math.Clamp((content.Top - clip.Top + soft) / (all - clip.Height), 0, 1) * (clip.Height - height);
        // In the middle between the content and what stands around the view.
        float beside = (MathF.Max(content.Right - clip.Right, -2 * RoomForBar) + RoomForBar - BarWidth) / 2;
        _groove = clip with { X = clip.Right + beside, Width = BarWidth };
        _bar = _groove with { Y = clip.Top - down - height, Height = height };
    }

    internal void PaintBar(UIBrush brush)
    {
        if (_bar.Width <= 0 || (_barPicture ??= Stage.Assets.Picture(_barName)) is not { } picture) return;
        brush.Sliced(picture, _groove, new Tint(Colour.Black.Fade(0.25f)));
        brush.Sliced(picture, _bar, new Tint(Colour.White));
    }
}
