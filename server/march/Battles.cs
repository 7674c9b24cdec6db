using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>What happens when an attack reaches a castle.</summary>
public static class Battles
{
    private const ulong FireTime = 3600;

    /// <summary>A battle is decided and its losses are taken; the march has not turned home yet.</summary>
    public sealed record Over(Castle Attacker, Castle Defender, bool AttackerWon, MARCH_INFO March) : IEvent;

    public static void Arrive(Marches.Arrived arrived, Turn turn)
    {
        var march = arrived.March;
        if (march.march_type != (int)MARCH_TYPE.MARCH_TYPE_ATTACK) return;
        var attacker = turn.CastleOf(march.start_dominion_info!.uid);
        var defender = turn.CastleOf(march.target_field_object_uid);
        if (Protection.Covers(defender, turn) || Guilds.AreTogether(attacker.Uid, defender.Uid, turn))
        {
            Marches.SendHome(march, turn);
            return;
        }
        var report = new BattleReport(attacker, defender, turn);
        bool won = Fight(attacker, defender, march, report, turn);
        (won ? attacker : defender).BattlesWon++;
        (won ? defender : attacker).BattlesLost++;
        if (won)
        {
            Plunder(defender, march, turn);
            SetOnFire(defender, turn);
        }
        turn.Raise(new Over(attacker, defender, won, march));
        // Only now it is known who was captured.
        report.Send(won, turn);
        // His heroes may all have been captured.
        if (attacker.Party.Count == 0) march.with_hero = 0;
        if (march.troops!.Count > 0 || march.with_hero == 1) Marches.SendHome(march, turn);
        else Marches.End(march, turn);
    }

    private static bool Fight(Castle attacker, Castle defender, MARCH_INFO march, BattleReport report, Turn turn)
    {
        var attack = new Band(attacker, march, march.with_hero == 1, turn);
        var defence = new Band(defender, null, Marches.HasHeroesAtHome(defender, turn), turn);
        var guests = Support.In(defender, turn);
        Band[] defenders = [defence, .. guests.Select(one => new Band(turn.CastleOf(one.start_dominion_info!.uid), one, false, turn))];
        var (won, wallDamage) = Battle.Fight(attack.Fighters, [.. defenders.SelectMany(band => band.Fighters)],
            turn.RulesOf(defender).Wall(defender.WallDamage), attack.HeroAttack, defence.HeroAttack);
        Wall.Hit(defender, wallDamage, turn);
        long killed = attack.Bury(turn);
        long lost = defenders.Sum(band => band.Bury(turn));
        guests.ForEach(one => Support.Stay(one, turn));
        report.Tell([attack], defenders, wallDamage);
        if (lost > 0) Quests.Count(attacker, QuestKind.TroopsBeaten, lost, turn);
        if (killed > 0) Quests.Count(defender, QuestKind.TroopsBeaten, killed, turn);
        return won;
    }

    private static void Plunder(Castle defender, MARCH_INFO march, Turn turn)
    {
        var owner = turn.RulesOf(turn.CastleOf(march.start_dominion_info!.uid));
        int load = owner.Carry(march.troops!.Counted(), march.with_hero == 1);
        Stores.Settle(defender, turn);
        var taken = turn.RulesOf(defender).Plunder(defender.Wealth.Amounts(), load);
        march.capacity = load;
        march.resources = Stores.Resources(resource => taken[resource]);
        Stores.Pay(defender, march.resources, turn);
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
