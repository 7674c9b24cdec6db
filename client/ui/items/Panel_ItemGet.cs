namespace Tavrin;

/// <summary>What the player has just been given: it pops up and flies to where it is kept.</summary>
public sealed class Panel_ItemGet : Panel_Base
{
    const float PopSeconds = 0.3f, FlightDelay = 0.3f, FlightSeconds = 0.5f, ShrinkDelay = 0.5f, RowHeight = 172, Lowest = 3 * RowHeight;
    static readonly Vector3 away = new(268, -528, 0);

    [FromTemplate] UITable _wrapTable = null!;

    readonly List<UIItemGet> _uiItem = [];

    static bool IsResource(int itemCode) => itemCode is >= Rules.ItemCode.Food and <= Rules.ItemCode.Gold;

    /// <summary>What was bought: the server only tells how many there are now.</summary>
    public static void Show(int itemCode, int amount) =>
        Game.Stage.Templates.Create<Panel_ItemGet>("Panel_ItemGet", SceneBase.FindInstantPanel())
            ?.SetItem([new() { item_code = itemCode, item_amount = amount }]);

    public void SetItem(List<ITEM_BRIEF_INFO> items)
    {
        foreach (var item in items)
        {
            if (Stage.Templates.Create<UIItemGet>("UIItemGet", _wrapTable.Node) is not { } cell) continue;
            cell.SetItem(item.item_code, item.item_amount);
            _uiItem.Add(cell);
        }
        _wrapTable.RepositionNow = true;
        // What came a moment ago is still to be read.
        _wrapTable.Node.LocalPosition -= new Vector3(0, RowHeight * (Stage.FindAll<Panel_ItemGet>().Count - 1) % Lowest, 0);
    }

    // Out of the back stack: a back step right after a claim means the screen below.
    protected override void OnStart()
    {
        Show(true, false, false, null);
        Node.LocalScale = Vector3.Zero;
        Stage.Tweens.Scale(Node, Vector3.One, PopSeconds).RealTime().OnStep(_ => _wrapTable.Reposition()).OnDone(FlyAway);
    }

    void FlyAway()
    {
        _wrapTable.Reposition();
        bool onlyResources = _uiItem.TrueForAll(static cell => IsResource(cell.ItemCode));
        Tween? last = null;
        foreach (var cell in _uiItem)
        {
            Stage.Tweens.Scale(cell.Node, Vector3.Zero, FlightSeconds).RealTime().Delay(ShrinkDelay);
            last = (onlyResources && UIResourceBar.Instance is { } bar
                ? ToBar(cell, bar, cell.ItemCode - Rules.ItemCode.Food) : Stage.Tweens.MoveLocal(cell.Node, away, FlightSeconds))
                .RealTime().Delay(FlightDelay).Ease(Ease.InBack);
        }
        if (last == null) OnClose();
        else last.OnDone(OnClose);
    }

    Tween ToBar(UIItemGet cell, UIResourceBar bar, int resource) =>
        Stage.Tweens.Move(cell.Node, bar.GetPosition(resource), FlightSeconds).OnDone(() => bar.SetScale(bar.ButtonOf(resource)));
}

/// <summary>One gained thing and how much of it.</summary>
public sealed class UIItemGet : Component
{
    [FromTemplate] UITexture _texIcon = null!;
    [FromTemplate] UILabel _lblAmount = null!;

    public int ItemCode { get; private set; }

    public void SetItem(int itemCode, int itemAmount)
    {
        ItemCode = itemCode;
        _texIcon.MainTexture = Common.GetItemTexture(itemCode);
        _lblAmount.Text = Rules.ItemCode.ResourceOf(itemCode) >= 0 ? "+ " + Common.ConvertResource(itemAmount) : Common.ConvertTimes(itemAmount);
    }
}
