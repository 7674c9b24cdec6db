using System.Text.Json;

namespace Bake;

/// <summary>
/// Where everything of the castle scene lies. The ground is a picture of 4096 by 4096 pixels; plots and scenery stand where
/// the table "Position" says. Model places have x to the lower left and y to the lower right.
/// </summary>
public static class TownPlan
{
    public const int Size = 4096, Gate = 11, FirstOuterPlot = 101;
    public const string Table = "../../content/tables/Position.json";
    /// <summary>Centre of the walled town on the picture, and the wall's distance from it along x and y.</summary>
    public static readonly Vector2 Centre = new(2048, 2450), Wall = new(11.45f, 13.5f);
    /// <summary>Room from plot to plot.</summary>
    public const float Plot = 4.1f;
    /// <summary>Main street: from the gate straight to the castle.</summary>
    public const float Street = -4.1f;
    /// <summary>The middle of the bridge on the model. It leads the main street's road over the river.</summary>
    public static readonly Vector2 Bridge = new(17.75f, Street);
    private const float Right = 64, Down = 32;

    /// <summary>Streets inside the wall: both ends counted in plots, half the width, and how closely flagstones lie (0 to 1).</summary>
    private static readonly (float X0, float Y0, float X1, float Y1, float Half, float Paved)[] s_streets =
    [
        (0.2f, -1, 2.8f, -1, 0.82f, 1),
        (0.5f, -2, 0.5f, 0, 0.6f, 0.9f), (0.5f, 0, 0.5f, 3, 0.5f, 0.75f), (0.5f, -3, 0.5f, -2, 0.36f, 0.35f), (1.5f, -3, 1.5f, 3, 0.42f, 0.55f),
        (-1.5f, -2, -1.5f, 0, 0.42f, 0.5f), (-1.5f, 0, -1.5f, 3, 0.36f, 0.35f), (-0.5f, 0, -0.5f, 3, 0.38f, 0.4f),
        (-1.5f, 0, 2.3f, 0, 0.5f, 0.7f), (-2.4f, 0, -1.5f, 0, 0.34f, 0.3f), (-1.5f, -2, 0.5f, -2, 0.42f, 0.5f), (0.5f, -2, 2.3f, -2, 0.36f, 0.35f),
        (-2.4f, 1, 2.3f, 1, 0.4f, 0.45f), (-2.4f, 2, 2.3f, 2, 0.36f, 0.35f),
    ];

    /// <summary>Paved rounds, on the model: before the castle, at the fountain and at the crystal.</summary>
    public static readonly (Vector2 At, float Reach)[] Squares = [(new(2.05f, Street), 1.75f), (new(6.15f, Street), 1.5f), (new(6.15f, 4.1f), 1.3f)];

    private static readonly Vector2[] RiverCourse =
    [
        new(560, 470), new(540, 640), new(450, 860), new(330, 1150), new(345, 1450), new(210, 1760), new(170, 2080), new(190, 2400), new(330, 2690),
        new(665, 2905), new(1000, 3130), new(1330, 3380), new(1640, 3530), new(1960, 3680), new(2330, 3900), new(2520, 4180),
    ];

    /// <summary>Wheat (kind 0) and orchards (kind 1) on the model.</summary>
    public static readonly (float X, float Y, int Kind)[] Fields =
    [
        (24.7f, 2, 0), (24.7f, 4.6f, 0), (27.8f, 2, 0), (27.8f, 4.6f, 0), (23, -9.5f, 0), (26, -9.5f, 0),
        (12.8f, 20.5f, 0), (12.8f, 24, 1), (8.2f, 25, 0), (4.8f, 25, 0), (4.8f, 27.7f, 0), (8.2f, 27.7f, 0), (0.5f, 25, 1), (-3.5f, 25, 1),
        (24.5f, 9, 1), (28, 9.5f, 1), (-20.5f, 6, 1), (-20.5f, 9.5f, 1), (-17, -9, 1), (-6, -21.5f, 0), (-2.8f, -21.5f, 0),
    ];

    public static readonly (float X, float Y)[] Pastures = [(-8, 25), (22, 13), (-20, 0), (3, -21)];

    /// <summary>Hamlets, on the picture.</summary>
    public static readonly Vector2[] Houses =
        [new(2900, 1330), new(3110, 1420), new(3320, 1330), new(1500, 1290), new(1690, 1210), new(1880, 1290), new(150, 3330), new(110, 3500)];

    public static readonly Vector2[] River = Smooth(RiverCourse);

    public static Vector2 OnPicture(float x, float y) => Centre + new Vector2((y - x) * Right, (x + y) * Down);

    public static Vector2 OnModel(Vector2 p)
    {
        float d = (p.X - Centre.X) / Right, s = (p.Y - Centre.Y) / Down;
        return new((s - d) / 2, (s + d) / 2);
    }

    /// <summary>Rows of the table "Position": code and place on the picture.</summary>
    public static Dictionary<int, Vector2> Places(string root)
    {
        using var table = JsonDocument.Parse(File.ReadAllText(Path.Combine(root, "tools/bake", Table)));
        return table.RootElement.EnumerateArray().ToDictionary(r => r.GetProperty("position_code").GetInt32(),
            r => new Vector2(r.GetProperty("x").GetSingle(), r.GetProperty("y").GetSingle()));
    }

    /// <summary>Distance from a line on the ground in model units, and how far along the line (0 to 1) its nearest point lies.</summary>
    public static (float Distance, float Along) FromLine(Vector2 p, Vector2[] line)
    {
        float best = float.MaxValue, along = 0;
        for (int i = 0; i + 1 < line.Length; i++)
        {
            Vector2 a = line[i], d = line[i + 1] - a, q = p - a;
            // The view halves everything that runs up the picture.
            d.Y *= 2;
            q.Y *= 2;
            float t = Math.Clamp(Vector2.Dot(q, d) / Vector2.Dot(d, d), 0, 1), l = (q - d * t).LengthSquared();
            if (l < best) (best, along) = (l, (i + t) / (line.Length - 1));
        }
        return (MathF.Sqrt(best) / (Right * MathF.Sqrt(2)), along);
    }

    /// <summary>How far a place of the model lies beyond the edge of a street or square; below 0 inside.</summary>
    public static float FromStreet(Vector2 m, out float paved)
    {
        float best = float.MaxValue;
        paved = 0;
        foreach (var s in s_streets)
        {
            Vector2 from = new Vector2(s.X0, s.Y0) * Plot, d = new Vector2(s.X1, s.Y1) * Plot - from;
            float t = Math.Clamp(Vector2.Dot(m - from, d) / d.LengthSquared(), 0, 1), gap = (m - from - d * t).Length() - s.Half;
            if (gap < best) best = gap;
            if (gap < 0) paved = Math.Max(paved, s.Paved);
        }
        foreach (var (at, reach) in Squares)
        {
            float gap = (m - at).Length() - reach;
            if (gap < best) best = gap;
            if (gap < 0) paved = 1;
        }
        return best;
    }

    private static Vector2[] Smooth(Vector2[] p)
    {
        const int steps = 6;
        var line = new List<Vector2>();
        for (int i = 0; i + 1 < p.Length; i++)
            for (int k = 0; k < steps; k++)
            {
                Vector2 a = p[Math.Max(0, i - 1)], b = p[i], c = p[i + 1], d = p[Math.Min(p.Length - 1, i + 2)];
                float t = k / (float)steps;
                line.Add(0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t));
            }
        line.Add(p[^1]);
        return [.. line];
    }
}
