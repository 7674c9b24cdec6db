/*
 * Drives the server through its protocol and checks what it keeps and tells about places. Each
 * test starts its own town or world, brings castles into the needed state by requests or by a turn
 * run directly on the server, then compares answers and pushed notices. Notices share the
 * connection with answers, and Ask drops those that arrive before its answer, so a player who
 * expects a notice must wait for it before asking again.
 */
using Server;
using static Tests.ServerSide.Neighbourhood;

namespace Tests.ServerSide;

/// <summary>Places of the world: bookmarks, castles that move, and what is seen around a place.</summary>
public class PlaceTests
{
    /// <summary>
    /// One item of each code is not enough for the test that uses them: it moves twice, so it hands
    /// out two of each.
    /// </summary>
    private static readonly int[] s_prices = [ItemCode.AdvancedTeleport, ItemCode.IntercontinentalTeleport];

    [Fact]
    public async Task Bookmarks_are_kept_changed_and_struck()
    {
        using var town = new TestServer();
        using var player = await town.Enter("one");
        // The last column and a tile in the far rows are still valid; one column further, tile_x
        // 512, is refused below with FAIL_NO_CONTINENT.
        var place = new LOCATION_INFO { empire_code = 2, tile_x = 511, tile_y = 1023 };
        Assert.Empty((await List(player)).bookmarks!);
        var one = (await Add("Bone Lair", place)).bookmark!;
        var other = (await Add("Berta", place)).bookmark!;
        // Two blanks count as too short, so the length is not taken from the raw text.
        Assert.Equal((int)ERRCODE.FAIL_TOO_SHORT, (await Add("  ", place)).err);
        Assert.Equal((int)ERRCODE.FAIL_NO_CONTINENT, (await Add("Nowhere", new() { empire_code = 1, tile_x = 512 })).err);
        var renamed = new EDIT_BOOKMARK_REQ { bookmark_uid = one.bookmark_uid, name = "Old lair", location = place, category = 1 };
        // Without a bookmark in the answer the left side becomes the default pair, null and 0, and
        // the comparison fails instead of throwing on null.
        Assert.Equal(("Old lair", 1), ((await player.Ask<EDIT_BOOKMARK_RES>(renamed)).bookmark is { } now ? (now.name, now.category) : default));
        Assert.Equal(0, (await player.Ask<DELETE_BOOKMARK_RES>(new DELETE_BOOKMARK_REQ { bookmark_uid = other.bookmark_uid })).err);
        Assert.Equal((int)ERRCODE.FAIL_NO_BOOKMARK, (await player.Ask<DELETE_BOOKMARK_RES>(new DELETE_BOOKMARK_REQ { bookmark_uid = other.bookmark_uid })).err);

        // The restart cuts the old connection, so the list is read through a new sign-in. The
        // renamed bookmark must keep its number, and the struck one must stay gone.
        town.KillAndRestart();
        using var again = await town.Enter("one");
        var kept = Assert.Single((await List(again)).bookmarks!);
        Assert.Equal((one.bookmark_uid, "Old lair", 1, 2, 1023),
            (kept.bookmark_uid, kept.name, kept.category, kept.location!.empire_code, kept.location.tile_y));

        Task<ADD_BOOKMARK_RES> Add(string name, LOCATION_INFO place) => player.Ask<ADD_BOOKMARK_RES>(new ADD_BOOKMARK_REQ { name = name, location = place });
        static Task<GET_BOOKMARK_LIST_RES> List(Player player) => player.Ask<GET_BOOKMARK_LIST_RES>(new GET_BOOKMARK_LIST_REQ());
    }

