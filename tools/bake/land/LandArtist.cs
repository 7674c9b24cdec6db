namespace Bake;

/// <summary>The ground under town and world.</summary>
public sealed class LandArtist : IArtist
{
    private const string Town = "dominionbackground.bndl";

    public IEnumerable<string> Sources => ["land", "world/Mountains.cs", "town/Gate.cs", "town/Trade.cs", TownPlan.Table];

    public IEnumerable<Drawing> Drawings()
    {
        var town = new TownGround(new Repository().Root);
        for (int i = 0; i < 16; i++)
        {
            int tile = i;
            // All tiles are shown at twice their size, only the fourth is not.
            yield return new(Town, $"ground {i + 1}", $"Layer {i + 1}", () => town.Cut(tile)) { Density = i == 3 ? 100 : 200 };
        }
    }
}
