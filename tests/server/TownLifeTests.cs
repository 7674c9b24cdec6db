/*
 * Plays a castle through its early days by requests from a signed-in player, and compares what the
 * server tells before and after it is killed. Only the starting wealth and a piece of equipment
 * are put straight into the castle, in a turn of the server. Time stands still unless Wait moves
 * it, so each job has to be started, waited for and seen to be gone before the next one.
 */
namespace Tests.ServerSide;

public class TownLifeTests
{
    private const int FirstResearch = 30101001;

    /// <summary>The first days of a castle over real sockets, a killed server included.</summary>
    [Fact]
    public async Task Ten_buildings_a_research_and_fifty_infantry_outlive_a_restart()
    {
        using var town = new TestServer();
        ulong wood;
        using (var player = await Player.SignIn(town.Server, "device-1"))
        {
            await player.Enter();
            await town.Server.Do(turn => turn.CastleOf(player.Session.uid).Wealth = new()
            {
                food = 1_000_000, wood = 1_000_000,
                stone = 1_000_000, iron = 1_000_000
            });
            uint[] plots = [12, 13, 14, 103, 104, 105, 106, 107, 108, 109];
            // The first three plots get a barrack, a market and a hospital. From i = 3 on, i % 4
            // runs 3, 0, 1, 2, 3, 0, 1, so each of the four codes from Farm on is built at least
            // once.
            for (int i = 0; i < plots.Length; i++)
            {
                int code = i switch { 0 => BuildingCode.Barrack, 1 => BuildingCode.Market, 2 => BuildingCode.Hospital, _ => BuildingCode.Farm + i % 4 };
                Assert.Equal(0, (await player.Ask<BUILD_RES>(new BUILD_REQ { position_code = plots[i], building_code = (uint)code })).err);
                await Wait(town, player);
            }
            Assert.Equal(0, (await player.Ask<LEARN_RESEARCH_RES>(new LEARN_RESEARCH_REQ { research_code = FirstResearch })).err);
            await Wait(town, player);
            // The first barrack takes twenty at a time.
            foreach (int amount in (int[])[20, 20, 10])
            {
                var train = new TRAIN_TROOP_REQ { troop_code = (uint)TroopCode.Make(1, 1), amount = amount };
                Assert.Equal(0, (await player.Ask<TRAIN_TROOP_RES>(train)).err);
                // The same request again, while the first still runs, must be refused. It must not
                // leave a second task either, since Wait accepts exactly one.
                Assert.Equal((int)ERRCODE.FAIL_ALREADY_WORK, (await player.Ask<TRAIN_TROOP_RES>(train)).err);
                await Wait(town, player);
            }
            // Read after the last job is done. Nothing moves the clock from here to the comparison
            // after the restart, so the amount has to be exactly the same.
            wood = (ulong)(await player.Enter()).wealth!.wood;
        }

        town.KillAndRestart();
        using var again = await Player.SignIn(town.Server, "device-1");
        var after = await again.Enter();
        Assert.Equal(Town.Start.Count() + 10, after.buildings!.Count);
        // The three trainings, 20 + 20 + 10, must have ended up in a single entry of 50.
        Assert.Equal(50, Assert.Single(after.troopsInDominion!).amount);
        Assert.Equal(1, Assert.Single((await again.Ask<GET_RESEARCH_RES>(new GET_RESEARCH_REQ())).researches!).research_level);
        Assert.Equal(wood, (ulong)after.wealth!.wood);
        Assert.True(after.dominion!.power > 0);
    }

    [Fact]
    public async Task New_equipment_shows_on_the_hero_in_the_party_too()
    {
        using var town = new TestServer();
        using var player = await Player.SignIn(town.Server, "device-1");
        var hero = (await player.Enter()).party![0];
        // The piece comes from the hero's own row in the tables and is put into the castle's store
        // first, so that the request has something to equip.
        uint piece = (uint)TestServer.Tables.Hero(hero.hero_code, 1, 1)!.Int("equip_1");
        await town.Server.Do(turn => turn.CastleOf(player.Session.uid).Equips.Add(new() { equip_code = piece, amount = 1 }));
        // Setting equipment brings two messages. The notice with the changed hero is awaited here,
        // the answer to the request itself below.
        var told = await player.Ask<UPDATE_HERO_NOTI>(new HERO_EQUIP_SET_REQ { hero_uid = hero.hero_uid, equip_code = piece });
        Assert.Equal((hero.hero_uid, (int)piece), (told.hero_info!.hero_uid, told.hero_info.equips[0]));
        Assert.Equal(0, (await player.WaitFor<HERO_EQUIP_SET_RES>()).err);
    }

    /// <summary>
    /// Finishes the one job under way: it moves the clock by the job's whole duration, which is
    /// also what remains, as no time has passed since its start. Fails when no task or more than
    /// one is running, or when one is left afterwards.
    /// </summary>
    private static async Task Wait(TestServer town, Player player)
    {
        var task = Assert.Single((await player.Enter()).tasks!);
        town.Server.Clock.Advance(TimeSpan.FromSeconds(task.task_total_time));
        Assert.Empty((await player.Enter()).tasks!);
    }
}
