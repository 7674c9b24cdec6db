/*
 * Holds the open quests, bonuses, events and gifts, and works out the badge numbers in
 * mNumQuestInfo from them. The recommended quest is kept apart from mNormalQuests; Recommend
 * splits the two, and CountQuests sorts and counts after every change to either. Bonus lists come
 * in through SetBonus, which leaves the counting to RefreshBonus and then sets reminders. Claiming
 * a quest or the change of day alters the local state first and then asks the server for fresh
 * lists, whose answers replace it.
 */
namespace Tavrin;

// Quests, achievements, bonuses, events and gifts.
public sealed partial class DataManager
{
    /// <summary>
    /// NeverRecommended is the rank of a quest without a row in the table, and ranks from there up
    /// are not chosen. ReviewLevel is the castle level at which the player is asked for a review.
    /// </summary>
    const int NeverRecommended = 100000, ReviewLevel = 7;

    void ListenToQuests()
    {
        this.Listen<GET_MY_MAIN_QUEST_LIST_RES>(OnGetMyMainQuestListRes);
        this.Listen<GET_RECOMMEND_QUEST_RES>(OnGetRecommendQuestRes);
        this.Listen<UPDATE_QUEST_NOTI>(OnUpdateQuestNoti);
        this.Listen<UPDATE_ACHIEVEMENT_NOTI>(OnUpdateAchievementNoti);
        this.Listen<GET_MY_BONUS_LIST_RES>(OnGetMyBonusListRes);
        this.Listen<UPDATE_DOMINION_GIFT_NOTI>(OnUpdateDominionGiftNoti);
        this.Listen<UPDATE_JULY_GIFT_NOTI>(OnUpdateJulyGiftNoti);
        this.Listen<CLAIM_JULY_GIFT_RES>(OnClaimJulyGiftRes);
        this.Listen<UPDATE_DAY_CHANGE_NOTI>(OnUpdateDayChangeNoti);
        this.Listen<UPDATE_DAILY_QUEST_POINT_NOTI>(OnUpdateDailyQuestPointNoti);
        this.Listen<CLAIM_QUEST_RES>(OnClaimQuestRes);
        this.Listen<GET_MY_EVENT_LIST_RES>(OnGetMyEventListRes);
    }

    void OnGetMyMainQuestListRes(GET_MY_MAIN_QUEST_LIST_RES m)
    {
        if (m is not { quests: { } quests, recommend_quests: { } recommended }) return;
        // Every open quest once, in whichever list it came.
        List<QUEST_INFO> open = [.. recommended.Concat(quests).DistinctBy(static q => q.quest_uid)];
        // The lowest rank wins: of 30, 12 and 100000 the quest with 12 is taken. If none has a
        // usable rank, the first open quest serves, and with no quests at all there is no
        // recommendation.
        Recommend(recommended.Where(q => Rank(q) < NeverRecommended).MinBy(Rank) ?? open.FirstOrDefault(), open);
    }

    static int Rank(QUEST_INFO quest) => ScriptManager.GetQuest((int)quest.quest_code)?.Int("recommend") ?? NeverRecommended;

    void OnGetRecommendQuestRes(GET_RECOMMEND_QUEST_RES m)
    {
        if (m.recommend_quest is not { quest_uid: not 0 } quest) return;
        Recommend(quest, mNormalQuests);
    }

    /// <summary>
    /// Takes the recommended quest out of the list, so that CountQuests does not count it twice.
    /// With null the list stays whole.
    /// </summary>
    void Recommend(QUEST_INFO? quest, List<QUEST_INFO> open)
    {
        mRecommendQuest = quest;
        mNormalQuests = open.FindAll(q => q.quest_uid != quest?.quest_uid);
        CountQuests();
    }

