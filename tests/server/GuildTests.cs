/*
 * Checks who may found, join, lead and leave a guild, and how invitations, applications and help
 * are counted. Each test runs several players against a TestServer of its own and tells them apart
 * by their sign-in names. The steps build on one another: a refusal is mostly tried on the very
 * state that the next success changes, so moving a line can change the error that comes back.
 * Where a request would be a detour, Server.Do sets the state inside a turn. Small local functions
 * wrap a request and return only what is compared.
 */
namespace Tests.ServerSide;

public class GuildTests
{
    [Fact]
    public async Task A_guild_is_founded_joined_and_led_by_those_who_may()
    {
        using var town = new TestServer();
        using var leader = await town.Enter("leader");
        using var second = await town.Enter("second");
        using var third = await town.Enter("third");
        ulong guild = await leader.FoundGuild("Ravens", "RAV");
        // Name and tag are both free, so the refusal can only come from his being in a guild
        // already.
        Assert.Equal((int)ERRCODE.FAIL_ALREADY_IN_GUILD, (await leader.Ask<CREATE_GUILD_RES>(Player.Founding("Others", "OTH"))).err);
        (string, string, ERRCODE)[] refused =
        [
            ("ravens", "OTH", ERRCODE.FAIL_DUPLICATED_GUILD_NAME), ("Others", "rav", ERRCODE.FAIL_DUPLICATED_GUILD_TAG),
            ("No", "OTH", ERRCODE.FAIL_GUILD_NAME_LENGTH), ("Others", "OTHER", ERRCODE.FAIL_GUILD_TAG_LENGTH),
            ("[Others]", "OTH", ERRCODE.FAIL_GUILD_NAME_INVALID_CHARACTER), ("Others", "O-H", ERRCODE.FAIL_GUILD_TAG_INVALID_CHARACTER),
            // Nobody sees that there is a letter more.
            ("Others\U000E0021", "OTH", ERRCODE.FAIL_GUILD_NAME_INVALID_CHARACTER),
        ];
        // Each row breaks a single rule, which is why its code is certain: "ravens" and "rav"
        // differ from the taken ones only in case, "No" is too short and "OTHER" too long. None of
        // them may succeed, because the second player must still be without a guild when he joins
        // below.
        foreach (var (name, tag, code) in refused)
            Assert.Equal((int)code, (await second.Ask<CREATE_GUILD_RES>(Player.Founding(name, tag))).err);

        // His own name in other letters is free for the leader alone.
        foreach (var (player, code) in ((Player, ERRCODE)[])[(leader, ERRCODE.SUCCESS), (second, ERRCODE.FAIL_DUPLICATED_GUILD_NAME)])
            Assert.Equal((int)code, (await player.Ask<CHECK_VALID_GUILD_NAME_RES>(new CHECK_VALID_GUILD_NAME_REQ { guild_name = "RAVENS" })).err);

        // The flag is that of the language until the leader chooses another.
        async Task<string> Flag() => (await second.Ask<GET_GUILD_RES>(new GET_GUILD_REQ { guild_uid = guild })).guild!.nation_code;
        // The request names no guild, so it is the asker's own that is meant. That is why the
        // second player, who has none yet, gets FAIL_NO_GUILD.
        async Task<int> Fly(Player by, string nation) => (await by.Ask<CHANGE_GUILD_NATION_RES>(new CHANGE_GUILD_NATION_REQ { nation_code = nation })).err;
        Assert.Equal("en", await Flag());
        // The three calls run from left to right. Only the last one changes the flag, which the
        // next line then reads.
        Assert.Equal(((int)ERRCODE.FAIL_INVALID_PARAMETER, (int)ERRCODE.FAIL_NO_GUILD, 0),
            (await Fly(leader, "xx"), await Fly(second, "ja"), await Fly(leader, "ja")));
        Assert.Equal("ja", await Flag());

        // The record comes before the answer, first by the message that closes no screen.
        var join = new JOIN_GUILD_REQ { guild_uid = guild };
        // The join is sent here, but it is the notice that is awaited; the answer to the same
        // request is collected two lines below. The count of 2 already includes the newcomer.
        Assert.Equal(2, (await second.Ask<UPDATE_MY_GUILD_NOTI>(join)).guild_info!.num_member);
        Assert.Equal(guild, (await second.WaitFor<UPDATE_GUILD_NOTI>()).guild!.guild_uid);
        Assert.Equal(guild, (await second.WaitFor<JOIN_GUILD_RES>()).my_guild!.guild_uid);
        // The same request once more finds him a member and is refused.
        Assert.Equal((int)ERRCODE.FAIL_ALREADY_IN_GUILD, (await second.Ask<JOIN_GUILD_RES>(join)).err);
        Assert.Equal(0, (await third.Ask<JOIN_GUILD_RES>(new JOIN_GUILD_REQ { guild_uid = guild })).err);
        // Seen through the eyes of another, the new member wears the guild's tag.
        var profile = await leader.Ask<GET_CASTLE_PROFILE_RES>(new GET_CASTLE_PROFILE_REQ { target_dominion_uid = second.Session.uid });
        Assert.Equal("RAV", profile.profile!.dominion_info!.guild_tag);

        // What the guild gives its members is part of the state sent on entering.
        Assert.NotEmpty((await second.Enter()).guild_bonus!);

        // Nobody decides about his equals or betters.
        async Task<int> Fire(Player by, Player whom) =>
            (await by.Ask<FIRE_GUILD_MEMBER_RES>(new FIRE_GUILD_MEMBER_REQ { dominion_uid = whom.Session.uid })).err;
        async Task<int> Raise(Player by, Player whom) =>
            (await by.Ask<CHANGE_MY_GUILD_RANK_UP_RES>(new CHANGE_MY_GUILD_RANK_UP_REQ { dominion_uid = whom.Session.uid })).err;
        // Second and third have both just joined and stand on the same rank, so neither may send
        // the other away. Nor may anyone at that rank raise himself.
        Assert.Equal((int)ERRCODE.FAIL_NO_GUILD_AUTH, await Fire(second, third));
        Assert.Equal((int)ERRCODE.FAIL_NO_GUILD_AUTH, await Raise(second, second));
        // A leader can neither walk out nor dismiss the guild while others are in it. He has to
        // hand it over or be the last one.
        Assert.Equal((int)ERRCODE.FAIL_CANNOT_LEAVE_GUILD_LEADER, (await leader.Ask<LEAVE_GUILD_RES>(new LEAVE_GUILD_REQ())).err);
        Assert.Equal((int)ERRCODE.FAIL_HAVE_MEMBERS, (await leader.Ask<DISMISS_GUILD_RES>(new DISMISS_GUILD_REQ())).err);
        // Each pass lifts the second player by one rank, and the last lifts him to Leader. There
        // can be only one, so the old leader drops to Officer in that same step, as the list below
        // shows.
        for (int rank = GuildRank.Lowest; rank < GuildRank.Leader; rank++) Assert.Equal(0, await Raise(leader, second));

        town.KillAndRestart();
        // The names of the variables follow the new roles: the ruler signs in as "second" and the
        // former leader as "leader". The older players still serve for their uids.
        using var ruler = await town.Enter("second");
        using var former = await town.Enter("leader");
        using var last = await town.Enter("third");
        var members = (await ruler.Ask<GET_MY_GUILD_RES>(new GET_MY_GUILD_REQ())).guild_members!;
        // The list is not sorted by rank, for the Officer stands before the Leader. It also shows
        // that the ranks outlast the restart.
        Assert.Equal([(leader.Session.uid, GuildRank.Officer), (second.Session.uid, GuildRank.Leader), (third.Session.uid, GuildRank.Lowest)],
            members.Select(member => (member.brief_info!.uid, member.rank)));
        // An Officer may not touch the Leader, but he may dismiss a member of the lowest rank.
        Assert.Equal((int)ERRCODE.FAIL_NO_GUILD_AUTH, await Fire(former, ruler));
        Assert.Equal(0, await Fire(former, last));
        // The dismissed player is told by a notice with the type FINISH, and from then on he
        // counts as having no guild.
        Assert.Equal((int)NOTI_TYPE.NOTI_TYPE_FINISH, (await last.WaitFor<UPDATE_GUILD_NOTI>()).noti_type);
        Assert.Equal((int)ERRCODE.FAIL_NO_GUILD, (await last.Ask<GET_MY_GUILD_MEMBERS_RES>(new GET_MY_GUILD_MEMBERS_REQ())).err);
        // Now that he leads no longer, he is free to go. This leaves the ruler alone, without
        // which the dismissal below would be refused for having members.
        Assert.Equal(0, (await former.Ask<LEAVE_GUILD_RES>(new LEAVE_GUILD_REQ())).err);
        GET_RANKING_REQ ranking = new() { type = (int)RANKING_TYPE.RANKING_TYPE_GUILD };
        // The guild is in the ranking even with a single member, so the empty list after the
        // dismissal means that it was taken out.
        Assert.Single((await former.Ask<GET_RANKING_RES>(ranking)).rankings!);
        Assert.Equal(0, (await ruler.Ask<DISMISS_GUILD_RES>(new DISMISS_GUILD_REQ())).err);
        Assert.Empty((await former.Ask<GET_RANKING_RES>(ranking)).rankings!);
        Assert.Empty((await ruler.Ask<GET_GUILD_LIST_RES>(new GET_GUILD_LIST_REQ { num_page = 1 })).guilds!);
        // A uid remembered from earlier leads nowhere once the guild is dismissed.
        Assert.Equal((int)ERRCODE.FAIL_NO_GUILD, (await former.Ask<JOIN_GUILD_RES>(new JOIN_GUILD_REQ { guild_uid = guild })).err);
    }

