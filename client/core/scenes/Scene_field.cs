/*
 * Opens the world map with old tweens cancelled and the field object pool initialised, despawns
 * pooled objects on leaving, and edits the camera's target list in between.
 */
namespace Tavrin;

/// <summary>The world map.</summary>
public sealed class Scene_field : GameScene
{
    protected override GameSoundManager.GameMusic Music => GameSoundManager.GameMusic.bgm_field;

    protected override void OnStart()
    {
        // Comes before the base start, so that no tween begun from there on is cut off.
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

    /// <summary>Keeps an object in view of the second camera beside the others.</summary>
    public void SetMapTarget(Node target)
    {
        // A node is never added twice here, so one RemoveMapTarget takes it out; ZoomCan stays
        // true.
        if (Stage.FindFirst<MapCameraControl>() is not { } camera || camera.m_Targets.Contains(target)) return;
        camera.ZoomCan = true;
        camera.m_Targets.Add(target);
    }

    public void RemoveMapTarget(Node target) => Stage.FindFirst<MapCameraControl>()?.m_Targets.Remove(target);
}
