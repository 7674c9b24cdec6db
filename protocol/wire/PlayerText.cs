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
}
