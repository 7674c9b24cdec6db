namespace Bake;

/// <summary>The kinds of figures, in the order of the game's own list.</summary>
public enum Job { Hero, Infantry, Archer, Mage, Siege }

/// <summary>The eight directions: right, then anticlockwise on the screen.</summary>
public enum Facing { RR, BR, BB, BL, LL, FL, FF, FR }

/// <summary>
/// Where the joints of a figure are at one moment. It looks along +x; y is its left. The chest leans and turns
/// against the legs, which is what makes a walk look like one.
/// </summary>
public sealed record Pose
{
    public float Bob { get; init; }
    /// <summary>Forward, in radians.</summary>
    public float Lean { get; init; }
    /// <summary>Turn of the shoulders, in radians; positive brings the right one forward.</summary>
    public float Twist { get; init; }
    /// <summary>Feet, right then left.</summary>
    public Vector3[] Feet { get; init; } = [new(0, -0.085f, 0.05f), new(0, 0.085f, 0.05f)];
    /// <summary>Hands in the turned chest's frame, right then left.</summary>
    public Vector3 Right { get; init; } = new(0.12f, -0.23f, 0.33f);
    public Vector3 Left { get; init; } = new(0.13f, 0.2f, 0.34f);
    /// <summary>-1 drawn back, 0 at rest, 1 struck.</summary>
    public float Blow { get; init; }
    public bool Attacking { get; init; }
    public float Phase { get; init; }

    public static Pose Walk(float phase)
    {
        float w = phase * MathF.Tau, s = MathF.Sin(w);
        Vector3 Foot(int side)
        {
            float a = w + (side > 0 ? 0 : MathF.PI);
            return new(MathF.Sin(a) * 0.17f - 0.01f, side * 0.08f, 0.05f + Math.Max(0, MathF.Cos(a)) * 0.085f);
        }
        return new()
        {
            Phase = phase, Bob = MathF.Abs(MathF.Cos(w)) * 0.04f, Lean = 0.15f, Twist = 0.42f * s, Feet = [Foot(-1), Foot(1)],
            Right = new(0.11f + 0.07f * s, -0.22f, 0.33f + 0.03f * MathF.Abs(s)), Left = new(0.12f - 0.07f * s, 0.21f, 0.34f),
        };
    }

    /// <param name="step">0 aim, 1 draw back, 2 strike, 3 follow through, 4 recover.</param>
    public static Pose Strike(Job job, int step)
    {
        float blow = step switch { 0 => -0.3f, 1 => -1, 2 => 0.7f, 3 => 1, _ => 0.35f };
        float stance = 0.1f + 0.05f * Math.Max(0, blow);
        var p = new Pose
        {
            Attacking = true, Phase = step / 5f, Blow = blow, Lean = 0.08f + 0.16f * blow, Bob = -0.015f, Twist = 0.5f * blow,
            Feet = [new(-0.13f, -0.09f, 0.05f), new(stance, 0.09f, 0.05f)],
            Right = new(0.12f + 0.15f * Math.Max(0, blow), -0.2f, 0.46f + 0.22f * Math.Max(0, -blow) - 0.08f * Math.Max(0, blow)),
        };
        return job switch
        {
            // The string comes back to the cheek, then springs forward.
            Job.Archer => p with
            {
                Twist = -0.25f,
                Lean = -0.04f,
                Left = new(0.3f, 0.1f, 0.47f),
                Right = new(step switch { 0 => 0.15f, 1 => -0.03f, 2 => 0.2f, _ => 0.1f }, -0.04f, 0.49f)
            },
            Job.Mage =>
                p with { Left = new(0.13f + 0.14f * Math.Max(0, blow), 0.17f, 0.4f + 0.12f * MathF.Abs(blow)), Right = new(0.12f + 0.1f * blow, -0.19f, 0.4f) },
            _ => p,
        };
    }
}
