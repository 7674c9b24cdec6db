using Rules;

namespace Tavrin;

/// <summary>Leads the view to the player's marches, and along with them.</summary>
public sealed partial class GameFieldManager
{
    /// <summary>Seconds in which the server should have told what stands at a place that was jumped to.</summary>
    const float Patience = 10;

    Routine? following;

    /// <summary>Shows a place as the server names it. Continents that nobody has come near yet are asked for first.</summary>
    public void Visit(LOCATION_INFO place)
    {
        if (!TryVisit(place))
            this.Ask<GET_ALL_CONTINENT_RES>(new GET_ALL_CONTINENT_REQ(), _ =>
            {
                if (!TryVisit(place)) SceneBase.Instance?.ShowNotice(Game.Text("error_14"));
            });
    }

    bool TryVisit(LOCATION_INFO place)
    {
        if (Me.ToLocal(place) is not { } there) return false;
        CenterTile(there.tile_x, there.tile_y);
        return true;
    }

    /// <summary>Follows the troops of a march, with its pop-up over them.</summary>
    /// <param name="row">The march in the side bar.</param>
    public void AutoCameraMoveTroops(MARCH_INFO march, Node row)
    {
        CancelAutoCameraMoveTroops(false);
        following = StartRoutine(coAutoCameraMoveTroops(march, row));
    }

    IEnumerator<Wait> coAutoCameraMoveTroops(MARCH_INFO march, Node row)
    {
        MarchTroops? Troops() => FindTroops(march);
        if (Troops() == null) VisitWay(march);
        for (double until = Stage.Clock.Time + Patience; Troops() == null;)
        {
            yield return Wait.Frame;
            if (Troops() == null && !MayCome(until)) yield break;
        }
        var popUp = OpenPopUp(mTileMap.Node);
        popUp?.SetMarchInfo(march, row);
        while (Troops() is { } troops && !_panAndZoom.Dragged)
        {
            Common.CameraMove(troops.Place);
            if (popUp is { Node.Leaving: false } shown) shown.Node.Position = troops.Place with { Z = shown.Node.Position.Z };
            yield return Wait.Frame;
        }
        if (panel_tile == popUp) DestoryPanelTile();
    }

    /// <summary>Jumps to where the troops must be by now; the answer for that part of the map brings them.</summary>
    void VisitWay(MARCH_INFO march)
    {
        if (march.start_loc is not { } from || march.target_loc is not { } to) return;
        float gone = PlayerRules.Elapsed(march.last_update_datetime, Me.GetDBTimestamp())
            / Math.Max(1, PlayerRules.Elapsed(march.last_update_datetime, march.end_datetime));
        var place = Vector3.Lerp(GetTilePosition(from.tile_x, from.tile_y), GetTilePosition(to.tile_x, to.tile_y),
            march.start_offset + (1 - march.start_offset) * Math.Clamp(gone, 0, 1));
        Common.CameraMove(place);
        FollowView();
    }

    /// <summary>
    /// What is not there once the server has told of the view is not waited for, nor after the next touch: a pop-up long afterwards
    /// would only surprise.
    /// </summary>
    bool MayCome(double until) => AwaitsView && Stage.Clock.Time < until && Stage.Pointer.Touches.Count == 0;

    /// <summary>Lets the camera go.</summary>
    /// <param name="marchUpdate">True leaves the pop-up of a tile open.</param>
    public void CancelAutoCameraMoveTroops(bool marchUpdate)
    {
        if (Panel_Tutorial.Instance != null) return;
        following?.Stop();
        following = null;
        if (!marchUpdate || panel_tile is { Field_object_uid: 0 }) DestoryPanelTile();
    }

    /// <summary>Jumps to a tile and opens the pop-up of what stands there as soon as it is in view.</summary>
    /// <param name="uid">0 only jumps.</param>
    public void VisitTile(LOCATION_INFO place, ulong uid)
    {
        CancelAutoCameraMoveTroops(false);
        CenterTile(place.tile_x, place.tile_y);
        FollowView();
        if (uid != 0) following = StartRoutine(coClickDirect(uid));
    }

    IEnumerator<Wait> coClickDirect(ulong uid)
    {
        for (double until = Stage.Clock.Time + Patience; GetFieldObject(uid) == null;)
        {
            yield return Wait.Frame;
            if (GetFieldObject(uid) == null && !MayCome(until)) yield break;
        }
        ShowPanelTileInfo(GetFieldObject(uid)!.FieldTile);
    }
}
