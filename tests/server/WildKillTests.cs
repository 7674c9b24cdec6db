/*
 * Checks that a server killed in the midst of play neither loses nor doubles soldiers and
 * resources. The test equips three lords and takes a balance with Count. In each of twenty rounds
 * it brings about one rare act through Act, then lets two Play loops and one MoveAway run side by
 * side while it moves the clock, and kills the server under them. After signing in again the
 * balance must be the same. The running tasks share the set of acts that succeeded, which they
 * change under a lock, and the counter s_acts.
 */
using Server;

namespace Tests.ServerSide;

/// <summary>
/// Two lords of a guild who gather, hunt, send each other goods and rally against a third, who moves away, while their server dies
/// again and again.
/// </summary>
public class WildKillTests
{
    private static readonly string[] s_names = ["one", "two", "victim"];
    /// <summary>
    /// The acts that Act can do. The first that has not succeeded yet is taken; once all four have,
    /// they go round by the number of the kill, so that kill 7 gives 7 % 4 = 3, "recall".
    /// </summary>
    private static readonly string[] s_rare = ["hurry", "join", "cancel", "recall"];
    /// <summary>
    /// Acts begun by the Play loops in all rounds together. It is not set back, so a round waits
    /// for a number of further acts from where it stands.
    /// </summary>
    private static int s_acts;

