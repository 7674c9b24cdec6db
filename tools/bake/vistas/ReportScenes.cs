/*
 * Bakes one picture for each entry of a table, which joins an hour, a sun, lamps and smoke to a
 * method that sets figures into a mesh. Drawings turns the entries into named jobs; Paint runs one
 * of them, choosing size and scale, letting Outdoors paint sky, meadow and light around the scene,
 * and adding smoke to the finished bitmap. Scene methods place things in model units from the
 * picture's middle, but lamps and smoke are fractions of the picture, so a fire that moves needs
 * both changed. Scatter comes from the mesh's own generator, so the order of calls shapes the
 * result.
 */
namespace Bake;

/// <summary>Over the mails that tell of something other than a battle: what happened, as a painter on the spot would have seen it.</summary>
public sealed class ReportScenes : IArtist
{
    /// <summary>
    /// Turns are in degrees, a quarter circle apart, and opposite directions differ by 180. Values
    /// between them turn a figure partly: 100 is Right turned 35 degrees toward Viewer.
    /// </summary>
    private const int W = 1290, Right = 135, Left = 315, Viewer = 45, Away = 225;
    /// <summary>
    /// Codes for Outdoors.House. No scene passes a stage, so each building is built at
    /// Buildings.Stages.
    /// </summary>
    private const int Statue = 40100110, Prison = 40100108, GuildHall = 40100106, Market = 40100202, Farm = 40100301, LumberMill = 40100302;

    /// <summary>
    /// Sun is a fraction of the width, Lamps and Smoke are fractions of width and height. A lamp's
    /// X follows from its fire's x as (W / 2 + x * scale) / W: the campfire of Spy at 0.95 gives
    /// (645 + 0.95 * 132) / 1290 = 0.597.
    /// </summary>
    private sealed record Scene(string Name, Daylight Daylight, float Sun, bool Tall, Action<Mesh> Draw, params (float X, float Y)[] Lamps)
    {
        /// <summary>
        /// Empty unless a scene sets it; Paint then adds no smoke.
        /// </summary>
        public (float X, float Y)[] Smoke { get; init; } = [];

        /// <summary>How far from the middle the trees begin.</summary>
        public float Free { get; init; } = Tall ? 4.2f : 4.75f;
    }

    /// <summary>Darker than on posters: here fires are what one sees by.</summary>
    private static readonly Daylight s_night = Daylight.Night with { Light = new(104, 132, 228) };

    /// <summary>
    /// Must stay below s_night: static fields are initialised in the order they are written, and
    /// the spy scene would otherwise take a null Daylight. The first text becomes part of the
    /// drawing's name, so it has to be unique.
    /// </summary>
    private static readonly Scene[] s_scenes =
    [
        new("gathering", Daylight.Noon, 0.18f, true, Harvest),
        new("spy", s_night, 0.4f, true, Spy, (0.597f, 0.87f), (0.904f, 0.62f)),
        new("spy_caught", Daylight.Morning, 0.8f, true, Caught),
        new("hunt", Daylight.Dusk, 0.24f, false, Hunt),
        new("lair", Daylight.Dusk, 0.3f, false, Fled),
        new("lair_won", Daylight.Morning, 0.3f, false, Looted),
        new("raided", Daylight.Dusk, 0.2f, false, Raided, (0.28f, 0.4f)) { Smoke = [(0.235f, 0.42f), (0.305f, 0.38f)], Free = 5.15f },
        new("gift", Daylight.Morning, 0.3f, false, Gifts),
        new("event", Daylight.Dusk, 0.72f, true, Feast, (0.29f, 0.53f), (0.71f, 0.53f)),
    ];

    public IEnumerable<string> Sources => ["vistas/ReportScenes.cs", "vistas/Outdoors.cs", "vistas/Landscape.cs", "shapes", "town", "troops", "icons",
        "effects/Clouds.cs", "world/Mountains.cs"];

    /// <summary>
    /// Hands over a function for each scene instead of a bitmap, so the painting waits until that
    /// function is called, and each call paints anew.
    /// </summary>
    public IEnumerable<Drawing> Drawings() => s_scenes.Select(static s => new Drawing("resources", "reports", "report_" + s.Name, () => Paint(s)));

