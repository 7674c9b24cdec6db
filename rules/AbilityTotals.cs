namespace Rules;

/// <summary>
/// Adds up what buildings, research, VIP, skills and boosts give a player. Of one code and type there is one
/// entry; reductions become negative entries, as only those change a value.
/// </summary>
public sealed class AbilityTotals : IAbilities
{
    private readonly DesignTables _tables;
    private readonly Dictionary<(int Type, int Code), float> _values = [];
    /// <summary>
    /// What buildings make and hold. A percentage changes only the value an ability starts from, and these start
    /// from nothing: what research, VIP and boosts add to them is reckoned in here.
    /// </summary>
    private readonly Dictionary<int, float> _built = [];

    public AbilityTotals(DesignTables tables)
    {
        _tables = tables;
        // Speeds divide a time, so that percentages need a base to work on.
        _values[(AbilityType.Static, AbilityCode.ConstructionSpeed)] = 1;
        _values[(AbilityType.Static, AbilityCode.ResearchSpeed)] = 1;
        // A fifth of a transport is lost until trade is researched.
        Add(AbilityCode.TransportTax, AbilityType.Minus, 20);
    }

    public IEnumerable<(int Code, int Type, float Value)> Entries =>
        _values.Keys.Union(_built.Keys.Select(code => (Type: AbilityType.Plus, Code: code))).Select(key =>
        {
            TryGet(key.Type, key.Code, out float value);
            return (key.Code, key.Type, value);
        });

    public bool TryGet(int type, int code, out float value)
    {
        bool known = _values.TryGetValue((type, code), out value);
        if (type != AbilityType.Plus || !_built.TryGetValue(code, out float built))
            return known;
        value += built + built * _values.GetValueOrDefault((AbilityType.Percent, code)) / 100;
        return true;
    }

    public void Add(int code, int type, float value)
    {
        if (code <= 0 || value == 0)
            return;
        switch (type)
        {
            case AbilityType.Unlock or AbilityType.Static: _values[(type, code)] = value; break;
            case AbilityType.MinusPercent: Sum(AbilityType.Percent, code, -value); break;
            case AbilityType.Minus: Sum(AbilityType.Plus, code, -value); break;
            default: Sum(type, code, value); break;
        }
    }

    private void Sum(int type, int code, float value) => _values[(type, code)] = _values.GetValueOrDefault((type, code)) + value;

    /// <summary>One building; a code that stands on several plots is added for each of them.</summary>
    public void AddBuilding(int code, int level)
    {
        var row = level > 0 ? _tables.Building(code, level) : null;
        for (int n = 1; n <= 5 && row != null && row.Has("reward_code_", n); n++)
        {
            var (ability, type, value) = (row.Int("reward_code_", n), row.Int("reward_type_", n), (float)row.Real("reward_value_", n));
            if (type == AbilityType.Plus && ability > 0)
                _built[ability] = _built.GetValueOrDefault(ability) + value;
            else
                Add(ability, type, value);
        }
    }

    public void AddResearch(int code, int level)
    {
        if (level > 0)
            AddColumns(_tables.Research(code, level));
    }

    /// <summary>A passive skill of a party hero, or an active one while it is in use.</summary>
    public void AddSkill(int code, int level)
    {
        if (level > 0)
            AddColumns(_tables.HeroSkill(code, level));
    }

    /// <summary>The item that started a running boost.</summary>
    public void AddBoostItem(int item) => AddColumns(_tables.Item(item));

    public void AddVip(int level)
    {
        foreach (var (ability, type, value) in _tables.VipAbilities(level))
            Add(ability, type, value);
    }

    private void AddColumns(DesignRow? row)
    {
        for (int n = 1; n <= 5 && row != null && row.Has("ability_", n); n++)
            Add(row.Int("ability_", n), row.Int("type_", n), (float)row.Real("value_", n));
    }
}
