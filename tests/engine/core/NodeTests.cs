/*
 * Pins down how nodes place themselves under a parent, read angles back and are searched by name.
 * Each test builds its own small tree on the stage that a TestStage supplies. Places are compared
 * through Near, which allows 0.001 of rounding.
 */
namespace Tests.Core;

public class NodeTests
{
    private readonly Stage _stage = new TestStage().Stage;

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.001f, $"expected {expected}, got {actual}");

    [Fact]
    public void Re_parenting_keeps_the_local_or_the_world_place()
    {
        // The parent doubles and turns by 90 degrees, so local (1, 0, 0) becomes (2, 0, 0), then
        // (0, 2, 0), and lands at (10, 2, 0).
        var parent = _stage.NewNode("parent");
        parent.LocalPosition = new(10, 0, 0);
        parent.LocalScale = new(2, 2, 1);
        parent.LocalAngles = new(0, 0, 90);
        var local = _stage.NewNode("local");
        var world = _stage.NewNode("world");
        local.LocalPosition = world.LocalPosition = new(1, 0, 0);
        local.SetParent(parent, false);
        world.SetParent(parent, true);
        Near(new(10, 2, 0), local.Position);
        Near(new(1, 0, 0), world.Position);
        Near(Vector3.One, world.WorldScale);
        Near(default, world.Angles);
        world.Position = new(10, 4, 0);
        // Backwards: (10, 4, 0) less the parent's place is (0, 4, 0), turned back (4, 0, 0),
        // halved (2, 0, 0).
        Near(new(2, 0, 0), world.LocalPosition);
        parent.LocalPosition = default;
        Near(new(0, 4, 0), world.Position);
    }

    [Fact]
    public void Angles_read_back_and_flat_objects_still_have_a_place()
    {
        var n = _stage.NewNode("a");
        foreach (var angles in new Vector3[] { new(0, 0, 90), new(0, 180, 0), new(30, 40, 50), new(0, 0, 270) })
        {
            n.LocalAngles = angles;
            Near(angles, n.LocalAngles);
        }
        n.LocalAngles = default;
        n.LocalScale = new(2, 1, 0);
        var child = n.AddChild("b");
        child.Position = new(4, 1, 7);
        // A depth scale of 0 can't be undone by dividing, so the 7 is lost and 0 comes back.
        Near(new(2, 1, 0), child.LocalPosition);
        Near(new(4, 1, 0), child.Position);
    }

    [Fact]
    public void Searches_go_depth_first_by_exact_name_and_child_order_can_be_set()
    {
        var top = _stage.NewNode("top");
        var first = top.AddChild("btnSlavelabor ");
        var deep = first.AddChild("x");
        var second = top.AddChild("x");
        Assert.Null(top.Find("btnSlavelabor"));
        // The deep x lies under the first child and is met before the direct child x, while Find
        // looks at direct children or along a path.
        Assert.Same(deep, top.FindDeep("x"));
        Assert.Same(second, top.Find("x"));
        Assert.Same(deep, top.Find("btnSlavelabor /x"));
        second.Index = 0;
        Assert.Equal([second, first], top.Children);
        second.Active = false;
        Assert.Same(deep, _stage.Find("x"));
        second.Add<Noted>();
        Assert.Null(top.GetInChildren<Noted>());
        Assert.NotNull(top.GetInChildren<Noted>(true));
        Assert.NotNull(second.GetInParents<Noted>());
    }
}
