using Rules;

namespace Bake.Tables;

/// <summary>
/// What chests, wheels and packages hold. Opening a chest gives one of its lines, each as likely as the others,
/// so the lines of a chest are worth about the same. A package gives all of them.
/// </summary>
internal static class Chests
{
    private const int Hour = 10101005, EightHours = 10101007, Day = 10101008;

    public sealed record Container(int Code, int Cost, params (int Item, int Amount)[] Contents);

    private static readonly Container[] s_equipment =
    [
        new(ItemCode.EquipmentChest1, 0, [.. Equipment.PiecesOf(1).Select(code => (code, 1)), (Equipment.MetalOf(2), 2)]),
        new(ItemCode.EquipmentChest2, 0, [.. Equipment.PiecesOf(2).Select(code => (code, 1)), (Equipment.MetalOf(2), 6), (Equipment.MetalOf(3), 2)]),
        new(ItemCode.EquipmentChest3, 0, [.. Equipment.PiecesOf(3).Select(code => (code, 1)), (Equipment.MetalOf(3), 6),
            (Equipment.MetalOf(4), 2), (Equipment.MetalOf(5), 1)]),
    ];

    private static readonly Container[] s_wheels =
    [
        new(ItemCode.NormalWheel, 0, (10101004, 1), (Hour, 1), (10101012, 3), (10101017, 3), (10101022, 3), (10101027, 2), (10101069, 1), (10101081, 3),
            (ItemCode.EquipmentChest1, 1), (10101089, 2), (10101098, 1), (10101036, 1)),
        new(ItemCode.EpicWheel, 0, (EightHours, 1), (Day, 1), (10101014, 2), (10101019, 2), (10101024, 2), (10101034, 2), (10101071, 1), (10101083, 1),
            (ItemCode.EquipmentChest2, 1), (10101090, 1), (10101102, 1), (ItemCode.MasterHammer, 1)),
    ];

    public static Container[] Others { get; } =
    [
        // Resources in wood, silver and gold.
        new(10101098, 150, (10101012, 2), (10101017, 2), (10101022, 2), (10101027, 2), (10101032, 2)),
        new(10101099, 1100, (10101013, 4), (10101018, 4), (10101023, 4), (10101028, 4), (10101033, 4)),
        new(10101100, 5000, (10101014, 5), (10101019, 5), (10101024, 5), (10101029, 5), (10101034, 5)),
        // Heroes: common, rare, legendary.
        new(10101101, 1500, [.. Heroes.OfWorth(1).Select(hero => (hero, 1))]),
        new(10101102, 6000, [.. Heroes.OfWorth(2).Select(hero => (hero, 1))]),
        new(10101103, 20000, [.. Heroes.OfWorth(3).Select(hero => (hero, 1))]),
        // Time, boosts and a bit of everything.
        new(10101104, 700, (10101003, 8), (10101004, 5), (Hour, 3), (10101006, 1)),
        new(10101105, 450, (10101042, 1), (10101044, 1), (10101046, 1), (10101050, 1), (10101054, 2), (10101056, 2), (10101066, 2)),
        new(10101106, 500, (Hour, 2), (10101013, 1), (10101018, 1), (ItemCode.NormalWheelTicket, 2), (10101070, 2), (10101082, 3), (10101090, 1)),
    ];

    public static Container[] Packages { get; } =
    [
        new(10101120, 2500, (Hour, 5), (EightHours, 1), (10101013, 4), (10101018, 4)), // builder
        new(10101121, 3000, (10101013, 6), (10101018, 6), (10101023, 6), (10101028, 4), (10101054, 1), (10101056, 1)), // steward
        new(10101122, 5000, (10101043, 1), (10101045, 1), (10101047, 1), (10101037, 3), (10101051, 1)), // commander
        new(10101123, 4000, (10101071, 2), (10101070, 5), (10101083, 2), (ItemCode.EquipmentChest1, 3)), // hero
        new(10101124, 9000, (10101040, 1), (10101053, 2), (ItemCode.AdvancedTeleport, 1), (Day, 1)), // refuge
        new(10101125, 15000, (Day, 2), (EightHours, 4), (ItemCode.MasterHammer, 1), (10101014, 3), (10101019, 3)), // master builder
    ];

    public static TableWriter ChestData() => Transposed(TableNames.ChestData, [.. s_equipment, .. s_wheels, .. Others]);
    public static TableWriter ItemPackage() => Transposed(TableNames.ItemPackage, Packages);

    // One row an item, one column a container.
    private static TableWriter Transposed(string name, Container[] containers)
    {
        var table = new TableWriter(name);
        foreach (int item in containers.SelectMany(c => c.Contents).Select(line => line.Item).Distinct().Order())
        {
            var row = table.Add().Set("code", item);
            foreach (var container in containers)
                row.Set($"{container.Code}", container.Contents.FirstOrDefault(line => line.Item == item).Amount);
        }
        return table;
    }
}
