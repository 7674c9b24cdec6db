using Engine;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>The mailboxes, opened mails and the form for a new one.</summary>
public sealed class MailPages : IPageSet
{
    private static readonly DOMINION_BRIEF_INFO s_berta = new() { uid = 21, name = "Berta", guild_uid = 2, guild_tag = "OAK", power = 412_000, face_code = 50200009 };
    private static readonly LOCATION_INFO s_place = new() { empire_code = 1, tile_x = 211, tile_y = 480 };

    public IEnumerable<IPage> Pages =>
    [
        Screen("mail_reports", _ => List(MAILBOX_TYPE.MAILBOX_TYPE_REPORTS, Reports)),
        Screen("mail_empty", _ => List(MAILBOX_TYPE.MAILBOX_TYPE_REPORTS, [])),
        Screen("mail_ticked", r =>
        {
            r.Tap("_Tabs0");
            List(MAILBOX_TYPE.MAILBOX_TYPE_INBOX, Letters);
            r.Step(5);
            r.Tap("_toggleCheck");
        }),
        Screen("mail_system", r =>
        {
            r.Tap("_Tabs2");
            List(MAILBOX_TYPE.MAILBOX_TYPE_SYSTEM,
            [
                Brief(MAIL_TYPE.MAIL_TYPE_GIFT, 0, "mail_welcome_title"), Brief(MAIL_TYPE.MAIL_TYPE_EVENT_POINT_REWARD), Brief(MAIL_TYPE.MAIL_TYPE_EVENT_RANKING_REWARD),
            ]);
        }),
        Screen("mail_letter", _ => SampleGame.Receive(new READ_MAIL_NORMAL_RES { mail_info = new()
        {
            from = s_berta, sent_datetime = Now - 5000, subject = "Tomorrow, before [ff0000]dawn",
            content = "My lord,\n\nGrimwald's scouts were seen at the mill again. I can spare two hundred archers until Sunday, but no horses. Shall we meet at 211:480, or wait for him behind your walls?\n\nYours,\nBerta",
        } })),
        Screen("mail_neighbour", _ => SampleGame.Receive(new READ_MAIL_NORMAL_RES { mail_info = new() { from = s_berta, from_system = "mail_raided", sent_datetime = Now - 5000, subject = "mail_raided_title", content = "mail_raided" } })),
        Screen("mail_gift", _ => SampleGame.Receive(new READ_MAIL_EVENT_GIFT_RES { mail_info = new()
        {
            mail_type = (int)MAIL_TYPE.MAIL_TYPE_GIFT, system_gift_uid = 1, expire_datetime = Now + 2_500_000, sent_datetime = Now - 5000, mail_subject = "mail_welcome_title", mail_content = "mail_welcome",
            reward_items = [new() { item_code = 10101002, item_amount = 5 }, new() { item_code = 10101012, item_amount = 2 }, new() { item_code = 10101017, item_amount = 2 }],
        } })),
        Screen("mail_event", _ => SampleGame.Receive(new READ_MAIL_EVENT_RANKING_RES { mail_info = new()
        {
            mail_type = (int)MAIL_TYPE.MAIL_TYPE_EVENT_RANKING_REWARD, ranking = 3, sent_datetime = Now - 5000, reward_items = [new() { item_code = 10101005, item_amount = 12 }, new() { item_code = 10100006, item_amount = 500 }],
        } })),
        Screen("mail_compose", r =>
        {
            r.Tap("_Tabs4");
            r.Step(3);
            r.Stage.FindFirst<UIMailCompose>()!.SetRecipients(["Berta", "Rowan", "Ysolde of the Marsh", "Grimwald", "Old Tom", "Emrys", "Lady Annis"]);
            r.Type("_inputSubject", "The bone lair");
            r.Type("_inputContents", "We march at eight. Bring ladders.");
        }),
        Screen("mail_search", r =>
        {
            r.Tap("_Tabs4");
            r.Step(3);
            r.Tap("btnRecipient");
            r.Step(30);
            r.Type("_inputSearch", "er");
            r.Tap("btnFind");
            SampleGame.Receive(new SEARCH_DOMINION_FOR_MAIL_RES { dominions = [s_berta, new() { uid = 22, name = "Emeric", power = 88_000, face_code = 50200005 }] });
        }),
        Screen("mail_friends", r =>
        {
            r.Tap("_Tabs4");
            r.Step(3);
            r.Tap("btnFriend");
        }, me => me.SetRelations([new() { dominion_brief = s_berta, state = 1 }, new() { dominion_brief = new() { uid = 22, name = "Emeric", power = 88_000, face_code = 50200005 }, state = 1 }])),
    ];

    internal static ulong Now => DataManager.instance!.GetDBTimestamp();

    internal static GamePage Screen(string name, Action<Robot> fill, Action<DataManager>? prepare = null) => new(name, "dominion", r =>
    {
        PopUpManager.CreatePopUp("Panel_Mail", true, 1);
        r.Step(3);
        fill(r);
        r.Step(40);
    }, prepare);

    private static void List(MAILBOX_TYPE box, List<MAIL_BRIEF_INFO> mails) => SampleGame.Receive(new GET_MY_MAILBOX_RES { mailbox_type = (int)box, mails = mails });

    private static List<MAIL_BRIEF_INFO> Reports =>
    [
        Brief(MAIL_TYPE.MAIL_TYPE_BATTLE, 3), Brief(MAIL_TYPE.MAIL_TYPE_BATTLE, 0), Brief(MAIL_TYPE.MAIL_TYPE_SPY_DETECTED, 2), Brief(MAIL_TYPE.MAIL_TYPE_GATHERING),
        Brief(MAIL_TYPE.MAIL_TYPE_MONSTER_ATTACK, 1), Brief(MAIL_TYPE.MAIL_TYPE_MONSTER_ATTACK, 0), Brief(MAIL_TYPE.MAIL_TYPE_SPY, 0), Brief(MAIL_TYPE.MAIL_TYPE_SPY, 1),
    ];

    private static List<MAIL_BRIEF_INFO> Letters => [Brief(MAIL_TYPE.MAIL_TYPE_NORMAL, 0, "The bone lair"), Brief(MAIL_TYPE.MAIL_TYPE_NORMAL, 0, "Thank you for the archers"), Brief(MAIL_TYPE.MAIL_TYPE_NORMAL, 0, "[b]Sunday[/b]")];

    private static ulong s_uid = 1000;

    private static MAIL_BRIEF_INFO Brief(MAIL_TYPE type, int result = 0, string subject = "") => new()
    {
        mailbox_uid = --s_uid, mail_type = (int)type, mail_state = (int)(s_uid % 3 == 0 ? MAIL_STATE.MAIL_STATE_READ : MAIL_STATE.MAIL_STATE_NEW), result_type = result, from = s_berta, subject = subject, location = s_place,
        sent_datetime = Now - (1000 - s_uid) * 4000,
    };
}
