/*
 * Shows today's point-earning quests and the row of gifts their points unlock. Points and claimed
 * levels live in DataManager, the quest list in this tab, and OnRefresh draws both. It first
 * settles which gift is shown, as ShowGift and the claim button depend on it. UIDailyGift draws a
 * gift and reports clicks, which set level, while BoxDailyQuest draws one quest.
 */
namespace Tavrin;

/// <summary>What earns points today, and the gifts they lead to.</summary>
public sealed class QuestDailyTab : QuestTab
{
    [FromTemplate] UITable _WrapDailyQuestTable = null!;
    [FromTemplate] UIDailyGift[] _gifts = null!;
    [FromTemplate] UIProgressBar _barDailiyGift = null!;
    [FromTemplate] UILabel _lblCurrentDailyGiftPoint = null!, _lblGiftName = null!;
    [FromTemplate] UIRewards _rewards = null!;
    [FromTemplate] UISprite _sprLargeGift = null!;
    [FromTemplate] UIExtendButton _btnClaim = null!;

    List<DAILY_QUEST_INFO> _dailyQuests = [];
    /// <summary>0 until the player chooses one.</summary>
    int level;
    /// <summary>
    /// The gift level on display, set at each refresh: the player's choice, or the suggested gift
    /// while level is 0.
    /// </summary>
    int shown;

    static DAILY_QUEST_POINT_INFO Points => DataManager.instance!.mDailyQuestPoint;

    protected override void OnStart()
    {
        base.OnStart();
        // Work that ends while the player looks on brings points too.
        Listen<UPDATE_DAILY_QUEST_POINT_NOTI>(_ => Ask<GET_MY_DAILY_QUEST_LIST_RES>(new GET_MY_DAILY_QUEST_LIST_REQ(),
            answer => _dailyQuests = answer.daily_quests ?? [], wait: false));
    }

    /// <summary>
    /// Also stores the points and drops the player's choice, so that after a claim the display
    /// moves on to the next gift. The request made on a notice in OnStart leaves that choice alone.
    /// </summary>
    protected override void AskForList() => Ask<GET_MY_DAILY_QUEST_LIST_RES>(new GET_MY_DAILY_QUEST_LIST_REQ(), answer =>
    {
        if (answer.daily_quest_point is { } points) DataManager.instance!.SetDailyPoints(points);
        _dailyQuests = answer.daily_quests ?? [];
        level = 0;
    });

    static bool IsClaimed(int level) => Points.claimed_level?.Contains(level) == true;
    /// <summary>
    /// Reached but not yet claimed. A missing list of claimed levels counts as none claimed.
    /// </summary>
    static bool IsWaiting(int level) => level <= Points.completed_level && !IsClaimed(level);
    static int PointsFor(int level) => ScriptManager.GetDailyQuestGift(level)?.Int("point") ?? 0;

    protected override void OnRefresh()
    {
        _lblCurrentDailyGiftPoint.Text = Points.current_point.ToString();
        // Reached counts in gifts, so 2.5 of 5 gifts fills half the bar, however unevenly the
        // points are spread.
        _barDailiyGift.Value = Reached() / _gifts.Length;
        // The lowest gift to be had, or else the next to reach.
        int first = Enumerable.Range(1, _gifts.Length).FirstOrDefault(static l => IsWaiting(l) || l > Points.completed_level, 1);
        // With level 3 completed and 1 and 2 claimed, the suggestion is 3; once 3 is claimed too,
        // it is 4. When every gift has been claimed it falls back to 1.
        shown = level == 0 ? first : level;
        for (int i = 0; i < _gifts.Length; i++)
        {
            // Gift levels start at 1, the array at 0. The variable belongs to one pass of the
            // loop, so each click action keeps its own level; capturing i would give them all its
            // final value.
            int of = i + 1;
            _gifts[i].Set(PointsFor(of), IsWaiting(of), IsClaimed(of), of == shown, () => level = of);
        }
        ShowGift();
        // InOrder starts from the design rows, so a quest the server did not list still appears,
        // with no progress. With a goal of 5, a count of 2 sorts first, 0 next and 5 last; equal
        // ones keep the order of the rows.
        _WrapDailyQuestTable.Show("BoxDailyQuest", InOrder(), static quest => quest.daily_quest_code,
            static (BoxDailyQuest row, DAILY_QUEST_INFO quest) => row.SetData(quest));
    }

