/*
 * Exercises the bars around the castle and the field: task rows, marches, badges, the recommended
 * quest, gains and the chat lines. Castle prepares the player's data, opens a scene and runs a few
 * steps; a test then feeds in server messages with Receive or acts through the robot, and reads
 * the node tree. Most changes are read only after a further step, because the views catch up with
 * the data then. Player data and open screens are reached through shared instances, so each test
 * starts from its own Desk.
 */
using global::Rules;
using Tavrin;
using Tests.Journeys;

namespace Tests.Ui;

[Collection(Journey.OneAtATime)]
public class HudTests
{
    /// <summary>
    /// Starts in the scene "before" so that the player's data, including what prepare adds, is
    /// complete when the real scene opens and its bars first read it. The screens argument supplies
    /// plain templates under the names of full screens, for tests that only need such a screen to
    /// exist.
    /// </summary>
    private static Desk Castle(Action<DataManager>? prepare = null, string scene = "dominion", params (string Name, string Text)[] screens)
    {
        var desk = new Desk("before", screens);
        (desk.Player.mMyDominion, desk.Player.mFirstLogin) = (new() { name = "Aldric" }, false);
        prepare?.Invoke(desk.Player);
        desk.Open(scene);
        // Only the read matters here; the value is dropped.
        _ = UIManager.Instance;
        desk.Step(3);
        return desk;
    }

    /// <summary>
    /// A finish time of 0 stands for a task without a running clock; the total of 100 makes
    /// progress easy to work out.
    /// </summary>
    private static TASK_INFO Task(ulong uid, TASK_TYPE type, ulong finish = 0) =>
        new() { task_uid = uid, task_type = (int)type, task_total_time = 100, task_finish_time = finish };

    private static void Tell(Desk desk, TASK_INFO task, NOTI_TYPE noti)
    {
        desk.Receive(new UPDATE_TASK_NOTI { uid = desk.Player.mUID, task_noti_type = (int)noti, task_info = task });
        desk.Step();
    }

    [Fact]
    public void The_side_bar_follows_the_castles_tasks()
    {
        using var desk = Castle(me =>
        {
            foreach (var t in (TASK_INFO[])[Task(1, TASK_TYPE.TASK_TYPE_BUILD, me.GetDBTimestamp() + 50), Task(2, TASK_TYPE.TASK_TYPE_RESEARCH),
                Task(3, TASK_TYPE.TASK_TYPE_DEPOSIT)])
                me.mMyTasks[t.task_uid] = t;
        });
        var grid = Panel_Task.Instance!.Node.FindDeep("Wraptable")!;
        // Writes each row as its name with "-" while its idle mark is shown and "+" while it is at
        // work.
        string Rows() => string.Join(' ', grid.Children.Select(r => r.Name + (r.FindDeep("goNotWork")!.Active ? "-" : "+")));
        // UITask1 is building and UITask3 research. UITask2 is listed as idle though no task was
        // given for it, and the deposit adds no row.
        Assert.Equal("UITask1+ UITask2- UITask3+", Rows());
        // With 50 of 100 seconds left the bar stands at 0.5; comparing one decimal place leaves
        // room for the clock to move on a little.
        Assert.Equal(0.5f, grid.Find("UITask1")!.FindDeep("barTask")!.Get<UIProgressBar>()!.Value, 1);

        Tell(desk, Task(5, TASK_TYPE.TASK_TYPE_HEAL_TROOPS), NOTI_TYPE.NOTI_TYPE_NEW);
        Tell(desk, Task(5, TASK_TYPE.TASK_TYPE_HEAL_TROOPS), NOTI_TYPE.NOTI_TYPE_NEW);
        Tell(desk, Task(1, TASK_TYPE.TASK_TYPE_BUILD), NOTI_TYPE.NOTI_TYPE_FINISH);
        // Healing was announced twice under the same uid and still makes one row. The finished
        // building keeps its row as idle, whereas the healing row disappears once it is cancelled.
        Assert.Equal("UITask1- UITask2- UITask3+ UITask8+", Rows());
        Tell(desk, Task(5, TASK_TYPE.TASK_TYPE_HEAL_TROOPS), NOTI_TYPE.NOTI_TYPE_CANCEL);
        Assert.Equal("UITask1- UITask2- UITask3+", Rows());
    }

