/*
 * Lets the player tick friends or guild members as recipients and hands the names over on
 * confirmation. Friends come straight from DataManager at each refresh, while guild members are
 * requested in OnTab and kept in members. Ticks are kept by name in _toList, apart from the rows,
 * and OnClickConfirm passes that list to the owner and closes.
 */
namespace Tavrin;

/// <summary>Friends and members of the guild to write to. What is ticked counts when it is confirmed.</summary>
public sealed class Panel_MailRecipient : Panel_Base
{
    public enum TABTYPE { TAB_FRIEND, TAB_GUILD }

    [FromTemplate] UITabs _tabs = null!;
    [FromTemplate] UITable _wrapTable = null!;
    [FromTemplate] UIScrollView _scroll = null!;
    [FromTemplate] Node _goNone = null!;
    [FromTemplate] UILabel _lblNone = null!;

    public override bool StandsAlone => true;

    readonly List<string> _toList = [];
    List<DOMINION_BRIEF_INFO> members = [];
    Action<List<string>>? eventConfirm;

    public void SetEventConfirm(List<string> chosen, Action<List<string>> eventConfirm)
    {
        // Copied into a list of its own, so closing without confirming leaves the caller's list
        // untouched. It adds to what is there and is meant for one call per panel.
        _toList.AddRange(chosen);
        this.eventConfirm = eventConfirm;
    }

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, null);
    }

    void OnTab()
    {
        _scroll.ResetPosition();
        // Emptied at once, so that no earlier members stand while the answer is awaited.
        members = [];
        // Only the guild needs a request. Members without brief_info are dropped by OfType.
        if (_tabType == TABTYPE.TAB_GUILD)
            Ask<GET_MY_GUILD_RES>(new GET_MY_GUILD_REQ(),
                answer => members = [.. (answer.guild_members ?? []).Select(static m => m.brief_info).OfType<DOMINION_BRIEF_INFO>()]);
    }

    TABTYPE _tabType => _tabs.Chosen<TABTYPE>();

    protected override void OnRefresh()
    {
        var listed = _tabType == TABTYPE.TAB_FRIEND ? [.. DataManager.instance!.Friends.Select(static friend => friend.dominion_brief!)] : members;
        _lblNone.Text = Game.Text(_tabType == TABTYPE.TAB_FRIEND ? "1136" : "1137");
        _goNone.Active = listed.Count == 0;
        // The tick is read from _toList and not from the row, so it survives a change of tab, and
        // a friend who is also in the guild is ticked in both.
        _wrapTable.Show("UIMailMember", listed, static lord => lord.uid,
            (UIMailMember row, DOMINION_BRIEF_INFO lord) => row.SetMemberData(lord, _toList.Contains(lord.name), check => Choose(lord.name, check)));
    }

    void Choose(string name, bool check)
    {
        // A name already present is not added again, so unticking it once is enough.
        if (!check) _toList.Remove(name);
        else if (!_toList.Contains(name)) _toList.Add(name);
    }

    public void OnClickConfirm()
    {
        eventConfirm?.Invoke(_toList);
        OnClose();
    }
}

/// <summary>A player to be ticked.</summary>
public sealed class UIMailMember : Component
{
    [FromTemplate] UILordRow lord = null!;
    [FromTemplate] UIToggle _toggleCheck = null!;

    Action<bool>? eventClick;

    public void SetMemberData(DOMINION_BRIEF_INFO info, bool check, Action<bool> eventClick)
    {
        lord.Set(info);
        // Set without notice, so that filling a row does not count as a click.
        _toggleCheck.Set(check, notify: false);
        this.eventClick = eventClick;
    }

    public void OnClickCheck() => eventClick?.Invoke(_toggleCheck.Value);
}
