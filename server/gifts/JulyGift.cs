/*
 * Offers each castle one fixed gift during July, reckoned in UTC. Of decides whether there is one,
 * and Show, Claim and Begin all ask it. The castle remembers only the year of its last claim, so
 * the offer returns next July without any reset.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>In July there is one gift for everybody, each year.</summary>
public static class JulyGift
{
    private const int July = 7;

    public static void Show(Entering entering, Turn turn) => entering.Answer.july_gift = Of(entering.Castle, turn);

    public static CLAIM_JULY_GIFT_RES Claim(CLAIM_JULY_GIFT_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var gift = Of(castle, turn);
        // Of answers with an empty gift, whose uid is 0, outside July and after this year's claim.
        turn.Require(gift.july_gift_uid != 0, ERRCODE.FAIL_NO_JULY_GIFT);
        castle.JulyGiftYear = (int)gift.july_gift_uid;
        Gains.Give(castle, gift.item_brief_info!, turn);
        DailyQuests.Count(castle, DailyQuest.ClaimStatueGifts, 1, turn);
        return new();
    }

    /// <summary>
    /// Tells those who are playing when July begins; whoever enters later learns of the gift
    /// through Show.
    /// </summary>
    public static void Begin(DayChanged changed, Turn turn)
    {
        if (DateTimeOffset.FromUnixTimeSeconds((long)turn.Now) is not { Month: July, Day: 1 }) return;
        foreach (ulong uid in turn.Game.Players.Playing)
            turn.Push(uid, new UPDATE_JULY_GIFT_NOTI { noti_type = (int)NOTI_TYPE.NOTI_TYPE_NEW, july_gift_info = Of(turn.CastleOf(uid), turn) });
    }

    private static JULY_GIFT_INFO Of(Castle castle, Turn turn)
    {
        var now = DateTimeOffset.FromUnixTimeSeconds((long)turn.Now);
        if (now.Month != July || castle.JulyGiftYear == now.Year) return new();
        return new()
        {
            // There is one a year, so the year serves as its uid.
            july_gift_uid = (ulong)now.Year,
            item_brief_info = new() { item_code = ItemCode.EquipmentChest2, item_amount = 3 },
            expire_datetime = (ulong)new DateTimeOffset(now.Year, July + 1, 1, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds(),
        };
    }
}
