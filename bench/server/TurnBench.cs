/*
 * Compares a server turn that looks up a large castle with an empty one. Start prepares a server
 * in a temporary folder and enlarges the castle once; both benchmarks then block on Do, so the
 * whole turn is timed. Stop removes it all.
 */
using Bake.Tables;
using BenchmarkDotNet.Attributes;
using Rules;
using Server;
using Tavrin.Packet;

namespace Bench;

/// <summary>What a request costs that touches a grown castle and changes nothing: the server must find that out.</summary>
[MemoryDiagnoser, ShortRunJob]
public class TurnBench
{
    private readonly string _folder = Directory.CreateTempSubdirectory("turns").FullName;
    private GameServer _server = null!;
    private ulong _uid;

    [GlobalSetup]
    public void Start()
    {
        var made = DesignData.All(new Bake.Repository().Root).Concat(DesignData.ForServer()).ToDictionary(table => table.Name, table => table.Json);
        _server = new(new()
        {
            File = Path.Combine(_folder, "castles.db"),
            Tables = DesignTables.Load(name => made[name](), forServer: true), Neighbours = true
        });
        _server.Do(turn =>
        {
            // The longest document marks the castle that has most in it already.
            _uid = (ulong)turn.Database.Value<long>($"SELECT uid FROM castle ORDER BY length(doc) DESC LIMIT 1");
            var castle = turn.CastleOf(_uid);
            // Adds 120 items with codes and uids of their own, in amounts from 1 to 120.
            for (int i = 0; i < 120; i++) castle.Items.Add(new() { item_uid = turn.NewUid(), item_code = ItemCode.Food + i, item_amount = i + 1 });
        }).Wait();
    }

    [GlobalCleanup]
    public void Stop()
    {
        _server.Dispose();
        Directory.Delete(_folder, true);
    }

    [Benchmark]
    public void TouchCastle() => _server.Do(turn => turn.CastleOf(_uid)).Wait();

    /// <summary>
    /// The baseline is the cost of Do itself; what TouchCastle takes beyond it is due to the
    /// castle.
    /// </summary>
    [Benchmark(Baseline = true)]
    public void Nothing() => _server.Do(static _ => { }).Wait();
}
