using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>
/// Whole copies of the castles beside their file: one that is at most an hour old, and the one before it. They are the
/// last thing a player has when the file is gone, so none takes another's place before it was read through.
/// </summary>
internal sealed class SpareCopies(string file)
{
    private static readonly TimeSpan s_age = TimeSpan.FromHours(1);
    /// <summary>What was written last belongs to its own file alone. That goes first: without it nothing is taken for sound.</summary>
    private static readonly string[] s_parts = ["", "-wal", "-shm"];
    private readonly string _last = file + ".spare", _before = file + ".spare.before";
    private ulong _due;

    public bool Any => Existing.Any();

    public bool IsDue(ulong now) => now >= _due;

    private IEnumerable<string> Existing => ((string[])[_last, _before]).Where(File.Exists);

    /// <summary>When the newest was made of those that can be read; null when there is none.</summary>
    /// <param name="olderThan">Passes over one that was of no use.</param>
    public DateTimeOffset? Newest(DateTimeOffset? olderThan) =>
        Sound().Select(copy => (DateTimeOffset?)copy.Made).FirstOrDefault(made => olderThan == null || made < olderThan);

    /// <summary>Keeps the castles as they are now, when the last copy is old enough.</summary>
    /// <exception cref="UnusableFileException">The castles' own file turns out to be damaged, and there is a copy that is not.</exception>
    public void Keep(SqliteConnection castles, ulong now)
    {
        _due = now + (ulong)s_age.TotalSeconds;
        string next = _last + ".new";
        try
        {
            string? world = Soundness.World(castles);
            foreach (string copy in Existing)
                if (Read(copy, Soundness.World) != world)
                    File.Move(copy, $"{copy}.{Now.ToUnixTimeSeconds()}");
            // A copy from the future was made while the machine's clock was wrong.
            if (File.Exists(_last) && (Now - MadeAt(_last)).Duration() is var age && age < s_age)
            {
                _due -= (ulong)age.TotalSeconds;
                return;
            }
            File.Delete(next);
            using (var copy = Open(next, SqliteOpenMode.ReadWriteCreate))
                castles.BackupDatabase(copy);
            if (Read(next, Soundness.FaultOf) is { } fault)
            {
                File.Delete(next);
                Console.Error.WriteLine($"The new spare copy of the castles is damaged: {fault}");
                if (Soundness.FaultOf(castles) != null && Newest(null) is { } made)
                    throw new UnusableFileException(UnusableFileException.Damaged, made);
                return;
            }
            if (File.Exists(_last))
                File.Move(_last, _before, overwrite: true);
            File.Move(next, _last);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"No spare copy of the castles was made: {e.Message}");
            DeleteQuietly(next);
        }
    }

    /// <summary>
    /// Puts a copy in the place of a damaged file, which stays under another name. Whatever goes wrong on the way, the
    /// copies are still there, and so is the damaged file or none at all.
    /// </summary>
    /// <param name="made">The copy that was offered.</param>
    /// <returns>What puts the file back.</returns>
    public Action Restore(DateTimeOffset made)
    {
        string copy = Sound().FirstOrDefault(copy => copy.Made <= made).Path ?? throw new UnusableFileException(UnusableFileException.Damaged, null);
        string next = file + ".restored";
        try
        {
            File.Copy(copy, next, overwrite: true);
            using (var written = new FileStream(next, FileMode.Open, FileAccess.ReadWrite))
                written.Flush(flushToDisk: true);
            var putBack = SetAside(s_parts);
            File.Move(next, file);
            return putBack;
        }
        catch
        {
            DeleteQuietly(next);
            throw;
        }
    }

    /// <summary>Makes room for a new world. The file and its copies stay under other names.</summary>
    /// <returns>What puts them back.</returns>
    public Action SetAllAside() => SetAside([.. s_parts, .. Existing.Select(copy => copy[file.Length..])]);

    private Action SetAside(string[] endings)
    {
        string aside = $"{file}.damaged-{Now.ToUnixTimeSeconds()}";
        string[] moved = [.. endings.Where(ending => File.Exists(file + ending))];
        foreach (string ending in moved)
            File.Move(file + ending, aside + ending);
        return () =>
        {
            foreach (string part in s_parts)
                File.Delete(file + part);
            // The file comes last, to find all that belongs to it.
            foreach (string ending in Enumerable.Reverse(moved))
                File.Move(aside + ending, file + ending);
        };
    }

    private static DateTimeOffset Now => TimeProvider.System.GetUtcNow();

    /// <summary>In whole seconds, as the time travels to the player and back.</summary>
    private static DateTimeOffset MadeAt(string copy) =>
        DateTimeOffset.FromUnixTimeSeconds(new DateTimeOffset(File.GetLastWriteTimeUtc(copy)).ToUnixTimeSeconds());

    /// <summary>The newest first.</summary>
    private IEnumerable<(string Path, DateTimeOffset Made)> Sound() =>
        Existing.Where(copy => Read(copy, Soundness.FaultOf) == null).Select(copy => (copy, MadeAt(copy))).OrderByDescending(copy => copy.Item2);

    /// <summary>Looks into a copy without writing anything beside it, which a full disk would refuse.</summary>
    private static string? Read(string copy, Func<SqliteConnection, string?> look)
    {
        try
        {
            using var opened = Open(new Uri(Path.GetFullPath(copy)).AbsoluteUri + "?immutable=1", SqliteOpenMode.ReadOnly);
            return look(opened);
        }
        catch (SqliteException e)
        {
            return e.Message;
        }
    }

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
