/*
 * Paints six backgrounds of camps, work and travel. Drawings pairs each name with a size, a light
 * and a method that fills the mesh, and Scene wraps them in a function that paints only when
 * called. That function lets Outdoors paint the view, darkens it if the light has stars, and
 * shades the border last. Stand and Keep come from Outdoors and place things by x across the
 * picture and y toward the viewer.
 */
namespace Bake;

using static Outdoors;

/// <summary>What lies behind lists of troops, which cover its upper half while they are short: where an army gathers, works, or has left.</summary>
public sealed class MusterGrounds : IArtist
{
    public IEnumerable<string> Sources =>
        ["vistas/MusterGrounds.cs", "vistas/Outdoors.cs", "vistas/Landscape.cs", "shapes", "town", "troops", "effects/Clouds.cs", "world/Mountains.cs"];

    /// <summary>
    /// Lamps are pixels and don't follow the model. In ground_spies the brazier at x = 0.3 shows at
    /// 546 / 2 + 0.3 * 116 = 308, so a change of width, scale or brazier needs a new lamp.
    /// </summary>
    public IEnumerable<Drawing> Drawings() =>
    [
        Scene("ground_muster", 800, 380, Daylight.Morning, 122, Muster),
        Scene("ground_left", 800, 512, Daylight.Dusk, 134, Deserted),
        Scene("ground_work", 640, 380, Daylight.Noon, 122, Work),
        Scene("ground_wait", 1080, 316, Daylight.Dusk, 122, Wait, new SKPoint(540, 262)),
        Scene("ground_trail", 816, 326, Daylight.Noon, 122, Trail),
        Scene("ground_spies", 546, 350, Daylight.Night, 116, Spies, new SKPoint(308, 170)),
    ];

