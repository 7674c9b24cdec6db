namespace Tavrin;

/// <summary>The messages of the bus, one class per kind.</summary>
public static partial class TavrinEventSystem
{
    public sealed class BuildingUpgradeMessage(object? source, int buildingcode) : Message(source, eMessageType.BUILDING_UPGRADE)
    {
        public readonly int buildingcode = buildingcode;
        /// <summary>Raised by listeners to the highest level that reacted so far.</summary>
        public int buildingLevel;
    }

    public sealed class BuildingGroundMessage(object? source, bool InGround, int need_BuildingCode) : Message(source, eMessageType.BUILDING_GROUND)
    {
        public readonly bool InGround = InGround;
        public readonly int need_BuildingCode = need_BuildingCode;
    }

    public sealed class ResourceBuyOpenMessage(object? source, int buyCode, long need = 0) : Message(source, eMessageType.RESOURCE_BUY_OPEN)
    {
        public readonly int buyCode = buyCode;
        /// <summary>How much there should be in the end.</summary>
        public readonly long need = need;
    }

    public sealed class DepositComplateMessage(object? source) : Message(source, eMessageType.DEPOSIT_COMPLATE);

    public sealed class DepositmaturityMessage(object? source) : Message(source, eMessageType.DEPOSIT_MATURITY);

    /// <summary>A guild has just taken the player in: screens for those without one make way.</summary>
    public sealed class GuildMessage(object? source) : Message(source, eMessageType.GUILD);

    public sealed class TaskHideMessage(object? source, bool show) : Message(source, eMessageType.TASK_HIDE)
    {
        public readonly bool show = show;
    }

    public sealed class ColliderMessage(object? source, bool enable) : Message(source, eMessageType.COLLIDER_TOGGLE)
    {
        public readonly bool enable = enable;
    }

    public sealed class MenuToggleMessage(object? source, bool menuOut) : Message(source, eMessageType.MENUTOOGLE)
    {
        public readonly bool menuOut = menuOut;
    }

    public sealed class ClickTip(bool click) : Message(null, eMessageType.CLICKTIP)
    {
        public readonly bool click = click;
    }

    public sealed class Recommendquest() : Message(null, eMessageType.RECOMMENDQUEST);
}
