/*
 * Checks guild names and tags by Unicode code point, with length and letters tested apart, so a
 * text is acceptable only when both checks pass.
 */
using System.Text;

namespace Rules;

/// <summary>What a guild may be called, and what it can speak.</summary>
public static class GuildNaming
{
    public const int ShortestName = 3;
    public const int LongestName = 12;
    public const int TagLength = 3;

    /// <summary>In the order in which players choose.</summary>
    public static IReadOnlyList<string> Languages { get; } = ["ko", "en", "ja", "es", "sc", "tc", "fr", "de", "ru"];

    public static bool HasNameLength(string name) => name.EnumerateRunes().Count() is >= ShortestName and <= LongestName;

    /// <summary>
    /// The ASCII test comes first, so the cast to char cannot cut a larger code point down to one
    /// of the signs.
    /// </summary>
    public static bool IsNameLetter(Rune letter) => Rune.IsLetterOrDigit(letter) || letter.IsAscii && "!#%&*+-_.".Contains((char)letter.Value);

    /// <summary>
    /// An empty name passes here; the length check refuses it.
    /// </summary>
    public static bool HasNameLetters(string name) => name.EnumerateRunes().All(IsNameLetter);

    public static bool HasTagLength(string tag) => tag.EnumerateRunes().Count() == TagLength;

    public static bool HasTagLetters(string tag) => tag.EnumerateRunes().All(Rune.IsLetterOrDigit);
}
