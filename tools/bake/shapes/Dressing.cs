/*
 * Adds small building parts and yard props to a mesh as extension methods. Doors, windows, slits
 * and banners are modelled against a wall in local space, x along it, y out of it and z up, and
 * OnFace turns them onto one of the two visible faces. Arch supplies their outlines and Upright
 * stands those flat outlines up. Props such as barrels, crates and fences are placed directly in
 * the mesh's current space. Many pieces draw from m.Rng, so adding or moving a draw changes the
 * look of what is built afterwards.
 */
namespace Bake;

/// <summary>Doors, windows, chimneys, banners, barrels and other pieces that make a building lived-in.</summary>
public static class Dressing
{
    /// <summary>Puts a piece on the lit (+x) or shaded (+y) face: local x runs along the wall, y points out of it.</summary>
    public static void OnFace(this Mesh m, bool lit, float x, float y, float z, Action draw) =>
        m.At(x, y, z, draw, lit ? -90 : 0);

    /// <summary>
    /// Outline of a doorway with a half-round top, running from the foot over the right side to the
    /// left. h includes the curve, so it must be at least w / 2: with w 0.2 and h 0.3 the straight
    /// sides end at 0.2.
    /// </summary>
    private static Vector2[] Arch(float w, float h, int n = 7)
    {
        var p = new List<Vector2> { new(-w / 2, 0), new(w / 2, 0) };
        for (int i = 0; i <= n; i++) { float a = i * MathF.PI / n; p.Add(new(MathF.Cos(a) * w / 2, h - w / 2 + MathF.Sin(a) * w / 2)); }
        return [.. p];
    }

    /// <summary>
    /// Stands a flat outline against the wall: its y becomes up and its thickness points outward.
    /// The x axis is negated to keep the basis right-handed, which mirrors the outline, so a
    /// lopsided shape comes out reversed.
    /// </summary>
    private static readonly Matrix4x4 Upright = Solids.Basis(default, -Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY);

    public static void Window(this Mesh m, float w = 0.2f, float h = 0.3f, Material? frame = null, bool shutters = false)
    {
        frame ??= Palette.Wood;
        m.With(Upright, () => m.Plate(Arch(w + 0.09f, h + 0.045f), 0.045f, frame, 0.7f));
        // Thicker than the frame plate, 0.055 against 0.045, so the pane shows in front of it
        // instead of being buried.
        m.With(Upright, () => m.Plate(Arch(w, h), 0.055f, Palette.Window));
        m.Block(0, 0.05f, 0, 0.022f, 0.03f, h, frame, 0.004f, 0.4f);
        m.Block(0, 0.05f, h * 0.45f, w, 0.03f, 0.022f, frame, 0.004f, 0.4f);
        m.Block(0, 0.05f, -0.05f, w + 0.14f, 0.12f, 0.05f, frame, 0.01f, 0.8f);
        if (!shutters) return;
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
            m.Block(s * (w * 0.78f + 0.03f), 0.04f, 0, w * 0.45f, 0.035f, h * 0.9f, Palette.RoofGreen, 0.01f, 0.6f);
    }

    public static void Slit(this Mesh m, float h = 0.26f, Material? stone = null)
    {
        m.With(Upright, () => m.Plate(Arch(0.15f, h + 0.05f), 0.045f, stone ?? Palette.Stone, 0.8f));
        m.With(Upright, () => m.Plate(Arch(0.07f, h), 0.052f, Palette.DarkGap));
    }

