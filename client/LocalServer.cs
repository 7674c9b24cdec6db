using System.Diagnostics;

namespace Tavrin;

/// <summary>The game server on this machine. It ends with the game, and is started again where it was should it fail.</summary>
sealed class LocalServer : IDisposable
{
    /// <summary>Why the server cannot be had.</summary>
    /// <param name="Remedy">What the server does about it if the player agrees.</param>
    /// <param name="Time">To which the castles go back by that; none when they begin anew.</param>
    public sealed record Fault(string Reason, string? Remedy = null, DateTimeOffset? Time = null);

    const int MostStarts = 5;
    static readonly TimeSpan patience = TimeSpan.FromSeconds(30), steadyAfter = TimeSpan.FromMinutes(1);

    readonly string program;
    readonly string[] arguments;
    readonly TaskCompletionSource<string[]> ready = new();
    Process? process;
    long started;
    int starts;
    volatile bool ending;

    /// <param name="program">The server's program, or its .dll file.</param>
    /// <param name="content">The folder of everything baked.</param>
    /// <param name="data">Where castles are kept.</param>
    /// <param name="owner">Opens the castle that was played last, should the server not know this key.</param>
    /// <param name="accepted">The remedy to which the player has agreed; it is for castles that are still damaged.</param>
    public LocalServer(string program, string content, string data, string owner, string? accepted)
    {
        this.program = program;
        arguments = ["--until-input-ends", "--tables", Path.Combine(content, "tables"), "--assets", Path.Combine(content, "server"), "--file",
            Castles(data), "--owner", owner];
        Start(accepted == null ? [] : ["--remedy", accepted]);
    }

    /// <summary>Whether there is a file of castles or a copy of it.</summary>
    public static bool HasCastles(string data) => ((string[])["", ".spare", ".spare.before"]).Any(ending => File.Exists(Castles(data) + ending));

    static string Castles(string data) => Path.Combine(data, "castles.db");

    /// <summary>Set when there is no use in waiting any longer.</summary>
    public Fault? Failure { get; private set; }

    /// <summary>Ends when the server takes players; empty when it does not come.</summary>
    public async Task<string> FindAssets() => await ready.Task is [.., var port] ? $"http://127.0.0.1:{port}/" : "";

    void Start(string[] more)
    {
        started = Stopwatch.GetTimestamp();
        starts++;
        bool library = program.EndsWith(".dll", StringComparison.OrdinalIgnoreCase);
        // A stick or an archive may have lost the mark by which a program is known.
        if (!library && !OperatingSystem.IsWindows() && File.GetUnixFileMode(program) is var mode && (mode & UnixFileMode.UserExecute) == 0)
        {
            try { File.SetUnixFileMode(program, mode | UnixFileMode.UserExecute); }
            catch (UnauthorizedAccessException e)
            {
                Log.Error($"The server is not marked as a program, and its folder belongs to somebody else. {e.Message}");
                Fail(new("silent"));
                return;
            }
        }
        process = Process.Start(new ProcessStartInfo(library ? "dotnet" : program, [.. library ? [program] : Array.Empty<string>(), .. arguments, .. more])
        { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true, CreateNoWindow = true })!;
        process.EnableRaisingEvents = true;
        process.OutputDataReceived += (_, line) => Hear(line.Data?.Split(' ') ?? []);
        process.ErrorDataReceived += (_, line) => { if (line.Data is { } text) Log.Error($"server: {text}"); };
        process.Exited += (_, _) => StartAgain();
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
    }

    void Hear(string[] words)
    {
        // "world 4001 continent 4002 assets 4003"
        if (words is ["world", _, "continent", _, "assets", _]) ready.TrySetResult(words);
        else if (words is ["unusable", var reason, var remedy, .. var time])
            Fail(new(reason, remedy == "none" ? null : remedy, time is [var seconds] ? DateTimeOffset.FromUnixTimeSeconds(long.Parse(seconds)) : null));
    }

    /// <summary>At once the first time, then later and later.</summary>
    void StartAgain()
    {
        // What it said last may still be on its way.
        process!.WaitForExit();
        if (ending || Failure != null) return;
        if (Stopwatch.GetElapsedTime(started) > steadyAfter) starts = 0;
        if (starts == MostStarts || !ready.Task.IsCompleted)
        {
            Fail(new("silent"));
            return;
        }
        Log.Warning("The game server has ended; it is started again.");
        Thread.Sleep(TimeSpan.FromSeconds(starts * starts / 2));
        var words = ready.Task.Result;
        if (!ending) Start(["--world-port", words[1], "--continent-port", words[3], "--asset-port", words[5]]);
    }

    void Fail(Fault fault)
    {
        Failure ??= fault;
        ready.TrySetResult([]);
    }

    public void Dispose()
    {
        ending = true;
        try { process?.StandardInput.Close(); }
        catch (IOException) { /* It has ended before. */ }
        process?.WaitForExit(patience);
        process?.Dispose();
    }
}
