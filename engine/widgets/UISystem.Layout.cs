namespace Engine;

public sealed partial class UISystem
{
    private readonly List<UIRect> _anchored = [];

    internal void Anchored(UIRect r)
    {
        if (!_anchored.Contains(r)) _anchored.Add(r);
    }

    private void LayOut()
    {
        _anchored.RemoveAll(static r => r.Destroyed || !r.IsAnchored);
        foreach (var r in _anchored) if (r.Running) r.UpdateAnchors();
    }
}
