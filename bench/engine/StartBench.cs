using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Engine;

namespace Bench;

/// <summary>From nothing to the first drawn frame, each time in a new process.</summary>
[SimpleJob(RunStrategy.ColdStart, launchCount: 8, iterationCount: 1, warmupCount: 0)]
public class StartBench
{
    [Benchmark]
    public void FirstFrame()
    {
        using var window = GameWindow.Hidden(1280, 720);
        var stage = new Stage(window.Canvas);
        var text = new TextLayout(stage.Text.Fonts);
        text.Set("Loading… 12 %", new TextStyle());
        stage.AddDrawing(0, _ => stage.Text.Draw(text, new Vector2(100, 100)));
        window.Frame(stage, 1 / 60f);
    }
}
