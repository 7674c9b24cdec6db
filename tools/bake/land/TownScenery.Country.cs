/*
 * Places the scenery outside the town. Each method renders a handful of sprites with Variants or
 * Shoot and then repeats them over the picture through Add, which only collects them; Draw sorts
 * and paints them later. The methods run side by side, so each has its own seeded generator and
 * shares nothing but the locked list. Fields, pastures and hamlets go exactly where TownPlan lists
 * them, while woods ask _isFree for every tree.
 */
namespace Bake;

/// <summary>Fields, woods and the riverside.</summary>
public sealed partial class TownScenery
{
    private void PlaceFields()
    {
        // Wheat, orchards and pastures on the far side of the outer plots and across the river.
        var wheat = Variants(2, 300, (m, _) =>
        {
            m.WheatField(0, 0, 2.4f, 1.9f);
            m.Fence(new(1.35f, -1.05f), new(1.35f, 1.05f));
            m.Fence(new(-1.35f, 1.05f), new(1.35f, 1.05f));
        });
        var orchard = Variants(2, 310, (m, i) =>
        {
            for (int k = 0; k < 6; k++)
            {
                // k / 3 is a whole-number division and gives two rows of three: k = 4 stands at x
                // = 0, y = 0.5.
                m.Tree(-0.9f + k % 3 * 0.9f, -0.5f + k / 3, 0.7f);
                m.Ball(new(-0.7f + k % 3 * 0.9f, -0.3f + k / 3, 0.03f), new(0.04f), Palette.ClothRed, 6);
            }
        });
        var sheep = Variants(4, 320, (m, i) => m.At(0, 0, 0, () => Sheep(m), i * 80));
        // Adding 99 keeps the index from going negative, as the lowest sum in the table is -27.5.
        // Wheat at (24.7, 2) gives 125 and so variant 1.
        foreach (var (x, y, kind) in TownPlan.Fields) Add(TownPlan.OnPicture(x, y), kind == 0 ? wheat[(int)(x + y + 99) % 2] : orchard[(int)(x + y + 99) % 2]);
        var rng = new Rng(9);
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)TownPlan.Pastures)
            for (int i = 0; i < 9; i++) Add(TownPlan.OnPicture(x + rng.Jitter(1.6f), y + rng.Jitter(1.6f)), sheep[i % 4]);
        var houses = Variants(3, 60, (m, i) => { Buildings.House(m, i); m.Bush(0.6f, 0.3f, 0.13f); m.Fence(new(0.8f, -0.5f), new(0.8f, 0.6f)); });
        foreach (var (i, at) in TownPlan.Houses.Index()) Add(at, houses[i % 3]);
    }

    private static void Sheep(Mesh m)
    {
        for (int i = 0; i < 26; i++)
        {
            // Steps of 2.4 radians, close to the golden angle, spread the 26 balls of wool evenly
            // over an ellipsoid. The half step keeps z within 0.962 of the centre, so the root
            // stays real.
            float a = i * 2.4f, z = 1 - 2 * (i + 0.5f) / 26, r = MathF.Sqrt(1 - z * z);
            m.Ball(new(0.11f * r * MathF.Cos(a), 0.075f * r * MathF.Sin(a), 0.15f + 0.065f * z), new(0.045f), Palette.ClothCream, 7, 0.85f);
        }
        m.Ball(new(0.15f, 0, 0.18f), new(0.05f, 0.035f, 0.04f), Palette.DarkStone, 8);
        foreach (int x in (ReadOnlySpan<int>)[-1, 1])
            foreach (int y in (ReadOnlySpan<int>)[-1, 1])
                m.Limb(new(x * 0.07f, y * 0.04f, 0.1f), new(x * 0.07f, y * 0.04f, 0), 0.015f, 0.013f, Palette.DarkStone, 6);
    }

    private void PlaceRiverside()
    {
        Add(TownPlan.OnPicture(TownPlan.Bridge.X, TownPlan.Bridge.Y), Shoot(2, WaterWorks.Bridge));
        Add(_places[1009], Shoot(3, m => { for (int i = 0; i < 7; i++) m.Rocks(m.Rng.Jitter(0.7f), m.Rng.Jitter(0.7f), m.Rng.Range(0.12f, 0.24f), 2); }));
        var edge = Variants(8, 330, (m, i) =>
        {
            if (i < 4) m.Rocks(0, 0, 0.1f + i * 0.04f, 3);
            else for (int k = 0; k < 4; k++) m.Tuft(m.Rng.Jitter(0.15f), m.Rng.Jitter(0.15f), 0.26f, Palette.Grass);
        });
        var rng = new Rng(14);
        var course = TownPlan.River;
        // Starts a little downstream of the river's head, beside which PlaceHills sets the
        // waterfall.
        for (int i = 4; i + 1 < course.Length; i++)
            for (int k = 0; k < 3; k++)
            {
                var d = Vector2.Normalize((course[i + 1] - course[i]) * new Vector2(1, 2));
                float side = (rng.Next() < 0.5f ? -1 : 1) * (TownSoil.RiverWidth + rng.Range(-0.05f, 0.2f));
                // d has unit length on the ground, so halving its y part brings the sideways step
                // back to the picture. A river running right with side 1 moves the thing 45 pixels
                // down, which is one model unit.
                var p = Vector2.Lerp(course[i], course[i + 1], rng.Next()) + new Vector2(-d.Y, d.X / 2) * side * 90.5f;
                if (TownPlan.FromLine(p, TownSoil.MainRoad).Distance > 0.9f) Add(p, edge[rng.Int(8)]);
            }
    }

    private void PlaceWoods()
    {
        var kinds = Variants(16, 100, (m, i) =>
        {
            float s = 0.85f + i % 4 * 0.13f;
            if (i < 8) m.Pine(0, 0, s * 1.25f);
            else if (i < 14) m.Tree(0, 0, s * 1.2f, i == 13 ? Palette.Autumn : null);
            else { m.Bush(0, 0, 0.2f); m.Bush(0.25f, 0.1f, 0.14f); m.Rocks(-0.25f, 0.2f, 0.1f, 2); }
        });
        var rng = new Rng(77);
        for (int i = 0; i < 5200; i++)
        {
            var p = new Vector2(rng.Next() * TownPlan.Size, rng.Next() * TownPlan.Size);
            // Woods thicken toward the hills: at y = 1400 hills adds 0.15, so noise of 0.47 is
            // enough to reach 0.62.
            float wood = Loop.Blotches(p, 620, 31), hills = Math.Clamp((1750 - p.Y) / 700, 0, 1) * 0.3f;
            int kind = rng.Int(16);
            // The && binds first: on open land only bushes and rocks (kinds 14 and 15) may pass,
            // by a chance of 0.3, and whatever is left must still be free.
            if (wood + hills < 0.62f && !(kind >= 14 && rng.Next() < 0.3f) || !_isFree(p)) continue;
            // Turns pines into broadleaved trees in some regions: kind 7 becomes 9, and 14 and 15
            // are out of reach.
            if (Loop.Blotches(p, 700, 55) > 0.5f && kind < 8) kind = 8 + kind % 6;
            Add(p, kinds[kind]);
        }
    }
}
