namespace Tavrin;

/// <summary>Covers the screen, or one object, while an answer is awaited.</summary>
public sealed class Panel_Wait : Component
{
    [FromTemplate] Node texture_loading_sheet = null!;

    public bool ShowsLoading => texture_loading_sheet.Active;

    public void HideLoading() => texture_loading_sheet.Active = false;

    /// <summary>Puts an overlay up in place of the one before, or takes it away.</summary>
    /// <param name="parent">Covers the contents of this object only; without one the whole screen waits.</param>
    public static void Show(ref Node? overlay, bool show, Node? parent, Node screen, bool hideLoading = false)
    {
        overlay.OrNone()?.Destroy();
        overlay = !show ? null : parent != null ? Cover(parent) : screen.Stage.Templates.Create("Panel_Wait", screen);
        if (hideLoading) overlay?.Get<Panel_Wait>()?.HideLoading();
    }

    static Node? Cover(Node parent)
    {
        if (parent.Stage.Templates.Create("Panel_UIWait", parent) is not { } cover) return null;
        int depth = UIDepth.NextWidgetDepth(parent);
        foreach (var w in cover.GetAllInChildren<UIWidget>(true)) w.Depth = depth;
        return cover;
    }
}
