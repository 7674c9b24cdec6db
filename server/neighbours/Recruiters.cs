using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// Now and then a neighbour guild invites a player without one, and a free lord looks for a place in the guild that a player
/// leads. One waits for an answer before the next comes.
/// </summary>
public static class Recruiters
{
    private const int Minute = 60, Hour = 60 * Minute;
    /// <summary>Of ten invitations, those from the guild that speaks the player's language.</summary>
    private const int OwnLanguage = 7;

    public static void Hear(PlayerCame came, Turn turn)
    {
        var castle = turn.CastleOf(came.Uid);
        if (turn.Game.Neighbours && castle.NextOffer <= turn.Now) Plan(castle, 10 * Minute, 40 * Minute, turn);
    }

    private static void Plan(Castle player, int soonest, int latest, Turn turn)
    {
        player.NextOffer = turn.Now + (ulong)turn.Random.Next(soonest, latest);
        turn.Schedule(player.NextOffer, new OfferDue(player.Uid));
    }

    public static void Offer(OfferDue due, Turn turn)
    {
        var player = turn.CastleOf(due.Player);
        // Who comes back later is given a new time then.
        if (player.NextOffer != turn.Now || !turn.IsPlaying(player.Uid)) return;
        if (Guilds.Of(player, turn) is not { } guild) Invite(player, turn);
        else if (guild.Leader == player.Uid) Apply(player, guild, turn);
        Plan(player, 40 * Hour, 60 * Hour, turn);
    }

    private static void Invite(Castle player, Turn turn)
    {
        if (Recruiting.Invitations(player, turn).Count > 0) return;
        bool IsWilling(ulong leader) => turn.Game.Castles.Look(leader) is { IsNeighbour: true } lord && !Grudges.Holds(lord, player.Uid, turn);
        Guild[] guilds = [.. Neighbours.All(turn).Select(lord => lord.Guild?.Uid ?? 0).Distinct().Select(turn.Game.Guilds.Look).OfType<Guild>()
            .Where(guild => guild.Ranks.Count < Guilds.MostMembers && IsWilling(guild.Leader))];
        if (guilds.Length == 0) return;
        var own = Array.Find(guilds, guild => guild.Language == player.Dominion.nation_code);
        var guild = own != null && turn.Random.Next(10) < OwnLanguage ? own : guilds[turn.Random.Next(guilds.Length)];
        Recruiting.Invite(player, guild, turn);
        turn.Schedule(turn.Now + Minute, new LetterDue(guild.Leader, player.Uid, Correspondence.Invited));
    }

    /// <summary>Where everybody may join he does so; else he asks.</summary>
    private static void Apply(Castle player, Guild guild, Turn turn)
    {
        if (guild.Ranks.Count >= Guilds.MostMembers || Recruiting.Applicants(guild, turn).Count > 0) return;
        Castle[] free = [.. Neighbours.All(turn).Where(lord => lord.Guild == null && Continent.Of(lord) == Continent.Of(player)
            && GuildLords.WouldFollow(lord, guild, turn) && !Grudges.Holds(lord, player.Uid, turn))];
        if (free.Length == 0) return;
        var lord = turn.CastleOf(free[turn.Random.Next(free.Length)].Uid);
        if (guild.JoinType == (int)GUILD_JOIN_TYPE.GUILD_JOIN_TYPE_JOIN) Membership.Add(lord, guild, GuildRank.Lowest, turn);
        else Recruiting.Apply(lord, guild, turn);
    }
}

/// <summary>It is time for a guild to look for a player, or for a lord to look for his guild.</summary>
public sealed record OfferDue(ulong Player) : IEvent;
