using Engine;
using Tavrin;

namespace Gallery;

/// <summary>A scene of the game as it stands a while after it was opened.</summary>
public abstract class ScenePage(string scene) : IPage
{
    public string Name => "scene_" + scene.ToLowerInvariant();

    public void Show(Stage stage) => Game.Start(stage, SampleGame.NewSettings(), "", scene);
}

public sealed class Splash15Page() : ScenePage("splash_15");
public sealed class SplashPage() : ScenePage("splash");
public sealed class CloudsPage() : ScenePage("CloudLoadingIn");
public sealed class TitlePage() : ScenePage("title");
