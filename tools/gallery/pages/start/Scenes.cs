using System.Net;
using System.Net.Sockets;
using Engine;
using Tavrin;

namespace Gallery;

/// <summary>A scene of the game as it stands a while after it was opened.</summary>
/// <param name="assets">The server that the game loads from.</param>
public abstract class ScenePage(string scene, string assets = "") : IPage
{
    public string Name => "scene_" + scene.ToLowerInvariant();

    public void Show(Stage stage)
    {
        stage.Services.Billing = new LocalStore(stage, SampleGame.NewSettings(stage));
        Game.Start(stage, SampleGame.NewSettings(stage), assets, scene);
    }
}

public sealed class Splash15Page() : ScenePage("splash_15");
public sealed class SplashPage() : ScenePage("splash");

/// <summary>On their way over the castle.</summary>
public sealed class Clouds : IPageSet
{
    public IEnumerable<IPage> Pages =>
        [new GamePage("scene_cloudloadingin", "dominion", static r =>
        {
            r.Step(40);
            UIManager.instance!.HideUIManage();
            Panel_Task.Instance!.Node.Active = false;
            r.Stage.Scenes.Load("CloudLoadingIn", additive: true);
            r.Step(18);
            r.Stage.FindFirst<Scene_CloudLoading>()!.Node.GetInChildren<SkeletalFigure>()!.TimeScale = 0;
        })];
}

/// <summary>Nobody answers what the title asks for, so that it stays as it is while the game loads.</summary>
public sealed class TitlePage() : ScenePage("title", $"http://{s_silent.LocalEndpoint}/"), IPage
{
    // Whoever loads for the first time sees it so.
    public void Act(Robot robot)
    {
        robot.Stage.FindFirst<UITitle>()!.Node.GetInChildren<UIProgressBar>()!.Value = 0.64f;
        robot.Step(2);
    }

    private static readonly TcpListener s_silent = Listen();

    private static TcpListener Listen()
    {
        var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return listener;
    }
}
