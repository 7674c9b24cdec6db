/*
 * Plays rallies of a guild against an enemy castle, from the call through the gathering to the
 * battle, the recall or the end in vain. The nested Guild prepares four castles and wraps the
 * requests: Call starts a rally, Join adds a member's hundred men, War and March read the current
 * state. Tests move the clock to the times the server itself reports. Requests go through the
 * players, while states that are hard to reach by play are set inside a server turn.
 */
using Server;

namespace Tests.ServerSide;

public class RallyTests
{
    [Fact]
    public async Task A_rally_fights_one_battle_and_everybody_has_his_own_losses_and_his_share()
    {
        // Of the 300 asked for, Gather gives the enemy only 10, so the two hundred attackers win.
        using var world = await Guild.Gather(300);
        Assert.Equal(0, await world.Call(0));
        var war = await world.War();
        // Time type 0 gathers for 300 seconds, and the leader's own march is in the rally from the
        // start.
        Assert.Equal(((int)RALLY_STATE.RALLY_STATE_RALLY, 1, world.Now + 300), (war.rally_state, war.marches!.Count, war.march_datetime));
        // To somebody outside the guild the rally does not exist. The leader is refused for
        // another reason: he already has a march in it.
        Assert.Equal((int)ERRCODE.FAIL_NO_RALLY, await Guild.Join(world.Victim, war.rally_uid));
        Assert.Equal((int)ERRCODE.FAIL_MAX_MARCH_IN_RALLY, await Guild.Join(world.Leader, war.rally_uid));
        Assert.Equal(0, await Guild.Join(world.Friend, war.rally_uid));
        // The enemy holds a hero of each.
        await world.Town.Server.Do(turn =>
        {
            // The captives serve as a marker: after the battle, only the hero of a lord who did
            // not take part may still be held.
            var captor = turn.CastleOf(world.Victim.Session.uid);
            foreach (var player in (Player[])[world.Leader, world.Friend, world.Late])
            {
                var lord = turn.CastleOf(player.Session.uid);
                Prisoners.Capture(captor, lord, lord.Heroes[0], turn);
            }
        });
        // The third asks too late to be there in time.
        await world.Change(world.Late, castle => castle.Dominion.location = new() { empire_code = 1, tile_x = 3, tile_y = 6 });
        // Joining is accepted although he cannot arrive in time, so three marches are listed until
        // the rally sets out.
        Assert.Equal(0, await Guild.Join(world.Late, war.rally_uid));
        Assert.Equal(3, (await world.War()).marches!.Count);
        // Once in a rally, a member can neither leave the guild nor call his march back.
        Assert.Equal((int)ERRCODE.FAIL_CANNOT_LEAVE_GUILD_IN_RALLY, (await world.Friend.Ask<LEAVE_GUILD_RES>(new LEAVE_GUILD_REQ())).err);
        Assert.Equal((int)ERRCODE.FAIL_CANNOT_RECALL_RALLY,
            (await world.Friend.Ask<RECALL_MARCH_RES>(new RECALL_MARCH_REQ { march_uid = (await Guild.March(world.Friend)).march_uid })).err);

        // Exactly the friend's remaining way passes, which brings him to the leader while the
        // third lord is still travelling.
        world.Pass((await Guild.March(world.Friend)).end_datetime - world.Now);
        Assert.Equal((int)MARCH_STATE.MARCH_STATE_IN_RALLY, (await Guild.March(world.Friend)).march_state);
        // A rally half gathered must outlive a restart. The connections do not, so all four sign
        // in again before the next request.
        world.Town.KillAndRestart();
        await world.SignIn();
        world.Pass(war.march_datetime - world.Now);
        war = await world.War();
        // Whoever is not there at the start is dropped: three marches become two, and the third
        // turns home.
        Assert.Equal(((int)RALLY_STATE.RALLY_STATE_MARCH, 2), (war.rally_state, war.marches!.Count));
        Assert.Equal((int)MARCH_STATE.MARCH_STATE_RETURN, (await Guild.March(world.Late)).march_state);
        // The enemy sees one attack, with the troops of both.
        var alarm = Assert.Single((await world.Victim.Ask<GET_ALARM_LIST_RES>(new GET_ALARM_LIST_REQ())).marches!);
        // The alarm names the leader alone and adds up both marches, 100 + 100 = 200.
        Assert.Equal((world.Leader.Session.uid, 200), (alarm.start_dominion_info!.uid, alarm.troops!.Sum(one => one.amount)));

        world.Pass(war.end_datetime - world.Now);
        MARCH_INFO own = await Guild.March(world.Leader), other = await Guild.March(world.Friend);
        // After the battle each lord has a march of his own again, with his own loot and no rally
        // number.
        Assert.All([own, other], march => Assert.True(march.march_state == (int)MARCH_STATE.MARCH_STATE_RETURN
            && march.resources!.wood > 0 && march.rally_uid == 0));
        Assert.Empty((await world.Leader.Ask<GET_GUILD_WAR_LIST_RES>(new GET_GUILD_WAR_LIST_REQ())).guild_wars!);
        // One defeat, not one for each attacker. Gather gave the enemy 3000 wood and no buildings
        // that make more, so what is left and the two shares must add up to exactly 3000.
        await world.Change(world.Victim, castle =>
            Assert.Equal((1, 3000 - own.resources!.wood - other.resources!.wood), (castle.BattlesLost, castle.Wealth.wood)));
        // Whoever was there has his hero back.
        await world.Change(world.Victim, castle => Assert.Equal(world.Late.Session.uid, Assert.Single(castle.Captives).Owner));
        // A day is enough for all marches to be home again.
        world.Pass(86400);
        foreach (var player in (Player[])[world.Leader, world.Friend, world.Late])
        {
            // No soldier may vanish or double: the living, the wounded and the lost make up the
            // 300 each lord began with, and all the living are at home.
            await world.Change(player, castle => Assert.Equal((300, castle.Troops.Sum(one => one.amount)),
                (castle.Troops.Sum(one => one.amount) + castle.Wounded.Sum(one => one.amount) + castle.SoldiersLost,
                    castle.TroopsAtHome.Sum(one => one.amount))));
            Assert.Empty((await player.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!);
        }
    }

    [Fact]
    public async Task The_guild_sees_that_somebody_hurries_to_its_rally()
    {
        // The enemy has no soldiers here, since no battle is fought.
        using var world = await Guild.Gather(0);
        Assert.Equal(0, await world.Call(0));
        Assert.Equal(0, await Guild.Join(world.Friend, (await world.War()).rally_uid));
        var march = await Guild.March(world.Friend);
        const int HalfTheWay = 10101037;
        // Waits for the notice to the guild instead of the answer about the item; the friend gets
        // it himself, as a member. The march to hurry is named in param_value.
        var told = await world.Friend.Ask<UPDATE_GUILD_WAR_NOTI>(
            new BUY_AND_USE_ITEM_REQ { item_code = HalfTheWay, item_amount = 1, param_value = march.march_uid });
        // The leader's march comes first in the list, so index 1 is the friend's.
        Assert.True(told.guild_war_info!.start_rallies![0].marches![1].end_datetime < march.end_datetime);
    }

    [Fact]
    public async Task Nobody_joins_a_rally_on_another_continent()
    {
        using var world = await Guild.Gather(0);
        Assert.Equal(0, await world.Call(0));
        // Only the continent changes; the tile stays the same, so the refusal cannot come from the
        // distance within a continent.
        await world.Change(world.Friend, castle => castle.Dominion.location!.empire_code = 2);
        Assert.Equal((int)ERRCODE.FAIL_NO_CONTINENT, await Guild.Join(world.Friend, (await world.War()).rally_uid));
    }

    [Fact]
    public async Task Only_its_leader_calls_a_rally_off_or_sends_it_out_at_once()
    {
        using var world = await Guild.Gather(0);
        Assert.Equal(0, await world.Call(3));
        ulong rally = (await world.War()).rally_uid;
        Assert.Equal(0, await Guild.Join(world.Friend, rally));
        Assert.Equal((int)ERRCODE.FAIL_NO_GUILD_AUTH, (await world.Friend.Ask<CANCEL_RALLY_RES>(new CANCEL_RALLY_REQ { rally_uid = rally })).err);
        Assert.Equal(0, (await world.Leader.Ask<CANCEL_RALLY_RES>(new CANCEL_RALLY_REQ { rally_uid = rally })).err);
        // The leader's hundred are back at once, 200 + 100 = 300, because they had not left. The
        // friend's men were on the road and have to march home.
        Assert.Equal(300, (await world.Leader.Enter()).troopsInDominion!.Sum(one => one.amount));
        Assert.Equal((int)MARCH_STATE.MARCH_STATE_RETURN, (await Guild.March(world.Friend)).march_state);

        // A second rally can be called directly after the first was called off.
        Assert.Equal(0, await world.Call(3));
        rally = (await world.War()).rally_uid;
        Assert.Equal((int)ERRCODE.FAIL_NO_AUTH_VIP, await Hurry());
        // The right needs both a level and an end that lies in the future.
        await world.Change(world.Leader, castle => (castle.Dominion.vip_level, castle.Dominion.vip_end_datetime) = (10, ulong.MaxValue / 4));
        Assert.Equal(0, await Hurry());
        // The start at once costs 500 of the 5000 gold from Gather; the refused attempt before it
        // cost nothing.
        Assert.Equal(4500, (await world.Leader.Enter()).wealth!.gold);
        Assert.Equal((int)MARCH_STATE.MARCH_STATE_TO_TARGET, (await Guild.March(world.Leader)).march_state);
        // A rally that has set out can no longer be called off, even by its leader.
        Assert.Equal((int)ERRCODE.FAIL_NO_RALLY, (await world.Leader.Ask<CANCEL_RALLY_RES>(new CANCEL_RALLY_REQ { rally_uid = rally })).err);

        // Reads the variable rally when it is called, so it means the second rally, whose number
        // was stored just before.
        async Task<int> Hurry() => (await world.Leader.Ask<INSTANT_RALLY_START_RES>(new INSTANT_RALLY_START_REQ { rally_uid = rally })).err;
    }

    [Fact]
    public async Task A_rally_that_finds_the_castle_closed_costs_no_gold_and_its_lords_hear_why_it_ends()
    {
        const int EightHours = 10101038;
        using var world = await Guild.Gather(0);
        await world.Change(world.Leader, castle => (castle.Dominion.vip_level, castle.Dominion.vip_end_datetime) = (10, ulong.MaxValue / 4));
        await world.Change(world.Victim, castle => castle.Items.Add(new() { item_uid = 1, item_code = EightHours, item_amount = 1 }));
        Assert.Equal(0, await world.Call(1));
        var war = await world.War();
        Assert.Equal(0, await Guild.Join(world.Friend, war.rally_uid));
        // Only the friend's way passes, so the rally is still gathering when the enemy closes his
        // castle.
        world.Pass((await Guild.March(world.Friend)).end_datetime - world.Now);
        Assert.Equal(0, (await world.Victim.Ask<USE_ITEM_RES>(new USE_ITEM_REQ { item_code = EightHours, item_amount = 1 })).err);

        Assert.Equal((int)ERRCODE.FAIL_IN_DOMINION_PROTECTION,
            (await world.Leader.Ask<INSTANT_RALLY_START_RES>(new INSTANT_RALLY_START_REQ { rally_uid = war.rally_uid })).err);
        // The refusal must come before the payment: the gold is still 5000, and the rally goes on
        // gathering.
        Assert.Equal((5000, (int)RALLY_STATE.RALLY_STATE_RALLY), ((await world.Leader.Enter()).wealth!.gold, (await world.War()).rally_state));

        // At the appointed time the rally finds the castle closed and ends. Both lords must have
        // the reason as the first mail in their box.
        world.Pass(war.march_datetime - world.Now);
        Assert.Empty((await world.Leader.Ask<GET_GUILD_WAR_LIST_RES>(new GET_GUILD_WAR_LIST_REQ())).guild_wars!);
        foreach (var lord in (Player[])[world.Leader, world.Friend])
            Assert.Equal("mail_in_vain", (await lord.Ask<GET_MY_MAILBOX_RES>(new GET_MY_MAILBOX_REQ())).mails![0].from_system);
    }

    /// <summary>Three lords of one guild, and one who is its enemy.</summary>
    private sealed class Guild : IDisposable
    {
        /// <summary>
        /// Empty at first, so that SignIn has nothing to close on its first run. The properties
        /// below look in here each time, and so give the new connections after a restart.
        /// </summary>
        private Player[] _players = [];

        public TestServer Town { get; } = new();
        public Player Leader => _players[0];
        public Player Friend => _players[1];
        public Player Late => _players[2];
        public Player Victim => _players[3];
        public ulong Now => Town.Server.Clock.Now;

        public static async Task<Guild> Gather(int victims)
        {
            var world = new Guild();
            await world.SignIn();
            foreach (var player in world._players)
            {
                await world.Change(player, castle =>
                {
                    // Without resource buildings nothing is produced, so stores change only by
                    // what a test does and can be compared exactly.
                    castle.Buildings.RemoveAll(one => BuildingCode.IsResourceBuilding((int)one.building_code));
                    castle.Buildings.Add(new() { building_code = BuildingCode.HallOfGuild, position_code = 12, level = 10 });
                    castle.Buildings.Add(new() { building_code = BuildingCode.WatchTower, position_code = 13, level = 12 });
                    castle.Wealth = new() { food = 1_000_000, wood = 3000, stone = 2000, iron = 1000, silver = 500, gold = 5000 };
                    // The enemy gets at most ten soldiers however many are asked for: 300 gives
                    // 10, and 0 gives 0.
                    castle.Arm(player == world.Victim ? Math.Min(victims, 10) : 300);
                });
            }
            // The guild must exist before members can be added. It is founded by request, while
            // the two others are put in directly.
            await world.Leader.FoundGuild();
            await world.Town.Server.Do(turn =>
            {
                var guild = Guilds.Of(turn.CastleOf(world.Leader.Session.uid), turn)!;
                foreach (var member in (Player[])[world.Friend, world.Late])
                {
                    // Membership is kept in two places, the guild's ranks and the castle's badge,
                    // and both must be set together.
                    guild.Ranks.Add(member.Session.uid, GuildRank.Lowest);
                    turn.CastleOf(member.Session.uid).Guild = guild.Badge;
                }
            });
            return world;
        }

        /// <summary>
        /// Closes the old connections and opens new ones. The order of the names fixes who is
        /// Leader, Friend, Late and Victim.
        /// </summary>
        public async Task SignIn()
        {
            foreach (var player in _players) player.Dispose();
            _players = [await Town.Enter("leader"), await Town.Enter("friend"), await Town.Enter("late"), await Town.Enter("victim")];
        }

        /// <summary>
        /// The seconds are unsigned, so a time that already lies behind Now would wrap to a huge
        /// number when subtracted. Callers pass differences to times still ahead.
        /// </summary>
        public void Pass(ulong seconds) => Town.Server.Clock.Advance(TimeSpan.FromSeconds(seconds));

        public Task Change(Player player, Action<Castle> change) => Town.Server.Do(turn => change(turn.CastleOf(player.Session.uid)));

        /// <summary>
        /// Asks the enemy for his present location, then calls a rally against it with a hundred
        /// men. The result is the error code, 0 for success.
        /// </summary>
        public async Task<int> Call(int time) => (await Leader.Ask<START_RALLY_RES>(new START_RALLY_REQ
        {
            rally_time_type = time, target = (await Victim.Enter()).location, march_type = (int)MARCH_TYPE.MARCH_TYPE_ATTACK, troops = Hundred(),
        })).err;

        public static async Task<int> Join(Player player, ulong rally) =>
            (await player.Ask<JOIN_RALLY_RES>(new JOIN_RALLY_REQ { rally_uid = rally, troops = Hundred() })).err;

        /// <summary>
        /// Insists on exactly one war with exactly one rally, so it also fails when a finished
        /// rally lingers.
        /// </summary>
        public async Task<RALLY_INFO> War() =>
            Assert.Single(Assert.Single((await Leader.Ask<GET_GUILD_WAR_LIST_RES>(new GET_GUILD_WAR_LIST_REQ())).guild_wars!).start_rallies!);

        public static async Task<MARCH_INFO> March(Player player) =>
            Assert.Single((await player.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!);

        /// <summary>
        /// The players leave before the server they are connected to is shut down.
        /// </summary>
        public void Dispose()
        {
            foreach (var player in _players) player.Dispose();
            Town.Dispose();
        }

        private static List<TROOP_INFO> Hundred() => [new() { troop_code = (uint)Neighbourhood.Infantry, amount = 100 }];
    }
}
