/*
 * Raises, pulls down and shows a castle's buildings, each known by its plot, the position_code.
 * Build and Upgrade lead to Raise, which checks the conditions and then either takes gold and
 * calls Complete at once or starts a task for a free worker. Finish completes the building when
 * that task ends, and GiveUp tidies up when it is cancelled; both find it by the plot in
 * task_slot. The state field is only a copy of what StateOf reads from tasks and deposit, so it
 * must be set again when these change.
 */
using System.Globalization;
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Building, upgrading and pulling down.</summary>
public static class Buildings
{
    public static BUILD_RES Build(BUILD_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        turn.Require(Town.MayStandOn((int)request.building_code, (int)request.position_code), ERRCODE.FAIL_INVALID_PARAMETER);
        // A building still under its first construction is already on the list, so its plot counts
        // as taken.
        turn.Require(Find(castle, request.position_code) == null, ERRCODE.FAIL_DUPLICATED_BUILDING);
        var building = new BUILDING_INFO { position_code = request.position_code, building_code = request.building_code };
        // Goes on the list at level 0 before Raise, which makes it level 1. When it is paid with
        // gold, Complete sums the abilities at once and would miss a building that is not on the
        // list.
        castle.Buildings.Add(building);
        var err = Raise(castle, building, request.type, turn);
        // The lack of a worker comes back as a code and not as an exception, so the new building
        // has to be taken off again here.
        if (err != ERRCODE.SUCCESS)
            castle.Buildings.Remove(building);
        return new() { err = (int)err, building = building };
    }

    public static UPGRADE_RES Upgrade(UPGRADE_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var building = Find(castle, request.position_code) ?? throw new RefusedException(ERRCODE.FAIL_NO_BUILDING);
        // The answer holds the same object that Raise works on, so it already shows the new level
        // or state.
        return new() { err = (int)Raise(castle, building, request.type, turn), building = building };
    }

    public static DEMOLISH_BUILDING_RES Demolish(DEMOLISH_BUILDING_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var building = Find(castle, (uint)request.position_code) ?? throw new RefusedException(ERRCODE.FAIL_NO_BUILDING);
        turn.Require(MayGo(castle, building), ERRCODE.FAIL_WORKING);
        Abilities.Change(castle, turn, () => castle.Buildings.Remove(building));
        // A record with nothing but the plot tells the client that the plot is empty now.
        Tell(castle, new() { position_code = building.position_code }, turn);
        Power.Update(castle, turn);
        turn.Raise(new Demolished(castle, (int)building.building_code));
        return new();
    }

    public static GET_BUILDING_INFO_RES Show(GET_BUILDING_INFO_REQ request, Turn turn) =>
        new() { building = Find(turn.Castle, request.position_code) ?? throw new RefusedException(ERRCODE.FAIL_NO_BUILDING) };

    public static void Finish(Tasks.Finished done, Turn turn)
    {
        // Tasks of other kinds end here too and are passed over, as is one whose plot holds no
        // building.
        if (!IsBuilding(done.Task) || Find(done.Castle, (uint)done.Task.task_slot) is not { } building)
            return;
        Complete(done.Castle, building, turn);
        Tell(done.Castle, building, turn);
    }

    public static void GiveUp(Tasks.Cancelled gone, Turn turn)
    {
        if (!IsBuilding(gone.Task) || Find(gone.Castle, (uint)gone.Task.task_slot) is not { } building)
            return;
        // StateOf looks for a task on this plot, so the cancelled one must have left castle.Tasks
        // by now or the building would still show as in progress.
        building.state = (uint)StateOf(gone.Castle, building);
        // Level 0 means the first construction never finished, so the building goes and the client
        // is told of an empty plot. A cancelled upgrade from level 3 simply stays at level 3.
        if (building.level == 0)
        {
            gone.Castle.Buildings.Remove(building);
            building = new() { position_code = building.position_code };
        }
        Tell(gone.Castle, building, turn);
    }

    internal static bool IsBuilding(TASK_INFO task) =>
        (TASK_TYPE)task.task_type is TASK_TYPE.TASK_TYPE_BUILD or TASK_TYPE.TASK_TYPE_ADVANCED_BUILD;

    /// <summary>
    /// Matches by plot, not by building code, since several buildings of one kind may stand in a
    /// castle.
    /// </summary>
    private static bool IsRaised(Castle castle, BUILDING_INFO building) =>
        castle.Tasks.Exists(task => IsBuilding(task) && task.task_slot == building.position_code);

    private static BUILDING_INFO? Find(Castle castle, uint plot) => castle.Buildings.Find(one => one.position_code == plot);

    private static bool MayGo(Castle castle, BUILDING_INFO building)
    {
        // The count includes the building itself, so 1 means that it is the last of its kind.
        int count = castle.Buildings.Count(one => one.building_code == building.building_code);
        return !IsRaised(castle, building)
            && Town.MayGo((int)building.building_code, count, castle.Works(TASK_TYPE.TASK_TYPE_TRAINING_TROOPS), castle.Works(TASK_TYPE.TASK_TYPE_HEAL_TROOPS));
    }

