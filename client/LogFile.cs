namespace Tavrin;

/// <summary>Writes the log beside the castles too, where a player can find it after a fault. The run before is kept.</summary>
sealed class LogFile : IDisposable
{
    readonly StreamWriter? file;

    public LogFile(string folder, bool all)
    {
        Log.ShowsDetails = all;
        Path = System.IO.Path.Combine(folder, "game.log");
        try
        {
            Directory.CreateDirectory(folder);
            // A game that runs already goes on writing there.
            if (File.Exists(Path)) new FileStream(Path, FileMode.Open, FileAccess.Write, FileShare.None).Dispose();
            if (File.Exists(Path)) File.Move(Path, System.IO.Path.Combine(folder, "game.before.log"), true);
            // Without a buffer: what a full disk has refused would fail again at the end.
            file = new(new FileStream(Path, FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0)) { AutoFlush = true };
            file.WriteLine($"Tavrin {Machine.Version} on {Machine.SystemText} ({Machine.Model}), {TimeProvider.System.GetLocalNow():yyyy-MM-dd HH:mm:ss zzz}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"There will be no log file: {e.Message}");
            return;
        }
        var console = Log.Sink;
        Log.Sink = (level, line) =>
        {
            console(level, line);
            if (level == "detail" && !Log.ShowsDetails) return;
            lock (file) file.WriteLine($"{TimeProvider.System.GetLocalNow():HH:mm:ss} {level}: {line}");
        };
    }

    public string Path { get; }

    public void Dispose() => file?.Dispose();
}
