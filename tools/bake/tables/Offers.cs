using Rules;
using static Bake.Tables.Wares;

namespace Bake.Tables;

/// <summary>What is for sale beside the item store, and the gifts the statue and the bonus quests give.</summary>
internal static class Offers
{
    public static TableWriter GuildStore()
    {
        var table = new TableWriter(TableNames.GuildStore);
        (int Item, int Points)[] goods =
        [
            (QuarterHour, 60), (HalfHour, 100), (Hour, 180), (ThreeHours, 480), (EightHours, 1150), (Food2, 50), (Wood2, 50), (Stone2, 50), (Iron2, 50),
            (Deeds2, 45), (Deeds3, 150), (SmallDraught, 25), (Draught, 100), (Bread, 20), (Roast, 90), (AttackBanner, 280), (DefenceBanner, 280),
            (QuickMarch, 75), (Protection8Hours, 400),
            (ItemCode.EquipmentChest1, 200), (ItemCode.EquipmentChest2, 850), (WanderersLetter, 700), (KnightsLetter, 2800), (ItemCode.AdvancedTeleport, 900),
            (ItemCode.GuildBonusRefresh, 150), (ItemCode.MasterHammer, 2400),
        ];
        foreach (var (item, points) in goods)
            table.Add().Set("code", item).Set("guild_point", points).Set("cost", points);
        return table;
    }

    /// <summary>Chests a guild gets for what one of its members bought or hunted, the better ones from a price or a monster's level on.</summary>
    public static TableWriter GuildGifts()
    {
        const int Purchase = 0, Hunt = 10;
        var table = new TableWriter(ServerTables.GuildGift);
        (int Cause, int From, int Chest, int Hours)[] gifts =
        [
            (Purchase, 0, HourglassChest, 24), (Purchase, 5, BannerChest, 24), (Purchase, 20, PedlarsSack, 48),
            (Hunt, 1, SupplyChest1, 12), (Hunt, 5, SupplyChest2, 24),
        ];
        for (int i = 0; i < gifts.Length; i++)
            table.Add().Set("code", i + 1).Set("cause", gifts[i].Cause).Set("from", gifts[i].From).Set("chest", gifts[i].Chest).Set("hours", gifts[i].Hours);
        return table;
    }

    /// <summary>Packages for money. The first twelve fields follow the offer's record on the wire.</summary>
    public static TableWriter GoldPackages()
    {
        var table = new TableWriter(ServerTables.GoldPackage);
        (double Price, int Gold, int Bonus)[] plain =
            [(0.99, 500, 0), (2.99, 1600, 5), (4.99, 2800, 10), (9.99, 6000, 20), (19.99, 13000, 30), (29.99, 20500, 35),
                (49.99, 36000, 45), (99.99, 78000, 55)];
        for (int i = 0; i < plain.Length; i++)
        {
            var (price, gold, bonus) = plain[i];
            Offer(table, $"gold_{i + 1}", 1, 0, i, price, gold, -1, -1).Set("bonus", bonus).Set("bonus_gold", gold * bonus / 100);
        }

        // The only one of its type with a limit, so that it is what greets a new lord, and never the dearest.
        Offer(table, "starter", 2, 1, 0, 0.99, 1000, 1, -1, (Hour, 5), (Food3, 2), (Wood3, 2), (KnightsLetter, 1)).Set("time", 7 * 86400);
        Offer(table, "builder", 1, 2, 2, 4.99, 3500, 1, -1, (EightHours, 1), (ItemCode.MasterHammer, 1), (Food3, 6), (Wood3, 6)).Again(3);
        Offer(table, "scholar", 2, 1, 3, 9.99, 7500, -1, 1, (Day, 3), (EightHours, 4), (Iron3, 6), (Silver3, 6));
        Offer(table, "warlord", 2, 1, 4, 19.99, 16000, -1, 1, (LongAttackBanner, 3), (LongDefenceBanner, 3),
            (LongWarHorn, 3), (ItemCode.EquipmentChest2, 5), (KnightsLetter, 2));
        Offer(table, "crown", 2, 2, 7, 99.99, 90000, 3, -1, (ThreeDays, 6), (LegendsLetter, 3), (ItemCode.EquipmentChest3, 8),
            (ItemCode.MasterHammer, 6), (VipPoints5000, 2)).Again(7);

        (int Days, int Product)[] worker = [(1, 0), (3, 1), (7, 2), (15, 3), (30, 4)];
        for (int i = 0; i < worker.Length; i++)
            Offer(table, $"worker_{worker[i].Days}", 3, 1, worker[i].Product, plain[worker[i].Product].Price, plain[i].Gold / 2, -1, -1,
                (ItemCode.AdvancedWorker1 + i, 1), (Hour, 2 * worker[i].Days));
        return table;
    }

    private static Row Offer(TableWriter table, string code, int category, int type, int product, double price, int gold, int total, int daily,
        params (int Item, int Amount)[] items)
    {
        // As much as it would cost in the item store.
        int worth = gold + items.Sum(line => Items.CostOf(line.Item) * line.Amount);
        return table.Add()
            .Set("code", code).Set("category", category).Set("type", type).Set("order", 100 * category + product - (type == 0 ? 0 : 50))
            .Set("name_code", type == 0 ? "21" : $"package_{code}").Set("desc_code", type == 0 ? "21" : $"package_{code}_desc")
            .Set("cash_show", Math.Round(price * worth / gold, 2)).Set("cash_real", price)
            .Set("gold", gold).Set("bonus", 100 * (worth - gold) / gold).Set("bonus_gold", 0).Set("value_num", worth)
            .Set("num_remain_total", total).Set("num_remain_daily", daily).Set("cash_type", product).Set("time", 0).Set("again", 0)
            .Set("icon", $"gp_{code}").Set("banner", type == 0 ? "" : "gp_banner_1_1").Set("bg", $"gp_bg_1_{category}")
            .Pairs("reward_", "count_", 6, items.Select(line => (line.Item, (long)line.Amount)));
    }

