using Rules;

namespace Bake.Tables;

/// <summary>Forty heroes: what they are, how they grow and what they wear.</summary>
internal static class Heroes
{
    public const int MaxLevel = 50, MaxRank = 5;
    private const int First = 50200001;

    /// <param name="Kind">1 fighter, 2 archer, 3 mage, 4 engineer: decides stats, equipment and skills.</param>
    /// <param name="Worth">1 common, 2 rare, 3 legendary.</param>
    private readonly record struct Hero(int Kind, int Worth);

    // In code order, as the portraits show them: plate, leather or robe.
    private static readonly Hero[] s_all =
        [.. "31 31 31 31 21 11 11 21 21 11 11 31 21 11 31 21 12 12 42 42 42 22 22 32 22 32 22 32 12 12 33 33 33 13 43 13 23 33 13 13"
        .Split(' ').Select(word => new Hero(word[0] - '0', word[1] - '0'))];

    private static readonly (int Hp, int Attack, int Defence, int Speed)[] s_kinds =
        [(420, 40, 30, 70), (320, 52, 18, 85), (280, 58, 14, 75), (380, 44, 24, 60)];
    /// <summary>What each kind produces when made to work: fighters break stone, archers fell trees, mages make silver, engineers iron.</summary>
    private static readonly int[] s_trades = [Resource.Stone, Resource.Wood, Resource.Silver, Resource.Iron];
    /// <summary>By rank. Each makes up for the pieces that the step to it uses up, so that no hero rises to be weaker.</summary>
    private static readonly (double Hp, double Attack, double Defence)[] s_rankBonus =
        [(1, 1, 1), (1.25, 1.25, 1.44), (1.62, 1.62, 2.1), (2.16, 2.15, 3.15), (3.05, 3.05, 4.9)];

    public static IEnumerable<int> Codes => Enumerable.Range(First, s_all.Length);
    public static IEnumerable<int> OfWorth(int worth) => Codes.Where(code => s_all[code - First].Worth == worth);
    public static int KindOf(int code) => s_all[code - First].Kind;
    public static int WorthOf(int code) => s_all[code - First].Worth;

    /// <summary>Experience at which a level begins.</summary>
    private static int Xp(int level) => level == 1 ? 0 : Curves.Round(40 * Math.Pow(level - 1, 2.4));

    public static TableWriter List()
    {
        var table = new TableWriter(TableNames.HeroesList);
        foreach (int code in Codes)
            table.Add().Set("code", code).Set("name_code", $"hero_{code}").Set("kind", KindOf(code)).Set("worth", s_all[code - First].Worth)
                .Set("woman", Cast.Of(code).Woman ? 1 : 0)
                .Set("labour", AbilityCode.FoodProduction + s_trades[KindOf(code) - 1]);
        return table;
    }

    public static TableWriter Ranks()
    {
        var table = new TableWriter(TableNames.HeroesRank);
        foreach (int code in Codes)
        {
            for (int rank = 1; rank <= MaxRank; rank++)
            {
                var row = table.Add().Set("code", code).Set("rank", rank).Set("desc_code", $"hero_{code}_desc");
                for (int slot = 1; slot <= 6; slot++)
                    row.Set($"equip_{slot}", Equipment.WornBy(KindOf(code), slot, rank));
                var (hp, attack, defence) = s_rankBonus[rank - 1];
                row.Set("hp_bonus", hp).Set("atk_bonus", attack).Set("def_bonus", defence);
            }
        }
        return table;
    }

    public static TableWriter Levels()
    {
        var table = new TableWriter(TableNames.HeroesLevel);
        foreach (int code in Codes)
        {
            for (int level = 1; level <= MaxLevel; level++)
                Write(table.Add(), code, level);
        }
        return table;
    }

    private static void Write(Row row, int code, int level)
    {
        var hero = s_all[code - First];
        var (hp, attack, defence, speed) = s_kinds[hero.Kind - 1];
        double growth = (1 + 0.09 * (level - 1)) * (0.85 + 0.15 * hero.Worth);
        row.Set("code", code).Set("level", level).Set("xp", Xp(level))
            .Set("hp", (int)(hp * growth)).Set("atk", (int)(attack * growth)).Set("def", (int)(defence * growth))
            .Set("hp_regen", 40 + 8 * level).Set("spd", speed + level / 5);
        var skills = Skills.OfHero(code);
        for (int n = 1; n <= 3; n++)
            row.Set($"skill_{n}", skills[n - 1]).Set($"skill_level_{n}", Skills.LevelAt(n, level));
    }
}
