/*
 * Offers one box per tier of the chosen troop type and trains the selected one in an amount set by
 * the picker. BuildTroops makes the boxes and selects the highest unlocked one; Select loads its
 * cost for one troop into mNeedValue and sets the picker's range. The picker then drives
 * ShowAmount, while OnRefresh renews costs, time, gold price and the running task. Both buttons
 * end in Train, the gold one by way of PayNow. Code and mAmount are read afresh on each use, so
 * selection and picker are the only state behind a request.
 */
namespace Tavrin;

/// <summary>The barrack: choose a kind of troop and an amount, and train them in their time or at once for gold.</summary>
public sealed partial class UIPopUpTrainTroops : Panel_Work
{
    [FromTemplate] UITabs _tabs = null!;
    [FromTemplate("TroopsTable")] UITable mTroopsTable = null!;
    [FromTemplate("lblTime")] UILabel mTrainTime = null!;
    [FromTemplate("lblGold")] UILabel mTrainNowGold = null!;
    [FromTemplate("lblName")] UILabel mTroopName = null!;
    [FromTemplate("iconTroop")] UITexture mIconTroop = null!;
    [FromTemplate("CostList")] UICostList mTrainResourceCost = null!;
    [FromTemplate] UIAmountInput picker = null!;
    [FromTemplate("TroopStats")] UITroopStats stats = null!;
    [FromTemplate] UILabel _lblGainPower = null!;
    [FromTemplate] UILabel _lblGainUpkeep = null!;
    [FromTemplate] UILabel _lblMost = null!;
    [FromTemplate] UIExtendButton _btnTrain = null!;
    [FromTemplate] UIExtendButton _btnTrainNow = null!;
    [FromTemplate] BoxTroop _curBoxTroop = null!;

    readonly List<BoxTroop> mTroops = [];
    BoxTroop? mSelectedTroop;
    /// <summary>
    /// The cost of one troop, indexed by resource; it is multiplied by the amount only where it is
    /// shown. All zeros until a box is selected.
    /// </summary>
    float[] mNeedValue = new float[Resource.Count];

    int mAmount => (int)picker.Amount;
    /// <summary>
    /// 0 while nothing is selected.
    /// </summary>
    int Code => mSelectedTroop?.GetTroopCode() ?? 0;

    protected override void OnStart()
    {
        base.OnStart();
        picker.Changed = ShowAmount;
        FindWork();
        BuildTroops();
    }

    void FindWork()
    {
        // This runs at every refresh, so the box is filled only when the task's uid differs from
        // the one before. When a task ends the box keeps its last troop.
        var before = _curTaskInfo;
        _curTaskInfo = DataManager.instance?.GetTrainingTroopTaskInfo();
        if (_curTaskInfo is { } task && task.task_uid != before?.task_uid) _curBoxTroop.SetTroopCode(task.task_slot, task.task_value);
    }

    protected override void OnRefresh()
    {
        if (DataManager.instance is not { } me) return;
        ShowCosts();
        mTrainTime.Text = Common.ConvertSecToTimeString(me.GetTrainingTime(Code, mAmount));
        mTrainNowGold.Text = PriceOf(me.GetInstantTrainingCost(Code, mAmount));
        foreach (var box in mTroops) box.RefreshAmount();
        // The task is looked up again before the picker's lock is set and the work is shown.
        FindWork();
        picker.Unlocked = !IsWorking;
        ShowWork();
    }

    /// <summary>Gold also pays for what the stores lack, so only the work in its own time looks out of reach.</summary>
    void ShowCosts() => _btnTrain.isGrayEnabled = !mTrainResourceCost.Show(mNeedValue, mAmount);

    void BuildTroops()
    {
        mSelectedTroop = null;
        mTroopsTable.Node.ClearChildren();
        mTroops.Clear();
        BoxTroop? highest = null;
        // Tiers go upwards, so the last unlocked box is the highest: with tiers 1 to 3 open and 4
        // locked, tier 3 gets selected. With all locked nothing is selected, and Train does
        // nothing.
        for (int tier = 1; tier <= Common.Const.NUM_TROOP_TIER; tier++)
        {
            if (Stage.Templates.Create<BoxTroop>("boxTroop", mTroopsTable.Node) is not { } box) continue;
            box.SetTroopCode(Common.MakeTroopCode((int)_tabs.Chosen<Common.TROOP_TYPE>(), tier), -1);
            box.SetTroopClickAction(OnClickTroop);
            mTroops.Add(box);
            if (!box.IsLocked()) highest = box;
        }
        if (highest != null) Select(highest);
        mTroopsTable.RepositionNow = true;
    }

