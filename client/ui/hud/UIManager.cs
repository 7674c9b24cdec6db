/*
 * Builds the HUD when a scene starts and switches its parts on and off. OnWake creates the task
 * panel; OnStart then adds either the four bars and the tooltip or, in another player's castle,
 * only the spying UI, so fields of the other set stay null and users of them must allow for that.
 * SetMode and ShowBars both hide bars, but each works on its own set.
 */
namespace Tavrin;

/// <summary>The HUD of a game scene: its bars, the mode in which a full screen covers them, and the reconnect window.</summary>
public sealed partial class UIManager : MonoSingleton<UIManager>
{
    public enum VIEW_MODE { normal = 1, main_popup }

    /// <summary>How long the bars take to slide off the screen and back.</summary>
    public const float SlideSeconds = 0.2f;

    static UIManager? uiManager;

    UIResourceBar? mResourceBar;
    UIProfileBar? mProfileBar;
    UIMenuBar? mMenuBar;
    UIRightMenuBar? mRightMenuBar;
    UISpying? mSpying;
    Node? mReconnectWindow;

    public static UIManager? instance => Singletons.Find(ref uiManager);

    static Node Layer => SceneBase.FindInstantPanel();

    /// <summary>
    /// The task panel comes before the bars and ties its anchors to the profile bar once that
    /// exists.
    /// </summary>
    protected override void OnWake() => Stage.Templates.Create("Panel_Task", Layer);

    protected override void OnStart()
    {
        bool observing = GameScenes.IsIn(GameScenes.OtherCastle);
        if (observing) CreateSpyingUI();
        else CreateBars();
        if (DataManager.instance is not { } me) return;
        if (me.mFirstLogin && !me.mIsTutorial) Greet(me);
        // Cleared even when the tutorial kept the greeting back, because ShowWaitingBanner shows
        // no banner while this is set.
        me.mFirstLogin = false;
    }

    void CreateBars()
    {
        mResourceBar = Stage.Templates.Create<UIResourceBar>("UIResourceBar", Layer);
        mProfileBar = Stage.Templates.Create<UIProfileBar>("UIProfileBar", Layer);
        mMenuBar = Stage.Templates.Create<UIMenuBar>("UIMenuBar", Layer);
        mRightMenuBar = Stage.Templates.Create<UIRightMenuBar>("UIRightMenuBar", Layer);
        Stage.Templates.Create("UITooltip", Layer);
    }

    void CreateSpyingUI()
    {
        mSpying = Stage.Templates.Create<UISpying>("UISpying", Layer);
        if (DataManager.instance is { mObserveDominionInfo: { } observed } me) mSpying?.SetData(me.mObserveDominionUID, observed);
    }

    /// <summary>Gives a main pop-up its way back.</summary>
    public void CreateBack(Node parent) => Stage.Templates.Create("UIBack", parent);

    public static void SetMode(VIEW_MODE viewMode)
    {
        if (viewMode is not (VIEW_MODE.normal or VIEW_MODE.main_popup)) return;
        bool show = viewMode == VIEW_MODE.normal;
        if (instance is { } hud)
        {
            // The resource bar is not in this list, so it stays in sight above a main pop-up. The
            // spying UI is not switched off either, only told that it is covered.
            foreach (Component? bar in (Component?[])[hud.mProfileBar, hud.mMenuBar, hud.mRightMenuBar, Panel_Task.Instance])
                if (bar.OrNone() is { } b) b.Node.Active = show;
            hud.mSpying.OrNone()?.SetCovered(!show);
        }
        TavrinEventSystem.Handler.Broadcast(new TavrinEventSystem.TaskHideMessage(show));
    }

    /// <summary>Where bars lie on the screen.</summary>
    public List<Rect> Covered()
    {
        if (Stage.UI.Root?.Camera is not { } eye) return [];
        // Bars that are not alive are skipped, and of the rest only active sprites and textures
        // count, so a label alone covers nothing.
        Component?[] bars = [mResourceBar, mProfileBar, mMenuBar, mRightMenuBar, mSpying, Panel_Task.Instance, Stage.FindFirst<Panel_Area>(),
            GameFieldManager.Instance?.kingdomMove?.Hint];
        return [.. bars.Where(static bar => bar.Alive()).SelectMany(static bar => bar!.Node.GetAllInChildren<UIWidget>())
            .Where(static w => w is UISprite or UITexture && w.Node.ActiveInTree)
            .Select(w => FreeView.Box(eye.WorldToScreen(w.WorldCorner(0)), eye.WorldToScreen(w.WorldCorner(2)))).Distinct()];
    }

    public void HideUIManage() => ShowBars(false);
    public void ShowUIManage() => ShowBars(true);

    /// <summary>
    /// Takes in the resource bar but neither the task panel nor the spying UI, and broadcasts
    /// nothing. After HideUIManage, SetMode(normal) therefore brings back the other three bars but
    /// not the resource bar; ShowUIManage brings back all four.
    /// </summary>
    void ShowBars(bool show)
    {
        foreach (Component? bar in (Component?[])[mResourceBar, mProfileBar, mMenuBar, mRightMenuBar])
            if (bar.OrNone() is { } b) b.Node.Active = show;
    }
}
