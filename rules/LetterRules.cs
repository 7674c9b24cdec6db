namespace Rules;

/// <summary>What holds for every letter.</summary>
public static class LetterRules
{
    /// <summary>A whole guild.</summary>
    public const int MostRecipients = 50;
}
