/*
 * Shows the reader how a spying mission ended. SetDominion fills in the lord and returns the
 * component, so that SetInfoSuccess or SetInfoExecuted can follow and switch on its own block. A
 * success also stores the end time, from which OnRefresh works out the countdown.
 */
namespace Tavrin;

/// <summary>How a spying went, or that it happened to the reader.</summary>
public sealed class UIMailSpy : Component
{
    [FromTemplate] ReportLord lord = null!;
    [FromTemplate] UISprite _sprScene = null!;
    [FromTemplate] Node _goInfoSuccess = null!, _goInfoExecuted = null!;
    [FromTemplate] UILabel _lblTimeRemaining = null!, _lblSuccessDesc = null!, _lblExecuted = null!;

    /// <summary>When the spy has to leave; 0 for one who is gone.</summary>
    ulong _time;

    public UIMailSpy SetDominion(DOMINION_BRIEF_INFO dominion, LOCATION_INFO? location)
    {
        lord.Set(dominion, location);
        return this;
    }

    public void SetInfoSuccess(ulong endTime, string name)
    {
        (_time, _goInfoSuccess.Active) = (endTime, true);
        _sprScene.SpriteName = "report_spy";
        _lblSuccessDesc.Text = Game.Text("1111", name);
    }

    public void SetInfoExecuted(SPY_RESULT result)
    {
        _goInfoExecuted.Active = true;
        // Any result but FAIL_PROTECTED reads as caught.
        _lblExecuted.Text = Game.Text(result == SPY_RESULT.SPY_RESULT_FAIL_PROTECTED ? "mail_spy_turned" : "mail_spy_caught");
    }

    protected override void OnRefresh()
    {
        // Both times are cast before the subtraction, since an unsigned difference would wrap to a
        // huge number once the end has passed.
        if (_time != 0) _lblTimeRemaining.Text = Common.ConvertSecToTimeString((long)_time - (long)DataManager.instance!.GetDBTimestamp());
    }
}