    [Fact]
    public void What_hastens_one_work_leaves_no_list_of_another_open()
    {
        using var desk = Castle(static me =>
        {
            ulong late = me.GetDBTimestamp() + 5000;
            (me.mMyTasks[1], me.mMyTasks[2]) = (Task(1, TASK_TYPE.TASK_TYPE_BUILD, late), Task(2, TASK_TYPE.TASK_TYPE_RESEARCH, late));
        });
        foreach (var (row, work) in ((string, ulong)[])[("UITask1", 1), ("UITask3", 2)])
        {
            desk.Stage.Find(row)!.Get<UITask>()!.Speedup();
            desk.Step(3);
            // In the second round this also proves that the list opened for task 1 has gone, since
            // exactly one may exist and it must belong to task 2.
            Assert.Equal(work, Assert.Single(desk.Stage.FindAll<Panel_AccelItemUse>())._task_uid);
        }
    }

    [Fact]
    public void Marches_that_do_not_fit_wait_in_the_holder()
    {
        using var desk = Castle(scene: "field");
        // Room for a single march on the bar forces the others into the holder behind the arrow.
        Panel_Task.Instance!._marchQueueCount = 1;
        var bar = Panel_Task.Instance.Node;
        void March(ulong uid, NOTI_TYPE noti)
        {
            desk.Receive(new UPDATE_MY_MARCH_NOTI { noti_type = (int)noti, march = new() { march_uid = uid } });
            desk.Robot.Step(2);
        }
        // A missing table reads as empty, which is the normal case when no march has to wait and
        // the holder does not exist.
        string Uids(Node? table) => table == null
            ? "" : string.Join(' ', table.Children.Select(c => c.Get<UIFieldTask>()).OfType<UIFieldTask>().Select(t => t.GetTaskUID()));
        string State() =>
            $"{Uids(bar.FindDeep("_anchorField")!.FindDeep("marches")!.Find("_wrapTable"))}|{Uids(bar.FindDeep("UITaskArrow(Clone)")?.FindDeep("_wrapTable"))}";
        March(1, NOTI_TYPE.NOTI_TYPE_NEW);
        March(2, NOTI_TYPE.NOTI_TYPE_NEW);
        March(3, NOTI_TYPE.NOTI_TYPE_NEW);
        // Left of the line is the bar, right of it the holder, both newest first. When march 3
        // ends, march 2 moves up from the holder and gives "2|1".
        Assert.Equal("3|2 1", State());
        March(3, NOTI_TYPE.NOTI_TYPE_FINISH);
        Assert.Equal("2|1", State());
        March(1, NOTI_TYPE.NOTI_TYPE_CANCEL);
        Assert.Equal("2|", State());
        Assert.Null(bar.FindDeep("UITaskArrow(Clone)"));

        // As many as the greatest castle sends out, with all its spies.
        Panel_Task.Instance._marchQueueCount = 4;
        // Adds 16 marches to march 2, which is still out, so 17 rows share the bar and the opened
        // holder, and the card of each must be within reach of a tap.
        for (ulong uid = 4; uid < 20; uid++) March(uid, NOTI_TYPE.NOTI_TYPE_NEW);
        desk.Robot.Tap("UITaskArrow(Clone)/_toggle");
        Assert.All(bar.GetAllInChildren<UIFieldTask>(), row => Assert.True(desk.Robot.CanTap(row.Node.Find("card")!), $"march {row.GetTaskUID()}"));
    }

    [Fact]
    public void A_main_pop_up_leaves_only_the_resources()
    {
        using var desk = Castle();
        // Lists the active nodes in tree order; "(Clone)" becomes the space between names. The
        // tooltip is left out so that it cannot upset the comparison.
        string Shown() => string.Concat(desk.Layer.Children.Where(c => c.Active && c.Name != "UITooltip(Clone)").Select(c => c.Name.Replace("(Clone)", " ")));
        string all = Shown();
        Assert.Equal("Panel_Task UIResourceBar UIProfileBar UIMenuBar UIRightMenuBar ", all);
        UIManager.SetMode(UIManager.VIEW_MODE.main_popup);
        Assert.Equal("UIResourceBar ", Shown());
        UIManager.SetMode(UIManager.VIEW_MODE.normal);
        Assert.Equal(all, Shown());
    }

