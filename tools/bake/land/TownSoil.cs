/*
 * Answers, for one point of the castle picture, how light the ground is and how much bare earth
 * shows. At carries the point over to the model and asks Inside about anything within the wall;
 * outside it tries wall foot, plots, fields, pastures, houses and roads and keeps the strongest
 * earth, so overlapping places never add up. The river bank comes last, on either side of the
 * wall. Edge turns each distance into a strength, and one noise value per point roughens these
 * borders.
 */
namespace Bake;

/// <summary>Grass, trodden earth, plots, roads and river banks of the castle scene.</summary>
public sealed class TownSoil(IReadOnlyDictionary<int, Vector2> places)
{
    public const float RiverWidth = 0.95f;

    /// <summary>
    /// Keys below 2 and the gate get no trodden plot.
    /// </summary>
    private readonly Vector2[] _inner =
        [.. places.Where(p => p.Key is > 1 and < TownPlan.FirstOuterPlot and not TownPlan.Gate).Select(p => TownPlan.OnModel(p.Value))];
    private readonly Vector2[] _outer = [.. places.Where(p => p.Key is >= TownPlan.FirstOuterPlot and < 200).Select(p => TownPlan.OnModel(p.Value))];

    /// <summary>Country roads, on the model: from the gate over the bridge, and round the town to the fields.</summary>
    public static readonly Vector2[][] Roads =
    [
        [new(11.4f, -4.1f), new(16.5f, -4.1f), new(20.5f, -4.2f), new(24, -5.5f), new(30, -6)],
        [new(12.2f, -4.1f), new(12.6f, 4), new(12.6f, 12.5f), new(11, 14.4f), new(4, 14.4f), new(-12, 14.4f), new(-14, 12.4f)],
        [new(12.6f, -4.1f), new(12.7f, -13.5f), new(11.5f, -14.5f), new(-12, -14.5f)],
        [new(-12.5f, 14.2f), new(-12.6f, -9), new(-20, -14)],
    ];

    /// <summary>
    /// Must stay below Roads: static fields are filled in the order they are written, and this one
    /// reads Roads. At measures roads from the picture point, hence the conversion.
    /// </summary>
    private static readonly Vector2[][] RoadsOnPicture = [.. Roads.Select(r => r.Select(p => TownPlan.OnPicture(p.X, p.Y)).ToArray())];

    public static Vector2[] MainRoad => RoadsOnPicture[0];

    public Soil At(Vector2 p)
    {
        var m = TownPlan.OnModel(p);
        float noise = Loop.Blotches(p, 180, 21), wide = Loop.Blotches(p, 900, 11), tone = 0.12f + 0.42f * wide + 0.4f * noise, earth = 0;

        // Woods stand on darker ground toward the hills.
        float hills = Math.Clamp((1500 - p.Y) / 900, 0, 1);
        // Full darkening is reached at a Y of 600 and above that on the picture; from 1500
        // downward there is none.
        tone -= 0.18f * hills;

        // Negative on an axis means within the wall on that axis, so only two negatives are
        // inside.
        var wall = Vector2.Abs(m) - TownPlan.Wall;
        if (wall.X < 0 && wall.Y < 0) earth = Inside(m, noise, ref tone);
        else
        {
            float foot = Math.Max(wall.X, wall.Y);
            // With noise at 0.5 the strength is 1 at the wall, one half at 0.42 away and 0 from
            // 0.62 on.
            earth = Edge(foot, 0.42f, 0.4f, noise) * 0.7f;
            foreach (var q in _outer)
            {
                var d = Vector2.Abs(m - q);
                earth = Math.Max(earth, Edge(Math.Max(d.X, d.Y), 1.25f, 0.5f, noise) * 0.75f);
            }
            foreach (var (x, y, _) in TownPlan.Fields)
                earth = Math.Max(earth, Edge(Math.Max(MathF.Abs(m.X - x), MathF.Abs(m.Y - y)), 1.35f, 0.4f, noise) * 0.7f);
            foreach (var (x, y) in TownPlan.Pastures) earth = Math.Max(earth, Edge(Math.Max(MathF.Abs(m.X - x), MathF.Abs(m.Y - y)), 1.8f, 1, noise) * 0.14f);
            foreach (var at in TownPlan.Houses) earth = Math.Max(earth, Edge((m - TownPlan.OnModel(at)).Length(), 0.9f, 0.6f, noise) * 0.8f);
            foreach (var road in RoadsOnPicture) earth = Math.Max(earth, Edge(TownPlan.FromLine(p, road).Distance, 0.5f, 0.35f, noise));
        }
        // Spares the rest of the picture the river distance. A river moved out of this range would
        // lose its bank.
        if (p.X < 1100 || p.Y > 2600)
        {
            float bank = TownPlan.FromLine(p, TownPlan.River).Distance - RiverWidth;
            if (bank < 1) { earth = Math.Max(earth, Edge(bank, 0.28f, 0.35f, noise)); tone -= 0.1f * (1 - Math.Clamp(bank, 0, 1)); }
        }
        return new(tone + 0.14f * earth, earth);
    }

    /// <summary>Lawn, trodden where people walk and build.</summary>
    private float Inside(Vector2 m, float noise, ref float tone)
    {
        tone += 0.1f;
        // Streets wander a little, or the town would look ruled.
        var bent = m + new Vector2(Loop.Blotches(m * 100, 300, 41) - 0.5f, Loop.Blotches(m * 100, 300, 43) - 0.5f) * 0.5f;
        float earth = Edge(TownPlan.FromStreet(bent, out _), 0.05f, 0.34f, noise) * 0.92f;
        foreach (var q in _inner)
        {
            var d = Vector2.Abs(m - q);
            // Between a square and a circle.
            float reach = MathF.Pow(MathF.Pow(d.X, 5) + MathF.Pow(d.Y, 5), 0.2f);
            // The fifth powers put a corner at (1, 1) only 1.15 away, against 1 for the middle of
            // a side, so plots are squares with rounded corners.
            earth = Math.Max(earth, Edge(reach, 1.14f, 0.26f, noise) * (0.7f + 0.3f * noise));
        }
        return earth;
    }

    /// <summary>1 inside the distance, fading to 0 over a rough border.</summary>
    private static float Edge(float distance, float reach, float soft, float noise) =>
        Math.Clamp((reach - distance) / soft + 0.5f + (noise - 0.5f) * 1.6f, 0, 1);
}
