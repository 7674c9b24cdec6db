using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>A lord's way into guilds, up in them and out again, with everybody's screens following.</summary>
[Collection(Journey.OneAtATime)]
public class GuildTests
{
    private static GUILD_INFO Guild => Me.mMyGuild;

    [Fact]
    public void A_guild_is_founded_dressed_anew_and_still_there_after_a_restart()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle => castle.Items.Add(new() { item_uid = 1, item_code = ItemCode.GuildEmblemChange, item_amount = 1 })).Robot;
        using var rival = new OtherLord(journey, "Oswin", 100);
        Found(rival, "Ravens", "RAV");

        robot.Tap("guild/press");
        robot.Tap("TAB_CREATEGUILD");
        robot.Type("_inputGuildName/_input", "Ravens");
        robot.Type("_inputGuildTag/_input", "WLF");
        journey.WaitFor("the name to be refused", () => robot.Read("_inputGuildName/_lblError") == Game.Text("1417"));
        Assert.Null(journey.Stage.FindFirst<Panel_MessageDialog>());
        robot.Tap("_inputGuildName/_input");
        for (int i = 0; i < 6; i++) robot.Press(EditKey.Backspace);
        robot.Type("Wolves");
        // Nobody has to leave the field for it.
        journey.WaitFor("the name to be free", () => robot.Find("_inputGuildName/_goDone") != null);
        robot.Tap("choose");
        robot.Tap("ok");
        robot.Tap("mark");
        robot.Step(40);
        journey.TakePicture("guild flag");
        robot.Tap(journey.Stage.FindAll<UIGuildMarkAndLang>()[1].Node);
        robot.Tap("Panel_GuildMarkAndLang(Clone)/ok");
        journey.WaitFor("both to be free", () => robot.Find("_btnCreate")?.Get<UIExtendButton>()?.isEnabled == true);
        robot.Step(30);
        journey.TakePicture("guild founding");
        robot.Tap("_btnCreate");
        journey.WaitFor("the guild", () => PopUpManager.curPanel?.Get<Panel_Guild>() != null && Guild.name == "Wolves");
        Assert.Equal(("WLF", "ko", "en", Me.mUID), (Guild.tag, Guild.lang_code, Guild.nation_code, Guild.leader_dominion!.uid));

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
        long gold = Me.mMyWealth.gold;
        robot.Tap("_uiGuildSetting/change");
        robot.Type("_inputNew/_input", "GreyWolves");
        robot.Press(EditKey.Enter);
        robot.WaitFor("Panel_GuildNameChange(Clone)/_goDone");
        robot.Tap("Panel_GuildNameChange(Clone)/_btnChange");
        journey.WaitFor("the new name", () => Guild.name == "GreyWolves" && Me.mMyWealth.gold == gold - 1000);
        robot.Step(60);
        journey.TakePicture("guild settings");

        string emblem = Guild.emblem_code;
        journey.Restart();
        journey.SignIn().WaitFor("the guild", () => Guild.guild_uid != 0);
        Assert.Equal(("GreyWolves", emblem), (Guild.name, Guild.emblem_code));
    }

    [Fact]
    public void An_applicant_is_accepted_leads_the_guild_and_is_expelled_from_another()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignIn().Robot;
        using var lord = new OtherLord(journey, "Oswin", 100);
        ulong guild = Found(lord, "Ravens", "RAV");
        lord.Ask<CHANGE_GUILD_JOIN_TYPE_RES>(new CHANGE_GUILD_JOIN_TYPE_REQ { join_type = (int)GUILD_JOIN_TYPE.GUILD_JOIN_TYPE_APPROVE });

        robot.Tap("guild/press");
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
        journey.WaitFor("the lead", () => Guild.leader_dominion!.uid == Me.mUID);
        robot.Tap("guild/press");
        robot.Tap("TAB_MEMBER");
        journey.WaitFor("the members", () => journey.Stage.FindAll<UIGuildMember>().Count == 2);
        robot.Step(10);
        robot.Tap(journey.Stage.FindAll<UIGuildMember>().Last().Node.GetAllInChildren<UIButton>()[^1].Node);
        robot.Tap("_goRankUp");
        journey.WaitFor("the warning", () => robot.Read("_lblMessage").Contains(Game.Text("946")));
        journey.TakePicture("guild lead");
        robot.Tap("_btnYes");
        journey.WaitFor("the lead to be given back", () => Guild.leader_dominion!.uid == lord.Uid);

        // Leaving by himself closes the screen and says nothing more; everything forgets the guild.
        robot.Tap("TAB_MANAGEMENT");
        robot.Tap("_goLeave");
        robot.Tap("_btnYes");
        journey.WaitFor("the way out", () => Guild.guild_uid == 0 && PopUpManager.curPanel == null);
        robot.Step(30);
        Assert.Null(journey.Stage.FindFirst<Panel_MessageDialog>());
        Assert.Equal(0, Me.mNumGuildInfo.num.Sum());

        // Expelled while he looks at it: all closes, and he is told once.
        lord.Ask<CHANGE_GUILD_JOIN_TYPE_RES>(new CHANGE_GUILD_JOIN_TYPE_REQ());
        Network.instance!.Send(new JOIN_GUILD_REQ { guild_uid = guild });
        journey.WaitFor("the guild", () => Guild.guild_uid == guild);
        journey.Open<Panel_Guild>("Panel_Guild");
        robot.Step(20);
        Assert.Equal(0, lord.Ask<FIRE_GUILD_MEMBER_RES>(new FIRE_GUILD_MEMBER_REQ { dominion_uid = Me.mUID }).err);
        journey.WaitFor("the notice", () => PopUpManager.curPanel == null && robot.Read("_lblMessage") == Game.Text("1659"));
        robot.Step(30);
        Assert.Single(journey.Stage.FindAll<Panel_MessageDialog>());
    }

    [Fact]
    public void A_mate_s_purchase_brings_a_gift_that_is_opened_once()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle => castle.Dominion.guild_point = 200).Robot;
        using var mate = new OtherLord(journey, "Oswin", 100);
        Network.instance!.Send(new JOIN_GUILD_REQ { guild_uid = Found(mate, "Ravens", "RAV") });
        journey.WaitFor("the guild", () => Guild.guild_uid != 0);
        journey.Open<Panel_Guild>("Panel_Guild");
        robot.Tap("TAB_GIFT");
        robot.Step(20);
        mate.Change(castle => { });
        void Buy() => journey.Town.Server.Do(turn => turn.Raise(new Server.GoldShop.Sold(turn.CastleOf(mate.Uid), 4.99))).Wait();
        for (int i = 0; i < 22; i++) Buy();
        // The screen holds twenty; the others follow.
        journey.WaitFor("the gifts", () => Me.mNumGuildInfo.num[2] == 22 && robot.Find("_goClaim") != null);
        int before = Me.mMyInventory.Sum(item => item.item_amount);
        robot.Tap("_goClaim");
        journey.WaitFor("what was in it", () => Me.mNumGuildInfo.num[2] == 21 && Me.mMyInventory.Sum(item => item.item_amount) > before);
        journey.TakePicture("guild gift");
        robot.Tap("_btnClearGifts");
        journey.WaitFor("the old one to go", () => robot.Find("_btnClearGifts") == null);
        Assert.Equal(21, Me.mNumGuildInfo.num[2]);

        robot.Tap("TAB_STORE");
        robot.Step(20);
        robot.Tap("UIGuildStore(Clone)");
        robot.Step(40);
        robot.Tap("_btnBuy");
        journey.WaitFor("the purchase", () => Me.mMyDominion!.guild_point == 140);
    }

    [Fact]
    public void A_rally_is_joined_from_the_war_tab_and_another_called_off()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle => castle.Arm(400)).Robot;
        using var mate = new OtherLord(journey, "Oswin", 300);
        using var enemy = new OtherLord(journey, "Grimwald", 5);
        Network.instance!.Send(new JOIN_GUILD_REQ { guild_uid = Found(mate, "Ravens", "RAV") });
        journey.WaitFor("the guild", () => Guild.guild_uid != 0);
        var place = enemy.Place;
        void Call(int time) => Assert.Equal(0, mate.Ask<START_RALLY_RES>(new START_RALLY_REQ
            { rally_time_type = time, target = place, march_type = (int)MARCH_TYPE.MARCH_TYPE_ATTACK,
                troops = [new() { troop_code = (uint)Neighbourhood.Infantry, amount = 100 }] }).err);

        Call(1);
        journey.WaitFor("the badge", () => Me.mNumGuildInfo.num[3] == 1);
        journey.Open<Panel_Guild>("Panel_Guild");
        robot.Tap("TAB_WAR");
        // The way in through its details is as good as that in the list.
        robot.Tap("_btnInfomation");
        robot.Step(40);
        robot.Tap("Panel_GuildRallyDetail(Clone)/_goJoinRally");
        robot.WaitFor("_btnMarch");
        robot.Step(60);
        journey.TakePicture("guild rally join");
        robot.Tap("_btnMarch");
        if (Me.GetBoostBuff(BoostCode.Protection) != null) robot.Tap("_btnYes");
        journey.WaitFor("the march", () => Me.mMyMarchTasks.Count == 1);
        Assert.Equal(MARCH_STATE.MARCH_STATE_TO_RALLY, (MARCH_STATE)Me.mMyMarchTasks.Values.Single().march_state);

        if (PopUpManager.curPanel?.Get<Panel_Guild>() == null) journey.Open<Panel_Guild>("Panel_Guild");
        robot.Tap("TAB_WAR");
        robot.Tap("_btnInfomation");
        journey.WaitFor("both lords", () => journey.Stage.FindAll<UIGuildRallyDetailMember>().Count == 2);
        robot.Step(60);
        journey.TakePicture("guild rally details");
        journey.PassUntil(Me.mGuildWar.Single().start_rallies!.Single().march_datetime);
        journey.WaitFor("them to set out", () => robot.Read("_lblState") == Game.Text("1751"));
        journey.PassUntil(Me.mGuildWar.Single().start_rallies!.Single().end_datetime);
        // The rally is over, and so is the look at it.
        journey.WaitFor("the battle", () => Me.mGuildWar.Count == 0 && journey.Stage.FindFirst<Panel_GuildRallyDetail>() == null);
        journey.WaitFor("the way home", () => Me.mMyMarchTasks.Values.Single().march_state == (int)MARCH_STATE.MARCH_STATE_RETURN);
        journey.PassUntil(Me.mMyMarchTasks.Values.Single().end_datetime);
        journey.WaitFor("the troops", () => Me.mMyMarchTasks.Count == 0);
        Assert.InRange(Me.GetTroopAmountInDominion(Neighbourhood.Infantry), 300, 400);

        Assert.Equal(0, mate.Ask<CHANGE_MY_GUILD_RANK_UP_RES>(new CHANGE_MY_GUILD_RANK_UP_REQ { dominion_uid = Me.mUID }).err);
        Network.instance.Send(new START_RALLY_REQ { rally_time_type = 2, target = place, march_type = (int)MARCH_TYPE.MARCH_TYPE_ATTACK,
            troops = [new() { troop_code = (uint)Neighbourhood.Infantry, amount = 50 }] });
        journey.WaitFor("another", () => Me.mGuildWar.Count == 1);
        robot.Tap("_btnInfomation");
        robot.Tap("_btnDismiss");
        journey.WaitFor("its end", () => Me.mGuildWar.Count == 0 && Me.mMyMarchTasks.Count == 0);
        Assert.Equal(Game.Text("909"), robot.Read("_lblWarNone"));
    }

    [Fact]
    public void A_leader_writes_about_his_guild_wherever_he_finds_it()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown().Robot;
        Network.instance!.Send(new CREATE_GUILD_REQ { guild_name = "Wolves", guild_tag = "WLF", emblem_code = "010101", lang_code = "en" });
        journey.WaitFor("the guild", () => Guild.guild_uid != 0);
        journey.Open<Panel_Ranking>("Panel_Ranking");
        robot.Tap("RANKING_TYPE_GUILD");
        robot.Tap("UIRanking(Clone)");
        robot.Type("_inputDesc", "We howl at night");
        robot.Tap("_btnSendDesc");
        journey.WaitFor("it to be read", () => robot.Read("_lblDesc") == "We howl at night" && Guild.guild_desc == "We howl at night");
        Assert.Equal("en", Guild.nation_code);

        // From the leader's castle back to the guild, step by step.
        robot.Tap("profile");
        journey.WaitFor("the castle", () => PopUpManager.curPanel?.Get<Panel_Castle>() != null);
        journey.WaitFor("the guild's name", () => robot.Read("_lblGuildName").Contains("Wolves"));
        robot.Step(30);
        robot.Tap(journey.Stage.FindAll<UICastleProfile>()[0].Node.FindDeep("_lblGuildName")!);
        journey.WaitFor("the guild again", () => PopUpManager.curPanel?.Get<Panel_Guild>() != null);
        robot.Back();
        journey.WaitFor("the castle again", () => PopUpManager.curPanel?.Get<Panel_Castle>() != null);
        robot.Back();
        journey.WaitFor("the first screen", () => PopUpManager.curPanel?.Get<Panel_GuildWithJoin>() != null);
    }

    [Fact]
    public void An_attacked_mate_is_helped_from_the_details_of_the_attack()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle => castle.Arm(2000)).Robot;
        using var mate = new OtherLord(journey, "Oswin", 100);
        using var enemy = new OtherLord(journey, "Grimwald", 400);
        Network.instance!.Send(new JOIN_GUILD_REQ { guild_uid = Found(mate, "Ravens", "RAV") });
        journey.WaitFor("the guild", () => Guild.guild_uid != 0);
        enemy.March(MARCH_TYPE.MARCH_TYPE_ATTACK, 400, mate.Place);
        journey.WaitFor("the war", () => Me.mGuildWar.Count == 1);
        journey.Open<Panel_Guild>("Panel_Guild");
        robot.Tap("TAB_WAR");
        robot.Tap("_btnInfomation");
        robot.Step(40);
        robot.Tap("Panel_GuildRallyDetail(Clone)/_goJoinRally");
        robot.Type("input", "100");
        robot.Tap("_btnMarch");
        journey.WaitFor("the march", () => Me.mMyMarchTasks.Count == 1);
        Assert.Equal((int)MARCH_TYPE.MARCH_TYPE_SUPPORT_TROOPS, Me.mMyMarchTasks.Values.Single().march_type);
    }

    [Fact]
    public void Alone_with_neighbours_a_lord_finds_a_guild_that_lives()
    {
        using var journey = new Journey(Journey.HasViewer, neighbours: true);
        var robot = journey.SignInGrown(castle => castle.Buildings[0].level++).Robot;
        robot.Tap("guild/press");
        robot.Step(30);
        journey.TakePicture("guild neighbours");
        robot.Type("_inputSearch", "rvn");
        robot.Tap("_btnSearch");
        journey.WaitFor("the one", () => journey.Stage.FindAll<UIGuildList>().Count == 1);
        robot.Tap("UIGuildList(Clone)");
        robot.Tap("_goButton");
        journey.WaitFor("the guild", () => PopUpManager.curPanel?.Get<Panel_Guild>() != null);

        // The lords work and can be helped, and they help.
        Network.instance!.Send(new UPGRADE_REQ { position_code = (uint)Town.PlotOf(BuildingCode.HallOfGuild) });
        var task = journey.WaitForTask(TASK_TYPE.TASK_TYPE_BUILD);
        while (!MatesWork(journey, Me.mUID)) journey.Pass(TimeSpan.FromMinutes(1));
        journey.WaitFor("somebody at work", () => Me.mNumGuildInfo.num[0] > 0);
        robot.Tap("TAB_HELP");
        robot.Step(30);
        journey.TakePicture("guild neighbours work");
        ulong points = Me.mMyDominion!.guild_point;
        robot.Tap("_goBtnThelp");
        journey.WaitFor("thanks", () => Me.mMyDominion.guild_point > points);
        journey.Pass(TimeSpan.FromMinutes(4));
        journey.WaitFor("help", () => !Me.mMyTasks.ContainsKey(task.task_uid) || Me.mMyHelps.Exists(h => h.dominion_uid == Me.mUID && h.num_help > 0));

        robot.Tap("TAB_BOARD");
        robot.Type("_inputBoard", "Good evening!");
        robot.Press(EditKey.Enter);
        journey.WaitFor("the post", () => journey.Stage.FindAll<UIGuildBoardMember>()
            .Any(post => post.Node.FindDeep("_Contents")!.Get<UILabel>()!.Text == "Good evening!"));
        robot.Step(30);
        journey.TakePicture("guild neighbours board");
        robot.Tap("TAB_MANAGEMENT");
        robot.Tap("history");
        journey.WaitFor("the history", () => journey.Stage.FindAll<UIGuildHistory>().Count > 5);
    }

    private static bool MatesWork(Journey journey, ulong lord)
    {
        bool work = false;
        journey.Town.Server.Do(turn => work = Server.Guilds.Of(turn.CastleOf(lord), turn)!.Ranks.Keys.Any(mate => mate != lord
            && turn.CastleOf(mate).Tasks.Count > 0)).Wait();
        return work;
    }

    private static ulong Found(OtherLord lord, string name, string tag) =>
        lord.Ask<UPDATE_GUILD_NOTI>(new CREATE_GUILD_REQ { guild_name = name, guild_tag = tag, emblem_code = "010101", lang_code = "en" }).guild!.guild_uid;
}
