/*
 * Plays through the tabs of Panel_StatueWheel: the gift of the day, the tickets of friends and the
 * wheel, and also the castle's gift that is claimed at its sign. The tests act through the robot
 * or a request, then wait until Me shows what the server made of it. A second lord, signed in
 * beside the player, gives the ticket that the wheel uses up.
 */
using Tavrin;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>Gifts, tickets among friends, and the wheel they turn.</summary>
[Collection(OneAtATime)]
public class StatueTests
{
    /// <summary>
    /// Opens the panel on a given tab and gives it ten frames to build up; what the server has to
    /// send may come later, so callers wait for it themselves.
    /// </summary>
    private static Panel_StatueWheel Open(Journey journey, Panel_StatueWheel.TABTYPE tab)
    {
        var statue = PopUpManager.CreatePopUp<Panel_StatueWheel>("Panel_StatueWheel", true, 1)!;
        statue.SetTabType(tab);
        journey.Robot.Step(10);
        return statue;
    }

    [Fact]
    public void The_gift_of_the_day_is_claimed_once_and_comes_again_after_midnight()
    {
        using var journey = new Journey(HasViewer);
        var robot = journey.SignInGrown().Robot;
        Open(journey, Panel_StatueWheel.TABTYPE.TAB_DAILY_GIFT);
        journey.WaitFor("the days", () => robot.Find("boxDailyGift(Clone)") != null);
        journey.TakePicture("statue days");
        Assert.True(Me.mHaveDailyGift);
        robot.Tap("_btnClaimDailyGift");
        journey.WaitFor("the gift to be gone", () => !Me.mHaveDailyGift);
        // Read after the claim, to tell the next day by a changed text. The flag alone would not
        // show that the open panel has followed.
        string day = robot.Read("_lblDailyGiftDayDesc");
        journey.Pass(TimeSpan.FromDays(1));
        journey.WaitFor("the next day", () => Me.mHaveDailyGift && robot.Read("_lblDailyGiftDayDesc") != day);
        robot.Tap("_btnClaimDailyGift");
        journey.WaitFor("the gift to be gone again", () => !Me.mHaveDailyGift);

        // The first sign-in of a day begins with its gift.
        journey.Pass(TimeSpan.FromDays(1));
        // The gift of this day is still unclaimed, so the panel has to open by itself after the
        // restart, with no call of Open.
        journey.Restart();
        journey.WaitFor("the statue", () => journey.Stage.FindFirst<Panel_StatueWheel>() != null && journey.Robot.Find("boxDailyGift(Clone)") != null);
    }

    [Fact]
    public void A_gift_is_taken_once_however_often_its_sign_is_pressed()
    {
        using var journey = new Journey(line: "12");
        journey.SignInGrown();
        journey.Pass(TimeSpan.FromDays(1));
        journey.WaitFor("the gift", () => UIBuildingState.IsCastleGiftDue);
        // No frame passes between the three presses, so none of them can know of an answer to the
        // one before.
        for (int press = 0; press < 3; press++) UIBuildingState.ClaimGift();
        journey.WaitFor("it to be taken", () => !UIBuildingState.IsCastleGiftDue);
        // Time for answers to the other presses, had they been sent: at twelve frames each, three
        // need about 36.
        journey.Robot.Step(60);
        Assert.Null(journey.Stage.FindFirst<Panel_MessageDialog>());
    }

    [Fact]
    public void A_friends_ticket_turns_the_wheel_onto_what_is_won()
    {
        using var journey = new Journey(HasViewer);
        // One ticket is there from the start and the friend's makes two, enough for the two spins
        // below.
        var robot = journey.SignInGrown(castle => castle.Items.Add(new() { item_uid = 1, item_code = ItemCode.NormalWheelTicket, item_amount = 1 })).Robot;
        using var friend = new OtherLord(journey, "Berta", 10);
        friend.Ask<ADD_FRIEND_RES>(new ADD_FRIEND_REQ { friend_dominion_name = Me.mMyDominion!.name });
        Network.instance!.Send(new ACCEPT_FRIEND_REQ { target_dominion_uid = friend.Uid });
        // The ticket is sent only once the friendship stands on the player's side; the friend's
        // request and the player's consent both have to come first.
        journey.WaitFor("a friend", () => Me.GetRelationInfo(friend.Uid)?.state == (int)DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_FRIEND);
        friend.Ask<SEND_TICKET_RES>(new SEND_TICKET_REQ { friend_dominion_uid = Me.mUID });
        Open(journey, Panel_StatueWheel.TABTYPE.TAB_FRIEND);
        robot.Tap("_btnCollect");
        journey.WaitFor("the ticket", () => Me.GetItemAmount(ItemCode.NormalWheelTicket) == 2);

        robot.Tap("TAB_WHEEL");
        var wheel = journey.Stage.FindFirst<UIStatueWheel>()!;
        for (int spin = 0; spin < 2; spin++)
        {
            // After a spin the button may still be disabled or Panel_Wait be open, so both are
            // waited for before the tap.
            journey.WaitFor("its prizes", () => robot.Find("_btnSpin")!.Get<UIExtendButton>()!.isEnabled && journey.Stage.FindFirst<Panel_Wait>() == null);
            robot.Tap("_btnSpin");
            journey.WaitFor("the wheel to turn", () => wheel._spinning);
            robot.Step(60);
            if (spin == 1) journey.TakePicture("statue wheel turning");
            // The first time the player looks away meanwhile.
            if (spin == 0) robot.Tap("TAB_DOMINION_GIFT");
            // The prize has to come even if another tab is open. The angle is read only when the
            // wheel has stopped: 135 degrees leave a remainder of 0 by 45, while 140 would leave 5
            // and fail.
            journey.WaitFor("the prize", () => !wheel._spinning && journey.Stage.FindFirst<Panel_MessageDialog>() != null);
            // A slot stands at the pointer, upright.
            Assert.Equal(0, MathF.IEEERemainder(wheel.Node.FindDeep("_wheel")!.LocalAngles.Z, 45), 0.1f);
            journey.Stage.FindFirst<Panel_MessageDialog>()!.Click_OK();
            robot.Step(5);
            // Leads back from the tab the first spin went to, so that the button can be found for
            // the second.
            robot.Tap("TAB_WHEEL");
        }
        journey.WaitFor("no ticket left", () => Me.GetItemAmount(ItemCode.NormalWheelTicket) == 0);
    }
}
