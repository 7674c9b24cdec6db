/*
 * Builds the item table out of one list of records, s_all. Small helpers expand a first code and a
 * list of sizes into several items, Table writes the records in list order through Write, and then
 * adds a row for each hero. An item's place in the whole list becomes its order column, while its
 * place within a helper's sizes becomes part of its code. CostOf looks prices up in the same list,
 * and the offers use it to reckon what a package is worth.
 */
using Rules;
using static Bake.Tables.Wares;

namespace Bake.Tables;

/// <summary>Everything a player can own, buy or use. Codes are for good: players hold them.</summary>
internal static class Items
{
    /// <summary>
    /// Written as they are to the category column. Each entry under NotSold has a cost of 0, which
    /// CostOf then gives back.
    /// </summary>
    private const int NotSold = 0, Resources = 1, SpeedUps = 2, Battle = 3, ChestTab = 4, Others = 5, Packages = 6;
    /// <summary>
    /// Written to item_type. Run and Stock make Normal items, whose Value is an amount; Boosts
    /// makes Boost items, which carry a Duration.
    /// </summary>
    private const int Normal = 1, Boost = 2, Chest = 3, Package = 4;

    /// <summary>
    /// Ability, Type and Value fill ability_1, type_1 and value_1. Left at 0 they mark an item
    /// whose row names no effect, such as a chest or a teleport.
    /// </summary>
    private sealed record Item(int Code, int Category, int Kind, int Cost, int Ability = 0, int Type = 0, double Value = 0)
    {
        /// <summary>
        /// In seconds: Boosts converts from hours and the worker entries from days. It stays 0 for
        /// the rest.
        /// </summary>
        public int Duration { get; init; }
        /// <summary>
        /// Not the whole answer for canuse: Write also turns that off for four abilities, even
        /// where this is true.
        /// </summary>
        public bool Usable { get; init; } = true;
        /// <summary>
        /// Becomes multiuse. Run, and through it Stock, sets it, as do the chests and packages;
        /// Boosts leaves it false.
        /// </summary>
        public bool Several { get; init; }
        /// <summary>
        /// Set for the six resources at the head of the list; other rows get an empty name and go
        /// by name_code.
        /// </summary>
        public string Name { get; init; } = "";
    }

