using System.Reflection;
using Engine;

namespace Gallery;

/// <summary>Something to look at, such as a screen over a castle made for it. Every class of this kind is found by itself.</summary>
public interface IPage
{
    /// <summary>What it is called on the command line and as a file.</summary>
    string Name { get; }

    /// <summary>Opens it on an empty stage.</summary>
    void Show(Stage stage);

    /// <summary>False while it is still loading.</summary>
    bool IsReady(Stage stage) => true;

    /// <summary>What a player does on it before the picture is taken.</summary>
    void Act(Robot robot) { }
}

/// <summary>Many pages that differ in one thing, such as every kind of dialog.</summary>
public interface IPageSet
{
    IEnumerable<IPage> Pages { get; }
}

public static class Pages
{
    public static IReadOnlyList<IPage> All { get; } =
        [.. Make<IPage>().Concat(Make<IPageSet>().SelectMany(static s => s.Pages)).OrderBy(static p => p.Name, StringComparer.Ordinal)];

    private static IEnumerable<T> Make<T>() =>
        from t in Assembly.GetExecutingAssembly().GetTypes()
        where t.IsAssignableTo(typeof(T)) && t is { IsAbstract: false, IsInterface: false } && t.GetConstructor([]) != null
        select (T)Activator.CreateInstance(t)!;
}
