/*
 * Tests what the server does when its SQLite file cannot be written, is damaged, is replaced or is
 * wanted by two games at once. Most tests play a little, stop the server, harm the file or its
 * copies, and start again. Beside the file lie ".spare", the latest copy, and ".spare.before", the
 * one before it. A start that cannot use the file throws UnusableFileException with a reason and
 * perhaps a remedy, which takes effect once its name is put into the options. Files must be
 * changed while the server is stopped, and file times are set by hand to make a copy look old.
 */
using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;
using Server;

namespace Tests.ServerSide;

/// <summary>What becomes of castles when the disk refuses or their file is damaged.</summary>
public class StorageTests
{
    [Fact]
    public async Task Work_that_ends_while_nothing_can_be_stored_ends_afterwards()
    {
        using var town = new TestServer();
        using var player = await town.Enter("device-1");
        await player.Ask<BUILD_RES>(new BUILD_REQ { position_code = 110, building_code = BuildingCode.Farm });
        // The connection is carried out of the turn so that the test can allow writing again later
        // without asking the server for another turn.
        Database disk = null!;
        await town.Server.Do(turn =>
        {
            disk = turn.Database;
            // SQLite now refuses every write on this connection while reading still works, which
            // stands in for a full or failing disk.
            disk.Execute($"PRAGMA query_only = 1");
        });
        // The farm is finished within this hour, while its completion cannot be stored.
        town.Server.Clock.Advance(TimeSpan.FromHours(1));
        Assert.Equal((int)ERRCODE.FAIL_NOT_STORED, (await player.Ask<UPGRADE_RES>(new UPGRADE_REQ { position_code = 1 })).err);
        disk.Execute($"PRAGMA query_only = 0");
        // Level 1 shows that the completion was made up for once writing was possible, and not
        // lost with the refused attempt.
        Assert.Contains((await player.Enter()).buildings!, static one => one is { position_code: 110, level: 1 });
    }

    [Fact]
    public async Task Who_could_not_enter_has_not_come_yet()
    {
        using var town = new TestServer();
        // Counts as the first day; the connection is closed again at once.
        using (await town.Enter("device-1")) { }
        town.KillAndRestart();
        town.Server.Clock.Advance(TimeSpan.FromDays(1));
        using var player = await Player.SignIn(town.Server, "device-1");
        Database disk = null!;
        await town.Server.Do(turn =>
        {
            disk = turn.Database;
            disk.Execute($"PRAGMA query_only = 1");
        });
        // The refused entry must leave no trace in memory either. Had it counted as today's visit,
        // the next one would no longer be the first of the day.
        Assert.Equal((int)ERRCODE.FAIL_NOT_STORED, (await player.Enter()).err);
        disk.Execute($"PRAGMA query_only = 0");
        // The first time of a day is worth something.
        Assert.Equal(2, (await player.Enter()).dominion!.continuous_login);
    }

    /// <summary>
    /// Each action gets the path of a stopped server's file. The cut needs a file longer than
    /// 50,000 bytes, and the last case needs a "new.db" in the same folder, which the test makes
    /// beforehand.
    /// </summary>
    public static TheoryData<string, Action<string>> Damages => new()
    {
        { "gone", File.Delete },
        { "empty", static file => File.WriteAllBytes(file, []) },
        { "cut short", static file => File.WriteAllBytes(file, File.ReadAllBytes(file)[..50_000]) },
        { "something else", static file => File.WriteAllText(file, "no castles in here, only a letter that is long enough to be looked at as a file") },
        { "one byte of a castle", static file => Spoil(file, "\"Wealth\":") },
        { "without castles", static file => { File.Delete(file); File.Copy(Path.Combine(Path.GetDirectoryName(file)!, "new.db"), file); } },
    };

