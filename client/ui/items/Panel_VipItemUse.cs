namespace Tavrin;

/// <summary>VIP points, or time in which VIP works.</summary>
public sealed class Panel_VipItemUse : Panel_OneItemUse
{
    public enum TYPE { VIP_POINT, VIP_ACTIVATION }

    public void SetInfo(TYPE type) =>
        SetItemsWith(type == TYPE.VIP_POINT ? AbilityCode.VipPoint : AbilityCode.VipActivationTime, static rows => rows.FirstOrDefault());
}
