/*
 * Plays guild life between a signed-in player and the lords run by the server: joining, help,
 * ranks, gifts, invitations and rallies. Each test builds its own TestServer with neighbours
 * switched on, so nothing carries over from one test to the next. The player acts through protocol
 * requests whose err must be 0, the test lets game time pass, and further requests show what the
 * lords have done meanwhile. Where a request would be too slow a way to a situation, Server.Do
 * changes the castle inside a turn and, if needed, raises the matching event by hand.
 */
namespace Tests.ServerSide;

/// <summary>A guild for somebody who plays alone.</summary>
public class NeighbourGuildTests
{
    [Fact]
    public async Task A_lone_player_is_taken_in_helped_greeted_and_given_presents()
    {
        using var town = new TestServer(neighbours: true);
        using var player = await town.Enter("alone");
        // Advances in single minutes, so Pass(240) is 240 separate calls and not one jump of four
        // hours.
        async Task Pass(int minutes)
        {
            for (int i = 0; i < minutes; i++) await town.Pass(TimeSpan.FromMinutes(1));
        }

        var guilds = (await player.Ask<GET_GUILD_LIST_RES>(new GET_GUILD_LIST_REQ { num_page = 1 })).guilds!;
        // Counts languages and not guilds; the Single calls by language rest on there being one
        // guild for each.
        Assert.Equal(9, guilds.Select(guild => guild.lang_code).Distinct().Count());
        ulong german = guilds.Single(guild => guild.lang_code == "de").guild_uid;
        // This one wants to be asked.
        Assert.Equal(0, (await player.Ask<JOIN_GUILD_RES>(new JOIN_GUILD_REQ { guild_uid = german })).err);
        // An err of 0 only says that the application was taken. The uid 0 stands for no guild, and
        // membership shows only after the two minutes below.
        Assert.Equal(0UL, (await player.Ask<GET_MY_GUILD_RES>(new GET_MY_GUILD_REQ())).my_guild!.guild_uid);
        await Pass(2);
        Assert.Equal(german, (await player.Ask<GET_MY_GUILD_RES>(new GET_MY_GUILD_REQ())).my_guild!.guild_uid);

        // The research goes straight into the castle, so its Started event has to be raised by
        // hand. It lasts 86400 seconds, or 1440 minutes, of which the test lets 240 pass. Tasks[0]
        // is the new task only while the list was empty before.
        await town.Server.Do(turn =>
        {
            var castle = turn.CastleOf(player.Session.uid);
            castle.Tasks.Add(new()
            {
                task_uid = turn.NewUid(), task_type = (int)TASK_TYPE.TASK_TYPE_RESEARCH, task_total_time = 86400,
                task_finish_time = turn.Now + 86400, resources = new()
            });
            turn.Raise(new Server.Tasks.Started(castle, castle.Tasks[0]));
        });
        await Pass(240);
        var helps = (await player.Ask<GET_MY_GUILD_HELP_LIST_RES>(new GET_MY_GUILD_HELP_LIST_REQ())).helps!;
        // The list holds the player's own request, helped by exactly four, and the next check
        // wants at least one request from somebody else.
        Assert.Equal(4, helps.Single(help => help.dominion_uid == player.Session.uid).num_help);
        Assert.Contains(helps, help => help.dominion_uid != player.Session.uid);
        // Whoever is useful rises.
        await town.Server.Do(turn => turn.CastleOf(player.Session.uid).Daily.GuildPoints = 100);
        // No event goes with the points, so the promotion to rank 2 has to come from the passing
        // of time.
        await Pass(15);
        Assert.Equal(2, (await player.Ask<GET_MY_GUILD_RES>(new GET_MY_GUILD_REQ())).guild_members!.Single(member =>
            member.brief_info!.uid == player.Session.uid).rank);
        Assert.NotEmpty((await player.Ask<GET_GUILD_GIFT_LIST_RES>(new GET_GUILD_GIFT_LIST_REQ { num_gift = 20 })).guild_gifts!);
        var posts = (await player.Ask<GET_GUILD_BOARD_RES>(new GET_GUILD_BOARD_REQ { guild_uid = german })).chats!;
        Assert.Contains(posts, post => post.msg.Contains("Willkommen"));
        // By now 2 + 240 + 15 = 257 minutes have passed, enough for some posts but not for a
        // flood.
        Assert.InRange(posts.Count, 3, 12);
    }

    /// <summary>
    /// The application to the German guild is still open when the English one takes the player in.
    /// The first two minutes let it be dealt with while he belongs elsewhere. After he leaves, a
    /// second application must count as a new one and be accepted, whatever became of the first.
    /// </summary>
    [Fact]
    public async Task Whoever_found_another_guild_before_his_application_was_read_can_ask_again()
    {
        using var town = new TestServer(neighbours: true);
        using var player = await town.Enter("impatient");
        var guilds = (await player.Ask<GET_GUILD_LIST_RES>(new GET_GUILD_LIST_REQ { num_page = 1 })).guilds!;
        async Task Join(string language)
        {
            ulong guild = guilds.Single(one => one.lang_code == language).guild_uid;
            Assert.Equal(0, (await player.Ask<JOIN_GUILD_RES>(new JOIN_GUILD_REQ { guild_uid = guild })).err);
        }
        // The German one wants to be asked, the English one takes everybody in.
        await Join("de");
        await Join("en");
        await town.Pass(TimeSpan.FromMinutes(2));
        Assert.Equal(0, (await player.Ask<LEAVE_GUILD_RES>(new LEAVE_GUILD_REQ())).err);
        await Join("de");
        await town.Pass(TimeSpan.FromMinutes(2));
        Assert.Equal("de", (await player.Ask<GET_MY_GUILD_RES>(new GET_MY_GUILD_REQ())).my_guild!.lang_code);
    }

