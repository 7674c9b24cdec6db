using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>A whole copy of the castles beside their file, at most an hour old.</summary>
public sealed class SpareCopy(string file)
{
    private static readonly TimeSpan s_age = TimeSpan.FromHours(1);
    private readonly string _spare = file + ".spare";
    private long _due;

    /// <summary>Null when there is none.</summary>
    public DateTime? Made => File.Exists(_spare) ? File.GetLastWriteTimeUtc(_spare) : null;

    internal bool IsDue => Environment.TickCount64 >= _due;

    internal void Keep(SqliteConnection castles)
    {
        _due = Environment.TickCount64 + (long)s_age.TotalMilliseconds;
        if (TimeProvider.System.GetUtcNow().UtcDateTime - Made < s_age)
            return;
        string next = _spare + ".new";
        try
        {
            File.Delete(next);
            using (var copy = new SqliteConnection($"{new SqliteConnectionStringBuilder { DataSource = next, Pooling = false }}"))
            {
                copy.Open();
                castles.BackupDatabase(copy);
            }
            File.Move(next, _spare, overwrite: true);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"No spare copy of the castles was made: {e.Message}");
        }
    }

    /// <summary>Puts the copy in the place of a damaged file, which stays under another name.</summary>
    public void Restore()
    {
        if (!File.Exists(_spare))
            return;
        string aside = $"{file}.damaged-{TimeProvider.System.GetUtcNow().ToUnixTimeSeconds()}";
        // What was written last belongs to the damaged file alone.
        foreach (string part in (string[])["", "-wal", "-shm"])
            if (File.Exists(file + part))
                File.Move(file + part, aside + part);
        File.Copy(_spare, file);
    }
}
