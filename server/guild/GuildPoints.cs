using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>What a member does for his guild earns him points, up to so many a day, and the guild's store takes them.</summary>
public static class GuildPoints
{
    public const int ForHelp = 2, ForGift = 5, ForRally = 25;
    private const int MostInADay = 200, MostAtOnce = 10000;

    internal static void Earn(Castle castle, int points, Turn turn)
    {
        var today = DailyQuests.Today(castle, turn);
        points = Math.Min(points, MostInADay - today.GuildPoints);
        if (points <= 0) return;
        today.GuildPoints += points;
        Set(castle, castle.Dominion.guild_point + (ulong)points, turn);
    }

    /// <summary>Points stay with a lord who leaves his guild, but only a member can spend them.</summary>
    public static BUY_ITEM_IN_GUILD_STORE_RES Buy(BUY_ITEM_IN_GUILD_STORE_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        Guilds.OfAsker(turn);
        turn.Require(request.item_amount is >= 1 and <= MostAtOnce, ERRCODE.FAIL_INVALID_PARAMETER);
        var row = turn.Tables.GuildStore(request.item_code) ?? throw new RefusedException(ERRCODE.FAIL_NO_ITEM_IN_GUILD_STORE);
        ulong price = (ulong)row.Long("guild_point") * (ulong)request.item_amount;
        turn.Require(castle.Dominion.guild_point >= price, ERRCODE.FAIL_NO_GUILD_POINT);
        Set(castle, castle.Dominion.guild_point - price, turn);
        Inventory.Give(castle, request.item_code, request.item_amount, turn);
        return new();
    }

    private static void Set(Castle castle, ulong points, Turn turn)
    {
        castle.Dominion.guild_point = points;
        turn.Push(castle.Uid, new UPDATE_GUILD_POINT_NOTI { uid = castle.Uid, guild_point = points });
    }
}
