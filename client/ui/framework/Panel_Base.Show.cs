/*
 * Raises a screen's panels above what is drawn, puts a backdrop behind it, grows it in and binds
 * its close button. Both Show overloads and ShowClose take these steps in the same order: raise
 * the node, raise its panels, add the backdrop, PopIn, BindClose. Hiding only runs Shrink, and the
 * node outlives that unless HideComplete is passed along. The backdrop in goBackground stays until
 * the screen's OnDestroy removes it.
 */
namespace Tavrin;

/// <summary>Placing a screen above everything drawn so far, with a backdrop and a pop-in.</summary>
public partial class Panel_Base
{
    /// <summary>From this depth on stands what no screen covers.</summary>
    protected const int Overlays = Depths.Overlays;
    /// <summary>
    /// With the default tweenDuration the pop-in ends 0.2 + 0.25 = 0.45 after the call, and for the
    /// first 0.2 the screen has scale zero.
    /// </summary>
    const float PopInDelay = 0.2f;

    public bool isShow = true;
    /// <summary>Set in the template: the screen grows in and shrinks away.</summary>
    public bool showPopupAnimaiton { get; set; }
    public float tweenDuration { get; set; } = 0.25f;

    protected Node? goBackground;
    List<UILayoutGroup> wrapTables = [];

    static Node Root => Game.Stage.UI.Root!.Node;

    protected void Show(bool isShow, bool autoDestroy, bool bBackgroud, Action? eventClose)
    {
        this.isShow = isShow;
        if (!isShow)
        {
            Shrink(autoDestroy ? HideComplete : null);
            return;
        }
        int above = Math.Max(UIDepth.NextWidgetDepth(Root), UIDepth.NextPanelDepth(Root, Overlays));
        int raised = UIDepth.Raise(Node, above + 1);
        // Read before RaisePanels lifts the panels further. A panel at 12 puts the backdrop at 11;
        // with no panel, or one at a negative depth, it goes to -1.
        int behind = Math.Max(0, OwnDepth ?? 0) - 1;
        RaisePanels(raised, Node.GetAllInChildren<UIPanel>());
        if (bBackgroud) AddBackground(behind, eventClose);
        PopIn(0, PopupUpdate);
        BindClose();
    }

    protected void Show(bool background, bool isShow, int nMaxDepth, Action? eventClose)
    {
        this.isShow = isShow;
        if (!isShow)
        {
            Shrink(null);
            return;
        }
        int raised = UIDepth.Raise(Node, UIDepth.NextPanelDepth(Root, nMaxDepth) + 1);
        RaisePanels(raised, Node.GetAllInChildren<UIPanel>(true));
        if (background) AddBackground((OwnDepth ?? 0) - 1, eventClose);
        PopIn(PopInDelay, null);
        BindClose();
    }

    protected void ShowClose(int maxDepth)
    {
        int raised = UIDepth.Raise(Node, UIDepth.NextPanelDepth(Root, maxDepth) + 1);
        int behind = Math.Max(0, OwnDepth ?? 0);
        RaisePanels(raised, Node.GetAllInChildren<UIPanel>());
        AddBackground(behind, OnClose);
        PopIn(0, null);
        BindClose();
    }

    /// <summary>Follows the nearest panel above the screen; the one of the interface's root never counts.</summary>
    protected void ShowPanelWithParent()
    {
        for (var n = Node.Parent; n != null && n != Root; n = n.Parent)
        {
            if (n.Get<UIPanel>() is not { } enclosing) continue;
            int depth = enclosing.Depth;
            // Depths are set outright here, not raised: under a panel at 20, three panels get 21,
            // 22 and 23.
            foreach (var p in Node.GetAllInChildren<UIPanel>(true)) p.Depth = ++depth;
            return;
        }
    }

    int? OwnDepth => Node.Get<UIPanel>()?.Depth;

    /// <summary>Each raise lifts a panel with everything below it, so children end above their parents.</summary>
    static void RaisePanels(int raised, List<UIPanel> panels)
    {
        foreach (var p in panels) raised = UIDepth.Raise(p.Node, raised + 1);
    }

    void AddBackground(int depth, Action? eventClose)
    {
        // A sibling of the screen, so the pop-in does not scale it, and destroying the screen's
        // node does not take it along.
        goBackground = Stage.Templates.Create("UIBackground", Node.Parent);
        if (goBackground?.Get<UIPanel>() is { } panel) panel.Depth = depth;
        goBackground?.Get<UIBackground>()?.SetEvent(eventClose);
    }

    void PopIn(float delay, Action<float>? step)
    {
        // Without the flag the scale stays as it is and ShowComplete is not called from here, so a
        // subclass cannot count on it for setup.
        if (!showPopupAnimaiton) return;
        wrapTables = Node.GetAllInChildren<UILayoutGroup>();
        Stage.Tweens.CancelAll(Node);
        Node.LocalScale = Vector3.Zero;
        var tween = Stage.Tweens.Scale(Node, Vector3.One, tweenDuration).RealTime().Delay(delay).Ease(Ease.OutBack).OnDone(ShowComplete);
        if (step != null) tween.OnStep(step);
    }

    /// <summary>
    /// Runs whether or not showPopupAnimaiton is set. When done is null the node stays alive at
    /// scale zero.
    /// </summary>
    void Shrink(Action? done)
    {
        Stage.Tweens.CancelAll(Node);
        var tween = Stage.Tweens.Scale(Node, Vector3.Zero, tweenDuration).RealTime().Ease(Ease.InBack);
        if (done != null) tween.OnDone(done);
    }

    protected void PopupUpdate(float v)
    {
        // The tables were gathered when the pop-in began, and one may be destroyed before it ends.
        foreach (var t in wrapTables) if (t.Alive()) t.Reposition();
    }

    protected virtual void ShowComplete()
    {
        foreach (var t in Node.GetAllInChildren<UILayoutGroup>(true)) t.Reposition();
    }

    protected virtual void HideComplete() => Node.Destroy();

    void BindClose()
    {
        var button = (Node.Find("btnClose") ?? Node.FindDeep("btnClose"))?.Get<UIButton>();
        // Only a button without a handler is bound: a screen's own handler is kept, and a second
        // Show does not add OnClose twice.
        if (button is { Click.IsEmpty: true }) button.Click.Add(OnClose);
    }
}
