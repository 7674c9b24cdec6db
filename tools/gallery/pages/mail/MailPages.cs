/*
 * Builds the gallery pages for the mail panel by feeding it made-up server answers. Screen is the
 * common path: it opens the panel on the reports tab, resets the running mail number, lets the
 * page send its answers or move the robot, and then runs 40 steps. Letter adds a tap on a mailbox
 * before that, and List and Battle wrap the larger answers. Brief draws the state, place and time
 * of each listed mail from the shared counter s_uid, so lists have to be built while a page is
 * running, after the reset.
 */
using Engine;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>The mailboxes, opened mails and the form for a new one.</summary>
public sealed class MailPages : IPageSet
{
    /// <summary>
    /// This one object serves as sender, list entry and friend on several pages, so a change made
    /// to it on one page would show on the others.
    /// </summary>
    private static readonly DOMINION_BRIEF_INFO s_berta =
        new() { uid = 21, name = "Berta", guild_uid = 2, guild_tag = "OAK", power = SampleLords.PowerOf("Berta"), face_code = 50200009 };
    /// <summary>
    /// Also a shared object: it is the enemy's place in battles and the location of the spy,
    /// gathering and monster reports.
    /// </summary>
    private static readonly LOCATION_INFO s_place = new() { empire_code = 1, tile_x = 211, tile_y = 480 };

