/*
 * Lets walkers go along short paths at speed 1 and compares their rounded x after each second with
 * a string of expected places. Walk lays the waypoints on the x axis and starts the walker;
 * Seconds then moves the stage on, 50 steps to a second, so a second call continues where the
 * first one stopped. Other tests check clip codes, the points of curves and the crowd of the town
 * template.
 */
using Tavrin.Waypoints;
using Path = Tavrin.Waypoints.Path;

namespace Tests.Dominion;

public class WalkerTests
{
    private readonly TestStage _test = new();

    private WaypointsMover Walk(LoopType loop, bool closed, params (float X, float Delay)[] places)
    {
        var path = _test.Stage.NewNode("path").Add<Path>();
        path.IsClosed = closed;
        foreach (var (x, delay) in places)
        {
            var waypoint = path.Node.AddChild("waypoint");
            waypoint.Position = new(x, 0, 0);
            if (delay > 0) waypoint.Add<DelayWaypoint>().Delay = delay;
            path.Waypoints.Add(waypoint);
        }
        var mover = _test.Stage.NewNode("walker").Add<WaypointsMover>();
        (mover.LoopType, mover.Speed) = (loop, 1);
        mover.Go(path);
        _test.Step();
        return mover;
    }

    /// <summary>Where the walker is after each second.</summary>
    private string Seconds(WaypointsMover mover, int count) => string.Join(' ', Enumerable.Range(0, count).Select(_ =>
    {
        _test.Step(50);
        return MathF.Round(mover.Node.Position.X).ToString();
    }));

    /// <summary>
    /// A looped walker on an open path jumps from 2 back to 0, so a second later he is at 1; only
    /// the fourth sample tells him from one who turns back. The delay of 2 seconds at x = 1 holds
    /// the last walker there for the second and third sample.
    /// </summary>
    [Fact]
    public void Walkers_loop_turn_back_or_stop()
    {
        Assert.Equal("1 2 1 2 1", Seconds(Walk(LoopType.Looped, false, (0, 0), (1, 0), (2, 0)), 5));
        Assert.Equal("1 2 1 0 1", Seconds(Walk(LoopType.PingPong, false, (0, 0), (1, 0), (2, 0)), 5));
        Assert.Equal("1 2 2 2", Seconds(Walk(LoopType.OneWay, false, (0, 0), (1, 0), (2, 0)), 4));
        Assert.Equal("1 1 1 2", Seconds(Walk(LoopType.OneWay, false, (0, 0), (1, 2), (2, 0)), 4));
    }

    [Theory]
    [InlineData(LoopType.OneWay, false, "1 2 2"), InlineData(LoopType.OneWay, true, "1 2 1"), InlineData(LoopType.PingPong, false, "1 2 1")]
    public void Whoever_sets_out_again_goes_the_same_way(LoopType loop, bool closed, string way)
    {
        var mover = Walk(loop, closed, (0, 0), (1, 0), (2, 0));
        Assert.Equal(way, Seconds(mover, 3));
        _test.Step(100);
        // Go starts from the first waypoint wherever he is now: after five seconds the one who
        // turns back is at 1, not at 0.
        mover.Go(mover.Path!);
        Assert.Equal(way, Seconds(mover, 3));
        if (loop != LoopType.OneWay) return;
        // As soon as he has arrived.
        mover.OneWayFinished += (_, _) => mover.Go(mover.Path!);
        mover.Go(mover.Path!);
        // An open way of 2 takes 100 steps and a closed one of 4 takes 200; the one step more lets
        // him arrive, so that the handler sends him off again.
        _test.Step(closed ? 201 : 101);
        Assert.Equal("1 2", Seconds(mover, 2));
    }

    [Fact]
    public void Two_waypoints_in_one_place_and_a_speed_of_0_lose_nobody()
    {
        // Zero, negative and NaN speeds leave the old speed of 1 in place, and the leg of no
        // length costs no time.
        var mover = Walk(LoopType.PingPong, false, (0, 0), (0, 0), (2, 0));
        mover.Speed = 0;
        mover.Speed = -1;
        mover.Speed = float.NaN;
        Assert.Equal("1 2 1 0", Seconds(mover, 4));
    }

    [Fact]
    public void A_new_speed_and_a_pause_keep_the_way_already_walked()
    {
        // Five seconds at speed 1 and one at speed 2 make 7. After the pause he goes on to 9, and
        // the next second would take him to 11 but for the end at 10.
        var mover = Walk(LoopType.OneWay, false, (0, 0), (10, 0));
        _test.Step(250);
        mover.Speed = 2;
        Assert.Equal("7", Seconds(mover, 1));
        mover.Pause();
        Assert.Equal("7 7", Seconds(mover, 2));
        mover.Resume();
        Assert.Equal("9 10 10", Seconds(mover, 3));
    }

    [Theory]
    [InlineData(23, "RR"), InlineData(23.5f, "BR"), InlineData(90, "BB"), InlineData(-45, "FR"), InlineData(270, "FF"), InlineData(340, "RR")]
    public void Directions_have_their_clips(float angle, string code) => Assert.Equal(code, PersonMover.DirectionCode(angle));

    [Fact]
    public void Curves_begin_and_end_in_their_waypoints()
    {
        // The third argument is the end of the curve, and 25 pieces have 26 points. Two such
        // curves share the middle waypoint, hence the 51 below.
        var lines = BezierApproximation.GetLines(default, new(1, 1, 0), new(4, 0, 0), new(3, 1, 0), 25);
        Assert.Equal((26, default, new Vector3(4, 0, 0)), (lines.Count, lines[0], lines[^1]));
        var mover = Walk(LoopType.PingPong, false, (0, 0), (1, 0), (2, 0));
        var path = mover.Path!;
        for (int i = 0; i < 3; i++) path.BezierPoints.Add(new(-0.3f, 0.2f, 0));
        path.IsCurved = true;
        Assert.Equal(51, path.GetPoints().Count);
        mover.Run();
        _test.Step(500);
        Assert.InRange(mover.Node.Position.X, -0.1f, 2.1f);
    }

    [Fact]
    public void Nobody_in_town_walks_into_another()
    {
        TemplateStore.Know(typeof(PersonMover).Assembly);
        _test.Stage.Templates.ReadFrom(System.IO.Path.Combine(new Bake.Repository().Root, "content/templates"));
        var people = _test.Stage.Templates.Create("TownWalkers")!.GetAllInChildren<PersonMover>();
        Assert.True(people.Count > 20);
        int touching = 0, moved = 0;
        for (int second = 0; second < 240; second++)
        {
            var before = people.ConvertAll(p => p.Node.Position);
            _test.Step(50);
            moved += people.Where((p, i) => p.Node.Position != before[i]).Count();
            // Doubling y makes the space around a person an ellipse, 0.2 to the side and 0.1 up
            // and down. With j below i, a pair is counted once a second.
            for (int i = 0; i < people.Count; i++)
                for (int j = 0; j < i; j++)
                    if (people[i].IsAbout && people[j].IsAbout && ((people[i].Node.Position - people[j].Node.Position) * new Vector3(1, 2, 0)).Length() < 0.2f)
                        touching++;
        }
        // Now and then two brush past each other, and nobody is stuck.
        Assert.True(touching < 60, $"{touching} times somebody stood in somebody else");
        Assert.True(moved > 240 * people.Count * 0.75f, $"only {moved} steps");
    }
}