    [Fact]
    public async Task No_two_guilds_share_a_name_or_a_tag_in_any_alphabet()
    {
        using var town = new TestServer();
        using var host = await town.Enter("host");
        using var guest = await town.Enter("guest");
        await host.FoundGuild("Волки", "ВЛК");
        // In each row one half is free and the other differs from the taken one only in case, here
        // in Cyrillic letters. A comparison that knew only the Latin alphabet would let both pass.
        foreach (var (name, tag, refusal) in ((string, string, ERRCODE)[])[("волки", "WLF", ERRCODE.FAIL_DUPLICATED_GUILD_NAME),
            ("Wolves", "влк", ERRCODE.FAIL_DUPLICATED_GUILD_TAG)])
            Assert.Equal((int)refusal, (await guest.Ask<CREATE_GUILD_RES>(Player.Founding(name, tag))).err);
        // Its own leader may write it another way.
        Assert.Equal(0, (await host.Ask<CHECK_VALID_GUILD_NAME_RES>(new CHECK_VALID_GUILD_NAME_REQ { guild_name = "ВОЛКИ" })).err);
    }

    [Fact]
    public async Task Invitations_and_applications_wait_for_an_answer_and_count_once()
    {
        using var town = new TestServer();
        using var leader = await town.Enter("leader");
        using var guest = await town.Enter("guest");
        using var applicant = await town.Enter("applicant");
        ulong guild = await leader.FoundGuild("Ravens", "RAV");
        // The same request is sent three times: without an invitation, with one, and after it has
        // been used.
        var accept = new ACCEPT_GUILD_INVITATION_REQ { guild_uid = guild };
        Assert.Equal((int)ERRCODE.FAIL_NO_INVITATION, (await guest.Ask<ACCEPT_GUILD_INVITATION_RES>(accept)).err);

        var found = (await leader.Ask<SEARCH_DOMINION_FOR_INVITE_RES>(new SEARCH_DOMINION_FOR_INVITE_REQ())).dominions!;
        // The search offers those who are in no guild, so the leader himself is missing. The uids
        // are sorted to be independent of the order of the answer; the guest came first and has
        // the lower one.
        Assert.Equal([guest.Session.uid, applicant.Session.uid], found.Select(card => card.uid).Order());
        var invite = new INVITE_FROM_GUILD_REQ { dominion_uid = guest.Session.uid };
        Assert.Equal(0, (await leader.Ask<INVITE_FROM_GUILD_RES>(invite)).err);
        Assert.Equal((int)ERRCODE.FAIL_ALREADY_INVITE, (await leader.Ask<INVITE_FROM_GUILD_RES>(invite)).err);
        // num[4] counts the invitations waiting for him. Asking twice has left him with one.
        Assert.Equal(1, (await guest.WaitFor<UPDATE_MY_GUILD_NOTI>()).num[4]);
        Assert.Equal("Ravens", (await guest.Ask<GET_GUILD_INVITATION_LIST_RES>(new GET_GUILD_INVITATION_LIST_REQ { num_page = 1 })).guilds!.Single().name);
        Assert.Equal(0, (await guest.Ask<ACCEPT_GUILD_INVITATION_RES>(accept)).err);
        // He is a member by now, yet the error speaks of the invitation: it was used up by the
        // first acceptance and is looked for before his membership.
        Assert.Equal((int)ERRCODE.FAIL_NO_INVITATION, (await guest.Ask<ACCEPT_GUILD_INVITATION_RES>(accept)).err);

        // From here on JOIN_GUILD_REQ no longer makes a member but leaves an application behind.
        await town.Server.Do(turn => Server.Guilds.Of(turn.CastleOf(leader.Session.uid), turn)!.JoinType = (int)GUILD_JOIN_TYPE.GUILD_JOIN_TYPE_APPROVE);
        var apply = new JOIN_GUILD_REQ { guild_uid = guild };
        Assert.Equal(0, (await applicant.Ask<JOIN_GUILD_RES>(apply)).err);
        Assert.Equal((int)ERRCODE.FAIL_ALREADY_JOIN_REQUEST, (await applicant.Ask<JOIN_GUILD_RES>(apply)).err);
        // The 0 he got for applying does not mean that he is in: his guild's uid is still 0.
        Assert.Equal(0UL, (await applicant.Ask<GET_MY_GUILD_RES>(new GET_MY_GUILD_REQ())).my_guild!.guild_uid);
        // The guest is an ordinary member and may not decide about applications. The refusal
        // leaves this one waiting for the leader.
        Assert.Equal((int)ERRCODE.FAIL_NO_GUILD_AUTH, (await guest.Ask<ACCEPT_MY_GUILD_JOIN_REQUEST_RES>(Accept())).err);
        Assert.Equal(applicant.Session.uid,
            (await leader.Ask<GET_MY_GUILD_JOIN_REQUEST_LIST_RES>(new GET_MY_GUILD_JOIN_REQUEST_LIST_REQ())).dominions!.Single().uid);
        Assert.Equal(0, (await leader.Ask<ACCEPT_MY_GUILD_JOIN_REQUEST_RES>(Accept())).err);
        // The applicant did not ask again; the notice tells him that he has been taken in.
        Assert.Equal(guild, (await applicant.WaitFor<UPDATE_GUILD_NOTI>()).guild!.guild_uid);
        // An application is answered once and then gone.
        Assert.Equal((int)ERRCODE.FAIL_NO_JOIN_REQUEST, (await leader.Ask<ACCEPT_MY_GUILD_JOIN_REQUEST_RES>(Accept())).err);

        ACCEPT_MY_GUILD_JOIN_REQUEST_REQ Accept() => new() { dominion_uid = applicant.Session.uid };
    }

