/*
 * Keeps the statue's tabs up to date. OnRefresh takes the player's data and one timestamp, sets
 * the mark on every tab, and then fills only the chosen one through the methods for gifts and
 * friends. The wheel's tab has no case there, as UIStatueWheel refreshes itself.
 */
namespace Tavrin;

/// <summary>The statue: gifts of the castle, of the day and of the month, tickets for friends, and the lucky wheel.</summary>
public sealed partial class Panel_StatueWheel : Panel_Base
{
    public enum TABTYPE { TAB_DOMINION_GIFT, TAB_FRIEND, TAB_WHEEL, TAB_DAILY_GIFT, TAB_JULY_GIFT }

    [FromTemplate] UITabs _tabs = null!;
    /// <summary>
    /// Indexed by TABTYPE, so the template must hold one mark per value in the same order.
    /// </summary>
    [FromTemplate] BoxNew[] _boxNew = null!;

    public void SetTabType(TABTYPE tab) => _tabs.Choose(tab);

    void OnTab()
    {
        // No real day is 0, so choosing a tab makes ShowDays ask for the table anew.
        day = 0;
        OnRefresh();
    }

    protected override void OnRefresh()
    {
        var me = DataManager.instance!;
        ulong now = me.GetDBTimestamp();
        List<DOMINION_RELATIONS_INFO> friends = [.. me.Friends];
        _boxNew[(int)TABTYPE.TAB_DOMINION_GIFT].SetNew(IsDue(me.mNextDominionGiftInfo, now) ? 1 : 0);
        _boxNew[(int)TABTYPE.TAB_FRIEND].SetNew(friends.Sum(static f => f.collect_ticket));
        _boxNew[(int)TABTYPE.TAB_WHEEL].SetNew(0);
        _boxNew[(int)TABTYPE.TAB_DAILY_GIFT].SetNew(me.mHaveDailyGift ? 1 : 0);
        _boxNew[(int)TABTYPE.TAB_JULY_GIFT].SetNew(IsThere(me.mJulyGiftInfo, now) ? 1 : 0);
        // The July tab stays on offer while it is the chosen one, even if its gift goes meanwhile.
        var chosen = _tabs.Chosen<TABTYPE>();
        // It comes in one month of the year.
        _tabs.Offer<TABTYPE>(tab => tab != TABTYPE.TAB_JULY_GIFT || tab == chosen || IsThere(me.mJulyGiftInfo, now));
        switch (chosen)
        {
            case TABTYPE.TAB_DOMINION_GIFT: RefreshDominionGift(me.mNextDominionGiftInfo, now); break;
            case TABTYPE.TAB_FRIEND: ShowFriends(friends); break;
            case TABTYPE.TAB_DAILY_GIFT: ShowDays(now); break;
            case TABTYPE.TAB_JULY_GIFT: RefreshJulyGift(me.mJulyGiftInfo, now); break;
        }
    }
}