    private static SKBitmap Paint(Scene s)
    {
        // Where little has to be said below it, a picture is higher and its people are nearer.
        var (height, scale) = s.Tall ? (340, 132) : (256, 118);
        // The ground's middle lies 50 pixels above the lower edge, at 290 or 206. No wood is
        // passed, so all scenes start from the same random seed, and the trees differ by Free.
        var b = new Outdoors(W, height, height - 50, scale, s.Daylight, new(W * s.Sun, height * 0.18f))
            .Paint(s.Draw, [.. s.Lamps.Select(l => new SKPoint(l.X * W, l.Y * height))], s.Free);
        // Smoke comes after Outdoors.Paint, so the hour's light is not multiplied into it. Only
        // the canvas is disposed here; the bitmap goes to the caller.
        using var c = new SKCanvas(b);
        foreach (var (x, y) in s.Smoke) Landscape.Smoke(c, new(x * W, y * height), height * 0.6f);
        return b;
    }

    /// <summary>
    /// Everybody drawn this way is in mid-step; different phases keep neighbours from walking in
    /// time with each other.
    /// </summary>
    private static void Person(Mesh m, float x, float y, Folk folk, float turn, float phase = 0.2f) =>
        Outdoors.Stand(m, x, y, () => Townsfolk.Draw(m, folk, Pose.Walk(phase)), turn);

    /// <summary>
    /// Like Person, but with a whole pose; new() as the last argument gives the default Pose.
    /// </summary>
    private static void Man(Mesh m, float x, float y, Kit kit, float turn, Pose pose) => Outdoors.Stand(m, x, y, () => Soldier.Draw(m, kit, pose), turn);

    private static void Harvest(Mesh m)
    {
        Outdoors.House(m, Farm, -3.6f, -1.6f, 0.85f);
        Outdoors.House(m, LumberMill, 3.9f, -1.5f, 0.85f);
        Outdoors.Stand(m, -0.9f, -1.5f, () => m.WheatField(0, 0, 2.2f, 1.7f, 0.34f));
        Outdoors.Stand(m, 0.7f, 0.55f, () => m.At(0, 0, 0, () => m.Cart(() =>
        {
            // Each ball lies 0.012 higher than the one before, from 0.03 to 0.162, which makes a
            // heap out of scattered places. The numbers come from the generator the meadow has
            // already used; one more call here shifts everything random after it.
            for (int i = 0; i < 12; i++) m.Ball(new(m.Rng.Jitter(0.2f), m.Rng.Jitter(0.12f), 0.03f + i * 0.012f), new(0.1f, 0.08f, 0.07f),
                Palette.Wheat, 8, m.Rng.Next());
        }), 0, 1.7f), Right);
        Person(m, 1.75f, 0.6f, Folk.Carrier, Right, 0.1f);
        Person(m, -0.35f, 0.75f, Folk.Maid, Right, 0.6f);
        Person(m, -1.35f, 0.5f, Folk.Carrier, Right, 0.35f);
        Person(m, -2.2f, 0.85f, Folk.Girl, Right, 0.8f);
        Person(m, 2.75f, 0.3f, Folk.Builder, Left, 0.55f);
        for (int i = 0; i < 5; i++)
        {
            // A for loop shares one i among its rounds, so the closure gets its own copy. Sizes
            // alternate between 0.12 and 0.15.
            int n = i;
            Outdoors.Stand(m, -3.6f + i * 0.42f, 1.15f + i % 2 * 0.2f, () => m.Sack(0, 0, 0.12f + n % 2 * 0.03f));
        }
        // Three logs below, two above. The lower ones lie 0.22 apart, a little more than their
        // thickness of 0.2; the upper ones are moved by 0.19 / 2 = 0.095, and so rest almost over
        // the gaps, at 0.995 and 1.215.
        foreach (float z in (ReadOnlySpan<float>)[0, 0.19f])
            for (int i = 0; i < (z > 0 ? 2 : 3); i++)
            {
                float y = 0.9f + i * 0.22f + z / 2;
                Outdoors.Stand(m, 3.5f, y, () => m.Log(new(-0.35f, 0.35f, 0.1f + z), new(0.35f, -0.35f, 0.1f + z), 0.1f));
            }
    }