    [Theory, MemberData(nameof(Damages))]
    public async Task Castles_come_back_from_their_copy_whatever_became_of_their_file(string what, Action<string> damage)
    {
        // The label only tells the cases apart in the test results.
        Assert.NotEmpty(what);
        using var town = new TestServer();
        // The upgrade leaves one running task, the mark by which the restored castle is recognised
        // at the end.
        using (var player = await town.Enter("device-1")) await player.Ask<UPGRADE_RES>(new UPGRADE_REQ { position_code = 1 });
        string file = town.Options.File, copy = file + ".spare";
        // With the old copy gone, the one read below must have been made after the upgrade.
        File.Delete(copy);
        town.KillAndRestart();
        await town.Server.Do(static _ => { });
        town.Server.Stop();
        // Founds an empty world in the same folder and closes it at once. It is sound as a file
        // but holds no player's castle.
        new GameServer(town.Options with { File = Path.Combine(town.Folder, "new.db") }).Dispose();
        damage(file);
        byte[] kept = File.ReadAllBytes(copy);
        // What time the files show says nothing of which copy is the newer one.
        File.Copy(copy, copy + ".before");
        File.SetLastWriteTimeUtc(copy + ".before", DateTime.UtcNow.AddDays(1));

        // However often the game is started, nobody founds a castle in silence.
        UnusableFileException Refusal(string? remedy) =>
            Assert.Throws<UnusableFileException>(() => new GameServer(town.Options with { Remedy = remedy }));
        Assert.Equal(UnusableFileException.Damaged, Refusal(null).Reason);
        // The refusal changes nothing, so a second start is refused in the same way and still
        // offers the copy. A remedy that restores a copy is named after the ending of its file.
        string offered = Refusal(null).Remedy!.Name;
        Assert.Equal(".spare", offered);

        // A disk that refuses the copy leaves everything as it was.
        Directory.CreateDirectory(file + ".restored");
        string[] files = Directory.GetFiles(town.Folder);
        Assert.Equal(UnusableFileException.NotWritable, Refusal(offered).Reason);
        // GetFiles leaves out the directory, so the lists match only if the failed attempt left no
        // half-made file behind and set nothing aside.
        Assert.Equal(files, Directory.GetFiles(town.Folder));
        Directory.Delete(file + ".restored");

        town.Options = town.Options with { Remedy = offered };
        town.StartAgain();
        using var again = await Player.SignIn(town.Server, "device-1");
        Assert.Single((await again.Enter()).tasks!);
        // Restoring reads the copy and leaves it in place, byte for byte.
        Assert.Equal(kept, File.ReadAllBytes(copy));
        // Who asks for the copy a second time takes nothing from the one who plays.
        Assert.Equal(UnusableFileException.InUse, Refusal(offered).Reason);
    }

    [Fact]
    public async Task Neither_damage_nor_another_world_takes_the_place_of_a_good_copy()
    {
        using var town = new TestServer();
        string file = town.Options.File, copy = file + ".spare";
        // Makes a new copy due: the copy's file time goes back two hours, the game clock goes
        // forward one, and the empty turn gives the server occasion to act.
        async Task PassHour()
        {
            File.SetLastWriteTimeUtc(copy, File.GetLastWriteTimeUtc(copy).AddHours(-2));
            town.Server.Clock.Advance(TimeSpan.FromHours(1));
            await town.Server.Do(static _ => { });
        }
        using (await town.Enter("device-1")) await town.Server.Do(static _ => { });
        byte[] first = File.ReadAllBytes(copy);
        await PassHour();
        // The earlier copy moved to ".before" when the new one took its place.
        Assert.Equal(first, File.ReadAllBytes(copy + ".before"));

        byte[] good = File.ReadAllBytes(copy);
        // The doubled brace is one "{" in the SQL, so the guild's record is broken JSON inside a
        // file that SQLite itself finds sound.
        await town.Server.Do(static turn => turn.Database.Execute($"INSERT INTO guild VALUES (1, '{{')"));
        await PassHour();
        // The damage is reported through this task, not by the turn; after 20 seconds without a
        // report the test fails.
        await town.Server.Damaged.WaitAsync(TimeSpan.FromSeconds(20));
        // Both copies are as they were. Had the damaged state been copied, the first good copy
        // would have dropped out of the pair.
        Assert.Equal(good, File.ReadAllBytes(copy));
        Assert.Equal(first, File.ReadAllBytes(copy + ".before"));
        town.Server.Stop();

        // Another world's file is put there by hand, with a player in it.
        using var other = new TestServer();
        using (await other.Enter("device-2")) other.Server.Stop();
        // The file is replaced while the server is stopped, but the ".spare" beside it still
        // belongs to the first world.
        File.Copy(other.Options.File, file, overwrite: true);
        town.StartAgain();
        await town.Server.Do(static _ => { });
        Assert.NotEqual(good, File.ReadAllBytes(copy));
        // The first world's copy may change its name but must survive somewhere in the folder,
        // since it is all that is left of that world.
        Assert.Contains(Directory.GetFiles(town.Folder), one => File.ReadAllBytes(one).AsSpan().SequenceEqual(good));
    }

