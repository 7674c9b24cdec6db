/*
 * Pays out the table row of a typed code, once for each castle, ignoring case and surrounding
 * spaces.
 */
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>Codes that players find outside the game.</summary>
public static class GiftCodes
{
    public static REDEEM_CODE_RES Redeem(REDEEM_CODE_REQ request, Turn turn)
    {
        var row = turn.Tables[ServerTables.GiftCode].Find(request.code.Trim().ToUpperInvariant()) ?? throw new RefusedException(ERRCODE.FAIL_INVALID_CODE);
        // Add both checks and records: it yields false when the castle has used this code before.
        turn.Require(turn.Castle.UsedCodes.Add(row.Text("code")), ERRCODE.FAIL_ALREADY_USED_CODE);
        Gains.Give(turn.Castle, Gains.Of(row), turn);
        return new();
    }
}
