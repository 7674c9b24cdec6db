using Tavrin;

namespace Tests.Dominion;

public class DragCamTests
{
    private readonly TestStage _test = new();

    private DragCam Camera(bool kingdom = false)
    {
        var n = _test.Stage.NewNode("map camera");
        n.Add<Engine.Camera>();
        n.Active = false;
        var cam = n.Add<DragCam>();
        cam.bKingdom = kingdom;
        (cam.m_widthMap, cam.m_heightMap, cam.m_maxZoomFactor, cam.m_minZoomFactor) = (8000, 5000, 2, 0.6f);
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
        Assert.Equal((80f, 40f), (MathF.Round(p.X), MathF.Round(p.Y)));
        cam.ZoomDeltaCamera(5, default);
        Assert.Equal(2, cam.GetZoomFactor());
        _test.Step(400);
        Assert.Equal(1.5f, cam.GetZoomFactor(), 3);
        cam.ZoomDeltaCamera(-5, default);
        _test.Step(400);
        Assert.Equal(0.65f, cam.GetZoomFactor(), 3);
    }

    [Fact]
    public void The_castles_margin_grows_with_the_zoom()
    {
        var cam = Camera(kingdom: true);
        cam.ZoomCamera(1.15f);
        Assert.Equal(800, cam.m_paddingScrollPixel, 1);
    }
}
