namespace Bake.Tables;

/// <summary>
/// The items that rewards are made of, by name; <see cref="Rules.ItemCode"/> has those that the game itself knows. What they do and cost
/// stands in <see cref="Items"/>. Sizes follow each other, so that a table can say Minute + level.
/// </summary>
internal static class Wares
{
    // Speed-ups, by the time they take off a task.
    public const int Minute = 10101001, FiveMinutes = 10101002, QuarterHour = 10101003, HalfHour = 10101004, Hour = 10101005, ThreeHours = 10101006,
        EightHours = 10101007, Day = 10101008, ThreeDays = 10101009;

    // Resources in five sizes.
    public const int Food1 = 10101011, Food2 = 10101012, Food3 = 10101013, Food4 = 10101014, Food5 = 10101015;
    public const int Wood1 = 10101016, Wood2 = 10101017, Wood3 = 10101018, Wood4 = 10101019, Wood5 = 10101020;
    public const int Stone1 = 10101021, Stone2 = 10101022, Stone3 = 10101023, Stone4 = 10101024, Stone5 = 10101025;
    public const int Iron1 = 10101026, Iron2 = 10101027, Iron3 = 10101028, Iron4 = 10101029, Iron5 = 10101030;
    public const int Silver1 = 10101031, Silver2 = 10101032, Silver3 = 10101033, Silver4 = 10101034, Silver5 = 10101035;

    // For war. The long ones last a day.
    public const int QuickMarch = 10101036, ForcedMarch = 10101037;
    public const int Protection8Hours = 10101038, Protection1Day = 10101039, Protection3Days = 10101040, Protection7Days = 10101041;
    public const int AttackBanner = 10101042, LongAttackBanner = 10101043;
    public const int DefenceBanner = 10101044, LongDefenceBanner = 10101045;
    public const int MarchingBoots = 10101046, LongMarchingBoots = 10101047;
    public const int WarHorn = 10101050, LongWarHorn = 10101051;
    public const int SpyNet = 10101052, LongSpyNet = 10101053;

    // For the stores. The long ones last a day.
    public const int FoodBoost = 10101054, LongFoodBoost = 10101055, WoodBoost = 10101056, LongWoodBoost = 10101057, StoneBoost = 10101058,
        LongStoneBoost = 10101059, IronBoost = 10101060, LongIronBoost = 10101061, SilverBoost = 10101062, LongSilverBoost = 10101063;
    public const int FieldRations = 10101064, LongFieldRations = 10101065;
    public const int GatheringTools = 10101066, LongGatheringTools = 10101067;

    // Heroes learn from deeds, mend by draughts and get strength for the hunt from meals.
    public const int Deeds1 = 10101068, Deeds2 = 10101069, Deeds3 = 10101070, Deeds4 = 10101071, Deeds5 = 10101072;
    public const int SmallDraught = 10101073, Draught = 10101074, LargeDraught = 10101080;
    public const int Bread = 10101081, Roast = 10101082, Feast = 10101083;

    // VIP.
    public const int VipPoints10 = 10101089, VipPoints100 = 10101090, VipPoints1000 = 10101091, VipPoints5000 = 10101092;
    public const int VipHour = 10101093, VipDay = 10101094, VipWeek = 10101095, VipMonth = 10101096;

    // Chests, letters that bring a hero, and crates.
    public const int SupplyChest1 = 10101098, SupplyChest2 = 10101099, SupplyChest3 = 10101100;
    public const int WanderersLetter = 10101101, KnightsLetter = 10101102, LegendsLetter = 10101103;
    public const int HourglassChest = 10101104, BannerChest = 10101105, PedlarsSack = 10101106;
    public const int BuildersCrate = 10101120, StewardsCrate = 10101121, CommandersCrate = 10101122, HeroesCrate = 10101123, RefugeCrate = 10101124,
        MasterBuildersCrate = 10101125;
}
