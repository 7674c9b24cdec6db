/*
 * Shrinks its object to 0.88 of full size on press and brings it back on release, by short tweens.
 */
namespace Tavrin;

/// <summary>Lets a touched sprite give way under the finger, and click.</summary>
public sealed class TouchPulse : Component
{
    const float Seconds = 0.07f, Small = 0.88f;

    protected override void OnStart()
    {
        if (Node.Get<TouchSprite>() is not { } touch) return;
        touch.Press.Add(OnPress);
        touch.Release.Add(OnRelease);
    }

    void OnPress()
    {
        GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_click);
        To(Small);
    }

    void OnRelease() => To(1);

    void To(float scale)
    {
        // A quick release would otherwise leave the shrinking tween running against the growing
        // one.
        Stage.Tweens.CancelAll(Node);
        Stage.Tweens.Scale(Node, new(scale, scale, 1), Seconds);
    }
}
