/*
 * Sends marches between the castles of two players, One and Other, and checks the state of the
 * march, the soldiers, the plunder and the mails on both sides. Begin gives each his soldiers;
 * starting a march returns an error code, with 0 for success. Rather than wait, the tests read the
 * times of a march and move the server's clock with Pass, or let Follow take the march to the end
 * of its present stretch and return it as it is then. Change reads or alters a castle on the
 * server itself.
 */
using Server;
using static Tests.ServerSide.Neighbourhood;

namespace Tests.ServerSide;

/// <summary>Marches from castle to castle, seen by both sides.</summary>
public class MarchTests
{
    [Fact]
    public async Task A_won_attack_brings_plunder_home_and_leaves_a_burning_castle()
    {
        using var world = await Begin(200, 20);
        // Counts what both castles have together, soldiers lost or wounded included. It must stay
        // the same at each stage, or a march has doubled or dropped something.
        var before = await world.Count();
        Assert.Equal(0, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_ATTACK, 150, heroes: 1));
        var way = Assert.Single((await world.One.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!);
        Assert.Equal(((int)MARCH_STATE.MARCH_STATE_TO_TARGET, 150), (way.march_state, way.troops!.Sum(one => one.amount)));
        Assert.Equal(before, await world.Count());

        // The server dies in the middle of the way, and the battle is fought while nobody is there.
        world.Pass((way.end_datetime - way.start_datetime) / 2);
        world.Town.KillAndRestart();
        // The second half passes on a server that can know the march just from what was stored.
        // end_datetime still lies ahead, so the unsigned difference does not wrap.
        world.Pass(way.end_datetime - world.Town.Server.Clock.Now);
        await world.SignIn();
        var home = await world.One.Enter();
        Assert.Equal((0, 50), (home.hero_in_dominion, home.troopsInDominion!.Sum(one => one.amount)));
        way = Assert.Single((await world.One.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!);
        // Offset 0: the way home begins at the target, with none of it covered yet.
        Assert.Equal(((int)MARCH_STATE.MARCH_STATE_RETURN, 0f), (way.march_state, way.start_offset));
        Assert.Equal(before, await world.Count());
        var beaten = await world.Other.Enter();
        Assert.True(beaten.dominion!.fire_type != 0 && beaten.dominion.fire_end_datetime > beaten.dbTime
            && beaten.wall_damaged > 0 && beaten.have_wounded == 1);
        Assert.True(beaten.troopsAll!.Sum(one => one.amount) < 20);

        var last = await world.Follow(world.One, way);
        Assert.Equal((int)MARCH_STATE.MARCH_STATE_FINISHED, last.march_state);
        long load = last.resources!.food + last.resources.wood + last.resources.stone + last.resources.iron + last.resources.silver;
        Assert.InRange(load, 1000, last.capacity);
        home = await world.One.Enter();
        // The plunder is credited as the march ends: the 3000 wood of the start plus what the
        // march carried.
        Assert.Equal((1, 3000 + last.resources.wood), (home.hero_in_dominion, home.wealth!.wood));
        Assert.Equal(before, await world.Count());
        var profile = (await world.Other.Ask<GET_CASTLE_PROFILE_RES>(new GET_CASTLE_PROFILE_REQ { target_dominion_uid = world.One.Session.uid })).profile!;
        Assert.Equal((1, 0), (profile.win, profile.lose));
        Assert.True(profile.kill > profile.death);
    }

    [Fact]
    public async Task An_attack_turns_back_as_soon_as_both_are_in_one_guild()
    {
        using var world = await Begin(100, 0);
        Assert.Equal(0, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_ATTACK, 100));
        // The first alarm is waited for here, or the Ask below could take it for the one that ends
        // it.
        Assert.Equal((int)NOTI_TYPE.NOTI_TYPE_NEW, (await world.Other.WaitFor<UPDATE_ALARM_NOTI>()).noti_type);
        // Sends the join but waits for the alarm that it sets off, not for the join's own answer.
        // The guild is founded before that, since its uid is part of the request.
        var over = await world.Other.Ask<UPDATE_ALARM_NOTI>(new JOIN_GUILD_REQ { guild_uid = await world.One.FoundGuild() });
        // Part of the way home lies behind it already: by that the castle knows that nobody fought.
        Assert.Equal((int)NOTI_TYPE.NOTI_TYPE_FINISH, over.noti_type);
        Assert.True(over.marches![0] is { march_state: (int)MARCH_STATE.MARCH_STATE_RETURN, start_offset: > 0 });
        Assert.Equal("mail_in_vain", Assert.Single((await world.One.Ask<GET_MY_MAILBOX_RES>(new GET_MY_MAILBOX_REQ())).mails!).from_system);
    }

