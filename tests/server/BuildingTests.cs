/*
 * Plays building orders through a signed-in client and checks both the answers and the state that
 * Enter returns afterwards. Time passes when a test moves the server's clock, so a task ends after
 * its task_total_time without real waiting. Where a situation can't be reached quickly by
 * requests, Server.Do changes the castle inside a server turn. Between them the tests follow a
 * task through payment, finish, cancelling and refusal.
 */
namespace Tests.ServerSide;

public class BuildingTests
{
    [Fact]
    public async Task A_farm_is_paid_built_on_time_and_feeds_the_stock()
    {
        using var town = new TestServer();
        using var player = await Player.SignIn(town.Server, "device-1");
        var start = await player.Enter();

        var request = new BUILD_REQ { position_code = 110, building_code = BuildingCode.Farm };
        var built = await player.Ask<BUILD_RES>(request);
        // The farm takes its plot at once, at level 0, which is why the same request is refused as
        // a duplicate on the next line.
        Assert.Equal((0, 0U), (built.err, built.building!.level));
        Assert.Equal((int)ERRCODE.FAIL_DUPLICATED_BUILDING, (await player.Ask<BUILD_RES>(request)).err);
        var during = await player.Enter();
        var task = Assert.Single(during.tasks!);
        Assert.True(during.wealth!.wood < start.wealth!.wood);

        // The server is down while the farm is finished.
        town.KillAndRestart();
        town.Server.Clock.Advance(TimeSpan.FromSeconds(task.task_total_time));
        // The first player's connection went with the old server, so the same device signs in
        // again to reach the same castle.
        using var again = await Player.SignIn(town.Server, "device-1");
        var after = await again.Enter();
        Assert.Empty(after.tasks!);
        Assert.Contains(after.buildings!, one => one is { position_code: 110, level: 1, state: (uint)BUILDING_STATE.BUILDING_STATE_FINISHED });
        // Stores are settled up to the moment the task ended, since production changes there.
        Assert.Equal(task.task_finish_time, after.dominion!.last_check_datetime);
        Assert.True(Ability(after, AbilityCode.FoodProduction) > Ability(start, AbilityCode.FoodProduction));
    }

    [Fact]
    public async Task The_player_hears_of_the_end_and_a_cancelled_task_gives_back_its_cost()
    {
        using var town = new TestServer();
        using var player = await Player.SignIn(town.Server, "device-1");
        var start = await player.Enter();

        var upgrade = new UPGRADE_REQ { position_code = 1 };
        Assert.Equal(0, (await player.Ask<UPGRADE_RES>(upgrade)).err);
        var task = Assert.Single((await player.Enter()).tasks!);
        Assert.Equal(0, (await player.Ask<CANCEL_TASK_RES>(new CANCEL_TASK_REQ { task_uid = task.task_uid })).err);
        // The clock has not moved since the start, so no production blurs the comparison: equal
        // wood means the whole cost came back.
        Assert.Equal(start.wealth!.wood, (await player.Enter()).wealth!.wood);

        Assert.Equal(0, (await player.Ask<UPGRADE_RES>(upgrade)).err);
        // The cancelled task's duration serves for the second upgrade too, as both raise the
        // castle from level 1 to 2.
        town.Server.Clock.Advance(TimeSpan.FromSeconds(task.task_total_time));
        var castle = (await player.WaitFor<BUILDING_UPDATE_NOTI>()).building!;
        Assert.Equal((1U, 2U), (castle.position_code, castle.level));
    }

    [Fact]
    public async Task A_matured_deposit_still_shows_when_the_bank_is_raised()
    {
        using var town = new TestServer();
        using var player = await town.Enter("device-1");
        int bank = Town.PlotOf(BuildingCode.Bank);
        await town.Server.Do(turn =>
        {
            var castle = turn.CastleOf(player.Session.uid);
            castle.Deposit = 700;
            // A building can't rise above the castle's level, so the castle is lifted to 2 before
            // the bank is upgraded.
            castle.Buildings.Find(static one => one.building_code == BuildingCode.Castle)!.level = 2;
        });
        var raised = await player.Ask<UPGRADE_RES>(new UPGRADE_REQ { position_code = (uint)bank });
        // The upgrade is accepted, yet the state in the answer is the finished deposit and not the
        // work in progress.
        Assert.Equal((0, (uint)BUILDING_STATE.BUILDING_STATE_DEPOSIT_FINISHED), (raised.err, raised.building!.state));
    }

    [Fact]
    public async Task Without_a_second_worker_the_answer_names_the_building_that_has_to_wait()
    {
        using var town = new TestServer();
        using var player = await town.Enter("device-1");
        await player.Ask<UPGRADE_RES>(new UPGRADE_REQ { position_code = 1 });
        // Noted before the five seconds pass, so that the check below can show the refused order
        // left last_check_datetime where it was.
        ulong told = town.Server.Clock.Now;
        await town.Pass(TimeSpan.FromSeconds(5));

        var refused = await player.Ask<BUILD_RES>(new BUILD_REQ { position_code = 110, building_code = BuildingCode.Farm });

        // The player counts his stores on from the time he was told.
        await town.Server.Do(turn => Assert.Equal(told, turn.CastleOf(player.Session.uid).Dominion.last_check_datetime));
        Assert.Equal((int)ERRCODE.FAIL_NO_ADVANCED_WORKER, refused.err);
        // The refusal still carries a building, though nothing was put on plot 110, as the next
        // check shows.
        Assert.Equal((uint)BuildingCode.Farm, refused.building!.building_code);
        Assert.DoesNotContain((await player.Enter()).buildings!, one => one.position_code == 110);
    }

    /// <summary>
    /// Adds up all entries for the code whatever their type, flat or percent, so the sum is good
    /// for comparing before and after but is no real rate.
    /// </summary>
    private static float Ability(ENTER_DOMINION_RES state, int code) => state.abilities!.Where(one => one.ability_code == code).Sum(one => one.value);
}
