namespace Tavrin;

/// <summary>A screen over the world map. While it is open the map's arrow home is out of sight.</summary>
public abstract class Panel_Field : Panel_Base
{
    [FromTemplate] UILabel? _lblMarchLimit;

    protected override void OnStart()
    {
        base.OnStart();
        GameFieldManager.Instance?.HideObject(false);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (!Stage.Quitting) GameFieldManager.Instance?.HideObject(true);
    }

    /// <summary>How many marches are out, in red when no other can leave.</summary>
    protected override void OnRefresh()
    {
        if (_lblMarchLimit == null || DataManager.instance is not { } me) return;
        int away = me.mMyMarchTasks.Values.Count(static march => march.TakesSlot()), limit = (int)me.GetAbility(AbilityCode.MarchLimit, 0);
        _lblMarchLimit.Text = Common.OnParchment(away < limit ? $"{away}/{limit}" : $"{Common.COLOR_RED}{away}{Common.COLOR_END}/{limit}");
    }

    public void OnClickClose() => PopUpManager.GoBack();

    /// <summary>Marching ends the castle's protection: the player is asked before.</summary>
    protected void WithoutProtection(MARCH_TYPE type, Action send)
    {
        bool hostile = type is MARCH_TYPE.MARCH_TYPE_ATTACK or MARCH_TYPE.MARCH_TYPE_SPY;
        if (hostile && DataManager.instance!.GetBoostBuff(BoostCode.Protection) != null)
            ShowMessageWarning(Game.Text("1582"), Panel_MessageDialog.MessageType.YESNO, () => send());
        else send();
    }
}
