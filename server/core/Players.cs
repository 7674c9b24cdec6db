using System.Security.Cryptography;

namespace Server;

/// <summary>Who is signed in, and through which connections they play. A token lasts as long as the connection that got it.</summary>
internal sealed class Players
{
    private readonly Dictionary<string, (ulong Uid, Connection Connection)> _tokens = [];
    private readonly Dictionary<ulong, List<Connection>> _playing = [];

    public IEnumerable<ulong> Playing => _playing.Keys;

    public string SignIn(ulong uid, Connection connection)
    {
        // Whoever signs in again and again through one connection has one session all the same.
        if (_tokens.FirstOrDefault(session => session.Value == (uid, connection)).Key is { } known) return known;
        string token = RandomNumberGenerator.GetHexString(32);
        _tokens.Add(token, (uid, connection));
        return token;
    }

    /// <summary>The player of a token, 0 for a token that is not in force.</summary>
    public ulong Find(string token) => _tokens.TryGetValue(token, out var session) ? session.Uid : 0;

    public bool IsPlaying(ulong uid) => _playing.ContainsKey(uid);

    public IReadOnlyList<Connection> ConnectionsOf(ulong uid) => _playing.TryGetValue(uid, out var connections) ? connections : [];

    /// <returns>False when he plays through that connection already.</returns>
    public bool Enter(ulong uid, Connection connection)
    {
        if (!_playing.TryGetValue(uid, out var connections))
            _playing.Add(uid, connections = []);
        if (connections.Contains(connection))
            return false;
        connections.Add(connection);
        return true;
    }

    /// <summary>He has not come in after all.</summary>
    public void TurnAway(ulong uid, Connection connection)
    {
        if (_playing[uid].Remove(connection) && _playing[uid].Count == 0)
            _playing.Remove(uid);
    }

    /// <summary>Forgets a closed connection and returns the players who are gone with it.</summary>
    public List<ulong> Forget(Connection connection)
    {
        foreach (string token in _tokens.Where(session => session.Value.Connection == connection).Select(session => session.Key).ToList())
            _tokens.Remove(token);
        var gone = _playing.Where(player => player.Value.Remove(connection) && player.Value.Count == 0).Select(player => player.Key).ToList();
        gone.ForEach(uid => _playing.Remove(uid));
        return gone;
    }
}
