using System.Runtime.InteropServices;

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

    public float GetAbility(Common.ABILITY_CODE ability_code, float initValue) => Rules.Ability((int)ability_code, initValue);

    /// <summary>Several abilities at once; here a static value replaces the outcome, not the base.</summary>
    public float GetAbility(List<Common.ABILITY_CODE> ability_codes, float initValue) =>
        this.Value(MemoryMarshal.Cast<Common.ABILITY_CODE, int>(CollectionsMarshal.AsSpan(ability_codes)), initValue);

    public List<Game_ABILITY_INFO> GetAbility(Common.ABILITY_TYPE abilityType, int category) =>
        [.. mMyAbilities[(int)abilityType]?.Values.Where(a => a.ability_category == category) ?? []];

    /// <summary>The value to show for an ability, and the type to show it in.</summary>
    public float GetAbilityValue(int ability_code, out Common.ABILITY_TYPE type)
    {
        float value = this.ShownValue(ability_code, out int shown);
        type = (Common.ABILITY_TYPE)shown;
        return value;
    }

    public bool IsVIPActive() => mMyDominion is { } own && VipRules.IsActive(own.vip_end_datetime, GetDBTimestamp());

    public int GetVIPLevel() => mMyDominion?.vip_level ?? 0;

    public DOMINION_BUFF_INFO? GetBoostBuff(int boostCode) => mDominionBuffs.GetValueOrDefault(boostCode);

    public DOMINION_BUFF_INFO? GetBoostAbilityBuff(Common.ABILITY_CODE ability_code) => mDominionBuffsList.Find(b => b.ability_code == (int)ability_code);
}
