/*
 * Drives a DragCam with simulated touches, direct zoom calls and steps of the stage, then reads
 * the position and zoom it ends with. Each test gets its camera from Camera, which sets the map
 * size and the limits that the expected numbers come from. xUnit makes a new instance for each
 * test, so no stage is shared.
 */
using Tavrin;

namespace Tests.Dominion;

public class DragCamTests
{
    private readonly TestStage _test = new();

    private DragCam Camera(bool kingdom = false, float width = 8000, float height = 5000)
    {
        var n = _test.Stage.NewNode("map camera");
        n.Add<Engine.Camera>();
        // The node sleeps while the fields are filled in, so that the camera wakes with its map
        // size and limits already set.
        n.Active = false;
        var cam = n.Add<DragCam>();
        cam.bKingdom = kingdom;
        (cam.m_widthMap, cam.m_heightMap, cam.m_maxZoomFactor, cam.m_minZoomFactor) = (width, height, 2, 0.6f);
        (cam.m_paddingMaxZF, cam.m_paddingMinZF, cam.m_sensibilityScrollMomentum0_1) = (0.5f, 0.05f, 0.5f);
        n.Active = true;
        _test.Step();
        return cam;
    }

    [Fact]
    public void A_trembling_finger_moves_nothing_and_a_flick_glides_on_and_stops()
    {
        var cam = Camera();
        _test.Press(900, 500);
        _test.Move(912, 500);
        _test.Release();
        _test.Step(20);
        Assert.Equal(0, cam.GetLogicPos().X);

        _test.Press(900, 500);
        // The finger goes 200 pixels left, from 900 to 700, which takes the view right, to a
        // positive X.
        for (int i = 1; i <= 5; i++) _test.Move(900 - i * 40, 500);
        _test.Release();
        float left = cam.GetLogicPos().X;
        _test.Step(20);
        float glided = cam.GetLogicPos().X;
        _test.Step(2000);
        float rest = cam.GetLogicPos().X;
        _test.Step(50);
        Assert.True(0 < left && left < glided && glided <= rest && rest == cam.GetLogicPos().X);
    }

    [Fact]
    public void The_zoom_keeps_the_point_under_the_fingers_and_springs_back_into_its_range()
    {
        var cam = Camera();
        cam.ZoomDeltaCamera(0.25f, new(400, 200));
        var p = cam.GetLogicPos();
        // Zoom goes from 1 to 1.25, so the view shifts by 400 - 400 / 1.25 = 80 and 200 - 200 /
        // 1.25 = 40.
        Assert.Equal((80f, 40f), (MathF.Round(p.X), MathF.Round(p.Y)));
        cam.ZoomDeltaCamera(5, default);
        Assert.Equal(2, cam.GetZoomFactor());
        _test.Step(400);
        // The hard limit is 2, but at rest the padding counts: 2 - 0.5 = 1.5, and below 0.6 + 0.05
        // = 0.65.
        Assert.Equal(1.5f, cam.GetZoomFactor(), 3);
        cam.ZoomDeltaCamera(-5, default);
        _test.Step(400);
        Assert.Equal(0.65f, cam.GetZoomFactor(), 3);
    }

    [Fact]
    public void A_press_on_a_button_moves_nothing()
    {
        var root = UIRoot.Create(_test.Stage).Node;
        var button = root.AddChild("button").Add<UIWidget>();
        (button.Width, button.Height) = (400, 400);
        button.Node.Add<UITouchArea>();
        var cam = Camera();
        _test.Press(960, 540);
        // The same 200 pixels as the flick that does move the view; here the button takes the
        // touch.
        for (int i = 1; i <= 5; i++) _test.Move(960 - i * 40, 540);
        _test.Release();
        _test.Step(20);
        Assert.Equal(0, cam.GetLogicPos().X);
    }

    [Theory]
    [InlineData(false, 900, 500, 1.2f), InlineData(true, 4096, 3000, 0.6f)]
    public void A_new_setting_is_taken_however_near_the_view_is(bool kingdom, float width, float height, float least)
    {
        var cam = Camera(kingdom, width, height);
        cam.ZoomCamera(2);
        cam.ResetSensibility(0.4f);
        cam.ZoomCamera(0);
        Assert.InRange(cam.GetZoomFactor(), least, cam.m_maxZoomFactor);
        _test.Step(5);
    }

    [Fact]
    public void The_castles_margin_grows_with_the_zoom()
    {
        var cam = Camera(kingdom: true);
        cam.ZoomCamera(1.15f);
        Assert.Equal(800, cam.m_paddingScrollPixel, 1);
    }
}
