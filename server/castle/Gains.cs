using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Handing out what chests, quests and gifts hold: resources, items, equipment and heroes, told apart by their codes.</summary>
internal static class Gains
{
    /// <summary>What the numbered reward columns of a design row name.</summary>
    public static List<(int Code, int Amount)> Of(DesignRow row, string codes = "reward_", string amounts = "count_")
    {
        var gains = new List<(int, int)>();
        for (int n = 1; row.Has(codes, n); n++)
            if (row.Int(codes, n) != 0 && row.Int(amounts, n) > 0) gains.Add((row.Int(codes, n), row.Int(amounts, n)));
        return gains;
    }

    /// <summary>Gains as players see them listed.</summary>
    public static List<ITEM_BRIEF_INFO> Show(IEnumerable<(int Code, int Amount)> gains) =>
        [.. gains.Select(gain => new ITEM_BRIEF_INFO { item_code = gain.Code, item_amount = gain.Amount })];

    public static void Give(Castle castle, ITEM_BRIEF_INFO gift, Turn turn) => Give(castle, [(gift.item_code, gift.item_amount)], turn);

    /// <param name="fromChest">The player sees the opened chest, else the gained things fly to their place.</param>
    public static void Give(Castle castle, IReadOnlyCollection<(int Code, int Amount)> gains, Turn turn, bool fromChest = false)
    {
        long[] stock = new long[Resource.Count + 1];
        var items = new List<ITEM_INFO>();
        var pieces = new List<EQUIP_INFO>();
        foreach (var (code, amount) in gains)
        {
            if (code == ItemCode.Gold) stock[Resource.Gold] += amount;
            else if (ItemCode.ResourceOf(code) is >= 0 and var resource) stock[resource] += amount;
            else if (ItemCode.ClassOf(code) == ItemClass.Equipment) pieces.Add(Inventory.AddPiece(castle, code, amount));
            else if (ItemCode.ClassOf(code) == ItemClass.Hero) Heroes.Recruit(castle, code, amount, turn);
            else items.Add(Inventory.Add(castle, code, amount, turn));
        }
        if (stock.Any(amount => amount > 0))
            Stores.Gain(castle, Stores.Resources(resource => stock[resource], stock[Resource.Gold]), turn);
        if (items.Count + pieces.Count > 0)
            Inventory.Tell(castle, items, pieces, turn, fromChest);
        // The opened chest lists what goes into the bag; heroes and resources out of it are gains like any other.
        var shown = fromChest ? [.. gains.Where(gain => !GoesIntoBag(gain.Code))] : gains;
        if (shown.Count > 0)
            turn.Push(castle.Uid, new GAIN_ITEMS_NOTI { uid = castle.Uid, items = Show(shown) });
    }

    /// <summary>Resources that come to the castle from outside; the player sees them fly into the stores.</summary>
    public static void Give(Castle castle, WEALTH_INFO load, Turn turn)
    {
        var amounts = load.Amounts();
        var gains = Enumerable.Range(0, Resource.Count + 1)
            .Select(resource => (Code: ItemCode.Food + resource, Amount: resource == Resource.Gold ? load.gold : amounts[resource]))
            .Where(one => one.Amount > 0).Select(one => (one.Code, (int)Math.Min(one.Amount, int.MaxValue))).ToList();
        if (gains.Count == 0) return;
        Stores.Gain(castle, load, turn);
        turn.Push(castle.Uid, new GAIN_ITEMS_NOTI { uid = castle.Uid, items = Show(gains) });
    }

    private static bool GoesIntoBag(int code) => code != ItemCode.Gold && ItemCode.ResourceOf(code) < 0 && ItemCode.ClassOf(code) != ItemClass.Hero;
}
