/*
 * Checks the number helpers for curves, damped movement and random draws by their end points and
 * limits.
 */
namespace Tests.Core;

public class NumbersTests
{
    [Fact]
    public void A_curve_passes_through_its_keys_and_may_overshoot()
    {
        var curve = Ease.Curve((0, 0, 0, 1), (0.7f, 1.2f, 1, 1), (1, 1, 1, 0));
        // Before the first key and after the last one the end values hold: -1 gives 0 and 2 gives
        // 1.
        Assert.Equal([0, 1.2f, 1, 0, 1], new[] { 0, 0.7f, 1, -1, 2 }.Select(t => MathF.Round(curve(t), 4)));
        Assert.True(curve(0.8f) > 1);
    }

    [Fact]
    public void Smooth_movement_arrives_without_overshoot_and_keeps_its_limit()
    {
        float at = 0, speed = 0, fastest = 0;
        for (int i = 0; i < 200; i++)
        {
            float before = at;
            at = Ease.SmoothDamp(at, 10, ref speed, 0.15f, 0.02f, 20);
            fastest = MathF.Max(fastest, (at - before) / 0.02f);
            // Going backwards fails here as well as passing 10.
            Assert.InRange(at, before, 10);
        }
        Assert.Equal(10, at, 3);
        Assert.InRange(fastest, 15, 20.01f);
        Assert.Equal(default, Ease.Unit(Vector3.Zero));
    }

    [Fact]
    public void Lots_reach_both_ends_and_stay_inside()
    {
        var random = new Random(3);
        Assert.Equal([2, 3, 4], Enumerable.Range(0, 100).Select(_ => random.Inclusive(2, 4)).Distinct().Order());
        var points = Enumerable.Range(0, 400).Select(_ => random.InDisc().Length()).ToArray();
        // Points spread evenly over the area put three quarters, about 300 of 400, beyond radius
        // 0.5; an evenly drawn radius would give about 200.
        Assert.True(points.Max() <= 1 && points.Count(r => r > 0.5f) is > 250 and < 350);
    }
}
