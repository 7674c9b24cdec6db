using System.Collections.Immutable;

namespace Rules;

/// <summary>What stands on the map. A code outside <see cref="Kinds"/> is nothing that client or server know.</summary>
public static class FieldObjectCode
{
    public const int Castle = 101;
    public const int FirstResource = 301;
    public const int GoldMine = 306;
    /// <summary>Waits for a new lord alone.</summary>
    public const int TrainingMonster = 400;
    public const int FirstMonster = 401;
    public const int LastMonster = 410;
    public const int FirstWood = 501;
    public const int Copse = 590;
    public const int FirstRock = 601;
    public const int LastRock = 603;
    public const int Meadow = 790;
    public const int WorldTree = 801;
    public const int Lake = 901;
    public const int Pond = 902;

    public static MapKind Sites { get; } = new(FirstResource, GoldMine, 20);
    /// <summary>Those that anybody can hunt.</summary>
    public static MapKind Monsters { get; } = new(FirstMonster, LastMonster, 10);

    /// <summary>Scenery is told by the base map, everything else by the server.</summary>
    public static ImmutableArray<MapKind> Kinds { get; } =
    [
        new(Castle, Castle, 10),
        Sites,
        new(TrainingMonster, TrainingMonster, 1, Look: 406),
        Monsters,
        new(FirstWood, 502, 30),
        new(503, 505, 100),
        new(Copse, Copse, 250),
        new(FirstRock, LastRock, 30),
        new(Meadow, Meadow, 150),
        new(WorldTree, WorldTree, 1),
        new(Lake, Pond, 20),
    ];

    /// <summary>The code whose picture shows this one; 0 for what is not known.</summary>
    public static int LookOf(int code)
    {
        foreach (var kind in Kinds) if (kind.Holds(code)) return kind.Look == 0 ? code : kind.Look;
        return 0;
    }

    public static bool IsResource(int code) => Sites.Holds(code);

    public static bool IsRock(int code) => code is >= FirstRock and <= LastRock;

    public static bool IsMonster(int code) => Monsters.Holds(code);
}

/// <summary>Things on the map whose codes follow each other.</summary>
/// <param name="Copies">How many of each a scroll over the map needs.</param>
/// <param name="Look">The code whose picture shows them; by default their own.</param>
public sealed record MapKind(int First, int Last, int Copies, int Look = 0)
{
    public bool Holds(int code) => code >= First && code <= Last;

    public IEnumerable<int> Codes => Enumerable.Range(First, Last - First + 1);
}
