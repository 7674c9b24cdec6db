/*
 * Shows a ranking of players or guilds: the first places on a podium, the rest in a table, and the
 * player's own place apart. SendRankingReq asks for the chosen tab and category and keeps the
 * answer in shown. OnRefresh draws from that answer and not from the tabs, so rows and type fit
 * together even while a new choice is loading. UIRanking fills every one of these places, and a
 * click on a listed one leads through Visit to the castle or guild.
 */
namespace Tavrin;

/// <summary>The strongest players and guilds, by what they are strong in.</summary>
public sealed class Panel_Ranking : Panel_Base
{
    [FromTemplate] UITabs _tabs = null!, _categories = null!;
    [FromTemplate] UIScrollView _ScrollView = null!;
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UIRanking _myRanking = null!;
    /// <summary>Those on the podium.</summary>
    [FromTemplate] UIRanking[] _winners = null!;
    [FromTemplate] Node _podium = null!, _goNone = null!, _goGuildNone = null!;

    /// <summary>
    /// The last answer accepted. Null means that none has come yet, which OnRefresh keeps apart
    /// from an empty ranking.
    /// </summary>
    GET_RANKING_RES? shown;

    protected override void OnStart()
    {
        base.OnStart();
        SendRankingReq();
    }

    (RANKING_TYPE, RANKING_CATEGORY) Chosen => (_tabs.Chosen<RANKING_TYPE>(), _categories.Chosen<RANKING_CATEGORY>());

    void SendRankingReq()
    {
        // Read before sending, so that the handler can compare what was asked with what is chosen
        // by then.
        var (type, category) = Chosen;
        Ask<GET_RANKING_RES>(new GET_RANKING_REQ { type = (int)type, category = (int)category }, answer =>
        {
            // Drops a late answer: if the player goes from guilds to players before the guild list
            // arrives, that list must not appear under the players' tab.
            if ((type, category) != Chosen) return;
            // Whom the player looked at may stand elsewhere in the next list.
            _ScrollView.ResetPosition();
            shown = answer;
            OnRefresh();
            _ScrollView.ResetPosition();
        });
    }

    void OnTab()
    {
        // Set before the request, which reads the category from the tabs.
        _categories.Choose(RANKING_CATEGORY.RANKING_CATEGORY_POWER);
        SendRankingReq();
    }

    protected override void OnRefresh()
    {
        var type = (RANKING_TYPE)(shown?.type ?? 0);
        List<RANKING_INFO> rankings = shown?.rankings ?? [];
        // Without an own ranking the uid compared with is null, which equals no row's uid, so no
        // row is marked as the player's.
        void Set(UIRanking row, RANKING_INFO r) => row.SetRankingData(type, r, r.uid == shown?.myRanking?.uid, () => Visit(type, r.uid));
        _podium.Active = rankings.Count > 0;
        for (int i = 0; i < _winners.Length; i++)
        {
            _winners[i].Node.Active = i < rankings.Count;
            if (i < rankings.Count) Set(_winners[i], rankings[i]);
        }
        // The table starts where the podium ends: with three winners and ten rankings it holds the
        // last seven. With three or fewer it is empty.
        _wrapTable.Show<RANKING_INFO, ulong, UIRanking>("UIRanking", [.. rankings.Skip(_winners.Length)], static r => r.uid, Set);
        // Having no guild shows either as null or as a guild with uid 0, so both are tested.
        bool isAlone = type == RANKING_TYPE.RANKING_TYPE_GUILD && DataManager.instance!.mMyGuild is null or { guild_uid: 0 };
        _goNone.Active = shown != null && rankings.Count == 0;
        _goGuildNone.Active = isAlone;
        _myRanking.Node.Active = !isAlone && shown?.myRanking != null;
        // No callback is passed, so a click on the player's own place does nothing.
        if (_myRanking.Node.Active) _myRanking.SetRankingData(type, shown!.myRanking!, true, null);
    }

    void Visit(RANKING_TYPE type, ulong uid)
    {
        // The castle panel needs just the uid, but the guild panel is filled with a whole guild,
        // which has to be fetched first.
        if (type == RANKING_TYPE.RANKING_TYPE_PERSONAL) PopUpManager.CreatePopUp<Panel_Castle>("Panel_Castle", true, 2)?.SetTileInfo(uid);
        else
            Ask<GET_GUILD_RES>(new GET_GUILD_REQ { guild_uid = uid },
                static answer => PopUpManager.CreatePopUp<Panel_GuildWithJoin>("Panel_GuildWithJoin", true, 2)?.SetDataGuild(answer.guild!));
    }

    public void OnClickGoGuild() => PopUpManager.CreatePopUp("Panel_GuildWithout", true, 1);
}

/// <summary>A player or guild and its place.</summary>
public sealed class UIRanking : Component
{
    /// <summary>
    /// Places 1 to 3 show a sprite instead of a number, such as "rank 2_1" for the second. A higher
    /// value needs a sprite for each added place.
    /// </summary>
    const int Medals = 3;

    [FromTemplate] UISprite _sprRank = null!;
    [FromTemplate] UILabel _lblRank = null!, _lblName = null!, _lblPoint = null!;
    [FromTemplate] UIGuildEmblem _emblem = null!;
    [FromTemplate] UITexture _sprFace = null!;
    [FromTemplate] Node _goFace = null!, _goMine = null!;

    Action? eventClick;

    /// <summary>Who has no place yet has place 0.</summary>
    public void SetRankingData(RANKING_TYPE ranking_type, RANKING_INFO ranking_info, bool isMine, Action? eventClick)
    {
        (this.eventClick, _goMine.Active) = (eventClick, isMine);
        bool isGuild = ranking_type == RANKING_TYPE.RANKING_TYPE_GUILD;
        _goFace.Active = !isGuild;
        // The same face_code is read as an emblem for a guild and as a hero's picture for a
        // player, so the type has to match the record.
        if (isGuild) _emblem.Show(ranking_info.face_code);
        else
        {
            _emblem.Node.Active = false;
            _sprFace.MainTexture = Common.GetHeroesTexture(ranking_info.face_code);
        }
        _lblName.Text = Tags.Escape(ranking_info.name);
        _lblPoint.Text = Common.ConvertCommaNumber(ranking_info.point);
        bool hasMedal = ranking_info.ranking is >= 1 and <= Medals;
        (_sprRank.Node.Active, _lblRank.Node.Active) = (hasMedal, !hasMedal);
        if (hasMedal) _sprRank.SpriteName = $"rank {ranking_info.ranking}_1";
        _lblRank.Text = ranking_info.ranking > 0 ? ranking_info.ranking.ToString() : "–";
    }

    public void OnClick() => eventClick?.Invoke();
}