    /// <summary>
    /// Entries may move as a whole, which changes just their order column. Within a list of sizes
    /// the position counts towards the code: (300, 45) is Minute + 1, so a size put before it would
    /// shift the codes that players hold. New sizes belong at the end, and only where the next code
    /// is free. The production boosts start at FoodBoost + 2 * i because each has two durations; a
    /// third would run into the codes of the next resource.
    /// </summary>
    private static readonly Item[] s_all =
    [
        .. ((string[])["Food", "Wood", "Stone", "Iron", "Silver2", "GoldCoin"]).Select((name, i) =>
            new Item(ItemCode.Food + i, NotSold, Normal, 0) { Usable = false, Name = name }),
        .. Run(Minute, SpeedUps, AbilityCode.SpeedUp, (60, 10), (300, 45), (900, 120), (1800, 210), (3600, 380), (10800, 1000), (28800, 2400),
            (86400, 6400), (259200, 17500)),
        .. Stock(Food1, Resource.Food, 1),
        .. Stock(Wood1, Resource.Wood, 1),
        .. Stock(Stone1, Resource.Stone, 0.5),
        .. Stock(Iron1, Resource.Iron, 0.3),
        .. Stock(Silver1, Resource.Silver, 0.2),

        .. Run(QuickMarch, Battle, AbilityCode.MarchSpeedUp, (25, 150), (50, 280)),
        .. Boosts(Protection8Hours, Battle, 0, 0, 0, (8, 800), (24, 2000), (72, 5000), (168, 10000)),
        .. Boosts(AttackBanner, Battle, AbilityCode.TroopAttack, AbilityType.Percent, 20, (4, 600), (24, 2500)),
        .. Boosts(DefenceBanner, Battle, AbilityCode.TroopDefense, AbilityType.Percent, 20, (4, 600), (24, 2500)),
        .. Boosts(MarchingBoots, Battle, AbilityCode.TroopsSpeed, AbilityType.Percent, 25, (4, 400), (24, 1600)),
        .. Boosts(WarHorn, Battle, AbilityCode.MarchSize, AbilityType.Percent, 20, (4, 700), (24, 2800)),
        .. Boosts(SpyNet, Battle, 0, 0, 0, (8, 400), (24, 900)),

        .. Enumerable.Range(0, Resource.Count).SelectMany(i =>
            Boosts(FoodBoost + 2 * i, Resources, AbilityCode.FoodProduction + i, AbilityType.Percent, 50, (8, 300), (24, 750))),
        .. Boosts(FieldRations, Resources, AbilityCode.TroopsUpkeep, AbilityType.MinusPercent, 30, (8, 250), (24, 600)),
        .. Boosts(GatheringTools, Resources, AbilityCode.GatheringSpeed, AbilityType.Percent, 50, (8, 300), (24, 750)),

        new(ItemCode.MasterHammer, Others, Normal, 5000) { Usable = false },
        .. Run(Deeds1, Others, AbilityCode.AddHeroXp, (100, 20), (500, 90), (2000, 320), (10000, 1400), (50000, 6000)),
        .. Run(SmallDraught, Others, AbilityCode.RestoreHeroHp, (300, 60), (1500, 250)),
        .. Run(LargeDraught, Others, AbilityCode.RestoreHeroHp, (10000, 1200)),
        .. Run(Bread, Others, AbilityCode.Energy, (1, 40), (5, 180), (20, 650)),
        new(ItemCode.AdvancedTeleport, Others, Normal, 2000) { Usable = false },
        new(ItemCode.IntercontinentalTeleport, Others, Normal, 6000),
        new(ItemCode.ChangeDominionName, Others, Normal, 500) { Usable = false },
        new(ItemCode.GuildNameChange, Others, Normal, 1000) { Usable = false },
        new(ItemCode.GuildTagChange, Others, Normal, 1000) { Usable = false },
        new(ItemCode.GuildEmblemChange, Others, Normal, 1000) { Usable = false },
        new(ItemCode.ChangeDominionFace, Others, Normal, 300) { Usable = false },
        .. Run(VipPoints10, Others, AbilityCode.VipPoint, (10, 100), (100, 900), (1000, 8500), (5000, 40000)),
        .. Run(VipHour, Others, AbilityCode.VipActivationTime, (3600, 100), (86400, 1200), (604800, 7000), (2592000, 25000)),
        new(ItemCode.NormalWheelTicket, Others, Normal, 300) { Usable = false },
        new(ItemCode.EpicWheelTicket, Others, Normal, 1500) { Usable = false },
        new(ItemCode.NormalWheel, NotSold, Chest, 0) { Usable = false },
        new(ItemCode.EpicWheel, NotSold, Chest, 0) { Usable = false },
        new(ItemCode.DailyBonusRefresh, Others, Normal, 300) { Usable = false },
        new(ItemCode.GuildBonusRefresh, Others, Normal, 300) { Usable = false },
        new(ItemCode.VipBonusRefresh, Others, Normal, 300) { Usable = false },

        new(ItemCode.EquipmentChest1, ChestTab, Chest, 400) { Several = true },
        new(ItemCode.EquipmentChest2, ChestTab, Chest, 1800) { Several = true },
        new(ItemCode.EquipmentChest3, ChestTab, Chest, 7500) { Several = true },
        .. Chests.Others.Select(chest => new Item(chest.Code, ChestTab, Chest, chest.Cost) { Several = true }),
        .. Chests.Packages.Select(package => new Item(package.Code, Packages, Package, package.Cost) { Several = true }),

        // Worker time comes with gold packages only, so it has no price here.
        .. ((int[])[1, 3, 7, 15, 30]).Select((days, i) =>
            new Item(ItemCode.AdvancedWorker1 + i, NotSold, Boost, 0, AbilityCode.AdvancedWorker, AbilityType.Plus, days * 86400) { Duration = days * 86400 }),
    ];

    /// <summary>
    /// Leaves out the heroes, though Table gives them rows too.
    /// </summary>
    public static IEnumerable<int> Codes => s_all.Select(item => item.Code);

