namespace Rules;

// Training, healing, upkeep, carrying and marching of troops.
public sealed partial class PlayerRules
{
    private static bool IsKnown(int troop, out int tier, out int type)
    {
        tier = TroopCode.TierOf(troop);
        type = TroopCode.TypeOf(troop);
        return tier is >= 1 and <= TroopCode.Tiers && type is >= 1 and <= 4;
    }

    /// <summary>Seconds for a whole order.</summary>
    public int TrainingTime(int troop, int amount) =>
        tables.Unit(troop) is { } row ? (int)TrainingSpeedOn(troop, amount * (float)row.Long("time")) : 0;

    /// <summary>Seconds for one troop.</summary>
    public float TrainingTime(int troop) =>
        tables.Unit(troop) is { } row ? TrainingSpeedOn(troop, row.Long("time")) : 0;

    private float TrainingSpeedOn(int troop, float time) => IsKnown(troop, out int tier, out int type)
        ? abilities.Value([AbilityCode.TrainingSpeed, AbilityCode.TrainingSpeedOf(tier, type)], time)
        : abilities.Value([AbilityCode.TrainingSpeed], time);

    /// <summary>What one troop costs of a resource, in whole units.</summary>
    public float TrainingCost(int troop, int resource)
    {
        if (tables.Unit(troop) is not { } row)
            return 0;
        float cost = NeedValue(row, ItemCode.Food + resource);
        return (int)(IsKnown(troop, out int tier, out int type)
            ? abilities.Value([AbilityCode.TrainingCost, AbilityCode.TrainingCostOf(tier, type)], cost)
            : abilities.Value([AbilityCode.TrainingCost], cost));
    }

    /// <summary>What a whole order takes of a resource.</summary>
    public long TrainingCost(int troop, int resource, int amount) => (long)(TrainingCost(troop, resource) * amount);

    /// <summary>The most troops of one code that an order may hold.</summary>
    public int TrainingAmount(int troop)
    {
        int amount = (int)Ability(AbilityCode.TrainingAmount);
        return IsKnown(troop, out int tier, out int type)
            ? (int)Ability(AbilityCode.TrainingLimitOf(tier, type), amount)
            : amount;
    }

    public bool IsTroopUnlocked(int troop) =>
        TroopCode.TierOf(troop) == 1
        || (IsKnown(troop, out int tier, out int type) && (int)Ability(AbilityCode.UnlockOf(tier, type)) != 0);

    public bool IsMonsterUnlocked(int level) =>
        level is 0 or 1
        || (level is >= 2 and <= 5 && (int)Ability(AbilityCode.MonsterLevel2Unlock + level - 2) != 0);

    /// <summary>Food per hour that troops eat.</summary>
    public float TotalUpkeep(IEnumerable<Troop> troops)
    {
        if ((int)Ability(AbilityCode.NoUpkeep) != 0)
            return 0;
        float total = 0;
        foreach (var (code, amount) in troops)
        {
            float food = (float)((tables.Unit(code)?.Real("upkeep") ?? 0) * amount);
            int type = TroopCode.TypeOf(code);
            total += type is >= 1 and <= 4 ? Ability(AbilityCode.InfantryUpkeep + type - 1, food) : food;
        }
        return Math.Max(Ability(AbilityCode.TroopsUpkeep, total), 0);
    }

    /// <summary>The load of one troop.</summary>
    public float Carry(int troop, bool withHero)
    {
        Span<int> codes = stackalloc int[3];
        int count = 0;
        if (TroopCode.TypeOf(troop) is >= 1 and <= 4 and int type)
            codes[count++] = AbilityCode.InfantryStorage + type - 1;
        codes[count++] = AbilityCode.CarryLimit;
        if (withHero)
            codes[count++] = AbilityCode.TroopsStorageWithHero;
        return abilities.Value(codes[..count], tables.Unit(troop)?.Int("storage") ?? 0);
    }

    public int Carry(IEnumerable<Troop> troops, bool withHero) => (int)Math.Min(Load(0, troops, withHero), int.MaxValue);

    /// <summary>What troops can bring home from a target of that code.</summary>
    public long Load(int target, IEnumerable<Troop> troops, bool withHero) =>
        troops.Sum(troop => (long)(Gathering.Load(target, Carry(troop.Code, withHero)) * troop.Amount));

    /// <summary>The part of a transport, in percent, that is lost on the way.</summary>
    public int TransportTax => Math.Clamp(100 - (int)Ability(AbilityCode.TransportTax, 100), 0, 100);

    /// <summary>What is gathered at a site in an hour, by however many.</summary>
    public float GatheringSpeed(int site, int level) =>
        abilities.Value([AbilityCode.GatheringSpeed, Gathering.SpeedAbilityOf(site)], tables.FieldObject(site, level)?.Int("gathering") ?? 0);

    /// <summary>The slowest decides; an empty march moves at <see cref="March.TopSpeed"/>.</summary>
    public float TroopsSpeed(IEnumerable<Troop> troops, bool withHero)
    {
        float slowest = March.TopSpeed;
        foreach (var (code, _) in troops)
            slowest = Math.Min(slowest, TroopSpeed(code, withHero));
        return slowest;
    }

    private float TroopSpeed(int troop, bool withHero)
    {
        Span<int> codes = stackalloc int[3];
        int count = 0;
        codes[count++] = AbilityCode.TroopsSpeed;
        if (withHero)
            codes[count++] = AbilityCode.TroopsSpeedWithHero;
        if (TroopCode.TypeOf(troop) is >= 1 and <= 4 and int type)
            codes[count++] = AbilityCode.InfantrySpeed + type - 1;
        return abilities.Value(codes[..count], tables.Unit(troop)?.Long("speed") ?? 0);
    }
}
