using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>What happens when an attack reaches a castle.</summary>
public static class Battles
{
    private const ulong FireTime = 3600;

    /// <summary>A battle is decided and its losses are taken; the march has not turned home yet.</summary>
    public sealed record Over(Castle Attacker, Castle Defender, bool AttackerWon, MARCH_INFO March) : IEvent;

    /// <exception cref="RefusedException">Nobody may be hostile to that castle now.</exception>
    internal static void Check(Castle castle, Castle enemy, Turn turn)
    {
        turn.Require(!Guilds.AreTogether(castle.Uid, enemy.Uid, turn), ERRCODE.FAIL_IN_SAME_GUILD);
        turn.Require(!Protection.Covers(enemy, turn), ERRCODE.FAIL_IN_DOMINION_PROTECTION);
    }

    public static void Arrive(Marches.Arrived arrived, Turn turn)
    {
        if (arrived.March.march_type == (int)MARCH_TYPE.MARCH_TYPE_ATTACK && Marches.GoesToCastle(arrived.March))
            Attack(Rallies.Together(arrived.March, turn), turn);
    }

    /// <param name="marches">All that arrive together; the first is that of the lord who leads them.</param>
    internal static void Attack(IReadOnlyList<MARCH_INFO> marches, Turn turn)
    {
        var lords = marches.Select(march => turn.CastleOf(march.start_dominion_info!.uid)).ToList();
        var (attacker, defender) = (lords[0], turn.CastleOf(marches[0].target_field_object_uid));
        bool isClosed = Protection.Covers(defender, turn);
        if (isClosed || Guilds.AreTogether(attacker.Uid, defender.Uid, turn))
        {
            // It was open when they set out; nothing else tells their lords why they come back.
            const string Letter = "mail_closed";
            if (isClosed)
                lords.ForEach(lord => Mails.Write(lord, new MAIL_NORMAL_INFO
                {
                    from = defender.Card(), from_system = Letter,
                    subject = Letter + "_title", content = Letter
                }, turn));
            else foreach (var march in marches) Marches.TellInVain(march, march.target_loc!, turn);
            foreach (var march in marches) Marches.SendHome(march, turn);
            return;
        }
        var report = new BattleReport(attacker, defender, turn);
        bool won = Fight(lords, defender, marches, report, turn);
        if (won)
        {
            Plunder(defender, marches, turn);
            SetOnFire(defender, turn);
            lords.ForEach(lord => Captures.Rescue(lord, defender, turn));
            if (marches[0].rally_uid != 0) lords.ForEach(lord => GuildPoints.Earn(lord, GuildPoints.ForRally, turn));
        }
        turn.Raise(new Over(attacker, defender, won, marches[0]));
        // Only now it is known who was captured.
        report.Send(won, turn);
        foreach (var march in marches) Marches.GoOn(march, turn);
    }

    private static bool Fight(List<Castle> lords, Castle defender, IReadOnlyList<MARCH_INFO> marches, BattleReport report, Turn turn)
    {
        Band[] attackers = [.. marches.Select((march, n) => new Band(lords[n], march, march.with_hero == 1, turn))];
        var defence = new Band(defender, null, Marches.HasHeroesAtHome(defender, turn), turn);
        var guests = Support.In(defender, turn);
        Band[] defenders = [defence, .. guests.Select(one => new Band(turn.CastleOf(one.start_dominion_info!.uid), one, false, turn))];
        var (won, wallDamage) = Battle.Fight([.. attackers.SelectMany(band => band.Fighters)], [.. defenders.SelectMany(band => band.Fighters)],
            turn.RulesOf(defender).Wall(defender.WallDamage), attackers.Sum(band => band.HeroAttack), defence.HeroAttack);
        Wall.Hit(defender, wallDamage, turn);
        long killed = attackers.Sum(band => band.Bury(turn));
        long lost = defenders.Sum(band => band.Bury(turn));
        guests.ForEach(one => Support.Stay(one, turn));
        report.Tell(attackers, defenders, wallDamage);
        Count(lords, defender, won, killed, lost, turn);
        return won;
    }

    /// <summary>The deeds of a battle. Whoever fought together shares them.</summary>
    internal static void Count(IReadOnlyCollection<Castle> attackers, Castle defender, bool won, long killed, long lost, Turn turn)
    {
        foreach (var attacker in attackers)
        {
            if (won) attacker.BattlesWon++;
            else attacker.BattlesLost++;
            if (lost >= attackers.Count) Quests.Count(attacker, QuestKind.TroopsBeaten, lost / attackers.Count, turn);
        }
        if (won) defender.BattlesLost++;
        else defender.BattlesWon++;
        if (killed > 0) Quests.Count(defender, QuestKind.TroopsBeaten, killed, turn);
    }

    /// <summary>Each march takes the part of the plunder that it has of all that can be carried.</summary>
    private static void Plunder(Castle defender, IReadOnlyList<MARCH_INFO> marches, Turn turn)
    {
        long[] loads = [.. marches.Select(march => (long)turn.RulesOf(turn.CastleOf(march.start_dominion_info!.uid))
            .Carry(march.troops!.Counted(), march.with_hero == 1))];
        long whole = loads.Sum();
        Stores.Settle(defender, turn);
        var taken = turn.RulesOf(defender).Plunder(defender.Wealth.Amounts(), whole);
        for (int n = 0; n < marches.Count; n++)
        {
            marches[n].capacity = loads[n];
            marches[n].resources = Stores.Resources(resource => whole == 0 ? 0 : (long)((Int128)taken[resource] * loads[n] / whole));
            Stores.Pay(defender, marches[n].resources!, turn);
        }
    }

    /// <summary>The more of the wall is down, the higher the flames. The faintest are too easily overlooked for a lost battle.</summary>
    private static void SetOnFire(Castle castle, Turn turn)
    {
        float most = turn.RulesOf(castle).Ability(AbilityCode.WallDurability);
        castle.Dominion.fire_type = (int)(castle.WallDamage * 2 < most ? FIRE_TYPE.FIRE_TYPE_2 : FIRE_TYPE.FIRE_TYPE_3);
        castle.Dominion.fire_end_datetime = turn.Now + FireTime;
        Profiles.Tell(castle, turn);
    }
}
