/*
 * Paints eight pictures of work and leisure around a castle, from flat strips to tall sheets.
 * Drawings pairs each name with a function that runs Paint only when called; Paint sets up an
 * Outdoors and passes it a scene method, which fills the mesh. Scenes place things by x, y and a
 * turn in degrees: a greater y is nearer the viewer, and a figure turned 135 looks right, 315 left
 * and 45 out of the picture. Picnic and Friends share Maple and Meal, so a change to either helper
 * alters both.
 */
namespace Bake;

/// <summary>A day around the castle: soldiers drill, captives break stone, watchmen look out, the harvest comes in, and friends meet and listen to
/// music.</summary>
public sealed class DayTales : IArtist
{
    public IEnumerable<string> Sources =>
        ["vistas/tales/DayTales.cs", "vistas/Outdoors.cs", "vistas/Landscape.cs", "shapes", "town", "troops", "vistas/rooms/Furniture.cs",
            "icons/Goods.cs", "icons/Vessels.cs", "icons/Tools.cs",
            "effects/Clouds.cs", "world/Mountains.cs"];

    /// <summary>
    /// Height and scale settle the third argument that Paint gives to Outdoors. Up to a height of
    /// 3.1 times the scale, 0.7 of the height wins: the quarry, 206 high at 112, gets 144.2, not
    /// 101.84. Beyond that, 0.93 units are kept below it: the watch, 760 high at 88, gets 678.16,
    /// not 532.
    /// </summary>
    public IEnumerable<Drawing> Drawings() =>
    [
        new("resources", "work", "work_drill", () => Paint(1000, 400, 140, Daylight.Morning, Drill)),
        new("resources", "work", "work_quarry", () => Paint(1240, 206, 112, Daylight.Noon, Quarry)),
        new("resources", "work", "work_watch", () => Paint(900, 760, 88, Daylight.Dusk, Watch)),
        new("resources", "work", "work_picnic", () => Paint(1300, 600, 172, Daylight.Noon, Picnic)),
        new("resources", "work", "work_friends", () => Paint(560, 860, 215, Daylight.Noon, Friends)),
        new("resources", "work", "work_minstrels", () => Paint(1400, 300, 132, Daylight.Dusk, Minstrels)),
        new("resources", "work", "work_harvest", () => Paint(600, 700, 140, Daylight.Noon, Harvest)),
        new("resources", "work", "work_fields", () => Paint(1240, 190, 104, Daylight.Noon, Fields, 4.3f)),
    ];

    // The ground reaches only so far toward the viewer.
    private static SKBitmap Paint(int width, int height, float scale, Daylight daylight, Action<Mesh> draw, float free = 2.9f) =>
        new Outdoors(width, height, MathF.Max(height * 0.7f, height - 0.93f * scale), scale, daylight, new(width * 0.2f, height * 0.2f)).Paint(draw,
            free: free);

    /// <summary>
    /// Without a pose the soldier just stands, as null becomes a new Pose.
    /// </summary>
    private static void Man(Mesh m, float x, float y, Job job, int tier, float turn, Pose? pose = null) =>
        Outdoors.Stand(m, x, y, () => Soldier.Draw(m, Kit.Of(job, tier), pose ?? new()), turn);

    private static void Drill(Mesh m)
    {
        Outdoors.House(m, 40100201, 2.3f, -2.6f, 0.85f);
        // Side by side, each before a target of his own.
        for (int i = 0; i < 3; i++)
        {
            // Each archer stands 0.7 further right and 0.8 nearer than the last, from (-1.45,
            // -1.2) to (-0.05, 0.4). His target shares his y and lies 1.9 to the right, where a
            // turn of 135 makes him look.
            float x = -1.45f + i * 0.7f, y = -1.2f + i * 0.8f;
            Man(m, x, y, Job.Archer, 2 + i, 135, Pose.Strike(Job.Archer, 1));
            Outdoors.Stand(m, x + 1.9f, y, () => m.With(Matrix4x4.CreateScale(1.5f), () => m.Target()), 5);
        }
        for (int i = 0; i < 2; i++) Man(m, -2.5f + i * 0.8f, 0.75f, Job.Infantry, 2 + i * 2, i == 0 ? 135 : 315, Pose.Strike(Job.Infantry, 1 + i));
        Man(m, -3.1f, 0.35f, Job.Mage, 3, 80);
        Outdoors.Stand(m, 2.7f, 0.2f, () => m.SpearRack(), -45);
    }

