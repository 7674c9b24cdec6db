/*
 * Builds the gallery pages that show the chat panel, each with its own tab and contents. Every
 * page goes through Screen, which passes two lambdas to GamePage: the one taking the DataManager
 * fills in relations and chat lines, and the one taking the robot opens the panel and runs the
 * page's fill. A fill taps a tab and then hands in server answers through SampleGame.Receive.
 * Berta, Rowan and the player are shared fields, so the same people turn up as friends, as writers
 * and in personal chats.
 */
using Engine;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>The chat by its tabs, with friends beside it.</summary>
public sealed class ChatPages : IPageSet
{
    private static readonly DOMINION_BRIEF_INFO s_berta =
        new() { uid = 21, name = "Berta", guild_uid = 2, guild_tag = "OAK", power = SampleLords.PowerOf("Berta"), face_code = 50200009 };
    private static readonly DOMINION_BRIEF_INFO s_rowan = new() { uid = 22, name = "Rowan", power = SampleLords.PowerOf("Rowan"), face_code = 50200016 };
    private static readonly DOMINION_BRIEF_INFO s_me = new() { uid = 7, name = SampleLords.Player, face_code = Rules.Town.LordFace };

    public IEnumerable<IPage> Pages =>
    [
        Screen("chat_continent", _ => { }),
        Screen("chat_line", r => { r.Tap(new System.Numerics.Vector2(732, 252)); }),
        Screen("chat_no_guild", r => r.Tap("TAB_GUILD")),
        Screen("chat_rooms", r =>
        {
            r.Tap("TAB_ROOM");
            // The first answer holds the rooms the player has joined, the second the rooms a
            // search found. The channel uids 1 to 4 are shared out between the two lists without
            // overlap, so no room is in both.
            SampleGame.Receive(new GET_JOIN_CHAT_ROOM_LIST_RES { chat_rooms = [Room(1, "Marsh hunters", 12), Room(4, "Oakwood kitchen", 8)] });
            SampleGame.Receive(new SEARCH_CHAT_ROOM_RES { chat_rooms = [Room(2, "Traders of Aurelon", 31), Room(3, "Quiet corner", 4, 1)] });
        }),
        Screen("chat_personal", r =>
        {
            r.Tap("TAB_PERSONAL");
            // The last updates lie 4000, 9000 and 90,000 before Now, so the list is handed over
            // with the newest first.
            SampleGame.Receive(new GET_PERSONAL_CHAT_LIST_RES
            {
                chat_personals =
                [
                    new() { channel_uid = 5, dominion_info = s_berta,
                        last_message = "Two hundred archers, no more.", last_update_datetime = MailPages.Now - 4000 },
                    new() { channel_uid = 6, dominion_info = s_rowan,
                        last_message = "The marsh is frozen. Bring skates.", last_update_datetime = MailPages.Now - 9000 },
                    new() { channel_uid = 7, dominion_info = Lord(5), last_message = "Your steward left his hat here.",
                        last_update_datetime = MailPages.Now - 90_000 },
                ],
            });
        }),
        Screen("chat_personal_none", r =>
        {
            r.Tap("TAB_PERSONAL");
            // An answer with nothing filled in shows the tab without any conversation.
            SampleGame.Receive(new GET_PERSONAL_CHAT_LIST_RES());
        }),
        Screen("chat_requests", r => r.Tap("TAB_REQUEST")),
        Screen("chat_blocked", r => r.Tap("TAB_BLOCK")),
    ];

    private static DOMINION_BRIEF_INFO Lord(int i) => new()
    {
        uid = (ulong)i, name = SampleLords.Of(i).Name, face_code = SampleLords.Of(i).Face,
        power = SampleLords.PowerOf(i)
    };
    /// <summary>
    /// Only "Quiet corner" passes a type, 1; the other rooms keep 0. All share the limit of 50, so
    /// players should stay at or below that.
    /// </summary>
    private static CHAT_ROOM_INFO Room(ulong uid, string name, int players, int type = 0) =>
        new() { channel_uid = uid, name = name, num_join = players, max_join = 50, chat_room_type = type };

    /// <summary>
    /// The order matters: the panel must exist before the online count and the fill's answers reach
    /// it, and the last 40 steps let it take them in before the page is done. A fill can therefore
    /// tap at once, by name or by position.
    /// </summary>
    private static GamePage Screen(string name, Action<Robot> fill) => new(name, "dominion", r =>
    {
        PopUpManager.CreatePopUp("Panel_Chat", true, 1);
        r.Step(3);
        SampleGame.Receive(new GET_NUM_ONLINE_RES { num_online = 1234 });
        fill(r);
        r.Step(40);
    }, me =>
    {
        Game.Settings.Set(Translations.AddressKey, "https://translation.example");
        // The stamp is unsigned, while last_login_datetime is signed, hence the casts below. Of
        // lords 1, 4, 5 and 7 only 5 is offline, as 5 % 3 is 2; his last login lies 55,000 back.
        ulong now = me.GetDBTimestamp();
        me.SetRelations(
        [
            new() { dominion_brief = s_rowan, state = 1, last_login_datetime = (long)now - 1_500 }, new() { dominion_brief = s_berta, state = 1, online = 1 },
            .. new[] { 1, 4, 5, 7 }.Select(i => new DOMINION_RELATIONS_INFO
            {
                dominion_brief = Lord(i), state = 1,
                online = i % 3 == 1 ? 1 : 0, last_login_datetime = (long)now - i * 11_000,
            }),
            new() { dominion_brief = new() { uid = 23, name = "Emeric", power = SampleLords.PowerOf("Emeric"), face_code = 50200012 }, state = 2 },
            .. new[] { 8, 13 }.Select(static i => new DOMINION_RELATIONS_INFO { dominion_brief = Lord(i), state = 2 }),
        ]);
        // The list is changed in place and not handed back, so this relies on GetChatList
        // returning the one the player's data keeps. Lines are written oldest first but inserted
        // at the front, which leaves the newest at index 0. Count is read before each insert, so
        // the times run from now - 4000 for the first to now - 1200 for the fifth.
        var lines = me.GetChatList(1);
        lines.Clear();
        foreach (var (who, text) in ((DOMINION_BRIEF_INFO, string)[])
        [
            (s_rowan, "Good morning from the marsh."),
            (s_berta, "Who's coming to the Bone Lair? It's at 120:300 and hasn't been touched since spring, "
                + "so there must be plenty in it by now. Bring ladders and something to eat."),
            (s_me, "I'm sending forty archers."), (s_rowan, "Count me in."), (s_berta, "Good. At 120:300 then, at eight."),
        ]) lines.Insert(0, new() { from_dominion = who, msg = text, time = now - 4000 + (ulong)lines.Count * 700 });
    });
}
