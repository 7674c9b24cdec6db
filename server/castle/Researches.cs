/*
 * Lists a castle's researches and takes them to the next level, at once for gold or through a
 * task. Learn checks everything, then pays; both ways end in Complete, directly or by way of
 * Finish when the task has run out. Complete writes the level, pushes it to the player and raises
 * Learned, on which Power counts the castle again.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>What the academy has found out.</summary>
public static class Researches
{
    public static GET_RESEARCH_RES List(GET_RESEARCH_REQ request, Turn turn) => new() { researches = turn.Castle.Researches };

    public static LEARN_RESEARCH_RES Learn(LEARN_RESEARCH_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        // A research not yet begun has level 0, so the first request asks for level 1.
        int level = LevelOf(castle, request.research_code) + 1;
        // A missing row means two things. If level 10 is the last, a castle that has it asks for
        // 11 and is told it is at the maximum; no row for level 1 means there is no such research.
        var row = turn.Tables.Research(request.research_code, level)
            ?? throw new RefusedException(level > 1 ? ERRCODE.FAIL_MAX_RESEARCH_LEVEL : ERRCODE.FAIL_INVALID_PARAMETER);
        // One research task at a time; while it runs, learning another at once for gold is refused
        // too.
        turn.Require(!castle.Works(TASK_TYPE.TASK_TYPE_RESEARCH), ERRCODE.FAIL_ALREADY_WORK);
        CheckRoad(row, castle, turn);
        Needs.Check(row, castle, turn);
        var rules = turn.RulesOf(castle);
        if (request.type == (int)RESEARCH_TYPE.RESEARCH_TYPE_NOW)
        {
            Stores.PayWithGold(castle, Needs.Cost(row), stock => rules.InstantResearchCost(request.research_code, level, stock), turn);
            Complete(castle, request.research_code, level, turn);
        }
        else
        {
            // Slot and value carry the code and the target level, which Finish reads back when the
            // task ends.
            Tasks.Start(castle, new()
            {
                task_type = (int)TASK_TYPE.TASK_TYPE_RESEARCH, task_slot = request.research_code, task_value = level, resources = Needs.Cost(row),
            }, rules.ResearchTime(request.research_code, level), turn);
        }
        return new() { type = request.type };
    }

    /// <summary>
    /// Finished is raised for tasks of every kind, so the others are passed over here.
    /// </summary>
    public static void Finish(Tasks.Finished done, Turn turn)
    {
        if (done.Task.Is(TASK_TYPE.TASK_TYPE_RESEARCH)) Complete(done.Castle, (int)done.Task.task_slot, (int)done.Task.task_value, turn);
    }

    internal static int LevelOf(Castle castle, int code) => castle.Researches.Find(one => one.research_code == code)?.research_level ?? 0;

    private static void CheckRoad(DesignRow row, Castle castle, Turn turn)
    {
        // An empty slot is skipped and does not end the loop, so a row may leave gaps among its
        // four buildings and four earlier researches.
        for (int n = 1; n <= 4; n++)
        {
            if (row.Int("building_", n) is not 0 and var building)
                turn.Require(castle.Buildings.Exists(one => one.building_code == building && one.level >= row.Int("buildinglevel_", n)),
                    ERRCODE.FAIL_NEED_BUILDING);
            if (row.Int("pre_", n) is not 0 and var before)
                turn.Require(LevelOf(castle, before) >= row.Int($"pre_{n}_level"), ERRCODE.FAIL_NEED_PRE_RESEARCH);
        }
    }

    private static void Complete(Castle castle, int code, int level, Turn turn)
    {
        var known = castle.Researches.Find(one => one.research_code == code);
        // The entry is looked up before but created inside the action, so a first research sets
        // known only when Abilities.Change runs it. The push and the event below rely on that.
        Abilities.Change(castle, turn, () =>
        {
            if (known == null) castle.Researches.Add(known = new() { research_code = code });
            known.research_level = level;
        });
        turn.Push(castle.Uid, new UPDATE_RESEARCH_NOTI { uid = castle.Uid, research = known });
        turn.Raise(new Learned(castle, known!));
    }

    /// <summary>A research has reached a new level.</summary>
    public sealed record Learned(Castle Castle, RESEARCH_INFO Research) : IEvent;
}