    private static void Quarry(Mesh m)
    {
        // i * 3 % 5 runs 0, 3, 1, 4, 2 and round again, so neighbouring boulders differ in height,
        // between 0.6 and 1.12. The lambda reads i itself, not a copy, so it counts on Stand
        // running it before the loop moves on.
        for (int i = 0; i < 9; i++)
            Outdoors.Stand(m, -3.6f + i * 0.9f, -1.7f - i % 2 * 0.4f, () =>
                m.Boulder(new(0, 0, 0.35f), new(0.7f, 0.6f, 0.6f + i * 3 % 5 * 0.13f), Palette.Rock, 9, 0.3f));
        for (int i = 0; i < 7; i++) Outdoors.Stand(m, -3.1f + i * 1.05f, -0.55f, () => m.Rocks(0, 0, 0.2f, 4));
        // The infantry's blow serves for breaking stone; steps 1 and 3 keep the two men out of
        // time with each other.
        Outdoors.Stand(m, -1.9f, 0.15f, () => Townsfolk.Draw(m, Folk.Builder, Pose.Strike(Job.Infantry, 1)), 135);
        Outdoors.Stand(m, 1.5f, 0.15f, () => Townsfolk.Draw(m, Folk.Smith, Pose.Strike(Job.Infantry, 3)), 315);
        Outdoors.Stand(m, -0.2f, 0.25f, () => m.Cart(() => m.Rocks(0, 0, 0.12f, 5)), -45);
        Outdoors.Stand(m, 3.3f, -0.3f, () => m.Crane(1.5f, () => m.Block(0, 0, -0.3f, 0.3f, 0.3f, 0.3f, Palette.Stone)), -45);
        Man(m, 3, 0.65f, Job.Infantry, 3, 350);
    }

