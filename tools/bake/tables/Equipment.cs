using Rules;

namespace Bake.Tables;

/// <summary>
/// Twelve pieces in five grades. Only the first grade is found; each further one is made of two pieces of
/// the grade before and of metal, so that old finds stay useful.
/// </summary>
internal static class Equipment
{
    public const int Grades = 5;

    public const int Sword = 1, Bow = 2, Staff = 3, Hammer = 4, Helmet = 5, Circlet = 6, Armour = 7, Robe = 8, Shield = 9, Boots = 10, Ring = 11, Amulet = 12;

    /// <summary>The same in their order, with their share of hit points, attack and defence.</summary>
    private static readonly (int Hp, int Attack, int Defence)[] s_pieces =
    [
        (0, 10, 0), (0, 11, 0), (8, 9, 0), (4, 9, 1),
        (12, 0, 3), (16, 2, 1),
        (32, 0, 5), (44, 2, 3),
        (8, 0, 6), (16, 1, 3), (8, 4, 1), (20, 3, 1),
    ];

    private static readonly double[] s_growth = [1, 2.2, 4.6, 9.5, 19];
    /// <summary>Pieces are found fast, so metal sets the pace: the third grade takes weeks.</summary>
    private static readonly int[] s_metal = [0, 8, 12, 16, 20];
    private static readonly int[] s_silver = [0, 1500, 12000, 90000, 500000];

    /// <summary>Metals of the second to the fifth grade.</summary>
    private const int Metal = 60100901;

    /// <summary>What the four kinds of heroes wear: fighters, archers, mages and engineers.</summary>
    private static readonly int[][] s_sets =
    [
        [Sword, Helmet, Armour, Shield, Boots, Ring],
        [Bow, Circlet, Armour, Boots, Ring, Amulet],
        [Staff, Circlet, Robe, Boots, Ring, Amulet],
        [Hammer, Helmet, Armour, Shield, Boots, Amulet],
    ];

    public static IEnumerable<int> Codes => [.. Enumerable.Range(1, Grades).SelectMany(PiecesOf), .. Enumerable.Range(2, Grades - 1).Select(MetalOf)];
    public static int CodeOf(int grade, int piece) => 60100000 + grade * 100 + piece;
    public static int MetalOf(int grade) => Metal + grade - 2;
    public static IEnumerable<int> PiecesOf(int grade) => Enumerable.Range(1, s_pieces.Length).Select(piece => CodeOf(grade, piece));
    public static int WornBy(int kind, int slot, int grade) => CodeOf(grade, s_sets[kind - 1][slot - 1]);

    public static TableWriter Table()
    {
        var table = new TableWriter(TableNames.HeroEquipment);
        for (int grade = 1; grade <= Grades; grade++)
        {
            for (int piece = 1; piece <= s_pieces.Length; piece++)
                Write(table.Add(), grade, piece);
        }
        for (int grade = 2; grade <= Grades; grade++)
            Describe(table.Add(), MetalOf(grade), grade, default, 0).Pairs("requirement_", "amount_", 3);
        return table;
    }

    private static void Write(Row row, int grade, int piece)
    {
        var (hp, attack, defence) = s_pieces[piece - 1];
        double growth = s_growth[grade - 1];
        Describe(row, CodeOf(grade, piece), grade, ((int)(hp * growth), (int)(attack * growth), (int)(defence * growth)), s_silver[grade - 1]);
        if (grade == 1)
            row.Pairs("requirement_", "amount_", 3);
        else
            row.Pairs("requirement_", "amount_", 3, (CodeOf(grade - 1, piece), 2), (MetalOf(grade), s_metal[grade - 1]));
    }

    // A piece inside a chest is listed by its description, which is therefore its name.
    private static Row Describe(Row row, int code, int grade, (int Hp, int Attack, int Defence) stats, int silver) => row
        .Set("code", code).Set("name", "").Set("name_code", $"equip_{code}").Set("desc_code", $"equip_{code}").Set("grade", grade)
        .Set("hp", stats.Hp).Set("atk", stats.Attack).Set("def", stats.Defence)
        .Set("combine_silver", silver).Set("combine_gold", 0);
}