    void Select(BoxTroop box)
    {
        // Must come first, because Code reads it in the lines below. The other boxes are not
        // deselected here: after BuildTroops they are new, and OnClickTroop does it itself.
        mSelectedTroop = box;
        box.SetSelect(true);
        var me = DataManager.instance!;
        mNeedValue = me.GetTrainingCost(Code);
        mTroopName.Text = Game.Text(ScriptManager.GetUnit(Code)?.Text("name_code") ?? "");
        mIconTroop.MainTexture = Common.GetTroopBigTexture(Code);
        stats.Show(Code);
        int most = me.GetTrainingAmount(Code);
        // Starts at what the stores can pay for but lets the player go up to the full order, as
        // gold can cover the rest.
        picker.Set(Affordable(most), most, 0);
        ShowAmount();
        ShowCosts();
    }

    /// <summary>What the stores pay for, up to one full order.</summary>
    long Affordable(long amount)
    {
        // The scarcest resource decides. For an order of 500 at 20 of one resource with 3,000 in
        // store, and 30 of another with 6,000, the limits are 150 and 200, so the result is 150.
        // Resources that cost nothing are skipped, which also avoids dividing by zero.
        for (int i = 0; i < Resource.Count; i++)
            if (mNeedValue[i] > 0) amount = Math.Min(amount, (long)MathF.Floor(DataManager.instance!.GetResource(i) / mNeedValue[i]));
        return amount;
    }

    void ShowAmount()
    {
        var unit = ScriptManager.GetUnit(Code);
        // Widened to long before multiplying, since power times amount could overflow an int.
        _lblGainPower.Text = "+" + Common.ConvertCommaNumber((long)(unit?.Int("power") ?? 0) * mAmount);
        _lblGainUpkeep.Text = Common.ConvertCommaNumber((double)DataManager.instance!.GetUpkeep(Code, mAmount));
        _lblMost.Text = Common.ConvertCommaNumber(picker.Max);
        _btnTrain.isEnabled = _btnTrainNow.isEnabled = mAmount != 0;
    }

    public void OnClickTroop(BoxTroop troop)
    {
        // A locked box leaves the selection alone and offers the way to its research instead.
        if (troop.IsLocked())
        {
            ShowMessageNotice(Game.Text("1504"), Panel_MessageDialog.MessageType.YESNO, () => GoToResearch(troop));
            return;
        }
        foreach (var other in mTroops) other.SetSelect(false);
        Select(troop);
    }

    static void GoToResearch(BoxTroop troop)
    {
        var row = ScriptManager.SearchResearch(AbilityCode.UnlockOf(troop.TroopTier, troop.TroopType));
        var academy = PopUpManager.CreatePopUp<Panel_Academy>("Panel_Academy", true, 1);
        // Without a matching research row the academy still opens, just not at a particular skill.
        if (row != null) academy?.DirectConnnectSkill(row);
    }

    public void OnClickTrain() => Train(TRAIN_TYPE.TRAIN_TYPE_NORMAL);
    public void OnClickTrainNow()
    {
        // Turns the cost of one troop into totals per item: index 2 at 1.5 each for 100 troops
        // becomes Food + 2 with 150. This relies on the item codes following Food in the same
        // order as the resources.
        if (mSelectedTroop != null)
            PayNow(DataManager.instance!.GetTrainingCost(Code).Select((one, i) => (ItemCode.Food + i, (long)(one * mAmount))),
                () => Train(TRAIN_TYPE.TRAIN_TYPE_NOW));
    }

    void Train(TRAIN_TYPE type)
    {
        // Troop and amount are taken when this runs, not when PayNow was called, so both are
        // checked here again.
        if (mSelectedTroop != null && mAmount > 0)
            AskOnce<TRAIN_TROOP_RES>(new TRAIN_TROOP_REQ { troop_code = (uint)Code, amount = mAmount, type = (int)type }, _ => OnWorkEnded());
    }
}
