/*
 * Shows the guild panels to a lord without a guild, to a member and to a leader. Without, Own and
 * Other open the right panel, and the page's action then taps tabs and hands over server answers
 * through SampleGame.Receive. The answers are made by the builders at the end, which share Lord,
 * Guild, Place and Now so that names, counts and strengths agree from one screen to the next.
 * Preparation changes the player's data, and the panels read it later, so what a page shows
 * depends on both.
 */
using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;
using static Tavrin.Packet.MARCH_STATE;
using static Tavrin.Packet.RALLY_STATE;

namespace Gallery;

/// <summary>The guild's screens, full, and as a new guild or a lone lord sees them.</summary>
public sealed class GuildPages : IPageSet
{
    public IEnumerable<IPage> Pages =>
    [
        Without("guild_find", r => SampleGame.Receive(new GET_GUILD_LIST_RES { num_page = 1, guilds = [.. Cards()] })),
        Without("guild_find_none", r =>
        {
            // The search is typed first, so that the empty list arrives as its result.
            r.Type("_inputSearch", "Dragons");
            SampleGame.Receive(new GET_GUILD_LIST_RES { num_page = 1, guilds = [] });
        }),
        Without("guild_invitations", Go(() => new GET_GUILD_INVITATION_LIST_RES { num_page = 1, guilds = [.. Cards().Skip(1).Take(3)] }, "TAB_REQUEST")),
        Without("guild_create", r => { r.Tap("TAB_CREATEGUILD"); r.Step(5); Found(r); }),
        Without("guild_create_language", r => { r.Tap("TAB_CREATEGUILD"); r.Step(5); Found(r); r.Step(40); r.Tap("choose"); }),
        Without("guild_create_flag", r => { r.Tap("TAB_CREATEGUILD"); r.Step(5); Found(r); r.Step(40); r.Tap("mark"); }),
        Without("guild_create_emblem", r => { r.Tap("TAB_CREATEGUILD"); r.Step(5); Found(r); r.Step(40); r.Tap("emblem"); }),
        new GamePage("guild_other", "dominion", r => Other(r)),
        new GamePage("guild_other_members", "dominion", r =>
        {
            // The members start with lord 1, which leaves the player out. Rank goes by position
            // and not by lord, so lord 1 comes first with rank 5, in keeping with the leader that
            // Other sets.
            Other(r);
            r.Tap("TAB_MEMBER");
            SampleGame.Receive(new GET_GUILD_MEMBERS_RES { guild_members = [.. Members(SampleLords.Count - 1, 1)] });
        }),
        Own("guild_profile"),
        Own("guild_profile_member", null, me => me.mMyGuild.leader_dominion = Lord(1)),
        Own("guild_board", Go(() => new GET_GUILD_BOARD_RES { chats = [.. Posts()] }, "TAB_BOARD")),
        Own("guild_board_empty", Go(() => new GET_GUILD_BOARD_RES { chats = [] }, "TAB_BOARD")),
        Own("guild_store", r => r.Tap("TAB_STORE"), me => me.mMyDominion!.guild_point = 410),
        Own("guild_gifts", Go(() => new GET_GUILD_GIFT_LIST_RES { guild_gifts = [.. Gifts()] }, "TAB_GIFT")),
        Own("guild_gifts_none", Go(() => new GET_GUILD_GIFT_LIST_RES { guild_gifts = [] }, "TAB_GIFT"), me => me.mNumGuildInfo.num[2] = 0),
        Own("guild_research", r => r.Tap("TAB_RESEARCH")),
        Own("guild_war", War),
        Own("guild_war_none", r => r.Tap("TAB_WAR"), me => me.mNumGuildInfo.num[3] = 0),
        Own("guild_war_join", r => { SampleGame.GrantAbilities(); War(r); r.Step(10); r.Tap("_goJoinRally"); }, me =>
        {
            // Own has already set the guild when this runs. It is held over the call to Grow and
            // put back afterwards, together with the location, so that the page still shows the
            // guild of the others.
            var guild = me.mMyGuild;
            Marches.Grow(me);
            (me.mMyGuild, me.mMylocation) = (guild, Place(0));
        }),
        Own("guild_war_details", r => { War(r); r.Step(10); r.Tap("_btnInfomation"); }),
        Own("guild_help", Go(() => new GET_MY_GUILD_HELP_LIST_RES { helps = [.. Helps()] }, "TAB_HELP")),
        Own("guild_help_none", Go(() => new GET_MY_GUILD_HELP_LIST_RES { helps = [] }, "TAB_HELP")),
        Own("guild_members", r => ShowMembers(r, SampleLords.Count)),
        Own("guild_members_full", r =>
        {
            // Fifty is also the max_member of Guild, so the list is as long as a guild can get.
            ShowMembers(r, 50);
            // The rows need to be there before the list is turned. The fourteen turns add up to
            // -14.35.
            r.Step(10);
            // To the top of a row.
            for (int i = 0; i < 14; i++) r.Turn(new(1200, 540), -1.025f);
        }),
        Own("guild_member", r =>
        {
            ShowMembers(r, SampleLords.Count);
            r.Step(10);
            // Taps the last button inside the fifth member's row. Fewer than five rows, or a row
            // without buttons, would end the page with an exception.
            r.Tap(r.Stage.FindAll<UIGuildMember>().ElementAt(4).Node.GetAllInChildren<UIButton>()[^1].Node);
        }),
        Own("guild_manage", r => r.Tap("TAB_MANAGEMENT")),
        Own("guild_manage_member", r => r.Tap("TAB_MANAGEMENT"), me => (me.mUID, me.mNumGuildInfo.num[1]) = (2, 0)),
        Own("guild_invite", Go(() => new SEARCH_DOMINION_FOR_INVITE_RES { dominions = SampleLords.Strangers }, "TAB_MANAGEMENT", "_goInviteManage")),
        Own("guild_requests", Go(() => new GET_MY_GUILD_JOIN_REQUEST_LIST_RES { dominions = SampleLords.Strangers[..2] }, "TAB_MANAGEMENT",
            "_goRequestManage")),
        Own("guild_rights", r => { r.Tap("TAB_MANAGEMENT"); r.Tap("authority"); }),
        Own("guild_history", Go(() => new GET_GUILD_HISTORY_RES { histories = [.. History()] }, "TAB_MANAGEMENT", "history")),
        Own("guild_settings", r => { r.Tap("TAB_MANAGEMENT"); r.Tap("_goSettingManage"); r.Stage.Pointer.Position = default; }),
        Own("guild_rename", r =>
        {
            r.Tap("TAB_MANAGEMENT");
            r.Tap("_goSettingManage");
            r.Tap("change");
            // The window for the new name gets 20 steps to open before Name types into it.
            r.Step(20);
            Name(r, "_inputNew/_input", "Oakenhold");
        }),
        Own("guild_emblem", r => { r.Tap("TAB_MANAGEMENT"); r.Tap("_goSettingManage"); r.Tap("emblem"); r.Step(40); Change(r); }),
    ];

