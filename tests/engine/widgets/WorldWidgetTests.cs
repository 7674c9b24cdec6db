/*
 * Checks widgets and world pictures together: where they are drawn, in what order, and which one
 * takes the touch. The constructor adds a world camera to the widget root of the base class. Tests
 * build nodes with Picture, call Draw to step and record one picture of the stage, and compare the
 * names in drawing order or the corners of the quads. Canvas points start at the upper left of
 * 1920x1080 with y down, while Tap counts from the middle with y up, so the same place has two
 * sets of numbers.
 */
namespace Tests.Widgets;

public class WorldWidgetTests : WidgetTest
{
    private readonly RecordingCanvas _canvas;

    public WorldWidgetTests()
    {
        // The base class builds the stage on a RecordingCanvas, so this cast holds.
        _canvas = (RecordingCanvas)T.Stage.Canvas;
        AddCamera("world", 0, "Default");
    }

    private Camera AddCamera(string name, int depth, string layers)
    {
        var c = T.Stage.NewNode(name).Add<Camera>();
        // Stands back from the pictures, which lie at z 0.
        c.Node.LocalPosition = new(0, 0, -20);
        (c.Depth, c.Shows) = (depth, layers);
        return c;
    }

    /// <summary>
    /// Node and picture share one name, so the drawing order can be read as a list of node names.
    /// The flag chooses between a widget and a sprite in the world.
    /// </summary>
    private static Node Picture(Node parent, string name, bool widget)
    {
        var n = parent.AddChild(name);
        if (widget) n.Add<UITexture>().MainTexture = RecordingCanvas.Picture(name);
        else n.Add<WorldSprite>().Picture = RecordingCanvas.Picture(name);
        return n;
    }

    private string Draw()
    {
        T.Step();
        // Quads from earlier draws are dropped, so index 0 is the first one of this draw.
        _canvas.Quads.Clear();
        T.Stage.Draw();
        return _canvas.Order;
    }

    [Fact]
    public void What_is_pinned_to_the_windows_edge_stays_there_in_every_shape_and_is_touched_there()
    {
        var window = AddPanel(Root, "bars", 1).AddChild("window");
        window.Add<UIWidget>();
        window.Add<UIWindowRect>();
        window.Add<UIFlow>();
        var corner = Add(window, "corner");
        (UIRect.Of(corner)!.Slot.Right, UIRect.Of(corner)!.Slot.Bottom) = (0, 0);
        Picture(corner, "picture", true);
        int clicks = 0;
        corner.Add<UIButton>().Click.Add(() => clicks++);
        // The first two cases add room at the sides and then above and below; the last goes back
        // to the plain shape.
        foreach (var (x, y) in ((int, int)[])[(320, 0), (0, 180), (0, 0)])
        {
            _canvas.ShowBeside(x, y);
            T.Step();
            Assert.Equal("picture", Draw());
            // The picture is 100 wide and high and ends at the window's corner. With 320 more at
            // the side its left edge is at 1920 + 320 - 100 = 2140.
            Assert.Equal((1820 + x, 980 + y), (_canvas.Quads[0].A.X, _canvas.Quads[0].A.Y));
            // The middle of the same picture in the other count: 1870 - 960 = 910, and 540 - 1030
            // = -490.
            Tap(910 + x, -490 - y);
        }
        Assert.Equal(3, clicks);
    }

