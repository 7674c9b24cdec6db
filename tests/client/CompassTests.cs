/*
 * Checks where the compass is put: on the line from the window's centre towards home, stopped by
 * the window's edge or by a bar.
 */
using Tavrin;

namespace Tests.Client;

public class CompassTests
{
    private static readonly Rect s_window = new(0, 0, 1920, 1080), s_face = new(0, 880, 440, 200), s_menu = new(0, 0, 860, 150);

    /// <summary>To the free edge, and up to the bar in the way.</summary>
    [Theory]
    [InlineData(5000, 0, 1824, 540)]
    [InlineData(-1, 0, 96, 540)]
    [InlineData(0, 900, 960, 984)]
    [InlineData(-900, 500, 521, 784)]
    [InlineData(-300, -600, 813, 246)]
    public void The_way_home_is_shown_at_the_edge_of_what_the_bars_leave_free(float x, float y, float left, float up)
    {
        // The centre is (960, 540) and the margin 96. For (-900, 500) the face bar stops it at 880
        // - 96 = 784, which is 244 up and so 439 to the left, at 521.
        var at = Panel_Compass.Place(new(x, y), s_window, [s_menu, s_face], static _ => true);
        Assert.Equal((left, up), (MathF.Round(at.X), MathF.Round(at.Y)));
    }

    [Fact]
    public void It_steps_aside_for_a_name_but_not_out_of_the_way()
    {
        var name = new Rect(1780, 500, 140, 60);
        var at = Panel_Compass.Place(new(1, 0), s_window, [], box => !box.Overlaps(name));
        Assert.Equal(1824, MathF.Round(at.X));
        Assert.InRange(MathF.Abs(at.Y - 530), 100, 260);
        // With no free place it stays where the way led.
        Assert.Equal(540, Panel_Compass.Place(new(1, 0), s_window, [], static _ => false).Y);
    }
}
