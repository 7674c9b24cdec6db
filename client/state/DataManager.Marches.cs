/*
 * Follows the player's own marches and spies, and turns alarms about enemy marches into news. Each
 * alarm march that is still coming goes to WarnOf, and each that has fought goes to AddOutcome;
 * both put lines into mAttackNews through AddNews. Whether the castle lost is not in the message
 * but is read from the end of its fire, with fireBefore holding the end already accounted for. The
 * dominion's fire time must thus be up to date before an outcome is handled.
 */
namespace Tavrin;

// Marches, spies and the alarm of an attack.
public sealed partial class DataManager
{
    /// <summary>Attacks and their outcomes that the player has not been told of.</summary>
    public readonly Queue<(string Title, string Text, GameSoundManager.GameSound Sound)> mAttackNews = [];

    /// <summary>
    /// The fire end as it stood at the last new alarm or the last outcome. Only a later end can
    /// mean another defeat.
    /// </summary>
    ulong fireBefore;

    ulong FireEnd => mMyDominion?.fire_end_datetime ?? 0;

    void ListenToMarches()
    {
        this.Listen<UPDATE_SPYING_NOTI>(OnUpdateSpyingNoti);
        this.Listen<GET_MY_MARCH_LIST_RES>(OnGetMyMarchListRes);
        this.Listen<UPDATE_MY_MARCH_NOTI>(OnUpdateMyMarchNoti);
        this.Listen<UPDATE_ALARM_NOTI>(OnUpdateAlarmNoti);
    }

    /// <summary>Marches that ended while nobody was connected are not in the list.</summary>
    void OnGetMyMarchListRes(GET_MY_MARCH_LIST_RES m) =>
        mMyMarchTasks = (m.marches ?? []).DistinctBy(static march => march.march_uid).ToDictionary(static march => march.march_uid);

    void OnUpdateMyMarchNoti(UPDATE_MY_MARCH_NOTI m)
    {
        // An update for an unknown march is dropped, so one that comes late cannot bring back a
        // march already removed. A second NEW for the same march keeps the first record.
        if (m.march is not { } march) return;
        if ((NOTI_TYPE)m.noti_type is NOTI_TYPE.NOTI_TYPE_FINISH or NOTI_TYPE.NOTI_TYPE_CANCEL) mMyMarchTasks.Remove(march.march_uid);
        else if (m.noti_type == (int)NOTI_TYPE.NOTI_TYPE_NEW) mMyMarchTasks.TryAdd(march.march_uid, march);
        else if (mMyMarchTasks.ContainsKey(march.march_uid)) mMyMarchTasks[march.march_uid] = march;
    }

    void OnUpdateSpyingNoti(UPDATE_SPYING_NOTI m)
    {
        if (m.spying_info is not { } spying) return;
        // Spies are matched by their target. Without a match this is -1, and the guards below then
        // skip the removal or replacement, which would throw on that index.
        int at = mSpyings.FindIndex(s => s.target_dominion_uid == spying.target_dominion_uid);
        switch ((NOTI_TYPE)m.noti_type)
        {
            case NOTI_TYPE.NOTI_TYPE_NEW: mSpyings.Add(spying); break;
            case NOTI_TYPE.NOTI_TYPE_FINISH or NOTI_TYPE.NOTI_TYPE_CANCEL when at >= 0: mSpyings.RemoveAt(at); break;
            case NOTI_TYPE.NOTI_TYPE_UPDATE when at >= 0: mSpyings[at] = spying; break;
        }
    }

    void OnUpdateAlarmNoti(UPDATE_ALARM_NOTI m)
    {
        // Other kinds of notice leave the alarm time as it is, though their marches are still
        // looked at.
        if (m.noti_type == (int)NOTI_TYPE.NOTI_TYPE_NEW) mAlarmFinishTime = m.finish_time;
        else if (m.noti_type == (int)NOTI_TYPE.NOTI_TYPE_FINISH) mAlarmFinishTime = 0;
        foreach (var march in m.marches ?? [])
        {
            if (march.march_state == (int)MARCH_STATE.MARCH_STATE_TO_TARGET) WarnOf(march);
            else if (HasFought(march)) AddOutcome(march);
        }
        // Set after the loop, because outcomes in this same message are still compared with the
        // older value.
        if (m.noti_type == (int)NOTI_TYPE.NOTI_TYPE_NEW) fireBefore = FireEnd;
    }

    void WarnOf(MARCH_INFO attack)
    {
        // The news is queued whatever the player has set; only the device notification depends on
        // the alarm setting. It is given a delay of 0, where bonus reminders pass the time left.
        AddNews("hud_alarm", "raid_coming", attack, GameSoundManager.GameSound.snd_warning);
        if (Common.instance.ATTACKALARM == 1)
            TavrinNotificationManager.instance?.SetLocalNoti(TavrinNotificationManager.Attack, 0, Game.Text("hud_alarm"),
                Game.Text("raid_coming", Common.GetDominionName(attack.start_dominion_info ?? new())));
    }

    void AddNews(string title, string text, MARCH_INFO attack, GameSoundManager.GameSound sound) =>
        mAttackNews.Enqueue((Game.Text(title), Game.Text(text, Common.GetDominionName(attack.start_dominion_info ?? new())), sound));

    /// <summary>An attack that turned back on its way has part of that way behind it already.</summary>
    static bool HasFought(MARCH_INFO march) =>
        march is { march_state: (int)MARCH_STATE.MARCH_STATE_FINISHED } or { march_state: (int)MARCH_STATE.MARCH_STATE_RETURN, start_offset: 0 };

    // A castle that has lost begins to burn before the enemy turns home.
    void AddOutcome(MARCH_INFO attack)
    {
        // Before a protected castle the enemy only turns round.
        if (GetBoostBuff(BoostCode.Protection)?.end_datetime > GetDBTimestamp()) return;
        // A march on its way home fought when that way began, a finished one when it ended.
        ulong fought = attack.march_state == (int)MARCH_STATE.MARCH_STATE_RETURN ? attack.start_datetime : attack.end_datetime;
        // The fire must outlast both the fight and the fire known before. With fireBefore 1000 and
        // a fight at 1200, an end of 1500 means lost, but 1100 does not. A second attack that
        // finds the end still at 1500 counts as won, since fireBefore is 1500 by then.
        bool lost = FireEnd > Math.Max(fireBefore, fought);
        fireBefore = FireEnd;
        if (lost) AddNews("1799", "raid_lost", attack, GameSoundManager.GameSound.snd_warning);
        else AddNews("1798", "raid_won", attack, GameSoundManager.GameSound.snd_rankup);
    }
}
