using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Neighbouring lords in the chat. Whatever they say is true, there is little of it, and somebody is there to hear it.</summary>
internal static class Chatter
{
    /// <summary>Lines a player hears in a day: of themselves lords say less, so that some are left for when he speaks.</summary>
    private const int MostADay = 12, MostUnasked = 8;
    /// <summary>Before anybody speaks of the same matter again.</summary>
    private const ulong Pause = 4 * 3600;

    /// <summary>Tells a guild something, if one of its players is there.</summary>
    public static bool SayToGuild(string matter, Castle lord, Turn turn, params IEnumerable<object> values) =>
        lord.Guild is { } guild && Say(matter, lord, guild.Uid, turn.Game.Guilds.Look(guild.Uid)!.Ranks.Keys, Pause, turn, values);

    /// <summary>Tells everybody on a continent something.</summary>
    public static bool SayToAll(string matter, Castle lord, Turn turn, params IEnumerable<object> values) =>
        Chat.Hears(Continent.Of(lord).ChatChannel, lord, turn, out var hearers)
        && Say(matter, lord, Continent.Of(lord).ChatChannel, hearers, Pause, turn, values);

    /// <param name="pause">How long nobody has spoken of it; 0 for an answer.</param>
    /// <returns>Whether he has said it: somebody else may have spoken of it lately, or enough has been said for today.</returns>
    public static bool Say(string matter, Castle lord, ulong channel, IEnumerable<ulong> hearers, ulong pause, Turn turn, params IEnumerable<object> values)
    {
        ulong[] players = [.. hearers.Where(one => !turn.Game.Castles.Look(one)!.IsNeighbour)];
        if (!players.Any(turn.IsPlaying)) return false;
        int most = pause > 0 ? MostUnasked : MostADay;
        if (players.Any(one => Voices.Count("say_", one, turn.Now - Days.Length, turn) >= most)) return false;
        if (players.Any(one => Voices.Count(matter, one, turn.Now - pause, turn) > 0)) return false;
        if (Voices.Find(matter, lord, players, turn) is not { } line) return false;
        Watches.Appear(turn.CastleOf(lord.Uid), turn);
        Chat.Spread(channel, lord, KeyedText.Of(line, values), players, turn);
        return true;
    }

    /// <summary>Somebody on the player's continent who would speak to him.</summary>
    public static Castle? FindNeighbour(Castle player, Turn turn) =>
        FindSpeaker(Neighbours.All(turn).Where(one => Continent.Of(one) == Continent.Of(player)), player, turn);

    /// <summary>Somebody of the player's guild who would speak to him.</summary>
    public static Castle? FindMate(Castle player, Turn turn) =>
        Guilds.Of(player, turn) is { } guild ? FindSpeaker(GuildLords.Of(guild, turn), player, turn) : null;

    private static Castle? FindSpeaker(IEnumerable<Castle> lords, Castle player, Turn turn)
    {
        Castle[] there = [.. lords.Where(one => Watches.IsHere(one, turn.Now) && !Grudges.Holds(one, player.Uid, turn))];
        return there.Length > 0 ? there[turn.Random.Next(there.Length)] : null;
    }
}
