namespace Engine;

/// <summary>A box around something, along the axes of the space it was measured in.</summary>
public readonly record struct Bounds(Vector3 Centre, Vector3 Size)
{
    public Vector3 Min => Centre - Size / 2;
    public Vector3 Max => Centre + Size / 2;
    public bool IsEmpty => Size == default;

    public static Bounds Between(Vector3 min, Vector3 max) => new((min + max) / 2, max - min);

    public static Bounds Of(Rect r) => new(new(r.Centre, 0), new(r.Width, r.Height, 0));

    /// <summary>The box around both; an empty one adds nothing.</summary>
    public Bounds With(Bounds o) => o.IsEmpty ? this : IsEmpty ? o : Between(Vector3.Min(Min, o.Min), Vector3.Max(Max, o.Max));

    /// <summary>The box around this one's corners in another space.</summary>
    public Bounds Transform(in Matrix4x4 m)
    {
        var reach = Vector3.Abs(new(m.M11, m.M12, m.M13)) * Size.X + Vector3.Abs(new(m.M21, m.M22, m.M23)) * Size.Y
            + Vector3.Abs(new(m.M31, m.M32, m.M33)) * Size.Z;
        return new(Vector3.Transform(Centre, m), reach);
    }
}
