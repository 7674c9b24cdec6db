namespace Tavrin.Waypoints;

public enum LoopType { OneWay, Looped, PingPong }

/// <summary>Moves its object along a path at a steady speed, one part at a time.</summary>
public partial class WaypointsMover : Component
{
    public const float InitSpeed = 0.139139f;

    int _previousTargetIndex, _targetIndex, _passedWaypointsCount;
    bool _isRunning, _isForwardDirection, _isPaused;
    Vector2 _startScale;
    // Seconds of game time.
    double _pathPartStartTime, _pathPartAllTime, _pauseTime;
    float _speed = InitSpeed;

    public Path? Path;
    public Node? StartWaypoint;
    public LoopType LoopType = LoopType.Looped;
    public bool IsDestroyWhenOneWayFinished;
    public bool IsAlignToDirection;
    /// <summary>Degrees added to the direction.</summary>
    public float RotationOffset;
    public bool IsXFlipEnabled, IsYFlipEnabled;
    /// <summary>The lower it stands, the nearer it is drawn.</summary>
    public bool updatePositionZ;
    public bool RandomPosition;
    /// <summary>Of the last step; zero before the first.</summary>
    public Vector3 Direction { get; private set; }
    /// <summary>How far beside its path it goes.</summary>
    public Vector3 Aside { get; set; }

    public event EventHandler? OneWayFinished;

    /// <summary>World units per second. What is not above 0 changes nothing.</summary>
    public float Speed
    {
        get => _speed;
        set
        {
            if (!(value > 0)) return;
            UpdateSpeed(_speed, value);
            _speed = value;
        }
    }

    public bool IsAtFirstWaypoint => _targetIndex == 0;
    public bool IsAtLastWaypoint => Path is { IsClosed: false } && _targetIndex + 1 == Path.WaypointsCount;

    double Now => _isPaused ? _pauseTime : Stage.Clock.Time;

    protected override void OnWake()
    {
        _startScale = new(Node.LocalScale.X, Node.LocalScale.Y);
        _isForwardDirection = true;
        if (Path == null) _isRunning = false;
        else Run();
    }

    public void Go(Path path) => Go(path, 0);
    public void Go(Path path, int start) => Go(path, path.Waypoints[start]);

    public void Go(Path path, Node start)
    {
        (Path, StartWaypoint) = (path, path.Waypoints[path.GetIndex(start)]);
        Run();
    }

    public void Run()
    {
        if (Path is not { WaypointsCount: > 0 } path) return;
        StartRunning();
        (_passedWaypointsCount, _isForwardDirection) = (0, true);
        _targetIndex = RandomPosition ? Stage.Random.Inclusive(0, Math.Max(0, path.WaypointsCount - 2)) : path.GetIndex(StartWaypoint);
        Node.Position = path.CapturePosition(this, _targetIndex);
        StartRoutine(OnWaypointReached());
    }

    /// <summary>Keeps the way already walked of this part and gives the rest its new time.</summary>
    public void UpdateSpeed(float oldSpeed, float newSpeed)
    {
        double part = oldSpeed / newSpeed;
        _pathPartStartTime = Now - (Now - _pathPartStartTime) * part;
        _pathPartAllTime *= part;
    }

    public void Pause()
    {
        if (_isPaused) return;
        _pauseTime = Now;
        _isPaused = true;
        OnPause();
    }

    public void Resume()
    {
        if (!_isPaused) return;
        _isPaused = false;
        _pathPartStartTime += Now - _pauseTime;
        OnResume();
    }

    public virtual void StartRunning() => _isRunning = true;
    public virtual void StopRunning() => _isRunning = false;

    protected virtual void SetRotationAngle(float angle) => Node.LocalAngles = new(0, 0, angle);
    protected virtual void UpdatePoint(Vector3 point) => Node.Position = point;
    protected virtual void UpdateSorting(int sort) { }
    protected virtual void UpdateGhostFrame() { }
    protected virtual void OnPause() { }
    protected virtual void OnResume() { }
    /// <summary>Begins (true) and ends a wait at a waypoint.</summary>
    protected virtual void OnDelay(bool waits) { }
    /// <summary>True to keep to the waypoint's own wait.</summary>
    protected virtual bool DelayEachCheck() => false;
    protected virtual float GetDelayEach() => Path!.GetDelay(_targetIndex);
}
