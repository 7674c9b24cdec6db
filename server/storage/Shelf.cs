using System.Buffers;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Server;

/// <summary>The documents of one table that are in use, each as the file has it until a turn ends well.</summary>
internal sealed class Shelf<T>(Database database, string table, JsonTypeInfo<T> type, bool strict) where T : class
{
    private readonly Dictionary<ulong, T> _documents = [];
    private readonly Dictionary<ulong, byte[]> _stored = [];
    private readonly HashSet<ulong> _touched = [];
    /// <summary>Looked at in this turn; kept only where a change to one is to be found out.</summary>
    private readonly HashSet<ulong> _lookedAt = [];
    /// <summary>Used for one document after the other: most turns change nothing, and finding that out makes no garbage.</summary>
    private readonly ArrayBufferWriter<byte> _written = new();
    private readonly Utf8JsonWriter _writer = new(Stream.Null);

    /// <summary>A document that is only looked at: changes to it are not stored, and fail the tests.</summary>
    public T? Look(ulong uid)
    {
        if (strict)
            _lookedAt.Add(uid);
        return Read(uid);
    }

    private T? Read(ulong uid)
    {
        if (!_documents.TryGetValue(uid, out var document))
        {
            if (database.Value<string>(Statement("SELECT doc FROM {0} WHERE uid = {{0}}", uid)) is not { } text)
                return null;
            document = JsonSerializer.Deserialize(text, type)!;
            _documents.Add(uid, document);
            _stored.Add(uid, Encoding.UTF8.GetBytes(text));
        }
        return document;
    }

    public T? Find(ulong uid)
    {
        _touched.Add(uid);
        return Read(uid);
    }

    public void Add(ulong uid, T document)
    {
        _documents.Add(uid, document);
        _touched.Add(uid);
        Store();
    }

    public void Remove(ulong uid)
    {
        _touched.Add(uid);
        _documents.Remove(uid);
        _stored.Remove(uid);
        database.Execute(Statement("DELETE FROM {0} WHERE uid = {{0}}", uid));
    }

    /// <summary>Writes every document this turn has changed. Nobody has to say which: the texts are compared.</summary>
    public void Save()
    {
        Store();
        foreach (ulong uid in _lookedAt.Where(uid => _documents.ContainsKey(uid) && !_touched.Contains(uid)))
            if (Changed(uid))
                throw new InvalidOperationException($"The {table} {uid} was changed, but only looked at: the change would be lost.");
    }

    private void Store()
    {
        foreach (ulong uid in _touched.Where(_documents.ContainsKey))
        {
            if (!Changed(uid))
                continue;
            string text = Encoding.UTF8.GetString(_written.WrittenSpan);
            database.Execute(Statement("INSERT INTO {0} (uid, doc) VALUES ({{0}}, {{1}}) ON CONFLICT (uid) DO UPDATE SET doc = excluded.doc", uid, text));
            _stored[uid] = _written.WrittenSpan.ToArray();
        }
    }

    /// <summary>Writes the document anew and compares it with what the file has.</summary>
    private bool Changed(ulong uid)
    {
        _written.ResetWrittenCount();
        _writer.Reset(_written);
        JsonSerializer.Serialize(_writer, _documents[uid], type);
        return !_stored.TryGetValue(uid, out byte[]? stored) || !_written.WrittenSpan.SequenceEqual(stored);
    }

    public void EndTurn()
    {
        _touched.Clear();
        _lookedAt.Clear();
    }

    /// <summary>Drops what a failed turn may have changed; the file still has it right.</summary>
    public void Forget()
    {
        foreach (ulong uid in _touched.Union(_lookedAt))
        {
            _documents.Remove(uid);
            _stored.Remove(uid);
        }
        EndTurn();
    }

    private FormattableString Statement(string format, params object?[] values) =>
        FormattableStringFactory.Create(string.Format(null, format, table), values);
}
