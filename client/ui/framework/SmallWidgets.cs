namespace Tavrin;

/// <summary>Shows a picture of the asset bundles, by its name.</summary>
public sealed class UIRawTextureLoader : Component
{
    public string texture_name { get; set; } = "";

    protected override void OnStart() => Node.Get<UITexture>()?.MainTexture = GameManagerContainer.Instance.ResourceManager.LoadTexture(texture_name);
}

/// <summary>Lines on both sides of a title that reach out to the edges of a widget.</summary>
public sealed class UILineLabel : Component
{
    [FromTemplate] UIWidget _widget = null!, _leftLine = null!, _rightLine = null!;

    protected override void OnStart()
    {
        _leftLine.LeftAnchor.Set(_widget.Node, 0, 0);
        _rightLine.RightAnchor.Set(_widget.Node, 1, 0);
    }
}

/// <summary>Removes something when its own object is touched.</summary>
public sealed class FocusOut : UIControl
{
    public Node? _goWatch { get; set; }

    protected override void OnSelect(bool selected)
    {
        if (selected) _goWatch.OrNone()?.Destroy();
    }
}

/// <summary>Pops a view in whenever it is shown; it begins hidden.</summary>
public sealed class UIScaleAnimation : Component
{
    /// <summary>Past the end and back to it.</summary>
    static readonly Easing animationCurve = Ease.Curve((0, 0, 0, 1), (0.7f, 1.2f, 1, 1), (1, 1, 1, 0));

    public float duration { get; set; } = 0.2f;
    public float startDelay { get; set; } = 0.2f;
    public Vector3 scaleTo { get; set; } = Vector3.One;

    protected override void OnWake() => close();
    protected override void OnEnable() => open();
    protected override void OnDisable() => close();

    public void open()
    {
        Stage.Tweens.CancelAll(Node);
        Stage.Tweens.Scale(Node, scaleTo, duration).Delay(startDelay).Ease(animationCurve);
    }

    public void close()
    {
        Node.LocalScale = Vector3.Zero;
        Node.Active = false;
    }
}

/// <summary>Sets where in the drawing order of the interface a panel or an effect stands, and is gone.</summary>
public sealed class RenderQChanger : Component
{
    public Node? particleEffect { get; set; }
    public UIPanel? panel { get; set; }
    public int renderQueue { get; set; } = 3200;

    protected override void OnFrame()
    {
        if (panel == null && particleEffect == null) return;
        panel?.FixedQueue = renderQueue;
        if (particleEffect != null)
        {
            particleEffect.SetLayer(Layers.Number("UI"));
            foreach (var p in Node.GetAllInChildren<ParticleSystem>(true)) p.RenderQueue = renderQueue;
        }
        RemoveLater();
    }
}

/// <summary>Draws the particles below it at its own place among the widgets.</summary>
public sealed class fx_ITEMGET : UIWidget
{
    protected override void OnStart() => Drawn += queue =>
    {
        foreach (var p in Node.GetAllInChildren<ParticleSystem>(true)) p.RenderQueue = queue;
    };
}
