/*
 * Fills the page of a captive hero from his captor's data, and offers a rescue before the release
 * time and fetching him back from then on.
 */
namespace Tavrin;

/// <summary>Who holds one of the player's heroes captive, where, and until when.</summary>
public sealed class PRISONINFO : Component
{
    const string MayComeHome = "1305";

    [FromTemplate] UILabel _lblName = null!, _lblPower = null!, _lblTime = null!, _lblLocation = null!;
    [FromTemplate] UITexture _texHeroIcon = null!;
    [FromTemplate] Node _goRescue = null!, _goGetBack = null!;

    public void SetPrison(PRISONER_BRIEF_INFO? info)
    {
        var captor = info?.from_dominion ?? new();
        _lblName.Text = Common.GetDominionName(captor);
        _lblPower.Text = Common.ConvertCommaNumber(captor.power);
        _lblLocation.Text = Common.ConvertLocation(info?.from_location ?? new());
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(captor.face_code);
        // With no info the release time is 0, so he may come home at once. At now 1000 and release
        // 1600 the label gets 600 seconds; testing now < free first also keeps the unsigned
        // difference from wrapping.
        ulong now = DataManager.instance!.GetDBTimestamp(), free = info?.release_able_datetime ?? 0;
        _lblTime.Text = now < free ? Common.ConvertSecToTimeString(free - now) : Game.Text(MayComeHome);
        (_goRescue.Active, _goGetBack.Active) = (now < free, now >= free);
    }
}
