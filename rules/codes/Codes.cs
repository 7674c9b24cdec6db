namespace Rules;

/// <summary>The resources in the order every list of the game keeps.</summary>
public static class Resource
{
    public const int Food = 0;
    public const int Wood = 1;
    public const int Stone = 2;
    public const int Iron = 3;
    public const int Silver = 4;
    public const int Gold = 5;
    /// <summary>The five that are produced; gold is not.</summary>
    public const int Count = 5;
}

/// <summary>
/// From the castle on stands what every town has once, from the barrack on what is free to be built within the wall, and from
/// the farm on what stands beyond it. The number of a building thus tells where it may stand.
/// </summary>
public static class BuildingCode
{
    public const int Castle = 40100101;
    public const int Academy = 40100102;
    public const int Storage = 40100103;
    public const int HallOfHeroes = 40100104;
    public const int WatchTower = 40100105;
    public const int HallOfGuild = 40100106;
    public const int Bank = 40100107;
    public const int Prison = 40100108;
    public const int LaborCamp = 40100109;
    public const int Statue = 40100110;
    public const int Wall = 40100111;
    public const int Barrack = 40100201;
    public const int Market = 40100202;
    public const int Hospital = 40100203;
    public const int Farm = 40100301;
    public const int LumberMill = 40100302;
    public const int Quarry = 40100303;
    public const int Mine = 40100304;
    /// <summary>Of most buildings; the table says where one ends sooner.</summary>
    public const int MaxLevel = 20;

    /// <summary>Stands on the outer plots, beyond the wall.</summary>
    public static bool IsResourceBuilding(int code) => code >= Farm;
}

/// <summary>Items with a fixed role.</summary>
public static class ItemCode
{
    public const int Food = 10100001;
    public const int Silver = 10100005;
    public const int Gold = 10100006;
    public const int MasterHammer = 10101049;
    public const int EquipmentChest1 = 10101075;
    public const int EquipmentChest2 = 10101076;
    public const int AdvancedTeleport = 10101078;
    public const int IntercontinentalTeleport = 10101079;
    public const int ChangeDominionName = 10101085;
    public const int GuildNameChange = 10101086;
    public const int GuildTagChange = 10101087;
    public const int GuildEmblemChange = 10101088;
    public const int ChangeDominionFace = 10101097;
    public const int EquipmentChest3 = 10101107;
    public const int NormalWheelTicket = 10101108;
    public const int EpicWheelTicket = 10101109;
    public const int NormalWheel = 10101110;
    public const int EpicWheel = 10101111;
    public const int DailyBonusRefresh = 10101112;
    public const int GuildBonusRefresh = 10101113;
    public const int VipBonusRefresh = 10101114;
    public const int AdvancedWorker1 = 10101138;

    /// <summary>The resource (0 food to 4 silver) a need code stands for, -1 for any other code.</summary>
    public static int ResourceOf(int code) => code is >= Food and <= Silver ? code - Food : -1;

    /// <summary>An <see cref="ItemClass"/>.</summary>
    public static int ClassOf(int code) => code / 100000;
}

/// <summary>What the first digits of a code tell.</summary>
public static class ItemClass
{
    public const int Consumable = 101;
    public const int Building = 401;
    public const int Hero = 502;
    public const int Equipment = 601;
}

/// <summary>Troop codes carry the kind in the hundreds and the tier in the last digit.</summary>
public static class TroopCode
{
    public const int Tiers = 5;

    public static int Make(int type, int tier) => 50100000 + type * 100 + tier;
    public static int TypeOf(int code) => code / 100 % 10;
    public static int TierOf(int code) => code % 10;
}

public static class BoostCode
{
    public const int Protection = 101;
    public const int TroopsAttack = 102;
    public const int TroopsDefense = 103;
    public const int TroopsSpeed = 104;
    public const int MarchSize = 105;
    public const int SpyingDetection = 106;
    public const int FoodProduction = 107;
    public const int UpkeepReduction = 112;
    public const int GatheringSpeed = 113;
}
