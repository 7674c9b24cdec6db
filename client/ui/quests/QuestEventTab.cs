/*
 * Shows the contests held by DataManager, with the chosen one in detail. AskForList requests the
 * list, then sends one more request per contest for the player's own points and rank, which are
 * kept in standings under the contest's uid. OnRefresh builds the rows from both and gives each
 * row callbacks for selecting it and for opening its ranking. UIQuestEventItem derives the phase
 * of its contest from the clock and draws the points on a bar of equal levels.
 */
namespace Tavrin;

/// <summary>The contests: what runs, how the player stands, and what points and places are worth.</summary>
public sealed class QuestEventTab : QuestTab
{
    [FromTemplate] UITable _WrapEventTable = null!;
    [FromTemplate] Panel_QuestEventDesc _panelQuestEventDesc = null!;
    [FromTemplate] Node _goNoneEvent = null!;

    readonly Dictionary<ulong, MY_EVENT_INFO> standings = [];
    ulong selected;
    /// <summary>
    /// Stays false until the first list has come, so that an empty list is not announced as "no
    /// contests" while the answer is still on its way.
    /// </summary>
    bool answered;

    protected override void AskForList() => Ask<GET_MY_EVENT_LIST_RES>(new GET_MY_EVENT_LIST_REQ(), answer =>
    {
        answered = true;
        // The answers may come in any order, since each is stored under the uid it carries itself.
        // A missing list counts as an empty one.
        foreach (var contest in answer.events ?? [])
            Ask<GET_MY_EVENT_INFO_RES_V2>(new GET_MY_EVENT_INFO_REQ_V2 { event_uid = contest.event_uid },
                own => standings[own.event_uid] = own.my_event_info ?? new(), wait: false);
    });

    protected override void OnRefresh()
    {
        // False sorts before true, so contests in progress come first. The sort is stable: within
        // each group the order of mEvents is kept.
        List<EVENT_INFO> events = [.. DataManager.instance!.mEvents.OrderBy(static e => e.state != (int)EVENT_STATE.EVENT_STATE_PROGRESS)];
        // When no listed contest has the selected uid, the first row takes its place; with no
        // contests at all, chosen is null.
        var chosen = events.Find(e => e.event_uid == selected) ?? events.FirstOrDefault();
        _goNoneEvent.Active = answered && events.Count == 0;
        _WrapEventTable.Show("UIQuestEventItem", events, static e => e.event_uid, (UIQuestEventItem row, EVENT_INFO e) =>
            row.SetQuestEventItem(e, standings.GetValueOrDefault(e.event_uid), e == chosen, () => selected = e.event_uid,
                () => OnSendGetEventRankingReq(e.event_uid)));
        _panelQuestEventDesc.SetEventData(chosen);
    }

    void OnSendGetEventRankingReq(ulong event_uid) => Ask<GET_EVENT_RANKING_RES>(new GET_EVENT_RANKING_REQ { event_uid = event_uid }, answer =>
        Stage.Templates.Create<Panel_QuestEventRanking>("Panel_QuestEventRanking", GetInstantPanel())
            ?.SetEventRanking(answer.my_ranking_info ?? new(), answer.event_rankings ?? []));
}

/// <summary>One contest: its phase by the clock, and the player's points on the way through its levels.</summary>
public sealed class UIQuestEventItem : Component
{
    [FromTemplate] UITexture _texEventBanner = null!;
    [FromTemplate] UILabel _lblDesc = null!, _lblPrgress = null!, _lblState = null!, _lblRank = null!, _lblPoint = null!;
    [FromTemplate] UILabel[] _lblPoints = null!;
    [FromTemplate] UIProgressBar _barPoint = null!;
    [FromTemplate] Node _goSelectFrame = null!;

    Action? eventClick, eventClickRanking;

    public void SetQuestEventItem(EVENT_INFO contest, MY_EVENT_INFO? own, bool selected, Action eventClick, Action eventClickRanking)
    {
        (this.eventClick, this.eventClickRanking) = (eventClick, eventClickRanking);
        _goSelectFrame.Active = selected;
        _lblDesc.Text = ScriptManager.GetEventName(contest.event_type);
        _texEventBanner.MainTexture = Common.GetEventBannerTexture(contest.event_type);
        UpdateTime(contest);
        // No standing yet and a ranking of 0 both show a dash.
        _lblRank.Text = own is { ranking: > 0 } ? Common.ConvertCommaNumber((long)own.ranking) : "-";
        _lblPoint.Text = Common.ConvertCommaNumber(own?.point ?? 0);
        ShowLevels(contest.event_point_rewards ?? [], own?.point ?? 0);
    }

    /// <summary>The phase follows the clock: the record may be older.</summary>
    void UpdateTime(EVENT_INFO contest)
    {
        ulong now = DataManager.instance!.GetDBTimestamp();
        // With start 100 and end 200, a clock at 150 counts down 50 to the end and one at 50
        // counts 50 to the start. At 250 until equals now, which leaves the countdown empty.
        var (colour, text, until) = now > contest.end_datetime ? (Common.COLOR_GREY, "2141", now)
            : now > contest.start_datetime ? (Common.COLOR_YELLOW, "2139", contest.end_datetime)
            : (Common.COLOR_GREY, "2140", contest.start_datetime);
        _lblState.Text = colour + Game.Text(text) + Common.COLOR_END;
        // The times are unsigned, so they are compared first: a subtraction below zero would wrap
        // to a huge number.
        _lblPrgress.Text = until > now ? Common.ConvertSecToTimeString(until - now) : "";
    }

    /// <summary>Each level takes an equal part of the bar, whatever it costs.</summary>
    void ShowLevels(List<EVENT_POINT_REWARD_INFO> levels, ulong points)
    {
        // Counted in levels: the whole part is the levels reached, the fraction is the way into
        // the next one.
        float reached = 0;
        ulong before = 0;
        for (int i = 0; i < _lblPoints.Length; i++)
        {
            _lblPoints[i].Node.Active = i < levels.Count;
            if (i >= levels.Count) continue;
            ulong needed = levels[i].point;
            _lblPoints[i].Text = Common.ConvertResource((long)needed);
            // Levels of 100, 300 and 700 with 200 points on three labels give 1, then 1 + 100/200
            // = 1.5, and a bar at 0.5. The second test leaves later levels alone and keeps both
            // subtractions above zero, so nothing wraps or divides by zero.
            if (points >= needed) reached = i + 1;
            else if (points > before) reached = i + (float)(points - before) / (needed - before);
            before = needed;
        }
        _barPoint.Value = reached / _lblPoints.Length;
    }

    public void OnClickSelect() => eventClick?.Invoke();
    public void OnClickRanking() => eventClickRanking?.Invoke();
}
