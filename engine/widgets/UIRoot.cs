namespace Engine;

/// <summary>The top of the widgets on the screen: units of 1920 by 1080, origin at the centre, y up.</summary>
public sealed class UIRoot : Component
{
    public const float Width = 1920, Height = 1080;

    /// <summary>Creates a root with its panel.</summary>
    public static UIRoot Create(Stage stage, string name = "UI Root")
    {
        var n = stage.NewNode(name);
        n.Layer = Layers.Number("UI");
        n.Add<UIPanel>();
        return n.Add<UIRoot>();
    }

    protected override void OnWake()
    {
        Node.GetOrAdd<UIPanel>();
        Stage.UI.Add(this);
    }

    protected override void OnDestroy() => Stage.UI.Remove(this);
}
