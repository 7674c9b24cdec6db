namespace Tavrin;

// What things cost, take, give and hold. The server decides by the same rules.
public sealed partial class DataManager
{
    Wealth Stock => Amounts(mMyWealth);
    static Wealth Amounts(WEALTH_INFO w) => new(w.food, w.wood, w.stone, w.iron, w.silver);

    static IEnumerable<Troop> Counted(IEnumerable<TROOP_INFO> troops) => troops.Select(t => new Troop((int)t.troop_code, t.amount));

    public int GetBuildingTime(int buildingCode, int buildingLevel) => Rules.BuildingTime(buildingCode, buildingLevel);
    public int GetResearchTime(int researchCode, int researchLevel) => Rules.ResearchTime(researchCode, researchLevel);

    /// <summary>Seconds for a whole order.</summary>
    public int GetTrainingTime(int troopCode, int amount) => Rules.TrainingTime(troopCode, amount);
    /// <summary>Seconds for one troop.</summary>
    public float GetTrainingTime(int troopCode) => Rules.TrainingTime(troopCode);

    /// <summary>What one troop costs in food, wood, stone, iron and silver.</summary>
    public float[] GetTrainingCost(int troopCode) => [.. Enumerable.Range(0, Resource.Count).Select(i => Rules.TrainingCost(troopCode, i))];

    /// <summary>What troops of one code eat in an hour.</summary>
    public float GetUpkeep(int troopCode, int amount) => Rules.TotalUpkeep([new(troopCode, amount)]);

    /// <summary>The most troops of that code that one order may hold.</summary>
    public int GetTrainingAmount(int troopCode) => Rules.TrainingAmount(troopCode);

    /// <summary>Gold that finishes a task with so many seconds left.</summary>
    public int GetInstantFinishCost(int time) => Rules.InstantFinishCost(time);
    public int GetFinishNowCost(TASK_INFO task) => Rules.FinishNowCost(task.SecondsLeft(), task.IsConstruction());
    public long GetInstantResource(int needCode) => Stock[ItemCode.ResourceOf(needCode)];
    /// <summary>Gold for what the store lacks of a need.</summary>
    public long GetInstantResourceCost(int needCode, long needAmount) => Rules.InstantResourceCost(needCode, needAmount, Stock);
    public long GetInstantBuildingCost(int buildingCode, int buildingLevel) => Rules.InstantBuildingCost(buildingCode, buildingLevel, Stock);
    public long GetInstantResearchCost(int researchCode, int researchLevel) => Rules.InstantResearchCost(researchCode, researchLevel, Stock);
    public long GetInstantTrainingCost(int troopCode, int amount) => Rules.InstantTrainingCost(troopCode, amount, Stock);

    /// <summary>Seconds of a building task that are finished free.</summary>
    public static int GetFreeTaskTime() => instance?.Rules.FreeTaskTime ?? 0;

    public bool IsUnLockTroop(int troopCode) => Rules.IsTroopUnlocked(troopCode);
    public bool IsUnLockMonster(int monsterLevel) => Rules.IsMonsterUnlocked(monsterLevel);

    /// <summary>The slowest hero of the party decides.</summary>
    public float GetHeroSpeed() => mMyParty.Aggregate(March.TopSpeed, (slowest, h) => Math.Min(slowest, Rules.HeroSpeed(h.hero_code, h.rank, h.level)));
    public float GetTroopsSpeed(List<TROOP_INFO> troops, bool with_hero) => Rules.TroopsSpeed(Counted(troops), with_hero);

    /// <summary>How long a hero's skill rests between two uses.</summary>
    public int GetSkillCooltime(int skillCode, int skillLevel) => Rules.SkillCooltime(skillCode, skillLevel);

    public void GetHeroStat(HERO_INFO heroInfo, out int maxHP, out int atk, out int def, out int hp_regen) =>
        (maxHP, atk, def, hp_regen) = GetHeroStat(heroInfo);

    /// <summary>His hit points now; they come back by themselves.</summary>
    public int GetHeroHp(HERO_INFO heroInfo) => Rules.HeroHp(heroInfo.hp, GetHeroStat(heroInfo), heroInfo.last_check_datetime, GetDBTimestamp());

    /// <summary>What a piece is worth to whoever wears it.</summary>
    public HeroStats GetEquipmentStat(int piece) => Rules.EquipmentStat(piece);

    public HeroStats GetHeroStat(HERO_INFO heroInfo) => Rules.HeroStat(heroInfo.hero_code, heroInfo.rank, heroInfo.level, heroInfo.equips);
}
