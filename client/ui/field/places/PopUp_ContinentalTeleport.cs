/*
 * Offers the continents other than the player's own and asks the server to carry the castle to the
 * chosen one. OnStart takes the player's own continent as the choice, which counts as no choice,
 * and asks for the list. OnRefresh shows a UIContinent row for each entry and gives it
 * OnClickContinent to call. The click brings back the row's code, and _continentCode then decides
 * which row is highlighted and whether the button can be used.
 */
namespace Tavrin;

/// <summary>Takes the player's castle to another continent.</summary>
public sealed class PopUp_ContinentalTeleport : Panel_Base
{
    [FromTemplate] UITable _tblContinents = null!;
    [FromTemplate] UIExtendButton _btnUse = null!;

    List<CONTINENT_INFO> others = [];
    int _continentCode;

    /// <summary>
    /// It is 0 as long as the player's continent is not known, and CanGo refuses a choice of 0.
    /// </summary>
    static int Own => DataManager.instance?.mContinentInfo?.continent_code ?? 0;

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, null);
        _continentCode = Own;
        // A reply without a list gives an empty one, so others is never null.
        Ask<GET_ALL_CONTINENT_RES>(new GET_ALL_CONTINENT_REQ(), m => others = m.continents?.FindAll(static c => c.continent_code != Own) ?? []);
    }

    protected override void OnRefresh()
    {
        _tblContinents.Show("UIContinent", others, static c => c.continent_code, (UIContinent row, CONTINENT_INFO c) =>
        {
            row.Init(c.continent_code, OnClickContinent);
            row.Select(c.continent_code == _continentCode);
        });
        _btnUse.isEnabled = CanGo;
    }

    /// <summary>
    /// With the castle on continent 3, a choice of 3 or 0 gives false and a choice of 5 gives true.
    /// </summary>
    bool CanGo => _continentCode != 0 && _continentCode != Own;

    public void OnClickContinent(int continentCode, UIContinent continent) => _continentCode = continentCode;

    /// <summary>When the castle has moved, the game signs in again where it stands now.</summary>
    public void OnClickUse()
    {
        // The rule that enables the button is tested again here, so a call without a real choice
        // sends nothing.
        if (CanGo) Ask<TELEPORT_INTERCONTINENTAL_RES>(new TELEPORT_INTERCONTINENTAL_REQ { continentCode = _continentCode });
    }

    public void OnClickClose() => OnClose();
}

/// <summary>One continent to choose.</summary>
public sealed class UIContinent : Component
{
    [FromTemplate] UILabel _lblName = null!;
    [FromTemplate] UISprite _sprBackground = null!, land = null!;

    int _continentCode;
    Action<int, UIContinent>? eventClick;

    public void Init(int continentCode, Action<int, UIContinent> click)
    {
        (_continentCode, eventClick) = (continentCode, click);
        // Neighbours show different parts of their land.
        land.SpriteName = continentCode % 2 == 0 ? "continent_upper" : "continent_lower";
        _lblName.Text = $"{Game.Text("1158")} #{continentCode}";
    }

    public void Select(bool isSelected) => _sprBackground.SpriteName = isSelected ? "button blue" : "button_menu_grey";

    public void OnClickSelect() => eventClick?.Invoke(_continentCode, this);
}
