using Rules;
using Server;
using Tavrin.Packet;

namespace Balance;

/// <summary>
/// Monsters and resource sites as the server is to treat them. Until it does, the lord's marches against them are reckoned here;
/// what they bring is given out by the server's own hand.
/// </summary>
public sealed class Wilds
{
    /// <summary>Blows in one fight; a monster that still stands keeps its wounds.</summary>
    private const int Rounds = 20;
    /// <summary>Seconds to a monster or a site of the kind wanted and back.</summary>
    public const int WayToMonster = 50, WayToSite = 120;
    private const int PieceChance = 35;

    private readonly Dictionary<ulong, double> _hp = [];
    private readonly int[] _wounds = new int[6];
    private ulong _rested;
    private readonly List<(ulong End, long Amount, int Resource, List<TROOP_INFO> Troops)> _away = [];

    public Dictionary<int, int> Beaten { get; } = [];
    public long[] Gathered { get; } = new long[6];
    public int Away => _away.Count;

    private HeroStats Stats(HERO_INFO hero, PlayerRules rules) => rules.HeroStat(hero.hero_code, hero.rank, hero.level, hero.equips);

    /// <summary>Heroes at home mend.</summary>
    internal void Rest(Turn turn)
    {
        var rules = turn.RulesOf(turn.Castle);
        double hours = (turn.Now - _rested) / 3600.0;
        _rested = turn.Now;
        foreach (var hero in turn.Castle.Heroes)
        {
            var stats = Stats(hero, rules);
            _hp[hero.hero_uid] = Math.Min(stats.MaxHp, _hp.GetValueOrDefault(hero.hero_uid, stats.MaxHp) + hours * rules.Ability(AbilityCode.HeroHpRegen, stats.HpRegen));
        }
    }

    public double Health(Turn turn)
    {
        var rules = turn.RulesOf(turn.Castle);
        var party = Heroes.PartyOf(turn.Castle);
        return party.Sum(hero => _hp.GetValueOrDefault(hero.hero_uid)) / Math.Max(party.Sum(hero => Stats(hero, rules).MaxHp), 1);
    }

    /// <summary>A potion from the bag for whoever is worst off.</summary>
    public bool Drink(Turn turn)
    {
        foreach (int potion in (int[])[10101073, 10101074, 10101080])
        {
            if (Inventory.Count(turn.Castle, potion) == 0) continue;
            Inventory.Take(turn.Castle, potion, 1, turn);
            var rules = turn.RulesOf(turn.Castle);
            var hero = Heroes.PartyOf(turn.Castle).MaxBy(one => Stats(one, rules).MaxHp - _hp[one.hero_uid])!;
            _hp[hero.hero_uid] = Math.Min(Stats(hero, rules).MaxHp, _hp[hero.hero_uid] + turn.Tables.Item(potion)!.Int("value_1"));
            return true;
        }
        return false;
    }

    /// <summary>Fights the party could win against a level as it is, and what that costs it in health.</summary>
    public (double Fights, double Health) Look(int level, Turn turn)
    {
        var (dealt, taken) = Blows(level, turn);
        double hp = Monster(level, turn).Int("hp");
        return (hp / (dealt * Rounds), taken * hp / Math.Max(dealt, 1) / Math.Max(Heroes.PartyOf(turn.Castle).Sum(hero => _hp[hero.hero_uid]), 1));
    }

    private static DesignRow Monster(int level, Turn turn, int code = 405) => turn.Tables.FieldMonster(code, level)!;

    private (double Dealt, double Taken) Blows(int level, Turn turn)
    {
        var monster = Monster(level, turn);
        var rules = turn.RulesOf(turn.Castle);
        var party = Heroes.PartyOf(turn.Castle).ConvertAll(hero => Stats(hero, rules));
        static double Through(double attack, double armour) => attack * attack / Math.Max(attack + armour, 1);
        return (party.Sum(hero => Through(hero.Attack, monster.Int("defense"))), Through(monster.Int("attack"), party.Average(hero => hero.Defense)));
    }

    /// <summary>One fight. The party goes home when half its strength is gone.</summary>
    public void Hunt(int level, Turn turn)
    {
        var castle = turn.Castle;
        Energy.Add(castle, -level, turn);
        var party = Heroes.PartyOf(castle);
        var (dealt, taken) = Blows(level, turn);
        var monster = Monster(level, turn, turn.Random.Next(FieldObjectCode.FirstMonster, FieldObjectCode.LastMonster + 1));
        int left = monster.Int("hp") - _wounds[level];
        double health = party.Sum(hero => _hp[hero.hero_uid]);
        int rounds = (int)Math.Min(Math.Min(Rounds, Math.Ceiling(left / dealt)), Math.Max(1, health / Math.Max(taken, 1)));
        foreach (var hero in party) _hp[hero.hero_uid] *= Math.Max(0, 1 - rounds * taken / Math.Max(health, 1));
        _wounds[level] += (int)(rounds * dealt);
        if (rounds * dealt < left) return;
        _wounds[level] = 0;
        Beaten[level] = Beaten.GetValueOrDefault(level) + 1;
        var rules = turn.RulesOf(castle);
        foreach (var hero in party.Where(hero => hero.level < PlayerRules.HeroMaxLevel(hero.rank)))
            Heroes.Teach(castle, hero.hero_uid, (long)rules.Ability(AbilityCode.MonsterXp, monster.Int("xp")), turn);
        Gains.Give(castle, [.. Loot(monster, turn)], turn);
        Quests.Count(castle, QuestKind.MonstersCaught, 1, turn);
    }

