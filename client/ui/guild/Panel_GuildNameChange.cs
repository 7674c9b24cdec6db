/*
 * Serves both the guild's name and its tag with one form. The kind passed to SetData decides the
 * title, the rules of the input, the item needed and the request sent, so SetData has to come
 * before the panel is refreshed or clicked.
 */
namespace Tavrin;

/// <summary>Gives the guild another name or tag.</summary>
public sealed class Panel_GuildNameChange : Panel_Base
{
    [FromTemplate] UILabel _lblTitle = null!, _lblBasically = null!;
    [FromTemplate] UIGuildEmblem _emblem = null!;
    [FromTemplate] UIGuildNameInput _inputNew = null!;
    [FromTemplate] UIItemOrGold _btnChange = null!;

    public override bool StandsAlone => true;

    UIGuildNameInput.CHECKVALID _checkValid;

    bool IsTag => _checkValid == UIGuildNameInput.CHECKVALID.CHECK_TAG;

    public void SetData(string current, UIGuildNameInput.CHECKVALID kind)
    {
        _checkValid = kind;
        _lblTitle.Text = Game.Text(IsTag ? "937" : "938");
        _lblBasically.Text = Tags.Escape(current);
        _inputNew.SetKind(kind, current);
    }

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, null);
        _inputNew.Select();
    }

    protected override void OnRefresh()
    {
        _emblem.Show(DataManager.instance!.mMyGuild.emblem_code);
        // IsDone is read at each refresh, so the button follows the input only as often as the
        // panel refreshes.
        _btnChange.Show(IsTag ? ItemCode.GuildTagChange : ItemCode.GuildNameChange, _inputNew.IsDone);
    }

    public void OnClickChange()
    {
        // The panel closes in the answer's callback, so the typed text stays until then.
        if (IsTag) Ask<CHANGE_GUILD_TAG_RES>(new CHANGE_GUILD_TAG_REQ { tag = _inputNew.Text }, _ => OnClose());
        else Ask<CHANGE_GUILD_NAME_RES>(new CHANGE_GUILD_NAME_REQ { name = _inputNew.Text }, _ => OnClose());
    }
}
