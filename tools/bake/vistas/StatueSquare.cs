/*
 * Paints the statue's square in two widths, each as one flat bitmap built up in layers. Paint
 * begins with a meadow, has Pave and Around fill one mesh with the paving and the town, and draws
 * that mesh before the haze and the larger statue after it. Sunlight and a dark rim come last. The
 * order matters, since each wash tints only what is already on the canvas. Half the picture's
 * width in model units decides how much of the square gets built.
 */
namespace Bake;

/// <summary>The statue on the town's square, between houses and market stalls: its own window shows it so.</summary>
/// <remarks>The wide one shows the whole market, for days on which nothing else is to be seen.</remarks>
public sealed class StatueSquare : IArtist
{
    private const int H = 640, Statue = 40100110;
    /// <summary>
    /// Pixels to a unit of the model for the square. Half a picture is then 350 / 118 = 2.97 units
    /// in the narrow one and 720 / 118 = 6.1 in the wide one.
    /// </summary>
    private const float Scale = 118;

    public IEnumerable<string> Sources => ["vistas/StatueSquare.cs", "land/Meadow.cs", "shapes", "town", "troops"];

    public IEnumerable<Drawing> Drawings() =>
    [
        new("buildingic.bndl", "monument", "icon_monument", static () => Paint(700, 0.8f)),
        new("resources", "work", "work_square", static () => Paint(1440, 0.72f)),
    ];

    /// <param name="foot">How far down the picture the statue stands.</param>
    private static SKBitmap Paint(int width, float foot)
    {
        var b = new Meadow(29, static _ => new(0.5f, 0.85f, 0.1f)).Paint(SKRectI.Create(0, 0, width, H));
        using var c = new SKCanvas(b);
        // Pave and Around draw from this one generator in turn, so a draw added to the paving also
        // changes the sizes of the trees.
        var far = new Mesh { Rng = new(6) };
        float half = width / 2f / Scale;
        Pave(far, half + 0.53f);
        Around(far, half);
        Draw(c, width, far);
        // The air between takes colour from what stands behind, so that the statue steps forward.
        using (var haze = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(default, new(0, H),
            [new(255, 206, 140, 84), new(250, 190, 130, 20), new(90, 50, 100, 40)], [0, 0.5f, 1], SKShaderTileMode.Clamp)
        }) c.DrawRect(0, 0, width, H, haze);
        // The statue gets 1.75 times the square's scale. A foot of 0.8 sets it 512 pixels down, 51
        // lower than the square, which keeps the default 0.72; in the wide picture the two agree.
        Draw(c, width, Buildings.Build(Statue, 3), Scale * 1.75f, foot);
        // Late sun from the upper left.
        using (var sun = new SKPaint
        {
            BlendMode = SKBlendMode.SoftLight, Shader = SKShader.CreateLinearGradient(default, new(width, H),
            [new(255, 190, 90, 170), new(200, 120, 110, 90), new(70, 30, 110, 190)], SKShaderTileMode.Clamp)
        }) c.DrawRect(0, 0, width, H, sun);
        using var rim = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new(width / 2f, H * 0.55f), width * 0.68f,
            [SKColors.Transparent, SKColors.Transparent, new(40, 18, 50, 110)], [0, 0.66f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawRect(0, 0, width, H, rim);
        // The bitmap passes to the caller; only the canvas over it is disposed here.
        return b;
    }

    private static void Draw(SKCanvas c, int width, Mesh m, float scale = Scale, float foot = 0.72f)
    {
        using var all = Renderer.Render(m, new() { Scale = scale, Cast = 0.45f, SunSize = 0.02f, Frame = (width, H, width / 2f, H * foot) }).Flat();
        c.DrawBitmap(all, 0, 0, new SKSamplingOptions());
    }

    /// <summary>To the right of the statue and toward the viewer, in units of the model.</summary>
    private static Vector2 At(float x, float y) => new Vector2(-x + y, x + y) * 0.70711f;

