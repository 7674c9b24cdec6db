/*
 * Numbers the abilities that change a player's values and the ways in which they do so. An entry
 * is found by a pair, an AbilityType and a code, through IAbilities.TryGet, and AbilityRules
 * combines what it finds with a base value. Most codes are plain constants, but those for training
 * and unlocking troops are calculated from tier and kind, and the gathering speeds from the site,
 * so some numbers without a name here are taken all the same.
 */
namespace Rules;

/// <summary>How an ability entry combines with the value it changes.</summary>
public static class AbilityType
{
    public const int Plus = 1;
    /// <summary>
    /// Over several codes the percentages are added up before they are applied once: 10 and 20 on a
    /// base of 100 give 130, not 132.
    /// </summary>
    public const int Percent = 2;
    /// <summary>
    /// For a single code this is looked up first, and its value is returned as it stands, without
    /// the base or the other types.
    /// </summary>
    public const int Unlock = 3;
    public const int MinusPercent = 4;
    public const int Minus = 5;
    /// <summary>
    /// For a single code it replaces the base before percent and plus: static 100, percent 10 and
    /// plus 5 give 115. Over several codes it is applied last and the result is 100.
    /// </summary>
    public const int Static = 6;
}

/// <summary>Codes of the abilities that rules and server branch on.</summary>
public static class AbilityCode
{
    public const int FoodProduction = 2;
    public const int FoodCapacity = 7;
    public const int MarchSize = 12;
    public const int ResearchSpeed = 13;
    public const int TrainingAmount = 14;
    public const int AddHeroXp = 16;
    public const int RallyAttackSize = 19;
    public const int SupportTroopsLimit = 20;
    public const int DepositLimit = 22;
    public const int Rate7Days = 23;
    public const int Rate14Days = 24;
    public const int Rate30Days = 25;
    public const int FoodProtect = 26;
    public const int HoldingTime = 31;
    public const int PrisonCapacity = 32;
    public const int LaborBuffDuration = 33;
    public const int LaborCapacity = 34;
    public const int LimitTicketAmount = 35;
    public const int WallDurability = 36;
    public const int WallAttack = 37;
    public const int WallDefense = 38;
    public const int HospitalCapacity = 39;
    public const int InfantryHp = 40;
    public const int InfantryDefense = 44;
    public const int InfantryAttack = 48;
    public const int InfantrySiegeAttack = 51;
    public const int InfantrySpeed = 55;
    public const int InfantryStorage = 59;
    public const int InfantryUpkeep = 63;
    public const int TroopHp = 67;
    public const int TroopDefense = 68;
    public const int TroopAttack = 69;
    public const int TroopSiegeAttack = 70;
    public const int TroopsSpeed = 71;
    public const int CarryLimit = 72;
    public const int TroopsUpkeep = 73;
    public const int Food = 155;
    public const int Silver = 159;
    public const int SpeedUp = 160;
    public const int MarchSpeedUp = 163;
    public const int GatheringSpeed = 164;
    public const int TransportLimit = 165;
    public const int ConstructionSpeed = 166;
    public const int HeroAttack = 168;
    public const int HeroDefense = 169;
    public const int HeroSpeed = 170;
    public const int HeroHpRegen = 171;
    public const int MonsterXp = 173;
    public const int HeroSkillCooltimeDecrease = 174;
    public const int MonsterLevel2Unlock = 175;
    public const int SpyLimit = 179;
    public const int SpyCooltime = 180;
    public const int SpyProbability = 181;
    /// <summary>
    /// First of a run in the order of the sites: Gathering.SpeedAbilityOf adds the distance from
    /// FirstResource, so sites 301 to 306 use 182 to 187, and these must stay free of other
    /// abilities.
    /// </summary>
    public const int FoodGatheringSpeed = 182;
    public const int TroopsHpWithHero = 188;
    public const int TroopsDefenseWithHero = 189;
    public const int TroopsAttackWithHero = 190;
    public const int TroopsSiegeAttackWithHero = 191;
    public const int TroopsSpeedWithHero = 192;
    public const int TroopsStorageWithHero = 193;
    public const int MarchLimit = 194;
    public const int CaptureHeroRate = 196;
    public const int TrainingSpeed = 214;
    public const int TrainingCost = 215;
    public const int NoUpkeep = 216;
    public const int HealingCost = 222;
    public const int RestoreHeroHp = 223;
    public const int NormalBonusCount = 225;
    public const int GuildBonusCount = 226;
    public const int VipBonusCount = 227;
    public const int RecallMarch = 228;
    public const int InstantRallyMarch = 229;
    public const int MonsterAutoSearch = 230;
    public const int BonusAutoClaim = 232;
    public const int FreeComplete = 233;
    public const int LaborBuffValue = 234;
    public const int VipPoint = 240;
    public const int VipActivationTime = 241;
    public const int ObserveDuration = 244;
    public const int TransportTax = 247;
    public const int Energy = 248;
    public const int MaxEnergy = 249;
    public const int EnergyRegen = 250;
    public const int AdvancedWorker = 252;

    // Each troop tier has a block of 17 codes, four of a kind in the order infantry, ranged, mage, siege.
    private const int TierStep = 17;

    /// <summary>
    /// Tier and type both count from 1, and the tier comes first, unlike in TroopCode.Make. Tier 2,
    /// type 3 gives 74 + 17 + 2 = 93.
    /// </summary>
    public static int TrainingLimitOf(int tier, int type) => 74 + TierStep * (tier - 1) + type - 1;
    public static int TrainingSpeedOf(int tier, int type) => 78 + TierStep * (tier - 1) + type - 1;
    public static int TrainingCostOf(int tier, int type) => 82 + TierStep * (tier - 1) + type - 1;
    /// <summary>Tiers 2 to 5; the first tier is always open.</summary>
    public static int UnlockOf(int tier, int type) => 87 + TierStep * (tier - 2) + type - 1;
}
