using System.Security.Cryptography;
using System.Text;
using Tavrin.Packet;

namespace Server;

/// <summary>Signing in: who is unknown gets a castle.</summary>
public static class SignIn
{
    private const int LongestId = 256;

    public static AUTH_RES Authenticate(AUTH_REQ request, Turn turn)
    {
        turn.Require(Enum.IsDefined((ACCOUNT_TYPE)request.account_type) && IsId(request.id), ERRCODE.FAIL_NO_ACCOUNT);
        ulong uid = Find(request.account_type, request.id, turn);
        if (uid == 0)
        {
            var founded = NewCastle.Found(request.nation_code, turn);
            uid = founded.Uid;
            Accounts.Note(founded, request.account_type, request.name, request.email);
            Bind(request.account_type, request.id, uid, turn);
        }
        turn.Require(!LostCastles.Include(uid, turn), ERRCODE.FAIL_DAMAGED_DOMINION);
        return new()
        {
            authToken = turn.Game.Players.SignIn(uid, turn.Caller!),
            uid = uid,
            continent_info = Continent.Of(turn.CastleOf(uid)).Show(turn),
        };
    }

    internal static bool IsId(string id) => id.Length is > 0 and <= LongestId;

    /// <summary>The castle of an account, 0 when it has none.</summary>
    internal static ulong Find(int type, string id, Turn turn) =>
        (ulong)turn.Database.Value<long>($"SELECT uid FROM account WHERE type = {type} AND id = {Secret(id)}");

    internal static void Bind(int type, string id, ulong uid, Turn turn) =>
        turn.Database.Execute($"""
            INSERT INTO account (type, id, uid) VALUES ({type}, {Secret(id)}, {uid}) ON CONFLICT (type, id) DO UPDATE SET uid = excluded.uid
            """);

    /// <summary>Gives the file's owner back what he can prove no other way.</summary>
    internal static void Admit(byte[] owner, Turn turn)
    {
        if (turn.Database.Value<long>($"SELECT count(*) FROM account WHERE id = {owner}") > 0) return;
        turn.Database.Execute($"""
            INSERT INTO account (type, id, uid)
            SELECT {(int)ACCOUNT_TYPE.ACCOUNT_TYPE_DEVICE_ID}, {owner}, uid FROM castle WHERE uid IN (SELECT uid FROM account)
            ORDER BY doc ->> '$.LastSeen' DESC, uid DESC LIMIT 1
            """);
    }

    // Whoever knows a device's id can enter its castle, so the file does not tell it.
    private static byte[] Secret(string id) => SHA256.HashData(Encoding.UTF8.GetBytes(id));
}
