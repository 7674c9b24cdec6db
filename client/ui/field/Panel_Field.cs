namespace Tavrin;

/// <summary>A screen over the world map. While it is open the map's arrow home is out of sight.</summary>
public abstract class Panel_Field : Panel_Base
{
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
