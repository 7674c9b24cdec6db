/*
 * Checks that Cover fills a widget with a picture of 400 by 200 without stretching it, cutting off
 * what doesn't fit. Painting calls it from Paint, and the test reads the recorded quad: its
 * texture coordinates tell which part was kept, its corners how large it was drawn.
 */
namespace Tests.Widgets;

public class PaintingTests : WidgetTest
{
    private sealed class Painting(Vector2 focus, float zoom) : UIWidget
    {
        protected override void Paint(UIBrush brush) =>
            brush.Cover(RecordingCanvas.Picture("painting", 400, 200), LocalRect, focus, new Tint(Colour), zoom);
    }

    /// <summary>Nothing is stretched, and the part asked for stays.</summary>
    [Theory]
    [InlineData(100, 100, 0, 0.5f, 1, 0, 0.5f, 0, 1)]
    [InlineData(100, 100, 1, 0.5f, 1, 0.5f, 1, 0, 1)]
    [InlineData(400, 100, 0.5f, 1, 1, 0, 1, 0.5f, 1)]
    [InlineData(800, 400, 0, 0, 1, 0, 1, 0, 1)]
    [InlineData(400, 200, 1, 0, 2, 0.5f, 1, 0, 0.5f)]
    public void A_painting_fills_its_place_and_is_cut_where_it_sticks_out(int width, int height, float x, float y, float zoom,
        float left, float right, float top, float foot)
    {
        var node = Root.AddChild("wall");
        var widget = (UIWidget)node.Add(new Painting(new(x, y), zoom));
        (widget.Width, widget.Height) = (width, height);
        T.Step();
        T.Stage.Draw();
        var drawn = ((RecordingCanvas)T.Stage.Canvas).Quads.Last(static q => q.Name == "painting");
        Corner[] corners = [drawn.A, drawn.B, drawn.C, drawn.D];
        // Taking the smallest and largest values makes the check independent of the order of the
        // corners.
        Assert.Equal((left, right), (corners.Min(static c => c.U), corners.Max(static c => c.U)));
        Assert.Equal((top, foot), (corners.Min(static c => c.V), corners.Max(static c => c.V)));
        Assert.Equal((width, height), (corners.Max(static c => c.X) - corners.Min(static c => c.X),
            corners.Max(static c => c.Y) - corners.Min(static c => c.Y)));
    }
}
