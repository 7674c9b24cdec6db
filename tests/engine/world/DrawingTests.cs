/*
 * Checks what the stage hands to the canvas: in which order things are drawn, what is left out,
 * and where the corners and texture coordinates of sprites and lines fall. Most tests build a
 * small scene, call Draw() and read either the names it returns or the recorded quads. Draw()
 * empties the recording first, so a scene can be changed and drawn again within one test. World
 * texts are only measured, without drawing.
 */
namespace Tests.World;

public class DrawingTests : WorldTest
{
    [Fact]
    public void Sorting_layer_then_order_then_queue_then_depth_then_tree()
    {
        var a = Sprite("a");
        var b = Sprite("b");
        var c = Sprite("c", z: 1);
        var group = Stage.NewNode("group");
        var d = Sprite("d", parent: group);
        // c is farther away and so comes first; the others are equally deep and follow the tree.
        Assert.Equal("c a b d", Draw());
        a.Node.Index = 0;
        group.SetParent(a.Node, true);
        // As a child of a, the group brings d along in front of b.
        Assert.Equal("c a d b", Draw());
        b.RenderQueue = 2000;
        Assert.Equal("b c a d", Draw());
        c.SortingOrder = 1;
        a.SortingOrder = -1;
        // The order outranks the queue: a with -1 now precedes b, whose queue of 2000 still puts
        // it before d.
        Assert.Equal("a b d c", Draw());
        b.SortingLayer = "tkui";
        d.SortingLayer = "LevelBackGround";
        d.SortingOrder = 1000;
        // The layer outranks everything else: d is drawn first in spite of its order of 1000.
        Assert.Equal("d a c b", Draw());
        Renderer.RaiseOrder(a.Node, 10);
        // Raising works on the whole tree below the node and adds to what is there: -1 becomes 9,
        // and 1000 becomes 1010.
        Assert.Equal((9, 1010), (a.SortingOrder, d.SortingOrder));
    }

    [Fact]
    public void Hidden_switched_off_destroyed_and_distant_things_are_not_drawn()
    {
        var a = Sprite("a");
        var b = Sprite("b");
        var c = Sprite("c");
        // The view ends at x 9.6, so 11 is outside it, and z -20 lies behind the camera at -10.
        Sprite("far", x: 11);
        Sprite("behind", z: -20);
        // A depth of zero still leaves a face to draw, whereas a scale of zero in all directions
        // leaves nothing.
        Sprite("flat").Node.LocalScale = new(1, 1, 0);
        Sprite("none").Node.LocalScale = default;
        Assert.Equal("a b c flat", Draw());
        a.Enabled = false;
        b.Node.Active = false;
        c.Node.Destroy();
        Assert.Equal("flat", Draw());
        a.Enabled = true;
        Assert.Equal("a flat", Draw());
    }

    [Fact]
    public void Cameras_draw_their_layers_by_depth()
    {
        int ui = Layers.Number("ItemGet UI");
        Sprite("a").Node.Layer = ui;
        Sprite("b");
        var over = Stage.NewNode("over").Add<Camera>();
        over.Node.LocalPosition = new(0, 0, -10);
        over.Shows = "ItemGet UI";
        over.Depth = 5;
        // The first camera gives up the layer that the second one shows; otherwise a would be
        // drawn by both.
        Camera.Mask = ~over.Mask;
        Assert.Equal("b a", Draw());
        over.Depth = -5;
        Assert.Equal("a b", Draw());
        Assert.Same(over, Stage.World.CameraFor(ui));
        Assert.Equal("ItemGet UI", over.Shows);
        Camera.Node.Tag = "MainCamera";
        Assert.Same(Camera, Stage.World.MainCamera);
    }

