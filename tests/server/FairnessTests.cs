/*
 * Runs named scenarios against a live server to check that odd requests, restarts and crowded
 * tables neither profit nor harm a player. The scenarios sit in one dictionary; a theory takes
 * their names as its data, opens a fresh world for the chosen name and hands it to the delegate. A
 * scenario usually prepares a castle directly through Change, acts as a client through Ask, and
 * then reads the outcome through Enter or a further Change. Change therefore serves for assertions
 * as well as for edits.
 */
using Server;
using static Tests.ServerSide.Neighbourhood;

namespace Tests.ServerSide;

/// <summary>Nobody gains by asking in odd ways, nobody loses what is his, and nobody keeps the others from playing.</summary>
public class FairnessTests
{
    private const int Warlord = 50200001, HeroChest = 10101101, LongSpeedUp = 10101009, ShortSpeedUp = 10101001, HeroMedicine = 10101074,
        VipPoints = 10101089;

    /// <summary>
    /// The key is both the test's displayed name and the way back to its delegate. Index
    /// initialisers overwrite silently, so a second entry with the same name would replace the
    /// first instead of failing.
    /// </summary>
    private static readonly Dictionary<string, Func<Neighbourhood, Task>> s_cases = new()
    {
        ["Buying every second costs no production, and looking at the stores leaves the count to the player"] = async world =>
        {
            await world.Change(world.One, castle =>
            {
                castle.Wealth.gold = 10_000;
                castle.Buildings.Add(new() { building_code = BuildingCode.Farm + 1, position_code = 101, level = 1 });
            });
            // Were production settled and rounded down at each purchase, 360 fractions would be
            // lost. 360 seconds are a tenth of an hour: at 1,000 wood an hour the store must go
            // from 3,000 to 3,100, and the range forgives one unit of rounding.
            for (int second = 0; second < 360; second++)
            {
                world.Pass(1);
                await world.One.Ask<BUY_ITEM_RES>(new BUY_ITEM_REQ { item_code = ShortSpeedUp, item_amount = 1 });
            }
            var state = await world.One.Enter();
            float perHour = state.abilities!.Find(one => one is { ability_code: AbilityCode.FoodProduction + Resource.Wood, type: AbilityType.Plus })!.value;
            Assert.InRange(state.wealth!.wood, 3000 + (long)(perHour / 10) - 1, 3000 + (long)(perHour / 10));

            // Another 360 seconds make a fifth of an hour since the start. The amount seen carries
            // a fraction, which the cast cuts off before the comparison.
            world.Pass(360);
            var seen = (await world.One.Ask<GET_MY_CASTLE_ECONOMY_RES>(new GET_MY_CASTLE_ECONOMY_REQ())).economy!;
            Assert.InRange((long)seen.amount[Resource.Wood], 3000 + (long)(perHour / 5) - 1, 3000 + (long)(perHour / 5));
            // The notice that follows a harmless profile change carries the castle's state. Its
            // check time must still be the one from Enter, although the economy was looked at in
            // between.
            var told = (await world.One.Ask<UPDATE_DOMINION_NOTI>(new CHANGE_PROFILE_MESSAGE_REQ { message = "Hail" })).dominion!;
            Assert.Equal(state.dominion!.last_check_datetime, told.last_check_datetime);
        },
        ["A deposit that is taken back was not spent, and time alone earns its interest"] = async world =>
        {
            await world.Change(world.One, castle =>
            {
                castle.Wealth.gold = 10_000;
                castle.Buildings.ForEach(one => one.level = 10);
                castle.Items.Add(new() { item_code = LongSpeedUp, item_amount = 10 });
            });
            Assert.Equal(0, (await world.One.Ask<DEPOSIT_RES>(new DEPOSIT_REQ { balance = 10_000 })).err);
            ulong task = (await world.One.Enter()).tasks![0].task_uid;
            // Speed-ups are refused on the deposit's task, so interest cannot be hurried.
            // Cancelling must then bring back the whole 10,000 and leave the count of gold used at
            // 0, or a deposit could feed quests that ask for spending.
            Assert.Equal((int)ERRCODE.FAIL_INVALID_PARAMETER, await Use(world.One, LongSpeedUp, 10, task));
            Assert.Equal(0, (await world.One.Ask<CANCEL_TASK_RES>(new CANCEL_TASK_REQ { task_uid = task })).err);
            await world.Change(world.One, castle => Assert.Equal((10_000, 0), (castle.Wealth.gold, castle.Deeds.GetValueOrDefault(QuestKind.GoldUsed))));
        },
        ["Who hires the second builder again, for longer or shorter, keeps the time he has"] = async world =>
        {
            foreach (int item in (int[])[ItemCode.AdvancedWorker1 + 1, ItemCode.AdvancedWorker1])
                await world.Change(world.One, castle => castle.Items.Add(new() { item_code = item, item_amount = 1 }));
            Assert.Equal(0, await Use(world.One, ItemCode.AdvancedWorker1 + 1));
            Assert.Equal(0, await Use(world.One, ItemCode.AdvancedWorker1));
            var state = await world.One.Enter();
            // Both uses must end in one buff, not two side by side. Its end lies 4 * 86,400 =
            // 345,600 seconds after the server's present time, and exact equality holds only while
            // no time passes between the uses and Enter.
            Assert.Equal(state.dbTime + 4 * 86400, Assert.Single(state.dominion_buffs!).end_datetime);
        },
        ["An item that does nothing is not used up"] = async world =>
        {
            await world.Change(world.One, castle => castle.Items.Add(new() { item_code = ItemCode.MasterHammer, item_amount = 1 }));
            Assert.Equal((int)ERRCODE.FAIL_INVALID_PARAMETER, await Use(world.One, ItemCode.MasterHammer));
            Assert.Equal(1, Assert.Single((await world.One.Enter()).items!, item => item.item_code == ItemCode.MasterHammer).item_amount);
            ulong healthy = (await world.One.Enter()).heroes![0].hero_uid;
            Assert.Equal((int)ERRCODE.FAIL_HERO_MAX_HP,
                (await world.One.Ask<BUY_AND_USE_ITEM_RES>(new BUY_AND_USE_ITEM_REQ { item_code = HeroMedicine, item_amount = 1, param_value = healthy })).err);
            // Buying and using are one request, so a refused use must not take the price either.
            // The gold is set just before the purchase at the highest VIP level, where further
            // points change nothing, and must still be 10,000 afterwards.
            await world.Change(world.One, castle => (castle.Wealth.gold, castle.Dominion.vip_level) = (10_000, VipRules.MaxLevel));
            Assert.Equal((int)ERRCODE.FAIL_NOTHING_CHANGED,
                (await world.One.Ask<BUY_AND_USE_ITEM_RES>(new BUY_AND_USE_ITEM_REQ { item_code = VipPoints, item_amount = 1 })).err);
            await world.Change(world.One, castle => Assert.Equal(10_000, castle.Wealth.gold));
        },
        ["Every hero in a chest counts, also one who cannot rise before his next rank"] = async world =>
        {
            const int Chests = 100, Lesson = 500;
            int kinds = 0;
            await world.Change(world.One, castle =>
            {
                castle.Items.Add(new() { item_code = HeroChest, item_amount = Chests });
                // The castle already owns each hero the chest can hold, so opening chests adds no
                // hero and must turn each draw into experience. All but one of those added stand
                // at the top level of rank 1. 100 chests at 500 points must add up to 50,000
                // whoever is drawn.
                foreach (var (code, _) in TestServer.Tables.Contents(TableNames.ChestData, $"{HeroChest}"))
                    castle.Heroes.Add(new() { hero_uid = (ulong)code, hero_code = code, rank = 1, level = code == Warlord ? 1 : PlayerRules.HeroMaxLevel(1) });
                kinds = castle.Heroes.Count;
            });
            Assert.Equal(0, await Use(world.One, HeroChest, Chests));
            var heroes = (await world.One.Enter()).heroes!;
            Assert.Equal((kinds, Chests * Lesson), (heroes.Count, heroes.Sum(hero => (int)hero.exp)));
        },
        ["Time goes on when the machine's clock was set back"] = async world =>
        {
            Assert.Equal(0, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_ATTACK, 50));
            // The new clock starts 400 days earlier, and the restart makes the server take it up
            // while a march is stored with times from the later clock.
            world.Town.Options = world.Town.Options with { Clock = ServerClock.StandingAt(world.Town.Server.Clock.Now - 400 * 86400) };
            world.Town.KillAndRestart();
            world.Pass(86400);
            await world.SignIn();
            // Of 100 soldiers 50 stayed at home, so at least 60 proves that survivors of the march
            // came back within the day that passed.
            Assert.InRange((await world.One.Enter()).troopsInDominion!.Sum(one => one.amount), 60, 100);
        },
        ["Thousands of marches keep nobody from seeing the map or what comes"] = async world =>
        {
            Assert.Equal(0, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_ATTACK, 50));
            var place = (await world.Other.Enter()).location;
            // One real march supplies a valid record for 2,000 copies, n running from 1 to 2,000.
            // The offset of 1,000,000 keeps their uids apart and lets the next statement pick out
            // the copies to give them the real march's way.
            await world.Town.Server.Do(turn => turn.Database.Execute($"""
                INSERT INTO march WITH RECURSIVE copy (n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM copy WHERE n < 2000)
                SELECT uid + 1000000 + n, castle, target, record FROM march, copy
                """));
            await world.Town.Server.Do(turn => turn.Database.Execute($"""
                INSERT INTO march_way SELECT march.uid, west, east, north, south FROM march, march_way WHERE march.uid > 1000000
                """));
            var field = await world.Other.Ask<GET_FIELD_RES>(new GET_FIELD_REQ { location = place });
            // More than one march shows that copies reach the map; the answer need not hold them
            // all.
            Assert.True(field.err == 0 && field.marches!.Count > 1);
            Assert.Equal(0, (await world.Other.Ask<GET_ALARM_LIST_RES>(new GET_ALARM_LIST_REQ())).err);
        },
        ["A full continent takes no castle in, and goes on"] = async world =>
        {
            // Lays a grid over the field, 3 apart one way and 4 the other: n = 172 gives 172 % 171
            // * 3 = 3 and 172 / 171 * 4 = 4. Rows that clash with existing ones are ignored, so
            // the castles already there stay.
            await world.Town.Server.Do(turn => turn.Database.Execute($"""
                INSERT OR IGNORE INTO field WITH RECURSIVE spot (n) AS (SELECT 0 UNION ALL SELECT n + 1 FROM spot WHERE n < 171 * 256)
                SELECT 1000000 + n, n % 171 * 3, n / 171 * 4, x'' FROM spot
                """));
            // The newcomer gets a bare line, because his sign-in is expected to be refused and the
            // error is what counts.
            using var late = await Line.Open(world.Town.Server.WorldPort, System.Net.IPAddress.Loopback);
            Assert.Equal((int)ERRCODE.FAIL_NO_CONTINENT, (await late.Ask<AUTH_RES>(new AUTH_REQ { id = "late" })).err);
            Assert.Equal(0, (await world.One.Enter()).err);
        },
        ["Starting, stopping and talking without end fills no store"] = async world =>
        {
            long before = await Kept();
            for (int round = 0; round < 200; round++)
            {
                await world.One.Ask<BUILD_RES>(new BUILD_REQ { building_code = BuildingCode.Market, position_code = 20 });
                ulong task = (await world.One.Enter()).tasks![0].task_uid;
                Assert.Equal(0, (await world.One.Ask<CANCEL_TASK_RES>(new CANCEL_TASK_REQ { task_uid = task })).err);
                await world.One.Ask<CHAT_NOTI>(new CHAT_REQ { channel_uid = 1, msg = "again" });
            }
            // 200 rounds each start a task, cancel it and send a message. If nothing were cleared
            // away, the chat alone would add 200 rows, far beyond the 60 allowed.
            Assert.InRange(await Kept(), before, before + 60);

            async Task<long> Kept()
            {
                long rows = 0;
                await world.Town.Server.Do(turn => rows = turn.Database.Value<long>($"SELECT (SELECT count(*) FROM agenda) + (SELECT count(*) FROM chat)"));
                return rows;
            }
        },
        ["Soldiers sent away count for no power"] = async world =>
        {
            ulong before = (await world.One.Enter()).dominion!.power;
            await world.One.Ask<DISMISS_TROOP_RES>(new DISMISS_TROOP_REQ { troop_code = (uint)Infantry, amount = 100 });
            await world.Change(world.One, castle => Assert.True(castle.Dominion.power < before));
        },
        ["A name is one line"] = async world =>
            Assert.Equal((int)ERRCODE.FAIL_INVALID_PARAMETER,
                (await world.One.Ask<CHANGE_DOMINION_NAME_RES>(new CHANGE_DOMINION_NAME_REQ { name = "Two\nlines" })).err),
    };

    public static TheoryData<string> Cases => [.. s_cases.Keys];

    [Theory]
    [MemberData(nameof(Cases))]
    public async Task Nobody_is_cheated(string name)
    {
        using var world = await Begin(100, 0);
        await s_cases[name](world);
    }

    /// <summary>
    /// Returns just the error code, 0 meaning success. The target travels as param_value, for
    /// instance the uid of the task to speed up.
    /// </summary>
    private static async Task<int> Use(Player player, int item, int amount = 1, ulong target = 0) =>
        (await player.Ask<USE_ITEM_RES>(new USE_ITEM_REQ { item_code = item, item_amount = amount, param_value = target })).err;
}
