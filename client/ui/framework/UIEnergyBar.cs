namespace Tavrin;

/// <summary>The energy of the player's heroes, when the next point comes, and a way to more.</summary>
public sealed class UIEnergyBar : Component
{
    [FromTemplate] UILabel _lblEnergy = null!, _lblEnergyTime = null!;
    [FromTemplate] UIProgressBar _barEnergy = null!;

    protected override void OnRefresh()
    {
        if (DataManager.instance is not { } me) return;
        _lblEnergy.Text = $"{me.mEnergy}/{me.mMaxEnergy}";
        bool full = me.mEnergy >= me.mMaxEnergy;
        _barEnergy.Value = full ? 1 : (float)me.mEnergy / me.mMaxEnergy;
        long waited = Math.Max((long)(me.GetDBTimestamp() - me.mLastEnergyCheckDateTime), 0);
        _lblEnergyTime.Text = full ? $"{Common.COLOR_GREEN}MAX{Common.COLOR_END}" : Common.ConvertSecToTimeString2((long)me.regenSpeed() - waited);
    }

    /// <summary>Opens the items that give energy beside the bar.</summary>
    public void OnClickAddEnergy()
    {
        var me = DataManager.instance!;
        if (Stage.Templates.Create<Panel_HeroesItemUse>("Panel_HeroesItemUse", SceneBase.FindInstantPanel()) is not { } items) return;
        items.SetInfo(0, Panel_HeroesItemUse.TYPE.HERO_ENERGY, Math.Max(me.mMaxEnergy - me.mEnergy, 0));
        items.SetPosition(_barEnergy.Node.Position);
    }
}
