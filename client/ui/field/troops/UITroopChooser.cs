namespace Tavrin;

/// <summary>
/// The troops at home, and how many of each go along. Every screen that sends troops has one; it opens with as many as may march,
/// or as are of use. The screen calls <see cref="Refresh"/> in its own refresh and reads <see cref="Choice"/>.
/// </summary>
public sealed class UITroopChooser : Component
{
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UILabel _lblEmptyTroop = null!;
    [FromTemplate] Node _goEmptyTroop = null!, _goAway = null!;
    [FromTemplate] UISprite _sprMuster = null!;
    [FromTemplate] UILabel _lblMarchTotal = null!;
    [FromTemplate] UILabel _lblTroopName = null!;
    [FromTemplate] UITexture _texTroop = null!;
    [FromTemplate] UIExtendButton _btnAuto = null!;
    [FromTemplate] UIAmountInput picker = null!;
    [FromTemplate] Node _goPicked = null!;

    int selected;
    bool opened;

    /// <summary>What the troops are painted at.</summary>
    public string Scene { set => _sprMuster.SpriteName = value; }

    public TroopChoice Choice { get; } = new();

    /// <summary>How many of a kind are of use next to those chosen before; none takes as many as may march.</summary>
    public Func<int, long>? Wanted { get; set; }

    /// <summary>How many find room where they go.</summary>
    public long Room { get; set; } = long.MaxValue;

    protected override void OnStart() => picker.Changed = () =>
    {
        Choice.Set(selected, picker.Amount);
        Stage.Refresh();
    };

    public void Refresh()
    {
        if (DataManager.instance is not { } me) return;
        bool filled = Choice.IsFilled || !opened;
        opened = true;
        if (Choice.Follow(me.mMyTroopsInDominion?.Values ?? (IEnumerable<TROOP_INFO>)[], Math.Min((long)me.GetAbility(AbilityCode.MarchSize, 0), Room))
            && filled)
            Choice.Fill(Wanted);
        if (!Choice.AtHome.Any(t => t.troop_code == selected)) selected = Choice.AtHome.Count > 0 ? (int)Choice.AtHome[0].troop_code : 0;
        bool any = Choice.AtHome.Count > 0 && Room > 0;
        UIMarchTroop.ShowList(_wrapTable, any ? Choice.AtHome : [], (row, t) =>
        {
            int code = (int)t.troop_code;
            row.SetTroopData((int)Choice[code], (int)t.amount, code, Select);
            row.Select(code == selected);
        });
        ShowPicked();
        _goEmptyTroop.Active = _goAway.Active = !any;
        _sprMuster.Node.Active = any;
        _lblEmptyTroop.Text = Game.Text(Room > 0 ? "march_nobody" : "march_no_room");
        _goPicked.Active = _btnAuto.isEnabled = any;
        _lblMarchTotal.Text = $"{Common.ConvertCommaNumber(Choice.Total)}/{Common.ConvertCommaNumber(Choice.Most)}";
    }

    void ShowPicked()
    {
        long most = Choice.AtHome.FirstOrDefault(t => t.troop_code == selected)?.amount ?? 0;
        if ((picker.Amount, picker.Max) != (Choice[selected], most)) picker.Set(Choice[selected], most, 0);
        _lblTroopName.Text = Game.Text(ScriptManager.GetUnit(selected)?.Text("name_code") ?? "");
        _texTroop.MainTexture = selected == 0 ? null : Common.GetTroopTexture(selected);
    }

    void Select(UIMarchTroop row) => selected = row.TroopCode;

    public void OnClickAuto()
    {
        if (Choice.IsFilled) Choice.Clear();
        else Choice.Fill(Wanted);
    }
}
