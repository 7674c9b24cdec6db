namespace Engine;

// Where a list goes on, its last rows fade into the ground instead of ending in a cut.
public partial class UIScrollView
{
    private const float FadeHeight = 26, Steps = 13;

    /// <summary>Of the ground that the list lies on; none leaves the ends sharp.</summary>
    public Colour? EndColour
    {
        get;
        set
        {
            field = value;
            Panel.DrawnOver = value == null ? null : PaintEnds;
        }
    }

    private void PaintEnds(UIBrush brush)
    {
        if (!CanMoveVertically) return;
        var (content, clip) = (ContentBounds, Panel.LocalRect);
        Fade(brush, clip, MathF.Min(content.Top - clip.Top, FadeHeight), 1);
        Fade(brush, clip, MathF.Min(clip.Y - content.Y, FadeHeight), -1);
    }

    /// <param name="side">1 for the upper end, -1 for the lower.</param>
    private void Fade(UIBrush brush, in Rect clip, float height, int side)
    {
        if (height < 1 || EndColour is not { } colour) return;
        float step = height / Steps;
        for (int i = 0; i < Steps; i++)
        {
            float y = side > 0 ? clip.Top - (i + 1) * step : clip.Y + i * step;
            brush.Fill(new(clip.X, y, clip.Width, step), colour with { A = colour.A * (1 - i / Steps) });
        }
    }
}