    public IEnumerable<IPage> Pages =>
    [
        Screen("mail_reports", _ => List(MAILBOX_TYPE.MAILBOX_TYPE_REPORTS, Reports)),
        Screen("mail_empty", _ => List(MAILBOX_TYPE.MAILBOX_TYPE_REPORTS, []), static me => me.mNumMailInfo.num[1] = 0),
        Screen("mail_ticked", r =>
        {
            // Screen has opened the reports tab, so the robot changes to the inbox before its list
            // arrives. The five steps after that give the rows time to appear, as the robot needs
            // a checkbox to tap.
            r.Tap("TAB_INBOX");
            List(MAILBOX_TYPE.MAILBOX_TYPE_INBOX, Letters);
            r.Step(5);
            r.Tap("_toggleCheck");
        }),
        Screen("mail_system", r =>
        {
            // These three mails get the numbers 1000, 999 and 998. Only 999 divides by three and
            // counts as read, which leaves the two unread that Screen sets in the third place of
            // the mail counts.
            r.Tap("TAB_SYSTEM");
            List(MAILBOX_TYPE.MAILBOX_TYPE_SYSTEM,
            [
                Brief(MAIL_TYPE.MAIL_TYPE_GIFT, 0, "mail_welcome_title"), Brief(MAIL_TYPE.MAIL_TYPE_EVENT_POINT_REWARD),
                Brief(MAIL_TYPE.MAIL_TYPE_EVENT_RANKING_REWARD),
            ]);
        }),
        Letter("mail_letter", "TAB_INBOX", _ => SampleGame.Receive(new READ_MAIL_NORMAL_RES { mail_info = new()
        {
            from = s_berta, sent_datetime = Now - 5000, subject = "Tomorrow, before dawn",
            content = "My lord,\n\nGrimwald's scouts were seen at the mill again. I can spare two hundred archers until Sunday, but no horses. "
                + "Shall we meet at 211:480, or wait for him behind your walls?\n\nYours,\nBerta",
        } })),
        Letter("mail_neighbour", "TAB_INBOX", _ => SampleGame.Receive(new READ_MAIL_NORMAL_RES { mail_info = new()
        {
            from = SampleLords.Foe, from_system = "mail_raided", sent_datetime = Now - 5000, subject = "mail_raided_title", content = "mail_raided",
        } })),
        Letter("mail_gift", "TAB_SYSTEM", _ => SampleGame.Receive(new READ_MAIL_EVENT_GIFT_RES { mail_info = new()
        {
            mail_type = (int)MAIL_TYPE.MAIL_TYPE_GIFT, system_gift_uid = 1, expire_datetime = Now + 2_500_000, sent_datetime = Now - 5000,
            mail_subject = "mail_welcome_title", mail_content = "mail_welcome",
            reward_items = [new() { item_code = 10101002, item_amount = 5 }, new() { item_code = 10101012, item_amount = 2 },
                new() { item_code = 10101017, item_amount = 2 }],
        } })),
        Letter("mail_item_hint", "TAB_SYSTEM", r => { Prize(); r.Step(10); r.Hover("UIMailItem(Clone)"); r.Step(60); }),
        Letter("mail_event", "TAB_SYSTEM", _ => Prize()),
        Screen("mail_battle_won", _ => Battle(0, BATTLE_RESULT_TYPE.BATTLE_RESULT_TYPE_ATTACK_WIN)),
        Screen("mail_battle_won_end", r =>
        {
            Battle(0, BATTLE_RESULT_TYPE.BATTLE_RESULT_TYPE_ATTACK_WIN);
            r.Step(10);
            // The long drag brings the end of the report into view, after ten steps in which its
            // rows can be made.
            r.Drag("UIBattleResultHero(Clone)", new(0, 700));
        }),
        Screen("mail_battle_raided", _ => Battle(1, BATTLE_RESULT_TYPE.BATTLE_RESULT_TYPE_DEFENSE_LOSE)),
        Screen("mail_battle_eliminated", _ => Battle(0, BATTLE_RESULT_TYPE.BATTLE_RESULT_TYPE_ATTACK_LOSE, survivors: 0)),
        Screen("mail_battle_troops", r =>
        {
            Battle(0, BATTLE_RESULT_TYPE.BATTLE_RESULT_TYPE_ATTACK_WIN);
            r.Step(10);
            r.Drag("UIBattleResultHero(Clone)", new(0, 300));
            // The drag is shorter here than for the end of the report, and the list gets 60 steps
            // to come to rest before the robot taps a button in it.
            r.Step(60);
            r.Tap("btnDetail0");
        }),
        Screen("mail_spy", _ => SampleGame.Receive(new READ_MAIL_SPYING_RES { mail_info = new()
        {
            mail_type = (int)MAIL_TYPE.MAIL_TYPE_SPY, dominion = SampleLords.Foe, location = s_place, start_datetime = Now - 600, finish_datetime = Now + 3000,
        } })),
        Screen("mail_spy_caught", _ => SampleGame.Receive(new READ_MAIL_SPY_DETECTED_RES { mail_info = new()
        {
            mail_type = (int)MAIL_TYPE.MAIL_TYPE_SPY_DETECTED, from_dominion = SampleLords.Foe, location = s_place, sent_datetime = Now - 600,
        } })),
        Screen("mail_gathering", _ => SampleGame.Receive(new READ_MAIL_GATHERING_RES { mail_info = new()
        {
            mail_type = (int)MAIL_TYPE.MAIL_TYPE_GATHERING, field_object = new() { location = s_place }, sent_datetime = Now - 600,
            obtain_resources = new() { food = 48_000 }, obtain_items = [new() { item_code = 10101002, item_amount = 1 }],
        } })),
        Screen("mail_monster", _ => SampleGame.Receive(Hunt)),
        Screen("mail_monster_heroes", r => { SampleGame.Receive(Hunt); r.Step(10); r.Drag("_goItem", new(0, 500)); }),
        Screen("mail_compose", r =>
        {
            r.Tap("TAB_COMPOSE");
            r.Step(3);
            // The recipients are set directly on the form instead of being searched for, and the
            // three steps before give the tab time to create it.
            r.Stage.FindFirst<UIMailCompose>()!.SetRecipients(["Berta", "Rowan", "Ysolde of the Marsh", "Vesna", "Old Tom", "Emrys", "Lady Annis"]);
            r.Type("_inputSubject", "The Bone Lair");
            r.Type("_inputContents", "We march at eight, before the mist lifts. Bring ladders, rope and something to eat: the last time we sat "
                + "there until noon. Rowan takes the left bank with his archers, the others follow my banner. Whoever finds the golden spoon gets to keep it.");
        }),
        Screen("mail_search", r =>
        {
            r.Tap("TAB_COMPOSE");
            r.Step(3);
            r.Tap("btnRecipient");
            r.Step(30);
            r.Type("_inputSearch", "to");
            r.Tap("btnFind");
            // The robot's tap on the find button is followed by an answer made here, so the lords
            // shown do not depend on the text typed.
            SampleGame.Receive(new SEARCH_DOMINION_FOR_MAIL_RES { dominions = [.. Lords(4, 12)] });
        }),
        Screen("mail_friends", r =>
        {
            r.Tap("TAB_COMPOSE");
            r.Step(3);
            r.Tap("btnFriend");
            r.Step(30);
            // Ticks a friend from the relations that this page's preparation sets: Berta and the
            // lords 2, 5, 6 and 9.
            r.Tap("_toggleCheck");
        }, me => me.SetRelations(
        [
            new() { dominion_brief = s_berta, state = 1 },
            .. Lords(2, 5, 6, 9).Select(static lord => new DOMINION_RELATIONS_INFO { dominion_brief = lord, state = 1 }),
        ])),
    ];

