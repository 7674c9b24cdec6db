namespace Tavrin;

/// <summary>One back step at a time: sub-views, item views, instant screens, then the layers from the top down.</summary>
public sealed partial class PopUpManager
{
    /// <param name="eventQuit">Runs when there was nothing to go back from.</param>
    /// <returns>True while something is still open.</returns>
    public static bool GoBack(Action? eventQuit = null)
    {
        if (instance is not { } all) return false;
        if (StepInside() || Panel_Base.GoBack()) return true;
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
        if (StepInside() || Panel_Base.GoBack()) return true;
        CloseTop(true);
        if (curPanel != null) return true;
        LastClosed();
        return false;
    }

    static bool StepInside()
    {
        if (curPanel.OrNone() is not { } shown) return false;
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

    /// <summary>Closes the highest layer and shows the next one below it.</summary>
    bool CloseTop(bool atFrameEnd)
    {
        bool closed = false;
        curPanel = null;
        for (int i = Layers - 1; i >= 0; i--)
        {
            if (mPopUps[i].OrNone() is not { } popUp) continue;
            if (closed)
            {
                popUp.Active = true;
                curPanel = popUp;
                break;
            }
            mPopUps[i] = null;
            if (atFrameEnd) popUp.Destroy();
            else Close(popUp);
            closed = true;
        }
        return closed;
    }

    void LastClosed()
    {
        UIManager.SetMode(UIManager.VIEW_MODE.normal);
        DestroyBlind();
    }
}
