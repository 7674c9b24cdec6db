/*
 * Keeps for each castle one wheel of eight items per wheel type, and lets a ticket turn it. Show
 * and Spin both go through Find, which checks the type and refills a wheel left from another day.
 * The filled wheel is stored in the castle, so what Show displays is what Spin draws from, until a
 * spin or a new day replaces it.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>The eight items of one wheel, until somebody turns it or the day ends.</summary>
public sealed class LuckyWheel
{
    public List<ITEM_BRIEF_INFO> Items { get; set; } = [];
    public ulong Day { get; set; }
}

/// <summary>The statue's lucky wheels. A ticket turns one, which gives one of its items and has others then.</summary>
public static class LuckyWheels
{
    private const int Slots = 8;
    /// <summary>
    /// The position in this array is the wheel type that requests carry: 0 is the normal wheel, 1
    /// the epic one.
    /// </summary>
    private static readonly (int Content, int Ticket)[] s_kinds =
        [(ItemCode.NormalWheel, ItemCode.NormalWheelTicket), (ItemCode.EpicWheel, ItemCode.EpicWheelTicket)];

    public static GET_WHEEL_RES Show(GET_WHEEL_REQ request, Turn turn) =>
        new() { wheel_type = request.wheel_type, items = Find(request.wheel_type, turn).Items, refresh_datetime = Days.NextStart(turn) };

    public static PICK_FROM_WHEEL_RES Spin(PICK_FROM_WHEEL_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        // Must come before s_kinds is indexed, since Find refuses a type out of range.
        var wheel = Find(request.wheel_type, turn);
        int ticket = s_kinds[request.wheel_type].Ticket;
        turn.Require(Inventory.Count(castle, ticket) > 0, ERRCODE.FAIL_NO_WHEEL_TICKET);
        Inventory.Take(castle, ticket, 1, turn);
        int slot = turn.Random.Next(Slots);
        // Taken before Fill replaces the items, because the slot in the answer refers to the old
        // wheel while new_items shows the next one.
        var picked = wheel.Items[slot];
        // The wheel itself shows what was won, once it stands still.
        Inventory.Give(castle, picked.item_code, picked.item_amount, turn);
        DailyQuests.Count(castle, DailyQuest.SpinWheel, 1, turn);
        Fill(wheel, request.wheel_type, turn);
        return new()
        {
            wheel_type = request.wheel_type, wheel_idx = slot, picked_item_info = picked, new_items = wheel.Items,
            refresh_datetime = Days.NextStart(turn)
        };
    }

    private static LuckyWheel Find(int type, Turn turn)
    {
        turn.Require(type >= 0 && type < s_kinds.Length, ERRCODE.FAIL_INVALID_PARAMETER);
        var wheels = turn.Castle.Wheels;
        if (!wheels.TryGetValue(type, out var wheel)) wheels.Add(type, wheel = new());
        // A wheel just created has day 0, so it is filled here too.
        if (wheel.Day != Days.Today(turn)) Fill(wheel, type, turn);
        return wheel;
    }

    private static void Fill(LuckyWheel wheel, int type, Turn turn)
    {
        var lines = turn.Tables.Contents(TableNames.ChestData, $"{s_kinds[type].Content}").ToArray();
        turn.Random.Shuffle(lines);
        // Taking from a shuffled list means no line is drawn twice. Spin picks an index from 0 to
        // 7, so eight items must come out of this.
        wheel.Items = Gains.Show(lines.Take(Slots));
        wheel.Day = Days.Today(turn);
    }
}
