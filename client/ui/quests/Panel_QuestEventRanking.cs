/*
 * Shows the ranking of a contest with the player's own line apart from the table. SetEventRanking
 * fills both from the records it is given and passes OnClose to the rows. A UIQuestEventRanking
 * row calls that before it leads to the lord's castle or to a letter, so the panel is closed
 * before the next screen opens.
 */
namespace Tavrin;

/// <summary>Who leads in a contest, with the player's own place below.</summary>
public sealed class Panel_QuestEventRanking : Panel_Base
{
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UILabel _lblMyRanking = null!, _lblMyPoint = null!, _lblMyDominion = null!;
    [FromTemplate] UITexture _texMyFace = null!;
    [FromTemplate] Node _lblNone = null!;

    public void SetEventRanking(EVENT_RANKING_INFO myRanking, List<EVENT_RANKING_INFO> event_rankings)
    {
        _lblMyRanking.Text = PlaceOf(myRanking);
        _lblMyPoint.Text = Common.ConvertCommaNumber(myRanking.point);
        _lblMyDominion.Text = Common.GetDominionName(myRanking.dominion ?? new());
        // The player's face comes from his current dominion, not from the ranking record; without
        // one the code is 0.
        _texMyFace.MainTexture = Common.GetHeroesTexture(DataManager.instance?.mMyDominion?.face_code ?? 0);
        _lblNone.Active = event_rankings.Count == 0;
        // Rows are identified by the lord's uid, and a record without a dominion counts as 0.
        _wrapTable.Show("UIQuestEventRanking", event_rankings, static r => r.dominion?.uid ?? 0,
            (UIQuestEventRanking row, EVENT_RANKING_INFO r) => row.SetEventRanking(r, OnClose));
    }

    /// <summary>
    /// A ranking of 0 means no place yet and shows as a dash.
    /// </summary>
    internal static string PlaceOf(EVENT_RANKING_INFO ranking) => ranking.ranking > 0 ? Common.ConvertCommaNumber((long)ranking.ranking) : "-";

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, OnClose);
    }
}

/// <summary>One lord in a contest; his face leads to his castle, and he can be written to.</summary>
public sealed class UIQuestEventRanking : Component
{
    [FromTemplate] UILabel _lblRanking = null!, _lblPoint = null!, _lblDominion = null!;
    [FromTemplate] UITexture _texHeroIcon = null!;
    [FromTemplate] UISprite _sprMedal = null!;

    /// <summary>
    /// Never null, so the click handlers can read uid and name without a check.
    /// </summary>
    DOMINION_BRIEF_INFO lord = new();
    Action? close;

    /// <param name="close">Makes room for the screen that opens.</param>
    public void SetEventRanking(EVENT_RANKING_INFO ranking, Action close)
    {
        (lord, this.close) = (ranking.dominion ?? new(), close);
        // One assignment sets both the medal's visibility and the flag used below. Place 2 gets
        // the sprite "rank 2_1" and no number; place 4 gets its number and no medal.
        bool medal = _sprMedal.Node.Active = ranking.ranking is >= 1 and <= 3;
        if (medal) _sprMedal.SpriteName = $"rank {ranking.ranking}_1";
        _lblRanking.Text = medal ? "" : Panel_QuestEventRanking.PlaceOf(ranking);
        _lblPoint.Text = Common.ConvertCommaNumber(ranking.point);
        _lblDominion.Text = Common.GetDominionName(lord);
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(lord.face_code);
    }

    public void OnClick()
    {
        close?.Invoke();
        GuildLinks.Visit(lord.uid);
    }

    public void OnClickMail()
    {
        close?.Invoke();
        GuildLinks.Write(lord.name);
    }
}
