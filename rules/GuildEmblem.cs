namespace Rules;

/// <summary>The code of a guild's emblem: two digits for each of three layers that lie over one another.</summary>
public static class GuildEmblem
{
    public const string Default = "010101";

    /// <summary>How many pictures there are for each layer, the lowest first.</summary>
    public static IReadOnlyList<int> Choices { get; } = [21, 16, 6];

    /// <summary>Two digits of the code.</summary>
    public static string Part(string code, int layer) => code.Substring(2 * layer, 2);

    public static bool IsValid(string code) => code.Length == 2 * Choices.Count && code.All(char.IsAsciiDigit)
        && Choices.Index().All(layer => int.Parse(Part(code, layer.Index), null) is var part && part >= 1 && part <= layer.Item);
}
