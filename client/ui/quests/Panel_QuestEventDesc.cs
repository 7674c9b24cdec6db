/*
 * Explains a contest: a text of what earns points, then a table of rewards. SetEventData merges
 * level rewards and ranking rewards into one list of Reward, and the table hands each to a
 * UIQuestEventReward row, which passes the items on to UIRewards.
 */
namespace Tavrin;

/// <summary>How points are earned in a contest, and what levels and places bring.</summary>
public sealed class Panel_QuestEventDesc : Component
{
    readonly record struct Reward(string Title, List<ITEM_BRIEF_INFO> Items);

    [FromTemplate] UILabel _lblPoints = null!;
    [FromTemplate] UITable _wrapRewardTable = null!;

    /// <summary>
    /// The uid of the contest last shown, so that new data for the same one leaves the table's
    /// position alone.
    /// </summary>
    ulong shown;

    public void SetEventData(EVENT_INFO? contest)
    {
        // Null hides the panel and leaves its old content in place until the next contest is set.
        Node.Active = contest != null;
        if (contest == null) return;
        _lblPoints.Text = string.Join('\n', (contest.event_points ?? []).Select(static way =>
            Game.Text("event_earns", Game.Text(ScriptManager.GetEventType(way.point_code)?.Text("name_code") ?? ""), way.point)));
        List<Reward> rewards =
        [
            .. (contest.event_point_rewards ?? []).Select(static l => new Reward(Game.Text("event_level", l.level), l.rewards ?? [])),
            .. (contest.event_ranking_rewards ?? []).Select(static p => new Reward(PlacesOf(p.min_ranking, p.max_ranking), p.rewards ?? [])),
        ];
        // The title is what identifies a row here, as a Reward has no id of its own.
        _wrapRewardTable.Show("UIQuestEventReward", rewards, static r => r.Title,
            static (UIQuestEventReward row, Reward r) => row.SetEventReward(r.Title, r.Items));
        // Another contest is read from its first reward on.
        if (shown != contest.event_uid) (shown, _wrapRewardTable.RepositionNow) = (contest.event_uid, true);
    }

    /// <summary>
    /// Places 1 to 1 read as a single place, 4 to 10 as a range.
    /// </summary>
    static string PlacesOf(int first, int last) => first == last ? Game.Text("event_place", first) : Game.Text("event_places", first, last);
}

/// <summary>What one level or some places of a contest bring.</summary>
public sealed class UIQuestEventReward : Component
{
    [FromTemplate] UILabel _lblTitle = null!;
    [FromTemplate] UIRewards _rewards = null!;

    public void SetEventReward(string title, List<ITEM_BRIEF_INFO> rewards)
    {
        _lblTitle.Text = title;
        _rewards.Show(rewards);
    }
}
