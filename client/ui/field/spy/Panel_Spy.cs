/*
 * Shows the target beside the state of the player's spies, and sends the requests to march or to
 * recharge. SetTileInfo has to supply the tile and the march type that OnRefresh and OnClickMarch
 * use. OnRefresh writes what concerns the target and then calls RefreshSpyAmount, where one
 * number, the spies available now, decides the buttons, the pictures, the wait and the cost.
 */
namespace Tavrin;

/// <summary>Sends a spy to another lord's castle, and hires new ones.</summary>
public sealed class Panel_Spy : Panel_Field
{
    [FromTemplate] UIMarchTarget target = null!;
    [FromTemplate] UILabel _lblGuildName = null!, _lblWatchTowerLevel = null!, _lblRechargeTime = null!, _lblSpyAmount = null!;
    [FromTemplate] UILabel _lblSpyRechargetTime = null!, _lblChance = null!, _lblBoost = null!, _lblMarchTime = null!;
    [FromTemplate] UISprite[] _spy = null!;
    [FromTemplate] UIExtendButton _btnRecharge = null!, _btnMarch = null!;

    FIELD_OBJECT_INFO _tileInfo = new();
    MARCH_TYPE _MarchType;

    /// <summary>To be called right after the screen is made.</summary>
    public void SetTileInfo(FIELD_OBJECT_INFO tileInfo, MARCH_TYPE marchType) => (_tileInfo, _MarchType) = (tileInfo, marchType);

    protected override void OnRefresh()
    {
        if (DataManager.instance is not { } me) return;
        target.Show(_tileInfo);
        // A tile without a lord and a lord without a guild both show a dash.
        _lblGuildName.Text = _tileInfo.occupy_dominion_info is { guild_uid: not 0 } lord ? Tags.Escape(lord.guild_name) : "-";
        _lblWatchTowerLevel.Text = Common.ConvertLevel(me.GetBuildingLevel(BuildingCode.WatchTower));
        // The ability is cut to a whole number and kept between 0 and 100, so 130 shows as 100%.
        _lblChance.Text = $"{Math.Clamp((int)me.GetAbility(AbilityCode.SpyProbability, 0), 0, 100)}%";
        _lblMarchTime.Text = Common.ConvertSecToTimeString(me.GetMarchTime(_tileInfo.location, March.SpySpeed));
        RefreshSpyAmount();
    }

    public void RefreshSpyAmount()
    {
        var me = DataManager.instance!;
        int limit = (int)me.GetAbility(AbilityCode.SpyLimit, 0), period = (int)me.GetAbility(AbilityCode.SpyCooltime, 0);
        // Without a dominion the count starts at this moment, so no time has passed in which a spy
        // could return.
        ulong now = me.GetDBTimestamp(), since = me.mMyDominion?.last_spy_check_datetime ?? now;
        int spies = Spies.Available(me.mMyDominion?.num_spy ?? 0, limit, period, since, now);
        bool full = spies >= limit;
        _btnMarch.isEnabled = spies > 0;
        _btnRecharge.isEnabled = !full;
        _lblSpyAmount.Text = Common.OnDark(spies > 0 ? $"{spies}/{limit}" : $"{Common.COLOR_RED}0{Common.COLOR_END}/{limit}");
        for (int i = 0; i < _spy.Length; i++)
        {
            // With a limit of 5 and 3 spies, pictures 0 to 2 are coloured, 3 and 4 are grey and
            // the rest are hidden.
            _spy[i].Node.Active = i < limit;
            _spy[i].GrayScale(i >= spies);
        }
        _lblRechargeTime.Text = Common.ConvertSecToTimeString3(period);
        // With every spy at home nobody is waited for.
        _lblSpyRechargetTime.Node.Parent!.Active = !full;
        // The wait is the last return plus one period, less the present time: a return at 1000, a
        // period of 600 and a present time of 1240 leave 360 seconds.
        _lblSpyRechargetTime.Text = Common.ConvertSecToTimeString3(full ? 0 : (long)(Spies.LastReturn(spies, limit, period, since, now) + (ulong)period - now));
        _lblBoost.Text = Common.ConvertCommaNumber(Spies.RefillCost(spies, limit));
    }

    /// <summary>
    /// The request is sent from the action given to WithoutProtection, and the screen closes in the
    /// callback of the reply, not at the click. A spy takes neither troops nor wealth along, so
    /// both lists are empty.
    /// </summary>
    public void OnClickMarch() => WithoutProtection(_MarchType, () =>
        Ask<START_MARCH_RES>(new START_MARCH_REQ { target = _tileInfo.location, march_type = (int)_MarchType, troops = [], wealth = [] },
            _ => OnClose()));

    public void OnClickRecharge() => Ask<RECHARGE_SPY_RES>(new RECHARGE_SPY_REQ());
}
