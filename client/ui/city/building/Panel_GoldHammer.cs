namespace Tavrin;

/// <summary>The second builder has too little time for this work: how much he has, how much it takes, and where to hire more.</summary>
public sealed class Panel_GoldHammer : Panel_Base
{
    const int WorkerItems = 5;

    [FromTemplate] UILabel _lblAddBuilderTime = null!, _lblRequiredTime = null!;

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, null);
    }

    public void SetRequiredTime(int buildingCode, int buildingLevel)
    {
        int seconds = DataManager.instance!.GetBuildingTime(buildingCode, buildingLevel + 1);
        _lblRequiredTime.Text = $"{Game.Text("1978")}: {Common.COLOR_RED}{Common.ConvertSecToTimeString(seconds)}{Common.COLOR_END}";
        OnFixedStep();
    }

    protected override void OnFixedStep()
    {
        var me = DataManager.instance!;
        ulong end = me.GetBoostAbilityBuff(Common.ABILITY_CODE.ABILITY_CODE_ADVANCED_WORKER)?.end_datetime ?? 0;
        _lblAddBuilderTime.Text = $"{Game.Text("1977")}: {Common.COLOR_GREEN}{Common.ConvertSecToTimeString(end == 0 ? 0 : (long)end - (long)me.GetDBTimestamp())}{Common.COLOR_END}";
    }

    public void OnClickHire()
    {
        OnClose();
        OfferWorkers();
    }

    /// <summary>Opens the packages that hire the second builder.</summary>
    internal static void OfferWorkers() =>
        Panel_GoldPackage.Open()?.mFilterItemCode.AddRange(
            Enumerable.Range(ItemCode.AdvancedWorker1, WorkerItems));
}
