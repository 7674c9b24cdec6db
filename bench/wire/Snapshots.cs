/*
 * Builds the sample sign-in snapshot for the benchmarks from fixed values and running numbers.
 * Rich puts it together, with Many making the lists and the small methods their entries. Nothing
 * is random, so every call gives equal content in new objects. Changing a count or a text changes
 * the amount of work measured, and results from before can no longer be compared.
 */
namespace Tavrin.Packet;

static class Snapshots
{
    /// <summary>
    /// Numbers run from 1 to count, so uids made from them are never 0. A count of 0 gives an empty
    /// list, not null. ToList makes the entries at once; otherwise each pass over the sequence
    /// would create them again.
    /// </summary>
    static List<T> Many<T>(int count, Func<int, T> make) => Enumerable.Range(1, count).Select(make).ToList();

    /// <summary>
    /// Only uid and name differ from card to card; the guild's texts repeat in each.
    /// </summary>
    static DOMINION_BRIEF_INFO Card(int number) => new()
    {
        uid = (ulong)number, name = "Castle " + number, level = 12, power = 90_000, face_code = 10100001,
        guild_uid = 3, guild_tag = "RVN", guild_name = "Ravens of the North", guild_emblem_code = "010203",
    };

    /// <summary>
    /// Every tenth hero holds one prisoner: 20 among the 200 heroes, none among the five of the
    /// party. Those five equal the first five heroes but are objects of their own.
    /// </summary>
    static HERO_INFO Hero(int number) => new()
    {
        hero_uid = (ulong)number, hero_code = 10100000 + number, dominion_uid = 77, exp = 123_456, level = 30, rank = 3,
        equips = [1, 1, 0, 1, 0, 0], skills = [11, 12, 13], hp = 100,
        active_skill = new() { skill_code = 5, skill_level = 2 },
        prisoners = Many(number % 10 == 0 ? 1 : 0, each => new PRISONER_BRIEF_INFO
        {
            prisoner_uid = (ulong)each, from_dominion = Card(each), from_location = new() { tile_x = 9 },
        }),
    };

    /// <summary>
    /// Three lists of six bonuses with three rewards each make 54 rewards in the snapshot.
    /// </summary>
    static BONUS_INFO Bonus(int number) => new() { bonus_uid = (ulong)number, time = 60, rewards = Many(3, Reward) };

    /// <summary>
    /// The number sets both code and amount: Reward(3) is three of item 20100003.
    /// </summary>
    static ITEM_BRIEF_INFO Reward(int number) => new() { item_code = 20100000 + number, item_amount = number };

    public static ENTER_DOMINION_RES Rich() => new()
    {
        dominion = new() { name = "Ravenhold", nation_code = "en", location = new(), bindings = [new() { id = "1234567890" }] },
        dbTime = 1_800_000_000,
        wealth = new() { food = 1_000_000, gold = 5_000 },
        location = new() { empire_code = 1, tile_x = 200, tile_y = 300 },
        buildings = Many(45, number => new BUILDING_INFO { position_code = (uint)number, building_code = 40100101, level = 9 }),
        troopsAll = Many(16, number => new TROOP_INFO { troop_code = (uint)number, amount = 5000 }),
        troopsInDominion = Many(16, number => new TROOP_INFO { troop_code = (uint)number, amount = 4000 }),
        abilities = Many(120, number => new ABILITY_INFO { ability_code = number, type = 1, value = 2.5f }),
        tasks = Many(5, number => new TASK_INFO { task_uid = (ulong)number, task_param = "12", resources = new() }),
        spyings = [],
        num_quest = new(), num_inventory = new(), num_guild = new(), num_mail = new(),
        relations = Many(40, number => new DOMINION_RELATIONS_INFO { dominion_brief = Card(number), state = 1 }),
        party = Many(5, Hero),
        heroes = Many(200, Hero),
        equips = Many(500, number => new EQUIP_INFO { equip_code = (uint)number, amount = 1 }),
        items = Many(2000, number => new ITEM_INFO { item_uid = (ulong)number, item_code = 20100000 + number, item_amount = 3 }),
        dominion_buffs = Many(4, number => new DOMINION_BUFF_INFO { buff_item_code = number }),
        dominion_gift_info = new() { item_brief_info = Reward(1) },
        daily_gifts = Many(30, number => new DAILY_GIFT_INFO { day = number, item_brief_info = Reward(number) }),
        july_gift = new() { item_brief_info = Reward(1) },
        noti_setting_info = new(),
        gold_packages = Many(20, number => new GOLD_PACKAGE_INFO
        {
            gold_package_code = "package_" + number, name_code = "1200", desc_code = "1201", icon = "icon_gold", items = Many(6, Reward),
        }),
        daily_bonus = Many(6, Bonus), guild_bonus = Many(6, Bonus), vip_bonus = Many(6, Bonus),
        banner_events = [],
    };
}
