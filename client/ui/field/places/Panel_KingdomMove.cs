namespace Tavrin;

/// <summary>
/// The player carries his castle to another place of the map. It follows the finger from cell to cell, and the four cells it
/// would cover say whether it can stand there.
/// </summary>
public sealed class Panel_KingdomMove : Panel_Base
{
    /// <summary>Screen points the finger goes before the castle follows.</summary>
    const float Step = 80;
    const int Carts = ItemCode.AdvancedTeleport;

    static readonly Colour refused = new(1, 0.7f, 0.66f);

    [FromTemplate] WorldSprite _sprKingdom = null!, shadow = null!;
    [FromTemplate] WorldSprite[] tiles = null!;
    [FromTemplate] WorldSprite btnUse = null!, btnBuy = null!;
    [FromTemplate] Node _goBuy = null!, _goUse = null!;
    [FromTemplate] WorldText _lblGold = null!;

    LOCATION_INFO _targetLocationInfo = new();
    Node? _notpick;
    CameraController? _PanAndZoom;
    bool _not_move, _KingdomClick, m_isClicked, m_move;
    Vector2 m_startPos;
    /// <summary>Where the castle is carried to, and where on it the finger lies.</summary>
    Vector3 _newPos, held;
    int m_originFingerId;

    static GameFieldManager? Map => GameFieldManager.Instance;

    /// <summary>What it covers of the map, with its buttons.</summary>
    internal Rect Box => new(Node.Position.X - 2.6f, Node.Position.Y - 3.3f, 5.2f, 6.4f);

    /// <summary>The bar that says what to do.</summary>
    internal UIWidget? Hint => _notpick.OrNone()?.GetInChildren<UIWidget>(true);

    /// <param name="tile">Where the castle is shown first.</param>
    public void SetSprite(FIELD_OBJECT_INFO tile)
    {
        var at = tile.location!;
        _targetLocationInfo = new() { empire_code = at.empire_code };
        if (Map is { } map) Node.Position = map.StandingPlace(at.tile_x, at.tile_y);
        _sprKingdom.PictureName = shadow.PictureName = Common.GetKingdomSpriteName(DataManager.instance!.GetBuildingLevel(BuildingCode.Castle));
    }

