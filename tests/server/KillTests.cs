/*
 * Starts the real server as a separate process on one database file, kills it twenty times while
 * players are busy, and then checks every castle that a player was ever told of. Start launches
 * the process and reads its port; Load runs the players and tells the test when enough answers
 * have come. The dictionary of sign-in names and uids is shared by all rounds and is what the last
 * start is measured against.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net.Sockets;
using Server;

namespace Tests.ServerSide;

/// <summary>The server as a process of its own, ended without warning.</summary>
public class KillTests
{
    [Fact]
    public async Task Twenty_kills_under_load_lose_no_castle_and_no_resource()
    {
        string folder = Directory.CreateTempSubdirectory("killed").FullName;
        TestServer.WriteTables(folder);
        var castles = new ConcurrentDictionary<string, ulong>();
        // The fixed seed makes each run wait for the same numbers of answers before the kills.
        var random = new Random(1);
        for (int kill = 0; kill < 20; kill++)
        {
            using var process = Start(folder, out int worldPort);
            var load = new Load(castles);
            // The eight builders come back to their old castles in each round, while the settler
            // gets a new name and founds new ones.
            var players = Enumerable.Range(0, 8).Select(number => load.Play(worldPort, $"builder-{number}"))
                .Append(load.Settle(worldPort, $"settler-{kill}")).ToArray();
            await load.Reach(random.Next(20, 400));
            process.Kill();
            await process.WaitForExitAsync();
            // The players end by themselves when the connection breaks. A failed check inside one
            // of them comes out here.
            await Task.WhenAll(players);
        }

        using var last = Start(folder, out int port);
        Assert.True(castles.Count > 20);
        foreach (var (id, uid) in castles)
        {
            using var player = await Player.SignIn(port, id);
            Assert.Equal(uid, player.Session.uid);
            var state = await player.Enter();
            // Building moves wood from the stock into the task and cancelling moves it back, so
            // the sum must always be the starting stock. A kill that kept only half of such a step
            // would show here, or in the count of unfinished buildings below. The sum relies on no
            // wood being produced meanwhile, hence the standing clock.
            Assert.Equal(Town.Stock.Wood, state.wealth!.wood + state.tasks!.Sum(task => task.resources!.wood));
            Assert.Equal(state.tasks!.Count, state.buildings!.Count(one => one.state == (uint)BUILDING_STATE.BUILDING_STATE_PROGRESS));
        }
        last.Kill();
        await last.WaitForExitAsync();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Blocks until the server has written its first line, whose second word is the port: "world
    /// 7001" would give 7001.
    /// </summary>
    private static Process Start(string folder, out int worldPort)
    {
        var process = Process.Start(new ProcessStartInfo(
            "dotnet", [typeof(GameServer).Assembly.Location, "--until-input-ends", "--file", Path.Combine(folder, "castles.db"), "--tables", folder,
                "--standing-clock", "1800000000"])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        worldPort = int.Parse(process.StandardOutput.ReadLine()!.Split(' ')[1]);
        return process;
    }

    /// <summary>Players who go on until the server is gone, and how many answers they have got.</summary>
    private sealed class Load(ConcurrentDictionary<string, ulong> castles)
    {
        /// <summary>
        /// Without this option the test could go on inside the player's call to Count, and kill the
        /// server from there.
        /// </summary>
        private readonly TaskCompletionSource _reached = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private int _answers;
        /// <summary>
        /// Out of reach until Reach sets a goal, as the players are already counting before that.
        /// </summary>
        private int _goal = int.MaxValue;

        public Task Reach(int answers)
        {
            Volatile.Write(ref _goal, answers);
            return _reached.Task;
        }

        public Task Play(int port, string id) => UntilCut(async () =>
        {
            using var player = await Player.SignIn(port, id);
            // The first sign-in records the uid, and each later one, also after a kill, must be
            // given the same.
            Assert.Equal(player.Session.uid, castles.GetOrAdd(id, player.Session.uid));
            while (true)
            {
                // A task may be left from before the kill. It is cancelled first, which frees the
                // plot and the wood for building again.
                foreach (var task in (await player.Enter()).tasks!)
                    await player.Ask<CANCEL_TASK_RES>(new CANCEL_TASK_REQ { task_uid = task.task_uid });
                await player.Ask<BUILD_RES>(new BUILD_REQ { position_code = Town.FirstFreePlot, building_code = BuildingCode.Market });
                Count();
            }
        });

        public Task Settle(int port, string name) => UntilCut(async () =>
        {
            for (int number = 0; ; number++)
            {
                using var player = await Player.SignIn(port, $"{name}-{number}");
                // Noted only after the server has answered, so a castle that was cut off before
                // its answer is not demanded later.
                castles[$"{name}-{number}"] = player.Session.uid;
                Count();
            }
        });

        private void Count()
        {
            // The goal may be set when the count has already passed it, so reaching it exactly is
            // not required. Later calls find the task completed, which TrySetResult allows.
            if (Interlocked.Increment(ref _answers) >= Volatile.Read(ref _goal))
                _reached.TrySetResult();
        }

        /// <summary>
        /// Only a broken connection counts as the expected end; failed checks and other errors go
        /// on to the caller.
        /// </summary>
        private static async Task UntilCut(Func<Task> play)
        {
            try
            {
                await play();
            }
            catch (Exception e) when (e is IOException or SocketException)
            {
                // The server has been killed.
            }
        }
    }
}
