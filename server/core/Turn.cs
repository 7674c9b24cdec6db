using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>
/// One request or event while it is being handled. Turns run one after the other. What a turn changes, in
/// castles and tables alike, is stored when it ends well and undone when it throws; pushes leave only then.
/// </summary>
public sealed class Turn
{
    private readonly Game _game;
    private readonly object? _done;
    private readonly List<(ulong? Uid, byte[] Frame)> _pushes = [];
    /// <summary>How the castles of this turn looked before it; null for new ones.</summary>
    private readonly Dictionary<Castle, Outlook?> _looks = [];
    private bool _hasEntered;

    /// <param name="done">What was worked out beside the game's thread for this request.</param>
    internal Turn(Game game, ulong now, ulong uid, Connection? caller, object? done = null)
    {
        _done = done;
        _game = game;
        Now = now;
        Uid = uid;
        Caller = caller;
    }

    /// <summary>Server time in seconds; for an event, the second it was due.</summary>
    public ulong Now { get; }

    /// <summary>The player who asks; 0 in an event.</summary>
    public ulong Uid { get; }

    /// <summary>The castle of the player who asks.</summary>
    public Castle Castle => CastleOf(Uid);

    public Database Database => _game.Database;

    public Random Random => _game.Random;

    public DesignTables Tables => _game.Tables;

    internal Connection? Caller { get; }

    internal Game Game => _game;

    /// <exception cref="RefusedException">There is no such castle.</exception>
    public Castle CastleOf(ulong uid)
    {
        var castle = _game.Castles.Find(uid) ?? throw new RefusedException(ERRCODE.FAIL_NO_DOMINION);
        if (!_looks.ContainsKey(castle)) _looks.Add(castle, Outlook.Of(castle));
        return castle;
    }

    /// <summary>Costs, times and limits as they are for this castle at this moment.</summary>
    public PlayerRules RulesOf(Castle castle) => new(Tables, Abilities.Of(castle, this));

    /// <summary>The card by which others see a castle.</summary>
    /// <exception cref="RefusedException">There is no such castle.</exception>
    public DOMINION_BRIEF_INFO CardOf(ulong uid) => (_game.Castles.Look(uid) ?? throw new RefusedException(ERRCODE.FAIL_NO_DOMINION)).Card();

    /// <summary>
    /// Work that takes long happens beside the game's thread: the turn is undone, and taken again when the result is there. A request
    /// can do so once.
    /// </summary>
    public T Beside<T>(Func<T> work) where T : class => _done as T ?? throw new LongWorkException(work);

    /// <summary>A number that nothing else in this world has or ever had.</summary>
    public ulong NewUid() => _game.NewUid();

    /// <exception cref="RefusedException">The condition does not hold.</exception>
    public void Require(bool condition, ERRCODE otherwise)
    {
        if (!condition)
            throw new RefusedException(otherwise);
    }

    public bool IsPlaying(ulong uid) => _game.Players.IsPlaying(uid);

    /// <summary>Tells one player, if he is there. Pushes arrive before the answer of the same turn.</summary>
    public void Push(ulong uid, IProtocol push)
    {
        if (IsPlaying(uid))
            _pushes.Add((uid, Frame.Of(push)));
    }

    /// <summary>Tells those of them who are there.</summary>
    public void Push(IEnumerable<ulong> uids, IProtocol push)
    {
        byte[]? frame = null;
        foreach (ulong uid in uids) if (IsPlaying(uid)) _pushes.Add((uid, frame ??= Frame.Of(push)));
    }

    public void PushToOthers(ulong uid, IProtocol push)
    {
        byte[] frame = Frame.Of(push);
        _pushes.AddRange(_game.Players.Playing.Where(player => player != uid).Select(player => ((ulong?)player, frame)));
    }

    public void PushToAll(IProtocol push) => _pushes.Add((null, Frame.Of(push)));

    /// <summary>Lets everybody who listens react to something within this turn.</summary>
    public void Raise(IEvent happened) => _game.Handlers.Raise(happened, this);

    /// <summary>
    /// Raises an event in a turn of its own at a later second, also after a restart. Whoever hears it looks whether
    /// it still holds.
    /// </summary>
    public void Schedule(ulong time, IEvent happening) => _game.Agenda.Add(time, happening);

    /// <summary>Spares the agenda what would not hold any more; of use where players could fill it without end.</summary>
    public void Unschedule(ulong time, IEvent happening) => _game.Agenda.Remove(time, happening);

    internal void Add(Castle castle)
    {
        _game.Castles.Add(castle.Uid, castle);
        _looks.Add(castle, null);
    }

    /// <summary>At the end of the turn: everybody sees the castles as they are now.</summary>
    internal void TellLooks()
    {
        if (!_game.Players.Playing.Any()) return;
        foreach (var (castle, before) in _looks)
        {
            if (before != Outlook.Of(castle)) Field.Tell(before == null ? NOTI_TYPE.NOTI_TYPE_NEW : NOTI_TYPE.NOTI_TYPE_UPDATE, castle, this);
        }
    }

    /// <summary>The asker plays through this connection from now on, if the turn ends well.</summary>
    internal void Enter() => _hasEntered = _game.Players.Enter(Uid, Caller!);

    /// <summary>Takes back what the file does not hold.</summary>
    internal void Undo()
    {
        if (_hasEntered) _game.Players.TurnAway(Uid, Caller!);
    }

    internal void SendPushes()
    {
        foreach (var (uid, frame) in _pushes)
        {
            foreach (ulong player in uid is { } one ? [one] : _game.Players.Playing)
            {
                foreach (var connection in _game.Players.ConnectionsOf(player))
                    _game.Talk.Say(connection, frame);
            }
        }
    }
}
