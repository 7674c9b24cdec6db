namespace Tavrin;

/// <summary>
/// A hero's card: his face in the frame of his rank, and as much about him as the template has room for. A card of one of the
/// player's own heroes follows him.
/// </summary>
public class UIHeroesInfo : UIControl
{
    [FromTemplate] UITexture _texHeroesIcon = null!;
    [FromTemplate] UISprite _sprHeroFrame = null!, _sprHeroBG = null!;
    [FromTemplate] UISprite? _sprRankNumber;
    [FromTemplate] UILabel? _lblLevel, _lblName;
    [FromTemplate] Node? _btnPlus, _btnMinus, _sprEquip, _goBoxCage, _goSelected;
    [FromTemplate] UIHeroMarks? _marks;

    HERO_INFO? _currentHeroInfo;
    bool full;
    Action? eventClickPlus, eventClickMinus;
    Action<HERO_INFO>? eventSelect;

    public ulong HeroUid => _currentHeroInfo?.hero_uid ?? 0;

    bool IsCaptive => _currentHeroInfo?.state == (int)HERO_STATE.HERO_STATE_PRISONER;

    /// <summary>The whole card, with what can be done for the hero. Handlers that are not given stay.</summary>
    public void SetHeroesInfo(HERO_INFO heroInfo, Action? eventClickPlus, Action? eventClickMinus, Action<HERO_INFO>? eventSelect)
    {
        this.eventClickPlus = eventClickPlus ?? this.eventClickPlus;
        this.eventClickMinus = eventClickMinus ?? this.eventClickMinus;
        this.eventSelect = eventSelect ?? this.eventSelect;
        full = true;
        Show(heroInfo);
    }

    /// <summary>Only who he is.</summary>
    public void SetHeroesInfo(HERO_INFO heroInfo)
    {
        full = false;
        Show(heroInfo);
    }

    /// <summary>A hero nobody has yet.</summary>
    public void SetHeroesInfo(DesignRow row)
    {
        int code = row.Int("code");
        (_currentHeroInfo, full) = (null, false);
        Show(code, 1, row.Int("level"), row.Text("name"));
        Hide();
        _goBoxCage?.Active = false;
    }

    protected override void OnRefresh()
    {
        if (_currentHeroInfo is not { } shown) return;
        var now = DataManager.instance?.GetHeroInfo(shown.hero_uid) ?? shown;
        if (now != shown) Show(now);
        else if (full) _marks?.Show(UIHeroMarks.Of(now, anyLevel: false));
    }

    void Show(HERO_INFO hero)
    {
        _currentHeroInfo = hero;
        var row = ScriptManager.GetHeroes(hero.hero_code, hero.rank, hero.level);
        Show(hero.hero_code, hero.rank, hero.level, Common.GetRankColor((HERO_RANK)hero.rank) + row?.Text("name") + Common.COLOR_END);
        _sprEquip?.Active = false;
        _goBoxCage?.Active = IsCaptive;
        _marks?.Show(full ? UIHeroMarks.Of(hero, anyLevel: false) : HeroChance.None);
        if (!full || IsCaptive) ShowButtons(false, false);
    }

    void Show(int code, int rank, int level, string name)
    {
        _texHeroesIcon.MainTexture = Common.GetHeroesTexture(code);
        _sprHeroFrame.SpriteName = Common.NewGetHeroRankSpriteSmallFrameName(rank);
        _sprHeroBG.SpriteName = Common.GetHeroRankSpriteSmallBGName(rank);
        _sprRankNumber?.SpriteName = Common.GetHeroRankSpriteNumber(rank);
        _lblLevel?.Text = Common.ConvertLevel(level);
        _lblName?.Text = name;
    }

    void ShowButtons(bool plus, bool minus)
    {
        _btnPlus?.Active = plus && !IsCaptive;
        _btnMinus?.Active = minus && !IsCaptive;
    }

    /// <summary>Leaves nothing to do on the card.</summary>
    public void Hide()
    {
        ShowButtons(false, false);
        _sprEquip?.Active = false;
        _marks?.Show(HeroChance.None);
    }

    /// <summary>Never for a captive.</summary>
    public void ActivePlus(bool active) => _btnPlus?.Active = active && !IsCaptive;
    public void ActiveMinus(bool active) => _btnMinus?.Active = active && !IsCaptive;
    public void ActiveSelected(bool active) => _goSelected?.Active = active;
    protected void ActiveEquip(bool active) => _sprEquip?.Active = active;

    public void OnClickPlus()
    {
        if (!IsCaptive) eventClickPlus?.Invoke();
    }

    public void OnClickMinus() => eventClickMinus?.Invoke();

    public void OnClickSelect()
    {
        if (_currentHeroInfo is { } hero) eventSelect?.Invoke(hero);
    }
}

/// <summary>The card of a hero who is not in the party; a double tap takes him into it.</summary>
public sealed class UIHeroesPartyBotInfo : UIHeroesInfo
{
    protected override void OnDoubleClick() => OnClickPlus();
}
