using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>What a design row asks for before something can begin: resources, other buildings, items.</summary>
internal static class Needs
{
    /// <summary>Its resources, which are paid; the rest is only looked at by <see cref="Check"/>.</summary>
    public static WEALTH_INFO Cost(DesignRow row)
    {
        long[] resources = new long[Resource.Count];
        foreach (var (code, value) in Of(row))
        {
            if (ItemCode.ResourceOf(code) is >= 0 and var resource)
                resources[resource] += value;
        }
        return Stores.Resources(resource => resources[resource]);
    }

    /// <exception cref="RefusedException">A building is missing or too low, or an item is missing.</exception>
    public static void Check(DesignRow row, Castle castle, Turn turn)
    {
        foreach (var (code, value) in Of(row))
        {
            if (ItemCode.ClassOf(code) == ItemClass.Building)
                turn.Require(castle.Buildings.Exists(one => one.building_code == code && one.level >= value), ERRCODE.FAIL_NEED_BUILDING);
            else if (ItemCode.ResourceOf(code) < 0)
                turn.Require(Inventory.Count(castle, code) >= value, ERRCODE.FAIL_NO_ITEM);
        }
    }

    private static IEnumerable<(int Code, long Value)> Of(DesignRow row)
    {
        for (int n = 1; n <= 8 && row.Has("need_code_", n) && row.Int("need_code_", n) != 0; n++)
            yield return (row.Int("need_code_", n), row.Long("need_value_", n));
    }
}