    [Fact]
    public void A_sprite_lands_where_its_origin_scale_flip_and_turn_say()
    {
        // World (1, 1) is canvas point (1060, 440): 100 right of the middle and 100 above it.
        var s = Sprite("a", x: 1, y: 1);
        s.Picture = new()
        {
            Name = "a", Texture = s.Picture!.Texture, Source = new(10, 20, 50, 40), Size = new(100, 100), Offset = new(30, 50), Origin = new(50, 100),
        };
        Draw();
        var q = Canvas.Quads[0];
        // Origin at the middle of the foot: the trimmed part begins 20 left of it and 50 above it.
        Assert.Equal(new Corner(1060 - 20, 440 - 50, 0.1f, 0.2f), q.A);
        // The far corner follows from the source's size of 50 by 40: -20 + 50 = 30 across and -50
        // + 40 = -10 down.
        Near(new Vector2(1060 + 30, 440 - 10), new Vector2(q.D.X, q.D.Y));
        // The bounds take the full size of 100 by 100, not the trimmed part, so the middle is half
        // a unit above the foot.
        Near(new Vector3(0, 0.5f, 0), s.LocalBounds.Centre);
        Near(new Vector3(1, 1.5f, 0), s.Bounds.Centre);

        s.FlipX = true;
        s.Scale = new(2, 1);
        Draw();
        // Flipping turns 20 left into 20 right, and the doubled width makes that 40.
        Near(new Vector2(1060 + 40, 390), new Vector2(Canvas.Quads[0].A.X, Canvas.Quads[0].A.Y));
        Near(new Vector3(2, 1, 0), s.LocalBounds.Size);

        s.FlipX = false;
        s.Scale = Vector2.One;
        s.Node.LocalAngles = new(0, 0, 90);
        Draw();
        // A quarter turn anticlockwise takes the corner from 20 left and 50 up to 50 left and 20
        // down.
        Near(new Vector2(1060 - 50, 440 + 20), new Vector2(Canvas.Quads[0].A.X, Canvas.Quads[0].A.Y));
    }

    [Fact]
    public void A_repeating_ground_keeps_its_grain_over_any_area()
    {
        var s = Sprite("ground");
        s.Picture = RecordingCanvas.Picture("ground", 256, 256, repeats: true);
        s.Area = new(10.24f, 5.12f);
        s.Shift = new(0.5f, 0);
        Draw();
        // 256 points are 2.56 units, so the area holds 4 by 2 pictures; the shift moves both ends
        // by half a picture.
        Assert.Equal((0.5f, 0f, 4.5f, 2f), (Canvas.Quads[0].A.U, Canvas.Quads[0].A.V, Canvas.Quads[0].D.U, Canvas.Quads[0].D.V));
        Near(new Vector3(10.24f, 5.12f, 0), s.LocalBounds.Size);
    }

    [Fact]
    public void A_falling_offset_moves_the_prints_towards_the_end_of_a_line()
    {
        var line = Stage.NewNode("line").Add<LineStrip>();
        line.SetPoints(new(0, 0, 0), new(4, 0, 0));
        line.TextureScale = new(8, 1);
        line.TextureOffset = new(-0.25f, 0);
        Draw();
        var q = Canvas.Quads.Single();
        // The print that began at the start (u = 1 is u = 0) now lies a quarter picture on.
        Assert.Equal(0.75f, q.A.U, 4);
        Assert.Equal(8.75f, q.C.U, 4);
        // C lies at the end of the line and A at its start, which gives the two u values above
        // their direction.
        Assert.True(q.C.X > q.A.X);

        line.EndColour = Colour.Clear;
        Draw();
        Assert.True(Canvas.Quads[0].Tint.Colour.A > 0.9f && Canvas.Quads[^1].Tint.Colour.A < 0.1f);
        // The fading line needs more than one quad, and each must begin where the last ended, or
        // gaps would show.
        Near(new Vector2(Canvas.Quads[0].C.X, Canvas.Quads[0].C.Y), new Vector2(Canvas.Quads[1].A.X, Canvas.Quads[1].A.Y));

        // A march that turns home draws its line anew.
        float wide = Canvas.Quads[0].B.Y - Canvas.Quads[0].A.Y, end = Canvas.Quads[^1].C.X;
        line.Width *= 2;
        line.SetPoints(new(0, 0, 0), new(2, 0, 0));
        Draw();
        Assert.Equal(2 * wide, Canvas.Quads[0].B.Y - Canvas.Quads[0].A.Y, 3);
        Assert.True(Canvas.Quads[^1].C.X < end);
    }

    [Fact]
    public void World_texts_measure_at_once_and_know_their_tags()
    {
        WorldText Text(string text)
        {
            var t = Stage.NewNode("text").Add<WorldText>();
            t.Text = text;
            return t;
        }
        float plain = Text("Lv.12").Width;
        Assert.True(plain > 0.3f);
        // Colour tags take no room, while the size tag below halves the width.
        Assert.Equal(plain, Text("<#f0f0b3>Lv.12</color>").Width, 4);
        Assert.InRange(Text("<size=50%>Lv.12</size>").Width, plain * 0.45f, plain * 0.55f);
        // Square brackets are plain letters to a world text: 11 characters are measured instead of
        // 5.
        Assert.True(Text("[s]Lv.12[-]").Width > plain * 1.3f);
        // A lone < and a closing tag without an opening one must still give a width.
        Assert.True(Text("1 < 2 </b>").Width > 0);
    }
}
