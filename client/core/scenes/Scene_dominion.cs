namespace Tavrin;

/// <summary>The player's own castle, or the one he looks into.</summary>
public sealed class Scene_dominion : GameScene
{
    /// <summary>Seconds in which nothing else is done than to show the town.</summary>
    const float FirstLook = 2;

    protected override GameSoundManager.GameMusic Music => GameSoundManager.GameMusic.bgm_main;

    protected override void OnStart()
    {
        base.OnStart();
        DataManager.instance?.InitResearchPool();
        CallLater(GameManagerContainer.Instance.ResourceManager.PrepareMap, FirstLook);
    }

    // The alarm fades out while the town's own music fades in.
    protected override void EndAlarm() => GameSoundManager.Instance.PlayMusic(Music);
}
