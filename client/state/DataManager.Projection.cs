namespace Tavrin;

// Once a second: what the stores, the energy and the badges have become since the server last told.
public sealed partial class DataManager
{
    public void OnSchedule1Sec()
    {
        (device_name, os_name) = (Machine.Model, Machine.SystemText);
        if (!mEnterDominion || mMyDominion is not { } own) return;
        ulong now = GetDBTimestamp();
        (mMyWealth.food, mMyWealth.wood, mMyWealth.stone, mMyWealth.iron, mMyWealth.silver) =
            Rules.Project(Amounts(mMyWealthOrigin), mMyTotalUpKeep, own.last_check_datetime, now);
        if (mEnergy < mMaxEnergy)
            (mEnergy, mLastEnergyCheckDateTime) = Rules.Energy(own.energy, mMaxEnergy, own.last_energy_check_datetime, now);
        RefreshBonus();
        // Then the rewards come by themselves; the server gives them to whoever looks.
        if (mNumQuestInfo.num[2] > 0 && Rules.Ability(AbilityCode.BonusAutoClaim) != 0) Ask(new GET_MY_BONUS_LIST_REQ());
        Introduce();
        int over = mGoldPackages.FindIndex(p => p.expire_datetime != 0 && p.expire_datetime < now);
        if (over < 0) return;
        mGoldPackages.RemoveAt(over);
        // Another round of the same offer may have begun.
        AskForOffers();
    }

    /// <summary>Counts the bonuses to be claimed, and the lists in which one could be started and none runs.</summary>
    public void RefreshBonus()
    {
        mNumQuestInfo.num[2] = mNumQuestInfo.num[5] = 0;
        ulong now = GetDBTimestamp();
        foreach (var (kind, list) in mMyBonus.Index())
        {
            bool startable = false, running = false;
            foreach (var b in list ?? [])
            {
                switch ((BONUS_STATE)b.state)
                {
                    case BONUS_STATE.BONUS_STATE_NORMAL:
                        startable |= HasBonusList(kind);
                        break;
                    case BONUS_STATE.BONUS_STATE_PROGRESS when b.end_datetime >= now:
                        running = true;
                        break;
                    case BONUS_STATE.BONUS_STATE_PROGRESS:
                        b.state = (int)BONUS_STATE.BONUS_STATE_COMPLETED;
                        mNumQuestInfo.num[2]++;
                        break;
                    case BONUS_STATE.BONUS_STATE_COMPLETED when HasBonusList(b.bonus_type):
                        mNumQuestInfo.num[2]++;
                        break;
                }
            }
            if (startable && !running) mNumQuestInfo.num[5]++;
        }
    }

    /// <summary>Some lists of bonus quests are for guild members or for VIP.</summary>
    public bool HasBonusList(int bonusType) => (BONUS_TYPE)bonusType switch
    {
        BONUS_TYPE.BONUS_TYPE_GUILD => mMyGuild.guild_uid != 0,
        BONUS_TYPE.BONUS_TYPE_VIP => IsVIPActive(),
        _ => true,
    };
}