    private static void Spy(Mesh m)
    {
        Outdoors.Keep(m, 7, 2.3f, -2.6f, 0.66f);
        // Whoever looks into the fire sees nothing beyond it.
        Outdoors.Stand(m, 0.95f, 0.4f, () => m.Campfire(0, 0));
        // The two guards stand 0.6 to either side of the fire and face each other across it.
        Man(m, 0.35f, 0.3f, Kit.Of(Job.Infantry, 2).In(Palette.ClothRed), Right, new());
        Man(m, 1.55f, 0.3f, Kit.Of(Job.Infantry, 3).In(Palette.ClothRed), Left, new());
        Outdoors.Stand(m, 3.95f, 0.4f, () => m.Brazier(0, 0, 0, 1.5f));
        Man(m, 3.5f, 0.35f, Kit.Of(Job.Infantry, 4).In(Palette.ClothRed), Viewer, new());
        // Same kit and colour as the prisoner in Caught, so that one knows him again; change both
        // together. The bushes that follow stand nearer to the viewer than he does and partly hide
        // him.
        Man(m, -2.1f, 0.55f, Kit.Of(Job.Archer, 2).In(Palette.ClothPurple), Right, Pose.Walk(0.3f) with { Lean = 0.5f });
        Outdoors.Stand(m, -1.35f, 0.75f, () => { m.Bush(0, 0, 0.24f); m.Bush(0.2f, -0.2f, 0.2f); m.Rocks(0.3f, 0.1f, 0.13f); });
        Outdoors.Stand(m, -2.9f, 0, () => m.Tree(0, 0, 1.3f));
        Outdoors.Stand(m, -3.6f, 0.9f, () => m.Bush(0, 0, 0.26f));
    }

    private static void Caught(Mesh m)
    {
        Outdoors.House(m, Prison, 3.1f, -1.6f, 0.85f);
        // Right and Left inside the braces are members of Pose, not the angles of this class.
        Man(m, 0, 0.45f, Kit.Of(Job.Archer, 2).In(Palette.ClothPurple), Viewer, new Pose { Right = new(0.08f, -0.2f, 0.74f), Left = new(0.08f, 0.2f, 0.74f) });
        // The two men at the back have 100 and 350, which is Right and Left turned 35 degrees
        // toward the viewer, because the prisoner stands in front of them.
        foreach (var (x, y, turn, tier) in (ReadOnlySpan<(float, float, float, int)>)
            [(-0.95f, 0.6f, Right, 2), (0.95f, 0.65f, Left, 2), (-0.7f, -0.25f, 100, 4), (0.7f, -0.25f, 350, 4), (-1.6f, 0.15f, Right, 2),
                (2.15f, 0.2f, Left, 3)])
            Man(m, x, y, Kit.Of(Job.Infantry, tier), turn, Pose.Strike(Job.Infantry, 2) with { Lean = 0.1f });
        Outdoors.Stand(m, -2.7f, 0.2f, () => TroopArtist.Rider(m, Pose.Strike(Job.Hero, 0), 0.2f, true, Palette.ClothBlue), Right);
        Outdoors.Stand(m, -3.6f, 0.1f, () => m.Flag(0, 0, 0, 1.5f, 0.42f, Palette.ClothBlue));
        // What he carried: a rope and somebody's plans.
        Outdoors.Stand(m, 0.35f, 1, () => m.At(0, 0, 0.03f, () => m.Torus(0.12f, 0.03f, Palette.LightWood)));
        Outdoors.Stand(m, -0.35f, 1.05f, () => m.Box(new(0, 0, 0.015f), new(0.28f, 0.2f, 0.02f), Relief.Parchment, 0.004f, 0.9f), 30);
    }

