/*
 * Builds two flying monsters as lists of named parts, each with a role, a fixed point and a lambda
 * that puts solids into the mesh it is handed. Both hand their wings to one shared helper, which
 * makes either rows of feathers or skin stretched between finger bones. Lambdas use the
 * coordinates of the whole model, not of the part: x runs forward, y sideways and z up. A wing's
 * fixed point is therefore repeated as its shoulder, and the two must be changed together. Other
 * parts hang on the body through the text in Parent, which has to match its name.
 */
namespace Bake;

using static Solids;

/// <summary>Monsters that fly.</summary>
public static class Winged
{
    /// <summary>Skin or feathers between a shoulder and a row of finger tips.</summary>
    private static void Wing(Mesh m, Vector3 shoulder, Vector3 elbow, Vector3[] tips, Material skin, Material bone, bool feathers)
    {
        m.Limb(shoulder, elbow, 0.05f, 0.04f, bone, 10, 0.6f);
        // The tips must come in order from the outermost inward, since each step fills the space
        // between one tip and the next.
        for (int i = 0; i < tips.Length; i++)
        {
            if (feathers)
            {
                // Four feathers per tip. Their ends move towards the next tip while their roots
                // move from elbow to shoulder: with four tips, i = 1 and k = 2 give an end halfway
                // between tips 1 and 2 and a root 1.5 / 4 = 0.375 of the way to the shoulder.
                for (int k = 0; k < 4; k++)
                {
                    // The last tip has no successor, so the index is held at the end and its four
                    // feathers meet in that tip, fanned out only by their roots.
                    var t = Vector3.Lerp(tips[i], tips[Math.Min(i + 1, tips.Length - 1)], k / 4f);
                    m.Limb(Vector3.Lerp(elbow, shoulder, (i + k / 4f) / tips.Length), t, 0.045f, 0.02f, skin, 8, 0.3f + k % 2 * 0.4f);
                }
                continue;
            }
            m.Limb(elbow, tips[i], 0.03f, 0.008f, bone, 8, 0.7f);
            // Behind the last finger the skin runs to a point just behind the shoulder, which
            // closes the wing against the body. The offset has no y, so it serves both sides.
            var next = i + 1 < tips.Length ? tips[i + 1] : shoulder + new Vector3(-0.25f, 0, -0.05f);
            // The middle of the free edge is drawn 22% of the way to the elbow, so that the skin
            // hangs in scallops between the fingers instead of ending in a straight line.
            var mid = (tips[i] + next) / 2 + (elbow - (tips[i] + next) / 2) * 0.22f;
            // Two triangles share the edge from elbow to mid; their different last values set the
            // halves of a panel apart.
            m.Flat(elbow, tips[i], mid, skin, 0.55f);
            m.Flat(elbow, mid, next, skin, 0.4f);
        }
    }

