namespace Tavrin;

/// <summary>The reconnect window, the return to the title after a long sleep, and what greets the player after signing in.</summary>
public sealed partial class UIManager
{
    const double LongestPause = 120;
    const int DailyGiftTab = 3;
    const string GreetedBy = "greeted_by_";

    bool isPaused, shouldGoTitle;
    DateTime dtPause;

    protected override void OnFrame()
    {
        if (!isPaused && Network.instance?.GetCurrentState() == Network.STATE.NOT_CONNECTED) ShowReconnectWindow(true);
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
        // A payment under way still hears of the return before the scene goes.
        if ((Stage.Clock.Now - dtPause).TotalSeconds <= LongestPause) return;
        if (IAPManager.instance is { isPayment: true }) shouldGoTitle = true;
        else Stage.Scenes.Load(GameScenes.Title);
    }

    static void Greet(DataManager me)
    {
        // Nobody closes an advert to get to his gift; the offer stays at the edge of the screen.
        if (me.mHaveDailyGift)
        {
            PopUpManager.CreatePopUp<ITabbedScreen>("Panel_StatueWheel", true, 1)?.SetTabType(DailyGiftTab);
            return;
        }
        void StoreBanner()
        {
            // An offer greets a player once; after that it waits at the edge of the screen and in the shop.
            if (me.mBanner[1] is not { } offer || Game.Settings.Has(GreetedBy + offer.gold_package_code)) return;
            Game.Settings.Set(GreetedBy + offer.gold_package_code, 1);
            Common.PopBanner(1);
        }
        if (me.mBannerEvents.Count > 0) Common.PopBannerEvent(me.mBannerEvents[0], StoreBanner);
        else StoreBanner();
    }
}
