namespace Tavrin;

/// <summary>What there is to do: the main quests, those of the day, those that only take time, contests and achievements.</summary>
public sealed class Panel_Quest : Panel_Base
{
    public enum TABTYPE { TAB_MAIN, TAB_DAILY, TAB_BONUS, TAB_EVENT, TAB_ACHIEVEMENT }

    [FromTemplate] UITabs _tabs = null!;
    [FromTemplate] BoxNew[] _boxNews = null!;
    [FromTemplate] Node _goBonusCheck = null!;

    /// <summary>Opens on that tab.</summary>
    public void SetTabType(TABTYPE tab) => _tabs.Choose(tab);

    protected override void OnRefresh()
    {
        int[] waiting = DataManager.instance!.mNumQuestInfo.num;
        for (int i = 0; i < _boxNews.Length; i++) _boxNews[i].SetNew(waiting[i]);
        // A bonus quest could be started, which calls for less than one to be claimed.
        _goBonusCheck.Active = waiting[2] == 0 && waiting[5] > 0;
    }
}

/// <summary>What one tab of the quest screen shows. It asks for its list whenever it comes into sight, and when a new day begins.</summary>
public abstract class QuestTab : Panel_Base
{
    protected abstract void AskForList();

    /// <summary>A part of the quest screen, which no back step closes alone.</summary>
    protected override void OnStart() => Listen<UPDATE_DAY_CHANGE_NOTI>(_ =>
    {
        if (Node.ActiveInTree) AskForList();
    });

    protected override void OnEnable() => AskForList();
}
