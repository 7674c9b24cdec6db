using Rules;

namespace Gallery;

/// <summary>The neighbours of the sample castle: a name and the face that goes with it.</summary>
public static class SampleLords
{
    private static readonly (string Name, int Face)[] s_lords =
    [
        ("Lord Aldric", Town.LordFace), ("Ysolde", 50200006), ("Grimwald the Unyielding", 50200021), ("Berta", 50200009),
        ("Old Tobbe", 50200020), ("Countess Ide", 50200007), ("Rowan", 50200016), ("Maximilian Ironhand", 50200034),
        ("Vesna", 50200040), ("Captain Roche", 50200032), ("Wat the Cooper", 50200019), ("Lady Seraphine", 50200025),
    ];

    public static int Count => s_lords.Length;

    /// <summary>The first is the player; whoever is asked for beyond the last begins anew.</summary>
    public static (string Name, int Face) Of(int i) => s_lords[i % s_lords.Length];
}
