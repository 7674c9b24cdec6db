namespace Tavrin;

/// <summary>Ties the edges of the widget on (or above) its object to those of the one around it.</summary>
public sealed class FitWidthToWidget : Component
{
    /// <summary>Fits to the panel around it instead of the widget.</summary>
    public bool scrollview { get; set; }
    /// <summary>Units added to the edges.</summary>
    public int mLeftAnchor { get; set; }
    public int mRightAnchor { get; set; }

    UIRect? mParentWidget;
    bool _Destroy, _allAnchor;

    protected override void OnStart() => SetAnchor();

    public void SetAllAnchor() => _allAnchor = true;

    public void SetAnchor()
    {
        mParentWidget ??= scrollview ? Node.Parent?.GetInParents<UIPanel>() : Node.Parent?.GetInParents<UIWidget>();
        if (mParentWidget.OrNone() is not { } around || Node.GetInParents<UIWidget>() is not { } own) return;
        own.LeftAnchor.Set(around.Node, 0, mLeftAnchor);
        own.RightAnchor.Set(around.Node, 1, mRightAnchor);
        if (_allAnchor)
        {
            own.TopAnchor.Set(around.Node, 1, own.TopAnchor.Absolute);
            own.BottomAnchor.Set(around.Node, 0, own.BottomAnchor.Absolute);
        }
        own.UpdateAnchors();
        if (_Destroy) RemoveLater();
    }

    /// <summary>Lays the object over another one, at once or when this starts.</summary>
    public void SetParent(Node parent, bool directReset)
    {
        _Destroy = _allAnchor = true;
        Node.SetParent(parent, true);
        if (directReset) SetAnchor();
    }
}
