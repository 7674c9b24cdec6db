/*
 * Follows scenes through loading, adding and unloading. Define registers a builder by name; Load
 * and Unload only ask for a change, which the next step carries out. Tests therefore step the
 * stage before they look at its roots, and Shown gives these in order as one string.
 */
namespace Tests.Core;

public class SceneTests
{
    private readonly TestStage _t = new();
    private Stage Stage => _t.Stage;

    /// <summary>
    /// Gives every scene one root named after it, so that Shown tells which scenes are there.
    /// </summary>
    private void Define(params string[] names)
    {
        foreach (string name in names) Stage.Scenes.Define(name, s => s.NewNode("in " + name));
    }

    private string Shown => string.Join(", ", Stage.Roots.Select(r => r.Name));

    [Fact]
    public void A_single_load_replaces_every_scene_and_an_additive_one_never_becomes_active()
    {
        Define("title", "dominion", "CloudLoadingIn", "CloudLoadingOut");
        Stage.Scenes.Load("title");
        _t.Step();
        Stage.Scenes.Load("CloudLoadingIn", true);
        _t.Step();
        Assert.Equal("in title, in CloudLoadingIn", Shown);
        Assert.Equal("title", Stage.Scenes.Active!.Name);

        // One frame: the target alone, then the clouds on top of it. Names are looked up without regard to case.
        var load = Stage.Scenes.Load("Dominion");
        Stage.Scenes.Load("CloudLoadingOut", true);
        Assert.False(load.Done);
        _t.Step();
        Assert.True(load.Done);
        Assert.Equal("in dominion, in CloudLoadingOut", Shown);
        Assert.Equal("dominion", Stage.Scenes.Active!.Name);
        Stage.Scenes.Unload("CloudLoadingOut");
        _t.Step();
        Assert.Equal("in dominion", Shown);
        // An unknown name still gives a load object, and the scene that is there stays.
        Assert.NotNull(Stage.Scenes.Load("nowhere"));
        _t.Step();
        Assert.Equal("in dominion", Shown);
    }

    [Fact]
    public void Survivors_stay_with_their_children_and_the_requesters_routine_dies()
    {
        Define("field");
        Stage.Scenes.Define("title", s =>
        {
            // The mark is on a child: keeper outlives its parent, becomes a root and takes Pool
            // along, while group goes with the scene.
            var keeper = s.NewNode("group").AddChild("keeper");
            keeper.AddChild("Pool");
            keeper.Survives = true;
        });
        Stage.Scenes.Load("title");
        _t.Step();
        // This node belongs to what the load replaces, so the routine waiting for that load ends
        // with it and doesn't reach the line after its yield.
        var loader = Noted.On(Stage.NewNode("loader"), "", []);
        bool after = false;
        IEnumerator<Wait> Go()
        {
            yield return Stage.Scenes.Load("field");
            after = true;
        }
        loader.StartRoutine(Go());
        _t.Step(3);
        Assert.Equal("keeper, in field", Shown);
        Assert.NotNull(Stage.Find("Pool"));
        Assert.False(after);
    }

    [Fact]
    public void Everything_of_a_scene_wakes_before_any_of_it_starts_and_old_hooks_end_before()
    {
        var notes = new List<string>();
        Stage.Scenes.Define("one", s => { Noted.On(s.NewNode("a"), "a-", notes); Noted.On(s.NewNode("b"), "b-", notes); });
        Stage.Scenes.Load("one");
        _t.Step(2, 0.001f);
        // Hooks of later frames follow in the same list, so the first six are compared.
        Assert.Equal(["a-wake", "a-enable", "b-wake", "b-enable", "a-start", "b-start"], notes.Take(6));
        notes.Clear();
        // Destroyed for the end of this frame, in which the next scene also comes.
        Stage.Find("a")!.Destroy();
        Stage.Scenes.Load("one");
        _t.Step(1, 0.001f);
        // Node a was destroyed by hand and b is removed by the load; both must be gone before the
        // new a wakes, as both generations write to one list under the same ids.
        Assert.True(notes.IndexOf("a-destroy") < notes.IndexOf("a-wake") && notes.IndexOf("b-destroy") < notes.IndexOf("a-wake"));
    }
}
