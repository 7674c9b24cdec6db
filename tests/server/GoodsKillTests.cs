/*
 * Kills the server again and again under two players at work and checks that nothing is lost or
 * credited twice. Each round writes both a gift, lets them act at random side by side, kills the
 * server after some number of acts and signs them in again. Then the goods in each castle, less
 * what the stored records explain, must equal the remainder measured before the first round. The
 * fields outlive the kills: they hold what the server has confirmed, which the database must still
 * know, and which acts have succeeded at least once.
 */
using System.Collections.Concurrent;
using Server;

namespace Tests.ServerSide;

/// <summary>Two members of a guild who buy, help, open gifts and write letters while their server dies again and again.</summary>
public class GoodsKillTests
{
    private const int Gift = 10101003;
    /// <summary>
    /// The same names sign in after every restart and so come back to the same castles.
    /// </summary>
    private static readonly string[] s_names = ["one", "two"];

    /// <summary>What a player knows for certain, as the server has told him.</summary>
    private readonly ConcurrentDictionary<string, bool> _paid = [];
    /// <summary>
    /// Subjects of the letters whose sending was confirmed; a subject begins with the receiver's
    /// uid.
    /// </summary>
    private readonly ConcurrentDictionary<string, bool> _written = [];
    /// <summary>
    /// The acts that have succeeded at least once, which decides whether further rounds are needed.
    /// </summary>
    private readonly ConcurrentDictionary<string, bool> _done = [];
    /// <summary>
    /// Counts the acts of both players together. The test reads it to choose the moment of a kill.
    /// </summary>
    private int _acts;

    [Fact]
    public async Task Twenty_kills_credit_every_purchase_gift_and_letter_exactly_once()
    {
        using var town = new TestServer();
        var lords = await SignIn(town);
        await town.Server.Do(turn => lords.ForEach(lord => Equip(turn.CastleOf(lord.Session.uid))));
        ulong guild = await lords[0].FoundGuild();
        Assert.Equal(0, (await lords[1].Ask<JOIN_GUILD_RES>(new JOIN_GUILD_REQ { guild_uid = guild })).err);
        string[] names = [(await lords[0].Enter()).dominion!.name, (await lords[1].Enter()).dominion!.name];
        // Whatever the castles own at the start has no record, so this remainder is not empty. It
        // is the constant against which each round is compared.
        var before = await Unexplained(town, lords);
        // A fixed seed repeats the random choices, though not the way the two players' requests
        // interleave.
        var random = new Random(1);
        // Kept in alphabetical order, because it is compared with the sorted keys at the end.
        string[] all = ["buy", "claim", "help", "open", "spend", "write"];
        // On a busy machine the lords get less done between two kills.
        for (int kill = 0; kill < 20 || _done.Count < all.Length && kill < 80; kill++)
        {
            await town.Server.Do(turn => lords.ForEach(lord => Mails.Write(turn.CastleOf(lord.Session.uid),
                new MAIL_EVENT_GIFT_INFO
                {
                    mail_subject = "gift", expire_datetime = turn.Now + 86400,
                    reward_items = [new() { item_code = Gift, item_amount = 3 }]
                }, turn)));
            // 1 - n is the other lord. The seeds are drawn here, one after the other, so that the
            // players never share this Random.
            Task[] players = [.. lords.Select((lord, n) => Play(lord, lords[1 - n].Session.uid, names[1 - n], random.Next()))];
            // The kill comes after 20 to 119 further acts. A player whose task ends early stops
            // the wait too, since the count might otherwise never be reached.
            for (int until = _acts + random.Next(20, 120); _acts < until && !players.Any(player => player.IsCompleted);)
            {
                await Task.Delay(1);
                town.Server.Clock.Advance(TimeSpan.FromSeconds(random.Next(3)));
            }
            town.KillAndRestart();
            // The broken connection is what ends the players' loops. Waiting for them also brings
            // up an unexpected exception before the lords are replaced.
            await Task.WhenAll(players);
            lords.ForEach(lord => lord.Dispose());
            lords = await SignIn(town);
            Assert.Equal(before, await Unexplained(town, lords));
        }
        lords.ForEach(lord => lord.Dispose());
        Assert.Equal(all, _done.Keys.Order());
    }

    private static async Task<List<Player>> SignIn(TestServer town) => [await town.Enter(s_names[0]), await town.Enter(s_names[1])];

    private static void Equip(Castle castle)
    {
        castle.Buildings.ForEach(one => one.level = one.building_code == BuildingCode.Castle ? 10u : 5);
        castle.Wealth = new() { food = 1_000_000_000, wood = 1_000_000_000, stone = 1_000_000_000, iron = 1_000_000_000, silver = 1_000_000_000, gold = 5000 };
        // Some weeks of play money; what it buys brings no more gifts than the guild keeps.
        castle.Founded -= 60 * 86400;
    }

