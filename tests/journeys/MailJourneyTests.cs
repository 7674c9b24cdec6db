/*
 * Plays the mailboxes as a player sees them: battle, hunt and spy reports, letters between lords,
 * drafts, long lists and the welcome gift. Other lords are signed in to the same server, where
 * they raid, write and answer requests, so a test can compare the player's screen with what others
 * or the server itself know. Text on labels is compared with numbers formatted by the game's own
 * function. The counters in mNumMailInfo.num serve as signals: index 0 counts the inbox, 1 the
 * reports and 2 the saved mails. Helpers for a hundred letters, the visible subjects and a
 * friendship are shared by the tests.
 */
using System.Numerics;
using Server;
using Tavrin;
using Tests.ServerSide;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>The mailboxes as a player uses them.</summary>
[Collection(Journey.OneAtATime)]
public class MailJourneyTests
{
    /// <summary>
    /// Rows are copies of one template and share this name, so tapping by it suits lists in which
    /// it doesn't matter which row is hit, or where there is only one.
    /// </summary>
    private const string Row = "UIMailboxItem(Clone)";

    /// <summary>
    /// Sends 2000 raiders against 300 soldiers and compares the report with the losses the server
    /// has recorded. Afterwards the way from the report to the raider's castle and back is walked.
    /// </summary>
    [Fact]
    public void A_raid_leaves_a_report_of_what_army_wall_and_stores_have_lost()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(castle => castle.Arm(300)).Robot;
        using var raider = new OtherLord(journey, "Grimwald", 5000);
        raider.Visit(MARCH_TYPE.MARCH_TYPE_ATTACK, 2000);
        journey.WaitFor("word of the report", () => Me.mNumMailInfo.num[1] == 1);

