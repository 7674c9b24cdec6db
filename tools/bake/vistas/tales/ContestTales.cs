namespace Bake;

/// <summary>Where the best are honoured, and how a town celebrates.</summary>
public sealed class ContestTales : Storybook
{
    /// <summary>From the middle of the podium to its lower steps.</summary>
    private const float Step = 1.98f;

    protected override IEnumerable<Tale> Tales =>
    [
        new("podium", Daylight.Noon, Podium, 150),
        new("feast", Daylight.Night, Feast, 150, (0.2f, 0.5f), (0.8f, 0.5f), (0.5f, 0.72f)),
    ];

    private static void Podium(Mesh m)
    {
        Outdoors.Stand(m, 0, -3f, () => m.With(Matrix4x4.CreateScale(0.4f), () => m.Add(Castle.Build(8))));
        for (int i = 0; i < 3; i++)
        {
            float x = i switch { 0 => 0, 1 => -Step, _ => Step }, h = 0.85f - i * 0.2f;
            var cloth = i switch { 0 => Palette.ClothRed, 1 => Palette.ClothBlue, _ => Palette.ClothGreen };
            Outdoors.Stand(m, x, 0.5f, () =>
            {
                m.StoneBlock(0, 0, 0, 1.5f, 0.8f, h, Palette.Stone);
                m.Block(0, 0, h, 1.62f, 0.92f, 0.09f, Palette.Stone, 0.025f, 0.8f);
                m.Block(0, 0.05f, h + 0.01f, 0.84f, 0.9f, 0.095f, cloth, 0.02f, 0.6f);
                m.At(0, 0.44f, h + 0.04f, () => m.Banner(0.84f, h * 0.92f, cloth));
            }, -45);
        }
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            for (int i = 0; i < 2; i++)
            {
                int n = i;
                Outdoors.Stand(m, s * (3.05f + i * 0.55f), 0.6f - i * 0.3f, () => Soldier.Draw(m, Kit.Of(Job.Infantry, 4 - n), new Pose()), 45 + s * 25);
            }
            Outdoors.Stand(m, s * 2.85f, -0.3f, () => m.Flag(0, 0, 0, 1.6f, 0.4f, s > 0 ? Palette.ClothBlue : Palette.ClothRed));
        }
    }

    private static void Feast(Mesh m)
    {
        Outdoors.Stand(m, 0, -2.6f, () => m.With(Matrix4x4.CreateScale(0.42f), () => m.Add(Castle.Build(10))));
        foreach (int s in (ReadOnlySpan<int>)[-1, 1]) Outdoors.Stand(m, s * 2.4f, 0.1f, () => m.Brazier(0, 0, 0, 2));
        Outdoors.Stand(m, 0, 0.9f, () => m.With(Matrix4x4.CreateScale(1.6f), () => m.Campfire(0, 0)));
        for (int i = 0; i < 9; i++)
        {
            int n = i;
            float a = MathF.PI * (0.95f + i / 8f * 1.1f), x = MathF.Cos(a) * 1.9f, y = 0.9f + MathF.Sin(a) * 1.1f;
            Outdoors.Stand(m, x, y, () =>
            {
                if (n % 4 == 3) Soldier.Draw(m, Kit.Of(Job.Hero), Pose.Walk(n * 0.3f));
                else Townsfolk.Draw(m, (Folk)(n % 6), Pose.Walk(n * 0.3f));
            }, i * 40);
        }
    }
}
