/*
 * Picks targets near the castle for the simulated lord, starts the marches and keeps count of what
 * they bring home. Look judges a monster level without changing anything, and Hunt then marches on
 * it; Gather chooses both troops and site. Hunt stores the level in the castle's Deeds, and Hear
 * reads it back when the march returns, so a hunt has to go through Hunt to be counted. The totals
 * lie in the same Deeds under negative keys.
 */
using Rules;
using Server;
using Tavrin.Packet;

namespace Balance;

/// <summary>What a lord knows of the wilderness around him, and his marches into it.</summary>
public static class Wilds
{
    /// <summary>
    /// Nearest looks this far up and down but only half as far to each side.
    /// </summary>
    private const int Reach = 64;
    // Kept with the castle's deeds, under numbers that no quest counts.
    private const int Plunder = -1, Level = -2, Beaten = -10, Gathered = -20;

    /// <summary>
    /// The key is the base minus the level, so level 3 is under -13, while gathered resource 2 is
    /// under -22. The two ranges must not meet. A missing key reads as 0.
    /// </summary>
    public static int BeatenBy(Castle castle, int level) => (int)castle.Deeds.GetValueOrDefault(Beaten - level);
    public static long GatheredBy(Castle castle, int resource) => castle.Deeds.GetValueOrDefault(Gathered - resource);
    public static long PlunderOf(Castle castle) => castle.Deeds.GetValueOrDefault(Plunder);

    /// <summary>
    /// Health of the whole party as a share of its maximum, so one strong hero can hide a weak one.
    /// An empty party gives 0, as the divisor is at least 1.
    /// </summary>
    public static double Health(Turn turn)
    {
        var party = Heroes.PartyOf(turn.Castle);
        return party.Sum(hero => (double)HeroHealth.Of(turn.Castle, hero, turn)) / Math.Max(party.Sum(hero => turn.RulesOf(turn.Castle).HeroStat(hero.hero_code, hero.rank, hero.level, hero.equips).MaxHp), 1);
    }

    /// <summary>A potion from the bag for whoever is worst off.</summary>
    public static bool Drink(Turn turn)
    {
        // Takes the first potion he owns in this order; 0 stands for none and ends in false.
        if (((int[])[10101073, 10101074, 10101080]).FirstOrDefault(item => Inventory.Count(turn.Castle, item) > 0) is not (not 0 and var potion)) return false;
        // Goes by the lowest health points, not the lowest share. The party must not be empty.
        var weakest = Heroes.PartyOf(turn.Castle).MinBy(hero => hero.hp)!;
        return Items.Use(new() { item_code = potion, item_amount = 1, param_value = weakest.hero_uid }, turn).err == 0;
    }

    /// <summary>Fights the party needs for a monster of a level as it is, and what one of them costs it in health.</summary>
    public static (double Fights, double Health) Look(int level, Turn turn)
    {
        // 99 fights at full cost is the answer for no monster in reach or no party, which fails
        // the limits the lord sets.
        if (Nearest(turn, one => one.object_code is >= FieldObjectCode.FirstMonster and <= FieldObjectCode.LastMonster && one.level == level) is not { } monster || turn.Castle.Party.Count == 0) return (99, 1);
        var row = turn.Tables.FieldMonster(monster.object_code, level)!;
        Hunter[] party = [.. Heroes.PartyOf(turn.Castle).Select(hero => HeroHealth.AsHunter(turn.Castle, hero, turn))];
        // Damage already done is taken off: with 900 left and 400 dealt per fight, the result is
        // 2.25 fights.
        int left = row.Int("hp") - monster.value;
        var blows = Hunting.Fight(party, left, row.Int("attack"), row.Int("defense"));
        return ((double)left / Math.Max(blows.Sum(one => one.Dealt), 1), blows.Sum(one => (double)one.Suffered) / Math.Max(party.Sum(one => one.Hp), 1));
    }

