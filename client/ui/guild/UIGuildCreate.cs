/*
 * Gathers name, tag, emblem, language and flag for a new guild and hands all five to the callback
 * from SetEvent. The pickers write their results into the three code fields, and OnRefresh draws
 * the form from these. The inputs keep the name and tag themselves.
 */
namespace Tavrin;

/// <summary>The form to found a guild with.</summary>
public sealed class UIGuildCreate : Component
{
    [FromTemplate] UIGuildEmblem _emblem = null!;
    [FromTemplate] UIGuildNameInput _inputGuildName = null!, _inputGuildTag = null!;
    [FromTemplate] Node _goLangDone = null!;
    [FromTemplate] UISprite _sprNation = null!, _sprMark = null!;
    [FromTemplate] UILabel _lblLang = null!;
    [FromTemplate] UIExtendButton _btnCreate = null!;

    /// <summary>
    /// An empty language means none is chosen yet; an empty nation means that the flag follows the
    /// language. Picking "fr" as the flag of a guild that speaks "fr" is stored as empty, so a
    /// later change to "de" takes the flag along.
    /// </summary>
    string _emblem_code = GuildEmblem.Default, _lang_code = "", _nation_code = "";
    Action<string, string, string, string, string>? eventClick;

    public void SetEvent(Action<string, string, string, string, string> eventClick) => this.eventClick = eventClick;

    protected override void OnStart()
    {
        _inputGuildName.SetKind(UIGuildNameInput.CHECKVALID.CHECK_NAME);
        _inputGuildTag.SetKind(UIGuildNameInput.CHECKVALID.CHECK_TAG);
    }

    protected override void OnRefresh()
    {
        _emblem.Show(_emblem_code);
        bool hasLanguage = _lang_code.Length > 0;
        _goLangDone.Active = _sprNation.Node.Active = hasLanguage;
        if (hasLanguage) (_sprNation.SpriteName, _lblLang.Text) = (_lang_code, Common.GetNation(_lang_code));
        string flag = Common.GetFlag(_nation_code, _lang_code);
        _sprMark.Node.Active = flag.Length > 0;
        if (flag.Length > 0) _sprMark.SpriteName = flag;
        // The emblem has a default and the flag falls back on the language, so neither can hold
        // the button back.
        _btnCreate.isEnabled = hasLanguage && _inputGuildName.IsDone && _inputGuildTag.IsDone;
    }

    public void OnClickLanguage() => Stage.Templates.Create<Panel_GuildLanguage>("Panel_GuildLanguage", SceneBase.FindInstantPanel())
        ?.SetEvent(code => _lang_code = code, _lang_code);

    public void OnClickEmblem() => Stage.Templates.Create<Panel_GuildEmblemCreate>("Panel_GuildEmblemCreate", SceneBase.FindInstantPanel())
        ?.SetEvent(_emblem_code, code => _emblem_code = code);

    /// <summary>Without a choice the guild flies the flag of its language.</summary>
    public void OnClickGuildIcon() => Stage.Templates.Create<Panel_GuildMarkAndLang>("Panel_GuildMarkAndLang", SceneBase.FindInstantPanel())?
        .SetEvent(code => _nation_code = code == _lang_code ? "" : code, Common.GetFlag(_nation_code, _lang_code), _lang_code);

    /// <summary>
    /// Sends the flag that GetFlag works out, as shown in the form, and not the possibly empty
    /// _nation_code.
    /// </summary>
    public void OnClickCreateGuild() =>
        eventClick?.Invoke(_inputGuildName.Text, _inputGuildTag.Text, _emblem_code, _lang_code, Common.GetFlag(_nation_code, _lang_code));
}
