/*
 * Runs the three lists of timed quests. The tab asks the server for them, draws them from
 * DataManager.mMyBonus at each refresh, and sends the requests to start, claim and renew.
 * UIBonusList decides whether its list is free for a new start, and UIBonusItem turns a quest's
 * state and times into buttons and a bar. The clicks travel back to the tab through the actions
 * handed to the rows. The quest type, from 0, is the index into the lists, the refresh items and
 * mMyBonus.
 */
namespace Tavrin;

/// <summary>Quests that only take time, in three lists: for everybody, for guild members and for VIP. One of each can run.</summary>
public sealed class QuestBonusTab : QuestTab
{
    const string AlreadyRuns = "1696";
    static readonly int[] refreshItems = [ItemCode.DailyBonusRefresh, ItemCode.GuildBonusRefresh, ItemCode.VipBonusRefresh];

    [FromTemplate] UIBonusList[] _lists = null!;

    ulong _bonusRefreshTime;

    static DataManager Me => DataManager.instance!;

    /// <summary>
    /// This tab keeps just the refresh time from the answer.
    /// </summary>
    protected override void AskForList() => Ask<GET_MY_BONUS_LIST_RES>(new GET_MY_BONUS_LIST_REQ(), answer => _bonusRefreshTime = answer.refresh_time);

    protected override void OnRefresh()
    {
        // The comparison comes first because the times are unsigned: subtracting a later time from
        // an earlier one would wrap.
        ulong now = Me.GetDBTimestamp(), left = _bonusRefreshTime > now ? _bonusRefreshTime - now : 0;
        for (int type = 0; type < _lists.Length; type++)
        {
            // A list the player has no access to is shown empty, without refresh button or time.
            bool open = Me.HasBonusList(type);
            _lists[type].Show(open ? Me.mMyBonus[type] ?? [] : [], open, (long)left, this);
        }
    }

    internal void OnSendBonusStartReq(BONUS_INFO bonus)
    {
        // Checked again at the click, against the current data, since the row's button was set at
        // an earlier refresh.
        if (UIBonusList.IsTaken(Me.mMyBonus[bonus.bonus_type] ?? []))
            ShowMessageNotice(Game.Text(AlreadyRuns), Panel_MessageDialog.MessageType.OK);
        else Ask<START_BONUS_RES>(new START_BONUS_REQ { bonus_uid = bonus.bonus_uid }, OnStartBonusRes);
    }

    static void OnStartBonusRes(START_BONUS_RES answer)
    {
        if (answer.bonus_info is not { } bonus) return;
        // The started quest is put into the stored data before RefreshBonus is called, so that the
        // latter works with the new state.
        Me.UdpateBonus(bonus);
        Me.RefreshBonus();
    }

    internal void OnSendClaimBonusReq(BONUS_INFO bonus) => Ask<CLAIM_BONUS_RES>(new CLAIM_BONUS_REQ { bonus_uid = bonus.bonus_uid }, _ =>
    {
        GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_quest_claim);
        // The notification id is the first bonus id plus the type; one per type is enough, as one
        // quest of each can run.
        TavrinNotificationManager.instance?.CancelLocalNoti(TavrinNotificationManager.FirstBonus + bonus.bonus_type);
        AskForList();
    });

    /// <summary>
    /// The request goes out from the dialog's callback, not from this click, and a successful
    /// answer leads to a new list.
    /// </summary>
    public void OnClickRefresh(int type) => Stage.Templates.Create<Panel_MessageDialog>("Panel_MessageDialog", GetInstantPanel())
        ?.SetItemUse(Game.Text("1524"), Game.Text("1525"), refreshItems[type],
        () => Ask<REFRESH_BONUS_RES>(new REFRESH_BONUS_REQ { bonus_type = type }, _ => AskForList()));
}

/// <summary>One of the three lists, with the way to other quests in it.</summary>
public sealed class UIBonusList : Component
{
    [FromTemplate] UITable _table = null!;
    [FromTemplate] Node _lblNone = null!, _btnRefresh = null!, _goRefreshTime = null!;
    [FromTemplate] UILabel _lblRefreshTime = null!;

