/*
 * Runs a spy's march from its arrival in a castle to the end of its stay. Arrive decides between a
 * protected target, a caught spy and success; on success it lets the march stay and schedules a
 * SpyingDue, which End answers by sending the spy home. Runs, Show and Leave go by whether a spy
 * march is in the work state. The number of spies at hand is kept in the castle's Dominion, and
 * Settle brings it up to date before one is taken or the stock is refilled.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Spies: while one stays in a castle, his lord looks into it. Nobody else hears of it unless the spy is caught.</summary>
public static class Spying
{
    /// <summary>Whether that player looks into that castle at the moment.</summary>
    internal static bool Runs(ulong spy, ulong target, Turn turn) =>
        Marches.Of(spy, turn).Exists(march => IsAtWork(march) && march.target_field_object_uid == target);

    public static void Show(Entering entering, Turn turn) =>
        entering.Answer.spyings = [.. Marches.Of(entering.Castle.Uid, turn).Where(IsAtWork).Select(Show)];

    /// <summary>
    /// A spy on the way to that castle or at work in it bars a second one; a spy already returning
    /// does not.
    /// </summary>
    internal static void Check(Castle from, Castle to, Turn turn) =>
        turn.Require(!Marches.Of(from.Uid, turn).Exists(march =>
            IsSpy(march) && march.target_field_object_uid == to.Uid && march.march_state != (int)MARCH_STATE.MARCH_STATE_RETURN), ERRCODE.FAIL_ALREADY_SPYING);

    /// <exception cref="RefusedException">None is there.</exception>
    internal static void TakeSpy(Castle castle, Turn turn)
    {
        // Comes first, so that spies whose waiting time is over by now are counted before the
        // castle is refused.
        Settle(castle, turn);
        turn.Require(castle.Dominion.num_spy > 0, ERRCODE.FAIL_NO_SPY);
        castle.Dominion.num_spy--;
        Profiles.Tell(castle, turn);
    }

    public static RECHARGE_SPY_RES Recharge(RECHARGE_SPY_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        int limit = Settle(castle, turn);
        turn.Require(castle.Dominion.num_spy < limit, ERRCODE.FAIL_ALREADY_FULL_SPY);
        Stores.Pay(castle, new() { gold = Spies.RefillCost(castle.Dominion.num_spy, limit) }, turn);
        (castle.Dominion.num_spy, castle.Dominion.last_spy_check_datetime) = (limit, turn.Now);
        Profiles.Tell(castle, turn);
        return new();
    }

    public static void Arrive(Marches.Arrived arrived, Turn turn)
    {
        var march = arrived.March;
        if (!IsSpy(march)) return;
        var target = turn.CastleOf(march.target_field_object_uid);
        var castle = turn.CastleOf(march.start_dominion_info!.uid);
        var rules = turn.RulesOf(castle);
        // Tested before detection: a spy at a protected castle is sent home and the target gets no
        // mail, while a caught one has his march ended on the spot.
        if (Protection.Covers(target, turn))
        {
            Report(castle, target, SPY_RESULT.SPY_RESULT_FAIL_PROTECTED, turn);
            Marches.SendHome(march, turn);
            return;
        }
        // Next(100) gives 0 to 99, so an ability of 70 succeeds on 0 to 69, in 70 of 100 cases.
        // The detection boost catches the spy whatever the ability, without a draw.
        if (Boosts.Works(target, BoostCode.SpyingDetection, turn) || turn.Random.Next(100) >= rules.Ability(AbilityCode.SpyProbability))
        {
            Report(castle, target, SPY_RESULT.SPY_RESULT_FAIL_DETECTED, turn);
            Mails.Write(target, new MAIL_SPY_DETECTED_INFO
            {
                result_type = (int)SPY_RESULT.SPY_RESULT_FAIL_DETECTED, from_dominion = castle.Card(),
                location = castle.Dominion.location
            }, turn);
            Marches.End(march, turn);
            return;
        }
        Marches.StayAt(march, turn.Now + (ulong)rules.Ability(AbilityCode.ObserveDuration), turn);
        // StayAt has to run before this, because the event, the report and the notice all use the
        // end_datetime it sets.
        turn.Schedule(march.end_datetime, new SpyingDue(march.march_uid));
        Report(castle, target, SPY_RESULT.SPY_RESULT_SUCCESS, turn, march.end_datetime);
        Tell(march, NOTI_TYPE.NOTI_TYPE_NEW, turn);
        Quests.Count(castle, QuestKind.SpyingsDone, 1, turn);
    }

    public static void End(SpyingDue due, Turn turn)
    {
        // The march may be gone or no longer at work when its time comes; then there is nothing to
        // end.
        if (Marches.Find(due.March, turn) is not { } march || !IsAtWork(march)) return;
        // Has to precede SendHome, since Leave tells the lord only while the march is still at
        // work.
        Leave(march, NOTI_TYPE.NOTI_TYPE_FINISH, turn);
        Marches.SendHome(march, turn);
    }

    /// <summary>The spy, if the march is one at work, sees no more.</summary>
    internal static void Leave(MARCH_INFO march, NOTI_TYPE change, Turn turn)
    {
        if (IsAtWork(march)) Tell(march, change, turn);
    }

    private static void Report(Castle to, Castle target, SPY_RESULT result, Turn turn, ulong until = 0) =>
        Mails.Write(to, new MAIL_SPYING_INFO
        {
            result_type = (int)result, dominion = target.Card(), location = target.Dominion.location,
            finish_datetime = until, remnant_spy = to.Dominion.num_spy
        }, turn);

    private static bool IsSpy(MARCH_INFO march) => march.march_type == (int)MARCH_TYPE.MARCH_TYPE_SPY;
    private static bool IsAtWork(MARCH_INFO march) => IsSpy(march) && march.march_state == (int)MARCH_STATE.MARCH_STATE_WORK;

    /// <summary>Counts the spies who have come back.</summary>
    /// <returns>The most there can be.</returns>
    private static int Settle(Castle castle, Turn turn)
    {
        var rules = turn.RulesOf(castle);
        var dominion = castle.Dominion;
        int limit = (int)rules.Ability(AbilityCode.SpyLimit), period = (int)rules.Ability(AbilityCode.SpyCooltime);
        // The order of the two steps matters: LastReturn gets the count that Available has just
        // worked out, but still the old check time, which is replaced last.
        dominion.num_spy = Spies.Available(dominion.num_spy, limit, period, dominion.last_spy_check_datetime, turn.Now);
        dominion.last_spy_check_datetime = Spies.LastReturn(dominion.num_spy, limit, period, dominion.last_spy_check_datetime, turn.Now);
        return limit;
    }

    private static SPYING_INFO Show(MARCH_INFO march) =>
        new() { target_dominion_uid = march.target_field_object_uid, start_datetime = (long)march.start_datetime, end_datetime = (long)march.end_datetime };

    private static void Tell(MARCH_INFO march, NOTI_TYPE change, Turn turn) =>
        turn.Push(march.start_dominion_info!.uid, new UPDATE_SPYING_NOTI { noti_type = (int)change, spying_info = Show(march) });
}

/// <summary>A spy's time in a castle may be over.</summary>
public sealed record SpyingDue(ulong March) : IEvent;
