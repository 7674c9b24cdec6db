/*
 * Shows the lord of a castle with his record, guild and message; the controls to change them
 * appear only for a target uid of 0, the player's own. SetProfile fills the whole part from an
 * answer of the server, and OnRefresh then keeps the player's name, face, VIP level and power in
 * step with DataManager. A new name or face leaves through the callbacks of SetEvent, while the
 * message is sent from here when the part is disabled.
 */
namespace Tavrin;

/// <summary>Who lives in a castle. The player's own can be renamed, given another face and a message.</summary>
public sealed class UICastleProfile : Panel_Base
{
    const int RenamePrice = 500;

    [FromTemplate] UITexture _texHeroIcon = null!;
    [FromTemplate] UIInput _input = null!;
    [FromTemplate]
    UILabel _lblDominionName = null!, _lblContinent = null!, _lblVIP = null!, _lblRatio = null!, _lblPower = null!, _lblWin = null!,
        _lblLose = null!, _lblKill = null!, _lblDeath = null!, _lblGuildName = null!, _lblPlace = null!;
    [FromTemplate] Node _goChangeMessage = null!, _goChangeName = null!, _boxColliderHero = null!, _goGuild = null!;
    [FromTemplate] UIGuildEmblem _emblem = null!;

    /// <summary>
    /// Null until the first profile arrives. SetProfile tells by it whether the message field is
    /// still to be filled, and OnDisable whether there is anything to save.
    /// </summary>
    DOMINION_PROFILE_INFO? _profile;
    ulong _target_dominion_uid;
    Action<string>? eventNameChange;
    Action<int>? eventFaceChange;

    public void SetEvent(Action<string> nameAction, Action<int> faceAction) => (eventNameChange, eventFaceChange) = (nameAction, faceAction);

    // A part of a screen has no place on the way back.
    protected override void OnStart() { }

    public void SetProfile(DOMINION_PROFILE_INFO profile, ulong target_dominion_uid)
    {
        // Later news leave alone what the lord is writing.
        if (_profile == null) ShowMessage(_input, profile.message, target_dominion_uid == 0);
        (_profile, _target_dominion_uid) = (profile, target_dominion_uid);
        var who = profile.dominion_info ?? new();
        bool mine = target_dominion_uid == 0;
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(profile.face_code);
        _lblDominionName.Text = Common.GetDominionName(who);
        _lblContinent.Text = Common.ConvertContinentName(profile.continent_name, profile.location?.empire_code ?? 0);
        if (profile.location is { } place) Common.LinklableLoaction(_lblPlace, place);
        _lblVIP.Text = "VIP " + Common.ConvertCommaNumber((long)profile.vip_level);
        // Wins are set against all battles: 30 won and 10 lost are passed as 30 of 40.
        _lblRatio.Text = Common.ConvertRatio(profile.win, profile.win + profile.lose);
        _lblPower.Text = Common.ConvertCommaNumber(who.power);
        _lblWin.Text = Common.ConvertCommaNumber((long)profile.win);
        _lblLose.Text = Common.ConvertCommaNumber((long)profile.lose);
        _lblKill.Text = Common.ConvertCommaNumber(profile.kill);
        _lblDeath.Text = Common.ConvertCommaNumber(profile.death);
        _goChangeMessage.Active = _goChangeName.Active = _boxColliderHero.Active = mine;
        ShowGuild(who);
    }

    /// <summary>What may change of the player's own castle while he looks on.</summary>
    protected override void OnRefresh()
    {
        // Another's castle stays as the server last told it; DataManager's dominion is the
        // player's own and would put the wrong lord there.
        if (_target_dominion_uid != 0 || _profile?.dominion_info is not { } who || DataManager.instance?.mMyDominion is not { } own) return;
        // The name is written into the profile itself, because GetDominionName makes its text from
        // that object.
        who.name = own.name;
        _texHeroIcon.MainTexture = Common.GetHeroesTexture(own.face_code);
        _lblDominionName.Text = Common.GetDominionName(who);
        _lblVIP.Text = "VIP " + Common.ConvertCommaNumber((long)own.vip_level);
        _lblPower.Text = Common.ConvertCommaNumber(own.power);
    }

    void ShowGuild(DOMINION_BRIEF_INFO who)
    {
        // A guild uid of 0 means no guild: the block is hidden, the name is empty and no link is
        // set.
        _goGuild.Active = who.guild_uid != 0;
        _emblem.Show(who.guild_emblem_code);
        _lblGuildName.Text = who.guild_uid != 0 ? Tags.Escape(who.guild_name) : "";
        if (who.guild_uid != 0) Common.LinkLable(_lblGuildName, OnClickGuild);
    }

    /// <summary>The message is saved whenever the tab is left, once there was a profile to change.</summary>
    protected override void OnDisable()
    {
        // The target uid is 0 before any profile has come, too, so it alone does not prove that
        // this is the player's castle. Without the first test an empty message could replace the
        // saved one.
        if (_profile != null && _target_dominion_uid == 0 && !Stage.Quitting) OnChangeProfileMessage();
    }

    public void OnChangeProfileMessage() => SaveMessage(_input);

    /// <summary>
    /// A field without a value is sent as an empty message, and without a Network instance nothing
    /// is sent.
    /// </summary>
    internal static void SaveMessage(UIInput input) =>
        Network.instance?.Send(new CHANGE_PROFILE_MESSAGE_REQ { message = input.Value ?? "" });

    internal static void ShowMessage(UIInput input, string message, bool mine)
    {
        input.Placeholder = mine ? Game.Text("279") : "";
        input.Value = message;
        // An empty line to write on is for its owner.
        input.Node.Active = mine || message.Length > 0;
        // Another's message can be read but not edited, as its touch areas are switched off.
        foreach (var area in input.Node.GetAllInChildren<UITouchArea>(true)) area.Enabled = mine;
    }

    public void OnClickDominionRename()
    {
        if (_target_dominion_uid != 0) return;
        // The dialog gets the price and hands back only the name; the request itself is sent by
        // whoever set the callback.
        Stage.Templates.Create<Panel_MessageDialog>("Panel_MessageDialog", GetInstantPanel())
            ?.SetDominionRename(RenamePrice, name => eventNameChange?.Invoke(name));
    }

    public void OnClickChangeFace() =>
        Stage.Templates.Create<Panel_DominionFaceChange>("Panel_DominionFaceChange", GetInstantPanel())?.UpdateHeroData(code => eventFaceChange?.Invoke(code));

    void OnClickGuild()
    {
        // Looks at the profile of this moment, since a later one may have no guild although an
        // earlier one had set the link.
        if (_profile?.dominion_info is not { guild_uid: not 0 } who) return;
        // The player's own guild opens directly. Another has to be fetched first, and its screen
        // is created only when the answer is there to fill it.
        if (who.guild_uid == DataManager.instance!.mMyGuild.guild_uid) PopUpManager.CreatePushBackPopUp("Panel_Guild", true);
        else
            Ask<GET_GUILD_RES>(new GET_GUILD_REQ { guild_uid = who.guild_uid }, answer => PopUpManager.CreatePushBackPopUp("Panel_GuildWithJoin", true)
                ?.Get<Panel_GuildWithJoin>()?.SetDataGuild(answer.guild!), wait: false);
    }
}
