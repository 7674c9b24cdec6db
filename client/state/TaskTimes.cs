namespace Tavrin;

/// <summary>How far a running task is, by the server's clock, and when it can be finished free.</summary>
public static class TaskTimes
{
    static ulong Now => DataManager.instance?.GetDBTimestamp() ?? 0;

    /// <summary>A task past its time has ended, though its push may still be on the way.</summary>
    public static bool IsRunning(this TASK_INFO task) => task.task_finish_time >= Now;

    public static int SecondsLeft(this TASK_INFO task) => (int)Math.Clamp((long)(task.task_finish_time - Now), 0, int.MaxValue);

    public static bool IsConstruction(this TASK_INFO task) => (TASK_TYPE)task.task_type is TASK_TYPE.TASK_TYPE_BUILD or TASK_TYPE.TASK_TYPE_ADVANCED_BUILD;

    /// <summary>Construction that is nearly done costs nothing to finish.</summary>
    public static bool IsFree(this TASK_INFO task) => task.IsConstruction() && task.task_finish_time < Now + (ulong)DataManager.GetFreeTaskTime();

    public static void FinishFree(this TASK_INFO task) =>
        Network.instance?.Send(new FREE_COMPLETE_REQ { task_uid = task.task_uid });

    /// <summary>Each kind of work has its colour.</summary>
    public static string BarPicture(this TASK_INFO task) =>
        task.IsConstruction() ? "ui_bar_gold" : (TASK_TYPE)task.task_type == TASK_TYPE.TASK_TYPE_RESEARCH ? "ui_bar_blue" : "ui_bar_green";

    /// <summary>From 0 to 1.</summary>
    public static float Progress(this TASK_INFO task) =>
        task.task_total_time == 0 ? 1 : Math.Clamp(1 - (float)task.SecondsLeft() / task.task_total_time, 0, 1);
}