    /// <summary>The offer ends and begins anew after so many days.</summary>
    private static Row Again(this Row offer, int days) => offer.Set("time", days * 86400).Set("again", 1);

    /// <summary>Store numbers of the products in the second store.</summary>
    public static TableWriter SecondStore()
    {
        var table = new TableWriter(TableNames.GoldPackageOnestore);
        string[] products = ["orvane_2.99_1", "orvane_4.99_1", "orvane_9.99_1", "orvane_19.99_1", "orvane_29.99_1", "orvane_49.99_1", "orvane_99.99_1"];
        for (int i = 0; i < products.Length; i++)
            table.Add().Set("product_id", products[i]).Set("os_id", $"{9000000001 + i}");
        return table;
    }

    /// <summary>Bonus quests by castle level and grade: how often they come, how long they take, and what one of them gives.</summary>
    public static TableWriter BonusQuests()
    {
        var table = new TableWriter(ServerTables.BonusQuest);
        (int Weight, int Minutes, int Share)[] grades = [(50, 5, 1), (28, 15, 2), (14, 45, 3), (6, 120, 5), (2, 300, 8)];
        for (int castle = 1; castle <= BuildingCode.MaxLevel; castle++)
        {
            for (int grade = 1; grade <= grades.Length; grade++)
            {
                var (weight, minutes, share) = grades[grade - 1];
                long amount = share * Curves.Steep(castle, 500, 90000);
                table.Add().Set("code", 10 * castle + grade).Set("castle", castle).Set("bonus_code", 71100000 + grade)
                    .Set("weight", weight).Set("time", minutes * 60)
                    .Pairs("reward_", "count_", 6, (ItemCode.Food, amount), (ItemCode.Food + 1, amount), (ItemCode.Food + 2, amount / 2),
                        (Minute + grade, 1), (grade < 3 ? Deeds1 : Deeds2, grade), (ItemCode.Gold, grade < 4 ? 0 : 50 * (grade - 3)));
            }
        }
        return table;
    }

    /// <summary>One gift for each day of a row of days; the statue starts again after the last.</summary>
    public static TableWriter DailyGifts()
    {
        var table = new TableWriter(ServerTables.DailyGift);
        (int Item, int Amount)[] gifts =
        [
            (HalfHour, 2), (Food2, 3), (Bread, 5), (Wood2, 3), (ItemCode.EquipmentChest1, 2), (Deeds2, 4), (WanderersLetter, 1),
            (Hour, 3), (Stone2, 4), (ItemCode.NormalWheelTicket, 3), (Iron2, 4), (VipDay, 1), (Roast, 3), (KnightsLetter, 1),
            (ThreeHours, 2), (Food3, 3), (VipPoints100, 2), (Wood3, 3), (ItemCode.EquipmentChest2, 2), (Deeds3, 3), (ItemCode.EpicWheelTicket, 2),
            (EightHours, 1), (Silver2, 5), (Protection8Hours, 1), (SupplyChest2, 1), (VipWeek, 1), (ItemCode.MasterHammer, 1), (LegendsLetter, 1),
        ];
        for (int day = 1; day <= gifts.Length; day++)
            table.Add().Set("code", day).Set("item", gifts[day - 1].Item).Set("amount", gifts[day - 1].Amount);
        return table;
    }

    /// <summary>What players get for a code they type in, each castle once.</summary>
    public static TableWriter GiftCodes()
    {
        var table = new TableWriter(ServerTables.GiftCode);
        (string Code, (int, long)[] Gifts)[] codes =
        [
            ("FIRSTSTONE", [(HalfHour, 5), (Food2, 5), (Wood2, 5)]),
            ("LONGLIVETHELORD", [(Hour, 2), (ItemCode.NormalWheelTicket, 3), (WanderersLetter, 1)]),
        ];
        foreach (var (code, gifts) in codes)
            table.Add().Set("code", code).Pairs("reward_", "count_", 3, gifts);
        return table;
    }

    /// <summary>What the statue gives in the course of a day, each gift so many seconds after the one before.</summary>
    public static TableWriter StatueGifts()
    {
        var table = new TableWriter(ServerTables.StatueGift);
        (int Minutes, int Item, int Amount)[] gifts =
        [
            (5, FiveMinutes, 1), (15, Food1, 1), (30, Wood1, 1), (60, QuarterHour, 1), (90, Bread, 1),
            (120, Deeds2, 1), (180, HalfHour, 1), (240, ItemCode.NormalWheelTicket, 1), (300, Hour, 1), (360, ItemCode.EquipmentChest1, 1),
        ];
        for (int i = 0; i < gifts.Length; i++)
            table.Add().Set("code", i + 1).Set("wait", gifts[i].Minutes * 60).Set("item", gifts[i].Item).Set("amount", gifts[i].Amount);
        return table;
    }
}
