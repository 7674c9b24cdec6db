/*
 * Lists the ground pictures and water animations for the bake: sixteen town tiles, the frames of
 * running water, the distant backdrop and the halves of each world ground. Drawings yields them
 * lazily, with delegates that paint later. Animations refers to the water frames by name, so both
 * methods must agree on names and on Moments.
 */
namespace Bake;

/// <summary>The ground under town and world.</summary>
public sealed class LandArtist : IArtist
{
    private const string Town = "dominionbackground.bndl";
    private const int Moments = 8;

    public IEnumerable<string> Sources => ["land", "world/Mountains.cs", "town/Trade.cs", TownPlan.Table, "../../rules/Town.cs"];

    public IEnumerable<Drawing> Drawings()
    {
        string root = new Repository().Root;
        var town = new TownGround(root);
        var places = TownPlan.Places(root);
        for (int i = 0; i < 16; i++)
        {
            // The delegate runs after the loop has moved on, so it needs its own copy of the
            // index.
            int tile = i;
            // All tiles are shown at twice their size, only the fourth is not.
            yield return new(Town, $"ground {i + 1}", $"Layer {i + 1}", () => town.Cut(tile)) { Density = i == 3 ? 100 : 200, From = town, IsGround = true };
        }
        foreach (var clip in Clips)
            for (int i = 0; i < Moments; i++)
            {
                // Runs from 0 to 0.875; 1 is left out because it would repeat the first frame of
                // the loop.
                float moment = i / (float)Moments;
                yield return RunningWater.Draw(Town, "water", $"{clip}_{i}", clip, places, moment);
            }
        yield return new(Town, "ground back", "BG_Back", TownGround.Distance);
        for (int i = 1; i <= WorldGround.Kinds; i++)
        {
            int kind = i;
            foreach (var half in Halves.Of(new(FieldPlace.Bundle, $"ground {i}", $"ground_{i}",
                () => WorldGround.Paint(kind))
            { Origin = b => new(0, b.Height), IsGround = true }))
                yield return half;
        }
    }

    private static IEnumerable<string> Clips => RunningWater.Codes.Keys;

    public IEnumerable<Animation> Animations() =>
        Clips.Select(c => new Animation(Town, "water", new(c, c == "WATCH" ? 8 : 7, true, [.. Enumerable.Range(0, Moments).Select(i => $"{c}_{i}")], [], [])));
}
