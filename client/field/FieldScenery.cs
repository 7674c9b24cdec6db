using Rules;

namespace Tavrin;

/// <summary>
/// The woods, mountains and waters around the view. They come from the base map, section by section, a few in each frame;
/// what the server puts on a cell takes their place as long as it stands there.
/// </summary>
sealed class FieldScenery(GameFieldManager map)
{
    public const int PerFrame = 40;
    /// <summary>Pictures of moving water a second.</summary>
    const float Ripples = 6;
    const int Frames = 8;

    static readonly string[] lakes = Moments(Landscape.Sea), ponds = Moments(FieldObjectCode.Pond);

    readonly Landscape land = new();
    readonly Dictionary<MapSection, Dictionary<MapCell, FieldKingdomObject>> sections = [];
    // Those on a continent that is open; the others are sea.
    readonly HashSet<MapSection> open = [];
    readonly Queue<MapCell> queue = [];
    readonly List<MapSection> left = [];
    // Those of sections that were let go, with their room.
    readonly Stack<Dictionary<MapCell, FieldKingdomObject>> spare = [];
    HashSet<MapCell> faded = [];
    int ripple;

    public int Waiting => queue.Count;

    /// <summary>Lets go of sections that are out of reach and has the new ones laid.</summary>
    public void Surround(MapSection middle)
    {
        foreach (var section in sections.Keys) if (!section.Touches(middle)) left.Add(section);
        LetGo();
        foreach (var section in middle.Block)
        {
            if (sections.ContainsKey(section)) continue;
            sections.Add(section, spare.TryPop(out var laid) ? laid : []);
            if (Landscape.IsOpen(section)) open.Add(section);
            foreach (var cell in section.Cells) if (CodeAt(cell) != 0) queue.Enqueue(cell);
        }
    }

    /// <summary>Lays those sections anew that lie on a continent which has opened or closed, or beside it. False when none does.</summary>
    public bool Renew(MapSection middle)
    {
        land.Forget();
        var changed = sections.Keys.Where(section => open.Contains(section) != Landscape.IsOpen(section)).ToArray();
        left.AddRange(sections.Keys.Where(section => changed.Any(section.Touches)));
        LetGo();
        Surround(middle);
        return changed.Length > 0;
    }

    void LetGo()
    {
        foreach (var section in left)
        {
            if (!sections.Remove(section, out var laid)) continue;
            foreach (var thing in laid.Values) Despawn(thing);
            laid.Clear();
            spare.Push(laid);
            open.Remove(section);
        }
        left.Clear();
    }

    public void Lay(int most)
    {
        for (int i = 0; i < most && queue.TryDequeue(out var cell);) if (Lay(cell)) i++;
    }

    /// <summary>Open ground is not empty: people live there.</summary>
    int CodeAt(MapCell cell) => land.At(cell) is not 0 and var code ? code : Countryside.At(cell, map);

    bool Lay(MapCell cell)
    {
        if (!sections.TryGetValue(MapSection.Of(cell.X, cell.Y), out var laid) || laid.ContainsKey(cell)) return false;
        int code = CodeAt(cell);
        if (code == 0 || map.ObjectOver(cell) != null || IsClearing(cell, code) || map.Spawn(Landscape.NameOf(code), code, cell.X, cell.Y) is not { } thing)
            return false;
        thing.SetScenery(code, cell, land);
        if (code == FieldObjectCode.Meadow && faded.Contains(cell)) thing.Fade(true);
        laid.Add(cell, thing);
        return true;
    }

    /// <summary>No trees hide what stands behind them, and no windmill grows out of what stands before it.</summary>
    bool IsClearing(MapCell cell, int code) => Landscape.IsWood(code) && IsBuiltOn(cell.Behind) || code == FieldObjectCode.Copse && IsBuiltOn(cell.InFront);

    bool IsBuiltOn(CellsBeside cells)
    {
        foreach (var cell in cells) if (map.ObjectOver(cell) != null) return true;
        return false;
    }

    /// <summary>Something stands on the cell now.</summary>
    public void Cover(MapCell cell)
    {
        Clear(cell);
        foreach (var near in cell.InFront) if (Landscape.IsWood(CodeAt(near))) Clear(near);
        foreach (var far in cell.Behind) if (CodeAt(far) == FieldObjectCode.Copse) Clear(far);
    }

    /// <summary>A castle has come or gone, and its fields with it.</summary>
    public void Till(MapCell castle)
    {
        foreach (var cell in Countryside.FieldsOf(castle))
        {
            if (land.At(cell) != 0) continue;
            Clear(cell);
            Lay(cell);
        }
    }

    /// <summary>The fields of a castle that is being carried elsewhere fade with it; without one all are as they were.</summary>
    public void FadeFields(MapCell? castle)
    {
        FadeFields(false);
        faded = castle is { } home ? [.. Countryside.FieldsOf(home)] : [];
        FadeFields(true);
    }

    void FadeFields(bool fade)
    {
        foreach (var cell in faded)
            if (At(cell) is { FieldTile.object_code: FieldObjectCode.Meadow } field) field.Fade(fade);
    }

    FieldKingdomObject? At(MapCell cell) => sections.GetValueOrDefault(MapSection.Of(cell.X, cell.Y))?.GetValueOrDefault(cell);

    void Clear(MapCell cell)
    {
        if (sections.TryGetValue(MapSection.Of(cell.X, cell.Y), out var laid) && laid.Remove(cell, out var thing)) Despawn(thing);
    }

    /// <summary>The cell is free again: what grows there and around it comes back.</summary>
    public void Uncover(MapCell cell)
    {
        Lay(cell);
        foreach (var near in cell.InFront) Lay(near);
        foreach (var far in cell.Behind) Lay(far);
    }

    /// <summary>Nothing can be put on rock and water.</summary>
    public bool IsClosed(MapCell cell) => land.At(cell) >= FieldObjectCode.FirstRock;

    /// <summary>How much a march would rather go around a cell: what is built or grows there, rock, and water most of all.</summary>
    public float HardshipAt(MapCell cell) => CodeAt(cell) switch
    {
        0 => 0,
        FieldObjectCode.Meadow => 0.5f,
        FieldObjectCode.Copse => 2,
        var code => Landscape.IsWater(code) ? 14 : Landscape.IsRock(code) ? 10 : 3,
    };

    public bool IsWater(MapCell cell) => Landscape.IsWater(land.At(cell));

    /// <summary>Moves the waters.</summary>
    public void Flow(double time)
    {
        int now = (int)(time * Ripples);
        if (now == ripple) return;
        ripple = now;
        var (lake, reeds) = (Moment(lakes, now), Moment(ponds, now));
        foreach (var section in sections.Values)
            foreach (var thing in section.Values) thing.Water?.Show(thing.FieldTile.object_code == Landscape.Sea ? lake : reeds);
    }

    static Picture? Moment(string[] pictures, int now) => Game.Stage.Assets.Picture(pictures[now % Frames]);

    static string[] Moments(int code) => [Landscape.NameOf(code), .. Enumerable.Range(1, Frames - 1).Select(frame => $"fo_{code}_{frame}")];

    static void Despawn(FieldKingdomObject thing) => Singleton<ObjectPools>.Instance?.Despawn(thing.Node, thing.FieldTile.object_code);
}
