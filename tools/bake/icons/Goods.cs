/*
 * Draws food, building materials, money and the spoils of monsters, for the most part from fixed
 * layouts. Food and Meal share the private Apple and Loaf, and Coins uses Coin for the piece that
 * leans on the hoard. Where a method takes a material, the same shape serves for different goods;
 * the equipment icons call Ingots and Ore this way. Coins also draws numbers from the mesh's Rng,
 * so its result depends on the state of that generator.
 */
namespace Bake;

/// <summary>Resources, coins and gems.</summary>
public static class Goods
{
    public static void Food(Mesh m)
    {
        for (int i = 0; i < 7; i++) // sheaf
        {
            float a = (i - 3) * 0.19f;
            // Tops fan out along one diagonal and roots spread slightly the opposite way, so the
            // stalks cross low down like a tied sheaf. Odd stalks are moved by -0.12 in x and y,
            // which gives the sheaf a second row.
            Vector3 top = new(-a * 0.62f - i % 2 * 0.12f, a * 0.62f - i % 2 * 0.12f, 0.86f - a * a * 0.35f), root = new(a * 0.2f, -a * 0.2f, 0);
            m.Limb(root, top, 0.035f, 0.025f, Palette.Wheat, 6, 0.35f);
            // Five pairs of grains start at 0.72 of the stalk and end at 1.06, just past its tip.
            for (int k = 0; k < 5; k++)
                foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                    m.Ball(root + (top - root) * (0.72f + k * 0.085f) + new Vector3(-s * 0.045f, s * 0.045f, 0), new(0.058f, 0.058f, 0.075f),
                        Palette.Wheat, 8, 0.55f + k * 0.1f);
        }
        m.At(0, 0, 0.36f, () => m.Lathe([(0.13f, 0), (0.15f, 0.04f), (0.13f, 0.09f)], Palette.ClothRed, 14));
        Apple(m, new(0.38f, 0.02f, 0.14f), 0.17f);
        Loaf(m, new(0.22f, 0.36f, 0.12f), 1);
    }

    /// <summary>A loaf and an apple: what still reads as food at 32 pixels.</summary>
    public static void Meal(Mesh m)
    {
        Loaf(m, new(-0.1f, 0.12f, 0.2f), 1.7f);
        Apple(m, new(0.32f, -0.26f, 0.2f), 0.25f);
    }

    private static void Apple(Mesh m, Vector3 c, float r)
    {
        m.Ball(c, new(r, r, r * 0.95f), Palette.ClothRed, 18, 0.6f);
        m.Beam(c + new Vector3(0, 0, r * 0.9f), c + new Vector3(-0.01f, 0.03f, r * 1.5f), 0.03f, Palette.Wood);
        m.Ball(c + new Vector3(0.02f, r * 0.5f, r * 1.4f), new(0.035f, r * 0.5f, 0.035f), Palette.Leaf, 8, 0.8f);
    }

    /// <summary>
    /// The factor k scales offsets as well as sizes, so the three slashes stay on the crust
    /// whatever the size of the loaf.
    /// </summary>
    private static void Loaf(Mesh m, Vector3 c, float k)
    {
        m.Ball(c, new Vector3(0.2f, 0.26f, 0.15f) * k, Palette.LightWood, 18, 0.5f);
        for (int i = -1; i <= 1; i++)
            m.Beam(c + new Vector3(0.12f, -0.06f + i * 0.11f, 0.11f) * k, c + new Vector3(-0.02f, 0.06f + i * 0.11f, 0.145f) * k,
                0.035f * k, Palette.ClothCream, 0.8f);
    }

    public static void Wood(Mesh m)
    {
        for (int r = 0; r < 2; r++)
            for (int i = 0; i < 2 - r; i++)
            {
                // Two logs lie below and one rests in the hollow between them. The centres are
                // about 0.358 apart on the slope, just over twice the radius of 0.175, so the logs
                // do not cut into each other.
                float y = -0.18f + i * 0.36f + r * 0.18f, z = 0.18f + r * 0.31f;
                m.Log(new(-0.4f, y, z), new(0.35f, y, z), 0.175f);
                for (int k = 0; k < 2; k++)
                    m.With(Solids.Frame(new(0.447f, y, z), Vector3.UnitX),
                        () => m.Lathe([(0.055f + k * 0.05f, 0), (0.065f + k * 0.05f, 0.012f), (0.075f + k * 0.05f, 0)], Palette.Wood, 16, true, 0.8f));
            }
        m.Ball(new(0.1f, 0.34f, 0.42f), new(0.1f, 0.05f, 0.05f), Palette.Leaf, 8, 0.8f);
    }

