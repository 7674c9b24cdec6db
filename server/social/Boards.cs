namespace Server;

/// <summary>Boards of the strongest as they were moments ago: to make one, every castle is read.</summary>
internal sealed class Boards
{
    private const ulong Lasts = 20;
    private readonly Dictionary<string, (ulong Made, object Board)> _boards = [];

    public T Find<T>(string name, ulong now, Func<T> make) where T : class
    {
        if (_boards.TryGetValue(name, out var known) && now - known.Made < Lasts)
            return (T)known.Board;
        var board = make();
        _boards[name] = (now, board);
        return board;
    }
}
