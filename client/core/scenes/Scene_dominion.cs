namespace Tavrin;

/// <summary>The player's own castle, or the one he looks into.</summary>
public sealed class Scene_dominion : GameScene
{
    protected override GameSoundManager.GameMusic Music => GameSoundManager.GameMusic.bgm_main;

    protected override void OnStart()
    {
        base.OnStart();
        DataManager.instance?.InitResearchPool();
    }

    // The alarm fades out while the town's own music fades in.
    protected override void EndAlarm() => GameSoundManager.Instance.PlayMusic(Music);
}
