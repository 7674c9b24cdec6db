/*
 * Plays the guild part of a lord's turn: Serve gets him into a guild if he has none, then helps,
 * collects gifts, joins rallies and spends guild points. What he knows is read through world.See,
 * what he does goes through hand.Do, and the diary counts a deed only when hand.Do returns true.
 */
using Rules;
using Server;
using Tavrin.Packet;

namespace Balance;

/// <summary>What he does for his guild, and what he has for it.</summary>
internal sealed class Member(World world, Diary diary, Hand hand, Marshal marshal)
{
    private const string Field = "guild";
    private const int CommonHero = 10101101, Drink = 10101082, Potion = 10101074;

    public void Serve()
    {
        if (world.Day < 1 || !hand.IsFree) return;
        if (world.See(turn => turn.Castle.Guild == null) && !Join()) return;
        // Requests of his own do not count here: helping is worth an action only if somebody else
        // has asked.
        if (world.See(turn => GuildHelp.List(new(), turn)).helps!.Exists(one => one.dominion_uid != world.Uid)
            && hand.Do(Field, Hand.Touch, turn => GuildHelp.All(new(), turn)))
            diary.Helps++;
        var gifts = world.See(turn => GuildGifts.List(new() { num_gift = 20 }, turn)).guild_gifts!;
        foreach (var gift in gifts.Where(one => one.state == (int)GUILD_GIFT_STATE.GUILD_GIFT_STATE_RECEIVE))
            if (hand.Do(Field, Hand.Touch, turn => GuildGifts.Claim(new() { guild_gift_uid = gift.guild_gift_uid }, turn))) diary.Gifts++;
        // The count is from the list read before claiming, so gifts claimed just now are in it.
        // Eleven are cleared, ten are left.
        if (gifts.Count > 10) hand.Do(Field, Hand.Touch, turn => GuildGifts.Clear(new(), turn));
        March();
        Buy();
    }

    private bool Join()
    {
        // Only guilds with the direct join type are considered, and the first of them is taken.
        // Without one, open is 0.
        ulong open = world.See(turn => Guilds.List(new(), turn).guilds!.Select(one => one.guild_uid)
            .FirstOrDefault(uid => Guilds.Find(uid, turn).JoinType == (int)GUILD_JOIN_TYPE.GUILD_JOIN_TYPE_JOIN));
        if (!hand.Do(Field, Hand.Order, turn => Membership.Join(new() { guild_uid = open }, turn))) return false;
        diary.Note("guild");
        return true;
    }

    /// <summary>Comes along when the lords march.</summary>
    private void March()
    {
        if (marshal.IsAlarmed) return;
        // A rally must still be gathering and hold no march of his, or he would join the same one
        // twice.
        foreach (var rally in world.See(turn => Rallies.List(new GET_RALLY_LIST_REQ(), turn)).rallies!.Where(one =>
            one.rally_state == (int)RALLY_STATE.RALLY_STATE_RALLY && !one.marches!.Exists(march => march.start_dominion_info!.uid == world.Uid)))
            if (marshal.Soldiers(0.5) is var half && hand.Do(Field, Hand.March,
                turn => Rallies.Join(new JOIN_RALLY_REQ { rally_uid = rally.rally_uid, troops = half }, turn)))
                diary.Rallies++;
    }

    /// <summary>He saves for heroes. Who finds nothing to hunt with buys that first.</summary>
    private void Buy()
    {
        // Energy is asked about before health, so the drink wins when both are lacking. The hero
        // is bought only when neither is.
        int item = diary.IsLacking(Marshal.Energy) ? Drink : diary.IsLacking(Marshal.Health) ? Potion : CommonHero,
            price = world.Tables.GuildStore(item)!.Int("guild_point");
        if (world.See(turn => turn.Castle.Dominion.guild_point) >= (ulong)price
            && hand.Do(Field, Hand.Order, turn => GuildPoints.Buy(new() { item_code = item, item_amount = 1 }, turn)))
            diary.Spend(item, price);
    }
}
