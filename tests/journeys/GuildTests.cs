/*
 * Takes the player through founding, applying, leading, leaving, expulsion, invitations and the
 * guild's description. The robot works the screens of the real client, while an OtherLord does the
 * other side's part by requests to the same server. Most steps act on one side and then wait until
 * the player's guild data or the open screen has followed. Each test starts its own journey and
 * depends on none of the others.
 */
using Tavrin;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>A lord's way into guilds, up in them and out again, with everybody's screens following.</summary>
[Collection(Journey.OneAtATime)]
public class GuildTests
{
    /// <summary>
    /// Read through Me at every use, so the waits see each change. A guild_uid of 0 means that the
    /// player has no guild.
    /// </summary>
    private static GUILD_INFO Guild => Me.mMyGuild;

    [Fact]
    public void A_guild_is_founded_dressed_anew_and_still_there_after_a_restart()
    {
        using var journey = new Journey(Journey.HasViewer);
        // Exactly one emblem item, so that changing the emblem later must bring the count to 0.
        var robot = journey.SignInGrown(castle => castle.Items.Add(new() { item_uid = 1, item_code = ItemCode.GuildEmblemChange, item_amount = 1 })).Robot;
        using var rival = new OtherLord(journey, "Oswin", 100);
        // Takes the name first, so that the player's own "Ravens" is refused.
        rival.FoundGuild("Ravens", "RAV");

        robot.Tap("guild/press");
        robot.Tap("TAB_CREATEGUILD");
        robot.Type("_inputGuildName/_input", "Ravens");
        robot.Type("_inputGuildTag/_input", "WLF");
        // The refusal shows beside the field while he types, without the create button and without
        // a dialog.
        journey.WaitFor("the name to be refused", () => robot.Read("_inputGuildName/_lblError") == Game.Text("1417"));
        Assert.Null(journey.Stage.FindFirst<Panel_MessageDialog>());
        robot.Tap("_inputGuildName/_input");
        // Six presses for the six letters of "Ravens". The new name is then typed into the field
        // that still has the focus.
        for (int i = 0; i < 6; i++) robot.Press(EditKey.Backspace);
        robot.Type("Wolves");
        // Nobody has to leave the field for it.
        journey.WaitFor("the name to be free", () => robot.Find("_inputGuildName/_goDone") != null);
        // A look at the other guilds loses nothing.
        robot.Tap("TAB_JOIN");
        robot.Tap("TAB_CREATEGUILD");
        robot.Tap("choose");
        robot.Tap("ok");
        robot.Tap("mark");
        robot.Step(40);
        journey.TakePicture("guild flag");
        // Picks the second entry, which gives the nation code "ko" expected below, while the
        // language stays "en".
        robot.Tap(journey.Stage.FindAll<UIGuildMarkAndLang>()[1].Node);
        robot.Tap("Panel_GuildMarkAndLang(Clone)/ok");
        // A button not yet there counts as not enabled, so the wait goes on instead of failing.
        journey.WaitFor("both to be free", () => robot.Find("_btnCreate")?.Get<UIExtendButton>()?.isEnabled == true);
        robot.Step(30);
        journey.TakePicture("guild founding");
        robot.Tap("_btnCreate");
        journey.WaitFor("the guild", () => PopUpManager.curPanel?.Get<Panel_Guild>() != null && Guild.name == "Wolves");
        Assert.Equal(("WLF", "en", "ko", Me.mUID), (Guild.tag, Guild.lang_code, Guild.nation_code, Guild.leader_dominion!.uid));

        // The first emblem takes the item, the next name gold.
        robot.Tap("TAB_MANAGEMENT");
        robot.Tap("_goSettingManage");
        robot.Tap("_uiGuildSetting/emblem");
        robot.Step(60);
        robot.Drag("_wheel0", new(-200, 0), 30);
        robot.Step(60);
        robot.Tap("_btnItemChange");
        journey.WaitFor("the emblem", () => Guild.emblem_code != "010101");
        Assert.Equal(0, Me.GetItemAmount(ItemCode.GuildEmblemChange));
        // Remembered before the change, since the new name must cost exactly 1,000.
        long gold = Me.mMyWealth.gold;
        robot.Tap("_uiGuildSetting/change");
        robot.Type("_inputNew/_input", "GreyWolves");
        robot.Press(EditKey.Enter);
        // The mark that the name is free has to come before the button is tapped.
        robot.WaitFor("Panel_GuildNameChange(Clone)/_goDone");
        robot.Tap("Panel_GuildNameChange(Clone)/_btnChange");
        journey.WaitFor("the new name", () => Guild.name == "GreyWolves" && Me.mMyWealth.gold == gold - 1000);
        robot.Step(60);
        journey.TakePicture("guild settings");

        // Kept aside, because the restart empties the client and the emblem must come back from
        // the server.
        string emblem = Guild.emblem_code;
        journey.Restart();
        journey.SignIn().WaitFor("the guild", () => Guild.guild_uid != 0);
        Assert.Equal(("GreyWolves", emblem), (Guild.name, Guild.emblem_code));
    }

