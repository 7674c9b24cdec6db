namespace Tavrin;

/// <summary>Ties the edges of its widget to those of the widget or panel around it.</summary>
public sealed class FitWidthToWidget : Component
{
    /// <summary>Fits to the panel around it instead of the widget.</summary>
    public bool scrollview;
    public UIRect? mParentWidget;
    public int mLeftAnchor, mRightAnchor;
    /// <summary>Leaves once the edges are tied.</summary>
    public bool _Destroy;
    /// <summary>The upper and lower edge follow too.</summary>
    public bool _allAnchor;

    protected override void OnStart() => SetAnchor();

    public void SetParent(Node parent, bool directReset)
    {
        _Destroy = _allAnchor = true;
        Node.Active = false;
        Node.SetParent(parent, true);
        Node.Active = true;
        if (directReset) SetAnchor();
    }

    public void SetAnchor()
    {
        mParentWidget = mParentWidget.OrNone() ?? (scrollview ? Node.Parent?.GetInParents<UIPanel>() : Node.Parent?.GetInParents<UIWidget>());
        if (mParentWidget is not { Node: var target } || Node.GetInParents<UIWidget>() is not { } own) return;
        own.LeftAnchor.Set(target, 0, mLeftAnchor);
        own.RightAnchor.Set(target, 1, mRightAnchor);
        if (_allAnchor)
        {
            own.TopAnchor.Set(target, 1, own.TopAnchor.Absolute);
            own.BottomAnchor.Set(target, 0, own.BottomAnchor.Absolute);
        }
        own.UpdateAnchors();
        if (_Destroy) RemoveLater();
    }
}
