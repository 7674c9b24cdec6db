using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>The troops that one castle has in a battle: those of a march, or those at home.</summary>
internal sealed class Band
{
    private readonly Castle _castle;
    private readonly MARCH_INFO? _march;

    /// <param name="march">Null for the troops at home.</param>
    public Band(Castle castle, MARCH_INFO? march, bool withHeroes, Turn turn)
    {
        (_castle, _march) = (castle, march);
        var rules = turn.RulesOf(castle);
        var heroes = withHeroes ? Heroes.PartyOf(castle) : [];
        Party = heroes.ConvertAll(Heroes.Card);
        HeroAttack = heroes.Sum(hero => (long)rules.HeroStat(hero.hero_code, hero.rank, hero.level, hero.equips).Attack);
        Fighters = Troops.ConvertAll(one => new Fighters((int)one.troop_code, one.amount, rules.Fighting((int)one.troop_code, heroes.Count > 0)));
    }

    public Castle Castle => _castle;
    /// <summary>Null for the troops at home.</summary>
    public MARCH_INFO? March => _march;
    public List<Fighters> Fighters { get; }
    /// <summary>The heroes who fight along, as they were before the battle.</summary>
    public List<HERO_BRIEF_INFO> Party { get; }
    /// <summary>What became of the troops, once the fallen are buried.</summary>
    public List<MAIL_TROOPS_INFO> Losses { get; } = [];
    public long HeroAttack { get; }

    private List<TROOP_INFO> Troops => _march?.troops ?? _castle.TroopsAtHome;

    /// <summary>Takes the fallen off the lists. Half of them are only wounded and go to their own hospital.</summary>
    /// <returns>How many are dead.</returns>
    public long Bury(Turn turn)
    {
        var fallen = Fighters.FindAll(one => one.Fallen > 0);
        foreach (var one in Fighters) Losses.Add(new() { troop_code = one.Code, total = (int)one.Amount, survived = (int)(one.Amount - one.Fallen) });
        if (fallen.Count == 0) return 0;
        Army.Change(_castle, turn, () => fallen.ForEach(one =>
        {
            Army.Add(Troops, one.Code, -one.Fallen);
            Army.Add(_castle.Troops, one.Code, -one.Fallen);
        }));
        long dead = 0;
        foreach (var one in fallen)
        {
            long wounded = Hospital.Receive(_castle, one.Code, one.Fallen / 2, turn);
            Losses.Find(loss => loss.troop_code == one.Code)!.wounded = (int)wounded;
            dead += one.Fallen - wounded;
        }
        _castle.SoldiersLost += dead;
        Power.Update(_castle, turn);
        return dead;
    }
}
