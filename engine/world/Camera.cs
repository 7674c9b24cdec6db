namespace Engine;

/// <summary>
/// A view of the world along its object's +z. Screen points are 1920 by 1080 with the origin at the lower left;
/// viewport points run from 0 to 1.
/// </summary>
public sealed class Camera : Component
{
    private const float HalfWidth = Canvas.Width / 2, HalfHeight = Canvas.Height / 2;

    public bool Orthographic { get; set; } = true;
    /// <summary>Half the height it shows, in world units.</summary>
    public float OrthographicSize { get; set; } = 5.4f;
    /// <summary>Degrees from the lower to the upper edge, when not orthographic.</summary>
    public float FieldOfView { get; set; } = 50;
    public float Near { get; set; } = 0.1f;
    public float Far { get; set; } = 1000;
    public float Aspect => Canvas.Width / Canvas.Height;
    /// <summary>Cameras draw from the lowest depth to the highest.</summary>
    public int Depth { get; set; }
    /// <summary>One bit for each render layer it draws.</summary>
    public ulong Mask { get; set; } = ulong.MaxValue;

    /// <summary>The same as names with commas between them; empty means all.</summary>
    public string Shows
    {
        get => Mask == ulong.MaxValue ? "" : string.Join(',', Enumerable.Range(0, 64).Where(Draws).Select(Engine.Layers.Name));
        set => Mask = value.Length == 0 ? ulong.MaxValue
            : value.Split(',').Aggregate(0ul, static (mask, name) => mask | 1ul << Engine.Layers.Number(name));
    }

    /// <summary>Below a widget root: it draws widgets and effects among them, nothing of the world.</summary>
    internal bool OnScreen { get; set; }

    public bool Draws(int layer) => (Mask >> layer & 1) != 0;

    /// <summary>Screen points per world unit at a distance in front of the camera.</summary>
    private float Zoom(float distance) =>
        Orthographic ? HalfHeight / OrthographicSize : HalfHeight / (MathF.Tan(FieldOfView * MathF.PI / 360) * distance);

    private Vector3 ToView(Vector3 world)
    {
        var turn = Node.Rotation;
        return turn.IsIdentity ? world - Node.Position : Vector3.Transform(world - Node.Position, Quaternion.Conjugate(turn));
    }

    /// <returns>The screen point; z is the distance in front of the camera, negative behind it.</returns>
    public Vector3 WorldToScreen(Vector3 world)
    {
        var v = ToView(world);
        float zoom = Zoom(MathF.Abs(v.Z) < 1e-4f ? 1e-4f : v.Z);
        return new(HalfWidth + v.X * zoom, HalfHeight + v.Y * zoom, v.Z);
    }

    public Vector3 WorldToViewport(Vector3 world) => WorldToScreen(world) / new Vector3(Canvas.Width, Canvas.Height, 1);

    /// <param name="screen">Its z is the distance in front of the camera; it matters to a perspective camera only.</param>
    public Vector3 ScreenToWorld(Vector3 screen)
    {
        float zoom = Zoom(screen.Z);
        var v = new Vector3((screen.X - HalfWidth) / zoom, (screen.Y - HalfHeight) / zoom, screen.Z);
        return Node.Position + Vector3.Transform(v, Node.Rotation);
    }

    /// <summary>The point of the plane z = <paramref name="z"/> that is seen there.</summary>
    public Vector3 ScreenToPlane(Vector2 screen, float z = 0) =>
        ScreenToRay(screen).At(z) ?? ScreenToWorld(new(screen, z - Node.Position.Z));

    public Ray ScreenToRay(Vector2 screen)
    {
        var near = ScreenToWorld(new(screen, Near));
        return new(near, Ease.Unit(ScreenToWorld(new(screen, Near + 1)) - near));
    }

    /// <summary>
    /// Maps an object's own x and y to the canvas (y down); false when it is behind the camera or too far. Flat objects
    /// that face the camera come out exact, tilted ones as seen from afar.
    /// </summary>
    public bool ToCanvas(in Matrix4x4 world, out Matrix3x2 map)
    {
        var turn = _turn;
        var o = world.Translation - _eye;
        Vector3 x = new(world.M11, world.M12, world.M13), y = new(world.M21, world.M22, world.M23);
        if (!turn.IsIdentity)
        {
            o = Vector3.Transform(o, turn);
            x = Vector3.Transform(x, turn);
            y = Vector3.Transform(y, turn);
        }
        if (o.Z < Near || o.Z > Far)
        {
            map = default;
            return false;
        }
        float k = Orthographic ? _zoom : _zoom / o.Z;
        map = new(x.X * k, -x.Y * k, y.X * k, -y.Y * k, HalfWidth + o.X * k, HalfHeight - o.Y * k);
        return true;
    }

    private Vector3 _eye;
    private Quaternion _turn;
    private float _zoom;

    /// <summary>Takes the camera's place for the drawing that follows.</summary>
    internal void Prepare()
    {
        _eye = Node.Position;
        _turn = Quaternion.Conjugate(Node.Rotation);
        _zoom = Zoom(1);
    }
}

/// <summary>A half-line in the world.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    /// <summary>Where it meets the plane of that z; none when it never does.</summary>
    public Vector3? At(float z)
    {
        float t = (z - Origin.Z) / Direction.Z;
        return float.IsFinite(t) && t >= 0 ? Origin + Direction * t : null;
    }
}
