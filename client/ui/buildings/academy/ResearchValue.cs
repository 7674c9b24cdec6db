/*
 * Turns the kind in type_1 and the number in value_1 into the texts of the academy's detail box:
 * Current for the level held, Next for the coming one and Last for a completed research.
 */
namespace Tavrin;

/// <summary>What a research level gives, as text; none for kinds that show nothing.</summary>
static class ResearchValue
{
    static string Comma(DesignRow row) => Common.ConvertCommaNumber(row.Text("value_1"));

    /// <summary>
    /// Before anything is learned the number is zero; Next is then asked only whether the kind
    /// shows anything, so an unknown kind stays null instead of "0%".
    /// </summary>
    public static string? Current(DesignRow row, bool learned) => row.Int("type_1") switch
    {
        AbilityType.Unlock => Game.Text("554"),
        AbilityType.Plus when !learned => "0",
        _ when !learned => Next(row, row) == null ? null : "0%",
        _ => Next(row, row),
    };

    /// <param name="row">Its kind decides the form.</param>
    public static string? Next(DesignRow row, DesignRow next) => row.Int("type_1") switch
    {
        AbilityType.Plus => Comma(next),
        AbilityType.Percent => next.Text("value_1") + "%",
        AbilityType.Unlock => Game.Text("555"),
        AbilityType.MinusPercent => $"-{next.Text("value_1")}%",
        AbilityType.Minus => $"-{Comma(next)}%",
        _ => null,
    };

    /// <summary>
    /// A Percent value of 5 reads "+5%" here and "5%" from Next.
    /// </summary>
    public static string? Last(DesignRow row) => row.Int("type_1") switch
    {
        AbilityType.Plus => "+" + Comma(row),
        AbilityType.Percent => "+" + Next(row, row),
        AbilityType.Minus => $"-{row.Text("value_1")}%",
        _ => Next(row, row),
    };
}
