using Rules;

namespace Server;

/// <summary>
/// Castles that nobody plays, so that a player who is alone has somebody to look at, to fight and to fear. They stand
/// around the middle of the continent, where players begin, and every few days each builds and trains a little.
/// </summary>
public static class Neighbours
{
    /// <summary>Each section of the map gets one castle of every band, so that all levels are near everybody.</summary>
    private static readonly (int Lowest, int Highest)[] s_bands = [(1, 3), (4, 8), (9, 14), (15, BuildingCode.MaxLevel)];
    private const int SectionsAcross = 4;
    /// <summary>A part of them grows each day, so that no day is long, and a year is made up for quickly.</summary>
    private const int DaysToGrow = 4;

    public static void Settle(ServerStarted started, Turn turn)
    {
        // The wilderness fills only an empty map, so it comes first.
        Wilderness.Grow(started, turn);
        Settle(Continent.First, turn);
    }

    /// <summary>Gives a continent its neighbours when the first player is about to live there.</summary>
    internal static void Settle(Continent continent, Turn turn)
    {
        if (!turn.Game.Neighbours || All(turn).Exists(one => Continent.Of(one) == continent)) return;
        var names = new Queue<string>(NeighbourNames.Shuffled(turn));
        for (int section = 0; section < SectionsAcross * SectionsAcross; section++)
        {
            int x = WorldMap.Width / 2 + (section % SectionsAcross - SectionsAcross / 2) * WorldMap.SectionWidth;
            int y = WorldMap.Height / 2 + (section / SectionsAcross - SectionsAcross / 2) * WorldMap.SectionHeight;
            foreach (var (lowest, highest) in s_bands)
            {
                if (CastlePlaces.FindBySection(continent, x, y, turn) is not { } place) continue;
                var castle = NewCastle.Found("", place, turn);
                castle.IsNeighbour = true;
                if (names.TryDequeue(out string? name)) castle.Dominion.name = name;
                NeighbourTown.Found(castle, turn.Random.Next(lowest, highest), turn);
                NeighbourDeeds.Found(castle, turn);
                Contests.Compete(castle, turn);
                turn.Database.Execute($"INSERT INTO neighbour (uid, ambition) VALUES ({castle.Uid}, {turn.Random.Next(lowest + 1, highest + 1)})");
            }
        }
    }

    public static void Grow(DayChanged changed, Turn turn)
    {
        // Of a long absence they live through the last months, in which they grow up, and through the contest in which it began.
        if (!turn.Game.Neighbours || (turn.Now + 90 * Days.Length < turn.Game.Present && LastPlayed(turn) + 3 * Days.Length < turn.Now)) return;
        foreach (var rival in All(turn)) Contests.Compete(turn.CastleOf(rival.Uid), turn);
        foreach (var (uid, ambition) in turn.Database.Query($"SELECT uid, ambition FROM neighbour WHERE uid % {DaysToGrow} = {Days.Today(turn) % DaysToGrow}",
            row => ((ulong)row.GetInt64(0), row.GetInt32(1))))
        {
            if (Marches.Of(uid, turn).Count > 0) continue;
            NeighbourTown.Grow(turn.CastleOf(uid), ambition, turn);
            NeighbourDeeds.Add(turn.CastleOf(uid), DaysToGrow, turn);
        }
    }

    /// <summary>Whoever was beaten lets nobody in for a day, so that a lord has to look for another, and then has men again.</summary>
    public static void Hear(Battles.Over battle, Turn turn)
    {
        const int DayOfProtection = 10101039;
        if (!battle.AttackerWon || !battle.Defender.IsNeighbour) return;
        turn.Schedule(turn.Now + Days.Length, new LordRecovers(battle.Defender.Uid));
        if (Marches.Of(battle.Defender.Uid, turn).Count == 0 && battle.Defender.LastAggression + 3600 < turn.Now)
            Boosts.Start(battle.Defender, turn.Tables.Item(DayOfProtection)!, 1, turn);
    }

    public static void Recover(LordRecovers recovers, Turn turn) => NeighbourTown.Recruit(turn.CastleOf(recovers.Castle), 0.7f, turn);

    private static ulong LastPlayed(Turn turn) =>
        (ulong)turn.Database.Value<long>($"SELECT max(doc ->> '$.LastSeen') FROM castle WHERE uid IN (SELECT uid FROM account)");

    /// <summary>To be looked at only.</summary>
    internal static List<Castle> All(Turn turn) =>
        turn.Database.Query($"SELECT uid FROM neighbour", row => turn.Game.Castles.Look((ulong)row.GetInt64(0))!);
}

/// <summary>A day ago that lord was beaten.</summary>
public sealed record LordRecovers(ulong Castle) : IEvent;
