namespace Tavrin;

/// <summary>A picture shown for a while before the next scene.</summary>
public abstract class Splash(float seconds, string next) : Component
{
    protected override void OnStart()
    {
        GameManagerContainer.Instance.ResourceManager.ReadAhead();
        StartRoutine(coShow());
    }

    IEnumerator<Wait> coShow()
    {
        yield return Wait.Seconds(seconds);
        Stage.Scenes.Load(next);
    }
}

/// <summary>The brand of another store, in builds made for it.</summary>
public sealed class UISplashOnestore() : Splash(1, "splash_15");

public sealed class UISplash15() : Splash(1, "splash");

public sealed class Scene_Splash() : Splash(3.6f, GameScenes.Title);
