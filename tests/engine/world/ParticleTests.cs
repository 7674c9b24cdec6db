/*
 * Checks particle systems over simulated frames: a single burst that ends and clears its node
 * away, and a steady flow whose count, size and colour can be set for a whole tree.
 */
namespace Tests.World;

public class ParticleTests : WorldTest
{
    [Fact]
    public void A_burst_flies_fades_and_removes_itself()
    {
        var effect = Stage.NewNode("fx");
        var p = effect.AddChild("sparks").Add<ParticleSystem>();
        (p.Loops, p.Duration, p.Rate, p.Burst, p.Life, p.Gravity) = (false, 0.1f, 0, 20, new(0.5f, 1), -1);
        effect.Add<ParticleAutoDestroy>();
        Test.Step(2);
        Assert.Equal(20, p.Count);
        Test.Step(10);
        Assert.True(p.LocalBounds.Centre.Y > 0.05f);
        Test.Step(60);
        // The remover sits on the parent and the particles on the child, so it must look below
        // itself before it destroys the effect.
        Assert.False(effect.Alive());
    }

    [Fact]
    public void A_looping_effect_keeps_its_number_and_scales_as_a_whole()
    {
        var effect = Stage.NewNode("fx");
        var p = effect.Add<ParticleSystem>();
        (p.Rate, p.Life, p.Spread) = (50, new(1, 1), 0);
        var part = effect.AddChild("smoke");
        part.LocalPosition = new(2, 0, 0);
        part.Add<ParticleSystem>();
        Test.Step(200);
        // Fifty a second, living one second each, settle at about 50.
        Assert.InRange(p.Count, 48, 52);
        float height = p.LocalBounds.Size.Y;
        ParticleSystem.ScaleTree(effect, 1.5f);
        Assert.Equal(height * 1.5f, p.LocalBounds.Size.Y, 3);
        // Scaling also moves the children: 2 * 1.5 = 3.
        Assert.Equal(3, part.LocalPosition.X, 3);
        ParticleSystem.SetStartColour(effect, Colour.White.Fade(30 / 255f));
        Assert.Equal(30 / 255f, part.Get<ParticleSystem>()!.StartColour.A);
    }
}
