/*
 * Keeps the rooms that players open, in two tables: chat_room has the name and password,
 * chat_room_member a row for each player in a room. A room's uid is also its chat channel, and
 * Chat asks Players who may read and write there. Create and Join both enter the player through
 * Add, which holds the limit of rooms per player. Exit takes the row away again and, after the
 * last one, the room and its lines.
 */
using System.Security.Cryptography;
using Tavrin.Packet;

namespace Server;

/// <summary>Chat channels that players open for others. A room is gone with the last player in it.</summary>
public static class ChatRooms
{
    /// <summary>
    /// HashRounds and HashLength are not stored with a password. Changing either makes the
    /// passwords already kept fail.
    /// </summary>
    private const int ShortestName = 3, LongestName = 60, MostPlayers = 50, MostRooms = 3, MostFound = 50, HashRounds = 10000, HashLength = 32, SaltLength = 16;

    /// <summary>
    /// Show runs its own queries while this reader is still open. That works because their texts
    /// differ from this one: the database keeps one command per text.
    /// </summary>
    public static GET_JOIN_CHAT_ROOM_LIST_RES ListJoined(GET_JOIN_CHAT_ROOM_LIST_REQ request, Turn turn) => new()
    {
        chat_rooms = turn.Database.Query($"SELECT room FROM chat_room_member WHERE castle = {turn.Uid} ORDER BY room",
            row => Show((ulong)row.GetInt64(0), turn)),
    };

    /// <summary>
    /// The search text is looked for anywhere in the name, and with instr the signs % and _ are
    /// ordinary characters.
    /// </summary>
    public static SEARCH_CHAT_ROOM_RES Search(SEARCH_CHAT_ROOM_REQ request, Turn turn) => new()
    {
        chat_rooms = turn.Database.Query($"SELECT uid FROM chat_room WHERE instr(lower(name), lower({request.search_txt.Trim()})) ORDER BY name LIMIT {MostFound}",
            row => (ulong)row.GetInt64(0)).ConvertAll(uid => Show(uid, turn)),
    };

    public static CREATE_CHAT_ROOM_RES Create(CREATE_CHAT_ROOM_REQ request, Turn turn)
    {
        string name = PlayerText.Line(request.name, LongestName);
        turn.Require(name.Length >= ShortestName, ERRCODE.FAIL_TOO_SHORT);
        // Asked before the hashing, so that a player with three rooms is refused without that
        // work. Add asks again.
        RequirePlace(turn);
        // Without a password the column stays NULL, and that is what makes a room public in Show
        // and Join.
        byte[]? password = request.password.Length > 0 ? turn.Beside(() => Lock(request.password)) : null;
        ulong uid = turn.NewUid();
        turn.Database.Execute($"INSERT INTO chat_room (uid, name, password) VALUES ({uid}, {name}, {password})");
        Add(uid, turn);
        return new() { chat_room = Show(uid, turn) };
    }

    public static JOIN_CHAT_ROOM_RES Join(JOIN_CHAT_ROOM_REQ request, Turn turn)
    {
        ulong uid = request.channel_uid;
        turn.Require(turn.Database.Value<long>($"SELECT count(*) FROM chat_room WHERE uid = {uid}") == 1, ERRCODE.FAIL_NO_CHAT_ROOM);
        var players = Players(uid, turn);
        // Who is in already gets the room again, without a password and without the others being
        // told.
        if (players.Contains(turn.Uid)) return new() { chat_room = Show(uid, turn) };
        byte[]? password = turn.Database.Value<byte[]>($"SELECT password FROM chat_room WHERE uid = {uid}");
        turn.Require(password == null || turn.Beside(() => new Trial(Opens(request.password, password, uid))).Opens, ERRCODE.FAIL_INCORRECT_PASSWORD);
        // With 49 players inside one more gets in, with 50 none.
        turn.Require(players.Count < MostPlayers, ERRCODE.FAIL_FULL_CHAT_ROOM);
        Add(uid, turn);
        // The list was read before Add, so the newcomer is not among those who are told.
        foreach (ulong player in players) turn.Push(player, new UPDATE_JOIN_CHAT_ROOM_NOTI { channel_uid = uid, brief_info = turn.Castle.Card() });
        return new() { chat_room = Show(uid, turn) };
    }