    /// <summary>
    /// Used by two pages, one that shows the mail and one that also hovers over a reward in it.
    /// </summary>
    private static void Prize() => SampleGame.Receive(new READ_MAIL_EVENT_RANKING_RES
    {
        mail_info = new()
        {
            mail_type = (int)MAIL_TYPE.MAIL_TYPE_EVENT_RANKING_REWARD, ranking = 3, sent_datetime = Now - 5000,
            reward_items = [new() { item_code = 10101005, item_amount = 12 }, new() { item_code = 10100006, item_amount = 500 }],
        }
    });

    /// <summary>
    /// Builds a new answer at each call, so its time follows the current clock. The monster's loss
    /// of 700 is the sum of the damage done by the two heroes, 400 + 300; keep the three numbers in
    /// step.
    /// </summary>
    private static READ_MAIL_MONSTER_ATTACK_RES Hunt => new()
    {
        mail_info = new()
        {
            mail_type = (int)MAIL_TYPE.MAIL_TYPE_MONSTER_ATTACK, result_type = 0, field_object =
            new() { object_code = 403, level = 4, location = s_place, value = 700 }, delta_monster_hp = -700, sent_datetime = Now - 600,
            obtain_items = [new() { item_code = 10101068, item_amount = 2 }, new() { item_code = 10101012, item_amount = 1 }],
            heroes = [Hunter(50200009, 2, 9, 10, 400), Hunter(50200005, 1, 4, 4, 300)],
        }
    };

    /// <summary>
    /// A lord's uid is 100 plus its number, so Lords(4, 12) yields 104 and 112, and the same number
    /// gives the same name, power and face on each page. The sequence is lazy and makes new objects
    /// whenever it is read.
    /// </summary>
    private static IEnumerable<DOMINION_BRIEF_INFO> Lords(params int[] numbers) => numbers.Select(static i =>
        new DOMINION_BRIEF_INFO { uid = 100 + (ulong)i, name = SampleLords.Of(i).Name, power = SampleLords.PowerOf(i), face_code = SampleLords.Of(i).Face });

