/*
 * Builds small menu scenes, objects and people by adding simple solids to the Mesh the caller
 * hands in; nothing is returned, so the changed mesh is the result. Two frames are in use. Castle,
 * Bin and Barrel stand on the ground with z up, while scenes wrapped in Facing are laid out with y
 * up and z toward the viewer. Bubble and Bust are shared parts that do not call Facing, so their
 * callers have to supply that frame. At places whatever its callback adds, and nested calls build
 * on each other.
 */
namespace Bake;

/// <summary>Small scenes and people for menus.</summary>
public static partial class Places
{
    /// <summary>
    /// The body is 0.72 wide, so its walls lie 0.36 from the centre. Door, towers and battlements
    /// repeat that measure as plain numbers and must be changed along with it.
    /// </summary>
    public static void Castle(Mesh m)
    {
        // Wall, window and roof sizes scale with r and h. The roof starts at h + 0.1, just under
        // the wall top at h + 0.12, so no gap shows, and it ends at h + 0.1 + 3r. For the main
        // tower that is 0.85 + 0.1 + 0.69 = 1.64.
        void Tower(float x, float y, float r, float h, Material roof)
        {
            m.At(x, y, 0, () =>
            {
                m.Lathe([(r * 1.08f, 0), (r, 0.08f), (r, h), (r * 1.16f, h + 0.04f), (r * 1.16f, h + 0.12f), (0, h + 0.12f)], Palette.Stone, 18, true, 0.65f);
                m.At(0, 0, h + 0.1f, () => m.Lathe([(r * 1.3f, 0), (r * 0.7f, r * 1.5f), (0, r * 3)], roof, 14, false, 0.6f));
                // Centred at 0.97 of the radius, the pane is partly sunk into the wall. The
                // closing 45 turns it to the diagonal between two sides of the castle.
                m.At(0, 0, h * 0.6f, () => { m.Box(new(r * 0.97f, 0, 0), new(0.04f, r * 0.4f, r * 0.8f), Palette.Window, 0.01f); }, 45);
            });
        }
        m.Block(0, 0, 0, 0.72f, 0.72f, 0.42f, Palette.Stone, 0.03f, 0.55f);
        // Battlements stand on two sides of the body: s = 0 fixes x at 0.33 and steps y through
        // -0.27, -0.09, 0.09 and 0.27, and s = 1 swaps the two. Their base of 0.42 is the body's
        // height.
        for (int i = 0; i < 4; i++)
            for (int s = 0; s < 2; s++)
                m.Block(s == 0 ? 0.33f : -0.27f + i * 0.18f, s == 0 ? -0.27f + i * 0.18f : 0.33f, 0.42f, 0.1f, 0.1f, 0.1f, Palette.Stone, 0.02f, 0.8f);
        m.At(0.36f, 0, 0, () => m.Box(new(0.01f, 0, 0.15f), new(0.05f, 0.24f, 0.3f), Palette.Wood, 0.02f, 0.5f));
        Tower(-0.1f, -0.1f, 0.23f, 0.85f, Palette.RoofBlue);
        Tower(0.36f, -0.36f, 0.15f, 0.55f, Palette.RoofBlue);
        Tower(-0.36f, 0.36f, 0.15f, 0.55f, Palette.RoofBlue);
        Tower(0.36f, 0.36f, 0.15f, 0.48f, Palette.RoofRed);
        // Shares the main tower's x and y and starts at 1.55, a little below the roof tip at 1.64,
        // so that it is rooted in the roof.
        m.Flag(-0.1f, -0.1f, 1.55f, 0.3f, 0.17f, Palette.ClothRed);
    }

