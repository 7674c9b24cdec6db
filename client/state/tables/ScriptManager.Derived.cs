namespace Tavrin;

// Records and numbers put together from several rows.
public sealed partial class ScriptManager
{
    /// <summary>Where a piece of equipment can be got: rows of monsters, and item codes of chests.</summary>
    public readonly record struct ITEM_MAP_DATA(IReadOnlyList<DesignRow> monsters, IReadOnlyList<int> chests);

    /// <summary>What a VIP level gives of one ability, in the order of the table.</summary>
    public readonly record struct VIP_ABILITY(int ability, int type, float value);

    readonly Dictionary<DesignRow, DesignRow> heroes = [];
    string heroLanguage = "";

    /// <summary>A hero's level row with "name" and "desc" in the player's language and with equipment and bonuses of the rank.</summary>
    public static DesignRow? GetHeroes(int code, int rank, int level) =>
        instance is { } own && own.mData.Hero(code, rank, level) is { } hero ? own.WithTexts(hero) : null;

    DesignRow WithTexts(DesignRow hero)
    {
        if (heroLanguage != Stage.Localisation.Language)
        {
            heroes.Clear();
            heroLanguage = Stage.Localisation.Language;
        }
        if (!heroes.TryGetValue(hero, out var full))
            heroes[hero] = full = hero.With(("name", Game.Text(hero.Text("name_code"))), ("desc", Game.Text(hero.Text("desc_code"))));
        return full;
    }

    /// <summary>The hero level at which a skill reaches a level, 0 when it never does.</summary>
    public static int GetRequireSkillLevel(int heroCode, int requireSkillCode, int requireSkillLevel) =>
        Data.RequiredHeroLevel(heroCode, requireSkillCode, requireSkillLevel);

    /// <summary>How far a hero has a skill at one of his levels; 0 before he learns it.</summary>
    public static int GetSkillLevel(int heroCode, int heroLevel, int skillCode)
    {
        var row = GetHeroes(heroCode, 1, heroLevel);
        for (int n = 1; n <= 3; n++)
            if (row?.Int("skill_", n) == skillCode) return row.Int("skill_level_", n);
        return 0;
    }

    /// <summary>A place in the castle scene.</summary>
    public static Vector3 GetPositonCode(int code) => Data[TableNames.Position].Find(code) is { } place
        ? new((place.Int("x") - 512) / 100f, -((place.Int("y") - 512) / 100f), 0)
        : default;

    /// <summary>None when there is no such level.</summary>
    public static VIP_ABILITY[]? GetVIP(int level) =>
        Data.VipAbilities(level).Select(a => new VIP_ABILITY(a.Ability, a.Type, a.Value)).ToArray() is { Length: > 0 } all ? all : null;

    public static int GetVIPPoint(int vip_level) => Data.VipPoints(vip_level);
    public static int GetVIPBonus(int continuous_login) => Data.VipLoginBonus(continuous_login);
    /// <summary>The lowest VIP level that grants an ability, 0 when none does.</summary>
    public static int GetNeedVIPLevel(int abilityCode) => Data.RequiredVipLevel(abilityCode);

    public static float GetNeedValue(DesignRow json, int needCode) => PlayerRules.NeedValue(json, needCode);
    public static float GetHealNeedValue(DesignRow json, int needCode) => PlayerRules.HealNeedValue(json, needCode);

    public static List<ITEM_BRIEF_INFO> GetItemPackage(string package_code) => Contents(TableNames.ItemPackage, package_code);
    public static List<ITEM_BRIEF_INFO> GetRandomBox(string chest_code) => Contents(TableNames.ChestData, chest_code);

    static List<ITEM_BRIEF_INFO> Contents(string table, string container) =>
        [.. Data.Contents(table, container).Select(line => new ITEM_BRIEF_INFO { item_code = line.Item, item_amount = line.Amount })];

    /// <summary>The boost an item starts, 0 when it starts none.</summary>
    public static int GetBoostCodeFromItemCode(int itemCode) => Data.BoostOfItem(itemCode);

    public static ITEM_MAP_DATA? GetItemMap(int itemCode) => Data.SourcesOf(itemCode) is { } s ? new(s.Monsters, s.Chests) : null;

    public static void SortItems(List<DesignRow> items) => items.Sort(static (a, b) => a.Int("order").CompareTo(b.Int("order")));
}