    /// <summary>In gold; 0 for what is not sold.</summary>
    public static int CostOf(int code) => s_all.First(item => item.Code == code).Cost;

    /// <summary>
    /// One counter runs through items and heroes, so order starts at 1 and the heroes follow the
    /// last item. A hero row first gets the usual item texts from Write, then has name_code and
    /// desc_code set again to the hero's own key; that must come after Write.
    /// </summary>
    public static TableWriter Table()
    {
        var table = new TableWriter(TableNames.Item);
        int order = 0;
        foreach (var item in s_all)
            Write(table.Add(), item, ++order);
        // Heroes come out of chests and quests like items; their line there is their name.
        foreach (int hero in Heroes.Codes)
            Write(table.Add(), new Item(hero, NotSold, Normal, 0) { Usable = false }, ++order).Set("name_code", $"hero_{hero}")
                .Set("desc_code", $"hero_{hero}");
        return table;
    }

    /// <summary>
    /// Two columns are easily confused. The use column goes by code: 1 from 10101001 up to but not
    /// including 10200000, except for the two wheels, so a hero such as 50200001 gets 0. The canuse
    /// column goes by the item: it must be Usable and have none of the four abilities listed.
    /// Bread, with Energy, gets 1; a speed-up gets 0 although it is Usable. Returns the row so that
    /// Table can go on setting columns.
    /// </summary>
    private static Row Write(Row row, Item item, int order) => row
        .Set("code", item.Code).Set("name", item.Name).Set("name_code", $"item_{item.Code}").Set("desc_code", $"item_{item.Code}_desc")
        .Set("amount_name_code", item.Ability is AbilityCode.SpeedUp or AbilityCode.MarchSpeedUp ? $"item_{item.Code}_amount" : "")
        .Set("category", item.Category).Set("item_type", item.Kind).Set("order", order)
        .Set("use", item.Code >= 10101001 && item.Code < 10200000 && item.Code is not (ItemCode.NormalWheel or ItemCode.EpicWheel) ? 1 : 0)
        .Set("canuse", item.Usable && item.Ability
            is not (AbilityCode.SpeedUp or AbilityCode.MarchSpeedUp or AbilityCode.AddHeroXp or AbilityCode.RestoreHeroHp) ? 1 : 0)
        .Set("multiuse", item.Several ? 1 : 0).Set("cost", item.Cost)
        .Set("ability_1", item.Ability).Set("type_1", item.Type).Set("value_1", item.Value).Set("duration", item.Duration);

    /// <summary>
    /// Same effect, growing amount: Bread with (1, 40), (5, 180), (20, 650) gives Bread, Bread + 1
    /// and Bread + 2 with values 1, 5 and 20.
    /// </summary>
    private static IEnumerable<Item> Run(int first, int category, int ability, params (int Value, int Cost)[] sizes) =>
        sizes.Select((size, i) => new Item(first + i, category, Normal, size.Cost, ability, AbilityType.Plus, size.Value) { Several = true });

    /// <summary>
    /// The five sizes and prices are shared by the resources, and share scales only what the buyer
    /// receives. Iron at 0.3 gives 300 instead of 1000 for the same 12 gold. The ability is found
    /// by adding the resource number to AbilityCode.Food, so both must keep the same order.
    /// </summary>
    private static IEnumerable<Item> Stock(int first, int resource, double share) =>
        Run(first, Resources, AbilityCode.Food + resource, [.. ((int, int)[])[(1000, 12), (10000, 100), (50000, 450), (200000, 1600), (1000000, 7000)]])
            .Select(item => item with { Value = item.Value * share });

    /// <summary>
    /// Same strength, growing duration: AttackBanner gives 20 percent for 14400 seconds at 600 gold
    /// and for 86400 at 2500. Protection and SpyNet pass 0 as ability, so their rows carry nothing
    /// but the duration.
    /// </summary>
    private static IEnumerable<Item> Boosts(int first, int category, int ability, int type, double value, params (int Hours, int Cost)[] sizes) =>
        sizes.Select((size, i) => new Item(first + i, category, Boost, size.Cost, ability, type, value) { Duration = size.Hours * 3600 });
}
