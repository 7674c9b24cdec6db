/*
 * Plays gathering, hunting, transports and raids between two neighbouring castles, and checks how
 * the wilderness grows again and takes in a new kind. Most tests open a world with Begin, look for
 * a target with Nearest, send a march and then move the clock to its end_datetime. Marching asks
 * the server for a player's present marches, and Arrive passes the time until the only one of them
 * reaches its next stage. After KillAndRestart the players have to sign in anew before they can
 * ask for anything. The last test works on a bare TestServer and its database.
 */
using Server;
using static Tests.ServerSide.Neighbourhood;

namespace Tests.ServerSide;

/// <summary>Gathering, hunting, transports and fights for sites.</summary>
public class WildTests
{
    [Fact]
    public async Task Whoever_comes_to_a_site_too_late_is_told_so()
    {
        using var world = await Neighbourhood.Begin(100, 100);
        var site = await world.Nearest(static one => FieldObjectCode.IsResource(one.object_code));
        // Both send all their soldiers to the same site, so one must find it taken, whichever has
        // the longer way.
        foreach (var player in (Player[])[world.One, world.Other])
            Assert.Equal(0, await Neighbourhood.March(player, site.location!, MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES, 100));
        await world.Town.Pass(TimeSpan.FromHours(1));
        var letters = new List<MAIL_BRIEF_INFO>();
        // Both mailboxes are put together, as the test does not know who is late. Exactly one
        // letter also means that the winner gets none.
        foreach (var player in (Player[])[world.One, world.Other]) letters.AddRange((await player.Ask<GET_MY_MAILBOX_RES>(new GET_MY_MAILBOX_REQ())).mails!);
        Assert.Equal("mail_in_vain", Assert.Single(letters).from_system);
    }

