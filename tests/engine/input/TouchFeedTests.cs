/*
 * Feeds finger events into a TouchFeed and reads the Pointer after each Apply, which stands for
 * one frame. Events of one finger may queue up faster than frames come.
 */
namespace Tests;

public class TouchFeedTests
{
    [Fact]
    public void The_quickest_tap_still_lasts_two_frames()
    {
        var (feed, pointer) = (new TouchFeed(), new Pointer());
        feed.Press(0, new(10, 10));
        feed.Release(0, new(12, 10));
        feed.Press(0, new(50, 50));
        // Three events are waiting, but down, up and down again must show in three separate
        // frames, or a quick tap would be missed.
        feed.Apply(pointer);
        Assert.True(pointer.PrimaryDown);
        feed.Apply(pointer);
        Assert.True(pointer.PrimaryUp);
        Assert.Equal(new Vector2(2, 0), pointer.Touches[0].Delta);
        feed.Apply(pointer);
        Assert.True(pointer.PrimaryDown);
        Assert.Equal(new Vector2(50, 50), pointer.Position);
    }

    [Fact]
    public void Moves_of_one_frame_add_up_and_fingers_stay_apart()
    {
        var (feed, pointer) = (new TouchFeed(), new Pointer());
        feed.Press(0, default);
        feed.Press(1, new(100, 0));
        feed.Apply(pointer);
        feed.Move(0, new(3, 0));
        feed.Move(0, new(8, 0));
        feed.Apply(pointer);
        // Moves to 3 and then to 8 make one delta of 8, and finger 1 is untouched by it.
        Assert.Equal([(TouchPhase.Moved, 8f), (TouchPhase.Stationary, 0f)], pointer.Touches.Select(t => (t.Phase, t.Delta.X)));
    }
}
