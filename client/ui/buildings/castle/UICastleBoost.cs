/*
 * Lists the player's bonuses under a painted title for each ability category. OnStart builds the
 * titles and an empty list for each category from the script table. OnRefresh then fills these
 * lists from DataManager, so values can change without the layout being built again. Fill turns an
 * entry into picture, name and value, with a case of its own for the transport tax.
 */
namespace Tavrin;

/// <summary>Everything that makes the player better, by category.</summary>
public sealed class UICastleBoost : Component
{
    const int IsDuration = 1, IsPercent = 2;

    [FromTemplate] UITable _wrapTable = null!;

    readonly List<(int Category, UITable List)> lists = [];

    protected override void OnStart()
    {
        foreach (var row in ScriptManager.GetAbilityCategory().Rows)
        {
            int category = row.Int("category");
            Stage.Templates.Create<UIAbilityCategoryTitle>("UIAbilityCategoryTitle", _wrapTable.Node)
                ?.SetCategoryTitle(Game.Text(row.Text("name_code")), category);
            // Title and list are created in turn under the same table, so that each list follows
            // its title. The category is kept with the list because OnRefresh needs it to pick the
            // entries.
            if (Stage.Templates.Create<UITable>("UICastleBoostList", _wrapTable.Node) is { } list) lists.Add((category, list));
        }
    }

    protected override void OnRefresh()
    {
        // Flat bonuses come before percentages, each group sorted by its order. The key joins type
        // and code, so an ability found under both types still has two separate rows.
        foreach (var (category, list) in lists)
            list.Show("UICastleBoostItem", [.. Of(category, AbilityType.Plus), .. Of(category, AbilityType.Percent)],
                static entry => (entry.type, entry.ability_code), static (UICastleBoostItem row, Game_ABILITY_INFO entry) => Fill(row, entry));
    }

    static IEnumerable<Game_ABILITY_INFO> Of(int category, int type) =>
        DataManager.instance!.GetAbilities(type, category).OrderBy(static a => a.order);

    static void Fill(UICastleBoostItem row, Game_ABILITY_INFO entry)
    {
        int code = entry.jsonAbility?.Int("code") ?? 0;
        var (name, value) = code == AbilityCode.TransportTax ? Loss() : (Game.Text(entry.jsonAbility?.Text("name_code") ?? ""), Value(entry));
        row.SetBoostInfo(AbilityPicture.Of(code, entry.ability_category), name, value);
    }

    /// <summary>Research only makes up for what transports lose: as a bonus of less than nothing that would be a riddle.</summary>
    static (string Name, string Value) Loss()
    {
        int tax = DataManager.instance!.GetTransportTax();
        // A tax of 12 is shown as a red 12%. At 0 or below nothing is lost, and it is a plain 0%.
        return (Game.Text("transport_tax"), tax > 0 ? Common.OnParchment($"{Common.COLOR_RED}{tax}%{Common.COLOR_END}") : "0%");
    }

    static string Value(Game_ABILITY_INFO entry)
    {
        string sign = entry.value > 0 ? "+" : "";
        // An entry of type Percent is a percentage whatever its script row says. For the others
        // the row decides, and without a row the value is a plain number: 5 becomes +5% in the
        // first case and +5 in the last.
        int kind = entry.type == AbilityType.Percent ? IsPercent : entry.jsonAbility?.Int("type") ?? 0;
        if (kind == IsDuration) return sign + Common.ConvertSecToTimeStringLast((long)entry.value);
        // A percentage is passed on with its fraction, while a plain amount loses it in the cast
        // to long: 7.9 becomes 7.
        return sign + (kind == IsPercent ? Common.ConvertCommaNumber((double)entry.value) + "%" : Common.ConvertCommaNumber((long)entry.value));
    }
}

/// <summary>One bonus.</summary>
public sealed class UICastleBoostItem : Component
{
    [FromTemplate] UISprite _sprIcon = null!;
    [FromTemplate] UILabel _lblKey = null!, _lblValue = null!;

    public void SetBoostInfo(string picture, string key, string value) => (_sprIcon.SpriteName, _lblKey.Text, _lblValue.Text) = (picture, key, value);
}

public sealed class UIAbilityCategoryTitle : Component
{
    /// <summary>In the order of the categories, each with how far down what matters stands in it.</summary>
    static readonly (string Name, float Down)[] paintings = [("work_fields", 0.6f), ("room_library", 1), ("work_drill", 0.6f), ("battle_won", 0.5f),
        ("room_heroes", 0.72f), ("room_prison", 1), ("work_picnic", 0.8f)];

    [FromTemplate] UILabel _lblCategoryTitle = null!;
    [FromTemplate] UISprite picture = null!;

    public void SetCategoryTitle(string title, int category)
    {
        _lblCategoryTitle.Text = title;
        // Categories count from 1 and paintings from 0. A number outside the table takes the
        // nearest end: 0 gives work_fields, 9 gives work_picnic.
        var (name, down) = paintings[Math.Clamp(category, 1, paintings.Length) - 1];
        (picture.SpriteName, picture.Focus) = (name, new(0.5f, down));
    }
}
