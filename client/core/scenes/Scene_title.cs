/*
 * Opens the title screen: the asset loader is made first, then the music changes, and UITitle is
 * created last, under the UI root.
 */
namespace Tavrin;

public sealed class Scene_title : SceneBase
{
    protected override void OnStart()
    {
        GameManagerContainer.Instance.Init();
        GameSoundManager.Instance.StopMusic();
        // Both tracks sound together and end with this scene.
        GameSoundManager.Instance.PlayMusic2(GameSoundManager.GameMusic.bgm_start, 1, Node);
        GameSoundManager.Instance.PlayMusic2(GameSoundManager.GameMusic.bgm_start2, 1, Node);
        Stage.Templates.Create("UITitle", Stage.UI.Root?.Node);
    }
}
