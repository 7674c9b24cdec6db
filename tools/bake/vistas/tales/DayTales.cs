namespace Bake;

/// <summary>A day around the castle: soldiers drill, captives break stone, watchmen look out, the harvest comes in, and friends meet.</summary>
public sealed class DayTales : IArtist
{
    public IEnumerable<string> Sources =>
        ["vistas/tales/DayTales.cs", "vistas/Outdoors.cs", "vistas/Landscape.cs", "shapes", "town", "troops", "vistas/rooms/Furniture.cs",
            "icons/Goods.cs", "icons/Vessels.cs",
            "effects/Clouds.cs", "world/Mountains.cs"];

    public IEnumerable<Drawing> Drawings() =>
    [
        new("resources", "work", "work_drill", () => Paint(1000, 400, 140, Daylight.Morning, Drill)),
        new("resources", "work", "work_quarry", () => Paint(1240, 300, 130, Daylight.Noon, Quarry)),
        new("resources", "work", "work_watch", () => Paint(900, 760, 88, Daylight.Dusk, Watch)),
        new("resources", "work", "work_picnic", () => Paint(1300, 600, 172, Daylight.Noon, Picnic)),
        new("resources", "work", "work_harvest", () => Paint(600, 700, 140, Daylight.Noon, Harvest)),
    ];

    // The ground reaches only so far toward the viewer.
    private static SKBitmap Paint(int width, int height, float scale, Daylight daylight, Action<Mesh> draw) =>
        new Outdoors(width, height, MathF.Max(height * 0.7f, height - 0.93f * scale), scale, daylight, new(width * 0.2f, height * 0.2f)).Paint(draw);

    private static void Man(Mesh m, float x, float y, Job job, int tier, float turn, Pose? pose = null) =>
        Outdoors.Stand(m, x, y, () => Soldier.Draw(m, Kit.Of(job, tier), pose ?? new()), turn);

    private static void Drill(Mesh m)
    {
        Outdoors.House(m, 40100201, 2.3f, -2.6f, 0.85f);
        for (int i = 0; i < 3; i++) Outdoors.Stand(m, 0.6f + i * 0.75f, -0.75f, () => m.With(Matrix4x4.CreateScale(1.5f), () => m.Target()), -45);
        for (int i = 0; i < 3; i++) Man(m, -1.9f + i * 0.72f, -0.35f + i * 0.1f, Job.Archer, 2 + i, 125, Pose.Strike(Job.Archer, 1));
        for (int i = 0; i < 2; i++) Man(m, -2.5f + i * 0.8f, 0.75f, Job.Infantry, 2 + i * 2, i == 0 ? 135 : 315, Pose.Strike(Job.Infantry, 1 + i));
        Man(m, 1.9f, 0.7f, Job.Mage, 3, 20, Pose.Strike(Job.Mage, 2));
        Outdoors.Stand(m, 2.7f, 0.2f, () => m.SpearRack(), -45);
        Outdoors.Stand(m, -3, -1.2f, () => m.Flag(0, 0, 0, 1.7f, 0.5f, Palette.ClothBlue));
    }

    private static void Quarry(Mesh m)
    {
        for (int i = 0; i < 9; i++)
            Outdoors.Stand(m, -3.6f + i * 0.9f, -1.7f - i % 2 * 0.4f, () =>
                m.Boulder(new(0, 0, 0.35f), new(0.7f, 0.6f, 0.6f + i * 3 % 5 * 0.13f), Palette.Rock, 9, 0.3f));
        for (int i = 0; i < 7; i++) Outdoors.Stand(m, -3.1f + i * 1.05f, -0.55f, () => m.Rocks(0, 0, 0.2f, 4));
        for (int i = 0; i < 4; i++)
            Outdoors.Stand(m, -2.6f + i * 1.5f, 0.15f, () => Townsfolk.Draw(m, i % 2 == 0 ? Folk.Builder : Folk.Smith,
                Pose.Strike(Job.Infantry, i % 2 == 0 ? 1 : 3)), i % 2 == 0 ? 135 : 315);
        Outdoors.Stand(m, 0.2f, 0.25f, () => m.Cart(() => m.Rocks(0, 0, 0.12f, 5)), -45);
        Outdoors.Stand(m, 3.3f, -0.3f, () => m.Crane(1.5f, () => m.Block(0, 0, -0.3f, 0.3f, 0.3f, 0.3f, Palette.Stone)), -45);
        Man(m, 3, 0.65f, Job.Infantry, 3, 350);
    }

    private static void Watch(Mesh m)
    {
        Outdoors.House(m, 40100105, 0.1f, -0.9f, 1.2f);
        Man(m, -1.6f, 0.5f, Job.Archer, 4, 135);
        Man(m, -2.1f, 0.2f, Job.Infantry, 3, 135);
        Outdoors.Stand(m, -1.15f, 0.1f, () => m.Brazier(0, 0, 0, 1.6f));
        Outdoors.Stand(m, 1.5f, 0.6f, () => TroopArtist.Rider(m, Pose.Walk(0.3f), 0.3f, false, Palette.ClothBlue), 315);
    }

    private static void Harvest(Mesh m)
    {
        Outdoors.House(m, 40100301, 0.5f, -2.3f, 1.2f);
        Outdoors.Stand(m, 0, -0.2f, () => m.WheatField(0, 0, 2.6f, 1.2f, 0.3f), 45);
        Outdoors.Stand(m, -0.8f, 0.95f, () => Townsfolk.Draw(m, Folk.Maid, new()), 80);
        Outdoors.Stand(m, 0.2f, 1.1f, () => Townsfolk.Draw(m, Folk.Carrier, Pose.Walk(0.2f)), 330);
        Outdoors.Stand(m, 1.1f, 0.9f, () => m.With(Matrix4x4.CreateScale(1.3f), () => m.Add(StreetThings.Build("cart"))));
    }

    /// <summary>Two friends meet halfway, with something to eat and something to tell.</summary>
    private static void Picnic(Mesh m)
    {
        Outdoors.House(m, 40100301, -2.7f, -2.1f, 0.8f);
        Outdoors.Stand(m, 2.75f, -1.6f, () => m.Tree(0, 0, 1.7f, Palette.Autumn));
        // A cloth on the grass.
        for (int i = 0; i < 16; i++)
            Outdoors.Stand(m, -0.45f + i % 4 * 0.3f, 0.1f + i / 4 * 0.3f,
                () => m.Block(0, 0, 0.01f, 0.3f, 0.3f, 0.02f, (i + i / 4) % 2 == 0 ? Palette.ClothRed : Palette.Snow, 0.004f), 45);
        Outdoors.Stand(m, -0.15f, 0.55f, () => m.At(0, 0, 0.03f, () => Goods.Meal(m), 0, 0.42f));
        Outdoors.Stand(m, 0.38f, 0.6f, () => m.At(0, 0, 0.03f, () => Vessels.Potion(m, Palette.ClothRed, 2), 0, 0.3f));
        Outdoors.Stand(m, -0.86f, 0.6f, () => Townsfolk.Draw(m, Folk.Girl, new() { Right = new(0.16f, -0.2f, 0.62f) }), 110);
        Outdoors.Stand(m, 0.86f, 0.55f, () => Soldier.Draw(m, Kit.Of(Job.Archer, 3), new() { Left = new(0.16f, 0.2f, 0.62f) }), 350);
        Outdoors.Stand(m, 2.2f, -0.1f, () => Horse.Draw(m, 0.2f, true), 340);
        Outdoors.Stand(m, -1.65f, 0.95f, () => m.Cat(0, 0, 0, Palette.ClothCream, 60));
    }
}
