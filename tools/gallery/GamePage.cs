using Engine;
using Tavrin;

namespace Gallery;

/// <summary>A scene of the game over the sample castle.</summary>
/// <param name="open">What the player does there before the picture is taken.</param>
/// <param name="prepare">Changes the castle before the scene opens.</param>
public sealed class GamePage(string name, string scene, Action<Robot> open, Action<DataManager>? prepare = null) : IPage
{
    public string Name => name;

    public void Show(Stage stage)
    {
        var me = SampleGame.Start(stage, scene);
        prepare?.Invoke(me);
    }

    public void Act(Robot robot)
    {
        // No server ever ends the wait for an answer here.
        robot.BeforeFrame = () => SceneBase.RemoveWaitMessages(robot.Stage);
        open(robot);
    }
}
