using Rules;

namespace Tavrin;

/// <summary>Tells a tap from a drag and opens the pop-up of what was tapped.</summary>
public sealed partial class GameFieldManager
{
    const float Tremble = 80, CastleLower = 0.56f, NameLower = 0.42f;

    [FromTemplate] Node mHighlightObject = null!, _castleGround = null!;
    [FromTemplate("mHighlightObject")] WorldSprite _mHighlightSprite = null!;

    Vector2 m_startPos;
    bool m_isClicked, bZoom, popUpSeen;
    int finger = -1;
    double openedAt = double.MinValue;
    KingdomName? _pressKindomObject;
    // Its own label gives way to that one.
    FieldKingdomObject? pressed;
    internal Panel_popUpEmptyTile? panel_tile { get => field.OrNone(); set; }

    /// <summary>The castle-move screen while it is open: it takes the taps.</summary>
    public Panel_KingdomMove? kingdomMove { get => field.OrNone(); set; }

    /// <summary>The pop-up of a tile is open.</summary>
    public bool IsTileTouched => mHighlightObject.Active || panel_tile != null;

    void PlaceHighlight() => mHighlightObject.Active = false;

    void TakeTouches()
    {
        var touches = Stage.Pointer.Touches;
        if (touches.Count == 2 && Panel_Tutorial.Instance == null) bZoom = true;
        else if (touches.Count == 0) bZoom = false;
        if (bZoom || touches.Count == 0) return;
        var touch = touches[0];
        if (touch.Phase == TouchPhase.Began || touch.Finger != finger) ClickBegin(touch);
        if (touch.Phase == TouchPhase.Moved) ClickMove(touch.Position);
        else if (touch.Phase == TouchPhase.Ended) ClickEnd(touch);
        finger = touch.Phase is TouchPhase.Ended or TouchPhase.Cancelled ? -1 : touch.Finger;
    }

    /// <summary>During the first steps only what a step is about takes taps.</summary>
    bool CanTap(int x, int y) => ObjectOver(MapCell.Of(x, y)) is { } shown ? Panel_Tutorial.CanTouch(shown.Node) : Panel_Tutorial.Instance == null;

    void ClickBegin(Touch touch)
    {
        m_startPos = touch.Position;
        m_isClicked = !Stage.Pointer.IsOnWidget(touch.Finger);
        if (!m_isClicked) CancelAutoCameraMoveTroops(true);
        // The second of a double click means neither what the first has uncovered nor to close what it has opened.
        double now = Stage.Clock.RealTime;
        m_isClicked &= Stage.Pointer.Takes(Node, touch.Position, now) && (!IsTileTouched || now - openedAt >= Stage.Pointer.DoubleClickSeconds);
    }

    void ClickMove(Vector2 at)
    {
        if (Panel_Tutorial.Instance != null) return;
        if (Vector2.Distance(at, m_startPos) > Tremble || _panAndZoom.Dragged) m_isClicked = false;
    }

    void ClickEnd(Touch touch)
    {
        bool tapped = m_isClicked && !_panAndZoom.Dragged && !Stage.Pointer.IsOnWidget(touch.Finger);
        m_isClicked = false;
        if (!tapped || Stage.World.Touches.PressedBy(touch.Finger) != null || kingdomMove != null) return;
        if (IsTileTouched)
        {
            // A tap beside an open pop-up only closes it.
            CancelAutoCameraMoveTroops(false);
            return;
        }
        GetTileAt(touch.Position, out int x, out int y);
        if (!CanTap(x, y)) return;
        if (Panel_Tutorial.Instance != null) SendClickFieldObjectReq(new() { empire_code = Home.empire_code, tile_x = x, tile_y = y });
        else
            ShowPanelTileInfo(FrontAt(touch.Position, static (shown, at) => shown.Covers(at)) ?? GetFieldObjectInfo(x, y)
                ?? FrontAt(touch.Position, static (shown, at) => shown.RisesOver(at))
                ?? new() { location = new() { empire_code = Home.empire_code, tile_x = x, tile_y = y } });
    }