    public static EXIT_CHAT_ROOM_RES Exit(EXIT_CHAT_ROOM_REQ request, Turn turn)
    {
        ulong uid = request.channel_uid;
        turn.Require(Players(uid, turn).Contains(turn.Uid), ERRCODE.FAIL_NO_CHAT_ROOM);
        turn.Database.Execute($"DELETE FROM chat_room_member WHERE room = {uid} AND castle = {turn.Uid}");
        // Read again after the deletion: the one who left is not told, and zero means that he was
        // the last.
        var players = Players(uid, turn);
        foreach (ulong player in players) turn.Push(player, new UPDATE_EXIT_CHAT_ROOM_NOTI { channel_uid = uid, brief_info = turn.Castle.Card() });
        if (players.Count == 0)
        {
            turn.Database.Execute($"DELETE FROM chat_room WHERE uid = {uid}");
            Chat.Clear(uid, turn);
        }
        return new() { channel_uid = uid };
    }

    /// <summary>Who is in a room; nobody when there is no such room.</summary>
    internal static List<ulong> Players(ulong room, Turn turn) =>
        turn.Database.Query($"SELECT castle FROM chat_room_member WHERE room = {room} ORDER BY castle", row => (ulong)row.GetInt64(0));

    private static void Add(ulong room, Turn turn)
    {
        RequirePlace(turn);
        turn.Database.Execute($"INSERT INTO chat_room_member (room, castle) VALUES ({room}, {turn.Uid})");
    }

    /// <summary>
    /// Rooms opened and rooms joined count alike: with two a player may enter another, with three
    /// he is refused.
    /// </summary>
    private static void RequirePlace(Turn turn) =>
        turn.Require(turn.Database.Value<long>($"SELECT count(*) FROM chat_room_member WHERE castle = {turn.Uid}") < MostRooms, ERRCODE.FAIL_EXCEED_CHAT_ROOM);

    /// <summary>
    /// The room must exist, or the index at the end throws.
    /// </summary>
    private static CHAT_ROOM_INFO Show(ulong uid, Turn turn) =>
        turn.Database.Query($"SELECT name, password IS NULL FROM chat_room WHERE uid = {uid}", row => new CHAT_ROOM_INFO
        {
            channel_uid = uid, name = row.GetString(0), max_join = MostPlayers, num_join = Players(uid, turn).Count,
            chat_room_type = (int)(row.GetBoolean(1) ? CHAT_ROOM_TYPE.CHAT_ROOM_TYPE_PUBLIC : CHAT_ROOM_TYPE.CHAT_ROOM_TYPE_PRIVATE),
        })[0];

    private sealed record Trial(bool Opens);

    /// <summary>What is kept of a password: its salt and its hash.</summary>
    private static byte[] Lock(string password)
    {
        // Salt of its own for each password, so equal passwords are kept as different bytes. It
        // stands in front: 16 bytes of salt and 32 of hash make 48.
        byte[] salt = RandomNumberGenerator.GetBytes(SaltLength);
        return [.. salt, .. Hash(password, salt)];
    }

    /// <summary>Rooms of earlier builds kept the hash alone and took their number for salt.</summary>
    private static bool Opens(string password, byte[] kept, ulong room)
    {
        // Of 48 bytes the first 16 are the salt. With just 32 there is only a hash, and the salt
        // is the 8 bytes of the room's uid.
        byte[] salt = kept.Length > HashLength ? kept[..^HashLength] : BitConverter.GetBytes(room);
        return CryptographicOperations.FixedTimeEquals(kept.AsSpan(^HashLength..), Hash(password, salt));
    }

    private static byte[] Hash(string password, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(password, salt, HashRounds, HashAlgorithmName.SHA256, HashLength);
}
