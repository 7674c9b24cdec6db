namespace Tavrin;

/// <summary>Marks what the player has chosen with a frame of its size.</summary>
public sealed class UISelectFrame : Component
{
    const float UnitsPerWorldUnit = 100;

    [FromTemplate] UISprite _sprFrame = null!;

    bool spriteAnchor;

    /// <summary>Lays the frame over an element; it shows from the next frame on.</summary>
    public void Set(Node parent, bool directReset)
    {
        _sprFrame.Enabled = false;
        Node.Add<FitWidthToWidget>().SetParent(parent, directReset);
    }

    /// <summary>Takes the size of a sprite in the world instead.</summary>
    public void SetTkAnchor()
    {
        _sprFrame.Enabled = false;
        spriteAnchor = true;
    }

    public void SetAlpha(float alpha) => _sprFrame.Colour = _sprFrame.Colour with { A = alpha };

    protected override void OnStart()
    {
        StartRoutine(coShow());
        FindSprite();
    }

    protected override void OnFixedStep() => FindSprite();

    IEnumerator<Wait> coShow()
    {
        yield return Wait.FrameEnd;
        _sprFrame.Enabled = true;
    }

    void FindSprite()
    {
        if (spriteAnchor && (Node.GetInParents<WorldSprite>() ?? Node.Parent?.GetInChildren<WorldSprite>()) is { } sprite) updateTkAnchor(sprite);
    }

    void updateTkAnchor(WorldSprite sprite)
    {
        var b = sprite.LocalBounds;
        Node.Parent!.LocalPosition = b.Centre;
        Node.Get<UIWidget>()?.SetSize((int)(b.Size.X * UnitsPerWorldUnit), (int)(b.Size.Y * UnitsPerWorldUnit));
        spriteAnchor = false;
    }
}

/// <summary>An all but invisible frame over a sprite of the world, for widgets to be anchored to.</summary>
public sealed class UISelectFrameTK : Component
{
    const int InFront = 1000;
    const float Unseen = 0.001f;

    [FromTemplate] UISelectFrame _uiSelectFrame = null!;

    public void Set()
    {
        Node.Get<UIPanel>()?.SortingOrder = InFront;
        _uiSelectFrame.SetTkAnchor();
        _uiSelectFrame.SetAlpha(Unseen);
    }
}
