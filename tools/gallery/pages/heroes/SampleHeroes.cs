/*
 * Gives a player's DataManager either a rich set of heroes and equipment or almost nothing. Fill
 * builds one hero for each position in three parallel arrays through Hero, which reads the design
 * row and varies experience, state, equipment and skill times by that position. The first four
 * positions are the party, so the hero list has to be empty when Fill starts adding to it.
 */
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>A castle with heroes of every rank, some at the end of it, and pieces of equipment to fit and combine.</summary>
public static class SampleHeroes
{
    public static void Fill(DataManager me)
    {
        int[] codes = [50200039, 50200014, 50200012, 50200024, 50200018, 50200001, 50200005, 50200009, 50200011, 50200020, 50200027,
            50200030, 50200003, 50200036];
        int[] ranks = [5, 4, 3, 2, 4, 1, 1, 2, 3, 2, 1, 3, 1, 2], levels = [44, 31, 30, 12, 40, 4, 10, 15, 21, 20, 7, 26, 1, 11];
        for (int i = 0; i < codes.Length; i++) me.mMyHeroes.Add(Hero(me, i, codes[i], ranks[i], levels[i]));
        // The slice has to come before SortHeroes, while the list is still in array order, so that
        // it holds the four heroes Hero marks with the party state.
        me.mMyParty = me.mMyHeroes[..4];
        me.SortHeroes();
        foreach (var (piece, amount) in ((uint, int)[])[(60100101, 3), (60100102, 1), (60100105, 2), (60100107, 1), (60100205, 2), (60100207, 1),
            (60100309, 1), (60100110, 6), (60100210, 2), (60100901, 4), (60100902, 2), (60100405, 1), (60100511, 1),
            (60100104, 2), (60100109, 1), (60100201, 1), (60100202, 1), (60100306, 1), (60100310, 2), (60100903, 1)])
            me.mMyEquipment.Add(new() { equip_code = piece, amount = amount });
        (me.mEnergy, me.mMaxEnergy, me.isHeroInDominion) = (7, 20, true);
        me.mLastEnergyCheckDateTime = me.GetDBTimestamp() - 200;
    }

    /// <summary>As the first minutes of a new player.</summary>
    public static void Clear(DataManager me)
    {
        me.mMyHeroes = [];
        me.mMyParty = [];
        me.mMyEquipment.Clear();
        (me.mEnergy, me.mMaxEnergy, me.isHeroInDominion) = (20, 20, false);
    }

    private static HERO_INFO Hero(DataManager me, int i, int code, int rank, int level)
    {
        var row = ScriptManager.GetHeroes(code, rank, level)!;
        // Experience lies 15 to 84 percent of the way to the next level: i = 2 gives 15 + 74 % 70
        // = 19 percent. Without a row for the next level the span is zero and the hero stays at
        // the start of its level.
        long from = row.Long("xp"), to = ScriptManager.GetHeroes(code, rank, level + 1)?.Long("xp") ?? from;
        var hero = new HERO_INFO
        {
            hero_uid = (ulong)(100 + i), hero_code = code, dominion_uid = me.mUID, rank = rank, level = level, hp = 300,
            exp = (ulong)(from + (to - from) * (15 + i * 37 % 70) / 100),
            state = i < 4 ? (int)HERO_STATE.HERO_STATE_PARTY : i == 13 ? (int)HERO_STATE.HERO_STATE_PRISONER : (int)HERO_STATE.HERO_STATE_LIST,
            active_skill = new() { skill_code = row.Int("skill_1"), skill_level = Math.Max(row.Int("skill_level_1"), 1) },
        };
        // Heroes 0, 2, 5, 8 and 11 fill each slot; the others fill i % 4 of them, so hero 3 gets
        // three pieces and hero 4 none.
        for (int slot = 0; slot < hero.equips.Length; slot++)
            if (i == 0 || i % 3 == 2 || slot < i % 4) hero.equips[slot] = row.Int("equip_", slot + 1);
        ulong now = me.GetDBTimestamp();
        // One skill at work, some at rest.
        if (i % 4 == 1) (hero.active_skill.last_use_datetime, hero.active_skill.end_datetime) = (now - 1100, now + 700);
        if (i % 4 == 2) hero.active_skill.last_use_datetime = now - 9000;
        if (i == 13)
            hero.prisoners = [new() { prisoner_uid = 5,
                from_dominion = new() { uid = 9, name = "Grimwald", guild_uid = 2, guild_tag = "IRN", power = SampleLords.Foe.power, face_code = 50200021 },
                from_location = new() { empire_code = 1, tile_x = 214, tile_y = 488 }, release_able_datetime = now + 5400 }];
        return hero;
    }
}
