using Tavrin.Packet;

namespace Server;

/// <summary>Work that takes time: it is paid when it starts, ends on time, and can be cancelled or hurried.</summary>
public static class Tasks
{
    public sealed record Started(Castle Castle, TASK_INFO Task) : IEvent;

    /// <summary>A task has ended; whoever started tasks of this kind brings its result.</summary>
    public sealed record Finished(Castle Castle, TASK_INFO Task) : IEvent;

    /// <summary>A task was given up; its cost is back already.</summary>
    public sealed record Cancelled(Castle Castle, TASK_INFO Task) : IEvent;

    /// <summary>Pays the task's resources and starts it. The caller fills type, slot, value, parameter and resources.</summary>
    internal static void Start(Castle castle, TASK_INFO task, int seconds, Turn turn)
    {
        Stores.Take(castle, task.resources!, turn);
        task.task_uid = turn.NewUid();
        task.dominion_uid = castle.Uid;
        task.empire_code = castle.Dominion.location!.empire_code;
        // Clients divide by the whole time.
        task.task_total_time = (ulong)Math.Max(seconds, 1);
        task.task_finish_time = turn.Now + task.task_total_time;
        castle.Tasks.Add(task);
        turn.Schedule(task.task_finish_time, new TaskDue(castle.Uid, task.task_uid));
        Tell(castle, task, NOTI_TYPE.NOTI_TYPE_NEW, turn);
        turn.Raise(new Started(castle, task));
    }

    internal static bool Is(this TASK_INFO task, TASK_TYPE type) => task.task_type == (int)type;

    internal static void Finish(Castle castle, TASK_INFO task, Turn turn)
    {
        castle.Tasks.Remove(task);
        task.task_state = (int)TASK_STATE.TASK_STATE_FINISHED;
        Tell(castle, task, NOTI_TYPE.NOTI_TYPE_FINISH, turn);
        turn.Raise(new Finished(castle, task));
    }

    /// <summary>Takes time off a task, as speed-up items do.</summary>
    /// <exception cref="RefusedException">It is a deposit: its time is what earns the interest.</exception>
    internal static void Hurry(Castle castle, TASK_INFO task, ulong seconds, Turn turn)
    {
        turn.Require(!task.Is(TASK_TYPE.TASK_TYPE_DEPOSIT), ERRCODE.FAIL_INVALID_PARAMETER);
        task.task_finish_time -= Math.Min(seconds, task.task_finish_time - turn.Now);
        if (task.task_finish_time == turn.Now)
        {
            Finish(castle, task, turn);
            return;
        }
        turn.Schedule(task.task_finish_time, new TaskDue(castle.Uid, task.task_uid));
        Tell(castle, task, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
    }

    /// <exception cref="RefusedException">The castle has no such task.</exception>
    internal static TASK_INFO Find(Castle castle, ulong uid) =>
        castle.Tasks.Find(task => task.task_uid == uid) ?? throw new RefusedException(ERRCODE.FAIL_NO_TASK);

    public static void End(TaskDue due, Turn turn)
    {
        var castle = turn.CastleOf(due.Castle);
        if (castle.Tasks.Find(task => task.task_uid == due.Task) is { } task && task.task_finish_time <= turn.Now)
            Finish(castle, task, turn);
    }

    public static CANCEL_TASK_RES Cancel(CANCEL_TASK_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var task = Find(castle, request.task_uid);
        castle.Tasks.Remove(task);
        turn.Unschedule(task.task_finish_time, new TaskDue(castle.Uid, task.task_uid));
        task.task_state = (int)TASK_STATE.TASK_STATE_CANCELED;
        Stores.Gain(castle, task.resources!, turn);
        Tell(castle, task, NOTI_TYPE.NOTI_TYPE_CANCEL, turn);
        turn.Raise(new Cancelled(castle, task));
        return new();
    }

    public static FREE_COMPLETE_RES FinishFree(FREE_COMPLETE_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var task = Find(castle, request.task_uid);
        turn.Require(Buildings.IsBuilding(task), ERRCODE.FAIL_INVALID_PARAMETER);
        turn.Require(task.task_finish_time <= turn.Now + (ulong)turn.RulesOf(castle).FreeTaskTime, ERRCODE.FAIL_NOT_YET_FREE_COMPLETE);
        Finish(castle, task, turn);
        return new();
    }

    public static INSTANT_COMPLETE_TASK_RES FinishForGold(INSTANT_COMPLETE_TASK_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var task = Find(castle, request.task_uid);
        turn.Require(!task.Is(TASK_TYPE.TASK_TYPE_DEPOSIT), ERRCODE.FAIL_INVALID_PARAMETER);
        int seconds = (int)(task.task_finish_time - turn.Now);
        Stores.Pay(castle, new() { gold = turn.RulesOf(castle).FinishNowCost(seconds, Buildings.IsBuilding(task)) }, turn);
        Finish(castle, task, turn);
        return new();
    }

    private static void Tell(Castle castle, TASK_INFO task, NOTI_TYPE change, Turn turn) =>
        turn.Push(castle.Uid, new UPDATE_TASK_NOTI { uid = castle.Uid, task_noti_type = (int)change, task_info = task });
}

/// <summary>A task may have come to its end; it has not when it was hurried, cancelled or prolonged.</summary>
public sealed record TaskDue(ulong Castle, ulong Task) : IEvent;
