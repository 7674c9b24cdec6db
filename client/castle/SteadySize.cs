namespace Tavrin;

/// <summary>Keeps what stands at a building as large on the screen, however near the player looks.</summary>
public sealed class SteadySize : Component
{
    /// <summary>Distance of the camera at which the object has its own size.</summary>
    const float Usual = 14;

    float? full;

    protected override void OnLateFrame()
    {
        full ??= Node.LocalScale.X;
        if (Stage.World.MainCamera is not { Node.Position.Z: < 0 and var z }) return;
        float scale = full.Value * -z / Usual;
        if (MathF.Abs(scale - Node.LocalScale.X) > 0.00001f) Node.LocalScale = new(scale, scale, 1);
    }
}
