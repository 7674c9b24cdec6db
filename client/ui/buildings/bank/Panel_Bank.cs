/*
 * Lays out one UIBank for each term and shows how the running deposit gets on. OnStart reads the
 * rates from the row of the bank's level and the limit from the player's abilities, and builds the
 * choices, locked while a deposit exists; OnRefresh then keeps time, progress and sum up to date.
 * A withdrawal is sent on opening if the bank's deposit is finished, or when DEPOSIT_MATURITY
 * comes; DEPOSIT_COMPLATE shows a notice and closes the pop-ups.
 */
namespace Tavrin;

/// <summary>Gold is put away for a term and grows. One deposit at a time.</summary>
public sealed class Panel_Bank : Panel_Base, TavrinEventSystem.Listener
{
    const int FirstRate = 2, Terms = 3;

    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UILabel _lblTime = null!, _lblSum = null!;
    [FromTemplate] UIProgressBar _barProgress = null!;
    [FromTemplate] Node _goBoxActionIn = null!;
    [FromTemplate] Node[] goDay = null!;

    /// <summary>
    /// Looked up at each use, so callers must expect null whenever no deposit task is there.
    /// </summary>
    static TASK_INFO? Deposit => DataManager.instance?.GetDepositTaskInfo();

    protected override void OnStart()
    {
        Listen<DEPOSIT_RES>(DespositRes);
        TavrinEventSystem.Handler.RegListner(this, TavrinEventSystem.eMessageType.DEPOSIT_MATURITY);
        TavrinEventSystem.Handler.RegListner(this, TavrinEventSystem.eMessageType.DEPOSIT_COMPLATE);
        var me = DataManager.instance!;
        int bank = BuildingCode.Bank;
        var row = ScriptManager.GetBuilding(bank, me.GetBuildingLevel(bank));
        int limit = (int)me.GetAbility(AbilityCode.DepositLimit, 0);
        // Side by side under the deposit that runs.
        if (Deposit != null) _wrapTable.Columns = Terms;
        // Terms 0, 1 and 2 read reward_value_2, reward_value_3 and reward_value_4; a missing
        // building row gives the rate "0".
        for (int term = 0; term < Terms; term++)
            Stage.Templates.Create<UIBank>("UIBank", _wrapTable.Node)?.SetDeposit(
                row?.Text($"reward_value_{term + FirstRate}") ?? "0", limit, (DEPOSIT_TYPE)term, Deposit != null,
                () => PopUpManager.CreatePushBackPopUp("Panel_GoldPackage", true));
        _wrapTable.RepositionNow = true;
        if (me.GetBuilding(bank)?.state == (uint)BUILDING_STATE.BUILDING_STATE_DEPOSIT_FINISHED) DominionManager.instance?.SendWithDraw();
    }

    protected override void OnDestroy()
    {
        // Undoes both registrations of OnStart, so that no event reaches a destroyed panel.
        TavrinEventSystem.Handler.RemoveListner(this);
        base.OnDestroy();
    }

    void DespositRes(DEPOSIT_RES m) => CloseAll();

    public bool OnEvent(TavrinEventSystem.Message msg)
    {
        if (msg.MessageName == TavrinEventSystem.eMessageType.DEPOSIT_MATURITY) DominionManager.instance?.SendWithDraw();
        if (msg.MessageName == TavrinEventSystem.eMessageType.DEPOSIT_COMPLATE)
        {
            SceneBase.Instance?.ShowNotice(Game.Text("1669"));
            PopUpManager.CloseAllPopUp();
        }
        return true;
    }

    protected override void OnRefresh()
    {
        var task = Deposit;
        bool runs = task?.IsRunning() == true;
        _goBoxActionIn.Active = runs;
        // Without a task the slot is null and equals no index, so no day is shown.
        for (int i = 0; i < goDay.Length; i++) goDay[i].Active = task?.task_slot == i;
        if (!runs) return;
        _lblTime.Text = Common.ConvertSecToTimeString(task!.SecondsLeft());
        _barProgress.Value = task!.Progress();
        _lblSum.Text = Common.ConvertCommaNumber((long)task!.task_value);
    }

    public void OnClickCancel()
    {
        if (Deposit == null) return;
        ShowMessageWarning(Game.Text("1691"), Panel_MessageDialog.MessageType.YESNO, () =>
        {
            // Looked up again, because the deposit may have ended while the question was open.
            if (Deposit is { } task)
                AskOnce<CANCEL_TASK_RES>(new CANCEL_TASK_REQ { task_uid = task.task_uid }, _ => CloseAll());
        });
    }
}