    public static void Stone(Mesh m)
    {
        m.Box(new(-0.18f, -0.12f, 0.17f), new(0.48f, 0.42f, 0.34f), Palette.Stone, 0.05f, 0.5f);
        m.At(0.2f, 0.25f, 0, () => m.Box(new(0, 0, 0.15f), new(0.42f, 0.36f, 0.3f), Palette.Stone, 0.05f, 0.75f), 12);
        m.At(-0.06f, -0.02f, 0.34f, () => m.Box(new(0, 0, 0.14f), new(0.42f, 0.38f, 0.28f), Palette.Stone, 0.05f, 0.85f), 25);
        m.Boulder(new(0.36f, -0.15f, 0.07f), new(0.1f), Palette.Stone, 8, 0.2f);
    }

    public static void Ingots(Mesh m, Material metal)
    {
        void Bar(float x, float y, float z, float turn) =>
            m.At(x, y, z, () => m.Pillow(0.68f, 0.3f, 0.03f, [(0, 0), (0.045f, 0.15f), (0.065f, 0.17f)], metal, true, 0.6f, 2), turn);
        Bar(0, -0.19f, 0, 0);
        Bar(0, 0.17f, 0, 0);
        // The third bar's base is at 0.17, the height of the two below, and it lies across the gap
        // between them. Changing the bar's profile height means changing this too.
        Bar(0, 0, 0.17f, 12);
    }

    /// <param name="wealth">1 to 4: from a few coins to a hoard.</param>
    public static void Coins(Mesh m, Material metal, int wealth = 3)
    {
        (float X, float Y, int N)[] stacks = [(-0.2f, -0.2f, 8), (-0.12f, 0.22f, 5), (0.25f, -0.12f, 4), (-0.42f, 0.1f, 10), (0.1f, -0.5f, 6)];
        // Wealth 1, 2, 3 and 4 take the first 1, 2, 4 and 5 stacks, so the order of the array
        // decides what a poorer pile shows. Larger values stay at 5, zero takes none, and a
        // negative value makes AsSpan throw.
        foreach (var (x, y, n) in stacks.AsSpan(0, Math.Min(wealth + 1, 5) - (wealth < 3 ? 1 : 0)))
            for (int i = 0; i < n; i++)
                m.At(x + m.Rng.Jitter(0.014f), y + m.Rng.Jitter(0.014f), i * 0.072f,
                    () => m.Lathe([(0.19f, 0), (0.2f, 0.012f), (0.2f, 0.054f), (0.185f, 0.068f), (0.15f, 0.068f), (0.14f, 0.055f), (0, 0.055f)], metal, 22,
                    true, 0.6f));
        // The leaning coin stands outside the loop and is drawn at every wealth, even when there
        // are no stacks.
        m.At(0.33f, 0.3f, 0.2f, () => m.With(Solids.Frame(default, new Vector3(0.85f, 0.6f, 0.45f)), () => Coin(m, metal)));
    }

    /// <summary>A coin lying on the xy plane, face up.</summary>
    private static void Coin(Mesh m, Material metal)
    {
        m.Lathe([(0, -0.03f), (0.2f, -0.03f), (0.21f, 0), (0.2f, 0.035f), (0.16f, 0.035f), (0.15f, 0.02f), (0, 0.02f)], metal, 26, true, 0.7f);
        m.Lathe([(0.09f, 0.02f), (0.05f, 0.045f), (0, 0.05f)], metal, 5, false, 0.9f);
    }

    public static void BigCoin(Mesh m, Material metal, Vector2[]? device = null) => m.Facing(() =>
    {
        m.Lathe([(0, -0.05f), (0.48f, -0.05f), (0.5f, 0), (0.48f, 0.06f), (0.42f, 0.07f), (0.39f, 0.03f), (0, 0.03f)], metal, 40, true, 0.65f);
        // Without a device the coin bears a five-pointed star. The scale of 0.54 brings its radius
        // of 0.5 down to 0.27, inside the flat field of 0.39; a device reaching beyond about 0.72
        // would run into the rim.
        m.At(0, 0, 0.05f, () => m.Token((device ?? Stencils.Star(5, 0.5f, 0.23f)).Scaled(0.54f), 0.08f, metal, 0.8f, 0.3f, 0.02f));
    }, 24);

