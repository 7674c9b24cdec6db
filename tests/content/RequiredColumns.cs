using Rules;

namespace Tests.Content;

/// <summary>The columns that screens and rules read; a table without one of them shows empty labels or zeros.</summary>
internal static class RequiredColumns
{
    public static IReadOnlyDictionary<string, string[]> All { get; } = new Dictionary<string, string>
    {
        [Tables.BoostData] = "code name_code 1 2 3 4",
        [Tables.Building] = "building_code level name_code desc_code time need_code_#8 need_value_#8 reward_code_#5 reward_type_#5 reward_value_#5",
        [Tables.Unit] = "code name_code time hp attack defence speed storage upkeep power need_code_#5 need_value_#5 heal_code_#5 heal_value_#5 healing_time",
        [Tables.Item] = "code name name_code desc_code amount_name_code ability_1 value_1 category order item_type use canuse multiuse cost",
        [Tables.Research] = "code level maxlevel name_code asset locr locc time building_1 buildinglevel_1 ability_1 type_1 value_1 pre_#4 pre_1_level pre_2_level pre_3_level pre_4_level need_code_#5 need_value_#5",
        [Tables.Ability] = "ability name_code category order type",
        [Tables.HeroesLevel] = "code level xp hp atk def hp_regen spd skill_#3 skill_level_#3",
        [Tables.HeroEquipment] = "code name name_code desc_code grade hp atk def requirement_#3 amount_#3 combine_silver combine_gold",
        [Tables.HeroesRank] = "code rank equip_#6 hp_bonus atk_bonus def_bonus desc_code",
        [Tables.HeroesList] = "code name_code labour",
        [Tables.HeroesSkill] = "code level name_code order skill_type duration cooltime ability_#2 type_#2 value_#2",
        [Tables.FieldObject] = "code level name_code production gathering",
        [Tables.FieldMonster] = "code level name_code hp attack defense desc_#3 item_#10 max_#10 equipment_#8",
        [Tables.GuildStore] = "code guild_point cost",
        [Tables.Quest] = "code type object value recommend asset desc_code desc_value_#3 desc_vaule reward_code_#8 reward_value_#8",
        [Tables.Achievement] = "code type object value asset desc_code desc_value_#3 desc_vaule reward_code reward_value",
        [Tables.Position] = "position_code x y",
        [Tables.Vip] = "ability",
        [Tables.VipLevel] = "vip_level vip_point",
        [Tables.VipBonus] = "day login_point",
        [Tables.ChestData] = "code",
        [Tables.AbilityCategory] = "category name_code",
        [Tables.WallRepair] = "level time need_code_#5 need_value_#5",
        [Tables.ErrMessage] = "err_code name_code",
        [Tables.ItemPackage] = "code",
        [Tables.Tutorial] = "code type param_1 param_2 param_3 scene next",
        [Tables.EventType] = "type name_code",
        [Tables.EventData] = "code name_code asset",
        [Tables.DailyQuestGift] = "level point reward_#10 count_#10",
        [Tables.DailyQuestPoint] = "type count name_code",
        [Tables.GoldPackageOnestore] = "product_id os_id",
    }.ToDictionary(table => table.Key, table => table.Value.Split(' ').SelectMany(Expand).ToArray());

    // "need_code_#3" stands for three numbered columns; one column has a blank in its name.
    private static IEnumerable<string> Expand(string column) => column.Split('#') switch
    {
        [var prefix, var count] => Enumerable.Range(1, int.Parse(count)).Select(n => prefix + n),
        _ => [column == "healing_time" ? "healing time" : column],
    };
}
