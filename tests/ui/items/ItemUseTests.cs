/*
 * Follows two pop-ups in which items are bought or used: the one that asks for an amount, and the
 * one that offers items for a hero's energy. Each test sets the player's gold or items on a Desk,
 * opens the pop-up from its template, and types or taps with the robot. Results are read from the
 * labels, or from whether a pop-up still stands. The setting GOLDCHECK lives on a shared
 * Common.instance, so tests that buy set it themselves first.
 */
using Tavrin;
using Tests.Journeys;

namespace Tests.Ui.Items;

[Collection(Journeys.Journey.OneAtATime)]
public class ItemUseTests
{
    private const int Scroll = 10101068, Chest = 10101098;

    /// <summary>
    /// The template has the same name as the panel class, so renaming one means renaming the other.
    /// </summary>
    private static T Open<T>(Desk desk) where T : Panel_Base => desk.Stage.Templates.Create<T>(typeof(T).Name, desk.Layer)!;

    /// <summary>The price stands for the amount that would be bought; each scroll costs 20.</summary>
    [Theory]
    [InlineData("2", "2", "40")]
    [InlineData("50", "12", "240")]
    [InlineData("0", "1", "20")]
    [InlineData("99999999999999999999", "12", "240")]
    public void The_amount_follows_what_is_typed(string typed, string shown, string price)
    {
        using var desk = new Desk();
        // At 20 each, 250 gold pays for 12, which is also the amount handed to SetItemData. So 50
        // becomes 12 for 240 gold, while 0 becomes 1. The number of twenty digits fits no 64-bit
        // integer and must also end at 12.
        desk.Player.SetWealth(new() { gold = 250 });
        Open<Panel_ItemUseNBuyDialog>(desk).SetItemData(Common.ITEMPOPUPTYPE.ITEM_BUY, Scroll, 12, null);
        desk.Step(2);
        desk.Robot.Type("input", typed);
        desk.Step(2);
        Assert.Equal((shown, price), (desk.Robot.Find("input")!.Get<UIInput>()!.Value, desk.Robot.Find("_lblPrice")!.Get<UILabel>()!.Text));
    }

    [Fact]
    public void An_emptied_amount_waits_for_the_next_digit_whatever_is_earned_or_spent_meanwhile()
    {
        using var desk = new Desk();
        desk.Player.SetWealth(new() { gold = 250 });
        Open<Panel_ItemUseNBuyDialog>(desk).SetItemData(Common.ITEMPOPUPTYPE.ITEM_BUY, Scroll, 12, null);
        desk.Step(2);
        desk.Robot.Type("input", "1");
        desk.Robot.Press(EditKey.Backspace);
        // A change of gold refreshes the pop-up while the field is empty. If that wrote the 1
        // back, the digit typed next would make 12 instead of 2.
        desk.Player.SetWealth(new() { gold = 230 });
        desk.Stage.Refresh();
        desk.Step(2);
        desk.Robot.Type("2");
        Assert.Equal("2", desk.Robot.Find("input")!.Get<UIInput>()!.Value);
    }

    /// <summary>What is missing chooses the largest item that wastes nothing.</summary>
    [Theory]
    [InlineData(0, 10101081)]
    [InlineData(6, 10101082)]
    [InlineData(60, 10101083)]
    public void A_fitting_item_is_chosen(int missing, int item)
    {
        using var desk = new Desk();
        // The last argument is what is missing. The label is compared with the name key, which
        // holds the code of the chosen item.
        Open<Panel_HeroesItemUse>(desk).SetInfo(0, Panel_HeroesItemUse.TYPE.HERO_ENERGY, missing);
        desk.Step(2);
        Assert.Equal($"item_{item}", desk.Robot.Find("_lblItemName")!.Get<UILabel>()!.Text);
    }

    /// <summary>Who wants to be asked before gold is spent is asked, and spends nothing before he says yes.</summary>
    [Theory]
    [InlineData(0), InlineData(1)]
    public void Gold_is_spent_after_a_question_if_the_player_wants_one(int check)
    {
        using var desk = new Desk();
        Common.instance.GOLDCHECK = check;
        // Gives the question a text with a place for the price, so the test can check that the
        // amount asked about is the one on the button.
        desk.Stage.Localisation.Merge("key,en\ngold_ask,Spend {0} gold?");
        Open<Panel_HeroesItemUse>(desk).SetInfo(0, Panel_HeroesItemUse.TYPE.HERO_ENERGY, 0);
        // A price that has just appeared does not take a tap at once, so the test waits before it
        // buys.
        desk.Step(30);
        string price = desk.Robot.Read("_goBtnBuy/_lblGold");
        desk.Robot.Tap("_goBtnBuy");
        var question = desk.Stage.FindFirst<Panel_MessageDialog>();
        Assert.Equal(check == 1, question != null);
        desk.Step(2);
        if (check == 1) Assert.Equal($"Spend {price} gold?", desk.Robot.Read("_lblMessage"));
        // Without a question this does nothing, as the tap alone has already placed the order.
        question?.Click_OK();
        desk.Step(2);
        // The price is above what this player has, so the order ends the pop-up.
        Assert.Null(desk.Stage.FindFirst<Panel_HeroesItemUse>());
    }

    /// <summary>Who taps on after his last item does not pay for another.</summary>
    [Fact]
    public void A_price_in_the_place_of_the_last_item_waits_a_moment()
    {
        using var desk = new Desk();
        Common.instance.GOLDCHECK = 0;
        desk.Player.mMyInventory.Add(new() { item_code = 10101081, item_amount = 1 });
        Open<Panel_HeroesItemUse>(desk).SetInfo(0, Panel_HeroesItemUse.TYPE.HERO_ENERGY, 0);
        desk.Step(30);
        // The last item goes while the pop-up is open, so the price takes the place of the item's
        // button under the same finger.
        desk.Player.mMyInventory.Clear();
        desk.Step(2);
        desk.Robot.Tap("_goBtnBuy");
        // The early tap must be ignored. After 60 more frames the same tap counts, and the order
        // ends the pop-up because the player cannot pay.
        Assert.NotNull(desk.Stage.FindFirst<Panel_HeroesItemUse>());
        desk.Step(60);
        desk.Robot.Tap("_goBtnBuy");
        desk.Step(2);
        Assert.Null(desk.Stage.FindFirst<Panel_HeroesItemUse>());
    }
}
