/*
 * Turns milestones of play into events for two services that get different detail. Attribution
 * receives fixed tokens, with a price for purchases, and hears of castle levels and achievements
 * only where a token is set aside for them. Social receives a named event with a dictionary of
 * details. The methods remember nothing between calls, so each call sends its events anew, and it
 * is up to the caller to call once per happening.
 */
namespace Tavrin;

/// <summary>Tells the attribution service and the social network how players fare.</summary>
public sealed partial class Common
{
    /// <summary>The counted events, each with the token its account knows it by.</summary>
    public static class ANALYTICS_EVT
    {
        public const string
            Login = "k3v9qa", SignUp = "z7m2xe", TutorialCompleted = "p4t8rc", Purchase = "w1n6yh", NewPU = "d9j3fs", ValuePack = "g5b7lu",
            Pay5 = "a2c5m1", Pay20 = "a2c5m2", Pay50 = "a2c5m3", Pay100 = "a2c5m4", Pay500 = "a2c5m5",
            Pay1000 = "a2c5m6", Pay2500 = "a2c5m7", Pay5000 = "a2c5m8", Pay10000 = "a2c5m9", Pay20000 = "a2c5n1",
            Lv2 = "h8e4t1", Lv4 = "h8e4t2", Lv6 = "h8e4t3", Lv8 = "h8e4t4", Lv10 = "h8e4t5",
            Lv12 = "h8e4t6", Lv14 = "h8e4t7", Lv16 = "h8e4t8", Lv18 = "h8e4t9", Lv20 = "h8e4u1";
    }

    const int TutorialAchievement = 72100067;

    /// <summary>
    /// Must stay sorted from the highest total down, because CountPurchase takes the first entry
    /// that the player's total reaches.
    /// </summary>
    static readonly (float Total, string Event)[] payments =
    [
        (20000, ANALYTICS_EVT.Pay20000), (10000, ANALYTICS_EVT.Pay10000), (5000, ANALYTICS_EVT.Pay5000), (2500, ANALYTICS_EVT.Pay2500),
        (1000, ANALYTICS_EVT.Pay1000),
        (500, ANALYTICS_EVT.Pay500), (100, ANALYTICS_EVT.Pay100), (50, ANALYTICS_EVT.Pay50), (20, ANALYTICS_EVT.Pay20), (5, ANALYTICS_EVT.Pay5),
    ];

    /// <summary>
    /// Ordered by level in steps of two, so that level / 2 - 1 is the index: level 2 is at 0, level
    /// 20 at 9.
    /// </summary>
    static readonly string[] castleLevels =
    [
        ANALYTICS_EVT.Lv2, ANALYTICS_EVT.Lv4, ANALYTICS_EVT.Lv6, ANALYTICS_EVT.Lv8, ANALYTICS_EVT.Lv10,
        ANALYTICS_EVT.Lv12, ANALYTICS_EVT.Lv14, ANALYTICS_EVT.Lv16, ANALYTICS_EVT.Lv18, ANALYTICS_EVT.Lv20,
    ];

    /// <summary>
    /// Looked up at each use, so nothing here holds on to the services of an earlier stage.
    /// </summary>
    static Services Services => Game.Stage.Services;

    public static void CountSignIn(bool isNew)
    {
        Services.Attribution.Count(isNew ? ANALYTICS_EVT.SignUp : ANALYTICS_EVT.Login);
        // A returning player is reported to Attribution alone; a new one is also registered with
        // Social.
        if (isNew) CountRegistration("Device");
    }

    /// <param name="method">"Device", "Google" or "Facebook".</param>
    public static void CountRegistration(string method) => Services.Social.Count("registered", new Dictionary<string, string> { ["method"] = method });

    /// <param name="totalPay">All that the player has paid so far, in dollars.</param>
    public static void CountPurchase(GOLD_PACKAGE_INFO package, float totalPay)
    {
        var events = Services.Attribution;
        events.Count(ANALYTICS_EVT.Purchase, package.cash_real, "USD");
        events.Count(ANALYTICS_EVT.NewPU);
        if (package.type == 1) events.Count(ANALYTICS_EVT.ValuePack);
        // Counts only the highest threshold reached: a total of 60 sends Pay50, not Pay20 or Pay5.
        // Below 5 Find returns a default tuple whose Event is null, so the pattern fails and
        // nothing is sent.
        if (Array.Find(payments, p => totalPay >= p.Total).Event is { } payment) events.Count(payment);
        Services.Social.Count("purchased", new Dictionary<string, string>
        {
            ["amount"] = package.cash_real.ToString("0.00"), ["quantity"] = "1", ["type"] = Game.Text(package.name_code),
            ["id"] = package.gold_package_code, ["currency"] = "USD",
        });
    }

    public static void CountCastleLevel(int level)
    {
        // Odd levels and those outside 2 to 20 have no token and would miss the table or share a
        // neighbour's entry; Social hears of them all the same.
        if (level is >= 2 and <= 20 && level % 2 == 0) Services.Attribution.Count(castleLevels[level / 2 - 1]);
        Services.Social.Count("level achieved", new Dictionary<string, string> { ["level"] = level.ToString() });
    }

    public static void CountAchievement(int code)
    {
        if (code == TutorialAchievement) Services.Attribution.Count(ANALYTICS_EVT.TutorialCompleted);
        Services.Social.Count("achievement unlocked", new Dictionary<string, string> { ["code"] = code.ToString() });
    }
}
