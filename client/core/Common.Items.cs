/*
 * Translates codes into names, marks, colours and costs for display. Troop codes and hero level
 * limits are passed on to TroopCode and PlayerRules, while item data comes from ScriptManager's
 * tables and wording from Game.Text by key. Unknown input mostly yields an empty text, null or the
 * normal colour, so callers of GetItemName and GetEquipment must expect null.
 */
namespace Tavrin;

/// <summary>What codes of troops, items, heroes and players mean to the player.</summary>
public sealed partial class Common
{
    /// <summary>The title of every notice.</summary>
    public static string Notice => Game.Text("942");

    public static int MakeTroopCode(int troopType, int troopTier) => TroopCode.Make(troopType, troopTier);
    public static int GetTroopTier(int troopCode) => TroopCode.TierOf(troopCode);
    public static int GetTroopType(int troopCode) => TroopCode.TypeOf(troopCode);

    public static string GetTroopMark(TROOP_TYPE type) => type switch
    {
        TROOP_TYPE.TROOP_TYPE_INFANTRY => "yellow soldier",
        TROOP_TYPE.TROOP_TYPE_RANGED => "yellow range",
        TROOP_TYPE.TROOP_TYPE_MAGE => "yellow mage",
        TROOP_TYPE.TROOP_TYPE_SIEGE => "yellow siege",
        _ => "",
    };

    /// <summary>
    /// The keys 69 to 72 follow the order of the troop types; any other value gives an empty text.
    /// </summary>
    public static string GetTroopString(TROOP_TYPE type) => type switch
    {
        TROOP_TYPE.TROOP_TYPE_INFANTRY => Game.Text("69"),
        TROOP_TYPE.TROOP_TYPE_RANGED => Game.Text("70"),
        TROOP_TYPE.TROOP_TYPE_MAGE => Game.Text("71"),
        TROOP_TYPE.TROOP_TYPE_SIEGE => Game.Text("72"),
        _ => "",
    };

    public static string? GetItemName(int itemCode) =>
        ScriptManager.GetTavrinItem(itemCode) is { } row ? Game.Text(row.Text("name_code")) : null;

    /// <summary>
    /// An item without a row shows a cost of 0, so the text alone does not tell a free item from an
    /// unknown one.
    /// </summary>
    public static string GetItemCost(int itemCode) => ConvertCommaNumber((long)(ScriptManager.GetItem(itemCode)?.Int("cost") ?? 0));

    /// <summary>
    /// An entry whose amount has fallen to 0 counts as not owned and gives null, just like a
    /// missing one.
    /// </summary>
    public static EQUIP_INFO? GetEquipment(List<EQUIP_INFO> equips, int equipCode) =>
        equips.Find(e => e.equip_code == equipCode) is { amount: >= 1 } own ? own : null;

    /// <summary>The name with the guild's tag in front; what players wrote shows as they wrote it.</summary>
    public static string GetDominionName(DOMINION_BRIEF_INFO info) => Tags.Escape(GetPlainDominionName(info));

    /// <summary>The same for whoever escapes it himself.</summary>
    public static string GetPlainDominionName(DOMINION_BRIEF_INFO info) => info.guild_uid != 0 ? $"[{info.guild_tag}] {info.name}" : info.name;

    /// <summary>
    /// Grade 1 and any value outside 2 to 5 take the normal colour.
    /// </summary>
    public static string GetRankColor(HERO_RANK rank) => (int)rank switch
    {
        2 => COLOR_MAGIC,
        3 => COLOR_RARE,
        4 => COLOR_EPIC,
        5 => COLOR_LEGENDARY,
        _ => COLOR_NORMAL,
    };

    /// <summary>
    /// The names lie at keys 1226 to 1230, so grade 3 reads "1228". Outside 1 to 5 the name is
    /// empty, but the colour tags still stand as a pair.
    /// </summary>
    public static string GetRankName(HERO_RANK rank) =>
        GetRankColor(rank) + ((int)rank is >= 1 and <= 5 ? Game.Text((1225 + (int)rank).ToString()) : "") + COLOR_END;

    public static int GetHeroMaxLevel(HERO_RANK rank) => PlayerRules.HeroMaxLevel((int)rank);
}
