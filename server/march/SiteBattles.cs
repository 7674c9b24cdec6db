/*
 * Settles an attack on a resource site where somebody else gathers. Arrive picks out attack
 * marches that are not bound for a castle, looks for the march now at work there and calls Fight
 * unless its lord is the attacker himself or of his guild; if there is nobody to fight, the
 * attacker is told he came in vain. In both cases his march then goes on. Fight gives a winner the
 * load and frees the site, or lets a keeper who held out stay on.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>A fight for what others gather: in the open, without a wall. Whoever wins has the load, and the site is free again.</summary>
public static class SiteBattles
{
    /// <exception cref="RefusedException">Nobody works there against whom one may fight.</exception>
    internal static void Check(Castle castle, FIELD_OBJECT_INFO site, Turn turn)
    {
        ulong keeper = site.occupy_dominion_info!.uid;
        // A keeper of 0 means that nobody occupies the site.
        turn.Require(FieldObjectCode.IsResource(site.object_code) && keeper != 0, ERRCODE.FAIL_NO_DOMINION);
        turn.Require(keeper != castle.Uid, ERRCODE.FAIL_MY_DOMINION);
        turn.Require(!Guilds.AreTogether(castle.Uid, keeper, turn), ERRCODE.FAIL_IN_SAME_GUILD);
    }

    public static void Arrive(Marches.Arrived arrived, Turn turn)
    {
        var march = arrived.March;
        if (march.march_type != (int)MARCH_TYPE.MARCH_TYPE_ATTACK || Marches.GoesToCastle(march)) return;
        ulong lord = march.start_dominion_info!.uid;
        var keeper = Marches.At(march.target_field_object_uid, turn).Find(Sites.IsAtWork);
        // They may have left, or others have taken their place.
        if (keeper != null && keeper.start_dominion_info!.uid != lord && !Guilds.AreTogether(lord, keeper.start_dominion_info.uid, turn))
            Fight(march, keeper, Field.Find(march.target_field_object_uid, turn)!, turn);
        else Marches.TellInVain(march, march.target_loc!, turn);
        Marches.GoOn(march, turn);
    }

    private static void Fight(MARCH_INFO march, MARCH_INFO keeper, FIELD_OBJECT_INFO site, Turn turn)
    {
        Castle attacker = turn.CastleOf(march.start_dominion_info!.uid), defender = turn.CastleOf(keeper.start_dominion_info!.uid);
        var report = new BattleReport(attacker, defender, turn, site.location);
        Band attack = new(attacker, march, march.with_hero == 1, turn), defence = new(defender, keeper, keeper.with_hero == 1, turn);
        var (won, _) = Battle.Fight(attack.Fighters, defence.Fighters, default, attack.HeroAttack, defence.HeroAttack);
        long killed = attack.Bury(turn), lost = defence.Bury(turn);
        report.Tell([attack], [defence], 0);
        Battles.Count([attacker], defender, won, killed, lost, turn);
        if (won)
        {
            long load = turn.RulesOf(attacker).Load(site.object_code, march.troops!.Counted(), march.with_hero == 1);
            // Gathered must be read before Release, which zeroes the times it is reckoned from.
            // Only what is taken counts against the site: if 8,000 were gathered and the winners
            // can carry 5,000, the other 3,000 stay there.
            long taken = Math.Min(Sites.Gathered(site, turn), load);
            march.resources = Sites.Load(site, taken);
            Sites.Release(site, taken, turn);
            Marches.GoOn(keeper, turn);
        }
        else Sites.StayOn(keeper, site, turn);
        report.Send(won, turn);
    }
}
