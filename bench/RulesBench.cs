/*
 * Measures the rules without a stage or window. Prepare reads the tables' JSON into memory and
 * builds a player whose starting buildings are all at the highest level. The benchmarks then load
 * the tables, look up one value and project the stock.
 */
using Bake.Tables;
using BenchmarkDotNet.Attributes;
using Rules;

namespace Bench;

/// <summary>Loading all design tables (below 150 ms), and what runs every second (below 0.2 ms, nothing allocated).</summary>
[MemoryDiagnoser]
public class RulesBench
{
    private Dictionary<string, byte[]> _json = [];
    private DesignTables _tables = new();
    private PlayerRules _player = null!;
    private Wealth _stock = new(100, 100, 100, 100, 100);

    [GlobalSetup]
    public void Prepare()
    {
        _json = DesignData.All(new Bake.Repository().Root).ToDictionary(table => table.Name, table => table.Json());
        _tables = Load();
        var abilities = new AbilityTotals(_tables);
        foreach (var (_, building) in Town.Start)
            abilities.AddBuilding(building, BuildingCode.MaxLevel);
        _player = new PlayerRules(_tables, abilities);
    }

    /// <summary>
    /// Takes its bytes from memory, so reading the design data is not timed.
    /// </summary>
    [Benchmark]
    public DesignTables Load() => DesignTables.Load(name => _json[name]);

    [Benchmark]
    public int Lookup() => _tables.Building(BuildingCode.Castle, 12)!.Int("need_code_", 3);

    /// <summary>
    /// Each result is the next call's stock, always projected over one second.
    /// </summary>
    [Benchmark]
    public Wealth Second() => _stock = _player.Project(_stock, 50, 1000, 1001);
}
