/*
 * Sells items for gold and carries out their effects. Use takes the items from the inventory and
 * BuyAndUse takes their price instead, without putting them into the bag; both then go to Apply.
 * Apply chooses the effect by item_type first and, for types without a case of their own, by
 * ability_1. RowOf checks the amount and finds the design row that price and effect are read from.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Buying items, and what they do when used.</summary>
public static class Items
{
    /// <summary>
    /// Values of the item_type column that Apply handles before it looks at any ability.
    /// </summary>
    private const int Boost = 2, Chest = 3, Package = 4;

    public static USE_ITEM_RES Use(USE_ITEM_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var row = RowOf(request.item_code, request.item_amount, turn);
        Inventory.Take(castle, request.item_code, request.item_amount, turn);
        Apply(castle, row, request.item_amount, request.param_value, turn);
        return new();
    }

    public static BUY_ITEM_RES Buy(BUY_ITEM_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        Pay(castle, RowOf(request.item_code, request.item_amount, turn), request.item_amount, turn);
        Inventory.Give(castle, request.item_code, request.item_amount, turn);
        return new();
    }

    public static BUY_AND_USE_ITEM_RES BuyAndUse(BUY_AND_USE_ITEM_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var row = RowOf(request.item_code, request.item_amount, turn);
        Pay(castle, row, request.item_amount, turn);
        Apply(castle, row, request.item_amount, request.param_value, turn);
        return new();
    }

    public static SPEED_UP_TASK_RES SpeedUp(SPEED_UP_TASK_REQ request, Turn turn)
    {
        // An unknown code gives null here, which equals no ability, so it is refused like an item
        // of another kind.
        turn.Require(turn.Tables.Item((int)request.item_code)?.Int("ability_1") == AbilityCode.SpeedUp, ERRCODE.FAIL_NO_ITEM);
        // The task's uid travels as param_value and reaches Apply as the target.
        Use(new() { item_code = (int)request.item_code, item_amount = request.item_amount, param_value = request.task_uid }, turn);
        return new();
    }

    /// <summary>Takes an item, or its price when the player has none.</summary>
    internal static void TakeOrPay(Castle castle, int item, Turn turn)
    {
        // An item that is neither held nor for sale is refused by Pay.
        if (Inventory.Count(castle, item) > 0) Inventory.Take(castle, item, 1, turn);
        else Pay(castle, RowOf(item, 1, turn), 1, turn);
    }

    private static DesignRow RowOf(int item, int amount, Turn turn)
    {
        // Price and effect are multiplied by this amount, so it must be at least 1: a negative one
        // would turn the price around.
        turn.Require(amount is >= 1 and <= ItemRules.MostAtOnce, ERRCODE.FAIL_INVALID_PARAMETER);
        return turn.Tables.Item(item) ?? throw new RefusedException(ERRCODE.FAIL_NO_ITEM);
    }

    private static void Pay(Castle castle, DesignRow row, int amount, Turn turn)
    {
        // An item without a cost above 0 is not for sale, rather than free.
        turn.Require(row.Int("cost") > 0, ERRCODE.FAIL_INVALID_PARAMETER);
        Stores.Pay(castle, new() { gold = row.Long("cost") * amount }, turn);
    }

    /// <summary>
    /// The target is the uid of a task, a hero or a march, depending on the ability; the other
    /// effects ignore it.
    /// </summary>
    private static void Apply(Castle castle, DesignRow row, int amount, ulong target, Turn turn)
    {
        int code = row.Int("code");
        switch (row.Int("item_type"))
        {
            case Boost: Boosts.Start(castle, row, amount, turn); return;
            case Chest: Open(castle, code, amount, turn); return;
            case Package:
                // A package line of 5 pieces opened 3 times gives 15.
                Gains.Give(castle, [.. turn.Tables.Contents(TableNames.ItemPackage, $"{code}").Select(c => (c.Item, c.Amount * amount))], turn);
                return;
        }
        // The effect happens once with the sum: 3 items worth 500 each work as one of 1500.
        long value = row.Long("value_1") * amount;
        switch (row.Int("ability_1"))
        {
            // The distance from Food is the index of the resource, so Food itself is 0; all others
            // get nothing.
            case >= AbilityCode.Food and <= AbilityCode.Silver and var resource:
                Stores.Gain(castle, Stores.Resources(r => r == resource - AbilityCode.Food ? value : 0), turn);
                break;
            case AbilityCode.SpeedUp:
                Tasks.Hurry(castle, Tasks.Find(castle, target), (ulong)value, turn);
                DailyQuests.Count(castle, DailyQuest.UseSpeedUps, amount, turn);
                break;
            case AbilityCode.AddHeroXp: Heroes.Teach(castle, target, value, turn); break;
            case AbilityCode.RestoreHeroHp: HeroHealth.Mend(castle, Heroes.Find(castle, target), value, turn); break;
            case AbilityCode.Energy: Energy.Add(castle, (int)value, turn); break;
            case AbilityCode.VipPoint:
                // At the highest level further points are refused instead of being used up.
                turn.Require(castle.Dominion.vip_level < VipRules.MaxLevel, ERRCODE.FAIL_NOTHING_CHANGED);
                Vip.AddPoints(castle, value, turn);
                break;
            case AbilityCode.VipActivationTime: Vip.Prolong(castle, (ulong)value, turn); break;
            case AbilityCode.MarchSpeedUp:
                Marches.Hurry(castle, target, value, turn);
                DailyQuests.Count(castle, DailyQuest.UseSpeedUps, amount, turn);
                break;
            // Nobody loses an item that only counts by being there.
            default: throw new RefusedException(ERRCODE.FAIL_INVALID_PARAMETER);
        }
    }

    /// <summary>Each chest gives one of its lines, each as likely as the others.</summary>
    private static void Open(Castle castle, int chest, int amount, Turn turn)
    {
        var lines = turn.Tables.Contents(TableNames.ChestData, $"{chest}").ToArray();
        // With no lines there is nothing to draw, and the indexing below would fail.
        turn.Require(lines.Length > 0, ERRCODE.FAIL_INVALID_PARAMETER);
        // Each chest draws anew, so a line can come up repeatedly, and equal items are summed:
        // draws of 10, 10 and 5 of one item become a single entry of 25. ToList fixes the result,
        // as Gains.Give goes through it more than once and must not draw again.
        var found = Enumerable.Range(0, amount).Select(_ => lines[turn.Random.Next(lines.Length)])
            .GroupBy(line => line.Item).Select(g => (Code: g.Key, Amount: g.Sum(line => line.Amount))).ToList();
        Gains.Give(castle, found, turn, fromChest: true);
    }
}