    /// <summary>
    /// When mine is 0 the player attacks and Foe defends; with another value the sides change
    /// places. The result is passed separately and has to suit the side chosen. The survivors are
    /// those of the attacker, whoever that is.
    /// </summary>
    private static void Battle(int mine, BATTLE_RESULT_TYPE result, int survivors = 620)
    {
        var me = new MAIL_BATTLE_DOMINION_INFO
        {
            dominion = new() { uid = 7, name = SampleLords.Player, power = 1_284_300, face_code = Rules.Town.LordFace },
            location = new() { empire_code = 1, tile_x = 180, tile_y = 466 }
        };
        var enemy = new MAIL_BATTLE_DOMINION_INFO { dominion = SampleLords.Foe, location = s_place };
        // The rest of the method speaks only of attacker and defender, so troops, resources and
        // the place of the battle follow this swap. With the player defending, the report is set
        // at 180:466 instead of s_place.
        var (attacker, defender) = mine == 0 ? (me, enemy) : (enemy, me);
        // The three rows scale with one number: 620 survivors give 620, 310 and 31, and 0 leaves
        // none in any row. It must not exceed 800, the total of the first row. The wounded do not
        // scale with it.
        attacker.troops = [Losses(1, 1, 800, survivors, 90), Losses(2, 2, 400, survivors / 2, 40), Losses(4, 1, 60, survivors / 20, 0)];
        attacker.resources = new() { food = 120_400, wood = 88_000, stone = 12_000, iron = 3_100, silver = 240 };
        defender.troops = [Losses(1, 1, 500, 120, 190), Losses(3, 1, 200, 30, 85)];
        // The mirror image of the attacker's resources: what one side gains the other loses, so
        // both lines have to change together.
        defender.resources = new() { food = -120_400, wood = -88_000, stone = -12_000, iron = -3_100, silver = -240 };
        SampleGame.Receive(new READ_MAIL_BATTLE_RES
        {
            mail_info = new()
            {
                mail_type = (int)MAIL_TYPE.MAIL_TYPE_BATTLE, result_type = (int)result, location = defender.location, sent_datetime = Now - 600,
                teams =
            [
                new() { dominions = [attacker], heroes = Faces(Rules.Town.FirstHero, 50200003, 50200011), prisoners = [],
                    boost_info = new() { boosts = [Boost(69, 2, 12), Boost(68, 2, 7.5f), Boost(48, 2, 20)] } },
                new() { dominions = [defender], heroes = Faces(50200021, 50200020), prisoners = Faces(50200020), wall_durability_before = 5200,
                    wall_durability_after = 3950, boost_info = new() { boosts = [Boost(67, 2, 5)] } },
            ],
            }
        });
    }

    private static MAIL_TROOPS_INFO Losses(int type, int tier, int total, int survived, int wounded) =>
        new() { troop_code = Common.MakeTroopCode(type, tier), total = total, survived = survived, wounded = wounded };
    private static List<HERO_BRIEF_INFO> Faces(params int[] codes) => [.. codes.Select(code => new HERO_BRIEF_INFO { hero_code = code, rank = 2, level = 5 })];
    private static ABILITY_INFO Boost(int code, int type, float value) => new() { ability_code = code, type = type, value = value };
    /// <summary>
    /// The level may differ before and after, but the experience always goes from 3000 to 3480. The
    /// damage taken is an eighth, rounded down: 300 gives 37.
    /// </summary>
    private static MAIL_MONSTER_ATTACK_HERO_INFO Hunter(int code, int rank, int before, int after, int damage) => new()
    {
        before = new() { hero_code = code, rank = rank, level = before, exp = 3000 },
        after = new() { hero_code = code, rank = rank, level = after, exp = 3480 }, damage = damage, damage_taken = damage / 8
    };

    /// <summary>
    /// Read from the DataManager at each use, so it needs an instance and belongs inside the page
    /// actions, not in a static field.
    /// </summary>
    internal static ulong Now => DataManager.instance!.GetDBTimestamp();

    /// <summary>
    /// The mailbox is chosen before the mail is sent, so the opened mail appears over the list it
    /// belongs to.
    /// </summary>
    private static GamePage Letter(string name, string box, Action<Robot> open) => Screen(name, r =>
    {
        r.Tap(box);
        open(r);
    });

    internal static GamePage Screen(string name, Action<Robot> fill, Action<DataManager>? prepare = null) => new(name, "dominion", r =>
    {
        PopUpManager.CreatePopUp<Panel_Mail>("Panel_Mail", true, 1)?.SetTabType(Panel_Mail.TABTYPE.TAB_REPORTS);
        r.Step(3);
        // Each page starts counting anew, so its mail numbers, and all that Brief derives from
        // them, do not depend on which pages ran earlier.
        s_uid = Newest;
        fill(r);
        r.Step(40);
    }, me =>
    {
        // As many as the lists show unread, and some letters further down.
        me.mNumMailInfo.num = [12, 5, 2, 0];
        // Runs after the default counts are set, so a page can override them, as "mail_empty" does
        // with the reports.
        prepare?.Invoke(me);
    });

