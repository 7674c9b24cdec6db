/*
 * Keeps the guild's member list, from which the panel takes ranks, names and faces on several
 * tabs. A request replaces the list whole, while news of a member coming or going changes his
 * entry in place. Decisions about a member start in his pop-up, ask the player first, and end in
 * Decided, which fetches the list again.
 */
namespace Tavrin;

/// <summary>Who is in the guild, and what the player may decide about them.</summary>
public sealed partial class Panel_Guild
{
    [FromTemplate] UIGuildRanks _ranks = null!;

    List<GUILD_MEMBER_INFO> _guildMemberInfo = [];

    /// <summary>0 before the first list has come.</summary>
    int _myRank => RankOf(Me.mUID);

    /// <summary>
    /// Gives 0 both for a lord who is not in the list and while the list is still empty.
    /// </summary>
    int RankOf(ulong uid) => _guildMemberInfo.Find(m => m.brief_info!.uid == uid)?.rank ?? 0;

    void OnSendGetMyGuildMembersReq(bool wait = true) =>
        Ask<GET_MY_GUILD_MEMBERS_RES>(new GET_MY_GUILD_MEMBERS_REQ(), answer => _guildMemberInfo = answer.guild_members ?? [], wait: wait);

    void OnUpdateGuildMemberOnOffNoti(UPDATE_GUILDMEMBER_ONOFF_NOTI news)
    {
        // News of a lord who is not listed is dropped. The time is set to now whether he came or
        // went.
        if (_guildMemberInfo.Find(m => m.brief_info!.uid == news.dominion_uid) is { } member)
            (member.online, member.last_login_datetime) = (news.online, (long)Me.GetDBTimestamp());
    }

    void MebmerPopUpShow(GUILD_MEMBER_INFO member)
    {
        var who = member.brief_info!;
        Stage.Templates.Create<Panel_GuildMemberPopup>("Panel_GuildMemberPopup", GetInstantPanel())?.SetEvent(_myRank, who, member.rank,
            () => GuildLinks.Visit(who.uid), () => GuildLinks.Write(who.name), () => RankUp(who),
            () => Decide("945", who, () => Ask<CHANGE_MY_GUILD_RANK_DOWN_RES>(new CHANGE_MY_GUILD_RANK_DOWN_REQ { dominion_uid = who.uid }, Decided)),
            () => Decide("947", who, () => Ask<FIRE_GUILD_MEMBER_RES>(new FIRE_GUILD_MEMBER_REQ { dominion_uid = who.uid }, Decided)),
            () => Send(new ADD_FRIEND_REQ { friend_dominion_name = who.name }, wait: false));
    }

    /// <summary>The next step of an officer is the lead. Somebody else may have promoted him while the player was asked.</summary>
    void RankUp(DOMINION_BRIEF_INFO who)
    {
        int rank = RankOf(who.uid);
        string warning = rank == GuildRank.Officer ? $"\r\n\r\n{Common.COLOR_RED}{Game.Text("946")}{Common.COLOR_END}" : "";
        ShowMessageNotice(Game.Text("944", Tags.Escape(who.name)) + warning, Panel_MessageDialog.MessageType.YESNO, () =>
        {
            // The rank is compared with the one the question was asked for. If a member became an
            // officer meanwhile, a yes would now give away the lead, so the question comes again,
            // this time with the warning.
            if (RankOf(who.uid) != rank) RankUp(who);
            else Ask<CHANGE_MY_GUILD_RANK_UP_RES>(new CHANGE_MY_GUILD_RANK_UP_REQ { dominion_uid = who.uid }, Decided);
        });
    }

    void Decide(string question, DOMINION_BRIEF_INFO who, Panel_MessageDialog.MessageDialogCallBack yes) =>
        ShowMessageNotice(Game.Text(question, Tags.Escape(who.name)), Panel_MessageDialog.MessageType.YESNO, yes);

    void Decided(IProtocol answer) => OnSendGetMyGuildMembersReq();
}