    /// <summary>A round of land and sea with hills, woods and a road marker.</summary>
    public static void Globe(Mesh m) => m.Facing(() =>
    {
        m.Ball(default, new(0.5f), Palette.Water with { Gloss = 0.8f }, 36, 0.55f);
        // Land is the surface where this function is zero, negative being inside. The clamp keeps
        // its radius between 0.505 - 0.022 = 0.483 and 0.505 + 0.033 = 0.538; where it falls below
        // the water's 0.5, sea shows. The box of 0.62 has to stay larger than the highest hill.
        m.Skin(p =>
        {
            // Noise is read by direction, so land height does not depend on the depth of p. The
            // lower limit of 0.01 avoids a division by zero at the centre.
            var d = p / Math.Max(0.01f, p.Length());
            return p.Length() - 0.505f - 0.11f * Math.Clamp(Noise.Fbm(d * 2.1f + new Vector3(4.1f, 1.7f, 2.2f)) * 4 - 0.15f, -0.2f, 0.3f);
        }, new(-0.62f), new(0.62f), 64, Palette.Grass, p => 0.5f + Noise.Fbm(p * 6) * 0.8f);
        m.Torus(0.56f, 0.03f, Palette.Gold, 0.7f, 48);
    }, 20, 12);

    /// <summary>
    /// The sign of tail, 1 or -1, chooses the side on which the tail hangs and leans. For w = 0.66
    /// and tail = 1 it is rooted at x = 0.158 and its tip lies 0.15 further right.
    /// </summary>
    private static void Bubble(Mesh m, float x, float y, float z, float w, float h, Material mat, int tail) => m.At(x, y, z, () =>
    {
        m.Token(Stencils.Rounded(w, h, h * 0.4f, 6), 0.12f, mat, 0.75f, 0.1f);
        // Mirroring moves the tip but not the two base points, so the corners keep the same
        // winding on both sides. The base reaches 0.06 above the bubble's lower edge to join it.
        m.At(tail * w * 0.24f, -h * 0.5f, 0, () => m.Token([new(tail * 0.15f, -0.14f), new(0.09f, 0.06f), new(-0.09f, 0.06f)], 0.11f, mat, 0.7f, 0.1f));
    });

    /// <summary>What is said in one script is answered in another.</summary>
    public static void Tongues(Mesh m) => m.Facing(() =>
    {
        void Stroke(float x, float y, float u, float v, Material ink) => m.Limb(new(x, y, 0), new(u, v, 0), 0.045f, 0.045f, ink, 10, 0.5f);
        Bubble(m, 0.22f, 0.22f, -0.1f, 0.66f, 0.58f, Palette.ClothRed, 1);
        m.At(0.27f, 0.25f, 0.02f, () =>
        {
            Stroke(-0.17f, 0.1f, 0.17f, 0.1f, Palette.ClothCream); Stroke(0, 0.1f, 0, 0.19f, Palette.ClothCream);
            Stroke(0.1f, 0.08f, -0.14f, -0.18f, Palette.ClothCream); Stroke(-0.1f, 0.08f, 0.14f, -0.18f, Palette.ClothCream);
        });
        // A z of 0.08 against -0.1 puts this bubble in front of the first where they overlap. Its
        // strokes are placed separately and must move with it.
        Bubble(m, -0.2f, -0.14f, 0.08f, 0.66f, 0.6f, Palette.ClothCream, -1);
        m.At(-0.2f, -0.13f, 0.18f, () =>
        {
            Stroke(-0.15f, -0.18f, 0, 0.19f, Palette.ClothBlue); Stroke(0, 0.19f, 0.15f, -0.18f, Palette.ClothBlue);
            Stroke(-0.09f, -0.05f, 0.09f, -0.05f, Palette.ClothBlue);
        });
    }, -8);

