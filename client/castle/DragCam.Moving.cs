/*
 * Turns touches into movement of the view, frame by frame. OnFrame drops touches that belong to
 * the interface, lets Pinch change the zoom and Follow feed m_accumlatedDelta, and then has Move
 * work on each axis. There a gliding flag, set by dragging, spends the momentum, while a rubber
 * flag, set after a pinch, pulls the view back into the comfortable range. The ScrollCamera
 * methods feed the same momentum without a touch.
 */
namespace Tavrin;

// Fingers, momentum and springing back.
public sealed partial class DragCam
{
    const float Still = 0.5f, Snap = 0.1f, Pull = 5, PinchGain = 100, Reach = 100;

    bool m_isTouching, m_isZooming, m_isOnGUI, m_isAutoScrollingX, m_isAutoScrollingY, rubberX, rubberY;
    int m_originFingerId = -1;
    Vector2 m_startPos, m_offsetPos, m_accumlatedDelta, m_worldPos;

    static float FixedStep => Clock.FixedStep;

    protected override void OnFrame()
    {
        if (!m_isValidate || TouchesInterface()) return;
        var touches = Stage.Pointer.Touches;
        if (touches.Count == 2) Pinch(touches[0], touches[1]);
        if (touches.Count > 0) Follow(touches[0]);

        var p = GetLogicPos();
        float zoom = GetZoomFactor();
        // Read after Pinch, position and zoom are those of this frame. The single | matters: with
        // || a movement in X would skip Y.
        bool moved = Move(ref p.X, ref m_accumlatedDelta.X, -m_visibleMaxX, m_visibleMaxX, ref m_isAutoScrollingX, ref rubberX, zoom)
            | Move(ref p.Y, ref m_accumlatedDelta.Y, -m_visibleMaxY, m_visibleMaxTopY, ref m_isAutoScrollingY, ref rubberY, zoom);
        if (moved) SetLogicPos(p.X, p.Y, p.Z);
        if (m_isZooming) return;
        // Springs back by a fixed step a frame; Max and Min stop it exactly on the comfortable
        // limit.
        if (zoom > m_visibleMaxZoomFactor) ZoomCamera(MathF.Max(m_visibleMaxZoomFactor, zoom - FixedStep * m_ZoomDeltaMax));
        else if (zoom < m_visibleMinZoomFactor) ZoomCamera(MathF.Min(m_visibleMinZoomFactor, zoom + FixedStep * m_ZoomDeltaMin));
    }

    /// <summary>A touch that began on the interface moves nothing until it ends.</summary>
    bool TouchesInterface()
    {
        if (m_isOnGUI)
        {
            // The frame of the release still returns true, so the map does not see the end of a
            // touch that it never saw begin.
            m_isOnGUI = !Stage.Pointer.PrimaryUp;
            return true;
        }
        if (!Stage.Pointer.PrimaryDown) return false;
        return m_isOnGUI = Stage.Pointer.IsOnWidget(0) || HitsInterface();
    }

    bool HitsInterface()
    {
        if (interfaceCamera.OrNone() is not { } camera) return false;
        var from = camera.ScreenToPlane(Stage.Pointer.Position) with { Z = -Reach };
        return Stage.World.RayCast(new(from, Vector3.UnitZ), m_uiLayerMask) != null;
    }

    void Pinch(in Touch a, in Touch b)
    {
        var screen = new Vector2(Canvas.Width, Canvas.Height);
        // Measured in fractions of the screen, so a gesture zooms alike at every resolution: a
        // spread from 0.3 to 0.4 adds 0.1 * PinchGain, that is 10 times FixedStep.
        float now = Vector2.Distance(a.Position / screen, b.Position / screen),
            before = Vector2.Distance((a.Position - a.Delta) / screen, (b.Position - b.Delta) / screen);
        var centre = Node.Get<Camera>()!.ScreenToPlane((a.Position + b.Position) / 2);
        ZoomDeltaCamera((now - before) * FixedStep * PinchGain, new(centre.X, centre.Y));
        m_isZooming = true;
        // Each pinching frame restarts the wait, so zooming ends DELAY_FOR_END_ZOOM seconds after
        // the last one.
        StopRoutine(nameof(coEndZoom));
        StartRoutine(coEndZoom());
    }

    IEnumerator<Wait> coEndZoom()
    {
        yield return Wait.Seconds(DELAY_FOR_END_ZOOM);
        m_isZooming = false;
        rubberX = rubberY = true;
        (m_ZoomDeltaMax, m_ZoomDeltaMin) = (ZOOMDELTAMAX, ZOOMDELTAMIN);
    }

    void Follow(in Touch touch)
    {
        if (touch.Finger != m_originFingerId)
        {
            m_originFingerId = touch.Finger;
            // When the first finger of a pinch lifts, the other takes its place in mid-movement.
            // Starting afresh from its position keeps the view from jumping by the distance
            // between the two.
            if (touch.Phase != TouchPhase.Began) ClickBegin(touch.Position);
        }
        if (touch.Phase == TouchPhase.Began) ClickBegin(touch.Position);
        else if (touch.Phase == TouchPhase.Moved && !m_isZooming) ClickMove(touch.Position);
        else if (touch.Phase == TouchPhase.Ended) ClickEnd(touch.Position);
    }

