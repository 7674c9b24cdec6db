namespace Tavrin;

/// <summary>A screen that starts timed work and, while some runs, shows it with the ways to end it in place of its start buttons.</summary>
public abstract class Panel_Work : Panel_Base
{
    const int MostNeeds = 8;

    [FromTemplate] protected Node _boxAction = null!;
    [FromTemplate] protected Node _boxActionInUpgrade = null!;
    [FromTemplate] protected UILabel _lblTimeForUpgrading = null!;
    [FromTemplate] protected UILabel _lblGoldForUpgrading = null!;
    [FromTemplate] protected UIProgressBar _barProgress = null!;
    [FromTemplate] protected Node? _btnSpeedUp;
    /// <summary>What to begin next and what that costs.</summary>
    [FromTemplate] protected Node? _goChoice;
    [FromTemplate] UILabel? _lblWork;

    protected TASK_INFO? _curTaskInfo;
    protected Panel_AccelItemUse? _panel_Accel;

    protected bool IsWorking => _curTaskInfo?.IsRunning() == true;

    protected virtual string WorkName(TASK_INFO task) => Common.GetTaskString(task);

    /// <summary>Brings the task block up to date; for <c>OnRefresh</c>.</summary>
    protected void ShowWork()
    {
        bool works = IsWorking;
        _boxAction.Active = !works;
        _boxActionInUpgrade.Active = works;
        if (!works)
        {
            CloseAccel();
            return;
        }
        int left = _curTaskInfo!.SecondsLeft();
        _lblTimeForUpgrading.Text = Common.ConvertSecToTimeString(left);
        _lblGoldForUpgrading.Text = PriceOf(DataManager.instance!.GetFinishNowCost(_curTaskInfo!));
        _barProgress.Value = _curTaskInfo!.Progress();
        _lblWork?.Text = WorkName(_curTaskInfo!);
    }

    /// <summary>The chosen amount of all there are; red when the stores do not pay for it.</summary>
    protected static string CountOf(UIAmountPicker picker, bool payable) =>
        (payable ? Common.COLOR_YELLOW : UICostRow.LackingOnDark) + Common.ConvertCommaNumber(picker.Amount) + Common.COLOR_END
        + $"/{Common.COLOR_YELLOW}{Common.ConvertCommaNumber(picker.Max)}{Common.COLOR_END}";

    /// <summary>In gold; red when there is less.</summary>
    protected static string PriceOf(long gold) =>
        gold <= DataManager.instance!.mMyWealth.gold ? Common.ConvertCommaNumber(gold)
            : UICostRow.LackingOnDark + Common.ConvertCommaNumber(gold) + Common.COLOR_END;

    internal static IEnumerable<(int Item, long Amount)> NeedsOf(DesignRow row)
    {
        for (int i = 1; i <= MostNeeds && row.Int("need_code_", i) is not 0 and var item; i++) yield return (item, row.Long("need_value_", i));
    }

    /// <summary>Gold also pays for what the stores lack. Whoever has packs of that in his bag hears of it first.</summary>
    protected void PayNow(IEnumerable<(int Item, long Amount)> needs, Action pay)
    {
        var me = DataManager.instance!;
        bool HasPacks(int item) => ScriptManager.GetResourceItems(ItemCode.ResourceOf(item)).Any(pack => me.GetItemAmount(pack.Int("code")) > 0);
        List<string?> bought =
            [.. needs.Where(n => ItemCode.ResourceOf(n.Item) >= 0 && me.GetInstantResource(n.Item) < n.Amount && HasPacks(n.Item))
                .Select(static n => Common.GetItemName(n.Item))];
        // What is still to be built first is said by the server.
        bool mayBegin = !needs.Any(n => ItemCode.ClassOf(n.Item) == ItemClass.Building && me.GetBuildingLevel(n.Item) < n.Amount);
        if (bought.Count == 0 || !mayBegin) pay();
        else ShowMessageNotice(Game.Text("gold_for_packs", string.Join(", ", bought)), Panel_MessageDialog.MessageType.YESNO, () => pay());
    }

    protected void CloseAccel()
    {
        _panel_Accel.OrNone()?.Node.Destroy();
        _panel_Accel = null;
    }

    public void OnClickClose() => PopUpManager.GoBack();

    public void OnClickSpeedUp()
    {
        if (!IsWorking) return;
        CloseAccel();
        _panel_Accel = Stage.Templates.Create<Panel_AccelItemUse>("Panel_AccelItemUse", Node);
        if (_panel_Accel == null) return;
        _panel_Accel.AccelPos = Panel_AccelItemUse.ACCELPOS.ACCELPOS_BOTTOM;
        if (_goChoice != null) _panel_Accel.Replaces = UIRect.Of(_goChoice);
        _panel_Accel.SetItemstore(_curTaskInfo!.task_uid, AbilityCode.SpeedUp, _btnSpeedUp ?? Node);
    }

    public virtual void OnClickCompleteNow()
    {
        if (IsWorking) Ask<INSTANT_COMPLETE_TASK_RES>(new INSTANT_COMPLETE_TASK_REQ { task_uid = _curTaskInfo!.task_uid }, _ => OnWorkEnded());
    }

    public void OnClickCancel()
    {
        if (!IsWorking) return;
        ShowMessageWarning(Game.Text("1318"), Panel_MessageDialog.MessageType.YESNO, () =>
        {
            if (IsWorking) Ask<CANCEL_TASK_RES>(new CANCEL_TASK_REQ { task_uid = _curTaskInfo!.task_uid }, _ => OnWorkEnded());
        });
    }

    protected virtual void OnWorkEnded() => CloseAll();
}
