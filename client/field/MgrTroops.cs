namespace Tavrin;

/// <summary>One small soldier of a march.</summary>
public sealed class MgrTroops : Component
{
    /// <summary>Right, left, back (up the screen) and front, in the order of the angles.</summary>
    public enum MOVEDIR { WalkRR, WalkBR, WalkBB, WalkBL, WalkLL, WalkFL, WalkFF, WalkFR }
    public enum ATTACKDIR { AttackRR, AttackBR, AttackBB, AttackBL, AttackLL, AttackFL, AttackFF, AttackFR }
    public enum JOB { NONE = -1, Hero, Infantry, Archer, Mage, Siege }

    /// <summary>How long a figure runs to its place before the enemy, and how far to the side that may be, in radians.</summary>
    internal const float Run = 1, Spread = 0.8f;

    [FromTemplate("_sprite")] SpriteAnimator animation = null!;

    MOVEDIR curMoveDir;
    Vector3 vTargetPos;
    bool bAttack;

    public JOB eJob { get; private set; } = JOB.NONE;

    public void Move(MOVEDIR move, JOB job)
    {
        (curMoveDir, eJob) = (move, job);
        Walk(1.1f);
    }

    void Walk(float hurry)
    {
        string clip = $"{eJob}{curMoveDir}";
        animation.Play(animation.HasClip(clip) ? clip : $"{JOB.Infantry}{curMoveDir}");
        animation.Rate = (animation.Clip?.Rate ?? animation.Rate) * hurry;
    }

    /// <summary>Runs up to the enemy and strikes at him until the march is over.</summary>
    /// <param name="rad">The way the march came.</param>
    /// <param name="since">Seconds since the march arrived: who is looked at late stands there already.</param>
    public void Attack(Vector3 vTarget, float rad, float since)
    {
        if (bAttack) return;
        (bAttack, vTargetPos) = (true, vTarget);
        float reach = eJob switch { JOB.Mage => 1.3f, JOB.Siege => 1.7f, JOB.Archer => 0.9f, _ => 0.5f };
        float Near() => rad + (Stage.Random.NextSingle() * 2 - 1) * Spread;
        StartRoutine(MOVE(Node.Position, new(vTarget.X - MathF.Cos(Near()) * reach, vTarget.Y - MathF.Sin(Near()) * reach, 0), since / Run));
    }

    IEnumerator<Wait> MOVE(Vector3 from, Vector3 to, float gone)
    {
        curMoveDir = Cal(from, to);
        Walk(2);
        while (true)
        {
            var p = Vector3.Lerp(from, to, MathF.Min(1, gone));
            Node.Position = p with { Z = p.Y / 1000 };
            if (gone >= 1) break;
            yield return Wait.Frame;
            gone += Stage.Clock.Delta / Run;
        }
        animation.OnMark = AnimationEventTriggered;
        animation.Play($"{eJob}{(ATTACKDIR)Cal(Node.Position, vTargetPos)}");
    }

    static MOVEDIR Cal(Vector3 start, Vector3 target) => MarchRoute.DirectionOf(MathF.Atan2(target.Y - start.Y, target.X - start.X));

    /// <summary>The moment of a blow at which something leaves the hand.</summary>
    void AnimationEventTriggered(SpriteAnimator animator, AtlasClip clip, int frame)
    {
        if (Stage.Templates.Create<Arrow>("Projectile", Node.Parent) is not { } shot) return;
        var muzzle = animator.AttachPoint() ?? default;
        shot.Fly(eJob, Node.Position + muzzle, vTargetPos with { Z = Node.Position.Z });
    }
}
