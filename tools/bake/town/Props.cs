/*
 * Small props are added to a Mesh here by extension methods that put together beams, lathes,
 * blocks and balls, with z pointing up. Nothing is returned: a method appends to the mesh in the
 * current frame, and At, With or OnFace move that frame for the action they are given. Crane and
 * Cart take such an action for their load and run it in a frame set at the rope's end or at the
 * bed. Brazier and Campfire both get their fire from Flames, which works from sines and draws no
 * random numbers. Coins does read m.Rng, so adding or moving a call to it shifts the random
 * numbers of what is drawn later on the same mesh.
 */
namespace Bake;

/// <summary>Things that tell what a building is for. Each stands at the origin of the current frame unless it takes a place.</summary>
public static class Props
{
    /// <summary>
    /// A lathe turns its (radius, height) profile about z. The quarter turn about x sends z to +y,
    /// so the shield bulges out of a wall when it is drawn inside OnFace.
    /// </summary>
    public static void Shield(this Mesh m, float r, Material cloth) => m.With(Matrix4x4.CreateRotationX(-MathF.PI / 2), () =>
    {
        m.Lathe([(r, 0), (r, r * 0.2f), (r * 0.93f, r * 0.27f), (r * 0.84f, r * 0.24f)], Palette.Iron, 16);
        // Starts at 0.86 r, a little outside the iron's inner edge at 0.84 r, so the two overlap
        // and no slit shows.
        m.Lathe([(r * 0.86f, r * 0.22f), (r * 0.6f, r * 0.36f), (r * 0.25f, r * 0.42f)], cloth, 20);
        // The cloth leaves a hole of radius 0.25 r at height 0.42 r. The boss begins wider and
        // lower, at 0.3 r and 0.36 r, so it comes up through the cloth and covers the hole.
        m.Lathe([(r * 0.3f, r * 0.36f), (r * 0.24f, r * 0.55f), (0, r * 0.64f)], Palette.Gold, 12);
    });

    public static void Target(this Mesh m)
    {
        m.Beam(new(-0.1f, -0.06f, 0), new(0, 0, 0.5f), 0.035f, Palette.Wood);
        m.Beam(new(0.1f, -0.06f, 0), new(0, 0, 0.5f), 0.035f, Palette.Wood);
        // Same quarter turn as in Shield: the discs face +y, away from the two legs that meet at
        // the top.
        m.At(0, 0.02f, 0.36f, () => m.With(Matrix4x4.CreateRotationX(-MathF.PI / 2), () =>
        {
            Material[] ring = [Palette.ClothCream, Palette.ClothRed, Palette.ClothCream, Palette.ClothRed];
            // Radii run 0.17, 0.128, 0.086, 0.044, and each smaller disc stands 0.006 further out;
            // at equal depth their faces would coincide. The lambda reads the loop's own i, so
            // this relies on At running it before it returns.
            for (int i = 0; i < 4; i++) m.At(0, 0, i * 0.006f, () => m.Cylinder(0.17f - i * 0.042f, 0.04f, ring[i], 18, 0.6f));
        }));
    }

    public static void SpearRack(this Mesh m)
    {
        m.Beam(new(-0.3f, 0, 0), new(-0.3f, 0, 0.34f), 0.05f, Palette.Wood);
        m.Beam(new(0.3f, 0, 0), new(0.3f, 0, 0.34f), 0.05f, Palette.Wood);
        m.Beam(new(-0.34f, 0, 0.3f), new(0.34f, 0, 0.3f), 0.045f, Palette.Wood, 0.8f);
        for (int i = 0; i < 5; i++)
        {
            float u = -0.22f + i * 0.11f;
            // The shaft leans back from y 0.12 at the foot to -0.02 at the top. At the rail's
            // height of 0.3 its middle is at y 0.036, just in front of the rail. The iron head
            // starts at the shaft's end point and must move with it.
            m.Beam(new(u, 0.12f, 0), new(u, -0.02f, 0.5f), 0.02f, Palette.LightWood, 0.7f);
            m.Limb(new(u, -0.02f, 0.5f), new(u, -0.045f, 0.6f), 0.025f, 0.003f, Palette.Iron, 6);
        }
    }

