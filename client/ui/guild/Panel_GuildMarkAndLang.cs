namespace Tavrin;

/// <summary>The flags a guild can fly.</summary>
public sealed class Panel_GuildMarkAndLang : Panel_Base
{
    static readonly string[] nation = ["ko", "en", "ja"];

    [FromTemplate] UITable _wrapTable = null!;

    public override bool StandsAlone => true;

    string[] offered = nation;
    string chosen = nation[0];
    Action<string>? eventClick;

    /// <param name="current">The flag flown now.</param>
    /// <param name="language">The guild can always go back to the flag of its language. Before it has one, that of the player stands first.</param>
    public void SetEvent(Action<string> eventClick, string current, string language)
    {
        this.eventClick = eventClick;
        if (language.Length == 0) language = Stage.Localisation.Language;
        offered = [.. ((string[])[language, current, .. nation]).Where(static code => code.Length > 0).Distinct()];
        chosen = current.Length > 0 ? current : offered[0];
    }

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, null);
    }

    protected override void OnRefresh()
    {
        _wrapTable.Columns = offered.Length;
        _wrapTable.Show("UIGuildMarkAndLang", offered, static code => code,
            (UIGuildMarkAndLang cell, string code) => cell.SetMarkLang(code, code == chosen, () => chosen = code));
    }

    public void OnClickOk()
    {
        eventClick?.Invoke(chosen);
        OnClose();
    }
}

/// <summary>One flag.</summary>
public sealed class UIGuildMarkAndLang : Component
{
    [FromTemplate] UISprite _sprMarkAndLang = null!;
    [FromTemplate] Node _goSelectFrame = null!;

    Action? eventClick;

    public void SetMarkLang(string code, bool chosen, Action eventClick) =>
        (_sprMarkAndLang.SpriteName, _goSelectFrame.Active, this.eventClick) = ("fly_" + code, chosen, eventClick);

    public void OnClickSelect() => eventClick?.Invoke();
}