    /// <summary>What rises over the ground behind it: a touched tower means its castle.</summary>
    FIELD_OBJECT_INFO? FrontAt(Vector2 screen, Func<FieldKingdomObject, Vector3, bool> isThere)
    {
        var at = _mainCamera.ScreenToPlane(screen);
        FieldKingdomObject? front = null;
        foreach (var shown in mListKingdom)
            if (shown.Node.Active && isThere(shown, at) && (front == null || shown.Node.Position.Y < front.Node.Position.Y)) front = shown;
        return front?.FieldTile;
    }

    /// <summary>Marks a record's tile and opens its pop-up there.</summary>
    public void ShowPanelTileInfo(FIELD_OBJECT_INFO record, int n = 1)
    {
        if (record.location is not { } place) return;
        DestoryPanelTile();
        bool empty = record.object_code == 0;
        var anchor = CellPosition(place.tile_x, place.tile_y);
        if (record.object_code == FieldObjectCode.Castle) anchor.Y -= CastleLower;
        // The mark lies on the whole cell.
        else if (empty) anchor.Y += mTileMap.TileSize.Y / 2;
        var target = empty ? null : GetFieldObject(place.tile_x, place.tile_y);
        if (!empty && target == null) return;

        mHighlightObject.LocalPosition = anchor;
        _mHighlightSprite.Enabled = empty;
        _castleGround.Active = empty && CanHoldCastle(place);
        SetHighlightObject(true);
        if (target is { obj_type: FieldKingdomObject.OBJECT_TYPE.RESOURCE })
        {
            (pressed = target).ShowLabel(false);
            _pressKindomObject ??= Stage.Templates.Create<KingdomName>("KingdomName", mTileMap.Node)!;
            _pressKindomObject.Node.LocalPosition = anchor - new Vector3(0, NameLower, 0);
            _pressKindomObject.Node.Active = true;
            _pressKindomObject.SetLevel(target.ObjectLevel, target.ObejctName, target.ObjectParam);
        }
        OpenPopUp(mHighlightObject)?.SetInfo(record, target?.Node);
    }

    Panel_popUpEmptyTile? OpenPopUp(Node below)
    {
        panel_tile = Stage.Templates.Create<Panel_popUpEmptyTile>("Panel_popUpEmptyTile", below);
        if (panel_tile is not { } open) return null;
        open.Node.LocalPosition = new(0, 0, 6);
        openedAt = Stage.Clock.RealTime;
        return open;
    }

    /// <summary>One that nobody sees any more would keep the compass away and take the next tap.</summary>
    void CloseLeftPopUp(in Rect view)
    {
        bool seen = panel_tile is { } open && view.Contains(open.Node.Position.AsVector2());
        if (popUpSeen && !seen) CancelAutoCameraMoveTroops(false);
        popUpSeen = seen;
    }

    public void SetHighlightObject(bool active)
    {
        if (mHighlightObject.Alive() && mHighlightObject.Active != active) mHighlightObject.Active = active;
    }

    /// <summary>Closes the pop-up and takes its mark away.</summary>
    public void DestoryPanelTile()
    {
        var open = panel_tile;
        (panel_tile, popUpSeen) = (null, false);
        open?.Node.DestroyNow();
        _pressKindomObject?.Node.Active = false;
        pressed?.ShowLabel(true);
        pressed = null;
        SetHighlightObject(false);
    }

    /// <summary>Hides the compass and the name of a touched tile while a screen of the map is open.</summary>
    public void HideObject(bool active)
    {
        Stage.FindFirst<Panel_Compass>()?.Covered = !active;
        if (active) _pressKindomObject?.Node.Active = false;
    }

    public void SendClickFieldObjectReq(LOCATION_INFO location)
    {
        Network.instance?.Send(new CLICK_FIELD_OBJECT_REQ { continent_code = location.empire_code, tile_x = location.tile_x, tile_y = location.tile_y });
        Panel_Tutorial.Instance?.OnClickNext();
    }

    void OnClickFieldObjectRes(CLICK_FIELD_OBJECT_RES m)
    {
        if (m.field_object_info is { } record && ToLocal(record)) ShowPanelTileInfo(record);
    }
}
