namespace Tavrin;

/// <summary>
/// Keeps the names on the map apart: where two would run into each other, into a fight or into a bar of the screen, the less
/// important one is cut to its level or goes.
/// </summary>
sealed class MapNames(GameFieldManager map)
{
    /// <summary>Between names, in map units.</summary>
    const float Gap = 0.06f;

    /// <summary>What lies in the narrow gap between a bar and the window's upper edge is not seen either.</summary>
    const float Edge = 0.6f;

    readonly List<Rect> taken = [];
    readonly List<FieldKingdomObject> shown = [];
    List<Rect> bars = [];

    /// <summary>Bars may have come or gone.</summary>
    public void Refresh() => bars = UIManager.instance?.Covered() ?? [];

    public void Arrange(Camera camera)
    {
        if (FreeView.IsCovered)
        {
            foreach (var thing in map.mListKingdom) if (thing.Node.Active) thing.Name(false, false);
            return;
        }
        taken.Clear();
        foreach (var bar in bars)
        {
            Vector3 low = camera.ScreenToPlane(new(bar.X, bar.Y)), high = camera.ScreenToPlane(new(bar.Right, bar.Top));
            taken.Add(new(low.X, low.Y, high.X - low.X, high.Y - low.Y));
        }
        // Half a line of letters below the window's upper edge belongs to nothing in sight.
        var window = map.Stage.Canvas.Window;
        Vector3 left = camera.ScreenToPlane(new(window.X, window.Top)), right = camera.ScreenToPlane(new(window.Right, window.Top));
        taken.Add(new(left.X, left.Y - Gap, right.X - left.X, 1));
        // Letters across swords, or across a castle that is carried over them, can't be read.
        foreach (var march in map.mDicMarchInfo.Values) if (march.Troops?.Battle is { } battle) taken.Add(battle);
        if (map.kingdomMove is { } carried) taken.Add(carried.Box);
        shown.Clear();
        foreach (var thing in map.mListKingdom) if (thing.Node.Active) shown.Add(thing);
        // Always in the same order, so that no name flickers while the view moves.
        shown.Sort(static (a, b) => a.Importance != b.Importance ? b.Importance.CompareTo(a.Importance) : a.Uid.CompareTo(b.Uid));
        foreach (var thing in shown)
        {
            if (IsBehindBar(thing)) thing.Name(false, false);
            else if (Place(thing.NameBox(false))) thing.Name(true, false);
            else thing.Name(Place(thing.NameBox(true)), true);
        }
    }

    /// <summary>A name alone says nothing.</summary>
    bool IsBehindBar(FieldKingdomObject thing)
    {
        var heart = thing.Heart;
        for (int i = 0; i < bars.Count; i++)
            if (taken[i] is var bar && heart.X > bar.X && heart.X < bar.Right && heart.Y > bar.Y && heart.Y < bar.Top + Edge) return true;
        return false;
    }

    bool Place(Rect? name)
    {
        if (name is not { } box) return false;
        var free = new Rect(box.X - Gap, box.Y, box.Width + 2 * Gap, box.Height);
        foreach (var other in taken)
            if (free.Overlaps(other)) return false;
        taken.Add(box);
        return true;
    }
}