    private static void Watch(Mesh m)
    {
        Outdoors.House(m, 40100105, 0.1f, -0.9f, 0.72f);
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

    /// <summary>All that the land gives, from the field to the cart.</summary>
    private static void Fields(Mesh m)
    {
        Outdoors.House(m, 40100301, -3f, -1.4f, 0.5f);
        Outdoors.House(m, 40100302, 3.6f, -1.2f, 0.5f);
        Outdoors.Stand(m, -0.35f, -0.7f, () => m.WheatField(0, 0, 1.1f, 3.7f, 0.3f), 45);
        Outdoors.Stand(m, 2.2f, 0.3f, () => m.With(Matrix4x4.CreateScale(1.5f), () => m.Cart(() =>
        {
            // Each sack takes two numbers from the mesh's random generator, so anything that draws
            // from it earlier shifts the heap.
            for (int i = 0; i < 6; i++) m.Sack(m.Rng.Jitter(0.14f), m.Rng.Jitter(0.08f), 0.1f);
        })), -45);
        foreach (var (x, y, folk, turn) in (ReadOnlySpan<(float, float, Folk, float)>)
            [(-1.7f, 0.45f, Folk.Maid, 135), (-0.2f, 0.5f, Folk.Carrier, 135), (1.1f, 0.45f, Folk.Girl, 135), (3.2f, 0.45f, Folk.Builder, 315)])
            Outdoors.Stand(m, x, y, () => Townsfolk.Draw(m, folk, Pose.Walk(x * 0.3f)), turn);
    }

    /// <summary>Two friends meet halfway, with something to eat and something to tell.</summary>
    private static void Picnic(Mesh m)
    {
        Outdoors.House(m, 40100301, -2.7f, -2.1f, 0.8f);
        Outdoors.Stand(m, 2.75f, -1.6f, () => Maple(m));
        Meal(m);
        Outdoors.Stand(m, 2.2f, -0.1f, () => Horse.Draw(m, 0.2f, true), 340);
        Outdoors.Stand(m, -1.75f, 0.95f, () => m.Cat(0, 0, 0, Palette.ClothCream, 60));
    }

    /// <summary>The same two from nearby, under the tree.</summary>
    private static void Friends(Mesh m)
    {
        Outdoors.Keep(m, 6, -0.35f, -3, 0.42f);
        Outdoors.Stand(m, 1.15f, -1.3f, () => Maple(m));
        Meal(m);
    }

    /// <summary>A tree that bears a look from nearby: its crown is made of many small ones.</summary>
    private static void Maple(Mesh m)
    {
        m.Limb(default, new(0, 0, 0.8f), 0.11f, 0.07f, Palette.Wood, 10, 0.6f);
        for (int i = 0; i < 3; i++)
            m.Limb(new(0, 0, 0.04f), new(0.2f * MathF.Cos(i * 2.1f), 0.2f * MathF.Sin(i * 2.1f), 0), 0.05f, 0.015f, Palette.Wood, 6, 0.5f);
        const int boughs = 48;
        for (int i = 0; i < boughs; i++)
        {
            // Spreads the boughs evenly over a ball: equal steps of z cut bands of equal area, and
            // 2.39996 radians, the golden angle, keeps them from lining up. The half added to i
            // holds z between 0.979 and -0.979, so the root is never taken of a negative number.
            float z = 1 - 2 * (i + 0.5f) / boughs, around = i * 2.39996f, wide = MathF.Sqrt(1 - z * z);
            // The ball has a radius of 0.42 about a height of 1.12. Its lowest boughs centre near
            // 0.71, below the trunk's end at 0.8, which hides that end.
            m.Crown(new(0.42f * wide * MathF.Cos(around), 0.42f * wide * MathF.Sin(around), 1.12f + z * 0.42f), new(m.Rng.Range(0.17f, 0.24f)),
                Palette.Autumn, 130, 0.075f);
        }
    }

    private static void Meal(Mesh m)
    {
        // A cloth on the grass, one corner toward the viewer.
        Outdoors.Stand(m, 0, 0.5f, () =>
        {
            // Five by five squares of 0.2, centred by the -2. As a row has an odd number of
            // squares, i % 2 also flips from row to row (4 is red, 5 is snow); an even number
            // would give stripes.
            for (int i = 0; i < 25; i++)
                m.Block((i % 5 - 2) * 0.2f, (i / 5 - 2) * 0.2f, 0.01f, 0.2f, 0.2f, 0.015f, i % 2 == 0 ? Palette.ClothRed : Palette.Snow, 0.003f);
            m.At(0.05f, -0.1f, 0.03f, () => Goods.Meal(m), 0, 0.4f);
            m.At(-0.15f, 0.24f, 0.03f, () => Vessels.Potion(m, Palette.ClothRed, 2), 0, 0.28f);
        });
        // Turns of 80 here and 10 for the archer lie 35 either side of 45, so both look half at
        // each other and half at the viewer.
        Outdoors.Stand(m, -0.88f, 0.5f, () => Townsfolk.Draw(m, Folk.Girl, new() { Right = new(0.2f, -0.2f, 0.46f) }), 80);
        Outdoors.Stand(m, 0.88f, 0.5f, () => Soldier.Draw(m, Kit.Of(Job.Archer, 3), new()), 10);
    }

    /// <summary>A lute, a drum, and everybody has time to listen.</summary>
    private static void Minstrels(Mesh m)
    {
        Outdoors.House(m, 40100301, -3.9f, -2, 0.7f);
        Outdoors.House(m, 40100202, 3.7f, -2, 0.7f);
        Outdoors.Stand(m, -0.32f, 0.3f, () =>
        {
            Townsfolk.Draw(m, Folk.Monk, new());
            // Drawn within the monk's own Stand, the lute moves and turns with him. The scale
            // comes first in the product, so it shrinks the lute but not its offset from him.
            m.With(Matrix4x4.CreateScale(0.42f) * Solids.Basis(new(0.25f, -0.04f, 0.36f), new(0, 0.43f, -0.9f), new(0, 0.9f, 0.43f), Vector3.UnitX),
                () => Tools.LuteBody(m));
        }, 55);
        Outdoors.Stand(m, 0.42f, 0.5f, () => m.With(Matrix4x4.CreateScale(0.6f), () => Tools.Drum(m, Palette.ClothRed)));
        Outdoors.Stand(m, 0.55f, 0.1f, () => Townsfolk.Draw(m, Folk.Builder, new() { Right = new(0.2f, -0.16f, 0.5f) }), 40);
        (Folk Who, float X, float Y)[] listeners = [(Folk.Girl, -1.35f, 0.45f), (Folk.Carrier, -2.05f, 0.2f), (Folk.Maid, 1.45f, 0.4f),
            (Folk.Girl, 2.9f, 0.45f),
            (Folk.Smith, -2.8f, 0.5f)];
        // 95 and 355 lie 50 either side of 45, so listeners on both sides look inward to the
        // players.
        foreach (var (who, x, y) in listeners) Outdoors.Stand(m, x, y, () => Townsfolk.Draw(m, who, Pose.Walk(x * 0.3f)), x < 0 ? 95 : 355);
        Outdoors.Stand(m, 2.15f, 0.2f, () => Soldier.Draw(m, Kit.Of(Job.Hero), new()), 0);
        foreach (var (x, cloth) in (ReadOnlySpan<(float, Material)>)[(-2.5f, Palette.ClothGreen), (-0.95f, Palette.ClothBlue), (1, Palette.ClothRed),
            (2.5f, Palette.ClothPurple)])
            Outdoors.Stand(m, x, -1.25f, () => m.With(Matrix4x4.CreateScale(1.1f), () => m.Stall(cloth)), -45);
        Outdoors.Stand(m, -0.85f, 0.95f, () => m.Cat(0, 0, 0, Palette.Autumn, 80));
    }
}
