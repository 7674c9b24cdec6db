/*
 * Checks that an order which can't be met takes nothing, and that an accepted one takes exactly
 * its price. The tests set stores, barracks and research inside a server turn, send the order as a
 * player and compare the stores before and after. Expected prices come from the game's tables and
 * the server's own rules, so the tests hold when the tables' prices change.
 */
namespace Tests.ServerSide;

/// <summary>What building and training ask for, and what they take.</summary>
public class CostTests
{
    private const int Militia = 50100101;
    /// <summary>
    /// Looks the research up by its effect instead of fixing a code; First throws if no row has
    /// training cost as its first ability.
    /// </summary>
    private static readonly int s_cheaperTraining =
        TestServer.Tables[TableNames.Research].Rows.First(static row => row.Int("ability_1") == AbilityCode.TrainingCost).Int("code");

    /// <summary>
    /// Training needs this building, and adding it directly spares the tests the cost and time of
    /// building it.
    /// </summary>
    private static BUILDING_INFO Barrack() => new() { position_code = 12, building_code = BuildingCode.Barrack, level = 1, state = 1 };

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
            castle.Buildings.Add(Barrack());
            // The words of the order steer the test: its ending picks the setup here and its full
            // text picks the request below, with anything unknown treated as training. Rewording a
            // case can therefore change what it tests.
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
        // Measured in whole soldiers' food: ten at a tenth off cost as much as nine, and a refused
        // order must leave the food unchanged.
        Assert.Equal((answer, soldiersPaid * each), ((ERRCODE)err, before - (await player.Enter()).wealth!.food));
    }

    [Fact]
    public async Task Gold_pays_for_no_resource_that_is_there()
    {
        const int Soldiers = 10;
        using var town = new TestServer();
        using var player = await town.Enter("device-1");
        int time = 0;
        await town.Server.Do(turn =>
        {
            var castle = turn.CastleOf(player.Session.uid);
            castle.Buildings.Add(Barrack());
            castle.Researches.Add(new() { research_code = s_cheaperTraining, research_level = 10 });
            var rules = turn.RulesOf(castle);
            // Works out the price with the research already in place, so the stores hold exactly
            // the reduced cost. Had the server reckoned with the full price, it would find them
            // short and charge gold for the gap.
            long Cost(int resource) => rules.TrainingCost(Militia, resource, Soldiers);
            castle.Wealth = new()
            {
                food = Cost(Resource.Food), wood = Cost(Resource.Wood), stone = Cost(Resource.Stone), iron = Cost(Resource.Iron), gold = 1000,
            };
            time = rules.InstantFinishCost(rules.TrainingTime(Militia, Soldiers));
        });
        var answer = await player.Ask<TRAIN_TROOP_RES>(new TRAIN_TROOP_REQ { troop_code = Militia, amount = Soldiers, type = (int)TRAIN_TYPE.TRAIN_TYPE_NOW });
        // Gold pays for the skipped training time alone; a price of 30 would leave 970 of the
        // 1000.
        Assert.Equal((ERRCODE.SUCCESS, 1000 - time), ((ERRCODE)answer.err, (await player.Enter()).wealth!.gold));
    }
}
