namespace Rules;

/// <summary>What holds for every item.</summary>
public static class ItemRules
{
    /// <summary>More than this are neither used nor bought in one go.</summary>
    public const int MostAtOnce = 10000;
}
