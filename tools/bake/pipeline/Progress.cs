using System.Diagnostics;

namespace Bake;

/// <summary>Tells how far a long bake is: on one line where somebody watches, else now and then on a new one.</summary>
public sealed class Progress(Stopwatch clock)
{
    private static readonly TimeSpan s_watched = TimeSpan.FromSeconds(0.5), s_logged = TimeSpan.FromSeconds(10);
    private readonly Lock _lock = new();
    private TimeSpan _next = TimeSpan.FromSeconds(1);

    public void Show(int done, int all)
    {
        lock (_lock)
        {
            if (clock.Elapsed < _next && done < all) return;
            // What was all there already needs no word.
            if (_next == TimeSpan.FromSeconds(1) && done == all) return;
            _next = clock.Elapsed + (Console.IsOutputRedirected ? s_logged : s_watched);
            string line = $"  {done} of {all} pictures, sounds and texts";
            if (Console.IsOutputRedirected) Console.WriteLine(line);
            else Console.Write(done < all ? $"\r{line}" : $"\r{line}\n");
        }
    }
}