    /// <summary>
    /// The limit lies just above 120 seconds: 120 keeps the scene and 121 leads to the title. A
    /// payment in progress makes no difference to that.
    /// </summary>
    [Theory]
    [InlineData(120, false, "dominion")]
    [InlineData(121, false, "title")]
    [InlineData(121, true, "title")]
    public void After_a_long_pause_the_player_signs_in_again(int seconds, bool paying, string scene)
    {
        using var desk = Castle();
        // An empty scene is enough, as only the name of the active scene is checked.
        desk.Stage.Scenes.Define("title", static _ => { });
        if (paying) desk.Stage.NewNode("shop").Add<IAPManager>().isPayment = true;
        desk.Stage.Pause(true);
        // One single step as long as the whole pause, taken while the stage is paused.
        desk.Step(1, seconds);
        desk.Stage.Pause(false);
        desk.Step(2);
        Assert.Equal(scene, desk.Stage.Scenes.Active!.Name);
    }

    [Fact]
    public void Badges_marks_and_the_next_quest_follow_the_state()
    {
        using var desk = Castle(me =>
        {
            me.mMyDominion!.vip_end_datetime = me.GetDBTimestamp() + 1;
            // The last of the six counts lights the check mark and gives no number. Once num[1] is
            // 1 as well, the badge reads "1" and the check mark goes out.
            me.mNumQuestInfo.num = [0, 0, 0, 0, 0, 2];
            // The counts are added up and capped: 60 + 40 = 100 is shown as "99".
            me.mNumMailInfo.num = [60, 40, 0, 0];
            me.mNumChatInfo.num = [1, 1];
            // Takes the code from the first row of the quest table, so that the quest can be
            // looked up there.
            me.mRecommendQuest = new() { quest_uid = 1, quest_code = (uint)ScriptManager.instance!.mData[TableNames.Quest].Rows[0].Int("code") };
        }, screens: [("Panel_Quest", "PlainScreen panel fill"), ("Panel_Mail", "PlainScreen panel fill")]);
        Node Find(string name) => desk.Layer.FindDeep(name)!;
        string Badge(int i) => Find("_boxNews" + i) is { Active: true } n ? n.GetInChildren<UILabel>()!.Text : "";
        Assert.Equal(("", "99", true, "vip_icon1"), (Badge(0), Badge(3), Find("_goQuestCheck").Active, Find("_sprMyVIP").Get<UISprite>()!.SpriteName));
        Assert.Equal("2", Badge(4));
        desk.Player.mNumQuestInfo.num[1] = 1;
        // Three steps of 0.9 seconds make 2.7, enough to pass the end of the VIP time, which was
        // set 1 second ahead.
        desk.Step(3, 0.9f);
        Assert.Equal(("1", false, "vip_icon2"), (Badge(0), Find("_goQuestCheck").Active, Find("_sprMyVIP").Get<UISprite>()!.SpriteName));

        Assert.True(Find("_boxNotCompleted").ActiveInTree);
        desk.Receive(new UPDATE_QUEST_NOTI
        {
            noti_type = (int)NOTI_TYPE.NOTI_TYPE_UPDATE,
            quest_info = new() { quest_uid = 1, quest_code = desk.Player.mRecommendQuest!.quest_code, state = 1 }
        });
        desk.Step();
        Assert.True(Find("_boxCompleted").ActiveInTree);
        desk.Robot.Tap("_boxCompleted");
        Assert.Single(desk.Stage.FindAll<Panel_Wait>());
        // An error must take the waiting screen away as well, or the player would be stuck behind
        // it.
        desk.Receive(new CLAIM_QUEST_RES { err = 5 });
        Assert.Empty(desk.Stage.FindAll<Panel_Wait>());

        // Once the reward is there, nothing asks for it again while the next quest is on its way.
        desk.Receive(new CLAIM_QUEST_RES { quest_info = new() { quest_uid = 1, quest_code = desk.Player.mRecommendQuest.quest_code, state = 2 } });
        desk.Step();
        Assert.False(Find("_boxRecommendQuest").Active);
        TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.Recommendquest());
        Assert.Empty(desk.Stage.FindAll<Panel_Wait>());
    }

    [Fact]
    public void Gains_fly_home_and_resources_lead_to_their_items()
    {
        using var desk = Castle();
        // Matches the uid in the message below, which names the player the gains belong to.
        desk.Player.mUID = 7;
        desk.Receive(new GAIN_ITEMS_NOTI
        {
            uid = 7,
            items = [new() { item_code = ItemCode.Food, item_amount = 1500 }, new() { item_code = ItemCode.Gold, item_amount = 1500 }]
        });
        // Resources are shortened, 1500 becoming "1.5K", while other items such as gold are
        // written out in full.
        Assert.Equal(["+ 1.5K", "x 1,500"], desk.Stage.FindAll<UIItemGet>().Select(static cell => cell.Node.GetInChildren<UILabel>()!.Text));
        desk.Step(100);
        Assert.Empty(desk.Stage.FindAll<Panel_ItemGet>());

        desk.Robot.Tap("btnButtons1");
        // The expected number comes from the item table and not from the inventory: one entry for
        // each item whose first ability is to give wood.
        var wood = ScriptManager.GetItem().Rows.Count(static row => row.Int("ability_1") == AbilityCode.Food + Resource.Wood);
        Assert.Equal(wood, desk.Stage.FindAll<UIItemUse>().Count);
    }

    [Fact]
    public void A_back_step_closes_the_screen_below_gains_that_still_fly()
    {
        using var desk = Castle(screens: ("Panel_Quest", "PlainScreen panel fill"));
        desk.Player.mUID = 7;
        PopUpManager.CreatePopUp("Panel_Quest", true, 1);
        desk.Step(10);
        desk.Receive(new GAIN_ITEMS_NOTI { uid = 7, items = [new() { item_code = ItemCode.Food, item_amount = 1500 }] });
        desk.Step(10);
        PopUpManager.GoBack();
        // The step back must choose the quest screen and not the gains, although the gains came up
        // later.
        Assert.Null(PopUpManager.curPanel);
        Assert.Single(desk.Stage.FindAll<Panel_ItemGet>());
    }

    [Fact]
    public void A_swipe_changes_the_channel_of_the_chat_for_guild_members()
    {
        // The guild here is an empty object without a uid, which counts as not being in a guild.
        using var desk = Castle(static me => (me.mContinentChannelUID, me.mMyGuild) = (1, new()), screens: ("Panel_Chat", "PlainScreen panel fill"));
        string Shown() => desk.Layer.FindDeep("_sprGuildChat")!.Active ? "guild" : "continent";
        // Who is alone has no chat to swipe until somebody speaks.
        Assert.False(desk.Layer.FindDeep("chatLines")!.Active);
        desk.Receive(new CHAT_NOTI { channel_uid = 1, chat_info = new() { msg = "hello" } });
        void Swipe(float way) => desk.Robot.Drag("_textList", new(way, 0));
        Swipe(200);
        Assert.Equal("continent", Shown());
        desk.Player.mMyGuild = new() { guild_uid = 3, chat_channel_uid = 2 };
        desk.Stage.Refresh();
        desk.Robot.Step();
        // No swipe was made since the guild was set; the refresh is what brings its channel up.
        Assert.Equal("guild", Shown());
        desk.Receive(new CHAT_NOTI { channel_uid = 1, chat_info = new() { msg = "elsewhere" } });
        desk.Receive(new CHAT_NOTI { channel_uid = 2, chat_info = new() { msg = "[b]here" } });
        desk.Step();
        // Typed markup has to appear as plain text, so the brackets of "[b]" are expected in
        // escaped form.
        Assert.EndsWith(Tags.Escape("[b]here"), desk.Layer.FindDeep("_textList")!.GetInChildren<UILabel>()!.Text);
        // A drag of 140 is too short to change the channel, while one of 200 in the same direction
        // is enough.
        Swipe(-140);
        Assert.Equal("guild", Shown());
        Swipe(-200);
        Assert.Equal("continent", Shown());
        Swipe(200);
        Assert.Equal("guild", Shown());
        // Swipes must not count as taps: the full chat opens only with the tap that follows.
        Assert.Null(PopUpManager.curPanel);
        desk.Robot.Tap("_textList");
        Assert.Equal("Panel_Chat(Clone)", PopUpManager.curPanel?.Name);
    }
}
