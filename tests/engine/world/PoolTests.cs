/*
 * Follows copies of one kind through a pool: made ahead, handed out, taken back, handed out again
 * and at last destroyed with the pool. The maker counts its calls, and the notes show how often a
 * copy started.
 */
namespace Tests.World;

public class PoolTests : WorldTest
{
    [Fact]
    public void Copies_come_back_and_start_only_once()
    {
        var pools = new Pools();
        var pool = pools.Create("ObjectPool_KINGDOM", Stage.NewNode("Pool"));
        var notes = new List<string>();
        int made = 0;
        pool.Add("Castle", () =>
        {
            var n = Stage.NewNode("Castle(Clone)");
            Core.Noted.On(n, $"{++made}", notes);
            return n;
        }, 2);
        Assert.Equal(2, made);
        var parent = Stage.NewNode("map");
        parent.LocalPosition = new(5, 0, 0);

        var a = pool.Spawn("Castle", parent, new(1, 2, 3), new(0, 0, 90))!;
        Near(new Vector3(1, 2, 3), a.Position);
        Near(new Vector3(0, 0, 90), a.Angles);
        var late = pool.Spawn("Castle", parent, default, default, late: true)!;
        Assert.True(a.Active && !late.Active);
        Assert.NotNull(pool.Spawn("Castle", null, default, default));
        // Two copies were made ahead, so only the third Spawn calls the maker.
        Assert.Equal(3, made);
        Assert.Null(pool.Spawn("", parent, default, default));

        Test.Step();
        Assert.True(pool.Despawn(a));
        // A second return is refused; otherwise the same copy could be listed as free twice.
        Assert.False(pool.Despawn(a));
        Assert.Same(pool.Group, a.Parent);
        Assert.Same(a, pool.Spawn("Castle", parent, default, default));
        Test.Step();
        // Its second time out must not start it again, so there is only one such note.
        Assert.Single(notes, a.Get<Core.Noted>()!.Id + "start");

        // One that was destroyed outside is never handed out again.
        pool.DespawnAll();
        Assert.Equal(0, pool.Out);
        a.Destroy();
        Assert.NotSame(a, pool.Spawn("Castle", parent, default, default));
        pools.Destroy("ObjectPool_KINGDOM");
        Assert.Null(pools.Find("ObjectPool_KINGDOM"));
        // Destroying the pool also removes the copy that is still out under the map.
        Assert.Empty(parent.Children);
    }
}
