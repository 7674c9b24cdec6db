namespace Engine;

/// <summary>Turns its object for as long as it is shown.</summary>
public sealed class UITurn : Component
{
    /// <summary>Degrees per second, anticlockwise.</summary>
    public float Speed { get; set; } = 90;

    protected override void OnFrame() => Node.LocalAngles += new Vector3(0, 0, Speed * Stage.Clock.RealDelta);
}
