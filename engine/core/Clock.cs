namespace Engine;

/// <summary>The game's time. It moves only when the stage is stepped, so a whole run can be driven frame by frame.</summary>
public sealed class Clock
{
    public const float FixedStep = 0.02f;
    private const int MostSteps = 10;
    private double _owed;

    /// <summary>Seconds of the frame now running.</summary>
    public float Delta { get; private set; }
    /// <summary>The same without the time scale.</summary>
    public float RealDelta { get; private set; }
    public double Time { get; private set; }
    public double RealTime { get; private set; }
    public float Scale { get; set; } = 1;
    public long Frame { get; private set; }

    /// <summary>The machine's date and time when the stage began, moved on with real time.</summary>
    public DateTime Now => _start.AddSeconds(RealTime);

    private DateTime _start;

    public Clock(DateTime? start = null) => _start = start ?? SystemTime.Now;

    /// <summary>Moves on by one frame and answers how many fixed steps are due.</summary>
    internal int Advance(float seconds)
    {
        Frame++;
        RealDelta = seconds;
        Delta = seconds * Scale;
        RealTime += seconds;
        Time += Delta;
        _owed += Delta;
        int steps = (int)((_owed + 1e-6) / FixedStep);
        if (steps > MostSteps)
        {
            _owed = 0;
            return MostSteps;
        }
        _owed -= steps * (double)FixedStep;
        return steps;
    }

    /// <summary>The machine slept or hung: the date moves on, nothing that runs in the game does.</summary>
    internal void Skip(double seconds) => _start = _start.AddSeconds(seconds);
}

/// <summary>The one place that reads the machine's clock.</summary>
public static class SystemTime
{
    public static DateTime Now => DateTime.Now;
    public static long UnixSeconds => DateTimeOffset.UtcNow.ToUnixTimeSeconds();
}
