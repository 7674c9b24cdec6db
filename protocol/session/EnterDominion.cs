/*
 * Gives the client the state of a dominion in one message, the answer to ENTER_DOMINION_REQ. It
 * gathers types that other messages use too, such as TROOP_INFO and NOTI_SETTING_INFO, so a change
 * to one of those also changes this message.
 */
namespace Tavrin.Packet;

public partial class ENTER_DOMINION_RES : IProtocol
{
    public int err;
    public DOMINION_INFO? dominion;
    public ulong dbTime;
    public WEALTH_INFO? wealth;
    public LOCATION_INFO? location;
    /// <summary>
    /// FrameReader.List leaves a list null when the frame ends before its count, while a count of
    /// zero gives an empty one; code that reads these lists has to expect both.
    /// </summary>
    public List<BUILDING_INFO>? buildings;
    public List<TROOP_INFO>? troopsAll;
    public List<TROOP_INFO>? troopsInDominion;
    public List<ABILITY_INFO>? abilities;
    public List<TASK_INFO>? tasks;
    public List<SPYING_INFO>? spyings;
    public NUM_QUEST_INFO? num_quest;
    public NUM_INVENTORY_INFO? num_inventory;
    public NUM_GUILD_INFO? num_guild;
    public NUM_MAIL_INFO? num_mail;
    public List<DOMINION_RELATIONS_INFO>? relations;
    public List<HERO_INFO>? party;
    public List<HERO_INFO>? heroes;
    public List<EQUIP_INFO>? equips;
    public List<ITEM_INFO>? items;
    public ulong continent_channel_uid;
    public ulong world_channel_uid;
    public int hero_in_dominion;
    public int num_prisoners;
    public int num_slaves;
    public float wall_damaged;
    public List<DOMINION_BUFF_INFO>? dominion_buffs;
    public int is_tutorial;
    public int have_wounded;
    public DOMINION_GIFT_INFO? dominion_gift_info;
    public List<DAILY_GIFT_INFO>? daily_gifts;
    public int is_first;
    public JULY_GIFT_INFO? july_gift;
    public NOTI_SETTING_INFO? noti_setting_info;
    public List<GOLD_PACKAGE_INFO>? gold_packages;
    public List<BONUS_INFO>? daily_bonus;
    public List<BONUS_INFO>? guild_bonus;
    public List<BONUS_INFO>? vip_bonus;
    public int server_state;
    public List<BANNER_EVENT_INFO>? banner_events;
}
