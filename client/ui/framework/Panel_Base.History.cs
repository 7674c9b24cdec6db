namespace Tavrin;

/// <summary>Going back inside a screen, and from one instant screen to the one below it.</summary>
public partial class Panel_Base
{
    readonly List<Node> mHistory = [];
    /// <summary>Item views opened inside the screen; it takes one off in <see cref="OnEventBack"/>.</summary>
    protected readonly List<(int, int)> _historyItemCode = [];

    // Screens outside the ten layers, the one on top last.
    static readonly List<Panel_Base> instantScreens = [];

    /// <summary>The sub-view shown now.</summary>
    protected Node? mCurrentGameObject { get; private set; }

    public static IReadOnlyList<Panel_Base> InstantScreens => instantScreens;

    /// <summary>While it is on top, the screens behind it are not seen.</summary>
    public virtual bool StandsAlone => false;

    /// <summary>The instant screen on top.</summary>
    public static Panel_Base? _goPopupCur => instantScreens.FindLast(static p => p.Alive() && !p.Node.Leaving);

    public int GetHistory() => mHistory.Count;
    public int GetHistoryItem() => _historyItemCode.Count;

    /// <summary>Shows one sub-view and remembers the one before it.</summary>
    public void ChangeGui(Node go)
    {
        if (go == mCurrentGameObject) return;
        if (mCurrentGameObject.OrNone() is { } now)
        {
            now.Active = false;
            if (!mHistory.Contains(now)) mHistory.Add(now);
        }
        mCurrentGameObject = go;
        go.Active = true;
    }

    public void OnBack()
    {
        if (mCurrentGameObject.OrNone() is { } now) now.Active = false;
        mCurrentGameObject = null;
        if (mHistory.Count == 0) return;
        mCurrentGameObject = mHistory[^1];
        mHistory.RemoveAt(mHistory.Count - 1);
        mCurrentGameObject.Active = true;
        OnEventBack();
        mCurrentGameObject?.Get<Panel_Base>()?.OnEventForeground();
    }

    /// <summary>Hides every sub-view; called when the player picks a tab.</summary>
    public void ClearHistory()
    {
        if (mCurrentGameObject.OrNone() is { } now) now.Active = false;
        mCurrentGameObject = null;
        foreach (var n in mHistory) if (n.Alive()) n.Active = false;
        mHistory.Clear();
    }

    /// <summary>Steps back through the item views. A screen that takes nothing off would hold the player for ever: its history goes.</summary>
    public void OnBackItem()
    {
        int before = _historyItemCode.Count;
        OnEventBack();
        if (_historyItemCode.Count >= before) _historyItemCode.Clear();
    }

    /// <summary>Joins the back stack, for screens whose start does not call the base.</summary>
    public void AddPupList() => JoinBackStack(screenParentMayBeLayer: false);

    void JoinBackStack(bool screenParentMayBeLayer)
    {
        if (Node.Parent is not { } parent || instantScreens.Contains(this) || PopUpManager.ContainsPopup(Node)) return;
        bool nested = parent.Get<Panel_Base>() != null && !(screenParentMayBeLayer && PopUpManager.ContainsPopup(parent));
        if (!nested) instantScreens.Add(this);
    }

    void LeaveBackStack() => instantScreens.Remove(this);

    /// <summary>One back step over the instant screens; false when none is open.</summary>
    public static bool GoBack()
    {
        if (_goPopupCur is not { } top) return false;
        if (top.GetHistoryItem() > 0)
        {
            top.OnBackItem();
            return true;
        }
        instantScreens.Remove(top);
        top.OnClose();
        return true;
    }
}
