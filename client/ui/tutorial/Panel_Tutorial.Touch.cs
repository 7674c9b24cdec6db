namespace Tavrin;

/// <summary>What the step at hand lets the player touch stands in front of the dimmed rest, with a pointer beside it.</summary>
public sealed partial class Panel_Tutorial
{
    const string Front = "ItemGet UI";
    const int InFront = Depths.TutorialTarget, CameraDepth = 200;
    const float SideRoom = 620, TopRoom = 400, FootRoom = 520;
    /// <summary>Beside the dimmed town a building as painted would glare.</summary>
    const float Calm = 0.84f;

    sealed record GoTouch(Node _go, UIHandlers? Click, List<(Node Node, int Layer)> Layers, UIPanel? Sheet, int? Depth);

    [FromTemplate] UIAnchor _anchor = null!;
    [FromTemplate] Node _uiArrow = null!, _goPlace = null!;

    readonly List<GoTouch> mTouchableObject = [];
    Camera? front;

    /// <summary>What the step at hand waits for; none during talks.</summary>
    public Node? Target => mTouchableObject.Count > 0 ? mTouchableObject[0]._go : null;

    public static bool CanTouch(Node go) => Instance is not { } running || running.mTouchableObject.Exists(t => t._go == go);

    /// <param name="click">Where the touch is heard; without one, whoever handles it calls <see cref="OnClickNext"/>.</param>
    bool PointAt(Node target, UIHandlers? click)
    {
        click?.Add(OnClickNext);
        var layers = new List<(Node, int)>();
        UIPanel? sheet = null;
        int? depth = target.Get<UIPanel>()?.Depth;
        if (target.GetInParents<UIRoot>() == null) Raise(target, layers);
        // Widgets are drawn with their sheet, also those that stand in the town.
        if (layers.Count == 0 || UIRect.Of(target) != null)
        {
            sheet = target.GetOrAdd<UIPanel>();
            sheet.Depth = InFront;
        }
        mTouchableObject.Add(new(target, click, layers, sheet, depth));
        ShowPointer(target);
        return true;
    }

    /// <summary>Stands in front too, but is nothing to touch.</summary>
    void Light(Node thing)
    {
        var layers = new List<(Node, int)>();
        Raise(thing, layers);
        mTouchableObject.Add(new(thing, null, layers, null, null));
    }

    static void Raise(Node n, List<(Node, int)> layers)
    {
        layers.Add((n, n.Layer));
        n.Layer = Layers.Number(Front);
        n.Get<WorldSprite>()?.Bright = Calm;
        foreach (var child in n.Children) Raise(child, layers);
    }

    /// <summary>What came up meanwhile, such as a new flag, stands where its building does.</summary>
    static void Lower(Node n)
    {
        foreach (var child in n.Children)
        {
            if (child.Layer == Layers.Number(Front)) child.Layer = n.Layer;
            Lower(child);
        }
    }

    void ReleaseTouchable()
    {
        foreach (var t in mTouchableObject)
        {
            t.Click?.Remove(OnClickNext);
            foreach (var (node, layer) in t.Layers)
            {
                node.Layer = layer;
                node.Get<WorldSprite>()?.Bright = 1;
            }
            if (t.Layers.Count > 0 && !t._go.Destroyed) Lower(t._go);
            if (!t.Sheet.Alive()) continue;
            if (t.Depth is { } depth) t.Sheet.Depth = depth;
            else t.Sheet.RemoveNow();
        }
        mTouchableObject.Clear();
        touched.OrNone()?.DestroyNow();
        touched = null;
        front.OrNone()?.Node.Destroy();
        front = null;
    }

    /// <summary>A second eye beside the main camera draws what was raised over the interface.</summary>
    void KeepInFront()
    {
        if (!mTouchableObject.Exists(t => t.Layers.Count > 0) || Stage.World.MainCamera is not { } main) return;
        front ??= main.Node.AddChild("In front").Add<Camera>();
        (front.Shows, front.Depth) = (Front, CameraDepth);
        (front.Orthographic, front.OrthographicSize, front.FieldOfView, front.Near, front.Far) =
            (main.Orthographic, main.OrthographicSize, main.FieldOfView, main.Near, main.Far);
    }

    /// <summary>An empty plot has nothing to stand in front of the rest.</summary>
    static bool IsBare(Node target) => target.GetInChildren<Renderer>()?.LocalBounds is not { IsEmpty: false };

    /// <summary>
    /// Above a building and the buttons at the foot of the screen; below others, where no text of their window stands; beside either
    /// near the left edge.
    /// </summary>
    void ShowPointer(Node target)
    {
        _uiArrow.Active = true;
        bool isButton = target.GetInParents<UIRoot>() != null;
        _goPlace.Active = !isButton && IsBare(target);
        _anchor.Container = target;
        (_anchor.Side, _anchor.PixelOffset) = (UIPivot.Bottom, new(0, -60));
        _anchor.Apply();
        bool atFoot = isButton && _anchor.Node.LocalPosition.Y < -FootRoom;
        (_anchor.Side, _anchor.PixelOffset, _uiArrow.Angles) = (UIPivot.Top, new(0, 60), default);
        _anchor.Apply();
        if (atFoot) return;
        var at = _anchor.Node.LocalPosition;
        if (at.X < -SideRoom) (_anchor.Side, _anchor.PixelOffset, _uiArrow.Angles) = (UIPivot.Right, new(60, 0), new(0, 0, -90));
        else if (isButton || at.Y > TopRoom)
            (_anchor.Side, _anchor.PixelOffset, _uiArrow.Angles) = (UIPivot.Bottom, new(0, isButton ? -60 : 0), new(0, 0, 180));
        _anchor.Apply();
    }
}
