namespace Tavrin;

/// <summary>A component found or made on first use.</summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>, new()
{
    static T? instance;

    public static T Instance => instance.OrNone() ?? (instance = Game.Stage.FindFirst<T>() ?? Game.Stage.NewNode(typeof(T).Name).Add<T>());
}

/// <summary>A component found on first use; none when no scene has one.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>
{
    static T? instance;

    public static T? Instance => instance.OrNone() ?? (instance = Game.Stage.FindFirst<T>());
}
