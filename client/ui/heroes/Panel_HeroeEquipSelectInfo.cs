/*
 * Shows one piece of equipment with its worth, its recipe or sources, and the buttons to wear or
 * combine it. SetHeroEquipSelectInfo keeps the hero and slot, empties the trail in
 * _historyItemCode and calls Open, which Link and OnEventBack also use to change the piece.
 * OnRefresh then redraws the whole panel from _CurrentItemCode. A trail that is not empty means
 * the player has walked to a part, which hides the hero's box and the equip button and shows the
 * back button.
 */
namespace Tavrin;

/// <summary>
/// A piece of equipment: what it is worth, to the hero it is meant for too, and how to get it. The player can walk down through
/// the pieces it is made of and back.
/// </summary>
public sealed class Panel_HeroeEquipSelectInfo : Panel_Base
{
    [FromTemplate] UIHeroesEquip _equip = null!;
    [FromTemplate]
    UILabel _lblEquipName = null!, _lblOwned = null!, _lblHeroName = null!, _lblHp = null!, _lblAtt = null!, _lblDef = null!,
        _lblNeedSilver = null!, _lblNeedGold = null!;
    [FromTemplate] UIExtendButton _btnEquip = null!, _btnCombine = null!, _btnBack = null!;
    [FromTemplate]
    Node _goNeedSilver = null!, _goNeedGold = null!, _goboxWhereInfo = null!, _goboxCombineInfo = null!, _goboxHero = null!, _lblNowhere = null!,
        _lblWorn = null!, _forge = null!, _goWorth = null!, hp = null!, atk = null!, def = null!;
    [FromTemplate] UIHeroStats _stats = null!;
    [FromTemplate] UITexture _texHero = null!;
    [FromTemplate] UISprite _sprHeroFrame = null!;
    [FromTemplate] UIHeroesRequirement[] _requirements = null!;
    [FromTemplate] UITable _wrapWhereTable = null!;

    public override bool StandsAlone => true;

    /// <summary>
    /// _needAmount is how many of the current piece are wanted: 1 for the piece first opened, the
    /// recipe's amount for a part reached through Link. slot counts from 0 and indexes the hero's
    /// equips.
    /// </summary>
    int _CurrentItemCode, _needAmount = 1, slot;
    ulong heroUID;

    HERO_INFO? Hero => heroUID == 0 ? null : DataManager.instance!.GetHeroInfo(heroUID);

    /// <param name="hero_uid">Whose place the piece is for; 0 for nobody's.</param>
    public void SetHeroEquipSelectInfo(int code, ulong hero_uid, int slot)
    {
        (heroUID, this.slot) = (hero_uid, slot);
        // This must come before Open, because the refresh takes any entry left here as a sign that
        // the player is looking at a part.
        _historyItemCode.Clear();
        Open(code, 1);
    }

