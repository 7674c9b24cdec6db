/*
 * Takes the server's notices about the castle into the fields that the rest of DataManager reads:
 * wealth, troops, abilities, power, energy, wall and wounded. ListenToCity ties each message type
 * to its handler. Handlers that patch mMyDominion do nothing while it is null; an ability or a
 * dominion notice replaces that record whole. Some handlers also act on the screen: they play a
 * sound, change the scene or open a panel.
 */
namespace Tavrin;

// What changes in the castle.
public sealed partial class DataManager
{
    /// <summary>
    /// Both ends belong to the range: 50299999 is still a hero, 50300000 is an ordinary item.
    /// </summary>
    const int FirstHeroItem = 50200000, LastHeroItem = 50299999;

    void ListenToCity()
    {
        this.Listen<UPDATE_ABILITY_NOTI>(OnUpdateAbilityNoti);
        this.Listen<WEALTH_UPDATE_NOTI>(OnWealthUpdateNoti);
        this.Listen<UPDATE_TROOP_NOTI>(OnUpdateTroopNoti);
        this.Listen<UPDATE_POWER_NOTI>(OnUpdatePowerNoti);
        this.Listen<GOLD_UPDATE_NOTI>(OnGoldUpdateNoti);
        this.Listen<OBSERVE_DOMINION_RES>(OnObserveDominionRes);
        this.Listen<UPDATE_VIP_NOTI>(OnUpdateVIPNoti);
        this.Listen<UPDATE_DOMINION_NOTI>(OnUpdateDominionNoti);
        this.Listen<GAIN_ITEMS_NOTI>(OnGainItemsNoti);
        this.Listen<UPDATE_WALL_NOTI>(OnUpdateWallNoti);
        this.Listen<UPDATE_WOUNDED_NOTI>(OnUpdateWoundedNoti);
        this.Listen<UPDATE_ENERGY_NOTI>(OnUpdateEnergyNoti);
        this.Listen<UPDATE_PROTECTION_COOLDOWN_NOTI>(OnUpdateProtectionCooldownNoti);
    }

    /// <summary>
    /// Taken whole or not at all: if one of the three records is missing, nothing changes. The last
    /// call is made for the total it stores in mMyTotalUpKeep; its result is dropped.
    /// </summary>
    void OnUpdateAbilityNoti(UPDATE_ABILITY_NOTI m)
    {
        if (m.uid != mUID || m is not { dominion: { } own, wealth: { } wealth, abilities: { } abilities }) return;
        mMyDominion = own;
        SetWealth(wealth);
        SetAbilities(abilities);
        GetTotalUpKeep();
    }

    /// <summary>
    /// Builds a new table by type and code, so an ability absent from the list is gone afterwards.
    /// If a code comes twice within a type, the last one stays.
    /// </summary>
    void SetAbilities(List<ABILITY_INFO> abilities)
    {
        var all = new Dictionary<int, Game_ABILITY_INFO>[mMyAbilities.Length];
        for (int i = 0; i < all.Length; i++) all[i] = [];
        foreach (var a in abilities)
        {
            // The type is an index into the table: with a length of 4, types 1 to 3 pass, while 0
            // and 4 are skipped.
            if (a.type < 1 || a.type >= all.Length) continue;
            var row = ScriptManager.GetAbility(a.ability_code);
            // A code without a script row is still kept, with category 0.
            all[a.type][a.ability_code] = new(row?.Int("category") ?? 0, a, row);
        }
        mMyAbilities = all;
        // Asked after the new table is in place, so that the maximum does not come from the old
        // abilities.
        mMaxEnergy = (int)GetAbility(AbilityCode.MaxEnergy, 0);
    }

