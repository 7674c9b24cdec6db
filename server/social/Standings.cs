namespace Server;

/// <summary>Castles ordered by a number in their documents.</summary>
internal static class Standings
{
    public const int Longest = 100;

    /// <summary>Every castle that has a place. One look for all that is asked: it reads every document.</summary>
    /// <param name="number">JSON path of the number; castles without it, or with 0, have no place.</param>
    public static List<(int Place, ulong Uid, long Points)> OfCastles(string number, Turn turn)
    {
        var rows = turn.Database.Query($"""
            WITH counted AS MATERIALIZED (SELECT uid, doc ->> {number} AS points FROM castle)
            SELECT uid, points FROM counted WHERE points > 0 ORDER BY points DESC, uid
            """, row => (Uid: (ulong)row.GetInt64(0), Points: row.GetInt64(1)));
        return [.. rows.Select((row, index) => (index + 1, row.Uid, row.Points))];
    }

    /// <summary>Guilds by the sum of their members' numbers.</summary>
    public static List<(int Place, ulong Guild, long Points)> OfGuilds(string number, Turn turn)
    {
        var rows = turn.Database.Query($"""
            SELECT doc ->> '$.Guild.Uid' AS guild, sum(doc ->> {number}) AS points FROM castle
            WHERE guild IS NOT NULL GROUP BY guild HAVING points > 0 ORDER BY points DESC, guild
            """, row => (Guild: (ulong)row.GetInt64(0), Points: row.GetInt64(1)));
        return [.. rows.Select((row, index) => (index + 1, row.Guild, row.Points))];
    }
}
