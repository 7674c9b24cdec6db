/*
 * Shows the player's own guild and sends the leader's changes to the server. OnRefresh draws
 * everything from DataManager; the click methods leave the display alone and only send a request
 * or open a panel. The join type goes straight from click to request, language and flag come back
 * from their panels as a code that is then sent, and renaming and the emblem are left to panels of
 * their own.
 */
namespace Tavrin;

/// <summary>What the leader can change of his guild. It always shows the guild as it is, so that a refused change leaves no trace.</summary>
public sealed class UIGuildSetting : Panel_Base
{
    [FromTemplate] UIGuildEmblem _emblem = null!;
    [FromTemplate] UILabel _lblGuildName = null!, _lblGuildTag = null!, _lblLanguage = null!;
    [FromTemplate] Node _toggleJoin = null!, _toggleApprove = null!;
    [FromTemplate] UISprite _sprFlag = null!;

    /// <summary>
    /// Read anew at each use, so when DataManager gets another guild object the next refresh or
    /// click works with that one.
    /// </summary>
    static GUILD_INFO Guild => DataManager.instance!.mMyGuild;

    // A part of a screen has no place on the way back.
    protected override void OnStart() { }

    protected override void OnRefresh()
    {
        _emblem.Show(Guild.emblem_code);
        static string Now(string caption, string value) => Common.OnParchment($"{caption} {Common.COLOR_GREEN}{value}{Common.COLOR_END}");
        _lblGuildName.Text = Now(Game.Text("925"), Tags.Escape(Guild.name));
        _lblGuildTag.Text = Now(Game.Text("926"), Tags.Escape(Guild.tag));
        _lblLanguage.Text = Now(Game.Text("1753") + ":", Common.GetNation(Guild.lang_code));
        _sprFlag.SpriteName = Common.GetFlag(Guild.nation_code, Guild.lang_code);
        // Any join type other than JOIN counts as approval, so exactly one of the two marks is
        // lit.
        bool open = Guild.join_type == (int)GUILD_JOIN_TYPE.GUILD_JOIN_TYPE_JOIN;
        (_toggleJoin.Active, _toggleApprove.Active) = (open, !open);
    }

    public void OnClickJoin() => ChangeJoinType(GUILD_JOIN_TYPE.GUILD_JOIN_TYPE_JOIN);
    public void OnClickApprove() => ChangeJoinType(GUILD_JOIN_TYPE.GUILD_JOIN_TYPE_APPROVE);

    void ChangeJoinType(GUILD_JOIN_TYPE type)
    {
        // A click on the type that already holds sends nothing.
        if (Guild.join_type != (int)type) Ask<CHANGE_GUILD_JOIN_TYPE_RES>(new CHANGE_GUILD_JOIN_TYPE_REQ { join_type = (int)type });
    }

    public void OnClickGuildName() => Rename(Guild.name, UIGuildNameInput.CHECKVALID.CHECK_NAME);
    public void OnClickGuildTag() => Rename(Guild.tag, UIGuildNameInput.CHECKVALID.CHECK_TAG);

    void Rename(string current, UIGuildNameInput.CHECKVALID kind) =>
        Stage.Templates.Create<Panel_GuildNameChange>("Panel_GuildNameChange", GetInstantPanel())?.SetData(current, kind);

    /// <summary>
    /// The panel is given the present language and a callback; the request goes out only when it
    /// calls back with a code.
    /// </summary>
    public void OnClickGuildLanauage() => Stage.Templates.Create<Panel_GuildLanguage>("Panel_GuildLanguage", GetInstantPanel())?
        .SetEvent(code => Ask<CHANGE_GUILD_LANG_CODE_RES>(new CHANGE_GUILD_LANG_CODE_REQ { lang_code = code }), Guild.lang_code);

    public void OnClickGuildFlag() => Stage.Templates.Create<Panel_GuildMarkAndLang>("Panel_GuildMarkAndLang", GetInstantPanel())?
        .SetEvent(code => Ask<CHANGE_GUILD_NATION_RES>(new CHANGE_GUILD_NATION_REQ { nation_code = code }),
            Common.GetFlag(Guild.nation_code, Guild.lang_code), Guild.lang_code);

    public void OnClickGuildEmblem() => Stage.Templates.Create("Panel_GuildEmblemCreate", GetInstantPanel());
}
