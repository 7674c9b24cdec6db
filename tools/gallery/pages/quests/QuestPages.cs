/*
 * Builds the gallery pages for the five quest tabs, the event posters and the event ranking. Most
 * pages go through Tab, which opens the panel on a tab, sends it the answer a server would give
 * and, if asked, further answers that build on the first. The answers come from design tables
 * where quests and achievements are concerned and from small generators for bonuses, contests and
 * rankings. Times are counted from the DataManager's timestamp, so the answers are made while a
 * page runs and not when the list of pages is built.
 */
using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;
using static Tavrin.Packet.QUEST_STATE;

namespace Gallery;

/// <summary>The five tabs of the quest screen, in the middle of a day and with nothing on them.</summary>
public sealed class QuestPages : IPageSet
{
    public IEnumerable<IPage> Pages =>
    [
        Tab("quest_main", 0, () => Quests),
        Tab("quest_main_none", 0, () => new GET_MY_MAIN_QUEST_LIST_RES { quests = [], recommend_quests = [] }, static me => me.mRecommendQuest = null),
        Tab("quest_daily", 1, () => new GET_MY_DAILY_QUEST_LIST_RES
        {
            daily_quest_point = new() { current_point = 90, completed_level = 3, claimed_level = [1] },
            daily_quests =
            [
                new() { daily_quest_code = 1, current = 3, max = 3 }, new() { daily_quest_code = 2, current = 2, max = 2 },
                new() { daily_quest_code = 3, current = 120, max = 200 }, new() { daily_quest_code = 4, current = 5, max = 5 },
                new() { daily_quest_code = 6, current = 2, max = 5 }, new() { daily_quest_code = 9, current = 1, max = 1 },
                new() { daily_quest_code = 12, current = 50, max = 50 },
            ],
        }),
        Tab("quest_bonus", 2, () => Bonuses, static me => me.mMyGuild.guild_uid = 1),
        Tab("quest_bonus_alone", 2, () => new GET_MY_BONUS_LIST_RES { refresh_time = DataManager.instance!.GetDBTimestamp() + 31000,
            daily_bonus = [], guild_bonus = [], vip_bonus = [] }, static me => me.mMyDominion!.vip_end_datetime = 0),
        Tab("quest_events", 3, () => new GET_MY_EVENT_LIST_RES { events = [Contest(1, -3600), Contest(2, 40000), Contest(3, -400000)] },
            after: () => { SampleGame.Receive(new GET_MY_EVENT_INFO_RES_V2 { event_uid = 1, my_event_info = new() { point = 7500, ranking = 12 } });
                // Own scores are sent only for contests 1 and 3, since contest 2 has not begun.
                // They refer to the contests by uid, so the event list has to arrive first.
                SampleGame.Receive(new GET_MY_EVENT_INFO_RES_V2 { event_uid = 3, my_event_info = new() { point = 52000, ranking = 4 } }); }),
        Tab("quest_events_none", 3, () => new GET_MY_EVENT_LIST_RES { events = [] }),
        Poster(1), Poster(2), Poster(3),
        new GamePage("quest_ranking", "dominion", static r =>
        {
            // This panel is created directly from its template, without the quest panel or a
            // server answer, so the page does not use Tab.
            Game.Stage.Templates.Create<Panel_QuestEventRanking>("Panel_QuestEventRanking", SceneBase.FindInstantPanel())!
                .SetEventRanking(new() { ranking = 12, point = 7500, dominion = new() { name = SampleLords.Player, guild_uid = 5, guild_tag = "OAK" } },
                    [.. Enumerable.Range(1, 30).Select(Rank)]);
            r.Step(40);
        }),
        Tab("quest_achievements", 4, () => new GET_MY_ACHIEVEMENT_RES
        {
            achievements = [.. Achievements],
        }, static me => me.mNumQuestInfo.num[4] = Achievements.Count(static one => one.state == (int)QUEST_STATE_COMPLETED)),
    ];

