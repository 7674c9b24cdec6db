using System.Collections.Concurrent;
using Rules;
using Tavrin.Packet;

namespace Server;

/// <summary>The one thread on which everything happens: requests as they come, and what is due, in the order of time.</summary>
internal sealed class Game
{
    /// <summary>How long to wait before storing is tried again when the disk refuses.</summary>
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(5);

    private readonly BlockingCollection<Action> _work = [];
    private readonly SemaphoreSlim _workBeside = new(1);
    private readonly ServerClock _clock;
    private readonly Thread _thread;
    private readonly TaskCompletionSource _damaged = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private readonly bool _isRemedied;
    private ulong _lastUid;
    private ulong _storedUid;
    private volatile bool _killed;

    /// <param name="database">Is closed with the game, also if it doesn't begin.</param>
    public Game(ServerOptions options, Database database)
    {
        _clock = options.Clock;
        Random = options.Seed is { } seed ? new(seed) : new();
        Tables = options.Tables;
        Land = options.Land;
        Neighbours = options.Neighbours;
        _isRemedied = options.Remedy != null;
        Database = database;
        try
        {
            Castles = new(Database, "castle", Documents.Default.Castle, options.Strict);
            Guilds = new(Database, "guild", Documents.Default.Guild, options.Strict);
            Rallies = new(Database, "rally", Documents.Default.Rally, options.Strict);
            Agenda = new(Database);
            SetClock();
            // A new world begins with other numbers than the one before it: by them, the settings of players know their castles.
            _lastUid = _storedUid = (ulong)(Database.Value<long?>($"SELECT value FROM counter WHERE name = 'uid'") ?? (long)(_clock.Now % 1_000_000));
        }
        catch
        {
            Database.Dispose();
            throw;
        }
        _clock.Moved += Wake;
        _thread = new(Run) { Name = "game", IsBackground = true };
        _thread.Start();
    }

    /// <summary>
    /// Ends when the castles are found damaged while there is a copy to go back to: playing on would only lose more. Whoever
    /// has just gone back plays on all the same.
    /// </summary>
    public Task Damaged => _damaged.Task;

    public Database Database { get; }
    public DesignTables Tables { get; }

    public Land Land { get; }
    public bool Neighbours { get; }
    public Shelf<Castle> Castles { get; }
    public Shelf<Guild> Guilds { get; }
    public Shelf<Rally> Rallies { get; }
    public Agenda Agenda { get; }
    public Players Players { get; } = new();
    public Talk Talk { get; } = new();
    public Boards Boards { get; } = new();
    public Handlers Handlers { get; } = new();
    public Random Random { get; }
    /// <summary>Where players are sent after signing in.</summary>
    public int ContinentPort { get; set; }

    /// <summary>0 without a folder to give out.</summary>
    public int AssetPort { get; set; }

    /// <summary>Only castles that have come through a start are worth a copy.</summary>
    public bool HasStarted { get; set; }

    /// <summary>What the clock shows, also while days are made up for.</summary>
    public ulong Present => _clock.Now;

    public ulong NewUid() => ++_lastUid;

    /// <summary>Answers one frame. False when it is none of the protocol's requests, or damaged.</summary>
    public async Task<bool> Answer(Connection connection, byte[] frame)
    {
        object? done = null;
        while (true)
        {
            try
            {
                return await Post(() => Answer(connection, frame, done));
            }
            catch (LongWorkException wait)
            {
                // One after the other: who asks for much of it waits for himself, not everybody for the processors.
                await _workBeside.WaitAsync();
                try
                {
                    done = wait.Work();
                }
                finally
                {
                    _workBeside.Release();
                }
            }
        }
    }

    private bool Answer(Connection connection, byte[] frame, object? done)
    {
        if (Handlers.Find(Frame.Key(frame)) is not { } request)
            return false;
        bool signingIn = Frame.Key(frame) == AUTH_REQ.Key;
        ulong uid = signingIn ? 0 : Players.Find(Frame.Token(frame));
        byte[]? answer = null;
        try
        {
            if (!signingIn && uid == 0)
                throw new RefusedException(ERRCODE.FAIL_NO_AUTH);
            if (request.Answer == null)
                throw new NotSupportedException($"Nobody answers {request.Name}.");
            Take(new(this, CatchUp(), uid, connection, done), turn =>
                answer = request.Answer(frame, turn) is { } message ? Frame.Of(message) : null);
        }
        catch (InvalidDataException)
        {
            return false;
        }
        catch (Exception e) when (!_killed && e is not LongWorkException)
        {
            if (e is not RefusedException)
                Report(e);
            if (Database.IsTrouble(e))
                e = new RefusedException(ERRCODE.FAIL_NOT_STORED);
            if ((e as RefusedException)?.Notice is { } notice)
                Talk.Say(connection, Frame.Of(notice));
            var code = (e as RefusedException)?.Code ?? ERRCODE.FAIL_INVALID_PARAMETER;
            answer = request.AnswerKey == 0 ? null : Frame.Refusal(request.AnswerKey, code);
        }
        if (answer != null)
            Talk.Say(connection, answer);
        return true;
    }

