namespace Server;

/// <summary>
/// What clients are told in one go. It leaves together, so that news and the answer they belong to are seen at once: in between,
/// a player would see soldiers who are neither in training nor in his barracks.
/// </summary>
internal sealed class Talk
{
    private readonly HashSet<Connection> _listeners = [];

    public void Say(Connection connection, byte[] frame)
    {
        connection.Say(frame);
        _listeners.Add(connection);
    }

    public void End()
    {
        foreach (var connection in _listeners) connection.Flush();
        _listeners.Clear();
    }
}
