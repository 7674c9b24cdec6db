using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Resources, gold and what is paid with them. Every change reaches the player as a push.</summary>
internal static class Stores
{
    public static Wealth Amounts(this WEALTH_INFO wealth) => new(wealth.food, wealth.wood, wealth.stone, wealth.iron, wealth.silver);

    /// <summary>The way back: a record with an amount of each resource.</summary>
    public static WEALTH_INFO Resources(Func<int, long> amount, long gold = 0) => new()
    {
        food = amount(Resource.Food), wood = amount(Resource.Wood), stone = amount(Resource.Stone), iron = amount(Resource.Iron),
        silver = amount(Resource.Silver), gold = gold,
    };

    /// <summary>Food per hour that the castle's troops eat.</summary>
    public static float Upkeep(Castle castle, PlayerRules rules) => rules.TotalUpkeep(castle.Troops.Counted());

    /// <summary>What there is in this second, for somebody who only looks: his client still counts from the amounts it was last told.</summary>
    public static Wealth Count(Castle castle, Turn turn) => Count(castle, [.. castle.WealthParts], turn);

    private static Wealth Count(Castle castle, float[] parts, Turn turn)
    {
        var rules = turn.RulesOf(castle);
        var stock = rules.Project(castle.Wealth.Amounts(), Upkeep(castle, rules), castle.Dominion.last_check_datetime, turn.Now, parts);
        return castle.IsNeighbour ? NeighbourTown.Spend(stock, rules) : stock;
    }

    /// <summary>Brings the stock up to this second; production counts from here on. Its owner has to be told.</summary>
    public static void Settle(Castle castle, Turn turn)
    {
        var stock = Count(castle, castle.WealthParts, turn);
        castle.Wealth = Resources(resource => stock[resource], castle.Wealth.gold);
        // An event that failed is tried again after the next start, with its own time: what was made since is counted already.
        castle.Dominion.last_check_datetime = Math.Max(castle.Dominion.last_check_datetime, turn.Now);
    }

    /// <exception cref="RefusedException">There is too little of a resource or of gold.</exception>
    public static void Pay(Castle castle, WEALTH_INFO cost, Turn turn)
    {
        Take(castle, cost, turn);
        if (cost.gold > 0) Quests.Count(castle, QuestKind.GoldUsed, cost.gold, turn);
    }

    /// <summary>Like <see cref="Pay"/> for what may come back: no quest takes it for spent.</summary>
    /// <exception cref="RefusedException">There is too little of a resource or of gold.</exception>
    public static void Take(Castle castle, WEALTH_INFO cost, Turn turn)
    {
        Settle(castle, turn);
        var left = Sum(castle.Wealth, cost, -1);
        turn.Require(left is { food: >= 0, wood: >= 0, stone: >= 0, iron: >= 0, silver: >= 0 }, ERRCODE.FAIL_NO_RESOURCE);
        turn.Require(left.gold >= 0, ERRCODE.FAIL_NO_GOLD);
        Set(castle, left, turn);
    }

    /// <summary>Whether there are resources enough. It settles nothing, so nobody has to be told.</summary>
    public static bool Suffice(Castle castle, WEALTH_INFO cost, Turn turn)
    {
        Wealth stock = Count(castle, turn), needed = cost.Amounts();
        return Enumerable.Range(0, Resource.Count).All(resource => stock[resource] >= needed[resource]);
    }

    /// <summary>Takes what is there of a cost; gold pays for the shortfall and for having it done at once.</summary>
    /// <param name="price">What that is in gold, by what is in the stores.</param>
    public static void PayWithGold(Castle castle, WEALTH_INFO cost, Func<Wealth, long> price, Turn turn)
    {
        Settle(castle, turn);
        Wealth stock = castle.Wealth.Amounts(), needed = cost.Amounts();
        Pay(castle, Resources(resource => Math.Min(needed[resource], stock[resource]), price(stock)), turn);
    }

    public static void Gain(Castle castle, WEALTH_INFO gain, Turn turn)
    {
        Settle(castle, turn);
        Set(castle, Sum(castle.Wealth, gain, 1), turn);
    }

    private static void Set(Castle castle, WEALTH_INFO wealth, Turn turn)
    {
        bool goldMoved = castle.Wealth.gold != wealth.gold;
        castle.Wealth = wealth;
        turn.Push(castle.Uid, new WEALTH_UPDATE_NOTI { uid = castle.Uid, last_check_datetime = turn.Now, wealth = wealth });
        if (goldMoved)
            turn.Push(castle.Uid, new GOLD_UPDATE_NOTI { uid = castle.Uid, gold = (ulong)wealth.gold });
    }

    private static WEALTH_INFO Sum(WEALTH_INFO one, WEALTH_INFO other, int sign) => checked(new()
    {
        food = one.food + sign * other.food,
        wood = one.wood + sign * other.wood,
        stone = one.stone + sign * other.stone,
        iron = one.iron + sign * other.iron,
        silver = one.silver + sign * other.silver,
        gold = one.gold + sign * other.gold,
    });
}
