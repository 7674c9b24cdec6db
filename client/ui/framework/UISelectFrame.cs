/*
 * Hides both sprites when it is set up and shows the frame at the end of the frame in which it
 * starts. Set ties its edges to an interface element through FitWidthToWidget. SetTkAnchor instead
 * raises a flag, and OnStart and the fixed steps look for a scene sprite until updateTkAnchor has
 * taken its size and cleared the flag; UISelectFrameTK goes this way.
 */
namespace Tavrin;

/// <summary>Marks what the player has chosen with a frame of its size.</summary>
public sealed class UISelectFrame : Component
{
    const float WidgetsPerUnit = 100;

    [FromTemplate] UISprite _sprFrame = null!;
    [FromTemplate] UISprite _sprCheck = null!;
    bool _check;
    /// <summary>The frame is still to be fitted to a sprite of the scene.</summary>
    bool spriteAnchor;

    public void Set(Node parent, bool check, bool directReset)
    {
        SetTK(parent, check, directReset);
        Node.Add<FitWidthToWidget>().SetParent(parent, directReset);
    }

    public void SetTK(Node parent, bool check, bool directReset)
    {
        _check = check;
        _sprFrame.Enabled = _sprCheck.Enabled = false;
    }

    public void SetTkAnchor() => spriteAnchor = true;

    public void SetAlpha(float alpha) => _sprFrame.Alpha = _sprCheck.Alpha = alpha;

    protected override void OnStart()
    {
        StartRoutine(coShow());
        if (spriteAnchor) FindSprite();
    }

    IEnumerator<Wait> coShow()
    {
        yield return Wait.FrameEnd;
        _sprFrame.Enabled = true;
    }

    protected override void OnFixedStep()
    {
        if (spriteAnchor) FindSprite();
    }

    void FindSprite()
    {
        // A sprite at or above this node wins over one below its parent. While none is found the
        // flag stays up, so the next fixed step tries again.
        if ((Node.GetInParents<WorldSprite>() ?? Node.Parent?.GetInChildren<WorldSprite>()) is { } sprite) updateTkAnchor(sprite);
    }

    public void updateTkAnchor(WorldSprite sprite)
    {
        var b = sprite.LocalBounds;
        if (Node.Parent is { } parent) parent.LocalPosition = b.Centre;
        // Bounds of 1.5 by 0.75 give a widget of 150 by 75; the casts cut off fractions.
        Node.Get<UIWidget>()?.SetSize((int)(b.Size.X * WidgetsPerUnit), (int)(b.Size.Y * WidgetsPerUnit));
        spriteAnchor = false;
    }
}

/// <summary>A nearly invisible frame over a sprite of the scene, to point at.</summary>
public sealed class UISelectFrameTK : Component
{
    const int InFrontOfScene = 1000;

    [FromTemplate] UISelectFrame _uiSelectFrame = null!;

    public void Set(Node parent, bool check, bool directReset)
    {
        if (Node.Get<UIPanel>() is { } panel) panel.SortingOrder = InFrontOfScene;
        _uiSelectFrame.SetTK(parent, check, false);
        _uiSelectFrame.SetTkAnchor();
        _uiSelectFrame.SetAlpha(0.001f);
    }
}
