/*
 * Paints three wide pictures of a battle's outcome, each when its drawing's function is called.
 * Paint lays one over the other: a meadow, a rendered mesh of trees and soldiers, a soft light,
 * smoke if the battle was lost, and darker sides. Trees, Armies and Left fill the same mesh and
 * draw from its random generator, so a change in the order or number of draws moves whatever is
 * placed later.
 */
namespace Bake;

/// <summary>Over a battle's report: one's own men in blue cheer around their banner, or run from an enemy in red.</summary>
public sealed class Battlefields : IArtist
{
    private const int W = 1290, H = 256;
    private const float Scale = 104;

    public IEnumerable<string> Sources =>
        ["vistas/Battlefields.cs", "land/Meadow.cs", "shapes", "troops", "icons/Arms.cs", "icons/Still.cs", "icons/Stencils.cs"];

    public IEnumerable<Drawing> Drawings() =>
    [
        new("resources", "battles", "battle_won", () => Paint(true, true)),
        new("resources", "battles", "battle_lost", () => Paint(false, true)),
        new("resources", "battles", "battle_eliminated", () => Paint(false, false)),
    ];

    /// <param name="survivors">Whether any of the beaten got away.</param>
    private static SKBitmap Paint(bool won, bool survivors)
    {
        // Trampled earth where they fought.
        var meadow = new Meadow(won ? 41 : 43, p =>
        {
            // Distance from a point 62% down the middle, in shares of the picture. The second
            // value falls from 0.7 there to 0 at 0.7 / 1.6 = 0.44, which is about 434 pixels to
            // the side but only 112 up or down.
            float off = new Vector2((p.X - W / 2f) / W * 1.3f, (p.Y - H * 0.62f) / H).Length();
            return new(0.6f - off * 0.3f, Math.Clamp(0.7f - off * 1.6f, 0, 1), 0.2f);
        });
        var b = meadow.Paint(SKRectI.Create(0, 0, W, H));
        using var c = new SKCanvas(b);
        // The seed depends on won alone, so the lost and the eliminated picture share their trees
        // and victors and differ only in the beaten.
        var m = new Mesh { Rng = new(won ? 11u : 12u) };
        Trees(m);
        Armies(m, won, survivors);
        using (var all = Renderer.Render(m, new() { View = new(45, 24), Scale = Scale, Cast = 0.5f, SunSize = 0.02f, Frame = (W, H, W / 2f, H * 0.72f) })
            .Flat())
            c.DrawBitmap(all, 0, 0, new SKSamplingOptions());
        SKColor[] light = won ? [new(255, 226, 140, 190), new(255, 214, 160, 40), new(90, 50, 130, 110)]
            : [new(170, 110, 150, 170), new(110, 60, 110, 150), new(40, 24, 80, 210)];
        using var wash = new SKPaint
        {
            BlendMode = SKBlendMode.SoftLight,
            Shader = SKShader.CreateLinearGradient(default, new(W, H), light, SKShaderTileMode.Clamp)
        };
        c.DrawRect(0, 0, W, H, wash);
        // Smoke comes after the wash, which would tint it, and before the rim, which still darkens
        // it at the sides.
        if (!won) Smoke(c);
        using var rim = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(default, new(W, 0),
            [new(26, 12, 44, 130), new(26, 12, 44, 0), new(26, 12, 44, 0), new(26, 12, 44, 130)], [0, 0.16f, 0.84f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawRect(0, 0, W, H, rim);
        return b;
    }

    /// <summary>To the right of the picture's middle and toward the viewer, in units of the model.</summary>
    private static Vector2 At(float x, float y) => new Vector2(-x + y, x + y) * 0.70711f;

    private static void Trees(Mesh m)
    {
        // Steps of 0.25 lead from -5.6 to 5.65 and nearly fill the picture's width of 1290 / 104 =
        // 12.4 units.
        for (int i = 0; i < 46; i++)
        {
            var p = At(-5.6f + i * 0.25f + m.Rng.Jitter(0.1f), -3.2f - m.Rng.Next() * 1.3f);
            if (i % 3 == 0) m.Pine(p.X, p.Y, m.Rng.Range(0.9f, 1.3f)); else m.Tree(p.X, p.Y, m.Rng.Range(0.8f, 1.1f), i % 7 == 1 ? Palette.Autumn : null);
        }
    }

    private static void Armies(Mesh m, bool won, bool survivors)
    {
        Material victor = won ? Palette.ClothBlue : Palette.ClothRed, beaten = won ? Palette.ClothRed : Palette.ClothBlue;
        // The victors come from their own side of the picture: the reader's is the left one.
        float s = won ? 1 : -1;
        // Turns in degrees. Both armies get the same one: the victors look toward the beaten, who
        // run the same way and show their backs.
        const float right = 135, left = 315;
        float ahead = won ? right : left;
        void Man(float x, float y, Job job, Material colours, float turn, Pose pose,
            int tier)
        { var p = At(x, y); m.At(p.X, p.Y, 0, () => Soldier.Draw(m, Kit.Of(job, tier).In(colours), pose), turn + m.Rng.Jitter(16)); }

        var hill = At(s * -0.7f, 0.1f);
        m.At(hill.X, hill.Y, 0, () => TroopArtist.Rider(m, Pose.Strike(Job.Hero, 1), 0.2f, true, victor), ahead);
        for (int row = 0; row < 3; row++)
            for (int i = 0; i < 6; i++)
            {
                // Written for victors on the left; s = -1 mirrors it. The foremost men stand at
                // -1.7, -1.45 and -1.2, so nearer rows reach further toward the enemy.
                float x = -1.7f - i * 0.62f + row * 0.25f, y = -1.5f + row * 1.15f;
                var job = row == 0 ? Job.Archer : i % 4 == 3 ? Job.Mage : Job.Infantry;
                // Weapons up: they cheer.
                Man(s * x, y + m.Rng.Jitter(0.12f), job, victor, ahead, Pose.Strike(job, i % 2 == 0 ? 1 : 0), 2 + (i + row) % 3);
            }
        // Above the heads, not before them.
        foreach (var (x, y, high) in (ReadOnlySpan<(float, float, float)>)[(-1.35f, -0.2f, 1.55f), (-3.3f, -0.75f, 1.6f), (-5.1f, -0.1f, 1.55f)])
        {
            var p = At(s * x, y);
            m.Flag(p.X, p.Y, 0, high, 0.42f, victor);
        }
        // Without survivors the loop ends before its first pass. Otherwise eight men spread from
        // 1.5 to 5 in three lanes, the furthest of them archers.
        for (int i = 0; survivors && i < 8; i++)
            Man(s * (1.5f + i * 0.5f), -1.4f + i % 3 * 0.95f, i % 3 == 0 ? Job.Archer : Job.Infantry, beaten, ahead,
                Pose.Walk(i * 0.17f) with { Lean = 0.4f }, 2 + i % 2);
        Left(m, s, beaten, survivors ? 7 : 16);
    }

    /// <summary>What those who ran have thrown away.</summary>
    private static void Left(Mesh m, float s, Material colours, int things)
    {
        // Only the call without survivors passes more than 8 things, so the count also tells that
        // nobody got away.
        if (things > 8)
        {
            // Their banner still stands, askew.
            var banner = At(s * 2.4f, -0.6f);
            m.At(banner.X, banner.Y, 0, () => m.With(Matrix4x4.CreateRotationX(0.3f), () => m.Flag(0, 0, 0, 1.5f, 0.42f, colours)));
        }
        // Multiples of the golden ratio modulo 1 keep neighbours apart sideways: the first three
        // lie at 0.2, 2.92 and 1.24 before s mirrors them. Depth shrinks evenly with i, from 0.88
        // to 0.02 for 7 things and to -1.18 for 16, before the jitter.
        for (int i = 0; i < things; i++)
        {
            // Scattered, but none on top of another.
            var p = At(s * (0.2f + i * 0.618034f % 1 * 4.4f), 0.95f - (i + 0.5f) / things * (things > 8 ? 2.2f : 1) + m.Rng.Jitter(0.12f));
            float lean = i % 2 == 0 ? m.Rng.Range(0, 0.12f) : 0;
            // The leftmost matrix works first: tilt, spin by i radians, then move. A tilted rim of
            // radius 0.19 sinks by 0.19 * sin(lean), about 0.023 at 0.12, and the lift makes up
            // for just that.
            var lie = Matrix4x4.CreateRotationX(lean) * Matrix4x4.CreateRotationZ(i) * Matrix4x4.CreateTranslation(p.X, p.Y, 0.03f + 0.19f * MathF.Sin(lean));
            m.With(lie, () =>
            {
                if (i % 2 == 0)
                {
                    m.Lathe([(0, 0.05f), (0.08f, 0.05f), (0.17f, 0.02f), (0.19f, 0)], colours, 18, true, 0.6f);
                    m.Ball(new(0, 0, 0.05f), new(0.05f, 0.05f, 0.03f), Palette.Gold, 10);
                }
                else
                {
                    m.Beam(new(-0.3f, 0, 0), new(0.25f, 0, 0.02f), 0.035f, Palette.Wood);
                    m.Beam(new(0.25f, 0, 0.02f), new(0.42f, 0, 0.02f), 0.05f, Palette.Iron);
                }
            });
        }
    }

    private static void Smoke(SKCanvas c)
    {
        var r = new Rng(9);
        using var soft = new SKPaint { MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 22) };
        for (int i = 0; i < 26; i++)
        {
            soft.Color = new SKColor(70, 54, 86).WithAlpha((byte)r.Range(26, 60));
            c.DrawOval(r.Next() * W, r.Next() * H * 0.45f, r.Range(60, 150), r.Range(14, 34), soft);
        }
    }
}
