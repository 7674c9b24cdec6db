using Tavrin.Packet;

namespace Server;

/// <summary>Finding other lords by a part of their name, neighbours too: they are written to and befriended like anybody else.</summary>
public static class CastleSearch
{
    private const int MostFound = 50;

    /// <summary>Also for those who look for friends.</summary>
    public static SEARCH_DOMINION_FOR_MAIL_RES Search(SEARCH_DOMINION_FOR_MAIL_REQ request, Turn turn) =>
        new() { dominions = [.. ByName(request.search_text, turn).Take(MostFound).Select(castle => castle.Card())] };

    /// <summary>Everybody but the one who asks, in the order of names.</summary>
    internal static IEnumerable<Castle> ByName(string text, Turn turn) => turn.Database.Query(
        $"SELECT uid FROM castle WHERE instr(lower(doc ->> '$.Dominion.name'), lower({text.Trim()})) AND uid <> {turn.Uid} ORDER BY doc ->> '$.Dominion.name'",
        row => (ulong)row.GetInt64(0)).Select(uid => turn.Game.Castles.Look(uid)!);

    /// <summary>The castle of exactly that name.</summary>
    internal static Castle? Named(string name, Turn turn) =>
        (ulong)turn.Database.Value<long>($"SELECT uid FROM castle WHERE doc ->> '$.Dominion.name' = {name}") is not 0 and var uid ? turn.CastleOf(uid) : null;
}
