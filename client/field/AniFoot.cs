namespace Tavrin;

/// <summary>The prints along the way of a march; they walk from its start to its end.</summary>
public sealed class AniFoot : Component
{
    /// <summary>Map units to one pair of prints, and pairs a second.</summary>
    const float Pace = 0.64f, Speed = 0.8f;

    [FromTemplate] LineStrip line = null!;

    public void SetWay(IReadOnlyList<Vector2> way, float length, Colour color)
    {
        Node.Position = new(way[0], -0.03f);
        line.SetPoints([.. way.Select(place => new Vector3(place - way[0], 0))]);
        (line.StartColour, line.EndColour) = (color, color);
        line.TextureScale = new(MathF.Max(1, MathF.Floor(length / Pace)), 1);
    }

    protected override void OnFrame() => line.TextureOffset = new(line.TextureOffset.X - Speed * Stage.Clock.Delta, 0);
}
