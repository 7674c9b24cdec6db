namespace Tavrin;

/// <summary>The running game as static code of the client sees it; components use their own stage.</summary>
public static class Game
{
    /// <summary>What the store knows the game by.</summary>
    public const string PackageName = "com.tavrin.castle";

    public static Stage Stage { get; private set; } = null!;

    static Task<string> assetServer = Task.FromResult("");

    public static string AssetServer => assetServer.Result;

    public static bool HasServerStarted => assetServer.IsCompleted;

    /// <summary>What is kept between runs: options, language and the sign-in.</summary>
    public static Settings Settings { get; private set; } = null!;

    /// <summary>Sets up a stage to run this game and opens its first scene.</summary>
    /// <param name="assetServer">Where the game's bundles come from.</param>
    public static void Start(Stage stage, Settings settings, string assetServer, string scene) => Start(stage, settings, Task.FromResult(assetServer), scene);

    /// <summary>The same while the asset server is still starting: it is first asked for at the title.</summary>
    public static void Start(Stage stage, Settings settings, Task<string> assetServer, string scene)
    {
        (Stage, Settings, Game.assetServer) = (stage, settings, assetServer);
        TemplateStore.Know(typeof(Game).Assembly);
        stage.Pointer.DoubleClickSeconds = 0.35f;
        stage.UI.Clicked += static () => GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_click);
        // Enough to read until the newest texts are downloaded.
        if (stage.Assets.Bundle("resources")?.GetText("gamelocalization") is { } texts) stage.Localisation.Merge(texts);
        GameScenes.Define(stage.Scenes);
        stage.Scenes.Load(scene);
    }

    /// <summary>A text in the player's language, with values in place of {0}, {1} and so on.</summary>
    public static string Text(string key, params ReadOnlySpan<object?> values) => Stage.Localisation.Format(key, values);
}
