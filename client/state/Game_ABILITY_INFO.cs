namespace Tavrin;

/// <summary>One ability of the player with its row of the design data.</summary>
public sealed class Game_ABILITY_INFO : ABILITY_INFO
{
    public readonly DesignRow? jsonAbility;
    public readonly int ability_category, order;

    public Game_ABILITY_INFO(int ability_category, ABILITY_INFO info, DesignRow? row)
    {
        (ability_code, type, value) = (info.ability_code, info.type, info.value);
        (this.ability_category, jsonAbility) = (ability_category, row);
        order = row?.Int("order") ?? 0;
    }
}
