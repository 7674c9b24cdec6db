/*
 * Keeps two lists in step: Troops for all soldiers and TroopsAtHome for those in the castle.
 * Training is paid with gold and done at once, or runs as a task that comes back through Finish;
 * both ways meet in Arrive. Join and Dismiss alter the numbers inside Change, which settles the
 * stores first and pushes troops and wealth afterwards, and then they update the castle's power.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Training and dismissing troops, and the one place that changes their numbers.</summary>
public static class Army
{
    public static GET_TROOPS_INFO_RES AtHome(GET_TROOPS_INFO_REQ request, Turn turn) => new() { troops = turn.Castle.TroopsAtHome };

    public static TRAIN_TROOP_RES Train(TRAIN_TROOP_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        int code = (int)request.troop_code;
        var rules = turn.RulesOf(castle);
        turn.Require(turn.Tables.Unit(code) != null, ERRCODE.FAIL_INVALID_TROOPS);
        turn.Require(rules.IsTroopUnlocked(code), ERRCODE.FAIL_NEED_PRE_RESEARCH);
        turn.Require(request.amount >= 1 && request.amount <= rules.TrainingAmount(code), ERRCODE.FAIL_INVALID_PARAMETER);
        // Stands before the choice of type, so while one training runs, instant training is
        // refused too.
        turn.Require(!castle.Works(TASK_TYPE.TASK_TYPE_TRAINING_TROOPS), ERRCODE.FAIL_ALREADY_WORK);
        var cost = Stores.Resources(r => rules.TrainingCost(code, r, request.amount));
        if (request.type == (int)TRAIN_TYPE.TRAIN_TYPE_NOW)
        {
            Stores.PayWithGold(castle, cost, stock => rules.InstantTrainingCost(code, request.amount, stock), turn);
            Arrive(castle, code, request.amount, turn);
        }
        else
        {
            // Finish reads the troop code back from task_slot and the amount from task_value, so
            // these must keep their meaning.
            Tasks.Start(castle, new()
            {
                task_type = (int)TASK_TYPE.TASK_TYPE_TRAINING_TROOPS, task_slot = code, task_value = request.amount, resources = cost,
            }, rules.TrainingTime(code, request.amount), turn);
        }
        return new();
    }

    public static void Finish(Tasks.Finished done, Turn turn)
    {
        if (done.Task.Is(TASK_TYPE.TASK_TYPE_TRAINING_TROOPS)) Arrive(done.Castle, (int)done.Task.task_slot, done.Task.task_value, turn);
    }

    public static DISMISS_TROOP_RES Dismiss(DISMISS_TROOP_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        // The lower bound matters as much as the count: an amount of -5 would pass the count check
        // and, negated below, add 5 soldiers. Only troops at home can be dismissed, not those on
        // the march.
        turn.Require(request.amount >= 1 && CountIn(castle.TroopsAtHome, (int)request.troop_code) >= request.amount, ERRCODE.FAIL_NO_TROOPS_FOR_DISMISS);
        Change(castle, turn, () =>
        {
            // Both lists change together, since Troops includes those at home.
            Add(castle.TroopsAtHome, (int)request.troop_code, -request.amount);
            Add(castle.Troops, (int)request.troop_code, -request.amount);
        });
        Power.Update(castle, turn);
        return new();
    }

    internal static long CountIn(List<TROOP_INFO> troops, int code) => troops.Find(one => one.troop_code == code)?.amount ?? 0;

    /// <summary>
    /// Creates the entry when the code is new and drops it at zero or below, so 30 with -30 leaves
    /// no entry. A shortfall is not carried over, so whoever subtracts must check the count first,
    /// as Dismiss does. An overflow throws before the amount is written.
    /// </summary>
    internal static void Add(List<TROOP_INFO> troops, int code, long amount)
    {
        var known = troops.Find(one => one.troop_code == code);
        if (known == null) troops.Add(known = new() { troop_code = (uint)code });
        known.amount = checked(known.amount + amount);
        if (known.amount <= 0) troops.Remove(known);
    }

    /// <summary>
    /// Trained is raised only here, after the numbers have changed. Soldiers who are healed go
    /// straight to Join and so do not count as trained.
    /// </summary>
    private static void Arrive(Castle castle, int code, long amount, Turn turn)
    {
        Join(castle, code, amount, turn);
        turn.Raise(new Trained(castle, code, amount));
    }

    /// <summary>Soldiers come home, new or healed, and eat from here on.</summary>
    internal static void Join(Castle castle, int code, long amount, Turn turn)
    {
        Change(castle, turn, () =>
        {
            Add(castle.TroopsAtHome, code, amount);
            Add(castle.Troops, code, amount);
        });
        Power.Update(castle, turn);
    }

    /// <summary>Changes troop numbers: what they have eaten so far is settled first, and the player hears of it.</summary>
    internal static void Change(Castle castle, Turn turn, Action change)
    {
        Stores.Settle(castle, turn);
        change();
        turn.Push(castle.Uid, new UPDATE_TROOP_NOTI { uid = castle.Uid, troopsAll = castle.Troops, troopsInDominion = castle.TroopsAtHome });
        // The check time may be now because Settle has just brought the wealth up to this moment.
        turn.Push(castle.Uid, new WEALTH_UPDATE_NOTI { uid = castle.Uid, last_check_datetime = turn.Now, wealth = castle.Wealth });
    }

    /// <summary>Troops as the rules count them.</summary>
    internal static IEnumerable<Troop> Counted(this IEnumerable<TROOP_INFO> troops) => troops.Select(one => new Troop((int)one.troop_code, one.amount));

    /// <summary>New soldiers have been trained.</summary>
    public sealed record Trained(Castle Castle, int Code, long Amount) : IEvent;
}