    private static void Pave(Mesh m, float half)
    {
        const float step = 0.24f;
        float reach = half * 0.70711f + 2.5f;
        for (float u = -reach; u < reach; u += step)
            for (float v = -reach; v < reach; v += step)
            {
                // The grid runs at 45 degrees to the picture. By the formula in At, u - v is
                // -1.41421 x and u + v is 1.41421 y, so this keeps stones within half to either
                // side, and from about 7.1 behind the middle to 5.7 before it.
                if (MathF.Abs(u - v) > half * 1.41421f || u + v is < -10 or > 8) continue;
                float s = step * m.Rng.Range(0.84f, 0.97f), tint = m.Rng.Range(0.25f, 0.9f);
                if (m.Rng.Next() < 0.05f) continue;
                m.At(u + m.Rng.Jitter(0.012f), v, 0, () => m.Block(0, 0, -0.02f, s, s, 0.045f, Palette.Path, 0.018f, tint), m.Rng.Jitter(6));
            }
    }

    private static void Around(Mesh m, float half)
    {
        void Put(float x, float y, Action draw, float size = 1) { var p = At(x, y); m.At(p.X, p.Y, 0, draw, 0, size); }
        for (int i = 0; i < 4 * half + 2; i++)
        {
            float size = m.Rng.Range(1.2f, 1.7f);
            Put(-half - 0.3f + i * 0.5f, -5.1f - i % 2 * 0.9f, () =>
            {
                if (i % 3 == 0) m.Pine(0, 0, size);
                else m.Tree(0, 0, size,
                i % 5 == 1 ? Palette.Autumn : null);
            });
        }
        // 2.97 / 1.4 is cut to 2 and gives five houses; 6.1 / 1.4 is cut to 4 and gives nine.
        int side = (int)(half / 1.4f);
        for (int i = -side; i <= side; i++)
        {
            // A remainder keeps its sign in C#, so i is shifted to count from 0 before the house
            // is chosen.
            int kind = i + side;
            Put(i * 1.4f, -3.3f - (i == 0 ? 0.7f : 0), () => Buildings.House(m, kind % 3), 1.5f);
        }
        Put(-2.3f, -1.7f, () => m.Stall(Palette.ClothRed));
        Put(2.4f, -1.7f, () => m.Stall(Palette.ClothBlue));
        foreach (float x in (ReadOnlySpan<float>)[-1.3f, 1.3f]) { var p = At(x, -2.2f); m.Tree(p.X, p.Y, 0.8f); }
        Put(1.35f, -1.35f, () => Townsfolk.Draw(m, Folk.Girl, new()), 0.7f);
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-2.6f, -0.4f), (2.6f, -0.5f)])
        {
            var p = At(x, y);
            m.Barrel(p.X, p.Y);
            // This offset follows the model's axes, not the picture's: the crate lands about 0.25
            // to the left of the barrel and 0.1 nearer.
            m.Crate(p.X + 0.25f, p.Y - 0.1f);
        }
        // Only the narrow picture, with its 2.97, comes in here and leaves; what follows fills the
        // sides of the wide one.
        if (half < 4)
        {
            // In the wide one the statue's torches stand there.
            Put(-1.75f, -0.75f, () => Townsfolk.Draw(m, Folk.Maid, new()), 0.8f);
            Put(1.7f, -0.6f, () => Townsfolk.Draw(m, Folk.Carrier, Pose.Walk(0.2f)), 0.8f);
            return;
        }
        foreach (var (x, cloth) in (ReadOnlySpan<(float, Material)>)[(-5, Palette.ClothGreen), (-3.7f, Palette.ClothPurple), (3.8f, Palette.ClothRed),
            (5.1f, Palette.ClothGreen)]) Put(x, -1.7f, () => m.Stall(cloth));
        foreach (var (x, y, folk) in (ReadOnlySpan<(float, float, Folk)>)[(-4.9f, -0.7f, Folk.Girl), (-4.3f, -0.9f, Folk.Smith), (-3.3f, -0.4f, Folk.Monk),
            (-3.6f, 0.9f, Folk.Maid), (3.3f, -0.7f, Folk.Builder), (4, 0.2f, Folk.Maid), (4.5f, 0.1f, Folk.Carrier), (5.2f, -0.8f, Folk.Monk)])
            Put(x, y, () => Townsfolk.Draw(m, folk, Pose.Walk(x * 0.3f)), 0.8f);
        Put(-4.6f, 0.5f, () => StreetThings.All["well"](m), 1.1f);
        Put(3.3f, 1, () => m.Cart(() => m.Sack(0, 0, 0.1f)), 1.5f);
    }
}
