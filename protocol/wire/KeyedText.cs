namespace Tavrin.Packet;

/// <summary>
/// A text by its key, with values to fill in: so the server writes what everybody is to read in his own language. Players
/// cannot write such a text themselves.
/// </summary>
public static class KeyedText
{
    private const char Mark = '\u001f';

    public static string Of(string key, params IEnumerable<object> values) => string.Join(Mark, values.Prepend(key).Append(""));

    /// <summary>A player's own words, in which nothing can be taken for a key.</summary>
    public static string Plain(string text) => text.Replace(Mark, ' ');

    /// <returns>Whether the text names a key.</returns>
    public static bool TryRead(string text, out string key, out string[] values)
    {
        string[] parts = text.Split(Mark);
        (key, values) = (parts[0], parts.Length > 2 ? parts[1..^1] : []);
        return parts.Length > 1;
    }
}
