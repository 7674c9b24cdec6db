namespace Tavrin;

/// <summary>One back step at a time: instant screens, sub-views, item views, then the layers from the top down.</summary>
public sealed partial class PopUpManager
{
    /// <param name="eventQuit">Runs when there was nothing to go back from.</param>
    /// <returns>True while something is still open.</returns>
    public static bool GoBack(Action? eventQuit = null)
    {
        if (instance is not { } all) return false;
        if (Panel_Base.GoBack() || StepInside()) return true;
        bool closed = all.CloseTop(false);
        if (curPanel != null) return true;
        if (!closed) eventQuit?.Invoke();
        all.LastClosed();
        all.ReturnCamera();
        return false;
    }

    public static void CloseAllPopUp()
    {
        while (GoBack()) { }
    }

    public static void ClearAllPopUp()
    {
        while (instance is { } all && all.ClearPopup()) { }
    }

    /// <summary>A back step that leaves the camera where it is.</summary>
    public bool ClearPopup()
    {
        if (Panel_Base.GoBack() || StepInside()) return true;
        CloseTop(true);
        if (curPanel != null) return true;
        LastClosed();
        return false;
    }

    static bool StepInside()
    {
        if (curPanel is not { } shown) return false;
        if (shown.Get<Panel_Base>() is { } own && own.GetHistory() > 0)
        {
            own.OnBack();
            return true;
        }
        foreach (var p in shown.GetAllInChildren<Panel_Base>())
        {
            if (p.GetHistoryItem() == 0) continue;
            p.OnBackItem();
            return true;
        }
        return false;
    }

    bool CloseTop(bool atFrameEnd)
    {
        // Not always the highest: a screen may have opened on a layer below hidden ones.
        var top = curPanel ?? Array.FindLast(mPopUps, IsOpen);
        if (top != null) Close(Array.IndexOf(mPopUps, top), atFrameEnd);
        ShowHighest();
        return top != null;
    }

    void ShowHighest()
    {
        curPanel = Array.FindLast(mPopUps, IsOpen);
        curPanel?.Active = true;
    }

    void LastClosed()
    {
        UIManager.SetMode(UIManager.VIEW_MODE.normal);
        DestroyBlind();
    }

    /// <summary>A screen that closes itself gives its layer back as a back step would.</summary>
    internal static void Left(Node popUp)
    {
        if (instance is not { } all || popUp.Stage.Quitting || Array.IndexOf(all.mPopUps, popUp) is not (>= 0 and var layer)) return;
        all.mPopUps[layer] = null;
        if (curPanel != null) return;
        all.ShowHighest();
        if (curPanel != null) return;
        all.LastClosed();
        all.ReturnCamera();
    }
}
