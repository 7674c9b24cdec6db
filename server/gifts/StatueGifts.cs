/*
 * Runs an endless row of timed gifts, of which the castle holds just the next one with the time it
 * falls due. Show prepares the first gift for a castle that has none, and Claim pays the current
 * one and prepares its successor. The wait counts from the claim, so gifts do not pile up while
 * the player is away.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>The statue's gift. After each there is another, a while later; the row begins anew after the last.</summary>
public static class StatueGifts
{
    public static void Show(Entering entering, Turn turn)
    {
        if (entering.Castle.StatueGift.next_gift_datetime == 0) Prepare(entering.Castle, 1, turn);
        entering.Answer.dominion_gift_info = entering.Castle.StatueGift;
    }

    public static CLAIM_DOMINION_GIFT_RES Claim(CLAIM_DOMINION_GIFT_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var gift = castle.StatueGift;
        // The due second itself is still too early: a gift prepared at 1000 with a wait of 300 can
        // be claimed from 1301.
        turn.Require(gift.next_gift_datetime != 0 && gift.next_gift_datetime < turn.Now, ERRCODE.FAIL_NO_DOMINION_GIFT);
        Gains.Give(castle, gift.item_brief_info!, turn);
        // Puts a new object in the castle, so the push below carries the next gift and not the one
        // just paid.
        Prepare(castle, gift.next_gift_index + 1, turn);
        DailyQuests.Count(castle, DailyQuest.ClaimStatueGifts, 1, turn);
        turn.Push(castle.Uid, new UPDATE_DOMINION_GIFT_NOTI { dominion_gift_info = castle.StatueGift });
        return new();
    }

    private static void Prepare(Castle castle, int index, Turn turn)
    {
        var gifts = turn.Tables[ServerTables.StatueGift];
        // Past the last code nothing is found and the first row is used; its own code is stored,
        // so counting goes on from there.
        var row = gifts.Find(index) ?? gifts.Rows[0];
        castle.StatueGift = new()
        {
            next_gift_index = row.Int("code"), next_gift_datetime = turn.Now + (ulong)row.Int("wait"),
            item_brief_info = new() { item_code = row.Int("item"), item_amount = row.Int("amount") },
        };
    }
}
