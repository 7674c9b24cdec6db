/*
 * Lets the player pick one of GuildNaming.Languages and reports the pick only on OK. SetEvent
 * stores the callback and the first choice, OnRefresh draws a row for each language, and a row's
 * click merely moves the choice held in the panel. Until OK is pressed the caller's value stays as
 * it was.
 */
namespace Tavrin;

/// <summary>The languages a guild can speak.</summary>
public sealed class Panel_GuildLanguage : Panel_Base
{
    [FromTemplate] UITable _wrapTable = null!;

    public override bool StandsAlone => true;

    string chosen = Game.Stage.Localisation.Language;
    Action<string>? eventClick;

    /// <summary>
    /// Gives the text key of a language's name. The match is exact, so "EN" yields null like any
    /// unlisted code, and callers have to handle that.
    /// </summary>
    internal static string? NameKeyOf(string lang_code) => lang_code switch
    {
        "ko" => "1725",
        "en" => "1726",
        "ja" => "1727",
        "es" => "2124",
        "sc" => "2125",
        "tc" => "2126",
        "fr" => "2127",
        "de" => "2128",
        "ru" => "2129",
        _ => null,
    };

    /// <param name="lang_code">The one chosen at first; the player's own when it is none.</param>
    public void SetEvent(Action<string> eventClick, string lang_code)
    {
        this.eventClick = eventClick;
        // An empty or unlisted code is ignored, which leaves the language of the game that the
        // field started with.
        if (GuildNaming.Languages.Contains(lang_code)) chosen = lang_code;
    }

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, null);
    }

    protected override void OnRefresh() => _wrapTable.Show("UIGuildLanguage", GuildNaming.Languages, static code => code,
        (UIGuildLanguage row, string code) => row.SetGuildLanguage(code, Common.GetNation(code), code == chosen, () => chosen = code));

    public void OnClickOk()
    {
        eventClick?.Invoke(chosen);
        OnClose();
    }
}

/// <summary>One language with its flag.</summary>
public sealed class UIGuildLanguage : Component
{
    [FromTemplate] UISprite _sprFlag = null!;
    [FromTemplate] Node _goSelectFrame = null!;
    [FromTemplate] UILabel _lblLanguage = null!;

    Action? eventClick;

    public void SetGuildLanguage(string code, string name, bool chosen, Action eventClick)
    {
        (_sprFlag.SpriteName, _lblLanguage.Text, _goSelectFrame.Active, this.eventClick) = (code, name, chosen, eventClick);
    }

    public void OnClickConfirm() => eventClick?.Invoke();
}
