/*
 * Moves a scroll view's content by finger, wheel, momentum and spring, each through MoveRelative.
 * Hold(true) stops what is under way, Drag moves the content and keeps a smoothed speed, and
 * Hold(false) turns that speed into Momentum or starts a spring home. OnLateFrame then carries the
 * motion on frame by frame: a spring goes before gliding, and gliding waits while a finger is
 * down.
 */
namespace Engine;

/// <summary>Dragging, gliding on, and springing back.</summary>
public partial class UIScrollView
{
    private const float PullBeyond = 0.5f, Wheel = 120;

    private bool _held, _dragged;
    private Vector2 _dragSpeed;
    private Vector3? _spring;
    private Action? _arrived;

    /// <summary>Units a second that the content still glides; clear it to stop.</summary>
    public Vector3 Momentum { get; set; }
    /// <summary>What the wheel has yet to move.</summary>
    public float WheelAmount { get; set; }
    internal bool IsResting => !_held && _spring == null && Momentum == default && WheelAmount == 0;

    public void StopMoving()
    {
        (Momentum, WheelAmount, _spring, _arrived) = (default, 0, null, null);
    }

    /// <summary>Glides by an offset and then calls back.</summary>
    public void SpringTo(Vector3 offset, Action? arrived = null)
    {
        // An earlier spring is dropped here without its callback being called.
        StopMoving();
        (_spring, _arrived) = (offset, arrived);
    }

    /// <summary>A finger went down somewhere in the view, or left it.</summary>
    internal void Hold(bool held)
    {
        if (held)
        {
            StopMoving();
            (_held, _dragged, _dragSpeed) = (true, false, default);
            return;
        }
        if (!_held) return;
        _held = false;
        if (_dragged) Momentum = new(_dragSpeed, 0);
        // Measured before the listeners run, since they may move the content or destroy the view.
        bool beyond = _dragged && IsBeyondEnd();
        if (_dragged) OnDragFinished?.Invoke();
        if (Destroyed) return;
        if (beyond) OnScrollEnd?.Invoke();
        // When the content has to spring back, SpringTo clears the Momentum set above.
        if (!Destroyed) RestrictWithinBounds(false);
    }

    /// <summary>Pulled past its last row (or column).</summary>
    private bool IsBeyondEnd()
    {
        // The way back points against the pull: content pulled up past its last row has to go
        // down, so Y is negative.
        var by = WayBack();
        return CanMoveVertically ? by.Y < -1 : by.X > 1;
    }

    private bool IsAtEnd()
    {
        var (b, clip, soft) = (ContentBounds, Panel.LocalRect, Panel.ClipSoftness);
        return CanMoveVertically ? b.Y >= clip.Y + soft.Y - 1 : b.Right <= clip.Right - soft.X + 1;
    }

    /// <summary>How far the content would go with a finger.</summary>
    internal float Follows(Vector2 by) => DragsWhenItFits || _restriction != null || ShouldMove ? Allowed(by).Length() : 0;

    internal void Drag(Vector2 by)
    {
        _dragged = true;
        var way = Allowed(by);
        if (Movement == UIMovement.Custom) way *= new Vector3(CustomMovement, 0);
        float seconds = MathF.Max(0.001f, Stage.Clock.RealDelta);
        // Each move counts for 0.4, so a single jerky frame does not decide the throw.
        _dragSpeed = Vector2.Lerp(_dragSpeed, new Vector2(way.X, way.Y) / seconds, 0.4f);
        MoveRelative(way);
        // Past its ends the content follows the finger only in part.
        if (_restriction != null) RestrictWithinBounds(true);
        else
        {
            var back = WayBack();
            MoveRelative(new(Resist(back.X, way.X), Resist(back.Y, way.Y), 0));
        }
        OnDragMove?.Invoke();
    }

    /// <summary>
    /// Takes back half of what went past the end, and nothing on the way home. With way 20, a back
    /// of -50 gives -10, so the content goes 10; a back of -6 gives -3, so it goes 17.
    /// </summary>
    private static float Resist(float back, float way) => back * way >= 0 ? 0 : Math.Clamp(back, -MathF.Abs(way), MathF.Abs(way)) * (1 - PullBeyond);

    internal void Turn(float turns)
    {
        // Asked before ShouldMove, so content that fits the clip can report its end too.
        if (turns < 0 && IsAtEnd()) OnWheelEnd?.Invoke();
        if (Destroyed || !ShouldMove) return;
        if (_spring != null) StopMoving();
        WheelAmount += turns * Wheel;
    }

    protected override void OnWake() => (Panel.Clips, Panel.Scrolled) = (true, this);

    protected override void OnLateFrame()
    {
        float seconds = Stage.Clock.RealDelta;
        // While held, the drag speed fades: a finger that rests 0.1 seconds before letting go
        // throws with about 45 % of it.
        if (_spring is { } rest) Spring(rest, seconds);
        else if (!_held && (WheelAmount != 0 || Momentum != default)) Glide(seconds);
        else if (_held) _dragSpeed *= MathF.Exp(-8 * seconds);
    }

    private void Spring(Vector3 rest, float seconds)
    {
        var step = rest * (1 - MathF.Exp(-13 * seconds));
        // With less than half a unit left the whole rest is taken, which makes _spring exactly
        // zero below.
        if ((rest - step).LengthSquared() < 0.25f) step = rest;
        MoveRelative(step);
        _spring = rest - step;
        if (_spring != default(Vector3)) return;
        _spring = null;
        // Both fields are cleared before the call, so that the callback may start another spring.
        var arrived = _arrived;
        _arrived = null;
        arrived?.Invoke();
    }

    private void Glide(float seconds)
    {
        float wheel = WheelAmount * (1 - MathF.Exp(-14 * seconds));
        WheelAmount = MathF.Abs(WheelAmount - wheel) < 0.5f ? 0 : WheelAmount - wheel;
        var way = Momentum * seconds + Allowed(CanMoveVertically ? new(0, -wheel) : new(wheel, 0));
        Momentum *= MathF.Exp(-3.5f * seconds);
        if (Momentum.LengthSquared() < 100) Momentum = default;
        MoveRelative(way);
        // From 1 to 80 units past the end a throw is only braked harder; farther out, or once
        // Momentum is spent, it springs back.
        var back = _restriction == null ? WayBack() : default;
        // A wheel stops at the end; a throw runs a little past it and springs back.
        if (wheel != 0 || _restriction != null) RestrictWithinBounds(true);
        else if (back.LengthSquared() > 1 && (back.Length() > 80 || Momentum == default)) SpringTo(back);
        else if (back.LengthSquared() > 1) Momentum *= MathF.Exp(-14 * seconds);
    }
}
