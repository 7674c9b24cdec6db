namespace Tavrin.Waypoints;

/// <summary>
/// Somebody who strolls through the town. The walking clip follows the direction in eight steps; at a waypoint with a wait he is
/// gone, as if he had entered a house.
/// </summary>
public sealed class PersonMover : WaypointsMover
{
    const float WalkRate = 15;
    static readonly string[] s_codes = ["RR", "BR", "BB", "BL", "LL", "FL", "FF", "FR", "RR"];
    static readonly float[] s_bounds = [23, 68, 113, 158, 203, 248, 293, 338];

    public MgrTroops.JOB job = MgrTroops.JOB.NONE;
    /// <summary>Several figures that move together.</summary>
    public bool GruopMove;
    public bool bMoveSpeedChange;
    /// <summary>Seconds at the first waypoint that allows a wait of one's own.</summary>
    public float onceDelay;
    public bool pathDelay;
    /// <summary>Whose animation frame the walker copies.</summary>
    public SpriteAnimator? ghosFrame;
    public bool walkFlag;
    /// <summary>The share of the path that lies behind the walker when he sets out.</summary>
    public float StartShare;

    // What was last chosen, so that walking straight on costs nothing.
    AtlasClip? _shownClip;
    string _shownCode = "";

    public MgrTroops.JOB JOB { get => job; set => job = value; }

    /// <summary>On the street, not behind a door.</summary>
    public bool IsAbout => Node.Get<WorldSprite>() is not { Enabled: false };

    protected override void OnWake()
    {
        if (Path is { WaypointsCount: > 0 } path) StartWaypoint = path.Waypoints[(int)(StartShare * path.WaypointsCount) % path.WaypointsCount];
        base.OnWake();
    }

    public static string DirectionCode(float angle)
    {
        if (angle < 0) angle += 360;
        int i = 0;
        while (i < s_bounds.Length && angle > s_bounds[i]) i++;
        return s_codes[i];
    }

    protected override void SetRotationAngle(float angle)
    {
        string code = DirectionCode(angle);
        var animator = GruopMove ? Node.GetInChildren<SpriteAnimator>(true) : Node.Get<SpriteAnimator>();
        if (animator?.Clip is not { } clip || (code == _shownCode && clip == _shownClip)) return;
        string name = clip.Name.Length > 2 ? clip.Name[..^2] + code : code;
        if (GruopMove)
            foreach (var one in Node.GetAllInChildren<SpriteAnimator>(true)) Turn(one, name, name, false);
        else Turn(animator, name, walkFlag ? "WALK_" + code : name, walkFlag);
        (_shownCode, _shownClip) = (code, animator.Clip);
    }

    void Turn(SpriteAnimator animator, string needed, string shown, bool fixedClips)
    {
        bool has = animator.HasClip(needed);
        if (has) animator.Play(shown);
        if (bMoveSpeedChange && has == fixedClips) animator.Rate = WalkRate;
    }

    protected override void UpdateSorting(int sort)
    {
        if (!GruopMove) Node.Get<WorldSprite>()?.SortingOrder = sort;
        else foreach (var sprite in Node.GetAllInChildren<WorldSprite>(true)) sprite.SortingOrder = sort;
    }

    protected override void UpdateGhostFrame()
    {
        if (ghosFrame.OrNone() is not { } ghost) return;
        if (!GruopMove) Node.Get<SpriteAnimator>()?.Frame = ghost.Frame;
        else foreach (var animator in Node.GetAllInChildren<SpriteAnimator>()) animator.Frame = ghost.Frame;
    }

    protected override void OnPause() => Stand(true);
    protected override void OnResume() => Stand(false);

    void Stand(bool still)
    {
        foreach (var animator in Node.GetAllInChildren<SpriteAnimator>())
        {
            animator.Paused = still;
            if (still) animator.Frame = 0;
        }
    }

    protected override void OnDelay(bool waits) => Node.Get<WorldSprite>()?.Enabled = !waits;

    protected override bool DelayEachCheck() => onceDelay == 0 || pathDelay;

    protected override float GetDelayEach()
    {
        float delay = onceDelay;
        onceDelay = 0;
        return delay;
    }
}