    /// <summary>What lands in here is gone.</summary>
    /// <summary>A wooden tub with letters that nobody needs any more.</summary>
    public static void Bin(Mesh m)
    {
        // Fourteen staves lean outward from radius 0.27 to 0.36. At the foot neighbours are about
        // 0.12 apart and 0.136 thick, so the wall closes; fewer staves would leave slits. The i %
        // 3 term varies the last argument so that no two neighbours match, the last and first
        // included.
        for (int i = 0; i < 14; i++)
            m.At(0, 0, 0, () => m.Limb(new(0.27f, 0, 0.04f), new(0.36f, 0, 0.64f), 0.068f, 0.088f, Palette.LightWood, 8, 0.35f + i % 3 * 0.2f), i * 360f / 14);
        // Each hoop's radius follows the flare: at z = 0.16 the outside of the staves is at about
        // 0.36, so 0.365 just clears it.
        foreach (var (z, r) in (ReadOnlySpan<(float, float)>)[(0.16f, 0.365f), (0.5f, 0.42f)])
            m.Lathe([(r, z - 0.045f), (r + 0.025f, z), (r, z + 0.045f)], Palette.Iron, 28, true, 0.7f);
        foreach (var (x, y, z, r) in (ReadOnlySpan<(float, float, float, float)>)
            [(0.13f, -0.14f, 0.74f, 0.17f), (0.1f, 0.17f, 0.72f, 0.16f), (-0.15f, 0, 0.8f, 0.19f)])
            m.Boulder(new(x, y, z), new(r), Relief.Parchment, 9);
    }

    public static void Bubbles(Mesh m) => m.Facing(() =>
    {
        Bubble(m, 0.16f, 0.2f, -0.12f, 0.72f, 0.5f, Palette.ClothBlue, 1);
        Bubble(m, -0.14f, -0.08f, 0.05f, 0.78f, 0.54f, Palette.ClothCream, -1);
        m.At(-0.14f, -0.08f, 0.12f, () =>
        {
            for (int i = -1; i <= 1; i++) m.Ball(new(i * 0.2f, 0, 0), new(0.065f, 0.065f, 0.03f), Palette.Leather, 14, 0.5f);
        });
    }, -10);

    public static void Bookmark(Mesh m) => m.Facing(() =>
    {
        m.Token([new(0.26f, 0.5f), new(-0.26f, 0.5f), new(-0.26f, -0.5f), new(0, -0.28f), new(0.26f, -0.5f)], 0.1f, Palette.ClothRed, 0.6f, 0.08f);
        m.At(0, 0.14f, 0.08f, () => m.Token(Stencils.Star(5, 0.19f, 0.09f), 0.06f, Palette.Gold, 0.8f, 0.25f));
    });

    public static void Barrel(Mesh m)
    {
        // The outline climbs the outside, crosses the rim at 0.75 and drops inside to 0.6, which
        // leaves the lid sunk by 0.15.
        m.Lathe([(0.28f, 0), (0.36f, 0.3f), (0.36f, 0.45f), (0.28f, 0.75f), (0.25f, 0.75f), (0.25f, 0.6f), (0, 0.6f)], Palette.LightWood, 14, false, 0.45f);
        // Around both hoops the wood has a radius of about 0.32, so bands of 0.35 stand out from
        // it.
        foreach (float z in (ReadOnlySpan<float>)[0.12f, 0.56f])
            m.At(0, 0, z, () => m.Lathe([(0.33f, 0), (0.35f, 0.01f), (0.35f, 0.07f), (0.33f, 0.08f)], Palette.Iron, 28));
    }

