/*
 * Holds two fixed lists of names, hands out the free ones in random order, and later tells from a
 * name alone whether its bearer needs a woman's face, as NeighbourTown does when it picks the
 * first hero.
 */
namespace Server;

/// <summary>What the lords of neighbouring castles are called.</summary>
internal static class NeighbourNames
{
    private static readonly string[] s_women = Split("""
        Lady Maris, Hesper Vane, Ysmay of Fenn, Dame Ottoline, Sunniva, Ilse Marrow, Rosamund Ash, Mother Quill
        Tamsin Reed, Edda, Nele of the Ford, Vesna, Wilhelmine, Birgit Stone, Philippa Crane, Katla
        Isolde Wren, Margit, Lady Seraphine, Aldith, Dorothea Finch, Signe, Countess Ide, Wynn of Larkhill
        Frida Moss, Avice, Ursel, Lady Bellamy, Tilda, Clemence, Astrid Vale, Lisbet Crow
        """), s_men = Split("""
        Odran Vell, Old Tobbe, Brannoch, Corvin Hale, Garrick Thorne, Wat the Cooper, Petrik, Harl Ironsides
        Lord Aubrec, Jory Blackwater, Bertrand Pike, Sir Dunstan, Osric Lowe, Tancred, Red Anselm, Joss Underhill
        Emmerich, Fulk the Younger, Hob Millward, Gunther Voss, Ruprecht, Big Lambert, Piers Holloway, Marek Dunn
        Theobald, Captain Roche, Leofric Gray, Yorick Sand, Konrad Eyre, Grim Halvard, Ned Barrow, Baron Umfrey
        """);

    /// <summary>
    /// Rows end without a comma, so the line break must separate too: otherwise "Mother Quill" and
    /// "Tamsin Reed" would become one name.
    /// </summary>
    private static string[] Split(string names) => names.Split([',', '\n'], StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// Compares the exact spelling; a name in neither list counts as a man's.
    /// </summary>
    public static bool IsWoman(string name) => s_women.Contains(name);

    /// <summary>Those that no lord has yet, in any order.</summary>
    public static string[] Shuffled(Turn turn)
    {
        // May come out empty once every name is taken.
        string[] names = [.. s_women.Concat(s_men).Where(name => !Profiles.IsTaken(name, turn))];
        turn.Random.Shuffle(names);
        return names;
    }
}
