using Tavrin;

namespace Tests.Ui;

public class FreeViewTests
{
    private static readonly Rect s_window = new(0, 0, 1920, 1080), s_bar = new(0, 0, 1920, 140), s_banner = new(460, 890, 240, 104),
        s_face = new(0, 880, 440, 200);

    /// <summary>Behind a banner, partly outside, and where every place is taken.</summary>
    [Theory]
    [InlineData(500, 800, 0, -120)]
    [InlineData(1500, -20, 0, 170)]
    [InlineData(900, 500, 0, 0)]
    [InlineData(-30, 300, 30, 0)]
    public void A_ring_goes_the_shortest_way_to_where_all_of_it_can_be_touched(float x, float y, float right, float up) =>
        Assert.Equal(new Vector2(right, up), FreeView.WayOut(new(x, y, 200, 200), s_window, [s_bar, s_banner, s_face]));

    [Fact]
    public void Without_room_nothing_moves() => Assert.Equal(default, FreeView.WayOut(new(0, 0, 300, 300), s_window, [s_window]));
}
