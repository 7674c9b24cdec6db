/*
 * Sorts a guild's members into one table for each rank, and shows on each row whether the member
 * is online or how long ago he logged in. Show gives each row a callback bound to its member, and
 * the row calls it on a click.
 */
namespace Tavrin;

/// <summary>The members of a guild, rank by rank.</summary>
public sealed class UIGuildRanks : Component
{
    [FromTemplate] UITable[] _wrapTableRank = null!;
    [FromTemplate] UILabel[] _lblRankUser = null!;

    public void Show(List<GUILD_MEMBER_INFO> members, Action<GUILD_MEMBER_INFO> eventClick)
    {
        for (int rank = GuildRank.Lowest; rank <= GuildRank.Leader; rank++)
        {
            var ofRank = members.FindAll(m => m.rank == rank);
            // Both arrays begin with rank 1, so a rank sits at index rank - 1. A rank with nobody
            // still gets its 0 and an empty list.
            _lblRankUser[rank - 1].Text = ofRank.Count.ToString();
            _wrapTableRank[rank - 1].Show("UIGuildMember", ofRank, static m => m.brief_info!.uid,
                (UIGuildMember row, GUILD_MEMBER_INFO m) => row.SetMemberData(m, () => eventClick(m)));
        }
    }
}

/// <summary>One member, and when he was last here.</summary>
public sealed class UIGuildMember : Component
{
    [FromTemplate] UILordRow _lord = null!;
    [FromTemplate] UILabel _lblLastLogin = null!;

    Action? eventClick;

    public void SetMemberData(GUILD_MEMBER_INFO member, Action eventClick)
    {
        this.eventClick = eventClick;
        _lord.Set(member.brief_info!, tag: false);
        // A negative login time is raised to 0 first, because the cast to ulong would turn it into
        // a huge number.
        _lblLastLogin.Text = member.online != 0
            ? Common.COLOR_GREEN + Game.Text("1506") + Common.COLOR_END
            : Common.COLOR_GREY + Common.ConvertSecToTimeStringBoard(DataManager.instance!.SecondsSince((ulong)Math.Max(member.last_login_datetime, 0)))
                + Common.COLOR_END;
    }

    public void OnClickUser() => eventClick?.Invoke();
}
