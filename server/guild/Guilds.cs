using Tavrin.Packet;

namespace Server;

/// <summary>Who belongs together, and how a guild looks to its members and to others.</summary>
public static class Guilds
{
    public const int MostMembers = 50;
    private const int PageLength = 20, MostPages = 100000;

    /// <summary>The guild of a castle, null without one.</summary>
    public static Guild? Of(Castle castle, Turn turn) => castle.Guild is { } badge ? turn.Game.Guilds.Find(badge.Uid) : null;

    /// <summary>Two castles are in the same guild.</summary>
    internal static bool AreTogether(ulong a, ulong b, Turn turn) =>
        turn.Game.Castles.Look(a)?.Guild is { } guild && guild.Uid == turn.Game.Castles.Look(b)?.Guild?.Uid;

    /// <exception cref="RefusedException">The player who asks has no guild.</exception>
    internal static Guild OfAsker(Turn turn) => Of(turn.Castle, turn) ?? throw new RefusedException(ERRCODE.FAIL_NO_GUILD);

    /// <exception cref="RefusedException">The player who asks leads no guild.</exception>
    internal static Guild LedByAsker(Turn turn)
    {
        var guild = OfAsker(turn);
        turn.Require(guild.Leader == turn.Uid, ERRCODE.FAIL_NO_GUILD_AUTH);
        return guild;
    }

    /// <exception cref="RefusedException">There is no such guild.</exception>
    internal static Guild Find(ulong uid, Turn turn) => turn.Game.Guilds.Find(uid) ?? throw new RefusedException(ERRCODE.FAIL_NO_GUILD);

    public static GET_GUILD_RES Other(GET_GUILD_REQ request, Turn turn) => new() { guild = Show(Find(request.guild_uid, turn), turn) };
    public static GET_GUILD_MEMBERS_RES OthersMembers(GET_GUILD_MEMBERS_REQ request, Turn turn) =>
        new() { guild_members = Members(Find(request.guild_uid, turn), turn) };
    public static GET_MY_GUILD_MEMBERS_RES MyMembers(GET_MY_GUILD_MEMBERS_REQ request, Turn turn) => new() { guild_members = Members(OfAsker(turn), turn) };

    public static GET_MY_GUILD_RES Mine(GET_MY_GUILD_REQ request, Turn turn) => Of(turn.Castle, turn) is { } guild
        ? new() { my_guild = Show(guild, turn), guild_members = Members(guild, turn) }
        : new() { my_guild = new(), guild_members = [] };

    /// <summary>The strongest first; a text looks for names and tags.</summary>
    public static GET_GUILD_LIST_RES List(GET_GUILD_LIST_REQ request, Turn turn)
    {
        int page = Math.Clamp(request.num_page, 1, MostPages);
        var found = turn.Database.Query($"SELECT uid FROM guild ORDER BY uid", row => (ulong)row.GetInt64(0)).Select(uid => turn.Game.Guilds.Look(uid)!)
            .Where(guild => Holds(guild.Name) || Holds(guild.Tag)).Select(guild => Card(guild, turn)).OrderByDescending(card => card.power);
        return new() { search_txt = request.search_txt, num_page = page, guilds = [.. found.Skip((page - 1) * PageLength).Take(PageLength)] };

        bool Holds(string text) => text.Contains(request.search_txt.Trim(), StringComparison.OrdinalIgnoreCase);
    }

    public static void Show(Entering entering, Turn turn) => entering.Answer.num_guild = new() { num = Badges(entering.Castle, turn) };

    /// <summary>Gives a player his guild as it is now; also to one who has none, for his invitations.</summary>
    internal static void Tell(ulong uid, Turn turn)
    {
        if (turn.IsPlaying(uid)) Tell(uid, Of(turn.Game.Castles.Look(uid)!, turn) is { } guild ? Show(guild, turn) : new(), turn);
    }

    internal static void TellMembers(Guild guild, Turn turn)
    {
        // The record sums up all members, so it is made once for them all.
        GUILD_INFO? info = null;
        foreach (ulong member in guild.Ranks.Keys.Where(turn.IsPlaying)) Tell(member, info ??= Show(guild, turn), turn);
    }

    private static void Tell(ulong uid, GUILD_INFO guild, Turn turn) =>
        turn.Push(uid, new UPDATE_MY_GUILD_NOTI
        {
            noti_type = (int)NOTI_TYPE.NOTI_TYPE_UPDATE, dominion_uid = uid, guild_info = guild,
            num = Badges(turn.Game.Castles.Look(uid)!, turn)
        });

    internal static GUILD_INFO Show(Guild guild, Turn turn) => new()
    {
        guild_uid = guild.Uid, name = guild.Name, tag = guild.Tag, emblem_code = guild.Emblem, lang_code = guild.Language, nation_code = guild.Flag,
        num_member = guild.Ranks.Count, max_member = MostMembers, power = Power(guild, turn), guild_desc = guild.Description, level = 1,
        leader_dominion = turn.CardOf(guild.Leader), continent_code = Continent.Of(turn.Game.Castles.Look(guild.Leader)!).Code,
        join_type = guild.JoinType, chat_channel_uid = guild.Uid,
    };

    internal static GUILD_BRIEF_INFO Card(Guild guild, Turn turn) => new()
    {
        guild_uid = guild.Uid, name = guild.Name, tag = guild.Tag, emblem_code = guild.Emblem, lang_code = guild.Language, nation_code = guild.Flag,
        num_member = guild.Ranks.Count, max_member = MostMembers, power = Power(guild, turn), level = 1,
        continent_code = Continent.Of(turn.Game.Castles.Look(guild.Leader)!).Code,
    };

    private static ulong Power(Guild guild, Turn turn) => (ulong)guild.Ranks.Keys.Sum(uid => (long)turn.CardOf(uid).power);

    private static List<GUILD_MEMBER_INFO> Members(Guild guild, Turn turn) => [.. guild.Ranks.Select(member =>
    {
        var castle = turn.Game.Castles.Look(member.Key)!;
        ulong seen = Presence.LastSeen(castle.Uid, turn);
        bool online = seen == turn.Now;
        return new GUILD_MEMBER_INFO { brief_info = castle.Card(), rank = member.Value, online = online ? 1 : 0, last_login_datetime = (long)seen };
    })];

    /// <summary>Help to give, applicants for the leader, gifts to open, wars, and invitations for those without a guild.</summary>
    private static int[] Badges(Castle castle, Turn turn) => Of(castle, turn) is { } guild
        ? [GuildHelp.Waiting(castle, guild, turn), guild.Leader == castle.Uid ? Recruiting.Applicants(guild, turn).Count : 0, GuildGifts.Waiting(castle, turn),
            GuildWars.RalliesOf(guild.Uid, turn).Count, 0]
        : [0, 0, 0, 0, Recruiting.Invitations(castle, turn).Count];
}
