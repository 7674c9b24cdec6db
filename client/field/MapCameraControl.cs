/*
 * Eases its node each frame towards the mean place of the active targets and, while ZoomCan is
 * set, the camera's size towards what holds them. OnFrame takes the middle first, because
 * SizeAround measures from there and not from where the node has come so far.
 */
namespace Tavrin;

/// <summary>Keeps a second camera framed on its targets; without any it rests at the origin.</summary>
public sealed class MapCameraControl : Component
{
    public float m_DampTime { get; set; } = 0.2f;
    /// <summary>Room around the targets.</summary>
    public float m_ScreenEdgeBuffer { get; set; } = 4;
    public float m_MinSize { get; set; } = 6.5f;
    public bool ZoomCan { get; set; }
    public List<Node> m_Targets { get; } = [];

    Camera? m_Camera;
    /// <summary>
    /// SmoothDamp reads and updates both speeds, so they must last from frame to frame.
    /// </summary>
    float m_ZoomSpeed;
    Vector2 m_MoveVelocity;

    protected override void OnWake() => m_Camera = Node.GetInChildren<Camera>(true);

    protected override void OnFrame()
    {
        if (m_Targets.Count == 0)
        {
            // Set at once, without easing; z becomes 0 too, while the easing below keeps it.
            Node.Position = default;
            m_Camera?.OrthographicSize = 1;
            return;
        }
        var middle = Middle();
        float seconds = Stage.Clock.Delta;
        var at = Node.Position;
        Node.Position = new(Ease.SmoothDamp(at.X, middle.X, ref m_MoveVelocity.X, m_DampTime, seconds),
            Ease.SmoothDamp(at.Y, middle.Y, ref m_MoveVelocity.Y, m_DampTime, seconds), at.Z);
        if (ZoomCan && m_Camera is { } camera)
            camera.OrthographicSize = Ease.SmoothDamp(camera.OrthographicSize, SizeAround(middle, camera.Aspect), ref m_ZoomSpeed, m_DampTime, seconds);
    }

    Vector3 Middle()
    {
        var sum = Vector3.Zero;
        int count = 0;
        // Where no target is active the middle is the origin, and the node glides there.
        foreach (var target in m_Targets) if (target.ActiveInTree) (sum, count) = (sum + target.Position, count + 1);
        return count > 0 ? sum / count : default;
    }

    float SizeAround(Vector3 middle, float aspect)
    {
        float size = 0;
        foreach (var target in m_Targets)
        {
            if (!target.ActiveInTree) continue;
            var way = Vector3.Abs(target.Position - middle);
            // The size is half the view's height, so 16 aside at an aspect of 2 needs 8.
            size = MathF.Max(size, MathF.Max(way.Y, way.X / aspect));
        }
        // With the default values a reach of 8 gives 12; a reach of 2 gives 6, raised to 6.5.
        return MathF.Max(size + m_ScreenEdgeBuffer, m_MinSize);
    }
}