    /// <summary>
    /// Every tenth row from the first is claimed, and the fives between them are completed: rows 0
    /// and 10 are claimed, 5 and 15 completed. The test for ten has to come first, because those
    /// rows also divide by five. The achievements page counts the completed ones from this same
    /// sequence, so its number follows a change here.
    /// </summary>
    private static IEnumerable<QUEST_INFO> Achievements => ScriptManager.instance!.mData[TableNames.Achievement].Rows.Select(static (row, i) =>
        Quest(row, i, i % 10 == 0 ? QUEST_STATE_CLAIMED : i % 5 == 0 ? QUEST_STATE_COMPLETED : QUEST_STATE_NORMAL));

    /// <summary>
    /// A quest in the normal state has no progress at all, and any other has reached the goal of
    /// its row. The uid is one more than the index, so it is never 0.
    /// </summary>
    private static QUEST_INFO Quest(DesignRow row, int i, QUEST_STATE state) => new()
    {
        quest_uid = (ulong)i + 1, quest_code = (uint)row.Int("code"), state = (int)state,
        quest_value = state == QUEST_STATE_NORMAL ? 0 : QuestGuide.GoalOf(row),
    };

    /// <summary>
    /// Points fall as the place grows: place 1 has 90,000 and place 12 has 7500, the same as the
    /// player's own entry at rank 12. Every third lord carries the tag OAK.
    /// </summary>
    private static EVENT_RANKING_INFO Rank(int place) => new()
    {
        ranking = place, point = (ulong)(90000 / place),
        dominion = new()
        {
            uid = (ulong)place, name = SampleLords.Of(place).Name, face_code = SampleLords.Of(place).Face,
            guild_uid = 2, guild_tag = place % 3 == 0 ? "OAK" : "IRN",
        },
    };

    private static GET_MY_MAIN_QUEST_LIST_RES Quests
    {
        get
        {
            uint next = SampleGame.CastleQuest(12);
            // Only quests with a higher code than the recommended one are listed, so that one does
            // not appear twice. The list passes i + 1 to Quest, which makes its uids start at 2
            // and leaves 1 to the recommended quest. Its third entry is the completed one.
            var later = ScriptManager.instance!.mData[TableNames.Quest].Rows.Where(row => row.Int("code") > next);
            return new()
            {
                recommend_quests = [new() { quest_uid = 1, quest_code = next }],
                quests = [.. later.Take(12).Select(static (row, i) => Quest(row, i + 1, i == 2 ? QUEST_STATE_COMPLETED : QUEST_STATE_NORMAL))],
            };
        }
    }

    private static GET_MY_BONUS_LIST_RES Bonuses
    {
        get
        {
            // One timestamp serves all the bonuses. The running one has grade 1 and so lasts 900 *
            // 2 = 1800 seconds, which agrees with its start 400 seconds ago and its end in 1400.
            // Another grade in state 1 would need other times.
            ulong now = DataManager.instance!.GetDBTimestamp();
            // In the first list one runs, in the second all are still to be had, in the third one waits for its reward.
            List<BONUS_INFO> Of(int type, params (int Grade, int State)[] bonuses) => [.. bonuses.Select((one, i) => new BONUS_INFO
            {
                bonus_uid = (ulong)(type * 100 + i), bonus_type = type, bonus_code = 71100001 + one.Grade, time = 900 * (one.Grade + 1), state = one.State,
                start_datetime = now - 400, end_datetime = one.State == 1 ? now + 1400 : now - 1,
                rewards = [.. Rewards(one.Grade, 100 * (one.Grade + 1) * (one.Grade + 1)).Where(static reward => reward.Amount > 0)
                    .Select(static reward => new ITEM_BRIEF_INFO { item_code = reward.Code, item_amount = reward.Amount })],
            })];
            // The uids are the type times 100 plus the position, so the lists start at 0, 100 and
            // 200 and stay apart. Grades here go up to 2, for which the gold is 50 * (2 - 2) = 0;
            // lower grades give a negative amount, and the filter for amounts above 0 drops both.
            return new()
            {
                refresh_time = now + 31000, daily_bonus = Of(0, (1, 1), (0, 3), (2, 3)), guild_bonus = Of(1, (2, 0), (0, 0), (1, 0)),
                vip_bonus = Of(2, (2, 2), (1, 3), (0, 3))
            };
        }
    }

