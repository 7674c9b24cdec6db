/*
 * Draws four tabs from the heroes, party and equipment held in DataManager. OnRefresh reads the
 * chosen tab, switches the panes and calls the Show methods that tab needs. The cells they fill
 * call back into Select, the two party requests or a method that opens a detail panel. A click
 * changes nothing but selectedHero or sends a request, and never edits the lists, so its result
 * appears with a later refresh.
 */
namespace Tavrin;

/// <summary>The hall of heroes: who goes out with the army, what the party brings, the store of equipment, and all heroes there are.</summary>
public sealed class Panel_HallOfheroes : Panel_Base
{
    public enum TABTYPE { TAB_PARTYSETTING, TAB_PARTYINFO, TAB_EQUIPMENT, TAB_GALLERY }

    const string NotAtHome = "1513";
    /// <summary>
    /// One entry for each place a party can have, so that the empty places are drawn too.
    /// </summary>
    static readonly int[] places = [.. Enumerable.Range(0, PlayerRules.LargestParty)];

    [FromTemplate] UITabs _tabs = null!;
    [FromTemplate]
    Node _paneParty = null!, _paneNobody = null!, _boxOthers = null!, _boxBoosts = null!, _lblNoOthers = null!, _lblNoBoosts = null!,
        _lblNoEquip = null!, _boxEquip = null!;
    [FromTemplate]
    UITable _wrapGridSettingParty = null!, _wrapSettingBotGrid = null!, _wrapPartyBoostTable = null!,
        _wrapGridBotAllEquip = null!, _wrapGalleryTable = null!;
    [FromTemplate] UILabel _lblOwnHeroes = null!;
    [FromTemplate] Panel_HeroesSelectInfo _HeroesSelectInfo = null!;

    /// <summary>
    /// The uid of the chosen hero, or 0 for none. As it is a uid and not the object, the choice
    /// holds even if DataManager replaces its hero objects.
    /// </summary>
    ulong selectedHero;

    TABTYPE _eSelectTab => _tabs.Chosen<TABTYPE>();
    static DataManager Me => DataManager.instance!;

    /// <summary>Opens on that tab.</summary>
    public void SetTabType(TABTYPE tab) => _tabs.Choose(tab);

    protected override void OnRefresh()
    {
        // The sum is only compared with 0, so a hero who stood in both lists would do no harm.
        bool party = _eSelectTab is TABTYPE.TAB_PARTYSETTING or TABTYPE.TAB_PARTYINFO, nobody = Me.mMyHeroes.Count + Me.mMyParty.Count == 0;
        (_paneParty.Active, _paneNobody.Active) = (party && !nobody, party && nobody);
        _boxOthers.Active = _eSelectTab == TABTYPE.TAB_PARTYSETTING;
        _boxBoosts.Active = _eSelectTab == TABTYPE.TAB_PARTYINFO;
        switch (_eSelectTab)
        {
            // ShowParty goes first because it settles selectedHero, which ShowOthers then compares
            // with each card.
            case TABTYPE.TAB_PARTYSETTING: ShowParty(); ShowOthers(); break;
            case TABTYPE.TAB_PARTYINFO: ShowParty(); ShowBoosts(); break;
            case TABTYPE.TAB_EQUIPMENT: ShowEquipment(); break;
            default: ShowGallery(); break;
        }
    }

    void ShowParty()
    {
        // The first hero until the player chooses, or when the chosen one is gone.
        if (Me.GetHeroInfo(selectedHero) == null) selectedHero = (Me.mMyParty.FirstOrDefault() ?? Me.mMyHeroes.FirstOrDefault())?.hero_uid ?? 0;
        _HeroesSelectInfo.SetHeroesSelectInfo(selectedHero);
        _wrapGridSettingParty.Show("UIHeroesPartyInfo", places, static i => i, (UIHeroesPartyInfo place, int i) =>
        {
            // Places past the end of the party get null: with 3 heroes, index 3 is the first empty
            // one. Such a place is never marked as chosen and has no callback for taking a hero
            // out.
            var hero = i < Me.mMyParty.Count ? Me.mMyParty[i] : null;
            bool chosen = hero != null && hero.hero_uid == selectedHero;
            place.SetheroesPartyinfo(hero, i == 0, hero == null ? null : () => OnSendHeroPartyOutReq(hero), Select);
            place.ActiveSelected(chosen);
            // Both party tabs draw these cells, but only the setting tab lets the chosen hero be
            // taken out.
            place.ActiveMinus(chosen && _eSelectTab == TABTYPE.TAB_PARTYSETTING);
        });
    }