    void OnUpdateQuestNoti(UPDATE_QUEST_NOTI m)
    {
        if (m.noti_type != (int)NOTI_TYPE.NOTI_TYPE_UPDATE || m.quest_info is not { } quest) return;
        // A quest found in neither place is ignored; new ones come only with the lists.
        if (mRecommendQuest?.quest_uid == quest.quest_uid) mRecommendQuest = quest;
        else if (mNormalQuests.FindIndex(q => q.quest_uid == quest.quest_uid) is >= 0 and var at) mNormalQuests[at] = quest;
        CountQuests();
    }

    /// <summary>Sorts the quests and counts those to be claimed.</summary>
    void CountQuests()
    {
        mNormalQuests.Sort(CompareQuestFunc);
        // The recommended quest is added for the count alone. If there is none, the null matches
        // no state and adds nothing.
        mNumQuestInfo.num[0] = mNormalQuests.Append(mRecommendQuest).Count(q => q?.state == (int)QUEST_STATE.QUEST_STATE_COMPLETED);
    }

    /// <summary>
    /// Higher state numbers come first. Equal states have no fixed order among themselves, as
    /// List.Sort is not stable.
    /// </summary>
    public static int CompareQuestFunc(QUEST_INFO a, QUEST_INFO b) => b.state.CompareTo(a.state);

