namespace Rules;

public readonly record struct HeroStats(int MaxHp, int Attack, int Defense, int HpRegen);

// Heroes, their equipment, skills and energy.
public sealed partial class PlayerRules
{
    /// <summary>Seconds until one point of hero energy comes back, before abilities.</summary>
    public const int EnergyTime = 1200;

    /// <summary>How many heroes march and fight together.</summary>
    public const int LargestParty = 5;

    /// <summary>Gold for a hero's skill to be ready again at once.</summary>
    public const int SkillResetCost = 1000;

    /// <summary>Experience that a hero brings whom the player has already.</summary>
    public const int LessonOfTwin = 500;

    /// <param name="equips">The six slots; 1 or more where a piece is worn. The rank decides which piece.</param>
    public HeroStats HeroStat(int code, int rank, int level, IReadOnlyList<int> equips)
    {
        if (tables.Hero(code, rank, level) is not { } hero)
            return default;
        int hp = (int)(hero.Real("hp_bonus") * hero.Int("hp"));
        int attack = (int)(hero.Real("atk_bonus") * hero.Int("atk"));
        int defense = (int)(hero.Real("def_bonus") * hero.Int("def"));
        for (int slot = 0; slot < equips.Count; slot++)
        {
            if (equips[slot] < 1 || tables.Equipment(hero.Int("equip_", slot + 1)) is not { } piece)
                continue;
            hp += piece.Int("hp");
            attack += piece.Int("atk");
            defense += piece.Int("def");
        }
        return new HeroStats(hp, (int)Ability(AbilityCode.HeroAttack, attack), (int)Ability(AbilityCode.HeroDefense, defense), hero.Int("hp_regen"));
    }

    /// <summary>What a piece adds to a hero; what makes heroes stronger raises that too.</summary>
    public HeroStats EquipmentStat(int piece) => tables.Equipment(piece) is { } row
        ? new(row.Int("hp"), (int)Ability(AbilityCode.HeroAttack, row.Int("atk")), (int)Ability(AbilityCode.HeroDefense, row.Int("def")), 0)
        : default;

    /// <summary>A hero's hit points at a moment, counted from the server's last report.</summary>
    public int HeroHp(int hp, HeroStats stats, ulong lastCheck, ulong now) =>
        (int)Math.Min(hp + Elapsed(lastCheck, now) * HpAnHour(stats) / 3600, Math.Max(stats.MaxHp, hp));

    /// <summary>Hit points that come back in an hour.</summary>
    public float HpAnHour(HeroStats stats) => Ability(AbilityCode.HeroHpRegen, stats.HpRegen);

    /// <summary>Speed of one hero of a party; the slowest decides, starting from <see cref="March.TopSpeed"/>.</summary>
    public float HeroSpeed(int code, int rank, int level) =>
        Ability(AbilityCode.HeroSpeed, tables.Hero(code, rank, level)?.Long("spd") ?? 0);

    public int SkillCooltime(int skill, int level) =>
        (int)Ability(AbilityCode.HeroSkillCooltimeDecrease, tables.HeroSkill(skill, level)?.Int("cooltime") ?? 0);

    /// <summary>The last level a hero of that rank can reach.</summary>
    public static int HeroMaxLevel(int rank) => rank is >= 1 and <= 5 ? rank * 10 : 10;

    public float EnergyRegenSpeed => Ability(AbilityCode.EnergyRegen, 1);

    /// <summary>
    /// Energy at a moment, counted from the server's last report, and the time its last whole point came.
    /// Energy at or above the maximum stays as it is.
    /// </summary>
    public (int Energy, ulong CheckTime) Energy(int energy, int max, ulong lastCheck, ulong now)
    {
        float speed = EnergyRegenSpeed;
        if (energy >= max || speed <= 0)
            return (energy, lastCheck);
        float perPoint = EnergyTime / speed;
        int points = (int)(Elapsed(lastCheck, now) * (1 / perPoint));
        return (Math.Min(energy + points, max), lastCheck + (ulong)(perPoint * points));
    }

    /// <summary>Whether a piece is owned in that number, or could be put together from what is owned.</summary>
    public bool CanCombine(int equipment, int amount, Func<int, int> owned) => CanCombine(equipment, amount, owned, 0);

    private bool CanCombine(int equipment, long amount, Func<int, int> owned, int depth)
    {
        long missing = amount - owned(equipment);
        if (missing <= 0)
            return true;
        // A recipe that leads back to itself can never be finished; real ones are a few steps deep.
        if (depth > 16 || tables.Equipment(equipment) is not { } row)
            return false;
        bool any = false;
        for (int n = 1; n <= 3; n++)
        {
            int part = row.Int("requirement_", n);
            if (part == 0)
                continue;
            if (!CanCombine(part, row.Int("amount_", n) * missing, owned, depth + 1))
                return false;
            any = true;
        }
        return any;
    }
}
