/*
 * Draws at most one distinguishing mark on a hero's head, chosen by the look. Marks that lie on
 * the skin are thin sheets planned in flat face coordinates, x across and z up; the face turns
 * each point into a place on its surface, raised by a small lift. Spectacles and earrings instead
 * stand at fixed places in space. Nothing is kept between calls, so all output goes into the mesh.
 */
namespace Bake;

/// <summary>What a face has lived through or wears: the things one knows a hero by.</summary>
public sealed class Marks(HeroLook look, Face face)
{
    private static readonly Material s_scar = new("#a4625c", "#e8a898", "#ffd8c8") { GrainAmount = 0 };

    public void Draw(Mesh m)
    {
        switch (look.Mark)
        {
            case Mark.Scar: Scar(m); break;
            case Mark.Patch: Patch(m); break;
            case Mark.Freckles: Freckles(m); break;
            case Mark.Earrings: Solids.Sides(s => Earring(m, s)); break;
            case Mark.Spectacles: Spectacles(m); break;
            case Mark.Paint: Solids.Sides(s => Paint(m, s)); break;
            case Mark.Spot: Dot(m, -0.3f, -0.33f, 0.022f); break;
        }
    }

    /// <summary>A strip on the skin through two points of the face.</summary>
    private void Strip(Mesh m, Vector2 from, Vector2 to, float wide, Material mat, float lift = 0.008f, float taper = 1) => m.Sheet((u, v) =>
    {
        // Width follows a parabola along the strip: taper 1 closes both ends to points, 0 keeps it
        // even, and 0.6 leaves 40% at the ends. The two points must differ, or the direction
        // cannot be normalized.
        var across = Vector2.Normalize(new(from.Y - to.Y, to.X - from.X)) * (wide * (u - 0.5f) * (1 - taper * MathF.Pow(2 * v - 1, 2)));
        var p = Vector2.Lerp(from, to, v) + across;
        return face.On(p.X, p.Y, lift);
    }, 4, 20, mat);

    private void Scar(Mesh m)
    {
        Strip(m, new(-0.25f, 0.5f), new(-0.33f, 0.3f), 0.045f, s_scar);
        Strip(m, new(-0.36f, -0.1f), new(-0.44f, -0.34f), 0.05f, s_scar);
    }

    private void Patch(Mesh m)
    {
        m.Sheet((u, v) =>
        {
            // Polar: v = 0 is the centre, v = 1 the rim, which reaches 0.17 up but 0.25 down.
            float a = u * MathF.Tau, x = 0.3f + MathF.Cos(a) * v * 0.24f, z = 0.08f + MathF.Sin(a) * v * (MathF.Sin(a) > 0 ? 0.17f : 0.25f);
            var skin = face.On(x, z, 0.015f);
            return skin with { Y = Math.Max(skin.Y, 0.9f - 0.12f * v * v) }; // clear of the lashes
        }, 36, 6, Palette.Leather, (_, _) => 0.15f);
        Strip(m, new(0.12f, 0.2f), new(-0.52f, 0.52f), 0.05f, Palette.Leather, 0.02f, 0);
        Strip(m, new(0.46f, 0.2f), new(0.66f, 0.32f), 0.05f, Palette.Leather, 0.02f, 0);
    }

    private void Freckles(Mesh m)
    {
        // A fixed seed of its own gives every freckled face the same pattern and leaves the mesh's
        // random sequence untouched.
        var r = new Rng(77);
        Solids.Sides(s => { for (int i = 0; i < 13; i++) Dot(m, s * r.Range(0.14f, 0.5f), -0.14f + r.Jitter(0.1f), r.Range(0.008f, 0.014f)); });
    }

    private void Dot(Mesh m, float x, float z, float size) => m.Sheet((u, v) =>
    {
        float a = u * MathF.Tau;
        return face.On(x + MathF.Cos(a) * v * size, z + MathF.Sin(a) * v * size, 0.004f);
    }, 8, 1, look.Lips with { Base = look.Skin.Shade, Light = look.Skin.Base });

    private void Earring(Mesh m, int s)
    {
        m.With(Solids.Frame(new(s * 0.8f, 0, -0.26f), new(0.4f, 1, 0)),
            () => m.Lathe([(0.085f, -0.02f), (0.12f, 0), (0.085f, 0.02f), (0.075f, 0)], Palette.Gold, 24, true, 0.7f));
        m.Ball(new(s * 0.8f, 0.03f, -0.4f), new(0.05f), look.Gem, 14, 0.8f);
    }

    private void Spectacles(Mesh m)
    {
        // Depth falls with distance from the nose, from about 0.96 at the inner edge to 0.87 at
        // the outer, so the rims wrap around the face.
        Vector3 Rim(int s, float a) =>
            new(s * 0.31f + MathF.Cos(a) * 0.235f, 0.97f - MathF.Abs(s * 0.31f + MathF.Cos(a) * 0.235f) * 0.18f, 0.03f + MathF.Sin(a) * 0.215f);
        Solids.Sides(s =>
        {
            for (int i = 0; i < 32; i++) m.Limb(Rim(s, i * MathF.Tau / 32), Rim(s, (i + 1) * MathF.Tau / 32), 0.02f, 0.02f, Palette.Gold, 8, 0.5f);
            // The angle is mirrored for the left side, so both arms start at the outer edge.
            m.Limb(Rim(s, s > 0 ? 0.3f : MathF.PI - 0.3f), new(s * 0.82f, 0.1f, 0.1f), 0.018f, 0.018f, Palette.Gold, 8, 0.5f);
        });
        m.Limb(Rim(1, MathF.PI - 0.4f), Rim(-1, 0.4f), 0.02f, 0.02f, Palette.Gold, 8, 0.5f);
    }

    private void Paint(Mesh m, int s)
    {
        for (int i = 0; i < 2; i++)
            Strip(m, new(s * 0.2f, -0.1f - i * 0.09f), new(s * 0.58f, -0.04f - i * 0.11f), 0.055f, look.Cloth with { GrainAmount = 0 }, 0.006f, 0.6f);
    }
}
