using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Coming into a guild, rising in it and going out of it.</summary>
public static class Membership
{
    public sealed record Joined(Castle Castle, Guild Guild) : IEvent;

    /// <summary>A castle is about to go out of its guild, whether it wants to or not.</summary>
    public sealed record Leaving(Castle Castle, Guild Guild) : IEvent;

    public static CREATE_GUILD_RES Found(CREATE_GUILD_REQ request, Turn turn)
    {
        turn.Require(turn.Castle.Guild == null, ERRCODE.FAIL_ALREADY_IN_GUILD);
        GuildNames.RequireName(request.guild_name, turn);
        GuildNames.RequireTag(request.guild_tag, turn);
        turn.Require(GuildEmblem.IsValid(request.emblem_code) && GuildNames.IsLanguage(request.lang_code), ERRCODE.FAIL_INVALID_PARAMETER);
        var guild = new Guild
        {
            Uid = turn.NewUid(), Name = request.guild_name, Tag = request.guild_tag, Emblem = request.emblem_code,
            Language = request.lang_code
        };
        // Who names no flag flies that of the language.
        if (GuildNames.IsLanguage(request.nation_code)) GuildSettings.Fly(guild, request.nation_code);
        turn.Game.Guilds.Add(guild.Uid, guild);
        Add(turn.Castle, guild, GuildRank.Leader, turn);
        return new();
    }

    public static JOIN_GUILD_RES Join(JOIN_GUILD_REQ request, Turn turn)
    {
        var guild = Guilds.Find(request.guild_uid, turn);
        if (guild.JoinType == (int)GUILD_JOIN_TYPE.GUILD_JOIN_TYPE_JOIN) Add(turn.Castle, guild, GuildRank.Lowest, turn);
        else Recruiting.Apply(turn.Castle, guild, turn);
        return new() { my_guild = Guilds.Show(guild, turn) };
    }

    public static LEAVE_GUILD_RES Leave(LEAVE_GUILD_REQ request, Turn turn)
    {
        var guild = Guilds.OfAsker(turn);
        turn.Require(guild.Leader != turn.Uid, ERRCODE.FAIL_CANNOT_LEAVE_GUILD_LEADER);
        Remove(turn.Castle, guild, turn);
        return new();
    }

    public static DISMISS_GUILD_RES Dismiss(DISMISS_GUILD_REQ request, Turn turn)
    {
        var guild = Guilds.OfAsker(turn);
        turn.Require(guild.Leader == turn.Uid, ERRCODE.FAIL_NO_GUILD_AUTH);
        turn.Require(guild.Ranks.Count == 1, ERRCODE.FAIL_HAVE_MEMBERS);
        Remove(turn.Castle, guild, turn);
        Chat.Clear(guild.Uid, turn);
        GuildBoard.Clear(guild, turn);
        turn.Game.Guilds.Remove(guild.Uid);
        return new();
    }

    public static FIRE_GUILD_MEMBER_RES Fire(FIRE_GUILD_MEMBER_REQ request, Turn turn)
    {
        var guild = ManagedBy(request.dominion_uid, turn);
        Remove(turn.CastleOf(request.dominion_uid), guild, turn);
        turn.Push(request.dominion_uid, new UPDATE_GUILD_NOTI { noti_type = (int)NOTI_TYPE.NOTI_TYPE_FINISH, guild = new() });
        return new();
    }

    public static CHANGE_MY_GUILD_RANK_UP_RES Promote(CHANGE_MY_GUILD_RANK_UP_REQ request, Turn turn)
    {
        var guild = ManagedBy(request.dominion_uid, turn);
        // The second in a guild rises by taking the lead over.
        if (++guild.Ranks[request.dominion_uid] == GuildRank.Leader) guild.Ranks[turn.Uid] = GuildRank.Officer;
        GuildHistory.Note(guild, GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_CHANGE_RANK_UP, request.dominion_uid, turn);
        Guilds.TellMembers(guild, turn);
        return new();
    }

    public static CHANGE_MY_GUILD_RANK_DOWN_RES Demote(CHANGE_MY_GUILD_RANK_DOWN_REQ request, Turn turn)
    {
        var guild = ManagedBy(request.dominion_uid, turn);
        turn.Require(guild.Ranks[request.dominion_uid] > GuildRank.Lowest, ERRCODE.FAIL_INVALID_PARAMETER);
        guild.Ranks[request.dominion_uid]--;
        GuildHistory.Note(guild, GUILD_HISTORY_TYPE.GUILD_HISTORY_TYPE_CHANGE_RANK_DOWN, request.dominion_uid, turn);
        Guilds.TellMembers(guild, turn);
        return new();
    }

    internal static void Add(Castle castle, Guild guild, int rank, Turn turn)
    {
        turn.Require(castle.Guild == null, ERRCODE.FAIL_ALREADY_IN_GUILD);
        turn.Require(guild.Ranks.Count < Guilds.MostMembers, ERRCODE.FAIL_EXCEED_GUILD_MEMBER);
        guild.Ranks.Add(castle.Uid, rank);
        guild.Applicants.Remove(castle.Uid);
        castle.Guild = guild.Badge;
        castle.GuildInvitations.Clear();
        // This news closes the screens of a player without a guild, unless he has his guild already. Whoever joins by himself
        // stands on one of them, and it goes on by itself.
        bool byHimself = castle.Uid == turn.Uid;
        var news = new UPDATE_GUILD_NOTI { noti_type = (int)NOTI_TYPE.NOTI_TYPE_NEW, guild = Guilds.Show(guild, turn) };
        if (!byHimself) turn.Push(castle.Uid, news);
        Guilds.TellMembers(guild, turn);
        if (byHimself) turn.Push(castle.Uid, news);
        turn.Raise(new Joined(castle, guild));
    }

    // Whoever leaves by himself hears it from the answer alone.
    private static void Remove(Castle castle, Guild guild, Turn turn)
    {
        turn.Raise(new Leaving(castle, guild));
        guild.Ranks.Remove(castle.Uid);
        castle.Guild = null;
        Guilds.TellMembers(guild, turn);
    }

    /// <summary>The guild of the player who asks, if he may decide about that member.</summary>
    private static Guild ManagedBy(ulong member, Turn turn)
    {
        var guild = Guilds.OfAsker(turn);
        int own = guild.Ranks[turn.Uid];
        turn.Require(own >= GuildRank.Officer && guild.Ranks.TryGetValue(member, out int rank) && rank < own, ERRCODE.FAIL_NO_GUILD_AUTH);
        return guild;
    }
}
