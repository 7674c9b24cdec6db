using System.Text.RegularExpressions;
using Engine;

namespace Bench;

/// <summary>Counts what client and server log. Lines that differ in their numbers alone are one, but for what the server refused.</summary>
internal sealed partial class LogBook
{
    private sealed class Writer(LogBook book) : StringWriter
    {
        public override void WriteLine(string? value) => book.Add("server", value ?? "");
        public override void WriteLine(object? value) => WriteLine(value?.ToString());
    }

    private readonly Action<string, string> _sink = Log.Sink;
    private readonly TextWriter _error = Console.Error;
    private readonly Dictionary<string, int> _lines = [];

    public LogBook()
    {
        Log.Sink = Add;
        Console.SetError(new Writer(this));
    }

    /// <summary>Tells what is being done when something goes wrong.</summary>
    public Func<string> Doing { get; set; } = static () => "";

    /// <summary>Hears the code of everything the server refuses.</summary>
    public Action<int> Refused { get; set; } = static _ => { };

    public IEnumerable<(string Line, int Times)> Lines => _lines.Select(static l => (l.Key, l.Value)).OrderByDescending(static l => l.Value);

    /// <summary>How many kinds of them there were.</summary>
    public int Exceptions => _lines.Keys.Count(static line => line.Contains("Exception: ", StringComparison.Ordinal));

    public void Close()
    {
        Log.Sink = _sink;
        Console.SetError(_error);
    }

    public static string Alike(string line) => Number().Replace(line, "#");

    private void Add(string level, string line)
    {
        var refusal = Refusal().Match(line);
        if (refusal.Success) Refused(int.Parse(refusal.Groups[1].ValueSpan));
        string kind = $"{level}: {(refusal.Success ? $"{line} ({Doing()})" : Alike(line.Split('\n')[0]))}";
        lock (_lines) _lines[kind] = _lines.GetValueOrDefault(kind) + 1;
    }

    [GeneratedRegex(@"err : ([1-9]\d*)")]
    private static partial Regex Refusal();

    [GeneratedRegex(@"(?<!err : \d*)\d+([.,]\d+)*")]
    private static partial Regex Number();
}
