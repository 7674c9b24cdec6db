namespace Bake;

/// <summary>Buildings as they stand in the town, and their pictures for lists and cells.</summary>
public sealed class TownArtist : IArtist
{
    /// <summary>World units per model unit; the same as on the world map, where a cell edge measures two.</summary>
    public const float Unit = 0.905f;
    /// <summary>The castle fills the room of four plots.</summary>
    public const float CastleScale = 1.75f;
    private const string Town = "dominionbackground.bndl", Icons = "buildingic.bndl";
    private const int Castle = 40100101;

    public IEnumerable<string> Sources => ["town"];

    public IEnumerable<Drawing> Drawings()
    {
        for (int i = 1; i <= Bake.Castle.Steps; i++)
        {
            int step = i;
            yield return Drawing.Model(Town, "castle", $"icon_{Castle}_{i}", () => Renderer.Render(Bake.Castle.Build(step), new() { Scale = 150, Super = 2, Cast = 0.45f })) with { Density = 150 / Unit / CastleScale };
        }
        foreach (int code in Buildings.All.Keys)
            for (int i = 1; i <= Buildings.Stages; i++)
            {
                int stage = i;
                yield return Drawing.Model(Town, "town", $"icon_{code}_{i}", () => Renderer.Render(Buildings.Build(code, stage), new() { Scale = 110, Cast = 0.45f })) with { Density = 110 / Unit };
            }
    }
}
