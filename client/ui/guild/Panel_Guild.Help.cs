/*
 * Lists the guild's requests for help and sends the player's help for them. The requests live in
 * DataManager and are read anew by ShowHelps at each refresh of the tab, while names and faces
 * come from the member list that the panel keeps. When the owner of a request is missing from that
 * list, ShowHelps asks for the members again.
 */
namespace Tavrin;

/// <summary>The work of the members, which others can shorten.</summary>
public sealed partial class Panel_Guild
{
    [FromTemplate] UITable _wrapHelpTable = null!;
    [FromTemplate] Node _golblNoHelp = null!;

    /// <summary>Somebody who asks for help and is not in the list was looked for already.</summary>
    ulong soughtMember;

    void OnSendGetMyGuildHelpListReq() => Ask<GET_MY_GUILD_HELP_LIST_RES>(new GET_MY_GUILD_HELP_LIST_REQ());

    void OnSendHelpReq(ulong task_uid) => Ask<HELP_RES>(new HELP_REQ { task_uid = task_uid });

    void ShowHelps()
    {
        // RankOf gives 0 for a lord who is not listed. With no list yet everybody would seem
        // unknown, so an empty one is passed over. Without soughtMember, an owner who stays
        // missing would cause a new request at every refresh.
        if (_guildMemberInfo.Count > 0 && Me.mMyHelps.Find(h => RankOf(h.dominion_uid) == 0) is { } unknown && unknown.dominion_uid != soughtMember)
        {
            soughtMember = unknown.dominion_uid;
            OnSendGetMyGuildMembersReq(wait: false);
        }
        _wrapHelpTable.Show("UIGuildHelp", Me.mMyHelps, static h => h.help_uid, (UIGuildHelp row, HELP_INFO help) =>
            row.SetHelp(help, _guildMemberInfo.Find(m => m.brief_info!.uid == help.dominion_uid)?.brief_info, () => OnSendHelpReq(help.task!.task_uid)));
        _golblNoHelp.Active = Me.mMyHelps.Count == 0;
    }
}

/// <summary>One piece of work and how often it was helped with. The player cannot help himself.</summary>
public sealed class UIGuildHelp : Component
{
    [FromTemplate] UITexture _texHeroIcon = null!;
    [FromTemplate] UILabel _lblUserName = null!, _lblDesc = null!, _lblWorking = null!;
    [FromTemplate] UIProgressBar _barWorking = null!;
    [FromTemplate] Node _goBtnThelp = null!;

    Action? eventHelp;

    public void SetHelp(HELP_INFO help, DOMINION_BRIEF_INFO? owner, Action eventHelp)
    {
        this.eventHelp = eventHelp;
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(owner?.face_code ?? 0);
        _lblUserName.Text = Tags.Escape(owner?.name ?? "");
        _lblDesc.Text = help.task == null ? "" : Common.GetTaskDetailString(help.task);
        _lblWorking.Text = $"{help.num_help} / {help.max_help}";
        // The cast keeps the fraction, so 3 of 10 gives 0.3; a maximum of 0 leaves the bar empty
        // instead of dividing by it.
        _barWorking.Value = help.max_help > 0 ? (float)help.num_help / help.max_help : 0;
        _goBtnThelp.Active = help.dominion_uid != DataManager.instance!.mUID;
    }

    public void OnClickHelp() => eventHelp?.Invoke();
}
