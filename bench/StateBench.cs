/*
 * Measures how the managers take in messages of the server and answer for the player's state.
 * Prepare starts a game whose only scene holds the three managers, then writes a snapshot and a
 * small notice to bytes once. The benchmarks send these bytes through EventManager or question the
 * managers directly.
 */
using Bake.Tables;
using BenchmarkDotNet.Attributes;
using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Bench;

/// <summary>The player's state: taking in the largest snapshot (below 10 ms), and what runs every second (below 0.2 ms).</summary>
[MemoryDiagnoser]
public class StateBench
{
    private byte[] _snapshot = [], _push = [];

    [GlobalSetup]
    public void Prepare()
    {
        var json = DesignData.All(new Bake.Repository().Root).ToDictionary(table => table.Name, table => table.Json());
        var tables = DesignTables.Load(name => json[name]);
        var stage = new Stage();
        stage.Scenes.Define("state", scene =>
        {
            scene.NewNode("EventManager").Add<EventManager>();
            scene.NewNode("ScriptManager").Add<ScriptManager>().mData = tables;
            scene.NewNode("DataManager").Add<DataManager>();
        });
        Game.Start(stage, new(Path.Combine(Path.GetTempPath(), "bench.json")), "", "state");
        stage.Step(0.02f);
        var rich = Snapshots.Rich();
        var items = tables[TableNames.Item].Rows;
        // Steps through the item table by seven rows and wraps round: with 100 rows, item 15 takes
        // row 5. This gives the items varied codes that the table knows.
        for (int i = 0; i < rich.items!.Count; i++) rich.items[i].item_code = items[i * 7 % items.Count].Int("code");
        _snapshot = Frames.Write(rich)!;
        _push = Frames.Write(new UPDATE_DOMINION_NOTI { dominion = new() { name = "Ravenhold", location = new() } })!;
        for (int i = 0; i < 4; i++) stage.NewNode("view").Add<View>();
        // Second and Lookup need a player's state even when Fold is not the benchmark being run.
        Fold();
    }

    private sealed class View : Component
    {
        private int _heard;
        /// <summary>
        /// Reads a field of the message, so each view really needs it decoded.
        /// </summary>
        protected override void OnWake() => this.Listen<UPDATE_DOMINION_NOTI>(m => _heard += m.err + 1);
    }

    [Benchmark]
    public void Fold() => EventManager.TriggerEvent(ENTER_DOMINION_RES.Key, _snapshot);

    /// <summary>News that four views hear besides the player's state.</summary>
    [Benchmark]
    public void Push() => EventManager.TriggerEvent(UPDATE_DOMINION_NOTI.Key, _push);

    [Benchmark]
    public void Second() => DataManager.instance!.OnSchedule1Sec();

    [Benchmark]
    public int Lookup() => ScriptManager.GetBuilding(40100101, 12)!.Int("time") + DataManager.instance!.GetBuildingTime(40100101, 12);
}
