namespace Tavrin;

/// <summary>Covers the screen, or one object, while an answer is awaited.</summary>
public sealed class Panel_Wait : Component
{
    [FromTemplate] Node texture_loading_sheet = null!;

    public bool ShowsLoading => texture_loading_sheet.Active;

    public void HideLoading() => texture_loading_sheet.Active = false;

    /// <summary>Covers the contents of one object only.</summary>
    public static Node? Cover(Node parent)
    {
        if (parent.Stage.Templates.Create("Panel_UIWait", parent) is not { } cover) return null;
        int depth = UIDepth.NextWidgetDepth(parent);
        foreach (var w in cover.GetAllInChildren<UIWidget>(true)) w.Depth = depth;
        return cover;
    }
}