    /// <summary>Gold and things in the bag of each lord, less what the records of gifts, purchases and errands account for.</summary>
    private async Task<List<string>> Unexplained(TestServer town, List<Player> lords)
    {
        var left = new List<string>();
        await town.Server.Do(turn =>
        {
            // Only payments marked as paid explain goods; one merely begun has credited nothing.
            var paid = turn.Database.Query($"SELECT payload, uid, package FROM payment WHERE paid IS NOT NULL",
                static row => (Payload: row.GetString(0), Uid: (ulong)row.GetInt64(1), Package: row.GetString(2)));
            // Each purchase confirmed to a player must be stored. The reverse is allowed, since
            // the server may have died after storing and before answering.
            Assert.Empty(_paid.Keys.Except(paid.Select(static one => one.Payload)));
            foreach (var castle in lords.Select(lord => turn.CastleOf(lord.Session.uid)))
            {
                var goods = castle.Items.ToDictionary(static item => item.item_code, static item => (long)item.item_amount);
                goods[ItemCode.Gold] = castle.Wealth.gold;
                // Takes a recorded gain off the goods. With 5,000 gold at the start and a purchase
                // of 500 + 50, 5,550 - 550 leaves 5,000 again. A gain recorded but never received
                // leaves too little, even below zero, and one credited twice leaves too much.
                void Explain(int code, long amount)
                {
                    // Resources grow by themselves; heroes and equipment lie elsewhere.
                    if (ItemCode.ResourceOf(code) < 0 && ItemCode.ClassOf(code) is not (ItemClass.Hero or ItemClass.Equipment))
                        goods[code] = goods.GetValueOrDefault(code) - amount;
                }
                void ExplainAll(List<ITEM_BRIEF_INFO> gains) => gains.ForEach(gain => Explain(gain.item_code, gain.item_amount));
                foreach (var (_, _, package) in paid.Where(one => one.Uid == castle.Uid))
                {
                    var offer = GoldShop.Offer(turn.Tables[ServerTables.GoldPackage].Find(package)!);
                    Explain(ItemCode.Gold, offer.gold + offer.bonus_gold);
                    ExplainAll(offer.items!);
                }
                List<T> Mailed<T>(MAIL_TYPE type) where T : IRecord, new() =>
                    turn.Database.Query($"SELECT record FROM mail WHERE castle = {castle.Uid} AND type = {(int)type}",
                        static row => Records.Read<T>(row.GetFieldValue<byte[]>(0)));
                Mailed<MAIL_EVENT_GIFT_INFO>(MAIL_TYPE.MAIL_TYPE_GIFT).FindAll(static gift => gift.system_gift_uid == 0)
                    .ForEach(gift => ExplainAll(gift.reward_items!));
                Mailed<MAIL_EVENT_POINT_INFO>(MAIL_TYPE.MAIL_TYPE_EVENT_POINT_REWARD).ForEach(notice => ExplainAll(notice.reward_items!));
                foreach (var gift in turn.Database.Query($"SELECT record FROM guild_gift WHERE castle = {castle.Uid}",
                    static row => Records.Read<GUILD_GIFT_INFO>(row.GetFieldValue<byte[]>(0))))
                    if (gift.state == (int)GUILD_GIFT_STATE.GUILD_GIFT_STATE_CLAIMED) ExplainAll([gift.item_brief_info!]);
                // All was earned today; what is missing went into the store's only ware.
                var ware = Ware(turn.Tables);
                // Points earned today less points still held are the points spent. With 1,000
                // earned, 400 held and a price of 200, 600 were spent and explain 3 wares. A rest
                // in the division would mean that points went without a ware.
                long spent = castle.Daily.GuildPoints - (long)castle.Dominion.guild_point;
                Explain(ware.Int("code"), spent / ware.Long("guild_point"));
                Assert.Equal(0, spent % ware.Long("guild_point"));
                // Sorted by code and without zeros, so that equal remainders give equal text
                // whatever order the items are stored in.
                left.Add(string.Join(", ", goods.Where(static one => one.Value != 0).OrderBy(static one => one.Key)
                    .Select(static one => $"{one.Value} of {one.Key}")));

                var letters = Mailed<MAIL_NORMAL_INFO>(MAIL_TYPE.MAIL_TYPE_NORMAL).ConvertAll(static letter => letter.subject);
                // The subjects are made unique by the sender, so a repeated one means that a
                // letter was stored twice.
                Assert.Equal(letters.Distinct().Count(), letters.Count);
                // The space after the uid keeps castle 12 from matching the letters of castle 123.
                Assert.Empty(_written.Keys.Where(one => one.StartsWith($"{castle.Uid} ", StringComparison.Ordinal)).Except(letters));
            }
        });
        return left;
    }

    /// <summary>
    /// The cheapest ware. The buying player and the accounting both take it from here, and the sums
    /// come out only while they agree.
    /// </summary>
    private static DesignRow Ware(DesignTables tables) => tables[TableNames.GuildStore].Rows.MinBy(static row => row.Long("guild_point"))!;

