namespace Rules;

// What troops and walls are worth in a battle, and what is taken after it.
public sealed partial class PlayerRules
{
    /// <summary>Points of a wall that one point of attack takes off it; engines are made for it.</summary>
    private const float Siege = 0.004f, EngineSiege = 0.05f;

    public TroopStats Fighting(int troop, bool withHero)
    {
        if (tables.Unit(troop) is not { } row)
            return default;
        int kind = TroopCode.TypeOf(troop) - 1;
        bool isEngine = kind == 3;
        float With(float value, int ofAll, int ofKind, int ofHero) =>
            abilities.Value(withHero ? [ofAll, ofKind, ofHero] : [ofAll, ofKind], value);
        float attack = row.Long("attack");
        return new(
            // Engines learn to break walls only; what makes all troops stronger helps them in the field.
            With(attack, AbilityCode.TroopAttack, isEngine ? 0 : AbilityCode.InfantryAttack + kind, AbilityCode.TroopsAttackWithHero),
            With(row.Long("defence"), AbilityCode.TroopDefense, AbilityCode.InfantryDefense + kind, AbilityCode.TroopsDefenseWithHero),
            With(row.Long("hp"), AbilityCode.TroopHp, AbilityCode.InfantryHp + kind, AbilityCode.TroopsHpWithHero),
            With(attack * (isEngine ? EngineSiege : Siege), AbilityCode.TroopSiegeAttack, AbilityCode.InfantrySiegeAttack + kind,
                AbilityCode.TroopsSiegeAttackWithHero));
    }

    public WallStats Wall(float damage)
    {
        float most = Ability(AbilityCode.WallDurability);
        return new(Math.Max(0, most - damage), most, Ability(AbilityCode.WallAttack, 1), Ability(AbilityCode.WallDefense, 1));
    }

    /// <summary>What an army that can carry so much takes from this castle: a like share of everything that is not protected.</summary>
    public Wealth Plunder(Wealth stock, long load)
    {
        long Open(int resource) => Math.Max(0, stock[resource] - (long)Ability(AbilityCode.FoodProtect + resource));
        long open = Enumerable.Range(0, Resource.Count).Sum(Open);
        long Taken(int resource) => open <= load ? Open(resource) : (long)((Int128)Open(resource) * load / open);
        return new(Taken(Resource.Food), Taken(Resource.Wood), Taken(Resource.Stone), Taken(Resource.Iron), Taken(Resource.Silver));
    }
}
