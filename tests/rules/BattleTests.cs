/*
 * Checks who wins a battle, what both sides and the wall lose, and how plunder is shared out.
 * Battle.Fight leaves the losses in the Fighters it is given, so Make builds new ones for each
 * case.
 */
using Tests.ServerSide;

namespace Tests.Rules;

public class BattleTests
{
    private const int Infantry = 1, Engines = 4;
    private static readonly PlayerRules s_rules = new(TestServer.Tables, new TestAbilities());

    [Theory]
    [InlineData(Infantry, 200, 150, 500, true)]
    [InlineData(Infantry, 200, 0, 500, true)]
    // The wall decides between equals, unless it falls early.
    [InlineData(Infantry, 200, 190, 500, false)]
    [InlineData(Infantry, 200, 190, 0, true)]
    [InlineData(Engines, 200, 100, 500, true)]
    public void The_stronger_army_wins_and_the_weaker_loses_more(int kind, long attacking, long defending, float wall, bool wins)
    {
        Fighters attackers = Make(kind, attacking), defenders = Make(Infantry, defending);
        var (won, damage) = Battle.Fight([attackers], [defenders], new(wall, wall, 1.2f, 1.2f));
        Assert.Equal(wins, won);
        Assert.InRange(damage, 0, wall);
        // In these cases only engines bring the wall down completely. A wall of 0 does not count
        // as brought down, though its damage equals its strength.
        Assert.Equal(kind == Engines, damage == wall && wall > 0);
        Assert.InRange(attackers.Fallen, 0, attacking);
        Assert.InRange(defenders.Fallen, 0, defending);
        // Compares shares of the armies and not numbers. It is skipped without defenders, where
        // the share would be 0 / 0.
        if (defending > 0) Assert.Equal(wins, (double)defenders.Fallen / defending > (double)attackers.Fallen / attacking);
    }

    [Fact]
    public void Plunder_fits_the_load_and_spares_what_is_protected()
    {
        var rules = new PlayerRules(TestServer.Tables, new TestAbilities().With(AbilityType.Plus, AbilityCode.FoodProtect, 900));
        var stock = new Wealth(1000, 300, 0, 100, 0);
        // Of 1000 food 900 are protected, so 100 + 300 + 100 = 500 just fills the load. Half the
        // load below takes half of each.
        Assert.Equal(new(100, 300, 0, 100, 0), rules.Plunder(stock, 500));
        Assert.Equal(new(50, 150, 0, 50, 0), rules.Plunder(stock, 250));
    }

    private static Fighters Make(int kind, long amount)
    {
        int code = TroopCode.Make(kind, 1);
        return new(code, amount, s_rules.Fighting(code, withHero: false));
    }
}
