/*
 * Claims what the server has ready for the lord, and buys packages in the gold shop. Lord calls
 * Take in every round of a session and Shop once at its start, after the first hours of the run.
 * Each step looks at the castle through world.See and then acts through Hand, so it costs time and
 * may be refused without stopping the rest. Gold that comes in by quests or purchases passes
 * through diary.Gold under a label of its source. The names of neighbours already asked are the
 * only state kept between calls.
 */
using System.Text.Json;
using Rules;
using Server;
using Tavrin.Packet;

namespace Balance;

/// <summary>Rewards and gifts of every kind, and what he buys for his purse.</summary>
internal sealed class Collector(World world, Diary diary, Hand hand)
{
    private const string Gifts = "gifts";
    /// <summary>
    /// Names of neighbours already asked for friendship; it lasts for the whole run and is never
    /// emptied.
    /// </summary>
    private readonly HashSet<string> _asked = [];

    /// <param name="isLeaving">Then quests that take long are done while he is away.</param>
    public void Take(bool isLeaving)
    {
        TakeQuests();
        if (world.See(turn => turn.Castle.DailyGiftDay != Days.Today(turn))) hand.Do(Gifts, Hand.Touch, turn => DailyGifts.Claim(new(), turn));
        if (world.See(turn => turn.Castle.StatueGift.next_gift_datetime < turn.Now)) hand.Do(Gifts, Hand.Touch, turn => StatueGifts.Claim(new(), turn));
        RunBonusQuests(isLeaving);
        BefriendNeighbours();
        // One spin per call; further tickets are used when Lord repeats his round.
        if (hand.Owned(ItemCode.NormalWheelTicket) > 0) hand.Do(Gifts, Hand.Touch, turn => LuckyWheels.Spin(new(), turn));
        if (hand.Owned(ItemCode.EpicWheelTicket) > 0) hand.Do(Gifts, Hand.Touch, turn => LuckyWheels.Spin(new() { wheel_type = 1 }, turn));
        // The list is copied before anything is opened, because using an item changes the bag. The
        // whole stack goes in one touch.
        foreach (var item in world.See(turn => turn.Castle.Items.Where(one => IsToOpen(turn.Tables.Item(one.item_code)!)).ToList()))
            hand.Use(Gifts, item.item_code, item.item_amount);
    }

    private static bool IsToOpen(DesignRow item) =>
        item.Int("item_type") is 3 or 4 || item.Int("ability_1") is AbilityCode.VipPoint or AbilityCode.VipActivationTime;

    /// <summary>
    /// Quests are copied to a list first, since claiming changes what the server lists. Only an
    /// accepted claim counts in QuestsDone.
    /// </summary>
    private void TakeQuests()
    {
        foreach (var quest in world.See(turn => Quests.List(new(), turn)) is var list ? list.recommend_quests!.Concat(list.quests!).Where(IsDone).ToList() : [])
            if (Claim("quests", turn => Quests.Claim(new() { quest_uid = quest.quest_uid }, turn))) diary.QuestsDone++;
        foreach (var one in world.See(turn => Achievements.List(new(), turn)).achievements!.Where(IsDone).ToList())
            Claim("achievements", turn => Achievements.Claim(new() { quest_uid = one.quest_uid }, turn));
        // All the work is in the condition: Any stops at the first gift level that the server
        // grants, and the loop starts over. It ends when nothing waits, no level is granted or his
        // time is up. Refused levels cost no time.
        while (hand.IsFree && world.See(turn => DailyQuests.Waiting(turn.Castle, turn)) > 0
            && world.Tables[TableNames.DailyQuestGift].Rows.Any(gift =>
                Claim("daily quests", turn => DailyQuests.Claim(new() { level = gift.Int("level") }, turn)))) { }
    }

    /// <summary>
    /// The label names the source of the gold, while the time is booked under quests for
    /// achievements and bonus quests too.
    /// </summary>
    private bool Claim(string from, Action<Turn> claim) => hand.Do("quests", Hand.Touch, turn => diary.Gold(from, turn, () => claim(turn)));

    private static bool IsDone(QUEST_INFO quest) => quest.state == (int)QUEST_STATE.QUEST_STATE_COMPLETED;

    private void RunBonusQuests(bool isLeaving)
    {
        var lists = world.See(turn => BonusQuests.List(new(), turn));
        foreach (var quests in (List<BONUS_INFO>[])[lists.daily_bonus!, lists.guild_bonus!, lists.vip_bonus!])
        {
            // A running quest blocks its list until its end has passed and the claim succeeds.
            // After a claim the code goes on, so the next quest of that list starts in the same
            // call.
            if (quests.Find(one => one.state == (int)BONUS_STATE.BONUS_STATE_PROGRESS) is { } running
                && (running.end_datetime > world.Now || !Claim("bonus quests",
                    turn => BonusQuests.Claim(new() { bonus_uid = running.bonus_uid }, turn)))) continue;
            // The negated time turns the smallest key into the longest quest: of 600 and 3600
            // seconds he starts 600 while playing and 3600 when leaving.
            if (quests.Where(one => one.state == (int)BONUS_STATE.BONUS_STATE_NORMAL).MinBy(one => isLeaving ? -one.time : one.time) is { } best)
                hand.Do("quests", Hand.Touch, turn => BonusQuests.Start(new() { bonus_uid = best.bonus_uid }, turn));
        }
    }

    /// <summary>Friends send each other a ticket for the wheel every day.</summary>
    private void BefriendNeighbours()
    {
        // Limits how many neighbours are asked in the whole run, whatever they answer.
        const int Enough = 8;
        // The first ticket that is refused, or for which no time is left, ends the collecting for
        // this call.
        foreach (ulong friend in world.See(turn => turn.Castle.Relations.Where(one => one.Value.HasTicket).Select(one => one.Key).ToList()))
            if (!hand.Do(Gifts, Hand.Touch, turn => Tickets.Collect(new() { friend_dominion_uid = friend }, turn))) break;
        // Who says no is not asked again.
        if (world.Day > 1 && _asked.Count < Enough && world.See(turn => Neighbours.All(turn).Find(one => !_asked.Contains(one.Dominion.name))?.Dominion.name)
            is { } name && _asked.Add(name))
            hand.Do(Gifts, Hand.Order, turn => Friends.Ask(new() { friend_dominion_name = name }, turn));
    }

    /// <summary>The welcome pack first, then he saves for the builder's.</summary>
    public void Shop()
    {
        foreach (string code in (string[])["starter", "builder"])
        {
            // A package that is not offered, or has none remaining in total or for the day, is
            // passed over, and the next code is tried.
            if (world.See(turn => GoldShop.List(new(), turn)).gold_packages!.Find(one => one.gold_package_code == code)
                is not { num_remain_total: not 0, num_remain_daily: not 0 } offer)
                continue;
            // Begin runs while the receipt is being put together, so the purchase is opened before
            // Claim sees it, in the same turn. The receipt carries the payload that Begin
            // returned.
            hand.Do("town", Hand.Order, turn => diary.Gold("purse", turn, () => GoldShop.Claim(new VERIFY_AND_CLAIM_BILLING_REQ
            {
                market = "google",
                receipt = JsonSerializer.Serialize(new
                {
                    productId = StoreProduct.Codes[offer.cash_type],
                    developerPayload = GoldShop.Begin(new() { gold_package_info = offer }, turn).payload
                }),
            }, turn)));
        }
    }
}
