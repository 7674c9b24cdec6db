namespace Tavrin;

/// <summary>A small animated picture: water, smoke over a mine, dust and magic over work.</summary>
public sealed class DominionEffect : Component
{
    WorldSprite Sprite => Node.Get<WorldSprite>()!;

    public void SetSprite(string effectName) => Node.Get<SpriteAnimator>()!.DefaultClip = effectName;

    public void SetLayer(string sortingLayerName, int orderILayer)
    {
        if (Node.GetInChildren<Renderer>(true)?.SortingLayer != sortingLayerName)
            foreach (var r in Node.GetAllInChildren<Renderer>(true)) r.SortingLayer = sortingLayerName;
        Sprite.SortingOrder = orderILayer;
    }

    public void SetScale(float x, float y, float z) => Sprite.Scale = new(x, y);
}
