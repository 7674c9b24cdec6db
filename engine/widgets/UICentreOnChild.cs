namespace Engine;

/// <summary>
/// Sits on the list of a scroll view: when the player lets go, the nearest child glides to the middle; code can centre one too.
/// </summary>
public class UICentreOnChild : Component
{
    private UIScrollView? _view;

    /// <summary>Called with each object that comes to the middle, also when code centred it.</summary>
    public event Action<Node>? Centred;
    public Node? CentredObject { get; private set; }

    private UIScrollView? View => _view.OrNone() ?? (_view = Node.GetInParents<UIScrollView>());

    protected override void OnStart()
    {
        if (View is { } v) v.OnDragFinished += CentreNearest;
    }

    protected override void OnDestroy()
    {
        if (_view is { Destroyed: false } v) v.OnDragFinished -= CentreNearest;
    }

    /// <summary>Thrown content lands on the child nearest to where it would have come to rest.</summary>
    public void CentreNearest()
    {
        if (View is not { } v) return;
        var centre = v.Panel.LocalRect.Centre - new Vector2(v.Momentum.X, v.Momentum.Y) * 0.2f;
        Node? nearest = null;
        float least = float.MaxValue;
        foreach (var child in Node.Children)
        {
            if (!child.Active) continue;
            var p = v.Node.ToLocal(child.Position);
            float way = Vector2.DistanceSquared(new(p.X, p.Y), centre);
            if (way < least) (nearest, least) = (child, way);
        }
        if (nearest != null) CentreOn(nearest);
    }

    public void CentreOn(Node child, bool atOnce = false)
    {
        if (View is not { } v) return;
        var p = v.Node.ToLocal(child.Position);
        var to = v.Panel.LocalRect.Centre - new Vector2(p.X, p.Y);
        var by = new Vector3(v.CanMoveHorizontally ? to.X : 0, v.CanMoveVertically ? to.Y : 0, 0);
        if (atOnce)
        {
            v.StopMoving();
            v.MoveRelative(by);
        }
        else v.SpringTo(by);
        CentredObject = child;
        Centred?.Invoke(child);
    }
}
