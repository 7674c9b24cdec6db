/*
 * Checks the camera's arithmetic between world, screen and viewport, and the controller that moves
 * the camera by keys, fingers, wheel, screen edges and targets. The camera tests set a position
 * and compare points directly. The controller tests get theirs from Controller(), feed input to
 * the test stage, let frames pass with Test.Step and then read the camera's position or Zoom.
 * Since one unit is 100 screen points at the start, expected distances can be read straight from
 * the finger's path.
 */
namespace Tests.World;

public class CameraTests : WorldTest
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Points_go_to_the_screen_and_back(bool orthographic)
    {
        Camera.Orthographic = orthographic;
        Camera.Node.LocalPosition = new(3, -2, -24.7f);
        foreach (var p in new Vector3[] { new(3, -2, 0), new(8, 1, 0), new(-4, -5, 6) })
        {
            var screen = Camera.WorldToScreen(p);
            Near(p, Camera.ScreenToWorld(screen), 0.01f);
            Near(p, Camera.ScreenToRay(new(screen.X, screen.Y)).At(p.Z)!.Value, 0.01f);
            var sprite = Sprite("s", p.X, p.Y, p.Z);
            Draw();
            var q = Canvas.Quads[^1];
            // Screen points count upwards and canvas points downwards, hence 1080 - Y. A and D are
            // opposite corners, so half their sum is the middle of the quad.
            Near(new Vector2(screen.X, 1080 - screen.Y), new Vector2(q.A.X + q.D.X, q.A.Y + q.D.Y) / 2, 0.1f);
            // A sprite left over would spoil the next round: the point at z 6 is farther off and
            // drawn earlier, so the last quad would belong to an older sprite.
            sprite.Node.DestroyNow();
        }
        // The third part is the distance in front of the camera: from z -24.7 to 0 is 24.7. A
        // point behind the camera gets a negative one, as z -30 does below.
        Near(new Vector3(0.5f, 0.5f, 24.7f), Camera.WorldToViewport(new(3, -2, 0)));
        Assert.True(Camera.WorldToScreen(new(0, 0, -30)).Z < 0);
    }

    [Fact]
    public void The_castle_camera_shows_exactly_its_ground_from_afar()
    {
        Camera.Orthographic = false;
        Camera.Node.LocalPosition = new(0, 0, -24.7f);
        // On a 1920 by 1080 screen a width of 40.96 means a height of 23.04. Half of that over the
        // distance, 11.52 / 24.7, is the tangent of about 25 degrees, so this pins the upright
        // field of view to about 50 degrees.
        Assert.Equal(40.96f, Camera.ScreenToPlane(new(1920, 0)).X - Camera.ScreenToPlane(default).X, 1);
    }

    private CameraController Controller()
    {
        var c = Camera.Node.Add<CameraController>();
        Test.Step();
        return c;
    }

    [Fact]
    public void Held_arrow_keys_move_the_map_as_long_as_it_takes_touches()
    {
        var c = Controller();
        Test.Stage.Keyboard.Direction = new(1, -1);
        Test.Step();
        Assert.True(c.Node.Position is { X: > 0, Y: < 0 });
        // The direction is still held here, so only the switch can keep the camera in its place.
        c.PanAndZoom = false;
        var before = c.Node.Position;
        Test.Step();
        Assert.Equal(before, c.Node.Position);
    }

    [Fact]
    public void The_map_sticks_to_the_finger_and_glides_on_when_thrown()
    {
        var c = Controller();
        Test.Press(500, 500);
        Test.Move(510, 500);
        // Ten points are still a click, forty are a drag, so the threshold lies between them.
        Assert.False(c.Dragged);
        Test.Move(540, 500);
        Assert.True(c.Dragged);
        var held = Camera.ScreenToPlane(new(540, 500));
        Test.Move(740, 600);
        Near(held, Camera.ScreenToPlane(new(740, 600)));
        // The camera goes against the finger: 200 points right and 100 up give -2 and -1. The 40
        // points spent before the drag began are not made up for, or X would be -2.4.
        Near(new Vector3(-2, -1, -10), Camera.Node.Position);
        // The answer holds for the frame of the release, in which the others ask.
        bool atRelease = false;
        var asker = Core.Noted.On(Stage.NewNode("asker"), "", []);
        Test.Step();
        asker.Framing = () => atRelease |= c.Dragged && Stage.Pointer.PrimaryUp;
        Test.Move(840, 600);
        Test.Release();
        Assert.True(atRelease);
        float x = Camera.Node.Position.X;
        Test.Step(10);
        Assert.False(c.Dragged);
        // The last move was to the right, so the thrown camera goes on to the left.
        Assert.True(Camera.Node.Position.X < x - 0.1f);
        Test.Step(200);
        x = Camera.Node.Position.X;
        Test.Step(10);
        // Compared without tolerance: the glide has to end in a real standstill, not in ever
        // smaller steps.
        Assert.Equal(x, Camera.Node.Position.X);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_wheel_and_two_fingers_zoom_about_their_point(bool orthographic)
    {
        var c = Controller();
        Camera.Orthographic = orthographic;
        c.ZoomRange = new(3, 20);
        var at = new Vector2(1500, 800);
        var held = Camera.ScreenToPlane(at);
        float zoom = c.Zoom;
        (Stage.Pointer.Position, Stage.Pointer.Wheel) = (at, 2);
        Test.Step(60);
        // Each notch multiplies the zoom by 0.86, so two give 0.7396 of it. The sixty frames let
        // the zoom settle first.
        Assert.Equal(zoom * 0.86f * 0.86f, c.Zoom, 2);
        Near(held, Camera.ScreenToPlane(at), 0.01f);

        // The ground under both fingers is noted before they part from 200 to 260 points. They end
        // at equal height, because a camera that does not turn can only follow fingers that keep
        // their direction.
        var (a, b) = (Camera.ScreenToPlane(new(800, 500)), Camera.ScreenToPlane(new(1000, 500)));
        Test.Press(800, 500, 0);
        Test.Press(1000, 500, 1);
        Test.Move(1050, 540, 1);
        Test.Move(790, 540, 0);
        Near(a, Camera.ScreenToPlane(new(790, 540)), 0.02f);
        Near(b, Camera.ScreenToPlane(new(1050, 540)), 0.02f);
        Assert.True(c.Dragged);
        Stage.Pointer.Wheel = -100;
        Test.Step(100);
        // A hundred notches outwards would go far past the range, so the zoom stops at its upper
        // end.
        Assert.Equal(20, c.Zoom, 2);
    }

    [Fact]
    public void It_glides_to_a_target_stays_in_bounds_and_leaves_a_flight_alone()
    {
        var c = Controller();
        c.Target = new(6, 3, 0);
        Test.Step(10);
        Assert.InRange(Camera.Node.Position.X, 1, 5.9f);
        // A click only halts it.
        Test.Press(500, 500);
        var halted = Camera.Node.Position;
        Test.Step(10);
        Near(halted, Camera.Node.Position);
        Test.Release();
        Test.Step(100);
        // The halted glide goes on after the release. The target's z of 0 is not taken over; the
        // camera keeps its own -10.
        Near(new Vector3(6, 3, -10), Camera.Node.Position, 0.01f);

        // A jump: the camera placed, the target with it, nothing moves on.
        c.Target = new(50, 0, 0);
        Test.Step(3);
        Camera.Node.LocalPosition = new(1, 1, -10);
        c.Target = Camera.Node.Position;
        // Moving the target alone would leave the speed gained on the way to 50, which could still
        // carry the camera off.
        c.ResetMovement();
        Test.Step(20);
        Near(new Vector3(1, 1, -10), Camera.Node.Position);

        c.Target = new(9, 9, 0);
        c.PanAndZoom = false;
        Stage.Tweens.MoveLocal(Camera.Node, new(4, 2, -7.3f), 0.2f);
        Test.Press(500, 500);
        Test.Move(900, 500);
        Test.Step(40);
        // With PanAndZoom off neither the waiting target at (9, 9) nor the finger's 400 points may
        // disturb the tween.
        Near(new Vector3(4, 2, -7.3f), Camera.Node.Position);
        Test.Release();

        c.PanAndZoom = true;
        c.Boundaries = new(-20, -20, 40, 40);
        c.BoundariesOn = true;
        c.Target = new(100, 100, 0);
        Test.Step(200);
        // The bounds end at 20 and hold the whole view, not just its middle: half the view is 9.6
        // by 5.4, which leaves 10.4 and 14.6.
        Near(new Vector3(20 - 9.6f, 20 - 5.4f, -7.3f), Camera.Node.Position);
    }

    [Fact]
    public void It_pans_at_the_edges_when_asked_and_never_from_a_widget()
    {
        var c = Controller();
        int calls = 0;
        c.OnEdgeMove = () => calls++;
        Stage.Pointer.Position = new(1915, 540);
        Test.Step(5);
        Assert.Equal(0, calls);
        c.EdgePanning = true;
        Test.Step(5);
        // The pointer rests 5 points from the right edge, and the callback comes once for each of
        // the five frames.
        Assert.Equal(5, calls);
        Assert.True(Camera.Node.Position.X > 0.3f && Camera.Node.Position.Y == 0);
        c.EdgePanning = false;

        var before = Camera.Node.Position;
        // The pointer must be taken before the press, so that the whole touch belongs to the
        // widget.
        Stage.Pointer.TakeForWidget(0);
        Test.Press(500, 500);
        Test.Move(900, 500);
        Assert.False(c.Dragged);
        Near(before, Camera.Node.Position);
    }
}
