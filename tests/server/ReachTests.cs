using Server;

namespace Tests.ServerSide;

/// <summary>Whatever stands on the map can be touched, wherever it stands.</summary>
public class ReachTests
{
    [Fact]
    public async Task Every_object_of_a_new_world_and_of_a_world_with_other_land_is_found_on_its_cells()
    {
        using var town = new TestServer(neighbours: true);
        // The world was made on bare ground, as old worlds were on half of each cell; now woods and waters lie on it.
        town.Options = town.Options with { Land = new(Bake.Continent.Draw()) };
        town.KillAndRestart();
        await town.Server.Do(Check);
        await town.Server.Do(turn => turn.Database.Execute($"DELETE FROM field"));
        town.KillAndRestart();
        await town.Server.Do(Check);
    }

    private static void Check(Turn turn)
    {
        var all = turn.Database.Query($"SELECT uid, x, y FROM field", row => (Uid: (ulong)row.GetInt64(0), Cell: MapCell.Of(row.GetInt32(1), row.GetInt32(2))));
        Assert.InRange(all.Count, 8000, 20000);
        var castles = turn.Database.Query($"SELECT uid FROM castle", row => (ulong)row.GetInt64(0)).ToHashSet();
        foreach (var (uid, cell) in all)
        {
            foreach (var covered in cell.Footprint(castles.Contains(uid) ? FieldObjectCode.Castle : 0))
            {
                int continent = covered.X < WorldMap.Width ? 1 : 2;
                // Either tile of the cell will do.
                foreach (int x in (int[])[covered.X, covered.X ^ 1])
                {
                    var found = Field.Click(new CLICK_FIELD_OBJECT_REQ { continent_code = continent, tile_x = x % WorldMap.Width, tile_y = covered.Y },
                        turn).field_object_info!;
                    Assert.Equal(uid, found.field_object_uid);
                }
            }
        }
    }
}
