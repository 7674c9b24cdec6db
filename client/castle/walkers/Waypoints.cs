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

/// <summary>Every walker aims for another spot of an ellipse.</summary>
public sealed class RandomWaypoint : Component
{
    public float RadiusX, RadiusY;
    /// <summary>Degrees.</summary>
    public float Rotation;

    public Vector3 GenerateRandomPoint() => At(Stage.Random.InDisc()) with { Z = 0 };

    Vector3 At(Vector2 onDisc)
    {
        var turned = Vector2.Transform(onDisc * new Vector2(RadiusX, RadiusY), Matrix3x2.CreateRotation(Rotation * MathF.PI / 180));
        return Node.Position + new Vector3(turned, 0);
    }
}
