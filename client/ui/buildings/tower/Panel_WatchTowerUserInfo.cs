/*
 * Shows the sender of one march, and his troops as far as the level of the watchtower allows.
 * Panel_WatchTower creates the panel and calls SetWatchInfo at each refresh while there is a march
 * to show, so that method has to set anew whatever depends on the march. The total and the single
 * kinds are unlocked by separate levels.
 */
namespace Tavrin;

/// <summary>What the tower knows of one attacker and his troops.</summary>
public sealed class Panel_WatchTowerUserInfo : Panel_Base
{
    [FromTemplate] UITexture _texHeroIcon = null!;
    [FromTemplate]
    UILabel _lblFromName = null!, _lblFromPower = null!, _lblFromLocation = null!, _lblTotalTroopsAmount = null!,
        _lblTroopsAmountLock = null!, _lblTroopsDetailLock = null!;
    [FromTemplate] Node _goTotalTroopsLock = null!, _goTroopsDetailUnLock = null!, _goTroopsDetailLock = null!;
    [FromTemplate] UITable _wrapTable = null!;

    /// <summary>
    /// Kept for OnClickGoLocation; null until SetWatchInfo has been called.
    /// </summary>
    MARCH_INFO? _current_march_info;

    protected override void OnStart()
    {
        ShowPanelWithParent();
        // These texts depend on the required levels and not on the march, so setting them once is
        // enough.
        _lblTroopsAmountLock.Text = Game.Text("1231", Common.Const.ALRAM_TROOPAMOUNT_LIMIT_LEVEL);
        _lblTroopsDetailLock.Text = Game.Text("1231", Common.Const.ALRAM_TROOPDETAIL_LIMIT_LEVEL);
    }

    public void SetWatchInfo(MARCH_INFO march)
    {
        _current_march_info = march;
        var from = march.start_dominion_info ?? new();
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(from.face_code);
        _lblFromName.Text = Common.GetDominionName(from);
        _lblFromPower.Text = Common.ConvertCommaNumber(from.power);
        _lblFromLocation.Text = $"({Common.ConvertLocation(march.start_loc ?? new())})";
        int level = Panel_WatchTower.Level;
        // Each limit is reached at its own level, that level included. If the limits were 5 and 9,
        // a tower of 7 would show the total but keep the kinds locked.
        bool total = level >= Common.Const.ALRAM_TROOPAMOUNT_LIMIT_LEVEL, detail = level >= Common.Const.ALRAM_TROOPDETAIL_LIMIT_LEVEL;
        _goTotalTroopsLock.Active = !total;
        // Emptied when locked, so that the number of a march shown before does not remain. Missing
        // troops count as 0.
        _lblTotalTroopsAmount.Text = total ? Common.ConvertCommaNumber(march.troops?.Sum(t => t.amount) ?? 0) : "";
        (_goTroopsDetailUnLock.Active, _goTroopsDetailLock.Active) = (detail, !detail);
        // While the details are locked the table is given an empty list rather than skipped, so
        // that it does not keep rows from an earlier call.
        _wrapTable.Show("UIWatchTroopsInfo", detail ? march.troops ?? [] : [], static troop => troop.troop_code,
            static (UIWatchTroopsInfo row, TROOP_INFO troop) => row.SetTroopsInfo((int)troop.troop_code, troop.amount));
    }

    public void OnClickGoLocation()
    {
        // Without a march or a starting place the click does nothing.
        if (_current_march_info?.start_loc is { } place) GameManagerContainer.GoLocation(place);
    }
}

/// <summary>One kind of the attacker's troops.</summary>
public sealed class UIWatchTroopsInfo : Component
{
    [FromTemplate] UITexture _texTroopsIcon = null!;
    [FromTemplate] UILabel _lblTroopsAmount = null!;

    public void SetTroopsInfo(int code, long amount) =>
        (_texTroopsIcon.MainTexture, _lblTroopsAmount.Text) = (Common.GetTroopTexture(code), Common.ConvertCommaNumber(amount));
}