    /// <summary>One quest is under way; it is so until its reward has been taken.</summary>
    public static bool IsTaken(List<BONUS_INFO> bonuses) =>
        bonuses.Exists(static b => b.state is (int)BONUS_STATE.BONUS_STATE_PROGRESS or (int)BONUS_STATE.BONUS_STATE_COMPLETED);

    public void Show(List<BONUS_INFO> bonuses, bool open, long left, QuestBonusTab tab)
    {
        _lblNone.Active = bonuses.Count == 0;
        _btnRefresh.Active = _goRefreshTime.Active = open;
        _lblRefreshTime.Text = Common.ConvertSecToTimeString3(left);
        // Worked out once for the whole list: a running or unclaimed quest blocks the start of all
        // others in it.
        bool free = !IsTaken(bonuses);
        _table.Show("UIBonusItem", bonuses, static b => b.bonus_uid,
            (UIBonusItem row, BONUS_INFO b) => row.SetBonusQuestInfo(b, free, () => tab.OnSendBonusStartReq(b), () => tab.OnSendClaimBonusReq(b)));
    }
}

/// <summary>One bonus quest: what it brings, how long it takes, and what can be done with it now.</summary>
public sealed class UIBonusItem : Component
{
    const int FirstGrade = (int)Common.BONUS_CODETYPE.COMMON, FirstGradeName = 1061;

    [FromTemplate] BoxQuestIcon _boxQuestIcon = null!;
    [FromTemplate] UILabel _lblDesc = null!;
    [FromTemplate] UIProgressBar _barBonusTime = null!;
    [FromTemplate] UIRewards _rewards = null!;
    [FromTemplate] Node _goClaimed = null!;
    [FromTemplate] UIExtendButton _btnStart = null!, _btnClaim = null!;

    Action? eventStart, eventClaim;

    /// <param name="free">No other of its list is under way.</param>
    public void SetBonusQuestInfo(BONUS_INFO info, bool free, Action eventStart, Action eventClaim)
    {
        (this.eventStart, this.eventClaim) = (eventStart, eventClaim);
        // Five grades, from 0 to 4; a code outside them is drawn as the nearest. The third grade
        // is 2 here, which gives the picture bonus_3 and the text 1063.
        int grade = Math.Clamp(info.bonus_code - FirstGrade, 0, 4);
        _boxQuestIcon.SetBonusQuestCode($"bonus_{grade + 1}", Common.GetHeroRankSpriteSmallBGName(grade + 1));
        _lblDesc.Text = Game.Text($"{FirstGradeName + grade}");
        _rewards.Show(info.rewards ?? []);
        ulong now = DataManager.instance!.GetDBTimestamp(), left = info.end_datetime > now ? info.end_datetime - now : 0;
        var state = (BONUS_STATE)info.state;
        // The state can still say progress after the time is up, so a quest counts as running just
        // while time is left. After that it can be claimed without waiting for a new state.
        bool runs = state == BONUS_STATE.BONUS_STATE_PROGRESS && left > 0, waits = state == BONUS_STATE.BONUS_STATE_NORMAL;
        _btnStart.Node.Active = waits;
        _btnStart.isEnabled = free;
        // The claim button is already visible while the quest runs, but disabled until it ends.
        _btnClaim.Node.Active = !waits && state != BONUS_STATE.BONUS_STATE_CLAIMED;
        _btnClaim.isEnabled = !runs;
        _goClaimed.Active = state == BONUS_STATE.BONUS_STATE_CLAIMED;
        // Empty before the start, full when done. From 1,000 to 1,600 with 150 seconds left it is
        // 1 - 150/600 = 0.75. The Max avoids a division by zero when start and end are equal.
        _barBonusTime.Value = waits ? 0 : runs ? 1 - (float)left / Math.Max(info.end_datetime - info.start_datetime, 1) : 1;
        // The same three cases: the full duration, the time left, or the word for done.
        _barBonusTime.Label?.Text = waits ? Common.ConvertSecToTimeString(info.time) : runs ? Common.ConvertSecToTimeString(left) : Game.Text("quest_done");
    }

    public void OnClickStart() => eventStart?.Invoke();
    public void OnClickClaim() => eventClaim?.Invoke();
}
