using System.Buffers.Binary;

namespace Tavrin;

// Who hears what. A listener that comes first runs first, so screens find every message folded in.
public sealed partial class DataManager
{
    void StartListening()
    {
        Hear<AUTH_RES>(OnAuthRes);
        Hear<ENTER_DOMINION_RES>(OnEnterDominionRes);
        // The castle may not be on screen when a building is finished.
        Hear<BUILD_RES>(OnBuildRes);
        Hear<UPGRADE_RES>(OnUpgradeRes);
        Hear<BUILDING_UPDATE_NOTI>(OnBuildingUpdateNoti);
        Hear<UPDATE_ABILITY_NOTI>(OnUpdateAbilityNoti);
        Hear<WEALTH_UPDATE_NOTI>(OnWealthUpdateNoti);
        Hear<UPDATE_TROOP_NOTI>(OnUpdateTroopNoti);
        Hear<UPDATE_TASK_NOTI>(OnUpdateTaskNoti);
        Hear<UPDATE_POWER_NOTI>(OnUpdatePowerNoti);
        Hear<UPDATE_ITEM_NOTI>(OnUpdateItemNoti);
        Hear<GOLD_UPDATE_NOTI>(OnGoldUpdateNoti);
        Hear<SET_PARTY_ADD_RES>(OnSetPartyAddRes);
        Hear<SET_PARTY_REMOVE_RES>(OnSetPartyRemoveRes);
        Hear<HERO_EQUIP_SET_RES>(OnHeroEquipSetRes);
        Hear<HERO_RANK_UP_RES>(OnHeroRankUpRes);
        Hear<UPDATE_HERO_NOTI>(OnUpdateHeroNoti);
        Hear<UPDATE_SPYING_NOTI>(OnUpdateSpyingNoti);
        Hear<OBSERVE_DOMINION_RES>(OnObserveDominionRes);
        Hear<UPDATE_GUILD_NOTI>(OnUpdateGuildNoti);
        Hear<GET_MY_GUILD_RES>(OnGetMyGuildRes);
        Hear<UPDATE_GUILD_POINT_NOTI>(OnUpdateGuildPointNoti);
        Hear<UPDATE_HELP_NOTI>(OnUpdateHelpNoti);
        Hear<GET_MY_MAIN_QUEST_LIST_RES>(OnGetMyMainQuestListRes);
        Hear<GET_RECOMMEND_QUEST_RES>(OnGetRecommendQuestRes);
        Hear<UPDATE_QUEST_NOTI>(OnUpdateQuestNoti);
        Hear<GET_MY_MARCH_LIST_RES>(OnGetMyMarchListRes);
        Hear<UPDATE_MY_MARCH_NOTI>(OnUpdateMyMarchNoti);
        Hear<UPDATE_DOMINION_RELATION_NOTI>(OnUpdateDominionRelationNoti);
        Hear<UPDATE_FRIEND_ONOFF_NOTI>(OnUpdateFriendOnOffNoti);
        Hear<GET_CHAT_LOG_RES>(OnGetChatLogRes);
        Hear<CHAT_NOTI>(OnChatNoti);
        Hear<UPDATE_VIP_NOTI>(OnUpdateVIPNoti);
        Hear<UPDATE_PARTY_NOTI>(OnUpdatePartyNoti);
        Hear<UPDATE_DOMINION_NOTI>(OnUpdateDominionNoti);
        Hear<UPDATE_ALARM_NOTI>(OnUpdateAlarmNoti);
        Hear<UPDATE_MAIL_NOTI>(OnUpdateMailNoti);
        Hear<GET_MY_GUILD_HELP_LIST_RES>(OnGetMyGuildHelpListRes);
        Hear<HELP_RES>(OnHelpRes);
        Hear<HELP_ALL_RES>(OnHelpAllRes);
        Hear<UPDATE_ACHIEVEMENT_NOTI>(OnUpdateAchievementNoti);
        Hear<GET_MY_BONUS_LIST_RES>(OnGetMyBonusListRes);
        Hear<GAIN_ITEMS_NOTI>(OnGainItemsNoti);
        Hear<UPDATE_HERO_PARTY_NOTI>(OnUpdateHeroPartyNoti);
        Hear<UPDATE_PRISONER_NOTI>(OnUpdatePrisonerNoti);
        Hear<UPDATE_WALL_NOTI>(OnUpdateWallNoti);
        Hear<UPDATE_DOMINION_BUFF_NOTI>(OnUpdateDominionBuffNoti);
        Hear<GET_CONTINENT_INFO_RES>(OnGetContinentInfoRes);
        Hear<GET_ALL_CONTINENT_RES>(OnGetAllContinentRes);
        Hear<UPDATE_MY_GUILD_NOTI>(OnUpdateMyGuildNoti);
        Hear<GET_GOLD_PACKAGES_RES>(OnGetGoldPackagesRes);
        Hear<BIND_ACCOUNT_RES>(OnBindAccountRes);
        Hear<GET_GUILD_WAR_LIST_RES>(OnGetGuildWarListRes);
        Hear<UPDATE_GUILD_WAR_NOTI>(OnUpdateGuildWarNoti);
        Hear<UPDATE_WOUNDED_NOTI>(OnUpdateWoundedNoti);
        Hear<UPDATE_DOMINION_GIFT_NOTI>(OnUpdateDominionGiftNoti);
        Hear<UPDATE_JULY_GIFT_NOTI>(OnUpdateJulyGiftNoti);
        Hear<CLAIM_JULY_GIFT_RES>(OnClaimJulyGiftRes);
        Hear<UPDATE_GUILD_GIFT_NOTI>(OnUpdateGuildGiftNoti);
        Hear<UPDATE_ENERGY_NOTI>(OnUpdateEnergyNoti);
        Hear<UPDATE_PROTECTION_COOLDOWN_NOTI>(OnUpdateProtectionCooldownNoti);
        Hear<UPDATE_GOLD_PACKAGE_NOTI>(OnUpdateGoldPackageNoti);
        Hear<BUY_PACKAGE_RES>(OnBuyPackageRes);
        Hear<GENERATE_PAYLOAD_RES>(OnGeneratePayloadRes);
        Hear<VERIFY_AND_CLAIM_BILLING_RES>(OnVerifyAndClaimBillingRes);
        Hear<UPDATE_DAY_CHANGE_NOTI>(OnUpdateDayChangeNoti);
        Hear<UPDATE_DAILY_QUEST_POINT_NOTI>(OnUpdateDailyQuestPointNoti);
        Hear<CLAIM_QUEST_RES>(OnClaimQuestRes);
        Hear<GET_MY_EVENT_LIST_RES>(OnGetMyEventListRes);
    }

    void Hear<T>(FrameListener handler) where T : IKeyed => EventManager.StartListening<T>(this, handler);

    /// <summary>Reads a message; false for one that says nothing but that something was refused.</summary>
    static bool Take<T>(byte[] stream, out T message) where T : IProtocol, new()
    {
        message = stream.Read<T>();
        return BinaryPrimitives.ReadInt32LittleEndian(stream.AsSpan(8)) == 0;
    }

    void Ask(IProtocol request) => Network.instance?.Send(request);
}
