using Rules;
using Server;
using Tavrin.Packet;

namespace Balance;

/// <summary>A player's time: every touch takes some of it, and who finds nothing to do waits.</summary>
internal sealed class Hand(World world, Diary diary)
{
    /// <summary>Seconds to take a gift, to choose and order something at home, and to find a target on the map and send somebody there.</summary>
    public const int Touch = 5, Order = 12, March = 25;
    private int _left;

    public bool IsFree => _left > 0;
    public int Acts { get; private set; }

    /// <returns>Whether there was anything to do in the minute before.</returns>
    public bool NextMinute()
    {
        bool wasBusy = Acts > 0 || _left < 0;
        _left = Math.Min(_left, 0) + 60;
        Acts = 0;
        return wasBusy;
    }

    /// <summary>One thing done, if there is time for it and the server agrees.</summary>
    public bool Do(string field, int seconds, Action<Turn> act)
    {
        if (!IsFree) return false;
        long before = world.See(Held);
        if (!world.Try(act)) return false;
        diary.Gained(field, world.See(Held) - before);
        _left -= seconds;
        Acts++;
        diary.Did(field, seconds);
        return true;
    }

    /// <summary>All that lies in the stores, by its worth.</summary>
    public static long Held(Turn turn) => Diary.Worth(r => Stores.Count(turn.Castle, turn)[r]);

    public bool Use(string field, int item, int amount, ulong on = 0) =>
        Do(field, Touch, turn => Items.Use(new() { item_code = item, item_amount = amount, param_value = on }, turn));

    public int Owned(int item) => world.See(turn => Inventory.Count(turn.Castle, item));

    /// <summary>The resource of which there is least against a cost, or -1 when there is enough of all.</summary>
    public int Missing(WEALTH_INFO price) => Scarcest(price) is var r && price.Amounts()[r] > world.See(turn => Stores.Count(turn.Castle, turn))[r] ? r : -1;

    /// <summary>The resource of which there is least against a cost.</summary>
    private int Scarcest(WEALTH_INFO price)
    {
        Wealth cost = price.Amounts(), stock = world.See(turn => Stores.Count(turn.Castle, turn));
        return Enumerable.Range(0, Resource.Count).MinBy(r => cost[r] == 0 ? double.MaxValue : (double)stock[r] / cost[r]);
    }
}
