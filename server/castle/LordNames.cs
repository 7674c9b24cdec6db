namespace Server;

/// <summary>What lords are called until they choose a name themselves.</summary>
internal static class LordNames
{
    private static readonly string[] s_first =
    [
        "Aldric", "Baldwin", "Cedric", "Darian", "Edmund", "Falk", "Godwin", "Hadrian", "Ivo", "Jocelyn", "Kenric", "Lothar", "Merrick", "Norbert",
        "Oswin", "Perrin", "Quentin", "Roland", "Sigurd", "Tristan", "Ulric", "Valen", "Warin",
    ];
    private static readonly string[] s_places =
    [
        "Ashford", "Birchwood", "Coldbrook", "Dunmere", "Eastmoor", "Fallow", "Greyhill", "Hawkstone", "Irons", "Juniper", "Kingsfold", "Larchmont",
        "Millward", "Northwell", "Oakhurst", "Pinecrest", "Ravensford", "Silver", "Thornbury",
    ];

    /// <summary>As the numbers of the two lists share no factor, each pair comes once before any comes again.</summary>
    public static string For(ulong uid, Turn turn) =>
        Free($"{s_first[uid % (ulong)s_first.Length]} {s_places[uid % (ulong)s_places.Length]}", turn);

    /// <summary>The name itself, or with a number while another lord has it.</summary>
    public static string Free(string name, Turn turn)
    {
        string free = name;
        while (Profiles.IsTaken(free, turn)) free = $"{name} {turn.NewUid()}";
        return free;
    }
}
