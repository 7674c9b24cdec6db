namespace Tavrin;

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

/// <summary>Draws the particles below it at its own place among the widgets.</summary>
public sealed class fx_ITEMGET : UIWidget
{
    protected override void OnStart() => Drawn += queue =>
    {
        foreach (var p in Node.GetAllInChildren<ParticleSystem>(true)) p.RenderQueue = queue;
    };
}
