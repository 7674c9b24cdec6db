namespace Tavrin;

/// <summary>The statue: gifts of the castle, of the day and of the month, tickets for friends, and the lucky wheel.</summary>
public sealed partial class Panel_StatueWheel : Panel_Base, ITabbedScreen
{
    public enum TABTYPE { TAB_DOMINION_GIFT, TAB_FRIEND, TAB_WHEEL, TAB_DAILY_GIFT, TAB_JULY_GIFT, TAB_MAX }

    [FromTemplate] Node[] _Tabs = null!, _pane = null!;
    [FromTemplate] BoxNew[] _boxNew = null!;

    TABTYPE _tabType;

    public void SetTabType(int tabType) => _tabType = (TABTYPE)tabType;

    protected override void OnStart()
    {
        base.OnStart();
        ShowTab();
    }

    public void OnClickTab(Node pressed)
    {
        if (UITabs.Select(_Tabs, pressed) is not (>= 0 and var tab) || tab == (int)_tabType) return;
        _tabType = (TABTYPE)tab;
        ShowTab();
        OnRefresh();
    }

    void ShowTab()
    {
        UITabs.Select(_Tabs, _Tabs[(int)_tabType]);
        for (int i = 0; i < _pane.Length; i++) _pane[i].Active = i == (int)_tabType;
        day = 0;
    }

    protected override void OnRefresh()
    {
        var me = DataManager.instance!;
        ulong now = me.GetDBTimestamp();
        var friends = Friends(me);
        _boxNew[(int)TABTYPE.TAB_DOMINION_GIFT].SetNew(IsDue(me.mNextDominionGiftInfo, now) ? 1 : 0);
        _boxNew[(int)TABTYPE.TAB_FRIEND].SetNew(friends.Sum(static f => f.collect_ticket));
        _boxNew[(int)TABTYPE.TAB_WHEEL].SetNew(0);
        _boxNew[(int)TABTYPE.TAB_DAILY_GIFT].SetNew(me.mHaveDailyGift ? 1 : 0);
        _boxNew[(int)TABTYPE.TAB_JULY_GIFT].SetNew(IsThere(me.mJulyGiftInfo, now) ? 1 : 0);
        // It comes in one month of the year.
        _Tabs[(int)TABTYPE.TAB_JULY_GIFT].Active = IsThere(me.mJulyGiftInfo, now) || _tabType == TABTYPE.TAB_JULY_GIFT;
        switch (_tabType)
        {
            case TABTYPE.TAB_DOMINION_GIFT: RefreshDominionGift(me.mNextDominionGiftInfo, now); break;
            case TABTYPE.TAB_FRIEND: ShowFriends(friends); break;
            case TABTYPE.TAB_DAILY_GIFT: ShowDays(now); break;
            case TABTYPE.TAB_JULY_GIFT: RefreshJulyGift(me.mJulyGiftInfo, now); break;
        }
    }
}
