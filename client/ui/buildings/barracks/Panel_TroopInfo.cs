/*
 * Shows one kind of troop and sends off a chosen number of them. Open creates the panel and passes
 * everything on to SetTroopInfo, which sets the picker's range and fills the labels. From then on
 * the picker reports through ShowAmount, which keeps the amount text and the button in step.
 * _isHospital decides which of two requests OnClickDismiss sends, and the answer to either ends in
 * OnDismissTroopRes.
 */
namespace Tavrin;

/// <summary>What a troop can do, and sending some of them away: from home, or from the hospital.</summary>
public sealed class Panel_TroopInfo : Panel_Base
{
    [FromTemplate] UITexture _texTroopIcon = null!;
    [FromTemplate("_lblTitle")] UILabel _lblTroopName = null!;
    [FromTemplate("TroopStats")] UITroopStats stats = null!;
    [FromTemplate] UIAmountPicker picker = null!;
    [FromTemplate] UIExtendButton _btnDimiss = null!;

    int _troopCode;
    bool _isHospital;
    Action? eventRes;

    /// <summary>Opens above all other screens.</summary>
    /// <param name="dismissed">Runs when some were sent away.</param>
    internal static void Open(int troopCode, long maxAmount, bool isHospital, Action? dismissed = null) =>
        Game.Stage.Templates.Create<Panel_TroopInfo>("Panel_TroopInfo", SceneBase.FindInstantPanel())
            ?.SetTroopInfo(troopCode, maxAmount, isHospital, dismissed);

    public void SetTroopInfo(int troopCode, long maxAmount, bool isHospital, Action? eventRes)
    {
        (_troopCode, _isHospital, this.eventRes) = (troopCode, isHospital, eventRes);
        // One request takes no more.
        picker.Set(0, Math.Min(maxAmount, int.MaxValue));
        _texTroopIcon.Material = Common.GetTroopBigMaterial(troopCode);
        _lblTroopName.Text = Game.Text(ScriptManager.GetUnit(troopCode)?.Text("name_code") ?? "");
        stats.Show(troopCode);
        // Only an unlocked troop has its grey taken off; for a locked one the material stays as it
        // came.
        if (DataManager.instance?.IsUnLockTroop(troopCode) == true) Common.SetGray(_texTroopIcon.Material, false);
    }

    protected override void OnStart()
    {
        base.OnStart();
        ShowClose(Overlays);
        Listen<DISMISS_TROOP_RES>(_ => OnDismissTroopRes());
        Listen<DISMISS_TROOP_IN_HOSPITAL_RES>(_ => OnDismissTroopRes());
        picker.Changed = ShowAmount;
        // Called once by hand, because a picker filled before Changed was hooked up had nobody to
        // report to.
        ShowAmount();
    }

    void ShowAmount()
    {
        picker.lblAmount.Text = $"{Common.ConvertCommaNumber(picker.Amount)}/{Common.ConvertCommaNumber(picker.Max)}";
        // At 0 the button is off, so a click on it cannot ask to dismiss nobody.
        _btnDimiss.isEnabled = picker.Amount > 0;
    }

    public void OnClickMinus() => picker.Step(-1);
    public void OnClickPlus() => picker.Step(1);
    public void OnChangeTroopAmount() => picker.Follow();

    public void OnClickDismiss()
    {
        // The cast to int loses nothing, since SetTroopInfo caps the picker at int.MaxValue.
        var (code, amount) = ((uint)_troopCode, (int)picker.Amount);
        Send(_isHospital
            ? new DISMISS_TROOP_IN_HOSPITAL_REQ { troop_code = code, amount = amount }
            : new DISMISS_TROOP_REQ { troop_code = code, amount = amount });
    }

    void OnDismissTroopRes()
    {
        // The opener hears of it before the panel closes.
        eventRes?.Invoke();
        OnClose();
    }
}