    /// <summary>Puts the charge beside the present one onto the shield.</summary>
    private static void Change(Robot r) =>
        r.Tap(r.Stage.FindAll<UIGuildEmblemCreate>().Where(static e => e.EmblemCode == "06").ElementAt(1).Node.GetAllInChildren<UIButton>()[0].Node);

    /// <summary>
    /// Read from the DataManager at each use and unsigned, so builders cast what they subtract to
    /// ulong; Members turns the time into a long instead.
    /// </summary>
    private static ulong Now => DataManager.instance!.GetDBTimestamp();

    /// <summary>Touches one thing after the other and gets the server's answer.</summary>
    private static Action<Robot> Go(Func<IProtocol> answer, params string[] touches) => r =>
    {
        // The answer comes as a function because it reads the clock and the player's data, which
        // must happen when the page runs and not when the list of pages is made. It is built after
        // the last tap, so the tab that shows it is already chosen.
        foreach (string one in touches) r.Tap(one);
        SampleGame.Receive(answer());
    };

    /// <summary>
    /// Go merely returns an action, and the call at the end runs it at once.
    /// </summary>
    private static void ShowMembers(Robot r, int count) => Go(() => new GET_MY_GUILD_MEMBERS_RES { guild_members = [.. Members(count)] }, "TAB_MEMBER")(r);

    /// <summary>
    /// Opens the panel for a lord without a guild, gives it 5 steps, acts, and leaves 40 steps for
    /// the outcome. The last count is 3 here, while Own sets it to 0.
    /// </summary>
    private static GamePage Without(string name, Action<Robot> act) => new(name, "dominion", r =>
    {
        PopUpManager.CreatePopUp("Panel_GuildWithout", true, 1);
        r.Step(5);
        act(r);
        r.Step(40);
    }, me => me.mNumGuildInfo.num[4] = 3);

