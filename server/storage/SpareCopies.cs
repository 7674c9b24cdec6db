using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>
/// Whole copies of the castles beside their file: one that is at most an hour old, and the one before it. They are the
/// last thing a player has when the file is gone, so none takes another's place before a game has started from it.
/// </summary>
internal sealed class SpareCopies(ServerOptions options)
{
    private static readonly TimeSpan s_age = TimeSpan.FromHours(1);
    /// <summary>What was written last belongs to its own file alone. That goes first: without it nothing is taken for sound.</summary>
    private static readonly string[] s_parts = ["", "-wal", "-shm"];
    private readonly string _file = options.File, _last = options.File + ".spare", _before = options.File + ".spare.before";
    private ulong _due;

    public bool Any => Existing.Any();

    public bool IsDue(ulong now) => now >= _due;

    /// <summary>The newest first, whatever time their files show.</summary>
    private IEnumerable<string> Existing => ((string[])[_last, _before]).Where(File.Exists);

    /// <summary>What can take the place of a damaged file. When not even a new world starts, something else is at fault.</summary>
    public Remedy FindRemedy()
    {
        if (FindNewest() is { } copy)
            return copy;
        GameServer.Rehearse(options, null);
        return new(Remedy.Anew, null);
    }

    /// <summary>The newest copy from which a game starts. One that cannot be opened isn't passed over: it may be sound.</summary>
    public Remedy? FindNewest()
    {
        foreach (string copy in Existing)
            if (Rehearse(copy) is { } time)
                return new(copy[_file.Length..], time);
        return null;
    }

    /// <summary>Keeps the castles as they are now, when the last copy is old enough.</summary>
    /// <returns>False when no game starts from the castles any more, but one does from a copy.</returns>
    public bool Keep(SqliteConnection castles, ulong now)
    {
        _due = now + (ulong)s_age.TotalSeconds;
        string next = _last + ".new";
        try
        {
            long? world = World(castles);
            foreach (string copy in Existing.Where(copy => !IsOf(world, copy)))
                File.Move(copy, $"{copy}.{Now.ToUnixTimeSeconds()}");
            // A copy from the future was made while the machine's clock was wrong.
            if (File.Exists(_last) && (Now - File.GetLastWriteTimeUtc(_last)).Duration() is var age && age < s_age)
            {
                _due -= (ulong)age.TotalSeconds;
                return true;
            }
            File.Delete(next);
            using (var copy = Open(next, SqliteOpenMode.ReadWriteCreate))
                castles.BackupDatabase(copy);
            if (Rehearse(next) == null)
            {
                File.Delete(next);
                return Rehearse(castles) != null || FindNewest() == null;
            }
            if (File.Exists(_last))
                File.Move(_last, _before, overwrite: true);
            File.Move(next, _last);
        }
        catch (Exception e)
        {
            Console.Error.WriteLine($"No spare copy of the castles was made: {e.Message}");
            DeleteQuietly(next);
        }
        return true;
    }

    /// <summary>
    /// Puts a copy in the place of a damaged file, which stays under another name, or makes room for a new world. Whatever
    /// goes wrong on the way, nothing is lost, and the next start asks again.
    /// </summary>
    public void Take(Remedy remedy)
    {
        if (remedy.Name == Remedy.Anew)
        {
            SetAside([.. s_parts, .. Existing.Select(copy => copy[_file.Length..])]);
            return;
        }
        string next = _file + ".restored";
        try
        {
            File.Copy(_file + remedy.Name, next, overwrite: true);
            using (var written = new FileStream(next, FileMode.Open, FileAccess.ReadWrite))
                written.Flush(flushToDisk: true);
            SetAside(s_parts);
            File.Move(next, _file);
        }
        catch
        {
            DeleteQuietly(next);
            throw;
        }
    }

    private void SetAside(string[] endings)
    {
        string aside = $"{_file}.damaged-{Now.ToUnixTimeSeconds()}";
        foreach (string ending in endings.Where(ending => File.Exists(_file + ending)))
            File.Move(_file + ending, aside + ending);
    }

    private static DateTimeOffset Now => TimeProvider.System.GetUtcNow();

    /// <summary>The time to which a game goes back that starts from these castles; null when they are damaged.</summary>
    private DateTimeOffset? Rehearse(SqliteConnection castles)
    {
        try
        {
            return GameServer.Rehearse(options, castles);
        }
        catch (Exception e) when (UnusableFileException.ReasonOf(e) == UnusableFileException.Damaged)
        {
            // A fault of the start itself looks the same from here: only its place tells them apart.
            Console.Error.WriteLine($"No game starts from {castles.DataSource}: {e}");
            return null;
        }
    }

    private DateTimeOffset? Rehearse(string copy)
    {
        using var castles = Open(copy);
        return Rehearse(castles);
    }

    /// <summary>A number by which copies know the world they were made of; none in those of earlier builds.</summary>
    private static long? World(SqliteConnection castles)
    {
        using var command = new SqliteCommand("SELECT value FROM counter WHERE name = 'world'", castles);
        return command.ExecuteScalar() as long?;
    }

    private static bool IsOf(long? world, string copy)
    {
        try
        {
            using var castles = Open(copy);
            return World(castles) == world;
        }
        catch (SqliteException)
        {
            return false;
        }
    }

    /// <summary>Looks into a copy without writing anything beside it, which a full disk would refuse.</summary>
    private static SqliteConnection Open(string copy) => Open($"file:{Uri.EscapeDataString(Path.GetFullPath(copy))}?immutable=1", SqliteOpenMode.ReadOnly);

    private static SqliteConnection Open(string source, SqliteOpenMode mode)
    {
        var connection = new SqliteConnection($"{new SqliteConnectionStringBuilder { DataSource = source, Mode = mode, Pooling = false }}");
        connection.Open();
        return connection;
    }

    private static void DeleteQuietly(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next one takes its place.
        }
    }
}
