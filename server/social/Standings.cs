namespace Server;

/// <summary>Castles ordered by a number in their documents.</summary>
internal static class Standings
{
    public const int Longest = 100;

    /// <param name="number">JSON path of the number; castles without it, or with 0, have no place.</param>
    public static List<(int Place, ulong Uid, long Points)> Top(string number, Turn turn)
    {
        var rows = turn.Database.Query($"SELECT uid, doc ->> {number} AS points FROM castle WHERE points > 0 ORDER BY points DESC, uid LIMIT {Longest}",
            row => (Uid: (ulong)row.GetInt64(0), Points: row.GetInt64(1)));
        return [.. rows.Select((row, index) => (index + 1, row.Uid, row.Points))];
    }

    /// <summary>Guilds by the sum of their members' numbers.</summary>
    public static List<(int Place, ulong Guild, long Points)> OfGuilds(string number, Turn turn)
    {
        var rows = turn.Database.Query($"SELECT doc ->> '$.Guild.Uid' AS guild, sum(doc ->> {number}) AS points FROM castle WHERE guild IS NOT NULL GROUP BY guild HAVING points > 0 ORDER BY points DESC, guild",
            row => (Guild: (ulong)row.GetInt64(0), Points: row.GetInt64(1)));
        return [.. rows.Select((row, index) => (index + 1, row.Guild, row.Points))];
    }

    /// <summary>The place of one castle, 0 when it has none.</summary>
    public static (int Place, long Points) Of(ulong uid, string number, Turn turn)
    {
        long points = turn.Database.Value<long?>($"SELECT doc ->> {number} FROM castle WHERE uid = {uid}") ?? 0;
        return points <= 0 ? (0, 0) : (1 + (int)turn.Database.Value<long>(
            $"SELECT count(*) FROM castle WHERE doc ->> {number} > {points} OR (doc ->> {number} = {points} AND uid < {uid})"), points);
    }
}
