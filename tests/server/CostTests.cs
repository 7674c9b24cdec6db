namespace Tests.ServerSide;

/// <summary>What building and training ask for, and what they take.</summary>
public class CostTests
{
    private const int Militia = 50100101;
    private static readonly int s_cheaperTraining =
        TestServer.Tables[TableNames.Research].Rows.First(static row => row.Int("ability_1") == AbilityCode.TrainingCost).Int("code");

    /// <param name="soldiersPaid">How many soldiers' food leaves the stores.</param>
    [Theory]
    [InlineData("a farm, with empty stores", ERRCODE.FAIL_NO_RESOURCE, 0)]
    [InlineData("soldiers, with empty stores", ERRCODE.FAIL_NO_RESOURCE, 0)]
    [InlineData("a farm above the castle's level", ERRCODE.FAIL_NEED_BUILDING, 0)]
    [InlineData("soldiers", ERRCODE.SUCCESS, 10)]
    [InlineData("soldiers, a tenth cheaper", ERRCODE.SUCCESS, 9)]
    public async Task Nothing_begins_without_what_it_needs(string order, ERRCODE answer, int soldiersPaid)
    {
        using var town = new TestServer();
        using var player = await town.Enter("device-1");
        await town.Server.Do(turn =>
        {
            var castle = turn.CastleOf(player.Session.uid);
            castle.Buildings.Add(new() { position_code = 12, building_code = BuildingCode.Barrack, level = 1, state = 1 });
            if (order.EndsWith("empty stores")) castle.Wealth = new();
            if (order.EndsWith("cheaper")) castle.Researches.Add(new() { research_code = s_cheaperTraining, research_level = 10 });
        });
        long before = (await player.Enter()).wealth!.food, each = (long)PlayerRules.NeedValue(TestServer.Tables.Unit(Militia)!, ItemCode.Food);
        int err = order switch
        {
            "a farm, with empty stores" => (await player.Ask<BUILD_RES>(new BUILD_REQ { position_code = 110, building_code = BuildingCode.Farm })).err,
            "a farm above the castle's level" => (await player.Ask<UPGRADE_RES>(new UPGRADE_REQ { position_code = Town.FirstOuterPlot })).err,
            _ => (await player.Ask<TRAIN_TROOP_RES>(new TRAIN_TROOP_REQ { troop_code = Militia, amount = 10 })).err,
        };
        Assert.True(each > 0);
        Assert.Equal((answer, soldiersPaid * each), ((ERRCODE)err, before - (await player.Enter()).wealth!.food));
    }
}
