using Tavrin.Packet;

namespace Server;

/// <summary>The accounts by which a player finds his castle from any device.</summary>
public static class Accounts
{
    private const int LongestText = 256, Device = (int)ACCOUNT_TYPE.ACCOUNT_TYPE_DEVICE_ID;

    public static BIND_ACCOUNT_RES Bind(BIND_ACCOUNT_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        turn.Require(Enum.IsDefined((ACCOUNT_TYPE)request.account_type) && SignIn.IsId(request.id), ERRCODE.FAIL_NO_ACCOUNT);
        ulong owner = SignIn.Find(request.account_type, request.id, turn);
        var answer = new BIND_ACCOUNT_RES { account_type = request.account_type, id = request.id, name = request.name, email = request.email };
        if (owner != 0 && owner != castle.Uid)
        {
            if (request.force == 0 || request.account_type == Device)
            {
                answer.conflicted_dominion_info = turn.CardOf(owner);
                return answer;
            }
            // No castle is left without a way in.
            turn.Require(CountOf(owner, turn) > 1, ERRCODE.FAIL_INVALID_PARAMETER);
            Strike(turn.CastleOf(owner), request.account_type, turn);
        }
        // A castle has one account of each kind, but opens on any number of devices.
        if (request.account_type != Device) Strike(castle, request.account_type, turn);
        SignIn.Bind(request.account_type, request.id, castle.Uid, turn);
        if (request.account_type == Device) return answer;
        Note(castle, request.account_type, request.name, request.email);
        Profiles.Tell(castle, turn);
        return answer;
    }

    /// <summary>Lists an account with the castle. Its id opens the castle, so that is kept nowhere in the clear.</summary>
    internal static void Note(Castle castle, int type, string name, string email)
    {
        if (type != Device)
            (castle.Dominion.bindings ??= [])
                .Add(new() { account_type = type, name = PlayerText.Cut(name, LongestText), email = PlayerText.Cut(email, LongestText) });
    }

    public static UNBIND_ACCOUNT_RES Unbind(UNBIND_ACCOUNT_REQ request, Turn turn)
    {
        var castle = turn.Castle;
        turn.Require(castle.Dominion.bindings?.Exists(one => one.account_type == request.account_type) == true, ERRCODE.FAIL_NOT_BOUND_ACCOUNT);
        // Nobody locks himself out of his castle.
        turn.Require(CountOf(castle.Uid, turn) > 1, ERRCODE.FAIL_INVALID_PARAMETER);
        Strike(castle, request.account_type, turn);
        return new();
    }

    /// <summary>The ways into a castle.</summary>
    private static long CountOf(ulong castle, Turn turn) => turn.Database.Value<long>($"SELECT count(*) FROM account WHERE uid = {castle}");

    private static void Strike(Castle castle, int type, Turn turn)
    {
        turn.Database.Execute($"DELETE FROM account WHERE type = {type} AND uid = {castle.Uid}");
        if (castle.Dominion.bindings?.RemoveAll(one => one.account_type == type) > 0) Profiles.Tell(castle, turn);
    }
}
