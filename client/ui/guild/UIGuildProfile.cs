/*
 * Fills a guild's public page and passes the player's clicks on to callbacks. SetGuildInfo draws
 * the page and chooses between writing a description and sending mail, while ShowButton and
 * SetDescEvent hand in what the buttons do. Until those two have run, a click on join, mail or
 * send does nothing.
 */
namespace Tavrin;

/// <summary>What everybody may know of a guild. Its leader writes the description here.</summary>
public sealed class UIGuildProfile : Component
{
    [FromTemplate] UIGuildGreen _green = null!;
    [FromTemplate] UILabel _lblGuildPower = null!, _lblGuildMember = null!, _lblDesc = null!;
    [FromTemplate] UILordRow _leader = null!;
    [FromTemplate] UIInput _inputDesc = null!;
    [FromTemplate("_inputDesc")] KeepsDraft _draft = null!;
    [FromTemplate] Node _goButton = null!, _btnSendMail = null!, _btnSendDesc = null!;

    ulong _leader_uid;
    Action? eventJoin, eventSendMail;
    Action<string>? eventSendDesc;

    public void SetDescEvent(Action<string> eventSendDesc, Action eventSendMail) => (this.eventSendDesc, this.eventSendMail) = (eventSendDesc, eventSendMail);

    /// <summary>Lets the player join.</summary>
    public void ShowButton(Action? eventJoin)
    {
        // A null callback hides the button, so it can only be seen when there is something for it
        // to do.
        this.eventJoin = eventJoin;
        _goButton.Active = eventJoin != null;
    }

    public void SetGuildInfo(GUILD_INFO guild)
    {
        var leader = guild.leader_dominion ?? new();
        // The player's own uid decides it: the leader gets the description input with its send
        // button, anyone else the mail button.
        bool leads = leader.uid == DataManager.instance!.mUID;
        (_leader_uid, _draft.To) = (leader.uid, guild.guild_uid);
        _green.Show(guild);
        _lblGuildPower.Text = Common.ConvertCommaNumber(guild.power);
        _lblGuildMember.Text = $"{guild.num_member}/{guild.max_member}";
        _leader.Set(leader, tag: false);
        _lblDesc.Text = guild.guild_desc.Length > 0 ? Tags.Escape(guild.guild_desc) : Game.Text("guild_no_description");
        (_inputDesc.Node.Active, _btnSendDesc.Active, _btnSendMail.Active) = (leads, leads, !leads);
    }

    public void OnClickJoin() => eventJoin?.Invoke();
    public void OnClickSendMail() => eventSendMail?.Invoke();

    public void OnClickSendDesc()
    {
        // An empty input sends nothing, and the input is emptied either way.
        if (_inputDesc.Value is { Length: > 0 } text) eventSendDesc?.Invoke(text);
        _inputDesc.Value = "";
    }

    public void OnClickLeader() => GuildLinks.Visit(_leader_uid);
}
