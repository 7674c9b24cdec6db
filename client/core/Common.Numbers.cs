namespace Tavrin;

/// <summary>Numbers and times as the player reads them.</summary>
public sealed partial class Common
{
    public static string ConvertCommaNumber(long value) => value.ToString("#,0");
    public static string ConvertCommaNumber(double value) => value.ToString("#,0.#");

    /// <summary>Minutes and seconds; the minutes may pass 60.</summary>
    public static string ConvertSecToTimeString2(long second) => $"{Math.Max(second, 0) / 60:00}:{Math.Max(second, 0) % 60:00}";
}