    [Fact]
    public async Task Each_member_takes_time_off_a_task_once()
    {
        using var town = new TestServer();
        using var leader = await town.Enter("leader");
        using var helper = await town.Enter("helper");
        using var stranger = await town.Enter("stranger");
        ulong guild = await leader.FoundGuild("Ravens", "RAV");
        await helper.Ask<JOIN_GUILD_RES>(new JOIN_GUILD_REQ { guild_uid = guild });
        // The task is put in by hand and then announced with Started, as adding it to the list
        // alone tells nobody. Its length of 20000 makes the effect of one help easy to read.
        await town.Server.Do(turn =>
        {
            var task = new TASK_INFO
            {
                task_uid = turn.NewUid(), task_type = (int)TASK_TYPE.TASK_TYPE_RESEARCH, task_total_time = 20000,
                task_finish_time = turn.Now + 20000, resources = new()
            };
            turn.CastleOf(leader.Session.uid).Tasks.Add(task);
            turn.Raise(new Server.Tasks.Started(turn.CastleOf(leader.Session.uid), task));
        });

        var asked = (await helper.WaitFor<UPDATE_HELP_NOTI>()).help!;
        Assert.Equal((leader.Session.uid, 0), (asked.dominion_uid, asked.num_help));
        // num[0] counts the tasks that still wait for this player's help.
        Assert.Equal(1, (await helper.Enter()).num_guild!.num[0]);
        HELP_REQ Help() => new() { task_uid = asked.task!.task_uid };
        Assert.Equal((int)ERRCODE.FAIL_NO_GUILD, (await stranger.Ask<HELP_RES>(Help())).err);
        // The owner cannot help himself; for him there is nothing to help with.
        Assert.Equal((int)ERRCODE.FAIL_NO_HELP, (await leader.Ask<HELP_RES>(Help())).err);
        Assert.Equal(1, (await helper.Ask<HELP_RES>(Help())).help!.num_help);
        Assert.Equal((int)ERRCODE.FAIL_ALREADY_HELPED, (await helper.Ask<HELP_RES>(Help())).err);
        // Helping with everything succeeds even when nothing is left to do, and it must not count
        // the same task again.
        Assert.Equal(0, (await helper.Ask<HELP_ALL_RES>(new HELP_ALL_REQ())).err);
        // One help has taken 200 off, a hundredth of 20000. Had HELP_ALL_REQ counted too, it would
        // be 400.
        Assert.Equal(asked.task!.task_finish_time - 200, (await leader.Enter()).tasks!.Single().task_finish_time);

        // Who goes out and comes back has helped all the same.
        await helper.Ask<LEAVE_GUILD_RES>(new LEAVE_GUILD_REQ());
        await helper.Ask<JOIN_GUILD_RES>(new JOIN_GUILD_REQ { guild_uid = guild });
        Assert.Equal((int)ERRCODE.FAIL_ALREADY_HELPED, (await helper.Ask<HELP_RES>(Help())).err);
        // What he has helped with is not offered to him again, while the owner still sees his own
        // task with its one helper.
        Assert.Empty((await helper.Ask<GET_MY_GUILD_HELP_LIST_RES>(new GET_MY_GUILD_HELP_LIST_REQ())).helps!);
        Assert.Equal(1, (await leader.Ask<GET_MY_GUILD_HELP_LIST_RES>(new GET_MY_GUILD_HELP_LIST_REQ())).helps!.Single().num_help);
    }
}
