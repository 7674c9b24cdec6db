using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>
/// The file that holds every castle. Statements are written as interpolated texts whose values travel as
/// parameters, never as part of the statement.
/// </summary>
public sealed class Database : IDisposable
{
    private readonly SqliteConnection _connection;
    private readonly SpareCopies _copies;
    private readonly Dictionary<string, SqliteCommand> _commands = [];

    /// <exception cref="InvalidDataException">The castles are damaged or gone.</exception>
    internal Database(string file, SpareCopies copies)
    {
        _copies = copies;
        // Opened, a file that is gone or empty would become a new world, and what was written last would be thrown away.
        if (copies.Any && new FileInfo(file) is not { Exists: true, Length: > 0 })
            throw new InvalidDataException("The file of the castles is gone, but not its copies.");
        _connection = new($"{new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = 1 }}");
        try
        {
            _connection.Open();
            // Castles are kept in memory while the server runs, so a second server must not write to the file.
            // What is committed outlives a killed process; only the machine losing power could cost the last moments.
            Script("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;");
            if (Value<string>($"PRAGMA quick_check(1)") is not "ok" and var fault)
                throw new InvalidDataException(fault);
            Script(Schema.Text);
            if (copies.Any && !HasPlayers)
                throw new InvalidDataException("The file of the castles is empty, but not its copies.");
            ReadThrough();
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>Finds castles that are damaged within themselves. With no copy to go back to, the others play on.</summary>
    private void ReadThrough()
    {
        var lost = Soundness.Unreadable(_connection, "castle", Documents.Default.Castle);
        string? fault = lost.Count > 0 ? $"Castle {lost[0]} cannot be read." : Soundness.FaultBesideCastles(_connection);
        if (fault != null && (lost.Count == 0 || _copies.Newest(null) != null || !LostCastles.SetAside(lost, this)))
            throw new InvalidDataException(fault);
    }

    private bool HasPlayers => Value<long>($"SELECT EXISTS (SELECT 1 FROM account)") == 1;

    /// <summary>Whether the disk or the file is at fault, and not what was asked of it.</summary>
    public static bool IsTrouble(Exception e) => e is SqliteException
    {
        SqliteErrorCode: SQLitePCL.raw.SQLITE_FULL or SQLitePCL.raw.SQLITE_IOERR or SQLitePCL.raw.SQLITE_READONLY or SQLitePCL.raw.SQLITE_CANTOPEN
            or SQLitePCL.raw.SQLITE_NOMEM or SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB,
    };

    /// <summary>What the file holds can no longer be read.</summary>
    internal static bool IsDamage(Exception e) => IsTrouble(e) && UnusableFileException.ReasonOf(e) == UnusableFileException.Damaged;

    public void Execute(FormattableString statement) => Prepare(statement).ExecuteNonQuery();

    public List<T> Query<T>(FormattableString statement, Func<SqliteDataReader, T> read)
    {
        using var reader = Prepare(statement).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    }

    /// <summary>The first column of the first row, or the default when there is none.</summary>
    public T? Value<T>(FormattableString statement) =>
        Query(statement, row => row.IsDBNull(0) ? default : row.GetFieldValue<T>(0)).FirstOrDefault();

    internal void Begin() => Execute($"BEGIN");

    internal void Commit() => Execute($"COMMIT");

    internal void RollBack()
    {
        // A full disk has ended the transaction already.
        if (SQLitePCL.raw.sqlite3_get_autocommit(_connection.Handle) == 0)
            Execute($"ROLLBACK");
    }

    /// <summary>Now and then puts a whole copy beside the file, between two turns.</summary>
    /// <exception cref="UnusableFileException">The file was damaged meanwhile.</exception>
    internal void KeepSpare(ulong now)
    {
        if (_copies.IsDue(now) && HasPlayers)
            _copies.Keep(_connection, now);
    }

    public void Dispose()
    {
        foreach (var command in _commands.Values)
            command.Dispose();
        _connection.Dispose();
    }

    private void Script(string text)
    {
        using var command = new SqliteCommand(text, _connection);
        command.ExecuteNonQuery();
    }

    private SqliteCommand Prepare(FormattableString statement)
    {
        if (!_commands.TryGetValue(statement.Format, out var command))
        {
            object[] names = [.. Enumerable.Range(0, statement.ArgumentCount).Select(index => $"@p{index}")];
            command = new(string.Format(null, statement.Format, names), _connection);
            foreach (string name in names.Cast<string>())
                command.Parameters.Add(new(name, null));
            _commands.Add(statement.Format, command);
        }
        for (int index = 0; index < statement.ArgumentCount; index++)
        {
            object? value = statement.GetArgument(index);
            command.Parameters[index].Value = value is ulong number ? (long)number : value ?? DBNull.Value;
        }
        return command;
    }
}