    public static void Hunt(int level, Turn turn)
    {
        // Expects that Look has just found a monster of this level, as there is no answer for
        // none.
        var monster = Nearest(turn, one => one.object_code is >= FieldObjectCode.FirstMonster and <= FieldObjectCode.LastMonster && one.level == level)!;
        turn.Castle.Deeds[Level] = level;
        MarchOrders.Start(new() { target = monster.location, march_type = (int)MARCH_TYPE.MARCH_TYPE_MONSTER, include_hero = 1 }, turn);
    }

    /// <summary>Sends troops to the best site they can empty.</summary>
    public static bool Gather(int resource, Turn turn)
    {
        var castle = turn.Castle;
        var rules = turn.RulesOf(castle);
        int code = FieldObjectCode.FirstResource + resource;
        long most = (long)rules.Ability(AbilityCode.MarchSize);
        var troops = new List<TROOP_INFO>();
        // The best carriers fill the march first, until its size is used up.
        foreach (var one in castle.TroopsAtHome.OrderByDescending(one => rules.Carry((int)one.troop_code, false)))
        {
            // Half of the army keeps watch.
            long amount = Math.Min(most, one.amount - Army.CountIn(castle.Troops, (int)one.troop_code) / 2);
            // With 1000 of a kind and 700 at home, 200 may go. With 400 at home the amount is
            // negative and the kind is skipped.
            if (amount < 1) continue;
            most -= amount;
            troops.Add(new() { troop_code = one.troop_code, amount = amount });
        }
        long load = rules.Load(code, troops.Counted(), false);
        // A march that carries almost nothing is not worth a slot; for gold a single unit is
        // enough.
        if (load < (resource == Resource.Gold ? 1 : 100)) return false;
        // The highest level whose yield is at most one and a half loads, or 1 if none is: a load
        // of 1000 allows up to 1500. Only a site of exactly this level is then looked for.
        int level = Enumerable.Range(1, 5).LastOrDefault(level => turn.Tables.FieldObject(code, level)!.Long("production") <= load * 1.5, 1);
        if (Nearest(turn, one => one.object_code == code && one.level == level && one.state == (int)FIELD_OBJECT_STATE.FIELD_OBJECT_STATE_NORMAL) is not { } site) return false;
        return MarchOrders.Start(new() { target = site.location, march_type = (int)MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES, troops = troops }, turn).err == 0;
    }

    private static FIELD_OBJECT_INFO? Nearest(Turn turn, Func<FIELD_OBJECT_INFO, bool> wanted)
    {
        var home = turn.Castle.Dominion.location!.Cell();
        return Field.In(new(home.X - Reach / 2, home.Y - Reach, home.X + Reach / 2, home.Y + Reach), turn).Where(wanted).MinBy(one => home.DistanceTo(one.location!.Cell()));
    }

    /// <summary>The server tells of every march that comes home.</summary>
    public static void Hear(Marches.CameHome home, Turn turn)
    {
        // Marches of neighbours and of unknown castles are not counted.
        if (turn.CastleOf(home.March.start_dominion_info!.uid) is not { IsNeighbour: false } castle) return;
        void Add(int deed, long amount) => castle.Deeds[deed] = castle.Deeds.GetValueOrDefault(deed) + amount;
        var load = home.March.resources!;
        // The order must match the resource numbers, because the index becomes part of the key
        // that GatheredBy reads.
        long[] amounts = [load.food, load.wood, load.stone, load.iron, load.silver, load.gold];
        if (home.March.march_type == (int)MARCH_TYPE.MARCH_TYPE_ATTACK) Add(Plunder, amounts.Sum());
        if (home.March.march_type == (int)MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES)
            for (int r = 0; r < amounts.Length; r++) Add(Gathered - r, amounts[r]);
        // Reward items mark a beaten monster. The level is read without a fallback, so Hunt must
        // have stored one.
        if (home.March.reward_items!.Count > 0) Add(Beaten - (int)castle.Deeds[Level], 1);
    }
}