    /// <summary>Gold comes with the two highest grades only.</summary>
    private static (int Code, int Amount)[] Rewards(int grade, int stock) =>
    [
        (ItemCode.Food, 5 * stock), (ItemCode.Food + 1, 5 * stock), (ItemCode.Food + 2, 2 * stock), (10101002 + grade, 1), (10101068, 1 + grade),
        (ItemCode.Gold, 50 * (grade - 2)),
    ];

    /// <summary>As a contest is announced at sign-in; no server gives out the picture here.</summary>
    private static GamePage Poster(int kind) => new($"quest_poster_{kind}", "dominion", r =>
    {
        SampleGame.Receive(new GET_MY_EVENT_LIST_RES { events = [Contest(kind, -3600)] });
        Common.PopBannerEvent(new() { linkURL = ContestPoster.Link, clickWidth = ContestPoster.Width, clickHeight = ContestPoster.Height }, static () => { });
        // The path is relative to the working directory, and reading fails with an exception if
        // the picture is not there.
        string file = $"artifacts/content/server/{ContestPoster.FileOf(kind)}";
        var banner = r.Find("_texBanner")!.Get<UITexture>()!;
        // The banner must already be on the stage, as the callback puts the picture into it. The
        // wait that follows holds the page until the picture is set, so the poster is not shown
        // empty.
        r.Stage.MakePicture(file, File.ReadAllBytes(file), poster => banner.MainTexture = poster);
        r.WaitFor("the poster", () => banner.MainTexture != null);
        r.Step(60);
    });

    /// <summary>
    /// The contest lasts 172,800 seconds, two days, and is in state 1 only while it runs. A start
    /// of -3600 gives 1; 40000 is still to come and -400000 ended 227,200 seconds ago, so both give
    /// 0. The type is also the uid by which later answers find the contest.
    /// </summary>
    private static EVENT_INFO Contest(int type, int startsIn)
    {
        // The sum is made in signed numbers because startsIn may be negative, and only the result
        // is turned back into an unsigned timestamp.
        ulong start = (ulong)((long)DataManager.instance!.GetDBTimestamp() + startsIn);
        // A higher worth gives a better gift: worth 0 is one item 10101101 and 100 gold, worth 4
        // is two of 10101102 and 500 gold, worth 8 is three of 10101103 and 900 gold.
        static List<ITEM_BRIEF_INFO> Gift(int worth) => [new() { item_code = 10101101 + worth / 3, item_amount = 1 + worth % 3 },
            new() { item_code = ItemCode.Gold, item_amount = 100 * (worth + 1) }];
        return new()
        {
            event_uid = (ulong)type, event_type = type, start_datetime = start, end_datetime = start + 172800,
            state = startsIn is < 0 and > -172800 ? 1 : 0,
            event_points = [new() { point_code = 1, point = 5 }, new() { point_code = 2, point = 1 }],
            event_point_rewards = [.. ((ulong[])[500, 2500, 10000, 40000, 150000]).Select((p, i) =>
                new EVENT_POINT_REWARD_INFO { level = i + 1, point = p, rewards = Gift(i) })],
            event_ranking_rewards = [new() { min_ranking = 1, max_ranking = 1, rewards = Gift(8) },
                new() { min_ranking = 4, max_ranking = 10, rewards = Gift(6) }],
        };
    }

    /// <summary>
    /// The answer is passed as a function and called only after the panel is open, so it sees the
    /// current time and data.
    /// </summary>
    private static GamePage Tab(string name, int tab, Func<IProtocol> answer, Action<DataManager>? prepare = null,
        Action? after = null) => new(name, "dominion", r =>
    {
        PopUpManager.CreatePopUp<Panel_Quest>("Panel_Quest", true, 1)!.SetTabType((Panel_Quest.TABTYPE)tab);
        r.Step(3);
        SampleGame.Receive(answer());
        r.Step(2);
        // Follow-up answers wait two steps, so that the panel has handled the first one and has
        // rows for them to fill.
        after?.Invoke();
        r.Step(40);
    }, prepare);
}
