using System.Collections;
using System.Reflection;
using Tavrin;

namespace Tests.Journeys;

/// <summary>The player's state as text, field by field, to see what changed or differs. The order of lists does not count.</summary>
public static class StateDump
{
    public static Dictionary<string, string> Of(DataManager player, params string[] without) =>
        typeof(DataManager).GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            .Where(f => !without.Contains(f.Name)).ToDictionary(f => f.Name, f => Text(f.GetValue(player)));

    /// <summary>One line for each field that is not the same.</summary>
    public static string Difference(Dictionary<string, string> before, Dictionary<string, string> after) =>
        string.Join('\n', before.Where(f => after[f.Key] != f.Value).Select(f => $"{f.Key}: {f.Value} -> {after[f.Key]}"));

    private static string Text(object? value) => value switch
    {
        null => "none",
        string text => $"\"{text}\"",
        IDictionary map => List(map.Keys.Cast<object>().Select(key => $"{key}={Text(map[key])}")),
        IEnumerable list => List(list.Cast<object?>().Select(Text)),
        _ when value.GetType() is { IsClass: true } type => $"({string.Join(' ', type.GetFields(BindingFlags.Public | BindingFlags.Instance)
            .Where(f => f.FieldType != typeof(global::Rules.DesignRow)).Select(f => $"{f.Name}:{Text(f.GetValue(value))}"))})",
        _ => value.ToString()!,
    };

    private static string List(IEnumerable<string> items) => $"[{string.Join(' ', items.Order(StringComparer.Ordinal))}]";
}
