/*
 * Checks how a march is put together from the soldiers at home. Follow takes in the army and the
 * largest allowed march, Fill chooses soldiers by itself, and Set changes one kind by hand. No
 * Desk is needed, so the class stays outside the collection that the stage tests share.
 */
using Tavrin;

namespace Tests.Ui;

public class TroopChoiceTests
{
    private static readonly int s_first = TroopCode.Make(2, 1), s_fifth = TroopCode.Make(1, 5);

    private static List<TROOP_INFO> AtHome(long first, long fifth) =>
        [new() { troop_code = (uint)s_first, amount = first }, new() { troop_code = (uint)s_fifth, amount = fifth }];

    [Fact]
    public void A_march_is_never_larger_than_it_may_be_and_never_larger_than_the_army_at_home()
    {
        var choice = new TroopChoice();
        // Fill takes all 1000 of the fifth kind first and gives the 500 places left to the first
        // kind.
        Assert.True(choice.Follow(AtHome(2000, 1000), 1500));
        choice.Fill();
        Assert.Equal((1000, 500, true), (choice[s_fifth], choice[s_first], choice.IsFilled));

        // With 1000 of the other kind chosen, 2000 is cut to 500. Once those are down to 100, the
        // same request gives 1400. A choice made by hand is not counted as filled, even at the
        // full 1500.
        choice.Set(s_first, 2000);
        Assert.Equal((500, 1500, false), (choice[s_first], choice.Total, choice.IsFilled));
        choice.Set(s_fifth, 100);
        choice.Set(s_first, 2000);
        Assert.Equal((1400, 1500), (choice[s_first], choice.Total));

        // Some have left by another way, others have come home.
        Assert.False(choice.Follow(AtHome(2000, 1000), 1500));
        // True tells that something changed, while the same army again gave false. The 1400 are
        // cut to the 300 still at home, and the 100 do not grow although 4000 are there.
        Assert.True(choice.Follow(AtHome(300, 4000), 1500));
        Assert.Equal((300, 100, 400), (choice[s_first], choice[s_fifth], choice.Total));
        Assert.Equal([(uint)s_fifth, (uint)s_first], choice.Troops.Select(one => one.troop_code));
    }

    [Fact]
    public void Only_as_many_are_filled_in_as_are_of_use()
    {
        var choice = new TroopChoice();
        choice.Follow(AtHome(2000, 10), 5000);
        // The limit for the first kind depends on how many of the fifth are already chosen, so the
        // order of filling matters. Ten of them account for 10 * 30 = 300 of the 1000, and the
        // other 700 need 70 soldiers at 10 each.
        choice.Fill(code => Gathering.Soldiers(FieldObjectCode.FirstResource, 1000 - choice[s_fifth] * 30, code == s_fifth ? 30 : 10));
        Assert.Equal((10, 70), (choice[s_fifth], choice[s_first]));
    }
}