    public static Beast Harpy()
    {
        Material plume = new("#4a2a5c", "#9a5a98", "#e8a8c8") { Variety = 0.5f }, skin = Palette.Skin;
        // Only y is multiplied by q, so -1 gives the right wing and 1 its mirror image on the
        // left.
        Vector3[] Tips(int q) => [new(0.05f, q * 1.02f, 1.2f), new(-0.08f, q * 1.0f, 0.95f), new(-0.14f, q * 0.82f, 0.74f), new(-0.12f, q * 0.56f, 0.62f)];
        return new([
            new("nest", Role.Ground, default, m =>
            {
                for (int i = 0; i < 70; i++)
                {
                    // Steps of 2.4 radians, close to the golden angle, spread the twigs without
                    // visible spokes. The remainders by 4 and 5 mix radius and height: i = 7 gives
                    // r = 0.57 and z = 0.16.
                    float a = i * 2.4f, r = 0.42f + i % 4 * 0.05f, z = 0.05f + i % 5 * 0.055f;
                    // Each twig is a chord over 0.75 radians that rises by 0.04, so that the twigs
                    // cross and look woven.
                    m.Limb(new(MathF.Cos(a) * r, MathF.Sin(a) * r, z), new(MathF.Cos(a + 0.75f) * r, MathF.Sin(a + 0.75f) * r, z + 0.04f), 0.024f, 0.018f,
                        i % 3 == 0 ? Palette.Thatch : Palette.LightWood, 6, 0.3f + i % 3 * 0.25f);
                }
                m.Ball(new(0, 0, 0.1f), new(0.42f, 0.42f, 0.1f), Palette.Thatch, 20, 0.3f);
                foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(0.24f, -0.12f), (0.26f, 0.12f)])
                    m.Ball(new(x, y, 0.26f), new(0.1f, 0.1f, 0.13f), Palette.ClothCream, 16, 0.8f);
            }),
            new("right wing", Role.Wing, new(-0.06f, -0.12f, 0.92f),
                m => Wing(m, new(-0.06f, -0.12f, 0.92f), new(-0.04f, -0.5f, 1.18f), Tips(-1), plume, plume, true)) { Parent = "body" },
            new("left wing", Role.Wing, new(-0.06f, 0.12f, 0.92f),
                m => Wing(m, new(-0.06f, 0.12f, 0.92f), new(-0.04f, 0.5f, 1.18f), Tips(1), plume, plume, true)) { Parent = "body" },
            new("body", Role.Body, new(0, 0, 0.3f), m =>
            {
                Sides(q =>
                {
                    m.Chain(0.06f, 0.03f, Palette.Wheat, 0.6f, new(0, q * 0.08f, 0.5f), new(0.04f, q * 0.1f, 0.2f));
                    m.Claws(new(0.05f, q * 0.1f, 0.2f), 0.09f, Anatomy.Bone);
                });
                m.Ball(new(0, 0, 0.66f), new(0.16f, 0.17f, 0.24f), plume, 20, 0.5f);
                // Feathers wind up the trunk from z = 0.45 to about 0.81. Each hangs 0.1 down and
                // a little outward, so that higher ones overlap those below like shingles.
                for (int i = 0; i < 34; i++)
                {
                    float a = i * 2.4f, z = 0.45f + i * 0.011f;
                    Vector3 p = new(MathF.Cos(a) * 0.15f, MathF.Sin(a) * 0.16f, z);
                    m.Limb(p, p + new Vector3(MathF.Cos(a) * 0.04f, MathF.Sin(a) * 0.04f, -0.1f), 0.04f, 0.01f, plume, 8, 0.3f + i % 3 * 0.25f);
                }
                m.Ball(new(0, 0, 0.92f), new(0.12f, 0.15f, 0.1f), skin, 18, 0.5f);
            }),
            new("head", Role.Head, new(0, 0, 1), m =>
            {
                m.Ball(new(0.03f, 0, 1.12f), new(0.13f, 0.13f, 0.14f), skin, 20, 0.6f);
                m.Eyes(new(0.13f, 0, 1.13f), 0.055f, 0.034f, Palette.Wheat);
                m.Spike(new(0.14f, 0, 1.08f), new(0.25f, 0, 1.03f), 0.035f, Palette.Gold, 0.6f);
                for (int i = 0; i < 30; i++)
                {
                    // Runs from -1 at one ear to 1 at the other; the divisor is one less than the
                    // count so that both ends are reached.
                    float u = i / 29f * 2 - 1;
                    // The square of u lowers roots and ends towards the sides, following the round
                    // skull, while the remainders by 3 and 4 make the ends ragged.
                    m.Limb(new(-0.01f, u * 0.13f, 1.2f - u * u * 0.06f), new(-0.16f - i % 3 * 0.05f, u * 0.24f, 1.3f - i % 4 * 0.09f - u * u * 0.12f), 0.045f,
                        0.012f, i % 2 == 0 ? Palette.ClothRed : plume, 8, 0.3f + i % 3 * 0.3f);
                }
            }) { Parent = "body" },
        ], 1.15f, 40);
    }

    public static Beast Dragon()
    {
        Material hide = new("#1e4048", "#3f8f74", "#a4dc94") { GrainAmount = 0.14f, Variety = 0.4f }, belly = Palette.Wheat,
            web = new("#7a2436", "#d0604c", "#f8b088") { GrainAmount = 0.1f };
        Vector3[] Tips(int q) => [new(0.1f, q * 1.02f, 1.5f), new(-0.28f, q * 1.12f, 1.14f), new(-0.45f, q * 0.95f, 0.78f), new(-0.44f, q * 0.6f, 0.55f)];
        return new([
            new("tail", Role.Tail, new(-0.4f, 0, 0.35f), m =>
            {
                // One line serves the tail, its spikes and the blade at its end, so moving a point
                // moves them all.
                ReadOnlySpan<Vector3> line = [new(-0.36f, 0, 0.38f), new(-0.7f, 0.12f, 0.24f), new(-0.92f, 0.4f, 0.16f),
                    new(-0.86f, 0.74f, 0.18f), new(-0.6f, 0.92f, 0.3f)];
                m.Chain(0.18f, 0.03f, hide, 0.5f, line);
                // Spikes stand on the first four of the five points and shrink with the tail, from
                // 0.15 high to 0.12; the last point is left to the blade.
                for (int i = 0; i < 4; i++)
                    m.Spike(line[i] + new Vector3(0, 0, 0.12f - i * 0.02f), line[i] + new Vector3(-0.06f, 0.02f, 0.27f - i * 0.03f), 0.06f, web, 0.7f);
                // The frame sits on the last point and looks along the last segment, so the blade
                // continues the tail's direction.
                m.With(Solids.Frame(line[4], line[4] - line[3]), () => m.Lathe([(0, -0.02f), (0.1f, 0.04f), (0, 0.2f)], web, 4, false, 0.7f));
            }) { Parent = "body" },
            new("right wing", Role.Wing, new(-0.05f, -0.16f, 0.72f),
                m => Wing(m, new(-0.05f, -0.16f, 0.72f), new(0, -0.52f, 1.2f), Tips(-1), web, hide, false)) { Parent = "body" },
            new("left wing", Role.Wing, new(-0.05f, 0.16f, 0.72f),
                m => Wing(m, new(-0.05f, 0.16f, 0.72f), new(0, 0.52f, 1.2f), Tips(1), web, hide, false)) { Parent = "body" },
            new("body", Role.Body, new(0, 0, 0.15f), m =>
            {
                // Here e picks the hind (-1) or front (1) pair and q the side, which makes four
                // legs from one description.
                foreach (int e in (ReadOnlySpan<int>)[-1, 1])
                    Sides(q =>
                    {
                        // The constant offsets are not multiplied by e, so all knees bend backward
                        // and all feet reach forward: a front leg goes through x = 0.24, 0.21 and
                        // 0.32.
                        m.Chain(0.13f, 0.08f, hide, 0.45f, new(e * 0.24f, q * 0.2f, 0.4f), new(e * 0.26f - 0.05f, q * 0.28f, 0.22f),
                            new(e * 0.28f + 0.04f, q * 0.28f, 0.07f));
                        m.Claws(new(e * 0.28f + 0.08f, q * 0.28f, 0.05f), 0.1f, Anatomy.Bone);
                    });
                m.Limb(new(-0.28f, 0, 0.44f), new(0.22f, 0, 0.54f), 0.25f, 0.26f, hide, 24, 0.6f);
                m.Ball(new(0.1f, 0, 0.42f), new(0.38f, 0.2f, 0.22f), belly, 20, 0.7f);
                // The row sinks by 0.022 per step because the back slopes down to the tail; the
                // feet of the spikes stay slightly inside the hide, so no gap shows.
                for (int i = 0; i < 6; i++)
                    m.Spike(new(0.2f - i * 0.1f, 0, 0.76f - i * 0.022f), new(0.13f - i * 0.11f, 0, 0.94f - i * 0.03f), 0.06f, web, 0.7f);
            }),
            new("head", Role.Head, new(0.26f, 0, 0.66f), m =>
            {
                m.Chain(0.19f, 0.12f, hide, 0.6f, new(0.24f, 0, 0.62f), new(0.42f, 0, 0.86f), new(0.46f, 0, 1.1f));
                for (int i = 0; i < 3; i++)
                    m.Spike(new(0.3f + i * 0.05f, 0, 0.86f + i * 0.14f), new(0.18f + i * 0.05f, 0, 0.98f + i * 0.15f), 0.05f, web, 0.7f);
                m.Ball(new(0.54f, 0, 1.2f), new(0.18f, 0.15f, 0.13f), hide, 22, 0.6f);
                // The upper jaw is in hide; the lower one below it is shorter and in the belly's
                // colour, so the mouth reads as a line between them.
                m.Limb(new(0.62f, 0, 1.16f), new(0.82f, 0, 1.1f), 0.1f, 0.075f, hide, 16, 0.7f);
                m.Limb(new(0.6f, 0, 1.08f), new(0.78f, 0, 1.02f), 0.07f, 0.05f, belly, 14, 0.6f);
                m.Eyes(new(0.66f, 0, 1.26f), 0.085f, 0.042f, Palette.Window);
                Sides(q =>
                {
                    // Horns start on the back of the skull and sweep backward and up, thinning
                    // from 0.05 to 0.008.
                    m.Chain(0.05f, 0.008f, Anatomy.Bone, 0.6f, new(0.46f, q * 0.09f, 1.29f), new(0.32f, q * 0.14f, 1.42f), new(0.26f, q * 0.15f, 1.58f));
                    m.Ball(new(0.87f, q * 0.04f, 1.14f), new(0.018f), Palette.DarkGap, 8);
                    m.Spike(new(0.74f, q * 0.06f, 1.07f), new(0.75f, q * 0.065f, 0.99f), 0.02f, Palette.Snow, 0.9f);
                });
                // Seven strands of beard centred on i = 3: the middle one hangs to z = 0.8 and the
                // outer ones end at 0.86, which gives a point.
                for (int i = 0; i < 7; i++)
                    m.Limb(new(0.72f, (i - 3) * 0.02f, 0.99f), new(0.7f, (i - 3) * 0.035f, 0.8f + MathF.Abs(i - 3) * 0.02f), 0.025f, 0.006f,
                        Palette.ClothCream, 8, 0.5f + i % 2 * 0.3f);
            }) { Parent = "body" },
        ], 1.32f, 30);
    }
}