    /// <summary>Rough pieces a monster leaves or a forge wants.</summary>
    public static void Ore(Mesh m, Material metal)
    {
        foreach (var (x, y, r) in (ReadOnlySpan<(float, float, float)>)[(0, 0, 0.34f), (0.32f, 0.12f, 0.2f), (-0.04f, 0.36f, 0.22f)])
        {
            m.Boulder(new(x, y, r * 0.8f), new(r), Palette.Rock, 10, 0.25f);
            for (int i = 0; i < 7; i++)
            {
                // Height z cycles through 0.15, 0.45 and 0.75, and the square root makes the
                // direction unit length, so the nuggets sit at 0.92 of the rock's radius on its
                // upper half. A z above 1 would give NaN.
                float a = i * 2.4f, z = 0.15f + i % 3 * 0.3f;
                m.Boulder(new Vector3(x, y, r * 0.8f) + new Vector3(MathF.Cos(a) * MathF.Sqrt(1 - z * z), MathF.Sin(a) * MathF.Sqrt(1 - z * z), z) * r * 0.92f,
                    new(r * 0.24f), metal, 6, 0.2f);
            }
        }
    }

    public static void Hide(Mesh m, Material hide) => m.Facing(() =>
    {
        Vector2[] cut = [new(0, 0.5f), new(-0.14f, 0.36f), new(-0.42f, 0.46f), new(-0.3f, 0.14f), new(-0.32f, -0.14f), new(-0.46f, -0.42f), new(-0.16f, -0.36f),
            new(0, -0.56f), new(0.16f, -0.36f), new(0.46f, -0.42f), new(0.32f, -0.14f), new(0.3f, 0.14f), new(0.42f, 0.46f), new(0.14f, 0.36f)];
        m.Token(cut, 0.07f, hide, 0.6f, 0.1f, 0.04f);
        // The expression i % 2 * 2 - 1 alternates between -1 and 1, so the marks zigzag down the
        // middle.
        for (int i = 0; i < 5; i++) m.Ball(new(0.03f * (i % 2 * 2 - 1), 0.26f - i * 0.13f, 0.06f), new(0.05f, 0.055f, 0.02f), hide, 10, 0.1f);
    });

    public static void Fang(Mesh m, Material bone) => m.Facing(() =>
    {
        foreach (var (x, k) in (ReadOnlySpan<(float, float)>)[(-0.18f, 1), (0.2f, 0.72f)])
        {
            Vector3 P(float u) => new(x - 0.2f * u * u * k, 0.4f * k - u * 0.95f * k, 0);
            // Short limbs follow the curve of P, which bends toward -x with the square of u.
            // Dividing by 7.5 rather than 7 leaves the larger fang a tip of 0.01 instead of zero
            // width.
            for (int i = 0; i < 7; i++) m.Limb(P(i / 7f), P((i + 1) / 7f), 0.15f * k * (1 - i / 7.5f), 0.15f * k * (1 - (i + 1) / 7.5f), bone, 14, 0.65f);
            m.At(x, 0.42f * k, 0, () => m.With(Solids.Basis(default, Vector3.UnitX, -Vector3.UnitZ, Vector3.UnitY),
                () => m.Lathe([(0.17f * k, -0.07f), (0.19f * k, 0), (0.15f * k, 0.06f), (0, 0.08f)], Palette.Gold, 16)));
        }
    });

    public static void Feather(Mesh m, Material plume) => m.Leaning(() =>
    {
        m.Limb(new(0, 0, -0.6f), new(0, 0, 0.5f), 0.022f, 0.01f, Palette.ClothCream, 8, 0.9f);
        for (int i = 0; i < 18; i++)
            foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            {
                // Barb length is a product of two curves: the sine rises until i = 9 and then
                // holds, while the second factor keeps falling to about 0.31. The vane therefore
                // starts narrow at 0.077, is widest near i = 7 at 0.17, and tapers to 0.06 at the
                // top.
                float z = -0.35f + i * 0.047f, w = 0.2f * MathF.Sin(MathF.Min(1, (i + 3) / 12f) * MathF.PI * 0.5f) * (1 - i * i / 420f);
                m.Limb(new(0, 0, z), new(0.01f, s * w, z + 0.17f), 0.034f, 0.014f, plume, 8, 0.35f + i % 3 * 0.25f);
            }
    });
}
