using Rules;

namespace Bake.Tables;

/// <summary>What is for sale beside the item store, and the gifts the statue and the bonus quests give.</summary>
internal static class Offers
{
    private const int Hour = 10101005, EightHours = 10101007, Day = 10101008;

    public static TableWriter GuildStore()
    {
        var table = new TableWriter(TableNames.GuildStore);
        (int Item, int Points)[] goods =
        [
            (10101003, 60), (10101004, 100), (Hour, 180), (10101006, 480), (EightHours, 1150), (10101012, 50), (10101017, 50), (10101022, 50), (10101027, 50),
            (10101069, 45), (10101070, 150), (10101073, 25), (10101074, 100), (10101081, 20), (10101082, 90), (10101042, 280), (10101044, 280),
            (10101036, 75), (10101038, 400),
            (ItemCode.EquipmentChest1, 200), (ItemCode.EquipmentChest2, 850), (10101101, 700), (10101102, 2800), (ItemCode.AdvancedTeleport, 900),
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
            (Purchase, 0, 10101104, 24), (Purchase, 5, 10101105, 24), (Purchase, 20, 10101106, 48),
            (Hunt, 1, 10101098, 12), (Hunt, 5, 10101099, 24),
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
            Offer(table, $"gold_{i + 1}", 1, 0, i, plain[i].Price, plain[i].Gold, plain[i].Bonus, -1, -1);

        // The only one of its type with a limit, so that it is what greets a new lord, and never the dearest.
        Offer(table, "starter", 2, 1, 0, 0.99, 1000, 400, 1, -1, (Hour, 5), (10101013, 2), (10101018, 2), (10101102, 1)).Set("time", 7 * 86400);
        Offer(table, "builder", 1, 2, 2, 4.99, 3500, 300, 1, -1, (EightHours, 1), (ItemCode.MasterHammer, 1), (10101013, 6), (10101018, 6)).Again(3);
        Offer(table, "scholar", 2, 1, 3, 9.99, 7500, 300, -1, 1, (Day, 3), (EightHours, 4), (10101028, 6), (10101033, 6));
        Offer(table, "warlord", 2, 1, 4, 19.99, 16000, 350, -1, 1, (10101043, 3), (10101045, 3), (10101051, 2), (ItemCode.EquipmentChest2, 5), (10101102, 2));
        Offer(table, "crown", 2, 2, 7, 99.99, 90000, 500, 3, -1, (10101009, 6), (10101103, 3), (ItemCode.EquipmentChest3, 8),
            (ItemCode.MasterHammer, 6), (10101092, 2)).Again(7);

        (int Days, int Product)[] worker = [(1, 0), (3, 1), (7, 2), (15, 3), (30, 4)];
        for (int i = 0; i < worker.Length; i++)
            Offer(table, $"worker_{worker[i].Days}", 3, 1, worker[i].Product, plain[worker[i].Product].Price, plain[i].Gold / 2, 200, -1, -1,
                (ItemCode.AdvancedWorker1 + i, 1), (Hour, 2 * worker[i].Days));
        return table;
    }

    private static Row Offer(TableWriter table, string code, int category, int type, int product, double price, int gold, int bonus, int total, int daily,
        params (int Item, int Amount)[] items) => table
        .Add().Set("code", code).Set("category", category).Set("type", type).Set("order", 100 * category + product - (type == 0 ? 0 : 50))
        .Set("name_code", type == 0 ? "21" : $"package_{code}").Set("desc_code", type == 0 ? "21" : $"package_{code}_desc")
        .Set("cash_show", type == 0 ? price : Math.Round(price * (1 + bonus / 100.0), 2)).Set("cash_real", price)
        .Set("gold", gold).Set("bonus", bonus).Set("bonus_gold", type == 0 ? gold * bonus / 100 : 0).Set("value_num", gold * (100 + bonus) / 100)
        .Set("num_remain_total", total).Set("num_remain_daily", daily).Set("cash_type", product).Set("time", 0).Set("again", 0)
        .Set("icon", $"gp_{code}").Set("banner", type == 0 ? "" : "gp_banner_1_1").Set("bg", $"gp_bg_1_{category}")
        .Pairs("reward_", "count_", 6, items.Select(line => (line.Item, (long)line.Amount)));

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
                        (10101001 + grade, 1), (grade < 3 ? 10101068 : 10101069, grade), (ItemCode.Gold, grade < 4 ? 0 : 50 * (grade - 3)));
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
            (10101004, 2), (10101012, 3), (10101081, 5), (10101017, 3), (ItemCode.EquipmentChest1, 2), (10101069, 4), (10101101, 1),
            (Hour, 3), (10101022, 4), (ItemCode.NormalWheelTicket, 3), (10101027, 4), (10101094, 1), (10101082, 3), (10101102, 1),
            (10101006, 2), (10101013, 3), (10101090, 2), (10101018, 3), (ItemCode.EquipmentChest2, 2), (10101070, 3), (ItemCode.EpicWheelTicket, 2),
            (EightHours, 1), (10101032, 5), (10101038, 1), (10101099, 1), (10101095, 1), (ItemCode.MasterHammer, 1), (10101103, 1),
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
            ("FIRSTSTONE", [(10101004, 5), (10101012, 5), (10101017, 5)]),
            ("LONGLIVETHELORD", [(Hour, 2), (ItemCode.NormalWheelTicket, 3), (10101101, 1)]),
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
            (5, 10101002, 1), (15, 10101011, 1), (30, 10101016, 1), (60, 10101003, 1), (90, 10101081, 1),
            (120, 10101069, 1), (180, 10101004, 1), (240, ItemCode.NormalWheelTicket, 1), (300, Hour, 1), (360, ItemCode.EquipmentChest1, 1),
        ];
        for (int i = 0; i < gifts.Length; i++)
            table.Add().Set("code", i + 1).Set("wait", gifts[i].Minutes * 60).Set("item", gifts[i].Item).Set("amount", gifts[i].Amount);
        return table;
    }
}
