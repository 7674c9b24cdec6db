namespace Tavrin;

/// <summary>
/// Keeps the names on the map apart: where two would run into each other, or into a bar of the screen, the less important one
/// is cut to its level or goes.
/// </summary>
sealed class MapNames(GameFieldManager map)
{
    /// <summary>Between names, in map units.</summary>
    const float Gap = 0.06f;

    readonly List<Rect> taken = [];
    readonly List<FieldKingdomObject> shown = [];
    List<Rect> bars = [];

    /// <summary>Bars may have come or gone.</summary>
    public void Refresh() => bars = UIManager.instance?.Covered() ?? [];

    public void Arrange(Camera camera)
    {
        taken.Clear();
        foreach (var bar in bars)
        {
            Vector3 low = camera.ScreenToPlane(new(bar.X, bar.Y)), high = camera.ScreenToPlane(new(bar.Right, bar.Top));
            taken.Add(new(low.X, low.Y, high.X - low.X, high.Y - low.Y));
        }
        shown.Clear();
        foreach (var thing in map.mListKingdom) if (thing.Node.Active) shown.Add(thing);
        // Always in the same order, so that no name flickers while the view moves.
        shown.Sort(static (a, b) => a.Importance != b.Importance ? b.Importance.CompareTo(a.Importance) : a.Uid.CompareTo(b.Uid));
        foreach (var thing in shown)
        {
            if (Place(thing.NameBox(false))) thing.Name(true, false);
            else thing.Name(Place(thing.NameBox(true)), true);
        }
    }

    bool Place(Rect? name)
    {
        if (name is not { } box) return false;
        foreach (var other in taken)
            if (box.X < other.Right + Gap && other.X < box.Right + Gap && box.Y < other.Top && other.Y < box.Top) return false;
        taken.Add(box);
        return true;
    }
}
