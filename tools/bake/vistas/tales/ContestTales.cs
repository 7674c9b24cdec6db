namespace Bake;

/// <summary>Where the best are honoured, and how a town celebrates.</summary>
public sealed class ContestTales : Storybook
{
    /// <summary>From the middle of the podium to its lower steps.</summary>
    private const float Step = 1.9f;

    protected override IEnumerable<Tale> Tales =>
    [
        new("podium", Daylight.Noon, Podium, 150),
        new("feast", Daylight.Night, Feast, 150, (0.175f, 0.5f), (0.825f, 0.5f), (0.5f, 0.74f)),
    ];

    private static void Podium(Mesh m)
    {
        Outdoors.Keep(m, 8, 0, -3f, 0.4f);
        Steps(m, Step, 0.5f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            Outdoors.Stand(m, s > 0 ? 3.16f : -3.27f, 0.6f, () => Soldier.Draw(m, Kit.Of(Job.Infantry, 4), new Pose()), 45 - s * 20);
            Outdoors.Stand(m, s * 2.85f, -0.3f, () => m.Flag(0, 0, 0, 1.6f, 0.4f, s > 0 ? Palette.ClothBlue : Palette.ClothRed));
        }
    }

    /// <summary>Three steps of stone, each with its cloth.</summary>
    /// <param name="apart">From the middle of the first to those of the others.</param>
    public static void Steps(Mesh m, float apart, float y)
    {
        for (int i = 0; i < 3; i++)
        {
            float x = i switch { 0 => 0, 1 => -apart, _ => apart }, h = 1.05f - i * 0.15f;
            var cloth = i switch { 0 => Palette.ClothRed, 1 => Palette.ClothBlue, _ => Palette.ClothGreen };
            Outdoors.Stand(m, x, y, () =>
            {
                m.StoneBlock(0, 0, 0, 1.5f, 0.8f, h, Palette.Stone);
                m.Block(0, 0, h, 1.62f, 0.92f, 0.09f, Palette.Stone, 0.025f, 0.8f);
                m.Block(0, 0.05f, h + 0.01f, 0.84f, 0.9f, 0.095f, cloth, 0.02f, 0.6f);
                m.At(0, 0.44f, h + 0.04f, () => m.Banner(0.84f, h * 0.92f, cloth));
            }, -45);
        }
    }

    private static void Feast(Mesh m)
    {
        Outdoors.Keep(m, 10, 0, -3.9f, 0.68f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1]) Outdoors.Stand(m, s * 2.6f, -0.2f, () => m.Brazier(0, 0, 0, 2));
        Outdoors.Stand(m, 0, 0.75f, () => m.With(Matrix4x4.CreateScale(1.7f), () => m.Campfire(0, 0)));
        // Half a ring, open before the fire and behind it.
        (Folk Who, float X, float Y)[] guests = [(Folk.Girl, 0.62f, -0.1f), (Folk.Smith, 1.28f, 0.15f), (Folk.Maid, 1.95f, 0.5f), (Folk.Carrier, -1.32f, 0.15f),
            (Folk.Monk, -1.95f, 0.5f)];
        foreach (var (who, x, y) in guests) Outdoors.Stand(m, x, y, () => Townsfolk.Draw(m, who, new()), x < 0 ? 85 : 5);
        Outdoors.Stand(m, -0.62f, -0.1f, () => Soldier.Draw(m, Kit.Of(Job.Hero), new()), 70);
        Outdoors.Stand(m, 0.75f, 1.1f, () => m.Cat(0, 0, 0, Palette.Autumn, 20));
    }
}
