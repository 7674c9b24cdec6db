/*
 * Sells packages against a play-money balance that is worked out from the payment table rather
 * than stored. Begin checks the offer, writes a row under a random payload and returns that
 * payload; Claim finds the row again by the payload in the receipt, sets its paid time and lets
 * Credit hand out the goods, raise Sold and push the new state. Offer and Purse look at paid rows,
 * so that column decides both what is left of a package and what can be afforded.
 */
using System.Security.Cryptography;
using System.Text.Json;
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// Packages that cost money. Each purchase is named before the store takes the money; its receipt brings the name back, and
/// is credited once, however often it is shown.
/// </summary>
public static class GoldShop
{
    public static void Show(Entering entering, Turn turn)
    {
        TellPurse(entering.Castle, turn);
        entering.Answer.gold_packages = Offers(entering.Castle, turn);
    }

    public static GET_GOLD_PACKAGES_RES List(GET_GOLD_PACKAGES_REQ request, Turn turn)
    {
        TellPurse(turn.Castle, turn);
        return new() { gold_packages = Offers(turn.Castle, turn) };
    }

    public sealed record Sold(Castle Castle, double Price) : IEvent;

    public static GENERATE_PAYLOAD_RES Begin(GENERATE_PAYLOAD_REQ request, Turn turn)
    {
        var package = Offers(turn.Castle, turn).Find(one => one.gold_package_code == request.gold_package_info?.gold_package_code);
        turn.Require(package != null && MayBuy(turn.Castle, package, turn), ERRCODE.FAIL_NO_GOLD_PACKAGE);
        string payload = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        // The row counts as unpaid until Claim sets paid. The price is kept here because Purse
        // later subtracts what was stored, even if the table has changed.
        turn.Database.Execute($"""
            INSERT INTO payment (payload, uid, package, price) VALUES ({payload}, {turn.Uid}, {package!.gold_package_code}, {package.cash_real})
            """);
        return new() { payload = payload, gold_package_info = package };
    }

    public static VERIFY_AND_CLAIM_BILLING_RES Claim(VERIFY_AND_CLAIM_BILLING_REQ request, Turn turn)
    {
        var (product, payload) = Read(request.receipt);
        var begun = turn.Database.Query($"SELECT uid, package, paid IS NOT NULL FROM payment WHERE payload = {payload}",
            row => (Uid: (ulong)row.GetInt64(0), Package: row.GetString(1), IsPaid: row.GetBoolean(2)));
        turn.Require(request.market == "google", ERRCODE.FAIL_NO_GOLD_PACKAGE);
        // It was begun in another world, or after the copy was made with which this one goes on. Its price was never taken here.
        turn.Require(begun.Count == 1, ERRCODE.FAIL_UNKNOWN_RECEIPT);
        var (uid, code, isPaid) = begun[0];
        var row = turn.Tables[ServerTables.GoldPackage].Find(code);
        turn.Require(row != null && product == StoreProduct.Codes[row.Int("cash_type")], ERRCODE.FAIL_NO_GOLD_PACKAGE);
        // A receipt shown again skips the credit but still gets the normal answer, with the
        // package code and the total paid so far.
        if (!isPaid)
        {
            // Many may have been begun while one was left.
            turn.Require(MayBuy(turn.CastleOf(uid), Offer(row!, turn.CastleOf(uid), turn), turn), ERRCODE.FAIL_NO_GOLD_PACKAGE);
            // Must come before Credit, whose Offer and TellPurse read the table: only then do the
            // number left and the balance sent include this purchase.
            turn.Database.Execute($"UPDATE payment SET paid = {turn.Now} WHERE payload = {payload}");
            // The castle that asked for it gets it, also when the player has changed to another one since.
            Credit(turn.CastleOf(uid), row!, turn);
        }
        return new()
        {
            gold_package_code = code,
            total_pay = (float)turn.Database.Value<double>($"SELECT total(price) FROM payment WHERE uid = {uid} AND paid IS NOT NULL")
        };
    }

    /// <summary>The same receipt, brought in parts.</summary>
    public static BUY_PACKAGE_RES Claim(BUY_PACKAGE_REQ request, Turn turn)
    {
        Claim(new VERIFY_AND_CLAIM_BILLING_REQ { receipt = request.original_json, market = "google" }, turn);
        return new();
    }

    /// <summary>The pictures of the offers that have one.</summary>
    public static GET_BANNERS_RES Banners(GET_BANNERS_REQ request, Turn turn) => new()
    {
        banners = [.. Offers(turn.Castle, turn).Where(offer => offer.banner.Length > 0 && offer.num_remain_total != 0)
            .Select(offer => new BANNER_INFO { banner_code = offer.banner, gold_package_code = offer.gold_package_code })],
    };

    private static void Credit(Castle castle, DesignRow row, Turn turn)
    {
        Gains.Give(castle, [(ItemCode.Gold, row.Int("gold") + row.Int("bonus_gold")), .. Gains.Of(row)], turn);
        // Counted in whole units: 4.99 counts as 5, while a half goes to the even neighbour, so
        // 2.5 counts as 2.
        Quests.Count(castle, QuestKind.MoneySpent, (int)Math.Round(row.Real("cash_real")), turn);
        var package = Offer(row, castle, turn);
        turn.Raise(new Sold(castle, row.Real("cash_real")));
        TellPurse(castle, turn);
        // An unlimited package keeps its negative number and so is never reported as finished.
        bool isGone = package.num_remain_total == 0;
        turn.Push(castle.Uid, new UPDATE_GOLD_PACKAGE_NOTI
        {
            noti_type = (int)(isGone ? NOTI_TYPE.NOTI_TYPE_FINISH : NOTI_TYPE.NOTI_TYPE_UPDATE),
            gold_package_info = package
        });
    }

