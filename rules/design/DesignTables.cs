using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Rules;

/// <summary>The game's design data: every table by name, and the lookups that client and server share.</summary>
public sealed partial class DesignTables
{
    private static readonly DesignTable s_empty = DesignTable.Read("[]"u8, new("code"));
    private readonly Dictionary<string, DesignTable> _tables = [];

    /// <summary>Loads every table at once. <paramref name="read"/> gives the JSON text of a table by its name.</summary>
    /// <param name="forServer">Also loads what only the server reads.</param>
    public static DesignTables Load(Func<string, ReadOnlyMemory<byte>> read, bool forServer = false)
    {
        var tables = new DesignTables();
        foreach (string name in TableNames.All.Select(table => table.Name).Concat(forServer ? ServerTables.All : []))
            tables.Add(name, read(name).Span);
        tables.BuildIndexes();
        return tables;
    }

    /// <summary>Loads one table, for a caller that spreads the work; finish with <see cref="BuildIndexes"/>.</summary>
    /// <exception cref="JsonException">The text is no array of row objects.</exception>
    public void Add(string name, ReadOnlySpan<byte> json)
    {
        var key = ServerTables.All.Contains(name) ? new("code") : TableNames.All.First(table => table.Name == name).Key;
        _tables[name] = DesignTable.Read(json, key);
    }

    /// <summary>A table by name; one that was not loaded is empty.</summary>
    [IndexerName("Table")]
    public DesignTable this[string name] => _tables.GetValueOrDefault(name, s_empty);

    public DesignRow? Building(int code, int level) => this[TableNames.Building].Find(code, Clamp(level, 20));
    /// <summary>The last level a building has.</summary>
    public int TopLevel(int building)
    {
        int level = 0;
        while (this[TableNames.Building].Find(building, level + 1) != null) level++;
        return level;
    }

    public DesignRow? Unit(int code) => this[TableNames.Unit].Find(code);
    public DesignRow? Item(int code) => this[TableNames.Item].Find(code);
    public DesignRow? Research(int code, int level) => this[TableNames.Research].Find(code, Clamp(level, 20));
    public DesignRow? Ability(int code) => this[TableNames.Ability].Find(code);
    public DesignRow? Equipment(int code) => this[TableNames.HeroEquipment].Find(code);
    public DesignRow? HeroSkill(int code, int level) => this[TableNames.HeroesSkill].Find(code, Clamp(level, 30));
    public DesignRow? FieldObject(int code, int level) => this[TableNames.FieldObject].Find(code, Clamp(level, 5));
    public DesignRow? GuildStore(int code) => this[TableNames.GuildStore].Find(code);
    public DesignRow? Quest(int code) => this[TableNames.Quest].Find(code);
    public DesignRow? Achievement(int code) => this[TableNames.Achievement].Find(code);
    public DesignRow? WallRepair(int level) => this[TableNames.WallRepair].Find(level);
    public DesignRow? Tutorial(int code) => this[TableNames.Tutorial].Find(code);
    public DesignRow? Boost(int code) => this[TableNames.BoostData].Find(code);
    public DesignRow? EventType(int type) => this[TableNames.EventType].Find(type);
    public DesignRow? EventData(int code) => this[TableNames.EventData].Find(code);
    public DesignRow? DailyQuestGift(int level) => this[TableNames.DailyQuestGift].Find(level);
    public DesignRow? DailyQuestPoint(int type) => this[TableNames.DailyQuestPoint].Find(type);

    /// <summary>The training monster has one row only, at level 0.</summary>
    public DesignRow? FieldMonster(int code, int level) =>
        this[TableNames.FieldMonster].Find(code, code == FieldObjectCode.TrainingMonster ? 0 : Clamp(level, 5));

    /// <summary>An item, or the piece of equipment of that code.</summary>
    public DesignRow? ItemOrEquipment(int code) => Item(code) ?? Equipment(code);

    private static int Clamp(int level, int top) => level == 0 ? 1 : Math.Min(level, top);
}
