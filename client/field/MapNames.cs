using System.Runtime.InteropServices;

namespace Tavrin;

/// <summary>
/// Keeps the names on the map apart: where two would run into each other or into a bar of the screen, the less important one is
/// cut to its level or goes. For troops that march or fight there a name steps aside.
/// </summary>
sealed class MapNames(GameFieldManager map)
{
    /// <summary>Between names, in map units.</summary>
    const float Gap = 0.06f;

    /// <summary>What lies in the narrow gap between a bar and the window's upper edge is not seen either.</summary>
    const float Edge = 0.6f;

    /// <summary>Frames from one look for troops to the next.</summary>
    const int Rest = 10;

    /// <summary>Where a name looks for a place beside those who march over it, the nearest first.</summary>
    static readonly Vector2[] steps = [default, new(0, -0.4f), new(-0.6f, 0), new(0.6f, 0), new(-0.6f, -0.4f), new(0.6f, -0.4f), new(0, -0.8f), new(1.2f, 0)];

    /// <summary>How many of them are near enough for what is smaller than a castle.</summary>
    const int Near = 7;

    readonly List<Rect> taken = [];
    readonly List<FieldKingdomObject> shown = [];
    /// <summary>Troops in sight, with the room around them: few names lie in it.</summary>
    readonly List<(Rect Crowd, MarchTroops Troops)> marching = [];

    /// <summary>What lies over the map on the screen.</summary>
    public List<Rect> Bars { get; private set; } = [];

    /// <summary>Bars may have come or gone.</summary>
    public void Refresh() => Bars = UIManager.instance?.Covered() ?? [];

    /// <summary>Whether a part of the screen holds no name, no fight, and nothing that stands on the map.</summary>
    public bool IsClear(Rect part, Camera camera)
    {
        // Towers and trees at the edge of a picture may be hidden.
        const float body = 0.55f;
        var box = OnMap(part, camera);
        for (int i = Bars.Count; i < taken.Count; i++) if (taken[i].Overlaps(box)) return false;
        foreach (var thing in shown)
            if (thing.Picture is var p && box.Overlaps(new(p.Centre.X - p.Size.X * body / 2, p.Min.Y, p.Size.X * body, p.Size.Y))) return false;
        return !IsTrodden(box);
    }

    static Rect OnMap(Rect part, Camera camera)
    {
        Vector3 low = camera.ScreenToPlane(new(part.X, part.Y)), high = camera.ScreenToPlane(new(part.Right, part.Top));
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    public void Arrange(Camera camera)
    {
        if (FreeView.IsCovered)
        {
            foreach (var thing in map.mListKingdom) if (thing.Node.Active) thing.Name(false, false, default);
            return;
        }
        taken.Clear();
        foreach (var bar in Bars) taken.Add(OnMap(bar, camera));
        // Half a line of letters below the window's upper edge belongs to nothing in sight.
        var window = map.Stage.Canvas.Window;
        Vector3 left = camera.ScreenToPlane(new(window.X, window.Top)), right = camera.ScreenToPlane(new(window.Right, window.Top));
        taken.Add(new(left.X, left.Y - Gap, right.X - left.X, 1));
        // Letters across swords, or across a castle that is carried over them, can't be read.
        marching.Clear();
        foreach (var march in map.mDicMarchInfo.Values) if (march.Troops is { IsShown: true } troops) marching.Add((troops.Crowd, troops));
        if (map.kingdomMove is { } carried) taken.Add(carried.Box);
        map.panel_tile?.Cover(taken);
        shown.Clear();
        foreach (var thing in map.mListKingdom) if (thing.Node.Active) shown.Add(thing);
        // Always in the same order, so that no name flickers while the view moves.
        shown.Sort(static (a, b) => a.Importance != b.Importance ? b.Importance.CompareTo(a.Importance) : a.Uid.CompareTo(b.Uid));
        foreach (var thing in shown)
        {
            if (IsBehindBar(thing)) thing.Name(false, false, default);
            else if (!Place(thing, false)) Place(thing, true);
        }
    }

    /// <summary>A name alone says nothing.</summary>
    bool IsBehindBar(FieldKingdomObject thing)
    {
        var heart = thing.Heart;
        for (int i = 0; i < Bars.Count; i++)
            if (taken[i] is var bar && heart.X > bar.X && heart.X < bar.Right && heart.Y > bar.Y && heart.Y < bar.Top + Edge) return true;
        return false;
    }

    /// <param name="brief">Only the level; where there is no room for that either, nothing.</param>
    /// <returns>False where other names leave no room.</returns>
    bool Place(FieldKingdomObject thing, bool brief)
    {
        if (thing.NameBox(brief) is not { } box || !IsFree(box))
        {
            if (brief) thing.Name(false, true, default);
            return false;
        }
        bool castle = thing.obj_type == FieldKingdomObject.OBJECT_TYPE.KINGDOM;
        // A level alone keeps to its place: elsewhere it would be anybody's.
        int most = brief ? 1 : castle ? steps.Length : Near;
        for (int i = 0; i < most; i++)
        {
            var aside = box with { X = box.X + steps[i].X, Y = box.Y + steps[i].Y };
            if (i > 0 && !IsFree(aside) || IsTrodden(thing, aside, brief ? steps.Length : i)) continue;
            return Show(aside, steps[i]);
        }
        // Whose castle it is can always be read. Of others nothing is left until the troops are gone.
        if (castle) return Show(box, default);
        thing.Name(false, brief, default);
        return true;

        bool Show(Rect place, Vector2 step)
        {
            taken.Add(place);
            thing.Name(true, brief, step);
            return true;
        }
    }

    bool IsFree(Rect name)
    {
        var wide = new Rect(name.X - Gap, name.Y, name.Width + 2 * Gap, name.Height);
        foreach (var other in taken)
            if (wide.Overlaps(other)) return false;
        return true;
    }

    /// <summary>Troops are slow: each name looks out for them only now and then, and remembers which of its places they were on.</summary>
    bool IsTrodden(FieldKingdomObject thing, Rect name, int place)
    {
        if ((map.Stage.Clock.Frame + (long)thing.Uid) % Rest == 0)
            thing.Trodden = IsTrodden(name) ? thing.Trodden | 1 << place : thing.Trodden & ~(1 << place);
        return (thing.Trodden & 1 << place) != 0;
    }

    bool IsTrodden(Rect name)
    {
        foreach (ref readonly var one in CollectionsMarshal.AsSpan(marching))
            if (one.Crowd.Overlaps(name) && one.Troops.IsOn(name)) return true;
        return false;
    }
}
