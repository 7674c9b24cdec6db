using Rules;
using Tavrin.Packet;

namespace Gallery;

/// <summary>The neighbours of the sample castle: a name and the face that goes with it.</summary>
public static class SampleLords
{
    private static readonly (string Name, int Face)[] s_lords =
    [
        ("Lord Aldric", Town.LordFace), ("Ysolde", 50200006), ("Emeric", 50200012), ("Berta", 50200009),
        ("Old Tobbe", 50200020), ("Countess Ide", 50200007), ("Rowan", 50200016), ("Maximilian Ironhand", 50200034),
        ("Vesna", 50200040), ("Captain Roche", 50200032), ("Wat the Cooper", 50200019), ("Lady Seraphine", 50200025),
        ("Torben", 50200003), ("Wenzel", 50200011), ("Hanna", 50200005),
    ];

    /// <summary>Whoever does harm in the samples.</summary>
    public static DOMINION_BRIEF_INFO Foe { get; } =
        new() { uid = 90, name = "Grimwald", guild_uid = 6, guild_tag = "IRN", power = 1_046_250, face_code = 50200021, level = 11 };

    public static int Count => s_lords.Length;

    /// <summary>The first is the player; beyond the last the others begin anew.</summary>
    public static (string Name, int Face) Of(int i) => s_lords[i < s_lords.Length ? i : 1 + (i - 1) % (s_lords.Length - 1)];

    /// <summary>The player has what his bar says, the others less and less.</summary>
    public static ulong PowerOf(int i) => i == 0 ? 1_284_300 : (ulong)(3_186_420 / Math.Pow(i, 0.85));
}
