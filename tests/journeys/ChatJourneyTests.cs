/*
 * Plays the chat panel against other lords who are connected to the same server: rooms with a
 * password, whispers between friends, the list of chats and lines begun but not sent. The robot
 * types and taps for the player, while each OtherLord sends requests and receives notices
 * directly. What a line shows is read from the panel with Lines(), and where it went is read at
 * the other end with Heard(). Both matter, since a line may look right and still go to the wrong
 * channel.
 */
using Tavrin;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>What players say to each other, and to whom it goes.</summary>
[Collection(Journey.OneAtATime)]
public class ChatJourneyTests
{
    [Fact]
    public void A_private_room_is_entered_with_its_password_and_what_is_said_stays_there()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown().Robot;
        using var host = new OtherLord(journey, "Berta", 10);
        // The host founds the room from outside, so the player meets it as a room he has yet to
        // enter. Its name holds a tag on purpose.
        ulong room = host.Ask<CREATE_CHAT_ROOM_RES>(new CREATE_CHAT_ROOM_REQ { name = "Plans [b]", password = "oak" }).chat_room!.channel_uid;
        journey.Open<Panel_Chat>("Panel_Chat");
        robot.Tap("TAB_ROOM");
        // First the wrong password, whose refusal has to be closed before the second try, then the
        // right one, which leads into the room.
        foreach (string password in (string[])["elm", "oak"])
        {
            robot.Tap("_wrapFoundRoomTable/boxChatRoomItem(Clone)");
            robot.Step(40);
            robot.Type("_inputNeedPassword", password);
            robot.Tap("_btnEnter");
            if (password == "oak") continue;
            journey.WaitFor("the refusal", () => robot.Find("_btnOK") != null);
            robot.Step(40);
            robot.Tap("_btnOK");
            robot.Step(40);
        }
        robot.WaitFor("_goChat");
        // Enter sends, and the next line can be typed at once.
        robot.Type("_inputChat", "Here I am");
        robot.Press(EditKey.Enter);
        // No field is named: the text goes to whatever has the focus, so this fails if Enter takes
        // it away.
        robot.Type("and here");
        robot.Press(EditKey.Enter);
        journey.WaitFor("both lines", () => Lines(journey).Contains("and here"));
        // The parts are evaluated from left to right, so Heard has already filled the line when it
        // is compared.
        Assert.Equal((room, "Here I am"), (Heard(host, out string line), line));
        Assert.Equal((room, "and here"), (Heard(host, out line), line));
        host.Ask<CHAT_NOTI>(new CHAT_REQ { channel_uid = room, msg = "Good" });
        journey.WaitFor("the answer", () => Lines(journey).Contains("Good"));
        robot.Step(30);
        journey.TakePicture("chat 1 room");

        // Changes the tab before the lines of the room are there: what is typed then goes where it seems to go.
        robot.Back();
        robot.WaitFor("_goChatRoomList");
        robot.Tap("_wrapChatRoomTable/boxChatRoomItem(Clone)");
        // The tab is pressed directly, not by the robot, so that the change comes before the
        // room's lines have arrived.
        journey.Stage.Find("TAB_CONTINENT")!.Get<UITab>()!.Press();
        robot.Step(60);
        Say(journey, "For all");
        // The panel must have dropped the late answer of the room, or the line would go to the
        // room's channel.
        Assert.Equal((Me.mContinentChannelUID, "For all"), (Heard(host, out line), line));