    /// <summary>Play money: one coin to begin with and one more every other day, until a hundred more are in the purse.</summary>
    private static double Purse(Castle castle, Turn turn)
    {
        const double Most = 101;
        var paid = turn.Database.Query($"SELECT price, paid FROM payment WHERE uid = {castle.Uid} AND paid >= {castle.Founded} ORDER BY paid",
            row => (Price: row.GetDouble(0), Time: (ulong)row.GetInt64(1)));
        double purse = 1;
        ulong day = 0;
        // Each payment is a step that first adds the growth since the step before, up to the cap,
        // and then takes the price; the last step is now, at no cost. With 3 paid on day 10 and
        // the purse asked for on day 14: 1 + 10 / 2 - 3 = 3, then 3 + 4 / 2 = 5.
        foreach (var (price, time) in paid.Append((0, turn.Now)))
        {
            // Kept from falling below the day of the step before, as next - day is unsigned and
            // would wrap to a huge number.
            ulong next = Math.Max((time - castle.Founded) / Days.Length, day);
            purse = Math.Max(Math.Min(purse + (next - day) / 2.0, Most) - price, 0);
            day = next;
        }
        return purse;
    }

    private static void TellPurse(Castle castle, Turn turn) =>
        turn.Push(castle.Uid, new UPDATE_PURSE_NOTI { money = (float)Math.Round(Purse(castle, turn), 2) });

    /// <summary>
    /// Unlimited packages have negative numbers, so the test is for 0 and not for more than 0.
    /// </summary>
    private static bool MayBuy(Castle castle, GOLD_PACKAGE_INFO offer, Turn turn) =>
        offer is { num_remain_total: not 0, num_remain_daily: not 0 } && offer.cash_real <= Purse(castle, turn);

    /// <summary>
    /// Broken JSON, a missing property or one that is not text gives two empty strings instead of
    /// an exception.
    /// </summary>
    private static (string Product, string Payload) Read(string receipt)
    {
        try
        {
            using var json = JsonDocument.Parse(receipt);
            return (json.RootElement.GetProperty("productId").GetString() ?? "", json.RootElement.GetProperty("developerPayload").GetString() ?? "");
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            return ("", "");
        }
    }

    /// <summary>
    /// An expiry of 0 stands for an offer without end.
    /// </summary>
    private static List<GOLD_PACKAGE_INFO> Offers(Castle castle, Turn turn) => [.. turn.Tables[ServerTables.GoldPackage].Rows
        .Select(row => Offer(row, castle, turn)).Where(offer => offer.expire_datetime == 0 || offer.expire_datetime > turn.Now)];

    private static GOLD_PACKAGE_INFO Offer(DesignRow row, Castle castle, Turn turn)
    {
        var offer = Offer(row);
        // Without a time, start stays 0, and Left then counts purchases from the beginning.
        ulong time = (ulong)row.Int("time"), start = 0;
        if (time > 0)
        {
            // Some come again and again, the others only welcome a new lord.
            start = offer.regen_type == (int)GP_REGEN_TYPE.GP_REGEN_TYPE_TIME ? turn.Now / time * time : castle.Founded;
            // Recurring offers lie on a fixed grid: with time 100 and now 250, the whole-number
            // division gives 2, so start is 200 and the end 300. Purchases before 200 no longer
            // count towards the total, which is full again.
            offer.expire_datetime = start + time;
        }
        // A negative limit is passed on as it is. Otherwise 3 allowed and 1 paid since the given
        // time leaves 2, and more paid than allowed leaves 0.
        int Left(int most, ulong since) => most < 0 ? most : Math.Max(0, most - (int)turn.Database.Value<long>(
            $"SELECT count(*) FROM payment WHERE uid = {castle.Uid} AND package = {offer.gold_package_code} AND paid >= {since}"));
        offer.num_remain_total = Left(offer.num_remain_total, start);
        offer.num_remain_daily = Left(offer.num_remain_daily, Days.Today(turn) * Days.Length);
        return offer;
    }

    /// <summary>An offer as it is for somebody who has bought nothing yet.</summary>
    public static GOLD_PACKAGE_INFO Offer(DesignRow row) => new()
    {
        gold_package_code = row.Text("code"),
        category = row.Int("category"),
        type = row.Int("type"),
        order = row.Int("order"),
        name_code = row.Text("name_code"),
        desc_code = row.Text("desc_code"),
        cash_show = (float)row.Real("cash_show"),
        cash_real = (float)row.Real("cash_real"),
        gold = row.Int("gold"),
        bonus = row.Int("bonus"),
        bonus_gold = row.Int("bonus_gold"),
        value_num = row.Int("value_num"),
        num_remain_total = row.Int("num_remain_total"),
        num_remain_daily = row.Int("num_remain_daily"),
        items = Gains.Show(Gains.Of(row)),
        cash_type = row.Int("cash_type"),
        regen_type = (int)(row.Int("again") == 1 ? GP_REGEN_TYPE.GP_REGEN_TYPE_TIME : GP_REGEN_TYPE.GP_REGEN_TYPE_NONE),
        regen_time = row.Int("time"),
        icon = row.Text("icon"),
        banner = row.Text("banner"),
        bg = row.Text("bg"),
    };
}
