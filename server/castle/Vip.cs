using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>VIP points raise the level; what a level gives counts while VIP is active.</summary>
public static class Vip
{
    internal static void AddPoints(Castle castle, long points, Turn turn)
    {
        int before = castle.Dominion.vip_level;
        Change(castle, turn, () =>
        {
            castle.Dominion.vip_exp = (int)Math.Min(castle.Dominion.vip_exp + points, int.MaxValue);
            castle.Dominion.vip_level = turn.Tables.VipLevelAt(castle.Dominion.vip_exp);
        });
        if (castle.Dominion.vip_level > before) turn.Raise(new Rose(castle, before));
    }

    /// <summary>The castle has a higher VIP level than before.</summary>
    public sealed record Rose(Castle Castle, int From) : IEvent;

    internal static void Prolong(Castle castle, ulong seconds, Turn turn)
    {
        Change(castle, turn, () => castle.Dominion.vip_end_datetime = Math.Max(castle.Dominion.vip_end_datetime, turn.Now) + seconds);
        turn.Schedule(castle.Dominion.vip_end_datetime, new VipDue(castle.Uid));
    }

    public static void End(VipDue due, Turn turn)
    {
        var castle = turn.CastleOf(due.Castle);
        if (castle.Dominion.vip_end_datetime == turn.Now)
        {
            // It still counts in this second; what it has brought is settled before it is gone.
            Stores.Settle(castle, turn);
            Energy.Update(castle, turn);
            turn.Schedule(turn.Now + 1, due);
        }
        else if (!VipRules.IsActive(castle.Dominion.vip_end_datetime, turn.Now)) Change(castle, turn, () => { });
    }

    private static void Change(Castle castle, Turn turn, Action change)
    {
        Abilities.Change(castle, turn, change);
        turn.Push(castle.Uid, new UPDATE_VIP_NOTI
        {
            dominion_uid = castle.Uid, vip_level = castle.Dominion.vip_level, vip_exp = castle.Dominion.vip_exp,
            vip_end_datetime = castle.Dominion.vip_end_datetime,
        });
    }
}

/// <summary>VIP may have run out.</summary>
public sealed record VipDue(ulong Castle) : IEvent;
