/*
 * Brings guilds and players together from both sides. A guild's invitation is kept in the castle's
 * GuildInvitations, a player's application in the guild's Applicants, and each can be accepted or
 * declined by the other side. Accepting leads to Membership.Add, which makes the final checks,
 * gives the lowest rank and clears the entries. After other changes Guilds.Tell renews the counts
 * shown to whoever has to answer.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Guilds that look for members, and players who look for a guild.</summary>
public static class Recruiting
{
    private const int MostFound = 50;

    /// <summary>A castle asks to be taken in.</summary>
    public sealed record Applied(Castle Castle, Guild Guild) : IEvent;

    public sealed record Invited(Castle Castle, Guild Guild) : IEvent;

    public static SEARCH_DOMINION_FOR_INVITE_RES Search(SEARCH_DOMINION_FOR_INVITE_REQ request, Turn turn)
    {
        var guild = Guilds.OfAsker(turn);
        // Both filters come before Take, so castles that cannot be invited use up none of the 50
        // places.
        return new()
        {
            dominions = [.. CastleSearch.ByName(request.search_text, turn).Where(castle => castle.Guild == null && !castle.GuildInvitations.Contains(guild.Uid))
                .Take(MostFound).Select(castle => castle.Card())],
        };
    }

    public static INVITE_FROM_GUILD_RES Invite(INVITE_FROM_GUILD_REQ request, Turn turn)
    {
        var guild = Guilds.OfAsker(turn);
        // OfAsker has found the asker's guild, so he has a rank to read here. Searching is open to
        // every member, inviting only from Recruiter upwards.
        turn.Require(guild.Ranks[turn.Uid] >= GuildRank.Recruiter, ERRCODE.FAIL_NO_GUILD_AUTH);
        var castle = turn.CastleOf(request.dominion_uid);
        Invite(castle, guild, turn);
        return new();
    }

    /// <exception cref="RefusedException">The castle has a guild, or that invitation already.</exception>
    internal static void Invite(Castle castle, Guild guild, Turn turn)
    {
        // The error is chosen before Require looks at the condition, hence the ?. for a castle
        // without a guild, where the choice does not matter.
        turn.Require(castle.Guild == null, castle.Guild?.Uid == guild.Uid ? ERRCODE.FAIL_IN_SAME_GUILD : ERRCODE.FAIL_ALREADY_IN_GUILD);
        // Add returns false for a guild already in the set, so this one call both tests and
        // stores.
        turn.Require(castle.GuildInvitations.Add(guild.Uid), ERRCODE.FAIL_ALREADY_INVITE);
        turn.Raise(new Invited(castle, guild));
        Guilds.Tell(castle.Uid, turn);
    }

    public static GET_GUILD_INVITATION_LIST_RES List(GET_GUILD_INVITATION_LIST_REQ request, Turn turn) =>
        new() { num_page = request.num_page, guilds = [.. Invitations(turn.Castle, turn).Take(MostFound).Select(guild => Guilds.Card(guild, turn))] };

    public static ACCEPT_GUILD_INVITATION_RES Accept(ACCEPT_GUILD_INVITATION_REQ request, Turn turn)
    {
        // An invitation can outlast its guild; it passes here, and Guilds.Find then refuses it.
        turn.Require(turn.Castle.GuildInvitations.Contains(request.guild_uid), ERRCODE.FAIL_NO_INVITATION);
        // Nothing is removed here because Add clears all the castle's invitations, and does so
        // only after its own checks on guild and room have passed.
        Membership.Add(turn.Castle, Guilds.Find(request.guild_uid, turn), GuildRank.Lowest, turn);
        return new();
    }

    public static DECLINE_GUILD_INVITATION_RES Decline(DECLINE_GUILD_INVITATION_REQ request, Turn turn)
    {
        turn.Require(turn.Castle.GuildInvitations.Remove(request.guild_uid), ERRCODE.FAIL_NO_INVITATION);
        Guilds.Tell(turn.Uid, turn);
        return new();
    }

    public static GET_MY_GUILD_JOIN_REQUEST_LIST_RES ListApplicants(GET_MY_GUILD_JOIN_REQUEST_LIST_REQ request, Turn turn) =>
        new() { dominions = [.. Applicants(Guilds.LedByAsker(turn), turn).Take(MostFound).Select(castle => castle.Card())] };

    public static ACCEPT_MY_GUILD_JOIN_REQUEST_RES Accept(ACCEPT_MY_GUILD_JOIN_REQUEST_REQ request, Turn turn)
    {
        var guild = Guilds.LedByAsker(turn);
        // An applicant may have joined another guild since; he is still in the set, and
        // Membership.Add refuses him.
        turn.Require(guild.Applicants.Contains(request.dominion_uid), ERRCODE.FAIL_NO_JOIN_REQUEST);
        Membership.Add(turn.CastleOf(request.dominion_uid), guild, GuildRank.Lowest, turn);
        return new();
    }

    public static DECLINE_MY_GUILD_JOIN_REQUEST_RES Decline(DECLINE_MY_GUILD_JOIN_REQUEST_REQ request, Turn turn)
    {
        // Remove is both the test and the deed: it returns false when there was no such
        // application.
        turn.Require(Guilds.LedByAsker(turn).Applicants.Remove(request.dominion_uid), ERRCODE.FAIL_NO_JOIN_REQUEST);
        Guilds.Tell(turn.Uid, turn);
        return new();
    }

    internal static void Apply(Castle castle, Guild guild, Turn turn)
    {
        turn.Require(castle.Guild == null, ERRCODE.FAIL_ALREADY_IN_GUILD);
        // Membership.Add checks the room again, as the guild may fill up between application and
        // acceptance.
        turn.Require(guild.Ranks.Count < Guilds.MostMembers, ERRCODE.FAIL_EXCEED_GUILD_MEMBER);
        turn.Require(guild.Applicants.Add(castle.Uid), ERRCODE.FAIL_ALREADY_JOIN_REQUEST);
        turn.Raise(new Applied(castle, guild));
        // Only the leader is told, since the count of applicants is shown to him alone; Tell does
        // nothing while he is not playing.
        Guilds.Tell(guild.Leader, turn);
    }

    /// <summary>Those who have found no other guild since.</summary>
    internal static List<Castle> Applicants(Guild guild, Turn turn) =>
        [.. guild.Applicants.Select(uid => turn.Game.Castles.Look(uid)!).Where(castle => castle.Guild == null)];

    /// <summary>The guilds that wait for an answer and still exist.</summary>
    internal static List<Guild> Invitations(Castle castle, Turn turn) => [.. castle.GuildInvitations.Select(turn.Game.Guilds.Look).OfType<Guild>()];
}
