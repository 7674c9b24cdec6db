/*
 * Lists the pictures of the world map and the animations that run through some of them. Drawings
 * yields a name with a delegate that paints it, taking the shapes from Sites, Woods, Waters and
 * the other painters of the map. Animations paints nothing: it refers to frames by the names
 * Drawings gave them, so both must build these names alike. Most pictures go through FieldPlace,
 * while the water layers go through Water, which sets their origin.
 */
namespace Bake;

/// <summary>What stands on the world map, monsters apart.</summary>
public sealed class WorldArtist : IArtist
{
    /// <summary>
    /// Shared by all that is drawn through FieldPlace, so that the sites, woods and mountains keep
    /// their sizes to each other.
    /// </summary>
    private const float Scale = 118;
    /// <summary>Large faces need fewer samples, but show their grain.</summary>
    private static readonly Shot s_broad = new() { Super = 2, SunSize = 0.008f, SkyRays = 4 };

    public IEnumerable<string> Sources => ["world", "town/Trade.cs", "town/Pits.cs", "town/Props.cs", "town/Grounds.cs", "town/Works.cs"];

    /// <summary>
    /// An iterator, so each entry is made only when the caller asks for it. A for loop has one
    /// variable for all its rounds, hence the copies in kind and frame: a delegate run after the
    /// loop over 8 stands would otherwise see 9.
    /// </summary>
    public IEnumerable<Drawing> Drawings()
    {
        // No copy of i is needed here, as the name and the array entry are both read before the
        // yield.
        for (int i = 0; i < Sites.All.Length; i++) yield return FieldPlace.OnCell("sites", $"fo_{301 + i}", Sites.All[i], Scale);
        for (int i = 1; i <= Woods.Stands; i++)
        {
            int kind = i;
            yield return FieldPlace.OnCell("scenery", $"wood_{i}", m => Woods.Stand(m, kind), Scale, shot: Woods.Shot);
        }
        for (int i = 1; i <= Woods.Edges; i++)
        {
            int kind = i;
            yield return FieldPlace.OnCell("scenery", $"edge_{i}", m => Woods.Edge(m, kind), Scale, shot: Woods.Shot);
        }
        for (int i = 1; i <= 3; i++)
        {
            int kind = i;
            yield return FieldPlace.OnCell("scenery", $"fo_{600 + i}", m => Mountains.Peak(m, kind, 1.5f + 0.3f * kind, 1.62f, 54), Scale, shot: s_broad);
        }
        for (int i = 1; i <= 6; i++)
        {
            int kind = i;
            // Adding 60 gives kinds 61 to 66, apart from the 1 to 3 of the single peaks above. The
            // third argument goes 3.05, 3.4, 2.7 and then repeats.
            yield return FieldPlace.OnCell("range", $"peak_{i}", m => Mountains.Peak(m, 60 + kind, 2.7f + 0.35f * (kind % 3), 2.35f, 84, 6),
                Scale, 0.2f, s_broad);
        }
        for (int i = 1; i <= 5; i++)
        {
            int kind = i;
            yield return FieldPlace.OnCell("range", $"crag_{i}", m => Mountains.Crag(m, kind), Scale, 0.1f, s_broad);
        }
        for (int i = 1; i <= 4; i++) { int kind = i; yield return FieldPlace.OnCell("range", $"hill_{i}", m => Mountains.Hill(m, kind), Scale, 0.1f); }
        yield return FieldPlace.OnCell("scenery", "fo_801", Woods.WorldTree, Scale);
        for (int i = 0; i < Countryside.Fields.Length; i++) yield return FieldPlace.OnCell("country", $"field_{i + 1}", Countryside.Fields[i], Scale, 0.2f);
        for (int i = 0; i < Countryside.Copses.Length; i++) yield return FieldPlace.OnCell("country", $"copse_{i + 1}", Countryside.Copses[i], Scale);
        for (int i = 0; i < Landmarks.All.Length; i++) yield return FieldPlace.OnCell("country", $"landmark_{i + 1}", Landmarks.All[i], Scale);
        for (int i = 0; i < Seaside.Sights.Length; i++) yield return FieldPlace.OnCell("water", $"sight_{i + 1}", Seaside.Sights[i], Scale, 0.2f);
        for (int i = 0; i < Seaside.GullFrames; i++) { int frame = i; yield return new(FieldPlace.Bundle, "water", $"gulls_{i}", () => Seaside.Gulls(frame)); }
        yield return FieldPlace.OnGround("water", "raft", Seaside.Raft, Scale);
        yield return FieldPlace.OnGround("country", "castle_landing", Seaside.Landing, Scale);
        yield return new(FieldPlace.Bundle, "country", "castle_road", Countryside.Road) { Origin = Countryside.GateOf };
        for (int i = 1; i <= 2; i++)
        {
            int kind = i;
            string name = $"fo_{900 + i}";
            yield return Water($"{name}_shore", () => Waters.Beach(kind));
            yield return Water($"{name}_shallows", () => Waters.Shallows(kind));
            // Frame 0 bears the plain name, such as fo_901, and the later ones fo_901_1 to
            // fo_901_7. Animations repeats this rule.
            for (int f = 0; f < Waters.Frames; f++) { int frame = f; yield return Water(f == 0 ? name : $"{name}_{f}", () => Waters.Top(kind, frame)); }
        }
        yield return Water("water_deep", Waters.Depth);
        yield return FieldPlace.OnCell("water", "fo_902_reeds", Waters.Reeds, Scale);
    }

    /// <summary>
    /// The second argument of Range is a count, so the codes are 901 and 902, the same two that the
    /// water loop in Drawings makes.
    /// </summary>
    public IEnumerable<Animation> Animations() =>
    [
        .. Enumerable.Range(901, 2).Select(code => new Animation(FieldPlace.Bundle, "water",
            new($"fo_{code}", 5, true, [.. Enumerable.Range(0, Waters.Frames).Select(f => f == 0 ? $"fo_{code}" : $"fo_{code}_{f}")], [], []))),
        new(FieldPlace.Bundle, "water", new("gulls", 9, true, [.. Enumerable.Range(0, Seaside.GullFrames).Select(f => $"gulls_{f}")], [], [])),
    ];

    /// <summary>
    /// The origin is worked out from the finished bitmap. All layers from Waters are 448 by 224, so
    /// they share one origin and lie exactly over each other.
    /// </summary>
    private static Drawing Water(string name, Func<SKBitmap> draw) => new(FieldPlace.Bundle, "water", name, draw)
    {
        Origin = b => new(b.Width / 2f, b.Height / 2f + FieldPlace.CellMiddle * 100),
    };
}
