using Tavrin;
using Tests.State;

namespace Tests.Ui;

/// <summary>The screens of the game over a player's state, without a server. Screens of its own come from the template texts given.</summary>
public sealed class Desk : IDisposable
{
    private readonly PlayerState _player;
    private readonly string _templates = Directory.CreateTempSubdirectory("templates").FullName;

    /// <param name="templates">Name and text of each.</param>
    public Desk(string scene = "desk", params (string Name, string Text)[] templates)
    {
        _player = new(canvas: Canvas);
        TemplateStore.Know(typeof(Desk).Assembly);
        foreach (var (name, text) in templates) File.WriteAllText(Path.Combine(_templates, name + ".ui"), text);
        Stage.Templates.ReadFrom(_templates);
        Stage.Templates.ReadFrom(Path.Combine(new Bake.Repository().Root, "content/templates"));
        Stage.NewNode("PopUpManager").Add<PopUpManager>();
        GameManagerContainer.Instance.Init();
        GameManagerContainer.Instance.ResourceManager.loadComplete = true;
        Robot = new(Stage);
        Open(scene);
    }

    public RecordingCanvas Canvas { get; } = new();
    public Stage Stage => _player.Stage;
    public DataManager Player => _player.Player;
    public Robot Robot { get; }
    public Node Root => Stage.UI.Root!.Node;
    public Node Layer => UIInstantPanelWrapper.Instance!.Node;
    public CameraController Camera => Stage.FindFirst<CameraController>()!;

    public void Receive(Tavrin.Packet.IProtocol message) => _player.Receive(message);

    public void Step(int frames = 1, float seconds = TestStage.Tick) => _player.Screen.Step(frames, seconds);

    /// <summary>Opens a scene of that name with nothing in it but a camera and the layer of instant screens.</summary>
    public void Open(string scene)
    {
        Stage.Scenes.Define(scene, static stage =>
        {
            UIRoot.Create(stage).Node.AddChild("").Add<UIInstantPanelWrapper>();
            var camera = stage.NewNode("Camera");
            camera.Tag = "MainCamera";
            camera.LocalPosition = new(0, 0, -10);
            camera.Add<Camera>();
            camera.Add<CameraController>();
        });
        Stage.Scenes.Load(scene);
        Step(2);
    }

    public void Dispose()
    {
        Robot.Step();
        _player.Dispose();
        Directory.Delete(_templates, true);
    }
}

/// <summary>A screen with nothing of its own that lets a test do what screens do.</summary>
public sealed class PlainScreen : Panel_Base
{
    public int Backs { get; private set; }
    public bool TakesItemsOff { get; set; } = true;

    public void Open(bool background = false) => Show(true, false, background, null);
    public void Hide(bool destroy) => Show(false, destroy, false, null);
    public void Question<T>(IProtocol request, bool wait) where T : IProtocol, IKeyed, new() => Ask<T>(request, wait: wait);
    public void Finish() => CloseAll();
    public void ShowItem() => _historyItemCode.Add((1, 1));

    public override void OnEventBack()
    {
        Backs++;
        if (TakesItemsOff && _historyItemCode.Count > 0) _historyItemCode.RemoveAt(_historyItemCode.Count - 1);
    }
}
