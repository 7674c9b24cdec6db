/*
 * Lists the troops of one side of a battle in a panel, one row for each entry. SetTroopsDetail
 * only stores the list and sets the picture; OnRefresh then sizes the window and has the table
 * fill a UIMailTroopsDetail for each entry. The list starts empty, so a refresh before any data
 * shows the node for no troops.
 */
namespace Tavrin;

/// <summary>What became of each kind of troops of one side.</summary>
public sealed class Panel_MailTroopsDetail : Panel_Base
{
    const int HeightAround = 432, HeightOfLine = 116, MostInSight = 4, Least = 660;

    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UIWidget Window = null!;
    [FromTemplate] UISprite picture = null!;
    [FromTemplate] Node _goTroops = null!, _goTroopsNone = null!;

    public override bool StandsAlone => true;

    List<MAIL_TROOPS_INFO> troops = [];

    public void SetTroopsDetail(List<MAIL_TROOPS_INFO> troops, string battle) => (this.troops, picture.SpriteName) = (troops, battle);

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, null);
    }

    protected override void OnRefresh()
    {
        (_goTroops.Active, _goTroopsNone.Active) = (troops.Count > 0, troops.Count == 0);
        // Height grows by line up to four lines and never falls below the least: one line gives
        // 548, raised to 660, two give 664, and four or more give 896.
        Window.Height = Math.Max(Least, HeightAround + HeightOfLine * Math.Min(troops.Count, MostInSight));
        // Allies may have sent the same kind.
        _wrapTable.Show("UIMailTroopsDetail", [.. troops.Index()], static line => line.Index,
            static (UIMailTroopsDetail row, (int Index, MAIL_TROOPS_INFO Troops) line) => row.SetTroopsDetail(line.Troops));
    }
}

/// <summary>One kind of troops after a battle.</summary>
public sealed class UIMailTroopsDetail : Component
{
    [FromTemplate] UITexture _texTroopsIcon = null!;
    [FromTemplate] UILabel _lblName = null!, _lblTotalAmount = null!, _lblWoundedAmount = null!, _lblDeathAmount = null!, _lblSurvivedAmount = null!;

    public void SetTroopsDetail(MAIL_TROOPS_INFO troops)
    {
        _texTroopsIcon.MainTexture = Common.GetTroopTexture(troops.troop_code);
        _lblName.Text = Game.Text(ScriptManager.GetUnit(troops.troop_code)?.Text("name_code") ?? "");
        _lblTotalAmount.Text = Common.ConvertCommaNumber((long)troops.total);
        _lblWoundedAmount.Text = Common.ConvertCommaNumber((long)troops.wounded);
        // The dead are not stored but reckoned: of 100 men with 30 wounded and 50 survivors, 20
        // are dead.
        _lblDeathAmount.Text = Common.ConvertCommaNumber((long)troops.Dead());
        _lblSurvivedAmount.Text = Common.ConvertCommaNumber((long)troops.survived);
    }
}