    /// <summary>One line of what it carries, and now and then a piece of equipment.</summary>
    private static IEnumerable<(int, int)> Loot(DesignRow monster, Turn turn)
    {
        int[] lines = [.. Enumerable.Range(1, 10).Where(n => monster.Int("item_", n) != 0 && monster.Int("max_", n) > 0)];
        int line = lines[turn.Random.Next(lines.Length)];
        yield return (monster.Int("item_", line), turn.Random.Next(1, monster.Int("max_", line) + 1));
        int[] pieces = [.. Enumerable.Range(1, 8).Select(n => monster.Int("equipment_", n)).Where(piece => piece != 0)];
        if (pieces.Length > 0 && turn.Random.Next(100) < PieceChance) yield return (pieces[turn.Random.Next(pieces.Length)], 1);
    }

    /// <summary>Sends troops to the best site they can empty.</summary>
    public bool Gather(int resource, Turn turn)
    {
        var castle = turn.Castle;
        var rules = turn.RulesOf(castle);
        long most = (long)rules.Ability(AbilityCode.MarchSize), load = 0;
        var troops = new List<TROOP_INFO>();
        foreach (var one in castle.TroopsAtHome.OrderByDescending(one => rules.Carry((int)one.troop_code, false)))
        {
            if (most < 1) break;
            // Half of the army keeps watch.
            long amount = Math.Min(most, one.amount - Army.CountIn(castle.Troops, (int)one.troop_code) / 2);
            if (amount < 1) continue;
            most -= amount;
            load += (long)(rules.Carry((int)one.troop_code, false) * amount);
            troops.Add(new() { troop_code = one.troop_code, amount = amount });
        }
        if (load < 300) return false;
        double share = turn.Tables.FieldObject(301 + resource, 1)!.Long("production") / (double)turn.Tables.FieldObject(301, 1)!.Long("production");
        load = resource == Resource.Gold ? (long)(load * 0.0025) : load;
        int level = Enumerable.Range(1, 5).LastOrDefault(level => turn.Tables.FieldObject(301 + resource, level)!.Long("production") <= load * 1.5, 1);
        var site = turn.Tables.FieldObject(301 + resource, level)!;
        long brought = Math.Min(load, site.Long("production"));
        if (brought < 1) return false;
        float speed = castle.Researches.Count == 0 ? site.Int("gathering") : site.Int("gathering") * (1 + (rules.Ability(AbilityCode.GatheringSpeed, 1) - 1) + (rules.Ability(AbilityCode.FoodGatheringSpeed + resource, 1) - 1));
        Army.Change(castle, turn, () => troops.ForEach(one => Army.Add(castle.TroopsAtHome, (int)one.troop_code, -one.amount)));
        _away.Add((turn.Now + (ulong)(brought * 3600 / Math.Max(speed, 0.01)) + WayToSite, brought, resource, troops));
        return share > 0;
    }

    /// <summary>The server tells of every march that comes home.</summary>
    public static void Hear(Marches.CameHome home, Turn turn)
    {
        if (turn.CastleOf(home.March.start_dominion_info!.uid) is { IsNeighbour: false } castle && home.March.resources!.Amounts() is var taken)
            castle.Deeds[-1] = castle.Deeds.GetValueOrDefault(-1) + taken.Food + taken.Wood + taken.Stone + taken.Iron + taken.Silver;
    }

    public void ComeHome(Turn turn)
    {
        foreach (var march in _away.Where(one => one.End <= turn.Now).ToList())
        {
            _away.Remove(march);
            var castle = turn.Castle;
            Army.Change(castle, turn, () => march.Troops.ForEach(one => Army.Add(castle.TroopsAtHome, (int)one.troop_code, one.amount)));
            Stores.Gain(castle, Stores.Resources(r => r == march.Resource ? march.Amount : 0, march.Resource == Resource.Gold ? march.Amount : 0), turn);
            Gathered[march.Resource] += march.Amount;
            Quests.Count(castle, QuestKind.ResourcesGained, march.Amount, turn);
            DailyQuests.Count(castle, DailyQuest.Gather, 1, turn);
        }
    }
}
