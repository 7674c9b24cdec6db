/*
 * Shows the recommended quest in the menu bar and acts on a press. Each refresh reads the quest
 * from DataManager and looks up its table row, which decides whether the box appears and what it
 * says. A press either sends a claim to the server or hands the row to QuestGuide. The server's
 * answer to that claim makes the bar request the next recommendation.
 */
namespace Tavrin;

/// <summary>The one quest the game suggests next: it leads to where it can be done, and is claimed when it is.</summary>
public sealed partial class UIMenuBar
{
    [FromTemplate] Node _boxRecommendQuest = null!, _boxNotCompleted = null!, _boxCompleted = null!;
    [FromTemplate] UILabel _lblQuestDesc = null!, _lblQuestDone = null!;

    static QUEST_INFO? Quest => DataManager.instance?.mRecommendQuest;

    void RefreshRecommendQuest()
    {
        // States are compared as numbers, so one above completed hides the box, just as no quest,
        // a missing table row or the open map does.
        var row = Quest is { } quest && !IsMap && quest.state <= (int)QUEST_STATE.QUEST_STATE_COMPLETED ? ScriptManager.GetQuest((int)quest.quest_code) : null;
        _boxRecommendQuest.Active = row != null;
        if (row == null) return;
        bool completed = Quest!.state == (int)QUEST_STATE.QUEST_STATE_COMPLETED;
        (_boxCompleted.Active, _boxNotCompleted.Active) = (completed, !completed);
        _lblQuestDesc.Node.Active = !completed;
        _lblQuestDesc.Text = _lblQuestDone.Text = QuestGuide.DescribeWithCount(row, Quest.quest_value);
    }

    void OnClaimQuestRes(CLAIM_QUEST_RES res)
    {
        // An answer about another quest, or one without quest_info, compares unequal and asks for
        // nothing.
        if (Quest is { } quest && res.quest_info?.quest_uid == quest.quest_uid) Send(new GET_RECOMMEND_QUEST_REQ(), wait: false);
    }

    public void OnClickRecommendQuest()
    {
        if (Quest is not { state: <= (int)QUEST_STATE.QUEST_STATE_COMPLETED } quest) return;
        TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.ClickTip(false));
        if (quest.state == (int)QUEST_STATE.QUEST_STATE_COMPLETED)
        {
            // The wait message on the box covers the time until the claim is answered.
            Network.instance?.SendOnce(new CLAIM_QUEST_REQ { quest_uid = quest.quest_uid });
            ShowWaitMessage(true, _boxCompleted);
        }
        else if (QuestGuide.RowOf(quest.quest_code) is { } row) QuestGuide.Go(row);
    }
}
