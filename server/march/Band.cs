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
        HeroAttack = heroes.Sum(hero => (long)rules.HeroStat(hero.hero_code, hero.rank, hero.level, hero.equips).Attack);
        Fighters = Troops.ConvertAll(one => new Fighters((int)one.troop_code, one.amount, rules.Fighting((int)one.troop_code, heroes.Count > 0)));
    }

    public List<Fighters> Fighters { get; }
    public long HeroAttack { get; }

    private List<TROOP_INFO> Troops => _march?.troops ?? _castle.TroopsAtHome;

    /// <summary>Takes the fallen off the lists. Half of them are only wounded and go to their own hospital.</summary>
    /// <returns>How many are dead.</returns>
    public long Bury(Turn turn)
    {
        var fallen = Fighters.FindAll(one => one.Fallen > 0);
        if (fallen.Count == 0) return 0;
        Army.Change(_castle, turn, () => fallen.ForEach(one =>
        {
            Army.Add(Troops, one.Code, -one.Fallen);
            Army.Add(_castle.Troops, one.Code, -one.Fallen);
        }));
        long dead = fallen.Sum(one => one.Fallen - Hospital.Receive(_castle, one.Code, one.Fallen / 2, turn));
        _castle.SoldiersLost += dead;
        Power.Update(_castle, turn);
        return dead;
    }
}
