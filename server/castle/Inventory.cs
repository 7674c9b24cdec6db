using Tavrin.Packet;

namespace Server;

/// <summary>The items and pieces of equipment a player holds.</summary>
public static class Inventory
{
    public static GET_MY_INVENTORY_RES List(GET_MY_INVENTORY_REQ request, Turn turn) => new() { items = turn.Castle.Items };

    public static int Count(Castle castle, int item) => castle.Items.Find(one => one.item_code == item)?.item_amount ?? 0;
    public static int CountPieces(Castle castle, int piece) => castle.Equips.Find(one => one.equip_code == piece)?.amount ?? 0;

    /// <summary>What came while the player was away is marked as new until he leaves again; what comes while he plays he marks himself.</summary>
    public static void Show(Entering entering, Turn turn) =>
        entering.Answer.num_inventory = new() { num = [entering.Castle.Items.Exists(item => item.item_state != 0) ? 1 : 0] };

    public static void Hear(PlayerLeft left, Turn turn) => turn.CastleOf(left.Uid).Items.ForEach(item => item.item_state = 0);

    /// <exception cref="RefusedException">The player holds fewer.</exception>
    public static void Take(Castle castle, int item, int amount, Turn turn)
    {
        turn.Require(amount > 0 && Count(castle, item) >= amount, ERRCODE.FAIL_NO_ITEM);
        Tell(castle, [Add(castle, item, -amount, turn)], [], turn);
    }

    public static void Give(Castle castle, int item, int amount, Turn turn) => Tell(castle, [Add(castle, item, amount, turn)], [], turn);

    /// <summary>Adds to what is held, or takes away; the caller tells the player.</summary>
    /// <returns>The item with its new total.</returns>
    public static ITEM_INFO Add(Castle castle, int item, int amount, Turn turn)
    {
        var held = castle.Items.Find(one => one.item_code == item);
        if (held == null) castle.Items.Add(held = new() { item_uid = turn.NewUid(), item_code = item });
        held.item_amount = checked(held.item_amount + amount);
        if (amount > 0 && !turn.IsPlaying(castle.Uid)) held.item_state = 1;
        if (held.item_amount == 0) castle.Items.Remove(held);
        return held;
    }

    /// <returns>The piece with the change, not the total: that is how players hear of equipment.</returns>
    public static EQUIP_INFO AddPiece(Castle castle, int piece, int amount)
    {
        var held = castle.Equips.Find(one => one.equip_code == piece);
        if (held == null) castle.Equips.Add(held = new() { equip_code = (uint)piece });
        held.amount = checked(held.amount + amount);
        if (held.amount == 0) castle.Equips.Remove(held);
        return new() { equip_code = (uint)piece, amount = amount };
    }

    public static void Tell(Castle castle, List<ITEM_INFO> items, List<EQUIP_INFO> pieces, Turn turn, bool fromChest = false) =>
        turn.Push(castle.Uid, new UPDATE_ITEM_NOTI { uid = castle.Uid, items = items, equips = pieces, from_chest = fromChest ? 1 : 0 });
}
