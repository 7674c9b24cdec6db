using Rules;

namespace Tavrin;

/// <summary>What stands on the map, found by cell: two tiles share each, and a castle covers four.</summary>
public sealed partial class GameFieldManager
{
    readonly Dictionary<MapCell, FieldKingdomObject> standing = [];

    /// <summary>The shown castles, resource tiles, monsters and world trees, in the order they came.</summary>
    public List<FieldKingdomObject> mListKingdom { get; } = [];

    public FieldKingdomObject? GetFieldObject(int x, int y) => standing.GetValueOrDefault(MapCell.Of(x, y));

    public FieldKingdomObject? GetFieldObject(LOCATION_INFO location) =>
        GetFieldObject(location.tile_x, location.tile_y) is { } shown && shown.FieldTile.location!.empire_code == location.empire_code ? shown : null;

    public FieldKingdomObject? GetFieldObject(ulong object_UID)
    {
        foreach (var shown in mListKingdom) if (shown.Uid == object_UID) return shown;
        return null;
    }

    /// <summary>The record of what covers a tile; none on free ground.</summary>
    public FIELD_OBJECT_INFO? GetFieldObjectInfo(int x, int y) => ObjectOver(MapCell.Of(x, y))?.FieldTile;

    /// <summary>What stands on a cell, or the castle that reaches over it.</summary>
    internal FieldKingdomObject? ObjectOver(MapCell cell)
    {
        foreach (var place in cell.CastlesOver)
            if (standing.TryGetValue(place, out var shown) && (place == cell || shown.obj_type == FieldKingdomObject.OBJECT_TYPE.KINGDOM)) return shown;
        return null;
    }

    /// <summary>Whether something stands, rises or flows there, so that nothing else can be put on it.</summary>
    public bool IsLocationFieldObject(int x, int y)
    {
        var cell = MapCell.Of(x, y);
        return cell.IsOnMap && (ObjectOver(cell) != null || scenery.IsClosed(cell));
    }

    /// <summary>Nobody marches to another continent, nor moves there with his carts.</summary>
    internal static bool IsAbroad(FIELD_OBJECT_INFO tile) => tile.location is { } at && !MapCell.Of(at.tile_x, at.tile_y).IsOnMap;

    /// <summary>Whether a castle can reach over a cell. Woods make way for it; rock and water do not, nor does another continent.</summary>
    internal bool IsFreeForCastle(MapCell cell) => cell.IsOnMap && !IsLocationFieldObject(cell.X, cell.Y);

    public bool CanHoldCastle(LOCATION_INFO place) => MapCell.Of(place.tile_x, place.tile_y).HoldsCastle(IsFreeForCastle);

    internal bool IsCastle(MapCell cell) => standing.TryGetValue(cell, out var shown) && shown.obj_type == FieldKingdomObject.OBJECT_TYPE.KINGDOM;

    void Enter(FieldKingdomObject shown, MapCell cell)
    {
        standing[cell] = shown;
        mListKingdom.Add(shown);
        foreach (var covered in cell.Footprint(shown.FieldTile.object_code)) scenery.Cover(covered);
        if (shown.obj_type == FieldKingdomObject.OBJECT_TYPE.KINGDOM)
        {
            scenery.Till(cell);
            if (kingdomMove != null && cell == HomeCell) shown.Fade(true);
            shown.OpenGate(scenery.IsWater(Countryside.BeforeGate(cell)));
        }
        NoteChange(shown);
    }

    static MapCell HomeCell => MapCell.Of(Home.tile_x, Home.tile_y);

    /// <summary>While the player carries his castle elsewhere, it and its fields are but a shadow where they are now.</summary>
    internal void FadeHome(bool faded)
    {
        GetFieldObject(Home)?.Fade(faded);
        scenery.FadeFields(faded ? HomeCell : null);
    }

    /// <summary>Takes an object off the map and gives the woods it stood on back.</summary>
    void Remove(FieldKingdomObject shown)
    {
        if (!mListKingdom.Remove(shown)) return;
        var cell = shown.Cell;
        standing.Remove(cell);
        if (panel_tile?.Field_object_uid == shown.Uid) DestoryPanelTile();
        foreach (var covered in cell.Footprint(shown.FieldTile.object_code)) if (ObjectOver(covered) == null) scenery.Uncover(covered);
        if (shown.obj_type == FieldKingdomObject.OBJECT_TYPE.KINGDOM) scenery.Till(cell);
        NoteChange(shown);
        Singleton<ObjectPools>.Instance?.Despawn(shown.Node, shown.FieldTile.object_code);
    }

    /// <summary>The player's own training monster of the first steps.</summary>
    public static FieldKingdomObject? GetMyTrainingMonster() => Instance?.mListKingdom.Find(static o =>
        o.FieldTile is { object_code: FieldObjectCode.TrainingMonster, state: not 0 } tile && tile.occupy_dominion_info?.uid == Me.mUID);

    /// <summary>The free resource tile next to the player's castle.</summary>
    /// <param name="least">What must be left there.</param>
    public static FieldKingdomObject? SearchNearByResource(long least = 0) =>
        Nearest(tile => tile.object_code is >= FieldObjectCode.FirstResource and < FieldObjectCode.GoldMine && tile.state != 0
            && tile.occupy_dominion_info is not { uid: not 0 } && UIMarchTarget.Left(tile) >= least);

    /// <summary>The monster next to the player's castle, of the lowest level in sight: that is the one a beginner can beat.</summary>
    public static FieldKingdomObject? SearchNearByMonster()
    {
        var monsters = (Instance?.mListKingdom ?? []).Where(static o => o.obj_type == FieldKingdomObject.OBJECT_TYPE.MONSTER
            && o.FieldTile.object_code != FieldObjectCode.TrainingMonster).ToList();
        int weakest = monsters.Count > 0 ? monsters.Min(static o => o.FieldTile.level) : 0;
        return Nearest(tile => tile.level == weakest && monsters.Exists(o => o.FieldTile == tile));
    }

    static FieldKingdomObject? Nearest(Func<FIELD_OBJECT_INFO, bool> fits) => Instance?.mListKingdom.Where(o => fits(o.FieldTile))
        .MinBy(static o => Math.Abs(o.FieldTile.location!.tile_x - Home.tile_x) + Math.Abs(o.FieldTile.location.tile_y - Home.tile_y));

    /// <summary>Brings an object into view and opens its pop-up.</summary>
    public void PointOut(FieldKingdomObject shown)
    {
        var place = shown.FieldTile.location!;
        CenterTile(place.tile_x, place.tile_y);
        ShowPanelTileInfo(shown.FieldTile);
    }
}