    /// <summary>
    /// Prepares a player who leads the guild, opens the guild panel and answers it before the
    /// page's own action runs. A page without an action shows the panel as it opens.
    /// </summary>
    private static GamePage Own(string name, Action<Robot>? act = null, Action<DataManager>? prepare = null) => new(name, "dominion", r =>
    {
        PopUpManager.CreatePopUp("Panel_Guild", true, 1);
        r.Step(5);
        // Sends back the very guild that the preparation stored, so a leader changed by a page's
        // prepare reaches the panel as well.
        SampleGame.Receive(new GET_MY_GUILD_RES { my_guild = DataManager.instance!.mMyGuild, guild_members = [.. Members(SampleLords.Count)] });
        r.Step(5);
        act?.Invoke(r);
        r.Step(40);
    }, me =>
    {
        // The leader takes the player's own uid a few lines below, which makes the player the
        // leader unless prepare says otherwise.
        me.mMyGuild = Guild();
        me.mMylocation = Place(0);
        (me.mMyGuild.leader_dominion!.uid, me.mNumGuildInfo.num) = (me.mUID, [4, 2, 3, 1, 0]);
        // Runs last so that it can override the defaults. One page puts lord 1 in the leader's
        // place, another changes the player's uid to 2 while the leader keeps the old one, and
        // others set single counts to 0.
        prepare?.Invoke(me);
    });

    /// <summary>Fills in all that a new guild needs.</summary>
    private static void Found(Robot r)
    {
        // Name and tag each need their own answer from the server before the form goes on to the
        // language. Callers add another 40 steps before they tap further.
        Name(r, "_inputGuildName/_input", "GreyWolves");
        r.Type("_inputGuildTag/_input", "GRW");
        r.Step(40);
        SampleGame.Receive(new CHECK_VALID_GUILD_TAG_RES());
        r.Tap("choose");
        r.Step(40);
        // Picks the second language in the list, so the choice is seen to differ from the first
        // entry.
        r.Tap(r.Stage.FindAll<UIGuildLanguage>().ElementAt(1).Node);
        r.Tap("Panel_GuildLanguage(Clone)/ok");
    }

    /// <summary>Writes a name, and the server finds it good.</summary>
    private static void Name(Robot r, string input, string name)
    {
        // The answer is empty and does not look at the text, so whatever is typed counts as a good
        // name.
        r.Type(input, name);
        r.Step(40);
        SampleGame.Receive(new CHECK_VALID_GUILD_NAME_RES());
    }

    private static void Other(Robot r)
    {
        // Guild makes a new record at each call, so it can be changed here without touching the
        // player's. Count and power both drop by the player's share, to match the member list that
        // leaves him out.
        var guild = Guild();
        // The player is not among them.
        (guild.leader_dominion, guild.num_member, guild.power) = (Lord(1), guild.num_member - 1, guild.power - SampleLords.PowerOf(0));
        PopUpManager.CreatePopUp<Panel_GuildWithJoin>("Panel_GuildWithJoin", true, 2)!.SetDataGuild(guild);
        r.Step(20);
    }

