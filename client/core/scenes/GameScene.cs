namespace Tavrin;

/// <summary>What castle and world map have in common: the back key leads out of everything.</summary>
public abstract class GameScene : SceneBase
{
    protected override void OnFrame()
    {
        if (Stage.Pointer.Back && DataManager.instance is { mIsTutorial: false }) PopUpManager.GoBack(AskToQuit);
    }

    void AskToQuit() => OpenMessage(Game.Text("1963"), Game.Text("1962"), Panel_MessageDialog.MessageType.YESNO, Stage.Quit);

    protected override void OnDestroy() => EventManager.StopListening(this);
}
