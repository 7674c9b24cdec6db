namespace Rules;

/// <summary>Where a piece of equipment can be got.</summary>
public sealed record EquipmentSources(List<DesignRow> Monsters, List<int> Chests);

// Lists derived from the tables once, after they are loaded.
public sealed partial class DesignTables
{
    private readonly List<DesignRow>[] _resourceItems = [[], [], [], [], []];
    private readonly Dictionary<int, EquipmentSources> _sources = [];

    /// <summary>Speed-up items, the one that saves most first.</summary>
    public IReadOnlyList<DesignRow> SpeedUpItems { get; private set; } = [];

    /// <summary>Items that give a resource (0 food to 4 silver), the largest first.</summary>
    public IReadOnlyList<DesignRow> ResourceItems(int resource) =>
        resource is >= 0 and < Resource.Count ? _resourceItems[resource] : [];

    /// <summary>Monsters and chests that give a piece of equipment, or null when the code is none.</summary>
    public EquipmentSources? SourcesOf(int equipment) => _sources.GetValueOrDefault(equipment);

    public void BuildIndexes()
    {
        SpeedUpItems = ItemsOf(AbilityCode.SpeedUp);
        for (int i = 0; i < Resource.Count; i++)
            _resourceItems[i] = ItemsOf(AbilityCode.Food + i);
        BuildSources();
    }

    private List<DesignRow> ItemsOf(int ability) =>
        [.. this[TableNames.Item].Rows.Where(row => row.Int("ability_1") == ability).OrderByDescending(row => row.Int("value_1"))];

    private void BuildSources()
    {
        _sources.Clear();
        foreach (var equipment in this[TableNames.HeroEquipment].Rows)
        {
            int code = equipment.Int("code");
            var chests = new List<int>();
            if (this[TableNames.ChestData].Find(code) is { } contents)
            {
                foreach (string column in contents.ColumnNames)
                {
                    if (int.TryParse(column, out int chest) && contents.Int(column) >= 1)
                        chests.Add(chest);
                }
            }
            _sources.TryAdd(code, new([], chests));
        }
        foreach (var monster in this[TableNames.FieldMonster].Rows)
        {
            if (monster.Int("code") == FieldObjectCode.TrainingMonster)
                continue;
            for (int n = 1; n <= 8; n++)
            {
                if (_sources.TryGetValue(monster.Int("equipment_", n), out var sources))
                    sources.Monsters.Add(monster);
            }
        }
    }
}
