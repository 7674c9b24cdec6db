namespace Tavrin;

/// <summary>Notifications of this machine, one per id, and the token by which the server reaches it.</summary>
public sealed class TavrinNotificationManager : Manager<TavrinNotificationManager>
{
    /// <summary>Beside the kinds of tasks. Each kind of bonus quest has its own, from the first.</summary>
    public const int FirstBonus = 100, Attack = 200, Letter = 201;

    protected override void Begin()
    {
        CancelAll();
        Stage.Services.Notifications.Badge = 0;
        Stage.Services.PushTokenNamed += Keep;
        if (Stage.Services.PushToken != "") Keep(Stage.Services.PushToken);
    }

    static void Keep(string token)
    {
        if (DataManager.instance is { } me) me.mFCMToken = token;
    }

    protected override void OnDestroy()
    {
        if (IsFirst) Stage.Services.PushTokenNamed -= Keep;
    }

    public void SetLocalNoti(int taskType, int time, string title, string desc) => Stage.Services.Notifications.Schedule(taskType, time, title, desc);
    public void FinishLocalNoti(int taskType) => Stage.Services.Notifications.Finish(taskType);
    public void CancelLocalNoti(int taskType) => Stage.Services.Notifications.Cancel(taskType);
    public void CancelAll() => Stage.Services.Notifications.CancelAll();
}
