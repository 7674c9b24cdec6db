namespace Server;

/// <summary>What the lords of neighbouring castles are called.</summary>
internal static class NeighbourNames
{
    private static readonly string[] s_all = """
        Odran Vell, Lady Maris, Old Tobbe, Hesper Vane, Brannoch, Ysmay of Fenn, Corvin Hale, Dame Ottoline
        Garrick Thorne, Sunniva, Wat the Cooper, Ilse Marrow, Petrik, Rosamund Ash, Harl Ironsides, Mother Quill
        Tamsin Reed, Lord Aubrec, Jory Blackwater, Edda, Bertrand Pike, Nele of the Ford, Sir Dunstan, Vesna
        Osric Lowe, Wilhelmine, Tancred, Birgit Stone, Red Anselm, Philippa Crane, Joss Underhill, Katla
        Emmerich, Isolde Wren, Fulk the Younger, Margit, Hob Millward, Lady Seraphine, Gunther Voss, Aldith
        Ruprecht, Dorothea Finch, Big Lambert, Signe, Piers Holloway, Countess Ide, Marek Dunn, Wynn of Larkhill
        Theobald, Frida Moss, Captain Roche, Avice, Leofric Gray, Ursel, Yorick Sand, Lady Bellamy
        Konrad Eyre, Tilda, Grim Halvard, Clemence, Ned Barrow, Astrid Vale, Baron Umfrey, Lisbet Crow
        """.Split([',', '\n'], StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Those that no lord has yet, in any order.</summary>
    public static string[] Shuffled(Turn turn)
    {
        string[] names = [.. s_all.Where(name => !Profiles.IsTaken(name, turn))];
        turn.Random.Shuffle(names);
        return names;
    }
}
