using Rules;
using Server;

namespace Tests.ServerSide;

public class LandTests
{
    [Fact]
    public void Nothing_stands_on_woods_rock_or_water()
    {
        var land = new Land("0000000\n0000000\n0000000\n0006000\n0000000\n0000000\n0000000\n");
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
        Assert.Equal(2, before.Except(after).Count());
        Assert.Equal(after.Length, after.Select(one => MapCell.Of(one.Item2, one.Item3)).Distinct().Count());
        Assert.Equal(after, later);

        static (long, int, int)[] All(Turn turn) => [.. turn.Database.Query($"SELECT uid, x, y FROM field ORDER BY uid", row => (row.GetInt64(0), row.GetInt32(1), row.GetInt32(2)))];
    }
}
