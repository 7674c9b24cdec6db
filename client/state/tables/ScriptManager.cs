/*
 * Answers lookups in the design tables through static methods, so a screen needs no reference to
 * the manager. The lookups here go through Data, which picks the tables of the present instance,
 * or an empty set when there is none. LoadTable fills mData and abuseTexts over several frames,
 * and until it ends a lookup meets only what has been added so far. An overload without parameters
 * returns the whole table.
 */
namespace Tavrin;

/// <summary>The design data on the client. Rows are found by code; what is missing gives none, an empty text or 0.</summary>
public sealed partial class ScriptManager : Manager<ScriptManager>
{
    public DesignTables mData = new();
    /// <summary>
    /// LoadTable fills it from a comma-separated text. FilterAbuse replaces the words in list
    /// order, so with "ab" before "abc" the text "abc" becomes "***c".
    /// </summary>
    public List<string> abuseTexts = [];
    /// <summary>
    /// True from the start of LoadTable, not from its end; a bad table sets it back so that the
    /// load can run again. That the tables are read is told by initResourceComplete.
    /// </summary>
    public bool LoadComplate;

    /// <summary>
    /// Evaluated at each use, so lookups follow a change of instance.
    /// </summary>
    static DesignTables Data => instance?.mData ?? s_none;
    /// <summary>
    /// Shared by all lookups made without an instance, so it must stay empty.
    /// </summary>
    static readonly DesignTables s_none = new();

    /// <summary>
    /// A code can stand in several rows, one for each level: rows with the codes 1, 1, 2 give 1, 2.
    /// </summary>
    public static IEnumerable<int> GetBuildingCodes() => Data[TableNames.Building].Rows.Select(static row => row.Int("code")).Distinct();
    public static int GetTopLevel(int building) => Data.TopLevel(building);
    public static DesignRow? GetBuilding(int code, int level) => Data.Building(code, level);
    public static DesignRow? GetUnit(int code) => Data.Unit(code);
    public static DesignRow? GetItem(int code) => Data.Item(code);
    public static DesignRow? GetGuildStore(int code) => Data.GuildStore(code);
    public static DesignRow? GetEquipment(int code) => Data.Equipment(code);
    public static DesignRow? GetResearch(int code, int level) => Data.Research(code, level);
    public static DesignRow? GetHeroSkill(int code, int level) => Data.HeroSkill(code, level);
    public static DesignRow? GetAbility(int code) => Data.Ability(code);
    public static DesignRow? GetWallRepair(int level) => Data.WallRepair(level);
    public static DesignRow? GetFieldObject(int code, int level) => Data.FieldObject(code, level);
    public static DesignRow? GetFieldMonster(int code, int level) => Data.FieldMonster(code, level);
    /// <summary>An item, or the piece of equipment of that code.</summary>
    public static DesignRow? GetTavrinItem(int code) => Data.ItemOrEquipment(code);
    public static DesignRow? GetQuest(int code) => Data.Quest(code);
    public static DesignRow? GetAchievement(int code) => Data.Achievement(code);
    public static DesignRow? GetTutorial(int code) => Data.Tutorial(code);
    public static DesignRow? GetBoostData(int boostCode) => Data.Boost(boostCode);
    public static DesignRow? GetEventType(int type) => Data.EventType(type);
    public static DesignRow? GetEventData(int code) => Data.EventData(code);
    public static DesignRow? GetDailyQuestGift(int level) => Data.DailyQuestGift(level);
    public static DesignRow? GetDailyQuestPoint(int type) => Data.DailyQuestPoint(type);
    /// <summary>The first research that gives an ability.</summary>
    public static DesignRow? SearchResearch(int ability_code) => Data.ResearchOfAbility(ability_code);

    // Whole tables; their rows keep the order of the file.
    public static DesignTable GetGuildStore() => Data[TableNames.GuildStore];
    public static DesignTable GetItem() => Data[TableNames.Item];
    public static DesignTable GetResearch() => Data[TableNames.Research];
    public static DesignTable GetAbility() => Data[TableNames.Ability];
    public static DesignTable GetAbilityCategory() => Data[TableNames.AbilityCategory];
    /// <summary>
    /// The rows come as they stand in the table; "name" and "desc" in the player's language are
    /// added by the overload with code, rank and level.
    /// </summary>
    public static DesignTable GetHeroes() => Data[TableNames.HeroesList];
    public static DesignTable GetBoostData() => Data[TableNames.BoostData];
    public static DesignTable GetDailyQuestPoints() => Data[TableNames.DailyQuestPoint];

    /// <summary>Speed-up items, the one that saves most first.</summary>
    public static IReadOnlyList<DesignRow> GetSpeedUpItems() => Data.SpeedUpItems;
    /// <summary>Items that give a resource, the largest first.</summary>
    public static IReadOnlyList<DesignRow> GetResourceItems(int resourceType) => Data.ResourceItems(resourceType);
}
