/*
 * Moves the node along its path by the clock, one part at a time. OnFrame turns the time spent in
 * the part into a share from 0 to 1, and TakePoint places, turns and mirrors the node there. Once
 * the share passes 1, OnWaypointReached applies the waypoint's sorting and wait, then either ends
 * a one-way walk or sets the next part's start time and duration, which OnFrame reads. Until
 * TakeNextWaypoint advances it, _targetIndex still names the waypoint just reached.
 */
namespace Tavrin.Waypoints;

// Every frame, and every waypoint.
public partial class WaypointsMover
{
    const float FirstStep = 0.01f, DepthPerHeight = 1000;

    protected override void OnFrame()
    {
        if (!_isRunning || _isPaused) return;
        // Two waypoints in one place are a part that is over before it began.
        double t = _pathPartAllTime > 0 ? (Now - _pathPartStartTime) / _pathPartAllTime : double.PositiveInfinity;
        TakePoint((float)Math.Min(t, 1));
        if (t > 1) StartRoutine(OnWaypointReached());
    }

    void TakePoint(float t)
    {
        var point = Path!.GetPoint(this, t) + Aside;
        // Must come before UpdatePoint, since the step is measured from the position the node
        // still has.
        Direction = Ease.Unit(point - Node.Position);
        UpdatePoint(point);
        Align();
        var scale = Node.LocalScale;
        // The starting scale is the look for moving toward positive X. From scale 1, a step to the
        // left gives a negative product and mirrors to -1; the next step left gives a positive one
        // and leaves it. A step with no X part changes nothing.
        if (IsXFlipEnabled && scale.X * Direction.X * MathF.Sign(_startScale.X) < 0) Node.LocalScale = scale with { X = -scale.X };
        if (IsYFlipEnabled && scale.Y * Direction.Y * MathF.Sign(_startScale.Y) < 0) Node.LocalScale = Node.LocalScale with { Y = -scale.Y };
        if (updatePositionZ) Node.LocalPosition = Node.LocalPosition with { Z = Node.LocalPosition.Y / DepthPerHeight };
        UpdateGhostFrame();
    }

    void Align()
    {
        // Acos yields only 0 to 180 degrees, so the sign comes from Y: straight down is 90, made
        // -90. The clamp keeps a rounding error beyond 1 from yielding NaN.
        if (!IsAlignToDirection || Direction == default) return;
        float angle = MathF.Acos(Math.Clamp(Ease.Unit(new Vector2(Direction.X, Direction.Y)).X, -1, 1)) * 180 / MathF.PI;
        SetRotationAngle((Direction.Y > 0 ? angle : -angle) + RotationOffset);
    }

    IEnumerator<Wait> OnWaypointReached()
    {
        var path = Path!;
        if (path.HasSort(_targetIndex)) UpdateSorting(path.GetSort(_targetIndex));
        if (path.HasDelay(_targetIndex))
        {
            bool ownDelay = !DelayEachCheck() && path.GetDelayEachCheck(_targetIndex);
            // Keeps OnFrame from moving the node, or starting this routine again, during the wait.
            StopRunning();
            OnDelay(true);
            yield return Wait.Seconds(ownDelay ? GetDelayEach() : path.GetDelay(_targetIndex));
            OnDelay(false);
            StartRunning();
        }
        if (LoopType == LoopType.OneWay && (IsAtLastWaypoint || (path.IsClosed && IsAtFirstWaypoint && _passedWaypointsCount > 0)))
        {
            // Whoever hears of it may send him on a new way at once.
            Finish();
            yield break;
        }
        TakeNextWaypoint(path);
        path.StartNextPart(this, _previousTargetIndex, _targetIndex, _isForwardDirection);
        _pathPartAllTime = path.GetLength(this, _previousTargetIndex, _targetIndex, _isForwardDirection) / Speed;
        _pathPartStartTime = Now;
        // It has jumped to the first waypoint and goes on from there.
        if (path is { IsClosed: false, WaypointsCount: > 1 } && LoopType == LoopType.Looped && _targetIndex == 0) StartRoutine(OnWaypointReached());
        if (_passedWaypointsCount != 1 || !IsAlignToDirection) yield break;
        Direction = Ease.Unit(path.GetPoint(this, FirstStep) - Node.Position);
        Align();
    }

    void TakeNextWaypoint(Path path)
    {
        bool begun = _passedWaypointsCount > 0;
        switch (LoopType)
        {
            // On a closed path of 3 the way is 0, 1, 2, 0 and then back through 2 and 1. A closed
            // path has no last waypoint, so the turn happens here, but not at the very start.
            case LoopType.PingPong when IsAtFirstWaypoint && (!_isForwardDirection || begun): _isForwardDirection = !_isForwardDirection; break;
            case LoopType.PingPong when IsAtLastWaypoint && _isForwardDirection: _isForwardDirection = false; break;
            case LoopType.Looped when IsAtLastWaypoint: Node.Position = path.Waypoints[0].Position; break;
        }
        int count = path.WaypointsCount;
        _previousTargetIndex = _targetIndex;
        _targetIndex = (_targetIndex + count + (_isForwardDirection ? 1 : -1)) % count;
        _passedWaypointsCount++;
    }

    void Finish()
    {
        // Comes before the event, so that a listener who calls Go is not stopped again afterwards.
        StopRunning();
        OneWayFinished?.Invoke(this, EventArgs.Empty);
        if (IsDestroyWhenOneWayFinished) Node.Destroy();
    }
}
