using Rules;

namespace Server;

/// <summary>
/// When neighbouring lords are there: each for some watches of the day, and for a while whenever he speaks. Players who are
/// there hear of it as they do of each other.
/// </summary>
public static class Watches
{
    private const ulong Length = 1800, Step = 300, Stay = 600;

    public static void Begin(PlayerCame came, Turn turn)
    {
        if (turn.Game.Neighbours && turn.Database.Value<long>($"SELECT count(*) FROM agenda WHERE type = {nameof(WatchDue)}") == 0)
            turn.Schedule(turn.Now + Step, new WatchDue());
    }

    public static void Change(WatchDue due, Turn turn)
    {
        if (!turn.Game.Players.Playing.Any()) return;
        foreach (var lord in Neighbours.All(turn))
            if (IsHere(lord, turn.Now) is var isHere && isHere != IsHere(lord, turn.Now - Step)) Presence.Tell(lord, isHere, turn);
        turn.Schedule(turn.Now + Step, due);
    }

    /// <summary>He has something to say, so he is there.</summary>
    internal static void Appear(Castle lord, Turn turn)
    {
        if (!IsHere(lord, turn.Now)) Presence.Tell(lord, true, turn);
        lord.LastSeen = Math.Max(lord.LastSeen, turn.Now + Stay);
    }

    /// <summary>The moment itself for who is there then.</summary>
    internal static ulong LastSeen(Castle lord, ulong now)
    {
        // Not all change at the same minute.
        ulong shift = lord.Uid % (Length / Step) * Step, watch = (now + shift) / Length;
        while ((watch * 31 + lord.Uid * 17) % 7 > 1) watch--;
        return Math.Min(now, Math.Max((watch + 1) * Length - 1 - shift, lord.LastSeen));
    }

    internal static int CountPresent(Continent continent, Turn turn) =>
        Neighbours.All(turn).Count(lord => Continent.Of(lord) == continent && IsHere(lord, turn.Now));

    internal static bool IsHere(Castle lord, ulong now) => LastSeen(lord, now) == now;
}

/// <summary>Some lords come and others go.</summary>
public sealed record WatchDue : IEvent;