    /// <summary>Head and shoulders; y is up and z toward the viewer.</summary>
    /// <param name="falls">Whether the hair reaches the shoulders.</param>
    private static void Bust(Mesh m, Material cloth, Material hair, bool falls = false)
    {
        // Lathe turns its outline about z. The scale comes first and flattens the lathe's own y,
        // which the basis then maps to depth while its z becomes up. In the other order the scale
        // would squash the height instead.
        void Turned(float deep, params (float, float)[] outline) => m.With(Matrix4x4.CreateScale(1, deep, 1)
            * Solids.Basis(default, Vector3.UnitX, -Vector3.UnitZ, Vector3.UnitY), () => m.Lathe(outline, cloth, 36, true, 0.6f));
        Turned(0.6f, (0, -0.57f), (0.3f, -0.56f), (0.39f, -0.5f), (0.42f, -0.4f), (0.39f, -0.27f), (0.3f, -0.17f), (0.17f, -0.11f), (0.1f, -0.08f));
        m.Limb(new(0, -0.16f, 0), new(0, 0.05f, 0.01f), 0.095f, 0.09f, Palette.Skin, 16, 0.4f);
        // A torus lies flat in x and y; 1.35 radians, about 77 degrees, tips it nearly level so
        // that it rings the neck.
        m.At(0, -0.11f, 0.02f, () => m.With(Matrix4x4.CreateRotationX(1.35f), () => m.Torus(0.14f, 0.035f, Palette.Gold, 0.7f, 28)));
        m.Ball(new(0, 0.17f, 0.03f), new(0.2f, 0.235f, 0.2f), Palette.Skin, 28, 0.65f);
        m.Ball(new(0, 0.125f, 0.228f), new(0.026f, 0.03f, 0.025f), Palette.Skin, 12, 0.8f);
        // The hair parts at one side.
        m.Ball(new(0, 0.24f, -0.04f), new(0.235f, 0.215f, 0.21f), hair, 28, 0.55f);
        // Both locks start from the same point left of the middle, which makes the parting.
        m.Limb(new(-0.09f, 0.4f, 0.1f), new(0.19f, 0.24f, 0.13f), 0.075f, 0.045f, hair, 16, 0.7f);
        m.Limb(new(-0.09f, 0.4f, 0.1f), new(-0.2f, 0.23f, 0.1f), 0.07f, 0.045f, hair, 16, 0.6f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            m.Ball(new(s * 0.08f, 0.175f, 0.212f), new(0.026f, 0.038f, 0.014f), Palette.DarkGap, 12, 0);
            // Long hair hangs where the ears would be, so ears are added just for short hair.
            if (falls) m.Limb(new(s * 0.2f, 0.24f, 0), new(s * 0.235f, -0.16f, 0.06f), 0.075f, 0.085f, hair, 18, 0.55f);
            else m.Ball(new(s * 0.205f, 0.14f, 0.03f), new(0.035f, 0.055f, 0.035f), Palette.Skin, 12, 0.5f);
        }
    }

    public static void Person(Mesh m) => m.Facing(() => Bust(m, Palette.ClothBlue, Palette.Wood), 14, -2);

    public static void People(Mesh m) => m.Facing(() =>
    {
        m.At(0.24f, 0.1f, -0.36f, () => Bust(m, Palette.ClothGreen, Palette.Leather));
        m.At(-0.2f, -0.04f, 0.1f, () => Bust(m, Palette.ClothRed, Palette.Wheat, true));
    }, 6, -2);

    /// <summary>Two bent arrows that chase each other.</summary>
    public static void Turning(Mesh m) => m.Facing(() =>
    {
        var mat = Relief.Colours["blue"];
        // The second pass repeats the arrow half a turn round. Nine pieces of 0.24 radians cover
        // 0.35 to 2.51, less than half a circle, which leaves a gap between the arrows.
        for (int s = 0; s < 2; s++)
            m.At(0, 0, 0, () =>
            {
                for (int i = 0; i < 9; i++)
                {
                    float a = 0.35f + i * 0.24f, b = a + 0.24f;
                    m.Limb(new(MathF.Cos(a) * 0.38f, MathF.Sin(a) * 0.38f, 0), new(MathF.Cos(b) * 0.38f, MathF.Sin(b) * 0.38f, 0),
                        0.085f, 0.085f, mat, 12, 0.6f);
                }
                // The head sits at the start of the arc and points down, so the arrows run
                // clockwise.
                m.At(0.36f, 0.1f, 0, () => m.Token([new(0, -0.24f), new(0.2f, 0.08f), new(-0.2f, 0.08f)], 0.16f, mat, 0.7f, 0.15f), 14);
            }, s * 180);
    }, -8, -6);
}
