namespace Tavrin;

/// <summary>Offers shown over the game.</summary>
public sealed partial class Common
{
    public static void PopBanner(int index) { }

    public static void PopBannerEvent(BANNER_EVENT_INFO banner, Action closed) => closed();
}
