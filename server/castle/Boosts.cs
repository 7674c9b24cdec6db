using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Timed effects over a whole castle. Another item of the same boost prolongs it when it is as strong, and replaces it otherwise.</summary>
public static class Boosts
{
    internal static void Start(Castle castle, DesignRow item, int amount, Turn turn)
    {
        int code = item.Int("code"), boost = turn.Tables.BoostOfItem(code), seconds = checked(item.Int("duration") * amount);
        if (boost == BoostCode.Protection) Protection.Check(castle, turn);
        var running = castle.Buffs.Find(one => boost != 0 ? turn.Tables.BoostOfItem(one.buff_item_code) == boost : one.ability_code == item.Int("ability_1"));
        bool prolongs = running != null && running.end_datetime > turn.Now
            // What a hired builder is worth is his time, which differs from item to item.
            && (running.value == (float)item.Real("value_1") || running.ability_code == AbilityCode.AdvancedWorker);
        ulong end = (prolongs ? running!.end_datetime : turn.Now) + (ulong)seconds;
        Abilities.Change(castle, turn, () =>
        {
            if (running != null) castle.Buffs.Remove(running);
            castle.Buffs.Add(new()
            {
                buff_item_code = code, duration_time = (int)(end - turn.Now), start_datetime = turn.Now, end_datetime = end,
                ability_code = item.Int("ability_1"), ability_type = item.Int("type_1"), value = (float)item.Real("value_1"),
            });
        });
        turn.Schedule(end, new BoostDue(castle.Uid));
        Tell(castle, NOTI_TYPE.NOTI_TYPE_NEW, turn);
    }

    public static void End(BoostDue due, Turn turn) => End(turn.CastleOf(due.Castle), one => one.end_datetime <= turn.Now, turn);

    internal static void End(Castle castle, Predicate<DOMINION_BUFF_INFO> which, Turn turn)
    {
        if (!castle.Buffs.Exists(which)) return;
        Abilities.Change(castle, turn, () => castle.Buffs.RemoveAll(which));
        Tell(castle, NOTI_TYPE.NOTI_TYPE_FINISH, turn);
    }

    /// <summary>Whether a boost works, by its own code and not by that of an item.</summary>
    internal static bool Works(Castle castle, int boost, Turn turn) =>
        castle.Buffs.Exists(one => one.end_datetime > turn.Now && turn.Tables.BoostOfItem(one.buff_item_code) == boost);

    private static void Tell(Castle castle, NOTI_TYPE change, Turn turn)
    {
        turn.Push(castle.Uid, new UPDATE_DOMINION_BUFF_NOTI { noti_type = (int)change, dominion_buffs = castle.Buffs });
        // Everybody sees the shield of a protected castle.
        Field.Tell(NOTI_TYPE.NOTI_TYPE_UPDATE, castle, turn);
    }
}

/// <summary>A boost may have run out.</summary>
public sealed record BoostDue(ulong Castle) : IEvent;
