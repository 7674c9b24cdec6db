using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>What stands in a neighbour's town, made as a player of that level would have it.</summary>
internal static class NeighbourTown
{
    private const int BuiltAtOnce = 12;
    /// <summary>A lord spends what he makes: no more than this part of his stores lies there to be plundered.</summary>
    private const int Kept = 8;
    /// <summary>Infantry, ranged, mages and siege engines of a hundred.</summary>
    private static readonly int[] s_mix = [40, 30, 20, 10];
    private static readonly int[] s_inner = [BuildingCode.Barrack, BuildingCode.Hospital, BuildingCode.Market];

    public static void Found(Castle castle, int level, Turn turn)
    {
        AddPlots(castle, level);
        foreach (var building in castle.Buildings) building.level = (uint)Math.Max(1, level - turn.Random.Next(2));
        castle.Buildings.Find(one => one.building_code == BuildingCode.Castle)!.level = (uint)level;
        Study(castle, turn);
        GatherHeroes(castle, level, turn);
        Recruit(castle, 1, turn);
        var rules = turn.RulesOf(castle);
        castle.Wealth = Stores.Resources(r => rules.Capacity(r) / Kept);
    }

    /// <summary>Some days pass: what was hurt mends, and the town grows until its lord is content.</summary>
    public static void Grow(Castle castle, int ambition, Turn turn)
    {
        var keep = castle.Buildings.Find(one => one.building_code == BuildingCode.Castle)!;
        var behind = castle.Buildings.Where(one => one.level < keep.level).Take(BuiltAtOnce).ToList();
        if (behind.Count == 0 && keep.level < ambition)
        {
            behind = [keep];
            castle.KeepRaised = turn.Now;
            AddPlots(castle, (int)keep.level + 1);
            foreach (var hero in castle.Heroes) Train(hero, (int)keep.level + 1, turn);
        }
        RegainHeroes(castle, turn);
        Stores.Settle(castle, turn);
        behind.ForEach(one => one.level++);
        if (behind.Exists(one => one.building_code == BuildingCode.Academy)) Study(castle, turn);
        castle.WallDamage = 0;
        castle.Wounded.Clear();
        Recruit(castle, 0.8f, turn);
    }

    /// <summary>What is left of a stock when its lord has spent the rest.</summary>
    internal static Wealth Spend(Wealth stock, PlayerRules rules)
    {
        long Left(int resource) => Math.Min(stock[resource], rules.Capacity(resource) / Kept);
        return new(Left(Resource.Food), Left(Resource.Wood), Left(Resource.Stone), Left(Resource.Iron), Left(Resource.Silver));
    }

    private static void AddPlots(Castle castle, int level)
    {
        for (int n = 0; n < Math.Min(3 + level, 12); n++) Build(castle, Town.FirstFreePlot + n, s_inner[n % s_inner.Length], level);
        for (int n = 0; n < Math.Min(4 + level, 20); n++) Build(castle, Town.FirstOuterPlot + n, BuildingCode.Farm + n % 4, level);
    }

    private static void Build(Castle castle, int plot, int building, int level)
    {
        if (castle.Buildings.Exists(one => one.position_code == plot)) return;
        castle.Buildings.Add(new()
        {
            position_code = (uint)plot, building_code = (uint)building, level = (uint)level,
            state = (uint)BUILDING_STATE.BUILDING_STATE_FINISHED
        });
    }

    /// <summary>All that the academy allows, as far as a player gets who does other things too.</summary>
    private static void Study(Castle castle, Turn turn)
    {
        int academy = (int)castle.Buildings.Find(one => one.building_code == BuildingCode.Academy)!.level - 1;
        castle.Researches = [.. turn.Tables[TableNames.Research].Rows.Where(row => row.Int("buildinglevel_1") <= academy)
            .GroupBy(row => row.Int("code"), (code, rows) => new RESEARCH_INFO { research_code = code, research_level = rows.Max(row => row.Int("level")) })];
    }