    [Fact]
    public async Task A_castle_moved_from_under_an_attack_is_not_found()
    {
        using var world = await Begin(100, 50);
        await world.Change(world.Other, castle => castle.Wealth.gold = 100_000);
        // Counted before the march and compared at the end: an attack that finds nobody must leave
        // the count unchanged.
        var before = await world.Count();
        Assert.Equal(0, await world.March(world.One, world.Other, MARCH_TYPE.MARCH_TYPE_ATTACK, 100));
        var way = Assert.Single((await world.One.Ask<GET_MY_MARCH_LIST_RES>(new GET_MY_MARCH_LIST_REQ())).marches!);
        Assert.Single((await Alarms()).marches!);
        // Who has troops out stays where he is.
        Assert.Equal((int)ERRCODE.FAIL_CANNOT_TELEPORT, (await Move(world.One, way.target_loc!)).err);

        var old = way.target_loc!;
        // The attacker's own castle stands at the start of the march, so that place is taken.
        Assert.Equal((int)ERRCODE.FAIL_CANNOT_MOVE_THERE, (await Move(world.Other, way.start_loc!)).err);
        // A target on continent 2 is refused here, while the moves below stay on continent 1.
        Assert.Equal((int)ERRCODE.FAIL_NO_CONTINENT, (await Move(world.Other, new() { empire_code = 2, tile_x = 9, tile_y = 10 })).err);
        await world.One.Enter();
        // A little to the side, where nothing wild stands.
        var goal = new LOCATION_INFO { empire_code = 1, tile_x = old.tile_x, tile_y = old.tile_y };
        // Steps six tiles along the row until the place is no longer refused. Another error would
        // end the loop too, but then the two notices awaited below would not come.
        do goal.tile_x += 6;
        while ((await Move(world.Other, goal)).err == (int)ERRCODE.FAIL_CANNOT_MOVE_THERE);
        // The two waits fix the order: first the castle leaves the old place with state 0, then it
        // appears at the new one with state 1.
        var gone = await world.One.WaitFor<UPDATE_FIELD_OBJECT_NOTI>();
        var come = await world.One.WaitFor<UPDATE_FIELD_OBJECT_NOTI>();
        Assert.Equal(((int)NOTI_TYPE.NOTI_TYPE_FINISH, 0, old.tile_x, old.tile_y),
            (gone.noti_type, gone.field_obejct!.state, gone.field_obejct.location!.tile_x, gone.field_obejct.location.tile_y));
        Assert.Equal(((int)NOTI_TYPE.NOTI_TYPE_NEW, 1, goal.tile_x, goal.tile_y),
            (come.noti_type, come.field_obejct!.state, come.field_obejct.location!.tile_x, come.field_obejct.location.tile_y));
        // The alarm ends with the move itself, although the march is still on its way to the old
        // place.
        Assert.Empty((await Alarms()).marches!);

        Assert.Equal((int)MARCH_STATE.MARCH_STATE_RETURN, (await world.Follow(world.One, way)).march_state);
        // No battle is counted on either side, the 50 defenders are untouched, and no missed
        // attack is noted.
        await world.Change(world.Other, castle =>
            Assert.Equal((0, 0, 50, null), (castle.BattlesWon, castle.BattlesLost, castle.TroopsAtHome[0].amount, castle.MissedAttack)));
        Assert.Equal(before, await world.Count());
        // The new place is where the castle is found from now on.
        async Task<ulong> Touch(int x, int y) => (await world.One.Ask<CLICK_FIELD_OBJECT_RES>(
            new CLICK_FIELD_OBJECT_REQ { continent_code = 1, tile_x = x, tile_y = y })).field_object_info!.field_object_uid;
        // A tile two rows from the goal still answers with the castle's number, so a castle covers
        // more than its own tile. The old place answers 0.
        Assert.Equal((world.Other.Session.uid, 0UL), (await Touch(goal.tile_x, goal.tile_y + 2), await Touch(old.tile_x, old.tile_y)));

        Task<GET_ALARM_LIST_RES> Alarms() => world.Other.Ask<GET_ALARM_LIST_RES>(new GET_ALARM_LIST_REQ());
    }

