namespace Tavrin;

/// <summary>Every scene by its name, and what stands in it when it opens.</summary>
public static class GameScenes
{
    public static void Define(Scenes scenes)
    {
        scenes.Define("title", Title);
        scenes.Define("dominion", Dominion);
    }

    /// <summary>The managers that outlive every scene. The registry of events comes first, as the others register there when they wake.</summary>
    static void Title(Stage stage)
    {
        stage.NewNode("EventManager").Add<EventManager>();
        stage.NewNode("DataManager").Add<DataManager>();
        stage.NewNode("Network").Add<Network>();
        AddScreen<Scene_title>(stage);
    }

    static void Dominion(Stage stage) => AddScreen<Scene_dominion>(stage);

    static void AddScreen<T>(Stage stage) where T : SceneBase, new()
    {
        UIRoot.Create(stage).Node.AddChild("").Add<UIInstantPanelWrapper>();
        stage.NewNode(typeof(T).Name).Add<T>();
    }
}