    /// <summary>Market stall with a striped awning and fruit; its counter faces +y.</summary>
    public static void Stall(this Mesh m, Material cloth)
    {
        // The front posts are shorter because the awning falls from 0.78 at y -0.3 to 0.55 at y
        // 0.34. Above the posts the cloth is at about 0.76 and 0.59, just over their tops of 0.72
        // and 0.55; change both together.
        foreach (int a in (ReadOnlySpan<int>)[-1, 1])
            foreach (int b in (ReadOnlySpan<int>)[-1, 1])
                m.Beam(new(a * 0.36f, b * 0.24f, 0), new(a * 0.36f, b * 0.24f, b > 0 ? 0.55f : 0.72f), 0.035f, Palette.Wood);
        m.PlankBlock(0, 0.14f, 0, 0.72f, 0.2f, 0.24f, Palette.LightWood, 0.09f);
        for (int i = 0; i < 6; i++)
        {
            // Six stripes of 0.14 cover -0.42 to 0.42. A change of count or width needs a new
            // start to stay centred.
            float u = -0.42f + i * 0.14f;
            var c = i % 2 == 0 ? cloth : Palette.ClothCream;
            m.Quad(new(u, -0.3f, 0.78f), new(u + 0.14f, -0.3f, 0.78f), new(u + 0.14f, 0.34f, 0.55f), new(u, 0.34f, 0.55f), c, 0.6f);
            // The hanging flap shares the awning's front edge and narrows by 0.02 at both lower
            // corners, so notches part the stripes. Its corners run the same way round as those
            // above, which keeps its face outward.
            m.Quad(new(u, 0.34f, 0.55f), new(u + 0.14f, 0.34f, 0.55f), new(u + 0.12f, 0.35f, 0.45f), new(u + 0.02f, 0.35f, 0.45f), c, 0.5f);
        }
        for (int i = 0; i < 14; i++)
        {
            // Column is i % 7 and row is i / 7 in whole numbers, so 14 fruits make two rows.
            // Columns 0 to 2 are red, 3 and 4 autumn, 5 and 6 green, and a kind therefore lies
            // together across both rows.
            var fruit = i % 7 < 3 ? Palette.ClothRed : i % 7 < 5 ? Palette.Autumn : Palette.ClothGreen;
            m.Ball(new(-0.28f + i % 7 * 0.095f, 0.1f + i / 7 * 0.09f, 0.27f), new(0.042f), fruit, 8, 0.7f);
        }
    }

    /// <summary>Ridge tent whose opening faces +x.</summary>
    public static void Tent(this Mesh m, float length, float width, float h, Material cloth)
    {
        float x = length / 2, y = width / 2;
        const int folds = 6;
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            for (int i = 0; i < folds; i++)
            {
                // A slope is cut into six panels from u to v. Odd panels have their foot drawn in
                // by 0.02 and get another tint, and these small steps read as folds.
                float u = -x + i * length / folds, v = u + length / folds, sag = 0.02f * (i & 1);
                m.Quad(new(u, s * (y - sag), 0), new(v, s * (y - sag), 0), new(v, 0, h - 0.02f * MathF.Sin(i * 0.6f)),
                    new(u, 0, h - 0.02f * MathF.Sin(i * 0.6f)), cloth, 0.45f + 0.2f * (i & 1));
            }
        m.Flat(new(-x, -y, 0), new(-x, y, 0), new(-x, 0, h), cloth, 0.4f);
        // A dark triangle slightly smaller than the tent and 0.03 behind its front edge passes for
        // the inside. The flaps below cover the outer 58 percent of each half at the foot and
        // leave the middle dark.
        m.Flat(new(x - 0.03f, -y * 0.92f, 0), new(x - 0.03f, y * 0.92f, 0), new(x - 0.03f, 0, h * 0.96f), Palette.DarkGap);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            m.Flat(new(x, s * y, 0), new(x + 0.1f, s * y * 0.42f, 0), new(x, 0, h), cloth, 0.75f);
        m.Beam(new(x + 0.02f, 0, 0), new(x + 0.02f, 0, h + 0.12f), 0.035f, Palette.Wood, 0.7f);
        m.Beam(new(-x - 0.08f, 0, h + 0.01f), new(x + 0.1f, 0, h + 0.01f), 0.035f, Palette.Wood, 0.6f);
        // The ropes start at half the height and half the half-width, which is a point on the
        // sloping cloth, and end 0.18 outside its foot.
        foreach (int a in (ReadOnlySpan<int>)[-1, 1])
            foreach (int b in (ReadOnlySpan<int>)[-1, 1])
                m.Beam(new(a * x * 0.7f, b * y * 0.5f, h * 0.5f), new(a * x * 0.7f, b * (y + 0.18f), 0), 0.01f, Palette.ClothCream);
    }

