using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>
/// The file that holds every castle. Statements are written as interpolated texts whose values travel as
/// parameters, never as part of the statement.
/// </summary>
public sealed class Database : IDisposable
{
    private readonly SqliteConnection _connection;
    private readonly SpareCopies? _copies;
    private readonly Dictionary<string, SqliteCommand> _commands = [];

    /// <param name="copies">Null for castles in memory.</param>
    /// <param name="source">Castles to begin with there.</param>
    /// <exception cref="InvalidDataException">The castles are damaged or gone.</exception>
    internal Database(string file, SpareCopies? copies, SqliteConnection? source = null)
    {
        _copies = copies;
        // Opened, a file that is gone or empty would become a new world, and what was written last would be thrown away.
        if (HasCopies && new FileInfo(file) is not { Exists: true, Length: > 0 })
            throw new InvalidDataException("The file of the castles is gone, but not its copies.");
        _connection = new($"{new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = 1 }}");
        try
        {
            _connection.Open();
            source?.BackupDatabase(_connection);
            // The built-in one knows A to Z only.
            _connection.CreateFunction("lower", static (string? text) => text?.ToLowerInvariant(), isDeterministic: true);
            // Castles are kept in memory while the server runs, so a second server must not write to the file.
            // What is committed outlives a killed process; only the machine losing power could cost the last moments.
            Script("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;");
            Check($"PRAGMA quick_check(1)");
            Script(Schema.Text);
            if ((HasCopies || source != null) && !HasPlayers)
                throw new InvalidDataException("There is no castle in the file, though there should be.");
            ReadThrough();
            // Only now: this looks into the castles for their names.
            Check($"PRAGMA integrity_check(1)");
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>An index is made anew from what it lists. Whatever else is wrong stays as it is found.</summary>
    private void Check(FormattableString pragma)
    {
        if (Value<string>(pragma) is "ok")
            return;
        // A damaged one cannot be emptied: it is left behind as a whole.
        Begin();
        Script("PRAGMA writable_schema = ON; DELETE FROM sqlite_schema WHERE type = 'index'; PRAGMA writable_schema = RESET;");
        if (Value<string>($"""
            SELECT quick_check FROM sqlite_schema AS one, pragma_quick_check(one.name) WHERE one.type = 'table' AND quick_check <> 'ok'
            """) is { } fault)
            throw new InvalidDataException(fault);
        Commit();
        Script("VACUUM");
        Script(Schema.Text);
    }

    /// <summary>Finds castles that are damaged within themselves. With no copy to go back to, the others play on.</summary>
    private void ReadThrough()
    {
        var lost = Unreadable("castle", Documents.Default.Castle);
        if (lost.Count > 0 && (_copies == null || _copies.FindNewest() != null || !LostCastles.SetAside(lost, this)))
            throw new InvalidDataException($"Castle {lost[0]} cannot be read.");
        if (Unreadable("guild", Documents.Default.Guild).Count + Unreadable("rally", Documents.Default.Rally).Count > 0)
            throw new InvalidDataException("A guild or rally cannot be read.");
    }

    /// <summary>The uids of documents that are damaged.</summary>
    private List<long> Unreadable<T>(string table, JsonTypeInfo<T> type)
    {
        bool IsReadable(byte[] document)
        {
            try
            {
                return JsonSerializer.Deserialize(document, type) != null;
            }
            catch (JsonException)
            {
                return false;
            }
        }
        return [.. Query(FormattableStringFactory.Create($"SELECT uid, CAST(doc AS BLOB) FROM {table}"),
            row => (Uid: row.GetInt64(0), IsReadable: IsReadable(row.GetFieldValue<byte[]>(1)))).Where(one => !one.IsReadable).Select(one => one.Uid)];
    }

    /// <summary>Keeps other servers from a file and all that belongs to it, whichever of that is there, until it is disposed of.</summary>
    internal static IDisposable Lock(string file)
    {
        // Nothing is ever written into it.
        var taken = new SqliteConnection($"{new SqliteConnectionStringBuilder { DataSource = file + ".lock", Pooling = false, DefaultTimeout = 1 }}");
        try
        {
            taken.Open();
            Script("PRAGMA journal_mode = MEMORY; BEGIN EXCLUSIVE", taken);
            return taken;
        }
        catch
        {
            taken.Dispose();
            throw;
        }
    }

    internal bool HasCopies => _copies is { Any: true };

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
    /// <returns>False when the castles were damaged meanwhile.</returns>
    internal bool KeepSpare(ulong now) => _copies?.IsDue(now) != true || !HasPlayers || _copies.Keep(_connection, now);

    public void Dispose()
    {
        foreach (var command in _commands.Values)
            command.Dispose();
        _connection.Dispose();
    }

    private void Script(string text) => Script(text, _connection);

    private static void Script(string text, SqliteConnection connection)
    {
        using var command = new SqliteCommand(text, connection);
        using var reader = command.ExecuteReader();
        // Closed earlier, it passes over in silence whatever fails behind a statement that answers: two games would play.
        while (reader.NextResult()) { }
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
