using System.Text;

namespace Rules;

/// <summary>What a lord may call himself.</summary>
public static class LordNaming
{
    public const int ShortestName = 2, LongestName = 20;

    public static bool IsNameLetter(Rune letter) => GuildNaming.IsNameLetter(letter) || letter.Value is ' ' or '\'';
}
