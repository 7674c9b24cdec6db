using System.Buffers.Text;
using System.Diagnostics;
using System.Runtime;
using Engine;

namespace Bench;

/// <summary>
/// Times what the game itself does in each frame: its step, the pictures it sends to the card, and the recording of what is
/// drawn. The driver's drawing, and the time in which the machine ran something else, are taken off.
/// </summary>
internal sealed class FrameMeter
{
    /// <param name="Own">Milliseconds, of which the next three are a part.</param>
    /// <param name="Compiling">Code run for the first time.</param>
    public readonly record struct Cost(double Own, double Compiling, double Collecting, double Uploading, double Drawing);

    /// <summary>Frames that did the same thing.</summary>
    public sealed class Kind
    {
        public int Frames, Late, Long;
        public double Sum;
        public Cost Worst;
    }

    public const double LongFrame = 50, LateFrame = 1000 / 60.0;

    private readonly GameWindow _window;
    private readonly Stage _stage;
    // Nanoseconds this thread has run and has waited for a core; only Linux tells.
    private readonly FileStream? _schedule = File.Exists("/proc/thread-self/schedstat")
        ? new("/proc/thread-self/schedstat", FileMode.Open, FileAccess.Read, FileShare.Read, 0) : null;
    private readonly byte[] _line = new byte[100];

    private (long Time, double Waiting, TimeSpan Compiling, TimeSpan Collecting, TimeSpan Uploading) _start;
    private (long Time, double Waiting) _recorded;
    private long _allocated;

    public FrameMeter(GameWindow window, Stage stage)
    {
        (_window, _stage) = (window, stage);
        stage.AddDrawing(int.MaxValue, _ => _recorded = (Stopwatch.GetTimestamp(), Waiting()));
    }

    /// <summary>What the player is doing now.</summary>
    public string Doing { get; set; } = "start";

    public int Frames { get; private set; }

    public Dictionary<string, Kind> Kinds { get; } = [];

    /// <summary>Bytes the last frame has allocated.</summary>
    public long Allocated { get; private set; }

    public void Begin()
    {
        double waiting = Waiting();
        _allocated = GC.GetAllocatedBytesForCurrentThread();
        _start = (Stopwatch.GetTimestamp(), waiting, JitInfo.GetCompilationTime(currentThread: true), GC.GetTotalPauseDuration(), _window.Canvas.Uploading);
    }

    /// <summary>Draws the frame and notes what it took.</summary>
    public void End()
    {
        _window.Draw(_stage);
        Allocated = GC.GetAllocatedBytesForCurrentThread() - _allocated;
        double drawn = Stopwatch.GetElapsedTime(_recorded.Time).TotalMilliseconds;
        double uploading = (_window.Canvas.Uploading - _start.Uploading).TotalMilliseconds;
        double own = Stopwatch.GetElapsedTime(_start.Time, _recorded.Time).TotalMilliseconds - (_recorded.Waiting - _start.Waiting);
        Note(new(own, (JitInfo.GetCompilationTime(currentThread: true) - _start.Compiling).TotalMilliseconds,
            (GC.GetTotalPauseDuration() - _start.Collecting).TotalMilliseconds, uploading, drawn));
    }

    private void Note(in Cost cost)
    {
        Frames++;
        if (!Kinds.TryGetValue(Doing, out var kind)) Kinds[Doing] = kind = new();
        kind.Frames++;
        kind.Sum += cost.Own;
        if (cost.Own > LateFrame) kind.Late++;
        if (cost.Own > LongFrame) kind.Long++;
        if (cost.Own > kind.Worst.Own) kind.Worst = cost;
    }

    private double Waiting()
    {
        if (_schedule == null) return 0;
        _schedule.Position = 0;
        var line = _line.AsSpan(0, _schedule.Read(_line));
        return Utf8Parser.TryParse(line[(line.IndexOf((byte)' ') + 1)..], out long nanoseconds, out _) ? nanoseconds / 1e6 : 0;
    }
}
