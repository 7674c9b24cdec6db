namespace Engine;

/// <summary>Draws by lot. Use them on the stage's own random numbers, so that a run can be repeated.</summary>
public static class Chance
{
    /// <summary>Both ends are possible.</summary>
    public static int Inclusive(this Random random, int least, int most) => (int)random.NextInt64(least, (long)most + 1);

    public static float Between(this Random random, float least, float most) => least + (most - least) * random.NextSingle();

    /// <summary>Any point of the disc of radius 1, all equally likely.</summary>
    public static Vector2 InDisc(this Random random)
    {
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        return new Vector2(cos, sin) * MathF.Sqrt(random.NextSingle());
    }

    public static T Pick<T>(this Random random, IReadOnlyList<T> from) => from[random.Next(from.Count)];
}
