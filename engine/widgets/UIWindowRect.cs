namespace Engine;

/// <summary>
/// Keeps its object as large as all that the window shows, whatever the window's shape: what is pinned to its edges stands at
/// the window's own.
/// </summary>
public sealed class UIWindowRect : Component
{
    protected override void OnWake()
    {
        UISystem.PanelOver(Node)?.Beyond = true;
        Fit();
    }

    protected override void OnFrame() => Fit();

    private void Fit()
    {
        var window = Stage.Canvas.Window;
        foreach (var c in Node.ComponentList)
            if (c is UIRect r && MathF.Abs(r.LocalRect.Width - window.Width) + MathF.Abs(r.LocalRect.Height - window.Height) > 2)
                r.Resize(window.Width, window.Height);
    }
}
