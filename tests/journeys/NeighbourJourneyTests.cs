/*
 * Drives the mail, chat and ranking panels by taps and typing, in a Journey whose neighbours are
 * switched on where a test needs them to answer. Each exchange has the same rhythm: act on the
 * screen, wait until the server's effect reaches Me, move the clock on so that the neighbour can
 * answer, then wait for that answer. The last test has an OtherLord write the letter instead, so
 * it needs no neighbours.
 */
using Tavrin;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>Somebody who plays alone has neighbours to write to and to talk with.</summary>
[Collection(Journey.OneAtATime)]
public class NeighbourJourneyTests
{
    [Fact]
    public void A_neighbour_becomes_a_friend_who_answers_a_letter_and_a_word()
    {
        using var journey = new Journey(Journey.HasViewer, neighbours: true);
        var robot = journey.SignInGrown().Robot;
        // The neighbour must be one who accepts, or the wait for friendship below would fail.
        string name = FindSociable(journey);
        journey.Open<Panel_Chat>("Panel_Chat");
        robot.Tap("btnAdd");
        robot.Step(40);
        robot.Type("_inputSearch", name);
        robot.Tap("btnFind");
        robot.Tap("UIMailComposeAdd(Clone)/btnAdd");
        journey.WaitFor("the request to go out", () => Me.mRelations.Count == 1);
        // The neighbour answers only as the server's time goes on, hence a jump of 300 seconds
        // between request and friendship.
        Pass(300);
        journey.WaitFor("friendship", () => Me.mRelations.Values.Single().state == (int)DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_FRIEND);

        robot.Step(40);
        robot.Tap("_btnChat");
        journey.WaitFor("their chat", () => robot.Read("Panel_Chat(Clone)/_lblTitle").EndsWith(name, StringComparison.Ordinal));
        robot.Type("_inputChat", "Are you there?");
        robot.Tap("btnSend");
        // The player's own line counts first, once it is in the channel's list; the neighbour's
        // answer makes it two.
        journey.WaitFor("the line to come back", () => Lines().Count == 1);
        Pass(300);
        journey.WaitFor("an answer", () => Lines().Count == 2);
        robot.Step(40);
        journey.TakePicture("neighbour 1 chat");
        Assert.All(Lines(), line => Assert.DoesNotContain("say_", line));

        // Starts with no recipients, so the friend has to be chosen through the list.
        journey.Open<Panel_Mail>("Panel_Mail").SetMailRecipients([]);
        robot.Tap("TAB_COMPOSE");
        robot.Tap("btnFriend");
        robot.Step(40);
        robot.Tap("_toggleCheck");
        robot.Tap("btnConfirm");
        // The tag in the subject is there on purpose: the answer's title must show it escaped, as
        // literal text, and not as bold type.
        robot.Type("_inputSubject", "The [b]one lair");
        robot.Type("_inputContents", "At dawn?");
        robot.Tap("_btnSendMail");
        // The emptied field is the sign that the letter has gone; only then may the clock jump.
        journey.WaitFor("an empty form", () => journey.Stage.Find("_inputContents")!.Get<UIInput>()!.Value == "");
        Pass(1800);
        journey.WaitFor("the answer", () => Me.mNumMailInfo.num[0] > 0);
        robot.Tap("TAB_INBOX");
        robot.Tap("UIMailboxItem(Clone)");
        robot.WaitFor("_goBtnReply");
        robot.Step(40);
        journey.TakePicture("neighbour 2 letter");
        Assert.Equal(Game.Text("mail_answer_title", Tags.Escape("The [b]one lair")), robot.Read("UIMailInboxItem(Clone)/_lblMailSubject"));
        Assert.StartsWith(Me.mMyDominion!.name, robot.Read("UIMailNormalDetail(Clone)/_lblContents"));

        // Counts from the server's present time, so successive calls add up.
        void Pass(int seconds) => journey.PassUntil(journey.Town.Server.Clock.Now + (ulong)seconds);
        // Reads the channel of the only relation, and Single throws if there is none or a second
        // one.
        List<string> Lines() => [.. Me.GetChatList(Me.mRelations.Values.Single().channel_uid).Select(line => line.msg)];
    }

    [Fact]
    public void Each_ranking_opens_at_its_winners()
    {
        using var journey = new Journey(neighbours: true);
        var robot = journey.SignInGrown().Robot;
        journey.Open<Panel_Ranking>("Panel_Ranking");
        robot.WaitFor("UIRanking(Clone)");
        robot.Step(30);
        // Taken while the list is freshly opened, as the measure for each category.
        var top = journey.Stage.Find("_winners0")!.Position;
        foreach (string category in (string[])["BATTLE", "CAPTURE_HERO", "KILL_TROOPS"])
        {
            // Scrolls the list away before changing category; without this an unmoved list would
            // pass even if the switch never reset it.
            for (int i = 0; i < 5; i++) robot.Turn(new System.Numerics.Vector2(1200, 500), -3);
            robot.Tap("RANKING_CATEGORY_" + category);
            robot.Step(60);
            Assert.Equal(top, journey.Stage.Find("_winners0")!.Position);
        }
    }

    [Fact]
    public void A_letter_that_names_a_place_leads_there()
    {
        using var journey = new Journey(Journey.HasViewer);
        var robot = journey.SignInGrown().Robot;
        using var friend = new OtherLord(journey, "Berta", 10);
        Assert.Equal(0,
            friend.Ask<COMPOSE_MAIL_RES>(new COMPOSE_MAIL_REQ { to_ids = [Me.mMyDominion!.name], subject = "Wood", content = "Meet me at 120:300 today" }).err);
        journey.WaitFor("the letter", () => Me.mNumMailInfo.num[0] == 1);
        journey.Open<Panel_Mail>("Panel_Mail");
        robot.Tap("TAB_INBOX");
        robot.Tap("UIMailboxItem(Clone)");
        robot.WaitFor("_goBtnReply");
        robot.Step(40);
        journey.TakePicture("neighbour 3 place");
        // The text itself is tapped, and the place 120:300 within it is what leads to the map.
        robot.Tap("UIMailNormalDetail(Clone)/_lblContents");
        journey.WaitFor("the map", () => GameScenes.IsIn(GameScenes.Map));
    }

    /// <summary>One lord of five wants to be left alone.</summary>
    private static string FindSociable(Journey journey)
    {
        string name = "";
        // Takes the lowest uid that has a neighbour row and is not divisible by five: of 10, 11
        // and 12 it is 11. The name is set inside the lambda, so Serve must have run it before
        // returning.
        journey.Serve(turn => name = turn.Database.Value<string>(
            $"SELECT doc ->> '$.Dominion.name' FROM castle JOIN neighbour USING (uid) WHERE uid % 5 <> 0 ORDER BY uid LIMIT 1")!);
        return name;
    }
}
