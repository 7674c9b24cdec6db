namespace Tavrin;

/// <summary>The reconnect window, the return to the title after a long sleep, and what greets the player after signing in.</summary>
public sealed partial class UIManager
{
    const double LongestPause = 120;
    const string GreetedBy = "greeted_by_";

    bool isPaused, shouldGoTitle;
    DateTime dtPause;

    protected override void OnFrame()
    {
        if (!isPaused && Network.instance?.GetCurrentState() == Network.STATE.NOT_CONNECTED) ShowReconnectWindow(true);
        ShowWaitingBanner();
        if (!shouldGoTitle) return;
        shouldGoTitle = false;
        Stage.Scenes.Load(GameScenes.Title);
    }

    public void ShowReconnectWindow(bool isShow)
    {
        if (isShow)
        {
            if (!mReconnectWindow.Alive()) mReconnectWindow = Stage.Templates.Create("Panel_Reconnect", Layer);
            return;
        }
        PopUpManager.CloseAllPopUp();
        mReconnectWindow.OrNone()?.Destroy();
        mReconnectWindow = null;
    }

    protected override void OnPause(bool paused)
    {
        if (paused)
        {
            (isPaused, dtPause) = (true, Stage.Clock.Now);
            return;
        }
        if (!isPaused) return;
        isPaused = false;
        if ((Stage.Clock.Now - dtPause).TotalSeconds <= LongestPause) return;
        // The server makes up for this time with the next thing it is asked. It must know by then that nobody was there.
        Network.instance?.CloseAllConnection();
        // A payment under way still hears of the return before the scene goes.
        if (IAPManager.instance is { isPayment: true }) shouldGoTitle = true;
        else Stage.Scenes.Load(GameScenes.Title);
    }

    static void Greet(DataManager me)
    {
        // Nobody closes an advert to get to his gift; the offer stays at the edge of the screen.
        if (me.mHaveDailyGift) PopUpManager.CreatePopUp<Panel_StatueWheel>("Panel_StatueWheel", true, 1)?.SetTabType(Panel_StatueWheel.TABTYPE.TAB_DAILY_GIFT);
        else if (me.mBannerEvents.Count > 0) ShowBanner(me, () => Offer(me));
        else Offer(me);
    }

    static void Offer(DataManager me)
    {
        // An offer greets a player once; after that it waits at the edge of the screen and in the shop.
        if (me.mBanner[1] is not { } offer || Game.Settings.Has(GreetedBy + offer.gold_package_code)) return;
        Game.Settings.Set(GreetedBy + offer.gold_package_code, 1);
        Common.PopBanner(1);
    }

    static void ShowBanner(DataManager me, Action next)
    {
        var banner = me.mBannerEvents[0];
        me.mBannerEvents.RemoveAt(0);
        Common.PopBannerEvent(banner, next);
    }

    /// <summary>What the server has announced waits until the player has closed what greeted him first.</summary>
    static void ShowWaitingBanner()
    {
        // The reconnect window closes everything as it goes.
        if (DataManager.instance is { mBannerEvents.Count: > 0, mFirstLogin: false, mIsTutorial: false } me && !Panel_Reconnect.Any
            && PopUpManager.curPanel == null && Panel_Base._goPopupCur == null && !GameScenes.IsIn(GameScenes.OtherCastle)) ShowBanner(me, static () => { });
    }
}
