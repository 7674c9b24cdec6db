using Rules;
using Server;
using Tavrin.Packet;

namespace Balance;

/// <summary>What a lord sees of the land around him, and what he reckons from it.</summary>
internal static class Wilds
{
    private const int Reach = 64, FarReach = 112;

    public static FIELD_OBJECT_INFO? Monster(int level, Turn turn) => Nearest(turn, one => FieldObjectCode.IsMonster(one.object_code) && one.level == level);

    /// <summary>The one of a level that is hunted next: fights it takes the party as it is, and the health the first costs.</summary>
    public static (double Fights, double Health) Reckon(FIELD_OBJECT_INFO monster, Turn turn)
    {
        var row = turn.Tables.FieldMonster(monster.object_code, monster.level)!;
        Hunter[] party = [.. Heroes.PartyOf(turn.Castle).Select(hero => HeroHealth.AsHunter(turn.Castle, hero, turn))];
        int left = row.Int("hp") - monster.value;
        var blows = Hunting.Fight(party, left, row.Int("attack"), row.Int("defense"));
        return ((double)left / Math.Max(blows.Sum(one => one.Dealt), 1), blows.Sum(one => (double)one.Suffered) / Math.Max(party.Sum(one => one.Hp), 1));
    }

    /// <summary>The free site from which so many soldiers add most to what is in the stores.</summary>
    public static FIELD_OBJECT_INFO? Site(List<TROOP_INFO> troops, Turn turn)
    {
        long load = turn.RulesOf(turn.Castle).Load(FieldObjectCode.FirstResource, troops.Counted(), false);
        var (home, stock) = (turn.Castle.Dominion.location!.Cell(), Stores.Count(turn.Castle, turn));
        double Gain(FIELD_OBJECT_INFO site) => Math.Min(load, turn.Tables.FieldObject(site.object_code, site.level)!.Long("production") - site.value)
            / (stock[site.object_code - FieldObjectCode.FirstResource] + 1.0);
        return Around(turn, FarReach).Where(one => one.object_code is >= FieldObjectCode.FirstResource and < FieldObjectCode.GoldMine
            && one.state == (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_NORMAL)
            .OrderByDescending(Gain).ThenByDescending(one => one.level).ThenBy(one => home.DistanceTo(one.location!.Cell())).FirstOrDefault();
    }

    public static FIELD_OBJECT_INFO? Nearest(Turn turn, Func<FIELD_OBJECT_INFO, bool> wanted)
    {
        var home = turn.Castle.Dominion.location!.Cell();
        return Around(turn).Where(wanted).MinBy(one => home.DistanceTo(one.location!.Cell()));
    }

    /// <summary>The highest castle or monster of those wanted: there is most to get.</summary>
    public static FIELD_OBJECT_INFO? Strongest(Turn turn, Func<FIELD_OBJECT_INFO, bool> wanted) => Around(turn).Where(wanted).MaxBy(one => one.level);

    private static List<FIELD_OBJECT_INFO> Around(Turn turn, int reach = Reach)
    {
        var home = turn.Castle.Dominion.location!.Cell();
        return Field.In(new(home.X - reach / 2, home.Y - reach, home.X + reach / 2, home.Y + reach), turn);
    }
}
