/*
 * Shows the statue panel tab by tab, with some tabs also in an empty, due or epic state. Page
 * takes two kinds of changes: prepare alters the player's data in DataManager, and act works on
 * the open panel or plays a server reply. The gift, friends and month pages rely on prepared data,
 * while the wheel and the daily gifts come as replies through SampleGame.Receive.
 */
using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>The statue's gifts, friends and wheel.</summary>
public sealed class StatuePages : IPageSet
{
    /// <summary>
    /// These belong to wheel type 0 and s_epicPrizes to type 1; ShowWheel sends them in the order
    /// written.
    /// </summary>
    private static readonly (int Code, int Amount)[] s_prizes =
        [(10101005, 1), (10101012, 3), (10101017, 3), (10101069, 1), (10101081, 3), (10101089, 2), (10101036, 1), (10101098, 1)];

    private static readonly (int Code, int Amount)[] s_epicPrizes =
        [(10101007, 1), (10101076, 1), (10101014, 2), (10101102, 1), (10101083, 1), (10101090, 1), (10101071, 1), (ItemCode.MasterHammer, 1)];

    /// <summary>What four weeks bring.</summary>
    private static readonly (int Code, int Amount)[] s_days =
    [
        (10101004, 2), (10101012, 3), (10101081, 5), (10101017, 3), (ItemCode.EquipmentChest1, 2), (10101069, 4), (10101101, 1),
        (10101005, 3), (10101022, 4), (ItemCode.NormalWheelTicket, 3), (10101027, 4), (10101094, 1), (10101082, 3), (10101102, 1),
        (10101006, 2), (10101013, 3), (10101090, 2), (10101018, 3), (ItemCode.EquipmentChest2, 2), (10101070, 3), (ItemCode.EpicWheelTicket, 2),
        (10101007, 1), (10101032, 5), (10101038, 1), (10101099, 1), (10101095, 1), (ItemCode.MasterHammer, 1), (10101103, 1),
    ];

    /// <summary>
    /// The days page reads s_days at day - 1, so that table must hold at least 28 entries. Day 10
    /// is today and gets entry 9, three normal wheel tickets; days 1 to 9 count as claimed and 11
    /// to 28 as still to come.
    /// </summary>
    public IEnumerable<IPage> Pages =>
    [
        Page("gift", 0),
        Page("gift_due", 0, static me => me.mNextDominionGiftInfo.next_gift_datetime = 1),
        Page("friends", 1),
        Page("friends_none", 1, static me => me.mRelations.Clear()),
        Page("wheel", 2, act: static _ => ShowWheel(0)),
        Page("wheel_epic", 2, act: static r =>
        {
            ShowWheel(0);
            // The normal wheel is filled before this tap, and the epic prizes are sent only after
            // it, as the answer to the new choice.
            r.Tap("_btnEpicSelect");
            r.Hover("TAB_WHEEL");
            ShowWheel(1);
        }),
        Page("days", 3, act: static _ => SampleGame.Receive(new GET_DAILY_GIFT_TABLE_RES
        {
            daily_gifts = [.. Enumerable.Range(1, 28).Select(static day => new DAILY_GIFT_INFO
            {
                day = day, today = day == 10 ? 1 : 0, claimed = day < 10 ? 1 : 0,
                    item_brief_info = new() { item_code = s_days[day - 1].Code, item_amount = s_days[day - 1].Amount },
            })],
        })),
        Page("month", 4, static me => me.mJulyGiftInfo = new() { july_gift_uid = 2026,
            item_brief_info = new() { item_code = ItemCode.EquipmentChest2, item_amount = 3 },
            expire_datetime = me.GetDBTimestamp() + 500_000 }),
        Page("month_none", 4),
    ];

    /// <summary>
    /// Any type other than 0 gets the epic prizes. The refresh time is counted from the game's own
    /// database clock, so it lies 40,000 ahead whenever the page is shown.
    /// </summary>
    private static void ShowWheel(int type) => SampleGame.Receive(new GET_WHEEL_RES
    {
        wheel_type = type, refresh_datetime = DataManager.instance!.GetDBTimestamp() + 40_000,
        items = [.. (type == 0 ? s_prizes : s_epicPrizes).Select(static p => new ITEM_BRIEF_INFO { item_code = p.Code, item_amount = p.Amount })],
    });

    /// <summary>
    /// The number of the tab is cast to TABTYPE unchecked by the compiler, so it must follow the
    /// order of that enum.
    /// </summary>
    private static GamePage Page(string name, int tab, Action<DataManager>? prepare = null, Action<Robot>? act = null) => new("statue_" + name, "dominion", r =>
    {
        PopUpManager.CreatePopUp<Panel_StatueWheel>("Panel_StatueWheel", true, 1)!.SetTabType((Panel_StatueWheel.TABTYPE)tab);
        r.Step(20);
        act?.Invoke(r);
        r.Step(10);
    }, me =>
    {
        ItemPages.FillBag(me);
        me.mMyInventory.AddRange([new() { item_code = ItemCode.NormalWheelTicket, item_amount = 5 },
            new() { item_code = ItemCode.EpicWheelTicket, item_amount = 2 }]);
        me.mNextDominionGiftInfo = new()
        {
            next_gift_index = 10, next_gift_datetime = me.GetDBTimestamp() + 1500,
            item_brief_info = new() { item_code = ItemCode.EquipmentChest1, item_amount = 1 }
        };
        // Makes friends with uids 50 to 54 from sample lords 5 to 9. They differ on purpose: the
        // second (i = 1) has sent_ticket set, and the last (i = 4) is the one whose collect_ticket
        // is 0.
        for (int i = 0; i < 5; i++)
            me.mRelations[(ulong)i + 50] = new()
            {
                state = (int)DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_FRIEND, sent_ticket = i == 1 ? 1 : 0, collect_ticket = i == 4 ? 0 : 1,
                dominion_brief = new()
                {
                    uid = (ulong)i + 50, name = SampleLords.Of(i + 5).Name,
                    face_code = SampleLords.Of(i + 5).Face, power = SampleLords.PowerOf(i + 5)
                },
            };
        // Runs last so that a page can override the common data: gift_due replaces the gift time
        // of now + 1500 with 1, and friends_none clears the five friends just added.
        prepare?.Invoke(me);
    });
}
