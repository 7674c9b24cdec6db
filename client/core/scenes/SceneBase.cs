namespace Tavrin;

/// <summary>The object behind a scene: its dialogs, its wait overlay, and the way to the next scene.</summary>
public abstract class SceneBase : Component
{
    /// <summary>Seconds after which a scene opens without all of its pictures.</summary>
    const float Patience = 4;

    static SceneBase? _instance;

    Node? waitMessageDialog;
    Routine? leaving;

    /// <summary>Looked up on every call; none between scenes.</summary>
    public static SceneBase? Instance => _instance = Game.Stage.FindFirst<SceneBase>();

    public Node GetInstantPanel() => FindInstantPanel();

    /// <summary>The object under which dialogs stand, made when the scenes have none.</summary>
    public static Node FindInstantPanel()
    {
        if (UIInstantPanelWrapper.Instance is { } wrapper) return wrapper.Node;
        if (Game.Stage.Find("InstantPanelWrapper") is { } named) return named;
        Log.Warning("Cannot find a instant panel. the panel created.");
        var root = Game.Stage.UI.Root ?? UIRoot.Create(Game.Stage);
        return root.Node.AddChild("InstantPanelWrapper").Add<UIInstantPanelWrapper>().Node;
    }

    public void ShowWaitMessage(bool show, bool hideLoading = false) => Panel_Wait.Show(ref waitMessageDialog, show, null, GetInstantPanel(), hideLoading);

    /// <summary>Takes away every overlay that waits for an answer, whoever put it up; the one of a scene change stays.</summary>
    public static void RemoveWaitMessages(Stage stage)
    {
        foreach (var w in stage.FindAll<Panel_Wait>()) if (w.ShowsLoading) w.Node.Destroy();
    }

    public Node? ShowMessageNotice(string message, Panel_MessageDialog.MessageType mtype, Panel_MessageDialog.MessageDialogCallBack? eventYESOKCallback = null,
        Panel_MessageDialog.MessageDialogCallBack? eventNOCancelCallback = null) =>
        OpenMessage(Common.Notice, message, mtype, eventYESOKCallback, eventNOCancelCallback);

    public void ShowNotice(string message) => ShowMessageNotice(message, Panel_MessageDialog.MessageType.OK);

    /// <summary>Opens a message dialog in whatever scene is there.</summary>
    public static Node? OpenMessage(string title, string message, Panel_MessageDialog.MessageType mtype, Panel_MessageDialog.MessageDialogCallBack? yes = null,
        Panel_MessageDialog.MessageDialogCallBack? no = null)
    {
        var dialog = Game.Stage.Templates.Create("Panel_MessageDialog", FindInstantPanel());
        dialog?.Get<Panel_MessageDialog>()?.SetMessage(title, message, mtype, yes, no);
        return dialog;
    }

    /// <summary>For players who want to be asked before gold is spent. The question hides the screen that shows the price.</summary>
    public static void AskForGold(string price, Panel_MessageDialog.MessageDialogCallBack spend) =>
        OpenMessage(Common.Notice, Game.Text("gold_ask", price), Panel_MessageDialog.MessageType.YESNO, spend);

    /// <summary>Goes to another scene behind clouds. Who is on his way already stays on it.</summary>
    public void ShowScene(string sceneName) => leaving ??= StartRoutine(coShowScene(sceneName));

    IEnumerator<Wait> coShowScene(string sceneName)
    {
        ShowWaitMessage(true, true);
        Stage.Assets.Prepare(sceneName == GameScenes.Map ? ResourceManager.FieldObjects : ResourceManager.Town);
        yield return Stage.Scenes.Load("CloudLoadingIn", additive: true);
        yield return Wait.Seconds(0.5f);
        // The clouds stay until the pictures are there, so that the map never stops below them.
        for (double until = Stage.Clock.Time + Patience; Stage.Assets.IsPreparing && Stage.Clock.Time < until;) yield return Wait.Frame;
        // The first frame of the scene makes much; it need not clean up as well.
        GC.Collect(0);
        yield return Wait.Frame;
        Stage.Scenes.Load(sceneName);
        Stage.Scenes.Load("CloudLoadingOut", additive: true);
    }
}
