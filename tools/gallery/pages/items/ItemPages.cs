/*
 * Builds the gallery pages that show the bag, the store, the item dialogs, the VIP panel and the
 * running boosts. Each page goes through Page, which opens something, lets the stage run 40 steps,
 * lets a robot act on it if the page asks for that, and hands FillBag over to stock the inventory.
 * Pages that need other data change the shared DataManager inside their own opening action, before
 * the panel is created. The helpers OpenBag, OpenVip, OpenBoosts and Open hold the steps that
 * several pages share.
 */
using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>Choosing, counting and using items.</summary>
public sealed class ItemPages : IPageSet
{
    /// <summary>
    /// FinePiece is a base code: the page "chest_get" adds 0, 5 and 11 to it and so hands out
    /// 60100301, 60100306 and 60100312.
    /// </summary>
    private const int Hero = 99, LargeXp = 10101070, Chest = 10101098, AttackBoost = 102, FinePiece = 60100301;

    public IEnumerable<IPage> Pages =>
    [
        Page("hero_xp", static () => Open<Panel_HeroesItemUse>().SetInfo(Hero, Panel_HeroesItemUse.TYPE.HERO_XP, 0)),
        Page("energy", static () => PopUpManager.CreatePopUp("Panel_HallOfheroes", true, 1), static r => r.Tap("btnAddEnergy")),
        Page("vip_time", static () => OpenVip(4720), static r => r.Tap("btnProlong")),
        Page("boost", static () => Open<Panel_ActivityItemUse>().SetInfo(AttackBoost)),
        Page("use", static () => Open<Panel_ItemUseNBuyDialog>().SetItemData(Common.ITEMPOPUPTYPE.ITEM_USE, Chest, 12, null)),
        Page("buy", static () => Open<Panel_ItemUseNBuyDialog>().SetItemData(Common.ITEMPOPUPTYPE.ITEM_BUY, LargeXp, 7, null),
            static r => r.Type("input", "5")),
        Page("bag", static () => OpenBag(0)),
        Page("bag_chest", static () => OpenBag(0, 10101099)),
        Page("bag_full", static () =>
        {
            FillAll();
            OpenBag(0);
        }),
        Page("bag_last", static () =>
        {
            FillAll();
            // This code is not among those FillBag puts in the bag, so the selection depends on
            // FillAll having run first.
            OpenBag(0, 10101124);
        }),
        Page("bag_empty", static () =>
        {
            DataManager.instance!.mMyInventory.Clear();
            OpenBag(0);
        }),
        Page("store_speed", static () => OpenBag(1)),
        Page("store_resources", static () => OpenBag(2)),
        Page("store_packages", static () =>
        {
            // Both the origin and the current wealth get the same gold, so the two agree when the
            // store opens.
            DataManager.instance!.mMyWealthOrigin.gold = DataManager.instance.mMyWealth.gold = 12_450;
            OpenBag(6);
        }),
        Page("chest_get", static () => SampleGame.Receive(new UPDATE_ITEM_NOTI
        {
            uid = DataManager.instance!.mUID, from_chest = 1,
            equips = [.. ((int[])[0, 5, 11]).Select(static piece => new EQUIP_INFO { equip_code = (uint)(FinePiece + piece), amount = 1 })],
        })),
        Page("vip", static () => OpenVip(4720)),
        Page("vip_off", static () =>
        {
            DataManager.instance!.mMyDominion!.vip_end_datetime = 0;
            DataManager.instance!.mMyDominion!.vip_level = 10;
            DataManager.instance!.mMyDominion!.vip_exp = 612_300;
            PopUpManager.CreatePopUp("Panel_Vip", true, 1);
        }),
        Page("boosts", OpenBoosts),
        Page("boosts_use", OpenBoosts, static r => r.Tap("_btnUse")),
    ];

