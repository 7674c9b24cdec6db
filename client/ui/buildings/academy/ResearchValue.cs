namespace Tavrin;

/// <summary>What a research level gives, as text; none for kinds that show nothing.</summary>
static class ResearchValue
{
    static string Comma(DesignRow row) => Common.ConvertCommaNumber(row.Text("value_1"));

    public static string? Current(DesignRow row, bool learned) => (Common.ABILITY_TYPE)row.Int("type_1") switch
    {
        Common.ABILITY_TYPE.ABILITY_TYPE_UNLOCK => Game.Text("554"),
        Common.ABILITY_TYPE.ABILITY_TYPE_PLUS when !learned => "0",
        _ when !learned => Next(row, row) == null ? null : "0%",
        _ => Next(row, row),
    };

    /// <param name="row">Its kind decides the form.</param>
    public static string? Next(DesignRow row, DesignRow next) => (Common.ABILITY_TYPE)row.Int("type_1") switch
    {
        Common.ABILITY_TYPE.ABILITY_TYPE_PLUS => Comma(next),
        Common.ABILITY_TYPE.ABILITY_TYPE_PLUS_MULTI => next.Text("value_1") + "%",
        Common.ABILITY_TYPE.ABILITY_TYPE_UNLOCK => Game.Text("555"),
        Common.ABILITY_TYPE.ABILITY_TYPE_MINUS_MULTI => $"-{next.Text("value_1")}%",
        Common.ABILITY_TYPE.ABILITY_TYPE_MINUS => $"-{Comma(next)}%",
        _ => null,
    };

    public static string? Last(DesignRow row) => (Common.ABILITY_TYPE)row.Int("type_1") switch
    {
        Common.ABILITY_TYPE.ABILITY_TYPE_PLUS => row.Text("value_1"),
        Common.ABILITY_TYPE.ABILITY_TYPE_MINUS => $"-{row.Text("value_1")}%",
        _ => Next(row, row),
    };
}
