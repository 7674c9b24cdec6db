using BenchmarkDotNet.Attributes;
using Engine;
using Gallery;
using Tavrin;

namespace Bench;

/// <summary>
/// The world map over lakes, woods and mountains with a hundred marches under way, seen from far above. Drawing: below 3 ms a
/// frame, without filling pixels, and no garbage.
/// </summary>
[MemoryDiagnoser, ShortRunJob]
public class MapBench
{
    private GameWindow _window = null!;
    private Stage _stage = null!;

    [GlobalSetup]
    public void Open()
    {
        (_window, _stage) = Busy();
        _window.Canvas.FillsPixels = false;
    }

    /// <summary>Lakes, woods and a hundred marches, with everything laid.</summary>
    internal static (GameWindow, Stage) Busy()
    {
        Directory.SetCurrentDirectory(new Bake.Repository().Root);
        var window = GameWindow.Hidden();
        var page = new GamePage("map", "field", static r =>
        {
            FieldSample.Fill();
            r.Turn(new(960, 540), -12);
            r.Step(120);
            for (int i = 0; i < 100; i++)
                FieldSample.Send((ulong)i + 1, 100 + (ulong)(i % 6), 100 + (ulong)((i + 1 + i / 6 % 5) % 6), Tavrin.Packet.MARCH_TYPE.MARCH_TYPE_TRANSPORT,
                    i % 90 / 100f, i % 2, 100_000);
        }, static me => FieldSample.Settle(me, 412, 138));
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
