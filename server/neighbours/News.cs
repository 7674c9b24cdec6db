using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>What lords have to tell of what really happened, to players who are there.</summary>
public static class News
{
    private const int Minute = 60, FirstLevelToPraise = 3;
    /// <summary>After that a new keep is nothing to speak of.</summary>
    private const ulong Fresh = 3 * Days.Length;

    public static void Hear(PlayerCame came, Turn turn)
    {
        var castle = turn.CastleOf(came.Uid);
        if (turn.Game.Neighbours && castle.NextNews <= turn.Now) Plan(castle, 3, 10, turn);
    }

    private static void Plan(Castle player, int soonest, int latest, Turn turn)
    {
        player.NextNews = turn.Now + (ulong)turn.Random.Next(soonest * Minute, latest * Minute);
        turn.Schedule(player.NextNews, new NewsDue(player.Uid));
    }

    public static void Tell(NewsDue due, Turn turn)
    {
        var player = turn.CastleOf(due.Player);
        // Who comes back later is given a new time then.
        if (player.NextNews != turn.Now || !turn.IsPlaying(player.Uid)) return;
        if (!TellOfKeep(player, turn) && GoodPlaces.Find(player, turn) is { } place && Chatter.FindNeighbour(player, turn) is { } lord)
            Chatter.SayToAll("say_place", lord, turn, place);
        Plan(player, 60, 180, turn);
    }

    /// <summary>A lord whose keep has grown says so: a guild mate to the guild, anybody else to the continent.</summary>
    private static bool TellOfKeep(Castle player, Turn turn)
    {
        var proud = Neighbours.All(turn).Where(one => one.KeepRaised + Fresh > turn.Now && Continent.Of(one) == Continent.Of(player))
            .OrderByDescending(one => Guilds.AreTogether(one.Uid, player.Uid, turn)).FirstOrDefault();
        if (proud == null) return false;
        var lord = turn.CastleOf(proud.Uid);
        int level = lord.Card().level;
        bool isMate = Guilds.AreTogether(lord.Uid, player.Uid, turn);
        if (!(isMate ? Chatter.SayToGuild("say_grown", lord, turn, level) : Chatter.SayToAll("say_grown", lord, turn, level))) return false;
        lord.KeepRaised = 0;
        return true;
    }

    public static void Hear(Buildings.Built built, Turn turn)
    {
        if (built.Castle.IsNeighbour || built.Building.building_code != BuildingCode.Castle || built.Building.level < FirstLevelToPraise) return;
        if (Chatter.FindMate(built.Castle, turn) is { } mate) Chatter.SayToGuild("say_praise", mate, turn, built.Castle.Dominion.name, built.Building.level);
    }

    public static void Hear(GuildHelp.Helped helped, Turn turn)
    {
        if (helped.Owner.IsNeighbour && !helped.Helper.IsNeighbour) Chatter.SayToGuild("say_thanks", helped.Owner, turn, helped.Helper.Dominion.name);
    }

    public static void Hear(Rallies.Called called, Turn turn)
    {
        var leader = turn.CastleOf(called.Rally.Leader);
        if (leader.IsNeighbour) Chatter.SayToGuild("say_rally", leader, turn, turn.CardOf(called.Rally.Target).name);
    }

    public static void Hear(Battles.Over battle, Turn turn)
    {
        if (battle.AttackerWon || battle.Defender.IsNeighbour) return;
        if (Chatter.FindMate(battle.Defender, turn) is { } mate)
            Chatter.SayToGuild("say_held", mate, turn, battle.Defender.Dominion.name, battle.Attacker.Dominion.name);
    }
}

/// <summary>It is time for a player to hear something.</summary>
public sealed record NewsDue(ulong Player) : IEvent;