    void Select(HERO_INFO? hero)
    {
        // A null hero leaves the choice as it was. Nothing is redrawn here; the mark moves when
        // OnRefresh next runs.
        if (hero != null) selectedHero = hero.hero_uid;
    }

    void ShowOthers()
    {
        // Heroes in the party state are left out, since ShowParty draws the party.
        var others = Me.mMyHeroes.FindAll(static hero => hero.state != (int)HERO_STATE.HERO_STATE_PARTY);
        _lblNoOthers.Active = others.Count == 0;
        _wrapSettingBotGrid.Show("UIHeroesPartyBotInfo", others, static hero => hero.hero_uid, (UIHeroesPartyBotInfo card, HERO_INFO hero) =>
        {
            card.SetHeroesInfo(hero, () => OnSendHeroPartyInReq(hero), null, Select);
            card.ActivePlus(hero.hero_uid == selectedHero);
            card.ActiveSelected(hero.hero_uid == selectedHero);
        });
    }

    void ShowBoosts()
    {
        var boosts = PartyBoosts.Of(Me.mMyParty);
        _lblNoBoosts.Active = boosts.Count == 0;
        // The key joins hero and skill, so that the same skill brought by two heroes still makes
        // two lines.
        _wrapPartyBoostTable.Show("UIHeroesPartyBoost", boosts, static boost => (boost.Hero, boost.Skill),
            static (UIHeroesPartyBoost line, PartyBoost boost) => line.Set(boost));
    }

    void ShowEquipment()
    {
        // By rank, and the same kinds together.
        int[] codes = [.. Me.mMyEquipment.Select(static e => (int)e.equip_code).Order()];
        (_boxEquip.Active, _lblNoEquip.Active) = (codes.Length > 0, codes.Length == 0);
        _wrapGridBotAllEquip.Show("UIHeroesEquip", codes, static code => code,
            (UIHeroesEquip cell, int code) => cell.SetHeroesEquipItem(code, () => OpenPiece(code)));
    }

    void OpenPiece(int code) =>
        Stage.Templates.Create<Panel_HeroeEquipSelectInfo>("Panel_HeroeEquipSelectInfo", GetInstantPanel())?.SetHeroEquipSelectInfo(code, 0, 0);

    void ShowGallery()
    {
        var all = ScriptManager.GetHeroes().Rows;
        // It counts the design rows whose hero the player has, so both numbers come from the same
        // list: 5 of 40 rows gives 5 and 40.
        _lblOwnHeroes.Text = Game.Text("hero_collected", all.Count(static row => Me.IsHeroes(row.Int("code"))), all.Count);
        // The cards are those of the party grid, but filled from a design row, as there is no
        // HERO_INFO for a hero the player lacks.
        _wrapGalleryTable.Show("UIHeroesPartyInfo", all, static row => row.Int("code"),
            (UIHeroesPartyInfo card, DesignRow row) => card.SetheroesPartyinfo(row, () => OpenCutIn(row.Int("code"))));
    }

    void OpenCutIn(int code) => Stage.Templates.Create<Panel_HeroCutIn>("Panel_HeroCutIn", GetInstantPanel())?.SetDataGallery(code, null);

    void OnSendHeroPartyInReq(HERO_INFO hero)
    {
        if (AreAtHome()) Ask<SET_PARTY_ADD_RES>(new SET_PARTY_ADD_REQ { hero_uid = hero.hero_uid });
    }

    void OnSendHeroPartyOutReq(HERO_INFO hero)
    {
        if (AreAtHome()) Ask<SET_PARTY_REMOVE_RES>(new SET_PARTY_REMOVE_REQ { hero_uid = hero.hero_uid });
    }

    /// <summary>
    /// Both party requests pass through here. Away from home the player gets the notice and the
    /// caller sends nothing.
    /// </summary>
    bool AreAtHome()
    {
        if (!Me.isHeroInDominion) ShowMessageNotice(Game.Text(NotAtHome), Panel_MessageDialog.MessageType.OK);
        return Me.isHeroInDominion;
    }
}
