using System.Globalization;
using System.Text;

namespace Tavrin.Packet;

/// <summary>What a player typed, made to fit a message.</summary>
public static class PlayerText
{
    /// <summary>The most UTF-8 bytes that any text of a message can have.</summary>
    public const int Longest = short.MaxValue;

    /// <summary>Shortens a text to so many UTF-8 bytes, never inside a character the player sees as one.</summary>
    public static string Cut(string text, int bytes = Longest)
    {
        if (text.Length <= bytes / 3 || Encoding.UTF8.GetByteCount(text) <= bytes) return text;
        int end = 0;
        while (end < text.Length)
        {
            int next = StringInfo.GetNextTextElementLength(text, end);
            bytes -= Encoding.UTF8.GetByteCount(text.AsSpan(end, next));
            if (bytes < 0) break;
            end += next;
        }
        return text[..end];
    }

    /// <summary>The same for what stands in one line of a list: whatever would break it becomes a blank.</summary>
    public static string Line(string text, int bytes = Longest) => Cut(string.Concat(text.Select(static c => Breaks(c) ? ' ' : c)).Trim(), bytes);

    private static bool Breaks(char c) =>
        char.IsControl(c) || char.GetUnicodeCategory(c) is UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator;
}
