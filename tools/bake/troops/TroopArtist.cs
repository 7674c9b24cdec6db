/*
 * Lists the pictures and clips of marching troops, banners and townspeople. Drawings names a
 * picture by clip, direction and frame number, and Animations builds the same names again, so a
 * changed stem has to change in both. Frame hands over to Figure, which builds the mesh, turns it
 * to its facing, renders it and lays a soft shadow beneath. Walk and Attack choose between
 * Engines, Rider and Soldier by job. Muzzle uses the same Turn and Scale as the pictures, which
 * keeps the shot's starting point in line with them.
 */
namespace Bake;

/// <summary>
/// Marching figures: for each kind a walk and an attack in eight directions, and people for the town. Clips are called
/// kind + "Walk" or "Attack" + direction; townspeople have "WALK_", "MaidWalk" and the like + direction. The banner of a march is called "Banner" + whose it
/// is.
/// </summary>
public sealed class TroopArtist : IArtist
{
    private const int WalkFrames = 6;
    /// <summary>Pictures of a blow in the order they show, at 12 a second; the sixth looses the shot.</summary>
    private static readonly int[] Blow = [0, 0, 1, 1, 1, 2, 3, 3, 4, 4, 0, 0, 0, 0];
    /// <summary>
    /// Counts from 0, so 5 is the sixth entry of Blow, the first that shows step 2, the strike.
    /// Move it if Blow changes.
    /// </summary>
    private const int Release = 5;
    private static readonly (string Clip, Folk Folk)[] People =
        [("WALK_", Folk.Carrier), ("MaidWalk", Folk.Maid), ("MonkWalk", Folk.Monk), ("GirlWalk", Folk.Girl), ("SmithWalk", Folk.Smith)];

    private static readonly (string Name, Material Cloth)[] s_sides =
        [("Own", Palette.ClothGreen), ("Enemy", Palette.ClothRed), ("Other", Palette.ClothCream)];

    private const string Bundle = "resources", Atlas = "troops";

    public IEnumerable<string> Sources => ["troops", "icons/Arms.cs", "icons/Still.cs", "icons/Stencils.cs"];

    public IEnumerable<Drawing> Drawings()
    {
        foreach (var job in Enum.GetValues<Job>())
            foreach (var f in Enum.GetValues<Facing>())
            {
                for (int i = 0; i < WalkFrames; i++)
                {
                    // Declared inside the loop so that each lambda keeps its own value; i itself
                    // is shared by the whole loop and would have moved on if the drawing ran
                    // later.
                    float u = i / (float)WalkFrames;
                    yield return Frame($"{job}Walk{f}{i}", Size(job), f, m => Walk(m, job, u), Broad(job));
                }
                // Five pictures for the steps 0 to 4 of Pose.Strike; Blow repeats them to make a
                // clip of 14.
                for (int i = 0; i < 5; i++) { int step = i; yield return Frame($"{job}Attack{f}{i}", Size(job), f, m => Attack(m, job, step), Broad(job)); }
            }
        foreach (var (side, cloth) in s_sides)
            for (int i = 0; i < Standard.Frames; i++) { int frame = i; yield return Standard.Draw(Bundle, Atlas, $"Banner{side}{i}", cloth, frame); }
        foreach (var (clip, folk) in People)
            foreach (var f in Enum.GetValues<Facing>())
                for (int i = 0; i < WalkFrames; i++)
                {
                    float u = i / (float)WalkFrames;
                    yield return Frame($"{clip}{f}{i}", 96, f, m => Townsfolk.Draw(m, folk, Pose.Walk(u)));
                }
    }

    public IEnumerable<Animation> Animations()
    {
        foreach (var (side, _) in s_sides)
            yield return new(Bundle, Atlas, new($"Banner{side}", 8, true, [.. Enumerable.Range(0, Standard.Frames).Select(i => $"Banner{side}{i}")], [], []));
        foreach (var f in Enum.GetValues<Facing>())
        {
            // Job names gain "Walk" here, while the clips in People already hold their full stem.
            foreach (string stem in Enum.GetNames<Job>().Select(j => j + "Walk").Concat(People.Select(p => p.Clip)))
                yield return new(Bundle, Atlas, new($"{stem}{f}", 12, true, [.. Enumerable.Range(0, WalkFrames).Select(i => $"{stem}{f}{i}")], [], []));
            foreach (var job in Enum.GetValues<Job>())
            {
                bool shoots = job is Job.Archer or Job.Mage or Job.Siege;
                var muzzle = Muzzle(job, f);
                // Shooters get the release frame and the same muzzle point once per entry of Blow;
                // the others get empty lists.
                yield return new(Bundle, Atlas, new($"{job}Attack{f}", 12, true, [.. Blow.Select(i => $"{job}Attack{f}{i}")], shoots ? [Release] : [],
                    shoots ? [.. Blow.Select(_ => new[] { muzzle })] : []));
            }
            // A clip without a job in its name, which shows the infantry's pictures again and
            // needs none of its own.
            yield return new(Bundle, Atlas, new($"Attack{f}", 12, true, [.. Blow.Select(i => $"InfantryAttack{f}{i}")], [], []));
        }
    }

