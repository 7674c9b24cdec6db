/*
 * Keeps the hero list, the party and the counts of prisoners in step with the server's messages.
 * Answers that bring whole lists replace both through SetHeroes, notices about one hero go through
 * Replace, and the hero list is sorted again after either. A new hero is noted in newcomers when
 * its notice comes; TakeHeroes later moves it to toGreet, and Introduce shows one greeting at a
 * time. The notice must be handled before TakeHeroes, or the hero counts as one already known.
 */
namespace Tavrin;

// Heroes, the party and prisoners.
public sealed partial class DataManager
{
    void ListenToHeroes()
    {
        this.Listen<SET_PARTY_ADD_RES>(OnSetPartyAddRes);
        this.Listen<SET_PARTY_REMOVE_RES>(OnSetPartyRemoveRes);
        this.Listen<HERO_EQUIP_SET_RES>(OnHeroEquipSetRes);
        this.Listen<HERO_RANK_UP_RES>(OnHeroRankUpRes);
        this.Listen<UPDATE_HERO_NOTI>(OnUpdateHeroNoti);
        this.Listen<UPDATE_PARTY_NOTI>(OnUpdatePartyNoti);
        this.Listen<UPDATE_HERO_PARTY_NOTI>(OnUpdateHeroPartyNoti);
        this.Listen<UPDATE_PRISONER_NOTI>(OnUpdatePrisonerNoti);
    }

    void OnSetPartyAddRes(SET_PARTY_ADD_RES m) => SetHeroes(m.heroes, m.party);

    void OnSetPartyRemoveRes(SET_PARTY_REMOVE_RES m) => SetHeroes(m.heroes, m.party);

    /// <summary>
    /// Takes both lists or neither, so a message that lacks one leaves the former state whole.
    /// Sign-in passes empty lists in place of null and so clears what was there.
    /// </summary>
    void SetHeroes(List<HERO_INFO>? heroes, List<HERO_INFO>? party)
    {
        if (heroes == null || party == null) return;
        (mMyHeroes, mMyParty) = (heroes, party);
        SortHeroes();
    }

    /// <summary>Party first, prisoners last; within them by rank and level.</summary>
    public void SortHeroes() => mMyHeroes.Sort(static (a, b) =>
        (Place(a), -a.rank, -a.level, a.hero_uid).CompareTo((Place(b), -b.rank, -b.level, b.hero_uid)));

    /// <summary>
    /// The smallest number sorts first. Any state other than party or list, prisoners included,
    /// falls to 2.
    /// </summary>
    static int Place(HERO_INFO hero) => (HERO_STATE)hero.state switch
    {
        HERO_STATE.HERO_STATE_PARTY => 0,
        HERO_STATE.HERO_STATE_LIST => 1,
        _ => 2,
    };

    void OnHeroEquipSetRes(HERO_EQUIP_SET_RES m) => ReplaceHero(m.hero);

    void OnHeroRankUpRes(HERO_RANK_UP_RES m) => ReplaceHero(m.hero);

    /// <summary>
    /// A hero that the list does not hold is ignored here, whereas OnUpdateHeroNoti adds it.
    /// </summary>
    void ReplaceHero(HERO_INFO? hero)
    {
        if (hero == null) return;
        Replace(mMyHeroes, hero);
        SortHeroes();
    }

    /// <summary>False when the list has no such hero.</summary>
    static bool Replace(List<HERO_INFO> heroes, HERO_INFO hero)
    {
        int at = heroes.FindIndex(h => h.hero_uid == hero.hero_uid);
        if (at >= 0) heroes[at] = hero;
        return at >= 0;
    }

    /// <summary>Those who have just joined and are still to be greeted.</summary>
    readonly HashSet<int> newcomers = [];

    /// <summary>Those whose greeting is still to come, and the one that is shown.</summary>
    readonly Queue<int> toGreet = [];
    Panel_HeroCutIn? greeting;

