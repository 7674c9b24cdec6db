/*
 * Fills the LineStrip of an object once, on waking, with the points of its Path or the ellipse of
 * its RandomWaypoint. Both go through Show, which does nothing where there is no LineStrip.
 */
namespace Tavrin.Waypoints;

/// <summary>Draws the path of its object.</summary>
public sealed class PathRenderer : Component
{
    internal const int Order = 10;

    protected override void OnWake()
    {
        if (Node.Get<Path>() is { } path) Show(Node, [.. path.GetPoints()]);
    }

    internal static void Show(Node n, ReadOnlySpan<Vector3> worldPoints)
    {
        if (n.Get<LineStrip>() is not { } line) return;
        var own = new Vector3[worldPoints.Length];
        // The points come in world space, but the strip gets them in the node's own.
        for (int i = 0; i < own.Length; i++) own[i] = n.ToLocal(worldPoints[i]);
        line.SortingOrder = Order;
        line.SetPoints(own);
    }
}

/// <summary>Draws the ellipse of a random waypoint.</summary>
public sealed class RandomWaypointRenderer : Component
{
    protected override void OnWake()
    {
        if (Node.Get<RandomWaypoint>() is { } random) PathRenderer.Show(Node, random.GetEllipsePoints());
    }
}
