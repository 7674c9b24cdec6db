using System.Diagnostics;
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
    private int _flown;
    private TimeSpan _longest;

    [GlobalSetup]
    public void Open()
    {
        Directory.SetCurrentDirectory(new Bake.Repository().Root);
        _window = GameWindow.Hidden();
        var page = new GamePage("map", "field", static r =>
        {
            FieldSample.Fill();
            r.Turn(new(960, 540), -12);
            r.Step(120);
            for (int i = 0; i < 100; i++) FieldSample.Send((ulong)i + 1, 100 + (ulong)(i % 6), 100 + (ulong)((i + 1 + i / 6 % 5) % 6), Tavrin.Packet.MARCH_TYPE.MARCH_TYPE_TRANSPORT, i % 90 / 100f, i % 2, 100_000);
        }, static me => FieldSample.Settle(me, 412, 138));
        _stage = Studio.Open(page, _window.Canvas, "en");
        Studio.Settle(page, _stage);
        _window.Draw(_stage);
        _window.Canvas.FillsPixels = false;
    }

    [GlobalCleanup]
    public void Close()
    {
        if (_flown > 0) Console.WriteLine($"The longest frame of the flight took {_longest.TotalMilliseconds:0.0} ms.");
        _window.Dispose();
    }

    [Benchmark(Description = "the whole frame: game and drawing")]
    public void Frame()
    {
        _stage.Step(1 / 60f);
        _window.Draw(_stage);
    }

    [Benchmark(Description = "drawing alone")]
    public void Draw() => _window.Draw(_stage);

    /// <summary>Ten sections a second. No frame may take over 16 ms; the longest is told at the end.</summary>
    [Benchmark(Description = "a second of flight")]
    public void Fly()
    {
        for (int i = 0; i < 60; i++)
        {
            int x = _flown++ * 16 / 6 % 960;
            GameFieldManager.Instance!.CenterTile(16 + (x < 480 ? x : 960 - x), 138);
            long begin = Stopwatch.GetTimestamp();
            Frame();
            // The first ones still make what is kept for all others.
            if (_flown > 600 && Stopwatch.GetElapsedTime(begin) is var took && took > _longest) _longest = took;
        }
    }
}