        journey.Open<Panel_Mail>("Panel_Mail");
        robot.Tap(Row);
        robot.WaitFor("UIMailBattle(Clone)");
        // Opening the report must count as reading it, so its counter falls back to 0.
        journey.WaitFor("the badge to go", () => Me.mNumMailInfo.num[1] == 0);
        robot.Step(60);
        journey.TakePicture("mail 1 raided");
        // The checks run within a server turn, so the castle can't change while it is read. The
        // test's own thread waits in Serve meanwhile, so no frame changes the labels either. A
        // failed check comes back through that wait and ends the test.
        journey.Serve(turn =>
        {
            var castle = turn.CastleOf(Me.mUID);
            // In order: soldiers sent into battle, wounded, dead and left. The ending 0 marks the
            // defender's side of the report.
            Assert.Equal((Number(300), Number(castle.Wounded.Sum(one => one.amount)), Number(castle.SoldiersLost),
                Number(castle.Troops.Sum(one => one.amount))),
                (robot.Read("_lblTroopsAmount0"), robot.Read("_lblWoundedAmount0"), robot.Read("_lblDeathAmount0"), robot.Read("_lblSurvivedAmount0")));
            // The damage stands as a negative number after a blank, so 120 would be looked for as
            // " -120".
            Assert.Contains($" {-(long)castle.WallDamage}", robot.Read("_lblDurability0"));
        });
        robot.Drag("UIBattleResultHero(Clone)", new(0, 300));
        robot.Step(60);
        journey.TakePicture("mail 2 raided further down");
        // His portrait leads to his castle, and the way back to the mail.
        robot.Drag("UIBattleResultTroops(Clone)", new(0, -500));
        robot.Step(60);
        // The ending 1 is the other side, here the raider.
        robot.Tap("_Users1/_texUserHeroIcon");
        robot.WaitFor("Panel_Castle(Clone)");
        journey.WaitFor("his name", () => robot.Read("_lblDominionName") == "Grimwald");
        // Leaving the castle must lead back to the mail panel, still on the report. Only the back
        // button there returns to the list.
        PopUpManager.GoBack();
        robot.WaitFor("Panel_Mail(Clone)");
        robot.Tap("btnBack");
        robot.WaitFor("_goList");
    }

    /// <summary>
    /// One recipient comes from the search and one from the list of friends. When one of the names
    /// is no longer valid, the letter must reach neither of them and stay in the form.
    /// </summary>
    [Fact]
    public void A_letter_reaches_two_lords_and_a_refused_one_stays_in_the_form()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown().Robot;
        using var friend = new OtherLord(journey, "Berta", 10);
        using var found = new OtherLord(journey, "Rowan", 10);
        // Berta has to be a friend before the recipients are chosen, or the list of friends would
        // not offer her.
        Befriend(journey, friend);
        journey.Open<Panel_Mail>("Panel_Mail").SetMailRecipients([]);
        robot.Tap("TAB_COMPOSE");
        robot.Tap("btnRecipient");
        robot.Step(40);
        // A piece from the middle of Rowan, so the search must find names by any part.
        robot.Type("_inputSearch", "owa");
        robot.Tap("btnFind");
        robot.Tap("btnAdd");
        robot.Tap("btnFriend");
        robot.Step(40);
        robot.Tap("_toggleCheck");
        robot.Tap("btnConfirm");
        journey.WaitFor("two names", () => journey.Stage.FindAll<UIMailRecipient>().Count == 2);
        robot.Type("_inputSubject", "The Bone Lair");
        robot.Type("_inputContents", "At dawn. [ff0000]Hush.");

        // One has taken another name meanwhile.
        found.Change(castle => castle.Dominion.name = "Renamed");
        // The form still says Rowan, which nobody is called now, so the server refuses the letter.
        robot.Tap("_btnSendMail");
        robot.WaitFor("Panel_MessageDialog(Clone)");
        robot.Step(40);
        journey.TakePicture("mail 3 refused");
        robot.Tap("_btnOK");
        robot.Step(40);
        // The colour code has to come back exactly as it was typed.
        Assert.Equal("At dawn. [ff0000]Hush.", journey.Stage.Find("_inputContents")!.Get<UIInput>()!.Value);
        // Berta's name was valid all along, but a refused letter is not delivered in part.
        Assert.Empty(friend.Ask<GET_MY_MAILBOX_RES>(new GET_MY_MAILBOX_REQ()).mails!);

        // With the old name back, the same form can be sent without typing anything again.
        found.Change(castle => castle.Dominion.name = "Rowan");
        robot.Tap("_btnSendMail");
        // The form empties only when the letter has been accepted, so this is the sign that it was
        // sent.
        journey.WaitFor("an empty form", () => journey.Stage.Find("_inputContents")!.Get<UIInput>()!.Value == "");
        // Single also proves that the refused attempt left no second copy behind.
        foreach (var lord in (OtherLord[])[friend, found])
            Assert.Equal("The Bone Lair", Assert.Single(lord.Ask<GET_MY_MAILBOX_RES>(new GET_MY_MAILBOX_REQ()).mails!).subject);

        // The reply comes into the open mailbox.
        robot.Tap("TAB_INBOX");
        // The inbox must be seen empty first, so that the row tapped below can only be the reply.
        robot.WaitFor("_goNone");
        // An err of 0 means the server has accepted the letter.
        Assert.Equal(0, friend.Ask<COMPOSE_MAIL_RES>(new COMPOSE_MAIL_REQ { to_ids = [Me.mMyDominion!.name], subject = "Re: [b]", content = "Agreed" }).err);
        robot.Tap(Row);
        robot.Tap("_goBtnReply");
        // The pattern demands exactly one recipient, so the two from the earlier letter must be
        // gone.
        journey.WaitFor("his name in the form", () => journey.Stage.FindAll<UIMailRecipient>() is [var one]
            && one.Node.FindDeep("_lblName")!.Get<UILabel>()!.Text == "Berta");
        // The subject of the reply is not carried over into the answer.
        Assert.Equal("", journey.Stage.Find("_inputSubject")!.Get<UIInput>()!.Value);
    }

    /// <summary>
    /// Opens a second mail window over the first, reads another letter there and goes back. The
    /// lower window must still show its own letter.
    /// </summary>
    [Fact]
    public void A_letter_stays_open_while_another_is_read_in_a_window_over_it()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown().Robot;
        using var friend = new OtherLord(journey, "Berta", 10);
        foreach (string subject in (string[])["Beer", "Bread"])
            friend.Ask<COMPOSE_MAIL_RES>(new COMPOSE_MAIL_REQ { to_ids = [Me.mMyDominion!.name], subject = subject, content = subject });
        // Waits until both letters are listed, opens the one with the given subject and waits
        // until it is shown. Single fails if more than one row on the stage has that subject.
        void Read(string subject)
        {
            robot.Tap("TAB_INBOX");
            journey.WaitFor("the letters", () => journey.Stage.FindAll<UIMailboxItem>().Count == 2);
            robot.Tap(journey.Stage.FindAll<UIMailboxItem>().Single(row => row.Node.FindDeep("_lblMailSubject")!.Get<UILabel>()!.Text == subject).Node);
            journey.WaitFor(subject, () => Subject() == subject);
        }
        // Gives null while no letter is open, so the waits simply go on instead of failing.
        string? Subject() => robot.Find("UIMailInboxItem(Clone)/_lblMailSubject")?.Get<UILabel>()?.Text;

        journey.Open<Panel_Mail>("Panel_Mail");
        Read("Beer");
        // Creates another mail panel on top of the open one, which is the situation this test is
        // about.
        PopUpManager.CreatePushBackPopUp("Panel_Mail", true);
        robot.Step(30);
        Read("Bread");
        // The first step back leaves the letter, the second closes the upper window.
        robot.Back();
        robot.Back();
        robot.Step(30);
        Assert.Equal("Beer", Subject());
    }

    /// <summary>
    /// The heroes attack a monster without soldiers, and the report is compared with the damage
    /// another lord can see on the map.
    /// </summary>
    [Fact]
    public void A_hunt_is_reported_as_it_went()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown().Robot;
        // Rowan takes no part. He only asks the server for the field, so the numbers don't come
        // from the player's own client.
        using var scout = new OtherLord(journey, "Rowan", 10);
        // Too strong to fall at once.
        var monster = scout.Ask<GET_FIELD_RES>(new GET_FIELD_REQ { location = Me.mMylocation }).field_objects!
            .Where(one => FieldObjectCode.IsMonster(one.object_code) && Me.IsUnLockMonster(one.level)).MaxBy(one => one.level)!;
        // The full strength comes from the table for this monster and level, as the field only
        // tells the damage.
        int full = ScriptManager.GetFieldMonster(monster.object_code, monster.level)!.Int("hp");
        Network.instance!.Send(new START_MARCH_REQ { target = monster.location, march_type = (int)MARCH_TYPE.MARCH_TYPE_MONSTER, troops = [], wealth = [] });
        // Until the march is in the client's list there is no arrival time to wait for.
        journey.WaitFor("the heroes to leave", () => Me.mMyMarchTasks.Count == 1);
        journey.PassUntil(Me.mMyMarchTasks.Values.Single().end_datetime);
        journey.WaitFor("the report", () => Me.mNumMailInfo.num[1] == 1);
        // The value on the field object is the damage it has taken. If it is no longer there it
        // has fallen, and the damage equals its full strength.
        int dealt = scout.Ask<GET_FIELD_RES>(new GET_FIELD_REQ { location = Me.mMylocation }).field_objects!
            .Find(one => one.field_object_uid == monster.field_object_uid)?.value ?? full;
        // With a strength of 1000 and a damage of 300, 700 are left and the bar must come to rest
        // at 0.7.
        int left = full - dealt;

        journey.Open<Panel_Mail>("Panel_Mail");
        robot.Tap(Row);
        robot.WaitFor("UIMailObtainMonsterDetail(Clone)");
        UIProgressBar Bar(string name) => journey.Stage.Find(name)!.Get<UIProgressBar>()!;
        robot.Step(3);
        // Shortly after opening, the bar still stands near full. It starts from the strength
        // before the hunt and sinks from there.
        Assert.InRange(Bar("_sliderHp").Value, 0.9f, 1);
        robot.Step(120);
        journey.TakePicture("mail 7 hunt");
        // The cast makes this a division of fractions. Between whole numbers it would give 0 for
        // anything below full.
        Assert.Equal((float)left / full, Bar("_sliderHp").Value, 0.001f);
        // Nobody else has hurt the monster, so the player's share is the entire damage and the
        // second bar is full.
        Assert.Equal((Number(left), $"{Number(dealt)}/{Number(dealt)}", 1f),
            (robot.Read("UIMailObtainMonsterDetail(Clone)/_lblHp"), robot.Read("_lblDamage"), Bar("_damageProgressBar").Value));
        Assert.Contains(Number(dealt), robot.Read("_lblDeltaHp"));
        ulong leader = 0;
        // Serve returns only when the turn is over, so the variable is set before the next line
        // reads it.
        journey.Serve(turn => leader = turn.CastleOf(Me.mUID).Party[0]);
        var hero = Me.GetHeroInfo(leader)!;
        Me.GetHeroStat(hero, out int most, out _, out _, out _);
        // The hero's present health comes from the client's data, and the highest possible is
        // worked out from his stats.
        Assert.Equal($"{Number(hero.hp)}/{Number(most)}", robot.Read("UIMailHeroListMember(Clone)/_lblHp"));
    }

    /// <summary>
    /// A label names what the letter still lacks: first a recipient, then a subject, and at last it
    /// tells when there are too many names. The limit is 50, so 49 must pass and 51 must not.
    /// </summary>
    [Fact]
    public void A_letter_to_a_whole_guild_can_be_written()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown().Robot;
        journey.Open<Panel_Mail>("Panel_Mail");
        robot.Tap("TAB_COMPOSE");
        robot.Step(30);
        journey.TakePicture("mail 8 empty form");
        // With everything empty, the missing name is the one that is reported.
        Assert.Equal(Game.Text("mail_lacks_name"), robot.Read("_lblLack"));
        // The empty line leads to those who could stand there.
        robot.Tap("_goNobody");
        robot.WaitFor("Panel_MailCompose(Clone)");
        robot.Back();
        // The names are set directly, since searching for 49 lords would need that many castles on
        // the server.
        journey.Stage.FindFirst<UIMailCompose>()!.SetRecipients([.. Enumerable.Range(1, 49).Select(i => $"Lord Number{i}")]);
        robot.Type("_inputContents", "Tonight");
        robot.Step(30);
        Assert.Equal(Game.Text("mail_lacks_subject"), robot.Read("_lblLack"));
        // What the server refuses is named before: a subject of blanks, and one recipient too many.
        robot.Type("_inputSubject", " ");
        robot.Step(3);
        // A subject made of a blank counts as none.
        Assert.Equal(Game.Text("mail_lacks_subject"), robot.Read("_lblLack"));
        robot.Type("_inputSubject", "War");
        // The button becomes usable only when recipients, subject and contents are all there.
        journey.WaitFor("the way out", () => journey.Stage.Find("_btnSendMail")!.Get<UIExtendButton>()!.isEnabled);
        robot.Step(30);
        journey.TakePicture("mail 9 to all");
        // The last is in sight, and can be taken off.
        robot.Tap(journey.Stage.FindAll<UIMailRecipient>()[^1].Node.FindDeep("btnDelete")!);
        // The deletion takes exactly one name, from 49 to 48.
        journey.WaitFor("one less", () => journey.Stage.FindAll<UIMailRecipient>().Count == 48);
        // Checks that the button can really be reached, so the long list of names must not cover
        // it.
        Assert.True(robot.CanTap(journey.Stage.Find("_btnSendMail")!));
        journey.Stage.FindFirst<UIMailCompose>()!.SetRecipients([.. Enumerable.Range(1, 51).Select(i => $"Lord Number{i}")]);
        // One name above the limit is enough, and the text states the limit itself.
        journey.WaitFor("the limit", () => robot.Read("_lblLack") == Game.Text("mail_too_many", 50));
        journey.TakePicture("mail 10 to too many");
    }

    /// <summary>
    /// Scrolls through a hundred letters, deletes one, saves one and marks the rest as read. After
    /// a restart the counters must show the same state.
    /// </summary>
    [Fact]
    public void A_hundred_mails_are_read_to_the_end_sorted_and_still_so_tomorrow()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown().Robot;
        WriteHundred(journey);
        journey.Open<Panel_Mail>("Panel_Mail");
        robot.Tap("TAB_INBOX");
        robot.WaitFor(Row);
        robot.Step(5);
        // Half of the way by the wheel, the rest by pulling.
        var middle = new Vector2(960, 500);
        // Subjects are sorted downwards, so the last entry is the oldest letter that has a row.
        // The loop ends at 45 or below, or after 100 turns if the list has stopped moving.
        for (int i = 0; i < 100 && Subjects(journey)[^1] > 45; i++) robot.Turn(middle, -3);
        // Pulls the rest of the way down to letter 1. A list that is stuck ends the loop after 40
        // pulls, and the check below then fails.
        for (int i = 0; i < 40 && Subjects(journey)[^1] > 1; i++)
        {
            robot.Drag(middle, new(0, 400), 30);
            robot.Step(30);
        }
        Assert.Equal(1, Subjects(journey)[^1]);

        Tap("_toggleCheck");
        robot.Step(5);
        journey.TakePicture("mail 4 ticked");
        // Kept to see that the rows themselves change after the deletion, and not just the
        // counter.
        var seen = Subjects(journey);
        robot.Tap("btnDelete");
        journey.WaitFor("one less", () => Me.mNumMailInfo.num[0] == 99 && !Subjects(journey).SequenceEqual(seen));
        // Saving moves a letter out of the inbox, so the counter falls by one more without a
        // deletion.
        Tap("_goBtnBookmarkOff");
        journey.WaitFor("one saved", () => Me.mNumMailInfo.num[0] == 98);
        robot.Step(30);
        // The counter goes from 98 to 0, so ticking all has to include letters that have no row at
        // the moment.
        robot.Tap("_toggleAllcheck");
        robot.Tap("btnOpen");
        journey.WaitFor("all to be read", () => Me.mNumMailInfo.num[0] == 0);
        journey.Restart();
        robot = journey.SignIn().Robot;
        // Only the saved letter is still counted. The rest has been read, and the server has
        // remembered it.
        Assert.Equal([0, 0, 1, 0], Me.mNumMailInfo.num);
        journey.Open<Panel_Mail>("Panel_Mail");
        robot.Tap("TAB_SAVED");
        robot.WaitFor(Row);
        robot.Tap("_goBtnBookmarkOn");
        // Taking the mark away removes the letter from the saved ones, and it was the only one.
        robot.WaitFor("_goNone");

        // On a row that is whole.
        void Tap(string what) =>
            robot.Tap(journey.Stage.FindAll<UIMailboxItem>().OrderByDescending(row => row.Node.Position.Y).ElementAt(3).Node.FindDeep(what)!);
    }

    /// <summary>
    /// The list fetches older letters as it is scrolled, and this has to work again after changing
    /// the mailbox and after rows have been deleted.
    /// </summary>
    [Fact]
    public void The_wheel_goes_on_after_a_look_at_another_mailbox_and_after_a_cleaning()
    {
        using var journey = new Journey();
        var robot = journey.SignInGrown().Robot;
        WriteHundred(journey);
        journey.Open<Panel_Mail>("Panel_Mail");
        // The second round repeats the whole way, so what the first visit left behind must not
        // stop the list from growing.
        for (int visit = 0; visit < 2; visit++)
        {
            robot.Tap("TAB_REPORTS");
            robot.WaitFor("_goNone");
            robot.Tap("TAB_INBOX");
            robot.WaitFor(Row);
            TurnTo(70);
        }
        robot.Tap(journey.Stage.FindAll<UIMailboxItem>()[3].Node.FindDeep("_toggleCheck")!);
        robot.Tap("_toggleAllcheck");
        robot.Tap("btnDelete");
        // The highest subject left must be 40 or less, so letters 100 to 41 have gone. The pattern
        // also fails on an empty list, so older ones must have moved up.
        journey.WaitFor("the next to move up", () => Subjects(journey) is [<= 40, ..]);
        robot.Tap("btnMenuClose");
        TurnTo(1);

        // Turns the wheel until the given letter or an older one has a row. Going too far is
        // allowed, so for 70 any lowest subject from 1 to 70 passes, and 100 turns are the limit.
        void TurnTo(int subject)
        {
            for (int i = 0; i < 100 && Subjects(journey)[^1] > subject; i++) robot.Turn(new Vector2(960, 500), -3);
            Assert.InRange(Subjects(journey)[^1], 1, subject);
        }
    }

    /// <summary>
    /// Each subject is the letter's number, which lets the tests compare positions as numbers. They
    /// are written in rising order within one turn, so 100 is the newest.
    /// </summary>
    private static void WriteHundred(Journey journey) => journey.Serve(turn =>
    {
        for (int i = 1; i <= 100; i++)
            Mails.Write(turn.CastleOf(Me.mUID), new MAIL_NORMAL_INFO { subject = $"{i}", content = "Hello", from = new() { name = "Berta" } }, turn);
    });

    /// <summary>
    /// The form keeps a begun letter apart from an answer to somebody. The draft has to survive
    /// another tab, a closed panel and an answer in between, while a new answer starts empty.
    /// </summary>
    [Fact]
    public void A_letter_waits_for_the_player_until_it_is_sent()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown().Robot;
        using var friend = new OtherLord(journey, "Berta", 10);
        Assert.Equal(0, friend.Ask<COMPOSE_MAIL_RES>(new COMPOSE_MAIL_REQ { to_ids = [Me.mMyDominion!.name], subject = "When?", content = "Tell me" }).err);
        // Opens the form with two names already in it, as other panels could do, so no search is
        // needed.
        PopUpManager.CreatePushBackPopUp("Panel_Mail", true)!.Get<Panel_Mail>()!.SetTabType(Panel_Mail.TABTYPE.TAB_COMPOSE)
            .SetMailRecipients(["Oswin", "Rowan"]);
        robot.Type("_inputSubject", "The feast");
        robot.Type("_inputContents", "Bring soup.");
        robot.Tap("TAB_REPORTS");
        robot.Tap("TAB_COMPOSE");
        // Looking at the reports and coming back must not cost any of the text.
        Assert.Equal("Oswin, Rowan: The feast: Bring soup.", Form());
        // The panel is closed altogether here, so the draft has to be kept outside it.
        robot.Back();
        journey.Open<Panel_Mail>("Panel_Mail");

        // An answer meanwhile is a letter of its own.
        Answer();
        // Only Berta's name is there. Neither the names nor the text of the draft may slip into
        // the answer.
        Assert.Equal("Berta: : ", Form());
        robot.Tap("TAB_INBOX");
        robot.Tap("TAB_COMPOSE");
        // Reaching the form by its tab, and not by the reply button, brings back the draft.
        Assert.Equal("Oswin, Rowan: The feast: Bring soup.", Form());
        Answer();
        robot.Type("_inputSubject", "Sunday");
        robot.Type("_inputContents", "At noon.");
        robot.Tap("_btnSendMail");
        // No names, no subject and no contents leave just the separators.
        journey.WaitFor("an empty form", () => Form() == ": : ");
        // What was sent is the answer. The draft must not have gone out with it.
        Assert.Equal("Sunday", Assert.Single(friend.Ask<GET_MY_MAILBOX_RES>(new GET_MY_MAILBOX_REQ()).mails!).subject);

        // What is no longer for her is no answer to her.
        Answer();
        robot.Type("_inputSubject", "To myself");
        // Without Berta among its recipients the begun letter is no longer an answer to her, so
        // the next reply must not take over its subject.
        robot.Tap("UIMailRecipient(Clone)/btnDelete");
        Answer();
        Assert.Equal("Berta: : ", Form());

        // Replies to the only letter in the inbox, so the plain row name is enough to find it.
        void Answer()
        {
            robot.Tap("TAB_INBOX");
            robot.Tap(Row);
            robot.Tap("_goBtnReply");
        }

        // Puts names, subject and contents into one line, such as "Oswin, Rowan: The feast: Bring
        // soup.", so one comparison covers the whole form. A few frames pass first to let the form
        // catch up.
        string Form()
        {
            robot.Step(3);
            return $"{string.Join(", ", journey.Stage.FindAll<UIMailRecipient>().Select(one => one.Node.FindDeep("_lblName")!.Get<UILabel>()!.Text))}: "
                + $"{journey.Stage.Find("_inputSubject")!.Get<UIInput>()!.Value}: {journey.Stage.Find("_inputContents")!.Get<UIInput>()!.Value}";
        }
    }

    /// <summary>
    /// The gift's mail can't be deleted while the gift is still in it. Once claimed, the button
    /// must stay disabled.
    /// </summary>
    [Fact]
    public void The_welcome_gift_is_taken_once()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown().Robot;
        journey.Open<Panel_Mail>("Panel_Mail");
        robot.Tap("TAB_SYSTEM");
        robot.Tap("_toggleCheck");
        robot.Tap("btnDelete");
        // Gives a deletion time to take effect before the row is looked for, or the check could
        // pass too early.
        robot.Step(60);
        Assert.Single(journey.Stage.FindAll<UIMailboxItem>());
        robot.Tap("btnMenuClose");
        robot.Tap(Row);
        robot.Step(30);
        // All amounts are added up, so the test needs no knowledge of which items are in the gift.
        int before = Me.mMyInventory.Sum(item => item.item_amount);
        robot.Tap("_btnClaim");
        journey.WaitFor("the gift", () => Me.mMyInventory.Sum(item => item.item_amount) == before + 9);
        // The items and the button are updated separately, so the label is awaited before the
        // button is checked.
        journey.WaitFor("the button to rest", () => robot.Read("_lblRemainTime") == Game.Text("1695"));
        Assert.False(journey.Stage.Find("_btnClaim")!.Get<UIExtendButton>()!.isEnabled);
        robot.Step(30);
        journey.TakePicture("mail 5 gift");
    }

    /// <summary>
    /// First the player spies on another lord and reads the result. Then he is spied on himself,
    /// with a buff that exposes the spy.
    /// </summary>
    [Fact]
    public void Spies_report_and_are_reported()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown(GrownTown.TrainSpies).Robot;
        using var other = new OtherLord(journey, "Grimwald", 900);
        var home = other.Place;
        Network.instance!.Send(new START_MARCH_REQ { target = home, march_type = (int)MARCH_TYPE.MARCH_TYPE_SPY, troops = [], wealth = [] });
        journey.WaitFor("the spy to leave", () => Me.mMyMarchTasks.Count == 1);
        // The journey's end is read from the march itself, so the test doesn't depend on the
        // distance between the castles.
        journey.PassUntil(Me.mMyMarchTasks.Values.First().end_datetime);
        journey.WaitFor("his report", () => Me.mNumMailInfo.num[1] == 1);
        journey.Open<Panel_Mail>("Panel_Mail");
        robot.Tap(Row);
        robot.WaitFor("_goInfoSuccess");
        robot.Step(70);
        // The time left changes with the run, so only a sensible range is demanded. Parse would
        // already fail on a label that shows no time.
        Assert.InRange(TimeSpan.Parse(robot.Read("_lblTimeRemaining"), null), TimeSpan.FromSeconds(30), TimeSpan.FromHours(12));
        journey.TakePicture("mail 6 spy");

        // Who watches for spies catches every one.
        journey.Serve(turn => turn.CastleOf(Me.mUID).Buffs.Add(new() { buff_item_code = 10101052, end_datetime = turn.Now + 86400 }));
        // The buff was added in a turn that is already complete and lasts a day, 86400 seconds, so
        // it is working when the spy arrives.
        other.Visit(MARCH_TYPE.MARCH_TYPE_SPY, 0);
        // The first report was opened above and no longer counts, so a 1 here is the new one.
        journey.WaitFor("word of the spy", () => Me.mNumMailInfo.num[1] == 1);
        // The other lord's own reports are asked for, to see that his side was told of the failure
        // too.
        Assert.Equal((int)SPY_RESULT.SPY_RESULT_FAIL_DETECTED,
            other.Ask<GET_MY_MAILBOX_RES>(new GET_MY_MAILBOX_REQ { mailbox_type = 1 }).mails![0].result_type);
    }

    /// <summary>
    /// The game's own formatting, so expected numbers look exactly like the labels they are
    /// compared with.
    /// </summary>
    private static string Number(long amount) => Common.ConvertCommaNumber(amount);

    /// <summary>Of the rows that are there.</summary>
    private static List<int> Subjects(Journey journey) =>
        [.. journey.Stage.FindAll<UIMailboxItem>().Select(row => int.Parse(row.Node.FindDeep("_lblMailSubject")!.Get<UILabel>()!.Text)).OrderDescending()];

    /// <summary>
    /// The other lord has to ask first, because the player can only accept a request that exists.
    /// The wait makes sure that the client knows of the friendship before a panel lists it, and a
    /// missing relation just keeps it waiting.
    /// </summary>
    internal static void Befriend(Journey journey, OtherLord lord)
    {
        Assert.Equal(0, lord.Ask<ADD_FRIEND_RES>(new ADD_FRIEND_REQ { friend_dominion_name = Me.mMyDominion!.name }).err);
        Network.instance!.Send(new ACCEPT_FRIEND_REQ { target_dominion_uid = lord.Uid });
        journey.WaitFor("friendship", () => Me.GetRelationInfo(lord.Uid)?.state == (int)DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_FRIEND);
    }
}
