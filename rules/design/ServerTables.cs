namespace Rules;

/// <summary>Tables that only the server reads: what it offers and gives, sent to the client in messages.</summary>
public static class ServerTables
{
    public const string GoldPackage = "gold_package";
    public const string EventReward = "event_reward";
    public const string BonusQuest = "bonus_quest";
    public const string DailyGift = "daily_gift";
    public const string StatueGift = "statue_gift";

    public const string GiftCode = "gift_code";
    public const string GuildGift = "guild_gift";
    public const string NeighbourGuild = "neighbour_guild";
    /// <summary>What neighbouring lords can say, by the key of the text.</summary>
    public const string NeighbourLine = "neighbour_line";

    /// <summary>All are keyed by the column "code".</summary>
    public static IReadOnlyList<string> All { get; } =
        [GoldPackage, EventReward, BonusQuest, DailyGift, StatueGift, GiftCode, GuildGift, NeighbourGuild, NeighbourLine];
}
