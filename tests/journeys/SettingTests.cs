/*
 * Works through the settings panel and checks that choices outlive a restart and that a player can
 * move between his castles. The first test turns two options off, redeems a code and changes the
 * language, then restarts and reads the values again. The second moves by way of Move, which
 * presses a button on the account page, confirms, signs in and returns the castle it arrives at.
 */
using Tavrin;
using static Tests.Journeys.Journey;

namespace Tests.Journeys;

[Collection(OneAtATime)]
public class SettingTests
{
    [Fact]
    public void Options_and_language_hold_after_a_restart_and_a_code_works_once()
    {
        using var journey = new Journey(HasViewer);
        var robot = journey.SignInGrown().Robot;
        journey.Open<Panel_Setting>("Panel_Setting");
        // One tap each on rows 0 and 2 has to leave BGM and ATTACKALARM at 0, which the next line
        // checks.
        foreach (int option in (int[])[0, 2]) robot.Tap(journey.Stage.FindAll<UISettingOption>()[option].Node.Find("_toggle")!);
        Assert.Equal((0, 0), (Common.instance.BGM, Common.instance.ATTACKALARM));
        long gold = Me.mMyWealth.gold;
        int items = Me.mMyInventory.Count;
        robot.Type("_inputCode", "firststone");
        robot.Tap("btnCode");
        // Either more gold or a new kind of entry in the inventory will do, so the test does not
        // depend on what the code gives.
        journey.WaitFor("what the code gives", () => Me.mMyWealth.gold > gold || Me.mMyInventory.Count > items);
        robot.Step(90);

        robot.Tap("btnLanguage");
        robot.Step(30);
        journey.Stage.FindAll<UIGuildLanguage>()
            .Single(row => row.Node.FindDeep("_lblLanguage")!.Get<Engine.UILabel>()!.Text == Common.GetNation("de")).OnClickConfirm();
        robot.Tap("ok");
        journey.WaitFor("the question", () => journey.Stage.FindFirst<Panel_MessageDialog>() != null);
        journey.Stage.FindFirst<Panel_MessageDialog>()!.Click_OK();
        robot.Step(10);
        journey.SignIn();
        Assert.Equal("de", journey.Stage.Localisation.Language);
        // The language is checked once after its own change and again after this restart, together
        // with the options, so all three must have been stored.
        journey.Restart();
        journey.SignIn();
        Assert.Equal(("de", 0, 0), (journey.Stage.Localisation.Language, Common.instance.BGM, Common.instance.ATTACKALARM));
    }

    [Fact]
    public void Who_founds_a_new_castle_finds_the_old_one_again()
    {
        using var journey = new Journey();
        journey.SignIn();
        // Each call ends signed in, which the next one needs in order to open the settings again.
        ulong Move(string button)
        {
            journey.Open<Panel_Setting>("Panel_Setting");
            journey.Robot.Tap("account");
            journey.Robot.Tap(button);
            journey.WaitFor("the question", () => journey.Stage.FindFirst<Panel_MessageDialog>() != null);
            journey.Stage.FindFirst<Panel_MessageDialog>()!.Click_OK();
            journey.Robot.Step(10);
            journey.SignIn();
            return Me.mUID;
        }
        ulong first = Me.mUID, second = Move("btnNew"), third = Move("btnNew");
        Assert.Distinct([first, second, third]);
        // Back to where he came from, and then to each of the others.
        const string back = "_btnEarlierAccount";
        // The calls run from left to right, beginning at the third castle. Going back leads to the
        // second, then the first, and then round to the third, so none of them drops out of the
        // list.
        Assert.Equal([second, first, third], (ulong[])[Move(back), Move(back), Move(back)]);
    }
}
