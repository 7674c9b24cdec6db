/*
 * Runs a hunt from the check of its target to the report on the fight. Check decides before
 * departure whether the monster may be hunted; on arrival Arrive leads to Fight, and a kill to
 * Slay. Damage adds up in the monster's value, so a later hunt goes on where this one stopped. The
 * march's capacity holds the energy that can still be repaid: Marches sets it at departure, Arrive
 * clears it before a fight, and TurnBack repays the rest when Marches.SendHome calls it.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>The hero party goes against a monster. Its wounds stay until it falls; then it leaves something behind.</summary>
public static class Hunts
{
    private const int PieceChance = 35;

    /// <exception cref="RefusedException">There is no monster, or it is beyond the player yet.</exception>
    internal static void Check(Castle castle, FIELD_OBJECT_INFO target, Turn turn)
    {
        bool isWild = FieldObjectCode.IsMonster(target.object_code);
        turn.Require(isWild || TrainingGround.Find(castle, target.field_object_uid) != null, ERRCODE.FAIL_NO_MONSTER_FIELD_OBJECT);
        turn.Require(turn.RulesOf(castle).IsMonsterUnlocked(target.level), ERRCODE.FAIL_NEED_PRE_RESEARCH);
    }

    /// <summary>
    /// Hears of arrivals of every type and leaves alone those that aren't hunts. If the party is
    /// empty or the monster gone, the lord gets a letter, and SendHome repays the energy because
    /// capacity is still set.
    /// </summary>
    public static void Arrive(Marches.Arrived arrived, Turn turn)
    {
        var march = arrived.March;
        if (march.march_type != (int)MARCH_TYPE.MARCH_TYPE_MONSTER) return;
        var castle = turn.CastleOf(march.start_dominion_info!.uid);
        var target = Field.Find(march.target_field_object_uid, turn) ?? TrainingGround.Find(castle, march.target_field_object_uid);
        if (castle.Party.Count > 0 && target is { } monster)
        {
            // SendHome below calls TurnBack, which would repay the energy of a hunt that was
            // fought if capacity were not zero.
            march.capacity = 0;
            Fight(castle, march, monster, turn);
        }
        else Marches.TellInVain(march, march.target_loc!, turn);
        Marches.SendHome(march, turn);
    }

    /// <summary>Heroes who come back without a fight are as fresh as before. Until the fight a march keeps what it has cost as its capacity.</summary>
    internal static void TurnBack(MARCH_INFO march, Turn turn)
    {
        if (march.march_type != (int)MARCH_TYPE.MARCH_TYPE_MONSTER || march.capacity == 0) return;
        Energy.Add(turn.CastleOf(march.start_dominion_info!.uid), (int)march.capacity, turn);
        march.capacity = 0;
    }

    private static void Fight(Castle castle, MARCH_INFO march, FIELD_OBJECT_INFO monster, Turn turn)
    {
        var row = turn.Tables.FieldMonster(monster.object_code, monster.level)!;
        var party = Heroes.PartyOf(castle);
        Hunter[] hunters = [.. party.Select(hero => HeroHealth.AsHunter(castle, hero, turn))];
        // Hit points left before this fight: with hp 1000 and a value of 300 they are 700. Blows
        // that sum to 900 then count as 700, so value ends at 1000 and the monster is slain.
        int left = row.Int("hp") - monster.value;
        var blows = Hunting.Fight(hunters, left, row.Int("attack"), row.Int("defense"));
        int dealt = Math.Min(blows.Sum(one => one.Dealt), left);
        bool isSlain = dealt == left;
        monster.value += dealt;
        var report = new MAIL_MONSTER_ATTACK_INFO
        {
            result_type = (int)(isSlain ? MONSTER_ATTACK_RESULT.MONSTER_ATTACK_RESULT_KILL : MONSTER_ATTACK_RESULT.MONSTER_ATTACK_RESULT_ATTACK),
            field_object = monster, delta_monster_hp = -dealt,
            heroes = party.ConvertAll(hero => new MAIL_MONSTER_ATTACK_HERO_INFO { before = Heroes.Card(hero) }),
        };
        for (int n = 0; n < party.Count; n++)
        {
            HeroHealth.Hurt(castle, party[n], blows[n].Suffered, turn);
            // On a kill each hero of the party gets the whole amount, not a share of it.
            if (isSlain) Heroes.Learn(castle, party[n], (long)turn.RulesOf(castle).Ability(AbilityCode.MonsterXp, row.Int("xp")), turn);
            else Heroes.Tell(castle, party[n], NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
            (report.heroes[n].after, report.heroes[n].damage, report.heroes[n].damage_taken) = (Heroes.Card(party[n]), blows[n].Dealt, blows[n].Suffered);
        }
        if (isSlain) Slay(castle, march, monster, row, turn);
        else
        {
            Field.Place(monster, turn);
            Field.Tell(NOTI_TYPE.NOTI_TYPE_UPDATE, monster, turn);
        }
        report.obtain_items = march.reward_items;
        Mails.Write(castle, report, turn);
    }

    private static void Slay(Castle castle, MARCH_INFO march, FIELD_OBJECT_INFO monster, DesignRow row, Turn turn)
    {
        // Only noted on the march here: the castle gets the items in Marches.End, once the march
        // is home.
        march.reward_items = Gains.Show(Loot(row, turn.Random));
        Wilderness.Clear(monster, turn);
        Quests.Count(castle, QuestKind.MonstersCaught, 1, turn);
        GuildGifts.GiveAll(castle, GUILD_GIFT_TYPE.GUILD_GIFT_TYPE_MONSTER_HUNTING, monster.level, turn);
    }

    /// <summary>One line of what it guards, and now and then a piece of equipment; the training monster always has one.</summary>
    private static IEnumerable<(int, int)> Loot(DesignRow row, Random random)
    {
        int[] lines = [.. Enumerable.Range(1, 10).Where(n => row.Int("item_", n) != 0 && row.Int("max_", n) > 0)];
        int line = lines[random.Next(lines.Length)];
        // Next leaves out its upper bound, hence the 1 added: a maximum of 5 gives 1 to 5 pieces.
        yield return (row.Int("item_", line), random.Next(1, row.Int("max_", line) + 1));
        int[] pieces = [.. Enumerable.Range(1, 8).Select(n => row.Int("equipment_", n)).Where(piece => piece != 0)];
        bool isSure = row.Int("code") == FieldObjectCode.TrainingMonster;
        if (pieces.Length > 0 && (isSure || random.Next(100) < PieceChance)) yield return (pieces[random.Next(pieces.Length)], 1);
    }
}
