namespace Tavrin;

/// <summary>Gulls that circle over the water.</summary>
public sealed class Gulls : Component
{
    /// <summary>Seconds for one round, how wide it is, and how high they fly.</summary>
    const float Round = 19, Wide = 2.4f, High = 1.9f;

    [FromTemplate] WorldSprite _sprite = null!;

    protected override void OnFrame()
    {
        // Each flock at another place of its round.
        float a = ((float)(Stage.Clock.Time % Round) / Round + Node.Position.X * 0.37f) * MathF.Tau;
        _sprite.Node.LocalPosition = new(MathF.Cos(a) * Wide, High + MathF.Sin(a) * Wide / 2, 0);
        _sprite.FlipX = MathF.Sin(a) > 0;
    }
}
