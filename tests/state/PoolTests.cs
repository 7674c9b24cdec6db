/*
 * Checks that map objects are created ahead of use, given back to their pool and handed out again,
 * and that names without a template give nothing.
 */
using System.Text;
using Tavrin;
using Tests.Journeys;

namespace Tests.State;

[Collection(Journey.OneAtATime)]
public class PoolTests
{
    [Fact]
    public void Objects_of_the_map_are_made_in_advance_and_handed_out_again()
    {
        using var own = new PlayerState();
        own.Stage.Assets.Add(ResourceManager.FieldObjects, Bundle.Open(Bundle.Write([(AssetKind.Template, "fo_301", Encoding.UTF8.GetBytes("fo_301\n"))])));
        own.Player.InitFieldObjectPool();
        // The second call must not build another pool or double the twenty objects.
        own.Player.InitFieldObjectPool();
        var pools = Assert.Single(own.Stage.FindAll<ObjectPools>());
        Assert.Equal(20, Assert.Single(pools.Node.Children).Children.Count);

        var place = new Vector3(3, 4, 0);
        var mine = pools.SpawnObject("fo_301", DataManager.fieldWrapResoures, place, default, 301)!;
        Assert.True(mine.ActiveInTree);
        Assert.Equal(place, mine.Position);
        pools.DespawnAll();
        // Getting the same instance back proves reuse; a fresh object would fail here.
        Assert.Same(mine, pools.SpawnObject("fo_301", null, default, default, 301));
        // Neither a name without a template nor a blank one may throw.
        Assert.Null(pools.SpawnObject("fo_801", null, default, default, 801));
        Assert.Null(pools.SpawnObject(" ", null, default, default, 301));
        own.Screen.Step();
    }
}
