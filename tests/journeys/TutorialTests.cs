using Engine;
using Rules;
using Tavrin;

namespace Tests.Journeys;

[Collection(Journey.OneAtATime)]
public class TutorialTests
{
    private const int Touches = 60;

    [Fact]
    public void A_new_player_is_led_through_the_first_steps()
    {
        using var journey = new Journey();
        journey.SignIn(tutorial: true);
        bool researched = Play(journey, Touches);
        var me = Journey.Me;
        Assert.False(me.mIsTutorial);
        Assert.Equal(2, me.GetBuildingLevel(BuildingCode.Castle));
        Assert.Equal(1, me.GetBuildingLevel(BuildingCode.Barrack));
        Assert.NotNull(me.GetTrainingTroopTaskInfo());
        Assert.True(researched);
    }

    /// <summary>What was done already is passed over, whatever state it was left in.</summary>
    [Fact]
    public void Who_left_in_the_middle_is_never_locked_in()
    {
        using var journey = new Journey();
        journey.SignIn(tutorial: true);
        Play(journey, 10);
        journey.Restart();
        journey.SignIn(tutorial: true);
        Play(journey, Touches);
        Assert.False(Journey.Me.mIsTutorial);
    }

    /// <summary>Touches what the tutorial points at.</summary>
    /// <returns>Whether something was researched on the way; the first research is over in seconds.</returns>
    private static bool Play(Journey journey, int touches)
    {
        var me = Journey.Me;
        journey.WaitFor("the tutorial", () => Panel_Tutorial.Instance != null);
        Node? Asked() => journey.Robot.Find("Panel_MessageDialog(Clone)/_btnOK") ?? Panel_Tutorial.Instance?.Target ?? journey.Robot.Find("_goContainer0/next") ?? journey.Robot.Find("_goContainer1/next");
        bool researched = false;
        bool IsAsking()
        {
            researched |= me.GetResearchTaskInfo() != null;
            return !me.mIsTutorial || Asked() != null;
        }
        // The first works take seconds: both clocks must agree on when they end.
        double told = journey.Stage.Clock.Time;
        for (int i = 0; i < touches && me.mIsTutorial; i++)
        {
            journey.WaitFor($"step {me.mTutorialStep} to ask for something", IsAsking);
            journey.Town.Server.Clock.Advance(TimeSpan.FromSeconds(journey.Stage.Clock.Time - told));
            told = journey.Stage.Clock.Time;
            // Work that ends by itself is asked for no longer.
            journey.Robot.Step(20);
            if (Asked() is { } what) journey.Robot.Tap(what);
        }
        return researched;
    }
}
