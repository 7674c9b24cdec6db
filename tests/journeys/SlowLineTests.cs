/*
 * Plays over a line that holds a server message back for twelve frames, so that the player acts
 * again before the answer to his last request is here.
 */
using Tavrin;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

/// <summary>What a player does while the server's answer is still on its way.</summary>
[Collection(Journey.OneAtATime)]
public class SlowLineTests
{
    [Fact]
    public void A_late_answer_for_another_place_takes_nothing_out_of_sight()
    {
        using var journey = new Journey(line: "12").SignIn();
        var map = journey.OpenMap();
        (int x, int y) = (map.mCurrentX, map.mCurrentY);
        // Goes 100 tiles toward the farther edge of the map and, a frame later, back; the answer
        // for the far place comes when the castle is in view again.
        map.CenterTile(x < WorldMap.Width / 2 ? x + 100 : x - 100, y);
        journey.Robot.Step();
        map.CenterTile(x, y);
        for (int frame = 0; frame < 60; frame++)
        {
            journey.Robot.Step();
            Assert.NotNull(map.GetFieldObject(Me.mUID));
        }
    }

    [Fact]
    public void Who_presses_again_pays_once()
    {
        using var journey = new Journey(line: "12").SignInGrown();
        int militia = Common.MakeTroopCode(1, 1);
        int amount = Me.GetTrainingAmount(militia);
        var barracks = journey.Open<UIPopUpTrainTroops>("UIPopUpTrainTroops");
        barracks.OnClickTrainNow();
        journey.Robot.Step(5);
        // Five frames are fewer than the twelve an answer takes, so the first press is still
        // unanswered.
        barracks.OnClickTrainNow();
        journey.WaitFor("the screen to close", static () => PopUpManager.curPanel == null);
        journey.Robot.Step(60);
        Assert.Equal(amount, Me.GetTroopAmountInDominion(militia));
    }
}
