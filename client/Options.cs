/*
 * Turns the command line into one immutable record that the start of the program and its sessions
 * read. Parse begins with the defaults of the property initialisers and replaces one of them for
 * each pair of words. What it cannot read ends in a FormatException whose message is printed to
 * the player, so it must stay a readable sentence.
 */
namespace Tavrin;

/// <summary>What the game is started with.</summary>
sealed record Options
{
    public const string Help = """
        Tavrin, a castle town that grows on your desk.

          --data FOLDER    keeps options and castles there
          --assets URL     plays on the server whose files are there, not on one of its own
          --server FILE    the program of the own server
          --content FOLDER everything baked
          --scene NAME     begins with another scene than the first splash
          --log all        tells every message and step as well
          --help           this
        """;

    public string Data { get; init; } = "";
    public string Content { get; init; } = Beside("content") ?? "artifacts/content";
    /// <summary>
    /// Empty means that no own server is started. That is the default when no content folder lies
    /// beside the program; with one, the server is expected next to it.
    /// </summary>
    public string Server { get; init; } = Beside("content") == null ? ""
        : Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Server.exe" : "Server");
    public string Assets { get; init; } = "";
    public string Scene { get; init; } = "splash_15";
    public bool LogsAll { get; init; }

    /// <exception cref="FormatException">An option is unknown or has no value.</exception>
    public static Options Parse(string[] words)
    {
        var options = new Options();
        // Each option takes exactly two words, so --data --log names a folder --log. The last of
        // two equal options wins.
        for (int i = 0; i < words.Length; i += 2)
        {
            string name = words[i];
            string Value() => i + 1 < words.Length ? words[i + 1] : throw new FormatException($"{name} needs a value.");
            options = name switch
            {
                "--data" => options with { Data = Value() },
                "--content" => options with { Content = Value() },
                "--server" => options with { Server = Value() },
                "--assets" => options with { Assets = Value() },
                "--scene" => options with { Scene = Value() },
                "--log" => options with { LogsAll = Value() == "all" },
                _ => throw new FormatException($"There is no option {name}; --help tells them."),
            };
        }
        // The command changes the folder it runs in, and says here where it was called.
        string from = Environment.GetEnvironmentVariable("PLAY_FROM") ?? Environment.CurrentDirectory;
        // A relative folder counts from the caller's: saves called from /home/me becomes
        // /home/me/saves, while a full path stays as it is.
        return options with { Data = options.Data.Length > 0 ? Path.GetFullPath(options.Data, from) : Machine.DataFolder("Tavrin") };
    }

    /// <summary>What lies beside the program when it was packed for players.</summary>
    static string? Beside(string name) => Path.Combine(AppContext.BaseDirectory, name) is var path && Path.Exists(path) ? path : null;
}
