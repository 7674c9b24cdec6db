/*
 * Compares two neighbouring VIP levels side by side and shows the player's own level, points,
 * remaining time and login bonus above them. OnRefresh takes the state from DataManager: it moves
 * the columns only when the player's level has changed, then RefreshMyVIP fills the upper part and
 * RefreshVip the columns. The arrows change _vipLevel through Page and redraw the columns alone.
 * The two item buttons open the same pop-up with a different type.
 */
namespace Tavrin;

/// <summary>The player's VIP level, points and time, and what each level gives beside the next.</summary>
public sealed class Panel_Vip : Panel_Base
{
    const int MAXLEVEL = Common.Const.MAX_VIP_LEVEL;

    [FromTemplate] UISprite[] _sprVipSymbol = null!;
    [FromTemplate] UILabel[] _lblVipLevel = null!;
    [FromTemplate] UIVip[] _uiVip = null!;
    [FromTemplate] UISprite _sprMyVIP = null!;
    [FromTemplate] UILabel _lblMyVIPLevel = null!, _lblCurVipPoint = null!, _lblVipActivateTime = null!, _lblContinuousLogin = null!, _lblLoginBonus = null!;
    [FromTemplate] UIProgressBar _progressBar = null!;
    [FromTemplate] Node _goVIPActivateLabel = null!, _goBoxVIPRemain = null!, btnPoint = null!;
    [FromTemplate] UIExtendButton btnLeft = null!, btnRight = null!;
    [FromTemplate] UIScrollView _ScrollView = null!;

    /// <summary>The level in the left column.</summary>
    int _vipLevel;
    /// <summary>
    /// The level seen at the last refresh. Only a difference from DataManager moves _vipLevel, so
    /// an ordinary refresh leaves the player on the page he has turned to.
    /// </summary>
    int _CurrentVipLevel;

    protected override void OnRefresh()
    {
        // Whoever rises sees at once what he has gained; beside the highest level stands the one before.
        if (_CurrentVipLevel != DataManager.instance!.GetVIPLevel())
            _vipLevel = Math.Clamp(_CurrentVipLevel = DataManager.instance.GetVIPLevel(), 1, MAXLEVEL - 1);
        RefreshMyVIP(DataManager.instance!);
        RefreshVip();
    }

    public void RefreshVip()
    {
        for (int i = 0; i < _uiVip.Length; i++)
        {
            // Column 0 shows _vipLevel and column 1 the level above it; the symbol and label
            // arrays must be at least as long as _uiVip.
            int level = _vipLevel + i;
            _sprVipSymbol[i].SpriteName = level == _CurrentVipLevel ? "vip_icon1" : "vip_icon2";
            _lblVipLevel[i].Text = level.ToString();
        }
        _uiVip[0].SetDownLevelVipInfo(_CurrentVipLevel, _vipLevel);
        _uiVip[1].SetUpLevelVipInfo(_CurrentVipLevel, _vipLevel + 1);
        (btnLeft.isEnabled, btnRight.isEnabled) = (_vipLevel > 1, _vipLevel < MAXLEVEL);
    }

    public void RefreshMyVIP(DataManager me)
    {
        if (me.mMyDominion is not { } own) return;
        ulong now = me.GetDBTimestamp();
        bool active = me.IsVIPActive();
        _sprMyVIP.SpriteName = active ? "vip_icon1" : "vip_icon2";
        (_goBoxVIPRemain.Active, _goVIPActivateLabel.Active) = (active, !active);
        // Worked out only while VIP is active: the subtraction is unsigned, so an end before now
        // would not come out negative.
        if (active) _lblVipActivateTime.Text = Common.ConvertSecToTimeString(own.vip_end_datetime - now);
        _lblMyVIPLevel.Text = own.vip_level.ToString();
        ShowPoints(own.vip_level, own.vip_exp);
        _lblContinuousLogin.Text = Common.ConvertCommaNumber((long)own.continuous_login);
        _lblLoginBonus.Text = "+" + Common.ConvertCommaNumber((long)ScriptManager.GetVIPBonus(own.continuous_login));
    }

    void ShowPoints(int level, int points)
    {
        btnPoint.Active = level < MAXLEVEL;
        // The highest level has no next threshold, so it shows the plain total and a full bar and
        // returns before level + 1 is asked for.
        if (level >= MAXLEVEL)
        {
            _lblCurVipPoint.Text = Common.COLOR_YELLOW + Common.ConvertCommaNumber((long)points) + Common.COLOR_END;
            _progressBar.Value = 1;
            return;
        }
        // Points are a running total, while the bar counts from the start of the present level.
        // With thresholds 100 and 300, 150 points give "50/200" and a bar at 0.25.
        int from = ScriptManager.GetVIPPoint(level), to = ScriptManager.GetVIPPoint(level + 1);
        _lblCurVipPoint.Text = $"{Common.ConvertCommaNumber((long)points - from)}/{Common.ConvertCommaNumber((long)to - from)}";
        _progressBar.Value = (float)(points - from) / (to - from);
    }

    public void OnClickLeft() => Page(-1);
    public void OnClickRight() => Page(1);

    void Page(int by)
    {
        // Paging may go one level further than OnRefresh chooses. With MAXLEVEL on the left, the
        // right column asks for MAXLEVEL + 1, and UIVip shows its coming-soon label if that level
        // has no abilities.
        _vipLevel = Math.Clamp(_vipLevel + by, 1, MAXLEVEL);
        RefreshVip();
        _ScrollView.ResetPosition();
    }

    public void OnClickActivate(Node go) => OpenItems(go, Panel_VipItemUse.TYPE.VIP_ACTIVATION);
    public void OnClickVipPoint(Node go) => OpenItems(go, Panel_VipItemUse.TYPE.VIP_POINT);

    void OpenItems(Node button, Panel_VipItemUse.TYPE type)
    {
        if (Stage.Templates.Create<Panel_VipItemUse>("Panel_VipItemUse", GetInstantPanel()) is not { } items) return;
        items.SetInfo(type);
        items.SetPosition(button.Position);
    }
}
