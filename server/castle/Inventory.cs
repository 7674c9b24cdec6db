using Tavrin.Packet;

namespace Server;

/// <summary>The items a player holds.</summary>
internal static class Inventory
{
    public static int Count(Castle castle, int item) => castle.Items.Find(one => one.item_code == item)?.item_amount ?? 0;

    /// <exception cref="RefusedException">The player holds fewer.</exception>
    public static void Take(Castle castle, int item, int amount, Turn turn)
    {
        turn.Require(amount > 0 && Count(castle, item) >= amount, ERRCODE.FAIL_NO_ITEM);
        Change(castle, item, -amount, turn);
    }

    public static void Give(Castle castle, int item, int amount, Turn turn) => Change(castle, item, amount, turn);

    private static void Change(Castle castle, int item, int amount, Turn turn)
    {
        var held = castle.Items.Find(one => one.item_code == item);
        if (held == null)
            castle.Items.Add(held = new() { item_uid = turn.NewUid(), item_code = item });
        held.item_amount = checked(held.item_amount + amount);
        if (held.item_amount == 0)
            castle.Items.Remove(held);
        turn.Push(castle.Uid, new UPDATE_ITEM_NOTI { uid = castle.Uid, items = [held] });
    }
}
