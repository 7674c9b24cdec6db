using Tavrin.Packet;

namespace Server;

/// <summary>The accounts by which a player finds his castle from any device.</summary>
public static class Accounts
{
    private const int LongestText = 256;

    public static BIND_ACCOUNT_RES Bind(BIND_ACCOUNT_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        turn.Require(IsBindable(request.account_type) && SignIn.IsId(request.id), ERRCODE.FAIL_NO_ACCOUNT);
        ulong owner = SignIn.Find(request.account_type, request.id, turn);
        var answer = new BIND_ACCOUNT_RES { account_type = request.account_type, id = request.id, name = request.name, email = request.email };
        if (owner != 0 && owner != castle.Uid)
        {
            if (request.force == 0)
            {
                answer.conflicted_dominion_info = turn.CardOf(owner);
                return answer;
            }
            Strike(turn.CastleOf(owner), request.account_type, turn);
        }
        // A castle has one account of each kind.
        Strike(castle, request.account_type, turn);
        SignIn.Bind(request.account_type, request.id, castle.Uid, turn);
        // The id opens the castle, so it is kept nowhere in the clear.
        (castle.Dominion.bindings ??= []).Add(new() { account_type = request.account_type, name = PlayerText.Cut(request.name, LongestText), email = PlayerText.Cut(request.email, LongestText) });
        Profiles.Tell(castle, turn);
        return answer;
    }

    public static UNBIND_ACCOUNT_RES Unbind(UNBIND_ACCOUNT_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        turn.Require(castle.Dominion.bindings?.Exists(one => one.account_type == request.account_type) == true, ERRCODE.FAIL_NOT_BOUND_ACCOUNT);
        // Nobody locks himself out of his castle.
        turn.Require(turn.Database.Value<long>($"SELECT count(*) FROM account WHERE uid = {castle.Uid}") > 1, ERRCODE.FAIL_INVALID_PARAMETER);
        Strike(castle, request.account_type, turn);
        return new();
    }

    private static bool IsBindable(int type) => Enum.IsDefined((ACCOUNT_TYPE)type) && type != (int)ACCOUNT_TYPE.ACCOUNT_TYPE_DEVICE_ID;

    private static void Strike(Castle castle, int type, Turn turn)
    {
        turn.Database.Execute($"DELETE FROM account WHERE type = {type} AND uid = {castle.Uid}");
        if (castle.Dominion.bindings?.RemoveAll(one => one.account_type == type) > 0) Profiles.Tell(castle, turn);
    }
}
