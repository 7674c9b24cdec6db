/*
 * Follows the player's timed tasks and castle boosts as the server pushes them. OnUpdateTaskNoti
 * keeps mMyTasks by task uid and sets or ends the local reminders along with it; RemindAnew builds
 * those reminders again from the stored tasks and bonuses. A push of boosts carries the full list,
 * which SetBuffs puts in place of the old one and indexes by boost code.
 */
namespace Tavrin;

// Timed tasks, and the boosts that run in the castle.
public sealed partial class DataManager
{
    void ListenToTasks()
    {
        this.Listen<UPDATE_TASK_NOTI>(OnUpdateTaskNoti);
        this.Listen<UPDATE_DOMINION_BUFF_NOTI>(OnUpdateDominionBuffNoti);
    }

    void OnUpdateTaskNoti(UPDATE_TASK_NOTI m)
    {
        // Only tasks of the player's own dominion are kept.
        if (m.uid != mUID || m.task_info is not { } task) return;
        switch ((NOTI_TYPE)m.task_noti_type)
        {
            case NOTI_TYPE.NOTI_TYPE_FINISH or NOTI_TYPE.NOTI_TYPE_CANCEL:
                // An unknown uid does no harm here: the reminder, the sound and the tutorial are
                // still dealt with.
                mMyTasks.Remove(task.task_uid);
                if (m.task_noti_type == (int)NOTI_TYPE.NOTI_TYPE_FINISH) TavrinNotificationManager.instance?.FinishLocalNoti(task.task_type);
                else TavrinNotificationManager.instance?.CancelLocalNoti(task.task_type);
                if (m.task_noti_type == (int)NOTI_TYPE.NOTI_TYPE_FINISH && SoundOf((TASK_TYPE)task.task_type) is { } sound)
                    GameSoundManager.Instance.PlaySFX(sound);
                ReleaseTutorial();
                break;
            case NOTI_TYPE.NOTI_TYPE_NEW:
                // A NEW for a uid already held is dropped whole, so the stored task stays and no
                // reminder is set again.
                if (!mMyTasks.TryAdd(task.task_uid, task)) break;
                ReleaseTutorial();
                Remind(task);
                break;
            default:
                // An update never adds a task, so one that comes after the FINISH cannot bring it
                // back. For a held task the reminder is set again, as its end may have moved.
                if (!mMyTasks.ContainsKey(task.task_uid)) break;
                mMyTasks[task.task_uid] = task;
                Remind(task);
                break;
        }
    }

    /// <summary>What is heard when work is done; buildings celebrate by themselves.</summary>
    static GameSoundManager.GameSound? SoundOf(TASK_TYPE done) => done switch
    {
        TASK_TYPE.TASK_TYPE_RESEARCH => GameSoundManager.GameSound.snd_research,
        TASK_TYPE.TASK_TYPE_TRAINING_TROOPS => GameSoundManager.GameSound.snd_training,
        TASK_TYPE.TASK_TYPE_REPAIR_WALL => GameSoundManager.GameSound.snd_wall,
        TASK_TYPE.TASK_TYPE_HEAL_TROOPS => GameSoundManager.GameSound.snd_hospital,
        _ => null,
    };

    /// <summary>Tells the player when the task ends, also while he is away. Tasks of one type share one reminder.</summary>
    void Remind(TASK_INFO task)
    {
        ulong now = GetDBTimestamp();
        // Both times are unsigned: without this check an end at 100 with the clock at 130 would
        // wrap round to a huge delay below instead of -30. An end at 160 gives 30 seconds.
        if (task.task_finish_time <= now || Common.instance.DEVELOPMENTALARM != 1) return;
        var (title, text) = (TASK_TYPE)task.task_type switch
        {
            TASK_TYPE.TASK_TYPE_BUILD or TASK_TYPE.TASK_TYPE_ADVANCED_BUILD => ("1778", "1766"),
            TASK_TYPE.TASK_TYPE_RESEARCH => ("1779", "1767"),
            TASK_TYPE.TASK_TYPE_TRAINING_TROOPS => ("1780", "1768"),
            TASK_TYPE.TASK_TYPE_DEPOSIT => ("1781", "1769"),
            TASK_TYPE.TASK_TYPE_REPAIR_WALL => ("1782", "1770"),
            TASK_TYPE.TASK_TYPE_HEAL_TROOPS => ("1783", "1771"),
            _ => ("", ""),
        };
        TavrinNotificationManager.instance?.SetLocalNoti(task.task_type, (int)(task.task_finish_time - now), Game.Text(title), Game.Text(text));
    }

    /// <summary>What the player now wants to be told of holds for what has begun before, too.</summary>
    public void RemindAnew()
    {
        // Cancelling comes first because Remind returns early when the alarm is switched off,
        // which would leave reminders set earlier standing.
        TavrinNotificationManager.instance?.CancelAll();
        foreach (var task in mMyTasks.Values) Remind(task);
        // A slot of mMyBonus may be null and counts as an empty list.
        foreach (var bonus in mMyBonus.SelectMany(static list => list ?? [])) Remind(bonus);
    }

    /// <summary>A step of the tutorial that waited for a task goes on.</summary>
    void ReleaseTutorial()
    {
        if (mIsTutorial && Panel_Tutorial.Instance is { } tutorial) tutorial.NetworkWait = false;
    }

    void OnUpdateDominionBuffNoti(UPDATE_DOMINION_BUFF_NOTI m)
    {
        if (m.dominion_buffs is not { } buffs) return;
        // Compares with the list still held, so it has to run before SetBuffs replaces that. With
        // 5 held and 5, 8, 9 pushed, only 8 is announced: the first new code.
        if (buffs.Find(b => !mDominionBuffsList.Exists(own => own.buff_item_code == b.buff_item_code)) is { } begun
            && ScriptManager.GetItem(begun.buff_item_code) is { } item)
            Common.Notification(Common.NOTIFICATION_TYPE.NOTIFICATION_TOP, Game.Text("1981", Game.Text(item.Text("name_code"))), "");
        SetBuffs(buffs);
    }

    /// <summary>Of each boost the first buff counts.</summary>
    void SetBuffs(List<DOMINION_BUFF_INFO> buffs)
    {
        mDominionBuffsList = buffs.FindAll(b => b.buff_item_code != 0);
        mDominionBuffs = [];
        // A buff whose item has boost code 0 stays in the list but gets no entry here. TryAdd
        // keeps the earlier entry: if two buffs both give boost 3, the one further up the list is
        // found under 3.
        foreach (var b in mDominionBuffsList)
            if (ScriptManager.GetBoostCodeFromItemCode(b.buff_item_code) is var boost and not 0) mDominionBuffs.TryAdd(boost, b);
    }
}
