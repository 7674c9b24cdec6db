using Rules;

namespace Tavrin;

/// <summary>
/// The woods, mountains and waters around the view. They come from the base map, section by section, a few in each frame;
/// what the server puts on a cell takes their place as long as it stands there.
/// </summary>
sealed class FieldScenery(GameFieldManager map)
{
    public const int PerFrame = 40;

    readonly Dictionary<MapSection, Dictionary<MapCell, FieldKingdomObject>> sections = [];
    readonly Queue<(MapSection Section, MapsPool.MAP_DATA Cell)> queue = [];
    readonly List<MapSection> left = [];

    public int Waiting => queue.Count;

    /// <summary>Lets go of sections that are out of reach and has the new ones laid.</summary>
    public void Surround(MapSection middle)
    {
        foreach (var section in sections.Keys) if (!section.Touches(middle)) left.Add(section);
        foreach (var section in left)
        {
            foreach (var thing in sections[section].Values) Despawn(thing);
            sections.Remove(section);
        }
        left.Clear();
        foreach (var section in middle.Block)
        {
            if (sections.ContainsKey(section) || GameFieldManager.ContinentOf(section) == null) continue;
            sections[section] = [];
            foreach (var cell in BaseMap(section)) queue.Enqueue((section, cell));
        }
    }

    static List<MapsPool.MAP_DATA> BaseMap(MapSection section) =>
        GameManagerContainer.Instance.ResourceManager.GetMapsPool().GetBaseMap(section.Number) ?? [];

    public void Lay(int most)
    {
        for (int i = 0; i < most && queue.TryDequeue(out var next);)
            if (sections.TryGetValue(next.Section, out var laid) && Lay(next.Section, laid, next.Cell)) i++;
    }

    bool Lay(MapSection section, Dictionary<MapCell, FieldKingdomObject> laid, MapsPool.MAP_DATA data)
    {
        var (left, top) = section.Continent;
        // The row's end tile lies on no continent.
        if (data.x >= WorldMap.Width) return false;
        var cell = MapCell.Of(data.x + left, data.y + top);
        if (laid.ContainsKey(cell) || map.ObjectOver(cell) != null || map.Spawn($"fo_{data.code}", data.code, cell.X, cell.Y) is not { } thing) return false;
        thing.SetScenery(data.code, cell);
        laid.Add(cell, thing);
        return true;
    }

    /// <summary>Something stands on the cell now.</summary>
    public void Cover(MapCell cell)
    {
        if (sections.TryGetValue(MapSection.Of(cell.X, cell.Y), out var laid) && laid.Remove(cell, out var thing)) Despawn(thing);
    }

    /// <summary>The cell is free again: what grows there comes back.</summary>
    public void Uncover(MapCell cell)
    {
        var section = MapSection.Of(cell.X, cell.Y);
        if (sections.TryGetValue(section, out var laid) && At(cell) is { } data) Lay(section, laid, data);
    }

    /// <summary>What the base map has on a cell.</summary>
    public static MapsPool.MAP_DATA? At(MapCell cell)
    {
        var section = MapSection.Of(cell.X, cell.Y);
        var (left, top) = section.Continent;
        foreach (var data in BaseMap(section)) if (MapCell.Of(data.x + left, data.y + top) == cell) return data;
        return null;
    }

    static void Despawn(FieldKingdomObject thing) => Singleton<ObjectPools>.Instance?.Despawn(thing.Node, thing.PoolCode);
}