    private static void List(MAILBOX_TYPE box, List<MAIL_BRIEF_INFO> mails) =>
        SampleGame.Receive(new GET_MY_MAILBOX_RES { mailbox_type = (int)box, mails = mails });

    /// <summary>
    /// Eight mails numbered 1000 down to 993, of which 999, 996 and 993 are read. The five unread
    /// match the second of the counts set in Screen, so adding or removing a report may call for a
    /// new count there.
    /// </summary>
    private static List<MAIL_BRIEF_INFO> Reports =>
    [
        Brief(MAIL_TYPE.MAIL_TYPE_BATTLE, 3), Brief(MAIL_TYPE.MAIL_TYPE_BATTLE, 0), Brief(MAIL_TYPE.MAIL_TYPE_SPY_DETECTED, 2),
        Brief(MAIL_TYPE.MAIL_TYPE_GATHERING),
        Brief(MAIL_TYPE.MAIL_TYPE_MONSTER_ATTACK, 1), Brief(MAIL_TYPE.MAIL_TYPE_MONSTER_ATTACK, 0), Brief(MAIL_TYPE.MAIL_TYPE_SPY, 0),
        Brief(MAIL_TYPE.MAIL_TYPE_SPY, 1),
    ];

    /// <summary>
    /// The last argument picks the sender, and leaving it out means Berta. Of the six letters four
    /// are unread; the count of 12 in Screen allows for more than the list holds.
    /// </summary>
    private static List<MAIL_BRIEF_INFO> Letters => [Brief(MAIL_TYPE.MAIL_TYPE_NORMAL, 0, "The Bone Lair"),
        Brief(MAIL_TYPE.MAIL_TYPE_NORMAL, 0, "Thank you for the archers", 5), Brief(MAIL_TYPE.MAIL_TYPE_NORMAL, 0, "Sunday", 6),
        Brief(MAIL_TYPE.MAIL_TYPE_NORMAL, 0, "Three carts of iron", 1), Brief(MAIL_TYPE.MAIL_TYPE_NORMAL, 0, "Grimwald is awake", 2),
        Brief(MAIL_TYPE.MAIL_TYPE_NORMAL, 0, "Soup recipe", 3)];

    /// <summary>
    /// The counter is lowered before use, so the first mail of a page is 1000 and this value itself
    /// is never given out.
    /// </summary>
    private const ulong Newest = 1001;
    private static ulong s_uid;

    /// <summary>
    /// Lowers s_uid by one with each call, so the order of the calls is the order of the list,
    /// newest first. The mailbox number has to stay the first initializer, because the state,
    /// location and time below read the lowered value. Mail 1000 is new, lies at 170:450 and was
    /// sent 4000 seconds ago; mail 999 is read and 8000 seconds old. As lord 0 stands for Berta,
    /// lord number 0 cannot be a sender.
    /// </summary>
    private static MAIL_BRIEF_INFO Brief(MAIL_TYPE type, int result = 0, string subject = "", int lord = 0) => new()
    {
        mailbox_uid = --s_uid, mail_type = (int)type, mail_state = (int)(s_uid % 3 == 0 ? MAIL_STATE.MAIL_STATE_READ : MAIL_STATE.MAIL_STATE_NEW),
        result_type = result, subject = subject,
        from = type switch
        {
            MAIL_TYPE.MAIL_TYPE_NORMAL => lord == 0 ? s_berta : Lords(lord).First(),
            MAIL_TYPE.MAIL_TYPE_GATHERING or MAIL_TYPE.MAIL_TYPE_MONSTER_ATTACK => new(),
            _ => SampleLords.Foe,
        },
        location = new() { empire_code = 1, tile_x = 160 + (int)(s_uid * 37 % 90), tile_y = 440 + (int)(s_uid * 53 % 70) },
        sent_datetime = Now - (Newest - s_uid) * 4000,
    };
}
