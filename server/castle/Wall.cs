/*
 * Shows, damages and repairs the castle wall. What is stored is WallDamage, the points lost, not
 * the durability left, so a change of the maximum needs no change here. Repair pays and mends at
 * once for gold, or starts a task whose end reaches Mend through Finish. Hit and Mend both write
 * through Set, which also tells the player.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>The castle wall: damage is taken off its durability.</summary>
public static class Wall
{
    public static GET_DOMINION_WALL_RES Show(GET_DOMINION_WALL_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var abilities = Abilities.Of(castle, turn);
        return new()
        {
            walls = [.. new[] { AbilityCode.WallDurability, AbilityCode.WallAttack, AbilityCode.WallDefense }.Select(code =>
        {
            // Only durability is lowered by damage: 1000 at most with 250 lost shows 750. If the
            // maximum has fallen below the damage, it shows 0 instead of a negative value.
            float most = abilities.ShownValue(code, out _);
            return new WALL_INFO { wall_ability_code = code, max_value = most,
                value = code == AbilityCode.WallDurability ? Math.Max(0, most - castle.WallDamage) : most };
        })]
        };
    }

    public static REPAIR_WALL_RES Repair(REPAIR_WALL_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        int level = (int)Buildings.LevelOf(castle, BuildingCode.Wall);
        // Damage can be a fraction while repairs are in whole points, so the limit is rounded up:
        // 10.4 lost allows 11, and Mend stops at 0.
        turn.Require(request.repair_value >= 1 && request.repair_value <= MathF.Ceiling(castle.WallDamage), ERRCODE.FAIL_EXCEED_WALL_DMG);
        // This holds for both kinds of repair, so a running repair cannot be overtaken by one for
        // gold.
        turn.Require(!castle.Works(TASK_TYPE.TASK_TYPE_REPAIR_WALL), ERRCODE.FAIL_ALREADY_WORK);
        var rules = turn.RulesOf(castle);
        var cost = Stores.Resources(r => rules.WallRepairCost(level, request.repair_value, r));
        if (request.repair_type == (int)REPAIR_TYPE.REPAIR_TYPE_NOW)
        {
            Stores.PayWithGold(castle, cost, stock => rules.InstantWallRepairCost(level, request.repair_value, stock), turn);
            Mend(castle, request.repair_value, turn);
        }
        else
        {
            // The points to mend travel in task_value; Finish takes them off the damage as it
            // stands then, including hits taken meanwhile.
            Tasks.Start(castle, new()
            {
                task_type = (int)TASK_TYPE.TASK_TYPE_REPAIR_WALL, task_slot = AbilityCode.WallDurability, task_value = request.repair_value, resources = cost,
            }, rules.WallRepairTime(level, request.repair_value), turn);
        }
        return new();
    }

    public static void Finish(Tasks.Finished done, Turn turn)
    {
        if (done.Task.Is(TASK_TYPE.TASK_TYPE_REPAIR_WALL)) Mend(done.Castle, done.Task.task_value, turn);
    }

    /// <summary>Battles break it down, never below nothing.</summary>
    internal static void Hit(Castle castle, float damage, Turn turn) =>
        Set(castle, Math.Min(castle.WallDamage + damage, turn.RulesOf(castle).Ability(AbilityCode.WallDurability)), turn);

    public static void Show(Entering entering, Turn turn) => entering.Answer.wall_damaged = entering.Castle.WallDamage;

    private static void Mend(Castle castle, float points, Turn turn) => Set(castle, Math.Max(0, castle.WallDamage - points), turn);

    /// <summary>
    /// It stores what it is given, so callers keep the range: Hit caps the damage at the wall's
    /// durability and Mend keeps it from going below 0.
    /// </summary>
    private static void Set(Castle castle, float damage, Turn turn)
    {
        castle.WallDamage = damage;
        turn.Push(castle.Uid, new UPDATE_WALL_NOTI { wall_dmg = damage });
    }
}
