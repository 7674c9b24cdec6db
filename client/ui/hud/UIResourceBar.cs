/*
 * Shows the player's stores and gold, and opens the list of items that refill a resource. Buttons
 * and the buy event both end in ItemUse, which replaces the list opened before. Buttons, full
 * marks and ability codes share one order, counted from food, so an index into one fits the
 * others. Other screens can ask for a button's place or make it pop when something gained arrives.
 */
namespace Tavrin;

/// <summary>Resources and gold at the top of the screen; each leads to the items that give more of it.</summary>
public sealed class UIResourceBar : Singleton<UIResourceBar>, TavrinEventSystem.Listener
{
    const float Away = 100, Pop = 1.1f, PopSeconds = 0.05f, BackSeconds = 0.01f;
    /// <summary>
    /// A button's index added to FirstAbility gives the ability code: index 0 is food, index 2 is
    /// two codes further. Gold is the index after the five resources and has a button of its own.
    /// </summary>
    const int FirstAbility = AbilityCode.Food, Gold = 5;

    [FromTemplate] RollingNumber mFood = null!, mWood = null!, mStone = null!, mIron = null!, mSilver = null!, mGold = null!;
    [FromTemplate] List<UIButton> btnButtons = null!;
    [FromTemplate] UIButton _btnGoldButton = null!;
    [FromTemplate] Node _goWrapMenu = null!;
    /// <summary>Marks of stores that take in nothing more.</summary>
    [FromTemplate] Node[] _goFull = null!;

    /// <summary>
    /// Empty until OnStart, so a toggle event that comes earlier changes no touch area.
    /// </summary>
    List<UITouchArea> collider = [];
    Node? panelItemUse;

    protected override void OnWake()
    {
        TavrinEventSystem.Handler.RegListner(this, TavrinEventSystem.eMessageType.RESOURCE_BUY_OPEN, TavrinEventSystem.eMessageType.COLLIDER_TOGGLE,
            TavrinEventSystem.eMessageType.MENUTOOGLE);
        // Gold is left out and keeps its own number format.
        foreach (var number in (RollingNumber[])[mFood, mWood, mStone, mIron, mSilver]) number.Format = Common.ConvertResource;
    }

    protected override void OnStart()
    {
        // Each handler captures its own index and button, so the order of btnButtons in the
        // template decides which resource is opened.
        foreach (var (i, button) in btnButtons.Index()) button.Click.Add(() => ItemUse(FirstAbility + i, button.Node));
        // Collected once; touch areas added beneath the bar later are not switched by the toggle
        // event.
        collider = Node.GetAllInChildren<UITouchArea>(true);
    }

    protected override void OnDestroy() => TavrinEventSystem.Handler.RemoveListner(this);

    protected override void OnRefresh()
    {
        if (DataManager.instance?.mMyWealth is not { } own) return;
        mFood.Set(own.food);
        mWood.Set(own.wood);
        mStone.Set(own.stone);
        mIron.Set(own.iron);
        mSilver.Set(own.silver);
        mGold.Set(own.gold);
        // The position of a mark in _goFull is the store index asked for, so the template order
        // matters here too.
        foreach (var (i, full) in _goFull.Index()) full.Active = DataManager.instance.IsStoreFull(i);
    }

    public bool OnEvent(TavrinEventSystem.Message msg)
    {
        // A buy code outside the buttons, such as -1 or one equal to their count, is ignored
        // rather than used as an index.
        if (msg is TavrinEventSystem.MenuToggleMessage menu) MoveOut(menu.menuOut);
        else if (msg is TavrinEventSystem.ColliderMessage touch) foreach (var c in collider) c.Enabled = touch.enable;
        else if (msg is TavrinEventSystem.ResourceBuyOpenMessage buy && buy.buyCode >= 0 && buy.buyCode < btnButtons.Count)
            ItemUse(FirstAbility + buy.buyCode, btnButtons[buy.buyCode].Node, buy.need);
        return true;
    }

    void MoveOut(bool moveOut) => Stage.Tweens.MoveLocalY(_goWrapMenu, moveOut ? Away : 0, UIManager.SlideSeconds);

    /// <summary>Opens the list of items that give a resource, below its button.</summary>
    /// <param name="need">How much of it there should be in the end; 0 for nothing in particular.</param>
    public void ItemUse(int nType, Node go, long need = 0)
    {
        // The previous list goes first, so that repeated presses do not stack lists on the UI
        // root.
        panelItemUse.OrNone()?.DestroyNow();
        panelItemUse = Stage.Templates.Create("Panel_ItemUse", Stage.UI.Root!.Node);
        panelItemUse?.Get<Panel_ItemUse>()?.SetItemstore(nType, go, need);
    }

    public void OnClickBuyPackage()
    {
        // Closing comes before opening, or the new package list would be closed with the rest.
        PopUpManager.CloseAllPopUp();
        PopUpManager.CreatePopUp<Panel_GoldPackage>("Panel_GoldPackage_List", true, 1)?.mRecommend = true;
    }

    /// <summary>Where something gained flies to: 0 to 4 the resources, 5 gold.</summary>
    public Vector3 GetPosition(int index) => ButtonOf(index).Position;
    /// <summary>
    /// 5 gives the gold button; other numbers index btnButtons directly and throw when out of
    /// range.
    /// </summary>
    public Node ButtonOf(int index) => (index == Gold ? _btnGoldButton : btnButtons[index]).Node;

    public void SetScale()
    {
        // Pops the resource buttons together; the gold button is not among them.
        foreach (var b in btnButtons) SetScale(b.Node);
    }

    /// <summary>A button pops when something arrives.</summary>
    public void SetScale(Node go) => Stage.Tweens.Scale(go, new(Pop, Pop, 1), PopSeconds).Ease(Ease.InOut)
        .OnDone(() => Stage.Tweens.Scale(go, Vector3.One, BackSeconds).Ease(Ease.InOut));
}