    /// <summary>New heroes introduce themselves one after the other; of one the player had already he hears what that was good for.</summary>
    void TakeHeroes(List<ITEM_BRIEF_INFO> gained)
    {
        var lessons = new List<string>();
        foreach (var hero in gained)
        {
            // How many of the gained copies the player had no need of. With an amount of 3, a
            // newcomer is greeted once and 2 count as known; a newcomer with an amount of 1 leaves
            // 0 and gives no lesson.
            int known = hero.item_amount;
            if (newcomers.Remove(hero.item_code))
            {
                toGreet.Enqueue(hero.item_code);
                known--;
                Stage.Services.Social.Count("achievement unlocked", new Dictionary<string, string> { ["name"] = $"new_hero_{hero.item_code}" });
            }
            if (known > 0)
                lessons.Add(Game.Text("hero_known", ScriptManager.GetHeroes(hero.item_code, 1, 1)?.Text("name") ?? "", known * PlayerRules.LessonOfTwin));
        }
        if (lessons.Count > 0) Common.Notification(Common.NOTIFICATION_TYPE.NOTIFICATION_MID, string.Join('\n', lessons), "", 2);
        Introduce();
    }

    /// <summary>The next one, once the one before him has gone, by whatever way.</summary>
    void Introduce()
    {
        // The living panel is tested first, since TryDequeue would otherwise take out a hero who
        // cannot be shown yet. OnSchedule1Sec calls this too, so the queue moves on even when a
        // panel goes without its callback.
        if (greeting.Alive() || !toGreet.TryDequeue(out int code)) return;
        greeting = Open<Panel_HeroCutIn>("Panel_HeroCutIn");
        greeting?.SetData(code, Introduce);
    }

    void OnUpdateHeroNoti(UPDATE_HERO_NOTI m)
    {
        if (m.hero_info is not { } hero) return;
        if (m.noti_type == (int)NOTI_TYPE.NOTI_TYPE_NEW) newcomers.Add(hero.hero_code);
        // Must come before Replace, because GetHeroInfo has to find the old record to see that the
        // hero was a prisoner until now.
        if (GetHeroInfo(hero.hero_uid)?.state == (int)HERO_STATE.HERO_STATE_PRISONER && hero.state != (int)HERO_STATE.HERO_STATE_PRISONER)
            mAttackNews.Enqueue(("", Game.Text("hero_home", ScriptManager.GetHeroes(hero.hero_code, 1, 1)?.Text("name") ?? ""),
                GameSoundManager.GameSound.snd_rankup));
        if (!Replace(mMyHeroes, hero)) mMyHeroes.Add(hero);
        // Changes the party only if the hero is in it already; who belongs to it is told by other
        // messages.
        Replace(mMyParty, hero);
        SortHeroes();
    }

    void OnUpdatePartyNoti(UPDATE_PARTY_NOTI m)
    {
        if (m.dominion_uid == mUID && m.party != null) mMyParty = m.party;
    }

    void OnUpdateHeroPartyNoti(UPDATE_HERO_PARTY_NOTI m) => isHeroInDominion = m.hero_in_dominion == 1;

    void OnUpdatePrisonerNoti(UPDATE_PRISONER_NOTI m)
    {
        // The message names an event, not totals, so it is turned into changes of the two counts.
        // With 2 prisoners and no slaves, an update to LABOR gives 1 and 1; FINISH with RELEASED
        // then takes the slave away, CANCEL with RELEASED a prisoner.
        var (prisoners, slaves) = ((NOTI_TYPE)m.noti_type, (PRISONER_STATE)m.prisoner_state) switch
        {
            (NOTI_TYPE.NOTI_TYPE_NEW or NOTI_TYPE.NOTI_TYPE_UPDATE, PRISONER_STATE.PRISONER_STATE_LABOR) => (-1, 1),
            (NOTI_TYPE.NOTI_TYPE_NEW or NOTI_TYPE.NOTI_TYPE_UPDATE, PRISONER_STATE.PRISONER_STATE_PRISONER) => (1, 0),
            (NOTI_TYPE.NOTI_TYPE_FINISH, PRISONER_STATE.PRISONER_STATE_RELEASED) => (0, -1),
            (NOTI_TYPE.NOTI_TYPE_CANCEL, PRISONER_STATE.PRISONER_STATE_RELEASED) => (-1, 0),
            _ => (0, 0),
        };
        mNumPrisoners = Math.Max(mNumPrisoners + prisoners, 0);
        mNumSlaves = Math.Max(mNumSlaves + slaves, 0);
    }
}