    [Fact]
    public async Task Twenty_kills_bring_home_everything_exactly_once()
    {
        using var town = new TestServer();
        var lords = await SignIn(town);
        await town.Server.Do(turn => lords.ForEach(lord => Equip(turn.CastleOf(lord.Session.uid))));
        ulong guild = await lords[0].FoundGuild();
        Assert.Equal(0, (await lords[1].Ask<JOIN_GUILD_RES>(new JOIN_GUILD_REQ { guild_uid = guild })).err);
        // Taken after Equip and before the first march, as each later balance is compared with
        // this one.
        var before = await Count(town, lords);
        // The fixed seed repeats the draws, but not how the tasks and the kill fall together in
        // time.
        var random = new Random(1);
        var done = new HashSet<string>();
        for (int kill = 0; kill < 20; kill++)
        {
            // Asked anew in each round, because the third lord moves away and a rally needs his
            // present place.
            LOCATION_INFO[] places = [(await lords[0].Enter()).location!, (await lords[1].Enter()).location!, (await lords[2].Enter()).location!];
            // What seldom comes about by itself is done on purpose before the lords play on. Where nobody is free for it, it is tried again when all are home.
            string rare = Array.Find(s_rare, act => !done.Contains(act)) ?? s_rare[kill % s_rare.Length];
            // No player runs at this moment, so the set needs no lock here. After a failure a day
            // goes by, in which marches come home and free soldiers and slots.
            if (await Act(lords[0], lords[1], places, rare)) done.Add(rare);
            else town.Server.Clock.Advance(TimeSpan.FromDays(1));
            // With 1 - n each of the two gets the other's castle as friend: places[1] for the
            // first, places[0] for the second. Each also gets a seed of its own, as one Random
            // must not be shared between running tasks.
            Task[] players = [.. lords.Take(2).Select((lord, n) => Play(lord, places[1 - n], places[2], random.Next(), done)),
                MoveAway(lords[2], places[2], random.Next(100), done)];
            // However busy the machine is: something has to happen before the next kill.
            for (int until = s_acts + random.Next(100, 300); s_acts < until && !players.Any(player => player.IsCompleted);)
            {
                // A little real time lets requests through, then the server's clock jumps by up to
                // 299 seconds. Marches thus arrive, fight and return while new ones set out, and
                // the kill can hit any of these steps.
                await Task.Delay(2);
                town.Server.Clock.Advance(TimeSpan.FromSeconds(random.Next(300)));
            }
            // The kill has to come before the tasks are awaited, since a Play loop ends only when
            // its connection breaks.
            town.KillAndRestart();
            // The players swallow just the exceptions of a broken connection; anything else comes
            // out here and fails the test.
            await Task.WhenAll(players);
            lords.ForEach(lord => lord.Dispose());
            lords = await SignIn(town);
            // Marches may still be out at this point, so Count also looks at what is on the road.
            Assert.Equal(before, await Count(town, lords));
        }
        // In the end everybody comes home, and no site is left taken.
        town.Server.Clock.Advance(TimeSpan.FromDays(3));
        await town.Server.Do(turn =>
        {
            // No march and no rally may be left over, for such a row would hold soldiers back for
            // good.
            Assert.Equal((0, 0), (turn.Database.Value<long>($"SELECT count(*) FROM march"), turn.Database.Value<long>($"SELECT count(*) FROM rally")));
            Assert.All(lords, lord => Assert.Equal(turn.CastleOf(lord.Session.uid).Troops.Sum(one => one.amount),
                turn.CastleOf(lord.Session.uid).TroopsAtHome.Sum(one => one.amount)));
        });
        // A site whose march is gone but which still counts as occupied would be lost to
        // everybody.
        Assert.DoesNotContain((await lords[0].Ask<GET_FIELD_RES>(new GET_FIELD_REQ { location = (await lords[0].Enter()).location })).field_objects!,
            one => one.state == (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_OCCUPIED);
        Assert.Equal(before, await Count(town, lords));
        lords.ForEach(lord => lord.Dispose());
        // Each kind of act must have succeeded at least once, or the balance might hold only
        // because nothing happened. The names stand in alphabetical order to match Order().
        Assert.Equal((string[])["cancel", "gather", "hunt", "hurry", "join", "move", "rally", "recall", "transport"], done.Order());
    }

    /// <summary>
    /// The order of the names is kept at each sign-in, so the guild's lords stay at 0 and 1 and the
    /// victim at 2 after a restart.
    /// </summary>
    private static async Task<List<Player>> SignIn(TestServer town) =>
        [await town.Enter(s_names[0]), await town.Enter(s_names[1]), await town.Enter(s_names[2])];

    private static void Equip(Castle castle)
    {
        // Without these buildings no wood, stone or iron grows in the castles, which would upset
        // the balance as the clock moves.
        castle.Buildings.RemoveAll(one => BuildingCode.IsResourceBuilding((int)one.building_code));
        castle.Buildings.AddRange([new() { building_code = BuildingCode.HallOfGuild, position_code = 12, level = 10 },
            new() { building_code = BuildingCode.Market, position_code = 13, level = 10 }]);
        // Comes after the new buildings are added and raises the old ones with them, so that
        // marches, rallies and transports are seldom refused.
        castle.Buildings.ForEach(one => one.level = 10);
        castle.Wealth = new() { food = 1_000_000_000, wood = 300_000, stone = 200_000, iron = 100_000, silver = 50_000, gold = 500_000 };
        (castle.Dominion.vip_level, castle.Dominion.vip_end_datetime) = (10, ulong.MaxValue / 4);
        // Hunting costs energy, and the loops hunt often.
        castle.Dominion.energy = 10_000;
        castle.Arm(500);
    }

    /// <summary>Soldiers there ever were, and what no building here makes but for what the wilderness has given and the road has taken.</summary>
    private static async Task<(long Soldiers, long Resources)> Count(TestServer town, List<Player> lords)
    {
        long soldiers = 0, resources = 0;
        await town.Server.Do(turn =>
        {
            foreach (var castle in lords.Select(lord => turn.CastleOf(lord.Session.uid)))
            {
                var marches = Marches.Of(castle.Uid, turn);
                // Troops holds all soldiers of the castle, including those who are out, so each
                // must be either at home or in one of its marches. A march restored twice or
                // forgotten breaks this.
                Assert.Equal(Sum(castle.Troops), Sum(castle.TroopsAtHome) + marches.Sum(march => Sum(march.troops!)));
                // Soldiers only change their place: if 30 of 500 are wounded and 20 fall, this is
                // 450 + 30 + 20 = 500 again.
                soldiers += Sum(castle.Troops) + Sum(castle.Wounded) + castle.SoldiersLost;
                // What was gathered is taken off again: 40 wood brought home raise both wealth and
                // ResourcesGained by 40, which leaves the sum alone. For the same reason a
                // gathering march's load is left out until it is home. Loads of other marches were
                // already in some castle's stock and are counted on the road.
                resources += Solid(castle.Wealth) - castle.Deeds.GetValueOrDefault(QuestKind.ResourcesGained)
                    + marches.Where(march => march.march_type != (int)MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES).Sum(march => Solid(march.resources!));
            }
        });
        return (soldiers, resources);

        static long Sum(List<TROOP_INFO> troops) => troops.Sum(one => one.amount);
        static long Solid(WEALTH_INFO wealth) => wealth.wood + wealth.stone + wealth.iron;
    }

    /// <summary>Sends food and calls it back, or calls a rally and then hurries it, lets the friend join it or cancels it.</summary>
    private static async Task<bool> Act(Player leader, Player friend, LOCATION_INFO[] places, string act)
    {
        if (act == "recall")
        {
            var transport = new START_MARCH_REQ
            {
                target = places[1], march_type = (int)MARCH_TYPE.MARCH_TYPE_TRANSPORT, troops = [], wealth = [new() { food = 5 }],
            };
            if ((await leader.Ask<START_MARCH_RES>(transport)).err != 0) return false;
            // The answer to the start is not used for the uid. The highest one is taken as the
            // march just sent, which relies on uids that grow.
            ulong sent = (await leader.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!.Max(one => one.march_uid);
            return (await leader.Ask<RECALL_MARCH_RES>(new RECALL_MARCH_REQ { march_uid = sent })).err == 0;
        }
        List<TROOP_INFO> troops = [new() { troop_code = (uint)Neighbourhood.Infantry, amount = 5 }];
        if ((await leader.Ask<START_RALLY_RES>(new START_RALLY_REQ { target = places[2], march_type = 1, rally_time_type = 3, troops = troops })).err != 0)
            return false;
        // Rallies of earlier rounds may still be listed, so the last of the leader's own is taken
        // for the one just called.
        ulong uid = (await leader.Ask<GET_RALLY_LIST_RES>(new GET_RALLY_LIST_REQ())).rallies!.Last(one =>
            one.start_dominion_info!.uid == leader.Session.uid).rally_uid;
        // The switch binds more tightly than ==, so its error code is what is compared with 0. Any
        // act but "hurry" and "join" cancels.
        return 0 == act switch
        {
            "hurry" => (await leader.Ask<INSTANT_RALLY_START_RES>(new INSTANT_RALLY_START_REQ { rally_uid = uid })).err,
            "join" => (await friend.Ask<JOIN_RALLY_RES>(new JOIN_RALLY_REQ { rally_uid = uid, troops = troops })).err,
            _ => (await leader.Ask<CANCEL_RALLY_RES>(new CANCEL_RALLY_REQ { rally_uid = uid })).err,
        };
    }

    /// <summary>
    /// Tries places in one row, 3 tiles apart: first tile_x + 3, then + 6, up to + 87, until the
    /// server accepts one. If none is free nothing is noted, and the next round tries again from
    /// there.
    /// </summary>
    private static async Task MoveAway(Player self, LOCATION_INFO from, int wait, HashSet<string> done)
    {
        try
        {
            // Real time, up to 99 milliseconds, so that the move meets the others' rallies at
            // varying moments.
            await Task.Delay(wait);
            for (int step = 1; step < 30; step++)
            {
                var place = new LOCATION_INFO { empire_code = from.empire_code, tile_x = from.tile_x + 3 * step, tile_y = from.tile_y };
                if ((await self.Ask<TELEPORT_DOMINION_RES>(new TELEPORT_DOMINION_REQ { target_location = place })).err != 0) continue;
                lock (done) done.Add("move");
                return;
            }
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException or OperationCanceledException)
        {
            // The server has been killed.
        }
    }

    private static async Task Play(Player self, LOCATION_INFO friend, LOCATION_INFO enemy, int seed, HashSet<string> done)
    {
        var random = new Random(seed);
        try
        {
            var home = (await self.Enter()).location!;
            var around = (await self.Ask<GET_FIELD_RES>(new GET_FIELD_REQ { location = home })).field_objects!;
            // Both lists are read once a round and grow stale while others gather and hunt. A
            // target that is gone or taken only makes the server refuse the march, which Note
            // passes over.
            var sites = around.FindAll(one => one.object_code is 302 or 303 or 304);
            var monsters = around.FindAll(one => one is { object_code: > 400, level: 1 });
            List<TROOP_INFO> Some() => [new() { troop_code = (uint)Neighbourhood.Infantry, amount = random.Next(1, 60) }];
            while (true)
            {
                // Counted before the act is tried, so refused acts count as well and the test does
                // not wait in vain when little is possible.
                Interlocked.Increment(ref s_acts);
                // If there is no site or no monster, the guard of case 0 or 1 fails and the draw
                // falls to default, which also has 5, 6 and 7.
                switch (random.Next(8))
                {
                    case 0 when sites.Count > 0:
                        Note("gather", await Start(sites[random.Next(sites.Count)].location!, MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES, Some()));
                        break;
                    case 1 when monsters.Count > 0:
                        // No soldiers go along; the hero, whom Start always includes, fights
                        // alone.
                        Note("hunt", await Start(monsters[random.Next(monsters.Count)].location!, MARCH_TYPE.MARCH_TYPE_MONSTER, []));
                        break;
                    // Food only, as the road takes its part.
                    case 2: Note("transport", await Start(friend, MARCH_TYPE.MARCH_TYPE_TRANSPORT, [], new() { food = random.Next(1, 900) })); break;
                    case 3:
                        Note("rally", (await self.Ask<START_RALLY_RES>(new START_RALLY_REQ
                        {
                            target = enemy, march_type = 1, rally_time_type = random.Next(4), troops = Some(), include_hero = random.Next(2),
                        })).err);
                        break;
                    case 4:
                        // Tries to recall each march, also those that are on their way home or
                        // cannot be recalled.
                        foreach (var march in (await self.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!)
                            Note("recall", (await self.Ask<RECALL_MARCH_RES>(new RECALL_MARCH_REQ { march_uid = march.march_uid })).err);
                        break;
                    default:
                        foreach (var rally in (await self.Ask<GET_RALLY_LIST_RES>(new GET_RALLY_LIST_REQ())).rallies!)
                        {
                            // The friend's rally is joined. An own one is cancelled in 1 of 20
                            // cases and hurried in about half of the others; the rest is left to
                            // start by itself. So rare a cancel is why Act does it on purpose.
                            bool isOwn = rally.start_dominion_info!.uid == self.Session.uid;
                            if (!isOwn) Note("join", (await self.Ask<JOIN_RALLY_RES>(new JOIN_RALLY_REQ { rally_uid = rally.rally_uid, troops = Some() })).err);
                            else if (random.Next(20) == 0)
                                Note("cancel", (await self.Ask<CANCEL_RALLY_RES>(new CANCEL_RALLY_REQ { rally_uid = rally.rally_uid })).err);
                            else if (random.Next(2) == 0)
                                Note("hurry", (await self.Ask<INSTANT_RALLY_START_RES>(new INSTANT_RALLY_START_REQ { rally_uid = rally.rally_uid })).err);
                        }
                        break;
                }
            }
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException or OperationCanceledException)
        {
            // The server has been killed.
        }

        async Task<int> Start(LOCATION_INFO place, MARCH_TYPE type, List<TROOP_INFO> troops, WEALTH_INFO? load = null) =>
            (await self.Ask<START_MARCH_RES>(new START_MARCH_REQ
            {
                target = place, march_type = (int)type, troops = troops,
                wealth = load == null ? [] : [load], include_hero = 1
            })).err;

        // Remembers only what the server accepted. The lock is needed because both Play loops and
        // MoveAway write to the same set.
        void Note(string act, int err)
        {
            if (err == 0)
                lock (done) done.Add(act);
        }
    }
}
