namespace Rules;

/// <summary>The abilities a player has from research, buildings, heroes, VIP, items and boosts.</summary>
public interface IAbilities
{
    /// <param name="type">An <see cref="AbilityType"/>; each type keeps one value per code.</param>
    bool TryGet(int type, int code, out float value);
}

/// <summary>How abilities change a base value. All steps are 32-bit, in the order written.</summary>
public static class AbilityRules
{
    public static float Value(this IAbilities abilities, int code, float initial)
    {
        if (abilities.TryGet(AbilityType.Unlock, code, out float value))
            return value;
        float result = initial;
        if (abilities.TryGet(AbilityType.Static, code, out value))
            result = value;
        if (abilities.TryGet(AbilityType.Percent, code, out value))
            result += result * value / 100;
        if (abilities.TryGet(AbilityType.Plus, code, out value))
            result += value;
        return result;
    }

    /// <summary>Several abilities at once. Unlike for a single one, a static value replaces the outcome.</summary>
    public static float Value(this IAbilities abilities, ReadOnlySpan<int> codes, float initial)
    {
        float percent = 0;
        foreach (int code in codes)
        {
            if (abilities.TryGet(AbilityType.Percent, code, out float value))
                percent += value;
        }
        float result = initial + percent * initial / 100;
        foreach (int code in codes)
        {
            if (abilities.TryGet(AbilityType.Plus, code, out float value))
                result += value;
        }
        foreach (int code in codes)
        {
            if (abilities.TryGet(AbilityType.Static, code, out float value))
                result = value;
        }
        return result;
    }

    /// <summary>The value to show for an ability and the type to show it in.</summary>
    public static float ShownValue(this IAbilities abilities, int code, out int type)
    {
        type = AbilityType.Plus;
        if (abilities.TryGet(AbilityType.Plus, code, out _) || abilities.TryGet(AbilityType.Static, code, out _))
            return abilities.Value(code, 0);
        if (abilities.TryGet(AbilityType.Percent, code, out float value))
            type = AbilityType.Percent;
        else if (abilities.TryGet(AbilityType.Unlock, code, out value))
            type = AbilityType.Unlock;
        return value;
    }
}