    /// <summary>Played, with a copy that is a day old; then one wrong bit, which can be read but fails the start.</summary>
    /// <returns>The player's castle.</returns>
    private static async Task<ulong> PlayAndSpoil(TestServer town, params string[] endings)
    {
        ulong uid;
        using (var player = await town.Enter("device-1")) uid = player.Session.uid;
        // Lets the server run a turn before it stops, as the copy must exist for its time to be
        // set below.
        await town.Server.Do(static _ => { });
        town.Server.Stop();
        // The ending "" means the file itself and ".spare" its copy; without endings nothing is
        // spoiled. The change falls on the neighbour with the highest number, so a caller who
        // gives endings needs a town with neighbours, or no row matches.
        foreach (string ending in endings)
            Change(town.Options.File + ending,
                "UPDATE castle SET doc = json_set(doc, '$.Dominion.location.empire_code', 3) WHERE uid = (SELECT max(uid) FROM neighbour)");
        // Makes the copy a day older than the file, so a successful start has reason to renew it.
        File.SetLastWriteTimeUtc(town.Options.File + ".spare", File.GetLastWriteTimeUtc(town.Options.File).AddDays(-1));
        return uid;
    }

    /// <summary>
    /// Runs SQL on a stopped server's file and returns the first value if it is a whole number,
    /// otherwise 0. Without pooling the file is let go on return, so it can be read, overwritten or
    /// opened by a server straight away.
    /// </summary>
    private static long Change(string file, string script)
    {
        using var castles = new SqliteConnection($"Data Source={file};Pooling=false");
        castles.Open();
        using var command = new SqliteCommand(script, castles);
        return command.ExecuteScalar() as long? ?? 0;
    }

    /// <summary>
    /// Two ways to harm the index castle_name while the castles stay intact: one leaves it readable
    /// but out of date, the other makes it unreadable.
    /// </summary>
    public static TheoryData<string, Action<string>> IndexDamages => new()
    {
        {
            "lacks a castle", static file =>
            {
                // Takes the index out of the schema and keeps its entry in a table. Its pages stay
                // in the file, but the next connection knows nothing of it.
                Change(file, """
                    PRAGMA writable_schema = ON;
                    CREATE TABLE hidden AS SELECT * FROM sqlite_master WHERE name = 'castle_name';
                    DELETE FROM sqlite_master WHERE name = 'castle_name';
                    """);
                // With the index unknown, the new name reaches the table alone. Each call opens a
                // new connection, which reads the schema afresh; on a shared one the index might
                // still be kept up.
                Change(file, "UPDATE castle SET doc = json_set(doc, '$.Dominion.name', 'Nobody') WHERE uid = (SELECT max(uid) FROM neighbour)");
                // The index is back with the old name in it and without "Nobody".
                Change(file, "PRAGMA writable_schema = ON; INSERT INTO sqlite_master SELECT * FROM hidden; DROP TABLE hidden;");
            }
        },
        {
            "cannot be read", static file =>
            {
                long page = Change(file, "SELECT rootpage FROM sqlite_master WHERE name = 'castle_name'");
                using var bytes = File.OpenWrite(file);
                // SQLite counts pages from 1, so with 4,096 bytes to a page, page 5 begins at byte
                // 16,384. OpenWrite does not shorten the file, and just this one page is
                // overwritten.
                bytes.Position = (page - 1) * 4096;
                bytes.Write(new byte[4096]);
            }
        },
    };

