using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Prisoners at work: each adds to what the castle produces for a time, and then goes home.</summary>
public static class Labour
{
    public static GET_MY_SLAVE_LIST_RES List(GET_MY_SLAVE_LIST_REQ request, Turn turn) =>
        new() { prisoners = [.. turn.Castle.Captives.Where(one => one.Works).OrderBy(one => one.WorkStart).Select(one => Prisoners.Show(one, turn))] };

    public static ENSLAVE_PRISONER_RES Begin(ENSLAVE_PRISONER_REQ request, Turn turn)
    {
        var captor = turn.Castle;
        var captive = Prisoners.Find(captor, request.prisoner_uid, turn);
        turn.Require(turn.Now >= captive.WorkableAt, ERRCODE.FAIL_NOT_COMPLETED_YET);
        var rules = turn.RulesOf(captor);
        turn.Require(captor.Captives.Count(one => one.Works) < (int)rules.Ability(AbilityCode.LaborCapacity), ERRCODE.FAIL_EXCEED_LABOR_CAPACITY);
        var gain = Gain(captor, Prisoners.HeroOf(captive, turn).Hero, turn);
        Abilities.Change(captor, turn, () =>
        {
            (captive.BoostCode, captive.BoostValue) = gain;
            captive.WorkStart = turn.Now;
            captive.WorkEnd = captive.FreeAt = turn.Now + (ulong)rules.Ability(AbilityCode.LaborBuffDuration);
        });
        captor.HeroesPutToWork++;
        turn.Schedule(captive.WorkEnd, new LabourDue(captor.Uid, captive.Uid));
        Prisoners.Tell(captor, captive, NOTI_TYPE.NOTI_TYPE_UPDATE, PRISONER_STATE.PRISONER_STATE_LABOR, turn);
        Prisoners.TellOwner(captor, captive, turn);
        return new();
    }

    public static void End(LabourDue due, Turn turn)
    {
        var captor = turn.CastleOf(due.Castle);
        if (captor.Captives.Find(one => one.Uid == due.Captive) is not { } captive) return;
        var (owner, hero) = Prisoners.HeroOf(captive, turn);
        Prisoners.SetFree(captor, captive, turn);
        if (captor.IsNeighbour) Heroes.Rejoin(owner, hero, turn);
    }

    /// <summary>What a hero's work is worth in this castle: his kind decides what he makes, his level how much more of it.</summary>
    internal static (int Ability, float Percent) Gain(Castle captor, HERO_INFO hero, Turn turn)
    {
        float strength = turn.RulesOf(captor).Ability(AbilityCode.LaborBuffValue) * (1 + hero.level / 50f);
        return (turn.Tables[TableNames.HeroesList].Find(hero.hero_code)?.Int("labour") ?? 0, MathF.Round(strength, 1));
    }
}

/// <summary>A prisoner's work is over, or a neighbour has held him long enough.</summary>
public sealed record LabourDue(ulong Castle, ulong Captive) : IEvent;
