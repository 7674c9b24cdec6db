using Engine;
using Tavrin;

namespace Gallery;

/// <summary>Options, account and help.</summary>
public sealed class SettingPages : IPageSet
{
    public IEnumerable<IPage> Pages =>
    [
        Page("options", 0), Page("account", 1), Page("guide", 2), Page("questions", 3),
        Page("language", 0, static r => r.Tap("btnLanguage")),
    ];

    private static GamePage Page(string name, int tab, Action<Robot>? act = null) => new("settings_" + name, "dominion", r =>
    {
        PopUpManager.CreatePopUp("Panel_Setting", true, 1);
        r.Step(10);
        r.Tap($"_Tabs{tab}");
        act?.Invoke(r);
        r.Step(30);
    });
}
