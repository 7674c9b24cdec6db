using Rules;

namespace Tavrin;

/// <summary>Lays the ways of marches: out of a gate, around castles, mines and waters, and into the next gate.</summary>
public sealed partial class GameFieldManager
{
    /// <summary>From a castle's place to its gate, and from there to the end of its road.</summary>
    static readonly Vector2 gate = new(-1.15f, -0.42f), road = new(-1.9f, -0.95f);

    /// <summary>What a step costs across a castle, across anything else that stands there, and where a castle hides the troops.</summary>
    const float CastleHardship = 40, ThingHardship = 12, HiddenHardship = 4;

    // Of the way being laid; neighbouring steps ask for the same cells.
    readonly Dictionary<MapCell, float> hardships = [];
    readonly List<Vector2> changed = [];
    // Where a hundred marches come at once, most go straight for some frames.
    readonly Queue<MarchInfomation> astray = [];
    const int WaysPerFrame = 4;
    int laid;

    void Lead(MarchInfomation known)
    {
        if (known.Troops is not { } troops) return;
        var (from, to) = (known.marchInfo.start_loc!, known.marchInfo.target_loc!);
        var (start, end) = (CastleAt(from), CastleAt(to));
        MapCell first = MapCell.Of(from.tile_x, from.tile_y), last = MapCell.Of(to.tile_x, to.tile_y);
        hardships.Clear();
        bool straight = ++laid > WaysPerFrame;
        if (straight) astray.Enqueue(known);
        var way = MarchWay.Find(WayEnd(from, start), WayEnd(to, end), place => straight ? 0 : HardshipAt(place, first, last));
        if (start is { } left) way.Insert(0, GateOf(left));
        if (end is { } reached) way.Add(GateOf(reached));
        MarchWay.Round(way);
        troops.Lead(way, end != null, ColourOf(known.marchInfo));
    }

    FieldKingdomObject? CastleAt(LOCATION_INFO place) =>
        GetFieldObject(place.tile_x, place.tile_y) is { obj_type: FieldKingdomObject.OBJECT_TYPE.KINGDOM } castle ? castle : null;

    /// <summary>Where a way over land begins or ends: a castle's at the end of its road, any other in the middle of its cell.</summary>
    Vector2 WayEnd(LOCATION_INFO place, FieldKingdomObject? castle)
    {
        const float landing = 0.4f;
        if (castle == null) return Flat(CellPosition(place.tile_x, place.tile_y));
        return GateOf(castle) + road * (scenery.IsWater(Countryside.BeforeGate(castle.Cell)) ? landing : 1);
    }

    /// <summary>Whether somebody who stands there needs a raft.</summary>
    internal bool IsWater(Vector2 place) => scenery.IsWater(CellUnder(place));

    MapCell CellUnder(Vector2 place)
    {
        var (column, row) = mTileMap.CellAt(new(place, 0));
        ConvertPosTileToDB(column, row, out int x, out int y);
        return MapCell.Of(x, y);
    }

    static Vector2 GateOf(FieldKingdomObject castle) => Flat(castle.Node.Position) + gate;

    static Vector2 Flat(Vector3 place) => new(place.X, place.Y);

    float HardshipAt(Vector2 place, MapCell first, MapCell last)
    {
        var cell = CellUnder(place);
        if (hardships.TryGetValue(cell, out float known)) return known;
        return hardships[cell] = ObjectOver(cell) is not { } thing ? scenery.HardshipAt(cell) + (IsHidden(cell) ? HiddenHardship : 0)
            : thing.obj_type == FieldKingdomObject.OBJECT_TYPE.KINGDOM ? CastleHardship : cell == first || cell == last ? 0 : ThingHardship;
    }

    /// <summary>A castle's towers rise over what lies behind it.</summary>
    bool IsHidden(MapCell cell) => ObjectOver(MapCell.Of(cell.X, cell.Y + 2)) is { obj_type: FieldKingdomObject.OBJECT_TYPE.KINGDOM };

    /// <summary>Something has come or gone: ways near it are laid anew.</summary>
    void NoteChange(FieldKingdomObject shown)
    {
        if (mDicMarchInfo.Count > 0) changed.Add(Flat(shown.Node.Position));
    }

    /// <summary>Its way is still to be laid around what has been seen meanwhile.</summary>
    internal bool IsAstray(MarchInfomation march) => changed.Count > 0 || astray.Contains(march);

    void LeadAround()
    {
        if (changed.Count > 0)
            foreach (var known in mDicMarchInfo.Values)
                if (known.Troops is { } troops && !astray.Contains(known) && changed.Exists(troops.Passes)) astray.Enqueue(known);
        changed.Clear();
        laid = 0;
        while (laid < WaysPerFrame && astray.TryDequeue(out var march)) Lead(march);
    }
}
