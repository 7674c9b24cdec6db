/*
 * Checks how taps find their sprite, when a press becomes a click, and how colliders are fitted
 * and hit by rays. Touchable() makes a sprite that writes press, release and click into _notes, so
 * most tests tap at a screen point and compare the notes or their number. A full tap adds three
 * notes, a press without a click two.
 */
namespace Tests.World;

public class TouchTests : WorldTest
{
    private readonly List<string> _notes = [];

    private TouchSprite Touchable(string name, float x = 0, int order = 0, Node? parent = null)
    {
        var s = Sprite(name, x, parent: parent);
        s.SortingOrder = order;
        var t = s.Node.Add<TouchSprite>();
        t.Press.Add(() => _notes.Add(name + " press"));
        t.Release.Add(() => _notes.Add(name + " release"));
        t.Click.Add(() => _notes.Add(name + " click"));
        return t;
    }

    [Fact]
    public void The_frontmost_sprite_takes_the_tap()
    {
        Touchable("a", order: 1);
        Touchable("b");
        Test.Step();
        Test.Tap(960, 540);
        Assert.Equal(["a press", "a release", "a click"], _notes);
        // The sprites reach only 50 points to either side of 960, so 1100 misses both.
        Test.Tap(1100, 540);
        Assert.Equal(3, _notes.Count);
    }

    [Fact]
    public void A_click_is_dropped_after_a_drag_or_beside_the_sprite_or_on_a_widget()
    {
        var t = Touchable("a");
        Camera.Node.Add<CameraController>();
        Test.Step();
        Test.Press(960, 540);
        Test.Move(1000, 540);
        Test.Move(1010, 540);
        Test.Release();
        // The map follows the finger from 1000 to 1010 and the sprite with it, so the finger is
        // still on the sprite. It is the drag alone that drops the click.
        Assert.Equal(["a press", "a release"], _notes);

        // Without the controller nothing counts as a drag, so the next case tests only the release
        // beside the sprite. The camera goes back because the drag had moved it.
        Camera.Node.Get<CameraController>()!.RemoveNow();
        Camera.Node.LocalPosition = new(0, 0, -10);
        Test.Press(960, 540);
        Test.Move(1300, 540);
        Test.Release();
        Assert.Equal(4, _notes.Count);

        Stage.Pointer.TakeForWidget(0);
        Test.Tap(960, 540);
        // The widget's claim lasts for one touch: this tap adds nothing, the next one adds its
        // three notes.
        Assert.Equal(4, _notes.Count);
        Test.Tap(960, 540);
        Assert.Equal("a click", _notes[^1]);
        t.Collider!.Enabled = false;
        Test.Tap(960, 540);
        Assert.Equal(7, _notes.Count);
    }

    [Fact]
    public void The_pressed_sprite_is_known_in_the_frame_of_release_though_its_click_destroyed_it()
    {
        var t = Touchable("a");
        t.Click.Add(() => t.Node.DestroyNow());
        var seen = new List<bool>();
        var asker = Core.Noted.On(Stage.NewNode("asker"), "", []);
        asker.Framing = () => seen.Add(Stage.World.Touches.AnyPressed);
        Test.Step();
        Test.Tap(960, 540);
        Test.Step();
        // One entry per frame: the step before, the press, the release and the step after. The
        // third must be true although the click has already destroyed the sprite.
        Assert.Equal([false, true, true, false], seen);
        Assert.False(t.Alive());
    }

    [Fact]
    public void A_plots_own_collider_can_be_off_while_its_children_take_touches()
    {
        // The plot is in front of its button and would win the tap if its collider were on.
        var plot = Touchable("plot", order: 5);
        var button = Touchable("button", 0.2f, parent: plot.Node);
        Test.Step();
        plot.Collider!.Enabled = false;
        Test.Tap(980, 540);
        Assert.Equal("button click", _notes[^1]);
        Assert.NotNull(button.Collider);
    }

    [Fact]
    public void Colliders_fit_what_is_drawn_and_rays_see_one_layer()
    {
        var plot = Sprite("plot", 3, 3).Node;
        plot.LocalScale = new(2, 2, 0);
        Sprite("part", 1, parent: plot);
        var left = Sprite("left out", 5, parent: plot).Node;
        Sprite("own", 0, 5, parent: plot).Node.Add<BoxCollider>();
        var far = Sprite("extra", 3, 9);
        var box = plot.Add<BoxCollider>();
        var touch = plot.Add<TouchSprite>();
        touch.Excluded.Add(left);
        touch.FitCollider();
        // In the plot's own units its picture reaches from -0.5 to 0.5 and the part from 0.5 to
        // 1.5, together 2 wide around 0.5. The excluded sprite and the one with its own collider
        // do not count.
        Near(new Vector3(2, 1, 1), box.Size);
        Near(new Vector3(0.5f, 0, 0), box.Centre);
        touch.Included.Add(far.Node);
        touch.FitCollider();
        // The extra sprite stands 6 units higher, which is 3 in a plot scaled by 2, and is half a
        // unit tall there. Its top is at 3.25, and from -0.5 that makes 3.75.
        Near(new Vector3(2, 3.75f, 1), box.Size);

        var ray = Camera.ScreenToRay(new(960 + 300, 540 + 300));
        Assert.Same(box, Stage.World.RayCast(ray, 0)!.Value.Collider);
        Assert.Null(Stage.World.RayCast(ray, Layers.Number("Dominion")));
        var ball = plot.Add<SphereCollider>();
        ball.Fit(box.Size == default ? default : new(default, new(4, 2, 0)));
        // The radius is half the longest side, 4 / 2.
        Assert.Equal(2, ball.Radius);
    }
}
