namespace Tavrin;

/// <summary>The straight way of a march, and where on it the troops are at a moment of the server's clock.</summary>
/// <param name="Offset">Share of the way that lay behind them at the beginning.</param>
public readonly record struct MarchRoute(Vector2 Start, Vector2 End, float Offset, double Begin, double Arrival)
{
    /// <summary>Troops stop that far before what they have come to.</summary>
    const float Distance = 0.9f;

    /// <summary>Radians, anticlockwise from the right.</summary>
    public float Angle => MathF.Atan2(End.Y - Start.Y, End.X - Start.X);

    public Vector2 Direction => Ease.Unit(End - Start);

    public Vector2 Stop => End - Direction * Distance;

    public bool IsOver(double now) => now >= Arrival;

    public Vector2 At(double now)
    {
        float gone = Arrival <= Begin ? 1 : (float)Math.Clamp((now - Begin) / (Arrival - Begin), 0, 1);
        return Vector2.Lerp(Start, Stop, Offset + (1 - Offset) * gone);
    }

    /// <summary>Whether a place has the start behind it: troops come into sight one by one as they leave.</summary>
    public bool HasLeft(Vector2 place) => Vector2.Dot(Stop - Start, place - Start) > 0;

    /// <summary>One of eight directions, counted from the right.</summary>
    public static MgrTroops.MOVEDIR DirectionOf(float radians)
    {
        const float eighth = MathF.PI / 4;
        return (MgrTroops.MOVEDIR)((int)MathF.Floor(radians / eighth + 0.5f) & 7);
    }
}
