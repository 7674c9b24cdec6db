/*
 * Fills the profile strip from the player's own dominion and shows a banner while an event runs.
 * OnRefresh copies the values from DataManager, so nothing is kept here between refreshes. The
 * listener registered in OnStart and removed in OnDestroy slides the strip away when the menu
 * toggles. Clicks open the matching popups.
 */
namespace Tavrin;

/// <summary>The player's face, name, power and VIP, and the event that runs now.</summary>
public sealed class UIProfileBar : Component, TavrinEventSystem.Listener
{
    /// <summary>
    /// Positive, where the bottom strip uses a negative offset: the two move apart in opposite
    /// directions.
    /// </summary>
    const float Away = 200;

    [FromTemplate("lblName")] UILabel mLblName = null!;
    [FromTemplate("lblVIP")] UILabel mLblVIPLevel = null!;
    [FromTemplate("lblPower")] RollingNumber mLblPower = null!;
    [FromTemplate("face")] UITexture mSprHeroFace = null!;
    [FromTemplate] UISprite _sprMyVIP = null!;
    [FromTemplate] Node _goWrapMenu = null!, _goEventBanner = null!;
    [FromTemplate] UITexture _texEventBanner = null!;
    [FromTemplate] UILabel _lblEvent = null!;

    protected override void OnStart() => TavrinEventSystem.Handler.RegListner(this, TavrinEventSystem.eMessageType.MENUTOOGLE);

    protected override void OnDestroy() => TavrinEventSystem.Handler.RemoveListner(this);

    protected override void OnRefresh()
    {
        // Until both DataManager and the dominion are there, the labels keep what they last
        // showed.
        if (DataManager.instance is not { mMyDominion: { } own } me) return;
        mLblName.Text = Tags.Escape(own.name);
        mSprHeroFace.MainTexture = Common.GetHeroesTexture(own.face_code);
        mLblPower.Set((long)own.power);
        mLblVIPLevel.Text = Common.ConvertCommaNumber((long)own.vip_level);
        _sprMyVIP.SpriteName = me.IsVIPActive() ? "vip_icon1" : "vip_icon2";
        var running = me.RunningEvent;
        // The banner also hides while Panel_BannerEvent is shown, though its picture and text
        // below are still filled in, ready for when that panel closes.
        _goEventBanner.Active = running != null && !Panel_BannerEvent.IsShown;
        // The picture and name need an event type, so this must come after the banner has been
        // switched off.
        if (running == null) return;
        _texEventBanner.MainTexture = Common.GetEventBannerTexture(running.event_type);
        _lblEvent.Text = ScriptManager.GetEventName(running.event_type);
    }

    public bool OnEvent(TavrinEventSystem.Message msg)
    {
        if (msg is TavrinEventSystem.MenuToggleMessage menu) MoveOut(menu.menuOut);
        // Returns true for each message, handled or not.
        return true;
    }

    void MoveOut(bool moveOut) => Stage.Tweens.MoveLocalY(_goWrapMenu, moveOut ? Away : 0, UIManager.SlideSeconds);

    public void OnClickSetting() => PopUpManager.CreatePopUp("Panel_Setting", true, 1);
    public void OnClickProfile() => PopUpManager.CreatePopUp("Panel_Castle", true, 1);
    public void OnClickVIP() => PopUpManager.CreatePopUp("Panel_Vip", true, 1);
    /// <summary>
    /// Opens the quest panel, then turns it to its event tab; if no panel comes back, no tab is
    /// set.
    /// </summary>
    public void OnClickEvent() => PopUpManager.CreatePopUp<Panel_Quest>("Panel_Quest", true, 1)?.SetTabType(Panel_Quest.TABTYPE.TAB_EVENT);
}
