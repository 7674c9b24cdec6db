/*
 * Buys gold offers from a running test server, going from the offer list through a generated
 * payload to a claim with a receipt. Both tests end a purchase in the shared Claim, which writes
 * the receipt text itself. The payload has to be fetched first, because the receipt carries it
 * back to the server.
 */
namespace Tests.ServerSide;

public class PaymentTests
{
    [Fact]
    public async Task An_offer_for_once_is_credited_once_however_often_it_was_begun()
    {
        using var town = new TestServer();
        using var player = await town.Enter("device-1");
        var offers = (await player.Ask<GET_GOLD_PACKAGES_RES>(new GET_GOLD_PACKAGES_REQ())).gold_packages!;
        // The cheapest offer that can be bought one more time in total and is not used up for
        // today.
        var once = offers.Where(offer => offer is { num_remain_total: 1, num_remain_daily: not 0 }).MinBy(offer => offer.cash_real)!;
        string[] payloads = new string[2];
        // Both payloads are fetched before either is claimed, so the second was begun while the
        // offer was still open and only its claim can be refused.
        for (int i = 0; i < payloads.Length; i++)
            payloads[i] = (await player.Ask<GENERATE_PAYLOAD_RES>(new GENERATE_PAYLOAD_REQ { gold_package_info = once })).payload;
        Task<int> Claim(string payload) => PaymentTests.Claim(player, once, payload);
        Assert.Equal(0, await Claim(payloads[0]));
        long gold = (await player.Enter()).wealth!.gold;
        Assert.Equal((int)ERRCODE.FAIL_NO_GOLD_PACKAGE, await Claim(payloads[1]));
        // A receipt shown again is no new purchase.
        Assert.Equal(0, await Claim(payloads[0]));
        Assert.Equal(gold, (await player.Enter()).wealth!.gold);
    }

    [Fact]
    public async Task Who_has_spent_all_his_coins_gets_new_ones_however_old_his_castle_is()
    {
        using var town = new TestServer();
        using var player = await town.Enter("device-1");
        await town.Pass(TimeSpan.FromDays(300));
        await Buy("gold_8");
        await town.Pass(TimeSpan.FromDays(10));
        await Buy("gold_3");

        // A castle that was lost begins with one coin again, whatever was paid before.
        await town.Server.Do(turn => turn.CastleOf(player.Session.uid).Founded = turn.Now);
        // The same offer was bought a moment ago; with the founding time reset it is refused at
        // the payload request, before a receipt is involved.
        Assert.Equal((int)ERRCODE.FAIL_NO_GOLD_PACKAGE, (await Begin("gold_3")).Begun.err);

        async Task<(GOLD_PACKAGE_INFO Offer, GENERATE_PAYLOAD_RES Begun)> Begin(string code)
        {
            var offer = (await player.Ask<GET_GOLD_PACKAGES_RES>(new GET_GOLD_PACKAGES_REQ())).gold_packages!.Single(one => one.gold_package_code == code);
            return (offer, await player.Ask<GENERATE_PAYLOAD_RES>(new GENERATE_PAYLOAD_REQ { gold_package_info = offer }));
        }

        async Task Buy(string code)
        {
            var (offer, begun) = await Begin(code);
            Assert.Equal(0, await Claim(player, offer, begun.payload));
        }
    }

    /// <summary>
    /// With two dollar signs in front of the string, single braces are plain JSON and double braces
    /// insert values. The result is the error code, 0 for success.
    /// </summary>
    private static async Task<int> Claim(Player player, GOLD_PACKAGE_INFO offer, string payload) =>
        (await player.Ask<VERIFY_AND_CLAIM_BILLING_RES>(new VERIFY_AND_CLAIM_BILLING_REQ
        { market = "google", receipt = $$"""{"productId":"{{StoreProduct.Codes[offer.cash_type]}}","developerPayload":"{{payload}}"}""" })).err;
}