    [Theory, MemberData(nameof(IndexDamages))]
    public async Task A_damaged_index_is_made_anew_and_nobody_is_asked(string what, Action<string> damage)
    {
        Assert.NotEmpty(what);
        using var town = new TestServer(neighbours: true);
        await PlayAndSpoil(town);
        string file = town.Options.File;
        damage(file);
        // NOT INDEXED makes SQLite count in the table itself, as the index can no longer be relied
        // on.
        long castles = Change(file, "SELECT count(*) FROM castle NOT INDEXED");
        byte[] old = File.ReadAllBytes(file + ".spare");
        town.StartAgain();
        // The outer query walks the table and the inner one is forced through the index. The count
        // reaches the number of castles only if the name of each one is found in the index again.
        await town.Server.Do(turn => Assert.Equal(castles, turn.Database.Value<long>($"""
            SELECT count(*) FROM castle AS one NOT INDEXED
            WHERE one.doc ->> '$.Dominion.name' IN (SELECT doc ->> '$.Dominion.name' FROM castle INDEXED BY castle_name)
            """)));
        // The day-old copy moved on to ".before", so a new one was made after the repair.
        Assert.Equal(old, File.ReadAllBytes(file + ".spare.before"));
        // A broken index costs no castle and is not reported as damage.
        Assert.False(town.Server.Damaged.IsCompleted);
    }

    [Theory]
    [InlineData(".spare")]
    [InlineData(Remedy.Anew)]
    public async Task Of_games_that_agree_at_the_same_moment_one_plays(string remedy)
    {
        using var town = new TestServer();
        await PlayAndSpoil(town);
        // Replaces the file by bytes that are no database, so each start depends on its remedy.
        File.WriteAllBytes(town.Options.File, new byte[9000]);
        // A new world is tried with no copy left to restore.
        if (remedy == Remedy.Anew) File.Delete(town.Options.File + ".spare");
        // Returns the running server or the reason for the refusal, so that both fit into one
        // list. Any other exception gets through and fails the test.
        object Agree()
        {
            try { return new GameServer(town.Options with { Remedy = remedy }); }
            catch (UnusableFileException e) { return e.Reason; }
        }
        // Three starts run on threads of their own and compete for the same file.
        object[] ends = await Task.WhenAll(Enumerable.Range(0, 3).Select(_ => Task.Run(Agree)));
        using var playing = Assert.Single(ends.OfType<GameServer>());
        Assert.Equal([UnusableFileException.InUse, UnusableFileException.InUse], ends.OfType<string>());
        // The bad file was set aside once. A second such file would mean that a loser had moved
        // away what the winner had just put in place.
        Assert.Single(Directory.GetFiles(town.Folder, "*.damaged-*"));
    }

    [Fact]
    public void No_game_starts_while_another_is_about_to()
    {
        using var town = new TestServer();
        town.Server.Stop();
        using var other = new SqliteConnection($"Data Source={town.Options.File}.lock;Pooling=false");
        other.Open();
        // The lock is an SQLite database beside the castles' file. BeginTransaction takes its
        // write lock at once, and the transaction stays open until the test ends, as in a game
        // that is in the middle of starting.
        using var taken = other.BeginTransaction();
        Assert.Equal(UnusableFileException.InUse, Assert.Throws<UnusableFileException>(town.StartAgain).Reason);
    }