    [Fact]
    public async Task A_lord_moves_to_the_other_continent_and_back()
    {
        // Neighbours are needed because the test later expects a foreign castle in sight on both
        // continents.
        using var town = new TestServer(neighbours: true);
        using var player = await town.Enter("one");
        await town.Server.Do(turn =>
        {
            var castle = turn.CastleOf(player.Session.uid);
            foreach (int item in s_prices) Inventory.Add(castle, item, 2, turn);
        });
        var all = (await player.Ask<GET_ALL_CONTINENT_RES>(new GET_ALL_CONTINENT_REQ())).continents!;
        // The continents lie side by side, at world_x 50 and 51 in the same row.
        Assert.Equal([(1, 50, 50), (2, 51, 50)], all.Select(one => (one.continent_code, one.world_x, one.world_y)));
        // 77 is not among the two listed continents, and 1 is where the castle already stands.
        Assert.Equal((int)ERRCODE.FAIL_NO_CONTINENT, await Go(player, 77));
        Assert.Equal((int)ERRCODE.FAIL_CANNOT_MOVE_THERE, await Go(player, 1));
        // A deposit other than 0 holds the castle back, so it is cleared again before the real
        // moves.
        await town.Server.Do(turn => turn.CastleOf(player.Session.uid).Deposit = 5);
        Assert.Equal((int)ERRCODE.FAIL_CANNOT_TELEPORT_IN_DEPOSIT, await Go(player, 2));
        await town.Server.Do(turn => turn.CastleOf(player.Session.uid).Deposit = 0);
        foreach (int goal in (int[])[2, 1])
        {
            // Each round signs in twice. The first connection asks for the move; the second is
            // opened to the address given for the new continent, so the session, the castle's
            // location and the channel can all be checked against the goal.
            using var now = await town.Enter("one");
            Assert.Equal(0, await Go(now, goal));
            using var there = await Player.SignIn(town.Server, "one");
            var state = await there.Enter();
            Assert.Equal((goal, goal, (ulong)goal), (there.Session.continent_info!.continent_code, state.location!.empire_code, state.continent_channel_uid));
            var seen = (await there.Ask<GET_FIELD_RES>(new GET_FIELD_REQ { location = state.location })).field_objects!;
            Assert.Contains(seen, one => one.field_object_uid == there.Session.uid);
            Assert.Contains(seen, one => one.object_code == FieldObjectCode.Castle && one.field_object_uid != there.Session.uid);
            // Away from the border the view holds one continent only, unlike the view in the
            // border test.
            Assert.All(seen, one => Assert.Equal(goal, one.location!.empire_code));
        }

        static async Task<int> Go(Player player, int goal) =>
            (await player.Ask<TELEPORT_INTERCONTINENTAL_RES>(new TELEPORT_INTERCONTINENTAL_REQ { continentCode = goal })).err;
    }

    [Fact]
    public async Task The_map_shows_nine_sections_also_beyond_the_border()
    {
        using var town = new TestServer();
        using var player = await town.Enter("one");
        // Column 511 is the last of continent 1 and column 0 the first of continent 2, so both
        // views cross the same border from opposite sides.
        foreach (var (continent, x) in ((int, int)[])[(1, 511), (2, 0)])
        {
            var seen =
                (await player.Ask<GET_FIELD_RES>(new GET_FIELD_REQ { location = new() { empire_code = continent, tile_x = x, tile_y = 500 } })).field_objects!;
            // Eight in each section.
            Assert.Equal(72, seen.Count);
            // What lies across the border is told with its own continent and a column from 0 to
            // 511, not with a column that runs on past the edge. The nine sections give 9 * 8 = 72
            // objects.
            Assert.Equal([1, 2], seen.Select(one => one.location!.empire_code).Distinct().Order());
            Assert.All(seen, one => Assert.InRange(one.location!.tile_x, 0, 511));
        }
    }

    [Fact]
    public async Task Everybody_sees_once_what_changes_of_a_castle()
    {
        using var town = new TestServer();
        // The watcher has to be in first, or he would miss the notice that the other castle is
        // new.
        using var watcher = await town.Enter("watcher");
        using var player = await town.Enter("one");
        var news = await watcher.WaitFor<UPDATE_FIELD_OBJECT_NOTI>();
        Assert.Equal(((int)NOTI_TYPE.NOTI_TYPE_NEW, player.Session.uid), (news.noti_type, news.field_obejct!.field_object_uid));
        // More food is nothing others can see. If it were pushed, that notice would come first,
        // without the new name, and the loop below would fail on it.
        await town.Server.Do(turn => turn.CastleOf(player.Session.uid).Wealth.food++);
        Assert.Equal(0, (await player.Ask<CHANGE_DOMINION_NAME_RES>(new CHANGE_DOMINION_NAME_REQ { name = "Wolfram" })).err);
        await town.Server.Do(turn => turn.CastleOf(player.Session.uid).Guild = new(77, "Oak", "OAK", "010101"));
        // One notice for each visible change, in order: the name arrives with an empty tag, then
        // the same name with OAK.
        foreach (var (name, tag) in ((string, string)[])[("Wolfram", ""), ("Wolfram", "OAK")])
        {
            news = await watcher.WaitFor<UPDATE_FIELD_OBJECT_NOTI>();
            var card = news.field_obejct!.occupy_dominion_info!;
            Assert.Equal(((int)NOTI_TYPE.NOTI_TYPE_UPDATE, name, tag), (news.noti_type, card.name, card.guild_tag));
        }
    }

    private static Task<TELEPORT_DOMINION_RES> Move(Player player, LOCATION_INFO place) =>
        player.Ask<TELEPORT_DOMINION_RES>(new TELEPORT_DOMINION_REQ { target_location = place });
}
