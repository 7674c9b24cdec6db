using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>The main quests. Each opens the next of its strand; what they count is counted from the moment the one before is done.</summary>
public static class Quests
{
    public static GET_MY_MAIN_QUEST_LIST_RES List(GET_MY_MAIN_QUEST_LIST_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var open = Open(castle, turn).OrderBy(row => row.Int("recommend")).Select(row => Show(castle, row)).ToList();
        return new() { recommend_quests = [.. open.Take(1)], quests = [.. open.Skip(1)] };
    }

    public static GET_RECOMMEND_QUEST_RES Recommend(GET_RECOMMEND_QUEST_REQ request, Turn turn) =>
        new() { recommend_quest = Open(turn.Castle, turn).MinBy(row => row.Int("recommend")) is { } row ? Show(turn.Castle, row) : null };

    public static CLAIM_QUEST_RES Claim(CLAIM_QUEST_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        var row = Open(castle, turn).FirstOrDefault(row => (ulong)row.Int("code") == request.quest_uid) ?? throw new RefusedException(ERRCODE.FAIL_NO_QUEST);
        var quest = Show(castle, row);
        turn.Require(quest.state == (int)QUEST_STATE.QUEST_STATE_COMPLETED, ERRCODE.FAIL_NOT_COMPLETED_YET);
        castle.ClaimedQuests.Add(row.Int("code"));
        castle.QuestCounts.Remove(row.Int("code"));
        Gains.Give(castle, Gains.Of(row, "reward_code_", "reward_value_"), turn);
        quest.state = (int)QUEST_STATE.QUEST_STATE_CLAIMED;
        Count(castle, QuestKind.QuestsDone, 1, turn);
        turn.Raise(new Claimed(castle));
        return new() { quest_info = quest };
    }

    public static void Hear(Buildings.Built built, Turn turn) => Tell(built.Castle, QuestKind.Building, (int)built.Building.building_code, turn);
    public static void Hear(Buildings.Demolished gone, Turn turn) => Tell(gone.Castle, QuestKind.Building, gone.Building, turn);
    public static void Hear(Researches.Learned learned, Turn turn)
    {
        Tell(learned.Castle, QuestKind.Research, learned.Research.research_code, turn);
        Count(learned.Castle, QuestKind.ResearchesDone, 1, turn);
    }
    public static void Hear(Vip.Rose rose, Turn turn) => Tell(rose.Castle, QuestKind.VipLevel, 0, turn);
    public static void Hear(Army.Trained trained, Turn turn) => Count(trained.Castle, QuestKind.TroopsTrained, trained.Amount, turn);
    public static void Hear(Hospital.Healed healed, Turn turn) => Count(healed.Castle, QuestKind.TroopsHealed, healed.Amount, turn);

    public static void Show(Entering entering, Turn turn) => entering.Answer.num_quest = new()
    {
        // The player counts his bonus quests himself.
        num =
        [
            Open(entering.Castle, turn).Count(row => Show(entering.Castle, row).state == (int)QUEST_STATE.QUEST_STATE_COMPLETED),
            DailyQuests.Waiting(entering.Castle, turn), 0, 0, Achievements.Waiting(entering.Castle, turn), 0,
        ],
    };

    /// <summary>Counts towards every open quest of a kind.</summary>
    internal static void Count(Castle castle, int kind, long amount, Turn turn)
    {
        // What this deed completes opens the next quest only for the deeds after it.
        foreach (var row in turn.Tables[TableNames.Quest].Rows.Where(row => row.Int("type") == kind && Counts(castle, row, turn)).ToList())
        {
            int code = row.Int("code");
            castle.QuestCounts[code] = castle.QuestCounts.GetValueOrDefault(code) + amount;
        }
        Tell(castle, kind, 0, turn);
        turn.Raise(new Counted(castle, kind, amount));
    }

    /// <summary>A reward was taken.</summary>
    public sealed record Claimed(Castle Castle) : IEvent;

    /// <summary>Something was done that quests count.</summary>
    public sealed record Counted(Castle Castle, int Kind, long Amount) : IEvent;

    private static IEnumerable<DesignRow> Open(Castle castle, Turn turn) => turn.Tables[TableNames.Quest].Rows.Where(row =>
        !castle.ClaimedQuests.Contains(row.Int("code")) && (row.Int("previous") == 0 || castle.ClaimedQuests.Contains(row.Int("previous"))));

    /// <summary>Also while the reward of the one before has not been taken: nobody does a thing twice.</summary>
    private static bool Counts(Castle castle, DesignRow row, Turn turn)
    {
        if (castle.ClaimedQuests.Contains(row.Int("code"))) return false;
        int previous = row.Int("previous");
        return previous == 0 || castle.ClaimedQuests.Contains(previous) || turn.Tables.Quest(previous) is { } before
            && Counts(castle, before, turn) && Show(castle, before).state == (int)QUEST_STATE.QUEST_STATE_COMPLETED;
    }

    private static QUEST_INFO Show(Castle castle, DesignRow row)
    {
        int code = row.Int("code"), wanted = row.Int("object"), goal = row.Int("value");
        long value = row.Int("type") switch
        {
            QuestKind.Building => Buildings.LevelOf(castle, wanted),
            QuestKind.Research => Researches.LevelOf(castle, wanted),
            QuestKind.VipLevel => castle.Dominion.vip_level,
            _ => castle.QuestCounts.GetValueOrDefault(code),
        };
        return new()
        {
            // One player has each quest once, so its code serves as its uid.
            quest_uid = (ulong)code, quest_code = (uint)code, quest_value = ShowProgress(row, value),
            state = (int)(value >= goal ? QUEST_STATE.QUEST_STATE_COMPLETED : QUEST_STATE.QUEST_STATE_NORMAL),
        };
    }

    /// <summary>A level to be reached counts as one thing done or not done; all else is counted up to the goal.</summary>
    internal static float ShowProgress(DesignRow row, long value)
    {
        int goal = row.Int("value");
        return row.Int("type") is QuestKind.Building or QuestKind.Research ? value >= goal ? 1 : 0 : Math.Min(value, goal);
    }

    private static void Tell(Castle castle, int kind, int about, Turn turn)
    {
        foreach (var row in Open(castle, turn).Where(row => row.Int("type") == kind && (about == 0 || row.Int("object") == about)))
            turn.Push(castle.Uid, new UPDATE_QUEST_NOTI { noti_type = (int)NOTI_TYPE.NOTI_TYPE_UPDATE, quest_info = Show(castle, row) });
    }
}
