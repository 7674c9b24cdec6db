/*
 * Checks the lords as inhabitants of the map: how they are settled, grow, recover from defeat,
 * make way for players, fill the rankings and behave as friends. Most tests compare two looks at
 * the same surroundings, taken with Neighbours before and after time passes or the server
 * restarts. Where no request shows enough, they read or write castles and database tables inside
 * Server.Do. Restarts matter in several tests, because settling, growth and moving house must also
 * work from stored state.
 */
using Server;

namespace Tests.ServerSide;

public class NeighbourTests
{
    [Fact]
    public async Task A_new_castle_has_neighbours_of_all_levels_who_grow_and_leave_room_for_beginners()
    {
        using var town = new TestServer(neighbours: true);
        using var player = await Player.SignIn(town.Server, "device-1");
        var place = (await player.Enter()).location!;
        var before = await Neighbours(player, place);
        // The four bands cover levels 1 to 20 without a gap, and each needs at least one lord in
        // view.
        foreach (var (from, to) in ((int, int)[])[(1, 3), (4, 8), (9, 14), (15, 20)])
            Assert.Contains(before, one => one.level >= from && one.level <= to);

        var strong = before.MaxBy(one => one.power)!;
        var profile = (await player.Ask<GET_CASTLE_PROFILE_RES>(new GET_CASTLE_PROFILE_REQ { target_dominion_uid = strong.uid })).profile!;
        // The map and the profile must report the same name and power for the same lord.
        Assert.Equal((strong.name, strong.power), (profile.dominion_info!.name, profile.dominion_info.power));
        var board = await player.Ask<GET_RANKING_RES>(new GET_RANKING_REQ { category = (int)RANKING_CATEGORY.RANKING_CATEGORY_POWER });
        // The newcomer stands last: on a board of 30 entries his own rank has to be 30.
        Assert.Equal(board.rankings!.Count, board.myRanking!.ranking);

        await town.Pass(TimeSpan.FromDays(60));
        var after = await Neighbours(player, place);
        // Single also fails if a lord has gone from the view, so everybody must have stayed as
        // well as grown.
        Assert.All(before, one => Assert.True(after.Single(other => other.uid == one.uid).power > one.power));
        Assert.Contains(after, one => one.level <= 3);
    }

    [Fact]
    public async Task Who_comes_back_after_years_finds_them_grown()
    {
        using var town = new TestServer(neighbours: true);
        // Disposes the player after each look, so nobody is signed in when the server stops.
        async Task<List<DOMINION_BRIEF_INFO>> Look()
        {
            using var player = await Player.SignIn(town.Server, "device-1");
            return await Neighbours(player, (await player.Enter()).location!);
        }
        var before = await Look();
        town.Server.Stop();
        // The clock moves while the server is stopped. Ten years therefore lie in one gap that it
        // has to make up for, with no turns in between.
        town.Server.Clock.Advance(TimeSpan.FromDays(3650));
        town.StartAgain();
        var after = await Look();
        Assert.All(before, one => Assert.True(after.Single(other => other.uid == one.uid).power > one.power));
    }

    [Fact]
    public async Task A_beaten_lord_has_men_again_the_next_day_and_never_hoards()
    {
        using var town = new TestServer(neighbours: true);
        using var player = await Player.SignIn(town.Server, "device-1");
        // Both lists are emptied, since the soldiers at home are kept apart from the full count.
        // The raised event then tells the server of a battle that was never fought.
        await town.Server.Do(turn => Lords(turn).ForEach(lord =>
        {
            (lord.Troops, lord.TroopsAtHome) = ([], []);
            turn.Raise(new Battles.Over(turn.CastleOf(player.Session.uid), lord, true, new()));
        }));
        // One hour more than a day, so the check does not fall on the very edge of it.
        await town.Pass(TimeSpan.FromHours(25));
        await town.Server.Do(turn => Assert.All(Lords(turn), lord => Assert.True(lord.TroopsAtHome.Sum(one => one.amount) > 10)));
        await town.Pass(TimeSpan.FromDays(20));
        // The stock must be neither empty nor above a quarter of what the castle can hold: with a
        // capacity of 8000, between 1 and 2000 wood.
        await town.Server.Do(turn => Assert.All(Lords(turn), lord => Assert.InRange(lord.Wealth.wood, 1, turn.RulesOf(lord).Capacity(Resource.Wood) / 4)));
        // Looks the lords up anew in each turn. The database gives signed 64-bit numbers, which
        // the cast turns back into uids.
        static List<Castle> Lords(Turn turn) => turn.Database.Query($"SELECT uid FROM neighbour", row => turn.CastleOf((ulong)row.GetInt64(0)));
    }

    [Fact]
    public async Task A_world_that_was_empty_gets_its_neighbours_once()
    {
        using var town = new TestServer();
        using var player = await Player.SignIn(town.Server, "device-1");
        var place = (await player.Enter()).location!;
        Assert.Empty(await Neighbours(player, place));
        // Replaces the options only; the running server is left alone and the next start uses
        // them.
        town.Options = town.Options with { Neighbours = true };
        var found = new List<int>();
        for (int start = 0; start < 2; start++)
        {
            // The first start has to settle the lords, and the second must find them there and add
            // none. Killing the server in between shows that the settlement was already stored.
            town.KillAndRestart();
            using var again = await Player.SignIn(town.Server, "device-1");
            found.Add((await Neighbours(again, place)).Count);
        }
        Assert.InRange(found[0], 4, 64);
        Assert.Equal(found[0], found[1]);
    }