    /// <summary>Does something in a turn of its own.</summary>
    public Task Do(Action<Turn> act) => Post(() =>
    {
        Take(new(this, CatchUp(), 0, null), act);
        return true;
    });

    public Task Leave(Connection connection) => Post(() =>
    {
        foreach (ulong uid in Players.Forget(connection))
            TakeEvent(_clock.Now, new PlayerLeft(uid));
        return true;
    });

    /// <summary>Ends after the turn at hand; when killed, also that turn is lost.</summary>
    public void End(bool kill)
    {
        _killed = kill;
        _clock.Moved -= Wake;
        _work.CompleteAdding();
        _thread.Join();
        Database.Dispose();
        _work.Dispose();
        _workBeside.Dispose();
    }

    private Task<T> Post<T>(Func<T> act)
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        try
        {
            _work.Add(() =>
            {
                try
                {
                    ObjectDisposedException.ThrowIf(_killed, this);
                    var result = act();
                    Talk.End();
                    done.SetResult(result);
                }
                catch (Exception e)
                {
                    done.SetException(e);
                }
            });
        }
        catch (InvalidOperationException)
        {
            done.SetCanceled();
        }
        return done.Task;
    }

    private void Wake() => Post(() => true);

    private void Run()
    {
        while (!_work.IsCompleted)
        {
            var wait = s_patience;
            try
            {
                CatchUp();
                if (HasStarted && !Database.KeepSpare(_clock.Now))
                    GiveUp();
                wait = Agenda.Next is { } next ? _clock.Until(next.Time) : Timeout.InfiniteTimeSpan;
            }
            catch (Exception e) when (Database.IsTrouble(e))
            {
                // Reported already; what was due is tried again.
            }
            if (_work.TryTake(out var act, wait))
                act();
        }
    }

    /// <summary>The present second, after everything that was due until then has happened. It throws while nothing can be stored.</summary>
    private ulong CatchUp()
    {
        while (true)
        {
            ulong now = _clock.Now;
            if (_killed || Agenda.Next is not { } due || due.Time > now)
                return now;
            Agenda.Take();
            if (TakeEvent(due.Time, due.Event, due) is not { } trouble)
                continue;
            Agenda.PutBack(due);
            throw trouble;
        }
    }

    /// <returns>What kept it from being stored.</returns>
    private Exception? TakeEvent(ulong now, IEvent happened, Agenda.Entry? entry = null)
    {
        try
        {
            Take(new(this, now, 0, null), turn =>
            {
                if (entry != null)
                    Agenda.Strike(entry);
                turn.Raise(happened);
            });
            Talk.End();
            return null;
        }
        catch (Exception e)
        {
            // A faulty one stays in the file and is tried again after the next start.
            if (!_killed)
                Report(e);
            return Database.IsTrouble(e) ? e : null;
        }
    }

    private void Take(Turn turn, Action<Turn> act)
    {
        Database.Begin();
        try
        {
            act(turn);
            turn.TellLooks();
            Castles.Save();
            Guilds.Save();
            Rallies.Save();
            StoreLastUid();
            ObjectDisposedException.ThrowIf(_killed, this);
            Database.Commit();
        }
        catch
        {
            Castles.Forget();
            Guilds.Forget();
            Rallies.Forget();
            Agenda.Forget();
            _storedUid = 0;
            turn.Undo();
            Database.RollBack();
            throw;
        }
        Castles.EndTurn();
        Guilds.EndTurn();
        Rallies.EndTurn();
        Agenda.EndTurn();
        turn.SendPushes();
    }

    private void StoreLastUid()
    {
        if (_storedUid == _lastUid)
            return;
        Database.Execute($"INSERT INTO counter VALUES ('uid', {_lastUid}) ON CONFLICT (name) DO UPDATE SET value = excluded.value");
        _storedUid = _lastUid;
    }

    private void Report(Exception e)
    {
        Console.Error.WriteLine(e);
        if (Database.IsDamage(e))
            GiveUp();
    }

    private void GiveUp()
    {
        if (Database.HasCopies && !_isRemedied)
            _damaged.TrySetResult();
    }

    /// <summary>
    /// The castles' time is not before it was, however the machine's clock was set meanwhile. If that was ahead for once, the
    /// castles stay ahead of it, and time goes on for them while nobody plays, too.
    /// </summary>
    private void SetClock()
    {
        ulong last = (ulong)Database.Value<long>($"SELECT max(doc ->> '$.Dominion.last_check_datetime') FROM castle");
        long ahead = _clock.GoOnFrom(last, Database.Value<long>($"SELECT value FROM counter WHERE name = 'ahead'"));
        // Written even if it is the same: a disk that refuses is better known before anybody plays.
        Database.Execute($"INSERT INTO counter VALUES ('ahead', {ahead}) ON CONFLICT (name) DO UPDATE SET value = excluded.value");
    }
}