    /// <summary>Mast with a slanting arm and a load on a rope.</summary>
    public static void Crane(this Mesh m, float h, Action load)
    {
        m.Beam(default, new(0, 0, h), 0.09f, Palette.Wood, 0.6f);
        m.Beam(new(-0.3f, 0, h * 0.8f), new(0.7f, 0, h * 1.05f), 0.075f, Palette.LightWood, 0.7f);
        // The arm climbs 0.25 h over a length of 1, so at x 0.42 it is at 0.98 h; the brace ends
        // just under that. The ropes at 0.64 and -0.28 are matched to the same slope.
        m.Beam(new(0, 0, h * 0.55f), new(0.42f, 0, h * 0.97f), 0.05f, Palette.Wood);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1]) m.Beam(new(0, s * 0.24f, 0), new(0, 0, h * 0.4f), 0.05f, Palette.Wood, 0.5f);
        m.Beam(new(0.64f, 0, h * 1.02f), new(0.64f, 0, h * 0.62f), 0.016f, Palette.ClothCream);
        // Its counterweight hangs from the short end.
        m.Beam(new(-0.28f, 0, h * 0.81f), new(-0.28f, 0, h * 0.62f + 0.24f), 0.022f, Palette.ClothCream);
        // The slings fork from the rope's end down to 0.17 above the crate's foot, the same 0.17
        // that is passed as its size. Change the two together.
        Solids.Sides(s => m.Beam(new(-0.28f, 0, h * 0.62f + 0.25f), new(-0.28f + s * 0.08f, 0, h * 0.62f + 0.17f), 0.016f, Palette.ClothCream));
        m.Crate(-0.28f, 0, 0.17f, 0, h * 0.62f);
        // The load's origin is the lower end of the rope, so it must hang itself below zero. The
        // stone in scaffold_castle reaches from -0.16 to 0.02 and so takes in the rope's end.
        m.At(0.64f, 0, h * 0.62f, load);
    }

    /// <summary>Round column with base and capital.</summary>
    public static void Column(this Mesh m, float x, float y, float z, float r, float h, Material mat) => m.At(x, y, z, () =>
    {
        m.Block(0, 0, 0, r * 2.7f, r * 2.7f, r * 0.7f, mat, 0.012f, 0.6f);
        // The shaft begins at 0.6 r inside the base, which is 0.7 r high, and ends 0.1 r inside
        // the capital, so no gap shows. The profile rises as long as h is above 2.6 r; for r 0.1
        // that is 0.26.
        m.Lathe([(r * 1.2f, r * 0.6f), (r, r * 1.2f), (r * 0.86f, h - r * 1.4f), (r * 1.3f, h - r * 0.6f)], mat, 14, true, 0.7f);
        m.Block(0, 0, h - r * 0.7f, r * 2.9f, r * 2.9f, r * 0.7f, mat, 0.012f, 0.8f);
    });

    /// <summary>Rounded roof with ribs, a drum below and a ball on top.</summary>
    public static void Dome(this Mesh m, float r, float z, Material mat, Material rib, float rise = 1) => m.At(0, 0, z, () =>
    {
        const int steps = 9;
        var prof = new (float, float)[steps + 1];
        for (int i = 0; i <= steps; i++)
        {
            // The angle goes from 0 to a quarter turn, so the profile runs from (r, 0) to the
            // crown at (0, r * rise). With r 0.5 and rise 1.2 the crown is at 0.6.
            float a = i * MathF.PI / 2 / steps;
            prof[i] = (r * MathF.Cos(a), r * rise * MathF.Sin(a));
        }
        m.Lathe(prof, mat, 28, true, 0.55f);
        for (int k = 0; k < 10; k++)
            for (int i = 0; i < steps - 1; i++)
            {
                // Ribs follow the profile's own points and therefore lie on the roof whatever its
                // rise. They stop one step before the crown, at 0.17 r from the axis, where ten of
                // them would crowd together.
                float a = k * MathF.Tau / 10;
                Vector3 P(int j) => new(MathF.Cos(a) * prof[j].Item1, MathF.Sin(a) * prof[j].Item1, prof[j].Item2);
                m.Beam(P(i), P(i + 1), 0.03f, rib, 0.7f);
            }
        m.Lathe([(r * 1.08f, -0.03f), (r * 1.1f, 0.03f), (r, 0.05f)], rib, 28, true, 0.8f);
        m.Ball(new(0, 0, r * rise + 0.04f), new(0.055f), rib, 10);
        m.Limb(new(0, 0, r * rise), new(0, 0, r * rise + 0.24f), 0.018f, 0.006f, rib, 6);
    });

    /// <summary>Iron basket of fire on a pole.</summary>
    public static void Brazier(this Mesh m, float x, float y, float z, float s = 1) => m.At(x, y, z, () =>
    {
        m.Beam(default, new(0, 0, 0.3f), 0.03f, Palette.Iron);
        m.Lathe([(0.04f, 0.28f), (0.09f, 0.38f), (0.075f, 0.38f), (0, 0.34f)], Palette.Iron, 10, false);
        // The fire starts at 0.36, between the bowl's floor at 0.34 and its rim at 0.38, so its
        // roots are hidden in the basket.
        m.At(0, 0, 0.36f, () => m.Flames(0.045f, 0.3f));
    }, 0, s);

    /// <summary>Tongues of fire that lick about each other: yellow where they are hot, red at their tips.</summary>
    /// <param name="wide">From the middle to where the outer ones stand.</param>
    public static void Flames(this Mesh m, float wide, float high, int tongues = 5)
    {
        const int joints = 12;
        for (int i = 0; i < tongues; i++)
        {
            // Tongue 0 stands in the middle at full height and the rest share the circle: five
            // tongues put four outer ones 90 degrees apart. Max keeps a single tongue from
            // dividing zero by zero. The factor i * 3 % 4 gives 3, 2, 1, 0, so the outer heights
            // are 0.8, 0.7, 0.6 and 0.5 of high.
            float a = i * MathF.Tau / Math.Max(tongues - 1, 1) + 0.5f, off = i == 0 ? 0 : wide, tall = high * (i == 0 ? 1 : 0.5f + i * 3 % 4 * 0.1f);
            float thick = high * (i == 0 ? 0.2f : 0.14f);
            (Vector3 At, float Thick) Joint(int n)
            {
                // Sway is multiplied by u, so the root stays put while the tip swings, and i * 1.9
                // keeps the tongues out of step. The outer ones also lean in, by 35 percent at the
                // tip.
                float u = n / (float)joints, sway = MathF.Sin(u * 4.4f + i * 1.9f) * high * 0.07f * u, near = off * (1 - u * 0.35f);
                return (new(MathF.Cos(a) * near + sway, MathF.Sin(a) * near - sway, u * tall),
                    thick * MathF.Max(0.02f, MathF.Sin(MathF.PI * MathF.Pow(0.22f + u * 0.78f, 0.75f))));
            }
            for (int n = 0; n < joints; n++)
            {
                var (from, low) = Joint(n);
                var (to, top) = Joint(n + 1);
                // Neighbouring limbs share a joint, so the tongue has no gaps. The tone falls with
                // height, for the middle tongue from 1.2 to about -0.04.
                m.Limb(from, to, low, top, Palette.Fire, 10, (i == 0 ? 1.2f : 0.9f) - n * 1.35f / joints);
            }
        }
    }

    public static void Coins(this Mesh m, float x, float y, float s = 0.06f, int piles = 4, Material? metal = null)
    {
        for (int i = 0; i < piles; i++)
        {
            float px = x + m.Rng.Jitter(s * 2.2f), py = y + m.Rng.Jitter(s * 2.2f);
            // Piles differ in height because the count is drawn anew for each. A coin is 0.32 s
            // thick but the next lies 0.36 s higher, so a thin line parts them: 0.0192 against
            // 0.0216 for s 0.06.
            int n = 2 + m.Rng.Int(4);
            for (int k = 0; k < n; k++)
                m.At(px + m.Rng.Jitter(0.006f), py + m.Rng.Jitter(0.006f), k * s * 0.36f,
                    () => m.Cylinder(s, s * 0.32f, metal ?? Palette.Gold, 12, m.Rng.Range(0.4f, 0.8f)));
        }
    }

    /// <summary>Cart with two wheels, filled by <paramref name="load"/> at its bed.</summary>
    /// <param name="drawn">Its shafts lie at a horse's flanks; else they rest on the ground.</param>
    public static void Cart(this Mesh m, Action load, bool drawn = false)
    {
        m.PlankBlock(0, 0, 0.12f, 0.46f, 0.3f, 0.14f, Palette.LightWood, 0.08f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            // The turn sends the lathe's height to -y for both wheels. The extra 0.02 evens that
            // out: one wheel spans 0.175 to 0.21, the other -0.17 to -0.205. The axle's height
            // equals the radius of 0.12, so the wheels touch the ground.
            m.With(Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, s * 0.19f + 0.02f, 0.12f), () =>
            {
                m.Lathe([(0.12f, 0), (0.12f, 0.035f), (0.095f, 0.035f), (0.095f, 0)], Palette.Wood, 16, false, 0.6f);
                // A box spans the whole wheel, so four of them 45 degrees apart look like eight
                // spokes.
                for (int i = 0; i < 4; i++) m.At(0, 0, 0.017f, () => m.Box(default, new(0.2f, 0.022f, 0.02f), Palette.LightWood, 0.004f), i * 45);
            });
            m.Beam(new(0.2f, s * 0.11f, 0.16f), drawn ? new(0.8f, s * 0.1f, 0.24f) : new(0.52f, s * 0.09f, 0.05f), 0.03f, Palette.Wood, 0.7f);
        }
        // The bed's top is at 0.26, so a load drawn from zero sits 0.02 deep in it.
        m.At(0, 0, 0.24f, load);
    }

    public static void Campfire(this Mesh m, float x, float y) => m.At(x, y, 0, () =>
    {
        // 0.785 is about an eighth of a turn in radians, which closes the ring with eight stones;
        // the 1.6 below is about a quarter turn, for four logs leaning together.
        for (int i = 0; i < 8; i++) m.Boulder(new(0.13f * MathF.Cos(i * 0.785f), 0.13f * MathF.Sin(i * 0.785f), 0.02f), new(0.04f), Palette.Rock, 6);
        for (int i = 0; i < 4; i++)
            m.Limb(new(0.1f * MathF.Cos(i * 1.6f), 0.1f * MathF.Sin(i * 1.6f), 0.02f), new(0, 0, 0.1f), 0.022f, 0.018f, Palette.Wood, 6);
        m.At(0, 0, 0.05f, () => m.Flames(0.055f, 0.33f, 6));
    });

    /// <summary>Barred opening on a wall (use inside OnFace).</summary>
    public static void Bars(this Mesh m, float w = 0.2f, float h = 0.22f)
    {
        m.Block(0, 0.02f, -0.03f, w + 0.1f, 0.06f, h + 0.07f, Palette.Stone, 0.012f, 0.6f);
        // The dark block's face stands at y 0.06, 0.01 in front of the stone frame, which would
        // otherwise hide it. The bars come further out still, at 0.07.
        m.Block(0, 0.03f, 0, w, 0.06f, h, Palette.DarkGap, 0.004f);
        for (int i = 0; i < 4; i++) m.Beam(new(-w / 2 + (i + 0.5f) * w / 4, 0.07f, 0), new(-w / 2 + (i + 0.5f) * w / 4, 0.07f, h), 0.022f, Palette.Iron, 0.7f);
    }
}