    /// <summary>Raises a building by one level, in its time or at once for gold. Without a free worker nothing happens.</summary>
    private static ERRCODE Raise(Castle castle, BUILDING_INFO building, int type, Turn turn)
    {
        int code = (int)building.building_code;
        // The level to be reached, not the present one: table row, price and time below are all
        // those of this next level.
        int level = (int)building.level + 1;
        turn.Require(level <= turn.Tables.TopLevel(code), ERRCODE.FAIL_INVALID_PARAMETER);
        turn.Require(!IsRaised(castle, building), ERRCODE.FAIL_ALREADY_WORK);
        var row = turn.Tables.Building(code, level) ?? throw new RefusedException(ERRCODE.FAIL_INVALID_PARAMETER);
        // Checked ahead of both ways, so paying with gold does not spare the player the needs.
        Needs.Check(row, castle, turn);
        var rules = turn.RulesOf(castle);

        // Takes no worker and starts no task, so it also works while both workers are busy with
        // other buildings.
        if (type == (int)BUILD_TYPE.BUILD_TYPE_NOW)
        {
            Stores.PayWithGold(castle, Needs.Cost(row), stock => rules.InstantBuildingCost(code, level, stock), turn);
            Complete(castle, building, turn);
            return ERRCODE.SUCCESS;
        }

        // Who lacks stone has no use for a second builder yet.
        turn.Require(Stores.Suffice(castle, Needs.Cost(row), turn), ERRCODE.FAIL_NO_RESOURCE);
        int seconds = rules.BuildingTime(code, level);
        var worker = FreeWorker(castle, seconds, turn, out var refusal);
        if (refusal != ERRCODE.SUCCESS)
            return refusal;
        // The plot in task_slot is what IsRaised, Finish and GiveUp search by. For a building
        // raised from 2 to 3, task_value holds its code and task_param the text "3".
        Tasks.Start(castle, new()
        {
            task_type = (int)worker,
            task_slot = (int)building.position_code,
            task_value = code,
            task_param = level.ToString(CultureInfo.InvariantCulture),
            resources = Needs.Cost(row),
        }, seconds, turn);
        // Has to follow Tasks.Start, because StateOf shows progress only when it finds the task.
        building.state = (uint)StateOf(castle, building);
        return ERRCODE.SUCCESS;
    }

    /// <summary>The second worker is hired for a time and takes only what he can finish in it.</summary>
    private static TASK_TYPE FreeWorker(Castle castle, int seconds, Turn turn, out ERRCODE refusal)
    {
        refusal = ERRCODE.SUCCESS;
        // The ordinary worker comes first, so the hired one is used only while he is busy.
        if (!castle.Works(TASK_TYPE.TASK_TYPE_BUILD))
            return TASK_TYPE.TASK_TYPE_BUILD;
        // The hired worker is a buff with an end. With 3600 seconds left he takes a job of 3600
        // but is refused one of 3601.
        var hired = castle.Buffs.Find(buff => buff.ability_code == AbilityCode.AdvancedWorker && buff.end_datetime > turn.Now);
        if (hired == null)
            refusal = ERRCODE.FAIL_NO_ADVANCED_WORKER;
        else if (castle.Works(TASK_TYPE.TASK_TYPE_ADVANCED_BUILD))
            refusal = ERRCODE.FAIL_NO_WORKER;
        else if (hired.end_datetime < turn.Now + (ulong)seconds)
            refusal = ERRCODE.FAIL_INSUFFICENT_ADVANCED_WORKER;
        // Returned with a refusal as well, so callers must look at refusal before they use the
        // worker.
        return TASK_TYPE.TASK_TYPE_ADVANCED_BUILD;
    }

    /// <summary>The highest level among the buildings of a kind, 0 without one.</summary>
    internal static long LevelOf(Castle castle, int code) =>
        castle.Buildings.Where(one => one.building_code == code).Select(one => (long)one.level).DefaultIfEmpty().Max();

    /// <summary>
    /// Both the instant way and the finished task end here. The level rises inside Change, so that
    /// production so far is settled at the old level and the list pushed afterwards has the new
    /// one.
    /// </summary>
    private static void Complete(Castle castle, BUILDING_INFO building, Turn turn)
    {
        Abilities.Change(castle, turn, () =>
        {
            building.level++;
            // For a finished task this gives FINISHED only if the task is already off
            // castle.Tasks.
            building.state = (uint)StateOf(castle, building);
        });
        // Raised after the change, so that whoever handles it finds the new level in place.
        turn.Raise(new Built(castle, building));
    }

    /// <summary>A matured deposit shows on the bank also while that is raised.</summary>
    internal static BUILDING_STATE StateOf(Castle castle, BUILDING_INFO building) =>
        building.building_code == BuildingCode.Bank && castle.Deposit > 0 ? BUILDING_STATE.BUILDING_STATE_DEPOSIT_FINISHED
        : IsRaised(castle, building) ? BUILDING_STATE.BUILDING_STATE_PROGRESS
        : BUILDING_STATE.BUILDING_STATE_FINISHED;

    internal static void Tell(Castle castle, BUILDING_INFO building, Turn turn) =>
        turn.Push(castle.Uid, new BUILDING_UPDATE_NOTI { uid = castle.Uid, building = building });

    /// <summary>A building has reached a new level.</summary>
    public sealed record Built(Castle Castle, BUILDING_INFO Building) : IEvent;

    /// <summary>
    /// Carries the building's code, as the building itself is off the list by then.
    /// </summary>
    public sealed record Demolished(Castle Castle, int Building) : IEvent;
}
