/*
 * Tells a guild's members which rallies the guild has and which attacks are coming at their
 * castles, both on request and by push. List gathers the whole picture for the asker's guild,
 * while the Tell methods send one changed entry to those members who are playing. Both ways build
 * their entries with the same two Show methods, so an entry looks alike however it arrives.
 * Nothing is kept here: rallies come from the game and the database, attacks from Alarms.
 */
using Tavrin.Packet;

namespace Server;

/// <summary>What a guild sees of its wars: its own rallies, and attacks on its members.</summary>
public static class GuildWars
{
    /// <summary>More would not fit into one message.</summary>
    private const int MostShown = 25;

    public static GET_GUILD_WAR_LIST_RES List(GET_GUILD_WAR_LIST_REQ request, Turn turn)
    {
        if (Guilds.Of(turn.Castle, turn) is not { } guild) return new() { guild_wars = [] };
        var rallies = RalliesOf(guild.Uid, turn).Select(rally => Show(rally, turn));
        var attacks = guild.Ranks.Keys.Select(turn.CastleOf).SelectMany(castle => Alarms.Coming(castle, turn).Select(march => Show(march, castle, turn)));
        // Rallies come first, so with 5 rallies and 30 attacks the cut leaves 20 attacks, and from
        // 25 rallies on no attack is shown.
        return new() { guild_wars = [.. rallies.Concat(attacks).Take(MostShown)] };
    }

    internal static List<Rally> RalliesOf(ulong guild, Turn turn) =>
        turn.Database.Query($"SELECT uid FROM rally WHERE doc ->> '$.Guild' = {guild} ORDER BY uid", row => turn.Game.Rallies.Look((ulong)row.GetInt64(0))!);

    internal static void Tell(Rally rally, NOTI_TYPE change, Turn turn) => Tell(rally.Guild, change, () => Show(rally, turn), turn);

    /// <summary>An attack on a member has begun or is over.</summary>
    internal static void Tell(Castle castle, MARCH_INFO march, NOTI_TYPE change, Turn turn)
    {
        if (castle.Guild is { } guild) Tell(guild.Uid, change, () => Show(march, castle, turn), turn);
    }

    /// <summary>
    /// Takes show as a function so that no entry is built when no member is playing or the guild
    /// can't be found.
    /// </summary>
    private static void Tell(ulong guild, NOTI_TYPE change, Func<GUILD_WAR_INFO> show, Turn turn)
    {
        ulong[] members = [.. turn.Game.Guilds.Look(guild)?.Ranks.Keys.Where(turn.IsPlaying) ?? []];
        if (members.Length == 0) return;
        turn.Push(members, new UPDATE_GUILD_WAR_NOTI { noti_type = (int)change, guild_war_info = show() });
    }

    private static GUILD_WAR_INFO Show(Rally rally, Turn turn) =>
        new()
        {
            guild_war_type = (int)GUILD_WAR_TYPE.GUILD_WAR_TYPE_RALLY, start_rallies = [Rallies.Show(rally, turn)], start_marches = [],
            defense_dominion_info = new(), station_troops = []
        };

    /// <summary>The enemy's troops as far as the attacked castle's own tower knows them.</summary>
    private static GUILD_WAR_INFO Show(MARCH_INFO march, Castle castle, Turn turn) => new()
    {
        guild_war_type = (int)GUILD_WAR_TYPE.GUILD_WAR_TYPE_DEFENSE, start_rallies = [], start_marches = [Alarms.Show(march, castle, turn)],
        defense_dominion_info = castle.Card(), station_troops = Support.Show(castle, turn),
    };
}