    /// <summary>
    /// Passes through every way of changing membership with one guild: applying, rising to the
    /// lead, handing it back, leaving and being expelled. The lord's answers are checked for error
    /// 0, the player's side by what his screens show.
    /// </summary>
    [Fact]
    public void An_applicant_is_accepted_leads_the_guild_and_is_expelled_from_another()
    {
        using var journey = new Journey(Journey.HasViewer, line: "answers 12");
        var robot = journey.SignIn().Robot;
        using var lord = new OtherLord(journey, "Oswin", 100);
        ulong guild = lord.FoundGuild("Ravens", "RAV");
        // With approval required, the tap on joining makes only an application, which the lord can
        // then find and accept.
        lord.Ask<CHANGE_GUILD_JOIN_TYPE_RES>(new CHANGE_GUILD_JOIN_TYPE_REQ { join_type = (int)GUILD_JOIN_TYPE.GUILD_JOIN_TYPE_APPROVE });

        robot.Tap("guild/press");
        // Small letters must find "Ravens" too.
        robot.Type("_inputSearch", "rav");
        robot.Tap("_btnSearch");
        robot.Tap("UIGuildList(Clone)");
        robot.Tap("_goButton");
        robot.Tap("_btnOK");
        Assert.Equal(Me.mUID, lord.Ask<GET_MY_GUILD_JOIN_REQUEST_LIST_RES>(new GET_MY_GUILD_JOIN_REQUEST_LIST_REQ()).dominions!.Single().uid);
        Assert.Equal(0, lord.Ask<ACCEPT_MY_GUILD_JOIN_REQUEST_RES>(new ACCEPT_MY_GUILD_JOIN_REQUEST_REQ { dominion_uid = Me.mUID }).err);
        journey.WaitFor("the notice", () => Guild.guild_uid == guild && robot.Read("_lblMessage") == Game.Text("1660"));
        robot.Tap("_btnOK");

        // He is handed the lead, and gives it back with a warning.
        for (int rank = 1; rank < 5; rank++)
            Assert.Equal(0, lord.Ask<CHANGE_MY_GUILD_RANK_UP_RES>(new CHANGE_MY_GUILD_RANK_UP_REQ { dominion_uid = Me.mUID }).err);
        // Four rises take the player from rank 1 to 5, and the last makes him leader in the lord's
        // place.
        journey.WaitFor("the lead", () => Guild.leader_dominion!.uid == Me.mUID);
        robot.Tap("guild/press");
        robot.Tap("TAB_MEMBER");
        journey.WaitFor("the members", () => journey.Stage.FindAll<UIGuildMember>().Count == 2);
        robot.Step(10);
        // The last row is the other lord, and the last button in it opens what can be done with
        // him, including the rise that hands him the lead.
        robot.Tap(journey.Stage.FindAll<UIGuildMember>().Last().Node.GetAllInChildren<UIButton>()[^1].Node);
        robot.Tap("_goRankUp");
        // The warning holds more than this text, so it is searched for and not compared whole.
        journey.WaitFor("the warning", () => robot.Read("_lblMessage").Contains(Game.Text("946")));
        journey.TakePicture("guild lead");
        robot.Tap("_btnYes");
        journey.WaitFor("the lead to be given back", () => Guild.leader_dominion!.uid == lord.Uid);

        // Leaving by himself closes the screen and says nothing more; everything forgets the guild.
        robot.Tap("TAB_MANAGEMENT");
        robot.Tap("_goLeave");
        robot.Tap("_btnYes");
        journey.WaitFor("the way out", () => Guild.guild_uid == 0 && PopUpManager.curPanel == null);
        // Time for a late dialog to come up, without which the check for none would prove little.
        robot.Step(30);
        Assert.Null(journey.Stage.FindFirst<Panel_MessageDialog>());
        Assert.Equal(0, Me.mNumGuildInfo.num.Sum());

        // Expelled while he looks at it: all closes, and he is told once.
        lord.Ask<CHANGE_GUILD_JOIN_TYPE_RES>(new CHANGE_GUILD_JOIN_TYPE_REQ());
        // The request above leaves join_type at 0, so nobody has to accept him and he is a member
        // at once.
        Network.instance!.Send(new JOIN_GUILD_REQ { guild_uid = guild });
        journey.WaitFor("the guild", () => Guild.guild_uid == guild);
        journey.Open<Panel_Guild>("Panel_Guild");
        robot.Step(20);
        Assert.Equal(0, lord.Ask<FIRE_GUILD_MEMBER_RES>(new FIRE_GUILD_MEMBER_REQ { dominion_uid = Me.mUID }).err);
        journey.WaitFor("the notice", () => PopUpManager.curPanel == null && robot.Read("_lblMessage") == Game.Text("1659"));
        robot.Step(30);
        // Counted after a pause, so that a second notice would be caught.
        Assert.Single(journey.Stage.FindAll<Panel_MessageDialog>());
    }

