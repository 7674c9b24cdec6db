/*
 * Shows the guild's wars and lets the player join, hasten or call off a rally. ChangeTabWar asks
 * the server, and ShowWars wraps what DataManager holds in new GuildWar objects at each refresh.
 * The rows and the detail window share the same actions: RallyEnter opens a screen for sending
 * troops, while the other two send requests for rallies.
 */
namespace Tavrin;

/// <summary>The guild's rallies, and attacks on its members.</summary>
public sealed partial class Panel_Guild
{
    public enum WARTABTYPE { WARTAB_ATTACK, WARTAB_DEFENSE }

    [FromTemplate] UITabs _warTabs = null!;
    [FromTemplate] UITable _wrapWarTable = null!;
    [FromTemplate] UILabel _lblWarNone = null!;
    [FromTemplate] Node _goWarNone = null!;

    Panel_GuildRallyDetail? _uiRally;

    void ChangeTabWar() => Ask<GET_GUILD_WAR_LIST_RES>(new GET_GUILD_WAR_LIST_REQ());

    /// <summary>Either list has all wars, its own kind first.</summary>
    void ShowWars()
    {
        bool attacks = _warTabs.Chosen<WARTABTYPE>() == WARTABTYPE.WARTAB_ATTACK;
        // False sorts before true, so on the attack tab rallies, for which the test is false, come
        // first. The sort is stable and keeps the order within each kind.
        var wars = Me.mGuildWar.Select(static w => new GuildWar(w)).OrderBy(w => w.IsRally != attacks).ToList();
        _wrapWarTable.Show("UIGuildRallyWarList", wars, static w => w.Key, (UIGuildRallyWarList row, GuildWar war) =>
            row.SetWarInfo(war, () => RallyEnter(war), () => RallyInstantGo(war), () => ShowDetail(war)));
        _goWarNone.Active = wars.Count == 0;
        _lblWarNone.Text = Game.Text(attacks ? "909" : "1330");
    }

    void ShowDetail(GuildWar war)
    {
        // An open detail window is closed before the next is made. The new one gets the war's Key,
        // as the GuildWar objects are replaced at each refresh.
        _uiRally.OrNone()?.OnClose();
        _uiRally = Stage.Templates.Create<Panel_GuildRallyDetail>("Panel_GuildRallyDetail", Node);
        _uiRally?.SetWarInfo(war.Key, RallyEnter, RallyInstantGo, RallyDismiss);
    }

    /// <summary>Sends troops to where the rally gathers, or to the attacked member.</summary>
    void RallyEnter(GuildWar war)
    {
        // In an attack, Enemy is the target of the march and so the attacked member himself. Place
        // makes the same choice, which keeps lord and location of the tile together.
        var lord = war.IsRally ? war.Leader : war.Enemy;
        var tile = new FIELD_OBJECT_INFO { object_code = FieldObjectCode.Castle, location = war.Place, occupy_dominion_info = lord, level = lord.level };
        if (!war.IsRally)
            PopUpManager.CreatePushBackPopUp("Panel_SupportTroops", true)?.Get<Panel_SupportTroops>()
                ?.SetTileInfo(tile, MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS, 0, 0);
        else if (war.Rally is { } rally)
            PopUpManager.CreatePushBackPopUp("Panel_March", true)?.Get<Panel_March>()
                ?.SetTileInfo(tile, MARCH_TYPE.MARCH_TYPE_ATTACK, 0, rally.rally_uid, true);
    }

    void RallyInstantGo(GuildWar war)
    {
        // An enemy's rally against a member fills Rally as well, so IsRally must be tested too, or
        // his rally number would be sent.
        if (war.IsRally && war.Rally is { } rally) Me.OfferInstantRally(
            () => Ask<INSTANT_RALLY_START_RES>(new INSTANT_RALLY_START_REQ { rally_uid = rally.rally_uid }, _ => CloseAll()));
    }

    void RallyDismiss(GuildWar war)
    {
        if (war.IsRally && war.Rally is { } rally) AskOnce<CANCEL_RALLY_RES>(new CANCEL_RALLY_REQ { rally_uid = rally.rally_uid });
    }
}

/// <summary>One war in the list, with the first lords who take part.</summary>
public sealed class UIGuildRallyWarList : Component
{
    [FromTemplate] UIGuildWarHead _head = null!;
    [FromTemplate] UIGuildWarMember[] _slot = null!;

    Action? eventInfomation;

    internal void SetWarInfo(GuildWar war, Action eventEnter, Action eventInstantGo, Action eventInfomation)
    {
        this.eventInfomation = eventInfomation;
        _head.SetWarInfo(war, eventEnter, eventInstantGo);
        // Troops still on their way and the leader are left out. With two lords for three slots,
        // the third gets none, and offers the way in if the marker is Join.
        var there = war.Members.Where(m => m.Coming == null && m.Lord.uid != war.Leader.uid).Select(static m => m.Lord).ToList();
        for (int i = 0; i < _slot.Length; i++)
            _slot[i].SetDominionInfo(i < there.Count ? there[i] : null, war.Marker == GuildWar.MARKER.Join ? eventEnter : null);
    }

    public void OnClickTroopsInfomation() => eventInfomation?.Invoke();
}

/// <summary>A place in a war: whose it is, or the way in.</summary>
public sealed class UIGuildWarMember : Component
{
    [FromTemplate] Node _goHaveUser = null!, _goPlus = null!;
    [FromTemplate] UITexture _texUserPortrait = null!;

    Action? eventParticipation;

    /// <param name="eventParticipation">None when the player cannot join.</param>
    public void SetDominionInfo(DOMINION_BRIEF_INFO? lord, Action? eventParticipation)
    {
        // A taken place drops the action, so touching it does nothing. With neither lord nor
        // action, both portrait and plus are hidden.
        this.eventParticipation = lord == null ? eventParticipation : null;
        (_goHaveUser.Active, _goPlus.Active) = (lord != null, lord == null && eventParticipation != null);
        if (lord != null) _texUserPortrait.MainTexture = Common.GetHeroesTexture(lord.face_code);
    }

    public void OnClickParticipation() => eventParticipation?.Invoke();
}
