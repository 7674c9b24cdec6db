/*
 * Checks where things may stand on a land map, a text with one character for a tile and one line
 * for a row. Two tests ask small hand-made maps directly. The other two run a server, change its
 * options or its database, and kill and restart it, because the change takes effect as it starts;
 * they then look at where castles and wild things have ended up.
 */
using Server;

namespace Tests.ServerSide;

public class LandTests
{
    [Fact]
    public void Nothing_stands_on_woods_rock_or_water()
    {
        // Three rows of zeros, each one longer than the map is wide to allow for the line end, put
        // the '6' on tile (3, 3). It closes tile (2, 3) as well, though that one reads '0'.
        var land = new Land(new string('0', 3 * (WorldMap.Width + 1)) + "0006");
        Assert.False(land.IsOpen(MapCell.Of(3, 3)));
        Assert.False(land.IsOpen(MapCell.Of(2, 3)));
        Assert.False(land.HasRoom(4, 5));
        Assert.True(land.HasRoom(6, 3));
        Assert.True(Land.Open.HasRoom(100, 100));
    }

    [Fact]
    public void Only_woods_make_way_for_a_castle()
    {
        // Woods, rock, a lake and a pond.
        var land = new Land("506090a0");
        Assert.Equal([true, false, false, false], Enumerable.Range(0, 4).Select(column => land.CanBeCleared(new(column, 0))));
    }

    /// <summary>In tiles: a castle is six wide and rises over seven rows, a mountain and the world tree nearly so; wild things are small.</summary>
    [Fact]
    public async Task Twenty_new_castles_are_each_wholly_in_sight()
    {
        string map = Bake.Continent.Draw();
        using var town = new TestServer(neighbours: true);
        // Another file name gives the restarted server a fresh world, so nothing placed on the
        // former land is left.
        town.Options = town.Options with { File = town.Options.File + "2", Land = new(map) };
        town.KillAndRestart();
        List<LOCATION_INFO> homes = [];
        for (int n = 0; n < 20; n++)
        {
            using var player = await town.Enter($"player {n}");
            homes.Add((await player.Enter()).location!);
        }
        string[] rows = map.Split('\n');
        using var visitor = await town.Enter("visitor");
        foreach (var home in homes)
        {
            var around = (await visitor.Ask<GET_FIELD_RES>(new GET_FIELD_REQ { location = home })).field_objects!;
            foreach (var one in around)
            {
                // A greater tile_y stands further in front. A castle 7 rows down and 3 aside
                // fails, one 8 rows down passes; the home itself has inFront 0 and does not count.
                int aside = Math.Abs(one.location!.tile_x - home.tile_x), inFront = one.location.tile_y - home.tile_y;
                bool isTall = one.object_code is FieldObjectCode.Castle or FieldObjectCode.WorldTree;
                Assert.False(inFront > 0 && inFront <= (isTall ? 7 : 3) && aside <= (isTall ? 3 : 2), $"{one.object_code} hides a castle");
            }
            // This also demands that a home keeps six rows away from the lower edge, or the index
            // would throw.
            for (int y = 1; y <= 6; y++)
                for (int x = -2; x <= 2; x++) Assert.False(rows[home.tile_y + y][home.tile_x + x] is >= '6' and <= '8', "a mountain hides a castle");
        }
        await town.Server.Do(turn => Assert.Equal(64, turn.Database.Value<long>($"SELECT count(*) FROM neighbour")));
    }

    [Fact]
    public async Task Wild_things_that_nobody_could_reach_move_once()
    {
        using var town = new TestServer();
        using var player = await town.Enter("one");
        var castle = player.Session.uid;
        (long, int, int)[] before = [], after = [], later = [];
        await town.Server.Do(turn =>
        {
            var home = turn.CastleOf(castle).Dominion.location!.Cell();
            var wild = turn.Database.Query($"SELECT uid FROM field WHERE uid <> {castle} LIMIT 3", row => row.GetInt64(0));
            // Beneath the castle's fields, and two on one cell.
            turn.Database.Execute($"UPDATE field SET x = {home.X - 1}, y = {home.Y + 1} WHERE uid = {wild[0]}");
            turn.Database.Execute($"UPDATE field SET x = 0, y = 0 WHERE uid = {wild[1]}");
            turn.Database.Execute($"UPDATE field SET x = 1, y = 0 WHERE uid = {wild[2]}");
            before = All(turn);
        });
        town.KillAndRestart();
        await town.Server.Do(turn => after = All(turn));
        town.KillAndRestart();
        await town.Server.Do(turn => later = All(turn));
        // Counts the (uid, x, y) of before that are gone: the one beneath the castle and one of
        // the pair. A third would mean that something had moved without need.
        Assert.Equal(2, before.Except(after).Count());
        Assert.Equal(after.Length, after.Select(one => MapCell.Of(one.Item2, one.Item3)).Distinct().Count());
        Assert.Equal(after, later);

        static (long, int, int)[] All(Turn turn) =>
            [.. turn.Database.Query($"SELECT uid, x, y FROM field ORDER BY uid", row => (row.GetInt64(0), row.GetInt32(1), row.GetInt32(2)))];
    }
}
