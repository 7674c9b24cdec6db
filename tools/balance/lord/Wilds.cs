using Rules;
using Server;
using Tavrin.Packet;

namespace Balance;

/// <summary>What a lord sees of the land around him, and what he reckons from it.</summary>
internal static class Wilds
{
    private const int Reach = 64;

    public static FIELD_OBJECT_INFO? Monster(int level, Turn turn) => Nearest(turn, one => one.object_code is >= FieldObjectCode.FirstMonster and <= FieldObjectCode.LastMonster && one.level == level);

    /// <summary>The one of a level that is hunted next: fights it takes the party as it is, and the health the first costs.</summary>
    public static (double Fights, double Health) Reckon(FIELD_OBJECT_INFO monster, Turn turn)
    {
        var row = turn.Tables.FieldMonster(monster.object_code, monster.level)!;
        Hunter[] party = [.. Heroes.PartyOf(turn.Castle).Select(hero => HeroHealth.AsHunter(turn.Castle, hero, turn))];
        int left = row.Int("hp") - monster.value;
        var blows = Hunting.Fight(party, left, row.Int("attack"), row.Int("defense"));
        return ((double)left / Math.Max(blows.Sum(one => one.Dealt), 1), blows.Sum(one => (double)one.Suffered) / Math.Max(party.Sum(one => one.Hp), 1));
    }

    /// <summary>The best free site of a resource that so many soldiers can empty.</summary>
    public static FIELD_OBJECT_INFO? Site(int resource, List<TROOP_INFO> troops, Turn turn)
    {
        int code = FieldObjectCode.FirstResource + resource;
        long load = turn.RulesOf(turn.Castle).Load(code, troops.Counted(), false);
        var home = turn.Castle.Dominion.location!.Cell();
        return Around(turn).Where(one => one.object_code == code && one.state == (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_NORMAL && (one.level == 1 || turn.Tables.FieldObject(code, one.level)!.Long("production") <= load * 1.5))
            .OrderByDescending(one => one.level).ThenBy(one => home.DistanceTo(one.location!.Cell())).FirstOrDefault();
    }

    public static FIELD_OBJECT_INFO? Nearest(Turn turn, Func<FIELD_OBJECT_INFO, bool> wanted)
    {
        var home = turn.Castle.Dominion.location!.Cell();
        return Around(turn).Where(wanted).MinBy(one => home.DistanceTo(one.location!.Cell()));
    }

    private static List<FIELD_OBJECT_INFO> Around(Turn turn)
    {
        var home = turn.Castle.Dominion.location!.Cell();
        return Field.In(new(home.X - Reach / 2, home.Y - Reach, home.X + Reach / 2, home.Y + Reach), turn);
    }
}
