/*
 * Offers the lord's face and those of the player's heroes as portraits, and passes the chosen code
 * to the callback given to UpdateHeroData. The callback runs only from OnClickChange; this window
 * sends no request itself. OnStart decides which button is seen: one to use the item if the player
 * owns it, otherwise one with its price in gold.
 */
namespace Tavrin;

/// <summary>One of the player's heroes becomes the face of the castle.</summary>
public sealed class Panel_DominionFaceChange : Panel_Base
{
    const int Item = ItemCode.ChangeDominionFace;

    [FromTemplate] UITexture _texHeroIcon = null!, _texItemIcon = null!;
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UILabel _lblGold = null!;
    [FromTemplate] Node _goBtnUse = null!, _goBtnGold = null!;

    int _selectHero;
    UISelectFrame? _selectFrame;
    Action<int>? eventSelect;

    public override bool StandsAlone => true;

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, null);
        bool owned = DataManager.instance!.GetItemAmount(Item) >= 1;
        (_goBtnUse.Active, _goBtnGold.Active) = (owned, !owned);
        if (owned) _texItemIcon.MainTexture = Common.GetItemTexture(Item);
        else _lblGold.Text = Common.GetItemCost(Item);
    }

    public void UpdateHeroData(Action<int> eventSelect)
    {
        this.eventSelect = eventSelect;
        // Also the face of a hero who has left.
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(DataManager.instance!.mMyDominion?.face_code ?? Town.LordFace);
        // The lord's own face heads the list, so there is something to choose even without heroes.
        foreach (int code in DataManager.instance!.mMyHeroes.Select(static hero => hero.hero_code).Prepend(Town.LordFace))
        {
            if (Stage.Templates.Create<UIHeroesPortrait>("UIHeroesPortrait", _wrapTable.Node) is not { } portrait) continue;
            portrait.SetHeroesPortrait(code, 10, capture: false);
            portrait.SetEvent(() => Choose(portrait.Node, code));
            // The face worn now is the first choice. If no portrait has it, _selectHero stays 0
            // until the player picks one.
            if (code == DataManager.instance!.mMyDominion?.face_code) Choose(portrait.Node, code);
        }
        _wrapTable.RepositionNow = true;
    }

    void Choose(Node portrait, int code)
    {
        _selectHero = code;
        _selectFrame.OrNone()?.Node.DestroyNow();
        _selectFrame = Stage.Templates.Create<UISelectFrame>("UISelectFrame", Node);
        _selectFrame?.Set(portrait, true, true);
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(code);
        // The face he wears already changes nothing and costs nothing.
        foreach (var change in (Node[])[_goBtnUse, _goBtnGold])
            change.Get<UIExtendButton>()?.isGrayEnabled = code == Worn;
        _goBtnGold.Get<UIExtendButton>()!.SpendsGold = code != Worn;
    }

    /// <summary>
    /// An unknown dominion gives 0, which is no portrait's choice but the value _selectHero has
    /// before one is made.
    /// </summary>
    static int Worn => DataManager.instance!.mMyDominion?.face_code ?? 0;

    public void OnClickChange()
    {
        // 0 means that nothing was chosen. In that case, or with the face already worn, the window
        // closes without a change.
        if (_selectHero != 0 && _selectHero != Worn) eventSelect?.Invoke(_selectHero);
        OnClose();
    }
}