    /// <summary>Gift levels, with the part of the way to the next.</summary>
    float Reached()
    {
        // With level 2 done at 40 points, level 3 at 70 and 55 points now, the result is 2.5.
        // After the last gift there is no next row, its points count as 0, and the result is just
        // the completed level.
        int done = Points.completed_level, before = PointsFor(done), next = PointsFor(done + 1);
        return done + (next > before ? Math.Clamp((float)(Points.current_point - before) / (next - before), 0, 1) : 0);
    }

    void ShowGift()
    {
        _lblGiftName.Text = Game.Text("1927", shown);
        _rewards.Show(ScriptManager.GetDailyQuestGift(shown) is { } gift ? UIRewards.Of(gift, "reward", "count") : []);
        _sprLargeGift.SpriteName = UIDailyGift.PictureOf(IsClaimed(shown));
        _btnClaim.isEnabled = IsWaiting(shown);
    }

    /// <summary>What is under way first, then what has not been begun, and what is done last.</summary>
    List<DAILY_QUEST_INFO> InOrder() =>
        [.. ScriptManager.GetDailyQuestPoints().Rows
            .Select(row => _dailyQuests.Find(quest => quest.daily_quest_code == row.Int("type"))
                ?? new() { daily_quest_code = row.Int("type"), max = row.Int("count") })
            .OrderBy(static quest => quest.current >= quest.max ? 2 : quest.current == 0 ? 1 : 0)];

    /// <summary>
    /// Sends shown rather than level, which is 0 while the player has not chosen a gift.
    /// </summary>
    public void OnClickClaim() => Ask<CLAIM_DAILY_QUEST_RES>(new CLAIM_DAILY_QUEST_REQ { level = shown }, _ =>
    {
        GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_quest_claim);
        AskForList();
    });
}

/// <summary>One of the day's gifts: locked, waiting or opened.</summary>
public sealed class UIDailyGift : Component
{
    [FromTemplate] UISprite _sprGift = null!;
    [FromTemplate] UILabel _lblPoint = null!;
    [FromTemplate] Node _goShine = null!, _goSelected = null!;

    Action? eventClick;

    public void Set(int points, bool waiting, bool claimed, bool selected, Action eventClick)
    {
        this.eventClick = eventClick;
        _lblPoint.Text = points.ToString();
        _sprGift.SpriteName = PictureOf(claimed);
        // Grey means locked: neither waiting nor claimed.
        _sprGift.GrayScale(!waiting && !claimed);
        _goShine.Active = waiting;
        _goSelected.Active = selected;
    }

    internal static string PictureOf(bool claimed) => claimed ? "gift_open" : "gift_closed";

    public void OnClick() => eventClick?.Invoke();
}

/// <summary>One way to earn points today.</summary>
public sealed class BoxDailyQuest : Component
{
    [FromTemplate] UILabel _lblName = null!, _lblPoints = null!;
    [FromTemplate] UITexture _texIcon = null!;
    [FromTemplate] UIProgressBar _barProgress = null!;
    [FromTemplate] Node _goClaimed = null!;

    public void SetData(DAILY_QUEST_INFO quest)
    {
        var row = ScriptManager.GetDailyQuestPoint(quest.daily_quest_code);
        bool done = quest.current >= quest.max;
        _lblName.Text = Game.Text(row?.Text("name_code") ?? "");
        _lblPoints.Text = $"+{row?.Int("point")}";
        _texIcon.MainTexture = Common.GetDailyQuestTexture(quest.daily_quest_code);
        // A goal of 0 leaves the bar empty instead of dividing by zero, and progress past the goal
        // is capped: 7 of 5 fills the bar and reads 5/5.
        _barProgress.Value = quest.max > 0 ? Math.Min((float)quest.current / quest.max, 1) : 0;
        _barProgress.Label?.Text = $"{Math.Min(quest.current, quest.max)}/{quest.max}";
        _goClaimed.Active = done;
    }
}
