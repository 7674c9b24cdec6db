namespace Tavrin;

/// <summary>Sends troops to stand in the castle of a guild mate.</summary>
public sealed class Panel_SupportTroops : Panel_Troops
{
    /// <summary>To be called right after the screen is made.</summary>
    public void SetTileInfo(FIELD_OBJECT_INFO tileInfo, MARCH_TYPE marchType, int rallyTimeType, ulong joinRallyUID) =>
        (_tileInfo, _MarchType) = (tileInfo, marchType);

    protected override void OnStart()
    {
        base.OnStart();
        AskForRoom(static castle => castle.max_value);
    }

    public void OnClickMarch()
    {
        if (chooser.Choice.Troops is { Count: > 0 } troops) Go<START_MARCH_RES>(Order(troops));
    }
}
