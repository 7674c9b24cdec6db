using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>The statue's gifts, friends and wheel.</summary>
public sealed class StatuePages : IPageSet
{
    private static readonly (int Code, int Amount)[] s_prizes =
        [(10101005, 1), (10101012, 3), (10101017, 3), (10101069, 1), (10101081, 3), (10101089, 2), (10101036, 1), (10101098, 1)];

    private static readonly (int Code, int Amount)[] s_epicPrizes =
        [(10101007, 1), (10101076, 1), (10101014, 2), (10101102, 1), (10101083, 1), (10101090, 1), (10101071, 1), (ItemCode.MasterHammer, 1)];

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
            r.Tap("_btnEpicSelect");
            r.Hover("TAB_WHEEL");
            ShowWheel(1);
        }),
        Page("days", 3, act: static _ => SampleGame.Receive(new GET_DAILY_GIFT_TABLE_RES
        {
            daily_gifts = [.. Enumerable.Range(1, 28).Select(static day => new DAILY_GIFT_INFO
            {
                day = day, today = day == 10 ? 1 : 0, claimed = day < 10 ? 1 : 0, item_brief_info = Gift(day % s_prizes.Length),
            })],
        })),
        Page("month", 4, static me => me.mJulyGiftInfo = new() { july_gift_uid = 2026, item_brief_info = Gift(7),
            expire_datetime = me.GetDBTimestamp() + 500_000 }),
        Page("month_none", 4),
    ];

    private static ITEM_BRIEF_INFO Gift(int i) => new() { item_code = s_prizes[i].Code, item_amount = s_prizes[i].Amount };

    private static void ShowWheel(int type) => SampleGame.Receive(new GET_WHEEL_RES
    {
        wheel_type = type, refresh_datetime = DataManager.instance!.GetDBTimestamp() + 40_000,
        items = [.. (type == 0 ? s_prizes : s_epicPrizes).Select(static p => new ITEM_BRIEF_INFO { item_code = p.Code, item_amount = p.Amount })],
    });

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
        me.mNextDominionGiftInfo = new() { next_gift_index = 2, next_gift_datetime = me.GetDBTimestamp() + 1500, item_brief_info = Gift(1) };
        for (int i = 0; i < 4; i++)
            me.mRelations[(ulong)i + 50] = new()
            {
                state = (int)DOMINION_RELATIONS_STATE.DOMINION_RELATIONS_STATE_FRIEND, sent_ticket = i % 2, collect_ticket = i / 2,
                dominion_brief = new() { uid = (ulong)i + 50, name = SampleLords.Of(i + 5).Name,
                    face_code = SampleLords.Of(i + 5).Face, power = SampleLords.PowerOf(i + 5) },
            };
        prepare?.Invoke(me);
    });
}
