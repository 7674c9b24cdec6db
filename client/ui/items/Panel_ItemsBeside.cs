namespace Tavrin;

/// <summary>A short list of items that help with one thing, beside the button it belongs to. It stays open for several uses.</summary>
public abstract class Panel_ItemsBeside : Panel_Base
{
    const float Beside = 20, Below = 12, Above = 40;

    [FromTemplate] UIScrollView _ScrollView = null!;
    [FromTemplate] UITable _WrapTable = null!;
    [FromTemplate] UISprite? _sprArrow;
    [FromTemplate] Node _trans = null!;
    [FromTemplate] UIPanel panelRegion = null!;

    public Node? _goPos;
    public int _ability;

    /// <summary>What it lies over, out of sight while it is open, so that nothing looks out from behind it.</summary>
    public UIRect? Replaces { private get; set; }

    protected abstract bool IsBelow { get; }

    /// <param name="background">1 shades the row's ground, for every second one.</param>
    protected abstract void AddRow(Node table, int itemCode, int owned, int background);

    public void RefreshItems()
    {
        int count = 0;
        foreach (var item in ScriptManager.GetItem().Rows)
            if (item.Int("ability_1") == _ability)
                AddRow(_WrapTable.Node, item.Int("code"), DataManager.instance?.GetItemAmount(item.Int("code")) ?? 0, ++count % 2);
        _WrapTable.RepositionNow = true;
        StartRoutine(coReset());
    }

    IEnumerator<Wait> coReset()
    {
        yield return Wait.Frame;
        _sprArrow?.Node.Active = _WrapTable.Node.Get<UIWidget>()!.Height > _ScrollView.Panel.LocalRect.Height;
    }

    protected override void OnLateFrame()
    {
        // The button has gone with its screen, or another screen has come over it.
        if (_goPos != null && !(_goPos.Alive() && _goPos.ActiveInTree))
        {
            Node.Destroy();
            return;
        }
        if (_goPos.Alive() && UIRect.Of(_goPos) is { } anchor && UIRect.Of(_trans) is { } box) PlaceAt(anchor, box.LocalRect);
        panelRegion.ConstrainTarget(_trans);
        Replaces.OrNone()?.Alpha = 0;
    }

    void PlaceAt(UIRect anchor, in Rect size)
    {
        var r = anchor.LocalRect;
        Vector3 On(float x, float y) => _trans.Parent!.ToLocal(anchor.Node.ToWorld(new(x, y, 0)));
        if (!IsBelow)
        {
            _trans.LocalPosition = On(r.Right, r.Centre.Y) + new Vector3(Beside + size.Width / 2, 0, 0);
            return;
        }
        var low = On(r.Centre.X, r.Y);
        float way = size.Height / 2 + Below;
        if (low.Y - way - size.Height / 2 >= panelRegion.LocalRect.Y)
        {
            _trans.LocalPosition = low with { Y = low.Y - way };
            return;
        }
        // Near the lower edge it stands on the button instead, to leave the task in sight; and above the end of the button's row,
        // where the work's costs are, which nobody needs now.
        var high = On(r.Centre.X, r.Top);
        float end = UIRect.Of(anchor.Node.Parent!) is { } row ? _trans.Parent!.ToLocal(row.Node.ToWorld(new(row.LocalRect.Right, 0, 0))).X : high.X;
        _trans.LocalPosition = new(MathF.Max(high.X, end - size.Width / 2), high.Y + size.Height / 2 + Above, high.Z);
    }

    public void OnClickClose() => Node.Destroy();

    protected override void OnDestroy()
    {
        Replaces.OrNone()?.Alpha = 1;
        base.OnDestroy();
    }
}
