namespace Rules;

/// <summary>What a quest or an achievement counts.</summary>
public static class QuestKind
{
    public const int Building = 101;
    public const int Research = 102;
    public const int GoldUsed = 201;
    public const int ResourcesGained = 202;
    public const int TroopsTrained = 203;
    public const int ResearchesDone = 204;
    public const int QuestsDone = 205;
    public const int MonstersCaught = 206;
    public const int TroopsHealed = 207;
    public const int TroopsBeaten = 208;
    public const int SpyingsDone = 209;
    public const int VipLevel = 210;
    public const int MoneySpent = 211;

    /// <summary>The achievement of having played the tutorial.</summary>
    public const int TutorialAchievement = 72100067;
}

/// <summary>The things a player can do every day for points.</summary>
public static class DailyQuest
{
    public const int Build = 1;
    public const int Research = 2;
    public const int Train = 3;
    public const int HuntMonsters = 4;
    public const int Gather = 5;
    public const int UseSpeedUps = 6;
    public const int HelpGuild = 7;
    public const int FinishBonusQuests = 8;
    public const int SpinWheel = 9;
    public const int ClaimStatueGifts = 10;
    public const int FitEquipment = 11;
    public const int Heal = 12;
}

/// <summary>Ways to earn points in an event.</summary>
public static class EventPoint
{
    public const int BuildingMinute = 1;
    public const int BuildingPower = 2;
    public const int ResearchMinute = 3;
    public const int ResearchPower = 4;
    /// <summary>One troop of the first tier; 12 to 15 for the others.</summary>
    public const int TrainFirstTier = 11;
}
