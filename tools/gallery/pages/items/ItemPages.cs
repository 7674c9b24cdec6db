using Engine;
using Rules;
using Tavrin;
using Tavrin.Packet;

namespace Gallery;

/// <summary>Choosing, counting and using items.</summary>
public sealed class ItemPages : IPageSet
{
    private const int Hero = 99, LargeXp = 10101070, Chest = 10101098, AttackBoost = 102;

    public IEnumerable<IPage> Pages =>
    [
        Page("hero_xp", static () => Open<Panel_HeroesItemUse>().SetInfo(Hero, Panel_HeroesItemUse.TYPE.HERO_XP, 0)),
        Page("energy_below", static () =>
        {
            var items = Open<Panel_HeroesItemUse>();
            items.SetInfo(0, Panel_HeroesItemUse.TYPE.HERO_ENERGY, 6);
            items.SetPosition(items.Stage.UI.Root!.Node.ToWorld(new(500, -380, 0)));
        }),
        Page("vip_time", static () =>
        {
            var items = Open<Panel_VipItemUse>();
            items.SetInfo(Panel_VipItemUse.TYPE.VIP_ACTIVATION);
            items.SetPosition(items.Stage.UI.Root!.Node.ToWorld(new(-700, 300, 0)));
        }),
        Page("boost", static () => Open<Panel_ActivityItemUse>().SetInfo(AttackBoost)),
        Page("use", static () => Open<Panel_ItemUseNBuyDialog>().SetItemData(Common.ITEMPOPUPTYPE.ITEM_USE, Chest, 12, null)),
        Page("buy", static () => Open<Panel_ItemUseNBuyDialog>().SetItemData(Common.ITEMPOPUPTYPE.ITEM_BUY, LargeXp, 7, null), static r => r.Type("input", "5")),
    ];

    private static T Open<T>() where T : Component => Game.Stage.Templates.Create<T>(typeof(T).Name, SceneBase.FindInstantPanel())!;

    private static GamePage Page(string name, Action open, Action<Robot>? act = null) => new("items_" + name, "dominion", r =>
    {
        open();
        r.Step(40);
        act?.Invoke(r);
    }, FillBag);

    internal static void FillBag(DataManager me) =>
        me.mMyInventory = new (int Code, int Amount)[] { (10101068, 14), (10101069, 3), (10101081, 6), (10101093, 2), (Chest, 12) }
            .Select(static item => new ITEM_INFO { item_code = item.Code, item_amount = item.Amount }).ToList();
}