    /// <summary>A task bar over a building: seen by the world's camera at a hundredth of its size, touchable, found by a pointer on the screen.</summary>
    [Fact]
    public void Widgets_in_the_world_are_seen_and_touched_through_its_camera()
    {
        var building = T.Stage.NewNode("building");
        building.LocalPosition = new(2, 1, 0);
        Picture(building, "house", false).Get<WorldSprite>()!.SortingOrder = 20;
        var group = building.AddChild("widgets");
        // One unit in the world covers 100 pixels, so at this scale a widget unit is one pixel
        // again.
        group.LocalScale = new(0.01f, 0.01f, 0);
        group.Add<UIPanel>().SortingOrder = 1000;
        var bar = Picture(group, "bar", true);
        bar.Add<UITouchArea>();
        int clicks = 0;
        bar.Add<UIButton>().Click.Add(() => clicks++);
        Assert.Equal("house bar", Draw());
        // The building is 200 right of and 100 above the middle, so the bar's corner is at 960 +
        // 200 - 50 = 1110 and 540 - 100 - 50 = 390.
        Assert.Equal((1110, 390), (_canvas.Quads[1].A.X, _canvas.Quads[1].A.Y));
        Tap(200, 100);
        Assert.Equal(1, clicks);

        var pointer = Root.AddChild("pointer");
        var anchor = pointer.Add<UIAnchor>();
        (anchor.Container, anchor.Side, anchor.PixelOffset) = (bar, UIPivot.Top, new(0, 10));
        T.Step(2);
        // The bar's middle is at 100, its top 50 higher, and the offset adds 10, which makes 160.
        Assert.Equal(new Vector3(200, 160, 0), pointer.LocalPosition);
        building.LocalPosition = default;
        T.Step();
        // The pointer lives under the widget root and not under the building, yet follows it
        // within one step.
        Assert.Equal(new Vector3(0, 60, 0), pointer.LocalPosition);
    }

    [Fact]
    public void What_points_at_a_picture_touches_what_is_painted()
    {
        var house = T.Stage.NewNode("house").Add<WorldSprite>();
        var whole = RecordingCanvas.Picture("house");
        // Painted is only the lower half.
        house.Picture = new()
        {
            Name = "house", Texture = whole.Texture, Size = whole.Size, Origin = whole.Size / 2, Offset = new(0, whole.Size.Y / 2),
            Source = new(0, 0, (int)whole.Size.X, (int)whole.Size.Y / 2),
        };
        var pointer = Root.AddChild("pointer");
        (pointer.Add<UIAnchor>().Container, pointer.Get<UIAnchor>()!.Side) = (house.Node, UIPivot.Top);
        T.Step(2);
        // The painted half ends at the picture's middle, which is the node's own place. Going by
        // the whole size would put the pointer half a picture higher.
        Assert.Equal(Vector3.Zero, pointer.LocalPosition);
    }

    /// <summary>What a tutorial puts on a later camera's layer, widget or building, comes in front of its backdrop and takes the touch.</summary>
    [Fact]
    public void Layers_of_later_cameras_come_in_front()
    {
        AddCamera("raised", 200, "Raised");
        var building = Picture(T.Stage.NewNode("town"), "building", false);
        var bar = AddPanel(Root, "bar", 5);
        var button = Picture(bar, "button", true);
        string hit = "";
        UIEvents.Of(button).Click += _ => hit = "button";
        var backdrop = AddPanel(Root, "overlay", 100_000);
        UIEvents.Of(Picture(backdrop, "backdrop", true)).Click += _ => hit = "backdrop";
        // The building belongs to the world camera and comes first; the two widgets follow by
        // their panels' depth, 5 before 100,000.
        Assert.Equal("building button backdrop", Draw());
        Tap(0, 0);
        Assert.Equal("backdrop", hit);
        // Only the layer changes, and this alone lifts the building over the backdrop, as the
        // camera that shows it has the greater depth.
        building.SetLayer(Layers.Number("Raised"));
        Assert.Equal("button backdrop building", Draw());
        // A picture in the world takes touches through a collider, here one unit wide and high.
        building.Add<BoxCollider>().Size = new(1, 1, 0);
        building.Add<TouchSprite>().Click.Add(() => hit = "building");
        T.Step();
        Tap(0, 0);
        Assert.Equal("building", hit);
        bar.SetLayer(Layers.Number("Raised"));
        // Both are now on the raised layer, and the widget is drawn after the building and gets
        // the touch.
        Assert.Equal("backdrop building button", Draw());
        Tap(0, 0);
        Assert.Equal("button", hit);
    }
}
