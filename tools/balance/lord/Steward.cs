/*
 * Keeps a lord's town busy: Study starts one research, and Train first heals the wounded and
 * repairs the wall, then trains one lot of soldiers. Both do nothing while the hand is not free,
 * and work of a kind already going on is not ordered again. When nothing could be started, the
 * diary is told which resource was short.
 */
using Rules;
using Server;
using Tavrin.Packet;

namespace Balance;

/// <summary>Keeps academy, barracks and hospital at work.</summary>
internal sealed class Steward(World world, Diary diary, Hand hand)
{
    private const string Town = "town";

    public void Study()
    {
        if (!hand.IsFree || world.See(turn => turn.Castle.Works(TASK_TYPE.TASK_TYPE_RESEARCH))) return;
        // Candidates are the next level of each research, with the academy high enough and all
        // four prerequisites met or empty. Unlocks sort as 0 and so come before the rest, which go
        // by time, shortest first.
        var plan = world.See(turn => turn.Tables[TableNames.Research].Rows.Where(row => Researches.LevelOf(turn.Castle, row.Int("code")) == row.Int("level") - 1
            && row.Int("buildinglevel_1") <= Buildings.LevelOf(turn.Castle, BuildingCode.Academy)
            && Enumerable.Range(1, 4).All(n => row.Int("pre_", n) == 0 || Researches.LevelOf(turn.Castle, row.Int("pre_", n)) >= row.Int($"pre_{n}_level")))
                .OrderBy(row => row.Int("type_1") == AbilityType.Unlock ? 0 : row.Int("time")).Take(5).ToList());
        foreach (var row in plan)
        {
            // Missing gives a negative number when nothing is lacking. A row he cannot pay for is
            // passed over, so a later one in the plan may still be learned.
            if (hand.Missing(Needs.Cost(row)) >= 0 || !hand.Do(Town, Hand.Order, turn => Researches.Learn(new() { research_code = row.Int("code") }, turn)))
                continue;
            // With integer division, ability 87 is noted as troops 2 and 104 as troops 3. For
            // monsters, the code three above MonsterLevel2Unlock is noted as 5.
            if (row.Int("type_1") == AbilityType.Unlock)
                diary.Note(row.Int("ability_1") >= AbilityCode.MonsterLevel2Unlock ? $"monsters {row.Int("ability_1") - AbilityCode.MonsterLevel2Unlock + 2}"
                    : $"troops {2 + (row.Int("ability_1") - 87) / 17}");
            return;
        }
        // Reached only when none of the plan was learned. The shortage noted is that of the first
        // choice.
        if (plan.Count > 0) diary.Short(hand.Missing(Needs.Cost(plan[0])));
    }

    /// <summary>All of the wounded, or as many as he can pay for.</summary>
    private void Heal()
    {
        if (world.See(turn => turn.Castle.Wounded.Count == 0 || turn.Castle.Works(TASK_TYPE.TASK_TYPE_HEAL_TROOPS))) return;
        // First everyone, then a quarter of each kind, rounded up: of 10 wounded (10 + 3) / 4 = 3
        // are sent, and a single one still counts as 1.
        foreach (int part in (int[])[1, 4])
        {
            var troops = world.See(turn => turn.Castle.Wounded.ConvertAll(one =>
                new TROOP_INFO { troop_code = one.troop_code, amount = (one.amount + part - 1) / part }));
            if (hand.Do(Town, Hand.Order, turn => Hospital.Heal(new() { heal_troops = troops }, turn))) return;
        }
    }

    public void Train()
    {
        if (!hand.IsFree) return;
        Heal();
        // The damage is cut to a whole number for the order, so anything under 1 would ask for a
        // repair of 0.
        if (world.See(turn => turn.Castle.WallDamage >= 1 && !turn.Castle.Works(TASK_TYPE.TASK_TYPE_REPAIR_WALL)))
            hand.Do(Town, Hand.Order, turn => Wall.Repair(new() { repair_value = (int)turn.Castle.WallDamage }, turn));
        if (world.See(turn => turn.Castle.Works(TASK_TYPE.TASK_TYPE_TRAINING_TROOPS)
            || !turn.Castle.Buildings.Exists(one => one.building_code == BuildingCode.Barrack && one.level > 0)))
            return;
        // Food that grows is not eaten up by soldiers.
        if (world.See(turn => turn.RulesOf(turn.Castle) is var rules && Stores.Upkeep(turn.Castle, rules) > 0.5 * rules.Ability(AbilityCode.FoodProduction)))
            return;
        // Trains the type he has fewest of. Type 4 counts double, so 100 of them weigh as much as
        // 200 of another and it settles at half the number. On a tie the lower type wins.
        int type = world.See(turn => Enumerable.Range(1, 4)
            .MinBy(kind => turn.Castle.Troops.Where(one => TroopCode.TypeOf((int)one.troop_code) == kind).Sum(one => one.amount) * (kind == 4 ? 2 : 1)));
        // Takes the highest unlocked tier. Last throws if there is none, so at least one tier of
        // every type must be unlocked.
        int code = world.See(turn => turn.RulesOf(turn.Castle) is var rules
            ? TroopCode.Make(type, Enumerable.Range(1, TroopCode.Tiers).Last(tier => rules.IsTroopUnlocked(TroopCode.Make(type, tier)))) : 0);
        int most = world.See(turn => turn.RulesOf(turn.Castle).TrainingAmount(code)), missing = -1;
        // Tries a full lot, then a third of it if the first is too dear or the order fails.
        foreach (int amount in (int[])[most, most / 3])
        {
            missing = hand.Missing(world.See(turn => turn.RulesOf(turn.Castle) is var rules
                ? Stores.Resources(r => (long)(rules.TrainingCost(code, r) * amount)) : new()));
            if (missing < 0 && hand.Do(Town, Hand.Order, turn => Army.Train(new() { troop_code = (uint)code, amount = amount }, turn))) return;
        }
        // This is the shortage of the smaller lot, or -1 if the stores sufficed but the order did
        // not go through.
        diary.Short(missing);
    }
}
