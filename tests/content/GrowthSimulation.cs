namespace Tests.Content;

/// <summary>
/// A player of ordinary zeal: one builder, always the recommended quest, a farm or a research between,
/// and only part of the day at the game. Knows nothing of the curves but what the tables say.
/// </summary>
internal sealed class GrowthSimulation
{
    /// <summary>Short work follows at once; longer work waits until the player looks in again.</summary>
    private const int Idle = 20 * 60, LongWork = 1800;
    /// <summary>Touches for a piece of work, and the soldiers, researches and quests looked after meanwhile.</summary>
    private const int Hands = 45;

    private readonly DesignTables _tables;
    private readonly Dictionary<int, int> _levels = [];
    private readonly Dictionary<int, int> _research = [];
    private readonly HashSet<int> _claimed = [];
    private readonly long[] _stock;
    private PlayerRules _player = null!;
    private double _researchFree;

    public GrowthSimulation(DesignTables tables)
    {
        _tables = tables;
        foreach (var (_, building) in Town.Start)
            _levels[building] = 1;
        _stock = [.. Enumerable.Range(0, Resource.Count).Select(i => Town.Stock[i])];
        Recount();
    }

    public double Seconds { get; private set; }
    /// <summary>When each castle level was reached, in seconds.</summary>
    public SortedDictionary<int, double> Castle { get; } = [];
    /// <summary>Every piece of work: when it was begun and how long it kept the player waiting.</summary>
    public List<(double At, double Wait, int Building, int Level)> Work { get; } = [];

    public void Run()
    {
        while (_levels[BuildingCode.Castle] < BuildingCode.MaxLevel)
        {
            Build(Next(Recommended()));
            // The town around grows with the castle.
            foreach (int building in (int[])[BuildingCode.Farm, BuildingCode.LumberMill, BuildingCode.Quarry, BuildingCode.Mine,
                BuildingCode.Market, BuildingCode.Academy])
            {
                if (_levels.GetValueOrDefault(building) < _levels[BuildingCode.Castle] - 1)
                {
                    Build(Next(building));
                    break;
                }
            }
        }
    }

    private int Recommended() =>
        _tables[TableNames.Quest].Rows.FirstOrDefault(quest => !_claimed.Contains(quest.Int("code")) && quest.Int("type") == QuestKind.Building)
            ?.Int("object") ?? BuildingCode.Castle;

    // What has to be built first so that a building can rise.
    private int Next(int building)
    {
        var row = _tables.Building(building, _levels.GetValueOrDefault(building) + 1)!;
        for (int n = 1; n <= 8; n++)
        {
            int code = row.Int("need_code_", n);
            if (ItemCode.ClassOf(code) == 401 && _levels.GetValueOrDefault(code) < row.Long("need_value_", n))
                return Next(code);
        }
        return building;
    }

    private void Build(int building)
    {
        double start = Seconds;
        int level = _levels.GetValueOrDefault(building) + 1;
        Pay(_tables.Building(building, level)!);
        int time = _player.BuildingTime(building, level);
        int wait = Math.Max(time - _player.FreeTaskTime, 0);
        Pass(Hands + wait + (wait > LongWork ? Idle + NightShare(wait) : 0));
        _levels[building] = level;
        Learn();
        Recount();
        Claim();
        if (building == BuildingCode.Castle)
            Castle[level] = Seconds;
        Work.Add((start, Seconds - start, building, level));
    }

    // Work that ends while the player sleeps waits for the morning: on average a sixth of a day now and then.
    private static double NightShare(int wait) => wait > 4 * 3600 ? 4 * 3600 : 0;

    private void Learn()
    {
        if (Seconds < _researchFree)
            return;
        foreach (var row in _tables[TableNames.Research].Rows.Where(row => row.Int("level") == 1))
        {
            int code = row.Int("code"), level = _research.GetValueOrDefault(code) + 1;
            if (level > row.Int("maxlevel"))
                continue;
            var next = _tables.Research(code, level)!;
            bool open = next.Int("buildinglevel_1") <= _levels[BuildingCode.Academy]
                && Enumerable.Range(1, 4).All(n => _research.GetValueOrDefault(next.Int("pre_", n)) >= next.Int($"pre_{n}_level"));
            if (!open || !CanPay(next))
                continue;
            Pay(next);
            _researchFree = Seconds + _player.ResearchTime(code, level);
            _research[code] = level;
            return;
        }
    }

    // Quests open one another; those about troops, monsters and research are done beside the building.
    private void Claim()
    {
        foreach (var quest in _tables[TableNames.Quest].Rows.Where(quest => quest.Int("recommend") < 100000))
        {
            bool open = quest.Int("previous") == 0 || _claimed.Contains(quest.Int("previous"));
            bool done = quest.Int("type") != QuestKind.Building || _levels.GetValueOrDefault(quest.Int("object")) >= quest.Int("value");
            if (!open || !done || !_claimed.Add(quest.Int("code")))
                continue;
            for (int n = 1; n <= 8; n++)
            {
                int resource = ItemCode.ResourceOf(quest.Int("reward_code_", n));
                if (resource >= 0)
                    _stock[resource] += quest.Int("reward_value_", n);
            }
        }
    }

    private bool CanPay(DesignRow row) => Enumerable.Range(0, Resource.Count).All(i => _stock[i] >= 2 * PlayerRules.NeedValue(row, ItemCode.Food + i));

    private void Pay(DesignRow row)
    {
        for (int i = 0; i < Resource.Count; i++)
        {
            long need = (long)PlayerRules.NeedValue(row, ItemCode.Food + i);
            Assert.True(need <= _player.Capacity(i), $"{row.Int("code")} level {row.Int("level")} needs {need} of resource {i}, more than can be stored");
            if (need > _stock[i])
                Pass((need - _stock[i]) / PerHour(i) * 3600 + 1);
            _stock[i] -= need;
        }
    }

    private double PerHour(int resource)
    {
        double made = _player.ProductionPerHour(resource, 0);
        // Troops bring home about as much again from the map.
        return Math.Max(made * 2, 200);
    }

    private void Pass(double seconds)
    {
        Seconds += seconds;
        for (int i = 0; i < Resource.Count; i++)
            _stock[i] = Math.Max(_stock[i], Math.Min(_player.Capacity(i), _stock[i] + (long)(PerHour(i) * seconds / 3600)));
    }

    private void Recount()
    {
        var totals = new AbilityTotals(_tables);
        foreach (var (code, level) in _levels)
        {
            // Six plots for each resource, two markets.
            int count = BuildingCode.IsResourceBuilding(code) ? Math.Min(1 + _levels[BuildingCode.Castle], 6) : code == BuildingCode.Market ? 2 : 1;
            for (int i = 0; i < count; i++)
                totals.AddBuilding(code, level);
        }
        foreach (var (code, level) in _research)
            totals.AddResearch(code, level);
        _player = new PlayerRules(_tables, totals);
    }
}
