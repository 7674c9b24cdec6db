namespace Engine;

/// <summary>
/// Reminders the player sees later. They come while the game runs; what shows them is up to who listens to
/// <see cref="Due"/>.
/// </summary>
public sealed class Notifications(Clock clock)
{
    private const double Moments = 3;

    private readonly SortedDictionary<int, (DateTime At, string Title, string Text)> _pending = [];

    public event Action<string, string>? Due;

    /// <summary>The number on the program's sign.</summary>
    public int Badge { get; set; }

    /// <summary>Takes the place of a pending one with the same id.</summary>
    public void Schedule(int id, int seconds, string title, string text) => _pending[id] = (clock.Now.AddSeconds(seconds), title, text);

    /// <summary>What it speaks of has come true: one that was due within moments is shown now, any other is out of date.</summary>
    public void Finish(int id)
    {
        if (!_pending.Remove(id, out var n)) return;
        if ((n.At - clock.Now).TotalSeconds <= Moments) Due?.Invoke(n.Title, n.Text);
    }

    public void Cancel(int id) => _pending.Remove(id);
    public void CancelAll() => _pending.Clear();

    internal void Frame()
    {
        if (_pending.Count == 0) return;
        foreach (var (id, n) in _pending.Where(p => p.Value.At <= clock.Now).ToArray())
        {
            _pending.Remove(id);
            Due?.Invoke(n.Title, n.Text);
        }
    }
}
