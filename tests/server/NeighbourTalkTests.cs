/*
 * Checks how the lords run by the server use mail, chat, guild boards and invitations, and how
 * they appear online and offline. Each test starts its own town, lets hours or minutes pass with
 * Pass, and reads the results through the player's own requests. Letters from lords and their chat
 * lines are recognised by keys such as "mail_answer" or "say_reply", so their wording can change
 * without touching the tests. Several checks set an upper limit as well as a lower one, because
 * too much talk is as wrong here as none.
 */
using Server;

namespace Tests.ServerSide;

/// <summary>Neighbours answer, speak, recruit, and know when to be silent.</summary>
public class NeighbourTalkTests
{
    private static Task Pass(TestServer town, int hours) => town.Pass(TimeSpan.FromHours(hours));

    private static async Task<List<MAIL_BRIEF_INFO>> Letters(Player player) => (await player.Ask<GET_MY_MAILBOX_RES>(new GET_MY_MAILBOX_REQ())).mails!;

    /// <summary>
    /// Returns the error code and leaves the judgement to the caller, since one of the calls is
    /// meant to be refused.
    /// </summary>
    private static async Task<int> Write(Player player, params List<string> names) =>
        (await player.Ask<COMPOSE_MAIL_RES>(new COMPOSE_MAIL_REQ { to_ids = names, subject = "Plans", content = "At dawn?" })).err;

    [Fact]
    public async Task A_letter_to_neighbours_is_answered_by_one_of_them_even_if_the_server_is_killed_meanwhile()
    {
        using var town = new TestServer(neighbours: true);
        using var player = await town.Enter("alone");
        // Found like anybody else.
        var found = (await player.Ask<SEARCH_DOMINION_FOR_MAIL_RES>(new SEARCH_DOMINION_FOR_MAIL_REQ { search_text = "a" })).dominions!;
        // Ten names are taken from this list, and one of them must remain as a victim after
        // another has answered.
        Assert.True(found.Count > 10);
        List<string> names = [.. found.Take(10).Select(one => one.name)];
        // A single unknown name has the whole letter refused. The refused attempt must have no
        // effect either: only one answer arrives below.
        Assert.Equal((int)ERRCODE.FAIL_NO_DOMINION_IN_MAIL, await Write(player, [.. names, "Nobody"]));
        Assert.Equal(0, await Write(player, names));
        // No game time has passed since the letter was accepted, so the answer can come only from
        // what the server had already stored.
        town.KillAndRestart();
        using var again = await town.Enter("alone");
        await Pass(town, 1);
        // Ten lords received the letter, but only one may reply.
        var answer = Assert.Single(await Letters(again));
        Assert.Contains(answer.from!.name, names);
        Assert.StartsWith("mail_answer", answer.from_system);
        // The subject is a key with values, and the only value is the subject the player wrote.
        Assert.True(KeyedText.TryRead(answer.subject, out _, out string[] values));
        Assert.Equal(["Plans"], values);

        // Whoever was plundered speaks first, and not kindly.
        string victim = names.Find(name => name != answer.from.name)!;
        // Raises the end of a battle between the player and the victim without any march or fight.
        // The victim is somebody other than the lord who answered, so the two letters cannot be
        // confused.
        await town.Server.Do(turn =>
        {
            var lord = turn.CastleOf(found.Find(one => one.name == victim)!.uid);
            turn.Raise(new Battles.Over(turn.CastleOf(again.Session.uid), lord, true, new() { start_dominion_info = turn.CardOf(again.Session.uid) }));
        });
        await Pass(town, 1);
        // Reads everything first, so that no unread letter is lying there when the player writes
        // again.
        foreach (var letter in await Letters(again)) await again.Ask<READ_MAIL_NORMAL_RES>(new READ_MAIL_REQ { mailbox_uid = letter.mailbox_uid });
        await Pass(town, 1);
        Assert.Equal(0, await Write(again, names));
        await Pass(town, 1);
        // Takes the first entry as the latest letter, so this rests on the mailbox listing the
        // newest first.
        var refusal = (await Letters(again))[0];
        Assert.Equal(victim, refusal.from!.name);
        // The longer key matters: "mail_answer_no" also begins with "mail_answer", so the shorter
        // prefix would accept a friendly answer as well.
        Assert.StartsWith("mail_answer_no", refusal.from_system);
    }

    private static CHANGE_GUILD_JOIN_TYPE_REQ Joining(GUILD_JOIN_TYPE type) => new() { join_type = (int)type };

    /// <summary>Into the guild that takes everybody in.</summary>
    private static async Task<ulong> Join(Player player)
    {
        var guilds = (await player.Ask<GET_GUILD_LIST_RES>(new GET_GUILD_LIST_REQ { num_page = 1 })).guilds!;
        ulong guild = guilds.Single(one => one.lang_code == "en").guild_uid;
        Assert.Equal(0, (await player.Ask<JOIN_GUILD_RES>(new JOIN_GUILD_REQ { guild_uid = guild })).err);
        return guild;
    }

