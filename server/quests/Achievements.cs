/*
 * Tracks lifetime goals from a design table and pays each out once. The Hear methods take in
 * events: counted deeds are added to the castle's Deeds, while building and VIP levels are read
 * from the castle itself, and Reach pushes a notice for goals crossed by that change. Show derives
 * a goal's state from Progress and ClaimedAchievements whenever it is needed, and Claim checks the
 * same Progress before it pays. The tutorial goal goes its own way through EndTutorial and the
 * TutorialDone flag.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Goals that count from the castle's first day. The player hears of each once, when it is reached.</summary>
public static class Achievements
{
    public static GET_MY_ACHIEVEMENT_RES List(GET_MY_ACHIEVEMENT_REQ request, Turn turn) =>
        new() { achievements = [.. turn.Tables[TableNames.Achievement].Rows.Select(row => Show(turn.Castle, row))] };

    public static CLAIM_ACHIEVEMENT_RES Claim(CLAIM_ACHIEVEMENT_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        // Checked before the cast, which could cut a larger number down to the code of some other
        // achievement.
        var row = request.quest_uid <= int.MaxValue ? turn.Tables.Achievement((int)request.quest_uid) : null;
        turn.Require(row != null, ERRCODE.FAIL_NO_QUEST);
        turn.Require(castle.ClaimedAchievements.Contains(row!.Int("code")) == false, ERRCODE.FAIL_ALREADY_CLAIMED);
        turn.Require(Progress(castle, row) >= row.Int("value"), ERRCODE.FAIL_NOT_COMPLETED_YET);
        // Entered before Tell and Show run, as both read this list to report the goal as claimed.
        castle.ClaimedAchievements.Add(row.Int("code"));
        Gains.Give(castle, [(row.Int("reward_code"), row.Int("reward_value"))], turn);
        Tell(castle, row, NOTI_TYPE.NOTI_TYPE_FINISH, turn);
        return new() { achievement_info = Show(castle, row) };
    }

    /// <summary>How many are reached and not taken.</summary>
    internal static int Waiting(Castle castle, Turn turn) =>
        turn.Tables[TableNames.Achievement].Rows.Count(row => Show(castle, row).state == (int)QUEST_STATE.QUEST_STATE_COMPLETED);

    public static void Hear(Quests.Counted counted, Turn turn)
    {
        long before = counted.Castle.Deeds.GetValueOrDefault(counted.Kind), after = before + counted.Amount;
        counted.Castle.Deeds[counted.Kind] = after;
        Reach(counted.Castle, counted.Kind, 0, before, after, turn);
    }

    /// <summary>
    /// A building is taken to rise one level at a time, so the level before is one less.
    /// </summary>
    public static void Hear(Buildings.Built built, Turn turn) =>
        Reach(built.Castle, QuestKind.Building, (int)built.Building.building_code, built.Building.level - 1, built.Building.level, turn);
    public static void Hear(Vip.Rose rose, Turn turn) => Reach(rose.Castle, QuestKind.VipLevel, 0, rose.From, rose.Castle.Dominion.vip_level, turn);

    // The first gathering is the last thing the tutorial asks for, and no message tells of its end.
    public static void Hear(Marches.Arrived arrived, Turn turn)
    {
        if (arrived.March.march_type == (int)MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES)
            EndTutorial(turn.CastleOf(arrived.March.start_dominion_info!.uid), turn);
    }
    // Whoever had nobody to send is out of it as well once he takes a reward: until then nothing but its steps can be touched.
    public static void Hear(Quests.Claimed claimed, Turn turn) => EndTutorial(claimed.Castle, turn);

    private static void EndTutorial(Castle castle, Turn turn)
    {
        if (castle.TutorialDone) return;
        // Set first: Progress reads this flag, so the notice below shows the goal as reached, and
        // later calls return above.
        castle.TutorialDone = true;
        TrainingGround.Close(castle, turn);
        if (turn.Tables.Achievement(QuestKind.TutorialAchievement) is { } row) Tell(castle, row, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
    }

    /// <summary>
    /// Tells only of goals passed by this very change: with a goal of 10, going from 8 to 12 tells,
    /// going from 12 to 15 does not. The row's object must equal about, which is 0 for anything but
    /// buildings.
    /// </summary>
    private static void Reach(Castle castle, int kind, int about, long before, long after, Turn turn)
    {
        foreach (var row in turn.Tables[TableNames.Achievement].Rows.Where(row => row.Int("type") == kind && row.Int("object") == about && !IsTutorial(row)))
            if (before < row.Int("value") && after >= row.Int("value")) Tell(castle, row, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
    }

    private static bool IsTutorial(DesignRow row) => row.Int("code") == QuestKind.TutorialAchievement;

    private static long Progress(Castle castle, DesignRow row) => IsTutorial(row) ? castle.TutorialDone ? 1 : 0 : row.Int("type") switch
    {
        QuestKind.Building => Buildings.LevelOf(castle, row.Int("object")),
        QuestKind.VipLevel => castle.Dominion.vip_level,
        var kind => castle.Deeds.GetValueOrDefault(kind),
    };

    private static QUEST_INFO Show(Castle castle, DesignRow row)
    {
        long value = Progress(castle, row);
        int code = row.Int("code"), goal = row.Int("value");
        // Claimed is asked first, because a claimed goal still has the progress that would make it
        // completed.
        var state = castle.ClaimedAchievements.Contains(code) ? QUEST_STATE.QUEST_STATE_CLAIMED
            : value >= goal ? QUEST_STATE.QUEST_STATE_COMPLETED : QUEST_STATE.QUEST_STATE_NORMAL;
        return new() { quest_uid = (ulong)code, quest_code = (uint)code, quest_value = Quests.ShowProgress(row, value), state = (int)state };
    }

    private static void Tell(Castle castle, DesignRow row, NOTI_TYPE change, Turn turn) =>
        turn.Push(castle.Uid, new UPDATE_ACHIEVEMENT_NOTI { noti_type = (int)change, quest_info = Show(castle, row) });
}
