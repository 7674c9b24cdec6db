namespace Rules;

/// <summary>
/// Adds up what buildings, research, VIP, skills and boosts give a player. Of one code and type there is one
/// entry; reductions become negative entries, as only those change a value.
/// </summary>
public sealed class AbilityTotals : IAbilities
{
    private readonly DesignTables _tables;
    private readonly Dictionary<(int Type, int Code), float> _values = [];

    public AbilityTotals(DesignTables tables)
    {
        _tables = tables;
        // Speeds divide a time, so that percentages need a base to work on.
        _values[(AbilityType.Static, AbilityCode.ConstructionSpeed)] = 1;
        _values[(AbilityType.Static, AbilityCode.ResearchSpeed)] = 1;
        // A fifth of a transport is lost until trade is researched.
        Add(AbilityCode.TransportTax, AbilityType.Minus, 20);
    }

    public IEnumerable<(int Code, int Type, float Value)> Entries => _values.Select(entry => (entry.Key.Code, entry.Key.Type, entry.Value));

    public bool TryGet(int type, int code, out float value) => _values.TryGetValue((type, code), out value);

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
        if (level > 0)
            AddColumns(_tables.Building(code, level), "reward_code_", "reward_type_", "reward_value_");
    }

    public void AddResearch(int code, int level)
    {
        if (level > 0)
            AddColumns(_tables.Research(code, level), "ability_", "type_", "value_");
    }

    /// <summary>A passive skill of a party hero, or an active one while it is in use.</summary>
    public void AddSkill(int code, int level)
    {
        if (level > 0)
            AddColumns(_tables.HeroSkill(code, level), "ability_", "type_", "value_");
    }

    /// <summary>The item that started a running boost.</summary>
    public void AddBoostItem(int item) => AddColumns(_tables.Item(item), "ability_", "type_", "value_");

    public void AddVip(int level)
    {
        foreach (var (ability, type, value) in _tables.VipAbilities(level))
            Add(ability, type, value);
    }

    private void AddColumns(DesignRow? row, string codes, string types, string values)
    {
        for (int n = 1; n <= 5 && row != null && row.Has(codes, n); n++)
            Add(row.Int(codes, n), row.Int(types, n), (float)row.Real(values, n));
    }
}
