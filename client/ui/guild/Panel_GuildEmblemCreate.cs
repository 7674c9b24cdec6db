/*
 * Builds an emblem code from one wheel per layer, then either hands it to a callback or asks the
 * server to change the guild's emblem. OnStart sets the wheels once, so a code given to SetEvent
 * reaches them only if it comes before that. From then on the wheels hold the choice, and each
 * refresh reads them anew for the preview and the buttons.
 */
namespace Tavrin;

/// <summary>Puts an emblem together: the player turns a wheel for each of its layers.</summary>
public sealed class Panel_GuildEmblemCreate : Panel_Base
{
    [FromTemplate] UIEmblemWheel[] _wheel = null!;
    [FromTemplate] UIGuildEmblem _emblem = null!;
    [FromTemplate] UIItemOrGold _btnChange = null!;
    [FromTemplate] Node _btnConfirm = null!;

    public override bool StandsAlone => true;

    string _emblemCode = GuildEmblem.Default;
    Action<string>? eventConfirm;

    static GUILD_INFO Guild => DataManager.instance!.mMyGuild;

    /// <summary>
    /// Joins the two-digit codes in the order of the array: wheels at 01, 02 and 03 give "010203".
    /// </summary>
    public string NewEmblemCode => string.Concat(_wheel.Select(static w => w.EmblemCode));

    /// <summary>For a guild that is yet to be founded; else the emblem of the player's guild is changed.</summary>
    public void SetEvent(string emblem_code, Action<string> eventConfirm) => (_emblemCode, this.eventConfirm) = (emblem_code, eventConfirm);

    protected override void OnStart()
    {
        base.OnStart();
        // A founded guild's own emblem wins over the code from SetEvent.
        if (Guild.guild_uid != 0) _emblemCode = Guild.emblem_code;
        if (!GuildEmblem.IsValid(_emblemCode)) _emblemCode = GuildEmblem.Default;
        for (int i = 0; i < _wheel.Length; i++) _wheel[i].SetEmblems(i, GuildEmblem.Part(_emblemCode, i));
        Show(true, false, true, null);
    }

    protected override void OnRefresh()
    {
        bool founded = Guild.guild_uid != 0;
        (_btnChange.Node.Active, _btnConfirm.Active) = (founded, !founded);
        _emblem.Show(NewEmblemCode);
        if (founded) _btnChange.Show(ItemCode.GuildEmblemChange, NewEmblemCode != _emblemCode);
    }

    public void OnClickChange() => Ask<CHANGE_GUILD_EMBLEM_RES>(new CHANGE_GUILD_EMBLEM_REQ { emblem_code = NewEmblemCode }, _ => OnClose());

    public void OnClickConfirm()
    {
        eventConfirm?.Invoke(NewEmblemCode);
        OnClose();
    }
}
