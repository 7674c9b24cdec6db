namespace Tavrin;

/// <summary>One small soldier of a march, or of those who stand against it.</summary>
public sealed class MgrTroops : Component
{
    /// <summary>Right, left, back (up the screen) and front, in the order of the angles.</summary>
    public enum MOVEDIR { WalkRR, WalkBR, WalkBB, WalkBL, WalkLL, WalkFL, WalkFF, WalkFR }
    public enum ATTACKDIR { AttackRR, AttackBR, AttackBB, AttackBL, AttackLL, AttackFL, AttackFF, AttackFR }
    public enum JOB { NONE = -1, Hero, Infantry, Archer, Mage, Siege }

    /// <summary>How long a figure runs to its place before the enemy.</summary>
    internal const float Run = 1;

    [FromTemplate("_sprite")] SpriteAnimator animation = null!;
    [FromTemplate] SpriteAnimator banner = null!;
    [FromTemplate] Node raft = null!;

    /// <summary>The clips of each job in each direction: whole armies ask for them at every bend.</summary>
    static readonly string[][] walks = [.. Enum.GetValues<JOB>().Where(static job => job >= 0).Order()
        .Select(static job => Enum.GetNames<MOVEDIR>().Select(way => $"{job}{way}").ToArray())];

    MOVEDIR curMoveDir;
    Vector3 vTargetPos;

    public JOB eJob { get; private set; } = JOB.NONE;
    /// <summary>It has left the column for its place in the line.</summary>
    public bool bAttack { get; private set; }

    /// <summary>Where it belongs in the column: x behind the first, y to the left of the way.</summary>
    public Vector2 Rank { get; private set; }

    public void Join(JOB job, Vector2 rank) => (eJob, Rank) = (job, rank);

    /// <param name="side">Whose banner it carries.</param>
    public void Carry(string side)
    {
        banner.Node.Active = true;
        banner.Play($"Banner{side}");
    }

    public void Stand(Vector2 place)
    {
        Node.LocalPosition = Depth(place);
        bool afloat = GameFieldManager.Instance?.IsWater(place) == true;
        if (raft.Active != afloat) raft.Active = afloat;
    }

    /// <summary>In front of what stands farther up the map, behind what stands nearer.</summary>
    internal static Vector3 Depth(Vector2 place) => new(place, GameFieldManager.DepthOf(place.Y));

    public void Move(MOVEDIR move)
    {
        if (curMoveDir == move && animation.Playing) return;
        curMoveDir = move;
        Walk(1.1f);
    }

    void Walk(float hurry)
    {
        string clip = walks[(int)eJob][(int)curMoveDir];
        animation.Play(animation.HasClip(clip) ? clip : $"{JOB.Infantry}{curMoveDir}");
        animation.Rate = (animation.Clip?.Rate ?? animation.Rate) * hurry;
    }

    /// <summary>Runs to its place in the line and strikes from there until the march is over.</summary>
    /// <param name="since">Seconds since the march arrived: who is looked at late stands there already.</param>
    public void Attack(Vector2 place, Vector2 target, float since)
    {
        if (bAttack) return;
        (bAttack, vTargetPos) = (true, Depth(target));
        StartRoutine(MOVE(new(Node.Position.X, Node.Position.Y), place, since / Run));
    }

    IEnumerator<Wait> MOVE(Vector2 from, Vector2 to, float gone)
    {
        curMoveDir = MarchRoute.DirectionOf(to - from);
        Walk(2);
        while (true)
        {
            Stand(Vector2.Lerp(from, to, MathF.Min(1, gone)));
            if (gone >= 1) break;
            yield return Wait.Frame;
            gone += Stage.Clock.Delta / Run;
        }
        animation.OnMark = AnimationEventTriggered;
        animation.Play($"{eJob}{(ATTACKDIR)MarchRoute.DirectionOf(new Vector2(vTargetPos.X, vTargetPos.Y) - to)}");
        // Each has his own pace.
        animation.Rate *= 0.85f + 0.3f * Stage.Random.NextSingle();
    }

    /// <summary>The moment of a blow at which something leaves the hand.</summary>
    void AnimationEventTriggered(SpriteAnimator animator, AtlasClip clip, int frame)
    {
        if (Stage.Templates.Create<Arrow>("Projectile", Node.Parent) is not { } shot) return;
        var muzzle = animator.AttachPoint() ?? default;
        shot.Fly(eJob, Node.Position + muzzle, vTargetPos with { Z = Node.Position.Z });
    }
}
