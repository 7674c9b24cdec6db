/*
 * Carries out a leader's changes to his guild. Each request starts with Guilds.LedByAsker, which
 * refuses anybody else, then checks or trims the new value, stores it and has Guilds.TellMembers
 * send the guild anew. Name, tag and emblem go through ChangeBadge, which also takes the price and
 * renews the badge each member's castle holds; the other settings are free.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>What the leader may change of his guild. A new name, tag or emblem costs an item, or gold when he has none.</summary>
public static class GuildSettings
{
    private const int LongestDescription = 600;

    public static CHANGE_GUILD_NAME_RES Rename(CHANGE_GUILD_NAME_REQ request, Turn turn)
    {
        var guild = Guilds.LedByAsker(turn);
        // The guild itself is passed along so that the leader can change just the capitals of its
        // name.
        GuildNames.RequireName(request.name, turn, guild);
        ChangeBadge(guild, ItemCode.GuildNameChange, () => guild.Name = request.name, turn);
        return new();
    }

    public static CHANGE_GUILD_TAG_RES ChangeTag(CHANGE_GUILD_TAG_REQ request, Turn turn)
    {
        var guild = Guilds.LedByAsker(turn);
        GuildNames.RequireTag(request.tag, turn, guild);
        ChangeBadge(guild, ItemCode.GuildTagChange, () => guild.Tag = request.tag, turn);
        return new();
    }

    public static CHANGE_GUILD_EMBLEM_RES ChangeEmblem(CHANGE_GUILD_EMBLEM_REQ request, Turn turn)
    {
        var guild = Guilds.LedByAsker(turn);
        turn.Require(GuildEmblem.IsValid(request.emblem_code), ERRCODE.FAIL_INVALID_PARAMETER);
        ChangeBadge(guild, ItemCode.GuildEmblemChange, () => guild.Emblem = request.emblem_code, turn);
        return new();
    }

    public static CHANGE_GUILD_LANG_CODE_RES ChangeLanguage(CHANGE_GUILD_LANG_CODE_REQ request, Turn turn)
    {
        var guild = Guilds.LedByAsker(turn);
        turn.Require(GuildNames.IsLanguage(request.lang_code), ERRCODE.FAIL_INVALID_PARAMETER);
        guild.Language = request.lang_code;
        Guilds.TellMembers(guild, turn);
        return new();
    }

    public static CHANGE_GUILD_NATION_RES ChangeNation(CHANGE_GUILD_NATION_REQ request, Turn turn)
    {
        var guild = Guilds.LedByAsker(turn);
        // Flags are checked against the list of languages, so one set of codes serves for both.
        turn.Require(GuildNames.IsLanguage(request.nation_code), ERRCODE.FAIL_INVALID_PARAMETER);
        Fly(guild, request.nation_code);
        Guilds.TellMembers(guild, turn);
        return new();
    }

    /// <summary>A guild under the flag of its language changes both at once.</summary>
    internal static void Fly(Guild guild, string nation) => guild.Nation = nation == guild.Language ? "" : nation;

    public static CHANGE_GUILD_JOIN_TYPE_RES ChangeJoinType(CHANGE_GUILD_JOIN_TYPE_REQ request, Turn turn)
    {
        var guild = Guilds.LedByAsker(turn);
        // The cast accepts any number, so IsDefined is what refuses one that no join type has.
        turn.Require(Enum.IsDefined((GUILD_JOIN_TYPE)request.join_type), ERRCODE.FAIL_INVALID_PARAMETER);
        guild.JoinType = request.join_type;
        Guilds.TellMembers(guild, turn);
        return new();
    }

    public static CHANGE_MY_GUILD_DESCRIPTION_RES Describe(CHANGE_MY_GUILD_DESCRIPTION_REQ request, Turn turn)
    {
        var guild = Guilds.LedByAsker(turn);
        // The cut comes before the trim, so blanks at the ends count towards the limit and the
        // stored text can be shorter than it.
        guild.Description = PlayerText.Cut(request.description, LongestDescription).Trim();
        Guilds.TellMembers(guild, turn);
        return new();
    }

    /// <summary>Each member's castle wears the badge, also on the map.</summary>
    private static void ChangeBadge(Guild guild, int item, Action change, Turn turn)
    {
        // The change is made first and the badges compared after it, so this one method serves all
        // three settings without knowing which of them changed.
        var before = guild.Badge;
        change();
        // Nobody pays for what he has already.
        if (guild.Badge == before) return;
        Items.TakeOrPay(turn.Castle, item, turn);
        foreach (ulong uid in guild.Ranks.Keys)
        {
            // A castle holds the badge itself rather than looking it up in the guild, so each
            // member's has to be set again, and before TellMembers sends the news.
            var castle = turn.CastleOf(uid);
            castle.Guild = guild.Badge;
        }
        Guilds.TellMembers(guild, turn);
    }
}
