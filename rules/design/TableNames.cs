/*
 * Declares the tables that DesignTables.Load reads, each with the columns whose texts form its row
 * keys. Load hands every name to its read callback, and Add looks the key up here by the same
 * name, so a table needs an entry in All before it can be loaded. A name found neither here nor in
 * ServerTables makes Add throw.
 */
namespace Rules;

/// <summary>Names of the design tables, in the order they are loaded, with their keys.</summary>
public static class TableNames
{
    public const string BoostData = "boost_data";
    /// <summary>
    /// TopLevel counts up from 1 until a level is missing, so the levels of a building must have no
    /// gaps.
    /// </summary>
    public const string Building = "building";
    public const string Unit = "unit";
    public const string Item = "item";
    public const string Research = "research";
    public const string Ability = "ability";
    public const string HeroesLevel = "heroes_level";
    public const string HeroEquipment = "heroequipment";
    public const string HeroesRank = "heroes_rank";
    public const string HeroesList = "heroes_list";
    public const string HeroesSkill = "heroes_skill";
    public const string FieldObject = "field_object";
    public const string FieldMonster = "field_monster";
    public const string GuildStore = "guild_store";
    public const string Quest = "quest";
    public const string Achievement = "achievement";
    public const string Position = "Position";
    /// <summary>
    /// Rows are keyed "vip_1" and so on, plus one "type" row; the columns named by a number are
    /// ability codes.
    /// </summary>
    public const string Vip = "VIP";
    public const string VipLevel = "vip_level";
    public const string VipBonus = "vip_bonus";
    /// <summary>
    /// Columns named by a number are chest codes; BuildSources takes a value of 1 or more to mean
    /// that the chest gives the row's item.
    /// </summary>
    public const string ChestData = "chest_data";
    public const string AbilityCategory = "ability_category";
    public const string WallRepair = "wall_repair";
    public const string ErrMessage = "err_message";
    public const string ItemPackage = "item_package";
    public const string Tutorial = "tutorial";
    public const string EventType = "event_type";
    public const string EventData = "event_data";
    public const string DailyQuestGift = "daily_quest_gift";
    public const string DailyQuestPoint = "daily_quest_point";
    public const string GoldPackageOnestore = "gold_package_onestore";

    /// <summary>
    /// A second key column also decides what happens to duplicates: with "code" and "level", code 7
    /// at level 3 is stored under "7|3" and a later row replaces it, while under a single column
    /// the first row stays.
    /// </summary>
    public static IReadOnlyList<(string Name, TableKey Key)> All { get; } =
    [
        (BoostData, new("code")),
        (Building, new("building_code", "level")),
        (Unit, new("code")),
        (Item, new("code")),
        (Research, new("code", "level")),
        (Ability, new("ability")),
        (HeroesLevel, new("code", "level")),
        (HeroEquipment, new("code")),
        (HeroesRank, new("code", "rank")),
        (HeroesList, new("code")),
        (HeroesSkill, new("code", "level")),
        (FieldObject, new("code", "level")),
        (FieldMonster, new("code", "level")),
        (GuildStore, new("code")),
        (Quest, new("code")),
        (Achievement, new("code")),
        (Position, new("position_code")),
        (Vip, new("ability")),
        (VipLevel, new("vip_level")),
        (VipBonus, new("day")),
        (ChestData, new("code")),
        (AbilityCategory, new("category")),
        (WallRepair, new("level")),
        (ErrMessage, new("err_code")),
        (ItemPackage, new("code")),
        (Tutorial, new("code")),
        (EventType, new("type")),
        (EventData, new("code")),
        (DailyQuestGift, new("level")),
        (DailyQuestPoint, new("type")),
        (GoldPackageOnestore, new("product_id")),
    ];
}
