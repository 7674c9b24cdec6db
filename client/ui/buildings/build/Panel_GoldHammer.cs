namespace Tavrin;

/// <summary>The second builder has too little time for this work: how much he has, how much it takes, and where to hire more.</summary>
public sealed class Panel_GoldHammer : Panel_Base
{
    [FromTemplate] UILabel _lblAddBuilderTime = null!, _lblRequiredTime = null!;

    public override bool StandsAlone => true;

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, null);
    }

    public void SetRequiredTime(int buildingCode, int buildingLevel)
    {
        int seconds = DataManager.instance!.GetBuildingTime(buildingCode, buildingLevel + 1);
        _lblRequiredTime.Text = Common.OnDark($"{Game.Text("1978")}: {Common.COLOR_RED}{Common.ConvertSecToTimeString(seconds)}{Common.COLOR_END}");
        OnFixedStep();
    }

    protected override void OnFixedStep()
    {
        var me = DataManager.instance!;
        ulong end = me.GetBoostAbilityBuff(AbilityCode.AdvancedWorker)?.end_datetime ?? 0;
        _lblAddBuilderTime.Text =
            $"{Game.Text("1977")}: {Common.COLOR_GREEN}{Common.ConvertSecToTimeString(end == 0 ? 0 : (long)end - (long)me.GetDBTimestamp())}{Common.COLOR_END}";
    }

    public void OnClickHire()
    {
        OnClose();
        OfferWorkers();
    }

    /// <summary>Puts a second builder to work who is paid already, the one for the shortest time first, or opens the packages that hire one.</summary>
    internal static void OfferWorkers()
    {
        var workers = UIGoldPackage_10.Workers;
        if (workers.FirstOrDefault(static item => DataManager.instance!.GetItemAmount(item) > 0) is not 0 and var paid)
            SceneBase.OpenMessage(Game.Text("hud_second_builder"), Game.Text("use_now", Common.GetItemName(paid)), Panel_MessageDialog.MessageType.YESNO,
                () => Network.instance?.Send(new USE_ITEM_REQ { item_code = paid, item_amount = 1 }));
        else Panel_GoldPackage.Open()?.mFilterItemCode.AddRange(workers);
    }
}
