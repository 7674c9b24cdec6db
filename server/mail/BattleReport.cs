using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>A battle as it was, for everybody who fought in it. It is begun before the first blow, as names, boosts and walls change by it.</summary>
internal sealed class BattleReport
{
    private readonly MAIL_BATTLE_INFO _mail;
    private readonly Castle _defender;
    private readonly float _wall;
    private IReadOnlyList<Band> _attackers = [], _defenders = [];

    /// <param name="place">Where they fight when it is not at the defender's wall.</param>
    public BattleReport(Castle attacker, Castle defender, Turn turn, LOCATION_INFO? place = null)
    {
        _defender = defender;
        _wall = place == null ? turn.RulesOf(defender).Wall(defender.WallDamage).Durability : 0;
        _mail = new()
        {
            location = place ?? defender.Dominion.location,
            teams = [Side(attacker, BATTLE_TEAM_TYPE.BATTLE_TEAM_TYPE_ATTACK, turn), Side(defender, BATTLE_TEAM_TYPE.BATTLE_TEAM_TYPE_DEFENSE, turn)]
        };
    }

    /// <summary>What the battle has cost. Those who led a side come first.</summary>
    public void Tell(IReadOnlyList<Band> attackers, IReadOnlyList<Band> defenders, float wallDamage)
    {
        (_attackers, _defenders) = (attackers, defenders);
        _mail.teams[1]!.wall_durability_before = _wall;
        _mail.teams[1]!.wall_durability_after = Math.Max(0, _wall - wallDamage);
    }

    /// <summary>Writes to all when also the plunder and the captives are known.</summary>
    public void Send(bool attackersWon, Turn turn)
    {
        Fill(_mail.teams[0]!, _attackers, band => band.March?.resources ?? new());
        var lost = _attackers.Select(band => band.March?.resources ?? new()).ToList();
        var loss = new WEALTH_INFO
        {
            food = -lost.Sum(one => one.food), wood = -lost.Sum(one => one.wood), stone = -lost.Sum(one => one.stone),
            iron = -lost.Sum(one => one.iron), silver = -lost.Sum(one => one.silver)
        };
        Fill(_mail.teams[1]!, _defenders, band => band.Castle == _defender ? loss : new());
        Send(_attackers, attackersWon ? BATTLE_RESULT_TYPE.BATTLE_RESULT_TYPE_ATTACK_WIN : BATTLE_RESULT_TYPE.BATTLE_RESULT_TYPE_ATTACK_LOSE, turn);
        Send(_defenders, attackersWon ? BATTLE_RESULT_TYPE.BATTLE_RESULT_TYPE_DEFENSE_LOSE : BATTLE_RESULT_TYPE.BATTLE_RESULT_TYPE_DEFENSE_WIN, turn);
    }

    private void Send(IEnumerable<Band> side, BATTLE_RESULT_TYPE result, Turn turn)
    {
        _mail.result_type = (int)result;
        foreach (var castle in side.Select(band => band.Castle).Distinct()) Mails.Write(castle, _mail, turn);
    }

    private static void Fill(MAIL_BATTLE_TEAM_INFO side, IReadOnlyList<Band> bands, Func<Band, WEALTH_INFO> resources)
    {
        side.dominions = [.. bands.Select(band => new MAIL_BATTLE_DOMINION_INFO { dominion = band.Castle.Card(), location = band.Castle.Dominion.location,
            troops = band.Losses, resources = resources(band) })];
        side.heroes = [.. bands.SelectMany(band => band.Party)];
        side.prisoners = [.. bands.SelectMany(band => band.Party.Where(hero => !band.Castle.Party.Contains(hero.hero_uid)))];
    }

    private static MAIL_BATTLE_TEAM_INFO Side(Castle castle, BATTLE_TEAM_TYPE type, Turn turn) =>
        new()
        {
            team_type = (int)type,
            boost_info = new() { boosts = Abilities.List(castle, turn).FindAll(one => one.value > 0 && IsOfBattle(one.ability_code)) }
        };

    /// <summary>What makes troops hit harder or last longer; how fast they march or how much they carry decides nothing.</summary>
    private static bool IsOfBattle(int ability) =>
        ability is >= AbilityCode.InfantryHp and < AbilityCode.InfantrySpeed or >= AbilityCode.TroopHp and <= AbilityCode.TroopSiegeAttack;
}
