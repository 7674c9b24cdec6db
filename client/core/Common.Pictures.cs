namespace Tavrin;

/// <summary>Pictures and materials by the codes of what they show. A missing picture is none.</summary>
public sealed partial class Common
{
    const string AnyHero = "icon_50200001";

    static ResourceManager Loader => GameManagerContainer.Instance.ResourceManager;

    public static string GetBuildingSprite(int code) => $"icon_{code}";

    /// <summary>The same as it stands in the town: it grows with its level, the castle in more steps than the others.</summary>
    public static string GetBuildingSprite(int code, int level) =>
        $"icon_{code}_{(code == BuildingCode.Castle ? CastleStep(level) : level switch { < 5 => 1, < 10 => 2, < 16 => 3, _ => 4 })}";

    public static Picture? GetBuildingTexture(int code) => Loader.LoadBuildingIcon(GetBuildingSprite(code));
    public static Picture? GetBuildingTexture(int code, int level) => Loader.LoadBuildingIcon(GetBuildingIcon(code, level));

    /// <summary>Large, for a frame out of which its towers rise.</summary>
    public static Picture? GetBuildingPortrait(int code, int level) => Loader.LoadBuildingIcon(GetBuildingSprite(code, level) + "_big");

    /// <param name="breached">With the gap that an attack has left.</param>
    public static Picture? GetWallPortrait(int level, bool breached) =>
        breached ? Loader.LoadBuildingIcon(GetBuildingSprite(BuildingCode.Wall, level) + "_breached_big") : GetBuildingPortrait(BuildingCode.Wall, level);

    /// <summary>The statue as large as a window shows it.</summary>
    public static Picture? GetMonumentTexture() => Loader.LoadBuildingIcon("icon_monument");

    /// <summary>A list's picture of the building as it looks in the town at that level.</summary>
    public static string GetBuildingIcon(int code, int level) => GetBuildingSprite(code, level) + "_sm";

    public static Picture? GetHeroesTexture(int code) => GetHeroesTexture(code.ToString());
    public static Picture? GetHeroesTexture(string code) => Loader.LoadTextureHeroes("icon_" + code) ?? Loader.LoadTextureHeroes(AnyHero);
    public static Picture? GetHeroesBigTexture(int code) => Loader.LoadTextureBigHeroes($"big_icon_{code}");
    public static Picture? GetHeroCutInTexture(int code) => Loader.LoadTextureHeroCutIn(CutIn(code));
    public static bool IsHeroCutInReady(int code) => Loader.IsHeroCutInReady(CutIn(code));
    static string CutIn(int code) => $"cutin_{code}";
    public static Picture? GetItemTexture(int code) => Loader.LoadTextureItem($"icon_{code}");
    public static Picture? GetTroopTexture(int code) => Loader.LoadTextureTroops($"icon_{code}_sm");
    public static Picture? GetTroopBigTexture(int code) => Loader.LoadTextureTroops($"icon_{code}");
    public static Picture? GetResearchTexture(string name) => Loader.LoadSkillIcon(name);
    public static Picture? GetSkillTexture(int code) => Loader.LoadSkillIcon($"Icon_{code}");
    public static Picture? GetQuestTexture(int code) => Loader.LoadTextureQuest($"Icon_{code}");
    public static Picture? GetDailyQuestTexture(int type) => Loader.LoadTextureQuest($"daily_{type}");
    public static Picture? GetBoostTexture(int code) => Loader.LoadTextureBoost($"boost_{code}");
    public static Picture? GetEventBannerTexture(int code) => Loader.LoadTextureEventBanner($"event_banner_{code}");

    /// <summary>For screens.</summary>
    public static Picture? GetMonsterTexture(int code) => Loader.LoadFieldTexture($"tex_mo_{FieldObjectCode.LookOf(code)}");

    /// <summary>What stands on the world map, as it looks there. Nothing has no picture.</summary>
    public static Picture? GetFieldTexture(int code, int level) => code switch
    {
        0 => null,
        FieldObjectCode.Castle => Loader.LoadFieldTexture(GetKingdomSpriteName(level)),
        >= FieldObjectCode.TrainingMonster and <= FieldObjectCode.LastMonster => GetMonsterTexture(code),
        _ => Loader.LoadFieldTexture($"fo_{code}"),
    };

    public static Material GetItemMaterial(int code) => ItemMaterial(GetItemTexture(code));
    public static Material GetTroopMaterial(int code) => ItemMaterial(GetTroopTexture(code));
    public static Material GetTroopBigMaterial(int code) => ItemMaterial(GetTroopBigTexture(code));

    public static Material GetMaskFaceMaterial(int code)
    {
        var m = Loader.LoadMaterialHeroes("mat");
        m.MainTexture = GetHeroesTexture(code);
        return m;
    }

    static Material ItemMaterial(Picture? picture)
    {
        var m = Loader.LoadMaterialItem("mat");
        m.MainTexture = picture;
        return m;
    }

    /// <summary>For lists that mix kinds: the leading digit of a code tells what it is.</summary>
    public static Picture? GetTexture(int code) => (code / 10_000_000) switch
    {
        1 => GetItemTexture(code),
        2 => GetResearchTexture(code.ToString()),
        3 => GetResearchTexture($"icon_{code}"),
        4 => GetBuildingTexture(code),
        5 => GetTroopTexture(code),
        7 => GetQuestTexture(code),
        _ => null,
    };

    /// <summary>A castle on the map changes its look every two levels from level 4 on.</summary>
    public static string GetKingdomSpriteName(int level) => $"fo_101_{CastleStep(level)}";

    static int CastleStep(int level) => level < 4 ? 1 : (level - 4) / 2 + 2;
}
