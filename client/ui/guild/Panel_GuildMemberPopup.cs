/*
 * Shows one guild member and offers the actions that the viewer's rank permits. SetEvent fills the
 * labels and decides which buttons are visible, while the caller supplies what each of them does.
 * The click handlers all go through Do, so this panel sends no request itself.
 */
namespace Tavrin;

/// <summary>What the player may do with a member of a guild.</summary>
public sealed class Panel_GuildMemberPopup : Panel_Base
{
    [FromTemplate] UILabel _lblTitle = null!, _lblRank = null!, _lblPower = null!, _lblCastle = null!;
    [FromTemplate] UITexture _texHeroIcon = null!, _texCastle = null!;
    [FromTemplate] UITable _wrapButtons = null!;
    [FromTemplate] UISprite _sprRank = null!;
    [FromTemplate] Node _goMail = null!, _goRankUp = null!, _goRankDown = null!, _goFire = null!, _goAddFriend = null!;

    public override bool StandsAlone => true;

    /// <summary>
    /// The last four may be null; their buttons then only close the popup.
    /// </summary>
    Action? eventProfile, eventMail, eventRankUp, eventRankDown, eventFire, eventAddFriend;

    protected override void OnStart()
    {
        base.OnStart();
        Show(true, false, true, null);
    }

    /// <param name="myRank">-1 for a viewer from outside.</param>
    public void SetEvent(int myRank, DOMINION_BRIEF_INFO member, int rank, Action eventProfile, Action eventMail, Action? eventRankUp = null,
        Action? eventRankDown = null, Action? eventFire = null, Action? eventAddFriend = null)
    {
        (this.eventProfile, this.eventMail, this.eventRankUp, this.eventRankDown, this.eventFire, this.eventAddFriend) =
            (eventProfile, eventMail, eventRankUp, eventRankDown, eventFire, eventAddFriend);
        _lblTitle.Text = Tags.Escape(member.name);
        (_sprRank.SpriteName, _lblRank.Text) = ($"g_grank{rank}", Game.Text($"guild_one_{rank}"));
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(member.face_code);
        _texCastle.MainTexture = Common.GetFieldTexture(FieldObjectCode.Castle, member.level);
        _lblPower.Text = Common.ConvertCommaNumber(member.power);
        _lblCastle.Text = Common.ConvertLevel(member.level);
        // A larger number is a higher rank. The viewer must be at least an officer and stand
        // strictly above the member, so equal ranks cannot manage each other. A managed member of
        // the lowest rank can be promoted or dismissed, but not demoted.
        bool mine = member.uid == DataManager.instance!.mUID, manages = myRank >= GuildRank.Officer && rank < myRank;
        // Without a relation on record the comparison is with null and gives false, so a stranger
        // counts as no friend.
        bool isFriend = DataManager.instance.GetRelationInfo(member.uid)?.state == (int)DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_FRIEND;
        (_goRankUp.Active, _goRankDown.Active, _goFire.Active) = (manages, manages && rank > GuildRank.Lowest, manages);
        (_goMail.Active, _goAddFriend.Active) = (!mine, !mine && myRank != -1 && !isFriend);
        // The buttons switched off above leave gaps until the table places the rest again.
        _wrapButtons.RepositionNow = true;
    }

    void Do(Action? what)
    {
        OnClose();
        what?.Invoke();
    }

    public void OnClickProfile() => Do(eventProfile);
    public void OnClickMail() => Do(eventMail);
    public void OnClickRankUp() => Do(eventRankUp);
    public void OnClickRankDown() => Do(eventRankDown);
    public void OnClickFire() => Do(eventFire);
    public void OnClickFriendAdd() => Do(eventAddFriend);
}