    protected override void OnStart()
    {
        _PanAndZoom = Stage.FindFirst<CameraController>();
        _notpick = Stage.Templates.Create("Panel_NotPick", Stage.UI.Root!.Node);
        if (Map is { } map) map.kingdomMove = this;
        Map?.FadeHome(true);
        ResetPosition(true);
        if (_PanAndZoom != null) _PanAndZoom.OnEdgeMove = EdgesMove;
        ShowButtons();
        TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.MenuToggleMessage(true));
    }

    protected override void OnRefresh()
    {
        bool owned = DataManager.instance!.GetItemAmount(Carts) > 0;
        (_goUse.Active, _goBuy.Active) = (owned, !owned);
        _lblGold.Text = Common.GetItemCost(Carts);
    }

    protected override void OnFrame()
    {
        if (Stage.Pointer.Touches is not [var touch]) return;
        if (touch.Phase == TouchPhase.Began || touch.Finger != m_originFingerId) ClickBegin(touch.Position);
        m_originFingerId = touch.Finger;
        if (touch.Phase == TouchPhase.Moved)
        {
            ClickMove(touch.Position);
            if (_KingdomClick && m_move) Carry();
        }
        else if (touch.Phase == TouchPhase.Ended) ClickEnd(touch.Position);
    }

    public void ClickBegin(Vector2 pos)
    {
        (m_startPos, m_isClicked, m_move) = (pos, !Stage.Pointer.AnyOnWidget && Stage.Pointer.Takes(Node, pos, Stage.Clock.RealTime), false);
    }

    public void ClickMove(Vector2 pos)
    {
        m_move = Vector2.DistanceSquared(m_startPos, pos) > Step * Step;
        if (m_move) (m_isClicked, m_startPos) = (false, pos);
        if (_KingdomClick) _newPos = Stage.World.MainCamera!.ScreenToPlane(pos) + held;
    }

    /// <summary>A short touch beside the castle ends the mode.</summary>
    public void ClickEnd(Vector2 pos)
    {
        _KingdomClick = false;
        if (m_isClicked && !Stage.World.Touches.AnyPressed) OnClickCancel();
        else HoldMap(false);
    }

    /// <summary>What can be done with the castle is never below the edge of the screen.</summary>
    void ShowButtons() => FreeView.Bring(Node, new(-2.2f, -3.2f, 0), new(2.2f, 0, 0));

    Vector3 Pointed => Stage.World.MainCamera!.ScreenToPlane(Stage.Pointer.Position);

    public void OnMoveDown()
    {
        _KingdomClick = true;
        held = Node.Position - Pointed;
        HoldMap(true);
    }

    public void OnMoveUp()
    {
        _KingdomClick = false;
        HoldMap(false);
        ShowButtons();
    }

    /// <summary>While the castle is held the map stands still, except at the edges of the screen.</summary>
    void HoldMap(bool held)
    {
        if (_PanAndZoom.OrNone() is { } camera) (camera.DragPanning, camera.EdgePanning) = (!held, held);
    }

    void EdgesMove()
    {
        if (!_KingdomClick) return;
        _newPos = Pointed + held;
        Carry();
    }

    void Carry()
    {
        Node.Position = new(_newPos.X, _newPos.Y, Node.Position.Z);
        ResetPosition(true);
    }

    /// <summary>Finds the cell below the castle and whether all that it would cover is free.</summary>
    /// <param name="drag">Puts the castle on the cell.</param>
    void ResetPosition(bool drag)
    {
        if (Map is not { } map) return;
        map.GetTileBelow(Node.Position, out int x, out int y);
        if (drag) Node.Position = map.StandingPlace(x, y) with { Z = 1 };
        (_targetLocationInfo.tile_x, _targetLocationInfo.tile_y) = (x, y);
        _not_move = !map.CanHoldCastle(_targetLocationInfo);
        btnUse.Grey = btnBuy.Grey = _not_move ? 1 : 0;
        // The cell behind it is hardly seen.
        _sprKingdom.Colour = _not_move ? refused : Colour.White;
        foreach (var (i, cell) in MapCell.Of(x, y).Footprint(FieldObjectCode.Castle).Index())
            tiles[i].PictureName = map.IsFreeForCastle(cell) ? "move_green" : "move_red.png";
    }

    public void OnClickUseMove() => OnSendTelePortDominionReq();

    public void OnClickBuyMove()
    {
        if (_not_move || Common.instance.GOLDCHECK != 1) OnSendTelePortDominionReq();
        else SceneBase.AskForGold(_lblGold.Text, () => { if (this.Alive()) OnSendTelePortDominionReq(); });
    }

    void OnSendTelePortDominionReq()
    {
        // What stood there may have gone, or come, since the castle was put down.
        ResetPosition(false);
        if (_not_move)
        {
            SceneBase.Instance?.ShowNotice(Game.Text("1442"));
            return;
        }
        Ask<TELEPORT_DOMINION_RES>(new TELEPORT_DOMINION_REQ { target_location = _targetLocationInfo }, m =>
        {
            DataManager.instance!.mMylocation = m.target_location;
            OnClickCancel();
        });
    }

    public void OnClickCancel() => Node.Destroy();

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (Stage.Quitting) return;
        _notpick.OrNone()?.Destroy();
        HoldMap(false);
        Map?.FadeHome(false);
        if (_PanAndZoom.OrNone() is { } camera) camera.OnEdgeMove = null;
        if (Map is { } map && map.kingdomMove == this) map.kingdomMove = null;
        TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.MenuToggleMessage(false));
    }
}
