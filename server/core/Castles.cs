using System.Text.Json;

namespace Server;

/// <summary>The castles in use, each as the document in the file says until a turn ends well.</summary>
internal sealed class Castles(Database database)
{
    private readonly Dictionary<ulong, Castle> _castles = [];
    private readonly Dictionary<ulong, string> _stored = [];
    private readonly HashSet<ulong> _touched = [];

    /// <summary>A castle that is only looked at: changes to it are not stored.</summary>
    public Castle? Look(ulong uid)
    {
        if (!_castles.TryGetValue(uid, out var castle))
        {
            if (database.Value<string>($"SELECT doc FROM castle WHERE uid = {uid}") is not { } doc)
                return null;
            castle = JsonSerializer.Deserialize(doc, Documents.Default.Castle)!;
            _castles.Add(uid, castle);
            _stored.Add(uid, doc);
        }
        return castle;
    }

    public Castle? Find(ulong uid)
    {
        _touched.Add(uid);
        return Look(uid);
    }

    public void Add(Castle castle)
    {
        _castles.Add(castle.Uid, castle);
        _touched.Add(castle.Uid);
        Save();
    }

    /// <summary>Writes every castle this turn has changed. Nobody has to say which: the documents are compared.</summary>
    public void Save()
    {
        foreach (ulong uid in _touched.Where(_castles.ContainsKey))
        {
            string doc = JsonSerializer.Serialize(_castles[uid], Documents.Default.Castle);
            if (_stored.TryGetValue(uid, out string? stored) && stored == doc)
                continue;
            database.Execute($"INSERT INTO castle (uid, doc) VALUES ({uid}, {doc}) ON CONFLICT (uid) DO UPDATE SET doc = excluded.doc");
            _stored[uid] = doc;
        }
    }

    public void EndTurn() => _touched.Clear();

    /// <summary>Drops what a failed turn may have changed; the file still has it right.</summary>
    public void Forget()
    {
        foreach (ulong uid in _touched)
        {
            _castles.Remove(uid);
            _stored.Remove(uid);
        }
        _touched.Clear();
    }
}
