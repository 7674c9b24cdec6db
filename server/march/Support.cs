using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Troops that stand in another castle of their guild and defend it, until somebody sends them home.</summary>
public static class Support
{
    internal static void Check(Castle from, Castle to, List<TROOP_INFO> troops, Turn turn)
    {
        turn.Require(Guilds.AreTogether(from.Uid, to.Uid, turn), ERRCODE.FAIL_NO_GUILD);
        turn.Require(HasRoom(to, troops, turn), ERRCODE.FAIL_MAX_TROOPS_IN_RALLY);
    }

    public static void Arrive(Marches.Arrived arrived, Turn turn)
    {
        var march = arrived.March;
        if (march.march_type != (int)MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS) return;
        var castle = turn.CastleOf(march.target_field_object_uid);
        // Much may have changed while it was on its way.
        if (Guilds.AreTogether(march.start_dominion_info!.uid, castle.Uid, turn) && HasRoom(castle, march.troops!, turn)) Stay(march, turn);
        else Marches.SendHomeInVain(march, turn);
    }

    /// <summary>Who leaves a guild takes his troops along and sends home those of the others.</summary>
    public static void Part(Membership.Leaving leaving, Turn turn)
    {
        var castle = leaving.Castle;
        foreach (var march in Marches.Of(castle.Uid, turn).FindAll(IsStationed).Concat(In(castle, turn))) Marches.SendHome(march, turn);
    }

    /// <summary>Whoever is left stays; this is also how their lord hears of losses.</summary>
    internal static void Stay(MARCH_INFO march, Turn turn)
    {
        // Without an end, yet the bar that shows it divides by its length.
        if (march.troops!.Count > 0) Marches.StayAt(march, turn.Now + 1, turn);
        else Marches.End(march, turn);
        TellGuild(turn.CastleOf(march.target_field_object_uid), turn);
    }

    /// <summary>Who helps against an attack stands in the guild's list of wars.</summary>
    internal static void TellGuild(Castle castle, Turn turn)
    {
        foreach (var attack in Alarms.Coming(castle, turn)) GuildWars.Tell(castle, attack, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
    }

    internal static bool IsStationed(MARCH_INFO march) =>
        march.march_type == (int)MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS && march.march_state == (int)MARCH_STATE.MARCH_STATE_WORK;

    internal static List<MARCH_INFO> In(Castle castle, Turn turn) => Marches.At(castle.Uid, turn).FindAll(IsStationed);

    internal static List<STATION_TROOPS_INFO> Show(Castle castle, Turn turn) => In(castle, turn).ConvertAll(march => new STATION_TROOPS_INFO
    {
        march_uid = march.march_uid, from_dominion_info = turn.CardOf(march.start_dominion_info!.uid), troops = march.troops,
    });

    private static bool HasRoom(Castle castle, List<TROOP_INFO> troops, Turn turn) => troops.Sum(one => (decimal)one.amount) <= RoomIn(castle, turn);

    /// <summary>How many more soldiers of others a castle takes in.</summary>
    internal static long RoomIn(Castle castle, Turn turn) =>
        Math.Max((long)turn.RulesOf(castle).Ability(AbilityCode.SupportTroopsLimit)
            - In(castle, turn).SelectMany(march => march.troops!).Sum(one => one.amount), 0);
}