    /// <summary>
    /// Plays random acts without end until the connection breaks. Refusals are no failure: an act
    /// that cannot be done just now is passed over, and only successes are noted.
    /// </summary>
    private async Task Play(Player self, ulong friend, string friendName, int seed)
    {
        var random = new Random(seed);
        // The last guild gift handled, from which the next list goes on. It starts at 0 again
        // after each kill.
        ulong seen = 0;
        try
        {
            while (true)
            {
                // Both players raise this count at the same time, so a plain increment could lose
                // some.
                Interlocked.Increment(ref _acts);
                switch (random.Next(6))
                {
                    case 0:
                        var mails = await self.Ask<GET_MY_MAILBOX_RES>(new GET_MY_MAILBOX_REQ { mailbox_type = (int)MAILBOX_TYPE.MAILBOX_TYPE_SYSTEM });
                        foreach (var mail in mails.mails!)
                            Note("claim", (await self.Ask<CLAIM_SYSTEM_GIFT_RES>(new CLAIM_SYSTEM_GIFT_REQ { mailbox_uid = mail.mailbox_uid })).err);
                        break;
                    case 1: await Buy(); break;
                    case 2:
                        // Running tasks are cancelled first, so that they do not stand in the way
                        // of a new upgrade, which may give the other player something to help
                        // with.
                        foreach (var task in (await self.Enter()).tasks!) await self.Ask<CANCEL_TASK_RES>(new CANCEL_TASK_REQ { task_uid = task.task_uid });
                        await self.Ask<UPGRADE_RES>(new UPGRADE_REQ { position_code = (uint)random.Next(1, 12) });
                        bool needed = (await self.Ask<GET_MY_GUILD_HELP_LIST_RES>(new GET_MY_GUILD_HELP_LIST_REQ())).helps!.Count > 0;
                        if (needed) Note("help", (await self.Ask<HELP_ALL_RES>(new HELP_ALL_REQ())).err);
                        break;
                    case 3:
                        var gifts = await self.Ask<GET_GUILD_GIFT_LIST_RES>(new GET_GUILD_GIFT_LIST_REQ { num_gift = 20, last_guild_gift_uid = seen });
                        foreach (var gift in gifts.guild_gifts!)
                        {
                            seen = gift.guild_gift_uid;
                            Note("open", (await self.Ask<CLAIM_GUILD_GIFT_RES>(new CLAIM_GUILD_GIFT_REQ { guild_gift_uid = seen })).err);
                        }
                        break;
                    case 4:
                        var ware = new BUY_ITEM_IN_GUILD_STORE_REQ { item_code = Ware(TestServer.Tables).Int("code"), item_amount = 1 };
                        Note("spend", (await self.Ask<BUY_ITEM_IN_GUILD_STORE_RES>(ware)).err);
                        break;
                    default:
                        // Unique for each letter: the seed tells the players and rounds apart, and
                        // the count has risen since this player's last act.
                        string subject = $"{friend} {seed} {_acts}";
                        int err = (await self.Ask<COMPOSE_MAIL_RES>(new COMPOSE_MAIL_REQ { to_ids = [friendName], subject = subject, content = "Hello" })).err;
                        // Noted only after the answer. A letter stored just before a kill may thus
                        // be missing here, which the check allows.
                        if (Note("write", err)) _written[subject] = true;
                        break;
                }
            }
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException or OperationCanceledException)
        {
            // The server has been killed.
        }

        // The store shows a receipt until the server has answered, and sometimes once more.
        async Task Buy()
        {
            var offers = (await self.Ask<GET_GOLD_PACKAGES_RES>(new GET_GOLD_PACKAGES_REQ())).gold_packages!.FindAll(static offer => offer
                is { num_remain_total: not 0, num_remain_daily: not 0 });
            if (offers.Count == 0) return;
            var offer = offers.MinBy(static offer => offer.cash_real)!;
            string payload = (await self.Ask<GENERATE_PAYLOAD_RES>(new GENERATE_PAYLOAD_REQ { gold_package_info = offer })).payload;
            // The same receipt is shown one to three times. However often that succeeds, the
            // payload is one key here and may be credited once.
            for (int shown = random.Next(1, 4); shown > 0; shown--)
            {
                int err = (await self.Ask<VERIFY_AND_CLAIM_BILLING_RES>(new VERIFY_AND_CLAIM_BILLING_REQ
                { market = "google", receipt = $$"""{"productId":"{{StoreProduct.Codes[offer.cash_type]}}","developerPayload":"{{payload}}"}""" })).err;
                if (Note("buy", err)) _paid[payload] = true;
            }
        }

        // The assignment yields true, so the result is true exactly when the act succeeded, and
        // nothing is noted on an error.
        bool Note(string act, int err) => err == 0 && (_done[act] = true);
    }
}
