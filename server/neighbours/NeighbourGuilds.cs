using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>The guilds of the neighbouring castles, one for each language. Half of them take everybody in, the others are asked.</summary>
public static class NeighbourGuilds
{
    private const int Size = 6;

    public static void Found(ServerStarted started, Turn turn)
    {
        if (!turn.Game.Neighbours || turn.Database.Value<long>($"SELECT count(*) FROM counter WHERE name = 'neighbour_guilds'") > 0) return;
        Neighbours.Settle(started, turn);
        turn.Database.Execute($"INSERT INTO counter VALUES ('neighbour_guilds', 1)");
        var rows = turn.Tables[ServerTables.NeighbourGuild].Rows;
        // The strongest lead, every guild gets some of each strength, and the weakest stay free to be invited.
        ulong[] lords = [.. Neighbours.All(turn).Where(lord => lord.Guild == null).OrderByDescending(lord => lord.Dominion.power).Select(lord => lord.Uid)];
        for (int i = 0; i < rows.Count; i++)
        {
            if (i >= lords.Length || GuildNames.IsTaken(rows[i].Text("name"), rows[i].Text("tag"), turn)) continue;
            var guild = new Guild
            {
                Uid = turn.NewUid(), Name = rows[i].Text("name"), Tag = rows[i].Text("tag"), Emblem = rows[i].Text("emblem"), Language = rows[i].Text("code"), Description = rows[i].Text("desc"),
                JoinType = (int)(i % 2 == 0 ? GUILD_JOIN_TYPE.GUILD_JOIN_TYPE_JOIN : GUILD_JOIN_TYPE.GUILD_JOIN_TYPE_APPROVE),
            };
            turn.Game.Guilds.Add(guild.Uid, guild);
            for (int rank = 0; rank < Size && i + rank * rows.Count < lords.Length; rank++)
                Membership.Add(turn.CastleOf(lords[i + rank * rows.Count]), guild, Math.Max(GuildRank.Leader - rank, GuildRank.Lowest), turn);
            GuildBoard.Post(guild, turn.CastleOf(guild.Leader), rows[i].Text("post_", 1 + i % 6), turn);
        }
    }
}