    [Fact]
    public async Task A_lost_attack_comes_home_with_few_and_with_nothing()
    {
        using var world = await Begin(100, 200);
        var before = await world.Count();
        Assert.Equal(0, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_ATTACK, 100));
        // This first stretch leads to the battle and returns the march with its survivors; the
        // second Follow brings them home.
        var way = await world.Follow(world.One, Assert.Single((await world.One.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!));
        Assert.InRange(way.troops!.Sum(one => one.amount), 1, 40);
        await world.Follow(world.One, way);
        Assert.Equal(before, await world.Count());
        await world.Change(world.One, castle => Assert.Equal((3000, 1), (castle.Wealth.wood, castle.BattlesLost)));
        // A castle that holds does not burn, so fire_type stays 0.
        await world.Change(world.Other, castle => Assert.Equal((1, 0), (castle.BattlesWon, castle.Dominion.fire_type)));
    }

    [Fact]
    public async Task A_march_that_may_not_be_is_refused_and_changes_nothing()
    {
        using var world = await Begin(250, 0);
        // The real places of both castles, from which the wrong ones below are made; the tile two
        // beside this castle, for one, holds nothing to march to.
        var castle = (await world.Other.Enter()).location!;
        var home = (await world.One.Enter()).location!;
        (ERRCODE Error, LOCATION_INFO Place, MARCH_TYPE Type, long Soldiers, int Heroes)[] wrong =
        [
            (ERRCODE.FAIL_MY_DOMINION, home, MARCH_TYPE.MARCH_TYPE_ATTACK, 10, 0),
            (ERRCODE.FAIL_NO_CONTINENT, new() { empire_code = 99, tile_x = castle.tile_x, tile_y = castle.tile_y }, MARCH_TYPE.MARCH_TYPE_ATTACK, 10, 0),
            (ERRCODE.FAIL_NO_FIELD_OBJECT, new() { empire_code = castle.empire_code, tile_x = castle.tile_x + 2, tile_y = castle.tile_y },
                MARCH_TYPE.MARCH_TYPE_ATTACK, 10, 0),
            (ERRCODE.FAIL_INVALID_TROOPS, castle, MARCH_TYPE.MARCH_TYPE_ATTACK, 0, 0),
            (ERRCODE.FAIL_INVALID_TROOPS, castle, MARCH_TYPE.MARCH_TYPE_ATTACK, -5, 0),
            // More than march at once, and more than there are.
            (ERRCODE.FAIL_INVALID_TROOPS, castle, MARCH_TYPE.MARCH_TYPE_ATTACK, 240, 0),
            (ERRCODE.FAIL_INVALID_TROOPS, castle, MARCH_TYPE.MARCH_TYPE_ATTACK, long.MaxValue, 0),
            (ERRCODE.FAIL_NO_GUILD, castle, MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS, 10, 0),
            (ERRCODE.FAIL_NO_RESOURCE_FIELD_OBJECT, castle, MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES, 10, 0),
            (ERRCODE.FAIL_INVALID_PARAMETER, castle, (MARCH_TYPE)2, 10, 0),
        ];
        // Type and soldiers stand on both sides of the comparison so that a failure names its
        // case.
        foreach (var (error, place, type, soldiers, heroes) in wrong)
            Assert.Equal((type, soldiers, error), (type, soldiers, (ERRCODE)await March(world.One, place, type, soldiers, heroes)));
        // All 250 are still at home, as a refusal may set no soldiers aside. The 240 were there
        // too, so it was the limit for one march that refused them.
        await world.Change(world.One, one => Assert.Equal(250, one.TroopsAtHome[0].amount));

        // This attack takes the one slot the castle has. The spy march below names no soldiers and
        // goes in spite of that.
        Assert.Equal(0, await March(world.One, castle, MARCH_TYPE.MARCH_TYPE_ATTACK, 10));
        Assert.Equal((int)ERRCODE.FAIL_NO_MARCH_SLOT, await March(world.One, castle, MARCH_TYPE.MARCH_TYPE_ATTACK, 10));
        Assert.Equal(0, await March(world.One, castle, MARCH_TYPE.MARCH_TYPE_SPY));
    }

