namespace Tavrin;

// The two answers of a sign-in. The second brings the whole state of the player at once.
public sealed partial class DataManager
{
    void ListenToSignIn()
    {
        this.Listen<AUTH_RES>(OnAuthRes);
        this.Listen<ENTER_DOMINION_RES>(OnEnterDominionRes);
        this.Listen<BIND_ACCOUNT_RES>(OnBindAccountRes);
    }

    void OnAuthRes(AUTH_RES m)
    {
        if (m.continent_info == null) return;
        if (m.uid != mUID)
        {
            mTutorialStep = FirstStep;
            mDrafts.Clear();
            mLetters.Clear();
        }
        (mUID, mAuthToken, mContinentInfo) = (m.uid, m.authToken, m.continent_info);
        AddContinent(m.continent_info);
    }

    void OnEnterDominionRes(ENTER_DOMINION_RES m)
    {
        if (m is not { dominion: { } own, wealth: { } wealth }) return;
        // The server hears late of its end; after a lost connection or a sleep it neither begins again nor breaks off.
        mIsTutorial = Panel_Tutorial.Instance != null || mTutorialStep > FirstStep || m.is_tutorial == 0 && mTutorialStep != 0;
        Common.CountSignIn(m.is_tutorial == 0);
        (mServerState, mMyDominion) = ((SERVER_STATE)m.server_state, own);
        (mStartDateTime, mDBTime) = (Stage.Clock.Now, m.dbTime);
        // Those of another castle, and of what has ended meanwhile, are out of date.
        TavrinNotificationManager.instance?.CancelAll();
        SetWealth(wealth);
        mMyBuildings = m.buildings ?? [];
        SetAbilities(m.abilities ?? []);
        SetTroopsInDominion(m.troopsInDominion ?? []);
        SetTroopsAll(m.troopsAll ?? []);
        isHeroInDominion = m.hero_in_dominion == 1;
        (mMylocation, mSpyings) = (m.location, m.spyings ?? []);
        SetHeroes(m.heroes ?? [], m.party ?? []);
        (mNumPrisoners, mNumSlaves, mHaveWounded, mWallDamage) = (m.num_prisoners, m.num_slaves, m.have_wounded == 1, m.wall_damaged);
        SetCounters(m);
        SetRelations(m.relations ?? []);
        SetBonus(m.daily_bonus, m.guild_bonus, m.vip_bonus);
        SetGifts(m);
        (mMyEquipment, mMyInventory) = (m.equips ?? [], m.items ?? []);
        SortItems();
        GetTotalUpKeep();
        SetGoldPackageList(m.gold_packages ?? []);
        SetBuffs(m.dominion_buffs ?? []);
        StartEnergy(own);
        mMyTasks = (m.tasks ?? []).DistinctBy(t => t.task_uid).ToDictionary(t => t.task_uid);
        foreach (var task in mMyTasks.Values) Remind(task);
        // An alarm that still holds is told again.
        mAlarmFinishTime = 0;
        // Continents stay known, but their connections have gone with the one before.
        foreach (var continent in mMapContinents.Values) Network.instance?.AddContinentNetwork(continent);
        mEnterDominion = true;
        OnSchedule1Sec();
        AskForTheRest(m);
        IAPManager.instance?.ProcessUnConsumedProducts();
    }

    void SetCounters(ENTER_DOMINION_RES m)
    {
        if (m.noti_setting_info is { } alarms)
            (Common.instance.ATTACKALARM, Common.instance.DEVELOPMENTALARM, Common.instance.MAILALARM, Common.instance.REWARDALARM) =
                (alarms.attack, alarms.development, alarms.mail, alarms.reward);
        (mNumQuestInfo, mNumGuildInfo) = (m.num_quest ?? new(), m.num_guild ?? new());
        (mNumInventoryInfo, mNumMailInfo) = (m.num_inventory ?? new(), m.num_mail ?? new());
    }

    void SetGifts(ENTER_DOMINION_RES m)
    {
        (mNextDominionGiftInfo, mJulyGiftInfo, mBannerEvents) = (m.dominion_gift_info ?? new(), m.july_gift ?? new(), m.banner_events ?? []);
        mHaveDailyGift = m.daily_gifts?.Find(g => g.today == 1) is { claimed: 0 };
    }

    void AskForTheRest(ENTER_DOMINION_RES m)
    {
        mChatList = [];
        mContinentChannelUID = m.continent_channel_uid;
        Ask(new GET_MY_GUILD_REQ());
        Ask(new GET_CHAT_LOG_REQ { channel_uid = mContinentChannelUID });
        Ask(new GET_MY_MAIN_QUEST_LIST_REQ());
        Ask(new GET_MY_BONUS_LIST_REQ());
        Ask(new GET_MY_EVENT_LIST_REQ());
        if (m.is_first == 1) Ask(new GET_MY_BONUS_LIST_REQ());
    }

    void OnBindAccountRes(BIND_ACCOUNT_RES m)
    {
        // An account that already has a castle is the binding screens' matter.
        if (m.conflicted_dominion_info is { uid: not 0 }) return;
        UseAccount((Common.AUTH_TYPE)m.account_type, m.id, m.name, m.email);
        KeepSignIn();
        if (mAuthType == Common.AUTH_TYPE.GOOGLE) Common.CountRegistration("Google");
        else if (mAuthType == Common.AUTH_TYPE.FACEBOOK) Common.CountRegistration("Facebook");
    }

    /// <summary>By their place in the item table.</summary>
    public void SortItems()
    {
        ITEM_INFO[] sorted = [.. mMyInventory.OrderBy(static item => ScriptManager.GetItem(item.item_code)?.Int("order") ?? int.MaxValue)
            .ThenBy(static item => item.item_code)];
        mMyInventory.Clear();
        mMyInventory.AddRange(sorted);
    }
}
