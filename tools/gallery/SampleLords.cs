using Rules;
using Tavrin.Packet;

namespace Gallery;

/// <summary>The neighbours of the sample castle: a name and the face that goes with it.</summary>
public static class SampleLords
{
    public const string Player = "Lord Roderic";

    private static readonly (string Name, int Face)[] s_lords =
    [
        (SampleLords.Player, Town.LordFace), ("Ysolde", 50200006), ("Emeric", 50200012), ("Berta", 50200009),
        ("Old Tobbe", 50200020), ("Countess Ide", 50200007), ("Rowan", 50200016), ("Maximilian Ironhand", 50200034),
        ("Vesna", 50200040), ("Captain Roche", 50200032), ("Wat the Cooper", 50200019), ("Lady Seraphine", 50200025),
        ("Torben", 50200003), ("Wenzel", 50200011), ("Hanna", 50200005),
    ];

    private static readonly (string Name, int Face)[] s_strangers =
    [
        ("Brunhild", 50200010), ("Tariq", 50200008), ("Morwen", 50200018), ("Finn Foxglove", 50200013), ("Samira", 50200004), ("Anders", 50200022),
        ("Zuri", 50200015), ("Corvin", 50200002), ("Leander", 50200023), ("Idris", 50200024), ("Kofi", 50200017), ("Aubrecht", 50200001),
    ];

    /// <summary>Lords who are in no guild yet.</summary>
    public static List<DOMINION_BRIEF_INFO> Strangers { get; } = [.. s_strangers.Select(static (s, i) => new DOMINION_BRIEF_INFO
    {
        uid = 200 + (ulong)i, name = s.Name, face_code = s.Face, level = 12 - i / 2, power = (ulong)(742_350 / Math.Pow(i + 1, 0.7)),
    })];

    /// <summary>Whoever does harm in the samples.</summary>
    public static DOMINION_BRIEF_INFO Foe { get; } =
        new() { uid = 90, name = "Grimwald", guild_uid = 6, guild_tag = "IRN", power = 1_046_250, face_code = 50200021, level = 11 };

    public static int Count => s_lords.Length;

    /// <summary>Women and men follow each other as above, whose faces these borrow.</summary>
    private static readonly string[] s_others =
    [
        "Adela", "Bertram", "Clothilde", "Dietmar", "Elinor", "Falk", "Gerold", "Hedwig", "Ingo", "Jory", "Katrin", "Lorenz", "Magnus", "Nele",
        "Odila", "Percival", "Rosamund", "Sigurd", "Thea", "Ulric", "Viktor", "Wilma", "Yorick", "Arno", "Blanche", "Caspar", "Dunstan", "Edith",
        "Freya", "Gawain", "Helga", "Ivo", "Jutta", "Konrad", "Leif", "Mathilda", "Nils", "Osbert", "Paula", "Quentin", "Ragnar", "Sybil",
    ];

    /// <summary>The first is the player.</summary>
    public static (string Name, int Face) Of(int i) =>
        i < s_lords.Length ? s_lords[i] : (s_others[(i - s_lords.Length) % s_others.Length], s_lords[1 + (i - 1) % (s_lords.Length - 1)].Face);

    /// <summary>The player has what his bar says, the others less and less.</summary>
    public static ulong PowerOf(int i) => i == 0 ? 1_284_300 : (ulong)(3_186_420 / Math.Pow(i, 0.85));

    public static ulong PowerOf(string name) => name == Foe.name ? Foe.power : PowerOf(Array.FindIndex(s_lords, l => l.Name == name));
}
