/*
 * Shows the settings panel once for each tab, plus the language choice, by tapping through it in
 * the dominion scene.
 */
using Engine;
using Tavrin;

namespace Gallery;

/// <summary>Options, account and help.</summary>
public sealed class SettingPages : IPageSet
{
    public IEnumerable<IPage> Pages =>
    [
        Page("options", "options"), Page("account", "account"), Page("guide", "help"), Page("questions", "questions"),
        Page("language", "options", static r => r.Tap("btnLanguage")),
    ];

    private static GamePage Page(string name, string tab, Action<Robot>? act = null) => new("settings_" + name, "dominion", r =>
    {
        // Somebody who wants to hear of most things.
        (Common.instance.ATTACKALARM, Common.instance.DEVELOPMENTALARM, Common.instance.REWARDALARM) = (1, 1, 1);
        PopUpManager.CreatePopUp("Panel_Setting", true, 1);
        r.Step(10);
        r.Tap(tab);
        // Comes after the tap on the tab, so that the language page taps btnLanguage with the
        // options already chosen.
        act?.Invoke(r);
        r.Step(30);
    });
}
