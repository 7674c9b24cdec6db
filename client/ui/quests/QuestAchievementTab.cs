/*
 * Lists achievements beside the details of the selected one. The server's answer and later notices
 * both go through Take, which sorts them, and OnRefresh draws the result. An answer also sets
 * isNew, which makes the next refresh select the first unclaimed entry and scroll to it. A notice
 * does not, so the player's selection survives it.
 */
namespace Tavrin;

/// <summary>What was reached once and for all: claimed, to be claimed, and still ahead.</summary>
public sealed class QuestAchievementTab : QuestTab
{
    [FromTemplate] UITable _WrapAchievementTable = null!;
    [FromTemplate] UIScrollView _scroll = null!;
    [FromTemplate] UIQuestDetail _detail = null!;
    [FromTemplate] Node _lblNoQuest = null!;

    List<QUEST_INFO> achievements = [];
    ulong selected;
    bool isNew;

    protected override void OnStart()
    {
        base.OnStart();
        // One may be reached while the player looks on.
        Listen<UPDATE_ACHIEVEMENT_NOTI>(m => Take(achievements.Select(a => a.quest_uid == m.quest_info?.quest_uid ? m.quest_info : a)));
    }

    protected override void AskForList() => Ask<GET_MY_ACHIEVEMENT_RES>(new GET_MY_ACHIEVEMENT_REQ(), answer =>
    {
        Take(answer.achievements ?? []);
        isNew = true;
    });

    /// <summary>
    /// The highest state comes first; within a state, those with some progress precede those at 0,
    /// as false sorts before true. The list is built in full before it is assigned, so the input
    /// may safely be a query over the old one.
    /// </summary>
    void Take(IEnumerable<QUEST_INFO> all) =>
        achievements = [.. all.OrderByDescending(static a => a.state).ThenBy(static a => a.quest_value == 0).ThenBy(static a => a.quest_code)];

    protected override void OnRefresh()
    {
        // FindIndex gives -1 when all are claimed or the list is empty; that becomes 0.
        int next = Math.Max(achievements.FindIndex(static a => a.state != (int)QUEST_STATE.QUEST_STATE_CLAIMED), 0);
        if (isNew && achievements.Count > 0) selected = achievements[next].quest_uid;
        _lblNoQuest.Active = achievements.Count == 0;
        // A click on a row just stores its uid; the highlight and the details follow at the next
        // refresh.
        _WrapAchievementTable.Show("UIQuestItem", achievements, static a => a.quest_uid, (UIQuestItem row, QUEST_INFO a) =>
            row.SetQuestInfo(a, a.quest_uid == selected, () => OnSendClaimAchievementReq(a.quest_uid), null, () => selected = a.quest_uid));
        _detail.SetQuest(achievements.Find(a => a.quest_uid == selected));
        if (isNew) StartRoutine(coShowNext(next));
        isNew = false;
    }

    /// <summary>What has been claimed stands first, but nobody comes for that. The list must have been laid out.</summary>
    IEnumerator<Wait> coShowNext(int next)
    {
        yield return Wait.FrameEnd;
        // The way is how far the content can move. Content of 2,000 in a view of 600 with a
        // softness of 10 gives 1,420; entry 5 of 20 starts at 500, so the drag amount is about
        // 0.35. If everything fits, nothing is scrolled.
        float all = _scroll.ContentBounds.Height, way = all - _scroll.Panel.LocalRect.Height + 2 * _scroll.Panel.ClipSoftness.Y;
        if (way > 0) _scroll.SetDragAmount(0, Math.Min(next * all / achievements.Count / way, 1));
    }

    void OnSendClaimAchievementReq(ulong quest_id) => Ask<CLAIM_ACHIEVEMENT_RES>(new CLAIM_ACHIEVEMENT_REQ { quest_uid = quest_id }, answer =>
    {
        GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_quest_claim);
        Common.CountAchievement((int)(answer.achievement_info?.quest_code ?? 0));
        // Asking again sets isNew, which moves the selection on to the next unclaimed achievement.
        AskForList();
    });
}