    /// <summary>Before a great war: nearly everything works.</summary>
    private static void OpenBoosts()
    {
        ulong now = DataManager.instance!.GetDBTimestamp();
        // Each entry gives the full length in hours and the seconds left, and the start is worked
        // back from them. The first has 4 hours and 9000 seconds left, so it began 14,400 - 9000 =
        // 5400 seconds ago. The seconds left have to stay below the full length, or the boost
        // would start in the future.
        SampleGame.Receive(new UPDATE_DOMINION_BUFF_NOTI
        {
            dominion_buffs = [.. (((int Item, ulong Hours, ulong Left)[])
                [(10101042, 4, 9000), (10101045, 24, 61_200), (10101046, 4, 12_700), (10101051, 24, 33_400), (10101053, 24, 70_100),
                    (10101055, 24, 44_000), (10101056, 8, 20_800), (10101058, 8, 6100), (10101061, 24, 80_500)])
                .Select(b => new DOMINION_BUFF_INFO { buff_item_code = b.Item, start_datetime = now + b.Left - b.Hours * 3600, end_datetime = now + b.Left })],
        });
        PopUpManager.CreatePopUp("Panel_ActivityItem", true, 1);
    }

    private static void OpenVip(int points)
    {
        // The values are set on the dominion before the panel is created, so that it can read them
        // as it opens.
        var me = DataManager.instance!.mMyDominion!;
        (me.vip_exp, me.continuous_login) = (points, 6);
        PopUpManager.CreatePopUp("Panel_Vip", true, 1);
    }

    /// <summary>
    /// Takes each item whose "use" column is not 0, numbered after that filter. Amounts run from 1
    /// to 60 and wrap: item 9 gets 1 + 63 % 60 = 4. Items 3, 12, 21 and so on get state 1, the rest
    /// state 0.
    /// </summary>
    private static void FillAll() => DataManager.instance!.mMyInventory = [.. ScriptManager.GetItem().Rows.Where(static row => row.Int("use") != 0)
        .Select(static (row, i) => new ITEM_INFO { item_code = row.Int("code"), item_amount = 1 + i * 7 % 60, item_state = i % 9 == 3 ? 1 : 0 })];

    private static void OpenBag(int tab, int item = 0)
    {
        var bag = PopUpManager.CreatePushBackPopUp2("Panel_InventoryItem")!.Get<Panel_InventoryItem>()!;
        bag.SetTabType((Panel_InventoryItem.TABTYPE)tab);
        bag.SetSelectCode(item);
    }

    /// <summary>
    /// The template is looked up by the class name, so a panel class and its template must be named
    /// alike.
    /// </summary>
    private static T Open<T>() where T : Component => Game.Stage.Templates.Create<T>(typeof(T).Name, SceneBase.FindInstantPanel())!;

    private static GamePage Page(string name, Action open, Action<Robot>? act = null) => new("items_" + name, "dominion", r =>
    {
        open();
        r.Step(40);
        // Pages without an action end after the 40 steps; the others tap or type only once the
        // panel has had that time to appear.
        act?.Invoke(r);
    }, FillBag);

    /// <summary>
    /// Replaces the whole inventory with a new list. Each code appears once, and both chests that
    /// the bag and use pages name, 10101098 and 10101099, have to stay in it.
    /// </summary>
    internal static void FillBag(DataManager me) =>
        me.mMyInventory =
            new (int Code, int Amount)[] { (10101068, 14), (10101069, 3), (10101081, 6), (10101093, 2), (Chest, 12), (10101099, 2), (10101017, 50),
                (10101012, 32), (10101022, 18), (10101027, 9), (10101003, 24), (10101005, 11), (10101007, 3), (10101042, 2), (10101050, 1), (10101046, 4),
                (10101074, 7), (10101078, 1), (10101100, 1), (10101108, 5), (10101120, 1), (10101044, 2), (10101054, 3), (10101004, 16),
                (10101032, 12), (10101090, 4), (10101036, 5), (10101038, 1), (10101052, 2), (10101071, 2), (10101082, 2), (10101101, 1), (10101106, 2),
                (10101122, 1), (10101138, 1) }
            .Select(static item => new ITEM_INFO { item_code = item.Code, item_amount = item.Amount }).ToList();
}