    public static void Door(this Mesh m, float w = 0.34f, float h = 0.56f, Material? frame = null)
    {
        m.With(Upright, () => m.Plate(Arch(w + 0.14f, h + 0.07f), 0.05f, frame ?? Palette.Stone, 0.75f));
        m.With(Upright, () => m.Plate(Arch(w, h), 0.058f, Palette.Wood, 0.25f));
        for (int i = 0; i < 4; i++)
        {
            // Each plank ends under the arch at its own middle. With w 0.34 and h 0.56 the inner
            // two reach about 0.54 and the outer two about 0.49.
            float u = (i - 1.5f) * w / 4, top = h - w / 2 + MathF.Sqrt(Math.Max(0, w * w / 4 - u * u)) - 0.015f;
            m.Block(u, 0.06f, 0, w / 4 - 0.012f, 0.04f, top, Palette.Wood, 0.01f, m.Rng.Range(0.45f, 0.9f));
        }
        // The heights are meant for a door 0.5 high and are scaled to h, so the straps keep their
        // proportion.
        foreach (float z in (ReadOnlySpan<float>)[0.12f, 0.34f])
            m.Block(0, 0.085f, h * z / 0.5f, w * 0.96f, 0.02f, 0.03f, Palette.Iron, 0.005f);
        m.Ball(new(w * 0.3f, 0.1f, h * 0.42f), new(0.022f), Palette.Gold, 8);
        m.Block(0, 0.1f, 0, w + 0.2f, 0.2f, 0.045f, Palette.Stone, 0.015f, 0.7f);
    }

    public static void Chimney(this Mesh m, float x, float y, float z, float h, Material mat)
    {
        m.StoneBlock(x, y, z, 0.2f, 0.2f, h, mat, 0.09f);
        m.Block(x, y, z + h, 0.27f, 0.27f, 0.06f, mat, 0.015f, 0.8f);
        m.Block(x, y, z + h + 0.04f, 0.14f, 0.14f, 0.07f, Palette.RoofRed, 0.02f, 0.3f);
        // The mark sits 0.01 above the top of the pot, and null means it carries no cloth.
        m.Mark(null, new(x, y, z + h + 0.12f), new(0, 0, 0.2f));
    }

    /// <summary>Pole with a waving swallow-tail flag that flies to the right.</summary>
    public static void Flag(this Mesh m, float x, float y, float z, float pole, float size, Material cloth)
    {
        m.Beam(new(x, y, z), new(x, y, z + pole), 0.026f, Palette.Wood, 0.7f);
        m.Ball(new(x, y, z + pole + 0.02f), new(0.032f), Palette.Gold, 8);
        m.Mark(cloth, new(x, y, z + pole - 0.02f), new(0, 0, size));
        // The mark is left either way, but the cloth becomes part of this mesh only when m.Lives
        // is false.
        if (!m.Lives) m.At(x, y, z + pole - 0.02f, () => m.Cloth(size, cloth));
    }

    /// <summary>The flag alone, hanging from its upper corner.</summary>
    /// <param name="phase">0 to 1 is one round of its waving.</param>
    public static void Cloth(this Mesh m, float size, Material cloth, float phase = 0)
    {
        const int n = 8;
        float blow = phase * MathF.Tau;
        Vector3 P(int i, float v)
        {
            float u = i / (float)n;
            // The factor u holds the cloth to the pole sideways and lets the swing grow toward the
            // free end. Since blow enters only through sines and cosines, phases 0 and 1 give the
            // same shape and the waving can loop.
            float wave = MathF.Sin(u * 6.5f - blow) * 0.09f * u * size * 2;
            // Only the last column is cut, deepest at half height: for size 1 the middle ends at
            // 1.275 and the corners at 1.5. The two rows of quads are needed to have a point
            // there.
            float notch = i == n ? (0.5f - MathF.Abs(v - 0.5f)) * -0.45f * size : 0;
            float s = u * size * 1.5f + notch;
            return new(-s * 0.75f + wave, s * 0.75f + wave, -v * size - u * 0.06f * size + MathF.Sin(u * 5 - blow) * 0.03f * size);
        }
        for (int i = 0; i < n; i++)
            for (int j = 0; j < 2; j++)
                m.Quad(P(i, j * 0.5f), P(i + 1, j * 0.5f), P(i + 1, j * 0.5f + 0.5f), P(i, j * 0.5f + 0.5f), cloth, 0.45f + 0.25f * MathF.Cos(i * 1.1f - blow));
    }