    /// <summary>The right half stays free: there stands the monster of the report.</summary>
    private static void Hunt(Mesh m)
    {
        Outdoors.Stand(m, -1.5f, 0.1f, () => TroopArtist.Rider(m, Pose.Strike(Job.Hero, 1), 0.2f, true, Palette.ClothBlue), Right);
        (float X, float Y, Job Job, int Tier, int Step)[] men = [(-0.5f, 0.65f, Job.Infantry, 3, 2), (-2.3f, 0.7f, Job.Archer, 3, 1),
            (-3.45f, 0.2f, Job.Archer, 4, 1),
            (-0.6f, -0.35f, Job.Infantry, 4, 1), (-2.85f, -0.45f, Job.Mage, 3, 2), (-4.15f, 0.6f, Job.Infantry, 2, 0)];
        // All stand left of the middle and look right, toward the space kept free.
        foreach (var (x, y, job, tier, step) in men) Man(m, x, y, Kit.Of(job, tier), Right, Pose.Strike(job, step));
        Outdoors.Stand(m, -1.9f, -0.6f, () => m.Flag(0, 0, 0, 1.6f, 0.42f, Palette.ClothBlue));
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(1.1f, -1.5f, 0.4f), (3.6f, -1, 0.45f), (4.1f, 0.2f, 0.3f), (2.5f, -1.9f, 0.5f)])
            Outdoors.Stand(m, x, y, () => m.Rocks(0, 0, size, 5));
        // Remains along the front edge, from x 1.1 to 3.74. Turning each by another 70 degrees
        // makes them look strewn without using random numbers.
        for (int i = 0; i < 9; i++)
        {
            float x = 1.1f + i * 0.33f, y = 1.1f + i % 3 * 0.14f;
            Outdoors.Stand(m, x, y, () => m.Limb(new(0, 0, 0.03f), new(0.16f, 0.06f, 0.05f), 0.03f, 0.022f, Palette.ClothCream, 8), i * 70);
        }
    }

    /// <summary>For lists, which don't know what was hunted: something looks out of a cave, and everybody runs.</summary>
    private static void Fled(Mesh m)
    {
        Cave(m, awake: true);
        // Left leads away from the cave, which stands at 0.95.
        foreach (var (x, y, job, step) in (ReadOnlySpan<(float, float, Job, float)>)
            [(-0.45f, 0.6f, Job.Infantry, 0.2f), (-1.15f, 0.3f, Job.Mage, 0.6f), (-1.9f, 0.65f, Job.Archer, 0.3f)])
            Man(m, x, y, Kit.Of(job, 4), Left, Pose.Walk(step) with { Lean = 0.4f });
    }

    /// <summary>Nobody looks out any more, and what it had hoarded goes home.</summary>
    private static void Looted(Mesh m)
    {
        // The same cave in the same place as in Fled, and the same three jobs and tier, so that
        // the two pictures show one place before and after.
        Cave(m, awake: false);
        Outdoors.Stand(m, 0.6f, 0.5f, () => m.With(Matrix4x4.CreateScale(0.75f), () => Vessels.Chest(m, Palette.LightWood, Palette.Gold, true)), Viewer);
        foreach (var (x, y, job) in (ReadOnlySpan<(float, float, Job)>)[(-0.25f, 0.55f, Job.Infantry), (-1.05f, 0.3f, Job.Mage), (-1.8f, 0.6f, Job.Archer)])
            Man(m, x, y, Kit.Of(job, 4), Viewer, new Pose { Right = new(0.08f, -0.24f, 0.72f), Left = new(0.08f, 0.24f, 0.6f) });
        Outdoors.Stand(m, -2.5f, 0, () => m.Flag(0, 0, 0, 1.4f, 0.4f, Palette.ClothBlue));
    }

    /// <summary>
    /// Turned by -45 so that the y axis, at 90 degrees, points to 45, which is Viewer. Inside, x
    /// therefore runs across the picture, y toward the viewer and z up, all scaled by 0.8.
    /// </summary>
    private static void Cave(Mesh m, bool awake) =>
        Outdoors.Stand(m, 0.95f, -0.5f, () => m.With(Matrix4x4.CreateScale(0.8f), () =>
        {
            foreach (var (x, z, r) in (ReadOnlySpan<(float, float, float)>)[(-0.75f, 0.25f, 0.5f), (0.8f, 0.25f, 0.55f), (-0.5f, 0.8f, 0.48f),
                (0.55f, 0.85f, 0.5f),
                (0, 1.15f, 0.5f), (1.4f, 0.1f, 0.4f), (-1.3f, 0.05f, 0.3f)])
                m.Boulder(new(x, 0, z), new(r, r * 0.8f, r), Palette.Rock, 12);
            // The dark mouth reaches forward to y = 0.4, as far as a boulder of radius 0.5 does.
            m.Ball(new(0, 0.2f, 0.38f), new(0.48f, 0.2f, 0.5f), Palette.DarkGap, 20);
            if (!awake) return;
            // The eyes span y 0.39 to 0.45, while the mouth's surface lies at about 0.384 there.
            // Moved further back, they would sink into the dark.
            foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.Ball(new(s * 0.13f, 0.42f, 0.52f), new(0.09f, 0.03f, 0.06f), Palette.Fire, 12, 1);
        }), -45);

    /// <summary>An enemy's carts leave with what the reader had in his stores.</summary>
    private static void Raided(Mesh m)
    {
        Outdoors.Keep(m, 6, -2.7f, -2.5f, 0.6f);
        // The lamp and both columns of smoke in s_scenes belong to these two fires and don't
        // follow when they are moved.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-3.1f, -1.7f), (-2.2f, -1.95f)])
            Outdoors.Stand(m, x, y, () => m.At(0, 0, 0.42f, () => m.Flames(0.16f, 0.62f, 6)));
        // The cart's x also sets the step of the man ahead of it, so the two men walk differently.
        // Every third piece of the load is gold, four of twelve.
        foreach (float x in (ReadOnlySpan<float>)[0.1f, 2.5f])
        {
            Outdoors.Stand(m, x, 0.5f, () => m.At(0, 0, 0, () => m.Cart(() =>
            {
                for (int i = 0; i < 12; i++) m.Ball(new(m.Rng.Jitter(0.2f), m.Rng.Jitter(0.12f), 0.04f + i * 0.013f), new(0.1f, 0.08f, 0.07f),
                    i % 3 == 0 ? Palette.Gold : Palette.Wheat, 8, m.Rng.Next());
            }), 0, 1.8f), Right);
            Man(m, x + 1.05f, 0.55f, Kit.Of(Job.Infantry, 3).In(Palette.ClothRed), Right, Pose.Walk(x));
        }
        Outdoors.Stand(m, 4.2f, 0.1f, () => TroopArtist.Rider(m, Pose.Walk(0.3f), 0.3f, false, Palette.ClothRed), Right);
        Man(m, -0.85f, 0.75f, Kit.Of(Job.Archer, 3).In(Palette.ClothRed), Right, Pose.Walk(0.6f));
        Man(m, 1.7f, -0.3f, Kit.Of(Job.Infantry, 4).In(Palette.ClothRed), Right, Pose.Walk(0.2f));
        Outdoors.Stand(m, 1.2f, -0.5f, () => m.Flag(0, 0, 0, 1.35f, 0.4f, Palette.ClothRed));
        // Who stays behind shakes a fist.
        Person(m, -3.2f, 0.7f, Folk.Smith, Right, 0.4f);
        Person(m, -3.9f, 0.95f, Folk.Maid, Right, 0.1f);
        for (int i = 0; i < 4; i++) { int n = i; Outdoors.Stand(m, -2.4f + i * 0.5f, 1.1f + i % 2 * 0.1f, () => m.Sack(0, 0, 0.1f + n % 2 * 0.02f)); }
    }

    private static void Gifts(Mesh m)
    {
        Outdoors.Keep(m, 8, 3.2f, -3, 0.55f);
        Material[] papers = [Palette.ClothRed, Palette.ClothBlue, Palette.ClothGreen, Palette.ClothPurple];
        // The colour picks the paper, starting over after four, and even numbers get a gold
        // ribbon, odd ones cream: 4 is red with gold again, like 0. Scaling happens inside At, so
        // size leaves the place alone. A negative colour would fall outside the array.
        void Gift(Mesh into, float x, float y, float z, float size, int colour) =>
            into.At(x, y, z, () => into.With(Matrix4x4.CreateScale(size),
                () => Vessels.Gift(into, papers[colour % 4], colour % 2 == 0 ? Palette.Gold : Palette.ClothCream)));
        Outdoors.Stand(m, -1.35f, 0.35f, () => m.At(0, 0, 0, () => m.Cart(() =>
        {
            // Three gifts in the first row, two in the second and 0.13 higher. The fifth, i = 4,
            // lies at x 0, y 0.06, z 0.13.
            for (int i = 0; i < 5; i++) Gift(m, -0.15f + i % 3 * 0.15f, -0.06f + i / 3 * 0.12f, i > 2 ? 0.13f : 0, 0.2f, i);
        }, drawn: true), 0, 2), Right);
        // The horse is a figure of its own, 1.45 units ahead of the cart; move them together.
        Outdoors.Stand(m, 0.1f, 0.35f, () => Horse.Draw(m, 0.3f, false), Right);
        Person(m, 1.15f, 0.6f, Folk.Monk, Right, 0.2f);
        Person(m, 1.9f, 0.5f, Folk.Girl, Left, 0.4f);
        Person(m, 2.45f, 0.75f, Folk.Maid, Left, 0.7f);
        Person(m, 3.05f, 0.3f, Folk.Girl, Left, 0.9f);
        Person(m, -2.9f, 0.5f, Folk.Carrier, Right, 0.6f);
        for (int i = 0; i < 3; i++) { int n = i; Outdoors.Stand(m, -3.7f + i * 0.35f, 1.1f - i % 2 * 0.2f, () => Gift(m, 0, 0, 0, 0.42f, n + 1)); }
        Outdoors.Stand(m, 1.55f, 1.1f, () => Gift(m, 0, 0, 0, 0.4f, 0));
    }

    private static void Feast(Mesh m)
    {
        Outdoors.House(m, Statue, 0, -0.9f, 0.72f);
        Outdoors.House(m, GuildHall, -3.5f, -2.4f, 0.75f);
        Outdoors.House(m, Market, 3.5f, -2.3f, 0.85f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            // Lamps 0.29 and 0.71 in s_scenes are these braziers: 645 ± 2.05 * 132 pixels, divided
            // by 1290.
            Outdoors.Stand(m, s * 2.05f, -0.3f, () => m.Brazier(0, 0, 0, 1.7f));
            // A long table: bread, apples, jugs.
            Outdoors.Stand(m, s * 2.9f, 0.35f, () =>
            {
                // Turned Right, the table's length runs across the picture. The board starts at
                // 0.3, where its legs end, and its top is at 0.35; food centred at 0.4 with a half
                // height of 0.055 just touches it.
                m.Block(0, 0, 0.3f, 1.5f, 0.46f, 0.05f, Palette.LightWood, 0.012f, 0.7f);
                foreach (int e in (ReadOnlySpan<int>)[-1, 1]) m.Block(e * 0.6f, 0, 0, 0.08f, 0.36f, 0.3f, Palette.Wood, 0.012f);
                for (int i = 0; i < 9; i++)
                    m.Ball(new(-0.62f + i * 0.155f, m.Rng.Jitter(0.13f), 0.4f), new(0.07f, 0.06f, 0.055f),
                        i % 3 == 0 ? Palette.ClothRed : i % 3 == 1 ? Palette.LightWood : Palette.Wheat, 10, 0.7f);
            }, Right);
        }
        Garland(m);
        (float X, float Y, Folk Folk, float Turn)[] people = [(-1.15f, 0.6f, Folk.Girl, 180), (1.2f, 0.65f, Folk.Smith, 270), (-1.85f, 0.9f, Folk.Maid, Right),
            (1.9f, 0.95f, Folk.Monk, Left), (-3.6f, 0.95f, Folk.Carrier, 200), (3.5f, 0.95f, Folk.Girl, 260), (-2.6f, -0.3f, Folk.Monk, Viewer),
                (2.75f, -0.3f, Folk.Maid, Viewer)];
        // The place serves as the phase too, so Pose.Walk gets values from -3.6 to 3.5 here.
        foreach (var (x, y, folk, turn) in people) Person(m, x, y, folk, turn, x);
        // Both have their backs to the viewer and are turned 30 degrees inward, to the statue in
        // the middle.
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            Man(m, s * 0.65f, 0.75f, Kit.Of(s < 0 ? Job.Mage : Job.Infantry, 4), s < 0 ? Away - 30 : Away + 30, Pose.Strike(Job.Infantry, 1));
    }

    /// <summary>Coloured pennants on a rope from pole to pole.</summary>
    private static void Garland(Mesh m)
    {
        const float step = 2.4f, far = -0.75f, high = 1.22f;
        const int flags = 9;
        Material[] cloths = [Palette.ClothRed, Palette.Wheat, Palette.ClothBlue, Palette.ClothCream, Palette.ClothGreen];
        // A parabola instead of a true hanging curve: u runs from 0 at one pole to 1 at the next,
        // and the rope sags most halfway, by 0.9 / 4 = 0.225, from 1.22 to 0.995.
        static Vector3 Hang(float x, float u) => Landscape.Across(x + u * step, far, high - 0.9f * u * (1 - u));
        for (int i = 0; i < 5; i++)
        {
            // The statue stands free between the two in the middle.
            float x = (i - 2.5f) * step;
            // Poles stand at -6, -3.6, -1.2, 1.2 and 3.6. At 132 pixels a unit the picture ends
            // near 4.9, so the first pole and the end of the last rope lie outside it and the
            // garland seems to go on.
            Outdoors.Stand(m, x, far, () => m.Beam(default, new(0, 0, high + 0.05f), 0.05f, Palette.LightWood, 0.7f));
            for (int k = 0; k < flags && i != 2; k++)
            {
                // Each piece of rope starts where the last one ended and carries a triangle
                // pointing down. Without the cast, k / flags would be a division of integers and
                // always 0.
                Vector3 a = Hang(x, k / (float)flags), b = Hang(x, (k + 1f) / flags);
                m.Beam(a, b, 0.014f, Palette.ClothCream);
                m.Flat(a, b, (a + b) / 2 - new Vector3(0, 0, 0.22f), cloths[(i + k) % cloths.Length], 0.7f);
            }
        }
    }
}
