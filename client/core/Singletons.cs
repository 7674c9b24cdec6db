namespace Tavrin;

/// <summary>
/// A manager that begins with the title and outlives every scene. The title makes another one whenever it is opened again; that
/// one gives way to the first.
/// </summary>
public abstract class Manager<T> : Component where T : Manager<T>
{
    static T? first;

    public static T? instance => first.OrNone();

    /// <summary>False for one that gave way before it began.</summary>
    protected bool IsFirst => first == this;

    protected sealed override void OnWake()
    {
        if (instance is { } before)
        {
            before.OnTitleAgain();
            Node.DestroyNow();
            return;
        }
        Node.Survives = true;
        first = (T)this;
        Begin();
    }

    protected virtual void Begin() { }
    protected virtual void OnTitleAgain() { }
}

/// <summary>A component found or made on first use.</summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>, new()
{
    static T? instance;

    public static T Instance => Singletons.Find(ref instance) ?? (instance = Game.Stage.NewNode(typeof(T).Name).Add<T>());
}

/// <summary>A component found on first use; none when no scene has one.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>
{
    static T? instance;

    public static T? Instance => Singletons.Find(ref instance);
}

/// <summary>The same for components that have another base.</summary>
static class Singletons
{
    public static T? Find<T>(ref T? known) where T : Component => known.OrNone() ?? (known = Game.Stage.FindFirst<T>());

    /// <summary>Found, or made on first use for the rest of the game.</summary>
    public static T Keep<T>(ref T? known) where T : Component, new()
    {
        if (Find(ref known) is { } found) return found;
        var n = Game.Stage.NewNode("_" + typeof(T).Name);
        n.Survives = true;
        return known = n.Add<T>();
    }
}
