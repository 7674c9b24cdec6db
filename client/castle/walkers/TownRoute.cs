using System.Globalization;

namespace Tavrin.Waypoints;

/// <summary>
/// Lays the path of its object along the town's streets. Places are "x:y", counted in half plots from the middle of the town, x
/// to the lower left and y to the lower right; "x:y!6" is a door behind which walkers stay for 6 seconds.
/// </summary>
public sealed class TownRoute : Component
{
    const float HalfPlotX = 1.312f, HalfPlotY = 0.656f, OrdersPerRow = 2, AboveBuildings = 11;
    static readonly Vector3 s_middle = new(15.36f, -19.38f, 0);

    public List<string> Places { get; } = [];
    /// <summary>How far walkers keep from each other.</summary>
    public float Spread = 0.2f;

    protected override void OnWake()
    {
        var path = Node.Get<Path>()!;
        var places = Places.ConvertAll(Read);
        for (int i = 0; i < places.Count; i++)
        {
            var (at, delay) = places[i];
            var to = places[(i + 1) % places.Count].At;
            // Walkers pass in front of a row of plots or behind it: they learn which at every corner.
            int parts = Math.Max(1, (int)MathF.Ceiling(Vector2.Distance(at, to) / 2 - 0.01f));
            for (int k = 0; k < parts; k++)
                Add(path, Vector2.Lerp(at, to, (float)k / parts), Vector2.Lerp(at, to, (k + 0.5f) / parts), k == 0 ? delay : 0);
        }
    }

    static (Vector2 At, float Delay) Read(string place)
    {
        float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
        var parts = place.Split(':', '!');
        return (new(Number(parts[0]), Number(parts[1])), parts.Length > 2 ? Number(parts[2]) : 0);
    }

    static Vector3 ToTown(Vector2 p) => s_middle + new Vector3((p.Y - p.X) * HalfPlotX, -(p.X + p.Y) * HalfPlotY, 0);

    void Add(Path path, Vector2 at, Vector2 next, float delay)
    {
        var waypoint = Node.AddChild($"waypoint{path.WaypointsCount}");
        waypoint.Position = ToTown(at);
        int row = (int)(-ToTown(next).Y - HalfPlotY + 0.01f);
        waypoint.Add<SortingOrder>().sortingOrder = (int)(row * OrdersPerRow + AboveBuildings);
        if (delay > 0) waypoint.Add<DelayWaypoint>().Delay = delay;
        else (waypoint.Add<RandomWaypoint>().RadiusX, waypoint.Get<RandomWaypoint>()!.RadiusY) = (Spread, Spread / 2);
        path.Waypoints.Add(waypoint);
    }
}
