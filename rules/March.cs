namespace Rules;

/// <summary>Distances and times on the world map.</summary>
public static class March
{
    public const float TopSpeed = 1000;
    public const float SpySpeed = 100;
    public const float TransportSpeed = 20;
    public const float SpeedMod = 0.167f;
    /// <summary>Gold for a rally that does not wait any longer.</summary>
    public const int InstantRallyPrice = 500;

    /// <summary>Seconds that a rally may wait for its members.</summary>
    public static IReadOnlyList<int> RallyTimes { get; } = [300, 1800, 3600, 7200];

    /// <summary>The part of a castle's power that is soldiers at home, as a guess for one of whom no more is known: large castles have grown on war.</summary>
    public static float LikelyGarrison(int castleLevel) => castleLevel < 15 ? 0.25f : 0.5f;

    /// <summary>A tile is twice as wide as it is high.</summary>
    public static float Distance(int fromX, int fromY, int toX, int toY)
    {
        float x = 2 * (toX - fromX);
        float y = toY - fromY;
        return MathF.Sqrt(x * x + y * y);
    }

    /// <summary>Whole seconds for a way; 0 when nothing moves.</summary>
    public static long Time(float distance, float speed) =>
        speed > 0 ? (long)(distance * 10 / (speed * SpeedMod)) : 0;

    /// <summary>The speed at which a way takes that long.</summary>
    public static float SpeedFor(float distance, int seconds) => distance * 10 / (seconds * SpeedMod);
}