    [Fact]
    public async Task No_new_world_is_offered_where_none_starts()
    {
        using var town = new TestServer(neighbours: true);
        await PlayAndSpoil(town, "", ".spare");
        // File and copy both fail the start, and with empty tables no new world can start either.
        // A remedy that would fail is not offered, so the refusal comes without one.
        var refusal = Assert.Throws<UnusableFileException>(() => new GameServer(town.Options with { Tables = new() }));
        Assert.Equal((UnusableFileException.Unknown, null), (refusal.Reason, refusal.Remedy));
    }

    [Fact]
    public async Task A_file_that_fails_the_start_is_not_copied()
    {
        using var town = new TestServer(neighbours: true);
        // Only the file itself is spoiled. The copy is good but a day old, so it would be due for
        // renewal.
        await PlayAndSpoil(town, "");
        byte[] good = File.ReadAllBytes(town.Options.File + ".spare");
        var offered = Assert.Throws<UnusableFileException>(town.StartAgain);
        // Copying has to wait until a start has succeeded; done earlier, it would replace the good
        // copy by the file that fails.
        Assert.Equal(good, File.ReadAllBytes(town.Options.File + ".spare"));
        town.Options = town.Options with { Remedy = offered.Remedy!.Name };
        // Starting without an exception is the proof that the offered copy works.
        town.StartAgain();
    }

    [Fact]
    public async Task A_copy_that_does_not_help_is_not_offered_and_a_new_world_keeps_both()
    {
        using var town = new TestServer(neighbours: true);
        ulong uid = await PlayAndSpoil(town, "", ".spare");
        string file = town.Options.File;
        byte[] own = File.ReadAllBytes(file), copy = File.ReadAllBytes(file + ".spare");
        // The two must differ, or the comparison after the new start could not tell which of them
        // was kept.
        Assert.NotEqual(own, copy);
        Assert.Equal(Remedy.Anew, Assert.Throws<UnusableFileException>(town.StartAgain).Remedy!.Name);
        // A refusal alone sets nothing aside; that happens once the player has agreed.
        Assert.Equal(own, File.ReadAllBytes(file));

        town.Options = town.Options with { Remedy = Remedy.Anew };
        town.Server.Clock.Advance(TimeSpan.FromMinutes(1));
        town.StartAgain();
        using (var player = await town.Enter("device-1"))
        {
            // The settings of the game know castles by their numbers.
            Assert.NotEqual(uid, player.Session.uid);
            await player.Ask<UPGRADE_RES>(new UPGRADE_REQ { position_code = 1 });
        }
        // Both old files are kept under names with ".damaged-", and ordinal order puts the file
        // itself before its copy.
        Assert.Equal([own, copy], Directory.GetFiles(town.Folder, "*.damaged-*").Order(StringComparer.Ordinal).Select(File.ReadAllBytes));
        // A sound file is never set aside.
        town.KillAndRestart();
        using var again = await Player.SignIn(town.Server, "device-1");
        // The options still ask for a new world at this second start. The upgrade begun in the new
        // world is there, so the remedy was passed over for a file that works.
        Assert.Single((await again.Enter()).tasks!);
    }

    [Fact]
    public async Task What_a_newer_build_has_planned_waits_for_it()
    {
        using var town = new TestServer();
        using (await town.Enter("device-1")) { }
        // Plans an entry of a type unknown to this server for 60 seconds from now, so it is long
        // overdue after the hour that passes below.
        await town.Server.Do(static turn => turn.Database.Execute($"INSERT INTO agenda VALUES (1000000, {turn.Now + 60}, 'FairDue', '{{}}')"));
        town.KillAndRestart();
        town.Server.Clock.Advance(TimeSpan.FromHours(1));
        using var again = await town.Enter("device-1");
        // The entry neither stops the start nor is thrown away as done or unreadable.
        await town.Server.Do(static turn => Assert.Equal(1, turn.Database.Value<long>($"SELECT count(*) FROM agenda WHERE type = 'FairDue'")));
    }

