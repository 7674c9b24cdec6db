namespace Engine;

public sealed partial class Stage
{
    /// <summary>The widgets of this stage: roots, touches, the button being handled.</summary>
    public UISystem UI { get; }
}

/// <summary>Everything the widgets of one stage share: who is drawn in which order, who is touched, who has the keys.</summary>
public sealed partial class UISystem
{
    private readonly Stage _stage;
    private readonly List<UIRoot> _roots = [];

    internal UISystem(Stage stage)
    {
        _stage = stage;
        stage.Input += ReadTouches;
        stage.Layout += LayOut;
    }

    /// <summary>The root that new screens go under: always the first of the loaded ones.</summary>
    public UIRoot? Root => _roots.Count > 0 ? _roots[0] : null;

    /// <summary>The button whose handlers are running, none otherwise.</summary>
    public UIButton? CurrentButton { get; set; }

    /// <summary>A button or toggle takes a click, before it does anything about it. Quiet ones do not tell.</summary>
    public event Action? Clicked;
    internal void AnnounceClick() => Clicked?.Invoke();

    internal void Add(UIRoot root) => _roots.Add(root);
    internal void Remove(UIRoot root) => _roots.Remove(root);

    internal static UIPanel? PanelOver(Node? n)
    {
        for (; n != null; n = n.Parent) if (n.Get<UIPanel>() is { } p) return p;
        return null;
    }
}
