namespace Tavrin;

/// <summary>The way of a march, and where on it the troops are at a moment of the server's clock.</summary>
public sealed class MarchRoute
{
    readonly IReadOnlyList<Vector2> way;
    /// <summary>From the start to each of the places.</summary>
    readonly float[] far;
    readonly float offset;
    readonly double begin, arrival;

    /// <param name="offset">Share of the way that lay behind them at the beginning.</param>
    public MarchRoute(IReadOnlyList<Vector2> way, float offset, double begin, double arrival)
    {
        (this.way, this.offset, this.begin, this.arrival) = (way, offset, begin, arrival);
        far = new float[way.Count];
        for (int i = 1; i < far.Length; i++) far[i] = far[i - 1] + Vector2.Distance(way[i - 1], way[i]);
    }

    public MarchRoute Along(IReadOnlyList<Vector2> other) => new(other, offset, begin, arrival);

    public float Length => far[^1];

    public bool IsOver(double now) => now >= arrival;

    /// <summary>How far the first of them have come.</summary>
    /// <param name="halt">Where they stop before the end.</param>
    public float Gone(double now, float halt)
    {
        float gone = arrival <= begin ? 1 : (float)Math.Clamp((now - begin) / (arrival - begin), 0, 1);
        return (offset + (1 - offset) * gone) * MathF.Max(0, Length - halt);
    }

    /// <summary>A place so far along the way, and the direction there. Before its start and beyond its end it goes straight on.</summary>
    public (Vector2 Place, Vector2 Direction) At(float gone)
    {
        int i = Array.BinarySearch(far, gone);
        i = Math.Clamp(i < 0 ? ~i : i, 1, far.Length - 1);
        var direction = Ease.Unit(way[i] - way[i - 1]);
        return (way[i - 1] + direction * (gone - far[i - 1]), direction);
    }

    /// <summary>Whether the way comes near a place of the map.</summary>
    public bool Passes(Vector2 place)
    {
        const float near = 6;
        for (int i = 1; i < way.Count; i++)
        {
            Vector2 piece = way[i] - way[i - 1], to = place - way[i - 1];
            float along = Math.Clamp(Vector2.Dot(to, piece) / MathF.Max(0.01f, piece.LengthSquared()), 0, 1);
            if (Vector2.DistanceSquared(to, piece * along) < near * near) return true;
        }
        return false;
    }

    /// <summary>One of eight directions, counted from the right.</summary>
    public static MgrTroops.MOVEDIR DirectionOf(Vector2 way)
    {
        const float eighth = MathF.PI / 4;
        return (MgrTroops.MOVEDIR)((int)MathF.Floor(MathF.Atan2(way.Y, way.X) / eighth + 0.5f) & 7);
    }
}
