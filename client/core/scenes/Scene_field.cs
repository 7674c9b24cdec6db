namespace Tavrin;

/// <summary>The world map.</summary>
public sealed class Scene_field : GameScene
{
    protected override GameSoundManager.GameMusic Music => GameSoundManager.GameMusic.bgm_field;

    protected override void OnStart()
    {
        Stage.Tweens.CancelAll();
        base.OnStart();
        DataManager.instance?.InitFieldObjectPool();
    }

    protected override void OnDestroy()
    {
        if (Stage.Quitting) return;
        base.OnDestroy();
        Stage.Tweens.CancelAll();
        Singleton<ObjectPools>.Instance?.DespawnAll();
    }
}
