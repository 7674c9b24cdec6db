/*
 * Supplies two scenes for the storybook: people around a village well, and travellers at a
 * signpost. Storybook reads Tales, paints each one by running its method on a mesh, and frays the
 * edges. The methods build every figure around its own origin and leave placing and turning to
 * Outdoors.Stand, where a smaller y is further from the viewer.
 */
namespace Bake;

/// <summary>People who meet: at the well of a village, and where two roads part.</summary>
public sealed class CompanyTales : Storybook
{
    private const int Market = 40100202;

    /// <summary>
    /// The name goes into the drawing's own, as in tale_well, so renaming a tale renames its
    /// picture. The number is pixels a unit: at 165 the default width of 1200 shows about 3.6 units
    /// to either side, at 190 about 3.2.
    /// </summary>
    protected override IEnumerable<Tale> Tales =>
    [
        new("well", Daylight.Noon, Well, 165),
        new("signpost", Daylight.Morning, Signpost, 190),
    ];

    private static void Well(Mesh m)
    {
        Outdoors.House(m, Market, 2.25f, -1.6f, 0.9f);
        foreach (var (x, kind) in (ReadOnlySpan<(float, int)>)[(-2.3f, 0), (-1, 2)])
            Outdoors.Stand(m, x, -2.1f, () => m.With(Matrix4x4.CreateScale(1.5f), () => Buildings.House(m, kind)));
        Outdoors.Stand(m, 0, 0.1f, () => m.With(Matrix4x4.CreateScale(1.3f), () => StreetThings.All["well"](m)));
        // The maid's 135 and the girl's 315 are half a turn apart, so these two face opposite ways
        // across the well.
        foreach (var (x, y, folk, turn) in (ReadOnlySpan<(float, float, Folk, float)>)
            [(-0.85f, 0.5f, Folk.Maid, 135), (-1.5f, 0.2f, Folk.Smith, 120), (0.8f, 0.55f, Folk.Girl, 315), (1.45f, 0.3f, Folk.Monk, 330)])
            Outdoors.Stand(m, x, y, () => Townsfolk.Draw(m, folk, new Pose { Right = new(0.2f, -0.16f, 0.44f) }), turn);
        Outdoors.Stand(m, 0.1f, 0.9f, () => Cat(m), 60);
    }

    /// <summary>
    /// A cat of its own, drawn at the origin so that Stand can place it; the one in Furniture takes
    /// a place and a fur.
    /// </summary>
    private static void Cat(Mesh m)
    {
        var fur = Palette.Autumn;
        m.Ball(new(-0.03f, 0, 0.09f), new(0.09f, 0.075f, 0.1f), fur, 14, 0.5f);
        m.Ball(new(0.06f, 0, 0.2f), new(0.07f, 0.075f, 0.065f), fur, 14, 0.6f);
        m.Ball(new(0.05f, 0, 0.09f), new(0.04f, 0.045f, 0.07f), Palette.ClothCream, 10, 0.8f);
        foreach (int s in (ReadOnlySpan<int>)[-1, 1])
        {
            m.Limb(new(0.05f, s * 0.045f, 0.24f), new(0.05f, s * 0.055f, 0.3f), 0.026f, 0.005f, fur, 6, 0.4f);
            m.Ball(new(0.125f, s * 0.03f, 0.21f), new(0.012f), Palette.DarkGap, 6);
        }
        // The tail is five pieces, each starting where the last one ended. Its height grows with
        // the square of the count, from 0.04 to 0.24, so it curls upward, and the alternating
        // shade makes rings.
        for (int i = 0; i < 5; i++)
            m.Limb(new(-0.1f - i * 0.03f, 0.02f * i, 0.04f + i * i * 0.008f), new(-0.13f - i * 0.03f, 0.02f * (i + 1), 0.04f + (i + 1) * (i + 1) * 0.008f),
                0.024f, 0.022f, fur, 8, 0.4f + i % 2 * 0.3f);
    }

    private static void Signpost(Mesh m)
    {
        // Each board is tilted in its own plane before it is set across the picture. Side mirrors
        // the outline: 1 puts the point at 0.55, -1 at -0.55.
        Outdoors.Stand(m, 0, 0.1f, () =>
        {
            m.Rocks(0, 0.08f, 0.13f, 4);
            m.Beam(default, new(0, 0, 1.35f), 0.085f, Palette.Wood, 0.6f);
            // Boards across the picture, each cut to a point where it shows the way.
            foreach (var (z, side, tilt, cloth) in (ReadOnlySpan<(float, int, float, Material)>)
                [(1.16f, 1, 4, Palette.LightWood), (0.92f, -1, -5, Palette.ClothRed), (0.69f, 1, -3, Palette.ClothBlue)])
                m.With(Matrix4x4.CreateRotationZ(tilt * MathF.PI / 180) * Solids.Basis(new(0.05f, 0.05f, z), Landscape.Across(1, 0, 0), Vector3.UnitZ,
                    Landscape.Across(0, 1, 0)), () => m.Plate([new(side * -0.2f, -0.08f), new(side * 0.42f, -0.08f), new(side * 0.55f, 0),
                    new(side * 0.42f, 0.08f), new(side * -0.2f, 0.08f)], 0.04f, cloth, 0.6f));
        });
        Outdoors.Stand(m, -1.05f, 0.35f, () => Soldier.Draw(m, Kit.Of(Job.Archer, 2), new()), 120);
        Outdoors.Stand(m, 1.45f, 0.2f, () => Soldier.Draw(m, Kit.Of(Job.Mage, 4), new()), 330);
        Outdoors.Stand(m, 2.2f, 0, () => Horse.Draw(m, 0, false), 350);
        foreach (var (x, y, folk, turn) in (ReadOnlySpan<(float, float, Folk, float)>)
            [(-1.75f, 0.55f, Folk.Girl, 125), (-2.3f, 0.2f, Folk.Carrier, 120), (0.8f, 0.85f, Folk.Monk, 250)])
            Outdoors.Stand(m, x, y, () => Townsfolk.Draw(m, folk, new()), turn);
        // Two roads go off through the grass.
        for (int i = 0; i < 70; i++)
        {
            // Dividing by 69 takes u from exactly 0 to 1 over the 70 patches, which go to the left
            // and right road in turn. Squaring u keeps the roads together near the viewer and
            // parts them further off: halfway they are 0.65 from the middle, at the end 2.6.
            float u = i / 69f, side = i % 2 * 2 - 1;
            Outdoors.Stand(m, side * u * u * 2.6f + m.Rng.Jitter(0.1f), 0.75f - u * 2.6f + m.Rng.Jitter(0.08f),
                () => m.Ball(default, new(0.17f, 0.15f, 0.022f), Palette.Path, 10, m.Rng.Range(0.4f, 0.8f)));
        }
    }
}