    void OnClaimQuestRes(CLAIM_QUEST_RES m)
    {
        // A missing quest gives code 0. The castle level comes from the quest's row in the table,
        // not from the building.
        if (ScriptManager.GetQuest((int)(m.quest_info?.quest_code ?? 0)) is { } row && row.Int("type") == QuestKind.Building
            && row.Int("object") == BuildingCode.Castle)
            CelebrateCastle(row.Int("value"));
        GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_quest_claim);
        // Until the next list is here, nobody claims it again.
        if (mRecommendQuest?.quest_uid == m.quest_info?.quest_uid) mRecommendQuest = m.quest_info;
        else mNormalQuests.RemoveAll(q => q.quest_uid == m.quest_info?.quest_uid);
        // Brings the badge down at once, without waiting for the answer to the request below.
        CountQuests();
        Ask(new GET_MY_MAIN_QUEST_LIST_REQ());
    }

    void CelebrateCastle(int level)
    {
        if (level == ReviewLevel && Stage.Services.HasStorePage)
            Open<Panel_MessageDialog>("Panel_MessageDialog")?.SetReview(Game.Text("1812"), Common.GoMarket, AskWhatIsWrong, null);
        Common.CountCastleLevel(level);
    }

    /// <summary>
    /// Handed to the review dialog as its second action; opens a question from which the player can
    /// send an email.
    /// </summary>
    static void AskWhatIsWrong() => Open<Panel_MessageDialog>("Panel_MessageDialog")?.SetQA(Game.Text("1813"), Common.SendEmail, null);

    void OnUpdateAchievementNoti(UPDATE_ACHIEVEMENT_NOTI m)
    {
        // A reference into the counters, so the assignments below change the badge itself. FINISH
        // takes one away but not below 0, CANCEL changes nothing, and other notices add one if the
        // achievement is completed.
        ref int completed = ref mNumQuestInfo.num[4];
        if (m.noti_type == (int)NOTI_TYPE.NOTI_TYPE_FINISH) completed = Math.Max(completed - 1, 0);
        else if (m.noti_type != (int)NOTI_TYPE.NOTI_TYPE_CANCEL && m.quest_info?.state == (int)QUEST_STATE.QUEST_STATE_COMPLETED) completed++;
    }

    void OnGetMyBonusListRes(GET_MY_BONUS_LIST_RES m) => SetBonus(m.daily_bonus, m.guild_bonus, m.vip_bonus);

    /// <summary>
    /// The order daily, guild, VIP matters: RefreshBonus takes a list's index as its bonus type
    /// when it asks HasBonusList. A null list keeps its place for the same reason.
    /// </summary>
    void SetBonus(params List<BONUS_INFO>?[] lists)
    {
        mMyBonus = lists;
        // Comes before the reminders, because it marks bonuses whose time has run out as completed
        // in these same records.
        RefreshBonus();
        foreach (var bonus in lists.SelectMany(static list => list ?? [])) Remind(bonus);
    }

    static void Remind(BONUS_INFO bonus)
    {
        ulong now = instance!.GetDBTimestamp();
        // Only a bonus still running gets a reminder, which also keeps the time left above zero:
        // an end of 5000 at 4400 gives a delay of 600. Bonuses of one type share a notification
        // id.
        if (Common.instance.REWARDALARM == 1 && bonus.state == (int)BONUS_STATE.BONUS_STATE_PROGRESS && bonus.end_datetime > now)
            TavrinNotificationManager.instance?.SetLocalNoti(TavrinNotificationManager.FirstBonus + bonus.bonus_type, (int)(bonus.end_datetime - now),
                Game.Text("1787"), Game.Text("1776"));
    }

    /// <summary>Puts a bonus quest in place of its older record.</summary>
    public void UdpateBonus(BONUS_INFO bonusInfo)
    {
        foreach (var list in mMyBonus)
        {
            // A null list and a list without this bonus both fail the pattern, so the search goes
            // on. The badges follow with the next RefreshBonus, which OnSchedule1Sec calls.
            if (list?.FindIndex(b => b.bonus_uid == bonusInfo.bonus_uid) is not (>= 0 and var at)) continue;
            list[at] = bonusInfo;
            Remind(bonusInfo);
            return;
        }
    }

    void OnUpdateDailyQuestPointNoti(UPDATE_DAILY_QUEST_POINT_NOTI m)
    {
        if (m.daily_quest_point != null) SetDailyPoints(m.daily_quest_point);
    }

    public void SetDailyPoints(DAILY_QUEST_POINT_INFO points)
    {
        mDailyQuestPoint = points;
        // Levels reached less levels claimed: 3 reached and 1 claimed shows 2. A missing list of
        // claims counts as none.
        mNumQuestInfo.num[1] = Math.Max(mDailyQuestPoint.completed_level - (mDailyQuestPoint.claimed_level?.Count ?? 0), 0);
    }

    void OnUpdateDayChangeNoti(UPDATE_DAY_CHANGE_NOTI _)
    {
        // Starts the day with no points and nothing claimed, which also sets the badge to 0.
        SetDailyPoints(new() { claimed_level = [] });
        mHaveDailyGift = true;
        // Another contest may have begun.
        Ask(new GET_MY_EVENT_LIST_REQ());
        // The day brings other bonus quests, and what is sold only so often a day.
        Ask(new GET_MY_BONUS_LIST_REQ());
        AskForOffers();
    }

    void OnGetMyEventListRes(GET_MY_EVENT_LIST_RES m) => mEvents = m.events ?? [];

    /// <summary>
    /// The first event whose span holds the present moment, both ends included, or null. It is
    /// looked up anew at each reading, so it changes as time passes without any message.
    /// </summary>
    public EVENT_INFO? RunningEvent => mEvents.Find(e => e.start_datetime <= GetDBTimestamp() && e.end_datetime >= GetDBTimestamp());

    void OnUpdateDominionGiftNoti(UPDATE_DOMINION_GIFT_NOTI m)
    {
        if (m.dominion_gift_info != null) mNextDominionGiftInfo = m.dominion_gift_info;
    }

    void OnUpdateJulyGiftNoti(UPDATE_JULY_GIFT_NOTI m)
    {
        if (m.july_gift_info != null) mJulyGiftInfo = m.july_gift_info;
    }

    /// <summary>
    /// Clears only the uid; the other fields stay until another notice replaces the record.
    /// </summary>
    void OnClaimJulyGiftRes(CLAIM_JULY_GIFT_RES _) => mJulyGiftInfo.july_gift_uid = 0;
}
