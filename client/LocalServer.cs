using System.Diagnostics;

namespace Tavrin;

/// <summary>The game server on this machine. It ends with the game, and is started again where it was should it fail.</summary>
sealed class LocalServer : IDisposable
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(30);

    readonly string[] arguments;
    readonly TaskCompletionSource<string[]> ready = new();
    Process? process;
    volatile bool ending;

    /// <param name="program">The server's .dll file.</param>
    /// <param name="content">The folder of everything baked.</param>
    /// <param name="data">Where castles are kept.</param>
    public LocalServer(string program, string content, string data)
    {
        arguments = [program, "--until-input-ends", "--tables", Path.Combine(content, "tables"), "--assets", Path.Combine(content, "server"), "--file", Path.Combine(data, "castles.db")];
        Start([]);
    }

    /// <summary>Waits until the server takes players.</summary>
    /// <exception cref="TimeoutException">It does not start.</exception>
    public string AssetAddress => ready.Task.Wait(patience) ? $"http://localhost:{ready.Task.Result[5]}/" : throw new TimeoutException("The game server does not start.");

    void Start(string[] ports)
    {
        process = Process.Start(new ProcessStartInfo("dotnet", [.. arguments, .. ports]) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        process.EnableRaisingEvents = true;
        process.OutputDataReceived += (_, line) =>
        {
            // "world 4001 continent 4002 assets 4003"
            if (line.Data?.Split(' ') is ["world", _, "continent", _, "assets", _] words) ready.TrySetResult(words);
        };
        process.Exited += (_, _) =>
        {
            if (ending || !ready.Task.IsCompleted) return;
            Log.Warning("The game server has ended; it is started again.");
            var words = ready.Task.Result;
            Start(["--world-port", words[1], "--continent-port", words[3], "--asset-port", words[5]]);
        };
        process.BeginOutputReadLine();
    }

    public void Dispose()
    {
        ending = true;
        process?.StandardInput.Close();
        process?.WaitForExit(patience);
        process?.Dispose();
    }
}
