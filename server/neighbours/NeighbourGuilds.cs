using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// The guilds of the neighbouring castles, one for each language, with members on every continent where neighbours live.
/// Half of them take everybody in, the others are asked.
/// </summary>
public static class NeighbourGuilds
{
    /// <summary>Members on one continent.</summary>
    private const int Size = 6;

    public static void Found(ServerStarted started, Turn turn)
    {
        Neighbours.Settle(started, turn);
        foreach (var continent in Continent.All) Gather(continent, turn);
    }

    /// <summary>The neighbours of a continent find their guilds, once.</summary>
    internal static void Gather(Continent continent, Turn turn)
    {
        string done = continent == Continent.First ? "neighbour_guilds" : $"neighbour_guilds_{continent.Code}";
        if (!turn.Game.Neighbours || Milestones.IsPassed(done, turn)) return;
        // The strongest lead, every guild gets some of each strength, and the weakest stay free to be invited.
        var free = Neighbours.All(turn).Where(lord => Continent.Of(lord) == continent).ToList();
        if (free.Count == 0) return;
        Milestones.Pass(done, turn);
        ulong[] lords = [.. free.Where(lord => lord.Guild == null).OrderByDescending(lord => lord.Dominion.power).Select(lord => lord.Uid)];
        var rows = turn.Tables[ServerTables.NeighbourGuild].Rows;
        for (int i = 0; i < Math.Min(rows.Count, lords.Length); i++)
        {
            ulong[] members = [.. lords.Skip(i).Where((_, n) => n % rows.Count == 0).Take(Size)];
            if (Existing(rows[i], turn) is { } guild)
                foreach (ulong lord in members.Take(Guilds.MostMembers - guild.Ranks.Count)) Membership.Add(turn.CastleOf(lord), guild, GuildRank.Lowest, turn);
            else if (!GuildNames.IsTaken(rows[i].Text("name"), rows[i].Text("tag"), turn))
                Begin(rows[i], i, members, turn);
        }
    }

    /// <summary>Whatever it is called by now, neighbours lead it.</summary>
    private static Guild? Existing(DesignRow row, Turn turn) =>
        turn.Database.Query($"SELECT uid FROM guild WHERE doc ->> '$.Language' = {row.Text("code")} ORDER BY uid",
            one => turn.Game.Guilds.Find((ulong)one.GetInt64(0))!)
            .Find(guild => turn.Game.Castles.Look(guild.Leader)!.IsNeighbour);

    private static void Begin(DesignRow row, int number, ulong[] members, Turn turn)
    {
        var guild = new Guild
        {
            Uid = turn.NewUid(), Name = row.Text("name"), Tag = row.Text("tag"), Emblem = row.Text("emblem"), Language = row.Text("code"),
            Description = row.Text("desc"),
            JoinType = (int)(number % 2 == 0 ? GUILD_JOIN_TYPE.GUILD_JOIN_TYPE_JOIN : GUILD_JOIN_TYPE.GUILD_JOIN_TYPE_APPROVE),
        };
        turn.Game.Guilds.Add(guild.Uid, guild);
        for (int rank = 0; rank < members.Length; rank++)
            Membership.Add(turn.CastleOf(members[rank]), guild, Math.Max(GuildRank.Leader - rank, GuildRank.Lowest), turn);
        GuildBoard.Post(guild, turn.CastleOf(guild.Leader), row.Text("post_", 1 + number % 6), turn);
    }
}
