namespace Tavrin.Waypoints;

/// <summary>
/// Waypoints in order, joined by straight lines or curves. Each mover gets its own copy of the places, so that random
/// waypoints spread a crowd, and its own part: the stretch it walks now.
/// </summary>
public sealed class Path : Component
{
    const float CurveLead = 0.001f;

    readonly Dictionary<WaypointsMover, List<Vector3>> _moversParts = [];
    readonly Dictionary<WaypointsMover, Dictionary<int, Vector3>> _capturedPositions = [];

    /// <summary>The first handle of each waypoint, in the waypoint's own space; the second is its mirror image.</summary>
    public readonly List<Vector3> BezierPoints = [];
    public readonly List<Node> Waypoints = [];
    public bool IsCurved;
    /// <summary>Lines to a curve.</summary>
    public int LinesCount = 25;
    public bool IsClosed;

    public int WaypointsCount => Waypoints.Count;

    public Vector3 GetHandle1(int index) => Waypoints[index].ToWorld(BezierPoints[index]);
    public Vector3 GetHandle2(int index) => 2 * Waypoints[index].Position - GetHandle1(index);
    public void SetHandle1(int index, Vector3 position) => BezierPoints[index] = Waypoints[index].ToLocal(position);

    public Vector3 GetHandle1(WaypointsMover mover, int index) => Moved(mover, index) + GetHandle1(index);
    public Vector3 GetHandle2(WaypointsMover mover, int index) => Moved(mover, index) + GetHandle2(index);

    Vector3 Moved(WaypointsMover mover, int index) => Captured(mover, index) - Waypoints[index].Position;

    Vector3 Captured(WaypointsMover mover, int index) =>
        _capturedPositions.TryGetValue(mover, out var own) && own.TryGetValue(index, out var place) ? place : CapturePosition(mover, index);

    /// <summary>Gives the mover its spot of a waypoint, another one each time where the waypoint is random.</summary>
    public Vector3 CapturePosition(WaypointsMover mover, int index)
    {
        if (!_capturedPositions.TryGetValue(mover, out var own)) _capturedPositions[mover] = own = [];
        return own[index] = Waypoints[index].Get<RandomWaypoint>()?.GenerateRandomPoint() ?? Waypoints[index].Position;
    }

    public void StartNextPart(WaypointsMover mover, int fromInd, int toInd, bool isForward)
    {
        CapturePosition(mover, toInd);
        _moversParts[mover] = Part(mover, fromInd, toInd, isForward);
        ClearDestroyedMovers();
    }

    List<Vector3> Part(WaypointsMover mover, int from, int to, bool isForward)
    {
        Vector3 a = Captured(mover, from), b = Captured(mover, to);
        if (!IsCurved) return [a, b];
        return isForward
            ? BezierApproximation.GetLines(a, GetHandle1(mover, from), b, GetHandle2(mover, to), LinesCount)
            : BezierApproximation.GetLines(a, GetHandle2(mover, from), b, GetHandle1(mover, to), LinesCount);
    }

    public float GetLength(WaypointsMover mover, int fromInd, int toInd, bool isForward) =>
        BezierApproximation.GetLength(Part(mover, fromInd, toInd, isForward));

    /// <summary>The place after that share of the mover's part.</summary>
    public Vector3 GetPoint(WaypointsMover mover, float time)
    {
        var part = _moversParts[mover];
        if (!IsCurved) return part[0] + Ease.Unit(part[1] - part[0]) * (Vector3.Distance(part[0], part[1]) * time);
        float way = (time - CurveLead) * BezierApproximation.GetLength(part);
        for (int i = 1; i < part.Count; i++)
        {
            float length = Vector3.Distance(part[i - 1], part[i]);
            if (way <= length) return part[i - 1] + Ease.Unit(part[i] - part[i - 1]) * way;
            way -= length;
        }
        throw new InvalidOperationException($"Get point error for time:{time}, remainedLength: {way}");
    }

    public void ClearDestroyedMovers()
    {
        foreach (var mover in _capturedPositions.Keys) if (mover.Destroyed) _capturedPositions.Remove(mover);
        foreach (var mover in _moversParts.Keys) if (mover.Destroyed) _moversParts.Remove(mover);
    }

    public bool HasDelay(int index) => Waypoints[index].Get<DelayWaypoint>() != null;
    public float GetDelay(int index) => Waypoints[index].Get<DelayWaypoint>()?.Delay ?? 0;
    public bool GetDelayEachCheck(int index) => Waypoints[index].Get<DelayWaypoint>()?.eachDelay ?? false;
    public bool HasSort(int index) => Waypoints[index].Get<SortingOrder>() != null;
    public int GetSort(int index) => Waypoints[index].Get<SortingOrder>()?.sortingOrder ?? 0;

    /// <summary>0 also for an object that is no waypoint of this path.</summary>
    public int GetIndex(Node? waypoint) => Math.Max(0, waypoint == null ? 0 : Waypoints.IndexOf(waypoint));

    /// <summary>The whole path, for drawing.</summary>
    public List<Vector3> GetPoints()
    {
        var points = new List<Vector3>();
        if (!IsCurved)
        {
            points.AddRange(Waypoints.Select(static w => w.Position));
            if (IsClosed && points.Count > 0) points.Add(points[0]);
            return points;
        }
        for (int i = 0; i < (IsClosed ? Waypoints.Count : Waypoints.Count - 1); i++)
        {
            int next = (i + 1) % Waypoints.Count;
            if (points.Count > 0) points.RemoveAt(points.Count - 1);
            points.AddRange(BezierApproximation.GetLines(Waypoints[i].Position, GetHandle1(i), Waypoints[next].Position, GetHandle2(next), LinesCount));
        }
        return points;
    }
}
