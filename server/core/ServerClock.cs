namespace Server;

/// <summary>
/// The server's time, in whole seconds since 1970. It begins with the machine's clock, but counts by itself from then on, so
/// that a clock set wrong for a while does no harm. It can be moved ahead, and never goes back.
/// </summary>
public sealed class ServerClock
{
    private readonly bool _runs;
    private readonly long _start;
    private readonly Lock _gate = new();
    private long _moved, _last, _ahead;

    public ServerClock()
    {
        _runs = true;
        _start = TimeProvider.System.GetUtcNow().ToUnixTimeMilliseconds() - SteadyTime.Milliseconds;
    }

    private ServerClock(ulong start) => _start = (long)start * 1000;

    /// <summary>A clock that stands still until it is moved, so that a run can be repeated.</summary>
    public static ServerClock StandingAt(ulong seconds) => new(seconds);

    public event Action? Moved;

    public ulong Now => (ulong)(Milliseconds / 1000);

    private long Milliseconds
    {
        get
        {
            lock (_gate)
            {
                long now = (_runs ? SteadyTime.Milliseconds : 0) + _start + _moved;
                _moved += Math.Max(_last - now, 0);
                return _last = Math.Max(_last, now);
            }
        }
    }

    /// <summary>Time of an earlier run: this one is not before it.</summary>
    /// <param name="last">The last second known of it.</param>
    /// <param name="known">Seconds by which it was ahead of the machine's clock.</param>
    /// <returns>By how many this one is; none as soon as the machine's clock has caught up.</returns>
    internal long GoOnFrom(ulong last, long known)
    {
        lock (_gate)
        {
            long behind = (long)last - (long)Now;
            if (behind > 0)
            {
                long more = Math.Max(known - _ahead, behind);
                _ahead += more;
                _moved += more * 1000;
            }
            return _ahead;
        }
    }

    /// <summary>What was due on the way happens in its order, each at its own time.</summary>
    public void Advance(TimeSpan time)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(time, TimeSpan.Zero);
        lock (_gate)
            _moved += (long)time.TotalMilliseconds;
        Moved?.Invoke();
    }

    /// <summary>Real time to wait until the clock shows a second; endless for a clock that stands.</summary>
    internal TimeSpan Until(ulong second)
    {
        decimal left = (decimal)second * 1000 - Milliseconds;
        if (left <= 0)
            return TimeSpan.Zero;
        return _runs && left < int.MaxValue ? TimeSpan.FromMilliseconds((double)left) : Timeout.InfiniteTimeSpan;
    }
}
