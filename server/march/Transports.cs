using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Resources for a castle of the own guild. A part is lost on the way.</summary>
public static class Transports
{
    /// <summary>Takes the load out of the stores.</summary>
    /// <exception cref="RefusedException">It may not go there, or there is not so much.</exception>
    internal static WEALTH_INFO Begin(Castle from, Castle to, List<WEALTH_INFO>? loads, Turn turn)
    {
        turn.Require(Guilds.AreTogether(from.Uid, to.Uid, turn), ERRCODE.FAIL_NO_GUILD);
        turn.Require(loads is [{ food: >= 0, wood: >= 0, stone: >= 0, iron: >= 0, silver: >= 0, gold: 0 }], ERRCODE.FAIL_INVALID_PARAMETER);
        var load = loads![0];
        decimal sum = (decimal)load.food + load.wood + load.stone + load.iron + load.silver;
        turn.Require(sum > 0, ERRCODE.FAIL_INVALID_PARAMETER);
        turn.Require(sum <= (long)turn.RulesOf(from).Ability(AbilityCode.TransportLimit), ERRCODE.FAIL_EXCEED_TRANSPORT_LIMIT);
        Stores.Take(from, load, turn);
        return load;
    }

    public static void Arrive(Marches.Arrived arrived, Turn turn)
    {
        var march = arrived.March;
        if (march.march_type != (int)MARCH_TYPE.MARCH_TYPE_TRANSPORT) return;
        // Whoever is in another guild by now gets nothing.
        if (Guilds.AreTogether(march.start_dominion_info!.uid, march.target_field_object_uid, turn))
        {
            int rest = 100 - turn.RulesOf(turn.CastleOf(march.start_dominion_info.uid)).TransportTax;
            var load = march.resources!.Amounts();
            var to = turn.CastleOf(march.target_field_object_uid);
            Gains.Give(to, Stores.Resources(resource => load[resource] * rest / 100), turn);
            const string Letter = "mail_transport";
            Mails.Write(to, new MAIL_NORMAL_INFO
            {
                from = turn.CardOf(march.start_dominion_info.uid), from_system = Letter,
                subject = Letter + "_title", content = Letter
            }, turn);
            march.resources = new();
        }
        else Marches.TellInVain(march, march.target_loc!, turn);
        Marches.SendHome(march, turn);
    }
}
