/*
 * Lists the items with one ability, a UIAccelItemUse row for each, and keeps the box beside the
 * button that opened it. SetItemstore must store task and ability before it calls RefreshItems,
 * which builds the rows from those fields. OnLateFrame places the box anew each frame, so it
 * follows the button while that exists, and then keeps it inside the region.
 */
namespace Tavrin;

/// <summary>The speed-up items for one task or march, beside the button that opened it. It stays open for several uses.</summary>
public sealed class Panel_AccelItemUse : Panel_Base
{
    /// <summary>Where it opens, seen from the button.</summary>
    public enum ACCELPOS { ACCELPOS_LEFT, ACCELPOS_BOTTOM }

    const float Beside = 20;

    [FromTemplate] UIScrollView _ScrollView = null!;
    [FromTemplate] UITable _WrapTable = null!;
    [FromTemplate] UISprite? _sprArrow;
    [FromTemplate] Node _trans = null!;
    [FromTemplate] UIPanel panelRegion = null!;

    public Node? _goPos;
    public int _ability;
    public ulong _task_uid;

    public ACCELPOS AccelPos { get; set; }

    public void SetItemstore(ulong task_uid, int ability, Node goPos)
    {
        (_task_uid, _ability, _goPos) = (task_uid, ability, goPos);
        RefreshItems();
    }

    public void RefreshItems()
    {
        int count = 0;
        foreach (var item in ScriptManager.GetItem().Rows)
        {
            if (item.Int("ability_1") != _ability) continue;
            int code = item.Int("code");
            // Items the player lacks get a row too, with amount 0. The count runs 1, 2, 3, so nbg
            // runs 1, 0, 1 and every other row hides its background.
            Stage.Templates.Create<UIAccelItemUse>("UIAccelItemUse", _WrapTable.Node)
                ?.SetItemInfo(_task_uid, code, DataManager.instance?.GetItemAmount(code) ?? 0, ++count % 2);
        }
        _WrapTable.RepositionNow = true;
        StartRoutine(coReset());
    }

    IEnumerator<Wait> coReset()
    {
        // The table's height is read a frame later, to give the layout asked for through
        // RepositionNow time to run.
        yield return Wait.Frame;
        _sprArrow?.Node.Active = _WrapTable.Node.Get<UIWidget>()!.Height > _ScrollView.Panel.LocalRect.Height;
    }

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, true, false, null);
    }

    protected override void OnLateFrame()
    {
        if (_goPos.Alive() && UIRect.Of(_goPos) is { } anchor && UIRect.Of(_trans) is { } box) PlaceAt(anchor, box.LocalRect);
        panelRegion.ConstrainTarget(_trans);
    }

    void PlaceAt(UIRect anchor, in Rect size)
    {
        var r = anchor.LocalRect;
        Vector3 On(float x, float y) => _trans.Parent!.ToLocal(anchor.Node.ToWorld(new(x, y, 0)));
        // ACCELPOS_LEFT, the default, puts the box to the right of the button. The position is
        // that of the box's centre: a width of 300 gives 20 + 150 = 170 from the button's edge.
        if (AccelPos != ACCELPOS.ACCELPOS_BOTTOM)
        {
            _trans.LocalPosition = On(r.Right, r.Centre.Y) + new Vector3(Beside + size.Width / 2, 0, 0);
            return;
        }
        // Near the lower edge it stands on the button instead, to leave the task in sight.
        var (low, high) = (On(r.Centre.X, r.Y), On(r.Centre.X, r.Top));
        // With the button from -200 to -120, a box 300 high and the region's lower edge at -360,
        // the box would reach -500. That does not fit, so its centre goes to -120 + 150 = 30.
        bool fits = low.Y - size.Height >= panelRegion.LocalRect.Y;
        _trans.LocalPosition = fits ? low with { Y = low.Y - size.Height / 2 } : high with { Y = high.Y + size.Height / 2 };
    }

    public void OnClickClose() => Node.Destroy();
}
