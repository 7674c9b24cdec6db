/*
 * Lets time pass over a prepared castle and checks when raids come and what they cost. SignIn sets
 * the castle's level, stores, soldiers and protection; WaitForRaid moves the clock until an alarm
 * shows; ten more minutes bring the raiders to the walls. Results are then read through requests
 * or, with Look, from inside a server turn.
 */
using Server;

namespace Tests.ServerSide;

public sealed class RaidTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no two cases share a town or
    /// its clock.
    /// </summary>
    private readonly TestServer _town = new(neighbours: true);

    public void Dispose() => _town.Dispose();

    [Fact]
    public async Task A_raid_is_seen_ten_minutes_ahead_and_fails_before_a_fair_army()
    {
        using var player = await SignIn(6, soldiers: 300);
        var coming = await WaitForRaid(player);
        // Ten minutes are 600 seconds; ten either way are allowed.
        Assert.InRange(coming.end_datetime - coming.start_datetime, 590UL, 610UL);

        // The alarm may be almost a minute old when it is found, so ten minutes more surely reach
        // the end of the march.
        await _town.Pass(TimeSpan.FromMinutes(10));
        var after = await player.Enter();
        var profile = (await player.Ask<GET_MY_CASTLE_PROFILE_RES>(new GET_MY_CASTLE_PROFILE_REQ())).profile!;
        Assert.Equal((1, 0), (profile.win, profile.lose));
        Assert.Equal(1, after.have_wounded);
        // Of 300 soldiers at least one and at most 100 are missing: the raid must hurt, but not
        // ruin a fair army.
        Assert.InRange(after.troopsInDominion!.Sum(one => one.amount), 200, 299);
        Assert.True(after.wall_damaged > 0);
    }

    [Fact]
    public async Task Who_leaves_the_walls_empty_while_his_army_is_away_loses()
    {
        using var player = await SignIn(6, soldiers: 300);
        // No march is sent. Cutting each troop at home to ten is enough to play an army that is
        // away.
        await _town.Server.Do(turn => turn.CastleOf(player.Session.uid).TroopsAtHome.ForEach(one => one.amount = 10));
        await WaitForRaid(player);
        await _town.Pass(TimeSpan.FromMinutes(10));
        await player.Enter();
        var profile = (await player.Ask<GET_MY_CASTLE_PROFILE_RES>(new GET_MY_CASTLE_PROFILE_REQ())).profile!;
        Assert.Equal((0, 1), (profile.win, profile.lose));
    }

    [Fact]
    public async Task A_raid_takes_what_its_men_can_carry_and_nothing_that_is_protected()
    {
        // With no soldiers the raid is sure to get at the stores.
        using var player = await SignIn(9, soldiers: 0);
        var raid = await WaitForRaid(player);
        // Taken after the alarm and before the attack, so that only production and the loot lie
        // between the two readings.
        var before = await player.Enter();
        await _town.Pass(TimeSpan.FromMinutes(10));
        var after = await player.Enter();
        Assert.NotEqual((int)FIRE_TYPE.FIRE_TYPE_NONE, after.dominion!.fire_type);
        float hourly = after.abilities!.Single(one => one is { ability_code: AbilityCode.FoodProduction + Resource.Wood, type: AbilityType.Plus }).value;
        // Stores are told as they were at their last count.
        long made = (long)(hourly * (after.dominion.last_check_datetime - before.dominion!.last_check_datetime) / 3600);
        // The loot is read from the raiders' march, which must still be under way home with it.
        await _town.Server.Do(turn =>
        {
            var march = Assert.Single(Marches.Of(raid.start_dominion_info!.uid, turn));
            var taken = march.resources!;
            long load = turn.RulesOf(turn.CastleOf(raid.start_dominion_info.uid))
                .Carry(march.troops!.Select(one => new Troop((int)one.troop_code, one.amount)), march.with_hero == 1);
            // The loot is more than nothing and no more than these troops, with their hero if he
            // is along, can carry.
            Assert.InRange(taken.food + taken.wood + taken.stone + taken.iron + taken.silver, 1, load);
            // Wood must add up to within one unit for rounding. With 50000 before, 600 made and
            // 2000 taken, 48599 to 48601 may be left.
            Assert.InRange(before.wealth!.wood + made - taken.wood - after.wealth!.wood, -1, 1);
            Assert.True(after.wealth.wood >= turn.RulesOf(turn.CastleOf(player.Session.uid)).Ability(AbilityCode.FoodProtect + Resource.Wood));
        });
    }

    /// <summary>Twelve days for each: there all the time or not at all, too young, protected.</summary>
    [Theory]
    [InlineData(6u, true, false, 8, 14)]
    [InlineData(6u, false, false, 0, 0)]
    [InlineData(5u, true, false, 0, 0)]
    [InlineData(6u, true, true, 0, 0)]
    public async Task Raids_come_once_a_day_to_grown_castles_whose_lord_is_there(uint level, bool stays, bool protects, int fewest, int most)
    {
        // Not bound with using, because in one case the lord has to leave before time passes.
        var player = await SignIn(level, soldiers: 500, protects);
        ulong uid = player.Session.uid;
        if (!stays)
        {
            // The server notices a closed connection only after a while. Time must not pass before
            // that, or the lord would still count as present.
            player.Dispose();
            while (await Look(turn => turn.IsPlaying(uid))) await Task.Yield();
        }
        await _town.Pass(TimeSpan.FromDays(12));
        // Won and lost battles together give the number of raids, whatever their outcome. The
        // pattern only names the castle and matches even null, so the 0 behind it is not reached.
        Assert.InRange(await Look(turn => turn.CastleOf(uid) is var castle ? castle.BattlesWon + castle.BattlesLost : 0), fewest, most);
        player.Dispose();
    }

    private async Task<Player> SignIn(uint level, int soldiers, bool protects = false)
    {
        var player = await Player.SignIn(_town.Server, "device-1");
        await _town.Server.Do(turn =>
        {
            var castle = turn.CastleOf(player.Session.uid);
            castle.Buildings.ForEach(one => one.level = level);
            castle.Buildings.Add(new()
            {
                position_code = 12, building_code = BuildingCode.Hospital, level = level,
                state = (uint)BUILDING_STATE.BUILDING_STATE_FINISHED
            });
            // Replaces the whole stock, so whatever is not named here starts at its default.
            castle.Wealth = new() { food = 50000, wood = 50000 };
            if (soldiers > 0) castle.Arm(soldiers);
            // Thirty days in seconds, well beyond the twelve days that are played.
            if (protects)
                castle.Buffs.Add(new() { buff_item_code = ProtectingItem(turn), start_datetime = turn.Now, end_datetime = turn.Now + 30 * 86400 });
        });
        await player.Enter();
        return player;
    }

    /// <summary>
    /// Moves the clock a minute at a time, at most 31 times, and returns as soon as exactly one
    /// march is in the alarm list. Afterwards it throws, so a missing raid does not look like a
    /// quiet success.
    /// </summary>
    private async Task<MARCH_INFO> WaitForRaid(Player player)
    {
        for (int minute = 0; minute < 31; minute++)
        {
            await _town.Pass(TimeSpan.FromMinutes(1));
            if ((await player.Ask<GET_ALARM_LIST_RES>(new GET_ALARM_LIST_REQ())).marches is [var march]) return march;
        }
        throw new TimeoutException("No raid came.");
    }

    /// <summary>
    /// Carries a value out of a server turn through a captured variable. Better to return plain
    /// numbers than a castle, which would then be read outside its turn.
    /// </summary>
    private async Task<T> Look<T>(Func<Turn, T> look)
    {
        T seen = default!;
        await _town.Server.Do(turn => seen = look(turn));
        return seen;
    }

    /// <summary>
    /// Searches the item table for the first item that boosts protection, so no item code is fixed
    /// here; it throws if there is none.
    /// </summary>
    private static int ProtectingItem(Turn turn) =>
        turn.Tables[TableNames.Item].Rows.First(row => turn.Tables.BoostOfItem(row.Int("code")) == BoostCode.Protection).Int("code");
}
