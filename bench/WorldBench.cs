/*
 * Measures drawing a world of 3000 sprites when nothing changes, when some move, and when some
 * come and go. Fill builds the scene and draws it once, so the benchmarks start from a settled
 * stage. Change and MapObjects destroy what they add, which keeps the 3000 the same for the next
 * call.
 */
using BenchmarkDotNet.Attributes;
using Engine;

namespace Bench;

/// <summary>What the world costs the drawing thread, without the card's own work.</summary>
[MemoryDiagnoser, ShortRunJob]
public class WorldBench
{
    private readonly Stage _stage = new();
    private readonly Node[] _walkers = new Node[300];
    private readonly Random _random = new(7);
    private Node _map = null!;
    private Picture _picture = null!;

    [GlobalSetup]
    public void Fill()
    {
        _stage.NewNode("Camera").Add<Camera>().Node.LocalPosition = new(0, 0, -20);
        _map = _stage.NewNode("map");
        _picture = new()
        {
            Name = "p", Texture = _stage.Canvas.CreateTexture(1024, 1024, []), Source = new(0, 0, 96, 96), Size = new(96, 96), Origin = new(48, 48),
        };
        for (int i = 0; i < 3000; i++)
        {
            var n = Add(_map);
            if (i < _walkers.Length) _walkers[i] = n;
        }
        _stage.Step(0.016f);
        _stage.Draw();
    }

    private Node Add(Node parent)
    {
        var n = parent.AddChild("sprite");
        float y = _random.NextSingle() * 10 - 5;
        // Depth follows height: with the camera at -20, a sprite at y = -5 has z = -0.05 and is
        // nearer than one at y = 5. Walk must keep to the same rule.
        n.LocalPosition = new(_random.NextSingle() * 18 - 9, y, y / 100);
        n.Add<WorldSprite>().Picture = _picture;
        return n;
    }

    [Benchmark(Description = "3000 sprites, none moves")]
    public void Rest() => _stage.Draw();

    [Benchmark(Description = "3000 sprites, 300 walk up and down")]
    public void Walk()
    {
        foreach (var n in _walkers)
        {
            float y = _random.NextSingle() * 10 - 5;
            n.LocalPosition = new(n.LocalPosition.X, y, y / 100);
        }
        _stage.Draw();
    }

    [Benchmark(Description = "3000 sprites, one is new and one goes")]
    public void Change()
    {
        var n = Add(_map);
        _stage.Draw();
        // Destroyed only after drawing, so from the second call on each Draw meets one new sprite
        // and the loss of the previous one.
        n.DestroyNow();
    }

    [Benchmark(Description = "811 map objects made, shown, drawn and destroyed")]
    public void MapObjects()
    {
        // Each object is two sprites, a text and a TouchSprite, so 1622 sprites join the 3000
        // until the group is destroyed.
        var group = _stage.NewNode("group");
        for (int i = 0; i < 811; i++)
        {
            var n = Add(group);
            Add(n).AddChild("label").Add<WorldText>().Text = "12";
            n.Add<TouchSprite>();
        }
        _stage.Step(0.016f);
        _stage.Draw();
        group.DestroyNow();
    }
}
