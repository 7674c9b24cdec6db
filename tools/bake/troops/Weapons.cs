/*
 * Adds the weapon of a soldier to the mesh, in the leaning and turned frame of the chest where the
 * hands are given. Hold picks Melee, Bow or Staff by job, and the tier picks the weapon within it.
 * Positions start from the hands in the pose, and Attacking and Blow decide how a blade tilts, how
 * far a string is drawn and when an arrow or a glow shows. Soldier calls Hold once the arms are in
 * place.
 */
namespace Bake;

/// <summary>What the hands of a figure hold, by kind and tier.</summary>
public static class Weapons
{
    public static void Hold(Mesh m, Kit kit, Pose pose)
    {
        Vector3 rh = pose.Right, lh = pose.Left;
        switch (kit.Job)
        {
            case Job.Infantry or Job.Hero: Melee(m, kit, pose, rh, lh); break;
            case Job.Archer: Bow(m, kit, pose, rh, lh); break;
            case Job.Mage: Staff(m, kit, pose, rh, lh); break;
        }
    }

    private static void Melee(Mesh m, Kit kit, Pose pose, Vector3 rh, Vector3 lh)
    {
        // Drawn back, with Blow at -1, this is (-0.75, 0, 2.1), up and behind; struck, at 1, it is
        // (1.25, 0, -0.1), almost level ahead. At rest the weapon leans a little forward.
        var dir = Vector3.Normalize(pose.Attacking ? new Vector3(0.25f + pose.Blow, 0, 1 - pose.Blow * 1.1f) : new(0.4f, -0.05f, 1));
        // Inside, the grip is the origin and the weapon runs along z, so negative z is the end
        // below the hand.
        m.With(Solids.Frame(rh, dir), () =>
        {
            switch (kit.Tier)
            {
                case 1: // pitchfork
                    m.Beam(new(0, 0, -0.25f), new(0, 0, 0.38f), 0.028f, Palette.LightWood, 0.6f);
                    for (int i = -1; i <= 1; i++) m.Beam(new(0, i * 0.045f, 0.37f), new(0, i * 0.05f, 0.52f), 0.018f, Palette.Iron, 0.8f);
                    m.Beam(new(0, -0.05f, 0.37f), new(0, 0.05f, 0.37f), 0.02f, Palette.Iron);
                    break;
                case 2 or 4: // spear, halberd
                    m.Beam(new(0, 0, -0.3f), new(0, 0, 0.45f), 0.026f, Palette.LightWood, 0.6f);
                    m.Lathe([(0.012f, 0.43f), (0.045f, 0.48f), (0, 0.62f)], Palette.Silver, 4, false, 0.8f);
                    if (kit.Tier == 4)
                        m.With(Solids.Basis(new(0, 0, 0.38f), Vector3.UnitY, Vector3.UnitZ, Vector3.UnitX),
                            () => m.Plate([new(-0.02f, 0.04f), new(0.1f, 0.09f), new(0.12f, 0), new(0.1f, -0.09f), new(-0.02f, -0.04f)],
                            0.02f, Palette.Silver, 0.7f));
                    break;
                // Tiers 3 and 5 carry a sword. At tier 5 the blade is a quarter longer, its tip at
                // 0.525 instead of 0.42.
                default:
                    float big = kit.Tier == 5 ? 1.25f : 1;
                    m.Beam(new(0, 0, -0.07f), new(0, 0, 0.05f), 0.035f, Palette.Leather);
                    m.Box(new(0, 0, 0.06f), new(0.05f, 0.15f * big, 0.03f), Palette.Gold, 0.008f);
                    m.Lathe([(0.036f * big, 0.07f), (0.032f * big, 0.32f * big), (0, 0.42f * big)], Palette.Silver, 4, false, 0.8f);
                    break;
            }
        });
        // Heroes share the weapons above but carry no shield.
        if (kit.Job != Job.Infantry) return;
        // The radius is 0.14 at tier 1, then grows from 0.19 at tier 2 to 0.22 at tier 5. The turn
        // of -55 degrees brings the face from the left side round towards the front.
        m.At(lh.X + 0.05f, lh.Y + 0.03f, lh.Z + 0.02f, () => Shield(m, kit.Tier == 1 ? 0.14f : 0.17f + 0.01f * kit.Tier, kit), -55);
    }

    /// <summary>
    /// The lathe's axis is first laid along +y, so the shield faces outwards; only then does the
    /// scale stretch z, which makes it taller from tier 4 and not thicker. The profiles are
    /// multiples of r, so the rim, face and boss grow together.
    /// </summary>
    private static void Shield(Mesh m, float r, Kit kit) =>
        m.With(Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateScale(1, 1, kit.Tier > 3 ? 1.3f : 1), () =>
    {
        m.Lathe([(r, 0), (r, r * 0.2f), (r * 0.93f, r * 0.27f), (r * 0.84f, r * 0.24f)], kit.Trim, 18);
        m.Lathe([(r * 0.86f, r * 0.22f), (r * 0.6f, r * 0.36f), (r * 0.25f, r * 0.42f)], kit.Tier == 1 ? Palette.LightWood : kit.Cloth, 20);
        m.Lathe([(r * 0.3f, r * 0.36f), (r * 0.24f, r * 0.55f), (0, r * 0.64f)], kit.Tier == 1 ? Palette.Iron : Palette.Gold, 14);
    });

