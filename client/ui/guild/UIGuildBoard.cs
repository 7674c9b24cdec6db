/*
 * Shows a guild's board and lets the player write on it. OnSendGetGuildBoardReq has to come first,
 * because it sets the guild that later posts go to; its answer fills the posts that OnRefresh
 * draws. A sent post is not added locally, but the whole board is fetched again. Touching a writer
 * opens Panel_GuildBoardPopup, which closes and then runs one of its two callbacks.
 */
namespace Tavrin;

/// <summary>The board of one guild, the player's own or another.</summary>
public sealed class UIGuildBoard : Panel_Base
{
    [FromTemplate] UITable _wrapBoardTable = null!;
    [FromTemplate] UIInput _inputBoard = null!;
    [FromTemplate("_inputBoard")] KeepsDraft _draft = null!;
    [FromTemplate] Node _lblNone = null!;

    ulong guild_uid;
    /// <summary>None before the server has answered.</summary>
    List<CHAT_INFO>? posts;

    // A part of a screen has no place on the way back.
    protected override void OnStart() { }

    public void OnSendGetGuildBoardReq(ulong guild_uid)
    {
        // The draft and the next post are pointed at the same guild in one step, so they cannot
        // drift apart.
        _draft.To = this.guild_uid = guild_uid;
        // Turns the order round: A, B, C is shown as C, B, A. AsEnumerable selects the LINQ
        // Reverse, since a List's own would turn the answer's list in place and return nothing.
        Ask<GET_GUILD_BOARD_RES>(new GET_GUILD_BOARD_REQ { guild_uid = guild_uid }, answer => posts = answer.chats?.AsEnumerable().Reverse().ToList() ?? []);
    }

    /// <summary>
    /// The box is emptied only once the answer is there, so the text is not lost if none comes.
    /// </summary>
    public void OnClickBoardSend() => Ask<WRITE_GUILD_BOARD_RES>(new WRITE_GUILD_BOARD_REQ { guild_uid = guild_uid, msg = _inputBoard.Value ?? "" }, _ =>
    {
        _inputBoard.Value = "";
        OnSendGetGuildBoardReq(guild_uid);
    });

    protected override void OnRefresh()
    {
        // Writer, time and text together form the key, so posts by one lord at different times
        // keep separate rows.
        _wrapBoardTable.Show("UIGuildBoardMember", posts ?? [], static p => (p.from_dominion!.uid, p.time, p.msg),
            static (UIGuildBoardMember row, CHAT_INFO post) => row.SetGuildBoard(post));
        _lblNone.Active = posts is { Count: 0 };
    }
}

/// <summary>A post. The player's own are marked.</summary>
public sealed class UIGuildBoardMember : Component
{
    [FromTemplate] UITexture _texHeroIcon = null!;
    [FromTemplate] UILabel _lblUserName = null!, _lblRecordDay = null!, _Contents = null!;
    [FromTemplate] Node _goMine = null!;

    DOMINION_BRIEF_INFO from = new();

    public void SetGuildBoard(CHAT_INFO post)
    {
        from = post.from_dominion ?? new();
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(from.face_code);
        _lblUserName.Text = Common.GetDominionName(from);
        _lblRecordDay.Text = Common.ConvertSecToTimeStringBoard(DataManager.instance!.SecondsSince(post.time));
        // The filter runs before the escaping, so it sees the words as they were written.
        _Contents.Text = Tags.Escape(ScriptManager.FilterAbuse(post.msg));
        _goMine.Active = from.uid == DataManager.instance.mUID;
    }

    public void OnClickProfile()
    {
        // The row can be given another post while the popup is open; the local keeps both
        // callbacks on the lord who was touched.
        var writer = from;
        Stage.Templates.Create<Panel_GuildBoardPopup>("Panel_GuildBoardPopup", SceneBase.FindInstantPanel())?
            .SetEvent(writer.name, () => GuildLinks.Visit(writer.uid), () => GuildLinks.Write(writer.name));
    }
}

/// <summary>The ways to a lord who was touched in a list.</summary>
public sealed class Panel_GuildBoardPopup : Panel_Base
{
    [FromTemplate] UILabel _lblTitle = null!;

    Action? eventProfile, eventMail;

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, null);
    }

    public void SetEvent(string name, Action eventProfile, Action eventMail)
    {
        _lblTitle.Text = Tags.Escape(name);
        (this.eventProfile, this.eventMail) = (eventProfile, eventMail);
    }

    public void OnClickProfile()
    {
        OnClose();
        eventProfile?.Invoke();
    }

    public void OnClickMail()
    {
        OnClose();
        eventMail?.Invoke();
    }
}
