/*
 * Paints backdrops that leave a place free for something to be shown on. Paint makes the sunny and
 * the wild clearing by the same steps, with wild choosing seeds, ground, light and plants, and
 * Edge filling the mesh around the free place. Yard builds its picture from back to front instead,
 * rendering the woods and the wall as separate meshes so that haze can lie between them.
 */
namespace Bake;

/// <summary>Pieces of the world map to show one of its things on: a sunny clearing, and a gloomy one for monsters.</summary>
public sealed class Clearings : IArtist
{
    private const int W = 720, H = 400;
    private const float Scale = 96;

    public IEnumerable<string> Sources => ["vistas", "land/Meadow.cs", "shapes", "town"];

    public IEnumerable<Drawing> Drawings() =>
    [
        new("fieldobjects.bndl", "clearings", "clearing_sunny", () => Paint(false)) { Density = 200 },
        new("resources", "yard", "clearing_yard", Yard),
        new("fieldobjects.bndl", "clearings", "clearing_wild", () => Paint(true)) { Density = 200 },
    ];

    private static SKBitmap Paint(bool wild)
    {
        var meadow = new Meadow(wild ? 31 : 17, p =>
        {
            // The second value starts at 0.75 in the wild or 0.32 in the sun and reaches 0 at 0.34
            // or 0.15 of the picture, so its patch is about 245 or 105 pixels wide to either side.
            float off = new Vector2((p.X - W / 2f) / W, (p.Y - H * 0.62f) / H).Length();
            return new(0.62f - off * 0.5f, Math.Clamp((wild ? 0.75f : 0.32f) - off * 2.2f, 0, 1), wild ? 0.35f : 0.1f);
        });
        var b = meadow.Paint(SKRectI.Create(0, 0, W, H));
        using var c = new SKCanvas(b);
        var m = new Mesh { Rng = new(wild ? 5u : 8u) };
        Edge(m, wild);
        using (var wood = Renderer.Render(m, new() { Scale = Scale, Cast = 0.45f, Frame = (W, H, W / 2f, H * 0.6f) }).Flat())
            c.DrawBitmap(wood, 0, 0, new SKSamplingOptions());
        // A gradient needs as many positions as colours: the wild has two of each, the sunny
        // clearing three. Change both lists together.
        using var light = new SKPaint
        {
            BlendMode = SKBlendMode.SoftLight,
            Shader = SKShader.CreateLinearGradient(new(0, 0), new(W, H), wild ? [new(190, 150, 220, 120), new(60, 40, 110, 190)]
            : [new(255, 226, 150, 170), new(255, 220, 170, 20), new(80, 50, 130, 110)], wild ? [0, 1] : [0, 0.5f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawRect(0, 0, W, H, light);
        using var rim = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new(W / 2f, H / 2f), W * 0.62f,
            [SKColors.Transparent, SKColors.Transparent, new(26, 12, 44, (byte)(wild ? 190 : 110))], [0, 0.55f, 1], SKShaderTileMode.Clamp)
        };
        c.DrawRect(0, 0, W, H, rim);
        return b;
    }

    /// <summary>Behind a building in its frame: a lawn before the town's wall, with woods beyond it.</summary>
    private static SKBitmap Yard()
    {
        const int wide = 440, high = 500;
        var b = new Meadow(23, p => new(0.62f, Math.Clamp(0.6f - new Vector2((p.X - wide / 2f) / wide, (p.Y - high * 0.74f) / high).Length() * 1.6f, 0, 1),
            0.15f)).Paint(SKRectI.Create(0, 0, wide, high));
        using var c = new SKCanvas(b);
        // Each call renders a mesh by itself and lays it over all that was put before, so the
        // calls must go from far to near.
        void Put(Mesh m)
        {
            using var all = Renderer.Render(m, new() { Scale = 74, Cast = 0.45f, Frame = (wide, high, wide / 2f, high * 0.7f) }).Flat();
            c.DrawBitmap(all, 0, 0, new SKSamplingOptions());
        }
        // The three colours are evenly spaced: top at the upper edge, foot halfway down at 250
        // pixels, and nothing left at the lower edge.
        void Haze(SKColor top, SKColor foot)
        {
            using var air = new SKPaint
            {
                Shader = SKShader.CreateLinearGradient(default, new(0, high), [top, foot, foot.WithAlpha(0)],
                SKShaderTileMode.Clamp)
            };
            c.DrawRect(0, 0, wide, high, air);
        }
        var far = new Mesh { Rng = new(6) };
        for (int row = 0; row < 4; row++)
            for (int i = -3; i <= 3; i++)
            {
                // Odd rows shift by 0.6, about half the spacing of 1.25, so their trees fill the
                // gaps of the row before them.
                float x = i * 1.25f + row % 2 * 0.6f, y = -4.4f - row * 1.25f;
                far.At((-x + y) * 0.70711f, (x + y) * 0.70711f, 0, () =>
                {
                    if ((i + row) % 2 == 0) far.Pine(0, 0, 1.7f);
                    else far.Tree(0, 0, 1.4f);
                }, 0, 1.2f);
            }
        Put(far);
        Haze(new(226, 236, 240, 215), new(240, 236, 200, 90));
        var m = new Mesh { Rng = new(4) };
        // Two arms of the wall meet behind the building. No roof stands there, which would seem to be one of the building's own.
        for (int i = 0; i < 4; i++)
        {
            // Pieces 1.1 long are set 1.1 apart and so join without a gap. The battlements start
            // at 0.62, the height of the wall, and must follow it if it changes.
            m.StoneBlock(-2.6f, -1.85f + i * 1.1f, 0, 0.3f, 1.1f, 0.62f, Palette.Stone, 0.17f);
            m.StoneBlock(-1.85f + i * 1.1f, -2.6f, 0, 1.1f, 0.3f, 0.62f, Palette.Stone, 0.17f);
            m.Battlement(-2.6f, -1.85f + i * 1.1f, 0.62f, 0.3f, 1.1f, Palette.Stone);
            m.Battlement(-1.85f + i * 1.1f, -2.6f, 0.62f, 1.1f, 0.3f, Palette.Stone);
        }
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-2.1f, 1.2f), (1.3f, -2.1f), (-2.1f, 0.2f), (0.3f, -2.1f)]) m.Tree(x, y, 0.75f);
        Put(m);
        // A little paler than the building, which stands out so.
        Haze(new(255, 226, 170, 90), new(250, 226, 170, 34));
        return b;
    }

    /// <summary>Trees and stones around the place that stays free.</summary>
    private static void Edge(Mesh m, bool wild)
    {
        for (int i = 0; i < 150; i++)
        {
            // Across the picture and toward the viewer, in units of the model.
            float x = m.Rng.Jitter(4.2f), y = m.Rng.Range(-4.4f, 3.4f);
            // Below 1 lies inside an oval, 2.9 to either side, 2.5 deep at the back and 3.2 in
            // front. The second test also clears the strip toward the viewer: x = 0, y = 3.4 gives
            // 1.09, outside the oval, yet a tree there would hide what is shown.
            float free = new Vector2(x / 2.9f, (y + 0.1f) / (y < 0 ? 2.5f : 3.2f)).Length();
            if (free < 1 || (y > 0 && MathF.Abs(x) < 2.6f)) continue;
            var p = new Vector2(-x + y, x + y) * 0.70711f;
            // The kind goes by index and the first match wins: 45 gives rocks, not a bush.
            // Rejected places use up their index too, so the shares are only rough.
            float s = m.Rng.Range(0.75f, 1.15f);
            if (i % 9 == 0) m.Rocks(p.X, p.Y, m.Rng.Range(0.12f, 0.22f));
            else if (i % 5 == 0) m.Bush(p.X, p.Y, m.Rng.Range(0.12f, 0.2f));
            else if (wild || i % 3 == 0) m.Pine(p.X, p.Y, s * 1.15f);
            else m.Tree(p.X, p.Y, s, i % 4 == 0 ? Palette.Autumn : null);
        }
        if (!wild) return;
        // These are the mesh's own axes, without the turn used for the trees. The log ends up
        // about 1.8 units left of the middle and the pale limbs 1.5 to 2 right of it, inside the
        // oval that the loop keeps free.
        m.Log(new(1.3f, -1.1f, 0.08f), new(1.9f, -0.8f, 0.08f), 0.1f);
        for (int i = 0; i < 7; i++)
            m.Limb(new(-1.3f + i * 0.12f, 1.5f, 0.03f), new(-1.2f + i * 0.12f, 1.75f + i % 2 * 0.1f, 0.05f), 0.025f, 0.02f, Palette.ClothCream);
    }
}
