namespace Tavrin;

/// <summary>What the server writes as the keys of texts, so that everybody reads it in his own language.</summary>
public sealed partial class Common
{
    /// <param name="dress">What is done to each value before it is filled in.</param>
    /// <returns>Null when it names no key: then somebody has written it.</returns>
    public static string? ReadKeyed(string text, Func<string, string>? dress = null) =>
        KeyedText.TryRead(text, out string key, out string[] values) ? Game.Text(key, [.. values.Select(value => dress?.Invoke(value) ?? value)]) : null;

    /// <summary>A line of a chat as the player sees it.</summary>
    public static string ReadLine(string line) => ReadKeyed(line) ?? ScriptManager.FilterAbuse(line);
}
