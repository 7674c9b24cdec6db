namespace Tavrin;

// Texts made from the design data.
public sealed partial class ScriptManager
{
    /// <summary>Masks every abuse word.</summary>
    public static string FilterAbuse(string text)
    {
        foreach (string word in instance?.abuseTexts ?? []) text = text.Replace(word, "***", StringComparison.Ordinal);
        return text;
    }

    /// <summary>What the player reads when the server refuses something.</summary>
    public static string GetErrorMessage(int errCode) => Game.Text(Data[TableNames.ErrMessage].Find(errCode)?.Text("name_code") ?? "1374");

    public static string GetAbilityCategory(int category) => Game.Text(GetAbilityCategory().Find(category)?.Text("name_code") ?? "");

    public static string GetAbilityValueString(int ability_type, float value) => ability_type switch
    {
        AbilityType.Plus => "+" + Common.ConvertCommaNumber(value),
        AbilityType.Percent => $"+{Common.ConvertCommaNumber(value)}%",
        AbilityType.Unlock => Game.Text("555"),
        AbilityType.MinusPercent => $"-{Common.ConvertCommaNumber(value)}%",
        AbilityType.Minus => "-" + Common.ConvertCommaNumber(value),
        AbilityType.Static => Common.ConvertCommaNumber(value),
        _ => "",
    };

    public static string GetEventName(int event_type) => Game.Text(GetEventData(event_type)?.Text("name_code") ?? "");

    /// <summary>An ability's name and its value in blue.</summary>
    public static string GetAbilityDesc(int ability_code, int ability_type, float value) =>
        Game.Text(GetAbility(ability_code)?.Text("name_code") ?? "") + " " + Blue(GetAbilityValueString(ability_type, value));

    /// <summary>The value alone, as the VIP screens show it: what a level does not give yet is red.</summary>
    public static string GetAbilityVipDesc(int ability_code, int ability_type, float value)
    {
        if (GetAbility(ability_code) == null) return "";
        if (ability_code == AbilityCode.FreeComplete) return Blue(Game.Text("1943", value / 60 + 5));
        return ability_type switch
        {
            AbilityType.Percent when value <= 0 => Blue($"{Common.ConvertCommaNumber(value)}%"),
            AbilityType.Unlock when value == 0 => Common.COLOR_RED + Game.Text("1501") + Common.COLOR_END,
            _ => Blue(GetAbilityValueString(ability_type, value)),
        };
    }

    static string Blue(string text) => text.Length == 0 ? "" : Common.COLOR_BLUE + text + Common.COLOR_END;
}
