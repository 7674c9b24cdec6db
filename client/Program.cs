/*
 * Runs the game from the command line to its exit code: 0 when the player leaves or asked for
 * help, 1 after a failure, 2 for options that cannot be read. Run plays one whole session with its
 * own window and, if wanted, its own server, and returns that server's fault or null. The loop
 * around it begins another session with the fault's remedy once the excuse accepts the fault.
 */
using Tavrin;

if (args.Contains("--help"))
{
    Console.WriteLine(Options.Help);
    return 0;
}
Options options;
try { options = Options.Parse(args); }
catch (FormatException e)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}

using var log = new LogFile(options.Data, options.LogsAll);
var excuse = new Excuse(options);
try
{
    Directory.CreateDirectory(options.Data);
    Fonts.Bring(Path.Combine(options.Content, "fonts"));
    for (string? accepted = null; ;)
    {
        if (Run(accepted) is not { } fault) return 0;
        if (!excuse.Accepts(fault)) return 1;
        accepted = fault.Remedy;
    }
}
catch (Exception e)
{
    Log.Error(e.ToString());
    GameWindow.Tell("Tavrin", excuse.For(e, log.Path));
    return 1;
}

// Until the player leaves, or the game's own server cannot be had.
LocalServer.Fault? Run(string? accepted)
{
    // The server starts and the first pictures are read while the window opens.
    var resources = Task.Run(() => Bundle.Open(Path.Combine(options.Content, "resources.bndl")));
    var settings = new Settings(Path.Combine(options.Data, "settings.json"));
    bool alone = options is { Assets: "", Server.Length: > 0 };
    // Virus scanners like to take it away.
    if (alone && !File.Exists(options.Server)) throw new FileNotFoundException(options.Server);
    // Null counts as a normal leave, so declining here ends the program with 0 before a window or
    // server exists.
    if (alone && DataManager.HasSignedIn(settings) && !LocalServer.HasCastles(options.Data) && !excuse.FoundsAnew()) return null;
    // Declared before the window and so disposed after it; both are gone before the next session
    // begins.
    using var local = alone ? new LocalServer(options.Server, options.Content, options.Data, DataManager.MakeKey(settings), accepted) : null;
    using var window = GameWindow.Open("Tavrin", settings);
    Log.Info($"Drawn by {window.Canvas.Driver}");
    // The splashes leave it the time.
    CodeAhead.Make(typeof(Game).Assembly, typeof(Stage).Assembly, typeof(IProtocol).Assembly, typeof(Rules.DesignTables).Assembly);
    if (!Fonts.CanWrite) throw new PlatformNotSupportedException("no fonts");
    window.SetSign(Path.Combine(options.Content, "sign.png"));
    var stage = new Stage(window.Canvas);
    // Waits for the bundle if it is still being read; an error from the reading surfaces here as
    // an AggregateException.
    stage.Assets.Add("resources", resources.Result);
    stage.Assets.Prepare("resources");
    if (local != null) stage.Services.Billing = new LocalStore(stage, new(Path.Combine(options.Data, "store.json")));
    Game.Start(stage, settings, local?.FindAssets() ?? Task.FromResult(options.Assets), options.Scene);
    window.Run(stage, () => local?.Failure != null);
    return local?.Failure;
}