    /// <summary>
    /// Opens the war tab and answers with four wars: two rallies still gathering, one on the march,
    /// and an attack on a member. Lords up to number 14 take part, so SampleLords has to reach that
    /// far.
    /// </summary>
    private static void War(Robot r)
    {
        // Each leader has an enemy of his own.
        static DOMINION_BRIEF_INFO Enemy(int leader)
        {
            // Leaders 0 to 3 would share one foe, but of these just 0 calls a rally here. Leader 4
            // gets stranger 6 and leader 5 stranger 7, so the list of strangers needs at least
            // eight entries.
            if (leader < 4) return SampleLords.Foe;
            var who = SampleLords.Strangers[leader + 2];
            // Copied into a new record so that guild 6 and its tag can be set without changing the
            // shared stranger.
            return new() { uid = who.uid, name = who.name, face_code = who.face_code, power = who.power, level = who.level, guild_uid = 6, guild_tag = "IRN" };
        }
        // The number of troops goes by the lord: lord 0 has 4 kinds, lord 1 has 6, lord 3 has 10.
        // Amounts run from 260 to 824 in a fixed pattern, so pictures repeat: for lord 1 and i =
        // 2, 17 % 13 is 4, which gives 448. With 300 gone and 900 to come, a quarter of the way is
        // done.
        MARCH_INFO March(int lord, MARCH_STATE state) => new()
        {
            march_uid = (ulong)lord + 1, start_dominion_info = Lord(lord), target_dominion_info = SampleLords.Foe, march_state = (int)state,
            last_update_datetime = Now - 300, end_datetime = Now + 900, start_loc = Place(lord), target_loc = Place(2),
            troops = [.. Enumerable.Range(0, 4 + lord % 4 * 2).Select(i =>
                new TROOP_INFO { troop_code = (uint)Common.MakeTroopCode(1 + i % 4, 1 + i / 4), amount = 260 + 47 * ((7 * lord + 5 * i) % 13) })],
        };
        // The target lies nine places beyond the leader's own: leader 0 starts from (200, 480) and
        // aims at (263, 399).
        RALLY_INFO Rally(int leader, RALLY_STATE state, params MARCH_INFO[] marches) => new()
        {
            rally_uid = (ulong)leader + 1, rally_state = (int)state, start_dominion_info = Lord(leader), target_dominion_info = Enemy(leader),
            start_loc = Place(leader), target_loc = Place(leader + 9), last_update_datetime = Now - 500, march_datetime = Now + 1300, end_datetime = Now + 400,
            marches = [.. marches],
        };
        // Only on one's own continent can one join.
        DataManager.instance!.mMylocation ??= Place(0);
        // The location has to be known before the tab opens, as the panel decides from it who can
        // join.
        r.Tap("TAB_WAR");
        SampleGame.Receive(new GET_GUILD_WAR_LIST_RES
        {
            guild_wars =
            [
                new()
                {
                    // The leader's own march comes first in each rally. In the two that still
                    // gather, the last march is on its way and the others have arrived.
                    start_rallies = [Rally(0, RALLY_STATE_RALLY, March(0, MARCH_STATE_IN_RALLY),
                        March(1, MARCH_STATE_IN_RALLY), March(3, MARCH_STATE_IN_RALLY), March(14, MARCH_STATE_IN_RALLY),
                        March(12, MARCH_STATE_TO_RALLY))],
                },
                new() { start_rallies = [Rally(4, RALLY_STATE_RALLY, March(4, MARCH_STATE_IN_RALLY),
                    March(8, MARCH_STATE_IN_RALLY), March(6, MARCH_STATE_IN_RALLY), March(11, MARCH_STATE_TO_RALLY))] },
                new() { start_rallies = [Rally(5, RALLY_STATE_MARCH, March(5, MARCH_STATE_TO_TARGET),
                    March(2, MARCH_STATE_TO_TARGET), March(9, MARCH_STATE_TO_TARGET), March(10, MARCH_STATE_TO_TARGET), March(7, MARCH_STATE_TO_TARGET))] },
                new()
                {
                    guild_war_type = 1, start_marches = [March(1, MARCH_STATE_TO_TARGET)], defense_dominion_info = Lord(3),
                    station_troops = [new() { from_dominion_info = Lord(4), troops = [new() { troop_code = 50100101, amount = 900 }] }],
                },
            ],
        });
    }

    /// <summary>
    /// Spreads places along a slanting line: Place(2) is (214, 462).
    /// </summary>
    private static LOCATION_INFO Place(int i) => new() { empire_code = 1, tile_x = 200 + 7 * i, tile_y = 480 - 9 * i };

    /// <summary>All members together.</summary>
    private static ulong Strength => (ulong)Enumerable.Range(0, SampleLords.Count).Sum(static i => (long)SampleLords.PowerOf(i));

    /// <summary>
    /// Member count and power come from the same SampleLords that Members lists, so the profile and
    /// the member list agree. The record is new at each call, and Own and Other rely on that when
    /// they change it.
    /// </summary>
    private static GUILD_INFO Guild() => new()
    {
        guild_uid = 40, name = "Oakhearts", tag = "OAK", emblem_code = "030501", lang_code = "en",
        num_member = SampleLords.Count, max_member = 50, power = Strength, leader_dominion = Lord(0), join_type = (int)GUILD_JOIN_TYPE.GUILD_JOIN_TYPE_APPROVE,
        guild_desc = "We build slowly, help quickly and never leave a friend's wall alone. "
            + "Rallies on Saturday evenings; bring siege engines and something to eat.",
    };

    /// <summary>
    /// Builds lord i from the sample lords, with the guild number and tag that Guild has. Levels
    /// fall by one from 20, so lord 14 has level 6.
    /// </summary>
    private static DOMINION_BRIEF_INFO Lord(int i) => new()
    {
        uid = i == 0 ? 7 : (ulong)i, guild_uid = 40, guild_tag = "OAK", level = 20 - i,
        name = SampleLords.Of(i).Name, face_code = SampleLords.Of(i).Face, power = SampleLords.PowerOf(i),
    };

