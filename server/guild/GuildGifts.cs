using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// When a member buys something or beats a monster, every member finds a chest among his guild's gifts. What is in it was
/// drawn when it came, but nobody sees it before the chest is opened.
/// </summary>
public static class GuildGifts
{
    internal const int Open = (int)GUILD_GIFT_STATE.GUILD_GIFT_STATE_RECEIVE, MostAtOnce = 20;
    private const int Claimed = (int)GUILD_GIFT_STATE.GUILD_GIFT_STATE_CLAIMED, MostKept = 200;

    /// <summary>The oldest first, so that what comes later is found after what is on the screen.</summary>
    public static GET_GUILD_GIFT_LIST_RES List(GET_GUILD_GIFT_LIST_REQ request, Turn turn)
    {
        // Some may have expired since they were counted.
        Guilds.Tell(turn.Uid, turn);
        return new()
        {
            guild_gifts = turn.Database.Query($"""
                SELECT record FROM guild_gift WHERE castle = {turn.Uid} AND uid > {request.last_guild_gift_uid}
                ORDER BY uid LIMIT {Math.Clamp(request.num_gift, 0, MostAtOnce)}
                """, row => Show(Records.Read<GUILD_GIFT_INFO>(row.GetFieldValue<byte[]>(0)))),
        };
    }

    public static CLAIM_GUILD_GIFT_RES Claim(CLAIM_GUILD_GIFT_REQ request, Turn turn)
    {
        var gift = Find(request.guild_gift_uid, turn);
        turn.Require(gift.state == Open && gift.expire_datetime >= turn.Now, ERRCODE.FAIL_NO_GUILD_GIFT);
        gift.state = Claimed;
        turn.Database.Execute($"UPDATE guild_gift SET expires = 0, record = {Records.Write(gift)} WHERE uid = {gift.guild_gift_uid}");
        Gains.Give(turn.Castle, gift.item_brief_info!, turn);
        Tell(turn.Uid, gift, NOTI_TYPE.NOTI_TYPE_UPDATE, turn);
        return new() { guild_gift_info = gift };
    }

    public static DELETE_GUILD_GIFT_RES Delete(DELETE_GUILD_GIFT_REQ request, Turn turn)
    {
        var gift = Find(request.guild_gift_uid, turn);
        turn.Require(gift.state != Open || gift.expire_datetime < turn.Now, ERRCODE.FAIL_INVALID_PARAMETER);
        turn.Database.Execute($"DELETE FROM guild_gift WHERE uid = {gift.guild_gift_uid}");
        Tell(turn.Uid, gift, NOTI_TYPE.NOTI_TYPE_FINISH, turn);
        Guilds.Tell(turn.Uid, turn);
        return new();
    }

    public static DELETE_EXPIRED_OR_CLAIMED_GUILD_GIFT_RES Clear(DELETE_EXPIRED_OR_CLAIMED_GUILD_GIFT_REQ request, Turn turn)
    {
        turn.Database.Execute($"DELETE FROM guild_gift WHERE castle = {turn.Uid} AND expires < {turn.Now}");
        return new();
    }

    public static void Hear(GoldShop.Sold sold, Turn turn) => GiveAll(sold.Castle, GUILD_GIFT_TYPE.GUILD_GIFT_TYPE_PURCHASE, sold.Price, turn);

    /// <summary>Gifts that can be opened now.</summary>
    internal static int Waiting(Castle castle, Turn turn) =>
        (int)turn.Database.Value<long>($"SELECT count(*) FROM guild_gift WHERE castle = {castle.Uid} AND expires > {turn.Now}");

    /// <summary>Gives every member a chest for what one of them did.</summary>
    /// <param name="worth">The price paid, or the level of the monster.</param>
    internal static void GiveAll(Castle giver, GUILD_GIFT_TYPE cause, double worth, Turn turn)
    {
        if (Guilds.Of(giver, turn) is not { } guild) return;
        GuildPoints.Earn(giver, GuildPoints.ForGift, turn);
        var row = turn.Tables[ServerTables.GuildGift].Rows.Last(row => row.Int("cause") == (int)cause && row.Int("from") <= worth);
        int chest = row.Int("chest");
        var contents = turn.Tables.Contents(TableNames.ChestData, $"{chest}").ToArray();
        foreach (ulong member in guild.Ranks.Keys.Where(member => !turn.Game.Castles.Look(member)!.IsNeighbour))
        {
            var (item, amount) = contents[turn.Random.Next(contents.Length)];
            var gift = new GUILD_GIFT_INFO
            {
                guild_gift_uid = turn.NewUid(), guild_gift_type = (int)cause, chest_code = chest, chest_amount = 1, from_dominion = giver.Card(),
                item_brief_info = new() { item_code = item, item_amount = amount }, expire_datetime = turn.Now + (ulong)row.Int("hours") * 3600,
            };
            turn.Database.Execute($"""
                INSERT INTO guild_gift (uid, castle, expires, record)
                VALUES ({gift.guild_gift_uid}, {member}, {gift.expire_datetime}, {Records.Write(gift)})
                """);
            // Who does not come for a long time loses the oldest.
            turn.Database.Execute($"""
                DELETE FROM guild_gift WHERE castle = {member}
                AND uid <= (SELECT uid FROM guild_gift WHERE castle = {member} ORDER BY uid DESC LIMIT 1 OFFSET {MostKept})
                """);
            Tell(member, gift, NOTI_TYPE.NOTI_TYPE_NEW, turn);
        }
    }

    private static GUILD_GIFT_INFO Find(ulong uid, Turn turn) => turn.Database.Query($"SELECT record FROM guild_gift WHERE uid = {uid} AND castle = {turn.Uid}",
        row => Records.Read<GUILD_GIFT_INFO>(row.GetFieldValue<byte[]>(0))) is [var gift] ? gift : throw new RefusedException(ERRCODE.FAIL_NO_GUILD_GIFT);

    private static void Tell(ulong uid, GUILD_GIFT_INFO gift, NOTI_TYPE change, Turn turn) =>
        turn.Push(uid, new UPDATE_GUILD_GIFT_NOTI { noti_type = (int)change, guild_gift_info = Show(gift) });

    private static GUILD_GIFT_INFO Show(GUILD_GIFT_INFO gift)
    {
        if (gift.state != Open) return gift;
        var closed = Records.Copy(gift);
        closed.item_brief_info = new();
        return closed;
    }
}
