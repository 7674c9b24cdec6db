namespace Engine;

/// <summary>The game's log. Never hand it tokens, receipts, keys or account ids.</summary>
public static class Log
{
    private static readonly HashSet<string> s_once = [];

    /// <summary>Where lines go; tests listen here.</summary>
    public static Action<string, string> Sink { get; set; } = (level, line) =>
    {
        if (level != "detail" || ShowsDetails) (level == "error" ? Console.Error : Console.Out).WriteLine(level == "info" ? line : $"{level}: {line}");
    };

    public static bool ShowsDetails { get; set; }

    /// <summary>For lines that come all the time and help only who looks for a fault.</summary>
    public static void Detail(string line) => Write("detail", line);
    public static void Info(string line) => Write("info", line);
    public static void Warning(string line) => Write("warning", line);
    public static void Error(string line) => Write("error", line);

    /// <summary>For what would otherwise repeat every frame: the same line is written once in a run.</summary>
    public static void Once(string line)
    {
        lock (s_once) if (!s_once.Add(line)) return;
        Warning(line);
    }

    private static void Write(string level, string line)
    {
        try { Sink(level, line); }
        catch (IOException)
        {
            // On a full disk the game goes on without its log.
        }
    }
}