    /// <summary>
    /// Two players wait through the same 72 hours: one without a guild, who should be invited, and
    /// one leading a guild that approves its members, to whom a lord should apply.
    /// </summary>
    [Fact]
    public async Task Within_three_days_a_guild_invites_and_a_lord_applies()
    {
        using var town = new TestServer(neighbours: true);
        using var player = await town.Enter("alone");
        using var leader = await town.Enter("leader");
        await leader.FoundGuild("Hopefuls", "HOP");
        Assert.Equal(0, (await leader.Ask<CHANGE_GUILD_JOIN_TYPE_RES>(Joining(GUILD_JOIN_TYPE.GUILD_JOIN_TYPE_APPROVE))).err);
        await Pass(town, 72);
        var guild = Assert.Single((await player.Ask<GET_GUILD_INVITATION_LIST_RES>(new GET_GUILD_INVITATION_LIST_REQ { num_page = 1 })).guilds!);
        // Looks at the last entry, so letters listed ahead of it do not disturb the check.
        Assert.StartsWith("mail_invited", (await Letters(player))[^1].from_system);
        Assert.Equal(0, (await player.Ask<ACCEPT_GUILD_INVITATION_RES>(new ACCEPT_GUILD_INVITATION_REQ { guild_uid = guild.guild_uid })).err);

        // Exactly one lord may have applied in three days, however many are without a guild.
        var applicant = Assert.Single((await leader.Ask<GET_MY_GUILD_JOIN_REQUEST_LIST_RES>(new GET_MY_GUILD_JOIN_REQUEST_LIST_REQ())).dominions!);
        Assert.Equal(0, (await leader.Ask<ACCEPT_MY_GUILD_JOIN_REQUEST_RES>(new ACCEPT_MY_GUILD_JOIN_REQUEST_REQ { dominion_uid = applicant.uid })).err);
        // The next one needs no word where everybody may join.
        Assert.Equal(0, (await leader.Ask<CHANGE_GUILD_JOIN_TYPE_RES>(Joining(GUILD_JOIN_TYPE.GUILD_JOIN_TYPE_JOIN))).err);
        await Pass(town, 72);
        // The leader and the accepted applicant make two, so a count of 3 or 4 means that one or
        // two more came in by themselves during the second three days.
        Assert.InRange((await leader.Ask<GET_MY_GUILD_RES>(new GET_MY_GUILD_REQ())).guild_members!.Count, 3, 4);
    }

    [Fact]
    public async Task Nobody_writes_about_an_invitation_that_was_answered()
    {
        using var town = new TestServer(neighbours: true);
        using var player = await town.Enter("quick");
        ulong guild = 0;
        // Steps of half a minute notice the invitation soon after it is made, before a letter
        // about it arrives. An empty list gives 0 and keeps the loop going.
        while (guild == 0)
        {
            await town.Pass(TimeSpan.FromSeconds(30));
            guild = (await player.Ask<GET_GUILD_INVITATION_LIST_RES>(new GET_GUILD_INVITATION_LIST_REQ { num_page = 1 })).guilds!.FirstOrDefault()?.guild_uid ?? 0;
        }
        Assert.Equal(0, (await player.Ask<ACCEPT_GUILD_INVITATION_RES>(new ACCEPT_GUILD_INVITATION_REQ { guild_uid = guild })).err);
        // Gives a letter time to arrive, so that the empty mailbox means something.
        await town.Pass(TimeSpan.FromMinutes(2));
        Assert.Empty(await Letters(player));
    }

