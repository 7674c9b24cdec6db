using System.Text.Json;

namespace Server;

/// <summary>Events that are due later, kept in the file until they have happened.</summary>
internal sealed class Agenda
{
    private readonly Database _database;
    private readonly PriorityQueue<Entry, (ulong Time, long Id)> _entries = new();
    private readonly List<Entry> _added = [], _removed = [];
    private long _lastId;

    public Agenda(Database database)
    {
        _database = database;
        _lastId = database.Value<long>($"SELECT max(id) FROM agenda");
        foreach (var (id, time, happening) in database.Query($"SELECT id, time, type, doc FROM agenda",
            row => (row.GetInt64(0), (ulong)row.GetInt64(1), Read(row.GetString(2), row.GetString(3)))))
            if (happening != null) Enqueue(new(id, time, happening));
    }

    internal sealed record Entry(long Id, ulong Time, IEvent Event);

    public Entry? Next => _entries.TryPeek(out var entry, out _) ? entry : null;

    public void Add(ulong time, IEvent happening)
    {
        var entry = new Entry(++_lastId, time, happening);
        string doc = JsonSerializer.Serialize(happening, happening.GetType());
        _database.Execute($"INSERT INTO agenda (id, time, type, doc) VALUES ({entry.Id}, {time}, {happening.GetType().Name}, {doc})");
        _added.Add(entry);
    }

    /// <summary>Takes back what was added in an earlier turn, if it is still to come.</summary>
    public void Remove(ulong time, IEvent happening)
    {
        if (_entries.UnorderedItems.FirstOrDefault(one => one.Element.Time == time && one.Element.Event.Equals(happening)).Element is not { } entry) return;
        Strike(entry);
        _removed.Add(entry);
    }

    /// <summary>Takes the next entry off the list; the file loses it with the changes it brings.</summary>
    public Entry Take() => _entries.Dequeue();

    /// <summary>It could not happen yet.</summary>
    public void PutBack(Entry entry) => Enqueue(entry);

    public void Strike(Entry entry) => _database.Execute($"DELETE FROM agenda WHERE id = {entry.Id}");

    public void EndTurn()
    {
        _added.ForEach(Enqueue);
        _removed.ForEach(entry => _entries.Remove(entry, out _, out _));
        Forget();
    }

    public void Forget()
    {
        _added.Clear();
        _removed.Clear();
    }

    private void Enqueue(Entry entry) => _entries.Enqueue(entry, (entry.Time, entry.Id));

    /// <returns>Null for what only a newer build knows: it waits in the file until that plays again.</returns>
    private static IEvent? Read(string type, string doc)
    {
        if (typeof(IEvent).Assembly.GetType($"{nameof(Server)}.{type}") is { } known) return (IEvent)JsonSerializer.Deserialize(doc, known)!;
        Console.Error.WriteLine($"Nobody knows what {type} is; it is left for a newer build.");
        return null;
    }
}
