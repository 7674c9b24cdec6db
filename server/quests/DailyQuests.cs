/*
 * Keeps one DailyRecord in each castle and derives points and gift levels from it whenever they
 * are needed. Finished buildings are heard of directly, while research, training, healing and
 * hunting come through the Counted event of Quests; both end in Count, which adds to the record
 * and tells the player. Code must reach the record through Today, which starts a new one when the
 * day has changed.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>What a player does in a day brings points, and the points bring gifts. At midnight all begins anew.</summary>
public static class DailyQuests
{
    public static GET_MY_DAILY_QUEST_LIST_RES List(GET_MY_DAILY_QUEST_LIST_REQ request, Turn turn)
    {
        var record = Today(turn.Castle, turn);
        // Only quests with an entry in today's record are listed, and progress is cut at the goal,
        // since Done goes on growing beyond it. Each key in Done needs a row in the point table.
        return new()
        {
            daily_quest_point = Points(record, turn),
            daily_quests = [.. record.Done.Select(done => (done, Most: turn.Tables.DailyQuestPoint(done.Key)!.Int("count")))
                .Select(quest => new DAILY_QUEST_INFO { daily_quest_code = quest.done.Key,
                    current = (int)Math.Min(quest.done.Value, quest.Most), max = quest.Most })],
        };
    }

    public static CLAIM_DAILY_QUEST_RES Claim(CLAIM_DAILY_QUEST_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var record = Today(castle, turn);
        var row = turn.Tables.DailyQuestGift(request.level) ?? throw new RefusedException(ERRCODE.FAIL_INVALID_PARAMETER);
        turn.Require(!record.Claimed.Contains(request.level), ERRCODE.FAIL_ALREADY_CLAIMED);
        // Levels may be taken in any order, each once, up to the highest one completed.
        turn.Require(Points(record, turn).completed_level >= request.level, ERRCODE.FAIL_NOT_COMPLETED_YET);
        record.Claimed.Add(request.level);
        Gains.Give(castle, Gains.Of(row), turn);
        Tell(castle, record, turn);
        return new();
    }

    /// <summary>Gifts that can be taken now.</summary>
    internal static int Waiting(Castle castle, Turn turn)
    {
        var record = Today(castle, turn);
        // With three levels completed and one taken, two wait. The subtraction holds because Claim
        // adds no level twice and none above the completed ones.
        return Points(record, turn).completed_level - record.Claimed.Count;
    }

    public static void Hear(Buildings.Built built, Turn turn) => Count(built.Castle, DailyQuest.Build, 1, turn);
    public static void Hear(Quests.Counted counted, Turn turn)
    {
        int quest = counted.Kind switch
        {
            QuestKind.ResearchesDone => DailyQuest.Research,
            QuestKind.TroopsTrained => DailyQuest.Train,
            QuestKind.TroopsHealed => DailyQuest.Heal,
            QuestKind.MonstersCaught => DailyQuest.HuntMonsters,
            _ => 0,
        };
        // Kinds without a daily quest, such as QuestsDone, end as 0 and are dropped.
        if (quest != 0) Count(counted.Castle, quest, counted.Amount, turn);
    }

    /// <summary>The points of yesterday are gone at midnight.</summary>
    internal static void Tell(Castle castle, Turn turn) => Tell(castle, Today(castle, turn), turn);

    /// <param name="quest">One of <see cref="DailyQuest"/>.</param>
    internal static void Count(Castle castle, int quest, long amount, Turn turn)
    {
        var record = Today(castle, turn);
        long before = record.Done.GetValueOrDefault(quest);
        record.Done[quest] = before + amount;
        // Looks at the count before the deed, so the deed that reaches the goal is still told.
        // With a goal of 3, the third deed sends a message and the fourth is only stored.
        if (before < turn.Tables.DailyQuestPoint(quest)!.Int("count")) Tell(castle, record, turn);
    }

    /// <summary>
    /// Replaces the whole record on the first use in a new day, so counts, taken gifts and guild
    /// points start again together and gifts left untaken are lost.
    /// </summary>
    internal static DailyRecord Today(Castle castle, Turn turn) =>
        castle.Daily.Day == Days.Today(turn) ? castle.Daily : castle.Daily = new() { Day = Days.Today(turn) };

    private static DAILY_QUEST_POINT_INFO Points(DailyRecord record, Turn turn)
    {
        // A quest gives its points whole or not at all: with a goal of 3, two deeds bring nothing.
        int points = turn.Tables[TableNames.DailyQuestPoint].Rows
            .Where(row => record.Done.GetValueOrDefault(row.Int("type")) >= row.Int("count")).Sum(row => row.Int("point"));
        // The completed level is the number of gifts within reach: with gifts at 20, 50 and 80, 60
        // points make level 2. Claim compares it with a gift's level, so levels must count up from
        // 1 in the order of their points.
        return new()
        {
            current_point = points, claimed_level = [.. record.Claimed],
            completed_level = turn.Tables[TableNames.DailyQuestGift].Rows.Count(row => row.Int("point") <= points),
        };
    }

    private static void Tell(Castle castle, DailyRecord record, Turn turn) =>
        turn.Push(castle.Uid, new UPDATE_DAILY_QUEST_POINT_NOTI { daily_quest_point = Points(record, turn) });
}

/// <summary>One day of a castle.</summary>
public sealed class DailyRecord
{
    /// <summary>
    /// The day's number as Days.Today gives it, not a time in seconds.
    /// </summary>
    public ulong Day { get; set; }
    /// <summary>How often each daily quest was done.</summary>
    public Dictionary<int, long> Done { get; set; } = [];
    /// <summary>Gift levels that were taken.</summary>
    public List<int> Claimed { get; set; } = [];
    /// <summary>Earned for what was done for the guild.</summary>
    public int GuildPoints { get; set; }
}
