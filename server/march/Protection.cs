using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>A protected castle is not attacked. Whoever marches against others gives it up, and has to wait for the next.</summary>
internal static class Protection
{
    private const ulong Pause = 30 * 60;

    public static bool Covers(Castle castle, Turn turn) => Boosts.Works(castle, BoostCode.Protection, turn);

    public static void GiveUp(Castle castle, Turn turn)
    {
        castle.LastAggression = turn.Now;
        Boosts.End(castle, one => turn.Tables.BoostOfItem(one.buff_item_code) == BoostCode.Protection, turn);
    }

    /// <exception cref="RefusedException">The castle has marched against another too lately, or still does.</exception>
    public static void Check(Castle castle, Turn turn)
    {
        turn.Require(!Marches.Of(castle.Uid, turn).Exists(march => Marches.IsAttackOnWay(march) || march.rally_uid != 0), ERRCODE.FAIL_CANNOT_USE_PROTECTION);
        ulong free = castle.LastAggression + Pause;
        if (free > turn.Now)
            throw new RefusedException(ERRCODE.FAIL_IN_PROTECTION_COOLDOWN, new UPDATE_PROTECTION_COOLDOWN_NOTI { remain_time = (int)(free - turn.Now) });
    }
}
