using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>Whether a file of castles can be read to its end. One that opens may still hold a castle that nobody can enter.</summary>
internal static class Soundness
{
    /// <summary>What is wrong with a file; null when it is sound.</summary>
    public static string? FaultOf(SqliteConnection file)
    {
        try
        {
            if (Texts(file, "PRAGMA integrity_check(1)") is not ["ok"] and var faults)
                return string.Join(' ', faults);
            if (Texts(file, "SELECT 1 FROM account LIMIT 1").Count == 0)
                return "There is no castle in it.";
            var unreadable = Unreadable(file, "castle", Documents.Default.Castle);
            return (unreadable.Count > 0 ? $"Castle {unreadable[0]} cannot be read." : null) ?? FaultBesideCastles(file);
        }
        catch (SqliteException e)
        {
            return e.Message;
        }
    }

    public static string? FaultBesideCastles(SqliteConnection file) =>
        Unreadable(file, "guild", Documents.Default.Guild).Count + Unreadable(file, "rally", Documents.Default.Rally).Count > 0
            ? "A guild or rally cannot be read."
        : Texts(file, "SELECT 1 FROM agenda WHERE NOT json_valid(doc) LIMIT 1").Count > 0 ? "Something due cannot be read."
        : null;

    /// <summary>A number by which copies know the world they were made of; null in those of earlier builds.</summary>
    public static string? World(SqliteConnection file) => Texts(file, "SELECT CAST(value AS TEXT) FROM counter WHERE name = 'world'").FirstOrDefault();

    /// <summary>The uids of documents that are damaged.</summary>
    public static List<long> Unreadable<T>(SqliteConnection file, string table, JsonTypeInfo<T> type)
    {
        using var command = new SqliteCommand($"SELECT uid, CAST(doc AS BLOB) FROM {table}", file);
        using var reader = command.ExecuteReader();
        var found = new List<long>();
        while (reader.Read())
        {
            try
            {
                if (JsonSerializer.Deserialize(reader.GetFieldValue<byte[]>(1), type) == null)
                    found.Add(reader.GetInt64(0));
            }
            catch (JsonException)
            {
                found.Add(reader.GetInt64(0));
            }
        }
        return found;
    }

    private static List<string> Texts(SqliteConnection file, string query)
    {
        using var command = new SqliteCommand(query, file);
        using var reader = command.ExecuteReader();
        var texts = new List<string>();
        while (reader.Read())
            texts.Add(reader.GetString(0));
        return texts;
    }
}
