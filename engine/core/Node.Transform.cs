namespace Engine;

/// <summary>Where the object stands: local numbers, and the world place that follows from its parents.</summary>
public sealed partial class Node
{
    private Vector3 _position;
    private Quaternion _rotation = Quaternion.Identity;
    private Vector3 _scale = Vector3.One;
    private Matrix4x4 _world = Matrix4x4.Identity;
    private bool _stale = true;

    /// <summary>Grows with every change of the world place; drawn things compare it to keep what they computed.</summary>
    public int PlaceVersion { get; private set; }

    public Vector3 LocalPosition
    {
        get => _position;
        set { if (_position != value) { _position = value; Moved(); } }
    }

    public Quaternion LocalRotation
    {
        get => _rotation;
        set { if (_rotation != value) { _rotation = value; Moved(); } }
    }

    public Vector3 LocalScale
    {
        get => _scale;
        set { if (_scale != value) { _scale = value; Moved(); } }
    }

    /// <summary>Degrees about x, y and z; z turns anticlockwise on the screen.</summary>
    public Vector3 LocalAngles
    {
        get => Turn.ToAngles(_rotation);
        set => LocalRotation = Turn.FromAngles(value);
    }

    public Vector3 Angles
    {
        get => Turn.ToAngles(Rotation);
        set => Rotation = Turn.FromAngles(value);
    }

    public Vector3 Position
    {
        get => World.Translation;
        set => LocalPosition = Parent == null ? value : Parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get => Parent == null ? _rotation : Quaternion.Normalize(Parent.Rotation * _rotation);
        set => LocalRotation = Parent == null ? value : Quaternion.Normalize(Quaternion.Inverse(Parent.Rotation) * value);
    }

    public Vector3 WorldScale => Parent == null ? _scale : Parent.WorldScale * _scale;

    public ref readonly Matrix4x4 World
    {
        get
        {
            if (_stale)
            {
                _world = _rotation.IsIdentity
                    ? new Matrix4x4(_scale.X, 0, 0, 0, 0, _scale.Y, 0, 0, 0, 0, _scale.Z, 0, _position.X, _position.Y, _position.Z, 1)
                    : Matrix4x4.CreateScale(_scale) * Matrix4x4.CreateFromQuaternion(_rotation) * Matrix4x4.CreateTranslation(_position);
                if (Parent != null) _world *= Parent.World;
                _stale = false;
            }
            return ref _world;
        }
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);

    /// <summary>A flat object (scale 0 along an axis) answers 0 on that axis.</summary>
    public Vector3 ToLocal(Vector3 world)
    {
        if (Matrix4x4.Invert(World, out var inverse)) return Vector3.Transform(world, inverse);
        var p = Parent == null ? world : Parent.ToLocal(world);
        p = Vector3.Transform(p - _position, Quaternion.Inverse(_rotation));
        return new(_scale.X == 0 ? 0 : p.X / _scale.X, _scale.Y == 0 ? 0 : p.Y / _scale.Y, _scale.Z == 0 ? 0 : p.Z / _scale.Z);
    }

    private void Moved()
    {
        PlaceVersion++;
        if (_stale) return;
        MovedInTree();
    }

    /// <summary>Below an object whose place nobody read since it last moved, nobody read any either.</summary>
    private void MovedInTree()
    {
        if (_stale) return;
        _stale = true;
        PlaceVersion++;
        foreach (var c in _children) c.MovedInTree();
    }
}

/// <summary>Turns in degrees to quaternions and back.</summary>
public static class Turn
{
    private const float Degree = MathF.PI / 180;

    public static Quaternion FromAngles(Vector3 a) => a == default
        ? Quaternion.Identity
        : Quaternion.CreateFromYawPitchRoll(a.Y * Degree, a.X * Degree, a.Z * Degree);

    public static Vector3 ToAngles(Quaternion q)
    {
        float x = MathF.Asin(Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1));
        float y = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
        float z = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        return new(Positive(x), Positive(y), Positive(z));
    }

    private static float Positive(float radians)
    {
        float d = radians / Degree;
        return d < -0.0001f ? d + 360 : d;
    }
}