    private static int Size(Job job) => job switch { Job.Hero => 136, Job.Mage => 128, Job.Siege => 112, _ => 96 };

    private static bool Broad(Job job) => job is Job.Hero or Job.Siege;

    private static void Walk(Mesh m, Job job, float u)
    {
        switch (job)
        {
            case Job.Siege: Engines.Draw(m, Kit.Common, u, -1); break;
            // The rider's shoulders stay square and nearly upright, since the swing of Pose.Walk
            // belongs to someone on foot.
            case Job.Hero: Rider(m, Pose.Walk(u) with { Twist = 0, Lean = 0.05f }, u, false); break;
            default: Soldier.Draw(m, Kit.Of(job), Pose.Walk(u)); break;
        }
    }

    private static void Attack(Mesh m, Job job, int step)
    {
        switch (job)
        {
            case Job.Siege: Engines.Draw(m, Kit.Common, 0, step); break;
            case Job.Hero: Rider(m, Pose.Strike(job, step), step / 5f, true); break;
            default: Soldier.Draw(m, Kit.Of(job), Pose.Strike(job, step)); break;
        }
    }

    internal static void Rider(Mesh m, Pose pose, float phase, bool standing, Material? side = null)
    {
        Horse.Draw(m, phase, standing);
        float bounce = standing ? 0 : 0.025f * MathF.Abs(MathF.Sin(phase * MathF.Tau));
        // With Bob at 0 the rider's hip is at 0.27, so taking that off puts it on Horse.Seat plus
        // the bounce. The feet are spread to 0.17 on either side, clear of the horse's middle.
        m.At(-0.02f, 0, Horse.Seat - 0.27f + bounce,
            () => Soldier.Draw(m, Kit.Of(Job.Hero).In(side ?? Palette.ClothRed),
            pose with { Bob = 0, Feet = [new(0.07f, -0.17f, 0.08f), new(0.07f, 0.17f, 0.08f)] }));
    }

    /// <summary>Sizes are picture pixels; a figure of one unit fills a man's picture.</summary>
    private const float Scale = 84;

    private static Drawing Frame(string name, int size, Facing facing, Action<Mesh> draw, bool broad = false) =>
        Figure(Bundle, Atlas, name, size, facing, draw, broad);

    internal static Drawing Figure(string bundle, string atlas, string name, int size, Facing facing, Action<Mesh> draw, bool broad = false) =>
        new(bundle, atlas, name, () =>
    {
        // The same seed for each picture, so random detail starts from the same sequence in each
        // frame of a clip.
        var m = new Mesh { Rng = new Rng(5) };
        m.At(0, 0, 0, () => draw(m), Turn(facing));
        using var figure = Renderer.Render(m, new Shot
        {
            View = View.Figure, Scale = Scale, Frame = (size, size, size / 2f, size * 0.84f), Ground = false,
            SkyReach = 0.5f, SkyRays = 2, Super = 3, Outline = 0.75f
        }).Image;
        // A soft spot below the feet; figures are too small for a shadow of their own shape.
        var b = new SKBitmap(figure.Info);
        using var c = new SKCanvas(b);
        using var spot = new SKPaint { Color = new(26, 19, 51, 105), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3) };
        // Drawn before the figure so that it lies underneath, at the same 84% of the height where
        // the shot puts the feet. A hero's spot is 136 * 0.26, about 35 pixels, to each side; a
        // man's is 18.
        c.DrawOval(size / 2f + 2, size * 0.84f, broad ? size * 0.26f : 18, broad ? 11 : 8, spot);
        c.DrawBitmap(figure, 0, 0, new SKSamplingOptions());
        // The caller owns this bitmap, so it isn't disposed here as the rendered figure is.
        return b;
    })
        { Origin = _ => new(size / 2f, size * 0.84f) };

    /// <summary>
    /// Degrees about the vertical: RR gives 135, BR 180 and FR 450. It relies on the order of
    /// Facing.
    /// </summary>
    private static float Turn(Facing f) => 135 + 45 * (int)f;

    private static Vector2 Muzzle(Job job, Facing facing)
    {
        // Points in the figure's own frame, before it turns. The last is for the siege engine;
        // infantry and heroes get it too, but Animations drops it for them.
        Vector3 at = job switch { Job.Archer => new(0.35f, 0.05f, 0.5f), Job.Mage => new(0.35f, 0.15f, 0.5f), _ => new(0.1f, 0, 0.85f) };
        at = Vector3.Transform(at, Matrix4x4.CreateRotationZ(Turn(facing) * MathF.PI / 180));
        // Measured along the camera's right and up axes from the figure's ground point, then
        // scaled to pixels, with up positive.
        return new Vector2(Vector3.Dot(at, View.Figure.Right), Vector3.Dot(at, View.Figure.Up)) * Scale;
    }
}
