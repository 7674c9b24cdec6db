using Rules;

namespace Tavrin;

/// <summary>Follows the marches of the continent and draws those that are under way.</summary>
public sealed partial class GameFieldManager
{
    /// <summary>How long troops strike before they turn home.</summary>
    public const float AttackSeconds = 6;

    /// <summary>From the middle of a castle to its front wall, and how much further it is to where one passes beside its towers, in cells.</summary>
    const float CastleReach = 0.75f, BesideTowers = 0.5f;

    static readonly Colour own = new(50 / 255f, 167 / 255f, 83 / 255f), enemy = new(1, 0, 0);

    public Dictionary<ulong, MarchInfomation> mDicMarchInfo { get; } = [];

    /// <summary>Whether troops of the player's are out; his castle cannot move then.</summary>
    public bool isMyTroopsMarch() => Me.mMyMarchTasks.Count > 0;

    public static void SendGetMyMarchList() => Network.instance?.Send(new GET_MY_MARCH_LIST_REQ());

    /// <summary>Of the marches of a rally only one is drawn on its way to the target; the others are known all the same.</summary>
    bool FindDuplicatedRallyMarch(MARCH_INFO march) =>
        march.rally_uid != 0 && march.march_state == (int)MARCH_STATE.MARCH_STATE_TO_TARGET && FindTroops(march) != null;

    /// <summary>Where a march is drawn: by itself, or as a part of its rally.</summary>
    MarchTroops? FindTroops(MARCH_INFO march)
    {
        if (mDicMarchInfo.GetValueOrDefault(march.march_uid)?.Troops is { } own) return own;
        if (march.rally_uid == 0) return null;
        foreach (var known in mDicMarchInfo.Values)
            if (known.marchInfo.rally_uid == march.rally_uid && known is { State: MARCH_STATE.MARCH_STATE_TO_TARGET, Troops: { } troops }) return troops;
        return null;
    }

