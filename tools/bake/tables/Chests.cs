/*
 * Lists the contents of containers as pairs of item and amount and turns them into two tables, one
 * for chests and wheels, one for packages. Both go through Transposed, which gives each item a row
 * and each container a column named by its code. Whether one line or all of them are handed out is
 * not written in the rows, so the table a container is put into matters.
 */
using Rules;
using static Bake.Tables.Wares;

namespace Bake.Tables;

/// <summary>
/// What chests, wheels and packages hold. Opening a chest gives one of its lines, each as likely as the others,
/// so the lines of a chest are worth about the same. A package gives all of them.
/// </summary>
internal static class Chests
{
    /// <summary>
    /// An item may stand only once in Contents, as Transposed takes the first match and would lose
    /// a second amount. Cost does not reach either table made here.
    /// </summary>
    public sealed record Container(int Code, int Cost, params (int Item, int Amount)[] Contents);

    /// <summary>
    /// The pieces come from Equipment, so a new piece there joins these chests and shifts the odds.
    /// The first chest has thirteen lines, twelve pieces and one metal, so metal comes up once in
    /// thirteen.
    /// </summary>
    private static readonly Container[] s_equipment =
    [
        new(ItemCode.EquipmentChest1, 0, [.. Equipment.PiecesOf(1).Select(code => (code, 1)), (Equipment.MetalOf(2), 2)]),
        new(ItemCode.EquipmentChest2, 0, [.. Equipment.PiecesOf(2).Select(code => (code, 1)), (Equipment.MetalOf(2), 6), (Equipment.MetalOf(3), 2)]),
        new(ItemCode.EquipmentChest3, 0, [.. Equipment.PiecesOf(3).Select(code => (code, 1)), (Equipment.MetalOf(3), 6),
            (Equipment.MetalOf(4), 2), (Equipment.MetalOf(5), 1)]),
    ];

    /// <summary>
    /// Each wheel has twelve lines. Their order here is lost in the table, which is sorted by item
    /// code.
    /// </summary>
    private static readonly Container[] s_wheels =
    [
        new(ItemCode.NormalWheel, 0, (HalfHour, 1), (Hour, 1), (Food2, 3), (Wood2, 3), (Stone2, 3), (Iron2, 2), (Deeds2, 1), (Bread, 3),
            (ItemCode.EquipmentChest1, 1), (VipPoints10, 2), (SupplyChest1, 1), (QuickMarch, 1)),
        new(ItemCode.EpicWheel, 0, (EightHours, 1), (Day, 1), (Food4, 2), (Wood4, 2), (Stone4, 2), (Silver4, 2), (Deeds4, 1), (Feast, 1),
            (ItemCode.EquipmentChest2, 1), (VipPoints100, 1), (KnightsLetter, 1), (ItemCode.MasterHammer, 1)),
    ];

    /// <summary>
    /// Bigger items come in smaller amounts to keep the lines level, as with eight QuarterHour
    /// against one ThreeHours. A letter gets one line for each hero of its worth, so more heroes
    /// make each one rarer.
    /// </summary>
    public static Container[] Others { get; } =
    [
        // Resources in wood, silver and gold.
        new(SupplyChest1, 150, (Food2, 2), (Wood2, 2), (Stone2, 2), (Iron2, 2), (Silver2, 2)),
        new(SupplyChest2, 1100, (Food3, 4), (Wood3, 4), (Stone3, 4), (Iron3, 4), (Silver3, 4)),
        new(SupplyChest3, 5000, (Food4, 5), (Wood4, 5), (Stone4, 5), (Iron4, 5), (Silver4, 5)),
        // Heroes: common, rare, legendary.
        new(WanderersLetter, 1500, [.. Heroes.OfWorth(1).Select(hero => (hero, 1))]),
        new(KnightsLetter, 6000, [.. Heroes.OfWorth(2).Select(hero => (hero, 1))]),
        new(LegendsLetter, 20000, [.. Heroes.OfWorth(3).Select(hero => (hero, 1))]),
        // Time, boosts and a bit of everything.
        new(HourglassChest, 700, (QuarterHour, 8), (HalfHour, 5), (Hour, 3), (ThreeHours, 1)),
        new(BannerChest, 450, (AttackBanner, 1), (DefenceBanner, 1), (MarchingBoots, 1), (WarHorn, 1), (FoodBoost, 2), (WoodBoost, 2), (GatheringTools, 2)),
        new(PedlarsSack, 500, (Hour, 2), (Food3, 1), (Wood3, 1), (ItemCode.NormalWheelTicket, 2), (Deeds3, 2), (Roast, 3), (VipPoints100, 1)),
    ];

    /// <summary>
    /// Kept apart from Others because all lines are given together; they add up and need not match
    /// each other in worth.
    /// </summary>
    public static Container[] Packages { get; } =
    [
        new(BuildersCrate, 2500, (Hour, 5), (EightHours, 1), (Food3, 4), (Wood3, 4)), // builder
        new(StewardsCrate, 3000, (Food3, 6), (Wood3, 6), (Stone3, 6), (Iron3, 4), (FoodBoost, 1), (WoodBoost, 1)), // steward
        new(CommandersCrate, 5000, (LongAttackBanner, 1), (LongDefenceBanner, 1), (LongMarchingBoots, 1), (ForcedMarch, 3), (LongWarHorn, 1)), // commander
        new(HeroesCrate, 4000, (Deeds4, 2), (Deeds3, 5), (Feast, 2), (ItemCode.EquipmentChest1, 3)), // hero
        new(RefugeCrate, 9000, (Protection3Days, 1), (LongSpyNet, 2), (ItemCode.AdvancedTeleport, 1), (Day, 1)), // refuge
        new(MasterBuildersCrate, 15000, (Day, 2), (EightHours, 4), (ItemCode.MasterHammer, 1), (Food4, 3), (Wood4, 3)), // master builder
    ];

    /// <summary>
    /// A new chest needs a place in one of these three lists to get a column.
    /// </summary>
    public static TableWriter ChestData() => Transposed(TableNames.ChestData, [.. s_equipment, .. s_wheels, .. Others]);
    public static TableWriter ItemPackage() => Transposed(TableNames.ItemPackage, Packages);

    // One row an item, one column a container.
    private static TableWriter Transposed(string name, Container[] containers)
    {
        var table = new TableWriter(name);
        // An item held by several containers still gets one row, and sorting by code keeps the row
        // order independent of how the lists are arranged.
        foreach (int item in containers.SelectMany(c => c.Contents).Select(line => line.Item).Distinct().Order())
        {
            var row = table.Add().Set("code", item);
            // Without a match the default pair has amount 0, which marks the item as not held. The
            // row of MetalOf(3) reads 0, 2 and 6 for the three equipment chests.
            foreach (var container in containers)
                row.Set($"{container.Code}", container.Contents.FirstOrDefault(line => line.Item == item).Amount);
        }
        return table;
    }
}
