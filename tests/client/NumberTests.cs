using Tavrin;

namespace Tests.Client;

public class NumberTests
{
    /// <summary>What two heroes add is no round number to a computer.</summary>
    [Theory]
    [InlineData(AbilityType.Percent, "+15.2%")]
    [InlineData(AbilityType.MinusPercent, "-15.2%")]
    public void Bonuses_that_add_up_are_read_with_one_decimal(int kind, string text) =>
        Assert.Equal(text, ScriptManager.GetAbilityValueString(kind, 7.1f + 8.1f));
}
