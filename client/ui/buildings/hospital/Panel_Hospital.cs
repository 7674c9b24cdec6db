/*
 * Lists the wounded by kind, lets the player choose how many of each to heal, and sends that
 * choice to the server. OnStart asks for the wounded, and OnWoundedRes rebuilds the rows and the
 * totals from the answer. One row at a time is selected, and the picker and the rows write to each
 * other: the picker through Changed, the rows through the callbacks set in AddTroop. Heal gathers
 * the amounts from the rows themselves, and the panel closes when the answer comes.
 */
namespace Tavrin;

/// <summary>The hospital: who is wounded, whom to heal, and what that takes.</summary>
public sealed partial class Panel_Hospital : Panel_Work
{
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UIAmountPicker picker = null!;
    [FromTemplate] UIExtendButton _btnAuto = null!;
    [FromTemplate("CostList")] UICostList _lblHealingResourceCost = null!;
    [FromTemplate] UILabel _lblTotalCount = null!;
    [FromTemplate] UILabel _lblName = null!;
    [FromTemplate] UILabel _lblNote = null!;
    [FromTemplate] UITexture _sprCurIcon = null!;
    [FromTemplate] Node _goHead = null!;
    [FromTemplate] Node _lblWoundedNO = null!;
    [FromTemplate] Node _goFreeBeds = null!;
    [FromTemplate] UILabel _lblTime = null!;
    [FromTemplate] UILabel _lblGold = null!;
    [FromTemplate] Node _btnInfo = null!;
    [FromTemplate] UIExtendButton _btnHealing = null!;
    [FromTemplate] UIExtendButton _btnHealingNow = null!;

    /// <summary>
    /// Keyed by troop code. Rows are added in the sorted order of OnWoundedRes, and the automatic
    /// choice walks through them here.
    /// </summary>
    readonly Dictionary<int, UIHospitalTroops> _HealingUIList = [];
    /// <summary>
    /// Null until the first row of a list is added, which selects itself.
    /// </summary>
    UIHospitalTroops? _SelectTropps;
    /// <summary>Troops on the list are being healed already; no others can be sent along.</summary>
    bool _DuringHealing;

    protected override void OnStart()
    {
        base.OnStart();
        // SetHealingAmount raises no event of the row, so this does not come back to the picker by
        // way of Fill.
        picker.Changed = () => _SelectTropps?.SetHealingAmount((int)picker.Amount);
        Listen<DISMISS_TROOP_IN_HOSPITAL_RES>(_ => AskForWounded());
        // Some are brought in. What the player chooses on a list stays as it is.
        Listen<UPDATE_WOUNDED_NOTI>(_ => { if (_lblWoundedNO.Active) AskForWounded(); });
        AskForWounded();
    }

    void AskForWounded() => AskOnce<GET_HOSPITAL_WOUNDED_RES>(new GET_HOSPITAL_WOUNDED_REQ(), OnWoundedRes);

    void OnWoundedRes(GET_HOSPITAL_WOUNDED_RES m)
    {
        _wrapTable.Node.ClearChildren();
        // Must be forgotten along with the old rows: AddTroop selects a row just when nothing is
        // selected, and the picker would otherwise write to a row that is gone.
        _SelectTropps = null;
        picker.Set(0, 0);
        _HealingUIList.Clear();
        // AddTroop adds to this, so a reload has to begin at 0.
        _MaxAmount = 0;
        // Highest tier first, then by type. As the automatic choice fills rows in turn, the
        // highest tiers get the resources before the lower ones.
        foreach (var troop in (m.wounded_troops ?? []).OrderByDescending(t => Common.GetTroopTier((int)t.troop_code))
            .ThenBy(t => Common.GetTroopType((int)t.troop_code)))
            if (troop.amount > 0) AddTroop((int)troop.troop_code, (int)troop.amount);
        bool any = _HealingUIList.Count > 0;
        _lblWoundedNO.Active = !any;
        _goHead.Active = _goChoice!.Active = any;
        _wrapTable.RepositionNow = true;
        if (any) OnClickAuto();
    }

    void AddTroop(int code, int amount)
    {
        // A code that is already listed is passed over, its amount included. The check comes
        // before Create, so that no spare row is left in the table.
        if (_HealingUIList.ContainsKey(code) || Stage.Templates.Create<UIHospitalTroops>("UIHospitalTroops", _wrapTable.Node) is not { } row) return;
        _DuringHealing |= DataManager.instance!.GetHealingTaskType(code) != null;
        _MaxAmount += amount;
        row.SetHealingData(0, amount, code, _ => SelectTroop(row), (_, auto) => Fill(row, auto), _ => Empty(row));
        _HealingUIList.Add(code, row);
        if (_SelectTropps == null) SelectTroop(row);
    }

    void SelectTroop(UIHospitalTroops row)
    {
        // The old mark goes before the new one is set; the other way round, a click on the row
        // already selected would leave it unmarked.
        _SelectTropps?.Select(false);
        _SelectTropps = row;
        row.Select(true);
        picker.Set(row.Amount, row.MaxAmount);
        _lblName.Text = Game.Text(ScriptManager.GetUnit(row.TroopCode)?.Text("name_code") ?? "");
        _sprCurIcon.MainTexture = Common.GetTroopBigTexture(row.TroopCode);
    }

    public void OnClickMinus() => picker.Step(-1);
    public void OnClickPlus() => picker.Step(1);
    public void OnChangeTroopAmount() => picker.Follow();

    public void OnClickHealing() => Heal(HEAL_TYPE.HEAL_TYPE_NORMAL);
    public void OnClickHealingNow() => Heal(HEAL_TYPE.HEAL_TYPE_NOW);

    void Heal(HEAL_TYPE type)
    {
        // Rows at 0 are left out, and with nothing chosen no request is sent.
        List<TROOP_INFO> _HealingList =
            [.. _HealingUIList.Values.Where(r => r.Amount > 0).Select(r => new TROOP_INFO { troop_code = (uint)r.TroopCode, amount = r.Amount })];
        // Not a back step: an offer may have opened above in the meantime.
        if (_HealingList.Count > 0) AskOnce<HEAL_WOUNDED_RES>(new HEAL_WOUNDED_REQ { type = (int)type, heal_troops = _HealingList }, _ => OnClose());
    }

    public void OnClickInfo()
    {
        // Hands over all the wounded of the kind, not the number chosen for healing.
        if (_SelectTropps is { } row) Panel_TroopInfo.Open(row.TroopCode, row.MaxAmount, true);
    }
}