    [Fact]
    public async Task A_march_gathers_what_it_can_carry_and_a_recalled_one_brings_its_share()
    {
        using var world = await Begin(100, 100);
        var site = await world.Nearest(one => one is { object_code: FieldObjectCode.FirstResource + Resource.Wood, level: 2 });
        // Nobody is at the site yet, so there is no lord to attack.
        Assert.Equal((int)ERRCODE.FAIL_NO_DOMINION, await March(world.One, site.location!, MARCH_TYPE.MARCH_TYPE_ATTACK, 10));
        Assert.Equal(0, await March(world.One, site.location!, MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES, 50));
        var way = Assert.Single(await Marching(world.One));
        Assert.Equal(0, await March(world.Other, site.location!, MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES, 50));
        var late = Assert.Single(await Marching(world.Other));
        // The earlier arrival gets the site. On a tie it is One, whose march was sent first.
        bool oneIsFirst = way.end_datetime <= late.end_datetime;
        var (first, other) = oneIsFirst ? (world.One, world.Other) : (world.Other, world.One);
        // Goes to the later of the two arrivals, so that both marches have met the site.
        world.Pass(Math.Max(way.end_datetime, late.end_datetime) - world.Town.Server.Clock.Now);

        // Who comes second finds the site taken.
        Assert.Equal((int)MARCH_STATE.MARCH_STATE_RETURN, Assert.Single(await Marching(other)).march_state);
        // The winner's march now works at the site, and its end_datetime has become the end of the
        // gathering, which the site shows to the other lord as well.
        var work = Assert.Single(await Marching(first));
        Assert.Equal((int)MARCH_STATE.MARCH_STATE_WORK, work.march_state);
        var seen = (await other.Ask<GET_FIELD_OBJECT_RES>(new GET_FIELD_OBJECT_REQ { location = site.location })).field_object!;
        Assert.Equal(((int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_OCCUPIED, first.Session.uid, work.end_datetime),
            (seen.state, seen.occupy_dominion_info!.uid, seen.occupied_end_datetime));
        Assert.InRange(seen.max_value, 100, 12000);

        // Killed in the middle of the work, and called home half-way through it.
        ulong whole = seen.occupied_end_datetime - seen.occupied_start_datetime;
        // Half of the work lies before the kill, and no time passes after it. If the restart lost
        // or restarted the work, the share below would be wrong.
        world.Pass(seen.occupied_start_datetime + whole / 2 - world.Town.Server.Clock.Now);
        world.Town.KillAndRestart();
        await world.SignIn();
        // SignIn has put new players into the world; the one held here still belongs to the killed
        // server.
        first = oneIsFirst ? world.One : world.Other;
        await first.Enter();
        Assert.Equal(0,
            (await first.Ask<RECALL_MARCH_IN_FIELD_OBJECT_RES>(new RECALL_MARCH_IN_FIELD_OBJECT_REQ { field_object_uid = site.field_object_uid })).err);
        // Read before the load is home, to compare with the stock after the march has arrived.
        long wood = (await first.Enter()).wealth!.wood;
        var home = Assert.Single(await Marching(first));
        // Half of the work gives half of the load, give or take the share of one tick and
        // rounding. With max_value 1000 and whole 100 the range is 500 - 10 - 1 = 489 to 501.
        Assert.InRange(home.resources!.wood, seen.max_value / 2 - seen.max_value / (long)whole - 1, seen.max_value / 2 + 1);
        Assert.Equal((int)MARCH_STATE.MARCH_STATE_FINISHED, (await world.Follow(first, home)).march_state);
        Assert.Equal(wood + home.resources.wood, (await first.Enter()).wealth!.wood);
        seen = (await first.Ask<GET_FIELD_OBJECT_RES>(new GET_FIELD_OBJECT_REQ { location = site.location })).field_object!;
        // The site is free again and lacks exactly what was carried away, not the whole load that
        // had been planned.
        Assert.Equal(((int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_NORMAL, 0ul, home.resources.wood), (seen.state, seen.occupy_dominion_info!.uid, seen.value));
        // The deed is credited with the same amount as the stock, and the gathering counts once
        // for the day in spite of the restart.
        await world.Change(first, castle => Assert.Equal((home.resources.wood, 1),
            (castle.Deeds[QuestKind.ResourcesGained], castle.Daily.Done[DailyQuest.Gather])));
        Assert.Equal(200, (await world.Count()).Soldiers);
    }

    [Fact]
    public async Task A_training_monster_is_there_for_its_own_lord_alone_and_falls_once()
    {
        using var world = await Begin(0, 0);
        var monster = await world.Nearest(one => one.object_code == FieldObjectCode.TrainingMonster);
        Assert.Equal(world.One.Session.uid, monster.occupy_dominion_info!.uid);
        // Asks for the field around the monster's place rather than the lord's own, so that
        // distance cannot be the reason why he does not see it.
        async Task<bool> Sees(Player lord) =>
            (await lord.Ask<GET_FIELD_RES>(new GET_FIELD_REQ { location = monster.location })).field_objects!.Exists(one =>
                one.field_object_uid == monster.field_object_uid);
        Assert.False(await Sees(world.Other));
        // The answer is the same as for an empty place, so it does not give away that another lord
        // has a monster there.
        Assert.Equal((int)ERRCODE.FAIL_NO_FIELD_OBJECT, await March(world.Other, monster.location!, MARCH_TYPE.MARCH_TYPE_MONSTER));

        // It waits for him where it was, also after the server was killed on his way.
        Assert.Equal(0, await March(world.One, monster.location!, MARCH_TYPE.MARCH_TYPE_MONSTER));
        // The march is under way at this moment and has to be finished by the new server.
        world.Town.KillAndRestart();
        await world.SignIn();
        await world.One.Enter();
        Assert.True(await Sees(world.One));
        world.Pass(60);
        var loot = (await world.One.Enter()).equips!;
        // The loot is read from the same table the server uses, with level 0, and there must be
        // exactly one piece, not one for each start of the server.
        Assert.Equal(TestServer.Tables.FieldMonster(FieldObjectCode.TrainingMonster, 0)!.Int("equipment_1"), (int)Assert.Single(loot).equip_code);
        Assert.False(await Sees(world.One));
        Assert.Equal((int)ERRCODE.FAIL_NO_FIELD_OBJECT, await March(world.One, monster.location!, MARCH_TYPE.MARCH_TYPE_MONSTER));
        // Unlike a site it does not grow again, even after two more hours. Nearest gives null when
        // nothing matches.
        world.Pass(7200);
        Assert.Null(await world.Nearest(one => one.object_code == FieldObjectCode.TrainingMonster));
    }

    [Fact]
    public async Task An_emptied_site_goes_and_another_grows_in_its_section()
    {
        using var world = await Begin(100, 0);
        await world.Change(world.One, castle => castle.Buildings.ForEach(one => one.level = 10));
        var site = await world.Nearest(one => one is { object_code: FieldObjectCode.FirstResource + Resource.Silver, level: 1 });
        long before = await InSection();
        Assert.Equal(0, await March(world.One, site.location!, MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES, 100));
        // The first Arrive brings the march to the site, where it works. The second, below, brings
        // it to the end of the work, when it turns home.
        await Arrive(world, world.One);
        var march = await Arrive(world, world.One);
        // The 900 silver are all the site had, which is why it is gone afterwards.
        Assert.Equal(((int)MARCH_STATE.MARCH_STATE_RETURN, 900), (march.march_state, march.resources!.silver));
        Assert.Equal((int)ERRCODE.FAIL_NO_FIELD_OBJECT, (await world.One.Ask<GET_FIELD_OBJECT_RES>(new GET_FIELD_OBJECT_REQ { location = site.location })).err);
        Assert.Equal(before - 1, await InSection());
        // After an hour the section has its old number again. Only the number is compared, as the
        // new site may stand elsewhere in the section.
        world.Pass(3600);
        Assert.Equal(before, await InSection());

        // Counts in the database what stands in the site's section, without the castles. It takes
        // the first and the last cell as opposite corners and so relies on the order of
        // SectionCells.
        async Task<long> InSection()
        {
            long count = 0;
            var cells = site.location!.Cell().SectionCells.ToArray();
            await world.Town.Server.Do(turn => count = turn.Database.Value<long>($"""
                SELECT count(*) FROM field WHERE uid NOT IN (SELECT uid FROM castle)
                AND x BETWEEN {cells[0].X - 1} AND {cells[^1].X + 1} AND y BETWEEN {cells[0].Y} AND {cells[^1].Y}
                """));
            return count;
        }
    }

    /// <summary>
    /// The 80 keepers lose against 200 and hold out against 50.
    /// </summary>
    [Theory]
    [InlineData(80, 200, true)]
    [InlineData(80, 50, false)]
    public async Task Whoever_wins_a_fight_for_a_site_has_what_was_gathered(int keepers, int attackers, bool isWon)
    {
        using var world = await Begin(80, 200);
        var site = await world.Nearest(one => one is { object_code: FieldObjectCode.FirstResource + Resource.Stone, level: 4 });
        Assert.Equal(0, await March(world.One, site.location!, MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES, keepers));
        var work = await Arrive(world, world.One);
        // The site is held by the player's own march, so he cannot attack it, not even with other
        // soldiers.
        Assert.Equal((int)ERRCODE.FAIL_MY_DOMINION, await March(world.One, site.location!, MARCH_TYPE.MARCH_TYPE_ATTACK, 1));
        Assert.Equal(0, await March(world.Other, site.location!, MARCH_TYPE.MARCH_TYPE_ATTACK, attackers));
        var raid = await Arrive(world, world.Other);
        // The raid goes home either way, but with stone only if it won.
        Assert.Equal(((int)MARCH_STATE.MARCH_STATE_RETURN, isWon), (raid.march_state, raid.resources!.stone > 0));
        // A beaten keeper goes home, a successful one simply works on.
        work = Assert.Single(await Marching(world.One));
        Assert.Equal(isWon ? MARCH_STATE.MARCH_STATE_RETURN : MARCH_STATE.MARCH_STATE_WORK, (MARCH_STATE)work.march_state);
        // 80 + 200, no matter how many fell or who won.
        Assert.Equal(280, (await world.Count()).Soldiers);
        var seen = (await world.One.Ask<GET_FIELD_OBJECT_RES>(new GET_FIELD_OBJECT_REQ { location = site.location })).field_object!;
        // What the winner carries is what the site lacks, and the beaten keeper below has none of
        // it. The stone changed hands and was not paid out twice.
        Assert.Equal(isWon ? raid.resources.stone : 0, seen.value);
        if (isWon) Assert.Equal(0, work.resources!.stone);
        await world.Change(world.Other, castle => Assert.Equal(isWon ? 1 : 0, castle.BattlesWon));
    }

    [Fact]
    public async Task A_monster_keeps_its_wounds_until_it_falls_and_leaves_something()
    {
        using var world = await Begin(0, 0);
        // Kept from before the first fight, to compare the hero's experience at the end.
        var state = await world.One.Enter();
        await world.Change(world.One, castle => { castle.Dominion.energy = 40; castle.Dominion.max_energy = 40; });
        // Level 3 is refused for want of research, so the hunt itself goes for level 1.
        Assert.Equal((int)ERRCODE.FAIL_NEED_PRE_RESEARCH,
            await March(world.One, (await world.Nearest(one => one is { object_code: > 400 and < 500, level: 3 })).location!, MARCH_TYPE.MARCH_TYPE_MONSTER));
        var monster = await world.Nearest(one => one is { object_code: > 400 and < 500, level: 1 });
        // The hunt sends no soldiers, so somebody has to be in the party to fight.
        if (state.party!.Count == 0)
            Assert.Equal(0, (await world.One.Ask<SET_PARTY_ADD_RES>(new SET_PARTY_ADD_REQ { hero_uid = state.heroes![0].hero_uid })).err);
        int hp = TestServer.Tables.FieldMonster(monster.object_code, monster.level)!.Int("hp"), fights = 0;
        while (true)
        {
            Assert.Equal(0, await March(world.One, monster.location!, MARCH_TYPE.MARCH_TYPE_MONSTER));
            // The only slot is taken while the hero is away, so each fight has to wait until he is
            // home again.
            Assert.Equal((int)ERRCODE.FAIL_NO_MARCH_SLOT, await March(world.One, monster.location!, MARCH_TYPE.MARCH_TYPE_MONSTER));
            var way = Assert.Single(await Marching(world.One));
            // One round has two stages: first up to the fight, after which the march is on its way
            // back with start_offset 0, and then home, where it vanishes from the list.
            world.Pass(way.end_datetime - world.Town.Server.Clock.Now);
            way = Assert.Single(await Marching(world.One));
            Assert.Equal(((int)MARCH_STATE.MARCH_STATE_RETURN, 0f), (way.march_state, way.start_offset));
            fights++;
            world.Pass(way.end_datetime - world.Town.Server.Clock.Now);
            Assert.Empty(await Marching(world.One));
            // Only the fight that kills brings a reward. It leaves the loop here, before the check
            // that the monster still lives with fewer points than at first.
            if (way.reward_items!.Count > 0) break;
            // Everybody sees it bleed.
            Assert.InRange((await world.Other.WaitFor<UPDATE_FIELD_OBJECT_NOTI>()).field_obejct!.value, 1, hp - 1);
            // Keeps the loop from running on for ever if the wounds were forgotten between the
            // fights.
            Assert.InRange(fights, 1, 20);
        }
        var after = await world.One.Enter();
        var hero = after.heroes!.Find(one => one.state == (int)HERO_STATE.HERO_STATE_PARTY)!;
        var rules = new PlayerRules(TestServer.Tables, new AbilityTotals(TestServer.Tables));
        var stats = rules.HeroStat(hero.hero_code, hero.rank, hero.level, hero.equips);
        // He must have been hurt in the fights, but not killed.
        Assert.InRange(hero.hp, 1, stats.MaxHp - 1);
        Assert.True(hero.exp > state.heroes!.Find(one => one.hero_uid == hero.hero_uid)!.exp);
        // Each fight costs 1, and up to 3 may have come back meanwhile: after 4 fights between 36
        // and 39 are left.
        Assert.InRange(after.dominion!.energy, 40 - fights, 40 - fights + 3);
        world.Pass(30 * 86400);
        // Healing is worked out from the old hit points, the time they were last checked and the
        // present time, so the state read before the thirty days is enough here.
        Assert.Equal(stats.MaxHp, rules.HeroHp(hero.hp, stats, hero.last_check_datetime, world.Town.Server.Clock.Now));
        // Several fights against one monster count as one catch, and no wound may have its time
        // still ahead.
        await world.Change(world.One, castle => Assert.Equal((1, 0),
            (castle.Deeds[QuestKind.MonstersCaught], castle.Wounds.Count(wound => wound.Value.At > world.Town.Server.Clock.Now))));
    }

    [Fact]
    public async Task A_transport_pays_its_tax_and_comes_home_whole_when_the_guild_has_changed()
    {
        using var world = await Begin(0, 0);
        // The guild is set directly in both castles, as goods go only between members, and each
        // gets a market to send and receive.
        foreach (var player in (Player[])[world.One, world.Other])
            await world.Change(player, castle =>
            {
                castle.Guild = new(77, "Oak", "OAK", "010101");
                castle.Buildings.Add(new() { building_code = BuildingCode.Market, position_code = 9, level = 10 });
            });
        var home = (await world.Other.Enter()).location!;
        // Added up without a check, the two amounts would wrap round to -2 and pass as a small
        // load. They must be refused as too much.
        Assert.Equal((int)ERRCODE.FAIL_EXCEED_TRANSPORT_LIMIT, await Send(new() { wood = long.MaxValue, stone = long.MaxValue }));
        // Refused are an empty load, a negative part even though the sum is 490, and a load with
        // gold in it.
        foreach (var wrong in (WEALTH_INFO[])[new(), new() { wood = 500, stone = -10 }, new() { wood = 1, gold = 1 }])
            Assert.Equal((int)ERRCODE.FAIL_INVALID_PARAMETER, await Send(wrong));
        Assert.Equal(0, await Send(new() { wood = 1000 }));
        // The goods leave the stock at the start, 3000 - 1000, and not only on arrival.
        Assert.Equal(2000, (await world.One.Enter()).wealth!.wood);
        var way = Assert.Single(await Marching(world.One));
        world.Pass(way.end_datetime - world.Town.Server.Clock.Now);
        // Both castles begin with 3000 wood, so this is what arrived. It must be less than 1000,
        // as the road takes its tax, but no less than half.
        long got = (await world.Other.Enter()).wealth!.wood - 3000;
        Assert.InRange(got, 500, 999);
        // Who was away reads whom he has to thank.
        var letter = Assert.Single((await world.Other.Ask<GET_MY_MAILBOX_RES>(new GET_MY_MAILBOX_REQ())).mails!,
            mail => mail.subject == "mail_transport_title");
        Assert.Equal(world.One.Session.uid, letter.from!.uid);
        way = Assert.Single(await Marching(world.One));
        world.Pass(way.end_datetime - world.Town.Server.Clock.Now);
        // The march comes home empty after a delivery, so the sender's stock stays as it was.
        Assert.Equal(2000, (await world.One.Enter()).wealth!.wood);

        Assert.Equal(0, await Send(new() { wood = 1000 }));
        // The receiver leaves the guild while the goods are on their way, after the start has been
        // allowed.
        await world.Change(world.Other, castle => castle.Guild = null);
        // Twice the length of one way, and a little more, is enough to go there and back.
        world.Pass(2 * (way.end_datetime - way.start_datetime) + 5);
        // The sender has his 1000 again without tax, and the receiver has nothing more than after
        // the first transport.
        Assert.Equal((2000, 3000 + got), ((await world.One.Enter()).wealth!.wood, (await world.Other.Enter()).wealth!.wood));

        async Task<int> Send(WEALTH_INFO load) =>
            (await world.One.Ask<START_MARCH_RES>(new START_MARCH_REQ
            {
                target = home, march_type = (int)MARCH_TYPE.MARCH_TYPE_TRANSPORT,
                troops = [], wealth = [load]
            })).err;
    }

    [Fact]
    public async Task A_year_of_hunting_and_gathering_leaves_as_much_as_there_was()
    {
        using var world = await Begin(0, 0);
        var random = new Random(1);
        var home = (await world.One.Enter()).location!;
        // The wilderness as it was at the start, by section, kind and level.
        var before = Count(await Around());
        for (int day = 0; day < 365; day++)
        {
            var prey = (await Around()).ToArray();
            random.Shuffle(prey);
            // Up to 20 things are cleared directly on the server, without marches, so that a year
            // of losses fits into a test.
            await world.Town.Server.Do(turn =>
            {
                foreach (var one in prey.Take(20)) Wilderness.Clear(one, turn);
            });
            // Most days nobody waits until everything has grown again.
            world.Pass(day % 10 == 9 ? 3600 : (ulong)random.Next(3600));
        }
        // What is still due to grow has to outlast the restart. The day after it leaves time for
        // all of it.
        world.Town.KillAndRestart();
        world.Pass(86400);
        await world.SignIn();
        Assert.Equal(before, Count(await Around()));

        // Castles do not grow again and neither does the training monster, so both are left out of
        // the comparison.
        async Task<IEnumerable<FIELD_OBJECT_INFO>> Around() =>
            (await world.One.Ask<GET_FIELD_RES>(new GET_FIELD_REQ { location = home })).field_objects!
                .Where(one => one.object_code is not (FieldObjectCode.Castle or FieldObjectCode.TrainingMonster));
        // The exact place is left out, because something new may stand on another tile of its
        // section. Sorting makes the lists comparable whatever order the server sends.
        static List<(int, int, int)> Count(IEnumerable<FIELD_OBJECT_INFO> things) =>
            [.. things.Select(one => (one.location!.Cell().Section, one.object_code, one.level)).Order()];
    }

    [Fact]
    public async Task An_old_world_receives_a_new_kind_once()
    {
        using var town = new TestServer();
        long all = 0;
        // Turns each monster of the last kind into one of the first, so the total stays the same
        // while the kind is missing.
        await town.Server.Do(turn =>
        {
            all = Count(null, turn);
            // As it was before there were dragons.
            foreach (var one in Wild(turn).Where(one => one.object_code == FieldObjectCode.LastMonster))
            {
                one.object_code = FieldObjectCode.FirstMonster;
                Field.Place(one, turn);
            }
            // Removes the marks by which the server knows that a kind has been brought in; with
            // them the next start would not add it again.
            turn.Database.Execute($"DELETE FROM counter WHERE name LIKE 'kind%'");
        });
        town.KillAndRestart();
        long dragons = 0;
        await town.Server.Do(turn =>
        {
            dragons = Count(FieldObjectCode.LastMonster, turn);
            // The total must not change: the new kind takes the place of other things instead of
            // being added to them. With 3000 in all, between 100 and 200 have to be of the new
            // kind.
            Assert.Equal(all, Count(null, turn));
            Assert.InRange(dragons, all / 30, all / 15);
            // Hunted out, they come back by growing again, not by a new start.
            foreach (var one in Wild(turn).Where(one => one.object_code == FieldObjectCode.LastMonster)) Wilderness.Clear(one, turn);
        });
        town.KillAndRestart();
        // The second start must not bring the kind in once more, and no time has passed for
        // anything to grow. So exactly the cleared ones are missing.
        await town.Server.Do(turn => Assert.Equal((0, all - dragons), (Count(FieldObjectCode.LastMonster, turn), Count(null, turn))));

        static List<FIELD_OBJECT_INFO> Wild(Turn turn) =>
            turn.Database.Query($"SELECT record FROM field", row => Records.Read<FIELD_OBJECT_INFO>(row.GetFieldValue<byte[]>(0)));
        // Without a code it counts each record in the field table.
        static long Count(int? code, Turn turn) => Wild(turn).Count(one => code == null || one.object_code == code);
    }

    /// <summary>Lets time pass until the player's march is done with what it does.</summary>
    private static async Task<MARCH_INFO> Arrive(Neighbourhood world, Player player)
    {
        // The player must have exactly one march both before and after. It is therefore of no use
        // for the last stage, when the march comes home and leaves the list.
        world.Pass(Assert.Single(await Marching(player)).end_datetime - world.Town.Server.Clock.Now);
        return Assert.Single(await Marching(player));
    }

    private static async Task<List<MARCH_INFO>> Marching(Player player) => (await player.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!;
}
