namespace Tavrin;

/// <summary>Tabs that are plain buttons: one looks chosen, the others do not.</summary>
public static class UITabs
{
    static readonly Colour chosen = new(240 / 255f, 240 / 255f, 179 / 255f), other = Colour.Parse("fff4d8");

    /// <returns>The number of the tab that has the pressed object's name, from 0; -1 for none.</returns>
    public static int Select(IReadOnlyList<Node> tabs, Node pressed)
    {
        int found = -1;
        for (int i = 0; i < tabs.Count; i++)
        {
            bool on = tabs[i].Name == pressed.Name;
            if (on) found = i;
            if (tabs[i].Get<UIButton>() is { } button) button.NormalSprite = on ? "tab_click" : "tab_unclick";
            if (tabs[i].Find("Label")?.Get<UILabel>() is { } label) label.Colour = on ? chosen : other;
        }
        return found;
    }
}
