namespace Tavrin;

/// <summary>The prints along the way of a march; they walk from its start to its end.</summary>
public sealed class AniFoot : Component
{
    /// <summary>Map units to one pair of prints, and pairs a second.</summary>
    const float Pace = 0.64f, Speed = 0.8f;

    [FromTemplate] LineStrip line = null!;

    public void SetPosition(Vector3 vStart, Vector3 vEnd, Colour color)
    {
        Node.Position = new(vStart.X, vStart.Y, -0.03f);
        line.SetPoints(default, new(vEnd.X - vStart.X, vEnd.Y - vStart.Y, 0));
        (line.StartColour, line.EndColour) = (color, color);
        line.TextureScale = new(MathF.Max(1, MathF.Floor(Vector3.Distance(vStart, vEnd) / Pace)), 1);
    }

    protected override void OnFrame() => line.TextureOffset = new(line.TextureOffset.X - Speed * Stage.Clock.Delta, 0);
}
