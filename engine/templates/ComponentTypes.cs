using System.Reflection;

namespace Engine;

/// <summary>Component classes by name; "Label" finds UILabel too. Each assembly is searched once.</summary>
public static class ComponentTypes
{
    private static readonly HashSet<Assembly> s_known = [];
    private static readonly Dictionary<string, Type> s_types = new(StringComparer.Ordinal);

    private static readonly Dictionary<string, int> s_numbers = new(StringComparer.Ordinal);

    static ComponentTypes() => Add(typeof(ComponentTypes).Assembly);

    public static void Add(Assembly assembly)
    {
        lock (s_types)
        {
            if (!s_known.Add(assembly)) return;
            foreach (var t in assembly.GetTypes())
            {
                if (typeof(Component).IsAssignableFrom(t) && !t.IsAbstract) s_types.TryAdd(t.Name, t);
                if (t.IsDefined(typeof(TemplateNumbersAttribute)))
                    foreach (var f in t.GetFields(BindingFlags.Public | BindingFlags.Static | BindingFlags.NonPublic))
                        if (f is { IsLiteral: true } && f.GetRawConstantValue() is int i) s_numbers.TryAdd($"{t.Name}.{f.Name}", i);
            }
        }
    }

    /// <summary>A number that a class with <see cref="TemplateNumbersAttribute"/> names, as "Depths.Wait".</summary>
    internal static int? Number(string name)
    {
        lock (s_types) return s_numbers.TryGetValue(name, out int number) ? number : null;
    }

    public static Type? Find(string name)
    {
        lock (s_types) return s_types.GetValueOrDefault(name) ?? s_types.GetValueOrDefault("UI" + name);
    }
}

/// <summary>Templates may write the constants of this class by name.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TemplateNumbersAttribute : Attribute;
