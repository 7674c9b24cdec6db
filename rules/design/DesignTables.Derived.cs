using System.Collections.Concurrent;

namespace Rules;

// Records and values put together from several rows.
public sealed partial class DesignTables
{
    private readonly ConcurrentDictionary<(int Code, int Rank, int Level), DesignRow?> _heroes = [];

    /// <summary>
    /// A hero's level row joined with the name, equipment and bonuses of the rank; null when one of the
    /// three rows is missing. Texts stay keys: "name_code" and "desc_code".
    /// </summary>
    public DesignRow? Hero(int code, int rank, int level)
    {
        var key = (code, rank, Clamp(level, 50));
        return _heroes.TryGetValue(key, out var hero) ? hero : _heroes.GetOrAdd(key, JoinHero(key));
    }

    private DesignRow? JoinHero((int Code, int Rank, int Level) key)
    {
        if (this[TableNames.HeroesLevel].Find(key.Code, key.Level) is not { } level
            || this[TableNames.HeroesList].Find(key.Code) is not { } list
            || this[TableNames.HeroesRank].Find(key.Code, key.Rank) is not { } rank)
            return null;
        var row = new RowBuilder(level);
        row.Set("name_code", list.Find("name_code"));
        for (int slot = 1; slot <= 6; slot++)
            row.Set($"equip_{slot}", rank.Find($"equip_{slot}"));
        foreach (string column in (string[])["hp_bonus", "atk_bonus", "def_bonus", "desc_code"])
            row.Set(column, rank.Find(column));
        return row.Build();
    }

    /// <summary>The hero level at which a skill reaches a level, 0 when it never does.</summary>
    public int RequiredHeroLevel(int hero, int skill, int skillLevel)
    {
        foreach (var row in this[TableNames.HeroesLevel].Rows)
        {
            if (row.Int("code") != hero)
                continue;
            for (int n = 1; n <= 3; n++)
            {
                if (row.Int("skill_", n) == skill && row.Int("skill_level_", n) == skillLevel)
                    return row.Int("level");
            }
        }
        return 0;
    }

    /// <summary>The first research that gives an ability.</summary>
    public DesignRow? ResearchOfAbility(int ability)
    {
        foreach (var row in this[TableNames.Research].Rows)
        {
            if (row.Int("ability_1") == ability)
                return row;
        }
        return null;
    }

    /// <summary>The value a VIP level gives an ability; 0 when it grants none.</summary>
    public float VipValue(int vipLevel, int ability) => VipRow(vipLevel) is { } row ? (float)row.Real("", ability) : 0;

    /// <summary>The abilities of a VIP level as code, type and value, in the table's order.</summary>
    public IEnumerable<(int Ability, int Type, float Value)> VipAbilities(int vipLevel)
    {
        if (VipRow(vipLevel) is not { } row || this[TableNames.Vip].Find("type") is not { } types)
            yield break;
        foreach (string column in row.ColumnNames.Skip(1))
        {
            if (int.TryParse(column, out int ability))
                yield return (ability, types.Int(column), (float)row.Real(column));
        }
    }

    /// <summary>The lowest VIP level that grants an ability, 0 when none does.</summary>
    public int RequiredVipLevel(int ability)
    {
        for (int level = 1; level <= VipRules.MaxLevel; level++)
        {
            if ((int)VipValue(level, ability) != 0)
                return level;
        }
        return 0;
    }

    private DesignRow? VipRow(int level)
    {
        Span<char> key = stackalloc char[16];
        key.TryWrite($"vip_{level}", out int length);
        return this[TableNames.Vip].Find(key[..length]);
    }

    public int VipPoints(int vipLevel) => this[TableNames.VipLevel].Find(vipLevel)?.Int("vip_point") ?? 0;

    /// <summary>The VIP level that a number of points has reached.</summary>
    public int VipLevelAt(int points)
    {
        int level = 1;
        while (level < VipRules.MaxLevel && this[TableNames.VipLevel].Find(level + 1) is { } next && points >= next.Int("vip_point"))
            level++;
        return level;
    }

    /// <summary>The level a hero has with that much experience, at most what the rank allows.</summary>
    public int HeroLevelAt(int hero, int rank, int xp)
    {
        int level = 1;
        while (level < PlayerRules.HeroMaxLevel(rank) && this[TableNames.HeroesLevel].Find(hero, level + 1) is { } next && xp >= next.Int("xp"))
            level++;
        return level;
    }

    /// <summary>VIP points for signing in on that many days in a row.</summary>
    public int VipLoginBonus(int days) =>
        this[TableNames.VipBonus].Find(Math.Min(days, VipRules.MaxLoginDays))?.Int("login_point") ?? 0;

    /// <summary>Items of a chest or of a package: <paramref name="table"/> has one column for each of them.</summary>
    public IEnumerable<(int Item, int Amount)> Contents(string table, string container)
    {
        foreach (var row in this[table].Rows)
        {
            if (!row.Has(container))
                yield break;
            int amount = row.Int(container);
            if (amount != 0)
                yield return (row.Int("code"), amount);
        }
    }

    /// <summary>The boost an item starts, 0 when it starts none.</summary>
    public int BoostOfItem(int item)
    {
        foreach (var row in this[TableNames.BoostData].Rows)
        {
            for (int n = 1; n <= 4; n++)
            {
                if (row.Int(n) == item)
                    return row.Int("code");
            }
        }
        return 0;
    }
}
