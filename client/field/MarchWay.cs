namespace Tavrin;

/// <summary>
/// The line troops are drawn on: straight over open land, else around what stands or flows there. It is only to be seen; how
/// long a march takes goes by its two ends.
/// </summary>
public static class MarchWay
{
    /// <summary>From one place of the way to the next, and from one lane to the next beside it, on the ground.</summary>
    const float Step = 0.9f, Lane = 0.5f;
    /// <summary>Lanes to each side of the straight way, and how many are changed at most in one step.</summary>
    const int Side = 10, Turn = 3;
    /// <summary>A column is some lanes wide, and what it only grazes costs a part.</summary>
    const int Room = 2;
    const float Graze = 0.3f;
    /// <summary>What it costs to turn aside, and to stay there.</summary>
    const float Bend = 0.12f, Stray = 0.03f;

    /// <summary>The view halves what runs up the screen; on the ground both directions count alike.</summary>
    public static Vector2 ToGround(Vector2 seen) => seen with { Y = seen.Y * 2 };

    /// <inheritdoc cref="ToGround"/>
    public static Vector2 FromGround(Vector2 place) => place with { Y = place.Y / 2 };

    /// <param name="hardship">What a step at a place costs; 0 on open land.</param>
    public static List<Vector2> Find(Vector2 from, Vector2 to, Func<Vector2, float> hardship)
    {
        Vector2 start = ToGround(from), way = ToGround(to) - start, along = Ease.Unit(way), aside = new Vector2(-along.Y, along.X) * Lane;
        int steps = (int)MathF.Round(way.Length() / Step);
        Vector2 Place(int step, int lane) => FromGround(start + way * ((float)step / steps) + aside * lane);
        bool open = true;
        for (int i = 1; i < steps && open; i++) open = hardship(Place(i, 0)) + hardship(Place(i, Room)) + hardship(Place(i, -Room)) == 0;
        if (open) return [from, to];

        const int lanes = 2 * Side + 1;
        float[] cost = new float[lanes], next = new float[lanes], hard = new float[lanes];
        float Hard(int lane) => hard[Math.Clamp(lane, 0, lanes - 1)];
        var turns = new sbyte[steps + 1, lanes];
        Array.Fill(cost, float.PositiveInfinity);
        cost[Side] = 0;
        for (int i = 1; i <= steps; i++)
        {
            for (int lane = 0; lane < lanes; lane++) hard[lane] = i < steps ? hardship(Place(i, lane - Side)) : 0;
            for (int lane = 0; lane < lanes; lane++)
            {
                next[lane] = float.PositiveInfinity;
                for (int turn = -Turn; turn <= Turn; turn++)
                    if (lane - turn is >= 0 and < lanes and var before && cost[before] + turn * turn * Bend < next[lane])
                        (next[lane], turns[i, lane]) = (cost[before] + turn * turn * Bend, (sbyte)turn);
                next[lane] += Hard(lane) + (Hard(lane - Room) + Hard(lane + Room)) * Graze + Stray * Math.Abs(lane - Side);
            }
            (cost, next) = (next, cost);
        }
        var found = new List<Vector2> { to };
        for (int i = steps, lane = Side; i > 0; found.Add(i == 0 ? from : Place(i, lane - Side))) lane -= turns[i--, lane];
        found.Reverse();
        return found;
    }

    /// <summary>Nobody turns on the spot: corners are rounded. Both ends stay.</summary>
    public static void Round(List<Vector2> way)
    {
        for (int pass = 0; pass < 2; pass++)
        {
            var before = way[0];
            for (int i = 1; i < way.Count - 1; i++) (before, way[i]) = (way[i], (before + way[i] * 2 + way[i + 1]) / 4);
        }
        // What lies on a line with its neighbours only costs time.
        for (int i = way.Count - 2; i > 0; i--)
            if (Vector2.Dot(Ease.Unit(way[i] - way[i - 1]), Ease.Unit(way[i + 1] - way[i])) > 0.999f) way.RemoveAt(i);
    }
}
