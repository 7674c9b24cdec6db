namespace Tavrin;

/// <summary>What one view asks of others: open this, slide away. Whatever shows the player's state reads it in its <c>OnRefresh</c>.</summary>
public static partial class TavrinEventSystem
{
    public enum eMessageType
    {
        BUILDING_UPGRADE, RESOURCE_BUY_OPEN, DEPOSIT_COMPLATE, GUILD, TASK_HIDE, BUILDING_GROUND, DEPOSIT_MATURITY, COLLIDER_TOGGLE,
        MENUTOOGLE, CLICKTIP, RECOMMENDQUEST,
    }

    public abstract class Message(eMessageType name)
    {
        public readonly eMessageType MessageName = name;
    }

    public interface Listener
    {
        /// <summary>True lets the message go on to the next listener.</summary>
        bool OnEvent(Message msg);
    }

    /// <summary>Delivers at once, in order of registration, until a listener answers false.</summary>
    public static class Handler
    {
        static readonly Dictionary<eMessageType, List<Listener>> _listeners = [];

        public static void RegListner(Listener listener, params ReadOnlySpan<eMessageType> types)
        {
            foreach (var type in types)
            {
                if (!_listeners.TryGetValue(type, out var list)) _listeners[type] = list = [];
                if (!list.Contains(listener)) list.Add(listener);
            }
        }

        public static void RemoveListner(Listener listener)
        {
            foreach (var list in _listeners.Values) list.Remove(listener);
        }

        public static void Broadcast(Message msg)
        {
            // Nothing to upgrade yet: lead the player to a plot where it can be built.
            if (msg is BuildingUpgradeMessage up && DataManager.instance?.GetBuildingTask(up.buildingcode) == null)
                msg = new BuildingGroundMessage(!BuildingCode.IsResourceBuilding(up.buildingcode), up.buildingcode);
            if (!_listeners.TryGetValue(msg.MessageName, out var list)) return;
            foreach (var l in list.ToArray()) if (l.Alive() && !l.OnEvent(msg)) return;
        }
    }
}
