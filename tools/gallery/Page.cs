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

public static class Pages
{
    public static IReadOnlyList<IPage> All { get; } =
        [.. Assembly.GetExecutingAssembly().GetTypes()
            .Where(t => t.IsAssignableTo(typeof(IPage)) && t is { IsAbstract: false, IsInterface: false })
            .Select(t => (IPage)Activator.CreateInstance(t)!)
            .OrderBy(p => p.Name, StringComparer.Ordinal)];
}
