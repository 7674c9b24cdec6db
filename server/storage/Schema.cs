/*
 * Brings a SQLite file to the full set of tables and indexes with a single script, which suits an
 * empty file as well as one already in use. The other storage classes name these tables and
 * columns in SQL of their own, so a renamed column fails only when such a statement runs. Shelf
 * needs uid as the primary key for its upsert, LostCastles drops castle_name and builds it again
 * with the same expression, and SpareCopies tells worlds apart by the counter row 'world'.
 */
namespace Server;

/// <summary>
/// The tables. A castle is one document; an index may look into it. The map's objects are many and often read, so
/// they are stored as they travel. Each world has a number of its own, by which its copies are known. Only add here, so that a file
/// written by an earlier build still opens.
/// </summary>
internal static class Schema
{
    /// <summary>
    /// IF NOT EXISTS looks at the name alone, so a column added to a CREATE TABLE here does not
    /// reach a file that has the table already. The last line draws the world's number once: name
    /// is the primary key, so on a later run OR IGNORE drops the new random value and the first one
    /// stays. The unique indexes are rules too: field_place allows one object at each x and y, and
    /// castle_name refuses a second castle of the same name. As castle_name reads the JSON, it
    /// cannot be built over a castle whose doc is malformed.
    /// </summary>
    public const string Text = """
        CREATE TABLE IF NOT EXISTS counter (name TEXT PRIMARY KEY, value INTEGER NOT NULL) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS agenda (id INTEGER PRIMARY KEY, time INTEGER NOT NULL, type TEXT NOT NULL, doc TEXT NOT NULL);
        CREATE TABLE IF NOT EXISTS account (type INTEGER, id BLOB, uid INTEGER NOT NULL, PRIMARY KEY (type, id)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS castle (uid INTEGER PRIMARY KEY, doc TEXT NOT NULL);
        CREATE TABLE IF NOT EXISTS lost_castle (uid INTEGER PRIMARY KEY, doc TEXT NOT NULL);
        CREATE TABLE IF NOT EXISTS guild (uid INTEGER PRIMARY KEY, doc TEXT NOT NULL);
        CREATE TABLE IF NOT EXISTS rally (uid INTEGER PRIMARY KEY, doc TEXT NOT NULL);
        CREATE TABLE IF NOT EXISTS field (uid INTEGER PRIMARY KEY, x INTEGER NOT NULL, y INTEGER NOT NULL, record BLOB NOT NULL);
        CREATE TABLE IF NOT EXISTS chat (id INTEGER PRIMARY KEY, channel INTEGER NOT NULL, doc TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS chat_channel ON chat (channel, id);
        CREATE TABLE IF NOT EXISTS chat_room (uid INTEGER PRIMARY KEY, name TEXT NOT NULL, password BLOB);
        CREATE TABLE IF NOT EXISTS chat_room_member (room INTEGER, castle INTEGER, PRIMARY KEY (room, castle)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS chat_room_member_castle ON chat_room_member (castle);
        CREATE TABLE IF NOT EXISTS payment (payload TEXT PRIMARY KEY, uid INTEGER NOT NULL, package TEXT NOT NULL, price REAL NOT NULL,
            paid INTEGER) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS payment_uid ON payment (uid);
        CREATE TABLE IF NOT EXISTS march (uid INTEGER PRIMARY KEY, castle INTEGER NOT NULL, target INTEGER NOT NULL, record BLOB NOT NULL);
        CREATE TABLE IF NOT EXISTS march_way (uid INTEGER PRIMARY KEY,
            west INTEGER NOT NULL, east INTEGER NOT NULL, north INTEGER NOT NULL, south INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS march_castle ON march (castle);
        CREATE INDEX IF NOT EXISTS march_target ON march (target);
        CREATE TABLE IF NOT EXISTS guild_gift (uid INTEGER PRIMARY KEY, castle INTEGER NOT NULL, expires INTEGER NOT NULL, record BLOB NOT NULL);
        CREATE INDEX IF NOT EXISTS guild_gift_castle ON guild_gift (castle, uid);
        CREATE TABLE IF NOT EXISTS mail (uid INTEGER PRIMARY KEY, castle INTEGER NOT NULL, mailbox INTEGER NOT NULL, type INTEGER NOT NULL,
            is_new INTEGER NOT NULL, gift_until INTEGER NOT NULL, brief BLOB NOT NULL, record BLOB NOT NULL);
        CREATE INDEX IF NOT EXISTS mail_box ON mail (castle, mailbox, uid);
        CREATE INDEX IF NOT EXISTS mail_new ON mail (castle, mailbox) WHERE is_new = 1;
        CREATE TABLE IF NOT EXISTS neighbour (uid INTEGER PRIMARY KEY, ambition INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS heard (castle INTEGER, line TEXT, time INTEGER NOT NULL, PRIMARY KEY (castle, line)) WITHOUT ROWID;
        CREATE UNIQUE INDEX IF NOT EXISTS field_place ON field (x, y);
        CREATE UNIQUE INDEX IF NOT EXISTS castle_name ON castle (doc ->> '$.Dominion.name');
        INSERT OR IGNORE INTO counter VALUES ('world', random());
        """;
}
