namespace Tavrin;

/// <summary>The one small text that tells what something is.</summary>
public sealed class UITooltip : Singleton<UITooltip>
{
    const float Gap = 10, Margin = 12;

    [FromTemplate] UIWidget _card = null!;
    [FromTemplate] UILabel _lblText = null!;

    Node? shownFor;

    protected override void OnWake() => _card.Node.Active = false;

    public void Show(Node what, string text)
    {
        if (UIRect.Of(what) is not { } rect) return;
        shownFor = what;
        _lblText.Text = text;
        _card.Node.Active = true;
        Stage.UI.SettleFlows();
        var (low, high) = (Node.ToLocal(rect.WorldCorner(0)), Node.ToLocal(rect.WorldCorner(2)));
        float x = (Stage.Canvas.Window.Width - _card.Width) / 2 - Margin, half = _card.Height / 2f + Gap;
        // Below what stands in the upper half of the screen, above what stands in the lower.
        float y = high.Y + low.Y > 0 ? low.Y - half : high.Y + half;
        _card.Node.LocalPosition = new(Math.Clamp((low.X + high.X) / 2, -x, x), y, 0);
    }

    public void Hide(Node what)
    {
        if (shownFor == what) _card.Node.Active = false;
    }

    protected override void OnFrame()
    {
        if (shownFor is { ActiveInTree: false }) Hide(shownFor);
    }
}

/// <summary>Tells what its object is while the mouse rests on it or a finger stays on it.</summary>
public sealed class Hint : UIControl
{
    const float Rest = 0.45f;

    public string Text { get; set; } = "";

    protected override void OnHover(bool over)
    {
        StopRoutine(nameof(coShow));
        if (over) StartRoutine(coShow());
        else UITooltip.Instance?.Hide(Node);
    }

    protected override void OnLongPress() => UITooltip.Instance?.Show(Node, Text);

    protected override void OnPress(bool pressed)
    {
        if (!pressed) UITooltip.Instance?.Hide(Node);
    }

    IEnumerator<Wait> coShow()
    {
        yield return Wait.RealSeconds(Rest);
        UITooltip.Instance?.Show(Node, Text);
    }
}
