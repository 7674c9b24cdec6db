using System.Reflection;

namespace Engine;

/// <summary>Component classes by name; "Label" finds UILabel too. Each assembly is searched once.</summary>
public static class ComponentTypes
{
    private static readonly HashSet<Assembly> s_known = [];
    private static readonly Dictionary<string, Type> s_types = new(StringComparer.Ordinal);

    static ComponentTypes() => Add(typeof(ComponentTypes).Assembly);

    public static void Add(Assembly assembly)
    {
        lock (s_types)
        {
            if (!s_known.Add(assembly)) return;
            foreach (var t in assembly.GetTypes())
                if (typeof(Component).IsAssignableFrom(t) && !t.IsAbstract) s_types.TryAdd(t.Name, t);
        }
    }

    public static Type? Find(string name)
    {
        lock (s_types) return s_types.GetValueOrDefault(name) ?? s_types.GetValueOrDefault("UI" + name);
    }
}