        robot.Tap("TAB_ROOM");
        robot.Tap("_btnLeave");
        robot.Step(40);
        robot.Tap("_btnYes");
        // Leaving the room turns its row back into one that offers to create a room, which makes
        // three.
        journey.WaitFor("a free place", () => journey.Stage.FindAll<BoxChatRoomItem>().Count(row => row.Node.FindDeep("_boxCreate")!.ActiveInTree) == 3);
    }

    [Fact]
    public void Friends_are_found_whispered_to_and_parted_from()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown().Robot;
        using var away = new OtherLord(journey, "Ysolde", 10);
        MailJourneyTests.Befriend(journey, away);
        using var friend = new OtherLord(journey, "Berta", 10);
        journey.Open<Panel_Chat>("Panel_Chat");
        robot.Tap("btnAdd");
        robot.Step(40);
        // Part of the name in small letters is enough to find Berta.
        robot.Type("_inputSearch", "bert");
        robot.Tap("btnFind");
        robot.Tap("UIMailComposeAdd(Clone)/btnAdd");
        // The request must reach her with the player's uid before she can accept it.
        Assert.Equal(Me.mUID, friend.WaitFor<UPDATE_DOMINION_RELATION_NOTI>().relation_info!.dominion_brief!.uid);
        Assert.Equal(0, friend.Ask<ACCEPT_FRIEND_RES>(new ACCEPT_FRIEND_REQ { target_dominion_uid = Me.mUID }).err);
        // Friends who are online stand before the stroke, all friends after it.
        journey.WaitFor("two friends", () => robot.Read("_lblNumFriend") == "2/2");
        away.Dispose();
        journey.WaitFor("one to leave", () => robot.Read("_lblNumFriend") == "1/2");
        robot.Step(3);
        // The order in the tree need not be that on the screen, so the rows are sorted by height.
        // Berta is on top, since Ysolde has just left.
        Assert.Equal(["Berta", "Ysolde"], journey.Stage.FindAll<BoxFriendInChat>().OrderByDescending(row => row.Node.Position.Y)
            .Select(row => row.Node.FindDeep("_lblName")!.Get<UILabel>()!.Text));

        robot.Tap("_btnChat");
        journey.WaitFor("their chat", () => robot.Read("Panel_Chat(Clone)/_lblTitle").EndsWith("Berta", StringComparison.Ordinal));
        Say(journey, "come to 120:300 [ff0000]now");
        // The other side receives the text just as it was typed. Place and colour tag are only
        // treated when the line is shown.
        Assert.Equal((Me.GetRelationInfo(friend.Uid)!.channel_uid, "come to 120:300 [ff0000]now"), (Heard(friend, out string line), line));
        robot.Step(30);
        journey.TakePicture("chat 2 whisper");
        robot.Tap("said0");
        robot.WaitFor("UIChattingPopupItem(Clone)");
        robot.Step(40);
        journey.TakePicture("chat 3 line");
        robot.Tap(journey.Stage.FindAll<UIChattingPopupItem>()
            .Single(item => item.Node.FindDeep("_lblSubject")!.Get<UILabel>()!.Text == Game.Text("1362")).Node);
        // What is copied is the text as written, not the escaped form of the label.
        Assert.Equal("come to 120:300 [ff0000]now", journey.Stage.Clipboard.Text);

        robot.Tap("_btnDelete");
        robot.Tap("boxFriendInChat(Clone)/_btnDelete");
        // Berta was the upper row and is gone; Ysolde remains but is offline, hence 0 of 1.
        journey.WaitFor("one friend less", () => robot.Read("_lblNumFriend") == "0/1");
        robot.Tap("said0");
        robot.Step(40);
        // The place named in the line gives its menu an entry of its own. The line can still be
        // tapped although the friendship is over.
        robot.Tap(journey.Stage.FindAll<UIChattingPopupItem>().Single(item => item.Node.FindDeep("_lblSubject")!.Get<UILabel>()!.Text == "Go to 120:300").Node);
        journey.WaitFor("the place on the map", () => GameFieldManager.Instance is { mCurrentX: 120 or 121, mCurrentY: 300 });
    }

    [Fact]
    public void Nothing_can_be_written_to_a_friend_who_has_ended_the_friendship()
    {
        using var journey = new Journey();
        var robot = journey.SignInGrown().Robot;
        using var friend = new OtherLord(journey, "Berta", 10);
        MailJourneyTests.Befriend(journey, friend);
        journey.Open<Panel_Chat>("Panel_Chat");
        robot.Tap("_btnChat");
        journey.WaitFor("their chat", () => robot.Read("Panel_Chat(Clone)/_lblTitle").EndsWith("Berta", StringComparison.Ordinal));
        // The field has to be there first, or its absence at the end would prove nothing.
        Assert.NotNull(robot.Find("_inputChat"));
        Assert.Equal(0, friend.Ask<DELETE_FRIEND_RES>(new DELETE_FRIEND_REQ { friend_dominion_uid = Me.mUID }).err);
        // The panel stays open throughout, so the field must vanish on the news alone.
        journey.WaitFor("the end of it", () => robot.Find("_inputChat") == null);
    }

    [Fact]
    public void The_list_of_chats_shows_what_a_friend_has_just_written()
    {
        using var journey = new Journey();
        var robot = journey.SignInGrown().Robot;
        using var friend = new OtherLord(journey, "Berta", 10);
        MailJourneyTests.Befriend(journey, friend);
        journey.Open<Panel_Chat>("Panel_Chat");
        robot.Tap("TAB_PERSONAL");
        // The list starts empty, so the row that appears next can only come from the new message.
        robot.WaitFor("_goNonePersonal");
        friend.Ask<CHAT_NOTI>(new CHAT_REQ { channel_uid = Me.GetRelationInfo(friend.Uid)!.channel_uid, msg = "Are you there?" });
        // The tab is not opened again: the open list has to take in the message by itself.
        robot.WaitFor("boxChatPersonalItem(Clone)");
        Assert.Equal("Are you there?", robot.Read("_lblLastMessage"));
    }

    [Fact]
    public void Each_channel_keeps_what_was_begun_there()
    {
        using var journey = new Journey();
        var robot = journey.SignInGrown().Robot;
        using var friend = new OtherLord(journey, "Berta", 10);
        MailJourneyTests.Befriend(journey, friend);
        Network.instance!.Send(Player.Founding("Wolves", "WLF"));
        // The guild's tab can only be used once the client knows of the guild.
        journey.WaitFor("the guild", () => Me.mMyGuild.guild_uid != 0);
        journey.Open<Panel_Chat>("Panel_Chat");
        robot.Type("_inputChat", "To all of you");
        robot.Tap("TAB_GUILD");
        robot.Type("_inputChat", "Wolves");
        robot.Tap("_btnChat");
        journey.WaitFor("her chat", () => robot.Read("Panel_Chat(Clone)/_lblTitle").EndsWith("Berta", StringComparison.Ordinal));
        // Her chat is a new channel, so the guild's unsent line must not follow the player there.
        Assert.Equal("", Begun());
        robot.Tap("TAB_CONTINENT");
        Assert.Equal("To all of you", Begun());
        PopUpManager.CloseAllPopUp();
        journey.Open<Panel_Chat>("Panel_Chat");
        // The panel was closed in between, so the text must be kept outside it.
        Assert.Equal("To all of you", Begun());
        robot.Tap("btnSend");
        journey.WaitFor("the line", () => Lines(journey).Contains("To all of you"));
        robot.Tap("TAB_GUILD");
        // Sending clears only the channel it was sent in: the guild's line is still there, the
        // other one is empty.
        Assert.Equal("Wolves", Begun());
        robot.Tap("TAB_CONTINENT");
        Assert.Equal("", Begun());

        // What a lord writes in the halls of his guild waits too.
        foreach (var (tab, field) in ((string, string)[])[("TAB_PRFILE", "_inputDesc"), ("TAB_BOARD", "_inputBoard")])
        {
            // The first visit types and the second only looks. The panel is closed between them,
            // so the text read afterwards has outlived it.
            for (int visit = 0; visit < 2; visit++)
            {
                PopUpManager.CloseAllPopUp();
                journey.Open<Panel_Guild>("Panel_Guild");
                robot.Tap(tab);
                if (visit == 0) robot.Type(field, "We meet at dawn");
            }
            Assert.Equal("We meet at dawn", Begun(field));
        }

        // Reads what stands in a field, after three frames in which a change of tab can take
        // effect. A field without a value counts as empty.
        string Begun(string field = "_inputChat")
        {
            robot.Step(3);
            return robot.Find(field)!.Get<UIInput>()!.Value ?? "";
        }
    }

    /// <summary>
    /// Types a line, sends it and waits until it appears in the log. The log shows tags as plain
    /// text, so the search is for the escaped form.
    /// </summary>
    private static void Say(Journey journey, string text)
    {
        journey.Robot.Type("_inputChat", text);
        journey.Robot.Tap("btnSend");
        journey.WaitFor("the line to come back", () => Lines(journey).Contains(Tags.Escape(text)));
    }

    /// <summary>
    /// A row has two labels for its text; only those that are active in the tree count, since a
    /// hidden one may hold stale text.
    /// </summary>
    private static List<string> Lines(Journey journey) => [.. journey.Stage.FindAll<BoxChatLogItem>()
        .SelectMany(row => (string[])["_lblContent0", "_lblContent1"], (row, label) => row.Node.FindDeep(label)!).Where(label => label.ActiveInTree)
        .Select(label => label.Get<UILabel>()!.Text)];

    /// <summary>
    /// Waits for the next chat notice at the other lord and returns its channel, with the text in
    /// line. Each call takes one notice, so calls must follow the order of sending.
    /// </summary>
    private static ulong Heard(OtherLord lord, out string line)
    {
        var said = lord.WaitFor<CHAT_NOTI>();
        line = said.chat_info!.msg;
        return said.channel_uid;
    }
}
