namespace Tavrin;

/// <summary>What the step at hand lets the player touch stands in front of the dimmed rest, with a pointer beside it.</summary>
public sealed partial class Panel_Tutorial
{
    const string Front = "ItemGet UI";
    const int InFront = Depths.TutorialTarget, CameraDepth = 200;
    const float PointerSize = 70;
    /// <summary>Beside the dimmed town a building as painted would glare.</summary>
    const float Calm = 0.92f;
    /// <summary>The pointer reaches into a building: beside it others stand close. In parts of its size.</summary>
    const float IntoThing = 0.06f;
    /// <summary>Between a button and the pointer, which swells and would hide what is written at the button's edge.</summary>
    const float OffButton = 12;

    static readonly (UIPivot Side, float Turn)[]
        besideThing = [(UIPivot.Top, 0), (UIPivot.Right, -90), (UIPivot.Left, 90), (UIPivot.Bottom, 180)],
        besideButton = [(UIPivot.Bottom, 180), (UIPivot.Top, 0), (UIPivot.Right, -90), (UIPivot.Left, 90)];

    sealed record GoTouch(Node _go, UIHandlers? Click, List<(Node Node, int Layer)> Layers, UIPanel? Sheet, int? Depth);

    [FromTemplate] UIAnchor _anchor = null!;
    [FromTemplate] Node _uiArrow = null!, _goPlace = null!;

    readonly List<GoTouch> mTouchableObject = [];
    Camera? front;
    Vector3 pointedAt;

    /// <summary>What the step at hand waits for; none during talks.</summary>
    public Node? Target => mTouchableObject.Count > 0 ? mTouchableObject[0]._go : null;

    public static bool CanTouch(Node go) => Instance is not { } running || running.mTouchableObject.Exists(t => t._go == go);

    /// <param name="click">Where the touch is heard; without one, whoever handles it calls <see cref="OnClickNext"/>.</param>
    bool PointAt(Node target, UIHandlers? click)
    {
        LetTouch(target, click);
        ShowPointer(target);
        return true;
    }

    void LetTouch(Node target, UIHandlers? click)
    {
        click?.Add(OnClickNext);
        UIPanel? sheet = null;
        int? depth = target.Get<UIPanel>()?.Depth;
        var layers = target.GetInParents<UIRoot>() == null ? BringForward(target) : [];
        // Widgets are drawn with their sheet, also those that stand in the town.
        if (layers.Count == 0 || UIRect.Of(target) != null)
        {
            sheet = target.GetOrAdd<UIPanel>();
            sheet.Depth = InFront;
        }
        mTouchableObject.Add(new(target, click, layers, sheet, depth));
    }

    /// <summary>Stands in front too, but is nothing to touch.</summary>
    void Light(Node thing) => mTouchableObject.Add(new(thing, null, BringForward(thing), null, null));

    static List<(Node Node, int Layer)> BringForward(Node thing)
    {
        var layers = new List<(Node, int)>();
        Raise(thing, layers);
        thing.Get<WorldSprite>()?.Bright = Calm;
        return layers;
    }

    static void Raise(Node n, List<(Node, int)> layers)
    {
        layers.Add((n, n.Layer));
        n.Layer = Layers.Number(Front);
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
            foreach (var (node, layer) in t.Layers) node.Layer = layer;
            if (t.Layers.Count > 0 && !t._go.Destroyed)
            {
                Lower(t._go);
                t._go.Get<WorldSprite>()?.Bright = 1;
            }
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
        (front.Shows, front.Depth) = (Front, IsAsked ? main.Depth + 1 : CameraDepth);
        (front.Orthographic, front.OrthographicSize, front.FieldOfView, front.Near, front.Far) =
            (main.Orthographic, main.OrthographicSize, main.FieldOfView, main.Near, main.Far);
    }

    /// <summary>An empty plot has nothing to stand in front of the rest.</summary>
    static bool IsBare(Node target) => target.GetInChildren<Renderer>()?.LocalBounds is not { IsEmpty: false };

    void ShowPointer(Node target)
    {
        _uiArrow.Active = true;
        _goPlace.Active = target.GetInParents<UIRoot>() == null && IsBare(target);
        (_anchor.Container, pointedAt) = (target, default);
        KeepPointer();
    }

    /// <summary>
    /// Above what stands in the town or on the map; below a button, where no text of its window stands. Where bars or the edge of the
    /// screen leave no room, at another side.
    /// </summary>
    void KeepPointer()
    {
        if (!_uiArrow.Active || !_anchor.Container.Alive()) return;
        _anchor.Apply();
        // A window may open and a ring unfold under it.
        if (_anchor.Node.Position == pointedAt) return;
        var sides = _anchor.Container!.GetInParents<UIRoot>() != null ? besideButton : besideThing;
        var bars = UIManager.instance?.Covered() ?? [];
        if (!sides.Any(side => Stand(side, bars))) Stand(sides[0], bars);
        pointedAt = _anchor.Node.Position;
    }

    /// <returns>Whether there is room.</returns>
    bool Stand((UIPivot Side, float Turn) place, List<Rect> bars)
    {
        var outward = 2 * UIWidget.PivotPart(place.Side) - Vector2.One;
        (_anchor.Side, _uiArrow.Angles) = (place.Side, new(0, 0, place.Turn));
        bool inTown = _anchor.Container!.GetInParents<UIRoot>() == null;
        (_anchor.RelativeOffset, _anchor.PixelOffset) = inTown ? (-outward * IntoThing, Vector2.Zero) : (Vector2.Zero, outward * OffButton);
        _anchor.Apply();
        if (Stage.UI.Root?.Camera is not { } eye) return true;
        var tip = eye.WorldToScreen(_anchor.Node.Position);
        var corner = new Vector2(tip.X, tip.Y) + (outward - Vector2.One) * (PointerSize / 2);
        return FreeView.IsFree(new(corner.X, corner.Y, PointerSize, PointerSize), Stage.Canvas.Window, bars);
    }
}
