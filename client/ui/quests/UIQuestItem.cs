/*
 * Draws a quest or achievement in two forms: UIQuestItem as a row in a list, UIQuestDetail as the
 * larger view with its rewards. Both find the design row by the quest code and take text and
 * progress from QuestGuide. The row decides nothing about its buttons beyond their visibility:
 * SetQuestInfo stores the callbacks it is given, and the click methods run them.
 */
namespace Tavrin;

/// <summary>A main quest or an achievement in its list.</summary>
public sealed class UIQuestItem : Component
{
    [FromTemplate] BoxQuestIcon _boxQuestIcon = null!;
    [FromTemplate] UILabel _lblDesc = null!;
    [FromTemplate] UIProgressBar _barProgress = null!;
    [FromTemplate] UIExtendButton _btnClaim = null!;
    [FromTemplate] Node _btnGo = null!, _goSelected = null!, _goClaimed = null!;

    Action? eventClaim, eventGo, eventClick;

    /// <param name="eventGo">None offers no way to where it is done.</param>
    public void SetQuestInfo(QUEST_INFO questInfo, bool isSelected, Action eventClaim, Action? eventGo, Action eventClick)
    {
        (this.eventClaim, this.eventGo, this.eventClick) = (eventClaim, eventGo, eventClick);
        _goSelected.Active = isSelected;
        _boxQuestIcon.SetQuestCode((int)questInfo.quest_code);
        // A quest has one state, so at most one of the claim button, the claimed mark and the go
        // button is visible.
        bool done = questInfo.state == (int)QUEST_STATE.QUEST_STATE_COMPLETED, claimed = questInfo.state == (int)QUEST_STATE.QUEST_STATE_CLAIMED;
        _btnClaim.Node.Active = done;
        _goClaimed.Active = claimed;
        _btnGo.Active = !done && !claimed && eventGo != null;
        if (QuestGuide.RowOf(questInfo.quest_code) is not { } row) return;
        _lblDesc.Text = QuestGuide.Describe(row);
        // Capped at 1, so a value of 6 with a goal of 4 fills the bar while its label still reads
        // 6/4.
        _barProgress.Value = Math.Min(questInfo.quest_value / QuestGuide.GoalOf(row), 1);
        _barProgress.Label?.Text = QuestGuide.Progress(row, questInfo.quest_value);
    }

    public void OnClickClaim() => eventClaim?.Invoke();
    public void OnClickGo() => eventGo?.Invoke();
    public void OnClickSelect() => eventClick?.Invoke();
}

/// <summary>The chosen quest or achievement with all it brings; a hero among that stands there himself.</summary>
public sealed class UIQuestDetail : Component
{
    [FromTemplate] BoxQuestIcon _boxQuestIcon = null!;
    [FromTemplate] UILabel _lblDesc = null!, _lblProgress = null!;
    [FromTemplate] UIRewards _rewards = null!;
    [FromTemplate] UIHeroesInfo _hero = null!;

    public void SetQuest(QUEST_INFO? quest)
    {
        var row = quest == null ? null : QuestGuide.RowOf(quest.quest_code);
        // No quest and a code without a design row both hide the whole view.
        Node.Active = row != null;
        if (row == null) return;
        _boxQuestIcon.SetQuestCode((int)quest!.quest_code);
        _lblDesc.Text = QuestGuide.Describe(row);
        _lblProgress.Text = QuestGuide.Progress(row, quest.quest_value);
        var rewards = UIRewards.Of(row);
        // Takes the first hero; any further one stays among the ordinary rewards.
        var hero = rewards.Find(static r => ItemCode.ClassOf(r.item_code) == ItemClass.Hero);
        _hero.Node.Active = hero != null;
        if (hero != null && ScriptManager.GetHeroes(hero.item_code, 1, 1) is { } record) _hero.SetHeroesInfo(record);
        // Taken out so that he is not shown twice. Without a hero this removes null, which matches
        // no entry and changes nothing.
        rewards.Remove(hero!);
        _rewards.Show(rewards);
    }
}