    /// <param name="first">Leads them; 0 is the player.</param>
    private static IEnumerable<GUILD_MEMBER_INFO> Members(int count, int first = 0) => Enumerable.Range(0, count).Select(i => new GUILD_MEMBER_INFO
    {
        brief_info = Lord(first + i), rank = i switch { 0 => 5, < 3 => 4, < 7 => 3, < 11 => 2, _ => 1 }, online = i % 3 == 0 ? 1 : 0,
        last_login_datetime = (long)Now - i * 7000,
    });

    /// <summary>0 joined, 2 called a rally, 3 joined one, 4 looked in, 5 was promoted.</summary>
    private static IEnumerable<GUILD_HISTORY_INFO> History() => new (int, int)[]
    {
        (6, 3), (3, 3), (0, 2), (5, 5), (14, 0), (8, 3), (1, 2), (4, 5), (13, 0), (2, 4), (9, 3), (3, 2), (12, 0), (7, 5), (11, 3), (0, 2),
    }.Select(static (what, i) => new GUILD_HISTORY_INFO { dominion = Lord(what.Item1), type = what.Item2, history_time = Now - (ulong)((i + 1) * i * 900) });

    /// <summary>
    /// Oakhearts takes its size and strength from the same source as Guild, so the card fits the
    /// profile. The other guilds shrink by four members a card, from 47 down to 11 for the last.
    /// </summary>
    private static IEnumerable<GUILD_BRIEF_INFO> Cards() =>
        new (string, string, string)[]
        {
            ("Wolfsrudel", "de", "080101"), ("푸른늑대", "ko", "100801"), ("暁の騎士団", "ja", "171206"), ("Oakhearts", "en", "030501"),
            ("Corbeaux", "fr", "030902"), ("Медведи", "ru", "140505"), ("Halcones", "es", "120603"), ("银龙骑士团", "sc", "191304"),
            ("長城守望者", "tc", "211005"), ("Ravensworn", "en", "050304"),
        }.Select((g, i) => new GUILD_BRIEF_INFO
        {
            guild_uid = (ulong)i + 1, name = g.Item1, lang_code = g.Item2, emblem_code = g.Item3,
            max_member = 50,
            num_member = g.Item1 == "Oakhearts" ? SampleLords.Count : 47 - 4 * i, power = g.Item1 == "Oakhearts" ? Strength : 15 * SampleLords.PowerOf(i + 1),
        });

    /// <summary>
    /// Times run from 40000 before now to 13000 before now, so the posts stand oldest first. More
    /// than five posts would make the cast value negative, so the step of 9000 has to shrink if
    /// many are added.
    /// </summary>
    private static IEnumerable<CHAT_INFO> Posts() => new (int, string)[]
    {
        (3, "Welcome, everybody!"), (1, "I have forty archers to spare until Sunday. If you need them, just call."),
        (0, "Thank you for last night. The wall still stands, and so does the cellar."),
        (2, "Who's coming to the Bone Lair? We march at eight, and we'll be home before the soup gets cold.\nBring siege engines.\nBring soup."),
    }.Select((p, i) => new CHAT_INFO { from_dominion = Lord(p.Item1), msg = p.Item2, time = Now - (ulong)(40000 - i * 9000) });

    /// <summary>
    /// Three cases take turns: gifts 0, 3 and 6 are open and still valid, 1, 4 and 7 have state 99,
    /// and 2 and 5 ran out 5 before now. The type alternates between 0 and 10 on its own, so both
    /// types meet different states.
    /// </summary>
    private static IEnumerable<GUILD_GIFT_INFO> Gifts() => Enumerable.Range(0, 8).Select(i => new GUILD_GIFT_INFO
    {
        guild_gift_uid = (ulong)i + 1, guild_gift_type = i % 2 * 10, chest_code = 10101098 + i, state = i % 3 == 1 ? 99 : 0,
        item_brief_info = new() { item_code = 10101013, item_amount = 4 }, expire_datetime = i % 3 == 2 ? Now - 5 : Now + 40000 + (ulong)i * 9000,
    });

    /// <summary>
    /// Nine requests for help with 0 to 8 of 10 helps given, so none is complete.
    /// </summary>
    private static IEnumerable<HELP_INFO> Helps()
    {
        // Tasks are reused in turn when there are fewer than nine. At least one is needed, as the
        // remainder by a length of 0 throws.
        var tasks = DataManager.instance!.mMyTasks.Values.ToArray();
        return Enumerable.Range(0, 9).Select(i => new HELP_INFO
        {
            help_uid = (ulong)i + 1, dominion_uid = i == 0 ? 7 : (ulong)i, task = tasks[i % tasks.Length], num_help = i, max_help = 10,
        });
    }
}
