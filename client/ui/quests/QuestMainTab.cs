/*
 * Lists the main quests held by DataManager and shows the chosen one in detail. AskForList passes
 * no handler, as OnRefresh reads the quests from DataManager and not from an answer. Claiming,
 * going and selecting reach each row as callbacks.
 */
namespace Tavrin;

/// <summary>The main quests, the recommended one first.</summary>
public sealed class QuestMainTab : QuestTab
{
    [FromTemplate] UITable _WrapMainQuestTable = null!;
    [FromTemplate] UIQuestDetail _detail = null!;
    [FromTemplate] Node _lblNoQuest = null!;

    ulong selected;

    protected override void AskForList() => Ask<GET_MY_MAIN_QUEST_LIST_RES>(new GET_MY_MAIN_QUEST_LIST_REQ());

    protected override void OnRefresh()
    {
        var me = DataManager.instance!;
        // With a recommended quest a new list is built; without one this is DataManager's own
        // list, which must not be altered here.
        List<QUEST_INFO> quests = me.mRecommendQuest is { } next ? [next, .. me.mNormalQuests] : me.mNormalQuests;
        // Once the selected quest has left the lists, its uid matches nothing and the first quest
        // takes over.
        var chosen = quests.Find(quest => quest.quest_uid == selected) ?? quests.FirstOrDefault();
        _lblNoQuest.Active = chosen == null;
        _WrapMainQuestTable.Show("UIQuestItem", quests, static quest => quest.quest_uid, (UIQuestItem row, QUEST_INFO quest) =>
            row.SetQuestInfo(quest, quest == chosen, () => OnSendClaimQuestReq(quest.quest_uid), () => QuestGuide.Go(QuestGuide.RowOf(quest.quest_code)!),
                () => selected = quest.quest_uid));
        _detail.SetQuest(chosen);
    }

    /// <summary>The next list is asked for by itself.</summary>
    void OnSendClaimQuestReq(ulong quest_uid) => Ask<CLAIM_QUEST_RES>(new CLAIM_QUEST_REQ { quest_uid = quest_uid });
}