    private static Drawing Scene(string name, int width, int height, Daylight light, float scale, Action<Mesh> draw, params SKPoint[] lamps) =>
        new("resources", "grounds", name, () =>
    {
        // Ground and sun are shares of the size: at 800 by 380 the ground lies at 270 and the sun
        // at (176, 76). The bitmap is handed to the caller, so only the canvas is disposed here.
        var b = new Outdoors(width, height, height * 0.71f, scale, light, new(width * 0.22f, height * 0.2f)).Paint(draw, lamps);
        using var c = new SKCanvas(b);
        // White words stand at the top of a night.
        if (light.Stars)
            using (var dark = new SKPaint
            {
                Shader = SKShader.CreateLinearGradient(default, new(0, height),
                [new(24, 16, 60, 200), new(24, 16, 60, 40), new(24, 16, 60, 60)],
                [0, 0.5f, 1], SKShaderTileMode.Clamp)
            }) c.DrawRect(0, 0, width, height, dark);
        // Sunk into the frame it lies in.
        using var p = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 26, Color = new(36, 18, 40, 150),
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 12)
        };
        // The stroke is centred on the picture's border, so only 13 of its 26 pixels fall inside,
        // softened by the blur.
        c.DrawRect(0, 0, width, height, p);
        return b;
    });

    /// <summary>
    /// Degrees to turn a figure: 45 faces the viewer, and a quarter turn either way from there
    /// gives 135 and 315.
    /// </summary>
    private const float Right = 135, Left = 315, Viewer = 45;

    /// <summary>
    /// The job picks the cloth, green for archers and blue for others. Each call draws a small
    /// jitter from the mesh's generator, so ranks aren't stiff, but one more man shifts the draws
    /// after him.
    /// </summary>
    private static void Man(Mesh m, float x, float y, Job job, int tier, float turn, float step = 0) =>
        Stand(m, x, y, () => Soldier.Draw(m, Kit.Of(job, tier).In(job == Job.Archer ? Palette.ClothGreen : Palette.ClothBlue), Pose.Walk(step)),
            turn + m.Rng.Jitter(7));

    private static void Banner(Mesh m, float x, float y) => Stand(m, x, y, () => m.Flag(0, 0, 0, 1.7f, 0.46f, Palette.ClothBlue));

    /// <summary>Ranks before the tents, and their captain on his horse.</summary>
    private static void Muster(Mesh m)
    {
        Keep(m, 6, -2.4f, -2.2f, 0.6f);
        Stand(m, 1.1f, -1.5f, () => m.Tent(1.3f, 1, 0.95f, Palette.ClothRed), 20);
        Stand(m, 2.8f, -1.4f, () => m.Tent(1.3f, 1, 0.95f, Palette.ClothBlue), 10);
        // Archers form the far rank and infantry the near one, shifted by 0.3, about half the
        // spacing, so that the archers show through the gaps.
        for (int row = 0; row < 2; row++)
            for (int i = 0; i < 7; i++)
                Man(m, -0.9f + i * 0.62f + row * 0.3f, 1.15f + row * 1.05f, row == 0 ? Job.Archer : Job.Infantry, 2 + i % 3, Left);
        // He stands ahead of the first men, at -1.75 against -0.9, in depth between the two ranks,
        // and looks the same way as they do.
        Stand(m, -1.75f, 1.9f, () => TroopArtist.Rider(m, Pose.Walk(0), 0.2f, true, Palette.ClothRed), Left);
        Banner(m, -1.25f, 1);
        Banner(m, 3.1f, 1);
    }

    /// <summary>Cold tents and a dying fire: everybody is away.</summary>
    private static void Deserted(Mesh m)
    {
        Stand(m, -2.3f, -0.4f, () => m.Tent(1.5f, 1.1f, 1.1f, Palette.ClothRed), 20);
        Stand(m, 2.3f, -0.5f, () => m.Tent(1.5f, 1.1f, 1.1f, Palette.ClothBlue), -20);
        // The scaling is inside Stand, so it enlarges scorched ground and fire about their own
        // spot and doesn't move them. This scene passes no lamp, so unlike the fire in Wait this
        // one gets no glow.
        Stand(m, 0, 0.9f, () => m.With(Matrix4x4.CreateScale(1.5f), () =>
        {
            m.Ball(default, new(0.36f, 0.36f, 0.012f), Palette.Soil, 24, 0); // scorched
            m.Campfire(0, 0);
        }));
        Stand(m, 1.4f, 1, () => m.SpearRack());
        Stand(m, -1.3f, 1.2f, () => m.Log(new(-0.3f, 0, 0.08f), new(0.3f, 0, 0.08f), 0.08f), Viewer);
        Banner(m, -0.8f, -0.7f);
    }

    /// <summary>The first to come sit by the fire until the others are there.</summary>
    private static void Wait(Mesh m)
    {
        Stand(m, -2.5f, -0.3f, () => m.Tent(1.3f, 1, 0.95f, Palette.ClothRed), 20);
        Stand(m, 2.5f, -0.3f, () => m.Tent(1.3f, 1, 0.95f, Palette.ClothGreen), -20);
        Stand(m, 0, 1.4f, () => m.Campfire(0, 0));
        // Three men on either side mirror each other and all turn toward the fire at x = 0.
        foreach (var (x, y, turn) in (ReadOnlySpan<(float, float, float)>)[(-2.2f, 1.6f, Right), (-0.85f, 1.6f, Right), (0.85f, 1.6f, Left),
            (2.2f, 1.6f, Left), (-3.8f, 1.5f, Right), (3.8f, 1.5f, Left)])
            Man(m, x, y, Job.Infantry, 3, turn);
        Banner(m, -1.35f, 0.3f);
        Banner(m, 0.45f, 0.3f);
    }

    /// <summary>Where heroes leave the road for the wild.</summary>
    private static void Trail(Mesh m)
    {
        Stand(m, -2.6f, -1.8f, () => m.RoundTower(0.5f, 1.3f, Palette.Stone));
        // Whatever is set here stands at the sides, leaving the middle between -2.3 and 1.6 open
        // for the way.
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-2.6f, 0.2f, 1.2f), (2.5f, 0, 1.3f), (3.1f, 0.8f, 1.1f), (-3.2f, 0.9f, 1.1f),
            (2, -1.6f, 1)])
            Stand(m, x, y, () => m.Pine(0, 0, size));
        Stand(m, -2.3f, 1.6f, () => m.Rocks(0, 0, 0.3f, 5));
        Stand(m, 2.4f, 1.8f, () => m.Rocks(0, 0, 0.22f, 4));
        Stand(m, 1.6f, 1.2f, () => m.Bush(0, 0, 0.2f));
    }

    /// <summary>Carts are loaded with all that the land gives.</summary>
    private static void Work(Mesh m)
    {
        Stand(m, -1.8f, -1.4f, () => m.WheatField(0, 0, 2.2f, 1.2f));
        Stand(m, 1.9f, -1.5f, () => Buildings.House(m, 1), 0);
        // The sacks are drawn by the cart's own callback, so they are scaled by 1.5 along with it.
        Stand(m, 0.5f, 1.3f, () => m.With(Matrix4x4.CreateScale(1.5f), () => m.Cart(() =>
        {
            for (int i = 0; i < 6; i++) m.Sack(m.Rng.Jitter(0.14f), m.Rng.Jitter(0.08f), 0.1f);
        })), Viewer);
        Stand(m, 2.1f, 1.2f, () =>
        {
            // Rows of 4, 3 and 2 logs. Each row moves half a spacing sideways and 0.17 up, so
            // touching rows have centres 0.197 apart, just over the 0.192 of two radii, and no log
            // cuts into another.
            for (int r = 0; r < 3; r++)
                for (int i = 0; i < 4 - r; i++)
                {
                    float y = -0.3f + i * 0.2f + r * 0.1f, z = 0.1f + r * 0.17f;
                    m.Log(new(-0.4f, y, z), new(0.4f, y, z), 0.096f);
                }
        }, Right);
        // The step comes from x, so no two of them are caught in the same stride.
        foreach (var (x, y, folk, turn) in (ReadOnlySpan<(float, float, Folk, float)>)[(-2, 1.5f, Folk.Carrier, Right), (-1.2f, 2, Folk.Maid, Right),
            (1.5f, 1.9f, Folk.Smith, Left), (-0.5f, 1.2f, Folk.Builder, Viewer)])
            Stand(m, x, y, () => Townsfolk.Draw(m, folk, Pose.Walk(x * 0.3f)), turn);
    }

    /// <summary>Somebody in a hood steals up to a castle by moonlight.</summary>
    private static void Spies(Mesh m)
    {
        Keep(m, 5, 1.7f, -1.6f, 0.75f);
        // The light of the gate shows where he is.
        Stand(m, 0.3f, 0.35f, () => m.Brazier(0, 0, 0, 1.3f));
        // As an archer he gets green cloth from Man. He walks right, toward the brazier and the
        // castle, with bushes behind and before him.
        Man(m, -0.35f, 1.5f, Job.Archer, 2, Right, 0.3f);
        Stand(m, -1.3f, 1.3f, () => { m.Bush(0, 0, 0.3f); m.Bush(0.35f, 0.1f, 0.24f); });
        Stand(m, 0.5f, 1.7f, () => m.Bush(0, 0, 0.26f));
    }
}
