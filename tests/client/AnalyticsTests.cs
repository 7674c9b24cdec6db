/*
 * Checks which tokens the game reports for purchases and castle levels. Counted puts a recording
 * service into a new stage before the game starts, runs the action, quits, and hands back the
 * tokens in the order they came.
 */
using Tavrin;
using Tests.Journeys;
using static Tavrin.Common.ANALYTICS_EVT;

namespace Tests.Client;

[Collection(Journey.OneAtATime)]
public class AnalyticsTests
{
    private sealed class Counter : IAttribution
    {
        public readonly List<string> Tokens = [];
        public void Count(string token, double revenue = 0, string currency = "") => Tokens.Add(token);
    }

    private static string[] Counted(Action act)
    {
        var stage = new Stage();
        var counter = new Counter();
        stage.Services.Attribution = counter;
        string folder = Directory.CreateTempSubdirectory("counted").FullName;
        Game.Start(stage, new Settings(Path.Combine(folder, "settings")), "", "none");
        act();
        stage.Quit();
        Directory.Delete(folder, true);
        return [.. counter.Tokens];
    }

    /// <summary>
    /// The tier follows the total, not cash_real, which is 4.99 in each row: 4.99 earns no tier, 5
    /// earns Pay5, and 25000 earns Pay20000 alone, without the lower ones.
    /// </summary>
    [Theory]
    [InlineData(0, 4.99f, new[] { Purchase, NewPU })]
    [InlineData(1, 5f, new[] { Purchase, NewPU, ValuePack, Pay5 })]
    [InlineData(0, 25000f, new[] { Purchase, NewPU, Pay20000 })]
    public void A_purchase_counts_one_tier(int type, float total, string[] events) =>
        Assert.Equal(events, Counted(() => Common.CountPurchase(new GOLD_PACKAGE_INFO { type = type, cash_real = 4.99f }, total)));

    /// <summary>
    /// Level 22 is even too and still counts nothing.
    /// </summary>
    [Fact]
    public void Only_even_castle_levels_count() =>
        Assert.Equal([Lv8, Lv20], Counted(() => Array.ForEach([1, 7, 8, 20, 22], Common.CountCastleLevel)));
}
