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
        return n.Add<UIRoot>();
    }

    protected override void OnWake()
    {
        Node.GetOrAdd<UIPanel>();
        Stage.UI.Add(this);
        if (Camera == null) AddCamera();
    }

    /// <summary>The view that widgets are placed by: one unit is one screen point.</summary>
    public Camera? Camera => Node.GetInChildren<Camera>(true);

    private void AddCamera()
    {
        var n = Node.AddChild("UI Camera");
        n.LocalPosition = new(0, 0, -1000);
        var c = n.Add<Camera>();
        (c.OrthographicSize, c.Far, c.Depth, c.Mask) = (Height / 2, 100_000, 100, 1ul << Node.Layer);
    }

    protected override void OnDestroy() => Stage.UI.Remove(this);
}
