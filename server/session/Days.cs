using Tavrin.Packet;

namespace Server;

/// <summary>The server's days, which begin at midnight in Greenwich, and what signing in on many of them in a row is worth.</summary>
public static class Days
{
    public const int Length = 86400;

    public static ulong Today(Turn turn) => turn.Now / Length;

    public static ulong NextStart(Turn turn) => (Today(turn) + 1) * Length;

    public static void Start(ServerStarted started, Turn turn)
    {
        if (turn.Database.Value<long>($"SELECT count(*) FROM agenda WHERE type = {nameof(DayChanged)}") == 0)
            turn.Schedule(NextStart(turn), new DayChanged());
    }

    public static void Change(DayChanged changed, Turn turn)
    {
        turn.Schedule(NextStart(turn), new DayChanged());
        turn.PushToAll(new UPDATE_DAY_CHANGE_NOTI());
        foreach (ulong uid in turn.Game.Players.Playing)
        {
            Greet(turn.CastleOf(uid), turn);
            DailyQuests.Tell(turn.CastleOf(uid), turn);
            // Some of the guild's gifts have expired.
            Guilds.Tell(uid, turn);
        }
    }

    public static void Come(PlayerCame came, Turn turn) => Greet(turn.CastleOf(came.Uid), turn);

    private static void Greet(Castle castle, Turn turn)
    {
        ulong today = Today(turn);
        if (castle.LoginDay == today) return;
        castle.Dominion.continuous_login = castle.LoginDay + 1 == today ? castle.Dominion.continuous_login + 1 : 1;
        castle.LoginDay = today;
        Vip.AddPoints(castle, turn.Tables.VipLoginBonus(castle.Dominion.continuous_login), turn);
        Profiles.Tell(castle, turn);
    }
}

/// <summary>A new day has begun.</summary>
public sealed record DayChanged : IEvent;
