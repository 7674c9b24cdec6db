using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>
/// The file that holds every castle. Statements are written as interpolated texts whose values travel as
/// parameters, never as part of the statement.
/// </summary>
public sealed class Database : IDisposable
{
    private readonly SqliteConnection _connection;
    private readonly Dictionary<string, SqliteCommand> _commands = [];

    public Database(string file)
    {
        _connection = new($"{new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = 1 }}");
        _connection.Open();
        // Castles are kept in memory while the server runs, so a second server must not write to the file.
        // What is committed outlives a killed process; only the machine losing power could cost the last moments.
        Script("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;");
        Script(Schema.Text);
    }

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

    internal void RollBack() => Execute($"ROLLBACK");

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
