using BenchmarkDotNet.Attributes;
using Engine;
using Gallery;

namespace Bench;

/// <summary>What one frame of a page of the gallery costs.</summary>
public abstract class PageBench
{
    private GameWindow _window = null!;
    private Stage _stage = null!;

    internal abstract GamePage Page { get; }

    [GlobalSetup]
    public void Open()
    {
        (_window, _stage) = Show(Page);
        _window.Canvas.FillsPixels = false;
    }

    /// <summary>The page in a window that nobody sees, with everything laid and drawn once.</summary>
    internal static (GameWindow, Stage) Show(GamePage page)
    {
        Directory.SetCurrentDirectory(new Bake.Repository().Root);
        var window = GameWindow.Hidden();
        var stage = Studio.Open(page, window.Canvas, "en");
        Studio.Settle(page, stage);
        window.Draw(stage);
        return (window, stage);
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
