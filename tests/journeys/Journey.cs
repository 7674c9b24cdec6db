using Bake;
using Tavrin;
using Tests.ServerSide;

namespace Tests.Journeys;

/// <summary>
/// The whole game in one process: a client on a stepped clock, a robot that plays it, and a server with a clock of its own.
/// The game has static managers, so journeys run one after the other: mark their classes with <see cref="OneAtATime"/>.
/// </summary>
public sealed class Journey : IDisposable
{
    public const string OneAtATime = "Window";
    private const int FramesASleep = 4;
    private const string Platform = "Android.bundle";
    private static readonly Lazy<(string Folder, Bundle BuiltIn, IReadOnlyDictionary<string, byte[]> All)> s_content = new(BakeContent);

    private readonly List<Exception> _failures = [];
    private readonly GameWindow? _window;
    private readonly SlowLine? _line;

    private readonly Action<Stage>? _prepare;

    /// <param name="pictures">Draws what the robot sees, with the art that was last baked.</param>
    /// <param name="prepare">Sets a stage up before the game starts on it.</param>
    /// <param name="neighbours">Castles of others, and their raids.</param>
    /// <param name="line">The pace of a slow line to the server, as <see cref="SlowLine"/> takes it. SLOW_LINE sets it for all who have none.</param>
    public Journey(bool pictures = false, Action<Stage>? prepare = null, bool neighbours = false, string? line = null)
    {
        _prepare = prepare;
        line ??= Environment.GetEnvironmentVariable("SLOW_LINE");
        Town = new(string.IsNullOrEmpty(line) ? s_content.Value.Folder : null, neighbours);
        if (!string.IsNullOrEmpty(line))
        {
            _line = new(line, () => Town.Server);
            foreach (var (name, data) in s_content.Value.All) Files.Replace(Path.Combine(Town.Folder, Platform, name), _line.Readdress(data));
        }
        _window = pictures ? GameWindow.Hidden() : null;
        Settings = new(Path.Combine(Town.Folder, "settings.json"));
        // The robot knows what it spends.
        Settings.Set(nameof(Common.OPTION_TYPE.OPTION_GOLDCHECK), 0);
        Settings.Flush();
        Start();
    }

    /// <summary>What the player's client knows.</summary>
    public static DataManager Me => DataManager.instance!;

    public Stage Stage { get; private set; } = null!;
    public Robot Robot { get; private set; } = null!;
    public Settings Settings { get; private set; }
    internal TestServer Town { get; }

    /// <summary>Set by tests in which the game is meant to fail.</summary>
    public bool ExpectsFailures { get; set; }

    private void Start()
    {
        Stage = new(_window?.Canvas, new DateTime(2026, 5, 1)) { Random = new(1) };
        Stage.Failed += _failures.Add;
        if (_window != null) AddArt();
        Stage.Assets.Add("resources", s_content.Value.BuiltIn);
        Robot = new(Stage, _window) { BeforeFrame = GiveServerTime, Patience = TimeSpan.FromSeconds(20) };
        Stage.Services.Billing = new LocalStore(Stage, new(Path.Combine(Town.Folder, "store.json")));
        _prepare?.Invoke(Stage);
        Game.Start(Stage, Settings, $"http://localhost:{Town.Server.AssetPort}/", "title");
    }

    /// <summary>Ends the program and starts it again.</summary>
    public void Restart()
    {
        Stage.Quit();
        Settings = new(Path.Combine(Town.Folder, "settings.json"));
        Start();
    }

    /// <summary>From the start of the program to the player's own town, with nothing open over it.</summary>
    /// <param name="tutorial">Leaves new players to the tutorial, which lets them touch nothing else.</param>
    public Journey SignIn(bool tutorial = false)
    {
        WaitFor("the town", () => GameScenes.IsIn(GameScenes.Castle));
        Robot.Step(3);
        if (tutorial) return this;
        if (DataManager.instance is { mIsTutorial: true } me)
        {
            Serve(turn => turn.CastleOf(me.mUID).TutorialDone = true);
            me.mIsTutorial = false;
            Panel_Tutorial.Instance?.Node.DestroyNow();
        }
        // The news and offers that greet a player.
        DataManager.instance!.mBannerEvents.Clear();
        PopUpManager.CloseAllPopUp();
        return this;
    }

    /// <summary>Looks at the server's world or changes it, without anybody asking.</summary>
    public void Serve(Action<Server.Turn> act) => Town.Server.Do(act).Wait();

    /// <summary>Steps until something holds. An exception in game code ends the waiting.</summary>
    public void WaitFor(string what, Func<bool> holds, int frames = 3600)
    {
        Robot.WaitFor(what, () => _failures.Count > 0 && !ExpectsFailures || holds(), frames);
        Check();
    }

    /// <summary>True where somebody may look at pictures: on a machine with a display, or when PICTURES is set.</summary>
    public static bool HasViewer =>
        ((string[])["DISPLAY", "WAYLAND_DISPLAY", "PICTURES"]).Any(static v => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(v)));

    /// <summary>Keeps what the player sees now in artifacts/pictures, when there is somebody to look at it.</summary>
    public void TakePicture(string name)
    {
        if (_window != null) Robot.TakePicture(Path.Combine(new Repository().Root, "artifacts/pictures", name + ".png"));
    }

    private void Check()
    {
        if (_failures.Count > 0 && !ExpectsFailures) throw new InvalidOperationException("game code failed", _failures[0]);
    }

    // The game's clock runs as fast as it can be stepped, the server's answers need real time: on a busy machine as much as
    // what is queued before them takes, once for each hand a message goes through.
    private void GiveServerTime()
    {
        _line?.Step();
        if (Stage.Clock.Frame % FramesASleep == 0) Thread.Sleep(1);
        using var turn = new SemaphoreSlim(0);
        for (int hand = 0; hand < 3; hand++)
        {
            ThreadPool.UnsafeQueueUserWorkItem(static turn => turn.Release(), turn, preferLocal: false);
            turn.Wait();
        }
    }

    private void AddArt()
    {
        string folder = Path.Combine(new Repository().Root, "artifacts/content");
        if (!Directory.Exists(folder)) return;
        // What was baked last may hold older templates.
        Stage.Templates.ReadFrom(Path.Combine(new Repository().Root, "content/templates"));
        foreach (string file in Directory.GetFiles(folder, "*.bndl", SearchOption.AllDirectories))
        {
            // What the program and the asset server bring has the same names, but no pictures.
            string name = Path.GetFileName(file);
            Stage.Assets.Add(name is "resources.bndl" or "textdata.bndl" or ResourceManager.FieldObjects ? name + ".art" : name,
                Bundle.Open(File.ReadAllBytes(file)));
        }
    }

    /// <summary>Everything but pictures, as the asset server gives it out.</summary>
    private static (string, Bundle, IReadOnlyDictionary<string, byte[]>) BakeContent()
    {
        var repo = new Repository();
        string folder = Path.Combine(repo.Root, "artifacts/journeys");
        var bundles = new Baker(repo, new Store(Path.Combine(repo.Root, "artifacts/bake"))).Run([], Registry.Contents);
        foreach (var (name, data) in bundles) Files.Replace(Path.Combine(folder, Platform, name), data);
        return (folder, Bundle.Open(bundles[Repository.BuiltIn]), bundles);
    }

    public void Dispose()
    {
        Stage.Quit();
        _window?.Dispose();
        _line?.Dispose();
        Town.Dispose();
        Check();
    }
}