    void OnUpdateMarchNoti(UPDATE_MARCH_NOTI m)
    {
        if (m.march is not { } march || !ToLocal(march)) return;
        bool over = march.march_state == (int)MARCH_STATE.MARCH_STATE_FINISHED;
        if (!mDicMarchInfo.TryGetValue(march.march_uid, out var known))
        {
            if (over) return;
            Draw(march);
            if (march.start_dominion_info?.uid == Me.mUID && march.march_state != (int)MARCH_STATE.MARCH_STATE_RETURN)
                GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_march);
        }
        else if (known.Delay == null && !Strikes(known, march)) Redraw(known, march);
        else
        {
            known.Outcome = march;
            known.Delay ??= StartRoutine(coDelayUpdate(known));
        }
    }

    /// <summary>The troops have just reached somebody they can fight: that is shown before what came of it.</summary>
    bool Strikes(MarchInfomation known, MARCH_INFO next) =>
        known is { State: MARCH_STATE.MARCH_STATE_TO_TARGET, marchInfo.march_type: (int)MARCH_TYPE.MARCH_TYPE_ATTACK or (int)MARCH_TYPE.MARCH_TYPE_MONSTER }
        && next.march_state != known.marchInfo.march_state && (next.start_offset == 0 || next.march_state == (int)MARCH_STATE.MARCH_STATE_FINISHED)
        && CanStrike(known);

    /// <summary>
    /// Nobody strikes at what is protected, nor at a monster that others have slain. What stands far from the view is not
    /// known here: there they fight, and are seen at it by whoever comes to look.
    /// </summary>
    internal bool CanStrike(MarchInfomation march) => GetFieldObject(march.marchInfo.target_field_object_uid) is { } target
        ? target.FieldTile.is_protected == 0 && (!target.Dying || target.AttackTroops == march)
        : !IsNear(march.marchInfo.target_loc!);

    /// <summary>Whose blow has just killed a monster. Others may be on their way to it for an hour yet; of the slayer nothing has been said since.</summary>
    MarchInfomation? SlayerOf(ulong monster)
    {
        const ulong ClocksDiffer = 2;
        ulong now = Me.GetDBTimestamp() + ClocksDiffer;
        return mDicMarchInfo.Values.Where(march => march is { State: MARCH_STATE.MARCH_STATE_TO_TARGET, Delay: null, Troops: not null }
            && march.marchInfo.target_field_object_uid == monster && march.marchInfo.end_datetime <= now).MinBy(static march => march.marchInfo.end_datetime);
    }

    IEnumerator<Wait> coDelayUpdate(MarchInfomation known)
    {
        yield return Wait.Seconds(AttackSeconds);
        Redraw(known, known.Outcome!);
    }

    void Redraw(MarchInfomation known, MARCH_INFO march)
    {
        Forget(known);
        if (march.march_state != (int)MARCH_STATE.MARCH_STATE_FINISHED) Draw(march);
    }

    void Forget(MarchInfomation known)
    {
        // A routine that ends by itself goes on to its end.
        known.Delay?.Stop();
        known.Dispose();
        mDicMarchInfo.Remove(known.marchInfo.march_uid);
    }

    /// <summary>After a lost connection nobody tells what ended meanwhile.</summary>
    void ForgetMarches()
    {
        foreach (var known in mDicMarchInfo.Values.ToArray()) Forget(known);
    }

    /// <summary>What an answer of the map says of a march: news for one that is drawn, else its place on the way.</summary>
    void TakeMarch(MARCH_INFO march)
    {
        if (!ToLocal(march)) return;
        if (!mDicMarchInfo.TryGetValue(march.march_uid, out var known)) Draw(march);
        else if (known.Delay != null) known.Outcome = march;
        else if (known.Troops != null) known.marchInfo = march;
        else Redraw(known, march);
    }

    void Draw(MARCH_INFO march)
    {
        var known = mDicMarchInfo[march.march_uid] = new() { marchInfo = march };
        // Those who gather, stand guard or wait for others have nowhere to walk.
        if (known.State is not (MARCH_STATE.MARCH_STATE_TO_TARGET or MARCH_STATE.MARCH_STATE_RETURN or MARCH_STATE.MARCH_STATE_TO_RALLY)
            || FindDuplicatedRallyMarch(march))
            return;
        known.Troops = Stage.Templates.Create<MarchTroops>("Troops", mTileMap.Node);
        known.Troops?.Go(known);
        Lead(known);
    }

    void Lead(MarchInfomation known)
    {
        var (from, to) = (known.marchInfo.start_loc!, known.marchInfo.target_loc!);
        known.Troops?.Lead(WayEnd(from, to), WayEnd(to, from), ColourOf(known.marchInfo));
    }

    /// <summary>A castle has come into view: ways that begin or end there do so before its walls.</summary>
    void LeadAround(MapCell castle)
    {
        foreach (var known in mDicMarchInfo.Values)
            if (MapCell.Of(known.marchInfo.start_loc!.tile_x, known.marchInfo.start_loc.tile_y) == castle
                || MapCell.Of(known.marchInfo.target_loc!.tile_x, known.marchInfo.target_loc.tile_y) == castle)
                Lead(known);
    }

    /// <summary>Where a way begins or ends: a castle before its walls, anything else in its middle.</summary>
    Vector3 WayEnd(LOCATION_INFO place, LOCATION_INFO other)
    {
        if (GetFieldObject(place.tile_x, place.tile_y) is not { obj_type: FieldKingdomObject.OBJECT_TYPE.KINGDOM } castle)
            return CellPosition(place.tile_x, place.tile_y);
        var p = MiddleOf(castle);
        var cell = new Vector2(mTileMap.TileSize.X, mTileMap.TileSize.Y * 2);
        var way = CellPosition(other.tile_x, other.tile_y) - p;
        var side = new Vector2(way.X, way.Y) / cell;
        // The towers rise over what lies behind: who comes from there goes around them.
        side = side.Y > 0 ? new(MathF.CopySign(1, side.X), 0) : Ease.Unit(side);
        return p + new Vector3(side * cell * (CastleReach + BesideTowers * side.X * side.X), 0);
    }

    Vector3 MiddleOf(FieldKingdomObject castle)
    {
        var p = CellPosition(castle.Cell.X, castle.Cell.Y);
        return p with { Y = p.Y - mTileMap.TileSize.Y / 2 };
    }

    /// <summary>What troops strike at who have come to the end of a way, and from which side: a castle's front walls, anything else where it stands.</summary>
    internal (Vector3 Target, float Way) StruckFrom(Vector2 end, float way, FieldKingdomObject? target)
    {
        if (target is not { obj_type: FieldKingdomObject.OBJECT_TYPE.KINGDOM }) return (new(end, 0), way);
        const float foot = 1.8f, down = 0.7f;
        var p = MiddleOf(target);
        var side = Ease.Unit(end - new Vector2(p.X, p.Y));
        side = Ease.Unit(side with { Y = MathF.Min(side.Y, -down) });
        return (p + new Vector3(side * new Vector2(foot, foot / 2), 0), MathF.Atan2(-side.Y, -side.X));
    }

    static bool IsFriend(DOMINION_BRIEF_INFO? lord) => FieldKingdomObject.RelationOf(lord) != FieldKingdomObject.Relation.other;

    static Colour ColourOf(MARCH_INFO march) => IsFriend(march.start_dominion_info) ? own : IsFriend(march.target_dominion_info) ? enemy : Colour.White;
}
