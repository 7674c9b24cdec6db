/*
 * Lists, for each design table, the columns that must be there, in a shorthand that is spelt out
 * when the class is first used. Each entry is one string with blanks between the columns. Split
 * cuts it up and Expand turns a column with a number sign into a numbered run, so that All holds
 * plain column names only. A new column is added by writing it into the string of its table; the
 * order within a string only decides the order of the resulting array.
 */
namespace Tests.Content;

/// <summary>The columns that screens and rules read; a table without one of them shows empty labels or zeros.</summary>
internal static class RequiredColumns
{
    /// <summary>
    /// For example "level need_code_#5" becomes level, need_code_1, need_code_2 and so on up to
    /// need_code_5. Numbering starts at 1, and the count must end the column: "a_#3_b" would make
    /// int.Parse throw while the class is being set up, and every use of it would then fail. A
    /// blank separates columns, so a name that contains one cannot be written directly;
    /// healing_time stands in for it and is swapped in Expand. A table entered twice keeps its last
    /// string without an error.
    /// </summary>
    public static IReadOnlyDictionary<string, string[]> All { get; } = new Dictionary<string, string>
    {
        [TableNames.BoostData] = "code name_code 1 2 3 4",
        [TableNames.Building] = "building_code level name_code desc_code time need_code_#8 need_value_#8 reward_code_#5 reward_type_#5 reward_value_#5",
        [TableNames.Unit] =
            "code name_code time hp attack defence speed storage upkeep power need_code_#5 need_value_#5 heal_code_#5 heal_value_#5 healing_time",
        [TableNames.Item] = "code name name_code desc_code amount_name_code ability_1 value_1 category order item_type use canuse multiuse cost",
        [TableNames.Research] = "code level maxlevel name_code asset locr locc time building_1 buildinglevel_1 ability_1 type_1 value_1 "
            + "pre_#4 pre_1_level pre_2_level pre_3_level pre_4_level need_code_#5 need_value_#5",
        [TableNames.Ability] = "ability name_code category order type",
        [TableNames.HeroesLevel] = "code level xp hp atk def hp_regen spd skill_#3 skill_level_#3",
        [TableNames.HeroEquipment] = "code name name_code desc_code grade hp atk def requirement_#3 amount_#3 combine_silver combine_gold",
        [TableNames.HeroesRank] = "code rank equip_#6 hp_bonus atk_bonus def_bonus desc_code",
        [TableNames.HeroesList] = "code name_code labour",
        [TableNames.HeroesSkill] = "code level name_code order skill_type duration cooltime ability_#2 type_#2 value_#2",
        [TableNames.FieldObject] = "code level name_code production gathering",
        [TableNames.FieldMonster] = "code level name_code hp attack defense desc_#3 item_#10 max_#10 equipment_#8",
        [TableNames.GuildStore] = "code guild_point cost",
        [TableNames.Quest] = "code type object value recommend asset desc_code desc_value_#3 desc_vaule reward_code_#8 reward_value_#8",
        [TableNames.Achievement] = "code type object value asset desc_code desc_value_#3 desc_vaule reward_code reward_value",
        [TableNames.Position] = "position_code x y",
        [TableNames.Vip] = "ability",
        [TableNames.VipLevel] = "vip_level vip_point",
        [TableNames.VipBonus] = "day login_point",
        [TableNames.ChestData] = "code",
        [TableNames.AbilityCategory] = "category name_code",
        [TableNames.WallRepair] = "level time need_code_#5 need_value_#5",
        [TableNames.ErrMessage] = "err_code name_code",
        [TableNames.ItemPackage] = "code",
        [TableNames.Tutorial] = "code type param_1 param_2 param_3 scene next",
        [TableNames.EventType] = "type name_code",
        [TableNames.EventData] = "code name_code asset",
        [TableNames.DailyQuestGift] = "level point reward_#10 count_#10",
        [TableNames.DailyQuestPoint] = "type count name_code",
        [TableNames.GoldPackageOnestore] = "product_id os_id",
    }.ToDictionary(table => table.Key, table => table.Value.Split(' ').SelectMany(Expand).ToArray());

    // "need_code_#3" stands for three numbered columns; one column has a blank in its name.
    private static IEnumerable<string> Expand(string column) => column.Split('#') switch
    {
        [var prefix, var count] => Enumerable.Range(1, int.Parse(count)).Select(n => prefix + n),
        _ => [column == "healing_time" ? "healing time" : column],
    };
}
