/*
 * Gives the world tests their stage, a camera, a quick way to make sprites and comparisons with a
 * tolerance. xUnit creates the class anew for each test case, so no scene carries over to the
 * next.
 */
namespace Tests.World;

/// <summary>A stage with a camera at (0, 0, -10) that shows 10.8 units in height, so a unit is 100 screen points.</summary>
public abstract class WorldTest
{
    protected RecordingCanvas Canvas { get; } = new();
    protected TestStage Test { get; }
    protected Stage Stage => Test.Stage;
    protected Camera Camera { get; }

    protected WorldTest()
    {
        Test = new(Canvas);
        var n = Stage.NewNode("Camera");
        n.LocalPosition = new(0, 0, -10);
        Camera = n.Add<Camera>();
    }

    protected WorldSprite Sprite(string name, float x = 0, float y = 0, float z = 0, Node? parent = null)
    {
        var n = Stage.NewNode(name, parent);
        n.LocalPosition = new(x, y, z);
        var s = n.Add<WorldSprite>();
        s.Picture = RecordingCanvas.Picture(name);
        return s;
    }

    /// <summary>
    /// Draws one frame and returns the names in drawing order. The old quads are cleared first, so
    /// indexes into Canvas.Quads refer to this frame only.
    /// </summary>
    protected string Draw()
    {
        Canvas.Quads.Clear();
        Stage.Draw();
        return Canvas.Order;
    }

    /// <summary>
    /// The tolerance applies to the distance between the points, not to each coordinate.
    /// </summary>
    protected static void Near(Vector3 expected, Vector3 actual, float by = 0.001f) =>
        Assert.True(Vector3.Distance(expected, actual) <= by, $"expected {expected}, got {actual}");

    protected static void Near(Vector2 expected, Vector2 actual, float by = 0.01f) => Near(new(expected, 0), new Vector3(actual, 0), by);
}
