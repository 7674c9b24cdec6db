namespace Tavrin.Waypoints;

// What a waypoint means to those who reach it.

/// <summary>Walkers wait here.</summary>
public sealed class DelayWaypoint : Component
{
    /// <summary>Seconds.</summary>
    public float Delay;
    /// <summary>A walker may use a wait of its own here instead, once.</summary>
    public bool eachDelay;
}

/// <summary>The place in the drawing order that walkers take from here on.</summary>
public sealed class SortingOrder : Component
{
    public int sortingOrder;
}

/// <summary>Chances to linger; open to whoever steers figures by them.</summary>
public sealed class PatrolWaypoint : Component
{
    public float StopProbability = 0.5f, StopDuration = 3, StopDurationVariation = 2;
}

/// <summary>Every walker aims for another spot of an ellipse.</summary>
public sealed class RandomWaypoint : Component
{
    public const int EllipseResolution = 25;

    public float RadiusX, RadiusY;
    /// <summary>Degrees.</summary>
    public float Rotation;

    public Vector3 GenerateRandomPoint() => At(Stage.Random.InDisc()) with { Z = 0 };

    public Vector3[] GetEllipsePoints()
    {
        var points = new Vector3[EllipseResolution + 1];
        UpdateEllipsePoints(points);
        return points;
    }

    /// <summary>The outline; its last point closes it.</summary>
    public void UpdateEllipsePoints(Vector3[] points)
    {
        for (int i = 0; i <= EllipseResolution; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / EllipseResolution);
            points[i] = At(new(cos, sin));
        }
    }

    Vector3 At(Vector2 onDisc)
    {
        var turned = Vector2.Transform(onDisc * new Vector2(RadiusX, RadiusY), Matrix3x2.CreateRotation(Rotation * MathF.PI / 180));
        return Node.Position + new Vector3(turned, 0);
    }
}
