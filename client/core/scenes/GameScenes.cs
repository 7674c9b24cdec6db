namespace Tavrin;

/// <summary>Every scene by its name, and what stands in it when it opens.</summary>
public static class GameScenes
{
    /// <summary>The scenes that others open by name; the player's own castle is "dominion".</summary>
    public const string Title = "title", Castle = "dominion", Map = "field", OtherCastle = "observedominion";

    /// <summary>Whether that scene is being played; clouds may still lie over it.</summary>
    public static bool IsIn(string scene) => Game.Stage.Scenes.Active?.Name == scene;

    public static void Define(Scenes scenes)
    {
        scenes.Define("splash_onestore", stage => Show(stage, "UISplashOnestore"));
        scenes.Define("splash_15", stage => Show(stage, "UISplash15"));
        scenes.Define("splash", stage => Show(stage, "Scene_Splash"));
        scenes.Define(Title, Begin);
        scenes.Define(Castle, stage => Play<Scene_dominion>(stage, CastleScene.Own));
        scenes.Define(Map, static stage => Play<Scene_field>(stage, FieldScene.Build));
        scenes.Define(OtherCastle, stage => Play<Scene_dominion>(stage, CastleScene.Observed));
        scenes.Define("CloudLoadingIn", stage => Show(stage, "CloudLoadingIn"));
        scenes.Define("CloudLoadingOut", stage => Show(stage, "CloudLoadingOut"));
    }

    /// <summary>The managers that outlive every scene. Events come first, as the others listen when they wake; then what signs in.</summary>
    static void Begin(Stage stage)
    {
        stage.NewNode("EventManager").Add<EventManager>();
        stage.NewNode("PopUpManager").Add<PopUpManager>();
        stage.NewNode("GPGManager").Add<GPGManager>();
        stage.NewNode("ScriptManager").Add<ScriptManager>();
        stage.NewNode("DataManager").Add<DataManager>();
        stage.NewNode("TavrinNotificationManager").Add<TavrinNotificationManager>();
        stage.NewNode("Network").Add<Network>();
        stage.NewNode("IAPManager").Add<IAPManager>();
        stage.NewNode("FPSDisplay").Add<FPSDisplay>();
        Add<Scene_title>(stage);
    }

    /// <summary>A scene of the game has the HUD, which wakes before all that tells it something.</summary>
    static void Play<T>(Stage stage, Action<Stage>? fill = null) where T : GameScene, new()
    {
        Add<T>(stage);
        stage.NewNode("UIManager").Add<UIManager>();
        fill?.Invoke(stage);
    }

    static void Add<T>(Stage stage) where T : SceneBase, new()
    {
        UIRoot.Create(stage).Node.AddChild("").Add<UIInstantPanelWrapper>();
        stage.NewNode(typeof(T).Name).Add<T>();
    }

    static void Show(Stage stage, string template) => stage.Templates.Create(template, UIRoot.Create(stage).Node);
}