    private static void Bow(Mesh m, Kit kit, Pose pose, Vector3 rh, Vector3 lh)
    {
        // The sling returns early, so this tier gets neither bow nor quiver.
        if (kit.Tier == 1) // sling
        {
            m.Limb(rh, rh + new Vector3(-0.12f, -0.03f, 0.18f), 0.012f, 0.012f, Palette.Leather, 6);
            m.Ball(rh + new Vector3(-0.12f, -0.03f, 0.2f), new(0.045f), Palette.Rock, 8);
            m.Ball(new(-0.02f, 0.17f, 0.3f), new(0.07f, 0.06f, 0.08f), Palette.Leather, 10);
            return;
        }
        // The point the string is pulled to: the right hand in an attack, otherwise just behind
        // the grip.
        Vector3 p = lh + new Vector3(0.03f, 0, 0), tail = pose.Attacking ? rh : p + new Vector3(-0.08f, 0, 0);
        float k = kit.Tier == 3 ? 1.15f : 1;
        if (kit.Tier == 4) // crossbow
        {
            m.Beam(p + new Vector3(-0.2f, 0, 0), p + new Vector3(0.12f, 0, 0), 0.045f, Palette.Wood, 0.6f);
            for (int s = -1; s <= 1; s += 2) m.Limb(p + new Vector3(0.1f, 0, 0), p + new Vector3(0.02f, s * 0.19f, 0), 0.022f, 0.014f, Palette.Iron, 8, 0.7f);
        }
        else
        {
            // Points up the bow from -3 to 3. The square of i bends the tips back: 0.07 ahead of
            // the grip in the middle, 0.083 behind it at the ends.
            Vector3 B(int i) => p + new Vector3(0.07f - i * i * 0.017f, 0, i * 0.085f * k);
            for (int i = -3; i < 3; i++) m.Beam(B(i), B(i + 1), 0.032f, kit.Tier == 5 ? Palette.Gold : Palette.LightWood, 0.7f);
            for (int s = -1; s <= 1; s += 2) m.Beam(B(3 * s), tail, 0.01f, Palette.ClothCream, 0.9f);
        }
        // Blow is below 0 only in steps 0 and 1, so the arrow is gone from step 2, the picture on
        // which TroopArtist looses the shot.
        if (pose is { Attacking: true, Blow: < 0 }) m.Beam(tail, p + new Vector3(0.15f, 0, 0), 0.016f, Palette.LightWood, 0.9f);
        m.Limb(new(-0.14f, -0.04f, 0.3f), new(-0.17f, -0.12f, 0.55f), 0.05f, 0.055f, Palette.Leather, 8);
        for (int i = 0; i < 3; i++)
            m.Beam(new(-0.17f, -0.1f - i * 0.025f, 0.52f), new(-0.18f + i * 0.01f, -0.13f - i * 0.025f, 0.68f), 0.028f,
                i == 1 ? Palette.ClothRed : Palette.ClothCream, 0.8f);
    }

    private static readonly Material Fire = Palette.Window, Frost = Palette.Magic, Storm = new("#6a4ab0", "#b088f0", "#f0e0ff") { Glow = 0.7f };

    private static void Staff(Mesh m, Kit kit, Pose pose, Vector3 rh, Vector3 lh)
    {
        var glow = kit.Tier switch { 2 => Fire, 4 => Storm, _ => Frost };
        if (kit.Tier == 1)
        {
            // A book: pages between two boards, a strap and its clasp.
            m.At(rh.X, rh.Y, rh.Z, () =>
            {
                m.Box(new(0.04f, 0.03f, 0), new(0.05f, 0.155f, 0.19f), Palette.ClothCream, 0.005f, 0.8f);
                foreach (int s in (ReadOnlySpan<int>)[-1, 1])
                    m.Box(new(0.04f + s * 0.032f, 0.02f, 0), new(0.018f, 0.17f, 0.22f), Palette.ClothPurple, 0.006f, 0.6f);
                m.Box(new(0.04f, 0.02f, 0), new(0.088f, 0.178f, 0.035f), Palette.Gold, 0.004f, 0.7f);
            });
        }
        else
        {
            // The top is 0.42 above the hand and swings up to 0.2 forward as the blow lands; the
            // shaft runs on past the hand for 0.7 of that length.
            Vector3 top = rh + new Vector3(pose.Attacking ? 0.2f * Math.Max(0, pose.Blow) : 0.03f, 0, 0.42f);
            m.Beam(rh - (top - rh) * 0.7f, top, 0.032f, Palette.Wood, 0.7f);
            m.Ball(top, new(0.05f), Palette.Gold, 8);
            m.At(top.X, top.Y, top.Z, () => m.Lathe([(0, 0.02f), (0.06f + 0.006f * kit.Tier, 0.09f), (0, 0.2f + 0.012f * kit.Tier)], glow, 6, false));
        }
        // A staff lights the left hand only while Blow is above 0, but the book does so at rest
        // too. The radius goes from 0.05 to 0.09 at a full blow; Math.Max keeps a drawn-back pose
        // from shrinking it.
        if (pose is { Attacking: true, Blow: > 0 } || kit.Tier == 1)
            m.Ball(lh + new Vector3(0.12f, 0, 0.1f), new(0.05f + 0.04f * Math.Max(0, pose.Blow)), glow, 12);
    }
}