    [Fact]
    public async Task A_start_does_not_put_off_the_next_copy()
    {
        using var town = new TestServer();
        string copy = town.Options.File + ".spare";
        using (await town.Enter("device-1")) await town.Server.Do(static _ => { });
        DateTime made = File.GetLastWriteTimeUtc(copy);
        // The copy is 50 minutes old at the restart. With the 15 minutes that follow it is 65, and
        // a new one is due. A start that began counting anew would see 15 and make none.
        File.SetLastWriteTimeUtc(copy, made.AddMinutes(-50));
        town.KillAndRestart();
        await town.Server.Do(static _ => { });
        File.SetLastWriteTimeUtc(copy, made.AddMinutes(-65));
        town.Server.Clock.Advance(TimeSpan.FromMinutes(15));
        await town.Server.Do(static _ => { });
        // A renewed copy carries the present time, while an untouched one would still show 65
        // minutes before.
        Assert.True(File.GetLastWriteTimeUtc(copy) >= made);
    }

    [Fact]
    public async Task Without_a_copy_the_castles_that_can_be_read_play_on()
    {
        using var town = new TestServer(neighbours: true);
        ulong one, other;
        using (var player = await town.Enter("device-1")) one = player.Session.uid;
        using (var player = await town.Enter("device-2")) other = player.Session.uid;
        town.Server.Stop();
        // The text is the beginning of this one castle's record, so its neighbours in the file
        // stay readable.
        Spoil(town.Options.File, $"{{\"Uid\":{one},");
        // With a copy at hand the start would be refused and the copy offered; without one the
        // game goes on with what is left.
        File.Delete(town.Options.File + ".spare");
        town.StartAgain();
        using (var player = await town.Enter("device-2"))
        {
            Assert.Equal(other, player.Session.uid);
            Assert.NotEmpty((await player.Ask<GET_FIELD_RES>(new GET_FIELD_REQ { location = (await player.Enter()).location })).field_objects!);
        }
        using var line = await Line.Open(town.Server.WorldPort, System.Net.IPAddress.Loopback);
        // The owner is told that his castle is damaged. Founding a new one for him in silence
        // would hide the loss.
        Assert.Equal((int)ERRCODE.FAIL_DAMAGED_DOMINION, (await line.Ask<AUTH_RES>(new AUTH_REQ { id = "device-1" })).err);
    }

    [Fact]
    public async Task Whoever_had_to_do_with_a_lost_castle_plays_on()
    {
        using var town = new TestServer(neighbours: true);
        ulong[] lost = [];
        ulong guild = 0;
        using (var player = await town.Enter("device-1"))
        using (var other = await town.Enter("device-2"))
        {
            await town.Server.Do(turn =>
            {
                // Two kinds of castle will be lost: that of another player and the lowest-numbered
                // one that belongs to a guild.
                lost = [other.Session.uid, (ulong)turn.Database.Value<long>($"SELECT min(uid) FROM castle WHERE doc ->> '$.Guild.Uid' > 0")];
                guild = turn.CastleOf(lost[1]).Guild!.Uid;
                var castle = turn.CastleOf(player.Session.uid);
                // Ties the player to both castles as a friend in each direction and as the captor
                // of a hero, so that references to lost castles remain in his own record.
                foreach (var gone in lost.Select(turn.CastleOf))
                {
                    castle.Relations[gone.Uid] = new() { State = DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_FRIEND };
                    gone.Relations[castle.Uid] = new() { State = DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_FRIEND };
                    Prisoners.Capture(castle, gone, gone.Heroes[0], turn);
                }
                // The other way round, one of the player's own heroes is held by a castle that is
                // about to be lost.
                Prisoners.Capture(turn.CastleOf(lost[0]), castle, castle.Heroes[0], turn);
            });
        }
        town.Server.Stop();
        foreach (ulong uid in lost) Spoil(town.Options.File, $"{{\"Uid\":{uid},");
        File.Delete(town.Options.File + ".spare");
        town.Server.Clock.Advance(TimeSpan.FromDays(2));
        town.StartAgain();

        using var again = await town.Enter("device-1");
        // The hero is free again, since nobody is left who could release him.
        Assert.Equal((int)HERO_STATE.HERO_STATE_LIST, (await again.Enter()).heroes![0].state);
        var prisoners = await again.Ask<GET_MY_PRISONER_LIST_RES>(new GET_MY_PRISONER_LIST_REQ());
        // Prisoners from castles that cannot be read have left the list, and asking for it raises
        // no error.
        Assert.Equal((0, 0), (prisoners.err, prisoners.prisoners!.Count));
        // The lost neighbour can still be looked up by its number and has kept its guild.
        await town.Server.Do(turn => Assert.Equal(guild, turn.CastleOf(lost[1]).Guild?.Uid));
    }