    /// <summary>Long banner hanging on a wall (use inside OnFace), with a gold device.</summary>
    public static void Banner(this Mesh m, float w, float h, Material cloth)
    {
        m.Beam(new(-w * 0.62f, 0.07f, 0), new(w * 0.62f, 0.07f, 0), 0.035f, Palette.Wood, 0.8f);
        m.With(Upright, () =>
        {
            m.At(0, 0, 0.05f, () => m.Plate([new(-w / 2, 0), new(w / 2, 0), new(w / 2, -h), new(0, -h * 0.82f), new(-w / 2, -h)], 0.02f, cloth, 0.55f, 0.02f));
            // At 0.085 the device lies in front of the cloth, which starts at 0.05 and is 0.02
            // thick.
            m.At(0, -h * 0.36f, 0.085f,
                () => m.Plate([new(0, w * .3f), new(w * .24f, w * .1f), new(w * .16f, -w * .24f), new(0, -w * .36f), new(-w * .16f, -w * .24f),
                new(-w * .24f, w * .1f)], 0.014f, Palette.Gold, 0.6f, 0.01f));
        });
    }

    public static void Barrel(this Mesh m, float x, float y, float s = 1) => m.At(x, y, 0, () =>
    {
        // The profile climbs the bulging side, turns in over the rim and drops 0.015 to a sunken
        // lid.
        m.Lathe([(0.07f, 0), (0.095f, 0.1f), (0.07f, 0.2f), (0.06f, 0.2f), (0.06f, 0.185f), (0, 0.185f)], Palette.LightWood, 12, true, 0.35f);
        foreach (float z in (ReadOnlySpan<float>)[0.04f, 0.15f]) m.At(0, 0, z, () => m.Lathe([(0.088f, 0), (0.092f, 0.022f)], Palette.Iron, 12));
    }, 0, s);

    public static void Crate(this Mesh m, float x, float y, float s = 0.2f, float turn = 12, float z = 0) => m.At(x, y, z, () =>
    {
        m.Block(0, 0, 0, s * 0.94f, s * 0.94f, s * 0.94f, Palette.LightWood, 0.01f, 0.2f);
        foreach (int a in (ReadOnlySpan<int>)[-1, 1])
            foreach (int b in (ReadOnlySpan<int>)[-1, 1])
            {
                // The four sign pairs give the twelve edges: one post, one beam along x and one
                // along y per pass. For the post b picks the side, for the beams it picks top or
                // bottom.
                m.Beam(new(a * s / 2, b * s / 2, 0), new(a * s / 2, b * s / 2, s), 0.035f, Palette.LightWood, 0.8f);
                m.Beam(new(-s / 2, a * s / 2, b > 0 ? s : 0.015f), new(s / 2, a * s / 2, b > 0 ? s : 0.015f), 0.035f, Palette.LightWood, 0.7f);
                m.Beam(new(a * s / 2, -s / 2, b > 0 ? s : 0.015f), new(a * s / 2, s / 2, b > 0 ? s : 0.015f), 0.035f, Palette.LightWood, 0.7f);
            }
        // Diagonal braces go only on the +x and +y faces, the ones in view.
        m.Beam(new(s / 2, -s / 2, 0), new(s / 2, s / 2, s), 0.03f, Palette.LightWood, 0.6f);
        m.Beam(new(-s / 2, s / 2, 0), new(s / 2, s / 2, s), 0.03f, Palette.LightWood, 0.6f);
    }, turn);

    public static void Sack(this Mesh m, float x, float y, float s = 0.1f)
    {
        // The ball reaches 0.15 s below the ground, so the sack seems to rest on a flattened
        // bottom.
        m.Ball(new(x, y, s * 0.8f), new(s, s, s * 0.95f), Palette.ClothCream, 12, m.Rng.Range(0.3f, 0.6f));
        m.Ball(new(x, y, s * 1.75f), new(s * 0.4f, s * 0.4f, s * 0.3f), Palette.ClothCream, 8, 0.7f);
    }

    /// <summary>Log lying along x (or y) with a pale cut end.</summary>
    public static void Log(this Mesh m, Vector3 a, Vector3 b, float r)
    {
        m.Limb(a, b, r, r * 0.95f, Palette.Wood, 10, m.Rng.Range(0.3f, 0.8f));
        // The ends must differ, since normalizing a zero vector gives NaN. Only end b gets the
        // pale cut, so b should be the end in view.
        var d = Vector3.Normalize(b - a);
        m.With(Solids.Frame(b, d), () => m.Lathe([(r, 0), (r * 1.0f, r * 0.55f), (0, r * 0.56f)], Palette.LightWood, 10, true, 0.75f));
    }

