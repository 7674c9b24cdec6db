namespace Engine;

/// <summary>Brings one child of a scroll view to its middle and says which one it is.</summary>
public class UICentreOnChild : Component
{
    /// <summary>Called with the object that came to the middle, also when code centred it.</summary>
    public event Action<Node>? Centred;
    public Node? CentredObject { get; private set; }

    public void CentreOn(Node child, bool atOnce = false)
    {
        CentredObject = child;
        Node.GetInParents<UIScrollView>()?.SetCenterChild(child);
        Centred?.Invoke(child);
    }
}
