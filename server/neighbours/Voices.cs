using Rules;

namespace Server;

/// <summary>
/// Who speaks how, and what has been said: no player hears the same line twice in a week. The lines stand with the client's
/// texts; a new one there is used without a word here.
/// </summary>
internal static class Voices
{
    public const ulong Week = 7 * Days.Length;
    private static readonly string[] s_tempers = ["gruff", "merry", "courtly"];

    /// <summary>A line in the lord's own manner that is new to all of them, which they will have heard then; null when there is none left.</summary>
    public static string? Find(string matter, Castle lord, IReadOnlyCollection<ulong> hearers, Turn turn)
    {
        string temper = s_tempers[lord.Uid % (ulong)s_tempers.Length];
        var heard = hearers.SelectMany(player => turn.Database.Query($"SELECT line FROM heard WHERE castle = {player} AND time > {turn.Now - Week}",
            row => row.GetString(0))).ToHashSet();
        string[] fresh = [.. turn.Tables[ServerTables.NeighbourLine].Rows
            .Where(row => row.Text("matter") == matter && (row.Text("temper") == temper || row.Text("temper").Length == 0))
            .Select(row => row.Text("code")).Where(line => !heard.Contains(line))];
        if (fresh.Length == 0) return null;
        string found = fresh[turn.Random.Next(fresh.Length)];
        foreach (ulong player in hearers)
            turn.Database.Execute($"INSERT INTO heard VALUES ({player}, {found}, {turn.Now}) ON CONFLICT (castle, line) DO UPDATE SET time = excluded.time");
        return found;
    }

    /// <summary>How many lines a player has heard since then, of those whose keys begin so.</summary>
    public static long Count(string beginning, ulong player, ulong since, Turn turn) =>
        turn.Database.Value<long>($"SELECT count(*) FROM heard WHERE castle = {player} AND time > {since} AND line GLOB {beginning + "*"}");
}