    [Fact]
    public async Task Guilds_have_members_on_the_second_continent_as_soon_as_somebody_lives_there()
    {
        using var town = new TestServer(neighbours: true);
        using var player = await town.Enter("settler");
        // The teleport item is put into the castle by hand before the request that moves him to
        // continent 2.
        await town.Server.Do(turn =>
            turn.CastleOf(player.Session.uid).Items.Add(new() { item_uid = 1, item_code = ItemCode.IntercontinentalTeleport, item_amount = 1 }));
        Assert.Equal(0, (await player.Ask<TELEPORT_INTERCONTINENTAL_RES>(new TELEPORT_INTERCONTINENTAL_REQ { continentCode = 2 })).err);
        // Keyed by castle, because the four views may show the same one twice; writing through the
        // indexer then counts it once. The value is the guild's uid, or 0 for a lord without one.
        var lords = new Dictionary<ulong, ulong>();
        foreach (var (x, y) in ((int, int)[])[(240, 480), (272, 480), (240, 544), (272, 544)])
        {
            var field = await player.Ask<GET_FIELD_RES>(new GET_FIELD_REQ { location = new() { empire_code = 2, tile_x = x, tile_y = y } });
            foreach (var one in field.field_objects!)
                if (one.object_code == FieldObjectCode.Castle) lords[one.field_object_uid] = one.occupy_dominion_info!.guild_uid;
        }
        var guilds = lords.Values.Where(static guild => guild != 0).ToLookup(static guild => guild);
        // Nine guilds of six members each make 54 castles; lords without a guild were filtered out
        // and may be there in any number.
        Assert.Equal(9, guilds.Count);
        Assert.All(guilds, static members => Assert.Equal(6, members.Count()));
    }

    [Fact]
    public async Task A_lord_without_a_guild_follows_a_leader_who_is_not_much_weaker()
    {
        using var town = new TestServer(neighbours: true);
        using var player = await town.Enter("leader");
        ulong guild = await player.FoundGuild("Hopefuls", "HOP");
        var free = (await player.Ask<SEARCH_DOMINION_FOR_INVITE_RES>(new SEARCH_DOMINION_FOR_INVITE_REQ())).dominions!;
        // Makes sure that somebody weak enough was invited, or the comparison below would prove
        // little.
        Assert.Contains(free, lord => lord.level <= 6);
        foreach (var lord in free) Assert.Equal(0, (await player.Ask<INVITE_FROM_GUILD_RES>(new INVITE_FROM_GUILD_REQ { dominion_uid = lord.uid })).err);
        await town.Pass(TimeSpan.FromMinutes(3));
        var members = (await player.Ask<GET_MY_GUILD_RES>(new GET_MY_GUILD_REQ())).guild_members!;
        // Membership must match exactly, with the leader himself included. If lords of levels 3, 6
        // and 7 were invited, the first two join and the guild has three members. Both sides are
        // sorted, so the order of the answers does not matter.
        Assert.Equal(free.Where(lord => lord.level <= 6).Select(lord => lord.uid).Append(player.Session.uid).Order(),
            members.Select(member => member.brief_info!.uid).Order());
    }

    [Fact]
    public async Task Lords_march_with_the_rally_of_a_guild_mate()
    {
        using var town = new TestServer(neighbours: true);
        using var player = await town.Enter("caller");
        ulong guild = (await player.Ask<GET_GUILD_LIST_RES>(new GET_GUILD_LIST_REQ { num_page = 1 })).guilds!.Single(one => one.lang_code == "en").guild_uid;
        Assert.Equal(0, (await player.Ask<JOIN_GUILD_RES>(new JOIN_GUILD_REQ { guild_uid = guild })).err);
        // Any castle in the player's view will do as a target, except his own and those of his
        // guild, which he has just joined.
        var target = (await player.Ask<GET_FIELD_RES>(new GET_FIELD_REQ { location = (await player.Enter()).location })).field_objects!
            .First(one => one.object_code == FieldObjectCode.Castle && one.occupy_dominion_info!.uid != player.Session.uid
                && one.occupy_dominion_info.guild_uid != guild).location!;
        // Sets all buildings to level 15 and gives 500 soldiers, of whom 100 go into the rally.
        await town.Server.Do(turn =>
        {
            var castle = turn.CastleOf(player.Session.uid);
            foreach (var building in castle.Buildings) building.level = 15;
            castle.Arm(500);
        });
        Assert.Equal(0, (await player.Ask<START_RALLY_RES>(new START_RALLY_REQ
        {
            rally_time_type = 1, target = target, march_type = (int)MARCH_TYPE.MARCH_TYPE_ATTACK, troops = [new() { troop_code = 50100101, amount = 100 }],
        })).err);
        await town.Pass(TimeSpan.FromMinutes(5));
        var rally = (await player.Ask<GET_GUILD_WAR_LIST_RES>(new GET_GUILD_WAR_LIST_REQ())).guild_wars!.Single().start_rallies!.Single();
        Assert.InRange(rally.marches!.Count, 2, 4);
        // The first of them has told the guild that he is on his way.
        var said = Assert.Single((await player.Ask<GET_CHAT_LOG_RES>(new GET_CHAT_LOG_REQ { channel_uid = guild })).chats!);
        // Assert.Single has already shown that one line was said, however many lords march.
        Assert.StartsWith("say_join", said.msg);
        // Ties the words to the deed: the speaker must own one of the marches in this rally.
        Assert.Contains(said.from_dominion!.uid, rally.marches!.Select(march => march.start_dominion_info!.uid));
    }
}
