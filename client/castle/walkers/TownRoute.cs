using System.Globalization;

namespace Tavrin.Waypoints;

/// <summary>
/// Lays the path of its object along the town's streets. Places are "x:y", see <see cref="TownPlace"/>; "x:y!6" is a door behind
/// which walkers stay for 6 seconds.
/// </summary>
public sealed class TownRoute : Component
{
    const float Lane = 0.12f;

    public List<string> Places { get; } = [];
    /// <summary>How far walkers stray from the middle of their lane.</summary>
    public float Spread = 0.05f;

    protected override void OnWake()
    {
        var path = Node.Get<Path>()!;
        var places = Places.ConvertAll(Read);
        for (int i = 0; i < places.Count; i++)
        {
            var (at, delay) = places[i];
            var (before, to) = (places[(i + places.Count - 1) % places.Count].At, places[(i + 1) % places.Count].At);
            // Everybody keeps to the right, so that those who come the other way have room.
            Vector2 right = Right(at, to), corner = delay > 0 ? default : Right(before, at) == right ? right : Right(before, at) + right;
            // Walkers pass in front of a row of plots or behind it: they learn which at every corner.
            int parts = Math.Max(1, (int)MathF.Ceiling(Vector2.Distance(at, to) / 2 - 0.01f));
            for (int k = 0; k < parts; k++)
                Add(path, Vector2.Lerp(at, to, (float)k / parts) + (k == 0 ? corner : right) * Lane,
                    Vector2.Lerp(at, to, (k + 0.5f) / parts), k == 0 ? delay : 0);
        }
    }

    static Vector2 Right(Vector2 from, Vector2 to) => Vector2.Normalize(new(to.Y - from.Y, from.X - to.X));

    static (Vector2 At, float Delay) Read(string place)
    {
        var parts = place.Split(':', '!');
        return (TownPlace.Read(parts[0], parts[1]), parts.Length > 2 ? float.Parse(parts[2], CultureInfo.InvariantCulture) : 0);
    }

    void Add(Path path, Vector2 at, Vector2 next, float delay)
    {
        var waypoint = Node.AddChild($"waypoint{path.WaypointsCount}");
        waypoint.Position = TownPlace.ToTown(at);
        waypoint.Add<SortingOrder>().sortingOrder = TownPlace.OrderOnStreet(next);
        if (delay > 0) waypoint.Add<DelayWaypoint>().Delay = delay;
        else (waypoint.Add<RandomWaypoint>().RadiusX, waypoint.Get<RandomWaypoint>()!.RadiusY) = (Spread, Spread / 2);
        path.Waypoints.Add(waypoint);
    }
}