    [Fact]
    public async Task Who_has_lost_his_key_finds_the_castle_he_played_last()
    {
        using var town = new TestServer();
        using (await town.Enter("device-1")) { }
        // The day between the two visits makes the second castle clearly the one played last.
        town.Server.Clock.Advance(TimeSpan.FromDays(1));
        ulong last;
        using (var player = await town.Enter("device-2")) last = player.Session.uid;
        // The owner is known by the SHA-256 of a device id. This one has never signed in, as after
        // the loss of the old key.
        town.Options = town.Options with { Owner = SHA256.HashData(Encoding.UTF8.GetBytes("device-3")) };
        town.KillAndRestart();
        using var again = await town.Enter("device-3");
        Assert.Equal(last, again.Session.uid);
        using var stranger = await town.Enter("device-4");
        // Another unknown device does not match the owner and must not be let into his castle.
        Assert.NotEqual(last, stranger.Session.uid);
    }

    [Fact]
    public async Task A_start_with_a_clock_that_is_ahead_does_not_stop_time_afterwards()
    {
        using var town = new TestServer();
        ulong truth = town.Server.Clock.Now;
        // Starts the same file with a clock set to the given time and returns the time the server
        // then goes by. The upgrade gives it something to store under that time.
        async Task<ulong> StartAt(ulong time)
        {
            town.Server.Stop();
            town.Options = town.Options with { Clock = ServerClock.StandingAt(time) };
            town.StartAgain();
            using var player = await town.Enter("device-1");
            await player.Ask<UPGRADE_RES>(new UPGRADE_REQ { position_code = 1 });
            return town.Server.Clock.Now;
        }
        ulong ahead = await StartAt(truth + 365 * 86400);
        // The true time lies a year behind what was stored, and game time does not go back.
        Assert.Equal(ahead, await StartAt(truth));
        // It does go on, though: the hour since the last start is added, even though the true time
        // is still far behind.
        Assert.Equal(ahead + 3600, await StartAt(truth + 3600));
        // After 400 days the true time has overtaken the 365 stored ahead and is taken as it is,
        // with nothing of the old lead added.
        Assert.Equal(truth + 400 * 86400, await StartAt(truth + 400 * 86400));
    }

    /// <summary>Makes a text in the file unreadable, as one wrong byte of a disk does.</summary>
    private static void Spoil(string file, string text)
    {
        byte[] bytes = File.ReadAllBytes(file);
        // Takes the last occurrence, and the check below demands that there is one.
        int found = bytes.AsSpan().LastIndexOf(Encoding.UTF8.GetBytes(text));
        Assert.True(found > 0);
        // Flips one bit in the last character of the text: ":" becomes "8" and "," becomes ".",
        // which breaks the JSON but not the database. The text must be ASCII, as its length in
        // characters is used as a length in bytes.
        bytes[found + text.Length - 1] ^= 2;
        File.WriteAllBytes(file, bytes);
    }
}