    /// <summary>
    /// Returns whether the position has to be written back. Gliding goes before rubber, and rubber
    /// waits until no finger is down.
    /// </summary>
    bool Move(ref float at, ref float delta, float least, float most, ref bool gliding, ref bool rubber, float zoom)
    {
        if (gliding)
        {
            if (delta == 0)
            {
                gliding = false;
                return true;
            }
            // A remainder of up to Still pixels is cut to 0, which ends the glide on the next
            // frame.
            float step = MathF.Abs(delta) <= Still ? 0 : SmoothStep(delta, 0, FixedStep * m_sensibilityScrollMomentum);
            // Without momentum the view still follows the finger.
            at -= (m_sensibilityScrollMomentum == float.MaxValue ? delta : step) / zoom;
            delta = step;
            // A throw ends at the limit. In a range turned inside out one of the two tests is
            // always true, so momentum never builds up there.
            if (at <= least || at >= most) delta = 0;
            at = Keep(at, least, most);
            return true;
        }
        if (m_isTouching || !rubber) return false;
        float limit = Keep(at, least, most);
        rubber = at != limit;
        if (!rubber) return false;
        at = Ease.Lerp(at, limit, FixedStep * Pull);
        // The pull covers only a part of the remaining way each time; the snap makes the position
        // equal to the limit, which the exact comparison above needs to switch rubber off.
        if (MathF.Abs(at - limit) < Snap) at = limit;
        return true;
    }

    static float SmoothStep(float a, float b, float t) => a + (b - a) * Ease.InOut(Math.Clamp(t, 0, 1));

    public void ClickBegin(Vector2 screen)
    {
        // A new touch catches a gliding map: flags and momentum are cleared. m_startPos stays for
        // the drag threshold, while m_offsetPos follows the finger.
        m_isTouching = true;
        rubberX = rubberY = m_isAutoScrollingX = m_isAutoScrollingY = m_isZooming = false;
        m_startPos = m_offsetPos = screen;
        m_accumlatedDelta = default;
    }

    public void ClickMove(Vector2 screen)
    {
        (m_ZoomDeltaMax, m_ZoomDeltaMin) = (ZOOMDELTAMAX, ZOOMDELTAMIN);
        // Compares squares: 16 pixels (256) still count as a tap, 17 (289) as a drag. m_offsetPos
        // is not updated before that, so the first accepted move carries the whole way.
        if (Vector2.DistanceSquared(screen, m_startPos) <= THRESHOLD_DRAG) return;
        m_isAutoScrollingX = m_isAutoScrollingY = true;
        // Half of the new step joins 70% of the old momentum: 20 pixels from rest give 10, and 20
        // more give 17 if no frame has used any up in between.
        ScrollCamera_Move(screen - m_offsetPos, GetZoomFactor());
        m_offsetPos = screen;
    }

    public void ClickEnd(Vector2 screen)
    {
        if (!m_isZooming && Vector2.DistanceSquared(screen, m_startPos) > THRESHOLD_DRAG) ScrollCamera_Move(screen - m_offsetPos, GetZoomFactor());
        m_isTouching = m_isZooming = false;
    }

    public void ScrollCamera_Start()
    {
        m_isZooming = m_isAutoScrollingX = m_isAutoScrollingY = false;
        m_accumlatedDelta = default;
    }

    /// <summary>Only adds to the momentum; the view moves with the frame.</summary>
    public void ScrollCamera_Move(Vector2 screenDelta, float zoom) => m_accumlatedDelta = (screenDelta * 50 + m_accumlatedDelta * 70) / 100;

    public void ScrollCamera_Move2(Vector2 logicDelta, float zoom)
    {
        // Takes logic units and has no drag threshold. At an m_logicRatio of 2, a delta of 20
        // counts as 10 pixels.
        m_isAutoScrollingX = m_isAutoScrollingY = true;
        ScrollCamera_Move(logicDelta / m_logicRatio, zoom);
    }

    public void ScrollCamera_End() => m_isTouching = false;

    /// <summary>Zooms about a point of the world, which stays where it is on the screen.</summary>
    public void ZoomDeltaCamera(float change, Vector2 world)
    {
        // The spring is off during a pinch, as it would pull against the fingers; coEndZoom turns
        // it on again.
        rubberX = rubberY = false;
        m_worldPos = world - m_mapCenter;
        float old = GetZoomFactor();
        var p = ZoomAbout(old + change);
        Log.Detail($"ZoomDeltaCamera : {old}, {GetZoomFactor()}");
        m_accumlatedDelta = default;
        // ZoomAbout has already set the ranges for the new zoom. Near an edge this clamp wins over
        // keeping the point in place.
        SetLogicPos(Keep(p.X, -m_visibleMaxX, m_visibleMaxX), Keep(p.Y, -m_visibleMaxY, m_visibleMaxTopY), p.Z);
    }

    public void ZoomCamera(float zoom)
    {
        // Zooms about m_worldPos, the point of the last pinch, or the map's middle before the
        // first. The position is not clamped here.
        var p = ZoomAbout(zoom);
        SetLogicPos(p.X, p.Y, p.Z);
    }

    Vector3 ZoomAbout(float zoom)
    {
        // ResetMapInfo keeps the smallest zoom from exceeding the largest, without which
        // Math.Clamp would throw.
        float old = GetZoomFactor(), next = Math.Clamp(zoom, m_minZoomFactor, m_maxZoomFactor);
        // Has to come before Reset_XY, whose bKingdom branch reads the camera's zoom and not its
        // argument.
        SetZoomFactor(next);
        Reset_XY(next);
        var p = GetLogicPos();
        // Distance to the point shrinks as the zoom grows: with the point at 100, the view at 0
        // and a zoom from 1 to 2, the view goes to 50, and 50 * 2 is again 100 on the screen.
        return new(m_worldPos + (new Vector2(p.X, p.Y) - m_worldPos) * old / next, p.Z);
    }
}
