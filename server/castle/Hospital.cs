/*
 * Keeps the list of wounded troops and heals them, either at once for gold or by a timed task.
 * Heal takes the troops off castle.Wounded and, for a timed healing, writes them into the task's
 * parameter, the only place that then remembers them. Finish reads them back and sends them to the
 * army, while GiveUp returns them to the list. Receive adds the wounded of a battle as far as
 * there are beds.
 */
using System.Text.Json;
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Wounded troops. Those being healed are on no list until they are well, or given up.</summary>
public static class Hospital
{
    public static GET_HOSPITAL_WOUNDED_RES List(GET_HOSPITAL_WOUNDED_REQ request, Turn turn) => new() { wounded_troops = turn.Castle.Wounded };

    public static DISMISS_TROOP_IN_HOSPITAL_RES Dismiss(DISMISS_TROOP_IN_HOSPITAL_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        // The lower bound matters: a negative amount would pass the comparison, and taking it away
        // would add troops.
        turn.Require(request.amount >= 1 && Army.CountIn(castle.Wounded, (int)request.troop_code) >= request.amount, ERRCODE.FAIL_NO_TROOPS_FOR_DISMISS);
        Army.Add(castle.Wounded, (int)request.troop_code, -request.amount);
        Tell(castle, turn);
        return new();
    }

    public static HEAL_WOUNDED_RES Heal(HEAL_WOUNDED_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        // A missing list counts as empty and rows of 0 are dropped. Negative rows stay in and are
        // refused in the loop below.
        var wanted = (request.heal_troops ?? []).Where(one => one.amount != 0).ToList();
        turn.Require(wanted.Count > 0, ERRCODE.FAIL_NO_WOUNDED);
        // Costs are rounded by row.
        turn.Require(wanted.DistinctBy(one => one.troop_code).Count() == wanted.Count, ERRCODE.FAIL_INVALID_TROOPS);
        // One healing runs at a time; while it does, even an instant one is refused.
        turn.Require(!castle.Works(TASK_TYPE.TASK_TYPE_HEAL_TROOPS), ERRCODE.FAIL_ALREADY_WORK);
        foreach (var one in wanted)
        {
            turn.Require(one.amount > 0 && Army.CountIn(castle.Wounded, (int)one.troop_code) >= one.amount, ERRCODE.FAIL_NO_WOUNDED);
            Army.Add(castle.Wounded, (int)one.troop_code, -one.amount);
        }
        var rules = turn.RulesOf(castle);
        var troops = wanted.Counted().ToList();
        var cost = Stores.Resources(r => (long)rules.HealingCost(troops, r));
        if (request.type == (int)HEAL_TYPE.HEAL_TYPE_NOW)
        {
            Stores.PayWithGold(castle, cost, stock => rules.InstantHealingCost(troops, stock), turn);
            SendHome(castle, wanted.Select(one => ((int)one.troop_code, one.amount)), turn);
        }
        else
        {
            // Twenty troops of code 5 are stored as [[5,20]]. InBeds reads this form back, so the
            // two must change together.
            Tasks.Start(castle, new()
            {
                task_type = (int)TASK_TYPE.TASK_TYPE_HEAL_TROOPS,
                task_param = JsonSerializer.Serialize(wanted.Select(one => new[] { one.troop_code, one.amount })),
                resources = cost,
            }, rules.HealingTime(troops), turn);
        }
        Tell(castle, turn);
        return new();
    }

    public static void Finish(Tasks.Finished done, Turn turn)
    {
        // Tasks of other kinds arrive here too and are passed over.
        if (done.Task.Is(TASK_TYPE.TASK_TYPE_HEAL_TROOPS)) SendHome(done.Castle, InBeds(done.Task), turn);
    }

    /// <summary>
    /// Serves both instant and timed healing. The event carries one total for all kinds: 20 of one
    /// and 30 of another raise a single Healed with 50.
    /// </summary>
    private static void SendHome(Castle castle, IEnumerable<(int Code, long Amount)> troops, Turn turn)
    {
        long all = 0;
        foreach (var (code, amount) in troops)
        {
            Army.Join(castle, code, amount, turn);
            all += amount;
        }
        turn.Raise(new Healed(castle, all));
    }

    public static void GiveUp(Tasks.Cancelled gone, Turn turn)
    {
        if (!gone.Task.Is(TASK_TYPE.TASK_TYPE_HEAL_TROOPS)) return;
        // They go back without asking for free beds, so nobody is lost, though the list may then
        // exceed the capacity.
        foreach (var (code, amount) in InBeds(gone.Task)) Army.Add(gone.Castle.Wounded, code, amount);
        Tell(gone.Castle, turn);
    }

    /// <summary>Troops come in from a battle; who finds no bed is lost.</summary>
    /// <returns>How many have found one.</returns>
    internal static long Receive(Castle castle, int code, long amount, Turn turn)
    {
        // Troops being healed are off the list and take no bed. With 100 beds and 70 wounded, 50
        // arrivals find 30 places. An overfull hospital gives a negative number, which the clamp
        // turns into 0. The amount must not be negative, or the clamp throws.
        long beds = (long)turn.RulesOf(castle).Ability(AbilityCode.HospitalCapacity) - castle.Wounded.Sum(one => one.amount);
        long found = Math.Clamp(beds, 0, amount);
        if (found == 0) return 0;
        Army.Add(castle.Wounded, code, found);
        Tell(castle, turn);
        return found;
    }

    public static void Show(Entering entering, Turn turn) => entering.Answer.have_wounded = entering.Castle.Wounded.Count > 0 ? 1 : 0;

    /// <summary>
    /// Players hear only whether there are wounded; the numbers come with List.
    /// </summary>
    private static void Tell(Castle castle, Turn turn) =>
        turn.Push(castle.Uid, new UPDATE_WOUNDED_NOTI { have_wounded = castle.Wounded.Count > 0 ? 1 : 0 });

    private static IEnumerable<(int Code, long Amount)> InBeds(TASK_INFO task) =>
        JsonSerializer.Deserialize<long[][]>(task.task_param)!.Select(pair => ((int)pair[0], pair[1]));

    /// <summary>Wounded soldiers are well again.</summary>
    public sealed record Healed(Castle Castle, long Amount) : IEvent;
}
