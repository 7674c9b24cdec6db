/*
 * Looks after the heroes of one lord. Groom first hands back captives that are due and puts one of
 * the others to work, then takes each hero in turn: skill, place in the party, equipment, rank and
 * books. Equip fills empty slots and calls Combine, which calls itself for parts that are lacking.
 * Reads go through world.See and actions through hand.Do.
 */
using Rules;
using Server;
using Tavrin.Packet;

namespace Balance;

/// <summary>Heroes join, wear, combine, rise and learn.</summary>
internal sealed class Patron(World world, Diary diary, Hand hand)
{
    private const string Field = "heroes";

    public void Groom()
    {
        if (!hand.IsFree) return;
        // ToList makes the query run inside See. Left lazy, it would still be reading the
        // prisoners while the loop hands them back.
        foreach (var captivity in world.See(turn => turn.Castle.Heroes.SelectMany(hero => hero.prisoners ?? [])
            .Where(one => one.release_able_datetime < turn.Now).ToList()))
            hand.Do(Field, Hand.Touch, turn => Prisoners.GetBack(new GET_BACK_PRISONER_REQ { prisoner_uid = captivity.prisoner_uid }, turn));
        EmployCaptives();
        foreach (var hero in world.See(turn => turn.Castle.Heroes.ToList()))
        {
            diary.Hero(hero);
            if (world.See(turn => IsSkillReady(hero, turn))) hand.Do(Field, Hand.Touch, turn => ActiveSkills.Use(new() { hero_uid = hero.hero_uid }, turn));
            // The party takes five. A hero who gets in here passes the next check and is equipped
            // in the same pass, while those left outside are skipped.
            if (world.See(turn => !turn.Castle.Party.Contains(hero.hero_uid) && turn.Castle.Party.Count < 5))
                hand.Do(Field, Hand.Touch, turn => Heroes.Join(new() { hero_uid = hero.hero_uid }, turn));
            if (!world.See(turn => turn.Castle.Party.Contains(hero.hero_uid))) continue;
            Equip(hero);
            // A rise in rank needs a piece in every slot, so it comes after Equip, and it ends at
            // rank 5.
            if (hero.equips.All(piece => piece != 0) && hero.rank < 5
                && hand.Do(Field, Hand.Touch, turn => Heroes.RankUp(new() { hero_uid = hero.hero_uid }, turn)))
                diary.Note($"hero to rank {hero.rank}", true);
            // Goes from the highest book code down and uses at most five of each. The level is
            // checked again before each kind, so books stop once the hero is at the limit of his
            // rank.
            for (int book = 10101072; book >= 10101068; book--)
                if (hero.level < PlayerRules.HeroMaxLevel(hero.rank) && hand.Owned(book) is > 0 and var count)
                    hand.Use(Field, book, Math.Min(count, 5), hero.hero_uid);
        }
    }

    /// <summary>
    /// Ready from last use plus cooltime on: used at 1000 with a cooltime of 600, it is ready at
    /// 1600. A skill code of 0 counts as no skill.
    /// </summary>
    private static bool IsSkillReady(HERO_INFO hero, Turn turn) => turn.Castle.Party.Contains(hero.hero_uid) && hero.active_skill is { skill_code: not 0 } skill
        && skill.last_use_datetime + (ulong)turn.RulesOf(turn.Castle).SkillCooltime(skill.skill_code, skill.skill_level) <= turn.Now;

    /// <summary>Captured heroes work until their lord gets them back.</summary>
    private void EmployCaptives()
    {
        // At most one captive begins per call. The result is null when the labour capacity is used
        // up or nobody is workable yet, and then nothing is ordered.
        if (world.See(turn => turn.Castle.Captives.Count(one => one.Works) < (int)turn.RulesOf(turn.Castle).Ability(AbilityCode.LaborCapacity)
            ? turn.Castle.Captives.Find(one => !one.Works && one.WorkableAt <= turn.Now) : null) is { } captive)
            hand.Do(Field, Hand.Order, turn => Labour.Begin(new() { prisoner_uid = captive.Uid }, turn));
    }

    private void Equip(HERO_INFO hero)
    {
        for (int slot = 0; slot < hero.equips.Length; slot++)
        {
            if (hero.equips[slot] != 0) continue;
            // The table counts its columns from 1, so slot 0 reads equip_1. The lambda below
            // captures at because slot itself changes with the loop.
            int piece = world.Tables.Hero(hero.hero_code, hero.rank, hero.level)!.Int("equip_", slot + 1), at = slot;
            if (world.See(turn => Inventory.CountPieces(turn.Castle, piece) == 0
                && turn.RulesOf(turn.Castle).CanCombine(piece, 1, one => Inventory.CountPieces(turn.Castle, one))))
                Combine(piece);
            // Counted anew, because Combine may have made the piece just now or failed on the way.
            if (world.See(turn => Inventory.CountPieces(turn.Castle, piece)) > 0)
                hand.Do(Field, Hand.Touch, turn => Heroes.Equip(new() { hero_uid = hero.hero_uid, equip_slot = at, equip_code = (uint)piece }, turn));
        }
    }

    /// <returns>False when something is lacking on the way, such as the silver for it.</returns>
    private bool Combine(int piece)
    {
        var row = world.Tables.Equipment(piece)!;
        // Each part is combined until there are enough: with 2 of 4 in store, Combine(part) runs
        // twice. A requirement of 0 is an empty column. Parts made before a failure stay in the
        // inventory.
        for (int n = 1; n <= 3; n++)
            while (row.Int("requirement_", n) is not 0 and var part && world.See(turn => Inventory.CountPieces(turn.Castle, part)) < row.Int("amount_", n))
                if (!Combine(part)) return false;
        return hand.Do(Field, Hand.Touch, turn => Heroes.Combine(new() { equip_code = (uint)piece }, turn));
    }
}
