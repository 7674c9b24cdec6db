/*
 * Checks the way troops are drawn on and where they are on it at a given time. Find makes the way,
 * Round smooths it in place, and MarchRoute turns time into distance gone and that distance into a
 * place and a direction.
 */
using Tavrin;

namespace Tests.Client;

/// <summary>The ways that troops are drawn on.</summary>
public class MarchWayTests
{
    /// <summary>A pond that lies across the straight way.</summary>
    private static readonly Vector2 s_pond = new(10, 0.3f);

    private static float Pond(Vector2 place) => Vector2.Distance(MarchWay.ToGround(place), MarchWay.ToGround(s_pond)) < 1.8f ? 14 : 0;

    [Fact]
    public void Troops_go_straight_over_open_land_and_around_a_pond()
    {
        Vector2 from = default, to = new(20, 4);
        Assert.Equal([from, to], MarchWay.Find(from, to, static _ => 0));

        var way = MarchWay.Find(from, new(20, 0), Pond);
        MarchWay.Round(way);
        Assert.Equal((from, new(20, 0)), (way[0], way[^1]));
        var route = new MarchRoute(way, 0, 0, 100);
        Assert.InRange(route.Length, 20.01f, 23);
        for (float gone = 0; gone < route.Length; gone += 0.1f) Assert.Equal(0, Pond(route.At(gone).Place));
        // Where there is no way around, they go through.
        Assert.InRange(new MarchRoute(MarchWay.Find(from, to, static place => place.X is > 9 and < 11 ? 14 : 0), 0, 0, 1).Length, 20, 22);
    }

    [Fact]
    public void They_arrive_on_the_second_and_stop_before_the_enemy()
    {
        // The way is 6 + 8 = 14 long and ends 2 short, at 12. Half of that, 6, is already gone at
        // 100, so 150 gives 9: the first leg and 3 of the second. After 200 it stays at 12.
        var route = new MarchRoute([default, new(6, 0), new(6, 8)], 0.5f, 100, 200);
        Assert.Equal((6, 9, 12), (route.Gone(100, 2), route.Gone(150, 2), route.Gone(300, 2)));
        Assert.Equal((new Vector2(6, 3), new Vector2(0, 1)), route.At(9));
        Assert.Equal((false, true), (route.IsOver(199.9), route.IsOver(200)));
    }
}
