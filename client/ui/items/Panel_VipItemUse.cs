namespace Tavrin;

/// <summary>VIP points, or time in which VIP works.</summary>
public sealed class Panel_VipItemUse : Panel_OneItemUse
{
    public enum TYPE { VIP_POINT, VIP_ACTIVATION }

    bool prolongs;

    /// <summary>With points one looks on while the level rises.</summary>
    public override bool StandsAlone => prolongs;

    public void SetInfo(TYPE type)
    {
        prolongs = type == TYPE.VIP_ACTIVATION;
        SetItemsWith(type == TYPE.VIP_POINT ? AbilityCode.VipPoint : AbilityCode.VipActivationTime, static rows => rows.FirstOrDefault());
    }
}
