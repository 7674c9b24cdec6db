namespace Tavrin;

// What research, buildings, heroes, VIP and boosts do to the player's numbers.
public sealed partial class DataManager : IAbilities
{
    PlayerRules? known;

    /// <summary>The arithmetic the server charges by, over this player's abilities.</summary>
    PlayerRules Rules => known ?? (ScriptManager.instance is { } data ? known = new(data.mData, this) : new(new(), this));

    bool IAbilities.TryGet(int type, int code, out float value)
    {
        var entry = mMyAbilities[type]?.GetValueOrDefault(code);
        value = entry?.value ?? 0;
        return entry != null;
    }

    public float GetAbility(int ability_code, float initValue) => Rules.Ability(ability_code, initValue);

    public List<Game_ABILITY_INFO> GetAbilities(int abilityType, int category) =>
        [.. mMyAbilities[abilityType]?.Values.Where(a => a.ability_category == category) ?? []];

    /// <summary>The value to show for an ability, and the type to show it in.</summary>
    public float GetAbilityValue(int ability_code, out int type) => this.ShownValue(ability_code, out type);

    public bool IsVIPActive() => mMyDominion is { } own && VipRules.IsActive(own.vip_end_datetime, GetDBTimestamp());

    public int GetVIPLevel() => mMyDominion?.vip_level ?? 0;

    public DOMINION_BUFF_INFO? GetBoostBuff(int boostCode) => mDominionBuffs.GetValueOrDefault(boostCode);

    public DOMINION_BUFF_INFO? GetBoostAbilityBuff(int ability_code) => mDominionBuffsList.Find(b => b.ability_code == ability_code);
}
