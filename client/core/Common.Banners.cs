namespace Tavrin;

/// <summary>Offers shown over the game.</summary>
public sealed partial class Common
{
    /// <summary>Opens the gold shop (0), or one of the offers chosen for this player.</summary>
    public static void PopBanner(int index)
    {
        if (index == 0)
        {
            PopUpManager.CreatePushBackPopUp("Panel_GoldPackage", true)?.Get<Panel_GoldPackage>()?.mShort = true;
            return;
        }
        if (DataManager.instance?.mBanner[index] is not { } package) return;
        var offer = Game.Stage.Templates.Create<UIGoldPackage_1>("Panel_GoldPackageFull", SceneBase.FindInstantPanel());
        offer?.SetData(package, true, PurchaseGoldPackage);
        offer?.AddPupList();
    }

    /// <summary>Shows a picture from the web that leads to a page when it is touched in the given place.</summary>
    public static void PopBannerEvent(BANNER_EVENT_INFO banner, Action eventClose)
    {
        var shown = Game.Stage.Templates.Create<Panel_BannerEvent>("Panel_BannerEvent", SceneBase.FindInstantPanel());
        if (shown == null)
        {
            eventClose();
            return;
        }
        (shown.bannerURL, shown.linkURL, shown.eventClose) = (banner.bannerURL, banner.linkURL, eventClose);
        (shown.vClickPos, shown.vClickSize) = (new(banner.clickX, banner.clickY, 0), new(banner.clickWidth, banner.clickHeight, 0));
        shown.AddPupList();
    }
}