    [Fact]
    public async Task However_much_a_player_says_and_does_no_line_comes_twice_in_a_week_and_silence_follows_him_out()
    {
        using var town = new TestServer(neighbours: true);
        // Not declared with using, because the player is disposed halfway and the variable then
        // takes a new session.
        var player = await town.Enter("alone");
        ulong uid = player.Session.uid, guild = await Join(player);
        ulong leader = (await player.Ask<GET_MY_GUILD_RES>(new GET_MY_GUILD_REQ())).my_guild!.leader_dominion!.uid;
        ulong[] channels = [guild, Continent.First.ChatChannel];
        // Every look at the log brings older lines again, and the set drops those repeats. Only
        // the part before the separator is kept, which is the key without its values. The same key
        // said at two different times stays as two entries, and that is what Assert.Distinct below
        // would catch.
        var heard = new HashSet<(ulong Time, string Line)>();
        async Task Listen()
        {
            foreach (ulong channel in channels)
            {
                var lines = (await player.Ask<GET_CHAT_LOG_RES>(new GET_CHAT_LOG_REQ { channel_uid = channel })).chats!;
                heard.UnionWith(lines.Where(line => line.from_dominion!.uid != uid).Select(line => (line.time, line.msg.Split('\u001f')[0])));
            }
        }
        // 84 steps of two hours make 168 hours, exactly one week.
        for (int step = 0; step < 7 * 12; step++)
        {
            foreach (ulong channel in channels) await player.Ask<CHAT_NOTI>(new CHAT_REQ { channel_uid = channel, msg = "Hello? \u001f" });
            // Each step gives the lords two reasons to speak besides the two greetings, far more
            // than they may use.
            await town.Server.Do(turn =>
            {
                var (castle, mate) = (turn.CastleOf(uid), turn.CastleOf(leader));
                turn.Raise(new GuildHelp.Helped(castle, mate));
                turn.Raise(new Buildings.Built(castle, new() { building_code = (uint)BuildingCode.Castle, level = 9 }));
            });
            await Pass(town, 2);
            await Listen();
        }
        Assert.InRange(heard.Count, 10, 7 * 12);
        // Groups the lines by day. A day without any line forms no group, so in practice only the
        // upper limit of 15 is tested here.
        Assert.All(heard.GroupBy(line => line.Time / Days.Length), day => Assert.InRange(day.Count(), 1, 15));
        // Compares keys alone, so the same sentence with another name in it counts as a
        // repetition.
        Assert.Distinct(heard.Select(line => line.Line));
        foreach (string matter in (string[])["say_reply", "say_thanks", "say_praise", "say_place"])
            Assert.Contains(heard, line => line.Line.StartsWith(matter, StringComparison.Ordinal));

        int before = heard.Count;
        player.Dispose();
        // The server notices the departure in its own time. This polls every 5 milliseconds of
        // real time until it has, or the silent week would begin with the player still counted as
        // present.
        for (bool isHere = true; isHere; await Task.Delay(5)) await town.Server.Do(turn => isHere = turn.IsPlaying(uid));
        await Pass(town, 7 * 24);
        player = await town.Enter("alone");
        await Listen();
        // The set still holds the lines from before, so the difference is what was said during the
        // week of absence.
        Assert.InRange(heard.Count - before, 0, 2);
        player.Dispose();
    }

    [Fact]
    public async Task A_first_hello_is_answered_whatever_lords_have_said_unasked_and_the_next_one_is_not()
    {
        using var town = new TestServer(neighbours: true);
        using var player = await town.Enter("alone");
        ulong channel = Continent.First.ChatChannel;
        async Task<int> Heard() => (await player.Ask<GET_CHAT_LOG_RES>(new GET_CHAT_LOG_REQ { channel_uid = channel })).chats!
            .Count(line => line.from_dominion!.uid != player.Session.uid);
        // Waits up to 600 minutes for a lord to speak unasked, and stops at the first line.
        for (int minute = 0; minute < 600 && await Heard() == 0; minute++) await town.Pass(TimeSpan.FromMinutes(1));
        Assert.Equal(1, await Heard());
        for (int hello = 0; hello < 2; hello++)
        {
            await player.Ask<CHAT_NOTI>(new CHAT_REQ { channel_uid = channel, msg = "Hello" });
            await town.Pass(TimeSpan.FromMinutes(5));
            // The same number is right both times: the first hello raises the count from 1 to 2,
            // and the second must leave it there.
            Assert.Equal(2, await Heard());
        }
    }

    [Fact]
    public async Task No_sentence_stands_on_the_board_twice_in_a_week()
    {
        using var town = new TestServer(neighbours: true);
        using var player = await town.Enter("alone");
        ulong guild = await Join(player);
        await Pass(town, 24);
        var posts = (await player.Ask<GET_GUILD_BOARD_RES>(new GET_GUILD_BOARD_REQ { guild_uid = guild })).chats!;
        // Uniqueness needs something to compare, hence more than three posts after a day.
        Assert.True(posts.Count > 3);
        Assert.Distinct(posts.Select(post => post.msg));
    }

    [Fact]
    public async Task Lords_come_and_go_while_one_watches()
    {
        using var town = new TestServer(neighbours: true);
        using var player = await town.Enter("alone");
        await Join(player);
        var members = (await player.Ask<GET_MY_GUILD_MEMBERS_RES>(new GET_MY_GUILD_MEMBERS_REQ())).guild_members!;
        // Taken before time passes, as the starting point for the notices. Each one must reverse
        // the state last known for that lord, so a notice that repeats the current state fails.
        var there = members.ToDictionary(one => one.brief_info!.uid, one => one.online);
        await Pass(town, 3);
        for (int i = 0; i < 4; i++)
        {
            var news = await player.WaitFor<UPDATE_GUILDMEMBER_ONOFF_NOTI>();
            Assert.NotEqual(there[news.dominion_uid], news.online);
            there[news.dominion_uid] = news.online;
        }
    }
}