    [Fact]
    public async Task A_neighbour_steps_out_of_a_players_sight_once_nobody_marches_to_him()
    {
        using var town = new TestServer(neighbours: true);
        using var player = await town.Enter("one");
        await town.Server.Do(turn => turn.CastleOf(player.Session.uid).Wealth.gold = 100_000);
        Assert.Empty(await Hiding(town));
        List<(int X, int Y)> castles = [];
        await town.Server.Do(turn => castles = turn.Database.Query($"SELECT x, y FROM field WHERE uid IN (SELECT uid FROM neighbour)",
            row => (row.GetInt32(0), row.GetInt32(1))));
        // Tries the place four tiles above each castle until the server accepts one. With a
        // distance of 4 the lord falls within the range that Hiding looks for.
        foreach (var (x, y) in castles)
        {
            var beside = new TELEPORT_DOMINION_REQ { target_location = new() { empire_code = 1, tile_x = x, tile_y = y - 4 } };
            if ((await player.Ask<TELEPORT_DOMINION_RES>(beside)).err == 0) break;
        }
        var home = (await player.Enter()).location!.Cell();
        ulong rival = Assert.Single(await Hiding(town));

        // Writes a march against the lord straight into the tables, with a way under the same uid,
        // and restarts so that the server loads it. While it exists he must stay where he is.
        await town.Server.Do(turn => turn.Database.Execute($"INSERT INTO march (uid, castle, target, record) VALUES (1, 2, {rival}, x'')"));
        await town.Server.Do(turn => turn.Database.Execute($"INSERT INTO march_way (uid, west, east, north, south) VALUES (1, 0, 0, 0, 0)"));
        town.KillAndRestart();
        Assert.Equal([rival], await Hiding(town));
        // With the march gone, the next start is free to move him.
        await town.Server.Do(turn => turn.Database.Execute($"DELETE FROM march"));
        town.KillAndRestart();
        Assert.Empty(await Hiding(town));
        using var again = await town.Enter("one");
        // The lord is the one who has to move; the player's castle stays on its tile.
        Assert.Equal(home, (await again.Enter()).location!.Cell());
    }

    /// <summary>Castles that others stand behind, too near for their height.</summary>
    private static async Task<List<ulong>> Hiding(TestServer town)
    {
        List<(ulong Uid, int X, int Y)> all = [];
        await town.Server.Do(turn => all = turn.Database.Query($"SELECT uid, x, y FROM field WHERE uid IN (SELECT uid FROM castle)",
            row => ((ulong)row.GetInt64(0), row.GetInt32(1), row.GetInt32(2))));
        // Lists a castle if another is at most 3 columns away and 1 to 8 rows above it. A castle
        // at (10, 20) is listed because of one at (12, 16), but that one is not listed in return,
        // since its difference is -4.
        return [.. from one in all where all.Exists(other => Math.Abs(one.X - other.X) <= 3 && one.Y - other.Y is > 0 and <= 8) select one.Uid];
    }

    [Fact]
    public async Task Boards_are_full_and_friends_send_a_ticket_every_day()
    {
        using var town = new TestServer(neighbours: true);
        using var player = await Player.SignIn(town.Server, "device-1");
        var place = (await player.Enter()).location!;
        foreach (var category in Enum.GetValues<RANKING_CATEGORY>().Where(Enum.IsDefined))
            Assert.True((await player.Ask<GET_RANKING_RES>(new GET_RANKING_REQ { category = (int)category })).rankings!.Count > 5, $"{category}");

        // The answers are not checked, as not every lord has to accept; at least one friendship
        // must exist five minutes later.
        foreach (var lord in (await Neighbours(player, place)).Take(6))
            await player.Ask<ADD_FRIEND_RES>(new ADD_FRIEND_REQ { friend_dominion_name = lord.name });
        async Task<List<DOMINION_RELATIONS_INFO>> Friends() => (await player.Ask<GET_DOMINION_RELATIONS_RES>(new GET_DOMINION_RELATIONS_REQ())).relations!;
        await town.Pass(TimeSpan.FromMinutes(5));
        var friends = await Friends();
        Assert.NotEmpty(friends);
        Assert.All(friends, friend => Assert.Equal(((int)DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_FRIEND, 1), (friend.state, friend.collect_ticket)));
        ulong now = (await player.Enter()).dbTime;
        // Friends must look recently active, with a last login no more than 172800 seconds ago.
        Assert.All(friends, friend => Assert.InRange((ulong)friend.last_login_datetime, now - 2 * 86400, now));
        // Those beyond the day's limit wait unseen.
        var answers = new List<int>();
        foreach (var friend in friends)
            answers.Add((await player.Ask<COLLECT_TICKET_RES>(new COLLECT_TICKET_REQ { friend_dominion_uid = friend.dominion_brief!.uid })).err);
        // Only the first and last answers are compared. This needs more friends with tickets than
        // the daily limit allows, out of six at most.
        Assert.Equal((0, (int)ERRCODE.FAIL_EXCEED_COLLECT_TICKET), (answers[0], answers[^1]));
        // Tickets refused for the limit must show as 0 too, not only the collected ones.
        Assert.All(await Friends(), friend => Assert.Equal(0, friend.collect_ticket));
        await town.Pass(TimeSpan.FromDays(1));
        Assert.All(await Friends(), friend => Assert.Equal(1, friend.collect_ticket));
    }

    /// <summary>
    /// Returns the lords of all castles in view except the player's own, whose field object carries
    /// his uid.
    /// </summary>
    private static async Task<List<DOMINION_BRIEF_INFO>> Neighbours(Player player, LOCATION_INFO place) =>
        [.. (await player.Ask<GET_FIELD_RES>(new GET_FIELD_REQ { location = place })).field_objects!
            .Where(one => one.object_code == FieldObjectCode.Castle && one.field_object_uid != player.Session.uid).Select(one => one.occupy_dominion_info!)];
}