    [Fact]
    public async Task Recalled_and_hurried_marches_take_the_way_that_is_left()
    {
        using var world = await Begin(50, 0);
        await world.Change(world.One, castle => castle.Items.Add(new() { item_uid = 1, item_code = 10101037, item_amount = 1 }));
        Assert.Equal(0, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_ATTACK, 50));
        var way = Assert.Single((await world.One.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!);
        ulong whole = way.end_datetime - way.start_datetime;
        world.Pass(whole / 4);
        // What lies behind the troops and since when belong together: the rest of the way begins there.
        var now = Assert.Single((await world.One.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!);
        // Both values move together: after a quarter of the way last_update_datetime is whole / 4
        // later and start_offset about 0.25.
        Assert.Equal((way.last_update_datetime + whole / 4, true), (now.last_update_datetime, now.start_offset is > 0.2f and < 0.3f));
        // To a player who does not own it, the march does not exist; its owner gets as far as the
        // VIP check.
        Assert.Equal((int)ERRCODE.FAIL_NO_MARCH, await Recall(world.Other, way.march_uid));
        Assert.Equal((int)ERRCODE.FAIL_NO_AUTH_VIP, await Recall(world.One, way.march_uid));
        await world.Change(world.One, castle => (castle.Dominion.vip_level, castle.Dominion.vip_end_datetime) = (2, ulong.MaxValue / 4));
        Assert.Equal(0, await Recall(world.One, way.march_uid));
        way = Assert.Single((await world.One.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!);
        Assert.Equal((int)MARCH_STATE.MARCH_STATE_RETURN, way.march_state);
        // On the way home the offset counts from the target: troops turned back after a quarter of
        // the way out have three quarters of the way home behind them.
        Assert.Equal(0.75f, way.start_offset, 0.02f);
        ulong back = way.end_datetime - way.start_datetime;
        // The way home takes as long as the troops had been gone: with whole at 400 that is 99 to
        // 102, which leaves room for rounding.
        Assert.InRange(back, whole / 4 - 1, whole / 4 + 2);
        Assert.Equal((int)ERRCODE.FAIL_NO_MARCH, await Recall(world.One, way.march_uid));

        Assert.Equal(0, (await world.One.Ask<USE_ITEM_RES>(new USE_ITEM_REQ { item_code = 10101037, item_amount = 1, param_value = way.march_uid })).err);
        // The item, aimed at the march by param_value, at least halves the time left: of 100 that
        // remained, 50 must be enough.
        world.Pass(back / 2);
        Assert.Equal(50, (await world.One.Enter()).troopsInDominion!.Sum(one => one.amount));
    }

    [Fact]
    public async Task Support_stands_in_a_castle_of_the_guild_and_is_sent_home_by_its_lord()
    {
        using var world = await Begin(100, 0);
        // Both get the same guild directly on their castles, in place of founding and joining one.
        foreach (var player in (Player[])[world.One, world.Other])
            await world.Change(player, castle => castle.Guild = new(77, "Oak", "OAK", "010101"));
        Assert.Equal((int)ERRCODE.FAIL_IN_SAME_GUILD, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_ATTACK, 100));
        Assert.Equal(0, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS, 100));
        var way = Assert.Single((await world.One.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!);
        // Support that arrives stays at its target, so the state is WORK and not RETURN.
        Assert.Equal((int)MARCH_STATE.MARCH_STATE_WORK, (await world.Follow(world.One, way)).march_state);
        var guests = Assert.Single((await Battle()).station_troops!);
        Assert.Equal((way.march_uid, world.One.Session.uid, 100), (guests.march_uid, guests.from_dominion_info!.uid, guests.troops!.Sum(one => one.amount)));

        // They fight for the castle, and their lord has the losses.
        using (var raider = await Player.SignIn(world.Town.Server, "raider"))
        {
            await world.Change(raider, castle => castle.Arm(60));
            await raider.Enter();
            // Other has no soldiers of his own, so the 60 raiders meet just the 100 guests.
            Assert.Equal(0, await world.March(raider, world.Other, MARCH_TYPE.MARCH_TYPE_ATTACK, 60));
            await world.Follow(raider, Assert.Single((await raider.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!));
            await world.Change(raider, castle => Assert.Equal(1, castle.BattlesLost));
            Assert.Equal((int)ERRCODE.FAIL_NO_MARCH, await Recall(raider, way.march_uid));
        }
        long left = Assert.Single((await Battle()).station_troops!).troops!.Sum(one => one.amount);
        Assert.InRange(left, 50, 99);
        // Guests who fell still count here as losses of their lord, so the sum stays 100 although
        // fewer stand in the castle.
        Assert.Equal(100, (await world.Count()).Soldiers);

        // The march belongs to One, yet the lord of the castle where it stands may end it, and
        // needs no VIP level for that.
        Assert.Equal(0, await Recall(world.Other, way.march_uid));
        Assert.Empty((await Battle()).station_troops!);
        way = Assert.Single((await world.One.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!);
        world.Pass(way.end_datetime - way.start_datetime);
        Assert.Equal(left, (await world.One.Enter()).troopsInDominion!.Sum(one => one.amount));

        // Whoever leaves the guild has his troops back.
        Assert.Equal(0, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS, 10));
        // way is the former march home over the same distance, so its length serves for this way
        // out too.
        world.Pass(way.end_datetime - way.start_datetime);
        Assert.Single((await Battle()).station_troops!);
        await world.Town.Server.Do(turn => turn.Raise(new Membership.Leaving(turn.CastleOf(world.One.Session.uid), new())));
        Assert.Empty((await Battle()).station_troops!);

        async Task<DOMINION_BATTLE_INFO> Battle() =>
            (await world.Other.Ask<GET_MY_CASTLE_BATTLE_RES>(new GET_MY_CASTLE_BATTLE_REQ())).battle!;
    }

    [Fact]
    public async Task Attacking_costs_the_own_protection_and_a_protected_castle_is_left_alone()
    {
        const int EightHours = 10101038;
        using var world = await Begin(50, 0);
        foreach (var player in (Player[])[world.One, world.Other])
        {
            // Two for each: One uses the first at once and needs the second at the end, after two
            // refusals that must not have used it up.
            await world.Change(player, castle => castle.Items.Add(new() { item_uid = 1, item_code = EightHours, item_amount = 2 }));
            if (player == world.One) Assert.Equal(0, await Protect(player));
        }
        Assert.Equal((int)ERRCODE.FAIL_IN_DOMINION_PROTECTION, await world.March(world.Other, world.One, MARCH_TYPE.MARCH_TYPE_ATTACK, 10));
        Assert.Equal(0, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_ATTACK, 50));
        // Setting out is enough to end One's own protection, and while the attack is under way he
        // gets no new one.
        Assert.Empty((await world.One.Enter()).dominion_buffs!);
        Assert.Equal((int)ERRCODE.FAIL_CANNOT_USE_PROTECTION, await Protect(world.One));

        // The other castle is protected just in time: no battle.
        Assert.Equal(0, await Protect(world.Other));
        var way = Assert.Single((await world.One.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!);
        Assert.Equal((int)MARCH_STATE.MARCH_STATE_RETURN, (await world.Follow(world.One, way)).march_state);
        await world.Change(world.One, castle => Assert.Equal((0, 0, 50), (castle.BattlesWon, castle.BattlesLost, castle.Troops[0].amount)));
        Assert.Equal("mail_closed", Assert.Single((await world.One.Ask<GET_MY_MAILBOX_RES>(new GET_MY_MAILBOX_REQ())).mails!).from_system);

        // The wait after an attack is 1800 in all: with 600 of it gone, 1200 are left, as the
        // notice below says.
        await world.Change(world.One, castle => castle.LastAggression = world.Town.Server.Clock.Now - 600);
        await world.One.Enter();
        var refused = new USE_ITEM_REQ { item_code = EightHours, item_amount = 1 };
        // The refusal sends two messages, first the time that is left and then the answer; Ask
        // takes the one, WaitFor the other.
        Assert.Equal(1200, (await world.One.Ask<UPDATE_PROTECTION_COOLDOWN_NOTI>(refused)).remain_time);
        Assert.Equal((int)ERRCODE.FAIL_IN_PROTECTION_COOLDOWN, (await world.One.WaitFor<USE_ITEM_RES>()).err);
        world.Pass(1200);
        Assert.Equal(0, await Protect(world.One));

        static async Task<int> Protect(Player player) =>
            (await player.Ask<USE_ITEM_RES>(new USE_ITEM_REQ { item_code = EightHours, item_amount = 1 })).err;
    }

    /// <summary>
    /// Returns the error code of the answer; 0 means that the march has turned back.
    /// </summary>
    private static async Task<int> Recall(Player player, ulong march) => (await player.Ask<RECALL_MARCH_RES>(new RECALL_MARCH_REQ { march_uid = march })).err;
}
