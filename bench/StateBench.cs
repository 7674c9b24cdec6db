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
    private byte[] _snapshot = [];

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
        for (int i = 0; i < rich.items!.Count; i++) rich.items[i].item_code = items[i * 7 % items.Count].Int("code");
        _snapshot = Frames.Write(rich)!;
        Fold();
    }

    [Benchmark]
    public void Fold() => EventManager.TriggerEvent(ENTER_DOMINION_RES.Key, _snapshot);

    [Benchmark]
    public void Second() => DataManager.instance!.OnSchedule1Sec();

    [Benchmark]
    public int Lookup() => ScriptManager.GetBuilding(40100101, 12)!.Int("time") + DataManager.instance!.GetBuildingTime(40100101, 12);
}