    public static void Fence(this Mesh m, Vector2 a, Vector2 b, Material? mat = null)
    {
        mat ??= Palette.LightWood;
        // Rounding down keeps posts at least 0.24 apart, and the minimum of 1 gives a short fence
        // both end posts. A length of 1 makes 4 gaps and 5 posts.
        var d = b - a; int n = Math.Max(1, (int)(d.Length() / 0.24f));
        for (int i = 0; i <= n; i++)
        {
            var p = a + d * (i / (float)n);
            m.Beam(new(p, 0), new(p.X + m.Rng.Jitter(0.01f), p.Y + m.Rng.Jitter(0.01f), 0.22f), 0.045f, mat, m.Rng.Range(0.3f, 0.8f));
        }
        foreach (float z in (ReadOnlySpan<float>)[0.08f, 0.16f]) m.Beam(new(a, z), new(b, z + m.Rng.Jitter(0.01f)), 0.03f, mat, 0.6f);
    }

    /// <summary>Poles, planks and ladders on the two near sides of a building that is going up.</summary>
    public static void Scaffold(this Mesh m, float sx, float sy, float h)
    {
        const float bay = 0.95f, storey = 0.52f;
        float x = sx / 2 + 0.14f, y = sy / 2 + 0.14f;
        // Builds one side in its own terms, u along the wall, o outward and z up; the at function
        // maps these to the mesh, so both sides share the code.
        void Side(float length, Func<float, float, float, Vector3> at)
        {
            void Ladder(float u, float z)
            {
                for (int k = 0; k < 6; k++) m.Beam(at(u, 0.05f, z + k * 0.09f), at(u + 0.14f, 0.05f, z + k * 0.09f), 0.022f, Palette.LightWood, 0.7f);
                foreach (float rail in (ReadOnlySpan<float>)[0, 0.14f])
                    m.Beam(at(u + rail, 0.05f, z - 0.06f), at(u + rail, 0.05f, z + 0.54f), 0.03f, Palette.LightWood, 0.5f);
            }
            // At least two bays, but no floor at all if h is under one storey. Length 2.28 gives 2
            // bays, and h 1.6 gives 3 floors.
            int n = Math.Max(2, (int)MathF.Round(length / bay)), floors = (int)(h / storey);
            for (int i = 0; i <= n; i++)
            {
                float u = -length / 2 + i * length / n, w = length / n;
                for (int row = 0; row < 2; row++)
                    m.Beam(at(u, row * -0.22f, 0), at(u, row * -0.22f, h + m.Rng.Range(-0.12f, 0.12f)), 0.045f, Palette.LightWood, m.Rng.Range(0.2f, 0.8f));
                // There is one more pair of poles than bays, so the last pass ends before planks
                // are laid.
                if (i == n) break;
                for (int f = 1; f <= floors; f++)
                {
                    float z = f * storey - 0.06f;
                    for (int k = 0; k < 3; k++)
                        m.Beam(at(u - 0.03f, -0.03f - k * 0.08f, z), at(u + w + 0.03f, -0.03f - k * 0.08f, z + m.Rng.Jitter(0.008f)), 0.07f,
                            Palette.LightWood, m.Rng.Range(0.4f, 0.95f));
                    if ((i + f) % 3 == 0) m.Beam(at(u, 0.03f, z - storey + 0.06f), at(u + w, 0.03f, z), 0.03f, Palette.Wood, 0.6f);
                    // The remainder scatters ladders over bays and floors, for example bay 2 at
                    // floor 2. A ladder stands on the storey below and its rails end 0.08 above
                    // the planks' height.
                    if ((i + f * 2) % 5 == 1) Ladder(u + w * 0.4f, z - storey + 0.06f);
                }
            }
        }
        Side(2 * y, (u, o, z) => new(x + o, u, z));
        Side(2 * x, (u, o, z) => new(u, y + o, z));
    }
}
