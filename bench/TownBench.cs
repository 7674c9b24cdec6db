using BenchmarkDotNet.Attributes;
using Engine;
using Gallery;

namespace Bench;

/// <summary>
/// The home castle with every plot built, 30 people about and the HUD over it, seen whole. Drawing: below 3 ms a frame, without
/// filling pixels.
/// </summary>
[MemoryDiagnoser, ShortRunJob]
public class TownBench
{
    private GameWindow _window = null!;
    private Stage _stage = null!;

    [GlobalSetup]
    public void Open()
    {
        Directory.SetCurrentDirectory(new Bake.Repository().Root);
        _window = GameWindow.Hidden();
        var page = new GamePage("town", "dominion", static r => r.Turn(new(960, 540), -12), static me => TownPages.Settle(me, 20, true));
        _stage = Studio.Open(page, _window.Canvas, "en");
        Studio.Settle(page, _stage);
        _window.Draw(_stage);
        _window.Canvas.FillsPixels = false;
    }

    [GlobalCleanup]
    public void Close() => _window.Dispose();

    [Benchmark(Description = "the whole frame: game and drawing")]
    public void Frame()
    {
        _stage.Step(1 / 60f);
        _window.Draw(_stage);
    }

    [Benchmark(Description = "drawing alone")]
    public void Draw() => _window.Draw(_stage);
}