    /// <summary>
    /// In both halves the list is seen empty first and stays open, so the new entry can only come
    /// from the server's message and not from opening the screen.
    /// </summary>
    [Fact]
    public void Invitations_and_applicants_come_while_the_player_looks_at_their_lists()
    {
        using var journey = new Journey();
        var robot = journey.SignInGrown().Robot;
        using var lord = new OtherLord(journey, "Oswin", 100);
        lord.FoundGuild("Ravens", "RAV");
        robot.Tap("guild/press");
        robot.Tap("TAB_REQUEST");
        journey.WaitFor("the empty list", () => robot.Read("_lblNone") == Game.Text("guild_no_invitations"));
        Assert.Equal(0, lord.Ask<INVITE_FROM_GUILD_RES>(new INVITE_FROM_GUILD_REQ { dominion_uid = Me.mUID }).err);
        robot.WaitFor("UIGuildRequest(Clone)");

        PopUpManager.CloseAllPopUp();
        Network.instance!.Send(Player.Founding("Wolves", "WLF"));
        journey.WaitFor("the guild", () => Guild.guild_uid != 0);
        // Without this the lord would become a member at once and never show up as an applicant.
        Network.instance.Send(new CHANGE_GUILD_JOIN_TYPE_REQ { join_type = (int)GUILD_JOIN_TYPE.GUILD_JOIN_TYPE_APPROVE });
        journey.Open<Panel_Guild>("Panel_Guild");
        robot.Tap("TAB_MANAGEMENT");
        robot.Tap("_goRequestManage");
        robot.WaitFor("_golblNoRequest");
        // He still leads the Ravens, and has to be without a guild before he can apply to another.
        lord.Ask<DISMISS_GUILD_RES>(new DISMISS_GUILD_REQ());
        Assert.Equal(0, lord.Ask<JOIN_GUILD_RES>(new JOIN_GUILD_REQ { guild_uid = Guild.guild_uid }).err);
        robot.WaitFor("UIMyGuildRequest(Clone)");
    }

    [Fact]
    public void A_leader_writes_about_his_guild_wherever_he_finds_it()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown().Robot;
        // No nation is given here; the check below expects it to be "en" like the language.
        Network.instance!.Send(new CREATE_GUILD_REQ { guild_name = "Wolves", guild_tag = "WLF", emblem_code = "010101", lang_code = "en" });
        journey.WaitFor("the guild", () => Guild.guild_uid != 0);
        journey.Open<Panel_Ranking>("Panel_Ranking");
        robot.Tap("RANKING_TYPE_GUILD");
        robot.Tap("_winners0");
        robot.Type("_inputDesc", "We howl at night");
        robot.Tap("_btnSendDesc");
        // Both the label and the player's own guild data must follow, as the ranking screen is not
        // the guild's own.
        journey.WaitFor("it to be read", () => robot.Read("_lblDesc") == "We howl at night" && Guild.guild_desc == "We howl at night");
        Assert.Equal("en", Guild.nation_code);

        // From the leader's castle back to the guild, step by step.
        robot.Tap("profile");
        journey.WaitFor("the castle", () => PopUpManager.curPanel?.Get<Panel_Castle>() != null);
        journey.WaitFor("the guild's name", () => robot.Read("_lblGuildName").Contains("Wolves"));
        robot.Step(30);
        // Searched for inside the castle's profile, so that a label of the same name elsewhere is
        // not tapped.
        robot.Tap(journey.Stage.FindAll<UICastleProfile>()[0].Node.FindDeep("_lblGuildName")!);
        journey.WaitFor("the guild again", () => PopUpManager.curPanel?.Get<Panel_Guild>() != null);
        // Each step back must uncover the screen before it: the guild, then the castle, then the
        // guild as first opened from the ranking.
        robot.Back();
        journey.WaitFor("the castle again", () => PopUpManager.curPanel?.Get<Panel_Castle>() != null);
        robot.Back();
        journey.WaitFor("the first screen", () => PopUpManager.curPanel?.Get<Panel_GuildWithJoin>() != null);
    }
}
