namespace Tavrin;

/// <summary>
/// The ten layers on which full screens open, with one dimming blind behind them, and the way back: the back key and every
/// back button go through <see cref="GoBack"/>.
/// </summary>
public sealed partial class PopUpManager : Manager<PopUpManager>
{
    const int Layers = 10, PushedLayersFrom = 1, DepthOfLayer = Depths.ScreenStep, LowestDepth = Depths.Screens;

    readonly Node?[] mPopUps = new Node?[Layers];
    Node? mBlind;

    /// <summary>The layer pop-up shown now; the ones below it are hidden.</summary>
    public static Node? curPanel
    {
        get => IsOpen(field) ? field : null;
        private set;
    }

    static bool IsOpen(Node? popUp) => popUp is { Leaving: false };

    /// <summary>Opens a screen on a layer and closes what was there. A layer outside 0 to 9 opens nothing.</summary>
    /// <param name="isMain">The screen covers the bars of the HUD and gets a back button.</param>
    /// <param name="transTarget">The building or tile it is about; the camera flies there.</param>
    public static Node? CreatePopUp(string name, bool isMain, int layer, Node? transTarget = null, Action? eventClose = null)
    {
        if (layer is < 0 or >= Layers || instance is not { } all) return null;
        return all.Open(name, isMain, layer, transTarget, eventClose, true);
    }

    /// <summary>The same, for the component that drives the screen.</summary>
    public static T? CreatePopUp<T>(string name, bool isMain, int layer, Node? transTarget = null, Action? eventClose = null) where T : class =>
        CreatePopUp(name, isMain, layer, transTarget, eventClose)?.Get<T>();

    /// <summary>Opens a screen over the ones that are open.</summary>
    public static Node? CreatePushBackPopUp(string name, bool isMain, Node? transTarget = null) =>
        instance is { } all ? all.Open(name, isMain, all.FreeLayer(), transTarget, null, true) : null;

    /// <summary>The same, for a main screen that keeps the depths of its template.</summary>
    public static Node? CreatePushBackPopUp2(string name) =>
        instance is { } all ? all.Open(name, true, all.FreeLayer(), null, null, false) : null;

    public static bool ContainsPopup(Node goPopup) => instance is { } all && all.mPopUps.Contains(goPopup);

    public Node? GetPopup() => mBlind.OrNone();
    public bool IsPopUp() => mBlind.Alive();

    int FreeLayer()
    {
        for (int i = PushedLayersFrom; i < Layers; i++) if (!IsOpen(mPopUps[i])) return i;
        return Layers - 1;
    }

    Node? Open(string name, bool isMain, int layer, Node? target, Action? eventClose, bool layerDepth)
    {
        var root = Stage.UI.Root!.Node;
        // A screen that cannot be made leaves everything as it was.
        if (Stage.Templates.Create(name, root) is not { } made) return null;
        curPanel?.Active = false;
        Controller?.PanAndZoom = false;
        if (IsOpen(mPopUps[layer]))
        {
            Close(layer, false);
            DestroyBlind();
        }
        CreateBlind(root, target != null, eventClose);
        if (layerDepth && made.Get<UIPanel>() is { } own)
        {
            int depth = layer * DepthOfLayer + LowestDepth;
            foreach (var p in made.GetAllInChildren<UIPanel>(true)) p.Depth = p == own ? depth : p.Depth + depth + 1;
        }
        mPopUps[layer] = curPanel = made;
        if (isMain)
        {
            UIManager.SetMode(UIManager.VIEW_MODE.main_popup);
            UIManager.instance?.CreateBack(made);
        }
        if (target != null) MoveCamera(target, made);
        return made;
    }

    void Close(int layer, bool atFrameEnd)
    {
        var popUp = mPopUps[layer]!;
        mPopUps[layer] = null;
        if (atFrameEnd || Panel_Base.TutorialRuns) popUp.Destroy();
        else popUp.DestroyNow();
    }

    void CreateBlind(Node parent, bool sceneObject, Action? eventClose)
    {
        if (mBlind.OrNone() is { } blind)
        {
            blind.SetParent(parent, false);
            return;
        }
        mBlind = Stage.Templates.Create(sceneObject ? "UIPopUpBlindWithBuilding" : "UIPopUpBlind", parent);
        mBlind?.Get<UIPopUpBlind>()?.SetCloseEvent(eventClose);
    }

    public void DestroyBlind()
    {
        mBlind.OrNone()?.Destroy();
        mBlind = null;
    }
}
