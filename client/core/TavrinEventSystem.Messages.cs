namespace Tavrin;

/// <summary>The messages of the bus, one class per kind.</summary>
public static partial class TavrinEventSystem
{
    public sealed class BuildingUpgradeMessage(int buildingcode) : Message(eMessageType.BUILDING_UPGRADE)
    {
        public readonly int buildingcode = buildingcode;
        /// <summary>Raised by listeners to the highest level that reacted so far.</summary>
        public int buildingLevel;
    }

    public sealed class BuildingGroundMessage(bool InGround, int need_BuildingCode) : Message(eMessageType.BUILDING_GROUND)
    {
        public readonly bool InGround = InGround;
        public readonly int need_BuildingCode = need_BuildingCode;
    }

    public sealed class ResourceBuyOpenMessage(int buyCode, long need = 0) : Message(eMessageType.RESOURCE_BUY_OPEN)
    {
        public readonly int buyCode = buyCode;
        /// <summary>How much there should be in the end.</summary>
        public readonly long need = need;
    }

    public sealed class DepositComplateMessage() : Message(eMessageType.DEPOSIT_COMPLATE);

    public sealed class DepositmaturityMessage() : Message(eMessageType.DEPOSIT_MATURITY);

    /// <summary>A guild has just taken the player in: screens for those without one make way.</summary>
    public sealed class GuildMessage() : Message(eMessageType.GUILD);

    public sealed class TaskHideMessage(bool show) : Message(eMessageType.TASK_HIDE)
    {
        public readonly bool show = show;
    }

    public sealed class ColliderMessage(bool enable) : Message(eMessageType.COLLIDER_TOGGLE)
    {
        public readonly bool enable = enable;
    }

    public sealed class MenuToggleMessage(bool menuOut) : Message(eMessageType.MENUTOOGLE)
    {
        public readonly bool menuOut = menuOut;
    }

    public sealed class ClickTip(bool click) : Message(eMessageType.CLICKTIP)
    {
        public readonly bool click = click;
    }

    public sealed class Recommendquest() : Message(eMessageType.RECOMMENDQUEST);
}
