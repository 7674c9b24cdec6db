/*
 * Checks two calculations of FreeView on plain numbers, without a Desk: how far a ring must move
 * to be clear of what covers it, and which camera view fits a thing into a free part of the
 * canvas.
 */
using Tavrin;

namespace Tests.Ui;

public class FreeViewTests
{
    /// <summary>
    /// A ring at y 800, 200 high, goes down 120 so that its top, 880, ends 10 below the banner at
    /// 890. At the window's own edge no gap is kept: x -30 moves by just 30.
    /// </summary>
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

    /// <summary>A castle beside a wide window, a monster beside a small one, and one in a narrow slit.</summary>
    [Theory]
    [InlineData(5.2f, 4.6f, 466, 1004)]
    [InlineData(2, 1.8f, 776, 1004)]
    [InlineData(5.2f, 4.6f, 340, 1400)]
    public void The_camera_shows_the_whole_of_a_thing_beside_its_window(float width, float height, float free, float high)
    {
        var thing = new Bounds(new(40, 30, 1), new(width, height, 0));
        var part = new Rect(-20, -100, free, high);
        var (middle, half) = FreeView.Frame(thing, part);
        // half is half the visible height in world units, so this gives canvas points per world
        // unit.
        float points = Canvas.Height / (2 * half);
        Vector2 Seen(Vector3 place) => new Vector2(Canvas.Width, Canvas.Height) / 2 + (new Vector2(place.X, place.Y) - middle) * points;
        Assert.True(part.Contains(Seen(thing.Min)) && part.Contains(Seen(thing.Max)), $"{Seen(thing.Min)} to {Seen(thing.Max)} in {part}");
        // Keeps the camera from passing by zooming far out: 5.2 units in 466 free points must
        // cover more than 233.
        Assert.True(width * points > free * 0.5f, "It is small.");
    }
}