    private static void GatherHeroes(Castle castle, int level, Turn turn)
    {
        int[] codes = [.. turn.Tables[TableNames.HeroesList].Rows.Where(row => row.Int("worth") <= 1 + level / 7).Select(row => row.Int("code"))];
        turn.Random.Shuffle(codes);
        int face = Array.IndexOf(codes, Face(castle, codes, turn));
        (codes[0], codes[face]) = (codes[face], codes[0]);
        castle.Heroes[0].hero_code = castle.Dominion.face_code = codes[0];
        foreach (int code in codes[1..(1 + level / 5)]) Heroes.Recruit(castle, code, 1, turn);
        castle.Party = castle.Heroes.ConvertAll(hero => hero.hero_uid);
        foreach (var hero in castle.Heroes)
        {
            hero.state = (int)HERO_STATE.HERO_STATE_PARTY;
            Train(hero, level, turn);
        }
    }

    /// <summary>A face that goes with the name and that nobody near wears; the first hero's is the one that every player knows as his own man.</summary>
    private static int Face(Castle castle, int[] codes, Turn turn)
    {
        var worn = Neighbours.All(turn).ToLookup(other => other.Dominion.face_code,
            other => other.Dominion.location!.Cell().DistanceTo(castle.Dominion.location!.Cell()));
        bool woman = NeighbourNames.IsWoman(castle.Dominion.name);
        return codes.Where(code => code != Town.FirstHero && turn.Tables[TableNames.HeroesList].Find(code)!.Int("woman") != 0 == woman)
            .MaxBy(code => worn[code].DefaultIfEmpty(float.MaxValue).Min());
    }

    /// <summary>A lord asks for captured heroes once he may, and who is home joins the party again.</summary>
    private static void RegainHeroes(Castle castle, Turn turn)
    {
        foreach (var captivity in castle.Heroes.SelectMany(hero => hero.prisoners ?? []).Where(one => one.release_able_datetime < turn.Now).ToList())
            Prisoners.GetBack(captivity, turn);
        foreach (var hero in castle.Heroes.Where(hero => hero.state == (int)HERO_STATE.HERO_STATE_LIST))
        {
            hero.state = (int)HERO_STATE.HERO_STATE_PARTY;
            castle.Party.Add(hero.hero_uid);
        }
    }

    private static void Train(HERO_INFO hero, int castleLevel, Turn turn)
    {
        hero.rank = 1 + castleLevel / 5;
        hero.level = Math.Max(1, 2 * castleLevel - 1);
        hero.exp = (ulong)(turn.Tables.Hero(hero.hero_code, hero.rank, hero.level)?.Long("xp") ?? 0);
        ActiveSkills.Learn(hero, turn);
    }

    /// <summary>Soldiers at home against the largest march of the castle; some lords like to have more of them.</summary>
    private static float Garrison(Castle castle) => 0.45f + castle.Uid % 7 * 0.05f;

    /// <summary>Trains a share of the soldiers that are missing, of the best kinds known.</summary>
    internal static void Recruit(Castle castle, float share, Turn turn)
    {
        var rules = turn.RulesOf(castle);
        float missing = (rules.Ability(AbilityCode.MarchSize) * Garrison(castle) - castle.Troops.Sum(one => one.amount)) * share;
        for (int type = 1; missing > 0 && type <= s_mix.Length; type++)
        {
            int tier = Enumerable.Range(1, TroopCode.Tiers).Last(tier => rules.IsTroopUnlocked(TroopCode.Make(type, tier)));
            if ((long)(missing * s_mix[type - 1] / 100) is > 0 and var amount)
            {
                Army.Add(castle.Troops, TroopCode.Make(type, tier), amount);
                Army.Add(castle.TroopsAtHome, TroopCode.Make(type, tier), amount);
            }
        }
        Power.Update(castle, turn);
    }
}
