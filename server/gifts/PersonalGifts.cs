/*
 * Translates guild gifts into the general gift form and keeps no state of its own. List and Claim
 * hand the work to GuildGifts, and Show converts each result.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>The gifts of a player's guild once more, in the form in which gifts of every kind are told.</summary>
public static class PersonalGifts
{
    /// <summary>
    /// Names no last gift, so this yields the oldest gifts, up to MostAtOnce.
    /// </summary>
    public static GET_MY_GUILD_GIFT_LIST_RES List(GET_MY_GUILD_GIFT_LIST_REQ request, Turn turn) =>
        new()
        {
            gifts = GuildGifts.List(new GET_GUILD_GIFT_LIST_REQ { num_gift = GuildGifts.MostAtOnce },
            turn).guild_gifts!.ConvertAll(gift => Show(gift, turn))
        };

    public static CLAIM_GIFT_RES Claim(CLAIM_GIFT_REQ request, Turn turn)
    {
        try { return new() { gift = Show(GuildGifts.Claim(new CLAIM_GUILD_GIFT_REQ { guild_gift_uid = request.gift_uid }, turn).guild_gift_info!, turn) }; }
        catch (RefusedException refused) when (refused.Code == ERRCODE.FAIL_NO_GUILD_GIFT) { throw new RefusedException(ERRCODE.FAIL_NO_GIFT); }
    }

    /// <summary>A closed chest is told as itself, an open one by what was in it.</summary>
    private static GIFT_INFO Show(GUILD_GIFT_INFO gift, Turn turn)
    {
        // Open is the state of a chest that can still be opened, so its contents are still hidden.
        bool closed = gift.state == GuildGifts.Open;
        var state = !closed ? GIFT_STATE.GIFT_STATE_CLAIMED : gift.expire_datetime < turn.Now ? GIFT_STATE.GIFT_STATE_EXPIRED : GIFT_STATE.GIFT_STATE_RECEIVED;
        // The arrival time is not stored, so it is worked back from the expiry: a chest lasting 24
        // hours arrived 86400 seconds before it. If no row has the chest, hours is 0 and both
        // times are equal.
        int hours = turn.Tables[ServerTables.GuildGift].Rows.FirstOrDefault(row => row.Int("chest") == gift.chest_code)?.Int("hours") ?? 0;
        return new()
        {
            gift_uid = gift.guild_gift_uid, dominion_uid = turn.Uid, state = (int)state, type = (int)GIFT_TYPE.GIFT_TYPE_GUILD,
            sender_dominion_uid = gift.from_dominion!.uid, sender_name = gift.from_dominion.name,
            receive_datetime = gift.expire_datetime - (ulong)hours * 3600, expire_datetime = gift.expire_datetime,
            items = [closed ? new() { item_code = gift.chest_code, item_amount = gift.chest_amount } : gift.item_brief_info!],
        };
    }
}