    void OnWealthUpdateNoti(WEALTH_UPDATE_NOTI m)
    {
        if (m.uid != mUID || mMyDominion == null || m.wealth == null) return;
        // Must come before SetWealth, which overwrites the old amount: a fall from 500 to 450
        // sounds, a rise is silent.
        if (m.wealth.gold < mMyWealth.gold) GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_gold_use);
        mMyDominion.last_check_datetime = m.last_check_datetime;
        SetWealth(m.wealth);
    }

    /// <summary>
    /// Changes the current gold alone; mMyWealthOrigin keeps the amount of the last full report.
    /// </summary>
    void OnGoldUpdateNoti(GOLD_UPDATE_NOTI m)
    {
        if (m.uid == mUID) mMyWealth.gold = (long)m.gold;
    }

    void OnUpdateTroopNoti(UPDATE_TROOP_NOTI m)
    {
        if (m.uid != mUID || mMyDominion == null || m is not { troopsInDominion: { } home, troopsAll: { } all }) return;
        SetTroopsInDominion(home);
        SetTroopsAll(all);
        // Upkeep is counted from mMyTroopsAll, so it has to follow SetTroopsAll.
        GetTotalUpKeep();
    }

    void OnUpdatePowerNoti(UPDATE_POWER_NOTI m)
    {
        if (m.uid == mUID && mMyDominion != null) mMyDominion.power = m.power;
    }

    void OnUpdateVIPNoti(UPDATE_VIP_NOTI m)
    {
        if (mMyDominion == null) return;
        (mMyDominion.vip_end_datetime, mMyDominion.vip_exp, mMyDominion.vip_level) = (m.vip_end_datetime, m.vip_exp, m.vip_level);
        // VIP has bonus quests of its own.
        if (IsVIPActive() && mMyBonus[(int)BONUS_TYPE.BONUS_TYPE_VIP] is not { Count: > 0 }) Ask(new GET_MY_BONUS_LIST_REQ());
    }

    void OnUpdateWallNoti(UPDATE_WALL_NOTI m) => mWallDamage = m.wall_dmg;

    /// <summary>
    /// Any value other than 1 means no wounded.
    /// </summary>
    void OnUpdateWoundedNoti(UPDATE_WOUNDED_NOTI m) => mHaveWounded = m.have_wounded == 1;

    void OnUpdateDominionNoti(UPDATE_DOMINION_NOTI m)
    {
        if (m.dominion is not { location: { } now } own) return;
        // Kept before the fields are replaced, since the move is found by comparing the old place
        // with the new.
        var before = mMylocation;
        (mMyDominion, mMylocation) = (own, now);
        // The first location ever learned is no move, and neither is a notice that leaves the tile
        // as it was; open popups then stay.
        if (before == null || (before.tile_x == now.tile_x && before.tile_y == now.tile_y)) return;
        PopUpManager.CloseAllPopUp();
        // Another continent has a server of its own, and everything on the map counts from it.
        if (now.empire_code != before.empire_code) Stage.Scenes.Load(GameScenes.Title);
        else GameManagerContainer.GoLocation(now);
    }

    void OnObserveDominionRes(OBSERVE_DOMINION_RES m)
    {
        (mObserveBuildings, mObserveDominionInfo, mObserveDominionUID) = (m.buildings, m.dominion_info, m.dominion_uid);
        // Shown after the three fields are set, so the scene can find the observed castle in them.
        SceneBase.Instance?.ShowScene(GameScenes.OtherCastle);
    }

    void OnGainItemsNoti(GAIN_ITEMS_NOTI m)
    {
        if (m.uid != mUID || m.items == null) return;
        var heroes = m.items.FindAll(i => i.item_code is >= FirstHeroItem and <= LastHeroItem);
        TakeHeroes(heroes);
        var rest = m.items.Except(heroes).ToList();
        // Heroes went to TakeHeroes, so a gift of nothing but heroes opens no panel here.
        if (rest.Count > 0) Open<Panel_ItemGet>("Panel_ItemGet")?.SetItem(rest);
    }

    /// <summary>Opens a screen over all others.</summary>
    static T? Open<T>(string template) where T : class => Game.Stage.Templates.Create<T>(template, SceneBase.FindInstantPanel());

    void OnUpdateEnergyNoti(UPDATE_ENERGY_NOTI m)
    {
        if (mMyDominion == null) return;
        (mMyDominion.energy, mMyDominion.last_energy_check_datetime) = (m.energy, m.last_energy_check_datetime);
        // Follows the assignment above, because StartEnergy reads both values back from the
        // record.
        StartEnergy(mMyDominion);
    }

    /// <summary>
    /// Energy and its check time are taken as a pair: the amount holds for that moment.
    /// </summary>
    void StartEnergy(DOMINION_INFO own) => (mEnergy, mLastEnergyCheckDateTime) = (own.energy, own.last_energy_check_datetime);

    void OnUpdateProtectionCooldownNoti(UPDATE_PROTECTION_COOLDOWN_NOTI m)
    {
        SceneBase.OpenMessage(Game.Text("1202"), Game.Text("1808", Common.ConvertSecToTimeString2(m.remain_time)), Panel_MessageDialog.MessageType.OK);
        GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_warning);
    }
}
