/*
 * Samples cubic Bezier curves into points and measures the lines between them. GetLines takes the
 * inner points from GetPoint and the ends as given, so neighbouring curves meet exactly. A length
 * is the sum of the straight lines, which a larger count brings nearer to the curve's own.
 */
namespace Tavrin.Waypoints;

/// <summary>Cubic curves as straight lines.</summary>
public static class BezierApproximation
{
    public static Vector3 GetPoint(Vector3 point1, Vector3 handle1, Vector3 point2, Vector3 handle2, float t)
    {
        float u = 1 - t;
        return u * u * u * point1 + 3 * u * u * t * handle1 + 3 * u * t * t * handle2 + t * t * t * point2;
    }

    /// <summary>Both ends and the points between <paramref name="count"/> lines.</summary>
    public static List<Vector3> GetLines(Vector3 point1, Vector3 handle1, Vector3 point2, Vector3 handle2, int count)
    {
        var lines = new List<Vector3>(count + 1) { point1 };
        float step = 1f / count;
        // Half a step of slack keeps rounding from adding a point right before the end: count 4
        // stops below 0.875, after 0.25, 0.5 and 0.75.
        for (float t = step; t < 1 - step / 2; t += step) lines.Add(GetPoint(point1, handle1, point2, handle2, Math.Clamp(t, 0, 1)));
        lines.Add(point2);
        return lines;
    }

    public static float GetLength(List<Vector3> points)
    {
        float length = 0;
        for (int i = 1; i < points.Count; i++) length += Vector3.Distance(points[i - 1], points[i]);
        return length;
    }

    public static float GetLength(Vector3 point1, Vector3 handle1, Vector3 point2, Vector3 handle2, int count) =>
        GetLength(GetLines(point1, handle1, point2, handle2, count));
}
