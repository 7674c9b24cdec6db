namespace Tavrin;

/// <summary>How far a running task is, by the server's clock.</summary>
public static class TaskTimes
{
    static ulong Now => DataManager.instance?.GetDBTimestamp() ?? 0;

    /// <summary>A task past its time has ended, though its push may still be on the way.</summary>
    public static bool IsRunning(this TASK_INFO task) => task.task_finish_time >= Now;

    public static int SecondsLeft(this TASK_INFO task) => (int)Math.Clamp((long)(task.task_finish_time - Now), 0, int.MaxValue);

    /// <summary>From 0 to 1.</summary>
    public static float Progress(this TASK_INFO task) =>
        task.task_total_time == 0 ? 1 : Math.Clamp(1 - (float)task.SecondsLeft() / task.task_total_time, 0, 1);
}
