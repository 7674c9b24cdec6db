namespace Engine;

/// <summary>The part of a world object that takes touches and rays. Switched with <see cref="Component.Enabled"/>.</summary>
public abstract class Collider : Component
{
    /// <summary>In the object's own space.</summary>
    public Vector3 Centre { get; set; }

    /// <summary>True when a point, counted from the centre in the object's own space, lies inside as seen along z.</summary>
    protected abstract bool Holds(Vector2 p);

    /// <summary>Fits it around a box of the object's own space.</summary>
    public abstract void Fit(Bounds box);

    /// <summary>Where the ray meets it, on the plane through its centre.</summary>
    public Vector3? Hit(in Ray ray)
    {
        if (ray.At(Node.ToWorld(Centre).Z) is not { } point) return null;
        var p = Node.ToLocal(point) - Centre;
        return Holds(new(p.X, p.Y)) ? point : null;
    }
}

public class BoxCollider : Collider
{
    public Vector3 Size { get; set; } = Vector3.One;

    protected override bool Holds(Vector2 p) => MathF.Abs(p.X) * 2 <= Size.X && MathF.Abs(p.Y) * 2 <= Size.Y;

    /// <summary>Keeps its own depth.</summary>
    public override void Fit(Bounds box)
    {
        Size = box.Size with { Z = Size.Z };
        Centre = box.Centre with { Z = Centre.Z };
    }
}

public sealed class SphereCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    protected override bool Holds(Vector2 p) => p.LengthSquared() <= Radius * Radius;

    public override void Fit(Bounds box)
    {
        Centre = box.Centre with { Z = 0 };
        Radius = MathF.Max(box.Size.X, box.Size.Y) / 2;
    }
}