    /// <summary>
    /// Piece and amount change together here, so ShowButtons does not compare the stock of one
    /// piece with the need of another.
    /// </summary>
    void Open(int code, int needed)
    {
        (_CurrentItemCode, _needAmount) = (code, needed);
        // Before the panel runs, only the fields are set and nothing is drawn.
        if (Running) OnRefresh();
    }

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, OnClose);
    }

    protected override void OnRefresh()
    {
        // A code without an equipment row leaves the panel as it was.
        if (ScriptManager.GetEquipment(_CurrentItemCode) is not { } row) return;
        int owned = DataManager.instance!.GetEquipmentAmount(_CurrentItemCode);
        _equip.SetHeroesEquipItem(_CurrentItemCode, null);
        _lblEquipName.Text = Common.GetItemName(_CurrentItemCode);
        _lblOwned.Text = Game.Text("equip_owned", owned);
        // The piece's own stats go in first, since ShowHero may overwrite the same labels with
        // what the hero would gain.
        ShowWorth(DataManager.instance.GetEquipmentStat(_CurrentItemCode));
        // An empty first requirement marks a piece that is not combined from parts; its sources
        // are shown instead of a recipe.
        bool walked = _historyItemCode.Count > 0, made = row.Int("requirement_1") != 0;
        ShowHero(!walked);
        // ShowRecipe reads whether the hero's box is active, so it has to follow ShowHero.
        bool ready = ShowRecipe(row, made);
        if (!made) ShowSources();
        ShowButtons(row, made, ready, owned, walked);
    }

    /// <summary>What the hero gains by the piece; while the player looks at its parts that is beside the point.</summary>
    void ShowHero(bool whole)
    {
        // No hero is left when the player has walked to a part, when the uid is 0, or when the uid
        // finds nobody; each case hides the box.
        var hero = whole ? Hero : null;
        _goboxHero.Active = hero != null;
        if (hero == null) return;
        _texHero.MainTexture = Common.GetHeroesTexture(hero.hero_code);
        _sprHeroFrame.SpriteName = Common.NewGetHeroRankSpriteSmallFrameName(hero.rank);
        _lblHeroName.Text = ScriptManager.GetHeroes(hero.hero_code, hero.rank, hero.level)?.Text("name");
        var me = DataManager.instance!;
        // The gain is the forecast with the slot filled minus the present stats: an attack of 500
        // now and 530 then shows as +30. With equal stats the piece's own worth stays on display.
        HeroStats now = me.GetHeroStat(hero), then = me.GetHeroStat(HeroForecast.Wearing(hero, slot));
        _stats.Set(now, then);
        // To the point, where both stand side by side.
        if (now != then) ShowWorth(new(then.MaxHp - now.MaxHp, then.Attack - now.Attack, then.Defense - now.Defense, 0));
    }

    /// <summary>Material is worth nothing by itself.</summary>
    void ShowWorth(HeroStats worth)
    {
        _goWorth.Active = worth != default;
        foreach (var (box, label, value) in ((Node, UILabel, int)[])[(hp, _lblHp, worth.MaxHp), (atk, _lblAtt, worth.Attack), (def, _lblDef, worth.Defense)])
        {
            // A stat the piece does not change loses its whole row instead of reading +0.
            box.Active = value != 0;
            label.Text = $"+{value}";
        }
    }

    /// <summary>
    /// Fills one box for each part and returns true only if the piece has a recipe and Set returned
    /// true for each part in it.
    /// </summary>
    bool ShowRecipe(DesignRow row, bool made)
    {
        (_goboxCombineInfo.Active, _goboxWhereInfo.Active) = (made, !made);
        // The smith has room below the piece where nothing else stands, or where no buttons take it from below.
        _forge.Active = !made || !_goboxHero.Active;
        // Starting from made keeps a piece without a recipe from counting as ready when the loop
        // finds no parts.
        bool ready = made;
        for (int i = 0; i < _requirements.Length; i++)
        {
            // Columns count from 1 and boxes from 0, so box 0 reads requirement_1 and amount_1.
            // Both variables belong to one pass of the loop, which gives each tap its own part and
            // amount.
            int part = made ? row.Int("requirement_", i + 1) : 0, amount = row.Int("amount_", i + 1);
            _requirements[i].Node.Active = part != 0;
            // The &= still calls Set after an earlier part was lacking; a short-circuiting &&
            // would leave the later boxes undrawn.
            if (part != 0) ready &= _requirements[i].Set(part, amount, () => Link(part, amount));
        }
        return ready;
    }

    /// <summary>
    /// Each source is either a chest, with monster and level 0, or a monster, with chest 0; Find
    /// tells them apart by the chest. The chests are not sorted here, so the order of map.chests
    /// decides which one is shown. A piece without a map gives an empty list and the nowhere label.
    /// </summary>
    void ShowSources()
    {
        // Of the chests that may hold the piece the cheapest stands for all; of the monsters the weakest come first.
        var sources = ScriptManager.GetItemMap(_CurrentItemCode) is { } map
            ? [.. map.chests.Take(1).Select(static chest => new ItemSource(0, 0, chest)),
                .. map.monsters.OrderBy(static m => m.Int("level")).Select(static m => new ItemSource(m.Int("code"), m.Int("level"), 0))]
            : (List<ItemSource>)[];
        _lblNowhere.Active = sources.Count == 0;
        _wrapWhereTable.Show("UIHeroesItemFind", sources, static s => s, (UIHeroesItemFind line, ItemSource s) => line.Set(s, () => Find(s)));
    }

    void ShowButtons(DesignRow row, bool made, bool ready, int owned, bool walked)
    {
        bool enough = owned >= _needAmount;
        _btnBack.Node.Active = walked;
        // Without a hero the comparison with null is false, so the piece counts as not worn.
        bool worn = !walked && Hero?.equips[slot] > 0;
        _lblWorn.Active = worn;
        _btnEquip.Node.Active = enough && !walked && !worn && heroUID != 0;
        // Combining is offered only while fewer are owned than needed: of a part needed 3 times,
        // owning 2 can show the button and owning 3 hides it. The piece first opened keeps the
        // button when parts are lacking, though disabled by the next line; a part walked to shows
        // it only when ready.
        bool combines = _btnCombine.Node.Active = made && !enough && !worn && (ready || !walked);
        _btnCombine.isEnabled = ready;
        int silver = row.Int("combine_silver"), gold = row.Int("combine_gold");
        // At most one price appears, and only along with the combine button: silver if there is
        // any, else gold.
        _goNeedSilver.Active = combines && silver > 0;
        _goNeedGold.Active = combines && silver <= 0 && gold > 0;
        var wealth = DataManager.instance!.mMyWealth;
        _lblNeedSilver.Text = Price(silver, wealth.silver);
        _lblNeedGold.Text = Price(gold, wealth.gold);
    }

    /// <summary>
    /// Owning exactly the price is enough; a higher price is wrapped in the colour for lacking.
    /// </summary>
    static string Price(long price, long owned) =>
        price <= owned ? Common.ConvertCommaNumber(price) : UICostRow.LackingOnDark + Common.ConvertCommaNumber(price) + Common.COLOR_END;

    /// <summary>
    /// Saves the present piece before Open overwrites it. Going from piece A to a part needed 3
    /// times leaves (A, 1) on the trail and makes the part current with a need of 3.
    /// </summary>
    void Link(int part, int amount)
    {
        _historyItemCode.Add((_CurrentItemCode, _needAmount));
        Open(part, amount);
    }

    public void OnClickBackItem() => OnEventBack();

    /// <summary>
    /// Goes back one piece, and does nothing when the trail is empty.
    /// </summary>
    public override void OnEventBack()
    {
        if (_historyItemCode.Count == 0) return;
        var (code, needed) = _historyItemCode[^1];
        // The entry goes before Open, whose refresh counts the trail; otherwise the first piece
        // would still be drawn as a part.
        _historyItemCode.RemoveAt(_historyItemCode.Count - 1);
        Open(code, needed);
    }

    /// <summary>
    /// ShowButtons offers this only for the piece first opened, so the current code is the one
    /// meant for the slot. The panel closes when the answer arrives, not at the tap.
    /// </summary>
    public void OnClickEquip() =>
        Ask<HERO_EQUIP_SET_RES>(new HERO_EQUIP_SET_REQ { hero_uid = heroUID, equip_slot = slot, equip_code = (uint)_CurrentItemCode }, _ =>
        {
            PlayCombine();
            OnClose();
        });

    /// <summary>
    /// Combines whichever piece is current, a part too, and leaves the panel open so that the
    /// player can go on.
    /// </summary>
    public void OnClickCombine() => Ask<EQUIP_COMBINE_RES>(new EQUIP_COMBINE_REQ { equip_code = (uint)_CurrentItemCode }, static _ => PlayCombine());

    static void PlayCombine() => GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_equipment_combine);

    /// <summary>
    /// A chest leads to the bag or store. A monster is searched for only if the VIP check passes;
    /// an answer without a location still closes the pop-ups but moves nowhere.
    /// </summary>
    void Find(ItemSource source)
    {
        if (source.Chest != 0) OpenChest(source.Chest);
        else if (DataManager.instance!.CheckVIP(AbilityCode.MonsterAutoSearch))
            Ask<SEARCH_NEARBY_MONSTER_RES>(new SEARCH_NEARBY_MONSTER_REQ { monster_code = source.Monster, monster_level = source.Level }, static answer =>
            {
                PopUpManager.CloseAllPopUp();
                if (answer.location is { } place) GameManagerContainer.GoLocation(place);
            });
    }

    /// <summary>In the bag when the player has one, else in the store.</summary>
    void OpenChest(int chest)
    {
        // This panel closes first and stays closed even if the bag cannot be created.
        OnClose();
        if (PopUpManager.CreatePushBackPopUp2("Panel_InventoryItem")?.Get<Panel_InventoryItem>() is not { } bag) return;
        if (DataManager.instance!.GetItemAmount(chest) == 0) bag.SetTabType(Panel_InventoryItem.TABTYPE.TAB_CHEST);
        bag.SetSelectCode(chest);
    }
}
