/*
 * Hands out a table of gifts in order, one for each day on which the player claims. The castle
 * stores only the number of the last gift claimed and the day of that claim. List derives today's
 * gift and the claimed ones from these two, and Claim moves them on.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>One gift a day out of a series. A day without the player does not count, and after the last the series begins anew.</summary>
public static class DailyGifts
{
    public static void Show(Entering entering, Turn turn) => entering.Answer.daily_gifts = List(entering.Castle, turn);

    public static GET_DAILY_GIFT_TABLE_RES Table(GET_DAILY_GIFT_TABLE_REQ request, Turn turn) => new() { daily_gifts = List(turn.Castle, turn) };

    public static CLAIM_DAILY_GIFT_RES Claim(CLAIM_DAILY_GIFT_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var today = List(castle, turn).Find(gift => gift.today == 1)!;
        turn.Require(today.claimed == 0, ERRCODE.FAIL_ALREADY_CLAIMED_DAILY_GIFT);
        (castle.DailyGifts, castle.DailyGiftDay) = (today.day, Days.Today(turn));
        Gains.Give(castle, today.item_brief_info!, turn);
        DailyQuests.Count(castle, DailyQuest.ClaimStatueGifts, 1, turn);
        return new();
    }

    private static List<DAILY_GIFT_INFO> List(Castle castle, Turn turn)
    {
        var rows = turn.Tables[ServerTables.DailyGift].Rows;
        bool isTaken = castle.DailyGiftDay == Days.Today(turn);
        // With seven rows and gift 7 claimed today, all seven show as claimed. A day later 7 % 7
        // gives 0, so gift 1 is today's and none is claimed. Codes must run from 1 without gaps.
        int taken = isTaken ? castle.DailyGifts : castle.DailyGifts % rows.Count, today = isTaken ? taken : taken + 1;
        return [.. rows.Select(row => new DAILY_GIFT_INFO
        {
            day = row.Int("code"), today = row.Int("code") == today ? 1 : 0, claimed = row.Int("code") <= taken ? 1 : 0,
            item_brief_info = new() { item_code = row.Int("item"), item_amount = row.Int("amount") },
        })];
    }
}
