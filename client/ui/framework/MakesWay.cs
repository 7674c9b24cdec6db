namespace Tavrin;

/// <summary>Fades away while a window lies over part of it: halves of buttons and cut words would look out around that.</summary>
public sealed class MakesWay : Component
{
    UIRect? box;
    int depth;

    protected override void OnStart()
    {
        box = UIRect.Of(Node);
        for (var n = Node; n != null; n = n.Parent)
            if (n.Get<UIPanel>() is { } panel)
            {
                depth = panel.Depth;
                break;
            }
    }

    protected override void OnLateFrame()
    {
        if (box is not { LocalRect: var r }) return;
        box.Fade(!UIWindowHead.Covers(FreeView.Box(Node.ToWorld(new(r.X, r.Y, 0)), Node.ToWorld(new(r.Right, r.Top, 0))), depth));
    }
}
